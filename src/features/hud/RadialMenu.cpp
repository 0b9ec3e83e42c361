/*
 * Lays out things in an arch over an object of the map and lets the player drag them from there.
 * The view takes its items from the model when it comes onto the stage; the loader reports each
 * one, and the view then gives it the target and the trigger area and listens to its drags. A drag
 * shrinks the menu and hands the item to the model, while OnFrame keeps the menu over its object
 * as the camera moves. Init and SetModel have to come before the items are drawn. The ring and the
 * context menu button at the end work on their own.
 */
#include "features/hud/RadialMenu.h"
#include "engine/platform/Device.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/production/RadialPanelModel.h"
#include "foundation/MathUtils.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/Draggable.h"
#include "ui/controls/TextField.h"
#include "ui/hints/HelperController.h"
#include "ui/hints/Hints.h"
#include "ui/hints/ScreenSpace.h"
#include "ui/images/ImageLoader.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/view/CameraController.h"
#include "world/view/LocationViewController.h"

PARTS(RadialMenuItem, BaseRenderableItem)
PARTS(RadialMenuItemLoader, SimpleItemLoader, OPTIONAL, spawnPoint)
PARTS(ArchGroup, Component, radius, cell, gap)
PARTS(RadialMenuView, UIComponent, loader, OPTIONAL, triggerTransform)
PARTS(RadialMenuBackground, Component, fillAmount, angleOffset, background, borderBOrigin, backgroundImage, borderA,
      borderB)
PARTS(ContextMenuViewItem, UIComponent, _button, OPTIONAL, label)

// Items

void RadialMenuItem::OnCreate() {
    BecomeChip();
    draggableIcon = node->Need<DraggableIcon>();
    BaseRenderableItem::OnCreate();
}

// OnCreate alone does not make the item draggable. ItemAddedHandler gives the trigger only to
// items that have this component by then, so the call has to come before the loader reports the
// item.
void RadialMenuItem::DraggablePanelElement() {
    if (!draggable) draggable = node->Need<DraggablePanelIconElement>();
    draggable->onTriggerStart.Add(this, &RadialMenuItem::TriggerStartHandler);
    draggable->onTriggerEnd.Add(this, &RadialMenuItem::TriggerEndHandler);
}

// DrawItems takes an existing title as the sign that the things need wider gaps, so the name has
// to be made before the arch is measured.
void RadialMenuItem::ShowName() {
    if (title) return;
    title = SceneObject::Make("title", node)->Add<TextField>();
    title->node->SetAnchors({0.5f, 0}, {0.5f, 0});
    title->node->SetAnchoredPosition({0, -18});
    title->node->SetSizeDelta({178, 44});
    TextStyle style = theme.Style("number");
    style.size = 32;
    style.smallest = 24;
    style.wrap = false;
    style.align = Align::Center;
    title->SetStyle(style);
}

void RadialMenuItem::ShowAmount() {
    if (description) return;
    description = SceneObject::Make("description", node)->Add<TextField>();
    description->node->Fill(6, 2, 10, 6);
    TextStyle style = theme.Style("number");
    style.vertical = VerticalAlign::Bottom;
    description->SetStyle(style);
}

void RadialMenuItem::InitDraggableIcon() {
    WorldView* world = LocationViewController::worldView;
    if (!world || !imageLoader) return;
    // The picture may be held as a sprite or as a bare texture; the texture serves when there is
    // no sprite.
    if (Sprite* sprite = imageLoader->sprite()) draggableIcon->Init(world->node, sprite);
    else draggableIcon->Init(world->node, imageLoader->texture());
}
void RadialMenuItem::ClearDraggableIcon() { draggableIcon->Clear(); }

void RadialMenuItem::TriggerStartHandler(PointerEvent&) {
    // The icon is filled before onStart, so listeners, and through them the model, meet an item
    // whose icon is ready.
    InitDraggableIcon();
    onStart.Invoke(this);
    draggableIcon->IncreaseFakeIcon(150, 150);
}

// Puts the drag away in order: the size goes back from 150 to 100, the icon is cleared, and only
// then do listeners hear of the end.
void RadialMenuItem::TriggerEndHandler(PointerEvent&) {
    draggableIcon->IncreaseFakeIcon(100, 100);
    ClearDraggableIcon();
    onEnd.Invoke(this);
}

void RadialMenuItem::AfterRemovedFromStage() {
    PointerEvent none;
    // An item may leave the stage in the middle of a drag. Ending it here clears the icon and
    // still raises onEnd; the blank event will do, because the handler does not read it.
    if (draggableIcon && draggableIcon->isDragging()) TriggerEndHandler(none);
    BaseRenderableItem::AfterRemovedFromStage();
}

void RadialMenuItem::OnDestroy() {
    if (draggableIcon.get()) draggableIcon.get()->Clear();
    BaseRenderableItem::OnDestroy();
}

// Their list

void RadialMenuItemLoader::OnCreate() {
    SimpleItemLoader::OnCreate();
    // A node that brings its own layout keeps it, which is why DrawItems tests for an ArchGroup
    // before it measures.
    if (!node->Get<LayoutGroup>()) node->Add<ArchGroup>();
}

void RadialMenuItemLoader::Init(float ringRadius, float ringArc, float ringCenterOffset) {
    Init("default");
    radius = ringRadius;
    arc = ringArc;
    centerOffset = ringCenterOffset;
}

void RadialMenuItemLoader::AddedToLoader(BaseRenderableItem* item) {
    SimpleItemLoader::AddedToLoader(item);
    onItemAdded.Invoke(As<RadialMenuItem>(item));
}
// The signal comes before the item is gone, so the view can still unsubscribe from it.
void RadialMenuItemLoader::BeforeRemoveFromLoader(BaseRenderableItem* item) {
    SimpleItemLoader::BeforeRemoveFromLoader(item);
    onItemRemoved.Invoke(As<RadialMenuItem>(item));
}

// Half the angle of the whole arch, in radians. Three things with a cell of 100, a gap of 20 and a
// radius of 600 make two steps of 0.2, so the outermost stand at -0.2 and 0.2.
float ArchGroup::Outermost(size_t count) const { return static_cast<float>(count - 1) * (cell + gap) / radius / 2; }
// One cell and the amount by which the outermost things are set off from the middle one. In the
// same example that is 100 + 600 * (1 - cos 0.2), about 112.
float ArchGroup::Height(size_t count) const { return cell + radius * (1 - std::cos(Outermost(count))); }

void ArchGroup::ApplyHeight() {
    const auto items = Items();
    const float step = (cell + gap) / radius, first = -Outermost(items.size());
    const Vec2 room = node->size();
    for (size_t i = 0; i < items.size(); ++i) {
        const float angle = first + static_cast<float>(i) * step;
        // The sine gives the middle of the cell, counted from the middle of the room, and half a
        // cell leads to its edge. The thing in the middle of an odd number has angle 0 and stands
        // exactly in the centre.
        Put(items[i], Across, room.x / 2 + radius * std::sin(angle) - cell / 2, cell);
        Put(items[i], Up, radius * (1 - std::cos(angle)), cell);
        Layout::Now(items[i]);
    }
}

// The menu

static constexpr float purses = 116;        // along the upper edge of the screen
static constexpr float gapOverObject = 50;  // the things must not come to lie on it

void RadialMenuView::OnCreate() {
    UIComponent::OnCreate();
    // A loader that was placed beforehand keeps its layout, and no trigger is made for it.
    if (IsPlaced(loader->node)) return;
    node->SetPivot({0.5f, 0});
    loader->node->SetAnchors({0.5f, 0}, {0.5f, 0});
    loader->node->SetPivot({0.5f, 0});
    loader->node->SetAnchoredPosition({70, 190});
    loader->node->SetSizeDelta({800, 210});
    if (triggerTransform) return;
    triggerTransform = SceneObject::Make("trigger", node);
    triggerTransform->SetPlace(loader->node->place());
    // First among the children, so that the invisible trigger lies behind the things.
    triggerTransform->ToFirst();
    triggerTransform->Add<Picture>()->SetAlpha(0);
}

void RadialMenuView::Init(LocationInputStateHandler* handler) {
    inputStateHandler = handler;
    loader->Init(250, 0.29f, 0.595f);
    loader->onItemAdded.Add(this, &RadialMenuView::ItemAddedHandler);
    loader->onItemRemoved.Add(this, &RadialMenuView::ItemRemovedHandler);
}

void RadialMenuView::SetModel(RadialPanelModel* value) {
    model = value;
    // Without this UpdatePosition would see a camera that has not moved and leave the menu over
    // the previous object.
    placed = false;
}

void RadialMenuView::Show() {
    if (model) loader->SetItemType(model->GetItemType());
    SetVisible(true);
    // A shrinking that still runs would pull the scale back to 0. The helper waits for the end of
    // the opening, because ShowHelper reckons with the scale of the node.
    Tween::KillAll(node);
    node->SetScale(0);
    ::Animate::Scale(node, 1, 0.2f)->SetEase(Ease::InOutBack)->OnComplete([this] { ShowHelper(); });
}

void RadialMenuView::Hide() {
    // there is nothing left to drag
    if (visible() && model && !model->helperId.empty()) HelperController::HideHelper(true);
    Animate();
    SetVisible(false);
}

// Shrinks the menu without hiding it. At the start of a drag the view has to stay on the stage,
// for an item that leaves it ends its drag in AfterRemovedFromStage.
void RadialMenuView::Animate() {
    Tween::KillAll(node);
    node->SetScale(1);
    ::Animate::Scale(node, 0, 0.2f)->SetEase(Ease::InOutBack);
}

void RadialMenuView::AfterAddedToStage() {
    UIComponent::AfterAddedToStage();
    DrawItems();
    if (inputStateHandler) Hear(inputStateHandler->onZoom, &RadialMenuView::OnZoom);
}

void RadialMenuView::DrawItems() {
    if (!model) return;
    loader->SetData(model->GetItems());
    loader->DrawLoader();
    if (auto* arch = loader->node->Get<ArchGroup>()) {
        const bool hasNames = std::ranges::any_of(loader->GetItems(), [](auto& item) { return item->title; });
        arch->gap = hasNames ? 46.f : 18.f;
        // Only as high as the things: near the screen's upper edge the object lies just below them.
        const SceneObject* things = loader->node;
        // The trigger starts as large as the list. If the list is 210 high and the arch 130, below
        // is 80: the trigger moves up by 80 and becomes 130 high.
        const float high = arch->Height(loader->GetItems().size()), below = things->sizeDelta().y - high;
        triggerTransform->SetAnchoredPosition(things->anchoredPosition() + Vec2{0, below});
        triggerTransform->SetSizeDelta(
            {static_cast<float>(loader->GetItems().size()) * (arch->cell + arch->gap), high});
    }
}

bool RadialMenuView::isDragged() const {
    return std::ranges::any_of(loader->GetItems(), [](auto& item) {
        auto* thing = item->node->template Get<DraggableIcon>();
        return thing && thing->isDragging();
    });
}

// What is dragged may go on to other objects, also when its first one is done.
void RadialMenuView::OnFrame() {
    if (model && model->about.isOver() && !isDragged()) return Hide();
    UpdatePosition();
}

void RadialMenuView::OnZoom() { HintController::Instance()->RemoveHint(true); }

void RadialMenuView::UpdatePosition() {
    if (!model || !model->target || !model->target->HasObjectTarget()) return;
    const Vec2 position = CameraController::position();
    const float size = CameraController::orthographicSize();
    // Only the camera is compared, so nothing is computed while it rests; SetModel clears placed
    // to force a new position.
    if (placed && position == cameraPosition && MathUtils::Equal(size, cameraOrthographicSize)) return;
    placed = true;
    cameraPosition = position;
    cameraOrthographicSize = size;
    const Vec2 corner{OFFSET_X, OFFSET_Y};
    Vec2 place = CameraController::WorldToScreenPoint(model->target->GetTopCenterObjectPoint() - corner);
    const SceneObject* things = loader->node;
    const float scale = node->parent()->worldMatrix().scale();  // its own grows while it opens
    const float high = (things->anchoredPosition().y + things->sizeDelta().y) * scale;
    // The highest place at which the things still end below the purses. On a screen 1080 high,
    // with scale 1 and the list from 190 to 400, it is 1080 - 116 - 400 = 564.
    const float free = Device::screenSize.y - purses * scale - high;
    // With free at 564, a place of 500 stays, 600 is lowered to 564, and 700 only to 650, since
    // the menu never gives way by more than gapOverObject.
    place.y = std::max(std::min(place.y, free), place.y - gapOverObject * scale);
    node->SetWorldPosition(place);
}

Vec2 RadialMenuView::sticksOut() const {
    Vec2 out = ScreenSpaceDeterminant::GetTargetBoundsOffsetRelativeToScreen(loader->node);
    const float room = Device::screenSize.y - purses * node->parent()->worldMatrix().scale();
    float top = loader->node->worldRect().top();
    for (auto& item : loader->GetItems())
        for (auto& part : item->node->children()) top = std::max(top, part->worldRect().top());  // what it takes
    // With room for 964 and a top at 990 the menu sticks out by 26. A difference of up to 1 does
    // not count.
    if (const float over = top - room; over > 1) out.y = over;
    return out;
}

// The hand drags the first thing onto the object.
void RadialMenuView::ShowHelper() {
    if (!visible() || !model || model->helperId.empty() || loader->GetItems().empty()) return;
    // The menus' offsets are those of a hand that stands as far beside both of them.
    const Vec2 beside = model->HelperOffsetPointA - Vec2{115, 75};
    auto help = New<HelperData>(loader->GetItems()[0]->node);
    help->SetPositionB(HelperData::GetPositionFromObjectModel(model->target) +
                       (model->HelperOffsetPointB - beside) * node->worldMatrix().scale());
    help->Type = HelperData::Swipe;
    help->SetMapTarget(model->target);
    help->Id = model->helperId;
    // The helper may call this after the view is gone, so it holds only a weak reference and tests
    // it.
    help->ShowHelper = [self = Weak<RadialMenuView>(this)] {
        if (self) self->ShowHelper();
    };
    HelperController::ShowHelper(help);
}

void RadialMenuView::ItemAddedHandler(RadialMenuItem* item) {
    if (!item) return;
    // The target is copied when the item is added, so the model has to be set before the list is
    // drawn.
    if (model) item->target = model->target;
    item->onStart.Add(this, &RadialMenuView::ItemDragStartHandler);
    item->onEnd.Add(this, &RadialMenuView::ItemDragEndHandler);
    Canvas* canvas = Canvas::Of(node);
    if (auto* element = item->node->Get<::DraggablePanelIconElement>())
        element->SetupTrigger(triggerTransform, canvas ? canvas->node : nullptr);
}
void RadialMenuView::ItemRemovedHandler(RadialMenuItem* item) {
    if (!item) return;
    item->onStart.Remove(this, &RadialMenuView::ItemDragStartHandler);
    item->onEnd.Remove(this, &RadialMenuView::ItemDragEndHandler);
}

void RadialMenuView::ItemDragStartHandler(RadialMenuItem* item) {
    Animate();
    if (model) model->HandleItemDrag(item);
    HelperController::HideHelper(true);
}

// The ring

void RadialMenuBackground::Show(float duration) {
    if (tween) tween->Kill(true);
    // The fill found here becomes the goal of the tween, so an earlier run has to be ended first,
    // or its half-grown value would be taken for the full one.
    const float full = std::exchange(fillAmount, 0.f);
    tween = Tween::To([this] { return fillAmount; }, [this](float value) { fillAmount = value; }, full, duration)
                ->SetTarget(this)
                ->OnComplete([this] { tween = nullptr; });
}

void RadialMenuBackground::OnFrame() {
    if (std::abs(prevFillAmount - fillAmount) < Tolerance) return;
    prevFillAmount = fillAmount;
    // An empty ring and a full one have no ends, so the borders show only in between.
    const bool open = fillAmount != 0 && fillAmount < 1;
    borderA->SetEnabled(open);
    borderB->SetEnabled(open);
    backgroundImage->SetFillAmount(fillAmount);
    // Turns the picture back by half of its fill, so the arc grows evenly to both sides. With
    // offset 0, a fill of 0.5 gives -0.25 AngleStep; an offset of 0.25 adds another -0.25.
    background->SetRotation((2 * angleOffset + fillAmount) * AngleStep * -0.5f);
    borderBOrigin->SetRotation(fillAmount * AngleStep);
}

void ContextMenuViewItem::Init(const std::string& text, std::function<void()> callback) {
    data = text;
    OnClick().Add(this, std::move(callback));
    SetCaption(text);
}
void ContextMenuViewItem::SetCaption(const std::string& value) {
    // The separate label is optional; without it the text goes onto the button itself.
    label ? label->SetText(value) : _button->SetLabel(value);
}
void ContextMenuViewItem::SetInteractable(bool value) { _button->SetInteractable(value); }
Signal<>& ContextMenuViewItem::OnClick() { return _button->onClick(); }

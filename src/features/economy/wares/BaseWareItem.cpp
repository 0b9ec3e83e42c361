/*
 * Puts a ware on a card, shows what locks it or its price, and turns a drag off the panel into a
 * build. Init lets go of the old ware through Clear before it takes the new one, and DrawItem then
 * listens to the model and picks the state view. A selected item is lifted and a helper hand shows
 * the drag; Clear undoes both. During a drag the start handler builds, later triggers are passed
 * on to listeners, and the end handler puts the icon back.
 */
#include "features/economy/wares/BaseWareItem.h"
#include <fmt/format.h>
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/ScrollArea.h"
#include "engine/scene/Templates.h"
#include "engine/scene/Tween.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/economy/wares/StoredResourceWareModel.h"
#include "features/economy/wares/WareCard.h"
#include "features/economy/wares/WareStateViews.h"
#include "features/production/research/LockedResearchView.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/Draggable.h"
#include "ui/controls/LongTap.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/HelperController.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/CostItemLoader.h"
#include "ui/lists/MoreItems.h"
#include "world/input/LocationInputController.h"
#include "world/locations/UserLocationModel.h"

PARTS(BaseWareItem, BaseRenderableItem, OPTIONAL, card)
TEMPLATE(BaseWareItem, "Prefabs/Items/BaseWareItem")

static constexpr float selectedWareLift = 30;

// The parts of its own template lie on the card, and rise with it.
void BaseWareItem::OnCreate() {
    // Copied before the card is created under the same node: the card is then not in the list and
    // isn't added to itself, and moving the parts doesn't disturb the loop.
    const auto ownParts = node->children();
    card = Templates::Create<WareCard>("Prefabs/Items/WareCard", node);
    for (auto& part : ownParts) card->node->AddChild(part.get());
    node->SetSizeDelta(card->node->size());
    // These fields point at the card before the base class's OnCreate runs, so that it finds them
    // filled.
    content = card->node;
    title = card->title;
    imageLoader = card->icon;
    background = card->node->Get<Graphic>();
    BaseRenderableItem::OnCreate();
    card->node->Get<LongTapUI>()->onLongTap.Add(this, &BaseWareItem::OnLongTap);
    // The model is read at the click, so one handler serves whichever ware Init has set last.
    card->researchView->onClickSignal.Add(this, [this] { wareModel->ShowResearchWindow(); });
}

void BaseWareItem::Init(IRenderableItem* model) {
    // Must run while wareModel is still the old one; otherwise the old ware would keep this item's
    // buildSignal handler.
    Clear();
    wareModel = As<WareModel>(model);
    BaseRenderableItem::Init(model);
    // A crop's icon is hidden while it is dragged, and the item may get a new ware before that
    // drag has ended.
    imageLoader->SetVisible(true);
    Enable();
}

void BaseWareItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    wareModel->buildSignal.Add<BaseRenderableItem>(this, &BaseRenderableItem::DispatchNeedCloseSignal);
    SwitchViewStateProcess();
    DrawTemporaryState();
    Enable();
}

void BaseWareItem::SwitchViewStateProcess() { SwitchViewState(ChooseViewState()); }

// The first thing that locks it, or its price.
WareStateView* BaseWareItem::ChooseViewState() const {
    const SceneObject* views = card->node;
    // The order decides when several locks hold: a ware that is above the player's level and also
    // locked by a quest shows the level view. Storable wares come first and skip the lock checks.
    if (As<IStorableWareModel>(wareModel)) return views->Get<StorageUnlockedView>();
    if (!wareModel->isEnabledForLevel()) return views->Get<LevelRequirementsView>();
    if (wareModel->isLockedByQuest()) return views->Get<LockedByQuestView>();
    if (wareModel->isLockedByResearch()) return views->Get<LockedByResearchView>();
    if (!wareModel->isEnabledToBuild()) return views->Get<LockedByBuildLimitView>();
    if (!wareModel->isCanBuildHere()) return views->Get<LockedByLocationView>();
    if (wareModel->IsLockedBySeasonStage()) return views->Get<LockedBySeasonStageView>();
    return views->Get<UnlockedView>();
}

void BaseWareItem::SwitchViewState(WareStateView* next) {
    // With no view to leave, as on the first draw, the card itself is reset instead. A null next
    // is allowed and leads back to this case on the next switch.
    if (_currentViewState) _currentViewState->Exit();
    else card->ClearState();
    _currentViewState = next;
    if (next) next->Enter(wareModel);
}

void BaseWareItem::DrawTemporaryState() {
    const bool temporary = wareModel->isTimerViewRequired();
    card->temporaryView->SetVisible(temporary);
    // The temporary model is only asked for when the timer is shown.
    if (temporary) card->temporaryView->SetTimer(wareModel->temporaryModel()->timer());
}

void BaseWareItem::Clear() {
    StopHearing();
    // Before the first Init there is no ware, and nothing below needs undoing.
    if (!wareModel) return;
    wareModel->buildSignal.Remove<BaseRenderableItem>(this, &BaseRenderableItem::DispatchNeedCloseSignal);
    // Has to come before OnItemDeselect, which resets isSelected and would leave the hint open.
    if (isSelected && hint) hint->DispatchCloseSignal(true);
    OnItemDeselect();
    HideQuestHelper();
    if (draggableIcon) draggableIcon->Clear();
}

void BaseWareItem::Enable() {
    // Items that aren't placed by dragging have no draggable.
    if (draggable) draggable->interactable = canUse();
}

void BaseWareItem::Disable() {
    if (draggable) draggable->interactable = false;
}

// Selecting

void BaseWareItem::OnMouseClickHandler() {
    // The click that ends a long press is swallowed once; the exchange clears the flag, so the
    // next tap counts again.
    if (std::exchange(wasHeld, false)) return;
    BaseRenderableItem::OnMouseClickHandler();
    onClick.Invoke(this);
}

void BaseWareItem::OnLongTap() {
    onLongTapWrapper.Invoke(this);
    // Read after the listeners have run, since they may select the item. If it isn't selected by
    // then, the release still counts as a click.
    wasHeld = isSelected;
}

void BaseWareItem::SetSelected(bool selected) {
    // An unchanged state returns early, so repeated calls don't restart the movement.
    if (std::exchange(isSelected, selected) == selected) return;
    Tween::KillAll(content);
    const float lift = draggable ? draggable->dragTriggerThreshold : selectedWareLift;
    // Starts from the opposite end, wherever a stopped tween left the card. Without a draggable,
    // selecting moves it from 0 to 30 in 0.2 seconds, and deselecting from 30 to 0.
    content->SetAnchoredPosition({0, selected ? 0 : lift});
    Animate::Move(content, {0, selected ? lift : 0}, 0.2f, Space::Anchored);
}

void BaseWareItem::OnItemSelect() {
    isSelected = true;
    content->SetAnchoredPosition({0, selectedWareLift});
    ShowHelper();
}

void BaseWareItem::OnItemDeselect() {
    wasHeld = false;
    // An item that wasn't selected stops here, because HideHelper isn't tied to an item and would
    // hide the hand another one is showing.
    if (!std::exchange(isSelected, false)) return;
    Tween::KillAll(content);
    content->SetAnchoredPosition({});
    HelperController::HideHelper(true);
}

void BaseWareItem::ShowHelper() {
    const Vec2 middle = HelperController::GetScreenCenterPoint();
    auto help = New<HelperData>(imageLoader->node);
    help->Type = HelperData::Swipe;
    help->Id = "wareItemHelper";
    help->HasRestart = true;
    help->PositionA += Vec2{20, 10};
    // A screen centre of (400, 300) puts the end of the swipe at (400, 360).
    help->SetPositionB(Vec2{middle.x, middle.y * 1.2f});
    // The callback can outlive the item or its selection, hence the weak reference and the second
    // check.
    help->ShowHelper = [self = Weak<BaseWareItem>(this)] {
        if (self && self->isSelected) self->ShowHelper();
    };
    HelperController::ShowHelper(help);
}

IHintView* BaseWareItem::CreateHint() {
    hintBase = PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/WareHint");
    return hintBase;
}

void BaseWareItem::InitHint() {
    std::string text = wareModel->GetDescription();
    const auto* more = card->costLoader->node->GetBelow<MoreItems>();
    if (more && more->node->activeSelf())  // the card only counts the last goods of its price
        for (auto& cost : wareModel->GetBuildCostModels())
            text += fmt::format("\n{} {}", cost->GetAbsoluteDelta(), cost->GetName());
    hintBase->Init(wareModel->GetName(), text);
    // A ware locked by a quest keeps just its name and text in the hint.
    if (!wareModel->isLockedByQuest()) UpdateHintParams();
}

void BaseWareItem::HideHint(IHintView* hintView) {
    BaseRenderableItem::HideHint(hintView);
    // OnItemDeselect has already cleared isSelected when the item was deselected first, so the
    // signal is sent only if the hint goes before the selection does.
    if (isSelected) deselectItemSignal.Invoke();
}

// The quest that locks it

void BaseWareItem::ShowLockedByQuestHelper() {
    if (auto* view = card->node->Get<LockedByQuestView>()) view->ShowHelper();
}

bool BaseWareItem::shownLockedByQuestHelper() const {
    auto* view = card->node->Get<LockedByQuestView>();
    return view && view->shownHelper;
}

void BaseWareItem::HideQuestHelper() {
    if (auto* view = card->node->Get<LockedByQuestView>()) view->HideHelper();
}

// Dragging

void BaseWareItem::DraggablePanelElement() {
    // Leaves draggable null for items that aren't placed, which is why other methods test it.
    if (!isPlaced()) return;
    draggable = node->Need<DraggablePanelIconElement>();
    draggable->dragDirection = DragDirection::Up;
    draggable->onDragStart.Add(this, &BaseWareItem::OnDragStart);
    draggable->onDragEnd.Add(this, [this](PointerEvent&) { onDragEnd.Invoke(); });
    draggable->onTriggerStart.Add(this, &BaseWareItem::TriggerStartHandler);
    draggable->onTrigger.Add(this, &BaseWareItem::TriggerHandler);
    draggable->onTriggerEnd.Add(this, &BaseWareItem::TriggerEndHandler);
}

void BaseWareItem::SetIconContainer(SceneObject* container) {
    if (auto* element = As<DraggablePanelIconElement>(draggable)) element->SetContainer(container);
}

void BaseWareItem::SetupTrigger(SceneObject* panelArea) {
    if (auto* element = As<DraggablePanelIconElement>(draggable)) element->SetupTrigger(panelArea, nullptr);
}

// Only a list that can scroll that way needs the drags along it.
void BaseWareItem::OnDragStart(PointerEvent& event) {
    auto* list = node->GetAbove<ScrollArea>();
    const float scrolled = list ? list->normalizedPosition().x : 0;
    // At position 0.5 a sideways drag can scroll either way, so only an upward drag takes the
    // ware. At 0 a drag with positive x has nowhere to scroll, so any direction will do. The 0.01
    // margins count a list that is almost at its end as being there.
    const bool scrolls = list && list->room().x > 0 && (event.delta.x > 0 ? scrolled > 0.01f : scrolled < 0.99f);
    draggable->dragDirection = scrolls ? DragDirection::Up : DragDirection::Any;
    if (isSelected && hint) hint->DispatchCloseSignal(true);
}

void BaseWareItem::TriggerStartHandler(PointerEvent&) {
    if (!wareModel->isAllowToDrag || !wareModel->isEnabledForLevel() || !wareModel->isEnabledToBuild()) return;
    if (As<CropWareModel>(wareModel)) {
        // The dragged picture hangs from the scene root, outside the card, and replaces the card's
        // icon until TriggerEndHandler restores it.
        draggableIcon = node->Need<DraggableIcon>();
        draggableIcon->Init(Scene::root(), imageLoader->texture());
        imageLoader->SetVisible(false);
    }
    // Listeners are told once before the build and once after it, so those that prepare something
    // must use the first signal.
    onTriggerBeforeExecuteModelBuild.Invoke(wareModel);
    ExecuteModelBuild();
    onTriggerStart.Invoke(wareModel);
    HideQuestHelper();
}

void BaseWareItem::TriggerHandler(PointerEvent&) {
    // Asked again at each trigger, since what was allowed at the start can change during the drag.
    if (wareModel->isAllowToDrag && wareModel->isEnabledToBuild()) onTrigger.Invoke(wareModel);
}

void BaseWareItem::TriggerEndHandler(PointerEvent&) {
    if (draggableIcon) draggableIcon->Clear();
    // Runs for every ware, though only crops had their icon hidden.
    imageLoader->SetVisible(true);
    onTriggerEnd.Invoke(wareModel);
}

void BaseWareItem::ExecuteModelBuild() {
    wareModel->HandleBuild(false, false, LocationInputController::GetCursorIsoPosition());
}

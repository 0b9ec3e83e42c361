#include "features/production/CropWarePanelView.h"
#include "app/StringUtils.h"
#include "app/Translator.h"
#include "data/objects/Generators.h"
#include "engine/Layout.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/ScrollArea.h"
#include "engine/Templates.h"
#include "features/events/EventMarkView.h"
#include "features/production/CropWarePanelModel.h"
#include "features/hud/InterfaceHints.h"
#include "features/resources/GameResource.h"
#include "features/wares/ObjectWareModel.h"
#include "foundation/Ticker.h"
#include "ui/BaseRenderableItem.h"
#include "ui/Hints.h"
#include "ui/ImageLoader.h"
#include "ui/TextField.h"

static constexpr float chipWidth = 168, chipHeight = 196, gap = 18, edge = 20, raised = 30, CropPanelDefaultWidth = 1044;

// One crop with its price.
class CropLoaderItem : public BaseRenderableItem, public IDrag {
public:
    using BaseRenderableItem::Init;
    void Init(CropWareModel* ware, SceneObject* iconContainer, const SceneObject* trigger) {
        Model = ware;
        this->iconContainer = iconContainer;
        this->trigger = trigger;
        BaseRenderableItem::Init(ware);
        DrawItem();
    }
    void OnCreate() override;
    void DrawItem() override;
    std::string GetIconUrl() const override { return Model->iconUrl(); }
    void OnItemSelect() override { Raise(raised); }
    void OnItemDeselect() override { Raise(0); }
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnDisable() override;

    Signal<CropLoaderItem*> OnClickSignal;
    Ref<CropWareModel> Model;

protected:
    IHintView* CreateHint() override { return Templates::Create<GeneratorWareHint>("Prefabs/Hints/GeneratorWareHint"); }
    void InitHint() override;
    void OnMouseClickHandler() override;

private:
    void Raise(float height) { content->SetAnchoredPosition({0, height}); }
    void PickUp(PointerEvent& event);
    void DropIcon();

    Weak<SceneObject> iconContainer;
    const SceneObject* trigger = nullptr;  // what a dragged crop leaves on its way to the fields
    Ref<SceneObject> price;
    Ref<ImageLoader> draggedIcon;
    IDrag* scrolled = nullptr;             // the list takes the drag
    bool isPlanting = false;
    VIEW(CropLoaderItem)
};
PARTS(CropLoaderItem, BaseRenderableItem)
TEMPLATE(CropLoaderItem, "Prefabs/Items/CropLoaderItem")
PARTS(CropWarePanelView, BasePanel)
TEMPLATE(CropWarePanelView, "Prefabs/Panels/CropWarePanelView")

void CropLoaderItem::OnCreate() {
    if (!content) {
        content = SceneObject::Make("content", node);
        content->Fill();
    }
    auto* card = content->Need<PlateView>();
    card->plate = plate;
    background = card;
    if (!imageLoader) {
        imageLoader = Templates::Make<ImageLoader>("imageLoader", content);
        imageLoader->node->SetAnchors({0.5f, 1}, {0.5f, 1});
        imageLoader->node->SetPivot({0.5f, 1});
        imageLoader->node->SetAnchoredPosition({0, -14});
        imageLoader->node->SetSizeDelta({112, 112});
    }
    price = SceneObject::Make("price", content);
    price->SetAnchors({0, 0}, {1, 0});
    price->SetPivot({0.5f, 0});
    price->SetAnchoredPosition({0, 12});
    price->SetSizeDelta({0, 48});
    auto* row = price->Add<Row>();
    row->spacing = {6, 0};
    row->align = {0.5f, 0.5f};
    node->Need<SizeHint>()->preferred = {chipWidth, chipHeight};
    BaseRenderableItem::OnCreate();
}

void CropLoaderItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    if (auto* crop = Model->GetResourceModel()) EventMarkView::Mark(content, crop->staticModel);
    price->DestroyChildren();
    for (auto& cost : Model->GetBuildCostModels()) {
        auto* picture = Templates::Make<ImageLoader>("picture", price);
        picture->node->Need<SizeHint>()->preferred = {44, 44};
        picture->LoadImage(cost->iconURL()).Forget();
        auto* amount = Templates::Make<TextField>("amount", price);
        amount->SetStyle("heading");
        amount->SetText(std::to_string(cost->GetAbsoluteDelta()));
        if (!cost->isEnough()) amount->SetColor(Color::Hex(0xE1603F));
    }
}

void CropLoaderItem::InitHint() {
    auto* view = As<GeneratorWareHint>(hint);
    auto* resource = Model->GetResourceModel();
    view->Init(Model->GetName(), "");
    view->SetTimerText(StringUtils::TimeInUSFormat(Model->ObjectData()->cycleTime()));
    view->SetResourceAmount(resource ? Translate("ui_hint_storage_resource_amount") + ": " + std::to_string(resource->amount()) : "");
    view->DrawCosts(Model->GetBuildCostModels());
}

void CropLoaderItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    ShowHint();
    OnClickSignal.Invoke(this);
}

void CropLoaderItem::OnBeginDrag(PointerEvent& event) {
    const Vec2 way = event.position - event.pressPosition;
    auto* area = node->GetAbove<ScrollArea>();
    scrolled = area && area->room().x > 0 && std::abs(way.x) > std::abs(way.y) ? area : nullptr;
    scrolled ? scrolled->OnBeginDrag(event) : PickUp(event);
}

void CropLoaderItem::PickUp(PointerEvent& event) {
    HintController::Instance()->RemoveHint(true);
    OnItemDeselect();
    draggedIcon = imageLoader->Clone(iconContainer);
    draggedIcon->SetHitAreaEnabled(false);
    imageLoader->SetVisible(false);
    OnDrag(event);
}

void CropLoaderItem::OnDrag(PointerEvent& event) {
    const bool isOverPanel = trigger->worldRect().Contains(event.position);
    if (scrolled) {
        if (isOverPanel) return scrolled->OnDrag(event);
        std::exchange(scrolled, nullptr)->OnEndDrag(event);  // it was on its way to the fields after all
        return PickUp(event);
    }
    if (!draggedIcon) return;
    draggedIcon->node->SetWorldPosition(event.position);
    if (isPlanting || isOverPanel || !Model->canUse()) return;
    isPlanting = true;
    closeSignal.Invoke();
    Model->HandleBuild(false, true, {});
}

void CropLoaderItem::OnEndDrag(PointerEvent& event) {
    if (scrolled) return std::exchange(scrolled, nullptr)->OnEndDrag(event);
    DropIcon();
}

void CropLoaderItem::OnDisable() {
    BaseRenderableItem::OnDisable();
    DropIcon();
}

void CropLoaderItem::DropIcon() {
    if (draggedIcon) draggedIcon->node->Destroy();
    draggedIcon = nullptr;
    isPlanting = false;
    imageLoader->SetVisible(true);
}

// The panel

void CropWarePanelView::OnCreate() {
    BasePanel::OnCreate();
    node->SetAnchors({0.5f, 0}, {0.5f, 0});
    node->SetPivot({0.5f, 0});
    auto* plate = node->Need<PlateView>();
    plate->plate = Plate::Paper;
    background = plate;
    scroll = SceneObject::Make("scroll", node)->Add<ScrollArea>();
    scroll->node->Fill(edge, 0, edge, -raised);  // a chosen one stands above the panel
    scroll->node->Add<ClipMask>();
    scroll->horizontal = true;
    scroll->vertical = false;
    scroll->content = SceneObject::Make("content", scroll->node);
    auto* row = scroll->content->Add<Row>();
    row->spacing = {gap, 0};
    row->align = {0, 0.5f};
    showPosition = 34;
    hidePosition = -chipHeight - 100;
    Hide(true);
}

void CropWarePanelView::SetModel(CropWarePanelModel* model) {
    if (isShow) Hide(true);  // it was open for another field
    _model = model;
}

void CropWarePanelView::ShowHandler() {
    SetVisible(true);  // before the crops are made on it
    DrawWares();
    _model->OnPanelOpen();
}

void CropWarePanelView::HideHandler() {
    if (_model) std::exchange(_model, nullptr)->OnPanelClose();
}

void CropWarePanelView::DrawWares() {
    scroll->content->DestroyChildren();
    const auto crops = _model->GetData();
    for (auto& crop : crops) {
        auto* item = Templates::Create<CropLoaderItem>("Prefabs/Items/CropLoaderItem", scroll->content);
        item->Init(crop.get(), node->parent(), node);
        item->OnClickSignal.Add(this, &CropWarePanelView::SelectItem);
        item->closeSignal.Add(this, &CropWarePanelView::OnCloseSignal);
    }
    AdjustPanelSize(static_cast<int>(crops.size()));
    Ticker::SetTimeout([self = Weak<CropWarePanelView>(this)] { if (self) self->TryShowCropWareHelper(); }, 150);
}

// Brings the crop into view that the player came for.
void CropWarePanelView::TryShowCropWareHelper() {
    CropWareModel* crop = _model ? _model->GetHelperTarget() : nullptr;
    if (!crop) return;
    crop->isCropHelperEnabled = false;
    for (auto* item : scroll->content->GetAllBelow<CropLoaderItem>()) {
        if (item->Model != crop) continue;
        const float way = std::clamp(item->node->worldRect().center().x - scroll->node->worldRect().center().x, 0.f, scroll->room().x);
        Animate::MoveX(scroll->content, scroll->content->position().x - way / scroll->node->worldMatrix().scale(), 0.25f)->OnComplete([self = Weak<CropWarePanelView>(this), item = Weak<CropLoaderItem>(item)] {
            if (!self || !item) return;
            self->SelectItem(item);
            item->ShowHint();
        });
        return;
    }
}

void CropWarePanelView::AdjustPanelSize(int count) {
    const float width = static_cast<float>(count) * (chipWidth + gap) - gap;
    node->SetSizeDelta({std::min(width + 2 * edge, CropPanelDefaultWidth), chipHeight + 2 * edge});
    auto* content = scroll->content.get();
    content->SetAnchors({0, 0}, {0, 0});
    content->SetPivot({0, 0});
    content->SetAnchoredPosition({0, edge});
    content->SetSizeDelta({width, chipHeight});
}

void CropWarePanelView::SelectItem(CropLoaderItem* item) {
    CropLoaderItem* before = _selectedItem;
    if (before) before->OnItemDeselect();
    _selectedItem = before == item ? nullptr : item;
    if (_selectedItem) item->OnItemSelect();
}

void CropWarePanelView::OnCloseSignal() {
    Tween::KillAll(node);
    Animate::Move(node, GetShowPosition(hidePosition), toggleDuration, Space::Anchored)->SetEase(Ease::InSine);
}

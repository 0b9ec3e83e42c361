#include "features/production/CropLoaderItem.h"
#include "app/StringUtils.h"
#include "app/Translator.h"
#include "data/objects/Generators.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/ScrollArea.h"
#include "engine/Templates.h"
#include "features/events/EventMarkView.h"
#include "features/hud/HelperController.h"
#include "features/hud/InterfaceHints.h"
#include "features/resources/GameResource.h"
#include "features/wares/ObjectWareModel.h"
#include "ui/ImageLoader.h"
#include "ui/TextField.h"

PARTS(CropLoaderItem, BaseRenderableItem, price, _supportResearchView)
TEMPLATE(CropLoaderItem, "Prefabs/Items/CropLoaderItem")

CropLoaderItem::~CropLoaderItem() = default;

void CropLoaderItem::Init(CropWareModel* ware, SceneObject* container, const SceneObject* triggerArea) {
    Model = ware;
    iconContainer = container;
    trigger = triggerArea;
    BaseRenderableItem::Init(ware);
    DrawItem();
}

std::string CropLoaderItem::GetIconUrl() const { return Model->iconUrl(); }

void CropLoaderItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    if (auto* crop = Model->GetResourceModel()) EventMarkView::Mark(content, crop->staticModel);
    _supportResearchView->SetActive(Model->isLockedByResearch());
    As<PlateView>(background)->SetState(Model->isLockedByResearch() ? PlateState::Locked : PlateState::Rest);
    DrawPrice();
}

void CropLoaderItem::DrawPrice() {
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

void CropLoaderItem::OnItemSelect() {
    isSelected = true;
    content->SetAnchoredPosition({0, 30});
    ShowHelper();
}

void CropLoaderItem::OnItemDeselect() {
    content->SetAnchoredPosition({});
    if (std::exchange(isSelected, false)) HelperController::HideHelper(true);
}

void CropLoaderItem::ShowHelper() {
    if (!isSelected || Model->isLockedByResearch()) return;
    const Vec2 middle = HelperController::GetScreenCenterPoint();
    auto help = New<HelperData>(imageLoader->node->worldRect().center() + Vec2{20, 10});
    help->SetPositionB(Vec2{middle.x, 1.2f * middle.y});
    help->Type = HelperData::Swipe;
    help->Id = "wareItemHelper";
    help->ShowHelper = [self = Weak<CropLoaderItem>(this)] {
        if (self) self->ShowHelper();
    };
    HelperController::ShowHelper(help);
}

IHintView* CropLoaderItem::CreateHint() {
    return Templates::Create<GeneratorWareHint>("Prefabs/Hints/GeneratorWareHint");
}

void CropLoaderItem::InitHint() {
    auto* view = As<GeneratorWareHint>(hint);
    auto* resource = Model->GetResourceModel();
    view->Init(Model->GetName(), Model->isLockedByResearch() ? Translate("ui_research_complete_to_unlock") : "");
    view->SetTimerText(StringUtils::TimeInUSFormat(Model->ObjectData()->cycleTime()));
    const std::string caption = Translate("ui_hint_storage_resource_amount") + ": ";
    view->SetResourceAmount(resource ? caption + std::to_string(resource->amount()) : "");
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
    OnItemDeselect();
    DropIcon();
}

void CropLoaderItem::DropIcon() {
    if (draggedIcon) draggedIcon->node->Destroy();
    draggedIcon = nullptr;
    isPlanting = false;
    imageLoader->SetVisible(true);
}

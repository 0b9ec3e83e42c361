/*
 * Draws one crop as a card: a plate that shows whether research locks it, a row of costs, and a
 * hint with its cycle time, stock and costs. Init has to come first, because it fetches the
 * resource that DrawItem and InitHint read later. Clicks and the start of a build go out as
 * signals, so the card needs to know nothing of the list that holds it.
 */
#include "features/production/crops/CropLoaderItem.h"
#include "app/base/SoundManager.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/objects/Generators.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/GameResource.h"
#include "features/events/EventMarkView.h"
#include "features/hud/hints/InterfaceHints.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(CropLoaderItem, BaseWareLoaderItem, background, price, _supportResearchView)
TEMPLATE(CropLoaderItem, "Prefabs/Items/CropLoaderItem")

CropLoaderItem::~CropLoaderItem() = default;

void CropLoaderItem::Init(WareModel* ware) {
    auto* crop = As<CropWareModel>(ware);
    // The cast is tested before the base Init runs, so a ware of another kind throws without
    // having been handed on.
    if (!crop) throw std::invalid_argument("CropLoaderItem. Only a crop can be sown");
    BaseWareLoaderItem::Init(ware);
    _resource = crop->GetResourceModel();
}

void CropLoaderItem::DrawItem() {
    BaseWareLoaderItem::DrawItem();
    if (_resource) EventMarkView::Mark(content, _resource->staticModel);
    _supportResearchView->SetActive(model->isLockedByResearch());
    background->SetState(model->isLockedByResearch() ? PlateState::Locked : PlateState::Rest);
    DrawPrice();
}

void CropLoaderItem::DrawPrice() {
    // The row is built anew on each draw. Without this a second DrawItem would add the same costs
    // again.
    price->DestroyChildren();
    for (auto& cost : model->GetBuildCostModels()) {
        auto* picture = Templates::Make<ImageLoader>("picture", price);
        picture->node->Need<SizeHint>()->preferred = {44, 44};
        picture->LoadImage(cost->iconURL()).Forget();
        auto* amount = Templates::Make<TextField>("amount", price);
        amount->SetStyle("heading");
        amount->SetText(std::to_string(cost->GetAbsoluteDelta()));
        // A cost that can be met keeps the style's colour. As the row is remade each time, the red
        // never has to be taken back.
        if (!cost->isEnough()) amount->SetColor(Color::Hex(0xE1603F));
    }
}

IHintView* CropLoaderItem::CreateHint() {
    return Templates::Create<GeneratorWareHint>("Prefabs/Hints/GeneratorWareHint");
}

void CropLoaderItem::InitHint() {
    auto* view = As<GeneratorWareHint>(hint);
    view->Init(model->GetName(), model->isLockedByResearch() ? Translate("ui_research_complete_to_unlock") : "");
    view->SetTimerText(StringUtils::TimeInUSFormat(Model()->ObjectData()->cycleTime()));
    const std::string caption = Translate("ui_hint_storage_resource_amount") + ": ";
    // Without a resource the hint gets an empty text, not a caption with no number after it.
    view->SetResourceAmount(_resource ? caption + std::to_string(_resource->amount()) : "");
    view->DrawCosts(model->GetBuildCostModels());
}

void CropLoaderItem::OnClick() {
    SoundManager::PlayClickSound();
    BaseWareLoaderItem::OnClick();
    OnClickSignal.Invoke(this);
}

void CropLoaderItem::ExecuteModelBuild() {
    CloseSignal.Invoke();
    model->HandleBuild(false, true, {});
}

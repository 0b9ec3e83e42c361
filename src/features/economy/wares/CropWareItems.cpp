/*
 * Draws crops and other generators as cards, with a hint that tells the cycle time, and starts the
 * build from them. GeneratorWareItem supplies the hint and the time text; CropWareItem and
 * CropPanelItem fill the hint in their own ways and differ in when they ask to be closed. For
 * sowing, Init fetches the harvested resource, which the event mark and the hint then read.
 */
#include "features/economy/wares/CropWareItems.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/objects/Generators.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/economy/wares/WareCard.h"
#include "features/economy/wares/WareStateViews.h"
#include "features/events/EventMarkView.h"
#include "features/hud/hints/InterfaceHints.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TimerViews.h"

// A crop whose research isn't done can't be sown yet.
class CropPanelItemView : public WareStateView {
public:
    void Enter(WareModel* ware) override {
        if (ware->isLockedByResearch()) card().ShowText(Translate("ui_research_complete_to_unlock"));
    }

private:
    VIEW(CropPanelItemView)
};

// CropWareModel::ItemTemplate returns the same CropPanelItem path for the sowing list, so that
// path has to be changed in both places.
PARTS(CropPanelItemView, WareStateView)
PARTS(GeneratorWareItem, BaseWareItem)
PARTS(CropWareItem, GeneratorWareItem)
PARTS(CropPanelItem, GeneratorWareItem, _cropPanelItemView)
TEMPLATE(CropWareItem, "Prefabs/Items/CropWareItem")
TEMPLATE(CropPanelItem, "Prefabs/Items/CropPanelItem")

GeneratorObjectData* GeneratorWareItem::data() const {
    // Both casts must hold, as GetCycleTime uses the result untested: the ware has to be an
    // ObjectWareModel and its object a generator.
    return As<GeneratorObjectData>(As<ObjectWareModel>(wareModel)->object());
}

std::string GeneratorWareItem::GetCycleTime() const { return StringUtils::TimeInUSFormat(data()->cycleTime(), 3, " "); }

IHintView* GeneratorWareItem::CreateHint() {
    // Kept in hintBase, which UpdateHintParams and InitHint cast back to GeneratorWareHint;
    // another kind of hint here would need both changed.
    hintBase = PrefabUtil::GetPrefabInstance<GeneratorWareHint>("Prefabs/Hints/GeneratorWareHint");
    return hintBase;
}

// In the build menu

void CropWareItem::UpdateHintParams() {
    if (wareModel->isLockedByResearch()) return;
    auto* cropHint = As<GeneratorWareHint>(hintBase);
    cropHint->SetResourceAmount(Translate("ui_level") + ": " + std::to_string(wareModel->level()));
    cropHint->SetTimerText(GetCycleTime());
}

void CropWareItem::ExecuteModelBuild() {
    GeneratorWareItem::ExecuteModelBuild();
    DispatchNeedCloseSignal();
}

// To sow

void CropPanelItem::Init(IRenderableItem* model) {
    auto* crop = As<CropWareModel>(model);
    if (!crop) throw std::invalid_argument("CropPanelItem. Only a crop can be sown");
    // Set before the base Init, so that whatever the base draws from there finds this crop's
    // resource.
    resource = crop->GetResourceModel();
    GeneratorWareItem::Init(model);
}

void CropPanelItem::DrawItem() {
    GeneratorWareItem::DrawItem();
    card->supportResearchView->SetActive(wareModel->isLockedByResearch());
}

void CropPanelItem::SwitchViewStateProcess() { SwitchViewState(_cropPanelItemView); }

void CropPanelItem::DrawTemporaryState() {
    card->temporaryView->SetVisible(false);
    EventMarkView::Mark(card->node, resource ? resource->staticModel.get() : nullptr);
}

void CropPanelItem::InitHint() {
    auto* cropHint = As<GeneratorWareHint>(hintBase);
    cropHint->Init(wareModel->GetName(), "");
    cropHint->SetTimerText(GetCycleTime());
    const std::string caption = Translate("ui_hint_storage_resource_amount") + ": ";
    cropHint->SetResourceAmount(resource ? caption + std::to_string(resource->amount()) : "");
    cropHint->DrawCosts(wareModel->GetBuildCostModels());
}

void CropPanelItem::TriggerStartHandler(PointerEvent& event) {
    GeneratorWareItem::TriggerStartHandler(event);
    if (hint) hint->DispatchCloseSignal(true);
}

void CropPanelItem::ExecuteModelBuild() {
    // The reverse of CropWareItem: closing is asked for first, then the build starts, past the
    // base ExecuteModelBuild.
    DispatchNeedCloseSignal();
    wareModel->HandleBuild(false, true, {});
}

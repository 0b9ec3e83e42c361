/*
 * Fills a hint with one line for each cost. DrawCosts gets each line from CreateHintItem, which
 * the subclasses override, writes its text through SetItemText and keeps it in renderedItems until
 * Clear destroys its node. HintCostLoader writes its text once, while the loader for wares also
 * gives each line its cost, so that the line redraws itself when the amount changes.
 */
#include "features/economy/costs/HintCostLoader.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"

PARTS(BaseHintCostLoader, UIComponent)
PARTS(HintCostLoader, BaseHintCostLoader)
TEMPLATE(HintCostLoader, "Prefabs/Hints/HintCostLoader")

void BaseHintCostLoader::DrawCosts(const std::vector<Ref<CostModel>>& value) {
    costs = value;
    for (auto& cost : costs) {
        // SetItemText uses the line unchecked and the base class creates none, so a class that
        // draws costs must override CreateHintItem.
        ResourceHintItem* line = CreateHintItem(cost);
        SetItemText(line, cost);
        renderedItems.emplace_back(line);
    }
}

void BaseHintCostLoader::Clear() {
    // The exchange empties the list before the first node goes, so a second Clear finds nothing to
    // destroy.
    for (auto& line : std::exchange(renderedItems, {})) line->node->Destroy();
}

void BaseHintCostLoader::SetItemText(ResourceHintItem* line, CostModel* cost) {
    const std::string amount = std::to_string(cost->GetAbsoluteDelta());
    line->SetResultProperties(amount, "", GetResourceName(cost), GetIconUrl(cost));
}

ResourceHintItem* HintCostLoader::CreateHintItem(CostModel*) {
    return Templates::Create<ResourceHintItem>("Prefabs/Items/ResourceHintItem", node);
}

std::string HintCostLoader::GetIconUrl(CostModel* cost) const { return cost->iconURL(); }

std::string HintCostLoader::GetResourceName(CostModel* cost) const {
    return cost->GetName() + " " + Translate("ui_click_required");
}

namespace {
// Follows its cost while it is shown.
class WareCostHintItem : public ResourceHintItem {
public:
    void DrawItem() {
        if (!cost) return;
        SetResultProperties(std::to_string(cost->GetAbsoluteDelta()), "", cost->GetName(), cost->iconURL());
    }

    void AfterAddedToStage() override {
        if (cost) Hear(cost->changeAmountSignal(), &WareCostHintItem::OnChangeAmount);
        DrawItem();
    }

    Ref<CostModel> cost;

private:
    // The delta isn't needed, as the text is built again from the cost itself.
    void OnChangeAmount(int) { DrawItem(); }
    VIEW(WareCostHintItem)
};
PARTS(WareCostHintItem, ResourceHintItem)
TEMPLATE(WareCostHintItem, "Prefabs/Items/WareCostHintItem")

class WareHintCostLoader : public HintCostLoader {
protected:
    ResourceHintItem* CreateHintItem(CostModel* cost) override {
        auto* line = Templates::Create<WareCostHintItem>("Prefabs/Items/WareCostHintItem", node);
        // Must happen before the line reaches the stage, because AfterAddedToStage only listens to
        // a cost it finds there.
        line->cost = cost;
        return line;
    }
    std::string GetResourceName(CostModel* cost) const override { return cost->GetName(); }

private:
    VIEW(WareHintCostLoader)
};
PARTS(WareHintCostLoader, HintCostLoader)
TEMPLATE(WareHintCostLoader, "Prefabs/Hints/WareHintCostLoader")
}  // namespace

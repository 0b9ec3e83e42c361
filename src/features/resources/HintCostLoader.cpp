/*
 * Lists costs in a hint, one line of picture, amount and name for each. DrawCosts has
 * CreateHintItem make the lines and keeps them in renderedItems until Clear destroys them. The
 * plain loader writes a line once, while the ware loader overrides CreateHintItem to make lines
 * that redraw when their cost's amount changes.
 */
#include "features/resources/HintCostLoader.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/resources/CostModel.h"
#include "ui/ImageLoader.h"
#include "ui/TextField.h"

PARTS(ResourceHintItem, UIComponent, icon, amountTB, resourceNameTB)
PARTS(HintCostLoader, UIComponent)
TEMPLATE(ResourceHintItem, "Prefabs/Items/ResourceHintItem")
TEMPLATE(HintCostLoader, "Prefabs/Hints/HintCostLoader")

void ResourceHintItem::SetResultProperties(const std::string& amount, const std::string& name,
    const std::string& iconUrl) {
    amountTB->SetText(amount);
    resourceNameTB->SetText(name);
    icon->LoadImage(iconUrl).Forget();
}

void HintCostLoader::DrawCosts(const std::vector<Ref<CostModel>>& costs) {
    // Adds to the lines already there, so a caller that wants to replace them calls Clear first.
    for (auto& cost : costs) renderedItems.emplace_back(CreateHintItem(cost));
}

void HintCostLoader::Clear() {
    // The list is emptied before the nodes are destroyed, so it does not hold on to dying lines.
    for (auto& line : std::exchange(renderedItems, {})) line->node->Destroy();
}

ResourceHintItem* HintCostLoader::CreateHintItem(CostModel* cost) {
    auto* line = Templates::Create<ResourceHintItem>("Prefabs/Items/ResourceHintItem", node);
    const std::string name = cost->GetName() + " " + Translate("ui_click_required");
    line->SetResultProperties(std::to_string(cost->GetAbsoluteDelta()), name, cost->iconURL());
    return line;
}

namespace {
// Follows its cost while it is shown.
class WareCostHintItem : public ResourceHintItem {
public:
    void DrawItem() {
        // The cost is assigned after the template is created, so a line may be asked to draw
        // before it has one.
        if (cost) SetResultProperties(std::to_string(cost->GetAbsoluteDelta()), cost->GetName(), cost->iconURL());
    }

    void AfterAddedToStage() override {
        if (cost) cost->changeAmountSignal().Add(this, &WareCostHintItem::OnChangeAmount);
        DrawItem();
    }

    void AfterRemovedFromStage() override {
        // Must reach the same cost that was subscribed to. Swapping the cost while the line is on
        // stage would leave the listener on the old one.
        if (cost) cost->changeAmountSignal().Remove(this, &WareCostHintItem::OnChangeAmount);
    }

    Ref<CostModel> cost;

private:
    void OnChangeAmount(int) { DrawItem(); }
    VIEW(WareCostHintItem)
};
PARTS(WareCostHintItem, ResourceHintItem)
TEMPLATE(WareCostHintItem, "Prefabs/Items/WareCostHintItem")

class WareHintCostLoader : public HintCostLoader {
protected:
    ResourceHintItem* CreateHintItem(CostModel* cost) override {
        auto* line = Templates::Create<WareCostHintItem>("Prefabs/Items/WareCostHintItem", node);
        line->cost = cost;
        line->DrawItem();
        return line;
    }

private:
    VIEW(WareHintCostLoader)
};
PARTS(WareHintCostLoader, HintCostLoader)
TEMPLATE(WareHintCostLoader, "Prefabs/Hints/WareHintCostLoader")
}

#pragma once
#include "features/hud/hints/HintItems.h"

// Costs in a hint, a line for each.
class BaseHintCostLoader : public UIComponent {
public:
    virtual void DrawCosts(const std::vector<Ref<CostModel>>& value);  // after those it has
    virtual void Clear();

    std::vector<Ref<ResourceHintItem>> renderedItems;
    std::vector<Ref<CostModel>> costs;  // the last ones drawn

protected:
    virtual ResourceHintItem* CreateHintItem(CostModel*) { return nullptr; }
    virtual void SetItemText(ResourceHintItem* line, CostModel* cost);
    virtual std::string GetIconUrl(CostModel*) const { return ""; }
    virtual std::string GetResourceName(CostModel*) const { return ""; }

private:
    VIEW(BaseHintCostLoader)
};

// What every tap takes.
class HintCostLoader : public BaseHintCostLoader {
protected:
    ResourceHintItem* CreateHintItem(CostModel* cost) override;
    std::string GetIconUrl(CostModel* cost) const override;
    std::string GetResourceName(CostModel* cost) const override;

private:
    VIEW(HintCostLoader)
};

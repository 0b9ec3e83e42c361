#pragma once
#include "ui/UIComponent.h"

class CostModel;

// A line of a hint: a picture, an amount and a name.
class ResourceHintItem : public UIComponent {
public:
    void SetResultProperties(const std::string& amount, const std::string& name, const std::string& iconUrl);

    Ref<ImageLoader> icon;
    Ref<TextField> amountTB, resourceNameTB;

private:
    VIEW(ResourceHintItem)
};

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

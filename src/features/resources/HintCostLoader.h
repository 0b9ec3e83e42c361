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

// The costs in a hint, a line for each: what every tap takes.
class HintCostLoader : public UIComponent {
public:
    void DrawCosts(const std::vector<Ref<CostModel>>& costs);  // after those it has
    void Clear();

    std::vector<Ref<ResourceHintItem>> renderedItems;

protected:
    virtual ResourceHintItem* CreateHintItem(CostModel* cost);

private:
    VIEW(HintCostLoader)
};

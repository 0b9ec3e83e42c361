#pragma once
#include "features/economy/costs/CostItems.h"
#include "ui/buttons/ActionButton.h"
#include "ui/buttons/ChooseOptionButton.h"
#include "ui/lists/SimpleItemLoader.h"

// Buttons that show what they cost.

// Green promises that a tap succeeds; honey leads to what is missing.
Plate PlateFor(const std::vector<Ref<CostModel>>& costs);

class ButtonSimpleGive : public BaseButtonSimple {
public:
    void InitCost(CostModel* cost);
    void RemoveCost();
    Ref<CostItemWithAmount> costView;
    VIEW(ButtonSimpleGive)
};

class ButtonSpend : public BaseButtonSimple {
public:
    void SetCosts(const std::vector<Ref<CostModel>>& costs, const std::string& itemType);
    Ref<SceneObject> itemContainer;
    Ref<SimpleItemLoader> loader;
    VIEW(ButtonSpend)
};

class ButtonWithCosts : public BaseButtonSimple {
public:
    void Init();
    void SetLabel(const std::string& text);
    void DrawCosts(const std::vector<Ref<CostModel>>& costs);
    Ref<SceneObject> itemContainer;
    Ref<TextField> label;  // over the costs, where the template has room for it
    Ref<SimpleItemLoader> costLoader;

private:
    void DrawPlate();
    std::vector<Ref<CostModel>> _costs;
    Ref<TextField> free;  // in their place, where no label says what the button does
    VIEW(ButtonWithCosts)
};

// Can be chosen as soon as its cost is there.
class ChooseOptionButtonWithCost : public ChooseOptionButton {
public:
    using ChooseOptionButton::Init;
    void Init(CostModel* cost, const std::string& label, const std::string& subType);
    void AddCost(CostModel* further);
    Ref<CostItemWithAmount> costView;
    Ref<CostModel> cost;

private:
    void UpdateButton(int) { SetInteractable(cost->isEnough()); }
    VIEW(ChooseOptionButtonWithCost)
};

class ResourceGiveButton : public ActionButton {
public:
    using ActionButton::Init;
    void Init(CostModel* cost);
    void UpdateCost() { costView->DrawItem(); }
    void OnResourceAmountChange(int delta) { costView->AnimateChangeAmount(delta); }
    void RemoveCost();
    Ref<CostItemGive> costView;
    Ref<CostModel> cost;
    VIEW(ResourceGiveButton)
};

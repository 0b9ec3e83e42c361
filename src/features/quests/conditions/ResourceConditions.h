#pragma once
#include "features/quests/conditions/QuestConditionModel.h"

class CostModel;
class GameResource;

// Have or collect so much of a resource. What is missing can be bought, unless the condition itself has a price.
class ConditionResourceModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
    bool hasResource() const;  // else any resource with its tags counts, and it has no cost
    CostModel* resourceCost();
    bool purchaseDisabled() const;
    int skipPrice() const override;
    int GetSkipPrice();  // or that of what is missing
    virtual void SkipCondition();
    void UpdateAnim() { onResourcePriceZero.Invoke(); }

    Signal<> onResourcePriceZero;  // the player has enough

protected:
    void UpdateDomainProperties() override;

private:
    Ref<CostModel> _resourceCost;
};

// What is being spent is no longer there.
class ConditionResourceHaveModel : public ConditionResourceModel {
public:
    using ConditionResourceModel::ConditionResourceModel;
    int GetProgress() const override;

protected:
    void AfterNew() override;

private:
    GameResource* resource() const;
    void OnAmountChange(int) {
        if (!completed()) changeStateSignal.Invoke();
    }
};

// Hand it over.
class ConditionResourceGiveModel : public ConditionResourceModel {
public:
    using ConditionResourceModel::ConditionResourceModel;
    void Give();
    bool CanHelp() override;  // who has enough need not look for more
    void SkipCondition() override;
    const std::string& actionName();

private:
    std::string _actionName;
};

class ConditionResourceSpendModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
};

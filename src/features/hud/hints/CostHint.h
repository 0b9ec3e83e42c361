#pragma once
#include "features/hud/hints/ObjectHints.h"

// What an object gives.
class ResultHint : public ObjectHintBase {
public:
    virtual void SetProgressWithLabel(int numerator, int denominator, const std::string& label,
                                      const std::string& description, const std::string& iconUrl);
    virtual void SetResultVisibility(bool value);

    Ref<ResultHintDecorator> resultField;

private:
    VIEW(ResultHint)
};

// And what it takes.
class CostHint : public ResultHint {
public:
    virtual void SetUseRandoms(const std::vector<Ref<RandomSetChoice>>& choices);  // what may come, too
    virtual void SetCosts(const std::vector<Ref<CostModel>>& costs);
    virtual void SetResourceAmount(int amount);

    Ref<CostHintDecorator> costField;
    Ref<UseRandomHintDecorator> useRandomsField;
    Ref<TextField> amountText;

protected:
    void ShowCost(bool value);

private:
    VIEW(CostHint)
};

// Also what an object makes, and when that is done.
class ResultProductionHint : public CostHint {
public:
    void SetTimer(BaseTimer* timer, const std::string& label = "");
    void SetStaticTimerText(const std::string& text);  // how long it would take
    void ShowTimer(bool value);
    void SetResultVisibility(bool value) override;  // the result in place of the time, or the time in its place
    void SetStorageResourceAmount(int amount);
    void SetGuaranteedResource(const std::string& iconUrl, int amount);
    void ShowAccumulativeResult(int amount, int capacity, const std::string& name, const std::string& iconUrl);
    void OnCreate() override;

    Ref<TextTimerHintDecorator> rechargeTimerField;
    Ref<UIContainer> guaranteedReward;  // holds its picture and its amount
    Ref<ImageLoader> guaranteedIcon;
    Ref<TextHintDecorator> resourceAmount;

private:
    VIEW(ResultProductionHint)
};

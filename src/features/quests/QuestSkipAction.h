/*
 * Plugs a single quest condition into the premium purchase flow by overriding its price, texts,
 * command and completion signal.
 */
#pragma once
#include "features/economy/costs/Purchases.h"

class QuestConditionModel;

// Buys what is left of a condition.
class QuestSkipAction : public SpendPremiumAction, public ISubject {
public:
    explicit QuestSkipAction(QuestConditionModel* model);
    ~QuestSkipAction() override;
    void ConfirmAction() override;
    int confirmAmount() const override;
    bool isOver() const override;
    std::vector<std::string> iconUrls() const override;
    std::string descriptionText() const override;

protected:
    Ref<AbstractCommand> command() override;
    Signal<>* skipCompleteSignal() override;
    void LogFbEvent() override;

    // A Ref, so the condition lives as long as this action, even if its quest is removed
    // meanwhile.
    const Ref<QuestConditionModel> model;
};

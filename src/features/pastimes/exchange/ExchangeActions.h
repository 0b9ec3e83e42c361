/*
 * Declares what a player can do with an artifact exchange: open its window, start it with a set of
 * ingredients, or skip the wait for a price. Each action works on the object given as its target,
 * and the last two send a command in AfterExecute().
 */
#pragma once
#include "data/economy/Cost.h"
#include "world/actions/ObjectActions.h"
#include "world/actions/WindowActions.h"

class GameResource;
class TargetResourceModel;

class ArtifactExchangeShowWindowAction : public ShowUpgradableObjectWindowAction {
public:
    using ShowUpgradableObjectWindowAction::ShowUpgradableObjectWindowAction;
    void SetTargetResource(GameResource* resource);

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

class ArtifactExchangeStartAction : public AbstractObjectAction {
public:
    ArtifactExchangeStartAction(ObjectModel* target, IUserData* userData, std::vector<Cost> exchangeCosts,
                                TargetResourceModel* targetModel);

protected:
    void AfterExecute() override;

private:
    /* The ingredients given up, not the price of starting, which comes from targetModel->costs(). */
    const std::vector<Cost> exchangeCosts;
    const Ref<TargetResourceModel> targetModel;
};

class ArtifactExchangeSkipAction : public AbstractObjectSkipAction {
public:
    using AbstractObjectSkipAction::AbstractObjectSkipAction;
    int confirmAmount() const override;
    Signal<>* skipCompleteSignal() const override { return nullptr; }

protected:
    BaseTimer* wait() const override;
    void BeforeExecute() override {}
    void AfterExecute() override;
};

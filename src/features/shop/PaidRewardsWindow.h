/*
 * Declares a window for rewards that are sold together, and the abstract model that an offer
 * implements to fill it.
 */
#pragma once
#include <vector>
#include "ui/windows/BaseWindow.h"

class BaseTimer;
class IRenderableEnhancedModel;
class PaidRewardsView;
class ProductModel;

// Rewards that one purchase opens, for as long as its offer runs.
class PaidRewardsWindowModel : public WindowBaseModel {
public:
    using WindowBaseModel::WindowBaseModel;

    virtual std::string Description() const = 0;
    virtual std::string BackgroundUrl() const = 0;
    // Must not be null: the view subscribes to it and reads its time unchecked.
    virtual BaseTimer* Timer() const = 0;
    // May be null, and then the buy button is hidden.
    virtual ProductModel* Product() const = 0;
    virtual std::vector<Ref<IRenderableEnhancedModel>> GetAvailableRewards() const = 0;
    virtual const char* RewardItemType() const = 0;
};

class PaidRewardsWindow : public BaseWindow {
public:
    void Init() override;
    void AfterRemovedFromStage() override;

    Ref<SceneObject> body;

protected:
    void DrawContent() override;

private:
    Ref<PaidRewardsView> view;
    VIEW(PaidRewardsWindow)
};

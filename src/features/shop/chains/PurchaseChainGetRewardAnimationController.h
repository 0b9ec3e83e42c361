#pragma once
#include "engine/core/Signal.h"
#include "ui/UIComponent.h"

class CostModel;
class FadeGroup;
class ImageLoader;
class ParticleImage;
class PurchaseChainModel;
class ResourceProgressBar;

// Where one reward lands: on a bar, which counts it, or in the storage.
struct PurchaseChainFinishAnimationTarget {
    SceneObject* GetAnimationPoint() const;
    void OnRewardFirstReachedTarget() const;

    int resourceAnimateDelta = 0;
    ResourceProgressBar* resourceProgressBar = nullptr;
    SceneObject* storageTargetPoint = nullptr;
};

// Lets a present fly from its card to purses of the window's own, for a window that covers those of the display.
class PurchaseChainGetRewardAnimationController : public Component {
public:
    static constexpr int FakeAnimateRewardDelta = 7;  // the most pictures of one reward

    void Init(const PurchaseChainModel& chain);
    void ShowGetRewardAnimation(std::vector<Ref<ImageLoader>> icons, std::vector<Ref<CostModel>> rewards);

    Signal<> OnCompleteGetRewardsSignal;
    Ref<ResourceProgressBar> _coinResourceProgressBar, _premiumResourceProgressBar;
    Ref<SceneObject> _storageButtonTarget;
    float _burstSpawnDelay = 0.1f;

private:
    std::array<SceneObject*, 3> targets() const;
    Task<> Fly(std::vector<Ref<ImageLoader>> icons, std::vector<Ref<CostModel>> rewards);
    PurchaseChainFinishAnimationTarget DefineFinishAnimationTarget(const CostModel& reward) const;
    void AnimateGetReward(ImageLoader* icon, const PurchaseChainFinishAnimationTarget& target, int particles);
    void OnLastParticleFinish(ParticleImage* image);

    size_t _flyingRewards = 0;
    VIEW(PurchaseChainGetRewardAnimationController)
};

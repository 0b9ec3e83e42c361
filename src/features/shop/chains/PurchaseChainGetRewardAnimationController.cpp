/*
 * Flies pictures of each reward from its card icon to a coin bar, a premium bar or the storage
 * button, which are shown just for the flight. Init comes first: it sets the bars to the present
 * amounts and hides the targets. ShowGetRewardAnimation then adds the rewards to _flyingRewards
 * and starts Fly, which fades the targets in and launches one ParticleImage for each reward. The
 * last particle of each image lowers the count, and at zero the targets are hidden and
 * OnCompleteGetRewardsSignal is raised.
 */
#include "features/shop/chains/PurchaseChainGetRewardAnimationController.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/costs/ResourceBars.h"
#include "features/shop/chains/PurchaseChainModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/ParticleImage.h"

static constexpr auto chainRewardImagePath = "Prefabs/Items/PurchaseChain/PurchaseChainRewardAnimationImage";

PARTS(PurchaseChainGetRewardAnimationController, Component, _coinResourceProgressBar, _premiumResourceProgressBar,
      _storageButtonTarget, _burstSpawnDelay)
TEMPLATE(ParticleImage, chainRewardImagePath)

SceneObject* PurchaseChainFinishAnimationTarget::GetAnimationPoint() const {
    return resourceProgressBar ? resourceProgressBar->GetAnimationPoint() : storageTargetPoint;
}

void PurchaseChainFinishAnimationTarget::OnRewardFirstReachedTarget() const {
    ResourceProgressBar* bar = resourceProgressBar;
    if (!bar) return;
    // The whole amount is added when the first picture lands, however many follow: a bar at 100
    // with a delta of 250 counts to 350 in half a second. Older tweens of the bar are killed
    // before its value is read, so two counts don't write to it at once.
    Tween::KillAll(bar, true);
    const int end = bar->value() + resourceAnimateDelta;
    Tween::To([bar] { return bar->value(); }, [bar](int value) { bar->SetValue(value); }, end, 0.5f)->SetTarget(bar);
}

std::array<SceneObject*, 3> PurchaseChainGetRewardAnimationController::targets() const {
    return {_coinResourceProgressBar->node, _premiumResourceProgressBar->node, _storageButtonTarget};
}

void PurchaseChainGetRewardAnimationController::Init(const PurchaseChainModel& chain) {
    for (auto* bar : {_coinResourceProgressBar.get(), _premiumResourceProgressBar.get()}) bar->useClamp = false;
    _coinResourceProgressBar->SetValue(chain.GetCoinResourceAmount());
    _premiumResourceProgressBar->SetValue(chain.GetPremiumResourceAmount());
    for (SceneObject* target : targets()) target->SetActive(false);
}

void PurchaseChainGetRewardAnimationController::ShowGetRewardAnimation(std::vector<Ref<ImageLoader>> icons,
                                                                       std::vector<Ref<CostModel>> rewards) {
    if (rewards.empty()) return OnCompleteGetRewardsSignal.Invoke();
    // Added to, not set, so that calls that overlap raise the signal once, after the last reward
    // of them all.
    _flyingRewards += rewards.size();
    Start(&PurchaseChainGetRewardAnimationController::Fly, std::move(icons), std::move(rewards));
}

// Both lists are taken by value because the coroutine outlives the call that starts it. There must
// be an icon for each reward, or at() throws.
Task<> PurchaseChainGetRewardAnimationController::Fly(std::vector<Ref<ImageLoader>> icons,
                                                      std::vector<Ref<CostModel>> rewards) {
    constexpr float fadeTime = 0.3f;
    for (SceneObject* target : targets()) {
        auto* group = target->Need<FadeGroup>();
        target->SetActive(true);
        group->SetAlpha(0);
        Animate::Fade(group, 1, fadeTime);
    }
    co_await Seconds(fadeTime);
    for (size_t i = 0; i < rewards.size(); ++i) {
        // A delta of 3 sends 3 pictures, 250 sends 7, and 0 still sends 1, so that there is a
        // landing to count the reward down.
        const int particles = std::clamp(rewards[i]->delta(), 1, FakeAnimateRewardDelta);
        AnimateGetReward(icons.at(i), DefineFinishAnimationTarget(*rewards[i].get()), particles);
        icons[i]->UIContainer::SetAlpha(0.5f);
    }
}

PurchaseChainFinishAnimationTarget PurchaseChainGetRewardAnimationController::DefineFinishAnimationTarget(
    const CostModel& reward) const {
    if (reward.IsBasic()) return {reward.delta(), _coinResourceProgressBar};
    if (reward.IsPremium()) return {reward.delta(), _premiumResourceProgressBar};
    // Without a bar the delta stays 0 and nothing is counted; the flight just ends at the storage
    // button.
    return {.storageTargetPoint = _storageButtonTarget};
}

void PurchaseChainGetRewardAnimationController::AnimateGetReward(ImageLoader* icon,
                                                                 const PurchaseChainFinishAnimationTarget& target,
                                                                 int particles) {
    auto* image = PrefabUtil::GetPrefabInstance<ParticleImage>(chainRewardImagePath, node);
    image->node->SetWorldPosition(icon->node->worldPosition());
    image->texture = icon->texture();
    image->attractorTarget = target.GetAnimationPoint();
    // The handler copies target, since the reference is to a temporary in Fly that is gone before
    // a picture lands.
    image->onFirstParticleFinish.Add(this, [target] { target.OnRewardFirstReachedTarget(); });
    image->onAnyParticleFinish.Add(this, [point = target.GetAnimationPoint()] {
        // With the default delay pictures start 0.1 s apart while a pulse takes 0.2 s, so the last
        // pulse is stopped before a new one begins.
        Tween::KillAll(point);
        New<Sequence>()
            ->Append(Animate::Scale(point, 1.3f, 0.1f))
            ->Append(Animate::Scale(point, 1, 0.1f))
            ->SetTarget(point);
    });
    image->onLastParticleFinish.Add(this, [this, image] { OnLastParticleFinish(image); });
    for (int i = 0; i < particles; ++i) image->AddBurst(static_cast<float>(i) * _burstSpawnDelay, 1);
    image->Play();
}

void PurchaseChainGetRewardAnimationController::OnLastParticleFinish(ParticleImage* image) {
    image->node->Destroy();
    if (--_flyingRewards > 0) return;
    for (SceneObject* target : targets()) target->SetActive(false);
    OnCompleteGetRewardsSignal.Invoke();
}

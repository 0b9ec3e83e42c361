#pragma once
#include "engine/scene/Tween.h"
#include "features/economy/resources/LootModel.h"
#include "features/rewards/RewardItems.h"

class LootBoxResource;
class UISpineAnimationComponent;

// A box among the rewards: a tap opens one.
class RewardLootBoxItem : public ResourceRewardBig {
public:
    using ResourceRewardBig::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void RefreshAmount() override;
    void InitAnimation();
    Task<std::vector<Ref<LootModel>>> OnOpenLootBox();  // what was in it
    Task<> AnimateSplash();
    void DecreaseAmount() { ChangeAmount(-1); }
    void StayClosed();   // the server has refused to open it
    void StopWaiting();  // what is in it will then come in a window of its own
    void OnCreate() override;

    Signal<RewardLootBoxItem*> onItemClickSignal;
    Signal<const std::vector<Ref<LootModel>>&> lootFoundSignal;
    Ref<SceneObject> animationLight;
    Ref<ImageLoader> splashImage;
    Ref<UISpineAnimationComponent> animationComponent;

    static constexpr float animationForce = 15, animationTime = 0.2f;

protected:
    void OnMouseClickHandler() override;
    void AfterRemovedFromStage() override;

private:
    LootBoxResource* box() const;
    Task<std::vector<Ref<LootModel>>> SendOpenLootBoxCommand();
    void OnLootFound(const std::vector<Ref<LootModel>>& found);
    void OnIconLoadHandle();
    void OnClickHandler();
    void OnOpenAnimationComplete();

    using Promise = Completion<std::vector<Ref<LootModel>>>;
    std::unique_ptr<Promise> _sendLootBoxPromise;
    Ref<Sequence> wobble;
    VIEW(RewardLootBoxItem)
};

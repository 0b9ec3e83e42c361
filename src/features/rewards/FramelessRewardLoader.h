#pragma once
#include "engine/scene/Tween.h"
#include "features/economy/resources/LootModel.h"
#include "features/rewards/RewardItems.h"
#include "ui/lists/ItemLoaders.h"

class LootBoxResource;
class ShineEffectView;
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
    void StopWaiting();  // what is in it will then come in a window of its own
    void OnCreate() override;

    Signal<RewardLootBoxItem*> onItemClickSignal;
    Signal<const std::vector<Ref<LootModel>>&> lootFoundSignal;
    Ref<SceneObject> animationLight;
    Ref<ImageLoader> splashImage;
    Ref<UISpineAnimationComponent> animationComponent;

    static constexpr float animationForce = 15, animationTime = 0.2f;

protected:
    void OnMouseClickHandler() override { OnClickHandler(); }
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

// The rewards of a window in centred rows. What comes out of a box bursts from it and flies to its place.
class FramelessRewardLoader : public AbstractItemLoader {
public:
    static constexpr float ITEM_OFFSET_X = 200, ITEM_OFFSET_Y = 232;
    static constexpr int MAX_ITEMS_IN_ROW = 9, MAX_ROWS = 2;
    using Loot = std::vector<Ref<LootModel>>;

    using AbstractItemLoader::Init;
    void Init() override;
    void DrawLoader() override { RenderItems(); }
    void RemoveItems() override;
    bool isMaxRowReached() const { return Rows.size() > 1; }
    ResourceRewardBig* GetItemForLoot(const LootModel* loot) const;
    void AnimateAdsReward(const Loot& lootModels);                               // which the rewards contain already
    void StopOpening();                                                          // the rewards have been credited
    void OnOpenLootBox(const Loot& lootModels, RewardLootBoxItem* lootBoxItem);  // none: out of the window's own box
    void OnCreate() override;
    void OnRectChanged() override { FitToRoom(); }

    Signal<LootModel*> lootAddedSignal, lootRemovedSignal;
    Ref<Picture> shadowPane;
    std::vector<std::vector<Ref<ResourceRewardBig>>> Rows;  // the first one on top

protected:
    void AfterRemovedFromStage() override;
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;

private:
    void RenderItems();
    LootModel* FindLoot(const GameResource* resource) const;
    void OnLootFound(const Loot& found);
    ResourceRewardBig* DrawItem(LootModel* loot);
    std::vector<Ref<ResourceRewardBig>>& RowFor(int index);
    void Put(ResourceRewardBig* item, std::vector<Ref<ResourceRewardBig>>& row, int index);
    Task<> AlignItems(bool animate);
    void FitToRoom();
    void OnLootBoxClickHandler(RewardLootBoxItem* box);
    Task<> Open(Ref<RewardLootBoxItem> box);
    Task<> Burst(Loot lootModels, Ref<RewardLootBoxItem> box);
    Task<> AnimateLootBoxReward(Ref<LootModel> loot, float x, int order, Ref<RewardLootBoxItem> box);
    void PlaceReward(ResourceRewardBig* view, RewardLootBoxItem* box);
    void TakeAway(RewardLootBoxItem* box);
    void Cover();
    void Uncover();
    void OnCoverClick();
    template<class T>
    T* Track(T* tween);

    std::vector<Ref<Tween>> animations;  // under way; boxes wait for them
    std::vector<Ref<ResourceRewardBig>> rewardsToTarget;
    Ref<Button> coverButton;
    bool busy = false;
    bool credited = false;
    VIEW(FramelessRewardLoader)
};

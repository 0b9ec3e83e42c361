#pragma once
#include "engine/scene/Tween.h"
#include "features/economy/resources/LootModel.h"
#include "features/rewards/RewardItems.h"
#include "ui/lists/SimpleItemLoader.h"

class RewardLootBoxItem;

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

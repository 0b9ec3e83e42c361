#pragma once
#include "features/economy/costs/Purchases.h"
#include "features/events/TimeLimitedEntity.h"
#include "features/quests/QuestLocker.h"
#include "ui/scrollers/Scroller.h"

class BaseTimer;
class SkinData;
struct EntityUnlockRewardData;

// One outfit of a character: whether the player has it and wears it, and what keeps it locked.
// Only the server changes that.
class SkinModel : public TimeLimitedEntity,
                  public IRenderableEnhancedModel,
                  public IRenderableSelectable,
                  public IPurchaseResource {
public:
    SkinModel(SkinData* staticModel, IUserData* userData);
    ~SkinModel() override;

    int id() const;
    int outfitId() const;  // 0: what the character wears without one
    int index() const;
    int outfitLevel() const;
    bool isFree() const;
    std::string description() const;
    std::string GetName() const;
    std::string GetTitle() const;
    std::string GetDebugTitle() const;
    EntityUnlockRewardData GetUnlockRewardData() const;

    bool unlocked() const { return _unlocked; }
    bool applied() const { return _applied; }
    bool isProcessing() const;                                           // for any body
    bool enabledForAppearance() const { return _enabledForAppearance; }  // its appearance is unlocked
    void SetUnlocked(bool value) { Change(_unlocked, value); }
    void SetApplied(bool value) { Change(_applied, value); }
    void SetEnabledForAppearance(bool value) { Change(_enabledForAppearance, value); }
    virtual bool isEnableToApply() const { return _enabledForAppearance && _unlocked; }
    void DispatchChangeSignal();

    // Its locks
    bool isAvailable() const;                                                 // lists show it
    bool isPlain() const { return !isTimeLimited() && !requiredResource(); }  // it waits for no event and no token
    bool isEnableForLevel() const { return _isEnableForLevel; }
    void UpdateByLevel(int level);
    virtual std::string GetLockedLevelAlias() const { return "ui_level"; }
    bool isEnableForVipLevel() const;
    GameResource* requiredResource() const;  // a token that unlocks it in place of its price
    bool isLockedByOutfitResource() const;
    bool isEnabledForUnlockByResource() const;
    int unlockerResourceId() const;  // of the token, if the player holds one
    bool IsResearchRequire() const;
    bool IsLockedByResearch() const;
    bool isLockedForLoaderByResearch() const;
    void ShowResearchWindow();
    bool IsLockedByQuest() const { return !_unlocked && questLocker->IsLockedByQuest(); }
    std::optional<QuestLockerData> GetLockedQuest() const { return questLocker->GetQuestLockerData(); }
    bool hasPrice() const;
    bool IsLockedByCosts() const { return !_unlocked && !GetCosts().empty(); }
    bool isEnoughToUnlock() const;
    const std::vector<Ref<CostModel>>& GetCosts() const;
    virtual bool isWithinReach() const;  // it is unlocked, or nothing but its price is in the way

    // Its time
    int eventId() const override;
    int episodeId() const override;
    int seasonId() const override;
    bool isOver() const override { return !alive() && !_unlocked; }  // one that was bought stays

    // The badge of a new outfit
    bool HasNotification() const;
    void OnOutfitViewed();

    // What the player asks for
    void Apply();
    void Unlock() { unlockOutfitSignal.Invoke(this); }
    void BuyHandler();
    void UnlockHandler();
    void ShowBuyResourceWindow();
    std::vector<Ref<CostModel>> costs() const override { return GetCosts(); }
    std::string iconUrl() const override;
    std::string purchaseDescription() const override;
    std::string purchaseButtonText() const override;
    void OnPurchaseComplete() override { Unlock(); }

    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;
    void Select() override { onSelectSkinSignal.Invoke(); }
    void Deselect() override { onDeselectSkinSignal.Invoke(); }

    Signal<int> applySkinSignal;  // with its outfit id
    Signal<SkinModel*> unlockOutfitSignal;
    Signal<> changeSignal, OnOutfitViewedSignal, onSelectSkinSignal, onDeselectSkinSignal;
    Signal<>& OnOutfitUnlockCompleteSignal() const;  // for whichever body it was bought

    const Ref<SkinData> staticModel;
    std::string portraitIconUrl;  // of its appearance; stands in where it has no picture of its own
    bool isSetInUnlockedOutfits = false;

private:
    void Change(bool& flag, bool value);

    IUserData* const userData;
    const Ref<QuestLocker> questLocker;
    mutable std::vector<Ref<CostModel>> _costs;
    bool _unlocked = false, _applied = false, _enabledForAppearance = false, _isEnableForLevel = false;
};

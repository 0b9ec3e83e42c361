#pragma once
#include <functional>
#include "features/economy/costs/Purchases.h"
#include "features/events/TimeLimitedEntity.h"
#include "ui/scrollers/Scroller.h"

class AvatarIconData;
class AvatarIconHandler;
class GameResource;

// A picture that can stand for the player: chosen, free to choose, or still locked.
class AvatarIconModel : public TimeLimitedEntity, public IRenderableEnhancedModel {
public:
    AvatarIconModel(AvatarIconData* staticData, AvatarIconHandler* handler, IUserData* userData);
    ~AvatarIconModel() override;

    int id() const;
    int index() const;
    std::string iconUrl() const;
    bool visible() const;
    bool isPaid() const;
    std::string GetDescription() const;
    GameResource* requiredResource() const;  // whoever has one may take the icon; or none
    bool HasRequiredResource() const;
    const std::vector<Ref<CostModel>>& GetCosts();
    int GetPremiumCostAmount();

    bool isUnlocked() const { return _isUnlocked; }
    void SetUnlocked(bool value);
    bool IsNew() const;
    void UpdateStateNew(const std::function<void()>& redraw);
    bool isMustBeNotify() const { return IsNew() || (!isUnlocked() && HasRequiredResource()); }

    int eventId() const override;
    int episodeId() const override;
    int seasonId() const override;
    // Can it no longer be had? One that he has, or can take, stays.
    bool isOver() const override { return !alive() && !isUnlocked() && !HasRequiredResource(); }
    bool isTimerViewRequired() const override {
        return !isUnlocked() && !HasRequiredResource() && TimeLimitedEntity::isTimerViewRequired();
    }

    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    Signal<> changeActiveSignal, changeLockSignal;
    bool isActive = false;  // the player's own
    bool selected = false;  // in the list

private:
    const Ref<AvatarIconData> staticData;
    AvatarIconHandler* const handler;
    IUserData* const userData;
    std::vector<Ref<CostModel>> costs;
    bool _isUnlocked;
};

// All icons of the game, and which of them the player has taken or looked at.
class AvatarIconHandler : public Object {
public:
    using Icons = std::vector<Ref<AvatarIconModel>>;
    static constexpr auto viewedNewIconIdsKey = "viewedNewIconIds";

    explicit AvatarIconHandler(IUserData* userData);
    ~AvatarIconHandler() override;
    void OnLocationInitialized() { InitIcons(); }
    Icons GetIcons() const;  // those to choose from
    int CountNotifiedAvatarIcons() const;
    void SetActiveIcon(int avatarIconId, std::function<void()> onSet);
    void UnlockIcon(AvatarIconModel* icon);
    bool WasIconViewed(int id) const { return std::ranges::count(viewedNewIconIds, id); }
    void SaveIconAsViewed(int id);

    Signal<> updateNewAvatarIconSignal, unlockAvatarIconSignal;

private:
    void InitIcons();
    Ref<AvatarIconModel> CreateAvatarModel(AvatarIconData* data);
    void UpdateUnlockedAvatarIcons();
    void UpdateUnlockState(AvatarIconModel& icon) const;
    void OnAvatarIconChange();
    void OnRequiredResourceChange(int) { updateNewAvatarIconSignal.Invoke(); }
    void OnUnlock() { unlockAvatarIconSignal.Invoke(); }

    IUserData* const userData;
    Icons icons;
    std::vector<int> viewedNewIconIds;
};

// Takes a locked icon: for a token that the player owns, or for its price.
class UnlockAvatarIconAction : public Object, public IConfirmPurchaseResource, public ISubject {
public:
    UnlockAvatarIconAction(AvatarIconModel* iconModel, IUserData* userData)
        : iconModel(iconModel), userData(userData) {}
    void Execute();
    void ConfirmAction() override;
    void OnPurchaseComplete() override { ConfirmAction(); }
    bool isOver() const override { return iconModel->isOver(); }

    std::string descriptionText() const override;
    std::string purchaseButtonText() const override;
    std::string purchaseDescription() const override;
    std::string iconUrl() const override { return iconModel->iconUrl(); }
    std::vector<std::string> iconUrls() const override { return {iconModel->iconUrl()}; }
    int confirmAmount() const override {
        return iconModel->HasRequiredResource() ? 0 : iconModel->GetPremiumCostAmount();
    }
    std::vector<Ref<CostModel>> costs() const override { return iconModel->GetCosts(); }
    std::vector<Ref<CostModel>> confirmCosts() const override {
        return iconModel->HasRequiredResource() ? std::vector<Ref<CostModel>>() : costs();  // a token stays
    }

private:
    void SendCommand();
    const Ref<AvatarIconModel> iconModel;
    IUserData* const userData;
};

#pragma once
#include <functional>
#include "features/economy/costs/Purchases.h"
#include "features/quests/QuestEntities.h"
#include "ui/scrollers/Scroller.h"

class AvatarIconData;
class AvatarIconHandler;
class GameResource;
class ILocationHost;
class QuestsHandler;

// A picture that can stand for the player: chosen, free to choose, or still locked.
class AvatarIconModel : public Object,
                        public IEventEntity,
                        public IEpisodeEntity,
                        public ISeasonEntity,
                        public ITimeLimitedEntity,
                        public IRenderableEnhancedModel {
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
    void SetEventModel(ILocationHost* value) override;
    void SetEpisode(ILocationHost* value) override;
    void SetSeason(ILocationHost* value) override;
    bool isTimeLimited() const override { return eventId() > 0 || episodeId() > 0 || seasonId() > 0; }
    bool HasActiveTemporality() const { return temporaryModel(); }
    bool alive() const override { return !isTimeLimited() || HasActiveTemporality(); }
    bool isOver() const override { return !alive() && !isUnlocked() && !HasRequiredResource(); }
    ILocationHost* temporaryModel() const override;
    bool isTimerViewRequired() const override {
        return !isUnlocked() && !HasRequiredResource() && HasActiveTemporality();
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
    Ref<ILocationHost> event, episode, season;
};

// All icons of the game, and which of them the player has taken or looked at.
class AvatarIconHandler : public Object {
public:
    using Icons = std::vector<Ref<AvatarIconModel>>;
    static constexpr auto viewedNewIconIdsKey = "viewedNewIconIds";

    AvatarIconHandler(IUserData* userData, QuestsHandler* questsHandler);
    ~AvatarIconHandler() override;
    void OnLocationInitialized() { InitIcons(); }
    Icons GetIcons() const;  // those to choose from
    int CountNotifiedAvatarIcons() const;
    void SetActiveIcon(int avatarIconId, std::function<void()> onSet);
    void UnlockIcon(AvatarIconModel* icon);
    bool WasIconViewed(int id) const { return std::ranges::count(viewedNewIconIds, id); }
    void SaveIconAsViewed(int id);

    void AddEpisodeEntities(int episodeId) {
        ChangeOwners([=](auto& icon) { return icon.episodeId() == episodeId; }, true);
    }
    void RemoveEpisodeEntities(int episodeId) {
        ChangeOwners([=](auto& icon) { return icon.episodeId() == episodeId; }, false);
    }
    void AddSeasonEntities(int seasonId) {
        ChangeOwners([=](auto& icon) { return icon.seasonId() == seasonId; }, true);
    }
    void RemoveSeasonEntities(int seasonId) {
        ChangeOwners([=](auto& icon) { return icon.seasonId() == seasonId; }, false);
    }
    void InitEventEntities() {
        ChangeOwners([](auto& icon) { return icon.eventId() > 0; }, true);
    }
    void RemoveEventEntities() {
        ChangeOwners([](auto& icon) { return icon.eventId() > 0; }, false);
    }

    Signal<> updateNewAvatarIconSignal, unlockAvatarIconSignal;

private:
    void InitIcons();
    Ref<AvatarIconModel> CreateAvatarModel(AvatarIconData* data);
    void SetOwners(AvatarIconModel& icon, bool running) const;
    void ChangeOwners(const std::function<bool(const AvatarIconModel&)>& fits, bool running);
    void UpdateUnlockedAvatarIcons();
    void UpdateUnlockState(AvatarIconModel& icon) const;
    void OnAvatarIconChange();
    void OnRequiredResourceChange(int) { updateNewAvatarIconSignal.Invoke(); }
    void OnUnlock() { unlockAvatarIconSignal.Invoke(); }

    IUserData* const userData;
    QuestsHandler* const questsHandler;
    Icons icons;
    std::vector<int> viewedNewIconIds;
};

// Takes a locked icon: for a token that the player owns, or for its price.
class UnlockAvatarIconAction : public Object, public IConfirmPurchaseResource {
public:
    UnlockAvatarIconAction(AvatarIconModel* iconModel, IUserData* userData)
        : iconModel(iconModel), userData(userData) {}
    void Execute();
    void ConfirmAction() override;
    void CancelAction() override {}
    void OnPurchaseComplete() override { ConfirmAction(); }

    std::string descriptionText() const override;
    std::string confirmButtonDescription() const override;
    std::string cancelButtonDescription() const override;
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
    bool confirmationRequired() const override { return false; }

private:
    void SendCommand();
    const Ref<AvatarIconModel> iconModel;
    IUserData* const userData;
};

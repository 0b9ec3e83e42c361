/*
 * Models a cinema that gives rewards for watched videos. The object model holds two timers and a
 * rewards controller, and forwards questions about the row to that controller. The controller
 * keeps item models and extra rewards under an integer key and picks the entry in force. Item
 * models announce new data through a signal, so a view can redraw one film alone. The window model
 * stands between the window and the object, with signals of its own for the window to hear.
 */
#pragma once
#include <functional>
#include "data/objects/RewardObjects.h"
#include "engine/core/Dictionary.h"
#include "features/rewards/RewardWindowModels.h"
#include "net/UserObjectData.h"
#include "world/entities/ObjectModel.h"
#include "world/windows/ObjectWindowModels.h"

class CostModel;
class PlayerModel;

// What one video of the row brings. The cinema's window draws it itself.
class CinemaRewardItemModel : public Object, public IRenderableItem {
public:
    // Keeps userData as a bare pointer, so the user data must outlive the item.
    CinemaRewardItemModel(const CinemaRewardsData& data, IUserData* userData);
    void UpdateData(const RawCinemaRewardsResponse& record);
    std::string GetText() const { return "x" + std::to_string(rewardAmount); }
    const std::string& GetIconUrl() const { return mainIconUrl; }
    bool IsCollected() const { return isCollected; }

    BaseRenderableItem* Render(const std::string&) override;
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem*) override;
    std::string GetViewType(const std::string&) override;

    // Carries no data: a listener reads the getters again. Whoever adds itself must remove itself
    // before it drops the model, as CinemaWindowItem does in Forget.
    Signal<> OnDataUpdated;

private:
    void SetReward(int resourceId, int amount);
    // Fixed for the item's life. What changes with the server's records sits in the mutable fields
    // below.
    const CinemaRewardsData rewardsData;
    IUserData* userData;
    std::string mainIconUrl;
    int rewardAmount = 0;
    bool isCollected = false;
};

// What the last video brings on top.
class CinemaExtraRewardModel : public Object {
public:
    CinemaExtraRewardModel(std::vector<CinemaExtraReward> data, IUserData* userData)
        : extraRewardData(std::move(data)), userData(userData) {}
    void UpdateData(const RawCinemaExtraRewardResponse& record);
    // A reference into this model, so copy the list if it must outlive the model.
    const std::vector<Cost>& GetCosts() const { return costs; }
    std::vector<Ref<CostModel>> GetCostModels() const;

private:
    const std::vector<CinemaExtraReward> extraRewardData;
    IUserData* userData;
    std::vector<Cost> costs;
};

// The rewards of each level's row. The last row that the player's level reaches is in force.
class CinemaRewardsController : public Object {
public:
    CinemaRewardsController(const CinemaObjectAttributes& attributes, IUserData* userData);
    void UpdateRewards(const std::vector<RawCinemaRewardsResponse>& rewards);
    // An empty optional is a legal argument, for a record that holds no extra reward.
    void UpdateExtraReward(const std::optional<RawCinemaExtraRewardResponse>& reward);
    const std::vector<Ref<CinemaRewardItemModel>>& GetRewardsData() const;
    // May be null, so test it first, as the window does before it fills the chest's hint.
    CinemaExtraRewardModel* GetExtraRewardData() const;
    int TakenRewardCount() const;

private:
    // The costs have no name because only the signal's signature asks for them.
    void UpdateRewardsOnLevelUp(int level, const std::vector<Cost>&);
    void UpdateReward(const RawCinemaRewardsResponse& record);
    // Serves both dictionaries. With rows for levels 1, 5 and 10, a player of level 7 gets row 5.
    // It returns a pointer so that it can also answer that no row fits.
    template<class T>
    const T* Current(const Dictionary<int, T>& tiers) const;

    Dictionary<int, std::vector<Ref<CinemaRewardItemModel>>> rewardItemModels;
    Dictionary<int, Ref<CinemaExtraRewardModel>> extraRewardModels;
    PlayerModel* player;
    // A level-up brings only a level and costs, so the records received last are kept here for a
    // change of row.
    std::vector<RawCinemaRewardsResponse> lastRewards;
    std::optional<RawCinemaExtraRewardResponse> lastExtraReward;
};

// The chest of the last video, as reward windows show it.
class CinemaAnimatedRewardData : public Object, public IAnimatedRewardData {
public:
    explicit CinemaAnimatedRewardData(const CinemaObjectAttributes& attributes);
    std::string GetCloseStateImageUrl() const override { return closed; }
    std::string GetOpenStateImageUrl() const override { return open; }

private:
    const std::string closed, open;
};

// Videos for rewards: a row of them, with a pause after each, until the server begins a new row.
class CinemaObjectModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    ~CinemaObjectModel() override;

    bool isBusy() const override;  // a video can be watched now
    // A plain equality: 4 of 5 is false and 5 of 5 is true. With nothing taken and
    // TotalVideosCount still 0 it is true as well.
    bool IsAllRewardsTaken() const { return TakenRewardCount() == TotalVideosCount; }
    // The controller is used without a null test here and in the getters below, so it must exist
    // before a window asks.
    int TakenRewardCount() const { return rewardsController->TakenRewardCount(); }
    void TakeReward(std::function<void()> onSuccess, bool isForPayingUser);
    const std::vector<Ref<CinemaRewardItemModel>>& GetRewardsData() const {
        return rewardsController->GetRewardsData();
    }
    CinemaExtraRewardModel* GetExtraRewardData() const { return rewardsController->GetExtraRewardData(); }
    std::vector<Cost> GetExtraRewardCosts() const;
    const CinemaObjectAttributes& GetInitialAttributes() const {
        return staticModel->AttributesAs<CinemaObjectAttributes>();
    }
    // While it runs, the window shows its time left. Otherwise the window shows the whole
    // CycleTime.
    BaseTimer* GetUpdateRewardsTimer() const { return updateRewardsTimerBehavior->GetTimer(); }
    // While it runs, the window hides the watch button and shows this countdown instead.
    BaseTimer* GetUpdateAdsTimer() const { return updateAdsTimerBehavior->GetTimer(); }
    Ref<IEntityAction> GetMainAction() override;
    Ref<IEntityAction> GetLongPressAction() override;
    Ref<IEntityAction> GetShowWindowAction();
    Ref<IEntityAction> GetPayingUserMainAction();
    bool CanUpgrade() const override { return isOnActiveLocation(); }

    Signal<> OnUpdateRewardDataSignal;
    // The window reads these to turn pages: 0 watched means a new row, and a full multiple of the
    // page size means the next page.
    int WatchedVideosCount = 0, TotalVideosCount = 0;

protected:
    void AfterNew() override;
    void ClearBehaviors() override;
    GraphicStateData* GetConstructedState() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    bool NeedToShowConstructedBubble() const override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;
    ObjectHintBase* CreateHint() override;
    void UpdateHint() override;

private:
    void CheckAdsState();
    void OnAdsTimerEnd();
    AdsHandler* adsHandler() const;

    Ref<TimerBehavior> updateRewardsTimerBehavior, updateAdsTimerBehavior;
    Ref<CinemaRewardsController> rewardsController;
    bool isLastGraphicStateIsBusy = false;
};

// What the cinema's window talks to. It passes the request for a video on and reports back through
// its two signals.
class CinemaWindowModel : public ObjectWindowModel {
public:
    CinemaWindowModel(CinemaObjectModel* target, IUserData* userData);
    void ShowRewardedVideo();
    // The cast has no check at run time. It holds because the constructor takes nothing but a
    // CinemaObjectModel as target.
    CinemaObjectModel* cinema() const { return static_cast<CinemaObjectModel*>(target.get()); }

    Signal<> OnGetRewardSignal;         // a reward has arrived
    Signal<> OnUpdateRewardDataSignal;  // the cinema's own

private:
    void TakeReward();
    void ForgetReward();
    // Relays the news under this model's own signal, so the window needs to hear only its model.
    void OnRewardData() { OnUpdateRewardDataSignal.Invoke(); }
    IUserData* userData;
};

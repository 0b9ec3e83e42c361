/*
 * Runs a world object that gives rewards for watched videos, from its server state to its actions,
 * bubble and window. UpdateDomainProperties takes in records, passes them to the rewards
 * controller, sets both timers and signals listeners such as the window model. A click opens the
 * window or, for a paying player, takes the reward without a video; both routes end in
 * CinemaObjectModel::TakeReward, which sends the command. isBusy here means that a video can be
 * watched now, and it drives the graphic state and the bubble.
 */
#include "features/rewards/bonus/CinemaObjectModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/hints/ObjectHints.h"
#include "features/hud/panels/PanelActions.h"
#include "features/rewards/bonus/RewardCommands.h"
#include "features/social/PlayerModel.h"
#include "foundation/Logger.h"
#include "services/ads/AdsHandler.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/ObjectActions.h"
#include "world/entities/ObjectTimers.h"
#include "world/renderers/ObjectBubble.h"
#include "world/view/LocationViewController.h"
#include "world/view/WorldView.h"
#include "world/windows/ObjectWindowModels.h"

// ---- The rewards ----

CinemaRewardItemModel::CinemaRewardItemModel(const CinemaRewardsData& data, IUserData* userData)
    : rewardsData(data), userData(userData) {
    SetReward(data.ResourceId, data.Delta);
}

void CinemaRewardItemModel::SetReward(int resourceId, int amount) {
    auto* resource = userData->resourcesHandler()->GetResource(resourceId);
    // An unknown resource gives an empty icon address instead of failing.
    mainIconUrl = resource ? resource->iconUrl() : "";
    rewardAmount = amount;
}

void CinemaRewardItemModel::UpdateData(const RawCinemaRewardsResponse& record) {
    // Without a set, the resource is fixed and its amount is worked out from the level. With one,
    // the record's index picks the entry; an index out of range, or a negative one that the cast
    // makes huge, leaves the former reward in place.
    if (rewardsData.RewardsSet.empty()) {
        SetReward(rewardsData.ResourceId,
                  rewardsData.CalculateFirstSlotDelta(userData->resourcesHandler()->GetLevel()));
    } else {
        const auto index = static_cast<size_t>(record.GetCurrentRewardIndex());
        if (index < rewardsData.RewardsSet.size())
            SetReward(rewardsData.RewardsSet[index].ResourceId, rewardsData.RewardsSet[index].Delta);
    }
    isCollected = record.status == 1;
    OnDataUpdated.Invoke();
}

BaseRenderableItem* CinemaRewardItemModel::Render(const std::string&) {
    throw std::logic_error("the cinema's window draws its rewards itself");
}
BaseRenderableItem* CinemaRewardItemModel::ReRender(const std::string& itemType, BaseRenderableItem*) {
    return Render(itemType);
}
std::string CinemaRewardItemModel::GetViewType(const std::string&) {
    throw std::logic_error("the cinema's window keeps its own views");
}

void CinemaExtraRewardModel::UpdateData(const RawCinemaExtraRewardResponse& record) {
    // Rebuilt from scratch on each record. Only sets with status 1 count, a missing index is read
    // as 0, and an index with no matching extra reward is skipped.
    costs.clear();
    for (auto& set : record.rewards_set) {
        if (set.status != 1) continue;
        auto reward = std::ranges::find(extraRewardData, set.index.value_or(0), &CinemaExtraReward::Index);
        if (reward != extraRewardData.end()) costs.push_back({reward->ResourceId, reward->Delta});
    }
}

std::vector<Ref<CostModel>> CinemaExtraRewardModel::GetCostModels() const {
    std::vector<Ref<CostModel>> models;
    // Costs whose resource is unknown are dropped, so this list can be shorter than costs.
    for (auto& cost : costs)
        if (auto* resource = userData->resourcesHandler()->GetResource(cost.resource_id))
            models.push_back(CostModel::Create(resource, cost.delta));
    return models;
}

CinemaRewardsController::CinemaRewardsController(const CinemaObjectAttributes& attributes, IUserData* userData)
    : player(userData->player()) {
    if (player) player->levelUpSignal.Add(this, &CinemaRewardsController::UpdateRewardsOnLevelUp);
    // Keeps the configured order within a level, because UpdateReward finds a model by its
    // position in the row.
    for (auto& [level, rewards] : attributes.Rewards)
        for (auto& reward : rewards) rewardItemModels[level].push_back(New<CinemaRewardItemModel>(reward, userData));
    for (auto& [level, rewards] : attributes.ExtraRewards)
        extraRewardModels[level] = New<CinemaExtraRewardModel>(rewards, userData);
}

template<class T>
const T* CinemaRewardsController::Current(const Dictionary<int, T>& tiers) const {
    const T* current = nullptr;
    // The last tier that fits wins. With tiers 1, 10 and 20 visited in rising order, level 15 gets
    // tier 10. Without a player each tier fits, so the last one is taken; if none fits, the result
    // is null.
    for (auto& [level, tier] : tiers)
        if (!player || level <= player->level()) current = &tier;
    return current;
}

const std::vector<Ref<CinemaRewardItemModel>>& CinemaRewardsController::GetRewardsData() const {
    // Gives callers a lasting empty row to refer to when no tier fits.
    static const std::vector<Ref<CinemaRewardItemModel>> none;
    auto* row = Current(rewardItemModels);
    return row ? *row : none;
}

CinemaExtraRewardModel* CinemaRewardsController::GetExtraRewardData() const {
    auto* model = Current(extraRewardModels);
    return model ? model->get() : nullptr;
}

void CinemaRewardsController::UpdateReward(const RawCinemaRewardsResponse& record) {
    auto& row = GetRewardsData();
    const auto index = static_cast<size_t>(record.index.value_or(0));
    // A record beyond the current row is ignored, as rows of different levels may differ in
    // length.
    if (index < row.size()) row[index]->UpdateData(record);
}

void CinemaRewardsController::UpdateRewards(const std::vector<RawCinemaRewardsResponse>& rewards) {
    if (rewards.empty()) return;
    // Kept so that a level-up can apply the same records to another row.
    lastRewards = rewards;
    for (auto& record : rewards) UpdateReward(record);
}

void CinemaRewardsController::UpdateExtraReward(const std::optional<RawCinemaExtraRewardResponse>& reward) {
    // Remembered even when the current level has no extra reward, since a later level may have
    // one.
    if (reward) lastExtraReward = reward;
    if (auto* model = GetExtraRewardData(); model && reward) model->UpdateData(*reward);
}

// Amounts grow with the level, and the level may have a row of its own, which knows nothing of what was watched.
void CinemaRewardsController::UpdateRewardsOnLevelUp(int, const std::vector<Cost>&) {
    for (auto& record : lastRewards) UpdateReward(record);
    // Passes the stored record back in; assigning it to itself changes nothing, and the model of
    // the new level gets filled.
    UpdateExtraReward(lastExtraReward);
}

int CinemaRewardsController::TakenRewardCount() const {
    // Counts the last records received, so it stays at 0 until the first ones arrive.
    return static_cast<int>(std::ranges::count(lastRewards, std::optional(1), &RawCinemaRewardsResponse::status));
}

CinemaAnimatedRewardData::CinemaAnimatedRewardData(const CinemaObjectAttributes& attributes)
    : closed(Library::Instance().GetFileUrl(attributes.CloseStateImageFileId())),
      open(Library::Instance().GetFileUrl(attributes.OpenStateImageFileId())) {}

// ---- What a tap does ----

namespace {
class CinemaShowWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override {
        return New<CinemaWindowModel>(static_cast<CinemaObjectModel*>(target.get()), userData);
    }
    void AfterExecute() override {
        // Checked again as the action ends: without a video to watch, the player gets a
        // notification instead of the window.
        if (target->isBusy()) ShowWindowAction::AfterExecute();
        else userData->uiModel()->ShowErrorNotification(Translate("ui_no_ads_available"));
    }
};

class GetCinemaRewardAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    bool mouseHoldEnabled() const override { return true; }

protected:
    // No video is involved, so there is no callback to run, and the command is told that the user
    // pays.
    void AfterExecute() override { static_cast<CinemaObjectModel*>(target.get())->TakeReward({}, true); }
};

class ShowCinemaCooldownHintAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    bool mouseHoldEnabled() const override { return true; }

protected:
    void BeforeExecute() override {
        // Clears the cursor, panels and any earlier hint before AfterExecute asks for the cooldown
        // hint.
        if (WorldView* view = LocationViewController::worldView) view->HideHelperIsoCursor();
        userData->uiModel()->CloseAllPanels();
        userData->uiModel()->HideHintView();
    }
    void AfterExecute() override { target->GetHint(); }
};

class ShowCinemaUnavailableHintAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    bool mouseHoldEnabled() const override { return true; }

protected:
    void BeforeExecute() override {}
    void AfterExecute() override {
        userData->uiModel()->ShowErrorNotification(Translate("not_available_ads_platform"));
    }
};

// Nobody is told of its end.
class CinemaTimerBehavior : public TimerBehavior {
public:
    using TimerBehavior::TimerBehavior;
};
}  // namespace

// ---- The cinema ----

CinemaObjectModel::~CinemaObjectModel() = default;

AdsHandler* CinemaObjectModel::adsHandler() const { return userData->adsHandler(); }

void CinemaObjectModel::AfterNew() {
    // The controller and timers are made before the base's AfterNew, because isBusy and the
    // handling of records use them without a null check.
    rewardsController = New<CinemaRewardsController>(GetInitialAttributes(), userData);
    updateRewardsTimerBehavior = New<ObjectTimerBehavior>(this, userData->timerController());
    updateAdsTimerBehavior = New<CinemaTimerBehavior>(nullptr, userData->timerController());
    updateAdsTimerBehavior->GetTimer()->triggerSignal.Add(this, &CinemaObjectModel::OnAdsTimerEnd);
    if (adsHandler()) adsHandler()->RewardAvailableSignal.Add(this, &CinemaObjectModel::CheckAdsState);
    ObjectModel::AfterNew();
    // The starting point for comparison, so that CheckAdsState reacts to the first real change.
    isLastGraphicStateIsBusy = isBusy();
}

void CinemaObjectModel::ClearBehaviors() {
    ObjectModel::ClearBehaviors();
    updateRewardsTimerBehavior->Clear();
    updateAdsTimerBehavior->Clear();
}

void CinemaObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawCinemaUserObjectData*>(&record);
    // Records of another type, or without ad rewards, leave the cinema as it was.
    if (!own || !own->reward_ads) return;
    auto& state = *own->reward_ads;
    if (!state.rewards.empty()) {
        rewardsController->UpdateRewards(state.rewards);
        rewardsController->UpdateExtraReward(state.extra_reward);
        TotalVideosCount = static_cast<int>(GetRewardsData().size());
        // The first reward with status 0 is the next to watch, and its position is the number
        // watched. Statuses 1, 1, 0, 0 give 2; if no 0 is left, all count as watched.
        auto next = std::ranges::find(state.rewards, std::optional(0), &RawCinemaRewardsResponse::status);
        WatchedVideosCount =
            next == state.rewards.end() ? TotalVideosCount : static_cast<int>(next - state.rewards.begin());
    }
    // The timers are set even when the record brings no rewards. time_left is passed on as it is,
    // while ads_time is first turned into a difference by the timer controller.
    updateRewardsTimerBehavior->UpdateTime(state.time_left);
    updateAdsTimerBehavior->UpdateTime(
        state.ads_time ? std::optional(userData->timerController()->GetTimeDifference(*state.ads_time)) : std::nullopt);
    // Comes after the timers, since the bubble depends on whether the ads timer is running.
    UpdateBubble();
    OnUpdateRewardDataSignal.Invoke();
}

bool CinemaObjectModel::isBusy() const {
    // Needs a reward left, no cooldown running and a handler with a video ready.
    return !IsAllRewardsTaken() && !updateAdsTimerBehavior->running() && adsHandler() &&
           adsHandler()->IsRewardedVideoReady();
}

void CinemaObjectModel::CheckAdsState() {
    // The exchange stores the new value while comparing with the old one, so nothing is redrawn
    // unless it flipped.
    if (const bool busy = isBusy(); busy == std::exchange(isLastGraphicStateIsBusy, busy)) return;
    DispatchChangeStateSignal();
    UpdateBubble();
}

void CinemaObjectModel::OnAdsTimerEnd() {
    // The hint may still be counting down the cooldown that has just ended.
    userData->uiModel()->HideHintView();
    UpdateBubble();
}

std::vector<Cost> CinemaObjectModel::GetExtraRewardCosts() const {
    return GetExtraRewardData() ? GetExtraRewardData()->GetCosts() : std::vector<Cost>();
}

void CinemaObjectModel::TakeReward(std::function<void()> onSuccess, bool isForPayingUser) {
    // The extra reward comes with the last video: with 5 in total and 4 taken, 4 + 1 equals 5 and
    // its costs are added. Worked out before sending, because a reply changes the taken count.
    const bool last = TotalVideosCount == TakenRewardCount() + 1;
    auto command =
        New<CinemaGetRewardCommand>(this, WatchedVideosCount, last ? GetExtraRewardCosts() : std::vector<Cost>(),
                                    std::move(onSuccess), isForPayingUser);
    // After a refusal listeners are signalled again, so that they can redraw from the unchanged
    // state.
    command->errorSignal.Add(this, [this] { OnUpdateRewardDataSignal.Invoke(); });
    userData->SendCommand(command);
    // Signals right after sending, without waiting for the reply.
    OnUpdateRewardDataSignal.Invoke();
}

GraphicStateData* CinemaObjectModel::GetConstructedState() {
    return isBusy() ? GetInitialAttributes().StateAdsAvailable.get() : ObjectModel::GetConstructedState();
}

// Actions keep their object: they are made anew each time.
Ref<IEntityAction> CinemaObjectModel::GetMainAction() {
    // Comes first, so on a platform without ads even paying players get just the notification.
    if (!AdsHandler::IsAdsAvailablePlatform) return New<ShowCinemaUnavailableHintAction>(this, userData);
    return userData->player() && userData->player()->IsPaying ? GetPayingUserMainAction() : GetShowWindowAction();
}
// Being busy means that a video is ready, which is no reason to stay in its place.
Ref<IEntityAction> CinemaObjectModel::GetLongPressAction() { return New<ShowEditingModePanelAction>(this, userData); }
Ref<IEntityAction> CinemaObjectModel::GetShowWindowAction() { return New<CinemaShowWindowAction>(this, userData); }
Ref<IEntityAction> CinemaObjectModel::GetPayingUserMainAction() {
    // During a cooldown, or with all rewards taken, the player sees the timer. Whether a video is
    // ready doesn't matter here, as none is shown.
    if (updateAdsTimerBehavior->running() || IsAllRewardsTaken())
        return New<ShowCinemaCooldownHintAction>(this, userData);
    return New<GetCinemaRewardAction>(this, userData);
}

bool CinemaObjectModel::NeedToShowConstructedBubble() const {
    return !updateAdsTimerBehavior->running() && ObjectModel::NeedToShowConstructedBubble() && isBusy() &&
           !IsAllRewardsTaken();
}
void CinemaObjectModel::UpdateConstructedBubbleState() {
    // Catches a flip that shows up during a bubble update, such as after a timer's end, and shares
    // its flag with CheckAdsState so that one flip is signalled once.
    if (const bool busy = isBusy(); busy != std::exchange(isLastGraphicStateIsBusy, busy)) DispatchChangeStateSignal();
    if (NeedToShowConstructedBubble()) ShowBubble();
    else if (!NeedToShowBuildupOrUpgradeBubble()) HideBubble();
}
void CinemaObjectModel::UpdateConstructedBubbleParams() {
    // Another kind of bubble has no icon to set and is skipped.
    if (auto* bubble = As<ObjectBubbleWithIcon>(static_cast<ObjectBubble*>(bubbleView)))
        bubble->SetIcon(AssetsBase::GetSupportedBubbleIcons().IconAds);
}

ObjectHintBase* CinemaObjectModel::CreateHint() {
    // UpdateHint relies on this prefab being a HintTextPlusTimer.
    return Templates::Create<ObjectHintBase>("Prefabs/Hints/HintTextPlusTimer");
}
void CinemaObjectModel::UpdateHint() {
    hint->Init(Translate("ui_cinema_cooldown_hint"), "");
    auto* countdown = As<HintTextPlusTimer>(static_cast<ObjectHintBase*>(hint));
    // Once all rewards are taken, the wait is for new ones; otherwise it is for the next video.
    countdown->SetTimer(IsAllRewardsTaken() ? GetUpdateRewardsTimer() : GetUpdateAdsTimer());
}

// ---- Its window ----

CinemaWindowModel::CinemaWindowModel(CinemaObjectModel* target, IUserData* userData)
    : ObjectWindowModel(target, "reward_ads"), userData(userData) {
    target->OnUpdateRewardDataSignal.Add(this, &CinemaWindowModel::OnRewardData);
}

// Only a video that is watched to its end counts; one that is left early must not count with the next.
void CinemaWindowModel::ShowRewardedVideo() {
    AdsHandler* ads = userData->adsHandler();
    if (!ads || !ads->IsRewardedVideoReady()) {
        Analytics().AdNotReady();
        return Logger::LogError("[ads] video is not ready");
    }
    // Completion has to be signalled before the close, because ForgetReward, which runs on a close
    // or a failure, removes the completion listener.
    ads->RewardVideoCompletedSignal.AddOnce(this, &CinemaWindowModel::TakeReward);
    ads->RewardCloseSignal.AddOnce(this, &CinemaWindowModel::ForgetReward);
    ads->RewardFailedSignal.AddOnce(this, &CinemaWindowModel::ForgetReward);
    ads->ShowRewardedVideo();
}

void CinemaWindowModel::ForgetReward() {
    // Removes all three listeners, so that a later video starts without leftovers from this one.
    userData->adsHandler()->RewardVideoCompletedSignal.Remove(this, &CinemaWindowModel::TakeReward);
    userData->adsHandler()->RewardCloseSignal.Remove(this, &CinemaWindowModel::ForgetReward);
    userData->adsHandler()->RewardFailedSignal.Remove(this, &CinemaWindowModel::ForgetReward);
}

void CinemaWindowModel::TakeReward() {
    // The callback holds a reference to this model, keeping it alive until the command succeeds
    // even if the window has gone.
    cinema()->TakeReward([self = Ref(this)] { self->OnGetRewardSignal.Invoke(); }, false);
}

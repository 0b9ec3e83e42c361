/*
 * Holds the client's picture of one episode: a status, a countdown, an optional parent episode and
 * the texts and costs the interface asks for. Server records come in through Update, player
 * actions through the Handle methods, and listeners hear of a change through changeStatusSignal.
 * The same object can be offered for purchase in two ways, as a start (IPurchaseResource) and as
 * extra time (IProlongTarget). Almost all inline predicates rest on the status, so a new status
 * means checking each of them.
 */
#pragma once
#include <optional>
#include "app/base/Timers.h"
#include "features/economy/costs/Purchases.h"
#include "features/quests/QuestLocker.h"
#include "foundation/IRenderableItem.h"
#include "world/characters/work/HiringPlanModel.h"
#include "world/locations/UserLocationModel.h"

class EndEventNotificationScheduler;
class EpisodeCategoryModel;
class EpisodeData;
class EpisodesHandler;
class QuestData;
struct RawEpisode;

// A story on a location of its own, played against a countdown. Only the server changes its status.
class EpisodeModel : public Object,
                     public ITriggerable,
                     public ITemporary,
                     public ILocationHost,
                     public TemplatedItem,
                     public IPurchaseResource,
                     public IProlongTarget {
public:
    // These are character pointers, while the status field is a std::string, so the predicates
    // below compare text. Comparing two of these constants with == would compare addresses
    // instead.
    static constexpr auto STATUS_INACTIVE = "inactive", STATUS_ACTIVE = "active",
                          STATUS_COMPLETED = "completed",  // the final quest is done, and the player may stay a while
        STATUS_FINISHED = "finished",                      // over, after that
        STATUS_FAILED = "failed";                          // the time ran out before
    static constexpr int CHANGE_LOCATION_MIN_TIME = 600;
    using Costs = std::vector<Ref<CostModel>>;
    using Plans = std::vector<Ref<ProlongHiringPlanModel>>;

    EpisodeModel(IUserData* userData, EpisodesHandler* handler, EpisodeData* staticModel);
    ~EpisodeModel() override;

    int instanceId() const override;
    std::string name() const;
    std::string description() const;
    std::string iconUrl() const override;
    int level() const;
    int mainLocationId() const;
    bool permanentAccess() const;
    // For a failed episode this decides whether it stays: if it is false,
    // EpisodesHandler::RemoveHopelessEpisodes takes the episode off the list.
    bool canProlong() const;
    int GetProgress() const;  // in percent

    const std::string& GetStatus() const { return status; }
    bool isInactive() const { return status == STATUS_INACTIVE; }
    bool isActive() const { return status == STATUS_ACTIVE; }
    bool isCompleted() const { return status == STATUS_COMPLETED; }
    bool isFinished() const { return status == STATUS_FINISHED; }
    bool isFailed() const { return status == STATUS_FAILED; }
    bool isProcessing() const { return IsInUse(this); }
    bool hasGeneratorReward() const { return _hasGeneratorReward; }
    bool CanSkipEpisodeAchievement() const { return isFinished() && !permanentAccess(); }

    // Its time
    BaseTimer* timer() const override { return timerBehavior->timer; }
    bool IsTimerRunning() const { return timerBehavior->running(); }
    bool isEndless() const override;
    // Completed counts as well as active, because the player may still be on the location after
    // the final quest.
    bool enableEntities() const override { return isActive() || isCompleted(); }
    // An endless episode shows a timer only while one is running; an episode with an end shows it
    // even when the timer stands still.
    bool isTimerViewRequired() const override { return !isEndless() || IsTimerRunning(); }
    bool changeLocationEnabled() const override;
    bool isUpcoming() const;
    // EpisodesHandler::Init asks this after the first records have been applied, and drops the
    // episodes for which it holds.
    bool isOutdated() const;

    // What a start needs
    bool possibleToStart() const { return isInactive() && !isOutdated() && !isUpcoming(); }
    // possibleToStart looks at the episode's own status and dates; this adds the parent, the quest
    // and the level. The two are kept apart so that an episode can be possible to start and still
    // be locked.
    bool canStart() const {
        return possibleToStart() && IsParentEpisodeStatusReached() && !IsLockedByQuest() && IsLevelReachedToStart();
    }
    bool IsLevelReachedToStart() const;
    bool IsLockedByQuest() const;
    bool IsParentEpisodeStatusReached() const;
    // True while the parent is completed and its timer still runs. Without a parent, or once that
    // timer stops or the parent is finished, it is false.
    bool HasParentEpisodeAfterCompleteTime() const {
        return _parentEpisode && _parentEpisode->isCompleted() && _parentEpisode->IsTimerRunning();
    }
    EpisodeModel* parentEpisode() const { return _parentEpisode; }
    void SetParentEpisode(EpisodeModel* value);
    QuestData* GetRequiredQuest() const;
    std::optional<QuestLockerData> GetQuestLocker() const { return _questLocker->GetQuestLockerData(); }
    // Returns a reference to a list, whereas costs() below hands out a copy of it.
    const Costs& GetStartCostModels() const;

    bool showStickerNew() const;
    bool showStickerRecommended() const;
    bool showStickerBestChoice() const;

    // What the player does with it
    void HandleStart();
    void HandleProlong();
    void HandleGoLocation();
    void HandleGeneratorUse();
    void ShowRequiredQuestWindow();
    void SkipAfterCompleteCooldown(const EpisodeModel* next);  // that the player wants to begin

    // Replies
    void Update(const RawEpisode& data);
    void OnTrigger() override;
    void OnFinalQuestComplete();
    void OnEpisodeComplete();

    // Buying what is missing for the start
    Costs costs() const override { return GetStartCostModels(); }
    std::string purchaseDescription() const override;
    std::string purchaseButtonText() const override;
    void OnPurchaseComplete() override;

    // Buying more time
    void Prolong(ProlongHiringPlanModel* plan) override;
    // Turning the offer down leaves the model as it was.
    void ProlongDiscard() override {}
    Plans GetProlongPlans() override;
    std::string GetName() const override;
    std::string GetProlongHeaderAlias() const override { return "ui_window_header_episode_prolong"; }
    std::string GetProlongDescription() const override;
    std::string GetProlongConfirmDescription() const override;
    // Callers that come through IProlongTarget get no timer and must cope with null; the countdown
    // itself is available from timer().
    BaseTimer* GetTimer() const override { return nullptr; }
    std::string GetLocationContextImageUrl() const override;
    std::string GetProlongCharacterPreviewUrl() const override;

    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/EpisodeItem"; }

    Signal<> changeStatusSignal;          // also when its generator or its parent has something new
    Signal<int> ShowEpisodeHelperSignal;  // the player wants to see the episode that comes first

    // The fixed library record. EpisodesHandler reads parentId and categoryId from it to link and
    // group the episodes.
    const Ref<EpisodeData> staticModel;
    Ref<EndEventNotificationScheduler> closeLocationScheduler;
    // Weak, since a category is handed strong references to its episodes and a strong one back
    // could keep both alive for ever. Check it before use.
    Weak<EpisodeCategoryModel> categoryModel;
    IUserData* const userData;

private:
    void OnStatusChange();
    void OnParentStatusChange();
    void WatchFinalQuest();
    bool RefuseWhileProcessing() const;
    bool fitsRecommendationLevel() const;

    EpisodesHandler* const handler;
    std::string status = STATUS_INACTIVE;
    Ref<TimerBehavior> timerBehavior;
    const Ref<QuestLocker> _questLocker;
    // A strong reference, because EpisodesHandler may drop a failed parent while
    // HasParentEpisodeAfterCompleteTime still reads its status and timer.
    Ref<EpisodeModel> _parentEpisode;  // also after it has left the list
    // GetStartCostModels is const, so it can alter this list only because the list is mutable.
    mutable Costs _startCostModels;
    Plans prolongPlans;
    bool _hasGeneratorReward = false, watchesFinalQuest = false;
};

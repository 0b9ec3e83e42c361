/*
 * Holds the player's state of one area: whether it is open, which building stage it is at, and the
 * timer of that stage. Update takes in the server's record, and SetBuildupIndex derives the
 * stage's data and costs from it. Upgrade, UpgradeSkip and the timer send commands that share
 * AreaCommand, which hands the objects of its reply to OnAreaUnlock once it is complete.
 * buildupData is null when there is no stage for the index, and the getters then fall back to
 * zero, empty or no value.
 */
#include "world/locations/UserAreaModel.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/EventsHandler.h"
#include "features/quests/QuestLocker.h"
#include "features/social/PlayerModel.h"
#include "foundation/Logger.h"
#include "net/ServerResponse.h"
#include "net/commands/TriggerCommand.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/SendHelpers.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserLocationModel.h"
#include "world/windows/ObjectWindowModels.h"

namespace {
// Keeps the objects of its reply: some act when their area opens.
template<class Base>
class AreaCommand : public Base {
public:
    template<class... A>
    explicit AreaCommand(UserAreaModel* target, A&&... a) : Base(std::forward<A>(a)...), target(target) {
        this->Use(target);
    }

protected:
    void ProcessUpdate(ServerResponse& response) override {
        // The base class goes first, because the objects are moved out of the response afterwards.
        Base::ProcessUpdate(response);
        updatedObjects = std::move(response.objects);
    }
    // Runs after each of the three commands, whether or not the area has opened; OnAreaUnlock
    // itself sorts out the cases.
    void OnHandleComplete() override { target->OnAreaUnlock(updatedObjects); }

    Ref<UserAreaModel> target;
    UserObjects updatedObjects;
};

// Sent through AreaUnlockTimer for a stage whose time is up.
class AreaTrigger : public AreaCommand<TriggerCommand> {
public:
    explicit AreaTrigger(UserAreaModel* target)
        : AreaCommand(target, "trigger", target->id, TimerType::TYPE_AREA_UNLOCK) {}
};

class AreaBuildCommand : public AreaCommand<BaseCommand> {
public:
    AreaBuildCommand(UserAreaModel* target, const std::vector<int>& workerIds)
        : AreaCommand(target, "area-build", Value::Map{{"area_id", target->id}, {"worker_ids", workerIds}}) {
        // The ids are in the request already; this call also passes them to the helpers' side
        // along with the command.
        SendHelpers(this, workerIds);
    }

protected:
    void OnHandleComplete() override {
        // Reported while the area is still locked, as for a stage that has just begun. If the
        // build opened the area at once, OnAreaUnlock reports the unlocking instead.
        if (!target->unlocked) Analytics().BuildArea(target->staticData->id);
        AreaCommand::OnHandleComplete();
    }
};

class AreaBuildSkipCommand : public AreaCommand<BaseCommand> {
public:
    explicit AreaBuildSkipCommand(UserAreaModel* target)
        : AreaCommand(target, "area-build-skip", Value::Map{{"area_id", target->id}}) {}
};

// Ends the running stage for premium currency.
class AreaBuildSkipAction : public Object, public IConfirmPurchase, public ISubject {
public:
    AreaBuildSkipAction(UserAreaModel* areaModel, IUserData* userData) : areaModel(areaModel), userData(userData) {}
    // Spends nothing yet: the resources handler asks first, with this object describing the
    // purchase, and ConfirmAction sends the command.
    void Execute() {
        if (auto* resources = userData->resourcesHandler()) resources->ConfirmSpendPremiumResource(this);
    }
    void ConfirmAction() override {
        auto command = New<AreaBuildSkipCommand>(areaModel);
        userData->SendCommand(userData->resourcesHandler()->PayPremium(command, confirmAmount()));
        Analytics().SkipTimerUpgrade(areaModel->staticData->id, confirmAmount());
    }
    std::string descriptionText() const override { return ""; }
    std::vector<std::string> iconUrls() const override { return {areaModel->GetIconUrl()}; }
    // Asked anew on every call and not stored, so the price follows the area's present state.
    int confirmAmount() const override { return areaModel->GetConstructionSkipPrice(); }
    // The stage may end by itself while the player is being asked, and then there is nothing left
    // to skip.
    bool isOver() const override { return !areaModel->isUnderConstruction(); }

private:
    const Ref<UserAreaModel> areaModel;
    IUserData* const userData;
};

using AreaUnlockTimer = CommandTimer<TimerType::TYPE_AREA_UNLOCK, AreaTrigger, UserAreaModel>;
using AreaUnlockTimerBehavior = TimerBehaviorOf<AreaUnlockTimer>;
}  // namespace

// Throws instead of returning null, so the rest of the class can use staticData without a check.
static AreaData* FindArea(int id) {
    auto* data = Library::Instance().GetAreaData(id);
    return data ? data : throw DataError("Library data not found");
}

// Without a timer controller no timerBehavior is made, which is why Update tests it.
UserAreaModel::UserAreaModel(IUserData* userData, int areaId)
    : id(areaId), staticData(FindArea(areaId)), userData(userData) {
    questLocker = New<QuestLocker>(userData);
    questLocker->SetQuestIds(staticData->requiredQuestIds());
    if (auto* timers = userData->timerController()) timerBehavior = New<AreaUnlockTimerBehavior>(this, timers);
}

UserAreaModel::~UserAreaModel() = default;

UserAreaModel* UserAreaModel::Update(const RawUserAreaData& record) {
    AbstractCommand::Settle(this);
    // A missing field counts as 0, so a record without it means a locked area at stage 0.
    unlocked = record.unlocked.value_or(0) != 0;
    SetBuildupIndex(record.buildup_index.value_or(0));
    if (timerBehavior) timerBehavior->UpdateTime(record.buildup_time_left);
    // Signalled last, so that listeners find the lock, the stage and the timer all up to date.
    changeStateSignal.Invoke();
    return this;
}

void UserAreaModel::SetBuildupIndex(int value) {
    // An unchanged stage keeps its costs and the action points already in use.
    if (_buildupIndex == value) return;
    _buildupIndex = value;
    buildupData = staticData->GetBuildup(value);
    // The points were made from the old stage's bounds; GetGoalActionPoint makes new ones when
    // next asked.
    actionPointStrategy = nullptr;
    auto* resources = userData->resourcesHandler();
    // Empty when there is no such stage or no resources handler.
    nextBuildupCosts =
        buildupData && resources ? resources->CreateCostModels(buildupData->costs, CostTarget::AREA_BUILDUP) : Costs();
}

// With developer tips on, the id follows on a second line, as in "[area id:7]" for area 7.
std::string UserAreaModel::GetName() const {
    auto* preferences = userData->userPreferences();
    return preferences && preferences->developerTipsVisible()
               ? staticData->name() + "\n[area id:" + std::to_string(id) + "]"
               : staticData->name();
}

// An area without unlockData yields an empty text here, and likewise in the next two getters.
std::string UserAreaModel::GetIconUrl() const { return staticData->unlockData ? staticData->GetUnlockIconUrl() : ""; }
std::string UserAreaModel::GetDescription() const {
    return staticData->unlockData ? staticData->GetUnlockDescription() : "";
}
std::string UserAreaModel::GetUnlockButtonAlias() const {
    return staticData->unlockData ? staticData->GetUnlockButtonAlias() : "";
}
const std::vector<IRenderableItem*>& UserAreaModel::GetUnlockEntities() const {
    return staticData->GetUnlockEntities();
}

std::string UserAreaModel::GetLocationContextImageUrl() const {
    auto* locations = userData->locationHandler();
    return locations ? locations->GetLocationContextImageUrl(false) : "";
}

// Falls back to a default Point when the area has neither a point of its own nor an average one.
Point UserAreaModel::GetHelperArrowPoint(ILocationHandler* locations) const {
    return GetHelperArrowPoint(*staticData, *locations).value_or(Point());
}

std::optional<Point> UserAreaModel::GetHelperArrowPoint(const AreaData& area, const ILocationHandler& locations) {
    // A point set in the data goes before the computed middle of the area.
    return area.helperArrowPoint ? area.helperArrowPoint : locations.GetAreaAvgPoint(area.id);
}

// True when unlockData is present. The count and the level come from there, while time, workers
// and animation come from the current stage.
bool UserAreaModel::HasBuildups() const { return staticData->unlockData; }
int UserAreaModel::GetBuildupCount() const { return HasBuildups() ? staticData->unlockData->GetBuildupsCount() : 0; }
int UserAreaModel::GetBuildupLevel() const { return HasBuildups() ? staticData->unlockData->level : 0; }
int UserAreaModel::GetBuildupTime() const { return buildupData ? buildupData->time : 0; }
int UserAreaModel::GetBuildupWorkerCount() const { return buildupData ? buildupData->workerCount : 0; }
std::string UserAreaModel::GetAnimationStateAlias() const { return buildupData ? buildupData->animation : ""; }

bool UserAreaModel::IsEnoughResourcesToUnlock() const {
    // Without a stage there is nothing to unlock, so the answer is no. Without a resources handler
    // the costs count as covered.
    return buildupData &&
           (!userData->resourcesHandler() || userData->resourcesHandler()->CheckCostModels(nextBuildupCosts));
}

std::optional<Point> UserAreaModel::GetRandomBottomInnerBorderPoint() const {
    return buildupData ? std::optional(buildupData->GetRandomBottomInnerBorderPoint()) : std::nullopt;
}

std::vector<Ref<CharacterModel>> UserAreaModel::GetWorkingCharacters() const {
    // The characters are looked up only while building is going on; otherwise the list is empty.
    return isUnderConstruction() ? userData->locationHandler()->GetWorkingCharactersInArea(id)
                                 : std::vector<Ref<CharacterModel>>();
}

bool UserAreaModel::IsLevelReachedToBuild() const {
    // Reaching the level exactly is enough: level 5 opens an area that asks for 5. Without a
    // player model the level is not held against him.
    return !userData->player() || userData->player()->level() >= GetBuildupLevel();
}
bool UserAreaModel::IsLockedByQuest() const { return questLocker->IsLockedByQuest(); }
std::optional<QuestLockerData> UserAreaModel::GetLockedQuest() const { return questLocker->GetQuestLockerData(); }
// Building is possible only in the location that is active now.
bool UserAreaModel::CanUpgrade() const { return userData->locationHandler()->IsActiveLocation(staticData->locationId); }

bool UserAreaModel::IsEnoughTimeForWork(int seconds) const {
    auto* location = userData->locationHandler()->GetUserLocation(staticData->locationId, false);
    // A location that is not found counts as not having enough time.
    return location && location->IsEnoughTimeForWork(seconds);
}

void UserAreaModel::ConfirmActivation(std::function<void()> confirmAction) {
    userData->eventsHandler()->ConfirmActivation(this, std::move(confirmAction));
}

void UserAreaModel::OpenPurchaseWindow(IPurchaseResource* resource) {
    userData->resourcesHandler()->OpenPurchaseWindow(resource);
}

// Where its workers build

Ref<WorkerGoal> UserAreaModel::GetWorkerGoal() { return New<AreaWorkerGoal>(this); }
std::optional<Rect> UserAreaModel::GetWorkBounds() const {
    return buildupData ? std::optional(buildupData->workBounds) : std::nullopt;
}

// The last argument is ignored.
ActionPointData* UserAreaModel::GetGoalActionPoint(float startX, float startY, bool) {
    if (!buildupData) {
        Logger::LogError("Get area action point error. Bounds not found");
        return nullptr;
    }
    const Rect& bounds = buildupData->workBounds;
    // Made at the first request of a stage and kept until the stage changes, so its workers all
    // draw on the same set of points.
    if (!actionPointStrategy) {
        auto& own = buildupData->actionPoints;
        // The stage's own points are preferred. Otherwise they are laid around the work bounds,
        // whose size is cut to whole numbers: a width of 3.5 would count as 3.
        actionPointStrategy = New<ActionPointWithoutRepeatsStrategy>(
            own.empty() ? DefaultActionPoints::CreatePointsAroundObject(static_cast<int>(bounds.width),
                                                                        static_cast<int>(bounds.height))
                        : own);
    }
    return actionPointStrategy->GetPoint(bounds.x, bounds.y, false, startX, startY, true);
}

void UserAreaModel::Upgrade(const std::vector<int>& selectedWorkerIds, bool closeWindowRequired) {
    // A second click while a command is under way must not send and pay for the same stage again.
    if (isProcessing()) return;
    if (closeWindowRequired && userData->uiModel()) userData->uiModel()->CloseAllWindows();
    // The costs are those of the current stage, as worked out in SetBuildupIndex.
    userData->SendCommand(ResourcesHandler::Pay(New<AreaBuildCommand>(this, selectedWorkerIds), nextBuildupCosts));
}

void UserAreaModel::OnAreaUnlock(const UserObjects& updatedObjects) {
    // A reply that merely started or ended a stage leaves the area locked, and there is nothing to
    // celebrate yet.
    if (!unlocked) return;
    Analytics().UnlockArea(staticData->id);
    // The objects are dealt with before the window is made, and also when there is no UI to show
    // it.
    userData->locationHandler()->HandleObjectsAfterAreaUnlock(updatedObjects);
    EntityUnlockRewardData data{Translate("ui_share_area_unlock_header"),
                                Translate("ui_share_area_unlock_description", {{"area_name", staticData->name()}}),
                                GetLocationContextImageUrl(), staticData->iconUrl()};
    if (auto* ui = userData->uiModel()) ui->ShowWindow(New<EntityUnlockRewardWindowModel>(std::move(data)));
}

void UserAreaModel::UpgradeSkip() {
    // Ignored while another command for this area is under way. The action then asks for
    // confirmation before anything is paid.
    if (!isProcessing()) New<AreaBuildSkipAction>(this, userData)->Execute();
}

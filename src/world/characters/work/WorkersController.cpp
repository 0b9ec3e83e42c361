/*
 * Makes a hiring plan model for each plan in the library, offers those of one location, and tells
 * whether workers can take on some work. The offers come from a cache that stays empty until
 * UpdateHiringPlans has run for a location, and the recruit button and the slot helper depend on
 * it. Worker checks start from the handler's list without pets. The limit of temporary workers
 * counts those present and the places taken for those still on their way.
 */
#include "world/characters/work/WorkersController.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/characters/Characters.h"
#include "data/characters/HiringPlans.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/quests/helpers/FindCharacterUnlockerHelper.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharacterStrategies.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/work/HiringPlanModel.h"
#include "world/characters/work/RecruitWindow.h"
#include "world/entities/ObjectModel.h"

// The label is translated once here and kept, so GetLimitText only joins it with the two numbers.
WorkersController::WorkersController(CharactersHandler* charactersHandler, IUserData* userData)
    : charactersHandler(charactersHandler), userData(userData), limitLabel(" " + Translate("ui_of") + " ") {
    for (auto& plan : Library::Instance().hiringPlans) {
        hirePlans.push_back(New<HiringPlanModel>(plan, userData));
        // OnHired passes the news on through onHireComplete, so a listener needs one signal and
        // not one per plan.
        hirePlans.back()->onHireComplete.Add(this, &WorkersController::OnHired);
    }
}

WorkersController::~WorkersController() = default;

void WorkersController::UpdateHiringPlans(int locationId) {
    // Rebuilt from scratch, so a second call for the same location adds no duplicates. Event
    // recruits stay out of the offers, but GetHirePlansForCharacter still finds them.
    hirePlanCache.clear();
    for (auto& plan : hirePlans)
        if (plan->characterLocationId() == locationId && !plan->character()->isEventRecruit)
            hirePlanCache.push_back(plan);
}

WorkersController::Plans WorkersController::GetHirePlansForCharacter(const AbstractCharacterData* character) const {
    Plans plans;
    std::ranges::copy_if(hirePlans, std::back_inserter(plans),
                         [=](auto& plan) { return plan->character() == character; });
    return plans;
}

Ref<RecruitWindowModel> WorkersController::ShowHiringPlansWindow(std::optional<Point> startPoint, int workTime) {
    auto model = New<RecruitWindowModel>(this, startPoint);
    model->workTime = workTime;
    userData->uiModel()->ShowWindow(model, true);  // above the window that needs a worker
    return model;
}

void WorkersController::ExecuteSlotWorkerHelper(std::optional<Point> startPoint, int workTime,
                                                std::function<void(const Characters&)> onHired) {
    // An empty cache means that nobody can be hired here, so the helper takes over. It is made at
    // the first need and then kept.
    if (!GetRecruitButtonEnabled()) {
        if (!unlockerHelper) unlockerHelper = New<FindCharacterUnlockerHelper>(userData);
        return unlockerHelper->Execute();
    }
    // The plan must last longer than the work: for 3600 seconds of work, a plan of exactly 3600
    // does not count.
    if (std::ranges::none_of(hirePlanCache, [=](auto& plan) { return plan->time() > workTime; }))
        return userData->uiModel()->ShowErrorNotification(Translate("ui_notification_can_not_start_work"));
    auto window = ShowHiringPlansWindow(startPoint, workTime);
    // An empty std::function is left out, since calling it would throw.
    if (onHired) window->onHireCompleteSignal().Add(window.get(), std::move(onHired), 0, true);
}

// Who there is

WorkersController::Characters WorkersController::GetWorkers() const {
    Characters people = charactersHandler->GetWorkers();
    std::erase_if(people, [](auto& worker) { return worker->groupName() == "pets"; });
    return people;
}
WorkersController::Characters WorkersController::GetCharactersByStrategy(const ICharacterStrategy& strategy) const {
    return charactersHandler->GetCharactersByStrategy(strategy);
}

bool WorkersController::IsCharactersCanStartWork(const Characters& workers, float workTime,
                                                 bool withNotification) const {
    // True for an empty list as well, so callers that need at least one worker must check that
    // themselves.
    if (std::ranges::all_of(workers, [=](auto& worker) { return worker->CanStartWork(workTime, false); })) return true;
    if (withNotification && userData->uiModel())
        userData->uiModel()->ShowErrorNotification(Translate("ui_notification_can_not_start_work"));
    return false;
}

bool WorkersController::CanFinish(const std::vector<int>& workerIds, int seconds) const {
    // The number of matches must equal the number of ids. An id that is a pet's or no longer there
    // makes it fail, and so does a duplicate: {5, 5} matches one worker, and 1 is not 2.
    return std::ranges::count_if(GetWorkers(), [&](auto& worker) {
               return std::ranges::find(workerIds, worker->instanceId()) != workerIds.end() &&
                      worker->CanStartWork(static_cast<float>(seconds), false);
           }) == std::ssize(workerIds);
}

bool WorkersController::CheckAvailableCharactersToStartWork(int count, float workTime) const {
    return std::ranges::count_if(GetWorkers(), [=](auto& worker) {
               return !worker->isWorking() && worker->canWork() && worker->CanStartWork(workTime, false);
           }) >= count;
}

// The limit of those hired for a time

int WorkersController::temporaryWorkerLimit() const { return Library::Instance().config->temporaryWorkerLimit; }

void WorkersController::ChangeTemporaryWorkerCount(int workerCount) {
    temporaryWorkerCount = workerCount;
    characterCountChangeSignal.Invoke();
}

bool WorkersController::Take(int places) {
    // With a limit of 3 and 2 present, the first request passes (2 + 0 < 3) and raises _expected
    // to 1; the next one fails (2 + 1 < 3 is false). While nothing is expected, a request passes
    // whatever the count.
    const bool isFree = CheckTemporaryWorkerLimit() || _expected == 0;
    if (isFree) _expected += places;
    return isFree;
}

void WorkersController::KeepPlace(AbstractCommand* command, AbstractCharacterData* newcomer) {
    // Event recruits and characters of other kinds take no place under the limit.
    auto* recruit = As<RecruitData>(newcomer);
    if (recruit && !recruit->isEventRecruit) command->Use(this, 1);
}

bool WorkersController::CheckTemporaryWorkerLimitAndNotify() const {
    if (CheckTemporaryWorkerLimit()) return true;
    if (auto* ui = userData->uiModel())
        ui->ShowErrorNotification(Translate("ui_notification_temp_worker_limit_reached"));
    return false;
}

std::string WorkersController::GetLimitText() const {
    return std::to_string(temporaryWorkerCount) + limitLabel + std::to_string(temporaryWorkerLimit());
}

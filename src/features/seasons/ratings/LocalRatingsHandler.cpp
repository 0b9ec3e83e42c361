/*
 * Keeps the player's ratings in step with the library, the server's records, his quests and his
 * level. Init first sorts the library's ratings into those under way and the single next one, then
 * applies the records, which add, update or remove models. Quests reach their ratings through
 * questAddedSignal. Changes in what can be shown end in UpdateQuickAccessButtons, which hands the
 * whole list to the panel.
 */
#include "features/seasons/ratings/LocalRatingsHandler.h"
#include <algorithm>
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/seasons/LocalRatings.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/QuestsHandler.h"
#include "features/seasons/ratings/LocalRatingModel.h"
#include "features/seasons/ratings/RatingQuestModels.h"
#include "foundation/Logger.h"
#include "services/notifications/PushNotificationsHandler.h"
#include "ui/UserInterfaceModel.h"

static constexpr int startDelay = 5;  // the server's clock may be a little behind

LocalRatingsHandler::LocalRatingsHandler(IUserData* userData) : userData(userData) {
    As<QuestsHandler>(userData->questsHandler())
        ->questAddedSignal.Add(this, &LocalRatingsHandler::InitLocalRatingQuest);
}

LocalRatingsHandler::~LocalRatingsHandler() = default;

void LocalRatingsHandler::Init(const Records<RawUserLocalRatingData>& data) {
    InitLocalRatingModels();
    UpdateLocalRatings(data);
}

void LocalRatingsHandler::InitLocalRatingModels() {
    const TimerController* clock = userData->timerController();
    IPushNotificationsHandler* reminders = userData->pushNotificationsHandler();
    for (auto& data : Library::Instance().localRatings) {
        // Ratings whose end has passed get no model here; one with a reward still due comes back
        // through its record in UpdateLocalRating.
        if (clock->IsTimeReached(data->endTime)) continue;
        auto model = New<LocalRatingModel>(data.get(), userData);
        const bool started = clock->IsTimeReached(data->startTime);
        // Only a player whose level is already sufficient is reminded, and the reminder service
        // may be absent.
        if (!started && model->isEnoughLevels() && reminders) {
            const std::string kind = PushNotificationsId::LOCAL_RATING_NOTIFICATIONS_ID;
            reminders->ScheduleNotification(kind + std::to_string(data->id), kind,
                                            clock->GetTimeDifference(data->startTime));
        }
        // A started rating still waits as the next one while the player's level is too low. At
        // time 150, such a rating with start 100 is chosen over one with start 200, because the
        // earliest start wins.
        if (started && model->isEnoughLevels()) _localRatings.push_back(model);
        else if (!_nextLocalRating || data->startTime < _nextLocalRating->staticData->startTime)
            _nextLocalRating = model;
    }
    // With nothing to wait for, level-ups need not be heard.
    if (!_nextLocalRating) return;
    _nextLocalRating->onStartCompleteSignal.Add(this, &LocalRatingsHandler::OnLocalRatingStarted);
    userData->player()->levelUpSignal.Add(this, &LocalRatingsHandler::OnPlayerLevelUp);
    UpdateNextLocalRating();
}

void LocalRatingsHandler::OnLocationInitialized() {
    UpdateQuickAccessButtons();
    // From here on AfterRatingTrigger has effect; earlier calls are ignored.
    initialized = true;
}

LocalRatingModel* LocalRatingsHandler::GetLocalRating(int id) const {
    auto found = std::ranges::find(_localRatings, id, [](auto& model) { return model->instanceId(); });
    return found == _localRatings.end() ? nullptr : found->get();
}

// What the server tells

void LocalRatingsHandler::UpdateLocalRatings(const Records<RawUserLocalRatingData>& data) {
    for (auto& [id, record] : data) {
        // Each record has its own try, so one that fails is logged and the others are still
        // applied.
        try {
            // An empty record means that the rating is to be removed.
            record ? UpdateLocalRating(*record) : RemoveLocalRating(id);
        } catch (const std::exception& fault) {
            Logger::LogError(fmt::format("[local_ratings] update local_rating {} error. {}", id, fault.what()));
        }
    }
}

void LocalRatingsHandler::UpdateLocalRating(const RawUserLocalRatingData& record) {
    LocalRatingModel* model = GetLocalRating(record.id);
    if (!model) {
        LocalRatingData* data = Library::Instance().GetLocalRating(record.id);
        // Without library data, or with the reward already taken, no model is made;
        // UpdateLocalRatings logs the exception.
        if (!data || record.rewarded != 0) throw std::runtime_error("There is no such rating");
        model = _localRatings.emplace_back(New<LocalRatingModel>(data, userData));
    }
    model->Update(record);
}

void LocalRatingsHandler::RemoveLocalRating(int id) {
    // Holds a reference of its own, so the model outlives its removal from the list until the end
    // of this method.
    Ref<LocalRatingModel> model = GetLocalRating(id);
    if (!model) return;
    model->Remove();
    std::erase(_localRatings, model);
    UpdateQuickAccessButtons();
}

void LocalRatingsHandler::AfterRatingTrigger(int id) {
    LocalRatingModel* model = GetLocalRating(id);
    if (!model || !initialized) return;
    model->AfterTrigger();
    UpdateQuickAccessButtons();
}

void LocalRatingsHandler::InitLocalRatingQuest(QuestModel* quest) {
    auto* goal = As<LocalRatingGoalQuestModel>(quest);
    auto* step = As<LocalRatingUnlockQuestModel>(quest);
    for (auto& model : _localRatings) {
        // A goal quest is matched by the id in the rating's data; an unlock quest must be active
        // and belong to the chain. A quest of another type leaves both pointers null and changes
        // nothing.
        if (goal && model->staticData->goalQuestId == goal->instanceId()) model->SetGoalQuest(goal);
        if (step && step->isActive() && model->IsUnlockQuest(step->instanceId())) model->SetUnlockQuest(step);
    }
}

// The next one

// Where its start has passed, the countdown ends at once.
void LocalRatingsHandler::UpdateNextLocalRating() {
    // With too low a level the countdown is not set; each level-up comes back here to check again.
    if (!_nextLocalRating->isEnoughLevels()) return;
    const int untilStart = userData->timerController()->GetTimeDifference(_nextLocalRating->staticData->startTime);
    // With startDelay 5, a start 60 ahead gives 65, one passed 3 ago gives 2, and one passed 100
    // ago gives 0 instead of a negative time.
    _nextLocalRating->UpdateTimeBeforeStart(std::max(0, untilStart + startDelay));
}

void LocalRatingsHandler::OnPlayerLevelUp(int, const std::vector<Cost>&) { UpdateNextLocalRating(); }

void LocalRatingsHandler::OnLocalRatingStarted(LocalRatingModel* model) {
    // Unsubscribed while the model is surely alive: clearing _nextLocalRating may release the last
    // reference to it.
    model->onStartCompleteSignal.Remove(this, &LocalRatingsHandler::OnLocalRatingStarted);
    userData->player()->levelUpSignal.Remove(this, &LocalRatingsHandler::OnPlayerLevelUp);
    _nextLocalRating = nullptr;
    UpdateQuickAccessButtons();
}

// The display

void LocalRatingsHandler::UpdateQuickAccessButtons() {
    // Built anew each time, so ratings that are over and have nothing to collect drop out of the
    // panel.
    RightPanelModel::Shortcuts available;
    for (auto& model : _localRatings)
        if (model->isAvailable()) available.emplace_back(model.get());
    userData->uiModel()->panelModel->SetLocalRatings(std::move(available));
}

void LocalRatingsHandler::ShowLocalRatingWindowByQuest(int id) {
    // Only quests of the unlock chain lead to a window; for any other id nothing happens.
    auto found = std::ranges::find_if(_localRatings, [id](auto& model) { return model->IsUnlockQuest(id); });
    if (found != _localRatings.end()) (*found)->ShowLocalRatingWindow(true);
}

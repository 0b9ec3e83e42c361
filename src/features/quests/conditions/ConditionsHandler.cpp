/*
 * Keeps one model for each condition of a quest and treats them as a group. The constructor
 * creates the models and listens to them, Init starts them, and Update hands each server record to
 * the model with its id. A model's completion is passed on through the handler's own signal, which
 * doesn't say which condition it was. After Dispose the list is empty, so the counts and totals
 * are 0.
 */
#include "features/quests/conditions/ConditionsHandler.h"
#include <numeric>
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"

ConditionsHandler::ConditionsHandler(QuestData* questData, IUserData* userData) {
    for (auto& condition : questData->GetConditions()) {
        conditions.push_back(condition->CreateConditionModel(userData, questData));
        conditions.back()->completeConditionSignal.Add(this, &ConditionsHandler::OnCompleteCondition);
    }
}
ConditionsHandler::~ConditionsHandler() = default;

void ConditionsHandler::Init() {
    for (auto& condition : conditions) condition->Init();
}

// A bad record is logged and skipped, so that the rest still arrive. This also catches the
// exception that a model's Update throws for a record without state.
void ConditionsHandler::Update(const RawUserQuestConditions& records) {
    for (auto& [key, record] : records) {
        if (!record) {
            Logger::LogWarn("[quests] update condition " + std::to_string(key) + " error. It has no record");
            continue;
        }
        const std::string id = std::to_string(record->id);
        // The id inside the record decides, not the key of the map, which serves only for the log
        // when the record is null.
        if (auto* condition = GetConditionModel(record->id)) {
            try {
                condition->Update(*record);
            } catch (const std::exception& failure) {
                Logger::LogWarn("[quests] update condition " + id + " error. " + failure.what());
            }
        } else {
            Logger::LogWarn("[quests] update condition " + id + " error. Condition model not found");
        }
    }
}

// ForceComplete bypasses SetCompleted, so this path doesn't raise completeConditionSignal.
void ConditionsHandler::CompleteAllConditions() {
    for (auto& condition : conditions) condition->ForceComplete();
}
void ConditionsHandler::SetFailed(bool value) {
    for (auto& condition : conditions) condition->isFailed = value;
}

// The list keeps ownership; the pointer is null for an unknown id.
QuestConditionModel* ConditionsHandler::GetConditionModel(int conditionId) const {
    auto found = std::ranges::find(conditions, conditionId, [](auto& condition) { return condition->id(); });
    return found == conditions.end() ? nullptr : found->get();
}

int ConditionsHandler::CountCompletedConditions() const {
    return static_cast<int>(std::ranges::count_if(conditions, [](auto& condition) { return condition->completed(); }));
}
bool ConditionsHandler::HasProgressByConditions() const {
    return std::ranges::any_of(conditions, [](auto& condition) { return condition->HasProgress(); });
}

int ConditionsHandler::GetTotalConditionsCapacity() const {
    return std::accumulate(conditions.begin(), conditions.end(), 0,
                           [](int sum, auto& condition) { return sum + condition->capacity(); });
}
// Adds up raw progress: 3 of 3 and 1 of 5 give 4, against a total capacity of 8.
int ConditionsHandler::GetTotalProgress() const {
    return std::accumulate(conditions.begin(), conditions.end(), 0,
                           [](int sum, auto& condition) { return sum + condition->GetProgress(); });
}

void ConditionsHandler::Dispose() {
    // Listeners go first, so nothing that happens while the models are disposed can reach them.
    completeConditionSignal.RemoveAll();
    for (auto& condition : conditions) condition->Dispose();
    conditions.clear();
}

#pragma once
#include <string>
#include <vector>
#include "data/Forward.h"
#include "data/Tags.h"
#include "data/economy/CostData.h"
#include "data/raw/QuestConditions.h"
#include "engine/core/Object.h"

class ActionPointData;
class Helper;
class IUserData;
class QuestConditionModel;
struct DialogData;
struct RawUserQuestConditionState;

struct QuestConditionState {
    static constexpr auto PROGRESS = "progress", COMPLETED = "completed";
};

// One answer to a choice.
struct QuestChooseOption {
    explicit QuestChooseOption(const RawQuestChooseOption& raw)
        : index(raw.index), costs(CostData::CreateCosts(raw.costs)), rewards(CostData::CreateRewards(raw.rewards)) {}
    bool IsFree() const { return costs.empty(); }
    int index;
    std::vector<CostData> costs, rewards;
};

// One thing to do for a quest. Its kind says what counts, and what of the attributes it reads.
class QuestConditionData : public Object {
public:
    QuestConditionData(const RawQuestCondition& raw, std::string kind, bool completes);
    static Ref<QuestConditionData> Create(const RawQuestCondition& raw);

    // The player's side, and what leads the player there: features/quests says which kind has which.
    Ref<QuestConditionModel> CreateConditionModel(IUserData* userData, QuestData* quest);
    Ref<Helper> CreateHelper(IUserData* userData);

    bool canBeSkipped() const { return premiumSkipRate > 0; }
    const std::string& GetDescription() const { return description; }
    int GetCapacity() const { return capacity; }
    std::string GetStateType() const {
        return _completes ? QuestConditionState::COMPLETED : QuestConditionState::PROGRESS;
    }
    int GetProgress(const RawUserQuestConditionState* state) const;
    std::string GetTags() const;
    std::string GetAttributesJSON() const;  // one line for developers

    // What it is about
    const RawQuestConditionAttribute& attribute() const;  // an empty record when it has none
    std::vector<int> objectIds() const;
    std::vector<int> resourceIds() const;
    std::vector<std::string> objectTypes() const;  // in which spending counts
    std::string compareMode() const;
    int targetQuestId() const { return attribute().target_quest_id.value_or(0); }
    CostData cost() const { return {attribute().resource_id, -capacity}; }
    std::vector<QuestChooseOption> options() const;
    const DialogData* optionDialog() const;

    const int id, questId;
    const std::string type, kind;  // "object_place", "ObjectPlace"
    const int capacity;            // how many, how much or how often
    const float premiumSkipRate;
    const std::string descriptionAlias;
    std::string description;
    const int iconFileId;
    std::string iconUrl;
    const int sortIndex, level, time;
    const std::optional<RawQuestConditionAttribute> attributes;
    const Tags tags;

private:
    bool _completes;
};

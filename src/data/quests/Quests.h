/*
 * Defines a quest apart from a player's progress in it. The constructor fixes the const fields
 * from the raw record, and the setters attach conditions and dialogs afterwards. CreateModel then
 * combines the definition with a user's record, or with none, to make the model that tracks the
 * quest for that user.
 */
#pragma once
#include <string>
#include <vector>
#include "data/Forward.h"
#include "data/economy/CostData.h"
#include "data/raw/Quests.h"
#include "engine/core/Object.h"
#include "foundation/IRenderableItem.h"

// These appear below only behind pointers and a Ref, so declarations are enough here.
class IUserData;
class QuestModel;
struct DialogData;
struct RawUserQuestData;

// The constants are C strings: comparing one with a std::string such as questType compares text,
// but == between two of them compares addresses.
struct QuestType {
    static constexpr auto ACHIEVEMENT = "achievement", QUEST = "quest", QUEST_SET = "quest_set",
                          QUEST_WAVE_SET = "quest_wave_set", QUEST_UNLOCKER = "quest_unlocker",
                          DAILY_TASK = "daily_task", GROUP_CONTEST_QUEST_GIVE = "group_contest_quest_give",
                          GROUP_CONTEST_QUEST = "group_contest_quest", PHASE_QUEST_SET = "phase_quest_set",
                          SEASON_DAILY_TASK = "season_daily_task", SEASON_GLOBAL_TASK = "season_global_task",
                          LOCAL_RATING_GOAL = "local_rating_goal", LOCAL_RATING_UNLOCK = "local_rating_unlock",
                          EVENT_MILESTONE_GOAL = "event_milestone_goal",
                          EVENT_MILESTONE_UNLOCK = "event_milestone_unlock", PIGGY_BANK = "piggy_bank_quest",
                          QUEST_CHAIN_OFFER = "quest_chain_offer", CHARACTER_COLLECTION = "character_collection",
                          QUEST_STORY = "quest_story", QUEST_MAP = "quest_map";
};
struct QuestEvent {
    static constexpr auto START = "start", END = "end", VIEW = "view", OPTION = "option";
};

// A character that a quest brings onto the map or takes off it.
struct CharacterQuestAction {
    int characterId = 0;
    std::string description;
    std::optional<RawPoint> point;  // the cell where it appears; none when it leaves
};

struct QuestActionData {
    explicit QuestActionData(const RawQuestActionData& raw);
    // Null when the action does not name the character; the entry still belongs to this object.
    const CharacterQuestAction* GetActionByCharacterId(int libraryId) const;

    std::vector<CharacterQuestAction> activateCharacters, deactivateCharacters;
    // Holds separate copies, so a later change to either list above does not reach it.
    std::vector<CharacterQuestAction> characterActions;  // both
};

class QuestData : public Object, public TemplatedItem {
public:
    explicit QuestData(const RawQuestData& raw);
    // of the class that its type has (see QuestKind); no record: not begun yet
    Ref<QuestModel> CreateModel(const RawUserQuestData* record, IUserData* userData);

    // In ascending sortIndex once SetConditions has run; another call to it changes the list
    // behind this reference.
    const std::vector<Ref<QuestConditionData>>& GetConditions() const { return _conditions; }
    std::string GetCharacterIconUrl() const;
    // A quest of type daily_task gives resource_condition_daily_task.
    std::string GetResourceConditionPurchaseTarget() const { return "resource_condition_" + questType; }

    std::string ItemTemplate(const std::string& itemType) override;

    // a quest without conditions is refused
    void SetConditions(const std::vector<Ref<QuestConditionData>>* conditions);
    void SetDialogs(const std::vector<const DialogData*>& dialogs);

    // The const members rule out assigning one QuestData to another.
    const int id, parentId;
    const std::string questType, alias, descriptionAlias;
    std::string name, description;
    const bool hidden;
    const int iconFileId;
    std::string iconUrl;
    const std::vector<CostData> rewards;
    // A value missing from the raw record reads as 0 here, just like a given 0.
    const int sortMajorIndex, sortMinorIndex, difficulty, endTime, eventId, episodeId, seasonId, objectId, level,
        characterId, locationId;
    // Stays optional, so having no position differs from a position at 0.
    const std::optional<RawPosition> position;
    const DialogData *startDialog = nullptr, *viewDialog = nullptr, *endDialog = nullptr;  // the library keeps them
    std::vector<QuestActionData> actions;

private:
    std::vector<Ref<QuestConditionData>> _conditions;
};

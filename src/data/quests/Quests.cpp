/*
 * Builds quest definitions from raw records. Construction copies the plain fields and turns the
 * quest actions into lists of characters; SetConditions and SetDialogs then attach the rest. Until
 * those two have run, a quest has no conditions and null dialog pointers.
 */
#include "data/quests/Quests.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/library/Library.h"
#include "data/quests/QuestConditions.h"
#include "data/raw/Dialogs.h"
#include "engine/core/Failure.h"

QuestActionData::QuestActionData(const RawQuestActionData& raw) {
    // Find gives null for an absent key, so the list stays empty. The casts drop a fraction: x 4.7
    // becomes 4.
    if (auto* activate = raw.characters.Find("activate"))
        for (auto& action : *activate)
            activateCharacters.push_back({action.character_id, action.description,
                                          RawPoint{static_cast<int>(action.x), static_cast<int>(action.y)}});
    if (auto* deactivate = raw.characters.Find("deactivate"))
        for (auto& action : *deactivate) deactivateCharacters.push_back({action.character_id, action.description, {}});
    // Activations go in first, which decides the lookup below when a character is in both lists.
    characterActions = activateCharacters;
    characterActions.insert(characterActions.end(), deactivateCharacters.begin(), deactivateCharacters.end());
}

const CharacterQuestAction* QuestActionData::GetActionByCharacterId(int libraryId) const {
    // The first match wins, so a character in both lists gets its activation entry. The result
    // points into characterActions, and changing that vector can invalidate it.
    auto action = std::ranges::find(characterActions, libraryId, &CharacterQuestAction::characterId);
    return action == characterActions.end() ? nullptr : &*action;
}

QuestData::QuestData(const RawQuestData& raw)
    : id(raw.id),
      parentId(raw.parent_id),
      questType(raw.type),
      alias(raw.alias),
      descriptionAlias(raw.description_alias),
      hidden(raw.hidden == 1),
      iconFileId(raw.icon_file_id),
      rewards(CostData::CreateRewards(raw.rewards)),
      sortMajorIndex(raw.sort_major_index.value_or(0)),
      sortMinorIndex(raw.sort_minor_index.value_or(0)),
      difficulty(raw.difficulty.value_or(0)),
      endTime(raw.end_time.value_or(0)),
      eventId(raw.event_id.value_or(0)),
      episodeId(raw.episode_id.value_or(0)),
      seasonId(raw.season_id.value_or(0)),
      objectId(raw.object_id.value_or(0)),
      level(raw.level.value_or(0)),
      characterId(raw.character_id.value_or(0)),
      locationId(raw.location_id.value_or(0)),
      position(raw.position) {
    // Actions without characters are dropped, so an index in actions need not match the one in
    // quest_actions.
    for (auto& action : raw.quest_actions)
        if (!action.characters.empty()) actions.emplace_back(action);
}

std::string QuestData::GetCharacterIconUrl() const {
    // Character id 0 means none and skips the library; a null result from the lookup gives an
    // empty URL too.
    auto* character = characterId ? Library::Instance().GetCharacterData(characterId) : nullptr;
    return character ? Library::Instance().GetFileUrl(character->QuestIconFileIDId) : "";
}

void QuestData::SetConditions(const std::vector<Ref<QuestConditionData>>* conditions) {
    // The check is for a null pointer, and a throw leaves _conditions as it was.
    if (!conditions) throw DataError("Conditions data must be not empty");
    _conditions = *conditions;
    // Sorts the copy, not the caller's list. Equal indexes keep their order: 2a, 1, 2b becomes 1,
    // 2a, 2b.
    std::ranges::stable_sort(_conditions, {}, [](auto& condition) { return condition->sortIndex; });
}

void QuestData::SetDialogs(const std::vector<const DialogData*>& dialogs) {
    for (auto* dialog : dialogs) {
        // A later dialog for the same event replaces the earlier one; other events, such as
        // OPTION, are passed over.
        if (dialog->on_event == QuestEvent::START) startDialog = dialog;
        else if (dialog->on_event == QuestEvent::VIEW) viewDialog = dialog;
        else if (dialog->on_event == QuestEvent::END) endDialog = dialog;
    }
}

std::string QuestData::ItemTemplate(const std::string& itemType) {
    return itemType == "character-unlock-required-quest-item" ? "Prefabs/Panels/EntityUnlockRequiredQuestItem" : "";
}

/*
 * Supplies the command that claims the reward of a character collection quest.
 */
#include "features/characters/CharacterCollectionQuestModel.h"
#include "features/quests/QuestCommands.h"

Ref<AbstractCommand> CharacterCollectionQuestModel::GetRewardCommand() {
    return New<CharacterCollectionQuestGetRewardCommand>(this);
}

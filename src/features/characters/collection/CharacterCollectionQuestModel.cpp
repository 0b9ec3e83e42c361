/*
 * Opens the album when the quest's notification is acted on, and supplies a reward command of this
 * type's own, made for the quest itself.
 */
#include "features/characters/collection/CharacterCollectionQuestModel.h"
#include "app/base/IUserData.h"
#include "features/characters/collection/CharacterCollectionHandler.h"
#include "features/quests/QuestCommands.h"

void CharacterCollectionQuestModel::ExecuteNotificationAction() {
    userData->characterCollectionHandler()->ShowCharacterCollectionsWindow();
}
Ref<AbstractCommand> CharacterCollectionQuestModel::GetRewardCommand() {
    return New<CharacterCollectionQuestGetRewardCommand>(this);
}

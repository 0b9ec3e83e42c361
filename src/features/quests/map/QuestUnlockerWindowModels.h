/*
 * Two window models that pair an unlocker with the layout its window draws from, each passing the
 * same string that its window is registered under, so that the two strings must change together.
 */
#pragma once
#include "data/objects/QuestObjects.h"
#include "features/quests/map/QuestUnlockerModel.h"
#include "world/windows/ObjectWindowModels.h"

class QuestUnlockerCharacterWindowModel : public ObjectWindowModel {
public:
    QuestUnlockerCharacterWindowModel(QuestUnlockerModel* target, CharacterUnlockerBasicLayout* layout)
        : ObjectWindowModel(target, "quest_unlocker_character"), layout(layout) {}
    const Ref<CharacterUnlockerBasicLayout> layout;
};

class EventQuestUnlockerCharacterWindowModel : public ObjectWindowModel {
public:
    EventQuestUnlockerCharacterWindowModel(QuestUnlockerModel* target, CharacterUnlockerEventLayout* layout)
        : ObjectWindowModel(target, "event_quest_unlocker_character"), layout(layout) {}
    const Ref<CharacterUnlockerEventLayout> layout;
};

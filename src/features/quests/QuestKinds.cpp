/*
 * Ties quest types to the model classes that play them. Each row's constructor runs when the
 * program starts and puts its maker into the map kept in QuestModel.cpp, where
 * QuestData::CreateModel looks it up by the quest's type. A type with no row there gets the plain
 * QuestModel.
 */
#include "data/quests/Quests.h"
#include "features/characters/collection/CharacterCollectionQuestModel.h"
#include "features/quests/HomeQuestModel.h"
#include "features/quests/map/QuestMapQuestModel.h"
#include "features/quests/map/QuestUnlockerQuestModel.h"
#include "features/quests/sets/QuestSetModel.h"
#include "features/quests/story/QuestStoryQuestModel.h"
#include "features/quests/wavesets/QuestWaveSetQuestModel.h"
#include "features/seasons/ratings/RatingQuestModels.h"
#include "features/seasons/tasks/SeasonQuestModel.h"

// Both contest types share ContestQuestModel, so a row can reuse a class that another row names.
// Nothing reads the table by its name: the rows do their work by being constructed.
static const QuestKind questKindsTable[] = {
    {QuestType::QUEST_SET, MakeQuest<QuestSetModel>},
    {QuestType::QUEST_WAVE_SET, MakeQuest<QuestWaveSetQuestModel>},
    {QuestType::QUEST_UNLOCKER, MakeQuest<QuestUnlockerQuestModel>},
    {QuestType::GROUP_CONTEST_QUEST, MakeQuest<ContestQuestModel>},
    {QuestType::GROUP_CONTEST_QUEST_GIVE, MakeQuest<ContestQuestModel>},
    {QuestType::SEASON_DAILY_TASK, MakeQuest<SeasonDailyTaskQuestModel>},
    {QuestType::LOCAL_RATING_GOAL, MakeQuest<LocalRatingGoalQuestModel>},
    {QuestType::LOCAL_RATING_UNLOCK, MakeQuest<LocalRatingUnlockQuestModel>},
    {QuestType::EVENT_MILESTONE_GOAL, MakeQuest<EventMilestoneGoalQuestModel>},
    {QuestType::EVENT_MILESTONE_UNLOCK, MakeQuest<EventMilestoneUnlockQuestModel>},
    {QuestType::CHARACTER_COLLECTION, MakeQuest<CharacterCollectionQuestModel>},
    {QuestType::QUEST_STORY, MakeQuest<QuestStoryQuestModel>},
    {QuestType::QUEST_MAP, MakeQuest<QuestMapQuestModel>},
};

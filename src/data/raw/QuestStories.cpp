#include "data/raw/QuestStories.h"
#include "engine/Record.h"

RECORD(RawQuestStoryAuthorData, id)
RECORD(RawQuestStoryRecordData, id)

/*
 * Names the members of story authors, reactions, comments and story records to the record macro.
 */
#include "data/raw/QuestStories.h"
#include "engine/records/Record.h"

RECORD(RawQuestStoryAuthorData, id, name, avatar_file_id, description)
RECORD(RawQuestStoryReactionsData, likes, dislikes)
RECORD(RawQuestStoryCommentData, author_id, text, reactions)
RECORD(RawQuestStoryRecordData, id, quest_id, quest_story_author_id, img_file_id, text, comments, reactions)

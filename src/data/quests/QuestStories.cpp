/*
 * Builds the authors and posts of the story feed, resolving their pictures to URLs once, at
 * construction. A post knows its author by id, not by reference.
 */
#include "data/quests/QuestStories.h"
#include "data/library/Library.h"

QuestStoryAuthorData::QuestStoryAuthorData(const RawQuestStoryAuthorData& raw)
    : Id(raw.id),
      Name(raw.name),
      AvatarImageUrl(Library::Instance().GetFileUrl(raw.avatar_file_id)),
      Description(raw.description) {}

// An absent quest or like count becomes 0.
QuestStoryRecordData::QuestStoryRecordData(const RawQuestStoryRecordData& raw)
    : Id(raw.id),
      QuestId(raw.quest_id.value_or(0)),
      QuestStoryAuthorId(raw.quest_story_author_id),
      ImageUrl(Library::Instance().GetFileUrl(raw.img_file_id)),
      Text(raw.text),
      Comments(raw.comments),
      LikeCount(raw.reactions.likes.value_or(0)) {}

#pragma once
#include <string>
#include <vector>
#include "data/raw/QuestStories.h"
#include "engine/core/Object.h"

// Who writes posts and comments in the story feed.
class QuestStoryAuthorData : public Object {
public:
    explicit QuestStoryAuthorData(const RawQuestStoryAuthorData& raw);

    const int Id;
    const std::string Name, AvatarImageUrl, Description;
};

// A post that comes out with its quest.
class QuestStoryRecordData : public Object {
public:
    explicit QuestStoryRecordData(const RawQuestStoryRecordData& raw);

    const int Id, QuestId, QuestStoryAuthorId;
    const std::string ImageUrl, Text;
    const std::vector<RawQuestStoryCommentData> Comments;
    const int LikeCount;
};

/*
 * Describes quest stories, where authors are referred to by id while comments and reactions sit
 * inside the story record by value.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>

struct RawQuestStoryAuthorData {
    int id = 0;
    std::string name;
    int avatar_file_id = 0;
    std::string description;
};
struct RawQuestStoryReactionsData {
    /* An unset count stays apart from a count of 0. */
    std::optional<int> likes, dislikes;
};
struct RawQuestStoryCommentData {
    int author_id = 0;
    std::string text;
    RawQuestStoryReactionsData reactions;
};

struct RawQuestStoryRecordData {
    int id = 0;
    std::optional<int> quest_id;
    int quest_story_author_id = 0;
    std::optional<int> img_file_id;
    std::string text;
    std::vector<RawQuestStoryCommentData> comments;
    RawQuestStoryReactionsData reactions;
};

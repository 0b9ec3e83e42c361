#pragma once

struct RawQuestStoryAuthorData {
    int id = 0;
};

struct RawQuestStoryRecordData {
    int id = 0;
};

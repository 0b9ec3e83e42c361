#pragma once

struct RawQuestData {
    int id = 0;
};

#pragma once

struct RawQuestCondition {
    int id = 0;
};

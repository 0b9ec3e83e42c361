#pragma once

struct RawQuestWaveSetData {
    int id = 0;
};

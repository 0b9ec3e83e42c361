#pragma once

struct RawPlaytimeRewardData {
    int id = 0;
};

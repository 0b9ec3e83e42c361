#pragma once

struct RawAchievement {
    int id = 0;
};

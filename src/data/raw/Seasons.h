/*
 * Two separate types for seasons and their levels, each with an id.
 */
#pragma once

struct RawSeasonLevelData {
    int id = 0;
};

struct RawSeasonData {
    int id = 0;
};

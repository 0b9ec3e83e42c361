#pragma once

struct RawEpisodeCategoryData {
    int id = 0;
};

struct RawEpisodeData {
    int id = 0;
};

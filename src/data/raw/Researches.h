#pragma once

struct RawResearchData {
    int id = 0;
};

struct RawResearchGroupData {
    int id = 0;
};

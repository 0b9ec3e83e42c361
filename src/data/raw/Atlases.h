#pragma once

struct AtlasData {
    int id = 0;
};

#pragma once

struct RawSpawnObject {
    int id = 0;
};

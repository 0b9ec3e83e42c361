#pragma once

struct RawStorageData {
    int id = 0;
};

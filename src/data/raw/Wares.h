#pragma once

struct RawWareData {
    int id = 0;
};

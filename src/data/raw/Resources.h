#pragma once

struct RawBaseResourceData {
    int id = 0;
};

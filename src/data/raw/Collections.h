#pragma once

struct RawCollection {
    int id = 0;
};

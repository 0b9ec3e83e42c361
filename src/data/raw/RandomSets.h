#pragma once

struct RawRandomSet {
    int id = 0;
};

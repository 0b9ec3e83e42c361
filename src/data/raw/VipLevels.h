#pragma once

struct RawVipLevel {
    int id = 0;
};

#pragma once

struct RawProduct {
    int id = 0;
};

#pragma once

struct RawLocation {
    int id = 0;
};

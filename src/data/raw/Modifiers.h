#pragma once

struct RawModifierData {
    int id = 0;
};

#pragma once

struct RawVisualEffectData {
    int id = 0;
};

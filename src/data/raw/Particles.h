#pragma once

struct RawParticle {
    int id = 0;
};

#pragma once

struct RawObjectLayer {
    int id = 0;
};

#pragma once

struct RawObjectData {
    int id = 0;
};

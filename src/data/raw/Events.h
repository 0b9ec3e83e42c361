#pragma once

struct RawEventData {
    int id = 0;
};

#pragma once

struct RawTutorialSlideData {
    int id = 0;
};

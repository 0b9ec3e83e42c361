#pragma once

struct RawLocalRatingData {
    int id = 0;
};

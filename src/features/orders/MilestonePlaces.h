#pragma once
#include <vector>

// Where the prizes of a bar stand: by their amounts, but never over each other. What fills the bar goes along.
class MilestonePlaces {
public:
    MilestonePlaces() = default;
    MilestonePlaces(std::vector<float> byAmount, float apart);  // all of them shares of the bar
    float Of(float share) const;
    float step = 1;  // so far apart they are at least

private:
    std::vector<float> from, to;
};

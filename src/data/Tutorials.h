#pragma once
#include <string>
#include <vector>
#include "data/raw/TutorialSlides.h"
#include "engine/core/Object.h"

class TutorialSlideData : public Object {
public:
    explicit TutorialSlideData(const RawTutorialSlideData& raw);

    const std::string imageUrl, topDescription, bottomDescription;
    const std::vector<RawTutorialDecorationData> decorations;
    const std::vector<std::string> tags;
};

// Slides in the order of their ids; an unknown id is left out.
class TutorialData : public Object {
public:
    explicit TutorialData(const std::vector<int>& slideIds);
    int GetSlideIndexByTag(const std::string& tag) const;

    std::vector<TutorialSlideData*> slides;
};

#pragma once
#include "ui/UIComponent.h"

class ImageLoader;
class TextField;

// By how much a perk multiplies the points of a task: "x1.5".
class SeasonTaskPointBonusView : public UIContainer {
public:
    Task<> DrawView(std::string iconUrl, float value);

private:
    Ref<ImageLoader> icon;
    Ref<TextField> label;
    VIEW(SeasonTaskPointBonusView)
};

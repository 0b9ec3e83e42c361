#pragma once
#include "ui/UIComponent.h"

class CostModel;
class RandomSetChoice;

struct HintIcon {
    std::string url, text;
    bool missing = false;  // there isn't enough of it
};

// A line of a hint: a caption, and pictures with their numbers.
class HintIcons : public UIComponent {
public:
    using Costs = std::vector<Ref<CostModel>>;
    using Choices = std::vector<Ref<RandomSetChoice>>;
    void Show(const std::string& caption, const std::vector<HintIcon>& icons);  // without pictures it takes no room
    void ShowCosts(const std::string& caption, const Costs& costs);
    void ShowKinds(const Costs& costs);        // without their amounts
    void ShowRandoms(const Choices& choices);  // what may come, too
    void OnCreate() override;

    Ref<TextField> labelTB;
    float iconSize = 72;

private:
    std::vector<Ref<SceneObject>> shown;
    VIEW(HintIcons)
};

#pragma once
#include "ui/buttons/Buttons.h"

class CostModel;

// An answer in a story's dialog.
class ChooseOptionButton : public ButtonSimpleWithLabel {
public:
    void Init(const std::string& label, const std::string& subType);
    void SetRewards(const std::vector<Ref<CostModel>>& value) { rewards = value; }
    std::vector<Ref<CostModel>> rewards;  // what the answer brings
    Ref<Sprite> buttonRed, buttonBlue, buttonGreen, buttonDefault;
    VIEW(ChooseOptionButton)
};

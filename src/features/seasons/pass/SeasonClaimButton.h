#pragma once
#include "ui/buttons/Buttons.h"

// Pops up, and shrinks away before it asks for the reward.
class SeasonClaimButton : public ButtonSimpleWithLabel {
public:
    void Show(const char* labelAlias);
    // A claim that is under way is made at once.
    void Hide();
    void OnCreate() override;
    void OnDisable() override;

    Signal<> claimSignal;
    float showSeconds = 0.9f, hideSeconds = 0.5f;
    bool shines = true;

private:
    SceneObject* holder() const { return node->parent(); }  // its own scale belongs to the press
    void OnClick();
    void Claim();

    bool tryGetReward = false;
    VIEW(SeasonClaimButton)
};

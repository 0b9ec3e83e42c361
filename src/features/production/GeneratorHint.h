#pragma once
#include "features/hud/ObjectHints.h"

class ButtonSimplePremium;
class GeneratorBehavior;

// What grows or is made there, how long it still takes, and what it costs to have it now.
class GeneratorHint : public ObjectHintBase {
public:
    using ObjectHintBase::Init;
    void Init(ObjectModel* object, GeneratorBehavior* behavior);
    void OnCreate() override;
    void OnLateFrame() override;

private:
    void UpdateHint();
    void OnSkip();

    Weak<GeneratorBehavior> behavior;
    Ref<ButtonSimplePremium> skipButton;
    int shownTime = -1;
    VIEW(GeneratorHint)
};

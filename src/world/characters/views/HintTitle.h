#pragma once
#include "features/hud/hints/ObjectHints.h"

// A name over a character's head, which it follows, and a word about what it waits for.
class HintTitle : public ObjectHintBase {
public:
    void Follow(CharacterModel* value);
    void UpdateTitleText(const std::string& text);        // an empty one changes nothing
    void UpdateDescriptionText(const std::string& text);  // likewise
    void ClearDescription() { SetDescription(""); }
    void OnLateFrame() override;

private:
    Weak<CharacterModel> character;
    VIEW(HintTitle)
};

// Of one who stays for a while.
class TimerHint : public HintTitle {
public:
    void SetLabel(const std::string& text) { timerField->SetLabel(text); }
    void SetTimer(BaseTimer* timer) { timerField->SetTimer(timer); }

    Ref<TextTimerHintDecorator> timerField;

private:
    VIEW(TimerHint)
};

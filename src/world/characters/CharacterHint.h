#pragma once
#include "features/hud/ObjectHints.h"

// A name over a character's head, which it follows; a recruit's has his time, too.
class CharacterHint : public ObjectHintBase {
public:
    static CharacterHint* Create(CharacterModel* character);
    void OnLateFrame() override;

private:
    Weak<CharacterModel> character;
    VIEW(CharacterHint)
};

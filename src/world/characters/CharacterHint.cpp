/*
 * Makes the title over a character and, late in each frame, puts it at the screen position of his
 * head.
 */
#include "world/characters/CharacterHint.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "engine/World.h"
#include "world/LocationEntityView.h"
#include "world/StateRenderer.h"
#include "world/characters/CharacterModel.h"

PARTS(CharacterHint, ObjectHintBase)
TEMPLATE(CharacterHint, "Prefabs/Hints/HintTitle")

CharacterHint* CharacterHint::Create(CharacterModel* character) {
    auto* hint = Templates::Create<CharacterHint>("Prefabs/Hints/HintTitle");
    hint->character = character;
    hint->Init(character->GetName(), "");
    hint->DrawTop();
    return hint;
}

void CharacterHint::OnLateFrame() {
    Camera* camera = Camera::main();
    auto* view = character && character->renderer ? character->renderer->GetTarget() : nullptr;
    // Made transparent, not destroyed, so it comes back by itself once there is a camera and a
    // living view again.
    if (!camera || !Alive(view)) return SetAlpha(0);
    const Vec2 head = view->node->worldPosition() + Vec2{0, character->renderer->size.y};
    // Grows and shrinks with the hint: at a scale of 0.5 the room is 12.
    const Vec2 arrowRoom{0, 24 * node->worldMatrix().scale()};
    node->SetWorldPosition(camera->worldToScreen(head) + arrowRoom);
    SetAlpha(1);
}

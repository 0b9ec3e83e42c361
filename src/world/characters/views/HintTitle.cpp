/*
 * Keeps a hint over a character's head, which stands in the world while the hint is placed in
 * screen coordinates. Every late frame it finds the character's view, projects the top of its
 * picture through the camera and moves the hint there.
 */
#include "world/characters/views/HintTitle.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "world/characters/CharacterModel.h"
#include "world/renderers/LocationEntityView.h"
#include "world/renderers/StateRenderer.h"

PARTS(HintTitle, ObjectHintBase)
PARTS(TimerHint, HintTitle, timerField)
TEMPLATE(HintTitle, "Prefabs/Hints/HintTitle")
TEMPLATE(TimerHint, "Prefabs/Hints/TimerHint")

void HintTitle::Follow(CharacterModel* value) {
    character = value;
    DrawTop();
}

void HintTitle::UpdateTitleText(const std::string& text) {
    if (!text.empty()) SetTitle(text);
}

void HintTitle::UpdateDescriptionText(const std::string& text) {
    if (!text.empty()) SetDescription(text);
}

void HintTitle::OnLateFrame() {
    Camera* camera = Camera::main();
    auto* view = character && character->renderer ? character->renderer->GetTarget() : nullptr;
    // Without a camera or a live view the hint only turns transparent, so the first frame that has
    // both again shows it through SetAlpha(1).
    if (!camera || !Alive(view)) return SetAlpha(0);
    const Vec2 head = view->node->worldPosition() + Vec2{0, character->renderer->size.y};
    // The gap follows the hint's own scale: at a scale of 0.5 the 24 units become 12.
    const Vec2 arrowRoom{0, 24 * node->worldMatrix().scale()};
    node->SetWorldPosition(camera->worldToScreen(head) + arrowRoom);
    SetAlpha(1);
}

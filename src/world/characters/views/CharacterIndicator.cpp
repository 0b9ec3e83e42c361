/*
 * Ties a bubble to a character's view, so that it follows the view's drawing order and stands for
 * the same entity.
 */
#include "world/characters/views/CharacterIndicator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"

PARTS(CharacterIndicator, ObjectBubbleWithIcon)
PARTS(CharacterQuestIndicator, CharacterIndicator)
PARTS(PetRewardIndicator, CharacterIndicator)
TEMPLATE(CharacterQuestIndicator, "Prefabs/Isometric/Bubble/CharacterQuestIndicator")
TEMPLATE(PetRewardIndicator, "Prefabs/Isometric/Bubble/PetRewardIndicator")

void CharacterIndicator::Init(LocationEntityView* view, Sprite* icon) {
    isoObjectView = view;
    SetRelatedEntity(As<IInteractiveEntity>(view->model));
    SetIcon(icon);
    // One above the character, so the bubble is drawn over it, by the same rule as SortingOrder().
    ChangeSortingOrder(view->sortingOrder() + 1);
    node->SetScale(0.45f);
}

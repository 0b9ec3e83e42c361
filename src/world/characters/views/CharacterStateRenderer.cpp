/*
 * Hangs bubbles over a character for a quest and, for pets, a reward. Each kind exists at most
 * once: showing creates it if needed and aligns it, hiding destroys it.
 */
#include "world/characters/views/CharacterStateRenderer.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Templates.h"
#include "world/characters/views/CharacterIndicator.h"

// Whose character is away gets it all the same: it is made in the open, and hung up only then.
template<class Indicator>
static Indicator* MakeIndicator(const char* path, LocationEntityView* view, Sprite* icon) {
    auto* indicator = Templates::Create<Indicator>(path);
    indicator->Init(view, icon);
    indicator->node->SetParent(view->node, false);
    return indicator;
}

void CharacterStateRenderer::ShowIndicator() {
    auto* view = As<LocationEntityView>(GetTarget());
    // Without a view as target nothing is made, and a later call can try again.
    if (!indicatorInstance && view)
        indicatorInstance = MakeIndicator<CharacterQuestIndicator>(
            "Prefabs/Isometric/Bubble/CharacterQuestIndicator", view, AssetsBase::GetSupportedBubbleIcons().IconQuest);
    // Also done for a bubble that already exists, so showing it again fits it to the present size.
    AlignWishIndicator();
}

void CharacterStateRenderer::HideIndicator() {
    if (indicatorInstance) indicatorInstance->node->Destroy();
    // Forgotten after destruction, so the next ShowIndicator makes a new one.
    indicatorInstance = nullptr;
}

void CharacterStateRenderer::AlignWishIndicator() {
    // 14 below the full height: a size.y of 100 puts it at 86.
    if (indicatorInstance) indicatorInstance->node->SetPosition({0, size.y - 14});
}

void PetStateRenderer::ShowRewardIndicator() {
    auto* view = As<LocationEntityView>(GetTarget());
    if (!rewardIndicator && view)
        rewardIndicator = MakeIndicator<PetRewardIndicator>("Prefabs/Isometric/Bubble/PetRewardIndicator", view,
                                                            AssetsBase::GetSupportedBubbleIcons().IconLootBox);
    AlignPetRewardIndicator();
}

void PetStateRenderer::HideRewardIndicator() {
    if (rewardIndicator) rewardIndicator->node->Destroy();
    rewardIndicator = nullptr;
}

void PetStateRenderer::AlignPetRewardIndicator() {
    // With height 60 and size.y 80 this gives 10 + (60 - 40) * 0.5 = 20.
    if (rewardIndicator) rewardIndicator->node->SetPosition({8, 10 + (height - size.y * 0.5f) * 0.5f});
}

#include "world/characters/views/CharacterStateRenderer.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Templates.h"
#include "world/characters/views/CharacterIndicator.h"

void CharacterStateRenderer::ShowIndicator() {
    auto* view = As<LocationEntityView>(GetTarget());
    if (!indicatorInstance && view) {
        indicatorInstance =
            Templates::Create<CharacterQuestIndicator>("Prefabs/Isometric/Bubble/CharacterQuestIndicator", view->node);
        indicatorInstance->Init(view, AssetsBase::GetSupportedBubbleIcons().IconQuest);
    }
    AlignWishIndicator();
}

void CharacterStateRenderer::HideIndicator() {
    if (indicatorInstance) indicatorInstance->node->Destroy();
    indicatorInstance = nullptr;
}

void CharacterStateRenderer::AlignWishIndicator() {
    if (indicatorInstance) indicatorInstance->node->SetPosition({0, size.y - 14});
}

void PetStateRenderer::ShowRewardIndicator() {
    auto* view = As<LocationEntityView>(GetTarget());
    if (!rewardIndicator && view) {
        rewardIndicator =
            Templates::Create<PetRewardIndicator>("Prefabs/Isometric/Bubble/PetRewardIndicator", view->node);
        rewardIndicator->Init(view, AssetsBase::GetSupportedBubbleIcons().IconLootBox);
    }
    AlignPetRewardIndicator();
}

void PetStateRenderer::HideRewardIndicator() {
    if (rewardIndicator) rewardIndicator->node->Destroy();
    rewardIndicator = nullptr;
}

void PetStateRenderer::AlignPetRewardIndicator() {
    if (rewardIndicator) rewardIndicator->node->SetPosition({8, 10 + (height - size.y * 0.5f) * 0.5f});
}

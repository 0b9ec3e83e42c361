/*
 * Gives a character's state renderer an indicator for its quest, and a pet's renderer a second one
 * for its reward. Whenever the render layers are complete, the hook realigns an indicator: the
 * pet's override aligns only the reward one and doesn't call the character's version.
 */
#pragma once
#include "world/renderers/StateRenderer.h"

class CharacterQuestIndicator;
class PetRewardIndicator;

class CharacterStateRenderer : public StateRenderer {
public:
    void ShowIndicator();
    void HideIndicator();
    void AlignWishIndicator();
    bool HasQuestIndicatorInstance() const { return indicatorInstance; }

protected:
    void OnRenderLayersComplete() override { AlignWishIndicator(); }

private:
    Weak<CharacterQuestIndicator> indicatorInstance;
};

class PetStateRenderer : public CharacterStateRenderer {
public:
    void ShowRewardIndicator();
    void HideRewardIndicator();
    void AlignPetRewardIndicator();

protected:
    void OnRenderLayersComplete() override { AlignPetRewardIndicator(); }

private:
    Weak<PetRewardIndicator> rewardIndicator;
};

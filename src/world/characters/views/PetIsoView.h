#pragma once
#include "world/characters/views/CharacterBaseView.h"

// A pet that has a reward for the player; its model tells it.
class IRewardingPet {
public:
    virtual bool isRewardState() const = 0;
    virtual Signal<bool>& rewardStateChangeSignal() = 0;
};

class PetIsoView : public CharacterBaseView {
public:
    void UpdateRewardState(bool isRequireRewardState);

protected:
    void AddSpecifiedModelListeners() override;
    void RemoveSpecifiedModelListeners() override;
    void AfterAddedToStage() override;
    VIEW(PetIsoView)
};

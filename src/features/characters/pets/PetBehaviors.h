#pragma once
#include "net/Forward.h"
#include "world/characters/MoveBehavior.h"

class AvatarModel;
class PetModel;
struct RawCharacterModifierData;

class PetMoveBehavior : public MoveBehavior {
public:
    explicit PetMoveBehavior(float speed) : MoveBehavior(speed, PathRequestPriority::AvatarPet) {}
    bool canMove = true;  // of its own accord
};

// Whether a pet has found something, which it offers as soon as it stands still.
class PetRewardBehavior : public Object {
public:
    void SetMoveBehavior(PetMoveBehavior* value) { moveBehavior = value; }
    bool isRewardState() const { return _rewardedModifierIndex != 0 && !moveBehavior->hasMovePath(); }
    int rewardedModifierIndex() const { return _rewardedModifierIndex; }  // 0: nothing waits
    virtual void UpdateModifierState(const Records<RawCharacterModifierData>& modifiers);
    void UpdateRewardState() { rewardStateChangeSignal.Invoke(isRewardState()); }

    Signal<bool> rewardStateChangeSignal;

private:
    Ref<PetMoveBehavior> moveBehavior;
    int _rewardedModifierIndex = 0;
};

// What a neighbour's pet has found is the neighbour's.
class VisitPetRewardBehavior : public PetRewardBehavior {
public:
    void UpdateModifierState(const Records<RawCharacterModifierData>&) override {}
};

// Keeps a pet at the avatar's heels.
class AvatarPetBehavior : public Object {
public:
    explicit AvatarPetBehavior(AvatarModel* character) : character(character) {}
    ~AvatarPetBehavior() override;

    PetModel* GetPet() const;
    void AttachPet(PetModel* value);
    void RemovePet();
    void ClearPetGoals();
    void OnAvatarMoveRequest(Vec2 position, bool ignorePassableTile);  // the pet sets off a moment later
    void OnAvatarMoveComplete();

private:
    static constexpr int petDistance = 2, followDelay = 500;  // in cells and milliseconds

    AvatarModel* const character;
    Weak<PetModel> pet;
    uint32_t movePetTimeout = 0;
};

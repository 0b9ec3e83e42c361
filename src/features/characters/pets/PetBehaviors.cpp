/*
 * Reacts to what happens around a pet: server records tell that a find is waiting, and the
 * avatar's moves pull the pet along. A move request starts a delayed walk, and the avatar's
 * arrival sets the area the pet may roam. The pet is held weakly, so the methods check for it
 * before use.
 */
#include "features/characters/pets/PetBehaviors.h"
#include "features/characters/pets/PetModel.h"
#include "foundation/Ticker.h"
#include "net/UserRecords.h"

void PetRewardBehavior::UpdateModifierState(const Records<RawCharacterModifierData>& modifiers) {
    int index = 0;
    for (auto& [key, modifier] : modifiers)
        if (!index && modifier && modifier->state_reward == 1) index = modifier->index;
    // exchange stores the new index and returns the old one, so going from 0 to 3 signals and
    // staying at 3 doesn't.
    if (std::exchange(_rewardedModifierIndex, index) != index) UpdateRewardState();
}

AvatarPetBehavior::~AvatarPetBehavior() = default;

PetModel* AvatarPetBehavior::GetPet() const { return pet; }

void AvatarPetBehavior::AttachPet(PetModel* value) {
    // Disconnects the former pet first, or its signal could later detach the new one.
    RemovePet();
    pet = value;
    pet->removeFromAvatarSignal.Add(this, &AvatarPetBehavior::RemovePet);
    pet->MoveToAvatarPosition(character->isoX(), character->isoY(), true);
    pet->SetMovementArea(character->bounds, petDistance, true);
}

void AvatarPetBehavior::RemovePet() {
    if (pet) pet->removeFromAvatarSignal.Remove(this, &AvatarPetBehavior::RemovePet);
    pet = nullptr;
}

void AvatarPetBehavior::ClearPetGoals() {
    if (!pet) return;
    pet->ClearGoals();
    pet->SetMovementArea(character->bounds, petDistance, true);
}

void AvatarPetBehavior::OnAvatarMoveRequest(Vec2 position, bool ignorePassableTile) {
    if (!pet) return;
    // A new request replaces the pending one, so the pet sets off once, for the latest goal.
    Ticker::ClearTimeout(movePetTimeout);
    auto follow = [self = Weak(this), position, ignorePassableTile] {
        // The pet is looked up when the delay ends, as it or this behavior may be gone by then.
        if (self && self->pet) self->pet->MoveToAvatarPosition(position.x, position.y, ignorePassableTile);
    };
    movePetTimeout = Ticker::SetTimeout(follow, followDelay);
}

void AvatarPetBehavior::OnAvatarMoveComplete() {
    if (pet) pet->SetMovementArea(character->bounds, petDistance, true);
}

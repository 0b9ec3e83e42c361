/*
 * Keeps track of which characters live in a dwelling and refuses to settle one twice or beyond
 * capacity. The list holds weak references, so every question about the inhabitants goes through
 * GetSettledCharacters, which filters it. Settling and evicting signal a change of state, and the
 * graphic state depends on whether anyone lives there.
 */
#include "world/objects/DwellingModel.h"
#include <fmt/format.h>
#include "data/objects/Buildings.h"
#include "features/characters/DwellingWindowModel.h"
#include "world/characters/CharacterModel.h"

// The cast to a reference throws std::bad_cast if the attributes are of another type.
static const DwellingAttributes& Attributes(const DwellingModel& dwelling) {
    return dynamic_cast<DwellingAttributes&>(*dwelling.objectAttributes);
}
int DwellingModel::capacity() const { return Attributes(*this).capacity; }
int DwellingModel::settleBonus() const { return Attributes(*this).bonus; }

// Skips characters that are gone or deactivated, without removing their entries. The stored list
// can therefore be longer than this result.
std::vector<Ref<CharacterModel>> DwellingModel::GetSettledCharacters() const {
    std::vector<Ref<CharacterModel>> living;
    for (auto& settled : settledCharacters)
        if (CharacterModel* character = settled; character && !character->IsDeactivatedStatus())
            living.emplace_back(character);
    return living;
}

void DwellingModel::SettleCharacter(CharacterModel* character) {
    const auto living = GetSettledCharacters();
    if (std::ranges::count(living, character, &Ref<CharacterModel>::get))
        throw std::logic_error(fmt::format("[dwelling] settle error. Character {} already settled here. Dwelling id {}",
                                           character->instanceId(), instanceId()));
    // Only the filtered list counts against capacity. With capacity 2 and three entries, one of
    // them deactivated, two live here and the next is refused; with two deactivated there is room
    // for one more.
    if (static_cast<int>(living.size()) >= capacity())
        throw std::logic_error(
            fmt::format("[dwelling] settle error. Dwelling is fully inhabited. Dwelling id {}", instanceId()));
    settledCharacters.emplace_back(character);
    DispatchChangeStateSignal();
}

// Searches the stored list, not the filtered one, so a deactivated character can still be evicted.
// If nothing was erased it throws, and no signal is sent.
void DwellingModel::EvictCharacter(CharacterModel* character) {
    if (!std::erase_if(settledCharacters,
                       [=](auto& settled) { return static_cast<CharacterModel*>(settled) == character; }))
        throw std::logic_error(fmt::format("[dwelling] evict error. Character {} is not settled here. Dwelling id {}",
                                           character->instanceId(), instanceId()));
    DispatchChangeStateSignal();
}

Ref<IEntityAction> DwellingModel::GetMainAction() { return New<DwellingShowWindowAction>(this, userData); }

GraphicStateData* DwellingModel::GetConstructedState() {
    return hasSettlers() ? Attributes(*this).stateInhabited : Attributes(*this).stateUninhabited;
}

// The base call comes first; then each inhabitant gets the dwelling's bounds as movement area,
// with the stroll distance of 5.
void DwellingModel::RemoveMovableView() {
    FakeWorkTargetModel::RemoveMovableView();
    for (auto& settler : GetSettledCharacters()) settler->SetMovementArea(bounds, settlerMoveDistance, false);
}

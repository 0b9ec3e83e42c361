/*
 * Builds a row of places, fills it and passes on what happens in it. Init throws away the old row,
 * has the subclass make each slot and ties the slot's two signals to the row's own, so it must run
 * before EngageCharacters. Characters then take the first open places from the start of the row. A
 * removal is only reported: the slot stays engaged until somebody releases it. The pet row lays a
 * window of five over this, which hides slots without touching their characters.
 */
#include "features/characters/selection/CharacterSlotLoader.h"
#include <stdexcept>
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "world/characters/CharacterModel.h"

PARTS(CharacterSlotLoader, UIComponent, conteiner, OPTIONAL, descriptionTB)
PARTS(WorkerSlotLoader, CharacterSlotLoader)
PARTS(PetSlotLoader, WorkerSlotLoader, leftArrow, rightArrow)
PARTS(DwellingSlotLoader, CharacterSlotLoader)

static bool IsOpenSlot(const Ref<CharacterSlotItem>& slot) { return slot->isVacant() && !slot->isLocked(); }

CharacterSlotItem* CharacterSlotLoader::CreateRenderableItem() {
    // Reached only when a place is asked for; a base row with a count of zero doesn't throw.
    throw std::logic_error("CharacterSlotLoader. Only its kinds have slots");
}

void CharacterSlotLoader::Init(int slotCount) {
    Clear();
    for (int i = 0; i < slotCount; ++i) {
        CharacterSlotItem* slot = CreateRenderableItem();
        slot->DrawItem();
        slot->vacantSlotClickSignal.Add(this, &CharacterSlotLoader::OnEmptySlotClick);
        slot->removeCharacterFromSlot.Add(this, &CharacterSlotLoader::RemoveCharacterFromSlot);
        renderedItems.emplace_back(slot);
    }
}

void CharacterSlotLoader::EngageCharacters(const Characters& characters) {
    for (auto& character : characters) {
        // Looked up anew for each character, as the last Engage has filled a place. With three
        // vacant places, one of them locked, two characters get in and a third throws; the first
        // two stay, and changeSignal isn't fired.
        CharacterSlotItem* slot = GetVacantSlot();
        if (!slot) throw std::logic_error("CharacterSlotLoader. Vacant slot not found");
        slot->Engage(character);
    }
    if (!characters.empty()) changeSignal.Invoke();
}

CharacterSlotLoader::Characters CharacterSlotLoader::GetEngagedCharacters() const {
    Characters engaged;
    for (auto& slot : renderedItems)
        if (!slot->isVacant()) engaged.emplace_back(slot->character());
    return engaged;
}

CharacterSlotItem* CharacterSlotLoader::GetEngagingSlot(const CharacterModel* character) const {
    // Compares pointers, not ids. A null character matches the first vacant place, locked or not,
    // because that place holds null too.
    const auto found = std::ranges::find(renderedItems, character, [](auto& slot) { return slot->character(); });
    return found == renderedItems.end() ? nullptr : found->get();
}

CharacterSlotItem* CharacterSlotLoader::GetVacantSlot() const {
    // A locked place is passed over though it is vacant, so a place awaiting a portrait isn't
    // given to a second character.
    const auto found = std::ranges::find_if(renderedItems, IsOpenSlot);
    return found == renderedItems.end() ? nullptr : found->get();
}

int CharacterSlotLoader::GetVacantSlotCount() const {
    return static_cast<int>(std::ranges::count_if(renderedItems, IsOpenSlot));
}

void CharacterSlotLoader::LockAllItems() {
    // This is not the slot's own Lock: isLocked stays as it was, so GetVacantSlot and
    // GetVacantSlotCount still include these places.
    for (auto& slot : renderedItems) slot->SetStateDisabled();
}

void CharacterSlotLoader::UnlockAllItems() {
    for (auto& slot : renderedItems) slot->SetStateEnabled();
}

void CharacterSlotLoader::PlaySlotAttractAnimation() {
    for (auto& slot : renderedItems) slot->AttractAttention();
}

void CharacterSlotLoader::SetEmptySlotText(const std::string& text) {
    if (!descriptionTB) return;
    descriptionTB->SetText(text);
    descriptionTB->SetVisible(!text.empty());
}

void CharacterSlotLoader::Clear() {
    SetEmptySlotText("");
    // The list is emptied before the slots are torn down, so the row already counts as having none
    // meanwhile.
    for (auto& slot : std::exchange(renderedItems, {})) {
        if (!slot) continue;
        slot->Clear();
        slot->SetVisible(false);  // it takes no room until it is gone
        slot->node->Destroy();
    }
}

// Places of work

void WorkerSlotLoader::SetDefaultEmptySlotText() { SetEmptySlotText(Translate("ui_empty_worker_slot")); }
void WorkerSlotLoader::SetLockedSlotText() {
    SetEmptySlotText(GetEngagedCharacters().empty() ? "" : Translate("ui_engaged_worker_slot"));
}

CharacterSlotItem* WorkerSlotLoader::CreateRenderableItem() {
    return PrefabUtil::GetPrefabInstance<WorkerSlot>("Prefabs/Items/WorkerSlot", conteiner);
}

// Places of pets

void PetSlotLoader::OnCreate() {
    WorkerSlotLoader::OnCreate();
    // The index may step outside the row here; SetIndex clamps it.
    leftArrow->OnButtonClickSignal.Add(this, [this] { SetIndex(startIndex - 1); });
    rightArrow->OnButtonClickSignal.Add(this, [this] { SetIndex(startIndex + 1); });
}

void PetSlotLoader::Init(int slotCount) {
    WorkerSlotLoader::Init(slotCount);
    // Needed for a new row: it hides the places after the fifth, sets the arrows and drops an
    // index left from the former row.
    SetIndex(0);
}

CharacterSlotItem* PetSlotLoader::CreateRenderableItem() {
    return PrefabUtil::GetPrefabInstance<PetWorkerSlot>("Prefabs/Items/PetWorkerSlot", conteiner);
}

void PetSlotLoader::SetIndex(int start) {
    const int count = static_cast<int>(renderedItems.size());
    // With 7 places the last start is 2, so a start of 4 becomes 2, places 2 to 6 show and the
    // right arrow hides, as 2 + 5 is not below 7. With 3 places the difference is negative, and
    // max keeps the start at 0.
    startIndex = std::clamp(start, 0, std::max(0, count - itemsPerRow));
    for (int i = 0; i < count; ++i)
        renderedItems[static_cast<size_t>(i)]->SetVisible(i >= startIndex && i < startIndex + itemsPerRow);
    leftArrow->SetVisible(startIndex > 0);
    rightArrow->SetVisible(startIndex + itemsPerRow < count);
}

void PetSlotLoader::BeforeEngaged(const CharacterSlotItem* slot) {
    const auto found = std::ranges::find(renderedItems, slot, &Ref<CharacterSlotItem>::get);
    const int index = static_cast<int>(found - renderedItems.begin());
    // The bounds are the starts at which the slot is the last or the first one shown. From start
    // 0, index 6 gives 2, so it appears at the right end; from start 2, index 1 gives 1, at the
    // left end. A slot already in view leaves the start alone.
    SetIndex(std::clamp(startIndex, index - itemsPerRow + 1, index));
}

// Beds

void DwellingSlotLoader::Init(int slotCount) {
    CharacterSlotLoader::Init(slotCount);
    // Must follow the base Init, whose Clear blanks this text.
    SetEmptySlotText(Translate("ui_dwelling_beds"));
}

CharacterSlotItem* DwellingSlotLoader::CreateRenderableItem() {
    auto* bed = PrefabUtil::GetPrefabInstance<DwellingSlotItem>("Prefabs/Items/DwellingSlotItem", conteiner);
    bed->Init(energyBonusAmount);
    return bed;
}

/*
 * Adapts the worker selector to pets, whose places may be more than fit in the row. The row keeps
 * every slot but shows a stretch of them from startIndex on, which the arrows and BeforeEngaged
 * move through SetIndex. The selector takes the first pet that can be chosen and gives pets their
 * own reasons for being unable to work.
 */
#include "features/characters/PetSelector.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/characters/CharacterStateViews.h"
#include "features/pets/PetModel.h"
#include "ui/Buttons.h"

PARTS(PetSlotLoader, CharacterSlotLoader)
PARTS(PetSelector, WorkerSelector)

void PetSlotLoader::OnCreate() {
    CharacterSlotLoader::OnCreate();
    auto makeArrow = [this](const char* side, int way) {
        auto* arrow = Templates::Make<BaseButtonSimple>(side, node);
        arrow->SetSymbol(side);
        arrow->node->Need<SizeHint>()->preferred = {72, slotSize};
        // The handler may ask for a start outside the row, since SetIndex brings it back into
        // range.
        arrow->OnButtonClickSignal.Add(this, [this, way] { SetIndex(startIndex + way); });
        return arrow;
    };
    leftArrow = makeArrow("Left", -1);
    rightArrow = makeArrow("Right", 1);
}

void PetSlotLoader::Init(int slotCount) {
    CharacterSlotLoader::Init(slotCount);
    // The slots have just been added to the same node behind both arrows, so the right one has to
    // be moved to the end again.
    rightArrow->node->ToLast();
    SetIndex(0);
}

void PetSlotLoader::SetIndex(int start) {
    const int count = static_cast<int>(renderedItems.size());
    // With 7 slots the start stays within 0 and 2; with 3 slots it is 0, as max keeps the upper
    // bound from falling below the lower one.
    startIndex = std::clamp(start, 0, std::max(0, count - itemsPerRow));
    for (int i = 0; i < count; ++i) renderedItems[static_cast<size_t>(i)]->SetVisible(i >= startIndex && i < startIndex + itemsPerRow);
    leftArrow->SetVisible(startIndex > 0);
    rightArrow->SetVisible(startIndex + itemsPerRow < count);
}

void PetSlotLoader::BeforeEngaged(const CharacterSlotItem* slot) {
    const int index = static_cast<int>(std::ranges::find(renderedItems, slot, &Ref<CharacterSlotItem>::get) - renderedItems.begin());
    // With the start at 0 and the slot at index 6 the bounds are 2 and 6, so the row moves to 2
    // and shows 2 to 6. A slot already in sight leaves the start as it is.
    SetIndex(std::clamp(startIndex, index - itemsPerRow + 1, index));
}

// Pets have no order of types as workers do; the order of the list decides.
CharacterModel* PetSelector::GetWorkerByPriority() const {
    const auto found = std::ranges::find_if(characters, [this](auto& pet) { return CanSelectWorker(pet); });
    return found == characters.end() ? nullptr : found->get();
}

WorkerSelector::WorkerState PetSelector::GetWorkerState(const CharacterModel* worker) const {
    auto& pet = dynamic_cast<const PetModel&>(*worker);
    // The first reason that applies is shown, so a hungry pet at work is shown as working.
    if (pet.isWorking()) return {"InWorkView", Translate("ui_hint_pet_cant_work_is_working", {{"building_name", pet.GetWorkTargetName()}})};
    if (pet.isFollower()) return {"FollowingView", Translate("ui_hint_pet_cant_work_is_following")};
    if (pet.isHungry()) return {"HungryView", Translate("ui_hint_pet_cant_work_is_hungry")};
    return {"", Translate("ui_hint_character_work")};
}

std::string PetSelector::GetTitle() const { return slotLoader->renderedItems.empty() ? "" : Translate(isLocked ? "ui_pets_away" : "ui_empty_pet_slot"); }
// The row must be a PetSlotLoader, so it has to come with the prefab: the plain row that
// WorkerSelector::OnCreate makes in its absence would throw std::bad_cast here.
void PetSelector::BeforeEngaged(CharacterSlotItem* slot) { dynamic_cast<PetSlotLoader&>(*slotLoader).BeforeEngaged(slot); }

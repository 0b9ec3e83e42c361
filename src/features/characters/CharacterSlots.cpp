/*
 * Keeps a row of places for characters, each one showing either a plus or its occupant's portrait.
 * Init builds vacant slots and EngageCharacters puts characters into the open ones in order. Taps
 * run from a slot's signals through the row's private handlers to the row's own signals, so
 * whoever owns the row decides what changes and calls Engage or Release. A slot holding a recruit
 * also follows that recruit's timer, and Clear ends this before the slot changes hands or is
 * destroyed.
 */
#include "features/characters/CharacterSlots.h"
#include <stdexcept>
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "foundation/AnimationUtil.h"
#include "foundation/PrefabUtil.h"
#include "ui/ImageLoader.h"
#include "ui/TextField.h"
#include "world/characters/CharacterKinds.h"

PARTS(CharacterSlotItem, BaseRenderableItem, plus)
PARTS(CharacterSlotLoader, UIComponent, slotSize)
TEMPLATE(CharacterSlotItem, "Prefabs/Items/WorkerSlot")

CharacterSlotItem::CharacterSlotItem() = default;
CharacterSlotItem::~CharacterSlotItem() = default;

// Null is refused before the present occupant is touched. Clear then drops the old timer, so ticks
// of two recruits can't both write into one slot. Engaging also ends the lock set while the
// portrait was on its way.
void CharacterSlotItem::Engage(CharacterModel* value) {
    if (!value) throw std::invalid_argument("CharacterSlotItem. Unable to engage slot. Character data must be not null");
    Clear();
    _character = value;
    isLocked = false;
    if (auto* recruit = As<RecruitModel>(value)) timer = recruit->GetTimer();
    if (timer) {
        timer->tickSignal.Add(this, &CharacterSlotItem::OnTimerTick);
        if (!value->isWorking()) timer->triggerSignal.Add(this, &CharacterSlotItem::OnRecruitLeaves);  // he finishes what he has begun
        // Shows the time at once instead of leaving the text empty until the next tick.
        OnTimerTick();
    }
    DrawState();
}

// Unlike Clear, this also lifts the lock and redraws, so the slot is ready for another character.
void CharacterSlotItem::Release() {
    Clear();
    isLocked = false;
    DrawState();
}

void CharacterSlotItem::Clear() {
    // The member is emptied first, so a second Clear finds no timer and does nothing here.
    if (auto followed = std::exchange(timer, nullptr)) {
        followed->tickSignal.Remove(this, &CharacterSlotItem::OnTimerTick);
        followed->triggerSignal.Remove(this, &CharacterSlotItem::OnRecruitLeaves);
    }
    _character = nullptr;
    SetDescriptionText("");
}

void CharacterSlotItem::DrawState() {
    node->name = _character ? "place of " + _character->GetName() : "free place";
    plus->SetActive(isVacant());
    imageLoader->SetVisible(!isVacant());
    if (_character) SetIconUrl(_character->iconUrl());
    if (auto* card = As<PlateView>(background)) card->SetState(isVacant() ? PlateState::Rest : PlateState::Done);
}

void CharacterSlotItem::OnTimerTick() { SetDescriptionText(timer->GetTimeUSFormat()); }

void CharacterSlotItem::OnMouseClickHandler() {
    // A slot awaiting its portrait is still vacant, so without the lock check a tap on it would
    // pass as a tap on a free place. A character at work can't be tapped out.
    if (isLocked || (_character && _character->isWorking())) return;
    BaseRenderableItem::OnMouseClickHandler();
    if (isVacant()) vacantSlotClickSignal.Invoke();
    else removeCharacterFromSlot.Invoke(this, true);
}

// The row

void CharacterSlotLoader::OnCreate() {
    UIComponent::OnCreate();
    auto* row = node->Need<Row>();
    row->spacing = {16, 16};
    row->align = {0.5f, 0.5f};
}

CharacterSlotItem* CharacterSlotLoader::CreateRenderableItem() { return PrefabUtil::GetPrefabInstance<CharacterSlotItem>("Prefabs/Items/WorkerSlot", node); }

void CharacterSlotLoader::Init(int slotCount) {
    Clear();
    for (int i = 0; i < slotCount; ++i) {
        auto* slot = CreateRenderableItem();
        slot->node->Need<SizeHint>()->preferred = {slotSize, slotSize};
        slot->node->Need<SizeHint>()->least = {-1, slotSize};
        // Release draws the vacant look, which a new slot doesn't get by itself.
        slot->Release();
        slot->vacantSlotClickSignal.Add(this, &CharacterSlotLoader::OnEmptySlotClick);
        slot->removeCharacterFromSlot.Add(this, &CharacterSlotLoader::RemoveCharacterFromSlot);
        renderedItems.emplace_back(slot);
    }
}

// With more characters than open slots this throws after the first ones were placed, and
// changeSignal is not sent. Otherwise it is sent once for the whole group, and not for an empty
// one.
void CharacterSlotLoader::EngageCharacters(const Characters& characters) {
    for (auto& character : characters) {
        auto* slot = GetVacantSlot();
        if (!slot) throw std::logic_error("CharacterSlotLoader. Vacant slot not found");
        slot->Engage(character);
    }
    if (!characters.empty()) changeSignal.Invoke();
}

// A place promised to a flying portrait is vacant but locked, so it is neither handed out nor
// counted.
static bool IsOpen(const Ref<CharacterSlotItem>& slot) { return slot->isVacant() && !slot->isLocked; }

CharacterSlotItem* CharacterSlotLoader::GetVacantSlot() const {
    const auto found = std::ranges::find_if(renderedItems, IsOpen);
    return found == renderedItems.end() ? nullptr : found->get();
}

int CharacterSlotLoader::GetVacantSlotCount() const { return static_cast<int>(std::ranges::count_if(renderedItems, IsOpen)); }

// Switches off the slots' hit areas and leaves their isLocked flags alone, so GetVacantSlot still
// finds places in a locked row.
void CharacterSlotLoader::LockAllItems() {
    for (auto& slot : renderedItems) slot->SetStateDisabled();
}

void CharacterSlotLoader::UnlockAllItems() {
    for (auto& slot : renderedItems) slot->SetStateEnabled();
}

void CharacterSlotLoader::PlaySlotAttractAnimation() {
    for (auto& slot : renderedItems) AnimationUtil::Pulse(slot->node, 1.15f, 0.25f, 2);
}

void CharacterSlotLoader::Clear() {
    // The list is emptied before the slots are taken down, and each slot lets go of its timer
    // before its node is destroyed.
    for (auto& slot : std::exchange(renderedItems, {})) {
        if (!slot) continue;
        slot->Clear();
        slot->SetVisible(false);  // it takes no room until it is gone
        slot->node->Destroy();
    }
}

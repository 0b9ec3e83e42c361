/*
 * Connects a set of slots with the list of characters: a chosen card sends its portrait to a
 * vacant slot, and a released slot can send one back. The slot is engaged only when the portrait
 * lands; until then the character counts as taken because it is in flights. UpdateLocks works out
 * the list's locks from the slots, the flights and _isLocked, so it has to run after these change.
 */
#include "features/characters/selection/CharacterSelector.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "ui/images/ImageLoader.h"
#include "world/characters/CharacterModel.h"

PARTS(CharacterSelector, UIComponent, slotLoader, characterLoader, isRequiredConfirm)

CharacterSelector::CharacterSelector() = default;
CharacterSelector::~CharacterSelector() = default;

void CharacterSelector::OnCreate() {
    UIComponent::OnCreate();
    slotLoader->removeWorkerSignal.Add(this, &CharacterSelector::RemoveCharacterFromSlot);
    slotLoader->vacantSlotClickSignal.Add(this, &CharacterSelector::OnEmptySlotClick);
    characterLoader->settleSignal.Add(this, &CharacterSelector::OnCharacterSelect);
    characterLoader->resettleSignal.Add(this, &CharacterSelector::OnCharacterResettle);
}

// Drawing

void CharacterSelector::DrawSlotLoader(const Characters& characters, int capacity) {
    // Portraits in the air aim at the slots as they are now, so they are stopped before Init
    // changes these.
    StopFlights();
    // Nobody is left without a slot: three characters with a capacity of 2 get three slots.
    slotLoader->Init(std::max(capacity, static_cast<int>(characters.size())));
    slotLoader->EngageCharacters(characters);
    if (_isLocked) slotLoader->LockAllItems();
    UpdateLocks();
}

void CharacterSelector::DrawCharacterLoader(const Characters& characters) {
    characterLoader->SetData(characters);
    characterLoader->DrawLoader();
    UpdateLocks();
}

void CharacterSelector::SetCharacterLoaderVisible(bool value) {
    characterLoader->SetVisible(value);
    loaderDisplaySignal.Invoke(value);
}

void CharacterSelector::ShowCharacterLoader() {
    // A list that is already visible neither flashes nor raises loaderDisplaySignal again.
    if (characterLoader->visible()) return;
    SetCharacterLoaderVisible(true);
    characterLoader->Highlight();
}

void CharacterSelector::ShowLibCharacters(const std::vector<int>& libraryIds) {
    if (!libraryIds.empty()) characterLoader->ShowLibCharacters(libraryIds);
}

void CharacterSelector::ShowConcreteCharacters(const std::vector<int>& instanceIds) {
    if (!instanceIds.empty()) characterLoader->ShowConcreteCharacters(instanceIds);
}

void CharacterSelector::Lock() {
    _isLocked = true;
    slotLoader->LockAllItems();
    UpdateLocks();
}

void CharacterSelector::Unlock() {
    _isLocked = false;
    slotLoader->UnlockAllItems();
    UpdateLocks();
}

void CharacterSelector::UpdateLocks() {
    if (_isLocked) slotLoader->SetLockedSlotText();
    else if (slotLoader->HasSlots()) slotLoader->SetDefaultEmptySlotText();
    const bool isFull = !_isLocked && slotLoader->HasSlots() && !slotLoader->HasVacantSlots();
    characterLoader->ShowFull(isFull);
    if (!canTakeCharacter()) {
        characterLoader->LockAllItems();
        return;
    }
    Characters chosen = slotLoader->GetEngagedCharacters();
    // Whoever is on the way to a slot isn't engaged yet, and without this the card could be chosen
    // a second time. A portrait flying back has no arriving character and adds only a null.
    for (auto& flight : flights) chosen.push_back(flight.arriving);
    characterLoader->LockConcreteItems(chosen);
}

void CharacterSelector::Clear() {
    StopFlights();
    slotLoader->Clear();
    characterLoader->Clear();
    _isLocked = false;
}

// Choosing

void CharacterSelector::OnCharacterSelect(CharacterModel* character, BaseCharacterItem* item) {
    FlyToVacantSlot(character, item);
}

void CharacterSelector::FlyToVacantSlot(CharacterModel* character, BaseCharacterItem* item) {
    if (const Ref slot = canTakeCharacter() ? slotLoader->GetVacantSlot() : nullptr) {
        // The slot stays locked during the flight and is unlocked just before it is engaged.
        slot->Lock();
        slotLoader->BeforeEngaged(slot);
        // The references to the slot and the character are held by the callback, so both still
        // exist when the portrait lands.
        AnimateIcon(item, slot, character, [this, slot, character = Ref(character)] {
            slot->Unlock();
            slot->Engage(character);
            slotLoader->changeSignal.Invoke();
            SelectCharacterHandler(character);
        });
    }
    // Runs even if no slot was found, since TrySelectCharacters has locked the card beforehand and
    // the lock has to match the slots again. After a start, the new flight keeps the card locked.
    UpdateLocks();
}

void CharacterSelector::RemoveCharacterFromSlot(CharacterSlotItem* slot, bool animate) {
    // With a confirmation nothing is released here; the signal carries both arguments that
    // ConfirmAction needs.
    if (isRequiredConfirm) showConfirmWindowSignal.Invoke(slot, animate);
    else ConfirmAction(slot, animate);
}

void CharacterSelector::ConfirmAction(CharacterSlotItem* slot, bool animate) {
    // Held before Release, as the character is still needed after the slot has let it go.
    const Ref character = slot->character();
    ShowCharacterLoader();
    // The portrait is cloned from the slot, so this comes before Release. GetConcreteItem also
    // draws a card that is still to come.
    if (auto* item = animate ? characterLoader->GetConcreteItem(character) : nullptr)
        AnimateIcon(slot, item, nullptr, [] {});
    slot->Release();
    RemoveCharacterHandler(character);
    UpdateLocks();
    removeCharacterSignal.Invoke();
}

// Flying portraits

void CharacterSelector::AnimateIcon(BaseRenderableItem* from, BaseRenderableItem* to, CharacterModel* arriving,
                                    std::function<void()> onComplete) {
    // The list may have been shown just now, so the layout is brought up to date before positions
    // are read from it.
    Layout::Now(node);
    ImageLoader* icon = from->CloneIcon(node);
    icon->node->name = "FlyIcon";
    // Keeps the portrait out of the layout of its parent, which would otherwise place it.
    icon->node->Need<SizeHint>()->ignore = true;
    icon->node->SetWorldPosition(GetFlightPoint(from));
    icon->SetHitAreaEnabled(false);
    icon->SetAlpha(0.75f);
    flights.push_back({icon, arriving});
    const auto land = [this, icon, onComplete = std::move(onComplete)] {
        // The entry goes before the icon is destroyed and onComplete runs, so a StopFlights called
        // from there doesn't meet this icon again.
        std::erase_if(flights, [=](const Flight& flight) { return flight.icon == icon; });
        icon->node->Destroy();
        onComplete();
    };
    Animate::Move(icon->node, GetFlightPoint(to), 0.45f, Space::World)->OnComplete(land);
}

// No portrait flies to or from a card outside of the list's window.
Vec2 CharacterSelector::GetFlightPoint(const BaseRenderableItem* view) const {
    const Vec2 middle = view->node->worldRect().center();
    // A slot isn't below the list and keeps its true middle. For a list from 100 to 500, a card
    // with its middle at 620 gives 500.
    if (!view->node->IsBelow(characterLoader->node)) return middle;
    const Rect list = characterLoader->viewRect();
    return {std::max(list.x, std::min(middle.x, list.x + list.width)),
            std::max(list.y, std::min(middle.y, list.y + list.height))};
}

void CharacterSelector::StopFlights() {
    // The flights are taken out first, so the member is already empty while the icons are
    // destroyed.
    for (auto& flight : std::exchange(flights, {})) {
        if (!flight.icon) continue;
        Tween::KillAll(flight.icon->node);
        flight.icon->node->Destroy();
    }
}

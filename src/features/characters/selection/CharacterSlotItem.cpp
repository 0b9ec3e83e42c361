/*
 * Turns the state of a place into what the player sees, and reports taps. Engage and Release both
 * run Clear, which drops the character, and then DrawState, which derives the plus sign, portrait
 * and card from whether a character is held. The worker and bed kinds extend these steps with a
 * recruit's countdown or a bonus and badge. The tap handlers only fire signals, so a character
 * stays until a listener calls Release. The lock stops taps but neither Engage nor Release, and
 * Clear leaves it on, so whoever locks a place must unlock it.
 */
#include "features/characters/selection/CharacterSlotItem.h"
#include <stdexcept>
#include "engine/scene/Parts.h"
#include "features/characters/selection/CharacterStateViews.h"
#include "foundation/AnimationUtil.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "world/characters/CharacterKinds.h"

PARTS(CharacterSlotItem, BaseRenderableItem, imageLoader, plus)
PARTS(SimpleWorkerSlot, CharacterSlotItem)
PARTS(WorkerSlot, SimpleWorkerSlot)
PARTS(PetWorkerSlot, WorkerSlot)
PARTS(DwellingSlotItem, CharacterSlotItem, bonus, bonusTF, stateLayer)
TEMPLATE(WorkerSlot, "Prefabs/Items/WorkerSlot")
TEMPLATE(PetWorkerSlot, "Prefabs/Items/PetWorkerSlot")
TEMPLATE(DwellingSlotItem, "Prefabs/Items/DwellingSlotItem")

CharacterSlotItem::CharacterSlotItem() = default;
CharacterSlotItem::~CharacterSlotItem() = default;

void CharacterSlotItem::Engage(CharacterModel* value) {
    if (!value)
        throw std::invalid_argument("CharacterSlotItem. Unable to engage slot. Character data must be not null");
    Clear();
    _character = value;
    DrawState();
}

void CharacterSlotItem::Release() {
    Clear();
    DrawState();
}

void CharacterSlotItem::Clear() {
    // SimpleWorkerSlot::Clear has already set its timer to null here; a tick still heard after
    // that would make OnTimerTick read it.
    StopHearing();
    StopAttractAttention();
    _character = nullptr;
}

void CharacterSlotItem::DrawState() {
    plus->SetActive(isVacant());
    imageLoader->SetVisible(!isVacant());
    if (_character) SetIconUrl(_character->portraitIconUrl());
    if (auto* card = As<PlateView>(background)) card->SetState(isVacant() ? PlateState::Rest : PlateState::Done);
}

void CharacterSlotItem::SetOpen(bool value) {
    SetHitAreaEnabled(value);
    // An engaged place keeps its portrait and Done card; only its hit area follows the value.
    if (!isVacant()) return;
    plus->SetActive(value);
    if (auto* card = As<PlateView>(background)) card->SetState(value ? PlateState::Rest : PlateState::Locked);
}

void CharacterSlotItem::AttractAttention() {
    StopAttractAttention();
    attentionTweenSequence = AnimationUtil::AnimationShake(node);
}

void CharacterSlotItem::StopAttractAttention() {
    if (auto shake = std::exchange(attentionTweenSequence, nullptr)) shake->Kill(true);
}

void CharacterSlotItem::OnMouseClickHandler() {
    if (_isLocked) return;
    BaseRenderableItem::OnMouseClickHandler();
    if (isVacant()) vacantSlotClickSignal.Invoke();
    else OnActionButtonClick();
}

// A place of work

SimpleWorkerSlot::SimpleWorkerSlot() = default;
SimpleWorkerSlot::~SimpleWorkerSlot() = default;

void SimpleWorkerSlot::SetStateDisabled() {
    // An engaged place ignores this and keeps its hit area, so its character can still be taken
    // out while the row is disabled.
    if (isVacant()) CharacterSlotItem::SetStateDisabled();
}

void SimpleWorkerSlot::Clear() {
    timer = nullptr;
    SetDescriptionText("");
    CharacterSlotItem::Clear();
}

void SimpleWorkerSlot::DrawState() {
    CharacterSlotItem::DrawState();
    node->name = isVacant() ? "free place" : "place of " + character()->GetName();
    // Only a recruit has a timer. For anybody else it stays null from the Clear that ran before,
    // and the description is hidden.
    if (auto* recruit = As<RecruitModel>(character())) timer = recruit->GetTimer();
    description->SetVisible(timer);
    if (!timer) return;
    Hear(timer->tickSignal, &SimpleWorkerSlot::OnTimerTick);
    Hear(timer->triggerSignal, &SimpleWorkerSlot::OnRecruitLeaves);
    // Shows the time at once instead of waiting for the first tick.
    OnTimerTick();
}

void SimpleWorkerSlot::OnTimerTick() { SetDescriptionText(timer->GetTimeUSFormat()); }

// He finishes what he has begun.
void SimpleWorkerSlot::OnRecruitLeaves() {
    // An idle recruit is sent out with false, so no portrait flies back; one at work stays in his
    // place.
    if (!character()->isWorking()) removeCharacterFromSlot.Invoke(this, false);
}

void WorkerSlot::OnMouseClickHandler() {
    // The vacancy test comes first because character() is null in a free place.
    if (isVacant() || !character()->isWorking()) CharacterSlotItem::OnMouseClickHandler();
}

// A bed

void DwellingSlotItem::Init(int energyBonusAmount) {
    bonus->SetVisible(energyBonusAmount > 0);
    bonusTF->SetText("+" + std::to_string(energyBonusAmount));
}

void DwellingSlotItem::DrawState() {
    CharacterSlotItem::DrawState();
    node->name = isVacant() ? "free bed" : "bed of " + character()->GetName();
    bonus->SetAlpha(isVacant() ? 0.5f : 1);
    const bool inactive = !isVacant() && character()->IsInactiveStatus();
    // The empty name makes Draw clear the badge that a former sleeper left.
    CharacterStateView::Draw(inactive ? "InactiveCharacterStatusView" : "", stateLayer);
}

void DwellingSlotItem::OnActionButtonClick() {
    if (character()->CanEvict()) CharacterSlotItem::OnActionButtonClick();
}

/*
 * Fills the hints about the people in a building, about building work and about a factory's queue.
 * SetCharacters picks the words for one person or several and hands over to DrawCharacters, which
 * fills the pictures and the names and ends in the virtual ShowCharacters. The overrides of that
 * method decide what appears along with the people: WorkerHint switches its timer too, while
 * QueueFactoryHint leaves the timer alone.
 */
#include "features/hud/hints/DwellingHint.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"

PARTS(DwellingHint, ObjectHintBase, characterIcons, charactersField, slotField)
PARTS(UnderConstructionHint, DwellingHint, timerField)
PARTS(WorkerHint, DwellingHint, timerField)
PARTS(QueueFactoryHint, WorkerHint, inQueueField, resultField, freeSlotField)
TEMPLATE(UnderConstructionHint, "Prefabs/Hints/UnderConstructionHint")

void DwellingHint::SetCharacters(const Characters& characters) { DrawCharacters(characters, "ui_lives", "ui_live"); }

void DwellingHint::DrawCharacters(const Characters& characters, const std::string& singleAlias,
                                  const std::string& pluralAlias) {
    characterIcons->SetCharacters(characters);
    charactersField->SetCharacters(characters, singleAlias, pluralAlias);
    // With nobody in the list both lines are hidden. In a plain WorkerHint the timer goes with
    // them, through the override.
    ShowCharacters(!characters.empty());
}

void DwellingHint::ShowCharacters(bool value) {
    characterIcons->SetVisible(CheckShowAccess(value));
    charactersField->SetVisible(CheckShowAccess(value));
}

void DwellingHint::SetSlotInfo(const std::string& text) {
    slotField->SetText(text);
    slotField->SetVisible(CheckShowAccess(true));
}

void UnderConstructionHint::SetLabel(const std::string& text) {
    // The label is drawn only with the next timer text, so set it before the timer.
    timerField->SetLabel(text, TextTimerHintDecorator::Preposition::Append);
}

void UnderConstructionHint::SetCharacters(const Characters& characters) {
    DrawCharacters(characters, "ui_is_working", "ui_are_working");
}

void UnderConstructionHint::ShowFields(bool value) {
    timerField->SetVisible(value);
    ShowCharacters(value);
}

void WorkerHint::SetCharacters(const Characters& characters) {
    DrawCharacters(characters, "ui_is_working", "ui_are_working");
}

void WorkerHint::ShowCharacters(bool value) {
    DwellingHint::ShowCharacters(value);
    ShowTimer(value);
}

void QueueFactoryHint::OnCreate() {
    WorkerHint::OnCreate();
    // Both rows need their captions before a result is drawn; until then the captions stay hidden.
    inQueueField->Init("queue_factory_hint_in_queue");
    resultField->Init("queue_factory_hint_result");
}

void QueueFactoryHint::SetInQueueProperties(int value, const std::string& iconUrl) {
    inQueueField->SetResultProperties(std::to_string(value), iconUrl);
}

void QueueFactoryHint::SetResultProperties(int value, const std::string& iconUrl) {
    resultField->SetResultProperties(std::to_string(value), iconUrl);
}

void QueueFactoryHint::SetFreeSlotAmount(const std::string& text) {
    // An empty text hides the field all the same, since SetText then marks it as unfilled.
    freeSlotField->SetVisible(true);
    freeSlotField->SetText(text);
}

void QueueFactoryHint::ShowRow(QueueFactoryResultHintDecorator* row, bool value) {
    // Hiding a row also drops its content, so the properties have to be set again before it is
    // shown.
    if (!value) row->Clear();
    row->SetVisible(CheckShowAccess(value));
}

// Empties both rows without changing whether they may be seen.
void QueueFactoryHint::Clear() {
    inQueueField->Clear();
    resultField->Clear();
}

void QueueFactoryHint::ShowEmpty() {
    SetInQueueVisibility(false);
    SetResultVisibility(false);
    ShowTimer(false);
    ShowCharacters(false);
    // The text is kept while hidden; SetFreeSlotAmount sets a new one and shows the field again.
    freeSlotField->SetVisible(false);
}

/*
 * Fills the hints of buildings with the people who live or work there, the free slots and the
 * state of a queue. Each kind of hint builds on the one before and changes what showing characters
 * brings with it. Visibility passes through CheckShowAccess, so asking for a part to be shown does
 * not ensure that it appears.
 */
#include "features/hud/DwellingHint.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "ui/TextField.h"

PARTS(DwellingHint, ObjectHintBase, slotField)
PARTS(WorkerHint, DwellingHint)
PARTS(QueueFactoryHint, WorkerHint, inQueueField, freeSlotField)

void DwellingHint::OnCreate() {
    ObjectHintBase::OnCreate();
    // Hidden until SetSlotInfo gives it a text.
    slotField->SetVisible(false);
}

void DwellingHint::SetCharacters(const Characters& characters) {
    SetCharacters(characters, "ui_lives", "ui_live");
    // The call is virtual, so a derived hint decides what appears along with the characters. An
    // empty list hides them.
    ShowCharacters(!characters.empty());
}

void DwellingHint::ShowCharacters(bool value) { characterIcons->SetVisible(CheckShowAccess(value)); }

void DwellingHint::SetSlotInfo(const std::string& text) {
    ShowLine(slotField, text);
    // ShowLine makes the line visible without asking for access, so the check has to follow it.
    slotField->SetVisible(CheckShowAccess(true));
}

void DwellingHint::ShowLine(TextField* line, const std::string& text) {
    line->SetStyle("tooltip");
    line->SetVisible(true);
    SetWrapped(line, text);
}

void WorkerHint::SetCharacters(const Characters& characters) {
    SetCharacters(characters, "ui_is_working", "ui_are_working");
    ShowCharacters(!characters.empty());
}

void WorkerHint::ShowCharacters(bool value) {
    // The timer follows the workers here. QueueFactoryHint steps past this version and keeps its
    // timer apart.
    DwellingHint::ShowCharacters(value);
    ShowTimer(value);
}

void WorkerHint::ShowTimer(bool value) { timerField->SetVisible(CheckShowAccess(value)); }

void QueueFactoryHint::OnCreate() {
    WorkerHint::OnCreate();
    freeSlotField->SetVisible(false);
}

void QueueFactoryHint::SetInQueueProperties(int value, const std::string& iconUrl) {
    inQueueField->Show(Translate("queue_factory_hint_in_queue"), {{iconUrl, std::to_string(value)}});
    SetInQueueVisibility(true);
}

void QueueFactoryHint::SetResultProperties(int value, const std::string& iconUrl) {
    resultField->Show(Translate("queue_factory_hint_result"), {{iconUrl, std::to_string(value)}});
    SetResultVisibility(true);
}

void QueueFactoryHint::ShowRow(HintIcons* row, bool value) {
    // A hidden row is also emptied, so old amounts cannot return when it is shown again.
    if (!value) row->Show("", {});
    row->SetVisible(CheckShowAccess(value));
}

void QueueFactoryHint::Clear() {
    SetInQueueVisibility(false);
    SetResultVisibility(false);
}

void QueueFactoryHint::ShowEmpty() {
    Clear();
    // Hiding the characters leaves the timer alone in this class, so it is hidden by its own call.
    ShowTimer(false);
    ShowCharacters(false);
    freeSlotField->SetVisible(false);
}

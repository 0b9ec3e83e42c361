/*
 * Turns the server's modifier records into models, keeps them in one list and tells the interface
 * when that list changes. Init fills the list at the start, and Update later creates, changes or
 * deletes single models by instance id. Creation goes through the library definition, which
 * decides what kind of model is made. After an update the panel button is refreshed, and the perk
 * window too if it is the current one. Strategies are kept apart from the models, one for a
 * modifier type.
 */
#include "features/economy/modifiers/ModifiersHandler.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/modifiers/ModifierStrategies.h"
#include "features/economy/modifiers/PerkWindowModel.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/hud/panels/PanelModelController.h"
#include "foundation/Logger.h"
#include "net/ExternalLogger.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"

// The panel's signal is hooked up here and nowhere else, so without a UI model at construction the
// panel cannot open the window through it.
ModifiersHandler::ModifiersHandler(IUserData* userData) : userData(userData) {
    if (auto* ui = userData->uiModel())
        ui->panelModel->OpenPerkWindowSignal.Add(this, &ModifiersHandler::ShowModifiersWindow);
}

// Appends without looking for ids that are already held, so a second call with the same records
// would hold each modifier twice. Null records are skipped.
void ModifiersHandler::Init(const Records<RawUserModifierData>& records) {
    // With no records the init signal stays silent too, so listeners must not wait for it when the
    // player has no modifiers.
    if (records.empty()) return;
    for (auto& [id, record] : records)
        if (record) CreateModifierModel(*record);
    // Comes after the loop, so that listeners find the whole list filled.
    _modifiersInitSignal.Invoke();
}

// Returns null, with the record logged and nothing added to the list, when the library does not
// know modifier_id. Callers must check the result.
ModifierModel* ModifiersHandler::CreateModifierModel(const RawUserModifierData& record) {
    auto* definition = Library::Instance().Modifiers.Find(record.modifier_id);
    if (!definition) {
        Value raw;
        raw["id"] = record.id;
        raw["modifier_id"] = record.modifier_id;
        raw["resource_id"] = record.resource_id;
        ExternalLogger::LogError("Create modifier error. Library modifier not found", raw);
        Logger::LogError("[modifiers] create modifier model error. Library data " + std::to_string(record.id) +
                         " not found");
        return nullptr;
    }
    auto model = (*definition)->CreateModifierModel(record, userData);
    model->OnClearNotificationSignal.Add(this, &ModifiersHandler::DispatchUpdatePerkButtonSignal);
    // The list gets the model before the signal goes out, so a listener that reads Modifiers()
    // already finds it there.
    _modifiers.push_back(model);
    _addModifierSignal.Invoke(model);
    return _modifiers.back();
}

void ModifiersHandler::Update(const Records<RawUserModifierData>& records) {
    if (records.empty()) return;
    // A null record means that the modifier is gone. With {7: null, 9: record}, 7 is deleted,
    // while 9 is updated if it is held and created if not.
    for (auto& [id, record] : records) record ? UpdateModifier(*record) : DeleteModifier(id);
    // Once for the whole batch, when the list has its final state.
    DispatchUpdatePerkButtonSignal();
    if (_perkWindowModel && userData->uiModel()->IsCurrentWindow(_perkWindowModel))
        _perkWindowModel->updateViewSignal.Invoke();
}

// Updates the model with this id or, if there is none, creates it.
void ModifiersHandler::UpdateModifier(const RawUserModifierData& record) {
    if (ModifierModel* model = GetModifier(record.id)) {
        try {
            return model->Update(record);
        } catch (const std::exception& fault) {
            Logger::LogError("[modifiers] update modifier " + std::to_string(record.id) + " error. " + fault.what());
            // Passed on after logging, which also ends the loop in Update: later records of the
            // batch and the button refresh are then skipped.
            throw;
        }
    }
    // A modifier that arrives during play is marked as new. Init calls CreateModifierModel
    // directly, so the ones held from the start get no such mark here.
    if (ModifierModel* model = CreateModifierModel(record)) model->AddNewNotification();
}

void ModifiersHandler::DeleteModifier(int id) {
    // The Ref keeps the model alive after it leaves the list, as Dispose and the signal removal
    // still need it.
    Ref<ModifierModel> model = GetModifier(id);
    if (!model)
        return Logger::LogError("[modifiers] unable to remove modifier " + std::to_string(id) + ". Modifier not found");
    std::erase(_modifiers, model);
    model->Dispose();
    model->OnClearNotificationSignal.Remove(this, &ModifiersHandler::DispatchUpdatePerkButtonSignal);
}

// Null if no model has this id. The list keeps ownership, so the pointer must not be held beyond a
// deletion unless it is put into a Ref.
ModifierModel* ModifiersHandler::GetModifier(int instanceId) const {
    auto found = std::ranges::find(_modifiers, instanceId, [](auto& model) { return model->instanceId(); });
    return found == _modifiers.end() ? nullptr : found->get();
}

// Asks whether such a modifier is held, not whether it is still active.
bool ModifiersHandler::HasModifier(int libraryId) const {
    return std::ranges::any_of(_modifiers, [&](auto& model) { return model->LibraryId() == libraryId; });
}
bool ModifiersHandler::HasModifier(const std::string& type) const {
    return std::ranges::any_of(_modifiers, [&](auto& model) { return model->Type() == type; });
}

// Makes a strategy the first time its type is asked for and returns the same one afterwards. The
// dictionary owns it.
BaseModifierStrategy* ModifiersHandler::GetStrategy(const std::string& type) {
    if (auto* known = _strategies.Find(type)) return *known;
    Ref<BaseModifierStrategy> made = ModifierStrategyFactory::CreateModifierStrategy(type);
    return _strategies[type] = made;
}

std::vector<Ref<PerkGameResource>> ModifiersHandler::GetModifierResourcesByType(const std::string& type) const {
    std::vector<Ref<PerkGameResource>> resources;
    // Models without a resource are left out, so the result can be shorter than the number of
    // modifiers of that type.
    for (auto& model : _modifiers)
        if (model->Type() == type && model->Resource()) resources.push_back(model->Resource());
    return resources;
}

void ModifiersHandler::DispatchUpdatePerkButtonSignal() {
    if (auto* ui = userData->uiModel()) ui->panelModel->DispatchUpdatePerkButtonSignal(_modifiers);
}

void ModifiersHandler::ShowModifiersWindow(int id) {
    if (_modifiers.empty()) return;
    // The window model is made once and used again, so the highlighted id has to be set at each
    // opening, or the previous one would remain.
    if (!_perkWindowModel) _perkWindowModel = New<PerkWindowModel>(userData, this);
    _perkWindowModel->highlightModifierId = id;
    userData->uiModel()->ShowWindow(_perkWindowModel);
}

/*
 * Turns a feature's request for a panel into signals that the head-up display's views listen to,
 * choosing the signal by the model's type text. A request usually closes the open panels, stores
 * the model in the slot for its kind and then fires the open signal, so the view that answers
 * finds the new model in place. Crop and move panels take their own path, as they may be shown
 * again while open. A visit to a neighbour and the return home switch the display's own models in
 * a fixed order.
 */
#include "features/hud/panels/PanelModelController.h"
#include "app/base/SoundManager.h"
#include "data/library/Library.h"
#include "features/hud/panels/DebugPanel.h"
#include "features/hud/panels/EditPanels.h"
#include "features/hud/panels/TemporaryPanelItemModel.h"
#include "services/settings/PreferencesController.h"
#include "ui/hints/HelperController.h"

const ISoundActionData* PanelModelBase::GetSoundActionData(const std::string& alias) {
    auto* sounds = Library::Instance().GetDefaultSounds("window");
    return sounds ? sounds->Find(alias) : nullptr;
}

// Members are built in the order the header declares them, not the order of this list, so
// modeBuildModel exists by the time movePanelModel takes it.
PanelModelController::PanelModelController(PreferencesController* preferencesController)
    : preferencesController(preferencesController),
      editPanelModel(New<EditPanelModel>(this)),
      modeBuildModel(New<ModeBuildModel>()),
      movePanelModel(New<MovePanelModel>(modeBuildModel, this)) {
    topPanelModel->OpenPerkWindowSignal.Add(this, &PanelModelController::DispatchOpenPerkWindowSignal);
    editPanelModel->closeSignal.Add(this, &PanelModelController::CloseAllAndDropInputState);
    RightBottomPanel->showStoreButtonSignal.Add(editPanelModel.get(), &EditPanelModel::ShowStoreButton);
    movePanelModel->closeSignal.Add(this, &PanelModelController::CloseAllAndDropInputState);
    // Without preferences the links to support notifications and settings are left out, while the
    // wiring above still holds.
    if (!preferencesController) return;
    preferencesController->OnChangeSupportNotificationStatusSignal.Add(
        rightPanelModel.get(), &RightPanelModel::OnChangeSupportNotificationStatus);
    rightPanelModel->FastAccessModelDropDown->OpenSettingsWindowSignal.Add(preferencesController,
                                                                           &PreferencesController::OpenSettingsWindow);
}

PanelModelController::~PanelModelController() = default;

// The model only decides whether there is a sound at all: the lookup is static, so the alias alone
// picks it.
void PanelModelController::PlaySoundByModel(PanelModelBase* model, const char* alias) {
    if (model) SoundManager::PlayActionDataSound(model->GetSoundActionData(alias));
}

bool PanelModelController::isMovePanelOpen() const { return movePanelModel->isOpenPanel; }
// The slot is null until a "ware" panel is first shown, hence the check; movePanelModel exists
// from construction and needs none.
bool PanelModelController::isBuildMenuOpen() const { return warePanelModel && warePanelModel->isOpenPanel; }

// The model must not be null, as its type is read below. The second argument is ignored. The sound
// comes before the type is matched, so an unknown type is heard but opens nothing.
void PanelModelController::ShowPanel(PanelModelBase* model, bool) {
    PlaySoundByModel(model, "open");
    struct Slot {
        const char* type;
        Ref<PanelModelBase>* last;
        Signal<bool>* open;
    };
    // "generator" and "crop-extract" share one slot and signal; "edit_mode" stores no model;
    // "extract" merely closes what is open.
    const Slot slots[] = {{"generator", &radialPanelModel, &openRadialPanelSignal},
                          {"crop-extract", &radialPanelModel, &openRadialPanelSignal},
                          {"ware", &warePanelModel, &openWarePanelSignal},
                          {"ware_social", &wareSocialPanelModel, &openWareSocialPanelSignal},
                          {"edit_mode", nullptr, &openEditModePanelSignal},
                          {"extract", nullptr, nullptr},
                          {"neighbours", &neighbourPanelModel, &openNeighboursSignal}};
    if (model->type == "crop") return ShowCropWarePanel(model);
    if (model->type == "move") {
        // A move panel that is already open skips the closing, which would otherwise take it away
        // before it is shown again.
        if (!model->isOpenPanel) closeAllActivePanelSignal.Invoke();
        if (modeBuildModel->hasCosts()) openBuildPanelSignal.Invoke(true);
        return openMoveModePanelSignal.Invoke(true);
    }
    for (const Slot& slot : slots) {
        if (model->type != slot.type) continue;
        // Closing comes before the slot changes, so listeners still find the former model there. A
        // "generator" model, for example, closes the rest, becomes radialPanelModel and then fires
        // openRadialPanelSignal with true.
        closeAllActivePanelSignal.Invoke();
        if (slot.last) *slot.last = model;
        if (slot.open) slot.open->Invoke(true);
        return;
    }
}

// Another field's crops take the place of those that are shown.
void PanelModelController::ShowCropWarePanel(PanelModelBase* model) {
    if (!model) return;
    // If field A's crops are open and B's model arrives closed, B is marked open here, so the test
    // below skips the closing and the view just changes its content.
    if (cropWarePanelModel && cropWarePanelModel->isOpenPanel && !model->isOpenPanel) model->OnPanelOpen();
    const bool open = model->isOpenPanel;
    cropWarePanelModel = model;
    if (!open) closeAllActivePanelSignal.Invoke();
    openCropWarePanelSignal.Invoke(true);
}

void PanelModelController::CloseAllActivePanel() {
    HelperController::HideHelper(true);
    closeAllActivePanelSignal.Invoke();
}

void PanelModelController::InitDeveloperMode() {
    if (!preferencesController || !preferencesController->preferences->isDeveloper()) return;
    debugPanelModel = New<DebugPanelModel>(preferencesController->preferences);
    _debugStatsView = New<DebugStatsView>(debugPanelModel);
    topPanelModel->InitDeveloperMode();
}

// At a neighbour's

void PanelModelController::HandleVisit(NeighbourModel* neighbour) {
    topPanelModel->DispatchSetNeighbourSignal(neighbour);
    topPanelModel->ChangeNeighbourVisitPanelVisible(true);
    topPanelModel->DispatchHideTopPanelDropDownSignal();
    leftMiddleHudPanelModel->SetNeighbourVisiting(true);
    RightBottomPanel->ShowVisitViews(true);
    rightPanelModel->OnVisit();
    visiblePanelChangeSignal.Invoke(true);
}

void PanelModelController::HandleBackToHome() {
    // Fired first here but last in HandleVisit, so on both occasions listeners find the models
    // still or already in their visiting state.
    visiblePanelChangeSignal.Invoke(false);
    visitPanelModel->Clear();
    topPanelModel->ChangeNeighbourVisitPanelVisible(false);
    leftMiddleHudPanelModel->SetNeighbourVisiting(false);
    RightBottomPanel->ShowVisitViews(false);
    rightPanelModel->OnBackToHome();
    openNeighboursSignal.Invoke(false);
}

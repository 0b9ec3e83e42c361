/*
 * Joins the head-up display's panels to their models and decides which of them are on screen. Init
 * subscribes to the models' signals, and from then on those signals drive the showing and hiding.
 * Opening a feature's panel records it in activePanel and hides the display's own panels; closing
 * it clears that record and brings them back. ShowDefaultPanel is the gate for that return: it
 * does nothing while activePanel is set or ignoreCloseAllActivePanelSignal is on, so a caller has
 * to clear the condition first.
 */
#include "features/hud/PanelController.h"
#include "app/UserData.h"
#include "engine/Parts.h"
#include "features/hud/EditPanelViews.h"
#include "features/hud/PanelModelController.h"
#include "features/hud/RoundButtons.h"
#include "features/hud/TopPanelView.h"
#include "features/production/CropWarePanelModel.h"
#include "features/production/CropWarePanelView.h"
#include "features/wares/WarePanelView.h"
#include "ui/UserInterfaceModel.h"
#include "ui/WindowModels.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserLocationModel.h"

PARTS(PanelController, UIComponent, leftPanelView, rightBottomPanel, topPanel, editPanelView, movePanelView, warePanelView, cropWarePanelView)

void PanelController::Init(UserData* value) {
    // The pointer is kept raw and read again in ShowPlaceName, so the user data has to outlive
    // this controller. The panel views used below are not checked and must be in place before Init
    // runs.
    userData = value;
    uiModel = userData->uiModel();
    panelModel = uiModel->panelModel;
    TopPanelModel* top = panelModel->topPanelModel.get();
    topPanel->Init(top);
    topPanel->showNotificationTextSignal.Add(this, &PanelController::ShowTextOnDecreasingResources);
    LocationsHandler* locations = userData->locationsHandler;
    top->moveCameraToAvatarSignal.Add(locations, &LocationsHandler::MoveCameraToAvatar);
    locations->locationChangedSignal.Add(this, &PanelController::ShowPlaceName);
    leftPanelView->Init(panelModel->leftPanelModel);
    rightBottomPanel->Init(panelModel->RightBottomPanel);
    editPanelView->SetModel(panelModel->editPanelModel);
    movePanelView->SetModel(panelModel->movePanelModel);
    // The casts give the braced list a single element type, which the loop needs. A close signal
    // from either panel closes every feature's panel, not just its own.
    for (ObjectPanelView* panel : {static_cast<ObjectPanelView*>(editPanelView), static_cast<ObjectPanelView*>(movePanelView)})
        panel->closePanelSignal.Add(this, &PanelController::CloseAllActivePanel);
    panelModel->showPanelSignal.Add(this, &PanelController::ShowFeaturePanel);
    panelModel->openEditModePanelSignal.Add(this, &PanelController::ChangeVisibleEditingPanel);
    panelModel->openMoveModePanelSignal.Add(this, &PanelController::OnOpenMovePanel);
    panelModel->closeAllActivePanelSignal.Add(this, &PanelController::CloseAllActivePanel);
    panelModel->showDefaultPanelSignal.Add(this, &PanelController::ShowDefaultPanel);
    panelModel->hidePanelSignal.Add(this, &PanelController::ClosePanel);

    for (Signal<>* request : {&top->showShopWindowSignal, &top->showBoosterWindowSignal, &top->showUserProfileWindowSignal, &panelModel->leftPanelModel->showEpisodeAccessWindowSignal,
                              &panelModel->leftPanelModel->showNeighbourPanelSignal, &panelModel->RightBottomPanel->showBuildMenuSignal,
                              &panelModel->RightBottomPanel->storageProgressModel->showStorageSignal})
        AnswerMeanwhile(*request);
}

// Until a feature listens to what the player asks for.
void PanelController::AnswerMeanwhile(Signal<>& request) {
    // The count is read when the request fires and includes this listener itself: 1 means that
    // nobody else answers, so the coming-soon window opens. Once a feature has subscribed it is 2,
    // and this does nothing.
    request.Add(this, [this, &request] { if (request.numListeners() == 1) uiModel->ShowWindow(New<ComingSoonWindowModel>()); });
}

void PanelController::ShowPlaceName() {
    // Init only subscribes this method, so it first runs at the next location change. Without an
    // active location the name is cleared.
    UserLocationModel* place = userData->locationsHandler->activeUserLocation;
    topPanel->SetPlaceName(place ? place->name() : "");
}

void PanelController::ShowTextOnDecreasingResources(const std::string& text, Vec2 point) { uiModel->ShowErrorNotification(text, point, false); }

void PanelController::ShowDefaultPanel() {
    if (activePanel || ignoreCloseAllActivePanelSignal) return;
    leftPanelView->Show(false);
    topPanel->Show(false);
    rightBottomPanel->Show(false);
}

void PanelController::ClosePanel(const std::string& name) {
    const std::pair<const char*, BasePanel*> panels[] = {{"top", topPanel.get()}, {"left", leftPanelView.get()}, {"right", rightBottomPanel.get()}};
    for (auto& [panelName, panel] : panels) if (name == panelName) panel->Hide(false);
}

void PanelController::ChangeVisible(BasePanel* panel, bool visible) {
    if (visible) {
        // Claimed before the hides, so that a call to ShowDefaultPanel in the meantime changes
        // nothing.
        activePanel = panel;
        for (const char* name : {"top", "right", "left"}) ClosePanel(name);
        return panel->Show(false);
    }
    // Only the panel that holds the claim gives it up. CloseAllActivePanel comes here for four
    // panels in turn: with the ware panel open, the first three calls leave activePanel set and
    // ShowDefaultPanel returns at once; the fourth clears it and the display comes back.
    if (activePanel == panel) activePanel = nullptr;
    ShowDefaultPanel();
    panel->Hide(false);
}

void PanelController::ShowFeaturePanel(PanelModelBase* model) {
    if (auto* crops = As<CropWarePanelModel>(model)) {
        // ChangeVisible would hide the top panel too, so the claim is made by hand here. Closing
        // still goes through ChangeVisible.
        activePanel = cropWarePanelView.get();
        for (const char* name : {"right", "left"}) ClosePanel(name);  // the player's coins stay in view
        cropWarePanelView->SetModel(crops);
        return cropWarePanelView->Show(false);
    }
    // Any other kind of model is ignored and changes nothing on screen.
    if (!As<WarePanelModel>(model)) return;
    warePanelView->SetModel(model);
    ChangeVisible(warePanelView, true);
}

void PanelController::ChangeVisibleEditingPanel(bool visible) { ChangeVisible(editPanelView, visible); }
void PanelController::OnOpenMovePanel(bool visible) { ChangeVisible(movePanelView, visible); }

void PanelController::CloseAllActivePanel() {
    ChangeVisible(cropWarePanelView, false);
    OnOpenMovePanel(false);
    ChangeVisibleEditingPanel(false);
    ChangeVisible(warePanelView, false);
}

void PanelController::CloseAndDisablePanels() {
    // The exchange returns the old flag, so a repeated call stops here. activePanel is not
    // touched: a feature's panel keeps its claim while the display is away.
    if (std::exchange(ignoreCloseAllActivePanelSignal, true)) return;
    for (const char* name : {"top", "right", "left"}) ClosePanel(name);
}

// The flag is lowered before ShowDefaultPanel reads it. Calls are not counted, so one call here
// undoes several of CloseAndDisablePanels. If a feature's panel still holds the claim, the
// display's own panels stay hidden.
void PanelController::ShowAndEnablePanels() { if (std::exchange(ignoreCloseAllActivePanelSignal, false)) ShowDefaultPanel(); }

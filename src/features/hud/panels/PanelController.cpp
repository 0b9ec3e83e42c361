/*
 * Decides which panels of the HUD are on screen. Signals of the panel model open and close the
 * feature panels, nearly all through ChangeVisible, which keeps the open one in activePanel and
 * sends the default panels away or brings them back. The radial menu is kept apart from that: it
 * leaves the default panels in place, and GiveWay fades what it covers. Windows count themselves
 * in and out through CloseAndDisablePanels and ShowAndEnablePanels, and between these calls the
 * default panels can't return. Init has to run first, since the handlers use the models it stores.
 */
#include "features/hud/panels/PanelController.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "features/characters/pets/PetPanelView.h"
#include "features/economy/wares/WarePanelView.h"
#include "features/hud/ObjectQuickAccessWindow.h"
#include "features/hud/QuickAccess.h"
#include "features/hud/RadialMenu.h"
#include "features/hud/panels/EditPanelViews.h"
#include "features/hud/panels/LeftMiddleHUDPanel.h"
#include "features/hud/panels/LeftPanelView.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/hud/panels/RightBottomPanelView.h"
#include "features/hud/panels/RightPanel.h"
#include "features/hud/panels/TopPanelView.h"
#include "features/production/RadialPanelModel.h"
#include "features/production/crops/CropWarePanelModel.h"
#include "features/production/crops/CropWarePanelView.h"
#include "features/quests/chainoffers/QuestChainOfferHandler.h"
#include "features/social/NeighbourPanelView.h"
#include "features/social/PlayerModel.h"
#include "features/social/visit/VisitHandler.h"
#include "services/login/LoginHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/controls/BasePanel.h"
#include "ui/hints/NotificationController.h"
#include "ui/windows/WindowModels.h"
#include "ui/windows/WindowQueues.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserLocationModel.h"
#include "world/view/LocationViewController.h"

PARTS(PanelController, UIComponent, leftMiddleHudPanel, rightPanelView, leftPanelView, rightBottomPanel, topPanel,
      editPanelView, movePanelView, radialMenuPanelView)

void PanelController::Init(IUserData* value, LocationsHandler* ownLocations, NotificationController* notifications) {
    // These fields come before any subscription, because the handlers below read them as soon as a
    // signal arrives.
    userData = value;
    locations = ownLocations;
    notificationController = notifications;
    uiModel = userData->uiModel();
    panelModel = uiModel->panelModel;
    TopPanelModel* top = panelModel->topPanelModel.get();
    leftMiddleHudPanel->Init(panelModel->leftMiddleHudPanelModel);
    topPanel->Init(top);
    topPanel->showNotificationTextSignal.Add(this, &PanelController::ShowTextOnDecreasingResources);
    topPanel->OnTakeSurveyClickSignal.Add(this, &PanelController::OnTakeSurveyClick);
    top->moveCameraToAvatarSignal.Add(locations, &LocationsHandler::MoveCameraToAvatar);
    locations->locationChangedSignal.Add(this, &PanelController::ShowPlaceName);
    uiModel->onOpenWindowSignal().Add(this, &PanelController::CloseAllActivePanel);
    WindowObjectService& windows = *uiModel->windowObjectService;
    // Both layers of windows report to the notifications, which may be null.
    for (DialogService* layer : {windows.dialogService.get(), static_cast<DialogService*>(windows.windowService)})
        if (notifications) layer->openWindowSignal.Add(notifications, &NotificationController::OnWindowOpen);
    leftPanelView->Init(panelModel->leftPanelModel);
    rightBottomPanel->Init(panelModel->RightBottomPanel);
    rightPanelView->Init(notifications, panelModel->rightPanelModel);
    userData->questChainOfferHandler()->QuestChainOfferUpdatedSignal.Invoke();  // its quests have come after it
    editPanelView->SetModel(panelModel->editPanelModel);
    movePanelView->SetModel(panelModel->movePanelModel);
    for (ObjectPanelView* panel :
         {static_cast<ObjectPanelView*>(editPanelView), static_cast<ObjectPanelView*>(movePanelView)})
        panel->closePanelSignal.Add(this, &PanelController::CloseAllActivePanel);

    radialMenuPanelView->Hide();
    radialMenuPanelView->closeSignal.Add(this, &PanelController::CloseAllActivePanel);
    panelModel->openRadialPanelSignal.Add(this, &PanelController::ChangeVisibleRadialPanel);

    // These panels are made from templates under this node, while the ones above are parts of the
    // controller.
    cropWarePanelView = Templates::Create<CropWarePanelView>("Prefabs/Panels/CropWarePanelView", node);
    warePanelView = Templates::Create<WarePanelView>("Prefabs/Panels/WarePanelView", node);
    wareSocialPanelView = Templates::Create<WarePanelView>("Prefabs/Panels/WareSocialPanelView", node);
    neighbourPanelView = Templates::Create<NeighbourPanelView>("Prefabs/Panels/NeighbourPanelView", node);
    neighbourPanelView->Init();
    neighbourPanelView->closeSignal.Add(this, &PanelController::CloseAllActivePanel);
    panelModel->openNeighboursSignal.Add(this, &PanelController::ChangeVisibleNeighbourPanel);
    topPanel->AddVisitPanel(panelModel);

    // These signals carry a bool: true opens the panel and false closes it.
    panelModel->openEditModePanelSignal.Add(this, &PanelController::ChangeVisibleEditingPanel);
    panelModel->openMoveModePanelSignal.Add(this, &PanelController::OnOpenMovePanel);
    panelModel->openWarePanelSignal.Add(this, &PanelController::OnOpenWarePanel);
    panelModel->openWareSocialPanelSignal.Add(this, &PanelController::OnOpenWareSocialPanel);
    panelModel->openCropWarePanelSignal.Add(this, &PanelController::ChangeVisibleCropWarePanel);
    panelModel->openBuildPanelSignal.Add(this, &PanelController::OnOpenBuildPanel);
    panelModel->closeAllActivePanelSignal.Add(this, &PanelController::CloseAllActivePanel);
    panelModel->showDefaultPanelSignal.Add(this, &PanelController::ShowDefaultPanel);
    panelModel->hidePanelSignal.Add(this, &PanelController::ClosePanel);
    panelModel->leftPanelModel->showArrowOnOrderButtonSignal.Add(this, &PanelController::ShowOrders);
    panelModel->neighboursChangeSignal.Add(leftPanelView.get(), &LeftPanelView::SetFollowers);
    // The handler must have been given to the left panel's model before Init; one that comes later
    // isn't connected here.
    if (QuickAccessHandler* tasks = panelModel->leftPanelModel->quickAccessHandler)
        panelModel->leftPanelModel->ShowQuickAccessWindowSignal.Add(tasks, &QuickAccessHandler::ShowQuickAccessWindow);
}

void PanelController::OnTakeSurveyClick() {
    if (userData->login()->isFacebookLinked()) Device::OpenUrl(Library::Instance().config->surveyUrl);
    else uiModel->ShowInfoWindow(New<SurveyNotSignedInWindowData>("ui_survey_message_not_signed_in", userData));
}

// The top panel's small buttons continue the strip of the right one, however far that is open.
void PanelController::OnLateFrame() {
    SceneObject* features = topPanel->features;
    // Moves left by just the width that shows: at 120 the x becomes -120, and the height stays the
    // same.
    features->SetAnchoredPosition({-rightPanelView->fastAccessDropDown->shownWidth(), features->anchoredPosition().y});
    // givesWay remembers the last pass, so GiveWay runs once more after everything has closed and
    // brings the faded parts back.
    if (activePanel || radialMenuPanelView->visible() || givesWay) GiveWay();
}

// A feature's panel may reach up between the columns of buttons, and an object's menu to the water's purse or below the
// cards with news. What would lie over each other in part stays away meanwhile.
void PanelController::GiveWay() {
    givesWay = activePanel || radialMenuPanelView->visible();
    std::vector<Rect> taken;
    // Each item of the menu counts by itself, so a button that shows between two items can stay.
    if (radialMenuPanelView->visible())
        for (auto& item : radialMenuPanelView->loader->GetItems()) taken.push_back(item->node->worldRect());
    if (BasePanel* panel = activePanel) {
        taken.push_back(panel->node->worldRect());
        // The active children are measured too, because they may reach beyond the panel's own
        // rectangle.
        for (auto& part : panel->node->children()) {
            if (part->activeSelf()) taken.push_back(part->worldRect());
        }
    }
    std::vector<SceneObject*> parts{topPanel->waterResourceBar->node, topPanel->petPanel->node};
    for (BasePanel* column : {static_cast<BasePanel*>(leftMiddleHudPanel), static_cast<BasePanel*>(rightPanelView)}) {
        for (auto* button : column->node->GetAllBelow<HudRoundButton>()) parts.push_back(button->node);
    }
    // Both sides of the common area must be above zero, so rectangles that only touch don't count:
    // one from 0 to 100 and another from 100 to 150 share a width of 0. A part that is switched
    // off is never covered.
    auto isCovered = [&](const Ref<SceneObject>& part) {
        return part->activeSelf() && std::ranges::any_of(taken, [place = part->worldRect()](const Rect& other) {
                   const Rect common = other.Intersected(place);
                   return common.width > 0 && common.height > 0;
               });
    };
    // The part is made transparent and lets touches through, but it stays active. Switching it off
    // would make isCovered answer false in the next frame, and the part would flicker.
    auto showUnless = [](SceneObject* part, bool covered) {
        auto* group = part->Need<FadeGroup>();
        group->SetAlpha(covered ? 0 : 1);
        group->blocksRays = !covered;
    };
    for (SceneObject* part : parts) showUnless(part, isCovered(part));
    if (!notificationController) return;
    SceneObject* cards = notificationController->notificationContainer;  // each fades in and out by itself
    // One covered card hides the whole container, as the alpha of a single card belongs to its own
    // animation. Under an active panel the cards stay, so only the radial menu sends them away.
    showUnless(cards, !activePanel && std::ranges::any_of(cards->children(), isCovered));
}

// Somebody is led to his orders, wherever they are.
void PanelController::ShowOrders(const std::string& tabName) {
    auto orders = New<QuickOrderAccessWindowModel>(QuickOrderAccessWindowModel::CreateCategories(locations));
    orders->preferenceTabName = tabName;
    // Checked before any window is closed, so that a player without orders keeps what is open.
    if (orders->GetCategories().empty()) return;
    uiModel->CloseAllWindows();
    uiModel->ShowWindow(orders);
}

void PanelController::ShowPlaceName() {
    // During a visit the host's name goes before the name of the place; without an active location
    // the title is empty.
    if (NeighbourModel* host = userData->visitHandler()->target())
        return topPanel->SetPlaceName(Translate("ui_visit_place", {{"name", host->user->name()}}));
    UserLocationModel* place = locations->activeUserLocation;
    topPanel->SetPlaceName(place ? place->name() : "");
}

void PanelController::ShowTextOnDecreasingResources(const std::string& text, Vec2 point) {
    uiModel->ShowErrorNotification(text, point, false);
}

void PanelController::ShowDefaultPanel() {
    // Does nothing while a feature's panel is active or a window has switched the panels off, so
    // the closing methods can call it freely.
    if (activePanel || ignoreCloseAllActivePanelSignal) return;
    for (BasePanel* panel : {static_cast<BasePanel*>(leftPanelView), static_cast<BasePanel*>(leftMiddleHudPanel),
                             static_cast<BasePanel*>(topPanel), static_cast<BasePanel*>(rightBottomPanel),
                             static_cast<BasePanel*>(rightPanelView)})
        panel->Show(false);
}

void PanelController::ClosePanel(const std::string& name) {
    // A name may stand for two panels: "settings" hides both columns of buttons and "ware" both
    // ware panels. Panels in this table are only hidden, and activePanel is left as it is.
    const std::pair<const char*, BasePanel*> panels[] = {{"top", topPanel.get()},
                                                         {"left", leftPanelView.get()},
                                                         {"right", rightBottomPanel.get()},
                                                         {"settings", rightPanelView.get()},
                                                         {"settings", leftMiddleHudPanel.get()},
                                                         {"ware", warePanelView.get()},
                                                         {"ware", wareSocialPanelView.get()}};
    for (auto& [panelName, panel] : panels)
        if (name == panelName) panel->Hide(false);
    // These go through their own methods, which also clear activePanel where it applies and let
    // the default panels return.
    if (name == "edit_mode") ChangeVisibleEditingPanel(false);
    if (name == "crop") ChangeVisibleCropWarePanel(false);
    if (name == "generator") ChangeVisibleRadialPanel(false);
    if (name == "neighbours") ChangeVisibleNeighbourPanel(false);
}

void PanelController::ChangeVisible(BasePanel* panel, bool visible, std::initializer_list<const char*> giveWay) {
    if (visible) {
        // Set before the others close, so that a call of ShowDefaultPanel on the way can't bring
        // the default panels back.
        activePanel = panel;
        for (const char* name : giveWay) ClosePanel(name);
        return panel->Show(false);
    }
    // Closing a panel that isn't the active one leaves activePanel alone, and ShowDefaultPanel
    // then returns at once. With the ware panel open, a request to close the edit panel therefore
    // doesn't bring up the default panels.
    if (activePanel == panel) activePanel = nullptr;
    ShowDefaultPanel();
    panel->Hide(false);
}

void PanelController::ChangeVisibleEditingPanel(bool visible) {
    ChangeVisible(editPanelView, visible, {"top", "settings", "right", "left"});
}
void PanelController::OnOpenMovePanel(bool visible) {
    // The ware panel is in this list because placing can start from it; the move panel is already
    // the active one when it hides.
    ChangeVisible(movePanelView, visible, {"ware", "top", "settings", "right", "left"});
}
void PanelController::OnOpenWarePanel(bool visible) {
    if (beingDestroyed()) return;  // the game ends, and a window that went with it was to open the menu again
    // The model is set before the panel shows; closing needs none.
    if (visible) warePanelView->SetModel(panelModel->warePanelModel);
    ChangeVisible(warePanelView, visible, {"top", "settings", "right", "left"});
}
void PanelController::OnOpenWareSocialPanel(bool visible) {
    if (visible) wareSocialPanelView->SetModel(panelModel->wareSocialPanelModel);
    ChangeVisible(wareSocialPanelView, visible, {"top", "settings", "right", "left"});
}
void PanelController::ChangeVisibleCropWarePanel(bool visible) {
    // A window only prevents opening; a request to close always goes through.
    if (visible && uiModel->HasAnyWindow()) return;
    if (visible) cropWarePanelView->SetModel(As<CropWarePanelModel>(panelModel->cropWarePanelModel));
    ChangeVisible(cropWarePanelView, visible, {"right", "left"});  // the player's coins stay in view
}
void PanelController::ChangeVisibleNeighbourPanel(bool visible) {
    if (visible) {
        uiModel->HideHintView();  // it would cover the friends
        neighbourPanelView->SetModel(panelModel->neighbourPanelModel);
    }
    ChangeVisible(neighbourPanelView, visible, {"right", "left"});
}
void PanelController::ChangeVisibleRadialPanel(bool visible) {
    // The menu is never the activePanel, so closing it needs no call for the default panels.
    if (!visible) return radialMenuPanelView->Hide();
    // The exchange returns the old value, so Init runs at the first opening only, with the input
    // handler that exists by then.
    if (!std::exchange(radialMenuReady, true))
        radialMenuPanelView->Init(userData->cursorModesController()->inputStateHandler());
    radialMenuPanelView->SetModel(As<RadialPanelModel>(panelModel->radialPanelModel));
    radialMenuPanelView->Show();
    Tween::DelayedCall([this] { BringRadialMenuIntoView(); }, 0.2f)->SetTarget(this);
}

// Once it is open: the camera moves by as much as the menu sticks out, and a little more.
void PanelController::BringRadialMenuIntoView() {
    static constexpr float RADIAL_MENU_OFFSET = 200;
    auto* input = userData->cursorModesController()->inputStateHandler();
    // The call comes 0.2 seconds after the opening, and the menu may have been closed in the
    // meantime.
    if (!radialMenuPanelView->visible() || !input) return;
    const Vec2 out = radialMenuPanelView->sticksOut();
    const float scale = CameraController::GetInversedOrthographicScale();
    // The extra 200 goes the same way as the overhang: at a scale of 2, 50 gives 500 and -50 gives
    // -500. Zero is handled apart, because copysign would turn it into a move of 200.
    auto way = [=](float by) { return by == 0 ? 0 : scale * (by + std::copysign(RADIAL_MENU_OFFSET, by)); };
    const Vec2 move{way(out.x), way(out.y)};
    if (move != Vec2())
        input->dependenceLinks->cameraController()->SetPosition(CameraController::position() + move, nullptr, true);
}
// The build panel doesn't become the activePanel; it only takes the top panel away, and closing it
// asks for the default ones.
void PanelController::OnOpenBuildPanel(bool visible) { visible ? ClosePanel("top") : ShowDefaultPanel(); }

void PanelController::CloseAllActivePanel() {
    if (ignoreCloseAllActivePanelSignal) return;
    // Asked before the calls below clear the state, so the sound plays only if something was open.
    if (activePanel || radialMenuPanelView->visible())
        PanelModelController::PlaySoundByModel(panelModel->editPanelModel, "close");
    // All are closed without asking which one is open. The default panels come back at the call
    // that belongs to activePanel; for the ware panel that is the fifth.
    OnOpenMovePanel(false);
    ChangeVisibleEditingPanel(false);
    ChangeVisibleCropWarePanel(false);
    ChangeVisibleRadialPanel(false);
    OnOpenWarePanel(false);
    OnOpenWareSocialPanel(false);
    ChangeVisibleNeighbourPanel(false);
    rightPanelView->HideFastAccessDropDown();
}

void PanelController::CloseAndDisablePanels() {
    // Only the first layer does the work: with two windows the count goes to 1 and then 2, and the
    // second call returns here. Each call needs its ShowAndEnablePanels, or the panels stay
    // switched off.
    if (openLayers++ > 0) return;
    if (notificationController) notificationController->StandBesideWindow(true);
    // Set before the closing, because closing the crop or neighbour panel calls ShowDefaultPanel,
    // which would show the default panels again under the window.
    ignoreCloseAllActivePanelSignal = true;
    for (const char* name : {"crop", "settings", "top", "right", "left", "ware", "neighbours"}) ClosePanel(name);
    // ClosePanel hides the ware panels without clearing this, and a leftover value would keep the
    // default panels away later.
    activePanel = nullptr;
}

void PanelController::ShowAndEnablePanels() {
    // Coming down from 2 to 1 a window is still open, so only the step to 0 restores anything.
    if (--openLayers > 0) return;
    if (notificationController) notificationController->StandBesideWindow(false);
    // Has to be cleared before ShowDefaultPanel, which returns at once while it is set.
    ignoreCloseAllActivePanelSignal = false;
    auto* modes = userData->cursorModesController();
    if (modes && modes->mode() == modes->fallbackMode)  // the window has ended an edit that began beneath it
        for (BasePanel* panel : {static_cast<BasePanel*>(editPanelView), static_cast<BasePanel*>(movePanelView)})
            if (panel->visible()) panel->Hide(false);
    ShowDefaultPanel();
    // With the friends' panel active, ShowDefaultPanel has done nothing. The three shown here are
    // those that this panel leaves in view; the two lower ones stay away, as in
    // ChangeVisibleNeighbourPanel.
    if (activePanel != neighbourPanelView) return;
    for (BasePanel* panel : {static_cast<BasePanel*>(leftMiddleHudPanel), static_cast<BasePanel*>(topPanel),
                             static_cast<BasePanel*>(rightPanelView)})  // the friends have come beneath the window
        panel->Show(false);
}

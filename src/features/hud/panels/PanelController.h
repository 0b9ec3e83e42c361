#pragma once
#include "ui/UIComponent.h"
#include "ui/windows/WindowLayers.h"

class BasePanel;
class CropWarePanelView;
class EditPanelView;
class LeftMiddleHUDPanel;
class LeftPanelView;
class LocationsHandler;
class MovePanelView;
class NeighbourPanelView;
class NotificationController;
class PanelModelController;
class RadialMenuView;
class RightBottomPanelView;
class RightPanelView;
class TopPanelView;
class UserInterfaceModel;
class WarePanelView;

// The head-up display: its panels, which make room for a feature's panel and for windows.
class PanelController : public UIComponent, public IPanelController {
public:
    using UIComponent::Init;
    void Init(IUserData* value, LocationsHandler* ownLocations, NotificationController* notifications);
    void OnLateFrame() override;
    void ShowDefaultPanel();                   // unless a feature's panel is open
    void ClosePanel(const std::string& name);  // others than these hide nothing
    void CloseAllActivePanel();                // every feature's panel
    void CloseAndDisablePanels() override;
    void ShowAndEnablePanels() override;

    Ref<TopPanelView> topPanel;
    Ref<LeftPanelView> leftPanelView;
    Ref<LeftMiddleHUDPanel> leftMiddleHudPanel;
    Ref<RightPanelView> rightPanelView;
    Ref<RightBottomPanelView> rightBottomPanel;
    Ref<EditPanelView> editPanelView;
    Ref<MovePanelView> movePanelView;
    Ref<WarePanelView> warePanelView, wareSocialPanelView;
    Ref<CropWarePanelView> cropWarePanelView;
    Ref<RadialMenuView> radialMenuPanelView;
    Ref<NeighbourPanelView> neighbourPanelView;
    Weak<BasePanel> activePanel;                   // a feature's, in place of the display's own
    bool ignoreCloseAllActivePanelSignal = false;  // a window has taken the display away
    Ref<NotificationController> notificationController;
    int openLayers = 0;  // windows, and dialogs over them

private:
    void ChangeVisible(BasePanel* panel, bool visible, std::initializer_list<const char*> giveWay);
    void ChangeVisibleEditingPanel(bool visible);
    void ChangeVisibleCropWarePanel(bool visible);
    void ChangeVisibleRadialPanel(bool visible);
    void ChangeVisibleNeighbourPanel(bool visible);
    void BringRadialMenuIntoView();
    void OnOpenMovePanel(bool visible);
    void OnOpenWarePanel(bool visible);
    void OnOpenWareSocialPanel(bool visible);
    void OnOpenBuildPanel(bool visible);
    void ShowTextOnDecreasingResources(const std::string& text, Vec2 point);
    void OnTakeSurveyClick();
    void ShowPlaceName();
    void GiveWay();
    void ShowOrders(const std::string& tabName);

    bool givesWay = false;
    bool radialMenuReady = false;  // the map's input comes after the display
    IUserData* userData = nullptr;
    LocationsHandler* locations = nullptr;  // the player's own, also during a visit
    Ref<UserInterfaceModel> uiModel;
    Ref<PanelModelController> panelModel;
    VIEW(PanelController)
};

#pragma once
#include "ui/UIComponent.h"
#include "ui/WindowLayers.h"

class BasePanel;
class CropWarePanelView;
class EditPanelView;
class LeftPanelView;
class MovePanelView;
class PanelModelBase;
class PanelModelController;
class RightBottomPanelView;
class TopPanelView;
class UserData;
class UserInterfaceModel;
class WarePanelView;

// The head-up display: its panels, which make room for a feature's panel and for windows.
class PanelController : public UIComponent, public IPanelController {
public:
    using UIComponent::Init;
    void Init(UserData* value);
    void ShowDefaultPanel();                        // unless a feature's panel is open
    void ClosePanel(const std::string& name);       // "top", "left", "right"; others hide nothing
    void CloseAllActivePanel();                     // every feature's panel
    void CloseAndDisablePanels() override;
    void ShowAndEnablePanels() override;

    Ref<TopPanelView> topPanel;
    Ref<LeftPanelView> leftPanelView;
    Ref<RightBottomPanelView> rightBottomPanel;
    Ref<EditPanelView> editPanelView;
    Ref<MovePanelView> movePanelView;
    Ref<WarePanelView> warePanelView;
    Ref<CropWarePanelView> cropWarePanelView;
    Weak<BasePanel> activePanel;                    // a feature's, in place of the display's own
    bool ignoreCloseAllActivePanelSignal = false;   // a window has taken the display away

private:
    void ChangeVisible(BasePanel* panel, bool visible);
    void ShowFeaturePanel(PanelModelBase* model);
    void ChangeVisibleEditingPanel(bool visible);
    void OnOpenMovePanel(bool visible);
    void ShowTextOnDecreasingResources(const std::string& text, Vec2 point);
    void ShowPlaceName();
    void AnswerMeanwhile(Signal<>& request);

    UserData* userData = nullptr;
    Ref<UserInterfaceModel> uiModel;
    Ref<PanelModelController> panelModel;
    VIEW(PanelController)
};

#pragma once
#include "ui/UIComponent.h"
#include "world/view/LocationViewController.h"

class ArrowPointer;
class CursorViewController;
class DialogController;
class LocationPopupController;
class MapPointFollower;
class NotificationController;
class ObjectHintController;
class PanelController;
class PreloaderViewController;
class SystemAlertViewController;
class UserData;
class UserInterfaceModel;
class WindowController;

// The arrow over the map.
class PointerArrowController : public Object, public IPointerArrow {
public:
    explicit PointerArrowController(UIContainer* layer);
    void ShowPointerArrow(float isoX, float isoY) override;
    void HidePointerArrow() override;

    Ref<ArrowPointer> arrow;

private:
    Ref<MapPointFollower> place;
};

// The root of the interface: its layers, and the controllers that turn the interface's model into views.
class InterfaceView : public Component {
public:
    static InterfaceView* Create();  // with its canvas and layers

    void SetModel(UserData* data);  // from now on there are a loading screen and alerts
    void Init();                    // and from now on everything else
    void ChangeVisible();

    // From the back. Object hints lie in the root layer: above notices and the showing hand, which go on meanwhile.
    Ref<UIContainer> uiLayer, systemNotificationLayer, rootLayer, mouseLayer, textNotificationLayer, preloaderLayer,
        systemAlertLayer;
    Ref<PreloaderViewController> preloaderController;
    Ref<SystemAlertViewController> systemAlertViewController;
    Ref<PointerArrowController> pointerArrowController;
    Ref<CursorViewController> cursorController;
    Ref<NotificationController> notificationController;
    Ref<ObjectHintController> hintController;
    Ref<PanelController> panelController;
    Ref<WindowController> windowController;
    Ref<DialogController> dialogController;
    Ref<LocationPopupController> locationPopupController;
    bool initialized = false;

private:
    Ref<UserData> userData;
    Ref<UserInterfaceModel> model;
    VIEW(InterfaceView)
};

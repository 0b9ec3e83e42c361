#pragma once
#include "engine/Engine.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/SystemAlerts.h"
#include "ui/windows/WindowLayers.h"

class NotificationController;
class PreloaderModel;

// The interface without a game behind it: windows open through `ui` as features open them, and are pressed by their
// texts.
//     WindowStage stage({1280, 720});
//     stage.ui->ShowWindow(New<GiftWindowModel>(gift));
//     stage.Tap("Open");
//     stage.Picture("gift");       // build/windows/gift-1280.png
class WindowStage {
public:
    explicit WindowStage(Vec2 screen = {1280, 720}, bool drawn = false);  // `drawn`: for pictures
    ~WindowStage();

    void Frames(float seconds);
    bool Tap(const std::string& textOrName);  // false: there is no such thing
    void TapAt(Vec2 pixels);
    bool See(const std::string& textOrName);
    BaseWindow* Top();  // the window in front, or none
    void Picture(const std::string& name);
    // of what is in front: on the screen, nothing over another, large enough to press
    void ExpectTidy();

    Ref<WindowObjectService> queues;
    Ref<PreloaderModel> preloader;
    Ref<NotificationService> notifications;
    Ref<SystemAlertController> alerts;
    Ref<UserInterfaceModel> ui;
    Ref<WindowController> windows;
    Ref<DialogController> dialogs;
    Ref<SystemAlertViewController> alertLayer;
    Ref<NotificationController> cards;
    SceneObject* canvas = nullptr;

private:
    UIContainer* Layer(const char* name);
    int _alive;
};

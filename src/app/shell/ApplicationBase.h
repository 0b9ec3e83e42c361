#pragma once
#include "engine/scene/Scene.h"

class InterfaceView;
class LocationInput;
class LocationViewController;
class UserData;

// Joins the hub to the two big views of the game: the interface and the location.
class PresentationLayer : public Component {
public:
    void Init(UserData* data);
    bool InitLayer();  // false: the loading screen says why

    Ref<InterfaceView> interfaceView;
    Ref<LocationViewController> locationController;
    Ref<LocationInput> locationInput;

private:
    void OnLocationChanged();
    void OnDrawError(const std::string& message);
    bool Try(const struct PreloaderPhase& phase, const char* message, const std::function<void()>& step);
    Ref<UserData> userData;
    VIEW(PresentationLayer)
};

// The root of the scene: turns the engine's start into the game's.
class ApplicationBase : public Component {
public:
    static UserData* GetUserData() { return _userData; }
    static void Reload();
    static void Exit();
    static void BuildScene();  // for Engine::SetScene

    void Construct(Ref<UserData> userData);
    void OnFirstFrame() override;
    void OnFocus(bool hasFocus) override;
    void OnDestroy() override;

    Ref<PresentationLayer> presentationLayer;

private:
    void Init();
    Task<> Run();
    static void BeforeApplicationReload();
    static Ref<UserData> _userData;
    VIEW(ApplicationBase)
};

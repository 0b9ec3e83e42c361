#pragma once
#include <string>
#include <vector>
#include "engine/core/Signal.h"
#include "engine/core/Task.h"

class ISupportService;

// What the loading screen says, and how far it has come.
struct PreloaderPhase {
    std::string alias;
    int percentage = 0;
};

// Phases are told apart by their place in memory.
struct PreloaderPhases {
    using Phase = const PreloaderPhase;
    static Phase PRELOADER_CONNECTING, PRELOADER_AUTHENTICATION, PRELOADER_LANGUAGE, PRELOADER_LIBRARY,
        PRELOADER_COMMON_ASSETS, PRELOADER_COMMON_ASSETS_ERROR, PRELOADER_PARTICLE_ASSETS_ERROR,
        PRELOADER_ENTRY_LOCATION_ASSETS, PRELOADER_CHANGE_LOCATION_ASSETS, PRELOADER_CHANGE_LOCATION_ASSETS_IO,
        PRELOADER_INITIALIZING, PRELOADER_DISCONNECT, PRELOADER_LANGUAGE_IO, PRELOADER_LIBRARY_ERROR, SOCKET_CLOSE,
        PRELOADER_VISITING, SOCKET_ERROR, DRAW_LOCATION_ERROR, CONTROLLER_ERROR, INTERFACE_ERROR, VISIT_ERROR,
        VISIT_UNABLE, ACCEPT_POLICY_ERROR, PRELOADER_MODELS_ERROR;
    static const std::vector<Phase*> PRELOADER_ACTIVE_PHASES;  // in their order; errors and visits stand outside it
};

// The loading screen's model: start-up, changes of the location and visits drive it, its view listens.
class PreloaderModel : public Object {
public:
    using Phase = const PreloaderPhase;
    static constexpr int CHANGE_PHASE_TIMEOUT = 10000;

    PreloaderModel(const std::string& language, ISupportService* supportService);
    void Show();
    void HidePreloader();
    Task<bool> HideWhenWhole();  // as soon as the first view's pictures are there; false: it was shown again
    bool visible() const { return _visible; }
    void SetState(Phase* phase, const std::string& message = "", bool isError = false);
    void MoveToNextState(Phase& phase);  // one further than what is shown; from 90 percent on only to the last
    void SetProgress(float percentage);
    void ShowDownload(int percentage);  // fills the way to the next phase
    float GetProgress() const { return progress; }
    void ShowUserId(const std::string& id) { showUserIdSignal.Invoke(id); }
    void HideProgress() { hideProgressSignal.Invoke(); }
    Task<bool> RequestStartInput();  // until the player presses the play button
    void OnStartInput() { RequestStartInputTcs.Set(true); }
    void OnOpenSupport();

    Signal<> showPreloaderSignal, OnHidePreloaderSignal, hideProgressSignal;
    Signal<float> changePreloadProgress;
    Signal<const std::string&, bool> changeTextSignal;  // true: an error
    Signal<const std::string&> showUserIdSignal;
    Signal<> OnRequestStartInputSignal;

private:
    Phase* GetNextState() const;
    void SetForceStateChangeTimeout();
    void ClearForceStateChangeTimeout();
    void ForceStateChange();

    Completion<bool> RequestStartInputTcs;
    Ref<ISupportService> _supportService;
    Phase* currentState = nullptr;
    bool _visible = false;
    int _shown = 0;  // how often
    float progress = 0;
    std::optional<uint32_t> timeout;
    int fakeStatesCount = 0;  // steps taken without a request, so that the bar keeps moving
};

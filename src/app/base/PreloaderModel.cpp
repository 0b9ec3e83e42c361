/*
 * Moves the loading screen through its phases and tells the view by signals what to write and how
 * far to fill the bar. Requests from outside arrive in SetState or MoveToNextState, and both end
 * in SetState, which also stops the waiting timer. MoveToNextState then starts a new timer, and
 * ForceStateChange takes a step by itself if no request comes in time. currentState is the shared
 * position from which the next step and the download's share of the bar are worked out.
 */
#include "app/base/PreloaderModel.h"
#include "app/base/ISupportService.h"
#include "data/assets/UIAssets.h"
#include "engine/core/Time.h"
#include "foundation/LanguageUtil.h"
#include "foundation/Ticker.h"

// The numbers decide more than the bar: MoveToNextState and ForceStateChange compare them with
// their limits. A phase without a number has 0, so showing it empties the bar.
PreloaderPhases::Phase PreloaderPhases::PRELOADER_CONNECTING{"preloader_connecting", 15},
    PreloaderPhases::PRELOADER_AUTHENTICATION{"preloader_authentication", 30},
    PreloaderPhases::PRELOADER_LANGUAGE{"preloader_language", 45},
    PreloaderPhases::PRELOADER_LIBRARY{"preloader_library", 60},
    PreloaderPhases::PRELOADER_COMMON_ASSETS{"preloader_common_assets", 75},
    PreloaderPhases::PRELOADER_COMMON_ASSETS_ERROR{"preloader_common_assets_io"},
    PreloaderPhases::PRELOADER_PARTICLE_ASSETS_ERROR{"preloader_particle_assets_io"},
    PreloaderPhases::PRELOADER_ENTRY_LOCATION_ASSETS{"preloader_location_assets", 90},
    PreloaderPhases::PRELOADER_CHANGE_LOCATION_ASSETS{"preloader_location_assets"},
    PreloaderPhases::PRELOADER_CHANGE_LOCATION_ASSETS_IO{"preloader_location_assets_io"},
    PreloaderPhases::PRELOADER_INITIALIZING{"preloader_initializing", 100},
    PreloaderPhases::PRELOADER_DISCONNECT{"preloader_disconnect"},
    PreloaderPhases::PRELOADER_LANGUAGE_IO{"preloader_language_io"},
    PreloaderPhases::PRELOADER_LIBRARY_ERROR{"preloader_library_error"}, PreloaderPhases::SOCKET_CLOSE{"socket_close"},
    PreloaderPhases::PRELOADER_VISITING{"preloader_visiting", 99}, PreloaderPhases::SOCKET_ERROR{"socket_error"},
    PreloaderPhases::DRAW_LOCATION_ERROR{"draw_location_error"}, PreloaderPhases::CONTROLLER_ERROR{"controller_error"},
    PreloaderPhases::INTERFACE_ERROR{"interface_error"}, PreloaderPhases::VISIT_ERROR{"preloader_visit_error"},
    PreloaderPhases::VISIT_UNABLE{"preloader_visit_unable"},
    PreloaderPhases::ACCEPT_POLICY_ERROR{"preloader_accept_policy_error"},
    PreloaderPhases::PRELOADER_MODELS_ERROR{"preloader_models_error"};

// The search in GetNextState compares addresses, so an equal copy of a phase isn't found. The last
// entry has to be at 100, where the timer stops.
const std::vector<PreloaderPhases::Phase*> PreloaderPhases::PRELOADER_ACTIVE_PHASES{
    &PRELOADER_CONNECTING,    &PRELOADER_AUTHENTICATION,        &PRELOADER_LANGUAGE,    &PRELOADER_LIBRARY,
    &PRELOADER_COMMON_ASSETS, &PRELOADER_ENTRY_LOCATION_ASSETS, &PRELOADER_INITIALIZING};

PreloaderModel::PreloaderModel(const std::string& language, ISupportService* supportService)
    : _supportService(supportService) {
    PreloaderTranslator::Init(language);
}

void PreloaderModel::Show() {
    _visible = true;
    ++_shown;
    showPreloaderSignal.Invoke();
}
void PreloaderModel::HidePreloader() {
    _visible = false;
    OnHidePreloaderSignal.Invoke();
}

// What shows up asks for its pictures in its first frames. One that doesn't come holds up nobody for long.
Task<bool> PreloaderModel::HideWhenWhole() {
    // Remembers which showing this wait belongs to; visible() alone couldn't tell a new Show from
    // the old one.
    const int shown = _shown;
    const double latest = Time::realTime + 1;
    // Two frames pass in any case, as loading may not have begun before them. After that the wait
    // lasts while pictures load, but about a second at most.
    for (int frame = 0; frame < 2 || (UIAssets::isLoading() && Time::realTime < latest); ++frame) co_await NextFrame();
    // Someone called Show during the wait, so the screen now belongs to them and must stay.
    if (shown != _shown) co_return false;
    HidePreloader();
    co_return true;
}

void PreloaderModel::SetState(Phase* phase, const std::string& message, bool isError) {
    if (phase) currentState = phase;
    // An old timer must not push the bar on from the phase just set. MoveToNextState starts its
    // own only after this call.
    ClearForceStateChangeTimeout();
    std::string text = phase && !phase->alias.empty() ? PreloaderTranslator::Translate(phase->alias) : "";
    if (!message.empty()) text += " " + message;
    // Without a phase currentState stays, but the bar goes to 0.
    SetProgress(phase ? static_cast<float>(phase->percentage) : 0);
    changeTextSignal.Invoke(text, isError);
}

void PreloaderModel::SetProgress(float percentage) {
    // Rounds to whole percents and keeps the range: 66.4 becomes 66 and 120 becomes 100.
    progress = std::clamp(std::nearbyint(percentage), 0.f, 100.f);
    changePreloadProgress.Invoke(progress);
}

void PreloaderModel::ShowDownload(int percentage) {
    const int from = currentState ? currentState->percentage : 0, next = GetNextState()->percentage;
    // At 60 the next phase is 75, so the way is 15 and a download at 40 percent shows 66. From 0,
    // or with no higher phase next, the way runs up to 100.
    const int way = (next > from && from > 0 ? next : 100) - from;
    SetProgress(static_cast<float>(from) + static_cast<float>(way * percentage) / 100);
}

PreloaderModel::Phase* PreloaderModel::GetNextState() const {
    auto& phases = PreloaderPhases::PRELOADER_ACTIVE_PHASES;
    auto place = std::ranges::find(phases, currentState);
    // No state yet, or one outside the list such as an error, leads to the first phase.
    if (place == phases.end()) return phases.front();
    return place + 1 == phases.end() ? currentState : place[1];
}

void PreloaderModel::MoveToNextState(Phase& phase) {
    // The phase asked for matters only here; otherwise the step goes from the current one. At 30
    // the bar moves to 45, whichever phase was passed.
    if (currentState && currentState->percentage >= 90 && &phase != PreloaderPhases::PRELOADER_ACTIVE_PHASES.back())
        return;
    SetState(GetNextState());
    SetForceStateChangeTimeout();
}

void PreloaderModel::SetForceStateChangeTimeout() {
    // Both callers have just set a state, so currentState isn't null. At 100 there is nothing left
    // to step to.
    if (currentState->percentage != 100)
        timeout = Ticker::SetTimeout(this, [this] { ForceStateChange(); }, CHANGE_PHASE_TIMEOUT);
}

void PreloaderModel::ClearForceStateChangeTimeout() {
    if (timeout) Ticker::ClearTimeout(*timeout);
    // Forgetting the id makes a second call harmless.
    timeout.reset();
}

void PreloaderModel::ForceStateChange() {
    // The count isn't set back, so a model takes two such steps at most: from 15 to 30 to 45, then
    // it waits for a request. From 90 on none is taken.
    if (fakeStatesCount >= 2 || currentState->percentage > 89) return;
    ++fakeStatesCount;
    SetState(GetNextState());
    SetForceStateChangeTimeout();
}

Task<bool> PreloaderModel::RequestStartInput() {
    OnRequestStartInputSignal.Invoke();
    // The task ends when OnStartInput sets the completion.
    return RequestStartInputTcs.task();
}

void PreloaderModel::OnOpenSupport() {
    // The service may be null; then the request does nothing.
    if (_supportService) _supportService->OpenSupport();
}

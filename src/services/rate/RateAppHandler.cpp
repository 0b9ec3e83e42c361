/*
 * Decides on a level change whether to show the rating window and handles the player's answer.
 * Accepting starts the store's review flow and reports a good rate to the server; declining only
 * reports the close. The server's reply sets IsAppRated on the player, which stops later prompts.
 * Init has to bring the player before the other calls, as they use it untested.
 */
#include "services/rate/RateAppHandler.h"
#include <fmt/core.h>
#include "data/economy/Levels.h"
#include "features/social/PlayerModel.h"
#include "foundation/DeviceUtils.h"
#include "foundation/Logger.h"
#include "net/Api.h"
#include "services/rate/RateAppWindow.h"
#include "ui/windows/WindowQueues.h"

struct RateAppApiResponse {
    int app_rated = 0;
};
RECORD(RateAppApiResponse, app_rated)

RateAppHandler::RateAppHandler(WindowObjectService* windowObjectService) : _windowObjectService(windowObjectService) {}
// Defined here, where PlayerModel is complete; the header only declares it.
RateAppHandler::~RateAppHandler() = default;

void RateAppHandler::Init(PlayerModel* player) { _player = player; }

void RateAppHandler::OnLevelChanged(const LevelData* levelData) {
    if (!levelData) return;
    auto text = [](bool flag) { return flag ? "True" : "False"; };
    Logger::LogInfo(fmt::format("[rate app] on level changed. Need to rate{0}, is rated: {1}",
                                text(levelData->ShowRateApp), text(_player->IsAppRated)));
    // Both conditions count: a marked level shows nothing once IsAppRated is true, and an unrated
    // game is asked about only at marked levels.
    if (levelData->ShowRateApp && !_player->IsAppRated)
        _windowObjectService->ShowWindow(New<RateAppWindowModel>(this), false, false);
}

// The two tasks run independently, so the good rate is reported even when the review card fails or
// is unavailable.
void RateAppHandler::ShowRateApp() {
    RequestReviewFlow().Forget();
    SendAPIRequest(GoodRate).Forget();
}

void RateAppHandler::CloseRateApp() { SendAPIRequest(CloseRate).Forget(); }

Task<> RateAppHandler::RequestReviewFlow() {
    // Opened at the first use and then kept. Without a store kit the base StoreReview steps in,
    // whose Request gives false, so the flow ends in the first log line.
    if (!_reviewManager) _reviewManager = StoreReview::Open();
    if (!_reviewManager) _reviewManager = New<StoreReview>();
    // Launch runs only after Request has succeeded.
    if (!co_await _reviewManager->Request()) Logger::LogError("[app rate] request review app error");
    else if (!co_await _reviewManager->Launch()) Logger::LogError("[app rate] launch flow review app error");
}

Task<> RateAppHandler::SendAPIRequest(std::string rate) {
    const VersionInfo& version = VersionInfo::Load();
    const Api::Params form{
        {"level", std::to_string(_player->level())},
        {"rate", rate},
        {"app_version",
         fmt::format("{0} ({1}", version.version, version.androidBundleVersionCode)},  // open, as the server knows it
        {"additional_data", GetAdditionalData()}};
    // A failure arrives either as an error in the reply or as an exception. Both are just logged
    // and leave IsAppRated as it was, so a later marked level can ask again.
    try {
        const auto reply = co_await Api::Post<RateAppApiResponse>("user/rate-app", form);
        if (reply.error) Logger::LogError("[rate app] server responded with error: " + reply.error->message);
        else _player->IsAppRated = reply.data.app_rated == 1;
    } catch (const std::exception& failure) {
        Logger::LogError(std::string("[rate app] send request error ") + failure.what());
    }
}

// Gives the extra data as JSON text, which travels as one ordinary form field.
std::string RateAppHandler::GetAdditionalData() {
    Value data;
    data["platform"] = Device::platformName();
    return data.ToJson();
}

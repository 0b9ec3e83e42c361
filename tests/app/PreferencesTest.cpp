/*
 * Checks how player settings are read, changed and kept. The first three tests feed JSON straight
 * into the preferences objects, without a server, and look at the getters, the save signal and the
 * raw data behind them. The last one runs the whole path against a local server: log in, connect,
 * authorise, hand the settings to the controller, change them, and do it all again with new
 * objects to see what came back. Engine, user data, reload hook and alias switch are shared by the
 * whole process, so the tests that touch them put them back.
 */
#include <gtest/gtest.h>
#include "app/base/DeveloperPreferences.h"
#include "app/base/IUserData.h"
#include "app/base/LocalSetting.h"
#include "app/base/Translator.h"
#include "engine/Engine.h"
#include "engine/core/Time.h"
#include "engine/records/Record.h"
#include "net/DataAccessLayer.h"
#include "net/ServerResponse.h"
#include "net/SocketConnectionFacade.h"
#include "net/UserRecords.h"
#include "net/commands/ProfileCommands.h"
#include "server/LocalServer.h"
#include "services/login/LoginData.h"
#include "services/login/LoginHandler.h"
#include "services/settings/LanguageOptions.h"
#include "services/settings/PreferencesController.h"
#include "tests/data/SmallLibrary.h"

namespace {
// Receives a signal by member pointer, so the number of saves can be read off count.
struct Counter : Object {
    void Count() { ++count; }
    int count = 0;
};
struct Hub : Object, IUserData {};
}  // namespace

TEST(PlayerPreferences, StartFromWhatTheServerKept) {
    // seen is a list of words put together from the getters, so one comparison covers the whole
    // object and a failure shows every value at once.
    struct Case {
        const char* settings;
        const char* seen;
    };
    // The third case holds values out of range: "best" falls back to high and 45 to 60, while a 7
    // or a 2 in a flag does not count as on. That is why confirm, which is on by default, is
    // missing there although hints, not mentioned in the JSON, stays.
    for (
        auto& c : std::vector<Case>{
            {"{}", "high 60 sound music 0 0.5 confirm hints"},
            {R"({"graphicQuality":"low","fps":30,"sound":false,"music":false,"soundVolume":1,"musicVolume":0,"confirmWindowRequired":0,"hintsRolleUpEnabled":0,"anonymousGifts":1})",
             "low 30 1 0 gifts"},
            {R"({"graphicQuality":"best","fps":45,"confirmWindowRequired":7,"anonymousGifts":2,"questNotificationEnabled":1})",
             "high 60 sound music 0 0.5 hints quests"}}) {
        auto preferences = New<PlayerPreferences>();
        preferences->InitSettings(FromJson<RawSettingsData>(c.settings));
        // The frame rate is read from the engine's global, because InitSettings has to apply it
        // and not just store it.
        std::string seen = preferences->graphicQuality() + " " + std::to_string(Time::targetFrameRate);
        if (preferences->soundEnabled()) seen += " sound";
        if (preferences->musicEnabled()) seen += " music";
        // The words 1 and 0.5 only mean "above zero" and don't show the exact volume.
        seen += (preferences->soundVolume() > 0 ? " 1" : " 0") +
                std::string(preferences->musicVolume() > 0 ? " 0.5" : " 0");
        if (preferences->confirmWindowRequired()) seen += " confirm";
        if (preferences->hintsRolleUpEnabled()) seen += " hints";
        if (preferences->anonymousGifts()) seen += " gifts";
        if (preferences->IsNotificationEnabled(NotificationSettingsName::QUEST)) seen += " quests";
        EXPECT_EQ(seen, c.seen);
    }
}

TEST(PlayerPreferences, SaveWhatHasToStay) {
    auto preferences = New<PlayerPreferences>();
    auto saves = New<Counter>();
    preferences->saveSettingsSignal.Add(saves.get(), &Counter::Count);
    // Of these five calls one may save: a tutorial already seen, a value that is no change, the
    // NoSave setter and the volume setter all have to stay silent.
    preferences->SaveViewedTutorial("shop");
    preferences->SaveViewedTutorial("shop");
    preferences->SetAnonymousGifts(false);
    preferences->SetMusicEnableNoSave(false);
    preferences->SetSoundVolume(1);
    EXPECT_EQ(saves->count, 1) << "only the new tutorial";
    // Three real changes, one save each, bring the count from 1 to 4.
    preferences->SetFrameRate("Low");
    preferences->SetNotificationEnabled(NotificationSettingsName::ORDER);
    preferences->SaveLastSeenSeason(7);
    EXPECT_EQ(saves->count, 4);
    const RawSettingsData& data = preferences->GetSettingsData();
    EXPECT_EQ(data.fps, 30);
    EXPECT_EQ(data.orderNotificationEnabled, 1);
    EXPECT_EQ(data.seenSeasons, std::vector<int>{7});
    // speedMode is optional, so this asks whether it was set at all, not whether it is 0.
    EXPECT_FALSE(data.speedMode) << "that is for developers";
}

TEST(DeveloperPreferences, ChangeTheSpeed) {
    auto preferences = New<DeveloperPreferences>();
    preferences->InitSettings(FromJson<RawSettingsData>(R"({"speedMode":7,"showAliases":1})"));
    EXPECT_TRUE(Translator::showAliases);
    // The stored 7 is no known mode and reads as NORMAL; three changes then give 1, 2 and 0, so
    // the round closes after the third.
    std::string modes = preferences->speedModeName();
    for (int i = 0; i < 3; ++i) {
        preferences->ChangeSpeedMode();
        modes += " " + std::to_string(*preferences->GetSettingsData().speedMode);
    }
    EXPECT_EQ(modes, "NORMAL (x1) 1 2 0");
    EXPECT_FALSE(preferences->analyticsEnabled());
    EXPECT_TRUE(DebugConsole::Run("collect-analytics"));
    EXPECT_TRUE(preferences->analyticsEnabled());
    EXPECT_FALSE(DebugConsole::Run("no-such-command"));
    // The switch is static and InitSettings turned it on, so later tests would otherwise see
    // aliases instead of texts.
    Translator::showAliases = false;
}

TEST(PreferencesController, KeepsTheSettingsOnTheServer) {
    Engine::Start(nullptr);
    // Steps the engine until the task is done, for at most 5000 rounds: about 83 seconds of engine
    // time, but only some 5 seconds or more of real time, which the sleep leaves to the server.
    auto wait = [](auto task) {
        for (int i = 0; i < 5000 && !task.done(); ++i) {
            Engine::Step(1 / 60.f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(task.done());
        return task.await_resume();
    };
    auto hub = New<Hub>();
    IUserData::current = hub;
    LoadSmallLibrary();
    LocalServer server(LoadWorld("tests/server/world"));
    server.Start();
    LocalSetting::server = server.address();
    LocalSetting::ApplyEnvironment(LocalSetting::GetDefaultEnvironment());
    auto before = LocalSetting::reload;
    int reloads = 0;
    // Takes the place of the real reload, so a change of language is only counted here.
    LocalSetting::reload = [&] { ++reloads; };
    // The first round finds the defaults and saves music off and a viewed tutorial. The second
    // builds everything anew, so what it finds can only come from the server.
    for (bool music : {true, false}) {
        auto channel = New<SocketConnectionFacade>(LocalSetting::link_websocket());
        auto layer = New<DataAccessLayer>(channel);
        auto login = New<LoginHandler>(layer);
        auto controller = New<PreferencesController>(channel, login);
        const LoginData data = wait(login->Login({true, false}));
        controller->SetLoginData(data);
        layer->InitSocketClient();
        wait(layer->Connect());
        auto session = New<AuthCommand>(data.token);
        layer->SendCommand(session);
        auto state = wait(session->result());
        // A player without a saved state or settings starts from an empty RawSettingsData, which
        // means the defaults.
        controller->SetSettings(state->user && state->user->settings ? *state->user->settings : RawSettingsData(),
                                nullptr, nullptr);
        EXPECT_EQ(controller->preferences->musicEnabled(), music);
        EXPECT_EQ(controller->preferences->IsdTutorialViewed("shop"), !music);
        controller->preferences->SaveViewedTutorial("shop");
        controller->preferences->SetMusicEnabled(false);
        EXPECT_EQ(wait(controller->ApplyGiftCode("SPRING")), "404") << "the server has no such code";
        server.Behave([](auto& conduct) { conduct.status = 200; });
        EXPECT_EQ(wait(controller->ApplyGiftCode("SPRING")), "500") << "an answer that can't be read";
        // Status 0 lets the server answer by itself again; the next round's login needs that.
        server.Behave([](auto& conduct) { conduct.status = 0; });

        ASSERT_FALSE(controller->languageOptionModels.empty());
        controller->SelectLanguage(data.language);
        EXPECT_EQ(reloads, 0);
        layer->Disconnect();
        // Choosing the language already in use must not reload, while another one must, even after
        // the disconnect. It waits for the last round because the check above expects no reload in
        // either round.
        if (!music) controller->SelectLanguage("fr");
    }
    EXPECT_EQ(reloads, 1);
    LocalSetting::reload = before;
    server.Stop();
    IUserData::current = nullptr;
    Engine::Stop();
}

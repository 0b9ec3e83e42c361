/*
 * Plays the start of the whole game against a local server and disturbs it: refused logins,
 * damaged files, no network, a full disk, lost connections, a change of language. The tests talk
 * to the game mostly through short script commands that look for texts and tap buttons, and change
 * the server's conduct or the device's sources in between. Nearly all of them end with "ready",
 * because the way back matters as much as the message. The last test reloads again and again and
 * compares the number of living objects.
 */
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include "app/base/LocalSetting.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/SoundManager.h"
#include "app/base/Translator.h"
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "app/shell/UserData.h"
#include "engine/Engine.h"
#include "engine/graphics/Graphics.h"
#include "engine/platform/Device.h"
#include "engine/platform/Sound.h"
#include "engine/records/Record.h"
#include "engine/scene/Scene.h"
#include "server/LocalServer.h"
#include "services/settings/PreferencesController.h"
#include "tests/app/WholeGame.h"

namespace {
class StartTest : public WholeGame {};

Value Login(const char* json) { return FromJson<Value>(json); }
}  // namespace

// What the server says at the door, or sends in a bad state: each has its own message.
TEST_F(StartTest, FaultsAreToldAndTheWayBackWorks) {
    // A start without faults comes first, so that what fails later is due to the case and not to
    // the setup.
    Open();
    Do("ready");
    using Conduct = LocalServer::Conduct;
    // An empty behave leaves the server as it is, and an empty missing or broken leaves the files
    // alone. missing may match anywhere in a path, while broken has to match its end. fails tells
    // whether the message offers another try; maintenance and a closed account don't, so the game
    // is reloaded instead.
    struct Case {
        const char* name;
        std::function<void(Conduct&)> behave;
        const char *missing, *broken;  // static files
        std::vector<std::string> sees;
        bool fails = true;  // what may go better the next time
    };
    const std::vector<Case> cases{
        {"refused",
         [](Conduct& c) { c.refuseLogin = "The village is full"; },
         "",
         "",
         {"The game could not start . Login error. The village is full"}},
        {"maintenance",
         [](Conduct& c) { c.login = Login(R"({"maintenance": true})"); },
         "",
         "",
         {"One moment, please", "The game is being looked after and will be back soon."},
         false},
        {"banned",
         [](Conduct& c) { c.login = Login(R"({"banned": true})"); },
         "",
         "",
         {"Account closed", "Write to support"},
         false},
        {"token",
         [](Conduct& c) { c.login = Login(R"({"token": "somebody else's"})"); },
         "",
         "",
         {"Please log in again"}},
        {"texts", {}, "translations/en_android", "", {"The game could not start"}},
        {"library", {}, "", "library_android", {"The game data could not be loaded"}},
        {"pictures", {}, "", "people_android", {"The pictures could not be loaded"}},
        {"particles", {}, "particles_android", "", {"The effects could not be loaded"}},
        {"location", {}, "", "larkfield_android", {"This place could not be loaded"}},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        // Edits the list of files the server offers. It is set before one Restart() and cleared
        // before the next, so each case gets only its own damage.
        change = [&](std::vector<StaticFile>& files) {
            // The copy keeps the original bytes, since the loop overwrites entries while it looks
            // others up.
            const std::vector<StaticFile> all = files;  // what is broken holds something else
            // A broken bundle gets both the content and the manifest of the particles, so
            // library_android and library_android.manifest still fit each other but hold the wrong
            // things. The particles and their manifest must be in the list, because the search
            // result is used without a check.
            for (auto& file : files)
                for (const std::string end : {"", ".manifest"})
                    if (*one.broken && file.path.ends_with(one.broken + end))
                        file.bytes = std::ranges::find_if(all, [&](auto& other) {
                                         return other.path.ends_with("particles_android" + end);
                                     })->bytes;
            // Matching any part of the path takes the manifest away along with its bundle.
            std::erase_if(files,
                          [&](auto& file) { return *one.missing && file.path.find(one.missing) != file.path.npos; });
        };
        // Bundles stored by an earlier start would otherwise stand in for the missing or broken
        // ones.
        std::filesystem::remove_all(Device::persistentFolder() + "/Bundles");
        Restart();
        if (one.behave) server->Behave(one.behave);
        ApplicationBase::Reload();
        for (auto& text : one.sees) Do("see \"" + text + "\"");
        Keep(one.name);

        server->Behave([](Conduct& conduct) { conduct = {}; });
        change = nullptr;
        Restart();
        // Where a button is offered, it has to lead back into the game by itself, without a reload
        // from outside.
        if (one.fails) Do("tap \"Try again\"");
        else ApplicationBase::Reload();
        Do("ready");
    }
}

TEST_F(StartTest, TheConsentThatTheServerMisses) {
    server->Behave([](auto& conduct) { conduct.login = Login(R"({"termsAndPrivacyConfirmed": 0})"); });
    Open();
    Do("see \"Before you start\"");
    // The failure begins only when the window is open, so it meets the saving of the consent and
    // not the login before it.
    server->Behave([](auto& conduct) { conduct.status = 500; });
    Do("tap \"Agree\"");
    Do("see \"Consent save error\"");
    Keep("consent");
    // Only the status is put back. The login still says that the consent is missing, so the game
    // asks for it once more after the reload.
    server->Behave([](auto& conduct) { conduct.status = 0; });
    ApplicationBase::Reload();
    Do("ready");  // agrees again
}

TEST_F(StartTest, APersonalPauseEndsByItself) {
    server->Behave([](auto& conduct) {
        conduct.login = Login(
            R"({"userMaintenance": true, "userMaintenanceReason": "maintenance_message", "userMaintenanceTimeLeft": 3})");
    });
    Open();
    // The last digit is left out, because the three seconds are already running down when the text
    // is looked for.
    Do("see \"Back in 00:00:0\"");
    Keep("pause");
    // Has to happen before the pause is over: the game then logs in again without a tap or a
    // reload and must find nothing in its way.
    server->Behave([](auto& conduct) { conduct.login = {}; });
    Do("ready");
}

TEST_F(StartTest, WithoutANetworkTheGameWaitsForTheNextTry) {
    Device::reachabilitySource = [] { return Reachability::None; };
    Open();
    Device::serverIsHere = false;
    Do("see \"The game server could not be reached\"");
    Keep("network");
    // Both switches are static. They go back before the tap, so that the second try can succeed
    // and later tests have their network.
    Device::reachabilitySource = nullptr;
    Device::serverIsHere = true;
    Do("tap \"Try again\"");
    Do("ready");
}

TEST_F(StartTest, AFullDiskIsTold) {
    // With the bundles gone there is something to download, and so a need for free space.
    std::filesystem::remove_all(Device::persistentFolder() + "/Bundles");
    Device::freeDiskSource = [] { return 0; };
    Open();
    Do("see \"There is not enough free space\"");
    Keep("disk");
    // The game must not quit by itself; it waits until the player has read the message and tapped.
    EXPECT_FALSE(Engine::quitting());
    Do("tap \"OK\"");
    EXPECT_TRUE(Engine::quitting());
}

TEST_F(StartTest, TheServerGoesAndComesBack) {
    Open();
    Do("ready");
    Do("wait 1.5");  // the first pictures are there
    server->Stop();
    Do("see \"" + Translate("ui_disconnected_window_message") + "\"");
    Keep("disconnected");
    // The same port again, since the running game still knows the server by its old address.
    server->Start(server->port());
    Do("wait 0.5");  // the window has come to rest
    Do("tap \"" + Translate("ui_button_refresh") + "\"");
    Do("miss \"" + Translate("ui_disconnected_window_message") + "\"");
    Do("ready");

    // This time the server stays up and only the connections break. Coming back to the game has to
    // be enough to connect again, without a tap on the button.
    server->CutConnections();
    Do("see \"" + Translate("ui_disconnected_window_message") + "\"");
    Scene::Tell(&Component::OnFocus, false);  // the player looks elsewhere and comes back
    Scene::Tell(&Component::OnFocus, true);
    Do("miss \"" + Translate("ui_disconnected_window_message") + "\"");
    Do("ready");
}

TEST_F(StartTest, AnotherLanguageStartsTheGameAgain) {
    Open();
    Do("ready");
    EXPECT_EQ(Translate("male_possessive_determiner"), "his");
    ApplicationBase::GetUserData()->preferencesController->SelectLanguage("de");
    // Lets the reload begin; otherwise "ready" could be met by the old game that is still
    // standing.
    Do("wait 0.1");
    Do("ready");
    EXPECT_EQ(Translate("male_possessive_determiner"), "sein");
    // The user data is asked for anew after the reload, since a pointer from before may belong to
    // the game that has ended.
    EXPECT_EQ(ApplicationBase::GetUserData()->preferencesController->activeLanguage(), "de");
    // The choice outlives a reload, so English is put back for whatever starts next.
    ApplicationBase::GetUserData()->preferencesController->SelectLanguage("en");
    Do("wait 0.1");
    Do("ready");
}

TEST_F(StartTest, TheSettlementSounds) {
    Open();
    Do("ready");
    Do("wait 1");
    // Looks the sources up afresh at each call. The named object has to exist, but the list below
    // it may be empty.
    auto sources = [](const char* name) { return Scene::root()->FindChild(name)->GetAllBelow<SoundSource>(); };
    auto* music = sources("BackgroundSound").at(0);
    auto* brook = sources("SoundPoints").at(0);
    EXPECT_TRUE(music->playing());
    EXPECT_TRUE(brook->playing());

    SoundManager::SetLocationSoundParams(0);  // as near as can be
    EXPECT_FLOAT_EQ(brook->volume, 1);
    // An open window lowers the sounds of the place to a fifth without silencing them.
    SoundManager::WindowSoundVolumeChange(true);
    EXPECT_FLOAT_EQ(brook->volume, 0.2f);
    auto* preferences = ApplicationBase::GetUserData()->userPreferences();
    // The sound setting silences the brook at once, while music has its own setting and is checked
    // by whether it plays.
    preferences->SetSoundEnabled(false);
    EXPECT_FLOAT_EQ(brook->volume, 0);
    preferences->SetMusicEnabled(false);
    EXPECT_FALSE(music->playing());
    preferences->SetMusicEnabled(true);
    Do("wait 0.1");
    EXPECT_TRUE(music->playing());
    SoundManager::SetEnable(false);
    Do("wait 0.1");
    // Switching sounds off removes the sources themselves, so brook must not be used from here on.
    EXPECT_TRUE(sources("SoundPoints").empty());

    ApplicationBase::Reload();
    Do("wait 0.1");
    Do("ready");
    Do("wait 0.2");
    EXPECT_TRUE(sources("BackgroundSound").at(0)->playing());
    // Counts the downloads of the music over both starts. None at all is fine too, as the file may
    // already be stored.
    EXPECT_LE(std::ranges::count_if(server->Fetched(),
                                    [](auto& file) { return file.starts_with("GET") && file.ends_with("meadow.wav"); }),
              1)
        << "kept over the reload";
}

// Counts the living objects by name. The report goes only to the log, so the log hook is borrowed
// to read it and put back before counts, which it refers to, goes away. In "still alive: 12 Foo"
// sscanf reads 12, and %n gives 16, the place where the name starts; %n is not part of the result,
// hence the comparison with 1.
static std::map<std::string, int> Alive() {
    std::map<std::string, int> counts;
    auto outer = std::exchange(logHook, [&](LogKind, const std::string& text) {
        int count = 0, length = 0;
        if (std::sscanf(text.c_str(), "still alive: %d %n", &count, &length) == 1)
            counts[text.substr(static_cast<size_t>(length))] = count;
    });
    Object::ReportAlive();
    logHook = outer;
    return counts;
}

// START_RELOADS=100 for the long run.
TEST_F(StartTest, ReloadsLeaveNothingBehind) {
    // The second number in statm is the resident size. It is only printed, with pages taken as 4
    // KB, and nothing is checked against it.
    auto memory = [] {  // resident, in pages
        long all = 0, resident = 0;
        std::ifstream("/proc/self/statm") >> all >> resident;
        return resident;
    };
    const char* given = std::getenv("START_RELOADS");
    const int reloads = given ? std::atoi(given) : 4;
    Open();
    Do("ready");
    std::map<std::string, int> before;
    for (int i = 0; i < reloads; ++i) {
        ApplicationBase::Reload();
        Do("wait 0.02");
        Do("ready");
        // Reports after every tenth reload, and only in a run whose length was given.
        if (given && i % 10 == 9) std::fprintf(stderr, "%d reloads: %ld MB\n", i + 1, memory() * 4 / 1024);
        // The measure is taken after the second reload, when what is loaded once and kept is
        // already there. Later a kind may grow by a quarter plus 20: from 40 to 70, or from none
        // to 20. With fewer than two reloads before stays empty, and each kind is held to 20.
        if (i == 1) before = Alive();
    }
    // what walks about comes and goes, and its pictures are kept
    for (auto& [name, count] : Alive()) EXPECT_LE(count, before[name] * 5 / 4 + 20) << name;
}

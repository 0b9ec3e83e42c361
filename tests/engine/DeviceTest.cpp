/*
 * Checks what the engine keeps on a device between runs, such as the installation's id and the
 * preferences, and the calls that ask the machine something. The fixture moves the persistent
 * folder to one below the usual one for each test and puts it back afterwards. Folder, log hook,
 * URL opener and environment belong to the whole process, so whatever a test replaces has to be
 * restored for the next one.
 */
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include "engine/core/Failure.h"
#include "engine/core/Time.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/platform/Preferences.h"

namespace {
struct DeviceTest : testing::Test {
    // Declared ahead of folder, which is built from it; both are set before SetUp switches
    // folders.
    std::string before = Device::persistentFolder();
    std::string folder = before + "/device";
    void SetUp() override { Device::SetPersistentFolder(folder); }
    void TearDown() override {
        Device::SetPersistentFolder(before);
        // A hook may refer to local variables of the test that set it, and those are gone by now.
        logHook = nullptr;
    }
    // Imitates a restart: the preferences are used once under the other folder, so those of this
    // folder have to come from disk when it returns.
    void StartAgain() {
        Device::SetPersistentFolder(before);
        Preferences::Has("");
        Device::SetPersistentFolder(folder);
    }
};
}  // namespace

TEST_F(DeviceTest, TheIdStaysWithTheInstallation) {
    std::string id = Device::id();
    EXPECT_EQ(id.size(), 32u);
    // The id has to survive this, so it cannot live among the preferences.
    Preferences::DeleteAll();
    StartAgain();
    EXPECT_EQ(Device::id(), id);
    Device::SetPersistentFolder(folder + "/other");
    EXPECT_NE(Device::id(), id);
}

TEST_F(DeviceTest, FilesOfAnEarlierVersionMoveIn) {
    // The two folders differ only in case, so the test needs a file system that tells them apart.
    const std::string home = folder + "/home", old = home + "/Larkfield", now = home + "/larkfield";
    // Copied, because the pointer from getenv may not outlast the unsetenv below.
    const std::string givenFolder = getenv("LARKFIELD_FOLDER") ? getenv("LARKFIELD_FOLDER") : "";
    const std::string id(32, 'a');
    std::filesystem::create_directories(old);
    std::filesystem::create_directories(now);
    Files::Write(old + "/device-id", id);
    Files::Write(now + "/player.json", "the farm");
    unsetenv("LARKFIELD_FOLDER");
    setenv("XDG_DATA_HOME", home.c_str(), 1);
    Device::SetPersistentFolder("");
    EXPECT_EQ(Device::persistentFolder(), now);
    EXPECT_EQ(Device::id(), id);
    EXPECT_EQ(Files::Read(now + "/player.json"), "the farm");
    EXPECT_FALSE(std::filesystem::exists(old));
    unsetenv("XDG_DATA_HOME");
    if (!givenFolder.empty()) setenv("LARKFIELD_FOLDER", givenFolder.c_str(), 1);
}

TEST_F(DeviceTest, PreferencesOutliveARestart) {
    Preferences::SetInt("volume", -7);
    Preferences::SetText("name", "\"Änn\"\n");
    Preferences::SetText("empty", "");
    Preferences::SetInt("old", 1);
    Preferences::Remove("old");
    StartAgain();
    EXPECT_EQ(Preferences::GetInt("volume", 3), -7);
    EXPECT_EQ(Preferences::GetText("name"), "\"Änn\"\n");
    EXPECT_TRUE(Preferences::Has("empty"));
    EXPECT_EQ(Preferences::GetText("empty", "else"), "");
    EXPECT_EQ(Preferences::GetInt("name", 5), 5);
    EXPECT_FALSE(Preferences::Has("old"));
    Preferences::DeleteAll();
    StartAgain();
    EXPECT_FALSE(Preferences::Has("volume"));
}

TEST_F(DeviceTest, BrokenPreferencesStartAnew) {
    int warnings = 0;
    logHook = [&](LogKind, const std::string&) { ++warnings; };
    // Two unfinished objects, then valid JSON that is no object. Each is to cost one warning, and
    // the second must not yield its 1.
    for (const char* text : {"{", "{\"a\": 1", "[1]", "7"}) {
        Files::Write(folder + "/preferences.json", text);
        StartAgain();
        EXPECT_EQ(Preferences::GetInt("a", 2), 2) << text;
        Preferences::SetInt("b", 1);
    }
    EXPECT_EQ(warnings, 4);
}

TEST_F(DeviceTest, OnlyWebAndMailAddressesAreOpened) {
    std::string opened;
    // Records instead of opening, so a refused address that got through would show in opened.
    auto usual = std::exchange(Device::urlOpener, [&](const std::string& url) {
        opened += url + " ";
        return true;
    });
    logHook = [](LogKind, const std::string&) {};
    for (const char* url :
         {"file:///etc/passwd", "javascript:alert(1)", "https://a b", "--help", "", "https://a\"b", "http:/x"})
        EXPECT_FALSE(Device::OpenUrl(url)) << url;
    EXPECT_TRUE(Device::OpenUrl("HTTPS://example.org/a?b=c&d=%20"));
    EXPECT_TRUE(Device::OpenUrl("mailto:help@example.org"));
    EXPECT_EQ(opened, "HTTPS://example.org/a?b=c&d=%20 mailto:help@example.org ");
    Device::urlOpener = usual;
}

TEST_F(DeviceTest, WhatTheMachineTells) {
    EXPECT_GT(Device::freeDiskMegabytes(), 0);
    EXPECT_FALSE(Device::model().empty());
    EXPECT_FALSE(Device::operatingSystem().empty());
    EXPECT_FALSE(Device::platformName().empty());
    Device::SetClipboard("code 7");
    EXPECT_EQ(Device::clipboard(), "code 7");
    Device::serverIsHere = true;
    EXPECT_EQ(Device::reachability(), Reachability::LocalNetwork);
    Device::serverIsHere = false;
}

TEST(ForwardClock, GoesOnWhenItIsPutBack) {
    ForwardClock clock;
    EXPECT_EQ(clock.Read(5000), 5000);
    // Put back from 5000 to 2000 it stays at 5000, then goes on by the 100 that pass, to 5100.
    EXPECT_EQ(clock.Read(2000), 5000);
    EXPECT_EQ(clock.Read(2100), 5100);
}

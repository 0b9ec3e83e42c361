#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>
#include "engine/core/Task.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"

// Each test process keeps its files to itself and opens no links. Each test finds the device without settings.
namespace {
struct NoSettingsStay : testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { Preferences::DeleteAll(); }
};
struct OwnFolder : testing::Environment {
    std::string path =
        (std::filesystem::temp_directory_path() / ("larkfield-tests-" + std::to_string(getpid()))).string();
    void SetUp() override {
        Device::SetPersistentFolder(path);
        Device::urlOpener = [](const std::string&) { return false; };
        testing::UnitTest::GetInstance()->listeners().Append(new NoSettingsStay);
    }
    void TearDown() override {
        Clock::CancelAll();  // a view made outside a scene may still wait for its first frame
        std::error_code error;
        std::filesystem::remove_all(path, error);
    }
};
testing::Environment* own = testing::AddGlobalTestEnvironment(new OwnFolder);
}  // namespace

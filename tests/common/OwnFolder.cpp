#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>
#include "engine/Engine.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"

// Each test process keeps its files to itself and opens no links. Each test finds the device without settings, and each
// suite an engine without views and templates of others, in whatever order they run.
namespace {
struct NothingStays : testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { Preferences::DeleteAll(); }
    void OnTestSuiteEnd(const testing::TestSuite&) override { Engine::Stop(); }
};
struct OwnFolder : testing::Environment {
    std::string path =
        (std::filesystem::temp_directory_path() / ("larkfield-tests-" + std::to_string(getpid()))).string();
    void SetUp() override {
        Device::SetPersistentFolder(path);
        Device::urlOpener = [](const std::string&) { return false; };
        testing::UnitTest::GetInstance()->listeners().Append(new NothingStays);
    }
    void TearDown() override {
        std::error_code error;
        std::filesystem::remove_all(path, error);
    }
};
testing::Environment* own = testing::AddGlobalTestEnvironment(new OwnFolder);
}  // namespace

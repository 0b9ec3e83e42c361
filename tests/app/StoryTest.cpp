/*
 * Runs the story program as a child process and judges it by its exit status, its log and the
 * picture it saves. A story is written to the process's own folder first, and a later run
 * overwrites the story and log of the one before.
 */
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"

namespace {
struct StoryTest : testing::Test {
    // By the program that lies beside this one; gives its status.
    int Play(const std::string& text) {
        const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "larkfield-story";
        Files::Write(folder + "/story.txt", text);
        // The quotes keep paths with spaces whole.
        const std::string command = "'" + program.string() + "' '" + folder + "/story.txt' >'" + folder + "/log' 2>&1";
        return WEXITSTATUS(std::system(command.c_str()));
    }

    const std::string folder = Device::persistentFolder();
};
}  // namespace

TEST_F(StoryTest, AFailureNamesItsLine) {
    EXPECT_EQ(Play("# No such step.\nready\n\nfly 3\n"), 1);
    const std::string log = Files::Read(folder + "/log");  // sanitizers may add a line of their own
    EXPECT_NE(log.find("story.txt:4: fly 3: there is no step \"fly\"\n"), std::string::npos);
}

TEST_F(StoryTest, TheSameStoryGivesTheSamePicture) {
    const auto picture = [&](const std::string& luck) {
        const std::string file = folder + "/stroll.png";
        EXPECT_EQ(Play("# options: --size 640x360 --luck " + luck + "\nready\ntravel 3\nwait 30\npicture " + file), 0);
        return Files::Read(file);
    };
    const std::string first = picture("1");
    // Compared inside EXPECT_TRUE, so that a failure does not print the bytes of two pictures.
    EXPECT_TRUE(picture("1") == first);
    EXPECT_FALSE(picture("2") == first) << "nobody strolls";
}

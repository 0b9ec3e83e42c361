#include <filesystem>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"

// Stories skip sockets, threads and the real clock: here the game and its server are two programs, as a player has
// them.
TEST(RealLineTest, TheGameStartsBesideItsServerAndGetsAnAnswer) {
    const std::string folder = Device::persistentFolder();
    const std::string programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    Files::Write(folder + "/story.txt", "ready\ntap Skip\ngive 1 4071\nsee 4321\n");
    const std::string command =
        "LARKFIELD_BUILD='" + programs + "' ./play --built --real-line --script '" + folder + "/story.txt'";
    EXPECT_EQ(WEXITSTATUS(std::system(command.c_str())), 0);
}

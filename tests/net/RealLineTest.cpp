#include <filesystem>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"

// Stories skip sockets, threads and the real clock: here the game plays as a player has it, with a server of its own.
// What it did last is kept.
TEST(RealLineTest, TheGameBringsItsServerAndKeepsTheFarm) {
    const std::string folder = Device::persistentFolder() + "/real-line";
    const std::string game = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "larkfield";
    auto play = [&](const std::string& script) {
        Files::Write(folder + "/story.txt", script);
        const std::string command = "cd / && env -u LARKFIELD_SERVER SDL_AUDIODRIVER=dummy LARKFIELD_FOLDER='" +
                                    folder + "' '" + game + "' --real-line '" + folder + "/story.txt'";
        return WEXITSTATUS(std::system(command.c_str()));
    };
    EXPECT_EQ(play("ready\ntap Skip\ngive 1 4071\nsee 4321\n"), 0);
    EXPECT_EQ(play("ready\nsee 4321\n"), 0);
}

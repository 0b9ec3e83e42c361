#include "engine/Files.h"
#include "tests/app/WholeGame.h"
#include "tests/story/Story.h"

namespace {
// On a new device each time.
std::string Play(const std::string& text) {
    const std::string folder = Device::persistentFolder();
    Preferences::DeleteAll();
    std::filesystem::remove_all(folder);
    Device::SetPersistentFolder(folder);
    logHook = [](LogKind, const std::string&) {};
    Story story;
    story.Read(folder + "/story.txt", text);
    const std::string fault = story.Play();
    logHook = nullptr;
    return fault.substr(std::min(folder.size() + 1, fault.size()));
}
}

TEST(StoryTest, AFailureNamesItsLine) {
    EXPECT_EQ(Play("# No such step.\nready\n\nfly 3\n"), "story.txt:4: fly 3: there is no step \"fly\"");
}

TEST(StoryTest, TheSameStoryGivesTheSamePicture) {
    const auto picture = [](const std::string& luck) {
        const std::string file = Device::persistentFolder() + "/stroll.png";
        EXPECT_EQ(Play("# options: --size 640x360 --luck " + luck + "\nready\ntravel 3\nwait 30\npicture " + file), "");
        return Files::Read(file);
    };
    const std::string first = picture("1");
    EXPECT_TRUE(picture("1") == first);
    EXPECT_FALSE(picture("2") == first) << "nobody strolls";
}

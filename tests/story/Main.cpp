/*
 * Plays one story file in a folder of its own and turns the outcome into an exit code: 0 when it
 * went through, 1 with the fault on stderr, 2 when no file was given. The environment is set
 * before the Story exists, so whatever it starts reads these values.
 */
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <unistd.h>
#include "engine/platform/Device.h"
#include "tests/story/Story.h"

int main(int count, char** given) {
    std::vector<std::string> words(given + 1, given + count);
    // Without it the file comes first.
    auto script = std::ranges::find(words, "--script");
    if (script == words.end()) script = words.begin();
    else script = words.erase(script);
    if (script == words.end()) {
        std::fputs("larkfield-story FILE [--size WxH] [--language de] [--developer] [--luck N] [--save FILE]\n",
                   stderr);
        return 2;
    }
    // Nothing of this machine reaches the story.
    setenv("TZ", "UTC", 1);
    setenv("LANG", "en", 1);
    unsetenv("LANGUAGE");
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Device::urlOpener = [](const std::string&) { return true; };
    const auto folder = std::filesystem::temp_directory_path() / ("larkfield-story-" + std::to_string(getpid()));
    std::filesystem::remove_all(folder);
    // The 0 keeps a folder that the caller has already set.
    setenv("LARKFIELD_FOLDER", folder.c_str(), 0);

    // Copied first, since erasing the word leaves the iterator invalid.
    const std::string file = *script;
    words.erase(script);
    std::string fault;
    try {
        Story story;
        story.Read(file);
        story.TakeOptions(words);
        fault = story.Play();
    } catch (const std::exception& error) {
        fault = file + ": " + error.what();
    }
    std::filesystem::remove_all(folder);
    if (fault.empty()) return 0;
    std::fprintf(stderr, "%s\n", fault.c_str());
    return 1;
}

/*
 * Reads a script of steps and the options in its header, then plays it in a new game held to the
 * StoryRules. Read and TakeOptions fill the settings and the steps; Play builds world, rules and
 * game, in that order, and hands them to PlaySteps, PlayCarelessly or Shorten. Faults travel back
 * as texts, where an empty one means that all went well, so each stage runs only while the text is
 * still empty. The last checks need the game closed and, for leftovers, destroyed.
 */
#include "tests/story/Story.h"
#include <algorithm>
#include <cstdio>
#include <fcntl.h>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <iterator>
#include <span>
#include <sstream>
#include <sys/stat.h>
#include <unistd.h>
#include "engine/Engine.h"
#include "engine/core/Time.h"
#include "engine/platform/Device.h"
#include "engine/records/Record.h"
#include "engine/scene/Input.h"
#include "tests/story/Buttons.h"
#include "tests/story/CarelessPlayer.h"
#include "tests/story/Endings.h"
#include "tests/story/InCopy.h"
#include "tests/story/LateAnswers.h"
#include "tests/story/Shortages.h"
#include "tests/story/StoryLanguage.h"
#include "tests/story/StoryRules.h"

void Story::Read(const std::string& path) {
    std::istringstream lines(ReadFile(path));
    std::string line;
    bool inHeader = true;
    for (int number = 1; std::getline(lines, line); ++number) {
        // The header ends at the first line without '#', even an empty one. Lines with '#' further
        // down are skipped as remarks, but still counted, so that the places of the steps stay
        // right.
        inHeader &= line.starts_with('#');
        if (inHeader) TakeHeader(path, line);
        else if (!line.empty() && !line.starts_with('#')) _steps.push_back({path + ":" + std::to_string(number), line});
    }
    if (_steps.empty()) throw DataError(path + " has no steps");
    _name = std::filesystem::path(path).stem().string();  // the last one's, if others come before it
}

// Takes one header line, such as "# world: town": the first word after '#' is the key, the others
// are its words. A key with nothing behind it is ignored.
void Story::TakeHeader(const std::string& path, const std::string& line) {
    std::istringstream rest(line.substr(1));
    std::string key;
    rest >> key;
    const std::vector<std::string> words(std::istream_iterator<std::string>(rest), {});
    if (words.empty()) return;
    // Paths count from the script's own folder. They are made absolute because Header() repeats
    // them in a record, which may lie in another folder.
    const std::string beside = std::filesystem::absolute(std::filesystem::path(path).parent_path() / words[0]).string();
    if (key == "world:" || key == "with:") _files += fmt::format("\n# {} {}", key, beside);
    if (key == "options:") {
        TakeOptions(words);
    } else if (key == "world:") {
        _world = beside;
    } else if (key == "with:") {
        _changes = FromJson<Value>(ReadFile(beside));
    } else if (key == "after:") {
        // The other script is read while this one is still in its header, so its steps come first
        // and a reload parts the two. Its options are taken at this point as well: those on later
        // header lines of this script override them.
        Read(beside + ".txt");
        _steps.push_back({path + ":1", "reload"});
    }
}

// Flags stand alone, other options take the next word as their value. A later one replaces an
// earlier one, so the order of calls decides between header and caller.
void Story::TakeOptions(const std::vector<std::string>& words) {
    static const std::map<std::string, bool Story::*> flags{
        {"--developer", &Story::_developer}, {"--newcomer", &Story::_newcomer},  {"--hurried", &Story::_hurried},
        {"--endings", &Story::_tryEndings},  {"--late", &Story::_late},          {"--shorten", &Story::_isShortened},
        {"--again", &Story::_endsAgain},     {"--buttons", &Story::_tapButtons}, {"--short", &Story::_isShort}};
    for (auto word = words.begin(); word != words.end(); ++word) {
        const std::string& name = *word;
        if (auto flag = flags.find(name); flag != flags.end()) {
            this->*flag->second = true;
            continue;
        }
        if (++word == words.end()) throw DataError(name + " needs a value");
        if (name == "--save") {
            _setting.server.save = *word;
        } else if (name == "--luck") {
            _setting.luck = static_cast<unsigned>(std::atoi(word->c_str()));
        } else if (name == "--restart") {
            _breakOff = std::atoi(word->c_str());
        } else if (name == "--careless") {
            _carelessSeed = std::atoi(word->c_str());
        } else if (name == "--steps") {
            _carelessSteps = std::atoi(word->c_str());
        } else if (name == "--record") {
            _record = *word;
        } else if (name == "--language") {
            setenv("LANG", word->c_str(), 1);
            _language = *word;
        } else if (name == "--size") {
            // "1280x720" gives two numbers. "1280" gives only one and "0x720" gives a width of 0,
            // so both are turned down.
            const bool read = std::sscanf(word->c_str(), "%dx%d", &_setting.width, &_setting.height) == 2;
            if (!read || _setting.width <= 0 || _setting.height <= 0) throw DataError(*word + " is no size");
        } else {
            throw DataError("there is no option " + name);
        }
    }
}

std::string Story::Play() {
    // A saved game goes on at the time of its file.
    const char* save = _setting.server.save.c_str();
    // The time was cut to whole seconds when it was written below. An end at 1749031260.7 is kept
    // as 1749031260, and the next start at 1749031261 is not before it. Without a file the start
    // of the setting stays.
    if (struct stat file; stat(save, &file) == 0) _setting.start = file.st_mtime + 1;

    World world =
        _newcomer ? LoadGentleWorld(_world, _setting.start, _changes) : LoadWorld(_world, _setting.start, _changes);
    if (const auto* english = world.texts["en"].As<Value::Map>(); english && !_language.empty())
        for (auto& [alias, text] : *english)  // a story's own world has texts in English only
            if (!world.texts[_language].Find(alias)) world.texts[_language][alias] = text;
    // Declared before the game so that it outlives it: the server's log and the game's frames call
    // into these rules until the game is gone.
    StoryRules rules;
    // Has to be set before the game is built, because StoryGame passes a copy of these settings to
    // its server.
    _setting.server.log = [&](const std::string& text) { rules.HearServer(text); };
    // Given a folder, the record is always written, under the story's name, and removed again at
    // the very end when no fault was found. The earlier returns with a fault leave it there.
    const bool onlyIfItFails = std::filesystem::is_directory(_record);
    const std::string record = onlyIfItFails ? _record + "/" + _name + ".txt" : _record;
    if (!record.empty()) rules.Record(record, Header());
    std::string fault;
    {
        // The braces around the game matter: its destructor has to run before AfterTheGame() asks
        // what is still alive.
        StoryGame game(world, _setting);
        if (_developer) game.server.Behave([](auto& conduct) { conduct.login["developerMode"] = 1; });
        rules.Watch(game);
        const StoryLanguage language =
            _language.empty() ? StoryLanguage() : StoryLanguage(world.texts["en"], world.texts[_language]);
        game.Open();
        // No step has been played yet. Shorten needs this untouched game, since its copies start
        // from here.
        if (_isShortened) return Shorten(rules);
        fault = PlaySteps(game, rules, language);
        if (fault.empty() && _carelessSeed != 0) fault = PlayCarelessly(game, rules);
        if (!fault.empty()) return fault;
        fault = rules.End();
        if (fault.empty() && _endsAgain) fault = rules.EndAgain();
        // Stamped while the game still lives, because its destructor stops the manual clock. Play
        // reads this time back as the start of the next game with the same save.
        const timespec end{Time::utcMilliseconds() / 1000, 0}, times[] = {end, end};
        utimensat(AT_FDCWD, save, times, 0);
    }
    if (fault.empty()) fault = rules.AfterTheGame();
    if (!fault.empty()) return _steps.back().place + ": at the end: " + fault;
    if (onlyIfItFails) std::filesystem::remove(record);
    return "";
}

// Where the second tap of a finger lies.
static std::string TapBeside() {
    // The mouse position counts y from the other edge than the tap does, so y is turned over; x
    // moves by a twentieth of the height. On 1280x720, a mouse at 100, 700 gives "tap 136 20".
    const Vec2 screen = Device::screenSize, last = Input::mousePosition;
    return fmt::format("tap {:.0f} {:.0f}", last.x + 0.05f * screen.y, screen.y - last.y);
}

std::string Story::PlaySteps(StoryGame& game, StoryRules& rules, const StoryLanguage& language) const {
    // no texts of the screen
    const std::vector<std::string> own = {"send", "push", "refuse", "withhold", "expect", "allow"};
    // after other steps than the story's, the server may refuse them
    const std::vector<std::string> requests = {"send", "give", "level", "later"};
    // Only a story played in full and at its own pace must meet all it expects. The rules are more
    // lenient with the others.
    rules.playedAsWritten = !_hurried && _breakOff == 0;
    if (_hurried) rules.Try("delay 0.5");
    Endings endings(game, rules);
    Buttons buttons(game, rules);
    Shortages shortages(game, rules);
    // Rounds down: with 25 percent of 10 steps, 2 are played.
    const size_t count = _breakOff > 0 ? _steps.size() * _breakOff / 100 : _steps.size();
    for (const Step& step : std::span(_steps).first(count)) {
        const std::string kind = step.text.substr(0, step.text.find(' '));
        const std::string text = std::ranges::count(own, kind) > 0 ? step.text : language.Translate(step.text);
        // The trials come before the step itself, as they need the state in which it has not
        // happened yet. Each is left out once there is a fault, so the first one is reported.
        std::string fault = _late ? LateAnswers(game, rules).Try(text) : "";
        if (_isShort && fault.empty()) fault = shortages.Before(text);
        // Hurried, a step that can't be done is only counted as a miss, since the doubled taps may
        // have changed the screen. A fault that the rules noted still counts.
        if (fault.empty()) fault = _hurried ? rules.Try(text) : rules.Play(text);
        if (fault.empty() && rules.missCount() > 20) return "";  // he has lost the story's way
        // This also drops the fault of such a step, and neither a second tap nor a trial follows
        // it.
        if (_hurried && std::ranges::count(requests, kind) > 0) continue;
        if (_hurried && kind == "tap" && fault.empty()) fault = rules.Try(TapBeside());
        if (_tryEndings && fault.empty()) fault = endings.After(step.text);
        if (_tapButtons && fault.empty()) fault = buttons.AfterStep();
        // Empties the buffer before the next step, because a copy of the process would inherit the
        // waiting text and could print it once more.
        std::fflush(stdout);
        if (!fault.empty()) return step.place + ": " + step.text + ": " + fault;
    }
    if (_breakOff == 0) return "";
    // Answers held back by the story would otherwise keep the new start waiting. Both steps go
    // through Play, so here a miss is a fault even in a hurried story.
    game.server.Release();
    for (const char* step : {"reload", "ready"})
        if (const std::string fault = rules.Play(step); !fault.empty())
            return _steps[count].place + ": the new start before it: " + fault;
    return "";
}

// Gives the first lines of a script that can be read again, such as "# options: --size 1280x720
// --luck 1". --hurried, --restart and --careless are not among them, because a record holds the
// very steps that these led to.
std::string Story::Header() const {
    std::string header =
        fmt::format("# options: --size {}x{} --luck {}", _setting.width, _setting.height, _setting.luck);
    header += std::string(_newcomer ? " --newcomer" : "") + (_developer ? " --developer" : "");
    header += (_language.empty() ? "" : " --language " + _language) + (_endsAgain ? " --again" : "");
    return header + _files;
}

std::string Story::PlayCarelessly(StoryGame& game, StoryRules& rules) const {
    rules.playedAsWritten = false;
    CarelessPlayer player(game, _carelessSeed);
    int count = 0;
    // The count is caught by reference, so a fault names the step just reached, as in "seed 7,
    // step 31: ...". With the seed, the same choices can be asked for again.
    const auto play = [&](const std::string& step) {
        const std::string fault = rules.Play(step);
        return fault.empty() ? "" : fmt::format("seed {}, step {}: {}: {}", _carelessSeed, count, step, fault);
    };
    // He is told so, or it is the lost line's.
    for (const char* fault : {"[network] disconnected", "the socket is not open", "Reason: send", "Download ",
                              "[ads] video is not ready", "Library init log"})
        play(fmt::format("allow \"{}\"", fault));
    for (; count < _carelessSteps && !Engine::quitting(); ++count)
        if (const std::string fault = play(player.NextStep()); !fault.empty()) return fault;
    // These steps come on top of _carelessSteps and go on until the player has none left to bring
    // the game to rest.
    for (std::string step = player.RestStep(); !step.empty(); step = player.RestStep())
        if (const std::string fault = play(step); !fault.empty()) return fault;
    return "";
}

// Ids, amounts and lines may be others.
static bool IsSame(const std::string& fault, const std::string& other) {
    // "the game has 5 of resource 12, the server 4" and "the game has 50 of resource 7, the server
    // 49" are the same fault once the digits are gone.
    const auto plain = [](std::string text) {
        std::erase_if(text, [](char letter) { return letter >= '0' && letter <= '9'; });
        return text;
    };
    return plain(fault) == plain(other);
}

// Step by step, a copy of the game tries whether the same breaks without the next ones.
std::string Story::Shorten(StoryRules& rules) const {
    rules.playedAsWritten = false;
    std::string wanted;
    // Plays the steps from the given one on in a copy, so this game stays as it was. The first run
    // has no wanted fault yet and plays to the end, keeping what the last step or the closing
    // checks say; later runs stop as soon as that fault shows.
    const auto playFrom = [&](size_t first) {
        return InCopy([&] {
            // The copy's output is thrown away, so that only the shortened script is printed.
            dup2(open("/dev/null", O_WRONLY), STDOUT_FILENO);
            std::string fault;
            for (const Step& step : std::span(_steps).subspan(first))
                if (fault = rules.Try(step.text); !wanted.empty() && IsSame(fault, wanted)) return fault;
            if (fault.empty()) fault = rules.End();
            return fault.empty() && _endsAgain ? rules.EndAgain() : fault;
        });
    };
    wanted = playFrom(0);
    std::string needed = Header();
    size_t at = 0;
    // Tries to leave out the steps from at up to next. While the fault stays, the stretch doubles:
    // 1 step, then 2, then 4. When it goes, a single step is tried, and if that one can't be
    // spared either, it is needed. Without a wanted fault nothing is tried.
    for (size_t count = 1; at + 1 < _steps.size() && !wanted.empty();) {
        // The last step is never left out, so that a copy always has one to play.
        const size_t next = std::min(at + count, _steps.size() - 1);
        if (IsSame(playFrom(next), wanted)) {
            at = next;
            count *= 2;
        } else if (count > 1) {
            count = 1;
        } else {
            needed += "\n" + _steps[at].text;
            // A needed step is played in this game, not in a copy, so the next copies start with
            // it already done. Its own fault is of no interest here.
            rules.Try(_steps[at++].text);
        }
    }
    for (const Step& step : std::span(_steps).subspan(at)) needed += "\n" + step.text;
    std::printf("%s\n# %s\n", needed.c_str(), wanted.c_str());
    return wanted;
}

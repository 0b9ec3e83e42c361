/*
 * Plays single steps and gathers whatever goes wrong meanwhile. Log lines, server messages and
 * looks at the screen all end in Note, which keeps the first fault that was not announced; Play
 * and Try hand it out and clear it. Watch must be called before the first step, as the steps run
 * in the watched game. End and EndAgain judge the game at rest, and AfterTheGame comes once the
 * game is destroyed.
 */
#include "tests/story/StoryRules.h"
#include <fcntl.h>
#include <fmt/format.h>
#include <fstream>
#include <iomanip>
#include <sstream>
#include <unistd.h>
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "app/shell/UserData.h"
#include "engine/Engine.h"
#include "engine/graphics/Graphics.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "net/DataAccessLayer.h"
#include "tests/story/Snapshot.h"
#include "tests/story/Speakers.h"
#include "tests/story/StoryGame.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowBaseModel.h"
#include "world/characters/CharacterModel.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/locations/ILocationHandler.h"

namespace {
const std::string errorColor = "<color=#fa5b50>";  // Logger tells its errors by nothing else

// "[ui_button_ok]", "[amount]" or "{0}"
bool HasGap(const std::string& text) {
    // A name in brackets counts only if it starts with a small letter, so "[3]" and "[Level]" are
    // ordinary text. A number in braces may end in a colon, as in "{0:N1}".
    for (size_t at = 0; (at = text.find_first_of("[{", at)) != text.npos; ++at) {
        const bool named = text[at] == '[';
        const size_t end =
            text.find_first_not_of(named ? "abcdefghijklmnopqrstuvwxyz0123456789_-." : "0123456789", at + 1);
        if (end == text.npos || end == at + 1) continue;
        if (named ? text[end] == ']' && std::islower(text[at + 1]) : text[end] == '}' || text[end] == ':') return true;
    }
    return text.find("[null alias]") != text.npos;
}

// While the game is loading or cut off, its numbers can't be compared with the server's.
bool IsOnLine() {
    UserData* hub = ApplicationBase::GetUserData();
    return hub && Script::isReady() && hub->dataAccess->connected();
}
}  // namespace

StoryRules::StoryRules() {
    // Takes the place of the current log hook and keeps that one, both to pass lines on and to put
    // it back in the destructor.
    _outerLog = std::exchange(logHook, [this](LogKind kind, const std::string& text) { HearLog(kind, text); });
}

StoryRules::~StoryRules() { logHook = _outerLog; }

void StoryRules::Watch(StoryGame& game) {
    _game = &game;
    game.afterFrame = [this] {
        // A picture asked for by ReadScreen is saved only here, after the next frame, when it has
        // been drawn. That is why saving stands before reading.
        if (!_nextPicture.empty()) Engine::screen()->SavePng(std::exchange(_nextPicture, {}));
        if (Engine::frame() % 10 == 0) ReadScreen(true);
    };
}

void StoryRules::HearLog(LogKind kind, const std::string& text) {
    // The outer hook is back in place while the line is logged; otherwise Log would call this
    // method again without end.
    auto own = std::exchange(logHook, _outerLog);
    Log(LogKind::Info, text);
    logHook = std::move(own);
    // The kind decides first, then the beginning or content of the text. What fits none of these
    // cases is only logged.
    if (kind == LogKind::Exception) Note("an exception was caught: " + text);
    else if (kind == LogKind::Error) Note("an error was logged: " + text);
    else if (text.starts_with(errorColor))
        Note("an error was logged: " + text.substr(errorColor.size(), text.find("</color>") - errorColor.size()));
    else if (const size_t costs = text.find("[costs] "); costs != text.npos) HearCosts(text.substr(costs + 8));
    else if (text.starts_with("still alive")) Note("an object outlives the game, " + text);
}

// Time and the developer's window take what they want. Everything else has a price that the player has read.
void StoryRules::HearCosts(const std::string& text) {
    const std::string command = text.substr(0, text.find(' '));
    const bool isByItself =
        command.find("trigger") != command.npos || command.starts_with("developer/") || command == "location-change";
    // From "upgrade takes 4 of 7, and was to take 6" this reads 4 and 6. Paying less than was
    // shown is accepted only when the story isn't played as written; a higher price is always
    // noted, unless the command is exempt. If the text doesn't fit, both stay 0 and the difference
    // is noted.
    int taken = 0, counted = 0;  // a countdown goes on while an answer is late, and gets cheaper to skip
    std::sscanf(text.c_str(), "%*s takes %d of %*d, and was to take %d", &taken, &counted);
    if (isByItself || _ownCommands.contains(command) || (!playedAsWritten && taken < counted)) return;
    Note("the price was another one: " + text);
}

void StoryRules::HearServer(const std::string& text) {
    Log(LogKind::Info, "server: " + text);
    // The answer to another command may tell of a change in the time that the game sees run out.
    UserData* hub = ApplicationBase::GetUserData();
    // With more than one answer outstanding, this complaint about time is let pass. With one or
    // none it is a fault.
    const bool isEarly =
        text.find("no time has run out here") != text.npos && hub && hub->dataAccess->unansweredCount() > 1;
    if (!isEarly && !text.starts_with("from the game: ")) Note("the server says: " + text);
}

// Keeps only the first unannounced fault, up to its first line break and at most 400 characters.
// Announced texts are looked for as parts of it and stay in force, so one "allow" covers any
// number of faults.
void StoryRules::Note(const std::string& fault) {
    bool isAnnounced = fault.find(DirectServer::orderedRefusal) != fault.npos;
    if (!playedAsWritten) isAnnounced |= fault.find("Wait for server response") != fault.npos;  // a reward tapped twice
    // Goes through all of them even after a match, because each that fits must be marked as come
    // for End.
    for (Announced& one : _announced)
        if (fault.find(one.text) != fault.npos) isAnnounced = one.came = true;
    if (!isAnnounced && _fault.empty()) _fault = fault.substr(0, std::min<size_t>(fault.find('\n'), 400));
}

void StoryRules::Record(const std::string& path, const std::string& header) {
    _record = open(path.c_str(), O_CREAT | O_TRUNC | O_WRONLY | O_CLOEXEC, 0666);
    WriteDown(header);
}

// In a copy of the process, the record goes on from here; afterwards, what the copy has written goes.
void StoryRules::WriteDown(const std::string& line) {
    // A copy shares the file but counts its own length. If this process stands at 100 and a copy
    // has written up to 140, the next line here cuts the file back to 100 and goes there. Below 0
    // there is no record.
    if (_record < 0) return;
    const std::string text = line + "\n";
    if (ftruncate(_record, _recordLength) == 0)
        _recordLength += pwrite(_record, text.data(), text.size(), _recordLength);
}

// What ends takes its windows, hints, menus and cards with it, as soon as they have faded. Those that opened later want
// to tell of it.
void StoryRules::FindStale(const std::vector<Script::Seen>& seen) {
    // Counts for each view and subject the looks since the subject ended. The fifth look in a row
    // that finds it over is a fault, and since looks come every tenth frame, that leaves some
    // forty frames to fade.
    std::map<Speech, int> looks;
    for (auto& [view, about] : Speakers(seen)) {
        looks[{view, nullptr}] = 0;  // of what is no more, it speaks only later
        for (ISubject* subject : about.subjects()) {
            const bool isOver = !subject || subject->isOver();
            const auto before = _looksSinceEnd.find({view, subject});
            // Not seen before it ended: this view opened afterwards and may speak of it. Leaving
            // it out of the new map keeps it exempt at the next looks.
            if (isOver && before == _looksSinceEnd.end()) continue;
            const int count = looks[{view, subject}] = isOver ? before->second + 1 : 0;
            if (count == 5) Note(std::string(view->viewClass().name) + " still speaks of what is over");
        }
    }
    // Replacing the whole map forgets views that have gone.
    _looksSinceEnd = std::move(looks);
}

// After a step only the texts are checked; the looks are judged every tenth frame, which gives
// FindStale an even count.
void StoryRules::ReadScreen(bool judgeLooks) {
    const std::vector<Script::Seen> seen = Script::Look();
    for (auto& one : seen)
        if (HasGap(one.text)) Note("the screen shows a bare alias or placeholder: " + one.text);
    if (!judgeLooks) return;
    FindStale(seen);
    const std::vector<std::string> faults = _looks.Judge(seen);
    // Pictures are taken only if a folder is set. They are numbered for each window, so that a
    // second visit doesn't overwrite the first.
    if (const std::string window = _pictures.empty() ? "" : _looks.FreshWindow(); !window.empty()) {
        _nextPicture = fmt::format("{}/{}-{}.png", _pictures, window, ++_pictureCounts[window]);
        Engine::DrawNextFrame();
    }
    if (_looksFile.empty()) {
        for (const std::string& fault : faults) Note("the screen can't be read: " + fault);
        return;
    }
    // With a file for them, faults of the looks are collected there and don't fail the story.
    std::ofstream file(_looksFile, std::ios::app);
    for (const std::string& fault : faults) file << fault << '\n';
}

std::string StoryRules::Play(const std::string& line) {
    const std::string miss = Do(line);
    return _fault.empty() ? miss : std::exchange(_fault, {});  // what came first is the likelier cause
}

// Like Play, but a step that can't be done only raises the count of misses; just what the rules
// noted is returned.
std::string StoryRules::Try(const std::string& line) {
    _missCount += !Do(line).empty();
    return std::exchange(_fault, {});
}

std::string StoryRules::Do(const std::string& text) {
    // Written before the step runs, so that the record also holds the step at which the game
    // breaks down.
    WriteDown(text);
    std::istringstream line(text);
    std::string step, fault;
    line >> step;
    if (step == "expect" || step == "allow") {
        line >> std::quoted(_announced.emplace_back().text);
        // An allowed text counts as come from the start, so End doesn't miss it. An expected one
        // has to be seen by Note first.
        _announced.back().came = step == "allow";
        return _announced.back().text.empty() ? "a text is missing" : "";
    }
    // "send shop/buy {}" adds "shop/buy". The player has read no price for such a command, so
    // HearCosts leaves it alone.
    if (step == "send") _ownCommands.insert(text.substr(5, text.find(' ', 5) - 5));
    _game->Run(text, fault);
    ReadScreen(false);
    return fault;
}

// Returns the first difference in resources, then any resource, object or character still waiting.
// It holds only for a game at rest, which is why End waits before asking and asks again.
std::string StoryRules::CompareWithServer() {
    if (!IsOnLine()) return "";
    UserData* hub = ApplicationBase::GetUserData();
    const Game& server = _game->server.game();
    for (auto& resource : hub->resourcesHandler()->GetResources()) {
        const int id = resource->instanceId();
        if (resource->amount() != server.Amount(id))
            return fmt::format("the game has {} of resource {}, the server {}", resource->amount(), id,
                               server.Amount(id));
        if (resource->fakeAmount() != resource->amount())
            return fmt::format("of {} of resource {} the player may use {}", resource->amount(), id,
                               resource->fakeAmount());
        if (resource->isProcessing()) return fmt::format("resource {} still waits for an answer", id);
    }
    // Whatever the server knows but the game has no model for is passed over.
    for (int id : server.Ids("objects"))
        if (auto* object = hub->locationHandler()->GetObjectInstance(id); object && object->isProcessing())
            return fmt::format("object {} still waits for an answer", id);
    for (int id : server.Ids("characters"))
        if (auto* character = hub->locationHandler()->GetCharacter(id); character && character->isProcessing())
            return fmt::format("character {} still waits for an answer", id);
    return "";
}

// Checks first for a refusal that was never used, then lets go the answers held back, as the game
// can't come to rest without them.
std::string StoryRules::End() {
    if (playedAsWritten && _game->server.waitsToRefuse()) return "the command that was to be refused never came";
    _game->server.Release();
    // A careless or hurried player may stop before a window that can't be closed. Dismissing would
    // then fail, so the end is not judged.
    if (!playedAsWritten && WantsAnAnswer()) return "";
    std::string fault;
    // A difference from the server may settle, so up to six rounds are allowed and only the last
    // one's difference is returned. A fault of a step ends it at once.
    for (int round = 0; round < 6 && IsOnLine(); ++round) {  // loot lands, and what it brings opens windows
        for (const char* step : {"dismiss", "wait 2"})
            if (fault = Play(step); !fault.empty()) return fault;
        if (fault = CompareWithServer(); fault.empty()) break;
    }
    if (!fault.empty()) return fault;
    for (Announced& one : _announced)
        if (playedAsWritten && !one.came) return "the expected \"" + one.text + "\" never came";
    return "";
}

// Compares what a player finds before and after a reload. End brings the game to rest both times,
// as a snapshot is only meaningful then. Away from the own settlement or cut off, there is nothing
// to compare.
std::string StoryRules::EndAgain() {
    if (!IsOnLine() || ApplicationBase::GetUserData()->locationHandler()->isVisiting()) return "";
    CursorModeController* modes = ApplicationBase::GetUserData()->cursorModesController();
    // A cursor mode and its hint would not survive the reload and would show up as a difference.
    modes->CancelMode();
    modes->HideHint();
    std::string fault = Play("wait 20");  // what shows itself in passing goes
    if (fault.empty()) fault = End();
    if (!fault.empty()) return fault;
    const Snapshot before = Snapshot::Take(_game->server.game());
    for (const char* step : {"reload", "ready"})
        if (fault = Play(step); !fault.empty()) return fault;
    fault = End();
    return fault.empty() ? before.DifferenceTo(Snapshot::Take(_game->server.game())) : fault;
}

bool StoryRules::IsForPlayers(const SceneObject* view) {
    if (view->name == "ButtonApplicationEscape") return false;
    // Climbs through the parents, so that a view deep inside the developer's window is ruled out
    // too.
    for (; view; view = view->parent())
        if (view->name == "DeveloperWindow") return false;
    return true;
}

bool StoryRules::WantsAnAnswer() {
    if (!Script::isReady()) return false;
    const WindowObjectService* windows = ApplicationBase::GetUserData()->uiModel()->windowObjectService;
    // A window that can't be closed waits for the player to decide. Dialogs and other windows have
    // queues of their own, so both are asked.
    auto wants = [](const DialogService* queue) {
        return std::ranges::any_of(queue->topOpenedWindowModels, [](auto& window) { return !window->canClose; });
    };
    return wants(windows->dialogService) || wants(windows->windowService);
}

std::string StoryRules::AfterTheGame() {
    // The game is destroyed by now, so the pointer must not be used again. Lines about objects
    // still alive reach Note through HearLog and are returned as the fault.
    _game = nullptr;
    Object::ReportAlive();
    return std::exchange(_fault, {});
}

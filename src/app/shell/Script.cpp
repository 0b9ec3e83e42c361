/*
 * Runs a text script against the game, one step to a line. Run takes the first word, finds its
 * handler in the steps table and hands it the rest of the line; the handler reads its own
 * arguments, feeds Input or asks the server, and plays frames until the result shows or its
 * patience ends. A step that fails throws BadStep, which Run turns into a fault text, and
 * Script::Play stops there. Views are found through Script::Look, while map places, travel and
 * server commands go through the static functions that ConnectToGame fills.
 */
#include "app/shell/Script.h"
#include <SDL.h>
#include <cstdio>
#include <sstream>
#include "app/shell/StartTimes.h"
#include "engine/Engine.h"
#include "engine/core/MainThreadExecutor.h"
#include "engine/core/ManualClock.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/records/Record.h"
#include "engine/scene/Input.h"
#include "engine/scene/Parts.h"
#include "engine/scene/World.h"
#include "foundation/LanguageUtil.h"

// Holds until ConnectToGame replaces it. The functions below start empty, and calling an empty
// std::function throws, so they must be tested before use.
std::function<bool()> Script::isReady = [] { return true; };
std::function<std::optional<Vec2>(int)> Script::placeOfObject;
std::function<std::optional<Vec2>(int)> Script::placeOfCharacter;
std::function<std::optional<Vec2>(Vec2)> Script::placeOfCell;
std::function<bool(int)> Script::travel;
std::function<bool(int)> Script::showObject;
std::function<bool()> Script::closeWindow;
std::function<int()> Script::level;
std::function<void(const std::string&, const Value&, bool, Script::Answered)> Script::send;
std::function<void()> Script::afterFrame;

namespace {
const float frameLength = 1 / 30.f;

// Beside a server of its own process, the game must keep to the real clock.
float AwaitRealFrame() {
    static uint64_t last = SDL_GetTicks64();
    MainThreadExecutor::Rest(0.016);
    const uint64_t before = std::exchange(last, SDL_GetTicks64());
    // A stall counts for a tenth of a second at most: 250 ms become a step of 0.1, not 0.25.
    return std::min(0.1f, static_cast<float>(last - before) / 1000);
}

// Runs the engine for this much game time, at least one frame, so Play(0) means a single frame.
// The condition is asked after each frame and ends the wait early; without one, the whole time is
// played. The frame length counts only under the manual clock.
void Play(float seconds, const std::function<bool()>& enough = {}, float frame = frameLength) {
    double played = 0;
    do {
        const float step = ManualClock::runs() ? frame : AwaitRealFrame();
        Engine::Step(step);
        if (Script::afterFrame) Script::afterFrame();
        played += step;
        if (enough && enough()) return;
    } while (played < seconds - 0.001);
}

// Only the two ends of a long wait are played in short frames: what has just begun, and what is about to be seen.
void Wait(float seconds) {
    // Under the manual clock, Wait(3606) has a middle of 3600; a 300th of it is 12 and is cut to
    // 10, so 360 long frames stand between two ends of 90 short ones. Below 7 seconds there is no
    // long part.
    const float end = 3, middle = seconds - 2 * end;
    if (middle < 1) return Play(seconds);
    const float frame = std::clamp(middle / 300, 0.1f, 10.f);
    const float longFrames = std::floor(middle / frame) * frame;
    Play(end);
    // Half a frame less keeps a rounding error from adding one more long frame.
    Play(longFrames - frame / 2, {}, frame);
    Play(seconds - longFrames - end);
}

std::string Plain(const std::string& text) {  // without its tags
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        // A "<" with no ">" after it stays in the text, so "1 < 2" comes out unchanged.
        size_t end = text[i] == '<' ? text.find('>', i) : std::string::npos;
        if (end != std::string::npos) i = end;
        else plain += text[i];
    }
    return plain;
}

// Adds the object before its children, so later entries lie over earlier ones within a tree. The
// clip is passed by value: a mask narrows it for its own branch and leaves the siblings alone.
void Look(const SceneObject& object, const Matrix& around, Rect clip, bool onMap, std::vector<Script::Seen>& seen) {
    if (!object.activeSelf()) return;
    const Matrix matrix = around * object.localMatrix();
    std::string text;
    for (auto& component : object.components()) {
        if (!component->running()) continue;
        // A faded group hides its whole branch, so the walk ends here without a look at the
        // children.
        if (auto* group = As<FadeGroup>(component.get()); group && group->alpha() < 0.02f) return;
        if (As<ClipMask>(component.get())) clip = clip.Intersected(matrix.Bounds(object.rect()));
        if (auto* label = As<RichLabel>(component.get()); label && label->alpha() > 0.02f) text = Plain(label->text());
    }
    const Rect place = matrix.Bounds(object.rect()).Intersected(clip);
    if (place.width > 0.5f && place.height > 0.5f)
        seen.push_back({const_cast<SceneObject*>(&object), place, text, matrix, clip, onMap});
    for (auto& child : object.children()) Look(*child, matrix, clip, onMap, seen);
}

void PrintTree() {
    for (const Script::Seen& one : Script::Look()) {
        int depth = 0;
        for (SceneObject* at = one.object->parent(); at; at = at->parent()) ++depth;
        std::string classes;
        for (auto& component : one.object->components())
            classes += std::string(classes.empty() ? "" : "+") + component->viewClass().name;
        std::printf("%*s%s %s%s%s%s [%.0f %.0f %.0fx%.0f]\n", depth * 2, "", one.object->name.c_str(), classes.c_str(),
                    one.text.empty() ? "" : " \"", one.text.c_str(), one.text.empty() ? "" : "\"", one.place.x,
                    one.place.y, one.place.width, one.place.height);
    }
}

// A word, or what stands in quotes.
std::string Next(std::istream& line, bool* quoted = nullptr) {
    std::string word;
    line >> std::ws;
    // Lets a caller tell the keyword object from a view whose caption is "object".
    if (quoted) *quoted = line.peek() == '"';
    if (line.peek() != '"') {
        line >> word;
        return word;
    }
    line.get();
    // Spaces inside the quotes belong to the word; without a closing quote it is the rest of the
    // line.
    std::getline(line, word, '"');
    return word;
}

struct BadStep {
    std::string why;
};

// Where it is, once nobody stands before it.
template<class F>
std::optional<Vec2> Reachable(F find) {
    std::optional<Vec2> place = find();
    if (!place) Play(60, [&] { return bool(place = find()); });
    return place;
}

// The same, once the map no longer glides.
template<class F>
std::optional<Vec2> Resting(F find) {
    std::optional<Vec2> place = Reachable(find), before;
    if (!place) return {};
    Play(5, [&] {
        // The last frame's place moves to before, so two neighbouring frames are compared: from
        // 100 to 103 it still glides, from 103 to 103.2 it rests. After 5 seconds the latest place
        // is taken even if it moves.
        before = std::exchange(place, find());
        return place && before && (*place - *before).length() < 0.5f;
    });
    return place ? place : Reachable(find);
}

std::optional<Script::Seen> FindSeen(const std::string& wanted) {
    const auto all = Script::Look();
    // A whole match beats a partial one wherever it lies: for "Buy", a view "Buy" wins over a
    // later "Buy now". Both loops run from the end, where the later entries stand, and the second
    // looks at texts only, not names.
    for (size_t i = all.size(); i--;)
        if (all[i].text == wanted || all[i].object->name == wanted) return all[i];
    for (size_t i = all.size(); i--;)
        if (all[i].text.find(wanted) != std::string::npos) return all[i];
    return {};
}

// A window takes no taps while it fades in.
bool TakesTaps(const Script::Seen& view) {
    auto* window = view.object->GetAbove<Canvas>();
    // A view without a canvas above it counts as ready; otherwise a press at its centre must meet
    // something in that window.
    return !window || !Input::HitAll(view.place.center(), window->node).empty();
}

// A finger would miss what is still swinging open. What never rests is taken where it is after a second.
Rect RestingView(const std::string& wanted) {
    std::optional<Rect> place;
    Play(5, [&] { return bool(place = Script::Find(wanted)); });
    if (!place) throw BadStep{"nothing shows \"" + wanted + "\""};
    int stillFrames = 0;
    Play(1, [&] {
        const Rect before = *place;
        const auto seen = FindSeen(wanted);
        if (seen) place = seen->place;
        const bool still = seen && TakesTaps(*seen) && (place->center() - before.center()).length() < 0.2f &&
                           std::abs(place->width - before.width) < 0.2f;
        // Any frame of movement starts the count again, so three still frames in a row are needed.
        stillFrames = still ? stillFrames + 1 : 0;
        return stillFrames >= 3;
    });
    return *place;
}

// An earlier press wouldn't count.
void AwaitSeen(Vec2 point) {
    if (!Input::HasBeenSeen(point)) Play(1, [&] { return Input::HasBeenSeen(point); });
}

float NextNumber(std::istream& line) {
    float number;
    if (!(line >> number)) throw BadStep{"a number is missing"};
    return number;
}

int NextInt(std::istream& line) { return static_cast<int>(NextNumber(line)); }

Vec2 NextPoint(std::istream& line) {  // counted from the upper left, as pictures show it
    // One declaration reads its values from left to right, so x is taken first; arguments of one
    // call would have no such order.
    const float x = NextNumber(line), y = NextNumber(line);
    // Input counts from the bottom: on a screen 720 high, a y of 100 becomes 620.
    return {x, Device::screenSize.y - y};
}

Vec2 NextTarget(std::istream& line) {
    line >> std::ws;
    // A caption that begins with a digit has to be quoted, or it is read as a point.
    if (std::isdigit(line.peek())) return NextPoint(line);
    bool quoted;
    const std::string wanted = Next(line, &quoted);
    if ((wanted == "object" || wanted == "character") && !quoted) {
        const int id = NextInt(line);
        auto& find = wanted == "object" ? Script::placeOfObject : Script::placeOfCharacter;
        if (!find) throw BadStep{"there is no map"};
        // An object stands still once the map rests, but a character may walk on, so its place is
        // taken as soon as there is one.
        auto place = wanted == "object" ? Resting([&] { return find(id); }) : Reachable([&] { return find(id); });
        if (!place) throw BadStep{"there is no " + wanted + " " + std::to_string(id) + " on the screen"};
        return *place;
    }
    if (wanted == "cell" && !quoted) {
        const float x = NextNumber(line), y = NextNumber(line);
        auto place = Script::placeOfCell ? Resting([&] { return Script::placeOfCell({x, y}); }) : std::nullopt;
        if (!place) throw BadStep{"the cell can't be reached"};
        return *place;
    }
    return RestingView(wanted).center();
}

void AwaitReady() {
    const float patience = ManualClock::runs() ? 30 : 300;
    // A new device asks the player to agree first.
    Play(patience, [] { return Script::isReady() || Script::Find("AppPolicyConfirmWindow"); });
    if (!Script::isReady())
        if (auto agree = Script::Find(PreloaderTranslator::Translate("ui_button_confirm"))) {
            AwaitSeen(agree->center());
            Input::Press(agree->center());
            Play(0);
            Input::Release(agree->center());
        }
    Play(patience, [] { return Script::isReady(); });
    if (!Script::isReady()) throw BadStep{"the first location did not appear"};
    StartTimes::Mark("drawing");
    std::printf("ready after %s\n", StartTimes::Report().c_str());
}

// Whatever else announces itself is closed, one window after the other.
void CloseWindowsUntil(const std::string& wanted) {
    for (int tries = 0; tries < 20; ++tries) {
        // Each try gives the wanted view up to a second to appear before another window is closed;
        // with no close button in sight, the next try simply waits again.
        Play(1, [&] { return bool(Script::Find(wanted)); });
        if (Script::Find(wanted)) return;
        const auto button = Script::Find("buttonClose");
        if (!button) continue;
        AwaitSeen(button->center());
        Input::Press(button->center());
        Play(0.05f);
        Input::Release(button->center());
    }
    throw BadStep{"nothing shows \"" + wanted + "\""};
}

enum class Then { Apply, Reload };  // a new start shows the state without the windows that would announce it

void AskServer(const std::string& command, const Value& params, Then then) {
    if (!Script::send) throw BadStep{"there is no game"};
    // Shared with the callback, because an answer may come after the wait has ended and this
    // function has returned. Unset means no answer yet, an empty text means done, and other text
    // is the refusal.
    auto refusal = std::make_shared<std::optional<std::string>>();
    Script::send(command, params, then == Then::Apply, [refusal](std::string why) { *refusal = std::move(why); });
    Play(10, [&] { return refusal->has_value(); });
    if (!*refusal) throw BadStep{"the server doesn't answer"};
    if (!(*refusal)->empty()) throw BadStep{**refusal};
    if (then == Then::Apply) return;
    Engine::Reload();
    Play(0);
    AwaitReady();
}

// Windows come one after the other, and a later level brings more of them.
void CloseAllWindows() {
    for (int closed = 0; closed < 20; ++closed) {
        // Gives the next window time to come up. A pass that finds none ends the step, and twenty
        // that each close one throw instead.
        Play(0.8f);
        if (!Script::closeWindow || !Script::closeWindow()) return;
    }
    throw BadStep{"a window doesn't close"};
}

void Press(std::istream& line, float seconds) {
    const Vec2 at = (line >> std::ws).eof() ? Input::mousePosition : NextTarget(line);
    AwaitSeen(at);
    Input::Press(at);
    Play(seconds);
    Input::Release(at);
    Play(0.05f);
}

void Drag(std::istream& line) {
    Vec2 from = NextTarget(line), to = NextTarget(line);
    AwaitSeen(from);
    Input::Press(from);
    Play(0.05f);
    // Further targets are read while the finger stays down, so one drag can pass through several
    // points.
    for (;; from = to, to = NextTarget(line)) {
        for (int i = 1; i <= 12; ++i) {
            // A leg takes twelve moves, a frame each: from x 0 to 120 the finger goes 10 at a
            // time.
            Input::Move(Lerp(from, to, static_cast<float>(i) / 12));
            Play(0);
        }
        if ((line >> std::ws).eof()) break;
    }
    Play(0.1f);
    Input::Release(to);
    Play(0.05f);
}

void PutFinger(std::istream& line) {
    const int finger = NextInt(line);
    const Vec2 at = NextTarget(line);
    const bool rests = std::ranges::any_of(Input::touches, [=](auto& touch) { return touch.id == finger; });
    if (rests) Input::Move(at, finger);
    else Input::Press(at, finger, true);
    Play(0);
}

void LiftFinger(std::istream& line) {
    const int finger = NextInt(line);
    for (const Touch& touch : Input::touches)
        if (touch.id == finger) Input::Release(touch.position, finger);
    Play(0);
}

void Await(std::istream& line, bool shown) {
    const std::string wanted = Next(line);
    bool come = false;
    Play(5, [&] { return come = Script::Find(wanted).has_value() == shown; });
    if (!come) throw BadStep{shown ? "nothing shows \"" + wanted + "\"" : "\"" + wanted + "\" is still there"};
}

void SavePicture(std::istream& line) {
    // Script::Play has frames drawn only when asked for, so without this the saved picture could
    // be an old one.
    Engine::DrawNextFrame();
    Play(0);
    const std::string file = Next(line);
    if (!Engine::screen() || !Engine::screen()->SavePng(file)) throw BadStep{"can't write " + file};
}

void Resize(std::istream& line) {
    const int width = NextInt(line), height = NextInt(line);
    if (!Engine::screen() || width <= 0 || height <= 0) throw BadStep{"the screen can't get this size"};
    Engine::screen()->Resize(width, height);
    Engine::DrawNextFrame();
    Play(0.1f);
}

void Travel(std::istream& line) {
    const int location = NextInt(line);
    if (!Script::travel || !Script::travel(location)) throw BadStep{"there is no location " + std::to_string(location)};
    // isReady speaks for the current location, which may still be the old one right after the
    // call.
    Play(0.5f);
    Play(30, [] { return Script::isReady(); });
    if (!Script::isReady()) throw BadStep{"the location did not appear in 30 seconds"};
}

void ShowObject(std::istream& line) {
    const int object = NextInt(line);
    if (!Script::showObject || !Script::showObject(object))
        throw BadStep{"there is no object " + std::to_string(object)};
    Play(0.2f);
    // The place itself is dropped; the call is here to wait until the camera rests.
    Resting([&] { return Script::placeOfObject(object); });
}

void ReachLevel(std::istream& line) {
    Value params;
    // The command takes a difference: level 12 asked for at level 5 sends 7.
    params["level_count"] = NextInt(line) - (Script::level ? Script::level() : 0);
    AskServer("developer/get-resources", params, Then::Reload);
}

void Give(std::istream& line) {
    Value params;
    params["resource_id"] = NextInt(line);
    params["resource_count"] = NextInt(line);
    AskServer("developer/get-resources", params, Then::Apply);
}

void PassTime(std::istream& line) {
    Value params;
    params["seconds"] = NextInt(line);
    AskServer("developer/pass-time", params, Then::Reload);
}

void Send(std::istream& line) {
    const std::string command = Next(line);
    std::string params = "{}";
    // With nothing after the command, getline fails before it touches params, and "{}" is sent.
    std::getline(line >> std::ws, params);
    AskServer(command, FromJson<Value>(params), Then::Apply);
}

const std::map<std::string, void (*)(std::istream& line)> steps{
    {"ready", [](auto&) { AwaitReady(); }},
    {"wait", [](auto& line) { Wait(NextNumber(line)); }},
    {"tap", [](auto& line) { Press(line, 0.05f); }},
    {"hold", [](auto& line) { Press(line, 1.2f); }},
    {"drag", Drag},
    {"finger", PutFinger},
    {"lift", LiftFinger},
    {"wheel",
     [](auto& line) {
         Input::Wheel(NextNumber(line));
         Play(0.05f);
     }},
    {"type",
     [](auto& line) {
         Input::Text(Next(line));
         Play(0.05f);
     }},
    {"key",
     [](auto& line) {
         Input::Key(Next(line));
         Play(0.05f);
     }},
    {"see", [](auto& line) { Await(line, true); }},
    {"miss", [](auto& line) { Await(line, false); }},
    {"until", [](auto& line) { CloseWindowsUntil(Next(line)); }},
    {"dismiss", [](auto&) { CloseAllWindows(); }},
    {"picture", SavePicture},
    {"tree", [](auto&) { PrintTree(); }},
    {"size", Resize},
    {"travel", Travel},
    {"show", ShowObject},
    {"level", ReachLevel},
    {"later", PassTime},
    {"give", Give},
    {"send", Send},
    {"reload",
     [](auto&) {
         Engine::Reload();
         Play(0);
     }},
};
}  // namespace

std::vector<Script::Seen> Script::Look() {
    std::vector<Seen> seen;
    const Rect screen{0, 0, Device::screenSize.x, Device::screenSize.y};
    for (auto& child : Scene::root()->children()) {
        auto* canvas = child->Get<Canvas>();
        if (canvas && canvas->overlay) ::Look(*child, {}, screen, false, seen);
    }
    if (Camera* camera = Camera::main())
        Scene::root()->Visit([&](const SceneObject& object) {
            if (!object.activeInTree()) return false;
            // Reported as a single pixel with no text, so that a script can find an effect by its
            // name.
            if (object.name.starts_with("effect ")) {
                const Vec2 at = camera->worldToScreen(object.worldPosition());
                if (screen.Contains(at))
                    seen.push_back({const_cast<SceneObject*>(&object), {at.x, at.y, 1, 1}, "", {}, screen, true});
            }
            auto* canvas = object.Get<Canvas>();
            // ::Look applies the object's own matrix itself, so the camera's view is joined with
            // the parent's.
            if (canvas && !canvas->overlay)
                ::Look(object, camera->view() * object.parent()->worldMatrix(), screen, true, seen);
            // The branch below a canvas has been walked by ::Look and must not be listed twice.
            return !canvas;
        });
    return seen;
}

std::optional<Rect> Script::Find(const std::string& wanted) {
    const auto found = FindSeen(wanted);
    return found ? std::optional(found->place) : std::nullopt;
}

// Blank lines and those that begin with # succeed at once. The fault is written only on failure,
// and exceptions other than the two kinds caught here reach the caller.
bool Script::Run(const std::string& text, std::string& fault) {
    std::istringstream line(text);
    const std::string step = Next(line);
    if (step.empty() || step[0] == '#') return true;
    try {
        const auto known = steps.find(step);
        if (known == steps.end()) throw BadStep{"there is no step \"" + step + "\""};
        known->second(line);
        return true;
    } catch (const BadStep& bad) {
        fault = bad.why;
        return false;
    } catch (const DataError& error) {
        fault = error.what();
        return false;
    }
}

int Script::Play(const std::string& path) {
    const std::string text = Files::Read(path);
    if (text.empty()) {
        std::fprintf(stderr, "The script %s can't be read.\n", path.c_str());
        return 1;
    }
    Engine::DrawOnlyWhenAsked();  // nobody watches, and drawing without a screen takes a whole core
    std::istringstream lines(text);
    std::string line, fault;
    for (int number = 1; std::getline(lines, line); ++number) {
        if (!Run(line, fault)) {
            std::fprintf(stderr, "%s:%d: %s: %s\n", path.c_str(), number, line.c_str(), fault.c_str());
            return 1;
        }
        std::fflush(stdout);
    }
    return 0;
}

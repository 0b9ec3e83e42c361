/*
 * Goes through the things seen on the screen and gathers faults in how they are sized, placed and
 * covered. Judge first takes each resting thing alone and notes texts, buttons and possible
 * covers, then compares each text with what comes later in the list, which counts as lying above
 * it. The places from the look before decide what rests, so looks must follow each other on the
 * same ScreenLooks. FreshWindow uses the texts of the latest Judge through pointers into its list,
 * which must still be alive then.
 */
#include "tests/story/ScreenLooks.h"
#include <algorithm>
#include <fmt/format.h>
#include <sstream>
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scene.h"
#include "engine/scene/ScrollArea.h"
#include "ui/buttons/ButtonFace.h"

namespace {
const float smallestText = 24;  // the look's 30, shrunk to 80 %
const float slack = 3;
const float thumbRoom = 16;       // between two buttons; their rims and lips use some of it up
const float mostEnlarged = 1.8f;  // units for a pixel of a picture, beyond which it is soft
const int patience = 2;           // judgements

bool StandsByItself(const ViewClass& view) {
    static const char* const kinds[] = {"BaseWindow",
                                        "HintBaseView",
                                        "BaseNotification",
                                        "TextNotification",
                                        "NotificationView",
                                        "Bubble",
                                        "EpisodeItemPopupView",
                                        "CommentView",
                                        "ParticleImageTargetBase",
                                        "LocationsListView",
                                        "GameNotificationView",
                                        "RestartNotificationView",
                                        "PreloaderView",
                                        "SampleStoreSheet",
                                        "FrameMonitor",
                                        "AccountDeleteNotificationView"};
    static std::map<const ViewClass*, bool> known;  // asked for each text in each look
    const auto [at, isNew] = known.try_emplace(&view);
    if (isNew) at->second = std::ranges::any_of(kinds, [&](const char* kind) { return view.Is(kind); });
    return at->second;
}

// What stands by itself: its parts may not lie on each other, but it may lie on anything else.
const SceneObject* WindowOf(const SceneObject* object) {
    for (const SceneObject* at = object; at; at = at->parent())
        for (auto& component : at->components())
            if (StandsByItself(component->viewClass())) return at;
    return nullptr;
}

// "QuestBookWindow/QuestCard/title": the classes above a part, without plain nodes.
std::string PathOf(const SceneObject* object) {
    std::string path = object->name;
    int count = 0;
    for (const SceneObject* at = object->parent(); at && count < 4; at = at->parent()) {
        std::string name;
        for (auto& component : at->components()) {
            const std::string own = component->viewClass().name;
            if (component->viewClass().Is("UIComponent")) name = own;
        }
        if (name.empty()) continue;
        path = name + "/" + path;
        ++count;
        if (WindowOf(at) == at) break;
    }
    return path;
}

std::string Name(const Script::Seen& one) { return fmt::format("{}\t\"{}\"", PathOf(one.object), one.text); }

bool IsSolid(const SceneObject* object) {
    for (auto& component : object->components()) {
        if (!component->running()) continue;
        if (auto* plate = As<PlateView>(component.get()); plate && plate->alpha() > 0.5f) return true;
        if (auto* picture = As<TexturePicture>(component.get());
            picture && picture->texture() && picture->alpha() > 0.5f)
            return true;
    }
    return false;
}

// The place of something turned is the box around it, whose corners are empty.
bool IsTurned(const Script::Seen& one) { return std::abs(one.matrix.right.y) > 0.01f * std::abs(one.matrix.right.x); }

// A jump button floats over its list, which scrolls on under it.
bool Covers(const Script::Seen& one) {
    return !one.onMap && !IsTurned(one) && one.object->name != "jumpButton" && IsSolid(one.object);
}

Rect Whole() { return {0, 0, Device::screenSize.x, Device::screenSize.y}; }

// Rects that don't meet may come out of an intersection with a negative size; clamping keeps two
// negative sides from making a positive area.
float Area(const Rect& rect) { return std::max(0.f, rect.width) * std::max(0.f, rect.height); }

// Pixels for one unit: 1 on a screen 1080 high, 2 on one 2160 high.
float Unit() { return Device::screenSize.y / 1080; }

// A word that is wider than its room goes on in the next line.
bool BreaksWord(const RichLabel& label, float room) {
    TextStyle style = label.style();
    style.size = label.textSize();
    style.smallest = 0;
    TextLayout word;
    word.SetStyle(style);
    std::istringstream words(label.text());
    for (std::string one; words >> one;) {
        word.SetText(one);
        if (word.Preferred().x > room + slack) return true;
    }
    return false;
}

// The card or panel on which a part lies, unless it scrolls there. What is narrow may wear its texts at its rim.
const SceneObject* PanelBelow(const SceneObject* object) {
    // The first plate wider than 400 decides: if it is neither card nor inset, the answer is null,
    // though a card may lie further out.
    for (const SceneObject* at = object->parent(); at && !at->Get<ScrollArea>(); at = at->parent())
        if (auto* plate = at->Get<PlateView>(); plate && at->rect().width > 400)
            return plate->plate == Plate::Card || plate->plate == Plate::Inset ? at : nullptr;
    return nullptr;
}

// How many units a pixel of its picture takes.
float Enlargement(const Script::Seen& one) {
    Vec2 pixels;
    for (auto& component : one.object->components()) {
        if (!component->running()) continue;
        if (auto* picture = As<TexturePicture>(component.get()); picture && picture->alpha() > 0.5f)
            pixels = picture->preferredSize();
        if (auto* picture = As<Picture>(component.get());
            picture && picture->mode == PictureMode::Simple && picture->alpha() > 0.5f)
            pixels = picture->preferredSize();
    }
    if (pixels.x <= 1 || pixels.y <= 1) return 0;
    const Rect rect = one.object->rect();
    // The side that is stretched less counts: a picture of 100x50 in a rect of 200x200, at scale 1
    // on a screen 1080 high, gives min(2, 4) = 2, which is over the limit.
    return std::min(rect.width / pixels.x, rect.height / pixels.y) * one.matrix.scale() / Unit();
}

// Bars that stay for as long as their time runs: they may not lie on a window.
bool StaysLong(const SceneObject* window) {
    return window && std::ranges::any_of(window->components(), [](auto& component) {
               return component->viewClass().Is("RestartNotificationView") ||
                      component->viewClass().Is("AccountDeleteNotificationView");
           });
}
}  // namespace

std::vector<std::string> ScreenLooks::Judge(const std::vector<Script::Seen>& seen) {
    _faults.clear();
    _prints.clear();
    _covers.clear();
    _buttons.clear();
    _frames.clear();
    std::map<const SceneObject*, Rect> now;
    for (size_t index = 0; index < seen.size(); ++index) {
        const Script::Seen& one = seen[index];
        if (one.onMap) continue;
        // Before the test for rest, as something that moves can still hide a text; the indices go
        // in ascending, which the searches in JudgeNeighbours need.
        if (Covers(one)) _covers.push_back(index);
        const Rect whole = one.matrix.Bounds(one.object->rect());
        now[one.object] = whole;
        // A thing new in this look has no earlier place and is not at rest, so a fault can first
        // count in its second look and be reported in its third.
        if (!Rests(one.object, whole)) continue;
        JudgeFrame(one, whole);
        if (const float scale = Enlargement(one); scale > mostEnlarged && WindowOf(one.object))
            _faults.push_back(fmt::format("blown up\t{}\t{:.1f} times", PathOf(one.object), scale));
        JudgeText(one, index);
        JudgeButton(one, whole);
    }
    for (size_t i = 0; i < _prints.size(); ++i) JudgeNeighbours(seen, i);
    // Not sooner, because the judgements above compare with the last look. Replacing the whole map
    // also forgets objects that are gone.
    _before = std::move(now);

    std::map<std::string, int> counts;  // what stands so for a moment only, nobody reads
    std::vector<std::string> lasting;
    for (const std::string& fault : _faults) {
        // The old counts are read and new ones written, so the same fault found twice in one look
        // advances its count once, and one that is missing from a look starts again. Equal to
        // patience, not above it: a fault that stays is reported at its second count and not in
        // each look after.
        const int count = counts[fault] = _counts[fault] + 1;
        if (count == patience) lasting.push_back(fault);
    }
    _counts = std::move(counts);
    return lasting;
}

std::string ScreenLooks::FreshWindow() {
    // Digits are left out, or a running clock would make the words new in each look.
    std::map<std::string, std::string> words;
    for (const Print& print : _prints) {
        if (!print.window) continue;
        for (auto& component : print.window->components())
            if (component->viewClass().Is("BaseWindow") || component->viewClass().Is("HintBaseView"))
                for (char letter : print.seen->text)
                    if (!std::isdigit(letter)) words[component->viewClass().name] += letter;
    }
    std::swap(words, _words);
    // After the swap, words holds the last look's texts and _words this one's. A window is fresh
    // when both agree and this text has not been reported for its class before; one passed over by
    // the early return comes up in a later call if it still stands unchanged.
    for (auto& [window, text] : _words)
        if (auto before = words.find(window); before != words.end() && before->second == text)
            if (_known.insert(window + text).second) return window;
    return "";
}

bool ScreenLooks::Rests(const SceneObject* object, const Rect& place) const {
    auto before = _before.find(object);
    if (before == _before.end()) return false;
    return (before->second.center() - place.center()).length() < 0.1f &&
           std::abs(before->second.width - place.width) < 0.1f;
}

void ScreenLooks::JudgeFrame(const Script::Seen& one, const Rect& whole) {
    auto* plate = one.object->Get<PlateView>();
    if (!plate) return;
    const SceneObject* window = WindowOf(one.object);
    // Cards are measured only against a frame already met in this look, so the frame must come
    // before them in the list; a tenth of a card may stick out.
    if (auto frame = _frames.find(window); plate->plate == Plate::Card && frame != _frames.end())
        if (Area(one.place.Intersected(frame->second)) < 0.9f * Area(one.place))
            _faults.push_back(fmt::format("outside its window\t{}", PathOf(one.object)));
    if (plate->plate != Plate::Frame) return;
    if (one.object->name == "transformContent") _frames[window] = whole;  // the kitchen's panels stand around its board
    const Rect inside = whole.Intersected(Whole());
    if (inside.width < whole.width - 1 || inside.height < whole.height - 1)
        _faults.push_back(fmt::format("off the screen\t{}", PathOf(one.object)));
}

// A slip of the thumb must not press the next one.
void ScreenLooks::JudgeButton(const Script::Seen& one, const Rect& whole) {
    auto* face = one.object->Get<ButtonFace>();
    // Tabs are let off, and what is turned or partly cut off has no box whose gaps mean anything.
    if (!face || face->plate == Plate::Tab || IsTurned(one) || Area(one.place) < 0.95f * Area(whole)) return;
    const SceneObject* window = WindowOf(one.object);
    if (!window) return;
    for (const Print& other : _buttons) {
        // Each axis gives the gap, negative where the two overlap. Side by side with 10 between
        // them and 50 of shared height, apart is {10, -50}: the gap of 10 is under 16 on a screen
        // 1080 high, and reported. Placed diagonally both are positive, overlapping both are
        // negative, and neither is reported here.
        const Vec2 apart{std::max(whole.x - other.ink.right(), other.ink.x - whole.right()),
                         std::max(whole.y - other.ink.top(), other.ink.y - whole.top())};
        const float gap = std::max(apart.x, apart.y);
        if (other.window == window && gap >= 0 && gap < thumbRoom * Unit() && std::min(apart.x, apart.y) < 0)
            _faults.push_back(fmt::format("too close\t{}\tto {}", PathOf(one.object), PathOf(other.seen->object)));
    }
    _buttons.push_back({&one, window, whole, 0, {}, false});
}

void ScreenLooks::JudgeText(const Script::Seen& one, size_t index) {
    auto* label = one.object->Get<RichLabel>();
    if (!label || one.text.find_first_not_of(" \n") == std::string::npos) return;
    const Rect bounds = label->textBounds();
    const float letters = label->textSize();
    const float line = letters * label->style().lineHeight;
    // Half of the line's extra height goes off above and below: letters of 30 in a line of 36
    // leave ink 30 high, beginning 3 above the lower edge of the bounds.
    const Rect ink =
        one.matrix.Bounds({bounds.x, bounds.y + (line - letters) / 2, bounds.width, bounds.height - line + letters});
    const Rect visible = ink.Intersected(one.clip);
    if (visible.width < 1 || visible.height < 1) return;
    // In units of a screen 1080 high: letters of 30 at a scale of 1.6 on 2160 pixels give 24, just
    // enough.
    const float size = letters * one.matrix.scale() * 1080 / Device::screenSize.y;
    if (size < smallestText - 0.5f) _faults.push_back(fmt::format("too small\t{}\t{:.0f}", Name(one), size));
    const Rect room = one.object->rect();
    // The height may exceed the room by 0.3 of the letters besides the slack: for letters of 30,
    // by 12 in all.
    const bool isCut = bounds.width > room.width + slack || bounds.height - 0.3f * letters > room.height + slack;
    if (label->style().smallest > 0 && room.width > 1 && isCut)
        _faults.push_back(fmt::format("doesn't fit\t{}\t{:.0f}x{:.0f} in {:.0f}x{:.0f}", Name(one), bounds.width,
                                      bounds.height, room.width, room.height));
    if (bounds.height > 1.5f * line && label->style().wrap && BreaksWord(*label, room.width))
        _faults.push_back("breaks a word\t" + Name(one));
    // Only where nothing narrower than the screen clips it: texts cut by the edge of a list are no
    // fault.
    if (one.clip == Whole() && Area(visible) < 0.95f * Area(ink)) _faults.push_back("leaves the screen\t" + Name(one));
    // The card's place comes from the last look, so a card that wasn't there then is not tested.
    if (auto panel = _before.find(PanelBelow(one.object)); panel != _before.end())
        if (ink.x < panel->second.x - slack || ink.right() > panel->second.right() + slack)
            _faults.push_back("leaves its card\t" + Name(one));
    // Turned texts take no part in what follows, neither as covered or overprinted ones nor as
    // words for FreshWindow.
    if (IsTurned(one)) return;
    const bool isLine = bounds.height < 1.5f * line;
    const bool hasTails = isLine && one.text.find_first_of("gjpqy") != std::string::npos;
    const Rect tails = {bounds.x, bounds.y + (line - letters) / 2, bounds.width, 0.2f * letters};
    _prints.push_back(
        {&one, WindowOf(one.object), visible, index, hasTails ? one.matrix.Bounds(tails) : Rect(), isLine});
}

void ScreenLooks::JudgeNeighbours(const std::vector<Script::Seen>& seen, size_t i) {
    const Print& print = _prints[i];
    const float area = Area(print.ink);
    std::string covered;
    auto above = std::ranges::upper_bound(_covers, print.index);
    for (auto at = above; at != _covers.end(); ++at) {
        const Script::Seen& other = seen[*at];
        const Rect part = other.place.Intersected(print.ink);
        const float common = Area(part);
        // Almost wholly hidden texts are dropped, even when a cover found earlier had already been
        // noted; hence the fault is added only after the loop.
        if (common > 0.95f * area) return;  // somebody stands before it
        // A small part of a long line can still swallow a letter: 35x30 on ink of 400x30 is under
        // 9 % of it, yet it is as high as the line and wider than that height.
        const bool hidesLetters =
            print.isLine && part.height > 0.7f * print.ink.height && part.width > print.ink.height;
        const bool hidesTails = Area(other.place.Intersected(print.tails)) > 0.6f * Area(print.tails);
        if (!covered.empty() || (common <= 0.15f * area && !hidesTails && !hidesLetters)) continue;
        const SceneObject* window = WindowOf(other.object);
        // A window of its own may lie on this one, except the long-lasting bars.
        const bool isNear = window == print.window || (print.window && StaysLong(window));
        if (isNear && Rests(other.object, other.matrix.Bounds(other.object->rect())))
            covered = fmt::format("covered\t{}\tby {}", Name(*print.seen), PathOf(other.object));
    }
    if (!covered.empty()) _faults.push_back(covered);
    for (size_t j = i + 1; j < _prints.size(); ++j) {
        const Print& other = _prints[j];
        const Rect common = print.ink.Intersected(other.ink);
        if (other.window != print.window || Area(common) < 0.12f * std::min(area, Area(other.ink))) continue;
        // The covers between the two texts in the list: one that hides nearly all of the common
        // part leaves only the upper text to be seen there.
        const bool isHidden = std::any_of(above, std::ranges::lower_bound(_covers, other.index), [&](size_t between) {
            return Area(seen[between].place.Intersected(common)) > 0.95f * Area(common);
        });
        if (!isHidden) _faults.push_back(fmt::format("overprinted\t{}\twith {}", Name(*print.seen), Name(*other.seen)));
    }
}

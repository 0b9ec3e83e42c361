#include "tests/story/ScreenLooks.h"
#include <fmt/format.h>
#include "engine/Canvas.h"
#include "engine/Device.h"
#include "engine/Scene.h"

namespace {
const float smallestText = 24;  // the look's 30, shrunk to 80 %
const float slack = 3;

struct Print {
    const Script::Seen* seen;
    const SceneObject* window;
    Rect ink;  // in pixels
    size_t index;
};

// What stands by itself: its parts may not lie on each other, but it may lie on anything else.
const SceneObject* WindowOf(const SceneObject* object) {
    static const char* const kinds[] = {"BaseWindow", "HintBaseView", "BaseNotification", "TextNotification",
                                        "NotificationView", "Bubble", "EpisodeItemPopupView", "CommentView",
                                        "ParticleImageTargetBase", "LocationListNeighbourView"};
    for (const SceneObject* at = object; at; at = at->parent())
        for (auto& component : at->components())
            for (const char* kind : kinds)
                if (component->viewClass().Is(kind)) return at;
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

bool IsSolid(const SceneObject* object) {
    for (auto& component : object->components()) {
        if (!component->running()) continue;
        if (auto* plate = As<PlateView>(component.get()); plate && plate->alpha() > 0.5f) return true;
        if (auto* picture = As<TexturePicture>(component.get()); picture && picture->texture() && picture->alpha() > 0.5f) return true;
    }
    return false;
}

// The place of something turned is the box around it, whose corners are empty.
bool IsTurned(const Script::Seen& one) { return std::abs(one.matrix.right.y) > 0.01f * std::abs(one.matrix.right.x); }

float Area(const Rect& rect) { return std::max(0.f, rect.width) * std::max(0.f, rect.height); }
}

std::vector<std::string> ScreenLooks::Judge(const std::vector<Script::Seen>& seen) {
    const float unit = Device::screenSize.y / 1080;
    const Rect screen{0, 0, Device::screenSize.x, Device::screenSize.y};
    std::vector<std::string> faults;
    std::vector<Print> prints;
    std::map<const SceneObject*, Rect> now;
    for (size_t index = 0; index < seen.size(); ++index) {
        const Script::Seen& one = seen[index];
        if (one.onMap) continue;
        const Rect whole = one.matrix.Bounds(one.object->rect());
        now[one.object] = whole;
        auto before = _before.find(one.object);
        const bool rests = before != _before.end() && (before->second.center() - whole.center()).length() < 0.1f &&
            std::abs(before->second.width - whole.width) < 0.1f;
        if (!rests) continue;
        if (auto* plate = one.object->Get<PlateView>(); plate && plate->plate == Plate::Frame) {
            const Rect inside = whole.Intersected(screen);
            if (inside.width < whole.width - unit || inside.height < whole.height - unit)
                faults.push_back(fmt::format("off the screen\t{}\t{:.0f} x {:.0f} units", PathOf(one.object), whole.width / unit, whole.height / unit));
        }
        auto* label = one.object->Get<RichLabel>();
        if (!label || one.text.empty() || label->text().find_first_not_of(" \n") == std::string::npos) continue;
        const Rect bounds = label->textBounds();
        const float scale = one.matrix.scale() / unit;
        const float size = label->textSize() * scale;
        Rect ink = one.matrix.Bounds(bounds);
        const float leading = (label->style().lineHeight - 1) / label->style().lineHeight * ink.height / std::max(1.f, std::round(bounds.height / std::max(1.f, label->textSize() * label->style().lineHeight)));
        ink = {ink.x, ink.y + leading / 2, ink.width, ink.height - leading};
        const std::string what = fmt::format("{}\t\"{}\"", PathOf(one.object), one.text);
        const Rect visible = ink.Intersected(one.clip);
        if (Area(visible) < 0.98f * Area(ink) && Area(visible) > 0.02f * Area(ink) && ink.width > one.clip.width + unit)
            faults.push_back("wider than its list\t" + what);
        if (visible.width < 1 || visible.height < 1) continue;
        if (size < smallestText - 0.5f) faults.push_back(fmt::format("too small\t{}\t{:.0f}", what, size));
        const Rect room = one.object->rect();
        if (label->style().smallest > 0 && room.width > 1 && (bounds.width > room.width + slack || bounds.height - 0.3f * label->textSize() > room.height + slack))
            faults.push_back(fmt::format("doesn't fit\t{}\t{:.0f}x{:.0f} in {:.0f}x{:.0f}", what, bounds.width, bounds.height, room.width, room.height));
        if (Area(ink.Intersected(screen)) < 0.95f * Area(ink) && one.clip == screen) faults.push_back("leaves the screen\t" + what);
        prints.push_back({&one, WindowOf(one.object), visible, index});
    }
    for (size_t i = 0; i < prints.size(); ++i) {
        const Print& print = prints[i];
        const float area = Area(print.ink);
        std::string fault;
        for (size_t k = print.index + 1; k < seen.size(); ++k) {
            if (seen[k].onMap || !IsSolid(seen[k].object) || IsTurned(seen[k])) continue;
            const float covered = Area(seen[k].place.Intersected(print.ink));
            if (covered > 0.95f * area) {
                fault = "-";
                break;
            }
            if (covered > 0.15f * area && fault.empty() && WindowOf(seen[k].object) == print.window && now.at(seen[k].object) == _before[seen[k].object])
                fault = fmt::format("covered\t{}\t\"{}\"\tby {}", PathOf(print.seen->object), print.seen->text, PathOf(seen[k].object));
        }
        if (fault == "-") continue;
        if (!fault.empty()) faults.push_back(fault);
        for (size_t j = i + 1; j < prints.size(); ++j) {
            const Print& other = prints[j];
            if (other.window != print.window) continue;
            const Rect common = print.ink.Intersected(other.ink);
            if (Area(common) < 0.12f * std::min(area, Area(other.ink))) continue;
            bool hidden = false;
            for (size_t k = print.index + 1; k < other.index && !hidden; ++k)
                hidden = !seen[k].onMap && IsSolid(seen[k].object) && Area(seen[k].place.Intersected(common)) > 0.95f * Area(common);
            if (!hidden) faults.push_back(fmt::format("overprinted\t{}\t\"{}\"\twith {} \"{}\"", PathOf(print.seen->object), print.seen->text, PathOf(other.seen->object), other.seen->text));
        }
    }
    _before = std::move(now);
    return faults;
}

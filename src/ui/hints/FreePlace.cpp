/*
 * Finds where a moving text can pass without covering readable or pressable parts of the
 * interface. The constructor walks the overlay canvases and gathers rectangles; the search then
 * tries places ring by ring and takes the cheapest, the price being distance plus covered share.
 * The rectangles are a snapshot, so later changes to the interface need a new object.
 */
#include "ui/hints/FreePlace.h"
#include <algorithm>
#include <cmath>
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/windows/BaseWindow.h"

static Rect Screen() { return {0, 0, Device::screenSize.x, Device::screenSize.y}; }
// Negative sides count as 0; otherwise -3 by -4 would pass for an area of 12.
static float Area(const Rect& rect) { return std::max(0.f, rect.width) * std::max(0.f, rect.height); }

FreePlace::FreePlace(const SceneObject* without) {
    for (auto& child : Scene::root()->children()) {
        auto* canvas = child->Get<Canvas>();
        if (canvas && canvas->overlay) Look(*child, without, Screen());
    }
}

void FreePlace::Look(const SceneObject& object, const SceneObject* without, Rect clip) {
    // Returning here leaves out the children too, so the whole branch of the excluded object is
    // ignored.
    if (!object.activeSelf() || &object == without) return;
    for (auto& component : object.components()) {
        if (!component->running()) continue;
        if (auto* group = As<FadeGroup>(component.get()); group && group->alpha() < 0.1f) return;
        // The clip is passed by value, so narrowing it affects this object's later components and
        // its children, but not its siblings.
        if (As<ClipMask>(component.get())) clip = clip.Intersected(object.worldRect());
        if (auto* window = As<BaseWindow>(component.get()))
            _isWindowMoving |= window->frame && window->frame->transformContent->scale() != Vec2{1, 1};
        Rect part;
        // Takes the bounds of the text itself, so the empty part of a wide label stays free.
        if (auto* label = As<RichLabel>(component.get()); label && label->alpha() > 0.1f && !label->text().empty())
            part = object.worldMatrix().Bounds(label->textBounds());
        else if (auto* plate = As<PlateView>(component.get());
                 plate &&
                 (As<ButtonFace>(plate) || plate->plate == Plate::CheckBox || plate->plate == Plate::QuietButton ||
                  plate->plate == Plate::Hud || plate->plate == Plate::Tooltip))  // hints lie above such texts
            part = object.worldRect();
        part = part.Intersected(clip);
        if (Area(part) > 0) _parts.push_back(part);
    }
    for (auto& child : object.children()) Look(*child, without, clip);
}

// It fades on its way, so that what lies near its beginning counts most.
float FreePlace::Cover(const Rect& text, float rise) const {
    float covered = 0;
    // Four samples of the way weigh 1, 0.75, 0.5 and 0.25, so a text that lies fully on one part
    // throughout scores 2.5, not 1. Overlapping parts each count.
    for (float way : {0.f, 0.25f, 0.5f, 0.75f}) {
        const Rect now{text.x, text.y + rise * way, text.width, text.height};
        for (const Rect& part : _parts) covered += Area(part.Intersected(now)) * (1 - way);
        // What sticks out of the screen counts as covered.
        covered += (Area(now) - Area(now.Intersected(Screen()))) * (1 - way);
    }
    return covered / std::max(1.f, Area(text));
}

Vec2 FreePlace::WayToFreePlace(const Rect& text, float rise) const {
    // On a screen 900 high a step is 20 and full cover costs 3600, so a cover of 0.25 costs 900,
    // one screen height.
    const float step = Device::screenSize.y / 45;
    const float dear =
        4 * Device::screenSize.y;  // to lie on a quarter of something is as bad as to stand that far away
    Vec2 best;
    // Staying put is the first candidate. If it covers nothing, its price is 0, the loop does not
    // start and the way is zero.
    float least = Cover(text, rise) * dear;
    const int farthest = 30;
    // No place in a ring is nearer than ring * step, so once that reaches the best price, farther
    // rings cannot win. Ring 30 lies two thirds of the screen height away.
    for (int ring = 1; ring <= farthest && static_cast<float>(ring) * step < least; ++ring) {
        for (int x = -ring; x <= ring; ++x) {
            const bool isSide = std::abs(x) == ring;
            // Visits only the ring's border: the side columns in full, the others at top and
            // bottom. Ring 2 has 2 * 5 + 3 * 2 = 16 places.
            for (int y = -ring; y <= ring; y += isSide ? 1 : 2 * ring) {
                const Vec2 way = Vec2{static_cast<float>(x), static_cast<float>(y)} * step;
                const Rect there{text.x + way.x, text.y + way.y, text.width, text.height};
                // The text must begin wholly on the screen; one square pixel is allowed for
                // rounding.
                if (Area(there.Intersected(Screen())) < Area(there) - 1) continue;
                const float price = way.length() + Cover(there, rise) * dear;
                if (price >= least) continue;
                least = price;
                best = way;
            }
        }
    }
    return best;
}

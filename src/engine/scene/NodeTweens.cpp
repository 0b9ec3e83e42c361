/*
 * Moves, scales, turns, resizes and shakes a node through small callbacks that read and write it.
 * The plain tweens hand Tween::To a getter, a setter and a goal. Curves, hops and swings need a
 * plan, so they use Tween::Run: its first callback stores the start and the plan in memory shared
 * by both, and the second places the node from there by share. The callbacks hold the node as a
 * bare pointer, so it must live as long as they are called.
 */
#include "engine/scene/NodeTweens.h"
#include "engine/core/Random.h"

static Vec2 Position(SceneObject* node, Space space) {
    return space == Space::Local   ? node->position()
           : space == Space::World ? node->worldPosition()
                                   : node->anchoredPosition();
}

static void SetPosition(SceneObject* node, Space space, Vec2 to) {
    if (space == Space::Local) node->SetPosition(to);
    else if (space == Space::World) node->SetWorldPosition(to);
    else node->SetAnchoredPosition(to);
}

Tween* Animate::Move(SceneObject* node, Vec2 to, float seconds, Space space) {
    return Tween::To([=] { return Position(node, space); }, [=](Vec2 value) { SetPosition(node, space, value); }, to,
                     seconds)
        ->SetTarget(node);
}

Tween* Animate::MoveX(SceneObject* node, float to, float seconds, Space space) {
    // The setter reads y afresh at each step, so a MoveY can run on the same node meanwhile.
    return Tween::To([=] { return Position(node, space).x; },
                     [=](float x) { SetPosition(node, space, {x, Position(node, space).y}); }, to, seconds)
        ->SetTarget(node);
}

Tween* Animate::MoveY(SceneObject* node, float to, float seconds, Space space) {
    return Tween::To([=] { return Position(node, space).y; },
                     [=](float y) { SetPosition(node, space, {Position(node, space).x, y}); }, to, seconds)
        ->SetTarget(node);
}

Tween* Animate::Scale(SceneObject* node, Vec2 to, float seconds) {
    return Tween::To([=] { return node->scale(); }, [=](Vec2 value) { node->SetScale(value); }, to, seconds)
        ->SetTarget(node);
}

static Tween* Rotation(SceneObject* node, float degrees, float seconds) {
    return Tween::To([=] { return node->rotation(); }, [=](float value) { node->SetRotation(value); }, degrees, seconds)
        ->SetTarget(node);
}

Tween* Animate::Rotate(SceneObject* node, float degrees, float seconds) {
    // From 10 to 350 degrees this goes back by 20, where the plain tween would go forward by 340.
    return Rotation(node, degrees, seconds)->SetShortestWay();
}
Tween* Animate::Turn(SceneObject* node, float degrees, float seconds) {
    return Rotation(node, degrees, seconds)->SetRelative();
}

Tween* Animate::Size(SceneObject* node, Vec2 sizeDelta, float seconds) {
    return Tween::To([=] { return node->sizeDelta(); }, [=](Vec2 value) { node->SetSizeDelta(value); }, sizeDelta,
                     seconds)
        ->SetTarget(node);
}

namespace {
// Points on the way, by the length that leads to each.
struct Track {
    std::vector<Vec2> points;
    // Running sums, one for each point. They never fall, which the binary search in At relies on.
    std::vector<float> lengths;

    void Add(Vec2 point) {
        lengths.push_back(points.empty() ? 0 : lengths.back() + (point - points.back()).length());
        points.push_back(point);
    }
    Vec2 At(float share) const {
        const float length = share * lengths.back();
        // The first point farther than `length`. With lengths 0, 10, 30 and share 0.5, length is
        // 15 and next is 2, so the result lies a quarter of the way from point 1 to point 2.
        auto next = static_cast<size_t>(std::ranges::upper_bound(lengths, length) - lengths.begin());
        if (next == 0 || points.size() == 1) return points.front();
        // At share 1 no point is farther, so the last piece is used; a share above 1 runs on
        // straight beyond the end.
        next = std::min(next, points.size() - 1);
        const float from = lengths[next - 1], span = lengths[next] - from;
        // Two equal points in a row give a span of 0, and the later one is taken instead of
        // dividing by it.
        return points[next - 1] + (points[next] - points[next - 1]) * (span > 0 ? (length - from) / span : 1);
    }
};
}  // namespace

Tween* Animate::Path(SceneObject* node, std::vector<Vec2> points, float seconds, Space space) {
    auto track = std::make_shared<Track>();
    // Planned when the tween begins, so the curve starts from where the node stands then.
    auto begin = [=] {
        std::vector<Vec2> way{Position(node, space)};
        way.insert(way.end(), points.begin(), points.end());
        // Each piece of the curve needs a neighbour on both sides, so the second point is mirrored
        // about the first: 0 and 10 give -10. With no points given, the start mirrors itself and
        // the track holds just that one point.
        way.insert(way.begin(), way[0] + way[0] - way[std::min<size_t>(1, way.size() - 1)]);
        way.push_back(way.back() + way.back() - way[way.size() - 2]);
        *track = {};
        track->Add(way[1]);
        for (size_t i = 1; i + 2 < way.size(); ++i)
            for (int step = 1; step <= 10; ++step) {  // a Catmull-Rom curve
                const float t = static_cast<float>(step) / 10;
                const Vec2 a = way[i - 1], b = way[i], c = way[i + 1], d = way[i + 2];
                // At t = 1 this comes out as c, so the curve passes through each given point. At t
                // = 0.5 it is 9/16 of b and c each, less 1/16 of a and d each.
                track->Add((b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
                            (b * 3 - a - c * 3 + d) * (t * t * t)) *
                           0.5f);
            }
    };
    return Tween::Run(seconds, begin, [=](float share) { SetPosition(node, space, track->At(share)); })
        ->SetTarget(node);
}

Tween* Animate::Jump(SceneObject* node, Vec2 to, float power, int hops, float seconds, Space space) {
    auto start = std::make_shared<Vec2>();
    // Less than one hop counts as one.
    const auto count = static_cast<float>(std::max(hops, 1));
    return Tween::Run(
               seconds, [=] { *start = Position(node, space); },
               [=](float share) {
                   // The part of the current hop that is done, put on a parabola that is 0 at both
                   // ends and 1 in the middle. With 2 hops, share 0.25 gives hop 0.5 and the full
                   // `power`; at share 1 hop is 0 again, so the node lands on `to`.
                   const float hop = share * count - std::floor(share * count), rise = power * 4 * hop * (1 - hop);
                   SetPosition(node, space,
                               {start->x + (to.x - start->x) * share,
                                start->y + (to.y - start->y) * Eased(Ease::OutQuad, share) + rise});
               })
        ->SetTarget(node)
        ->SetEase(Ease::Linear);
}

// From one offset to the next, each swing slowing down at its end.
static Tween* Swing(SceneObject* node, float seconds, std::function<std::vector<Vec2>()> plan) {
    struct Swings {
        Vec2 start;
        std::vector<Vec2> offsets;
    };
    auto swings = std::make_shared<Swings>();
    // The plan is made at the beginning, together with the start. Each step then writes start plus
    // offset, so a move made by others meanwhile is not kept.
    return Tween::Run(
               seconds, [=] { *swings = {node->position(), plan()}; },
               [=](float share) {
                   const float at = share * static_cast<float>(swings->offsets.size());
                   // With 4 offsets, share 0.625 gives at 2.5: halfway in time from offset 1 to
                   // offset 2. Share 1 gives 4, which is held to index 3 so that the last swing
                   // ends fully. The plan must not be empty, or size() - 1 would wrap.
                   const auto index = std::min(static_cast<size_t>(std::max(at, 0.f)), swings->offsets.size() - 1);
                   const Vec2 from = index ? swings->offsets[index - 1] : Vec2(), to = swings->offsets[index];
                   node->SetPosition(swings->start + from +
                                     (to - from) * Eased(Ease::OutQuad, at - static_cast<float>(index)));
               })
        ->SetTarget(node)
        ->SetEase(Ease::Linear);
}

static int SwingCount(float seconds, int vibrato) {
    // `vibrato` counts swings a second: 10 over 0.35 seconds makes 3. At least two are needed, one
    // out and one back to the start.
    return std::max(2, static_cast<int>(static_cast<float>(vibrato) * seconds));
}

Tween* Animate::Shake(SceneObject* node, Vec2 strength, float seconds, int vibrato, float randomness, bool fadeOut) {
    return Swing(node, seconds, [=] {
        Random random;
        const int count = SwingCount(seconds, vibrato);
        std::vector<Vec2> offsets;
        for (int i = 0; i < count - 1; ++i) {
            const float turn = (random.NextFloat() * 2 - 1) * randomness * 0.017453292f, sine = std::sin(turn),
                        cosine = std::cos(turn);
            // Sides alternate and, when fading, shrink evenly: a count of 5 gives 1, -0.8, 0.6,
            // -0.4.
            const float share =
                (i % 2 ? -1.f : 1.f) * (fadeOut ? 1 - static_cast<float>(i) / static_cast<float>(count) : 1);
            // Turns `strength` without changing its length.
            offsets.push_back(Vec2{strength.x * cosine - strength.y * sine, strength.x * sine + strength.y * cosine} *
                              share);
        }
        // The empty offset brings the node back to its start.
        offsets.emplace_back();
        return offsets;
    });
}

Tween* Animate::Punch(SceneObject* node, Vec2 punch, float seconds, int vibrato, float elasticity) {
    return Swing(node, seconds, [=] {
        const int count = SwingCount(seconds, vibrato);
        std::vector<Vec2> offsets;
        // Only the swings to the far side are scaled by elasticity: a count of 5 and elasticity
        // 0.5 give 1, -0.4, 0.6, -0.2, then the closing 0.
        for (int i = 0; i < count - 1; ++i)
            offsets.push_back(punch *
                              ((i % 2 ? -elasticity : 1) * (1 - static_cast<float>(i) / static_cast<float>(count))));
        offsets.emplace_back();
        return offsets;
    });
}

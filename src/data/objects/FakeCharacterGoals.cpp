/*
 * Converts raw walks into points and picks from them: the point nearest to a target, a random
 * point, or a random row of walks for an action.
 */
#include "data/objects/FakeCharacterGoals.h"
#include "foundation/MathUtils.h"

FakeGoalData::FakeGoalData(const RawFakeGoalData& raw) : type(raw.type), characterId(raw.character_id) {
    for (auto& point : raw.points) points.push_back({static_cast<float>(point.x), static_cast<float>(point.y)});
}

Point FakeGoalData::GetNearestPoint(int targetX, int targetY) const {
    if (points.empty()) return {};
    // Compares by distance, and the first of equals wins. For target (0, 0), points (3, 4) and (6,
    // 8) measure 5 and 10, so (3, 4) is returned.
    return *std::ranges::min_element(points, {}, [=](const Point& point) {
        return MathUtils::Hypot(point.x - static_cast<float>(targetX), point.y - static_cast<float>(targetY));
    });
}

Point FakeGoalData::GetRandomPoint() const {
    // Must come first, since size() - 1 would wrap around on an empty list.
    if (points.empty()) return {};
    return points[static_cast<size_t>(
        MathUtils::CorrectMathRandom(0, static_cast<float>(points.size() - 1), false, true))];
}

FakeCharacterGoalsConfig::FakeCharacterGoalsConfig(const RawFakeCharacterGoalsConfigData& raw)
    : soursePoint(raw.object_source_point.value_or(RawPoint{})),
      goalLimit(raw.goal_limit.value_or(1)),
      fakeGoals(raw.goals) {}

std::vector<RawFakeGoalData> FakeCharacterGoalsConfig::GetActionGoals(const std::string& action) const {
    auto* rows = fakeGoals.Find(action);
    if (!rows || rows->empty()) return {};
    return (*rows)[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(rows->size())))];
}

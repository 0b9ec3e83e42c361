#pragma once
#include "data/raw/OrderboardAttributes.h"
#include "engine/core/Object.h"
#include "foundation/Point.h"

// One walk of somebody who only passes by.
class FakeGoalData : public Object {
public:
    static constexpr auto TYPE_FROM_SOURCE = "from_source", TYPE_TO_SOURCE = "to_source";
    explicit FakeGoalData(const RawFakeGoalData& raw);
    Point GetNearestPoint(int targetX, int targetY) const;  // (0, 0) when it has none
    Point GetRandomPoint() const;

    std::string type;
    int characterId;
    std::vector<Point> points;
};

// Who comes to an object or leaves it when something happens there.
class FakeCharacterGoalsConfig : public Object {
public:
    explicit FakeCharacterGoalsConfig(const RawFakeCharacterGoalsConfigData& raw);
    std::vector<RawFakeGoalData> GetActionGoals(const std::string& action) const;  // one of the action's rows of walks

    const RawPoint soursePoint;  // from the object's corner
    const int goalLimit;         // so many rows at once
    const Dictionary<std::string, std::vector<std::vector<RawFakeGoalData>>> fakeGoals;
};

#pragma once
#include "world/entities/ObjectModel.h"

// Where visitors arrive.
class VisitPortalModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    void SetLocationId(int id) { _locationId = id; }
};

class VisitStartPointModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    Point GetCharacterStartPoint();  // the same on every call

private:
    std::optional<Point> characterStartPoint;
};

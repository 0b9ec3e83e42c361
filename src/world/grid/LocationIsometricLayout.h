#pragma once
#include <optional>
#include <vector>
#include "engine/core/Dictionary.h"
#include "world/entities/IsoObjectModel.h"
#include "world/grid/IsometricGridNode.h"
#include "world/grid/PathFinder.h"

// What the grid asks of the player's areas.
class AreaStates : public Object {
public:
    virtual bool IsAreaUnlocked(int areaId) const = 0;

    Signal<UserAreaModel*> areaUnlockedSignal, areaLockedSignal;
};

// The placement cursor; it lies in front of everything.
class IsoCursorModel : public IsoObjectModel {
public:
    IsoCursorModel() : IsoObjectModel(0, 0, 1, 1) {}
    float GetDepth() const override { return 1000; }

    Signal<float, float> OnUpdatePositionByArrowsSignal;  // the arrows want it there
};

struct GroundNodeStateData {
    bool enabled = false;
};  // whether a cell can take the object that is being placed

// The cells of the loaded location: their ground, their areas, what stands on them, and where there is room.
class LocationIsometricLayout : public Object {
public:
    using Nodes = std::vector<IsometricGridNode*>;
    using AreaIds = std::vector<int>;  // none: any area

    LocationIsometricLayout();
    void InitAreasHandler(AreaStates* areas);
    // Both count worldSize * worldSize entries; the cell (x, y) is at x * worldSize + y.
    void SetLayout(const std::vector<int>& tileTypes, const std::vector<int>& areaIds);
    void SetStartPoints(std::vector<Point> points) { startPoints = std::move(points); }
    void Clear();
    bool isCleared() const { return !_areasHandler; }  // between two places

    float maxIsoWidth() const { return static_cast<float>(worldSize - 1); }
    float maxIsoHeight() const { return static_cast<float>(worldSize - 1); }
    bool IsInGridBounds(float x, float y) const {
        return x >= 0 && y >= 0 && x <= maxIsoWidth() && y <= maxIsoHeight();
    }
    IsometricGridNode* GetLayoutNode(float x, float y);  // of a point inside the grid, like the two tests after it
    bool IsPointAvailableToPath(float x, float y) { return GetLayoutNode(x, y)->available; }
    bool IsPointPassable(float x, float y) { return GetLayoutNode(x, y)->passable(); }
    int GetNodeAreaId(float x, float y);
    bool IsAreaUnlocked(int id) const { return _areasHandler && _areasHandler->IsAreaUnlocked(id); }
    bool IsAreaUnlockedAtPoint(float x, float y) { return IsAreaUnlocked(GetNodeAreaId(x, y)); }
    IGridNodeEntity* GetPlacedObject(float x, float y);  // in an open area; the lower one of two
    bool isWaterAtCords(float x, float y) { return IsInGridBounds(x, y) && GetLayoutNode(x, y)->isWater(); }
    bool IsWaterAtPoint(Point point) { return isWaterAtCords(point.x, point.y); }
    std::string GetNodeDebugInfo(float x, float y) {
        return IsInGridBounds(x, y) ? GetLayoutNode(x, y)->GetDebugInfo() : "";
    }
    const Nodes* GetAreaNodes(int areaId) const { return areaNodes.Find(areaId); }
    void MoveEntityToGridBounds(IsoObjectModel* entity) const;

    void EngageNodes(IsoObjectModel* object, bool occupy);  // takes or frees the cells under it

    // What is being moved may go back to where it stood.
    void SetMovableEntityStartBounds(const Rect& bounds) { movableEntityStartBounds = bounds; }
    bool IsInMovableEntityStartBounds(float x, float y) const { return movableEntityStartBounds.Contains({x, y}); }
    void ClearMovableEntityStartPosition() { movableEntityStartBounds = {}; }

    // See PathFinder::FindPath. Throws for a destination outside the grid.
    std::vector<Point> GetPath(float x, float y, float toX, float toY, int ignoreLockedAreaId) const;

    // LocationPlaces.cpp: whether something may stand there.
    static bool CheckNode(const IsometricGridNode& node, bool ignoreWater, bool isWaterObject,
                          bool canPlaceOverEntities, bool canBePlacedOnFlatDecorations, bool canPlaceOnQuestActionArea);
    bool IsIsoObjectInWorldBounds(const IsoObjectModel* target, float offsetX, float offsetY) const;
    bool CanPlaceObject(const IsoObjectModel* object, bool ignoreWater = false, float offsetX = 0, float offsetY = 0);
    std::vector<GroundNodeStateData> GetIsoGroundCollisionData(const IsoObjectModel* object);  // by cell, x outer

    // LocationPlaces.cpp: where there is room.
    bool IsFreeArea(float isoX, float isoY, int width, int height, bool isWaterObject, bool ignoreWater = false,
                    const AreaIds& onlyAreaIds = {});
    // the nearest, in a spiral
    std::optional<Point> GetFreePoint(float isoX, float isoY, int width, int height, bool isAquatic,
                                      const AreaIds& onlyAreaIds = {});
    const Nodes* GetRandomUnlockedAreaNodes(const AreaIds& preferredAreaIds = {}) const;  // large areas come more often
    std::optional<Point> GetFreeRandomPoint(int width, int height, bool isWater, const AreaIds& areaIds = {});
    std::optional<Point> GetFreeStartPoint(int width, int height, bool isWater);
    void GetFreePointsFromLine(float x, float y, int length, bool alongAxisX, bool waterObject,
                               std::vector<Point>& result);
    std::vector<Point> GetFreePointsAroundBounds(const Rect& bounds, bool waterObject);
    std::optional<Point> GetAreaAveragePint(int areaId) const;

    int worldSize = 0;  // set before SetLayout
    std::vector<Point> startPoints;
    Rect movableEntityStartBounds;
    const Ref<IsoCursorModel> isoCursorModel = New<IsoCursorModel>();
    PathFinder pathFinder;

private:
    void OnAreaUnlockedLocked(UserAreaModel*) { UpdateAreaPaths(); }
    void OnAreaLocked(UserAreaModel*) { UpdateAreaPaths(); }
    void UpdateAreaPaths();
    void UpdatePath(const IsometricGridNode& node, int weight);

    std::vector<IsometricGridNode> layoutMatrix;
    Dictionary<int, Nodes> areaNodes;
    Ref<AreaStates> _areasHandler;
};

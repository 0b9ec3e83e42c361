#pragma once
#include "engine/core/Signal.h"
#include "foundation/IsoGridHelper.h"
#include "world/Forward.h"
#include "world/grid/IsometricUtil.h"

// What stands on the grid of a location: its cells, its place on the drawing plane and its depth.
class IsoObjectModel : public Object, public IPositioned {
public:
    IsoObjectModel(float x, float y, int width, int height);

    float isoX() const { return worldPosition.x; }
    float isoY() const { return worldPosition.y; }
    float isoWidth() const { return bounds.width; }
    float isoHeight() const { return bounds.height; }
    float isoHalfWidth() const { return bounds.width * 0.5f; }
    float isoHalfHeight() const { return bounds.height * 0.5f; }
    Vec2 isoCenterPoint() const { return bounds.size() * 0.5f; }  // from its own corner
    float screenWidth() const { return IsometricUtil::CalculationIsoToScreenWidth(bounds.width, bounds.height); }
    float screenHeight() const { return IsometricUtil::CalculationIsoToScreenHeight(bounds.width, bounds.height); }
    int areaGroundSize() const { return isoGroundSize; }
    int flatten() const { return flattenObject; }
    void SetFlatten(int value) { flattenObject = value; }

    void Move(float isoX, float isoY);
    void SetBounds(int width, int height);
    void UpdateDepthCoef();
    Rect GetBounds() const { return bounds; }
    Vec2 GetStage2DPoint() const { return screenPosition; }
    Vec2 GetWorldToScreenPoint(float stepX, float stepY) const;  // in pixels of the device
    bool IsPointInBounds(Vec2 point) const { return bounds.Contains(point); }
    void SwitchInternalHiddenState(bool state);
    void ClearChangePositionSignal() { changePositionSignal.RemoveAll(); }

    Vec2 GetPosition() const override { return worldPosition; }
    virtual void SwitchHiddenState() { switchHiddenStateSignal.Invoke(); }
    virtual float GetDepth() const;  // the larger, the further in front
    virtual Point GetRandomBottomInnerBorderPoint() const { return isoGridHelper.GetRandomBottomInnerBorderPoint(); }
    virtual bool CanPlaceOverEntities() const { return false; }
    virtual bool CanBePlacedOnFlatDecorations() const { return false; }
    virtual bool CanPlaceOnQuestActionArea() const { return false; }

    Signal<> changePositionSignal, switchHiddenStateSignal;
    static const Vec2 neighboursOffset[8];

    Rect bounds;            // in cells
    int isoGroundSize = 0;  // the ground that it claims around itself
    bool waterObject = false;
    bool hideable = false;  // the player may reduce it to its base
    bool internalHiddenStateEnabled = true;
    float depthOffset = 0;
    Vec2 worldPosition, screenPosition;

protected:
    float depthKoef = 0;

private:
    float depthError;       // keeps apart what stands at one place
    int flattenObject = 0;  // the higher, the further below, whatever its depth
    IsoGridHelper isoGridHelper;
};

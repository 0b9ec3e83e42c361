#pragma once
#include <optional>
#include <unordered_map>
#include <vector>
#include "data/Forward.h"
#include "world/LocationEntityView.h"

class BackgroundRenderer;
class EntourageObjectModel;
class IUserData;
class VisualEffectRenderer;
struct BackgroundData;

struct WorldViewConfig {
    static constexpr int TILE_SIZE = 16;
    static constexpr int VIEW_FPS = 60;
    static constexpr int ENTER_FRAME_DENOMINATOR = 10;  // depths are sorted on every tenth frame
};

// The drawn location: its layers, the views in them by their depth, and the one entity that the player moves or builds.
class WorldView : public Component {
public:
    void Init(LocationIsometricLayout* layout, IUserData* userData);
    void Clean();  // before it is destroyed

    void DrawBackground(std::vector<BackgroundData> backgrounds);
    void DrawLocationEffect(int locationId);
    void AddEntityView(LocationEntityModel* model);
    void AddViewBelowObjects(IsoObjectView* view);
    void AddViewToLayer(IsoObjectView* view);
    void RemoveEntityView(IsoObjectView* view);
    void AddParticle(LocationParticleModel* model);
    void CreateVisualEffect(VisualEffectData* data, Vec2 position, const Rect& bounds);
    void Sort();
    void OnEnterFrameUpdate();
    Vec2 GetScreenCenter() const;
    SceneObject* GetAreaBoundsLayer() const { return areaBoundsLayer; }

    // The entity being moved or built.
    LocationEntityView* movableEntity() const { return _movableEntity; }
    void SetMovableEntity(LocationEntityView* view);
    void UnsetMovableEntity();
    void UpdateMovableEntityPosition(float x, float y, bool isMovedByArrows = false);  // x and y: its middle, but from the arrows its corner
    void RemoveMovableView();  // a cancelled move or build
    void DrawGround();
    void RedrawGround();
    void ClearGround();
    void ClearIsoGround();

    // The placement cursors.
    void ShowIsoCursor(LocationEntityModel* target);
    void ShowHelperIsoCursor(LocationEntityModel* target);
    void HideIsoCursor();
    void HideHelperIsoCursor();
    void SetIsoCursorState(bool active);

    void OnDestroy() override;

    Ref<SceneObject> backgroundLayer, waterLayer, belowObjectsLayer, objectLayer, areaBoundsLayer, aboveObjectsLayer, lootLayer, entourageBelowLayer, entourageAboveLayer;
    Ref<IsoCursorView> isoCursor, helperIsoCursor;
    Signal<bool> placeAvailabilitySignal;  // whether the movable entity may stand where it is now

private:
    void CreateLayers();
    Ref<IsoCursorView> CreateCursor(IsoCursorModel* model);
    void ShowCursor(IsoCursorView* cursor, LocationEntityModel* target);
    void MoveIsoCursor(IsoCursorView* cursor, float isoX, float isoY, int isoWidth, int isoHeight, int isoGroundSize);
    void UpdateGroundRolledObjects(float x, float y);
    void ClearGroundRolledObjects();

    IUserData* userData = nullptr;
    Ref<LocationIsometricLayout> worldModel;
    Weak<LocationEntityView> _movableEntity;
    VIEW(WorldView)
};

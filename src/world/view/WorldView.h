#pragma once
#include <optional>
#include <vector>
#include "data/Forward.h"
#include "world/renderers/LocationEntityView.h"
#include "world/renderers/SortableObject.h"

class BackgroundRenderer;
class EntourageObjectModel;
class VisualEffectRenderer;
struct BackgroundData;

struct WorldViewConfig {
    static constexpr int TILE_SIZE = 16;
    static constexpr int VIEW_FPS = 60;
    static constexpr int ENTER_FRAME_DENOMINATOR = 10;  // depths are sorted on every tenth frame
};

// What shows that a movable entity's ground lies over it.
class IGroundRolled {
public:
    virtual void SelectGround(bool selected) = 0;
};

// The drawn location: its layers, the views in them by their depth, and the one entity that the player moves or builds.
class WorldView : public Component {
public:
    void Init(LocationIsometricLayout* layout);
    void Clean();  // before it is destroyed

    void DrawBackground(std::vector<BackgroundData> backgrounds);
    void DrawLocationEffect(int locationId);  // its water's, if it has one
    LocationEntityView* AddEntityView(LocationEntityModel* model);
    void AddViewBelowObjects(IsoObjectView* view);
    void AddViewToLayer(IsoObjectView* view);
    void RemoveEntityView(IsoObjectView* view);
    void AddEntourageEntity(EntourageObjectModel* model);  // it sets off at once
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
    // x and y: its middle, but from the arrows its corner
    void UpdateMovableEntityPosition(float x, float y, bool isMovedByArrows = false);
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

    Ref<SceneObject> backgroundLayer, waterLayer, belowObjectsLayer, objectLayer, areaBoundsLayer, aboveObjectsLayer,
        lootLayer, entourageBelowLayer, entourageAboveLayer;
    Ref<BackgroundRenderer> backgroundRenderer;
    Ref<VisualEffectRenderer> particleRenderer;
    Ref<IsoCursorView> isoCursor, helperIsoCursor;
    Signal<bool> placeAvailabilitySignal;  // whether the movable entity may stand where it is now

private:
    void CreateLayers();
    void Register(IsoObjectView* view, SceneObject* layer, int drawLayer);
    Ref<IsoCursorView> CreateCursor(IsoCursorModel* model);
    static void ShowCursor(IsoCursorView* cursor, const LocationEntityModel* target);
    static void MoveIsoCursor(IsoCursorView* cursor, float isoX, float isoY, const IsoObjectModel* size);
    void OnMoveByArrows(float x, float y) { UpdateMovableEntityPosition(x, y, true); }
    void ShowPlaceAvailability();
    void UpdateGroundRolledObjects();

    Ref<LocationIsometricLayout> worldModel;
    Weak<LocationEntityView> _movableEntity;
    std::vector<SortableObject> sortableObjects;
    std::vector<Weak<IGroundRolled>> groundRolledModels;
    VIEW(WorldView)
};

#pragma once
#include "world/view/DrawnLocation.h"
#include "world/view/LocationCameraController.h"
#include "world/view/WorldView.h"

class PlayerPreferences;

// The arrow that points at a place of the map.
class IPointerArrow {
public:
    virtual void ShowPointerArrow(float isoX, float isoY) = 0;
    virtual void HidePointerArrow() = 0;
};

// Turns the loaded location into its view and keeps the two in step: it draws it, adds what comes later, moves what
// walks, follows the location's wishes for the camera, and clears everything when the location is left.
class LocationViewController : public Component {
public:
    void SetDependencies(PlayerPreferences* preferences);
    void SetPointerArrowController(Ref<IPointerArrow> controller) { pointerArrowController = std::move(controller); }

    void OnLocationChanged(DrawnLocation* model);
    void OnLocationClear(bool clearTextures);
    void RemoveLocationView();
    void OnOpenWindow();  // nobody is followed behind it

    void MoveCameraToPoint(Point point, bool showPointer);
    void MoveCameraToEntity(LocationEntityModel* entity, Vec2 offset, bool showPointer, IAction* onCompleteAction);
    Ref<IAction> PointThere(Vec2 place, IAction* next);
    void HideLocationPointerArrow() {
        if (pointerArrowController) pointerArrowController->HidePointerArrow();
    }

    void OnCreate() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDestroy() override { RemoveLocationView(); }

    static inline Weak<WorldView> worldView;  // the one of the loaded location, for everybody
    static inline Weak<DrawnLocation> locationModel;

    Signal<const std::string&> drawErrorSignal;  // the location can't be shown; the loading screen says why
    Signal<> locationReadySignal;                // it is drawn: input may begin
    Signal<> locationClearedSignal;              // input ends
    // a new entity is on the map to be placed; windows close, the move panel opens
    Signal<LocationEntityModel*, IEntityAction*> moveModeSignal;
    Ref<LocationCameraController> cameraController;

private:
    void DrawLocationView(DrawnLocation& model);
    void DrawEntities(const DrawnLocation::Entities& entities);
    void DrawEntity(LocationEntityModel* model);
    void InitActiveEvent(DrawnLocation& model);
    void SendLocationDrawReport(int locationId, int64_t milliseconds) const;
    void BindModel(DrawnLocation* model, bool bind);

    void OnChangePreferences();
    void OnEntityAdd(LocationEntityModel* entity);
    void OnEntityEffect(VisualEffectData* effect, Vec2 position, const Rect& bounds);
    void SetMovableEntity(LocationEntityModel* entity, IEntityAction* action);
    void OnShowHint(LocationEntityModel* entity);
    void ShowCameraEffect(const std::string& type, const std::string& quality);

    Ref<PlayerPreferences> userPreferences;
    Ref<IPointerArrow> pointerArrowController;
    Ref<Tween> hideIsoTween;
    bool _enable = false;
    int frameCounter = 0;
    Vec2 screenSize;
    bool characterRandomBehaviorEnabled = false;
    VIEW(LocationViewController)
};

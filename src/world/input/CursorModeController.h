/*
 * Holds the set of cursor modes, the model of what the cursor shows and the controller that picks
 * the current mode. Features call the controller's setters, which end in ChangeMode; that updates
 * the cursor model and then signals the change. Panel signals are either turned into mode changes
 * or sent on under the controller's own signals. The current mode and the fallback are plain
 * pointers to modes that are kept alive elsewhere, as a rule by cursorModes.
 */
#pragma once
#include "engine/core/Signal.h"
#include "world/input/AbstractCursorMode.h"
#include "world/input/EditCursorModes.h"
#include "world/input/ProductionCursorModes.h"
#include "world/input/SocialCursorModes.h"

class HintService;
class LocationInputStateHandler;
class PanelModelController;
class WindowObjectService;

// One object for each mode, made once and kept. Modes are compared by pointer, so a newly made
// mode of the same class is not equal to the one held here.
struct CursorModes : public Object {
    const Ref<CursorModeMain> modeMain = New<CursorModeMain>();
    const Ref<CursorModeRemove> modeRemove = New<CursorModeRemove>();
    const Ref<CursorModeMove> modeMove = New<CursorModeMove>();
    const Ref<CursorModeStore> modeStorage = New<CursorModeStore>();
    const Ref<CursorModeRestore> modeRestore = New<CursorModeRestore>();
    const Ref<CursorModeFlip> modeFlip = New<CursorModeFlip>();
    const Ref<CursorModeBuild> modeBuild = New<CursorModeBuild>();
    const Ref<CursorModeMultiBuild> modeMultiBuild = New<CursorModeMultiBuild>();
    const Ref<CursorModeSocialBuild> modeSocialBuild = New<CursorModeSocialBuild>();
    const Ref<CursorModeSocialMultiBuild> modeSocialMultiBuild = New<CursorModeSocialMultiBuild>();
    const Ref<CursorModeSocialUse> modeSocialUse = New<CursorModeSocialUse>();
    const Ref<CursorModeVisit> modeVisit = New<CursorModeVisit>();
    const Ref<CursorModeFertilize> modeFertilize = New<CursorModeFertilize>();
    const Ref<CursorModePlant> modePlant = New<CursorModePlant>();
    const Ref<CursorModeCollect> modeCollect = New<CursorModeCollect>();
    const Ref<CursorModeFarmFeed> modeFarmFeed = New<CursorModeFarmFeed>();
    const Ref<CursorModeGeneratorRecycle> modeGeneratorRecycle = New<CursorModeGeneratorRecycle>();
};

// What the cursor shows.
class CursorModel : public Object {
public:
    AbstractCursorMode* mode() const { return _mode; }
    void SetMode(AbstractCursorMode* value);
    bool iconVisible() const { return _iconVisible; }
    void SetIconVisible(bool value);
    // For when the mode's icon changed but the mode and the visibility did not; neither setter
    // would signal that.
    void RefreshIcon() { changeIconSignal.Invoke(); }

    Signal<> changeModeSignal, changeIconSignal;

private:
    // Counted here, while the controller holds a plain pointer to the same mode.
    Ref<AbstractCursorMode> _mode;
    bool _iconVisible = false;
};

// The map is in one cursor mode at a time, and features choose it here. The buttons of the panels for editing and
// placing reach the map's input through its signals.
class CursorModeController : public Object {
public:
    CursorModeController(PanelModelController* panelModelController, WindowObjectService* windowObjectService,
                         HintService* hintService);
    ~CursorModeController() override;

    // Null until the first ChangeMode; the constructor sets only the fallback.
    AbstractCursorMode* mode() const { return _mode; }
    void ChangeMode(AbstractCursorMode* mode);
    void SetModeMain();  // during a visit, the visit's
    void CancelMode();
    void SetModeMove() { ChangeMode(cursorModes->modeMove); }
    // Chooses the mode for removing objects; it does not take a mode away.
    void RemoveMode() { ChangeMode(cursorModes->modeRemove); }
    void SetModeBuild(const std::string& placeMode, const std::string& textureName);
    void SetModeSocialGiftObjectBuild(const std::string& placeMode, const std::string& textureName);
    void SetModeRestore(StoredObjectResource* resource);
    void SetModeFertilize(const FertilizeCursorParams& params);
    void SetModePlant(PlantCursorParams* params);
    void SetModeFarmFeed(PlanModelBase* plan);
    void SetModeCollect() { ChangeMode(cursorModes->modeCollect); }
    void SetModeGeneratorRecycle() { ChangeMode(cursorModes->modeGeneratorRecycle); }
    void OnVisitStart(bool enableSocialUse);
    void OnVisitEnd();
    void OnMapClicked();
    // Asks for the fallback and not for the current mode, so the answer stays true when a visitor
    // changes to another mode, for example modeSocialBuild.
    bool isVisiting() const { return fallbackMode != cursorModes->modeMain; }

    // Gives an empty reference for a null entity or one without an action, and then leaves the
    // icon as it was.
    Ref<IEntityAction> GetEntityAction(IInteractiveEntity* entity);
    void OnEntityRollOut();
    void UpdateObjectPlaceAvailabilityFlag(bool canPlace);  // the panels show it
    void HideHint();
    void SetInputStateHandler(LocationInputStateHandler* handler);
    LocationInputStateHandler* inputStateHandler() const;

    // Must stay above fallbackMode, whose initial value is taken from it.
    const Ref<CursorModes> cursorModes = New<CursorModes>();
    const Ref<CursorModel> cursorModel = New<CursorModel>();
    // Not owned. It points into cursorModes, and setting it does not change the current mode:
    // SetModeMain has to follow.
    AbstractCursorMode* fallbackMode;  // what "main" means at the moment
    // cancelModeSignal follows changeModeSignal and is sent by CancelMode alone, so a listener can
    // tell giving up from a plain change.
    Signal<> changeModeSignal, cancelModeSignal;
    // the drag goes on with what has begun; or none
    Signal<IEntityAction*> activateDragModeSignal;
    // The edit panel's buttons, passed on without a change of mode. Flip also comes from the move
    // panel.
    Signal<> editCancelSignal, editApplySignal, editFlipSignal;
    // The move panel's apply, with the action that the panel sent.
    Signal<IEntityAction*> buildApplySignal;

private:
    void SetBuildMode(AbstractCursorMode* mode, const std::string& textureName);
    void OnPanelChangeMode(AbstractCursorMode* mode);
    void OnWindowMainModeSet();
    void OnCancelEdit() { editCancelSignal.Invoke(); }
    void OnFlipObject() { editFlipSignal.Invoke(); }
    void OnApplyChangesObject() { editApplySignal.Invoke(); }
    void OnApplyBuildObject(IEntityAction* action) { buildApplySignal.Invoke(action); }

    Ref<PanelModelController> panelModelController;
    Ref<HintService> hintService;
    // Weak, so the handler may be unset or gone; test it before use.
    Weak<LocationInputStateHandler> _inputStateHandler;
    // Holds no reference, so a mode given to ChangeMode has to live as long as it is current.
    // Those in cursorModes do.
    AbstractCursorMode* _mode = nullptr;
};

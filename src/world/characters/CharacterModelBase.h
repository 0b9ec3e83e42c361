/*
 * Shapes a character that is at once an entity of the location, a target for the cursor, a walker
 * that receives paths and a source of icons. Subclasses vary it through the two virtual factories
 * for its behaviours and through hooks such as OnMoveComplete. Paths are asked for by a signal and
 * delivered through the walker methods, so the model need not know who searches. The satellite
 * variant brings its own move behaviour and some plain fields for its owner to fill.
 */
#pragma once
#include "foundation/IRenderableItem.h"
#include "world/entities/IInteractiveEntity.h"
#include "world/entities/LocationEntityModel.h"
#include "world/grid/PathRequestQueue.h"

class AbstractCharacterData;
class BaseAppearanceBehavior;
class ISatelliteCharacterTarget;
class MoveBehavior;
class SkinData;

// Whoever stands and walks on a location, in a skin.
class CharacterModelBase : public LocationEntityModel,
                           public IInteractiveEntity,
                           public IPathWalker,
                           public IRenderableIcon {
public:
    // The static model must not be null, as its id and location are read at once. The behaviours
    // stay null until AfterNew.
    CharacterModelBase(int id, AbstractCharacterData* staticModel, PlayerPreferences* preferences);
    ~CharacterModelBase() override;

    virtual std::string GetName() const;
    void SetStartPoint(Point point, bool isWaterUnderCharacter);
    virtual void MoveToPosition(float x, float y, bool force);
    virtual void MoveToRandomPosition(bool force);
    // With force it sets off for the area at once; otherwise only the area is replaced.
    void SetMovementArea(const Rect& bounds, int distance, bool force);
    void SetDefaultArea(float x, float y);
    void DisableRandomMovement();
    void UpdatePosition(float timeBetweenFrames, bool isWaterUnderCharacter, float tileSpeedMultiplier,
                        float preferencesSpeed);
    const Point* GetNextPathPoint() const;
    void FilterUsedAtlases(std::vector<int>& atlasIds) const;  // strikes out what it still needs
    void SetIdleState();
    void DispatchRemoveEffectSignal();
    void UpdateStateEffectLocationId(int id);  // the avatar and its pet are shown elsewhere than their records say
    float scaleX() const;
    SkinData* skin() const;
    std::string portraitIconUrl() const override;
    int miniatureFileId() const;

    // Also accepts an empty path, which is logged and passed on.
    void OnPathFound(const std::vector<Point>& path) override;
    void OnPathNotFound() override;
    // Ignored here; a subclass that cares may override it.
    void OnLockedPointRequest() override {}

    float GetDepth() const override;
    // Goes through the virtual state(), so a subclass that overrides that one changes both.
    GraphicStateData* GetGraphicState() override { return state(); }
    GraphicStateData* state() const override;
    Ref<ViewRenderer> GetViewRenderer(SceneObject* parentLayer) override;
    void OnViewInit() override;
    void AfterViewRemove() override;
    void InitLocationSound() override;
    bool isoCursorViewRequired() const override { return false; }

    Ref<IEntityAction> GetAction(AbstractCursorMode* cursorMode) override;
    virtual Ref<IEntityAction> GetMainAction();
    virtual bool canHandleActions() const { return isActive(); }
    void OnRollOver() override { rollOverSignal.Invoke(); }
    void OnRollOut() override { rollOutSignal.Invoke(); }
    void OnBubbleClick() override {}
    IHintView* GetSocialUseHint() override { return nullptr; }
    IHintView* GetVisitHint() override { return nullptr; }
    bool selectable() const override { return true; }

    // It needs a way: to where, through what stands there, how urgently, through which locked area.
    Signal<CharacterModelBase*, Vec2, bool, PathRequestPriority, int> pathRequestSignal;
    // The ids come by reference from the sender, so a listener that needs them later must copy
    // them.
    Signal<CharacterModelBase*, const std::vector<int>&> unloadAtlases;

    // Holds a reference for the life of the model. The library and location ids are copied from it
    // on construction and do not follow later changes of the record.
    const Ref<AbstractCharacterData> staticModel;
    const Ref<StateEffectHandler> stateEffectHandler;  // of its skin
    // Null until AfterNew, like the appearance below; the effect handler above exists from the
    // constructor on.
    Ref<MoveBehavior> moveBehavior;
    Ref<BaseAppearanceBehavior> appearanceBehavior;

protected:
    void AfterNew() override;
    virtual Ref<BaseAppearanceBehavior> CreateBaseAppearanceBehavior();
    // A hook for subclasses. The signal is bound to the private OnAppearanceChange, which calls
    // this one.
    virtual void AppearanceChangeHandler() {}
    // An override has to call this version, or atlases are not reported for unloading and the old
    // skin's effect stays.
    virtual void OnSkinChange(SkinData* skin, const std::vector<int>& unloadAtlasIds);
    virtual Ref<MoveBehavior> CreateMoveBehavior(float speed);
    virtual void OnMoveRequest(Vec2 position, bool ignorePassableTile, PathRequestPriority priority,
                               int ignoreLockedAreaId);
    // Arrival ends in the idle state; an override that skips this leaves the walking state on.
    virtual void OnMoveComplete() { SetIdleState(); }
    void ClearBehaviors() override;
    void ClearSpecifiedSignals() override;
    void BeforeRemove() override { DispatchRemoveEffectSignal(); }
    void OnEntityActivate() override;
    std::string GetStaticModelDebug() const override;

private:
    void OnPositionChange();
    void OnDirectionChange(const std::string& name);
    // The scale is not part of the graphic state, but the view applies it while rendering, so a
    // turn is announced as a change of state.
    void OnDirectionScaleChange() { changeStateSignal.Invoke(); }
    void OnAppearanceChange() { AppearanceChangeHandler(); }
    void OnChangeState();
    void UpdateSkinEffect();

    // Below about 0.01, far less than one unit of screen height, so it decides only between
    // characters that are nearly level.
    float depthErrorOfCharacter;
};

// It walks around a spot, an area or an object and belongs to nobody.
class SatelliteCharacterModel : public CharacterModelBase {
public:
    using CharacterModelBase::CharacterModelBase;
    void SetMoveAreaId(int value);  // the locked area that it may walk in
    void OnViewInit() override;

    const ISatelliteCharacterTarget* target = nullptr;  // only to compare: the ids of objects and of areas overlap
    int eventId = 0, AreaId = 0, moveDistance = 5;

protected:
    // Must return a SatelliteCharacterMoveBehavior, since SetMoveAreaId casts to it unchecked.
    Ref<MoveBehavior> CreateMoveBehavior(float speed) override;
};

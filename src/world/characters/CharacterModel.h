#pragma once
#include "world/IInteractiveEntity.h"
#include "world/LocationEntityModel.h"
#include "world/PathRequestQueue.h"

class AbstractCharacterData;
class CharactersHandler;
class IUserData;
class AvatarWorkBehavior;
class MoveBehavior;
class PhrasesBehavior;
class PhrasesBubbleHandler;
class SkinData;
class WorkerBehaviorBase;
struct CharacterPhrase;
struct RawAppearancesLocationData;
struct RawCharacterLocationData;

// Whoever stands and walks on a location, in a skin.
class CharacterModelBase : public LocationEntityModel, public IInteractiveEntity, public IPathWalker {
public:
    CharacterModelBase(int id, AbstractCharacterData* staticModel, PlayerPreferences* preferences);
    ~CharacterModelBase() override;

    virtual std::string GetName() const;
    void SetStartPoint(Point point, bool isWaterUnderCharacter);
    virtual void MoveToPosition(float x, float y, bool force);
    virtual void MoveToRandomPosition(bool force);
    void SetMovementArea(const Rect& bounds, int distance, bool force);
    void DisableRandomMovement();
    void UpdatePosition(float timeBetweenFrames, bool isWaterUnderCharacter, float tileSpeedMultiplier, float preferencesSpeed);
    const Point* GetNextPathPoint() const;
    void SetSkin(SkinData* value);
    void SetState(const std::string& name, bool force);
    void SetIdleState();
    float scaleX() const;

    void OnPathFound(const std::vector<Point>& path) override;
    void OnPathNotFound() override;
    void OnLockedPointRequest() override {}

    float GetDepth() const override;
    GraphicStateData* GetGraphicState() override { return _state; }
    GraphicStateData* state() const override { return _state; }
    Ref<ViewRenderer> GetViewRenderer(SceneObject* parentLayer) override;
    void OnViewInit() override;
    void AfterViewRemove() override;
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

    const Ref<AbstractCharacterData> staticModel;
    Ref<MoveBehavior> moveBehavior;
    Ref<SkinData> skin;

protected:
    void AfterNew() override;
    virtual Ref<MoveBehavior> CreateMoveBehavior(float speed);
    virtual void OnMoveComplete() { SetIdleState(); }
    void ClearBehaviors() override;
    void ClearSpecifiedSignals() override { pathRequestSignal.RemoveAll(); }
    void BeforeRemove() override;
    void OnEntityActivate() override;
    std::string GetStaticModelDebug() const override;

private:
    void OnMoveRequest(Vec2 position, bool ignorePassableTile, PathRequestPriority priority, int ignoreLockedAreaId);
    void OnPositionChange();
    void OnDirectionChange(const std::string& name) { SetState(name, true); }

    std::string stateName = "idle";
    Ref<GraphicStateData> _state;
    float depthErrorOfCharacter;
};

// It walks around a spot, an area or an object and belongs to nobody.
class SatelliteCharacterModel : public CharacterModelBase {
public:
    using CharacterModelBase::CharacterModelBase;
    void SetMoveAreaId(int value);  // the locked area that it may walk in
    void OnViewInit() override;

    int targetId = 0, eventId = 0, AreaId = 0;

protected:
    Ref<MoveBehavior> CreateMoveBehavior(float speed) override;
};

// A character of the player, as the server knows it.
class CharacterModel : public CharacterModelBase {
public:
    CharacterModel(const RawCharacterLocationData& record, AbstractCharacterData* staticModel, IUserData* userData, CharactersHandler* charactersHandler);
    ~CharacterModel() override;
    virtual void Update(const RawCharacterLocationData& record);

    std::string GetName() const override { return name; }
    const std::string& status() const { return _status; }
    bool IsActiveStatus() const { return _status == ACTIVE_STATUS; }
    bool isSettled() const { return dwellingId > 0; }
    bool IsSettledInDwelling(int id) const { return id > 0 && dwellingId == id; }
    bool isWorking() const { return workObjectId > 0 || workAreaId > 0; }
    bool IsWorkingInObject(int id) const { return id > 0 && workObjectId == id; }
    bool IsWorkingInArea(int id) const { return id > 0 && workAreaId == id; }
    virtual bool canMove() const { return !isWorking(); }
    virtual void MoveToDwelling();
    void MoveToPosition(float x, float y, bool force) override;
    void MoveToRandomPosition(bool force) override;
    void IncreaseBuildCount();
    void DecreaseBuildCount();

    static constexpr auto ACTIVE_STATUS = "active", INACTIVE_STATUS = "inactive", DEACTIVATED_STATUS = "deactivated";

    // What the player sees of it, and what a tap does
    Ref<ViewRenderer> GetViewRenderer(SceneObject* parentLayer) override;
    Ref<IEntityAction> GetMainAction() override;
    bool canHandleActions() const override;
    virtual bool hasQuest() const { return false; }  // for the player
    const std::vector<Vec2>& GetCharacterHitPolygon() const;
    PhrasesBubbleHandler* GetPhrasesBubbleHandler() const;
    void ShowCharacterPhrase();
    const Ref<PhrasesBehavior> phrases;

    Signal<> CharacterQuestChangeSignal, AnimateTeleportSignal;
    Signal<SceneObject*> requireChangeContainerSignal;  // its view belongs there now
    Signal<const CharacterPhrase*> showCharacterPhraseSignal;
    Signal<> nameChangedSignal, moveCompleteSignal;
    Signal<CharacterModel*> workTargetChangedSignal, needVisitSignal;  // it is to work elsewhere; it wants to look at something
    Ref<WorkerBehaviorBase> workBehavior;
    std::string name;
    int dwellingId = 0, workObjectId = 0, workAreaId = 0;  // 0: none

    void OnViewInit() override;

protected:
    void AfterNew() override;
    void InitRenderer() override;
    virtual Ref<WorkerBehaviorBase> CreateWorkerBehavior();
    virtual void OnWorkStateChange(bool hideWorker, const std::string& state);
    virtual void OnWorkComplete(bool isTrueWork);
    void OnMoveComplete() override;
    void ClearBehaviors() override;
    void ClearSpecifiedSignals() override;
    void AfterRemove() override { DecreaseBuildCount(); }

    IUserData* const userData;
    CharactersHandler* const charactersHandler;

private:
    std::string _status;
};

// The player's own figure.
class AvatarModel : public CharacterModel, public ITeleporting {
public:
    using CharacterModel::CharacterModel;
    AvatarWorkBehavior& goals() const;
    std::string possessiveDeterminer() const;  // in the player's language
    bool HasGoal() const;
    void ClearGoals();          // it stops whatever it does
    void OnCancelAvatarGoal();  // the player's wish
    void MoveToDwelling() override {}
    void OnPathNotFound() override;
    void TeleportAndMove(Point teleport, Point moveTo) override;
    void TeleportImmediately(Point to, bool isWaterUnderCharacter) override;

    bool randomizeStartPoint = false;  // it arrives somewhere new

protected:
    Ref<MoveBehavior> CreateMoveBehavior(float speed) override;
    Ref<WorkerBehaviorBase> CreateWorkerBehavior() override;
    void ShowError(const std::string& alias) const;
};

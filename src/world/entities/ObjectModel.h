#pragma once
#include "app/base/Timers.h"
#include "net/InUse.h"
#include "ui/About.h"
#include "world/entities/BaseObjectModel.h"
#include "world/entities/IInteractiveEntity.h"
#include "world/entities/IUpgradable.h"

class GameNotificationModel;
class GameResource;
class IAction;
class IActionPointStrategy;
class IPurchaseResource;
class IUserData;
class ActionPointData;
class BubbleRequirementsWatcher;
class ObjectBubble;
class ObjectBubbleHandler;
class ObjectHintBase;
class ObjectView;
class Sprite;
class ObjectWareModel;
class QuestLocker;
class RandomSetChoice;
class StoredObjectResource;

// A placed object of the player: its state as the server's records give it, its timers, its uses and its actions.
// Kinds read their own part of a record in UpdateDomainProperties and choose their look in GetConstructedState.
class ObjectModel : public BaseObjectModel,
                    public IInteractiveEntity,
                    public ITriggerable,
                    public IUpgradable,
                    public IWorkerTarget,
                    public IWaiting,
                    public ISubject {
public:
    // the record must live until New returns
    ObjectModel(const RawUserObjectData& record, AbstractObjectData* staticModel, IUserData* userData);
    ~ObjectModel() override;
    template<class D>
    D& StaticAs() const {
        return static_cast<D&>(*staticModel.get());
    }

    // The server's records
    void Update(const RawUserObjectData& record);
    virtual void SetUpgradeIndex(int value) { upgradeIndex = value; }
    virtual void AfterAreaUnlock() {}
    virtual void AfterBuildCommandUpdate() { afterBuildSignal.Invoke(); }
    virtual void OnRestoreComplete() {}
    virtual void InitQuests() {}  // once the game has been drawn for the first time
    void IncreaseBuildCount();
    void DecreaseBuildCount();
    const std::vector<Ref<ObjectWareModel>>& wares() const;  // what of the build menu counts it
    std::string GetWareIcon() const;

    int instanceId() const override { return LocationEntityModel::instanceId(); }
    int locationId() const override { return _locationId; }
    int fromUserId() const { return _fromUserId; }  // who gave it; 0: nobody
    bool isAnonymousGift() const { return _isAnonymousGift; }
    bool isNew() const { return _isNew; }
    bool isOnActiveLocation() const;
    bool isOver() const override { return _isGone; }

    // What may be done with it
    virtual bool movable() const { return _movable && internalMovable() && !isUnderConstruction(); }
    bool canBeRemoved() const { return _removable && internalRemovable() && !isUnderConstruction(); }
    virtual bool removable() const { return _removable; }
    bool flippable() const;
    bool canRotate() const;
    virtual bool storable() const;
    bool restorable() const;
    bool confirmRemove() const;
    Costs sellCosts() const;
    bool CanBePlacedOnFlatDecorations() const override;
    bool ContainsTag(const std::vector<int>& tags) const;

    // Moving it
    virtual void FlipHorizontal();
    virtual void StartDrag();
    void StopDrag();
    void SetMovableView() override;
    void RemoveMovableView() override;
    void StandAt(float x, float y, bool flipped);  // as the server has it, whatever the player had tried
    void SwitchHiddenState() override;
    bool isDragged() const { return _isDragged; }

    // Its view
    void SetObjectTarget(ObjectView* view);
    ObjectView* GetBubbleTarget() const;
    bool HasObjectTarget() const { return GetBubbleTarget(); }
    virtual Vec2 GetTopCenterObjectPoint() const;  // they need its view
    Vec2 GetCenterObjectPoint() const;
    bool CheckReachMaxObjectHeightThreshold() const;
    float BubbleOffsetY() const;
    void SetAlpha(float value);
    float stateWidth() const { return (isoWidth() - isoHeight()) * 16; }
    float stateHeight() const;
    Ref<ViewRenderer> GetViewRenderer(SceneObject* parentLayer) override;
    void OnViewInit() override;
    void AfterViewRemove() override;
    void OnViewFlipped();
    virtual void OnCharacterInteraction() {}
    virtual void OnCharacterReachedTarget();  // who works here takes his place
    virtual void DispatchChangeStateEffectSignal(bool force);

    // The bubble over it: ObjectModelBubbles.cpp
    void InitializeBubble();
    void UpdateBubble();
    ObjectBubbleHandler* GetBubbleRenderer() const { return _bubbleHandler; }

    // Construction and upgrades: ObjectConstruction.cpp. What is asked of the next stage needs that there is one.
    bool isUnderConstruction() const override { return upgradeTimer && upgradeTimer->running(); }
    bool isConstructed() const override { return BaseObjectModel::isConstructed(); }
    bool isProcessing() const override {
        return BaseObjectModel::isProcessing() || (upgradeTimer && upgradeTimer->timer->due);
    }
    bool IsPendingNow() const override { return BaseObjectModel::IsPendingNow(); }
    std::string GetName() const override { return BaseObjectModel::GetName(); }
    BaseTimer* GetUpgradeTimer() const override { return upgradeTimer ? upgradeTimer->GetTimer() : nullptr; }
    int GetConstructionSkipPrice() const override { return upgradeTimer ? upgradeTimer->GetSkipPrice() : 0; }
    bool HasBuildups() const override;
    int GetBuildupCount() const override;
    int GetBuildupLevel() const override;
    int GetBuildupWorkerCount() const override;
    int GetBuildupTime() const override;
    int GetBuildupIndexInUpgrades() const override;
    bool IsLevelReachedToBuild() const override;
    Costs GetBuildupCosts() const override;
    bool isEnoughResourcesToBuild() const;
    std::string GetBuildupIconUrl() const;
    ObjectUpgrade* GetNextUpgrade() const;
    ObjectUpgrade* GetNextConstruction() const;  // either kind
    ObjectUpgrade* GetCurrentUpgrade() const;
    bool HasUpgrade() const { return GetNextUpgrade(); }
    int GetUpgradeLevel() const;
    int GetUpgradeIndex() const;
    int GetUpgradeWorkerCount() const;
    int GetUpgradeTime() const;
    Costs GetUpgradeCosts() const;
    bool IsEnoughResourcesToUpgrade() const;
    bool IsLevelReachedToUpgrade() const;
    std::string GetUpgradeIconUrl() const;
    std::string GetUpgradeDescriptionAlias() const;
    std::string GetUpgradeButtonAlias() const override;
    std::string GetQuestDescriptionAlias() const override;
    bool CanUpgrade() const override { return !isBusy() && isOnActiveLocation(); }
    void Upgrade(const std::vector<int>& workerIds, bool closeWindowRequired) override;
    void UpgradeSkip() override;
    bool IsLockedByQuest() const override;
    std::optional<QuestLockerData> GetLockedQuest() const override;
    Signal<>& ChangeStateSignal() override { return changeStateSignal; }
    Signal<>& SkipUpgradeCompleteSignal() override { return skipUpgradeCompleteSignal; }

    // Its workers
    Ref<WorkerGoal> GetWorkerGoal() override;
    std::optional<Rect> GetWorkBounds() const override { return bounds; }
    bool IsWaterWork() const override { return waterObject; }
    ActionPointData* GetGoalActionPoint(float startX, float startY, bool engagePointRequired) override;
    void ClearEngagedPoint(ActionPointData* point);
    std::vector<Ref<CharacterModel>> GetWorkingCharacters() const override;

    // Time limits
    bool IsTimeLimited() const;
    bool isAlive() const;
    bool IsEnoughTimeForWork(int seconds) const override;
    void ConfirmActivation(std::function<void()> confirmAction) override;
    void OpenPurchaseWindow(IPurchaseResource* resource) override;
    bool isLifetimeLimited() const override { return lifeTimer && lifeTimer->running(); }
    BaseTimer* GetLifeTimer() const { return lifeTimer ? lifeTimer->GetTimer() : nullptr; }
    BaseTimer* GetEventTimer() const;  // its own, or that of the episode of its location
    bool needLifeTimeTrigger() const;
    void OnTrigger() override {}  // a time of it is up: the server is asked
    void UpdateWaiting() override;

    // What its kind is doing
    virtual bool isBusy() const { return false; }
    virtual bool isBusyForUpgrade() const { return isBusy(); }
    virtual bool isFull() const { return false; }
    virtual bool canUse() const { return false; }
    virtual int GetWorkObjectId() const { return instanceId(); }

    // Uses that the avatar has yet to carry out, and a visitor's
    virtual void AddToUseQueue();
    virtual void RemoveFromUseQueue(int count);
    bool isInUseQueue() const { return _useQueueCount > 0; }
    virtual int GetQueueCount() const { return _useQueueCount; }
    virtual bool isUseLimitReached() const { return _useQueueCount < _useLimit; }  // sic: one more can be queued
    void AddToSocialUseQueue();
    void RemoveFromSocialUseQueue();
    bool isSocialUseLimitReached() const { return _socialUseQueueCount < _socialUseLimit; }  // sic, too
    bool canHandleSocialActions() const { return _socialUseQueueCount >= _socialUseLimit; }  // the queue is full
    virtual bool canHandleActions() const { return isActive() && !isInUseQueue() && !isProcessing(); }
    float GetProcessingAlphaValue() const override {
        return isProcessing() || isInUseQueue() ? PROCESSING_ALPHA_VALUE : 1;
    }
    bool CheckAvatarUseCosts(IPurchaseResource* model) const;
    bool CheckSocialUseCosts() const;
    virtual const std::vector<Ref<RandomSetChoice>>& useRandom() const;
    virtual std::vector<Ref<RandomSetChoice>> socialUseRandom() const;

    // What the player does with it: ObjectModelActions.cpp
    Ref<IEntityAction> GetAction(AbstractCursorMode* cursorMode) override;
    virtual Ref<IEntityAction> GetMainAction();
    virtual Ref<IEntityAction> GetShowBuildWindowAction();
    virtual Ref<IEntityAction> GetShowUpgradeWindowAction();
    Ref<IEntityAction> GetLongPressAction() override;
    virtual Ref<IEntityAction> GetBusyHintAction();
    Ref<IEntityAction> GetMoveAction();
    Ref<IEntityAction> GetRemoveAction();
    Ref<IEntityAction> GetStoreAction();
    Ref<IEntityAction> GetRestoreAction(StoredObjectResource* resource);
    Ref<IEntityAction> GetFlipAction();
    Ref<IEntityAction> GetVisitAction();
    Ref<IEntityAction> GetSocialBuildAction();  // as a gift, at a neighbour's
    Ref<IEntityAction> GetSocialMultiBuildAction();
    virtual Ref<IEntityAction> GetBuildAction();
    Ref<IEntityAction> GetMultiBuildAction();
    Ref<IEntityAction> GetSocialUseAction();  // first the hint, then the use
    virtual void ExecuteSocialUseAction();
    void ContinueBuilding(bool flipped, ObjectWareModel* ware);  // the next copy, beside this one
    void ContinueRestoring(StoredObjectResource* resource, bool flipped);
    void OnRollOver() override { rollOverSignal.Invoke(); }
    void OnRollOut() override { rollOutSignal.Invoke(); }
    void OnBubbleClick() override {}
    IHintView* GetSocialUseHint() override { return GetVisitHint(); }
    // at a neighbour's: what help costs and brings
    IHintView* GetVisitHint() override;
    bool selectable() const override { return BaseObjectModel::selectable(); }

    // Its hint: what it is, what it does and how long that takes

    // shown over it; none before the server knows the object
    virtual ObjectHintBase* GetHint();

    // Bringing it into view
    void ShowObjectOnMap() { ShowObjectOnMap({}, true, nullptr); }
    void ShowObjectOnMap(Vec2 offset, bool showPointerArrow, IAction* onCompleteAction) {
        showObjectSignal.Invoke(this, offset, showPointerArrow, onCompleteAction);
    }
    virtual Ref<IAction> GetRandomProductionObjectAction();  // where more of what it makes comes from
    Ref<IAction> GetShowLocationPopupAction(std::function<void()> onComplete);
    void ShowUserLocationPopup();  // first the way to its location
    void ZoomSmoothly(float size, float duration) const;
    void RestoreZoom(float duration) const;
    void ShowCameraEffect(const std::string& type, const std::string& quality) {
        cameraEffectSignal.Invoke(type, quality);
    }
    void ShowObjectNotification(const std::string& message) const;
    void ShowHintTextNotification() const;                    // why it can't be moved
    virtual GameNotificationModel* GetNotificationModel();    // its card at the side of the screen
    std::string GetLocationContextImageUrl() const override;  // its event's picture, or else its location's
    std::string GetLocationArtUrl() const;                    // behind its windows
    std::string GetObjectLocationImageUrl() const;

    static constexpr float MaxObjectHeightThreshold = 211, HintObjectOffsetY = 10, ResourceHintObjectOffsetY = -30;

    Signal<> skipUpgradeCompleteSignal;  // the player pays for the end of a construction
    Signal<> characterInteractionSignal, flippedSignal;
    Signal<ObjectModel*, Vec2, bool, IAction*> showObjectSignal;  // with an offset; the pointer arrow; what follows
    Signal<const std::string&, const std::string&> cameraEffectSignal;
    Signal<> stockDestroyerGroundSelectSignal, stockDestroyerGroundDeselectSignal;
    Signal<ObjectModel*, bool> addOutOfGridObjectSignal;  // true: it is to be drawn, too
    Signal<ObjectModel*> removeOutOfGridObjectSignal;
    Signal<> afterBuildSignal, afterPositionChange, editCancelSignal, onHintCreated;

    IUserData* const userData;
    Ref<StateEffectHandler> stateEffectHandler;
    bool isShowHint = false;

protected:
    void ShowBubble();
    void HideBubble();
    virtual bool NeedToShowBuildupOrUpgradeBubble() const;
    virtual bool NeedToShowConstructedBubble() const { return isConstructed(); }
    virtual ObjectBubble* CreateConstructedBubbleInstance();  // one icon
    virtual void UpdateConstructedBubbleState() {}            // kinds show or hide theirs
    virtual void UpdateConstructedBubbleParams() {}           // and fill it
    virtual Sprite* GetBubbleRequirementsNotMetIcon() const;
    virtual Sprite* GetBubbleRequirementsMetIcon() const;
    void WatchCosts(Costs costs);                        // tells one of the next two, now and when it changes
    void WatchQuests(const std::vector<int>& questIds);  // the sign is drawn anew when they are done
    virtual void OnCostsRequirementsMet();
    virtual void OnCostsRequirementsNotMet();
    Weak<ObjectBubble> bubbleView;

    void AfterNew() override;
    void ClearBehaviors() override;
    void ClearSpecifiedSignals() override;
    void BeforeRemove() override;
    void AfterRemove() override;
    void OnEntityActivate() override;
    virtual void InitializeActive() {}  // the server knows it
    virtual void UpdateGeneralProperties(const RawUserObjectData& record);
    virtual void UpdateDomainProperties(const RawUserObjectData&) {}  // what only its kind has; also the first record's
    virtual void AfterUpdate() { DispatchChangeStateEffectSignal(false); }
    virtual void AfterUpgrade() { SetBlockedConstructionQuests(); }
    virtual void SetBlockedConstructionQuests();
    virtual Ref<WorkerGoal> GetSpecifiedWorkerGoal();  // of its kind's own work
    virtual void OnLastBuildupComplete();
    virtual void AfterLastBuildup() {}
    virtual bool internalMovable() const { return true; }
    virtual bool internalRemovable() const { return true; }
    virtual bool internalFlippable() const { return movable(); }
    virtual float socialUseAlphaValue() const { return PROCESSING_ALPHA_VALUE; }
    virtual ObjectHintBase* CreateHint();
    virtual void UpdateHint();  // fills it, once
    ObjectHintBase* OpenHint(ObjectHintBase* shown);
    std::optional<Vec2> GetPositionHintTextNotification() const;  // above its hint
    virtual bool isEnableToShowNotification() const { return false; }
    Weak<ObjectHintBase> hint;
    void ShowNotification();

    Ref<QuestLocker> questLocker;
    int _useQueueCount = 0, _useLimit = 1, _socialUseQueueCount = 0, _socialUseLimit = 0;

private:
    void UpdateBuildupOrUpgradeBubbleState();
    bool CheckUpgradeRequirementsOrListen(ObjectUpgrade* step);
    std::string GetQuestWatcherID() const;
    void StopBubbleWatch();
    void PutBubbleAside();  // until the next refresh
    Ref<ObjectBubbleHandler> _bubbleHandler;
    Ref<BubbleRequirementsWatcher> bubbleRequirementsWatcher;
    Ref<Sprite> bubbleIcon;  // of the next stage
    void ChangeBuildCount(int delta);
    void UpdateUpgradeIndex(const RawUserObjectData& record);
    void ClearEngagedActionPoints();

    const RawUserObjectData* firstRecord;
    bool _movable = false, _removable = false, _isAnonymousGift = false, _isNew = false, _isDragged = false;
    bool _isGone = false;  // from the map, for good
    int _fromUserId = 0;
    Ref<TimerBehavior> upgradeTimer, lifeTimer;
    Ref<GameNotificationModel> notificationModel;
    Ref<IActionPointStrategy> actionPointStrategy, constructionActionPointStrategy;  // where workers stand
    Weak<ObjectView> _objectTargetView;
};

#pragma once
#include "app/base/Timers.h"
#include "foundation/IRenderableItem.h"
#include "net/InUse.h"
#include "ui/About.h"
#include "world/characters/CharacterModelBase.h"
#include "world/entities/LocationEntityModel.h"

class AbstractCharacterData;
class AppearanceBehavior;
class BaseAppearanceBehavior;
class CharacterAppearanceHandler;
class CharacterQuestBehavior;
class CharacterStatusWindowData;
class CharactersHandler;
class DwellingModel;
class HintTitle;
class HiringPlanModel;
class IAction;
class IUserData;
class PhrasesBehavior;
class PhrasesBubbleHandler;
class SettlerBehavior;
class SkinData;
class VirtualGoal;
class WorkerBehaviorBase;
class WorkerGoal;
struct CharacterPhrase;
struct EntityUnlockRewardData;
struct RawCharacterLocationData;

// A character of the player, as the server knows it.
class CharacterModel : public CharacterModelBase,
                       public ITriggerable,
                       public TemplatedItem,
                       public IWaiting,
                       public ISubject {
public:
    // The record must live until New returns.
    CharacterModel(const RawCharacterLocationData& record, AbstractCharacterData* staticModel, IUserData* userData,
                   CharactersHandler* charactersHandler);
    ~CharacterModel() override;
    virtual void Update(const RawCharacterLocationData& record);
    void OnTrigger() override {}  // a time of it is up: the server is asked
    bool isProcessing() const { return IsInUse(this); }
    void UpdateWaiting() override { changeStateSignal.Invoke(); }
    int instanceId() const override { return LocationEntityModel::instanceId(); }

    std::string GetName() const override { return name; }
    const std::string& type() const;
    virtual std::string groupName() const { return ""; }  // a CharacterGroup
    std::string GetDescription() const;
    std::string iconUrl() const;  // in its clothes
    EntityUnlockRewardData GetUnlockRewardData() const;
    void AnnounceUnlock() const;  // to the analytics, and in a window
    bool IsSatisfactoryCharacter(const std::vector<int>& libraryIds, const std::vector<int>& tags) const;
    bool IsOnActiveLocation() const;
    virtual bool isTemporary() const { return false; }
    virtual bool requiredDefaultArea() const { return true; }  // where it strolls unless it has a home
    virtual bool InfluenceOnPopulationCount() const { return true; }
    CharactersHandler* owner() const { return charactersHandler; }
    Ref<IAction> GetShowLocationPopupAction(std::function<void()> onComplete) const;  // offers the way to where it is

    // In the lists of workers and of settlers
    std::string ItemTemplate(const std::string& itemType) override;
    virtual std::string GetWorkerCharacterItemType() const { return "WorkerCharacterItem"; }
    virtual std::string GetSettlerCharacterItemType() const { return "SettlerCharacterItem"; }

    // Its looks
    bool canChangeSkin() const;
    bool HasSkinsWithNotification() const;
    virtual void ShowCustomizationWindow(std::vector<int> appearanceIds, std::vector<int> outfitIds, bool isModal);

    // Whether it is about
    bool isOver() const override { return _isGone; }
    const std::string& status() const { return _status; }
    bool IsActiveStatus() const { return _status == ACTIVE_STATUS; }
    bool IsInactiveStatus() const { return _status == INACTIVE_STATUS; }
    bool IsDeactivatedStatus() const { return _status == DEACTIVATED_STATUS; }
    std::string GetStatusMessageAlias() const;
    void ShowChangedStatusInfoWindow(const std::string& message = "");

    // Its house
    int dwellingId() const;  // 0: none
    virtual bool isSettled() const { return dwellingId() > 0; }
    virtual bool isSettler() const { return true; }
    bool IsSettledInDwelling(int id) const { return id > 0 && dwellingId() == id; }
    virtual bool IsSettledOnActiveLocation() const { return IsOnActiveLocation(); }
    virtual bool CanEvict() const;   // else it tells why not
    bool isReadyToResettle() const;  // so does this
    bool canCrossLocationResettle() const;
    void Settle(int dwellingId);
    void Resettle(int dwellingId);
    void Evict();
    void FindFreeDwelling();  // points at a house with room, or leads to a new one
    void OpenFreeDwelling();  // and opens its window
    void OpenCurrentDwelling();
    void ChangeCharacterLocation(int homeId);
    virtual void MoveToDwelling();
    int GetEnergyBonus() const;
    virtual void AddCharacterView(bool force);

    // Its work
    bool isWorking() const;
    bool isWorker() const;
    virtual bool canWork() const;
    bool CanStartWork(float workingTime, bool withNotify) const;  // in seconds
    virtual bool canMove() const { return !isWorking(); }
    int GetWorkTargetId() const;
    std::string GetWorkTargetType() const;
    bool IsWorkingInObject(int id) const;
    bool IsWorkingInArea(int id) const;
    std::string GetWorkTargetName() const;
    void AddGoal(WorkerGoal* goal);
    void SetInitWorkGoal(WorkerGoal* goal);
    virtual void AddVirtualGoal(VirtualGoal* goal);
    void MoveToPosition(float x, float y, bool force) override;
    void MoveToRandomPosition(bool force) override;

    // Its name
    void SaveName(const std::string& value);
    void ShowChangeNameNotificationError() const { ShowError("ui_change_character_name_error"); }

    void IncreaseBuildCount();
    void DecreaseBuildCount();
    void ChangeIsoBounds(bool value) { value ? SetBounds(3, 3) : SetBounds(1, 1); }

    static constexpr auto ACTIVE_STATUS = "active", INACTIVE_STATUS = "inactive", DEACTIVATED_STATUS = "deactivated";
    static constexpr double VISIT_OBJECT_THRESHOLD = 0.005;  // how often it goes to see something instead of strolling

    // What the player sees of it, and what a tap does
    Ref<ViewRenderer> GetViewRenderer(SceneObject* parentLayer) override;
    Ref<IEntityAction> GetAction(AbstractCursorMode* cursorMode) override;
    Ref<IEntityAction> GetMainAction() override;
    virtual Ref<IEntityAction> GetBuyAction(HiringPlanModel*) { return {}; }
    bool canHandleActions() const override;
    bool selectable() const override { return !hasQuest(); }
    bool hasQuest() const;  // for the player
    Signal<>& CharacterQuestChangeSignal() const;
    float selectionIsoX() const override { return worldPosition.x - isoWidth() * 0.5f; }
    float selectionIsoY() const override { return worldPosition.y - isoHeight() * 0.5f; }
    bool AtPoint(float gridX, float gridY) const;
    void ShowOnMap(Vec2 offset, bool showPointerArrow, bool followCamera) {
        showOnMapSignal.Invoke(this, offset, showPointerArrow, followCamera);
    }
    const std::vector<Vec2>& GetCharacterHitPolygon() const;
    PhrasesBubbleHandler* GetPhrasesBubbleHandler() const;
    void ShowCharacterPhrase();
    IHintView* GetHint();  // shows it, as an object does; none while the player is still placing it
    IHintView* GetVisitHint() override;
    IHintView* GetSocialUseHint() override { return GetVisitHint(); }
    void OnViewInit() override;
    const Ref<PhrasesBehavior> phrases;

    Signal<> AnimateTeleportSignal, changeAppearanceSignal, nameChangedSignal, moveCompleteSignal, settleCompleteSignal;
    Signal<SceneObject*> requireChangeContainerSignal;  // its view belongs there now; none: back on the map
    Signal<const CharacterPhrase*> showCharacterPhraseSignal;
    Signal<CharacterModel*, int, const std::string&> workTargetAddedSignal;  // the id and the WorkTargetType
    Signal<CharacterModel*> workCompleteSignal;                              // real work
    Signal<CharacterModel*> needVisitSignal;                                 // it wants to look at something
    Signal<CharacterModel*, Vec2, bool, bool> showOnMapSignal;

    Ref<SettlerBehavior> settleBehavior;
    Ref<WorkerBehaviorBase> workBehavior;
    const Ref<CharacterQuestBehavior> characterQuestBehavior;
    std::string name;
    bool randomizeStartPoint = false;  // it arrives somewhere new
    Weak<DwellingModel> homeObject;
    Weak<ObjectModel> workObject;
    Weak<UserAreaModel> workArea;

protected:
    void AfterNew() override;
    void InitRenderer() override;
    Ref<BaseAppearanceBehavior> CreateBaseAppearanceBehavior() override;
    void AppearanceChangeHandler() override { changeAppearanceSignal.Invoke(); }
    void OnSkinChange(SkinData* skin, const std::vector<int>& unloadAtlasIds) override;
    virtual Ref<AppearanceBehavior> CreateAppearanceBehavior(CharacterAppearanceHandler* appearance);
    virtual Ref<SettlerBehavior> CreateSettlerBehavior();
    virtual Ref<WorkerBehaviorBase> CreateWorkerBehavior();
    // What only its kind has; also the first record's.
    virtual void UpdateDomainProperties(const RawCharacterLocationData&) {}
    virtual void UpdateName(const RawCharacterLocationData& record);
    virtual HintTitle* CreateHint() const;
    virtual void UpdateHint(HintTitle& shown);
    virtual void OnWorkComplete(bool isTrueWork);
    void OnMoveComplete() override;
    void ClearBehaviors() override;
    void ClearSpecifiedSignals() override;
    void AfterRemove() override { DecreaseBuildCount(); }
    void ShowError(const std::string& alias) const;

    IUserData* const userData;
    CharactersHandler* const charactersHandler;

private:
    void UpdateGeneralProperties(const RawCharacterLocationData& record);
    HintTitle* OpenHint();
    void OnWorkStateChange(bool hideWorker, const std::string& state);
    void OnWorkTargetAdded(int id, const std::string& type) { workTargetAddedSignal.Invoke(this, id, type); }
    void OnWorkTargetAnimate();
    void OnChangeWorkplace(SceneObject* container) { requireChangeContainerSignal.Invoke(container); }

    const RawCharacterLocationData* firstRecord;
    std::string _status;
    Ref<CharacterStatusWindowData> infoWindowData;
    Weak<HintTitle> hint;
    bool _isGone = false;  // for good
};

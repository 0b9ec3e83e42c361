/*
 * Sets out a pet in two layers on top of the common character: one for every location, with
 * movement and the reward state, and one for the player's own pet, which adds hunger, following,
 * work, level and house. The reward state decides how the map treats the pet: while it lasts, the
 * pet offers an action instead of being selectable. Panel and cards read the pet through its
 * getters and redraw when its signals fire. Avatar, house and player are held weakly, so code that
 * reaches them through the pet must expect them to be gone.
 */
#pragma once
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/views/PetIsoView.h"

class CharacterTimerBehavior;
class CostModel;
class PetData;
class PetHouseModel;
class PetLevelData;
class PetMoveBehavior;
class PetRewardBehavior;
class PlayerModel;
class RandomCostModel;

// What a pet needs on any location, also on a neighbour's.
class VisitorPetModel : public CharacterModel, public IRewardingPet {
public:
    VisitorPetModel(const RawCharacterLocationData& record, AbstractCharacterData* staticModel, IUserData* userData,
                    CharactersHandler* handler);
    ~VisitorPetModel() override;

    bool isSettler() const override { return false; }
    bool InfluenceOnPopulationCount() const override { return false; }
    bool requiredDefaultArea() const override { return false; }
    // Asked in this layer, so a neighbour's pet can be in the reward state too; PetModel builds
    // its selection and click rules on the answer.
    bool isRewardState() const override;
    int rewardedModifierIndex() const;
    Signal<bool>& rewardStateChangeSignal() override;

    // Virtual goals are dropped here: general character code may hand one over, and nothing will
    // come of it.
    void AddVirtualGoal(VirtualGoal*) override {}
    void MoveToAvatarPosition(float x, float y, bool ignorePassableTile);

protected:
    Ref<MoveBehavior> CreateMoveBehavior(float speed) override;
    PetMoveBehavior& petMoveBehavior() const;

    // The pointer is set during construction and can't be replaced later, so one behaviour serves
    // the pet for its whole life.
    const Ref<PetRewardBehavior> petRewardBehavior;
};

// A pet of the player. It is hungry unless its countdown runs; while that does, it may follow the avatar or go to work.
class PetModel : public VisitorPetModel {
public:
    PetModel(const RawCharacterLocationData& record, AbstractCharacterData* staticModel, IUserData* userData,
             CharactersHandler* handler);
    ~PetModel() override;

    const PetData& petData() const;
    std::string groupName() const override { return "pets"; }
    std::string GetWorkerCharacterItemType() const override { return "PetCharacterItem"; }
    std::string panelIconUrl() const;

    // How it is
    bool isHungry() const;
    bool isFollower() const;
    // Each of the three states alone ends the freedom. A fed pet without work that follows the
    // avatar isn't free, and neither is a hungry one that does nothing.
    bool isFree() const { return !isFollower() && !isHungry() && !isWorking(); }
    bool isFeedReshuffling() const;
    bool isAttachedToAvatar() const;
    bool canFollow() const;
    bool canDismiss() const { return isFollower(); }
    bool canWork() const override;
    bool canMove() const override;
    // The card in the collection passes the result on for a pet that doesn't follow as well, and
    // its timer view skips an empty timer.
    BaseTimer* GetFollowingTimer() const;
    BaseTimer* GetFeedReshuffleTimer() const;
    int reshuffleSkipPrice() const;

    // Its level
    int level() const;
    int GetMaxLevel() const;
    // DrawPetProgress hands this, the maximum and petCoinAmount to the experience bar side by
    // side, so a change to one of them has to fit the others.
    int GetLevelMinCoins() const;
    int GetLevelMaxCoins() const;
    int followDuration() const;  // in seconds
    std::string GetModifierIconUrl() const;
    std::vector<Ref<RandomCostModel>> GetRewards() const;  // of a meal
    void UpdatePetCoinAmount(int delta);                   // its loot was collected

    // What the player does with it
    void Feed();
    void Follow();
    void ConfirmChangeFollower();
    void Dismiss();
    void ReshuffleFeedCosts();
    void SkipReshuffle();
    void ShowRenameWindow(bool isModal);
    void ShowCustomizationWindow(std::vector<int> appearanceIds, std::vector<int> outfitIds, bool isModal) override;
    void ShowPetHouseWindowWithActionButtonHelper(bool showActionButtonHelper);
    void ShowPetHouseWindowWithPetLevelHelper(PetModel* petModel);
    void ShowObjectWorkingAt();

    // On the map
    bool selectable() const override { return !isRewardState(); }
    // While a reward is being processed this is false and selectable() is false too, so the pet
    // can be neither selected nor acted on a second time until that ends.
    bool canHandleActions() const override { return isRewardState() && !isProcessing(); }
    bool isoCursorViewRequired() const override { return isRewardState(); }
    Ref<IEntityAction> GetAction(AbstractCursorMode* cursorMode) override;  // its find, whatever the mode
    Ref<IEntityAction> GetMainAction() override;
    // A visitor sees the same hint as the owner.
    IHintView* GetVisitHint() override { return GetHint(); }
    Ref<ViewRenderer> GetViewRenderer(SceneObject* parentLayer) override;
    // The result may be empty, so check it before using the point.
    std::optional<Point> GetPetHouseStartPoint() const;
    bool ChangePetLocation();  // it comes to where the avatar is; false: it was there already
    void AddCharacterView(bool force) override;
    void MoveToDwelling() override;
    void MoveToHome();  // its house stands somewhere else now
    void OnStartMoveHome();
    void ClearGoals();
    void OnViewInit() override;
    void OnPathFound(const std::vector<Point>& path) override;

    static constexpr int moveDistance = 5;

    // The panel and the pet's card redraw on changeSignal and don't poll. A change of level, coins
    // or following that doesn't fire it may stay unseen.
    Signal<> changeSignal, afterUpdateSignal, removeFromAvatarSignal;

    // Weak on purpose of ownership: the pet keeps neither its avatar nor its house alive, and
    // either may be empty when read.
    Weak<AvatarModel> avatar;
    Weak<PetHouseModel> petHouse;
    Ref<PetLevelData> levelData;
    std::vector<Ref<CostModel>> supplyCosts;
    int petCoinAmount = 0;  // its experience

protected:
    void AfterNew() override;
    void InitRenderer() override;
    Ref<AppearanceBehavior> CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) override;
    Ref<WorkerBehaviorBase> CreateWorkerBehavior() override;
    void UpdateDomainProperties(const RawCharacterLocationData& record) override;
    void UpdateHint(HintTitle& shown) override;
    void OnMoveComplete() override;
    void ClearBehaviors() override;
    void ClearSpecifiedSignals() override;

private:
    void UpdateTimers(const RawCharacterLocationData& record);
    // An empty optional means that no amount was given, which is not the same as zero coins.
    void SetPetCoinAmount(std::optional<int> value);
    void SetPetLevel();
    void UpdateMoveBehavior();
    void UpdateDirectionAccordingHouse();
    bool isHouseOnLocation() const;
    Point GetDoorstep() const;
    void SetHungryState();
    void OnChangePetId();

    Weak<PlayerModel> player;
    Ref<CharacterTimerBehavior> followingTimerBehavior, feedReshuffleTimerBehavior;
    // The experience bar reads petCoinAmount alone, so this share doesn't show there by itself.
    int droppedDelta = 0;  // pet coins that still lie on the map
    bool viewInitialized = false;
};

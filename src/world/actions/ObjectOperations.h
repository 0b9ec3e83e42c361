/*
 * Declares the operations that a player or a visitor can run on one map object, each bound to its
 * object for its whole life. They share the course of AbstractObjectAction and differ in their
 * hooks, cursor icon and sound. Those that need a yes from the player also implement
 * IConfirmPurchase, whose ConfirmAction does the sending. Actions that move an object remember its
 * place and flip from their construction, so they must be created before it is touched. IBuiltWare
 * lets a build ask about price and further pieces without knowing the kind of ware.
 */
#pragma once
#include "data/economy/CostData.h"
#include "engine/core/Geometry.h"
#include "world/actions/ObjectActions.h"

class GameResource;
class ObjectWareModel;
class StoredObjectResource;

// What a build asks of the ware that it builds.
class IBuiltWare {
public:
    virtual int wareId() const = 0;
    virtual int premiumCost() const = 0;
    virtual std::string wareIconUrl() const = 0;
    virtual bool CheckCostsAndConfirm() = 0;  // false: it has offered to buy what is missing
    // Asked after the piece just built has been counted.
    virtual bool canBuildMore() const = 0;
    virtual void ContinueBuilding(bool flipped, Vec2 iso) = 0;  // the next one, there
};

// Places a new object that is already on the map but not yet agreed to. It can leave in two ways:
// OnCancelMove drops it while it is still carried, CancelAction removes it when it has been put
// down and the player declines.
class ObjectBuildAction : public AbstractObjectAction, public IConfirmPurchase {
public:
    ObjectBuildAction(ObjectModel* target, IUserData* userData);
    // Has to come before Execute if the build is to cost anything.
    void SetTargetWare(ObjectWareModel* value);
    IBuiltWare* builtWare() const { return ware.get(); }

    std::string cursorIconTextureName() const override { return "build"; }
    bool isMovableViewRequired() const override { return true; }
    bool isMainModeRequired() const override { return true; }
    void OnCancelMove() override;
    int confirmAmount() const override;
    std::vector<Ref<CostModel>> confirmCosts() const override { return wareCosts(); }
    std::vector<std::string> iconUrls() const override;
    std::string descriptionText() const override;
    void ConfirmAction() override;
    void CancelAction() override;

protected:
    void AfterExecute() override;
    // ConfirmAction leaves the payment to this method, so an override must pass wareCosts to Send
    // itself.
    virtual void SendBuildCommand();
    std::vector<Ref<CostModel>> wareCosts() const;

    // May be null; each use of it falls back to no price, ware id 0 or the object's own icon.
    Ref<IBuiltWare> ware;
};

// One after the other, until the player has enough of them.
class ObjectMultiBuildAction : public ObjectBuildAction {
public:
    using ObjectBuildAction::ObjectBuildAction;
    // The build mode has to last from one piece to the next. The action returns to the main mode
    // itself when the series ends.
    bool isMainModeRequired() const override { return false; }
    void ConfirmAction() override;

private:
    void CancelBuild();
};

class ObjectMoveAction : public AbstractObjectAction {
public:
    ObjectMoveAction(ObjectModel* target, IUserData* userData);
    std::string cursorIconTextureName() const override { return "ui_btn_game_mode_move"; }
    bool isMovableViewRequired() const override { return true; }
    void OnCancelMove() override { CancelFlip(flipped); }

protected:
    void AfterExecute() override;
    // Kept for a refusal by the server, which puts the object back here with its old flip.
    const Vec2 origin;
    const bool flipped;
};

// What looks the same from both sides turns where it stands; anything else is placed anew.
class ObjectFlipAction : public AbstractObjectAction {
public:
    ObjectFlipAction(ObjectModel* target, IUserData* userData);
    std::string cursorIconTextureName() const override { return "flip"; }
    // True only for objects that aren't symmetric. This choice must agree with AfterExecute, which
    // turns the symmetric ones, or an object would be turned twice or not at all.
    bool isMovableViewRequired() const override;
    void OnCancelMove() override { CancelFlip(flipped); }

protected:
    void AfterExecute() override;
    void BeforeMoveStart() override;
    void AfterMoveStart() override;
    const Vec2 origin;
    // As it was before the turn: an object that started with false is sent as true and returns to
    // false when cancelled or refused.
    const bool flipped;
};

class ObjectRemoveAction : public AbstractObjectAction, public IConfirmPurchase {
public:
    ObjectRemoveAction(ObjectModel* target, IUserData* userData);
    std::string cursorIconTextureName() const override { return "ui_btn_game_mode_remove"; }
    // Skips the common version so that the sound can wait for ConfirmAction.
    void Execute() override;
    int confirmAmount() const override;
    std::vector<std::string> iconUrls() const override;
    std::string descriptionText() const override;
    void ConfirmAction() override;
    void CancelAction() override;

protected:
    void AfterExecute() override;
};

class ObjectStoreAction : public AbstractObjectAction {
public:
    ObjectStoreAction(ObjectModel* target, IUserData* userData);
    std::string cursorIconTextureName() const override { return "ui_btn_game_mode_store"; }

protected:
    // Sends at once without a question; a refusal cancels the editing if the panel still shows
    // this object.
    void AfterExecute() override;
};

class ObjectRestoreAction : public AbstractObjectAction {
public:
    ObjectRestoreAction(ObjectModel* target, IUserData* userData, StoredObjectResource* resource);
    ~ObjectRestoreAction() override;
    bool isMovableViewRequired() const override { return true; }
    StoredObjectResource* restored() const { return resource; }

protected:
    // Empty so that the command doesn't use the target; what it uses is the stored resource.
    void BeforeExecute() override {}
    void AfterExecute() override;

private:
    const Ref<StoredObjectResource> resource;
};

class ObjectUpgradeAction : public AbstractObjectAction {
public:
    ObjectUpgradeAction(ObjectModel* target, IUserData* userData, std::vector<int> workerIds);

protected:
    void AfterExecute() override;
    // Sent to the server with the upgrade, so they are fixed when the action is made.
    const std::vector<int> workerIds;
};

class ObjectUpgradeSkipAction : public AbstractObjectSkipAction {
public:
    using AbstractObjectSkipAction::AbstractObjectSkipAction;

protected:
    // Lets the base notice that the upgrade the player was asked about has ended, and not charge
    // for the next one.
    BaseTimer* wait() const override;
    void AfterExecute() override;
};

class ObjectUseAction : public AbstractObjectAction {
public:
    ObjectUseAction(ObjectModel* target, IUserData* userData, std::vector<CostData> useCosts = {});
    ~ObjectUseAction() override;
    void SetUseReward(GameResource* resource, int amount);  // it must find room in the storage
    // True if no reward was set; otherwise the amount is tested against the storage, with
    // canOverflow deciding how strictly.
    bool CanCollectUseRewards() const override;
    std::string cursorIconTextureName() const override { return "collect"; }
    std::string mouseDragGroup() const override { return "object-use"; }

protected:
    void AfterExecute() override;
    // Called only after costs and room have been checked, so an override needn't repeat those
    // checks but has to attach the costs itself.
    virtual void SendUseCommand();
    virtual bool canOverflow() const { return false; }  // a storage that isn't full yet takes all of it
    const std::vector<CostData> useCosts;               // of one use
    Ref<GameResource> useRewardResource;
    int useRewardAmount = 0;
};

// A visitor lends a hand: the avatar walks there first.
class ObjectSocialUseAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    std::string cursorIconTextureName() const override { return "social_use"; }
    bool mouseHoldEnabled() const override { return true; }
    bool hasWorkerGoal() const override { return true; }
    // Makes a new goal at each call, bound to this action and its object.
    Ref<AvatarGoal> workerGoal() override;

protected:
    void AfterExecute() override;
};

// A visitor only looks.
class ObjectVisitAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    void Execute() override;
};

// The player wakes what has been built.
class AwakeObjectAction : public AbstractObjectAction {
public:
    AwakeObjectAction(ObjectModel* target, IUserData* userData);
    std::string cursorIconTextureName() const override { return "show_window"; }

protected:
    void AfterExecute() override;
};

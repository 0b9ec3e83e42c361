#pragma once
#include <vector>
#include "engine/core/Signal.h"
#include "ui/windows/WindowModels.h"
#include "world/actions/IEntityAction.h"

class AbstractCommand;
class BaseTimer;
class CostModel;
class IUserData;
class ObjectModel;
class PanelModelBase;

// An operation on a map object. Kinds put what they do into AfterExecute.
class AbstractObjectAction : public Object, public IEntityAction, public ISubject {
public:
    AbstractObjectAction(ObjectModel* target, IUserData* userData);
    ~AbstractObjectAction() override;

    bool hasWorkerGoal() const override { return false; }
    Ref<AvatarGoal> workerGoal() override { return {}; }
    std::string cursorIconTextureName() const override { return ""; }
    bool isMovableViewRequired() const override { return false; }
    std::string mouseDragGroup() const override { return ""; }
    bool mouseHoldEnabled() const override { return false; }
    bool isMainModeRequired() const override { return false; }
    bool canFlip() const override;
    virtual int count() const { return 1; }  // of uses in one run

    void Execute() override;
    void OnStartMove() override;
    void OnStopMove() override;
    void OnCancelMove() override {}
    void Flip() override;
    virtual bool CanCollectUseRewards() const { return true; }
    bool isOver() const override;  // with its object

protected:
    virtual void BeforeExecute() { usesTarget = true; }  // until the reply to what it sends
    virtual void AfterExecute() {}
    virtual void BeforeMoveStart();
    virtual void AfterMoveStart() {}
    // and pays
    void Send(AbstractCommand* command, const std::vector<Ref<CostModel>>& costs = {});
    virtual int premiumPrice() const { return 0; }
    void PlayActionSound();
    void CancelFlip(bool before);  // as the object stood before the move

    std::string soundType;  // of the object's own sounds; none: "base"
    const Ref<ObjectModel> target;
    IUserData* const userData;

private:
    bool usesTarget = false;
};

// Finishes an object's wait for premium currency.
class AbstractObjectSkipAction : public AbstractObjectAction, public IConfirmPurchase {
public:
    AbstractObjectSkipAction(ObjectModel* target, IUserData* userData);

    int confirmAmount() const override;
    virtual Signal<>* skipCompleteSignal() const;
    std::vector<std::string> iconUrls() const override;
    std::string descriptionText() const override;

    void Execute() override;
    void ConfirmAction() override;
    bool isOver() const override;

protected:
    virtual BaseTimer* wait() const { return nullptr; }  // which it ends
    int premiumPrice() const override { return confirmAmount(); }

private:
    int timeLeft = 0;  // when the player was asked
};

// Opens a window about an object; the same model each time.
class ShowWindowAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    Ref<WindowBaseModel> windowParameters;
    bool ignoreIfQueued = false;
    bool isModal = false;

protected:
    void AfterNew() override { windowParameters = CreateWindowParameters(); }
    virtual Ref<WindowBaseModel> CreateWindowParameters() { return {}; }
    virtual void ShowWindow();
    void BeforeExecute() override {}
    void AfterExecute() override;
};

// Shows a hint beside an object, in place of whatever else points at things.
class ShowHintAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    bool mouseHoldEnabled() const override { return true; }

protected:
    void BeforeExecute() override;
};

class ShowPanelAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    ~ShowPanelAction() override;

protected:
    virtual Ref<PanelModelBase> CreatePanelModel() { return {}; }
    void BeforeExecute() override {}
    void AfterExecute() override { ShowPanel(); }
    void ShowPanel();

    Ref<PanelModelBase> model;
};

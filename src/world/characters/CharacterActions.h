#pragma once
#include "world/actions/IEntityAction.h"

class AvatarGoal;
class CharacterModel;

// An operation on a character. Kinds put what they do into AfterExecute.
class AbstractCharacterAction : public Object, public IEntityAction {
public:
    explicit AbstractCharacterAction(CharacterModel* target);
    ~AbstractCharacterAction() override;
    void Execute() override { BeforeExecute(), AfterExecute(); }
    bool hasWorkerGoal() const override { return false; }
    Ref<AvatarGoal> workerGoal() override { return {}; }
    std::string cursorIconTextureName() const override { return ""; }
    bool isMovableViewRequired() const override { return false; }
    void OnStartMove() override;
    void OnStopMove() override;
    void OnCancelMove() override {}
    std::string mouseDragGroup() const override { return ""; }
    bool mouseHoldEnabled() const override { return false; }
    bool isMainModeRequired() const override { return false; }
    bool canFlip() const override { return false; }
    void Flip() override {}

protected:
    virtual void BeforeExecute() {}
    virtual void AfterExecute() {}
    const Ref<CharacterModel> target;
};

class ShowCharacterPhraseAction : public AbstractCharacterAction {
public:
    using AbstractCharacterAction::AbstractCharacterAction;

protected:
    void AfterExecute() override;
};

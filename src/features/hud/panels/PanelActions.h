#pragma once
#include "world/actions/ObjectActions.h"

// The player edits a placed object: at once, or when the lifting arrow has filled under a long press.
class ShowEditingModePanelAction : public ShowPanelAction {
public:
    ShowEditingModePanelAction(ObjectModel* target, IUserData* userData, bool requireLiftingArrow = true);
    std::string cursorIconTextureName() const override { return "move"; }

    bool showFlipButton = false;  // points it out, the next time only

protected:
    Ref<PanelModelBase> CreatePanelModel() override;
    void BeforeExecute() override;
    void AfterExecute() override {}

private:
    void StartEditMode();
    const bool requireLiftingArrow;
};

// The player places a new object; the action completes it.
class ShowMoveModePanelAction : public ShowPanelAction {
public:
    ShowMoveModePanelAction(ObjectModel* target, IEntityAction* action, IUserData* userData);
    std::string cursorIconTextureName() const override { return "move"; }

protected:
    Ref<PanelModelBase> CreatePanelModel() override;
    void BeforeExecute() override;
    void AfterExecute() override;

private:
    const Ref<IEntityAction> targetAction;
};

// Tells about an object: what it is, what it does and how long that takes.
class ShowObjectHintAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    bool mouseHoldEnabled() const override { return true; }

protected:
    void BeforeExecute() override;
    void AfterExecute() override;
};

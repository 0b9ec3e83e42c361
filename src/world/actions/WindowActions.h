#pragma once
#include "world/actions/ObjectActions.h"

// What a tap on an object opens or tells. None of it changes anything.

class ShowBuildWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;
    std::string cursorIconTextureName() const override { return "build"; }

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

class ShowUpgradeWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;
    std::string cursorIconTextureName() const override { return "build"; }

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
    void ShowWindow() override;  // over the object's own window
};

// Kinds open the window of their object, which then points at its upgrade button.
class ShowUpgradableObjectWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;
    void SetShowUpgradeButton(bool value);
};

class ShowChangeLocationWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

class EntityUnlockShowWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;
    std::string cursorIconTextureName() const override { return "show_window"; }

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

class ShowPlaceLockerWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;
    std::string cursorIconTextureName() const override { return "build"; }

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

class ComingSoonWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

class ShowInfoWindowAction : public ShowWindowAction {
public:
    ShowInfoWindowAction(ObjectModel* target, IUserData* userData, IInfoWindowData* info);

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
    const Ref<IInfoWindowData> info;
};

// "Coming soon", as the game's configuration words it.
class ShowComingSoonSimpleWindowAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    bool canFlip() const override { return false; }
    void Execute() override;
};

// It replaces whatever window is open.
class ShowGroupHallWindowAction : public ShowWindowAction {
public:
    ShowGroupHallWindowAction(ObjectModel* target, IUserData* userData);

protected:
    void AfterExecute() override;
};

// The object says why it can't be used now.
class ShowBusyTextNotificationAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    bool mouseHoldEnabled() const override { return true; }

protected:
    void BeforeExecute() override {}
    void AfterExecute() override;
};

class ShowDecorationHintMessageAction : public AbstractObjectAction {
public:
    ShowDecorationHintMessageAction(ObjectModel* target, IUserData* userData, const std::string& messageAlias);

protected:
    void BeforeExecute() override {}
    void AfterExecute() override;
    const std::string message;
};

// A visitor sees first what a use costs and brings; the next tap uses.
class ShowSocialHintAction : public ShowHintAction {
public:
    using ShowHintAction::ShowHintAction;
    bool mouseHoldEnabled() const override { return false; }

protected:
    void AfterExecute() override;
};

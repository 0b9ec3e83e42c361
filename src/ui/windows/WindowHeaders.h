/*
 * Defines the headers a window can carry and the component that holds them with the close and
 * upgrade buttons. Setting a title goes through SetHeaderText, which calls the AlignLabel hook
 * when the text has changed.
 */
#pragma once
#include "ui/buttons/Buttons.h"

class CloseWindowButton;
class HeaderContainer;
class UpgradeButton;

class WindowHeaderBase : public UIContainer {
public:
    using UIContainer::Init;
    virtual void Init(const std::string& title) { SetHeaderText(title); }
    virtual float OffsetY() const { return 0; }
    // Called once the label has its new text, so an override can place it accordingly.
    virtual void AlignLabel() {}
    void SetHeaderText(const std::string& value);
    void SetHeaderTextStyle(TextFieldStyle* style) {
        if (labelTF) labelTF->SetDefaultTextStyle(style);
    }

    Ref<TextField> labelTF;

    VIEW(WindowHeaderBase)
};

class RewardHeader : public WindowHeaderBase {
    VIEW(RewardHeader)
};
class TownLevelUpWindowHeader : public WindowHeaderBase {
    VIEW(TownLevelUpWindowHeader)
};

class WindowArtHeader : public WindowHeaderBase {
public:
    void SetHeaderImage(const std::string&) {}  // its art comes with its template
    VIEW(WindowArtHeader)
};

class LevelUpHeader : public WindowHeaderBase {
public:
    // Needs userLevelTF to be bound; unlike labelTF it is not checked.
    void SetLevel(int value) { userLevelTF->SetText(std::to_string(value)); }
    Ref<TextField> userLevelTF;
    VIEW(LevelUpHeader)
};

// Where a window's header goes, and the other parts around its content.
class LayoutComponentsWindow : public Component {
public:
    void OnCreate() override;
    void OnFirstFrame() override;
    // Defined in the .cpp, because the conversion to BaseButton needs the full CloseWindowButton
    // class, which comes further down.
    BaseButton* closeButton() const;

    // Set it before the first frame: OnFirstFrame moves it into headerContainer, and a later one
    // is not moved.
    Ref<WindowHeaderBase> header;
    Ref<HeaderContainer> headerContainer;
    Ref<CloseWindowButton> _closeButton;
    Ref<UpgradeButton> upgradeButton;

    VIEW(LayoutComponentsWindow)
};

class HeaderContainer : public Component {
    VIEW(HeaderContainer)
};
class CloseWindowButton : public BaseButton {
    VIEW(CloseWindowButton)
};
class WindowBackground : public UIContainer {
    VIEW(WindowBackground)
};

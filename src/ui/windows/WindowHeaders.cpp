/*
 * Registers the header and layout parts, and puts a window's layout together: missing parts are
 * looked up on creation, and the header moves into its container on the first frame.
 */
#include "ui/windows/WindowHeaders.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/UpgradeButton.h"

PARTS(WindowHeaderBase, UIContainer, labelTF)
PARTS(RewardHeader, WindowHeaderBase)
TEMPLATE(RewardHeader, "Prefabs/View/RewardHeader")
PARTS(TownLevelUpWindowHeader, WindowHeaderBase)
PARTS(WindowArtHeader, WindowHeaderBase)
PARTS(LevelUpHeader, WindowHeaderBase, userLevelTF)
PARTS(HeaderContainer, Component)
PARTS(CloseWindowButton, BaseButton)
PARTS(WindowBackground, UIContainer)
PARTS(LayoutComponentsWindow, Component, OPTIONAL, header, headerContainer, _closeButton, upgradeButton)

void WindowHeaderBase::SetHeaderText(const std::string& value) {
    // Unchanged text stops here, so AlignLabel runs only after a real change.
    if (!labelTF || labelTF->text() == value) return;
    labelTF->SetText(value);
    AlignLabel();
}

void LayoutComponentsWindow::OnCreate() {
    // Parts that are already bound win; only empty references are searched for below the node.
    if (!headerContainer) headerContainer = node->GetBelow<HeaderContainer>();
    if (!_closeButton) _closeButton = node->GetBelow<CloseWindowButton>();
    if (!upgradeButton) upgradeButton = node->GetBelow<UpgradeButton>();
}

void LayoutComponentsWindow::OnFirstFrame() {
    if (!headerContainer || !header) return;
    header->node->SetParent(headerContainer->node);
    // Set after the move, so the zero offset counts from the container.
    header->node->SetAnchoredPosition({});
}

BaseButton* LayoutComponentsWindow::closeButton() const { return _closeButton; }

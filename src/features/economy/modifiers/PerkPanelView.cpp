/*
 * Shows the perk button while the player has modifiers and its badge while one of them is new.
 * OnCreate supplies what the prefab lacks, and Init can then be called again with each changed
 * list.
 */
#include "features/economy/modifiers/PerkPanelView.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/modifiers/ModifierIconView.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/hud/HudRoundButton.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/NotificationCircle.h"

PARTS(PerkPanelView, UIComponent, button, OPTIONAL, notification)

void PerkPanelView::OnCreate() {
    UIComponent::OnCreate();
    FillUnplaced(button);
    // A button that already has a symbol keeps its own look and name.
    if (button->symbol.empty()) {
        button->SetPlate(Plate::QuietButton);
        button->SetSymbol(perkSymbol);
        HudRoundButton::AddName(button->node, "ui_window_header_perks");
    }
    if (!notification) {
        notification = Templates::Make<NotificationCircle>("notification", node);
        PlaceBadge(notification->node);
    }
    button->OnButtonClickSignal.Add(this, &PerkPanelView::OnClick);
}

void PerkPanelView::Init(const std::vector<Ref<ModifierModel>>& modifiers) {
    // An expired modifier still in the list keeps the button visible, since activity is not asked
    // for.
    SetVisible(!modifiers.empty());
    std::ranges::any_of(modifiers, [](auto& model) { return model->isNew(); }) ? notification->Show()
                                                                               : notification->Hide();
}

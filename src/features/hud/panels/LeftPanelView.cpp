/*
 * Sets up the row of buttons in the lower left corner and draws the task button from the model's
 * flags. OnCreate dresses and places the buttons, and Init connects them to the model. Later
 * changes reach the task button through the model's update signal.
 */
#include "features/hud/panels/LeftPanelView.h"
#include "engine/scene/Parts.h"

PARTS(LeftPanelView, HudButtonsPanel, episodesAccessButton, neighbourButton, questBookButton, _quickAccessButton)

void LeftPanelView::OnCreate() {
    BasePanel::OnCreate();
    PlaceAt(HudEdge::LowerLeft);
    episodesAccessButton->Dress("🗺️", "ui_hud_map");
    neighbourButton->Dress("🏡", "ui_hud_friends");
    questBookButton->Dress("", "ui_hud_quests");
    _quickAccessButton->Dress("📌", "ui_hud_tasks");
}

void LeftPanelView::Init(LeftPanelModel* value) {
    model = value;
    BasePanel::Init();
    episodesAccessButton->Init(value);
    neighbourButton->OpensFor(model->showNeighbourPanelSignal);
    questBookButton->Init(value);
    _quickAccessButton->OnButtonClickSignal.Add(value, &LeftPanelModel::HandleQuickAccessButtonClick);
    model->UpdateQuickAccessButtonSignal.Add(this, &LeftPanelView::DrawQuickAccessButton);
    // Drawn once by hand, because an update sent before the line above has not been heard here.
    DrawQuickAccessButton();
}

void LeftPanelView::DrawQuickAccessButton() {
    _quickAccessButton->SetVisible(model->HasQuickAccessActiveCategories);
    const HudBadge news = model->HasQuickAccessExclamationNotification ? HudBadge::New : HudBadge::None;
    // Complete goes before New, and with neither flag the badge is taken off.
    _quickAccessButton->ShowBadge(model->HasQuickAccessCompleteNotification ? HudBadge::Complete : news);
}

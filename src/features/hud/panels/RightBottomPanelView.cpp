/*
 * Draws the lower right corner's round buttons and the running episodes, and turns taps into calls
 * on the model. Init subscribes to the model and then runs the change handlers once by hand, so
 * that what the model already holds is drawn too. Two maps keyed by button name serve the
 * highlights: one finds the button to point at, the other holds a callback for its next tap. That
 * callback runs once, from the tap or at the end of the arrow's animation, whichever comes first.
 */
#include "features/hud/panels/RightBottomPanelView.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/UIResourcePoint.h"
#include "features/hud/panels/StorageProgressView.h"
#include "ui/UserInterfaceModel.h"

PARTS(RightBottomPanelView, HudButtonsPanel, _eventPanelView, buttonSocialHome, buttonStorage, buttonSocialBuild,
      buttonBuild, OPTIONAL, storageProgressView)

void RightBottomPanelView::OnCreate() {
    BasePanel::OnCreate();
    PlaceAt(HudEdge::LowerRight);
    for (HudRoundButton* button : {buttonBuild.get(), buttonSocialBuild.get()}) button->SetPlate(Plate::PlainButton);
    buttonBuild->Dress("🔨", "ui_hud_build", 160);
    buttonSocialBuild->Dress("🎁", "ui_hud_social_build", 160);
    buttonStorage->Dress("📦", "ui_hud_storage");
    buttonSocialHome->Dress("🏠", "ui_hud_home");
    _eventPanelView->Dress("🎪", "ui_hud_event");
    // A gauge from the layout keeps its place. One made here stands 26 above the middle of the
    // storage button's upper edge and moves along with the button.
    if (storageProgressView) return;
    storageProgressView = Templates::Make<StorageProgressView>("storageProgressView", buttonStorage->node);
    storageProgressView->node->SetAnchors({0.5f, 1}, {0.5f, 1});
    storageProgressView->node->SetPivot({0.5f, 0});
    storageProgressView->node->SetAnchoredPosition({0, 26});
    storageProgressView->node->SetSizeDelta({190, 76});
}

void RightBottomPanelView::Init(RightBottomPanelModel* value) {
    model = value;
    BasePanel::Init();
    model->visitViewVisibleSignal.Add(this, &RightBottomPanelView::OnVisitViewsChange);
    model->OnUpdateBuildButtonNotifications.Add(this, &RightBottomPanelView::OnBuildBadgeChange);
    model->highlightButtonSignal.Add(this, &RightBottomPanelView::HighlightButton);
    model->episodesChangedSignal.Add(this, &RightBottomPanelView::DrawEpisodes);
    Connect(buttonBuild, RightBottomPanelModel::ButtonBuildMenu, &RightBottomPanelModel::HandleBuildMenuClick);
    Connect(buttonSocialBuild, RightBottomPanelModel::ButtonSocialBuildMenu,
            &RightBottomPanelModel::HandleSocialBuildMenuClick);
    Connect(buttonStorage, RightBottomPanelModel::ButtonStorage, &RightBottomPanelModel::HandleStorageMenuClick);
    Connect(buttonSocialHome, RightBottomPanelModel::ButtonHome, &RightBottomPanelModel::HandleHomeButtonClick);
    storageProgressView->Init(model->storageProgressModel);
    _eventPanelView->Bind(model->eventButton);
    _eventPanelView->OnButtonClickSignal.Add(value, &RightBottomPanelModel::HandleEventClick);
    // Lets flying rewards find the storage button.
    model->animationPoints->storageRectTransform = buttonStorage->node;
    OnVisitViewsChange();
    OnBuildBadgeChange();
    DrawEpisodes();
}

void RightBottomPanelView::Connect(HudRoundButton* button, const std::string& name,
                                   void (RightBottomPanelModel::*work)()) {
    highlightButtons[name] = button;
    button->OnButtonClickSignal.Add(this, [this, name, work] {
        // The callback leaves the map before it runs, so it may highlight the same button again,
        // and the tap after it does the button's own work.
        auto pending = highlightActions.extract(name);
        pending.empty() ? (model->*work)() : pending.mapped()();
    });
}

void RightBottomPanelView::Hide(bool instant) {
    // Arrow, listener and callbacks go together, so that no callback is left to run once the panel
    // is away.
    arrowTipPointer->RemoveArrow();
    arrowTipPointer->OnAnimationCompleteSignal.RemoveAll();
    highlightActions.clear();
    BasePanel::Hide(instant);
}

// On a narrow screen many episodes would reach the other corner's buttons.
void RightBottomPanelView::OnLateFrame() {
    constexpr float lowerLeftWidth = panelEdge + 4 * (HudRoundButton::TimerWidth + 4);
    const float room = node->parent()->size().x - lowerLeftWidth + panelGap;
    // With 300 of room and a width of 400 the scale is 0.75; with 150 it stops at 0.5. The inner
    // max avoids a division by zero before the layout has given a width.
    node->SetScale(std::clamp(room / std::max(1.f, node->size().x), 0.5f, 1.f));
}

void RightBottomPanelView::OnVisitViewsChange() {
    const bool visit = model->VisitViewsVisible;
    buttonBuild->SetVisible(!visit);
    buttonStorage->SetVisible(!visit);
    for (HudRoundButton* button : {buttonSocialBuild.get(), buttonSocialHome.get()}) button->SetVisible(visit);
    // The arrow may point at a button that has just been hidden.
    arrowTipPointer->RemoveArrow();
}

void RightBottomPanelView::OnBuildBadgeChange() {
    buttonBuild->ShowBadge(model->BuildButtonNotifications > 0 ? HudBadge::New : HudBadge::None);
}

void RightBottomPanelView::DrawEpisodes() {
    for (auto& button : _episodesButtons) button->node->Destroy();
    _episodesButtons.clear();
    for (const HudEpisodeButton& episode : model->episodes) {
        auto* button = Templates::Make<GoToEpisodeButton>("episode " + std::to_string(episode.instanceId), node);
        // The index is the number of episodes made so far, which puts them before the panel's own
        // buttons in the order of the model.
        button->node->SetIndex(static_cast<int>(_episodesButtons.size()));
        button->Init(episode);
        _episodesButtons.emplace_back(button);
    }
}

void RightBottomPanelView::HighlightButton(const std::string& name, const std::function<void()>& afterHighlight) {
    arrowTipPointer->RemoveArrow();
    // Cleared before the name is looked up, so an unknown name still ends the arrow shown before.
    arrowTipPointer->OnAnimationCompleteSignal.RemoveAll();
    auto found = highlightButtons.find(name);
    if (found == highlightButtons.end()) return;
    arrowTipPointer->Show(found->second->node, ArrowTipDirection::BOTTOM, {}, 3);
    if (!afterHighlight) return;
    highlightActions[name] = afterHighlight;
    arrowTipPointer->OnAnimationCompleteSignal.Add(
        this,
        [this, name] {
            // The handle is empty if a tap has already taken the callback.
            if (auto pending = highlightActions.extract(name)) pending.mapped()();
        },
        0, true);
}

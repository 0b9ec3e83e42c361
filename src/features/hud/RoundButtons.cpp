#include "features/hud/RoundButtons.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "ui/ButtonFace.h"
#include "ui/NotificationCircle.h"

PARTS(HudRoundButton, NotificationButton, caption)
PARTS(LeftPanelView, BasePanel, episodesAccessButton, neighbourButton)
PARTS(RightBottomPanelView, BasePanel, buttonSocialHome, buttonStorage, buttonSocialBuild, buttonBuild)

void HudRoundButton::OnCreate() {
    if (!IsPlaced(caption->node)) {
        caption->node->SetAnchors({0.5f, 0}, {0.5f, 0});
        caption->node->SetSizeDelta({200, 46});
        caption->node->SetAnchoredPosition({0, 4});
        TextStyle style = theme.Style("number");
        style.size = 36;
        style.outline = 4.5f;
        style.align = Align::Center;
        caption->SetStyle(style);
    }
    NotificationButton::OnCreate();
    imageButton->leastTouch = node->size().x + 32;  // with the name, also while it gives way under the finger
}

void HudRoundButton::Dress(const std::string& picture, const std::string& name, Vec2 corner, float fromEdge, float size) {
    SetSymbol(picture);
    caption->SetText(name);
    if (IsPlaced(node)) return;
    node->SetAnchors(corner, corner);
    node->SetSizeDelta({size, size});
    node->SetAnchoredPosition({(corner.x > 0 ? -1.f : 1.f) * (fromEdge + size / 2), 40 + size / 2});
}

// The corner's panel: it covers the whole foot, and slides away downwards.
static void PlaceAtFoot(BasePanel* panel) {
    if (IsPlaced(panel->node)) return;
    panel->node->SetAnchors({0, 0}, {1, 0});
    panel->node->SetPivot({0.5f, 0});
    panel->node->SetSizeDelta({0, 230});
    panel->node->SetAnchoredPosition({});
    panel->hidePosition = -260;
}

void LeftPanelView::OnCreate() {
    BasePanel::OnCreate();
    PlaceAtFoot(this);
    episodesAccessButton->Dress("🗺️", Translate("ui_hud_map"), {0, 0}, 34, 124);
    neighbourButton->Dress("🏡", Translate("ui_hud_friends"), {0, 0}, 186, 124);
}

void LeftPanelView::Init(LeftPanelModel* model) {
    BasePanel::Init();
    episodesAccessButton->OnButtonClickSignal.Add(model, &LeftPanelModel::HandleEpisodeAccessButtonClick);
    neighbourButton->OnButtonClickSignal.Add(model, &LeftPanelModel::HandleNeighbourButtonClick);
}

void RightBottomPanelView::OnCreate() {
    BasePanel::OnCreate();
    PlaceAtFoot(this);
    for (HudRoundButton* button : {buttonBuild.get(), buttonSocialBuild.get()}) {
        button->SetPlate(Plate::PlainButton);
        button->Dress("🔨", Translate("ui_hud_build"), {1, 0}, 34, 160);
    }
    buttonStorage->Dress("📦", Translate("ui_hud_storage"), {1, 0}, 222, 124);
    buttonSocialHome->Dress("🏠", Translate("ui_hud_home"), {1, 0}, 222, 124);
}

void RightBottomPanelView::Init(RightBottomPanelModel* value) {
    model = value;
    BasePanel::Init();
    model->visitViewVisibleSignal.Add(this, &RightBottomPanelView::OnVisitViewsChange);
    model->OnUpdateBuildButtonNotifications.Add(this, &RightBottomPanelView::OnBuildBadgeChange);
    model->highlightButtonSignal.Add(this, &RightBottomPanelView::HighlightButton);
    Connect(buttonBuild, RightBottomPanelModel::ButtonBuildMenu, &RightBottomPanelModel::HandleBuildMenuClick);
    Connect(buttonSocialBuild, RightBottomPanelModel::ButtonSocialBuildMenu, &RightBottomPanelModel::HandleSocialBuildMenuClick);
    Connect(buttonStorage, RightBottomPanelModel::ButtonStorage, &RightBottomPanelModel::HandleStorageMenuClick);
    Connect(buttonSocialHome, RightBottomPanelModel::ButtonHome, &RightBottomPanelModel::HandleHomeButtonClick);
    model->animationPoints->storageRectTransform = buttonStorage->node;
    OnVisitViewsChange();
    OnBuildBadgeChange();
}

void RightBottomPanelView::Connect(HudRoundButton* button, const std::string& name, void (RightBottomPanelModel::*work)()) {
    highlightButtons[name] = button;
    button->OnButtonClickSignal.Add(this, [this, name, work] {
        auto pending = highlightActions.extract(name);
        pending.empty() ? (model->*work)() : pending.mapped()();
    });
}

void RightBottomPanelView::Hide(bool instant) {
    arrowTipPointer->RemoveArrow();
    arrowTipPointer->OnAnimationCompleteSignal.RemoveAll();
    highlightActions.clear();
    BasePanel::Hide(instant);
}

void RightBottomPanelView::OnVisitViewsChange() {
    const bool visit = model->VisitViewsVisible;
    for (HudRoundButton* button : {buttonBuild.get(), buttonStorage.get()}) button->SetVisible(!visit);
    for (HudRoundButton* button : {buttonSocialBuild.get(), buttonSocialHome.get()}) button->SetVisible(visit);
    arrowTipPointer->RemoveArrow();
}

void RightBottomPanelView::OnBuildBadgeChange() { buttonBuild->SetNotificationVisible(model->BuildButtonNotifications > 0); }

void RightBottomPanelView::HighlightButton(const std::string& name, const std::function<void()>& afterHighlight) {
    arrowTipPointer->RemoveArrow();
    arrowTipPointer->OnAnimationCompleteSignal.RemoveAll();
    auto found = highlightButtons.find(name);
    if (found == highlightButtons.end()) return;
    arrowTipPointer->Show(found->second->node, ArrowTipDirection::BOTTOM, {}, 3);
    if (!afterHighlight) return;
    highlightActions[name] = afterHighlight;
    arrowTipPointer->OnAnimationCompleteSignal.Add(this, [this, name] {
        if (auto pending = highlightActions.extract(name)) pending.mapped()();
    }, 0, true);
}

#include "features/hud/panels/HudButtonsPanel.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "engine/scene/Tween.h"
#include "features/hud/panels/StorageProgressView.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/images/AnimatedImageLoader.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"

PARTS(HudButtonsPanel, BasePanel)
PARTS(LeftPanelView, HudButtonsPanel, episodesAccessButton, neighbourButton, questBookButton, _quickAccessButton)
PARTS(LeftMiddleHUDPanel, HudButtonsPanel, _dailyBonusButton, _playtimeRewardsButton, _questWaveSetButton,
      _questStoryButton)
PARTS(RightBottomPanelView, HudButtonsPanel, _eventPanelView, buttonSocialHome, buttonStorage, buttonSocialBuild,
      buttonBuild, OPTIONAL, storageProgressView)

static constexpr float panelGap = 30, panelEdge = 34, panelFoot = 40;
static constexpr float lowerLeftWidth = panelEdge + 4 * (HudRoundButton::TimerWidth + 4);

// Buttons that don't show take no room.
void HudButtonsPanel::PlaceAt(HudEdge at) {
    sideways = at == HudEdge::Left;
    if (IsPlaced(node)) return;
    if (sideways) {
        auto* column = node->Need<Column>();
        column->spacing = {panelGap, panelGap};
        column->padding = {panelEdge, 0, panelEdge, 0};
        column->align = {0.5f, 1};
        node->SetAnchors({0, 0}, {0, 1});
        node->SetPivot({0, 0.5f});
        node->SetOffsets({0, 220}, {HudRoundButton::Size + 2 * panelEdge, -260});  // below the count of the villagers
        hidePosition = -(HudRoundButton::Size + 2 * panelEdge + 60);
        return;
    }
    const bool right = at == HudEdge::LowerRight;
    const Vec2 corner{right ? 1.f : 0.f, 0};
    node->Need<FitToContent>()->width = true;  // before the row, which then works with the new width
    auto* row = node->Need<Row>();
    row->spacing = {HudRoundButton::TimerWidth - HudRoundButton::Size + 4, 0};  // for their captions
    row->padding = {panelEdge, panelFoot, panelEdge, 0};
    row->align = corner;
    node->SetAnchors(corner, corner);
    node->SetPivot(corner);
    node->SetSizeDelta({0, 230});
    node->SetAnchoredPosition({});
    hidePosition = -260;
}

Vec2 HudButtonsPanel::GetShowPosition(float value) const {
    return sideways ? Vec2{value, node->anchoredPosition().y} : Vec2{node->anchoredPosition().x, value};
}

// Lower left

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
    DrawQuickAccessButton();
}

void LeftPanelView::DrawQuickAccessButton() {
    _quickAccessButton->SetVisible(model->HasQuickAccessActiveCategories);
    const HudBadge news = model->HasQuickAccessExclamationNotification ? HudBadge::New : HudBadge::None;
    _quickAccessButton->ShowBadge(model->HasQuickAccessCompleteNotification ? HudBadge::Complete : news);
}

// The column on the left

void LeftMiddleHUDPanel::OnCreate() {
    BasePanel::OnCreate();
    PlaceAt(HudEdge::Left);
    _dailyBonusButton->Dress("🎁", "ui_hud_daily_bonus");
    _playtimeRewardsButton->Dress("⏰", "ui_hud_playtime");
    _questWaveSetButton->Dress("🌊", "ui_hud_wave_set");
    _questStoryButton->Dress("📜", "ui_hud_story");
}

void LeftMiddleHUDPanel::Init(LeftMiddleHUDPanelModel* value) {
    model = value;
    BasePanel::Init();
    struct Line {
        HudRoundButton* button;
        HudButtonModel* state;
        void (LeftMiddleHUDPanelModel::*click)();
    };
    const Line lines[] = {
        {_dailyBonusButton, value->dailyBonusButton, &LeftMiddleHUDPanelModel::OnDailyBonusButtonClick},
        {_playtimeRewardsButton, value->playtimeRewardsButton, &LeftMiddleHUDPanelModel::OnPlaytimeRewardsButtonClick},
        {_questWaveSetButton, value->questWaveSetButton, &LeftMiddleHUDPanelModel::OnQuestWaveSetButtonClick},
        {_questStoryButton, value->questStoryButton, &LeftMiddleHUDPanelModel::OnQuestStoryButtonClick}};
    for (const Line& line : lines) {
        line.button->Bind(line.state);
        line.button->OnButtonClickSignal.Add(value, line.click);
    }
    model->visitNeighbourSignal.Add(this, &LeftMiddleHUDPanel::OnVisit);
    model->questWaveSetButton->changeSignal.Add(this, &LeftMiddleHUDPanel::DrawQuestWaveSetButton);
}

void LeftMiddleHUDPanel::DrawQuestWaveSetButton() {
    _questWaveSetButton->SetVisible(model->questWaveSetButton->visible && !model->isVisiting);
}

// Lower right

void RightBottomPanelView::OnCreate() {
    BasePanel::OnCreate();
    PlaceAt(HudEdge::LowerRight);
    for (HudRoundButton* button : {buttonBuild.get(), buttonSocialBuild.get()}) {
        button->SetPlate(Plate::PlainButton);
        button->Dress("🔨", "ui_hud_build", 160);
    }
    buttonStorage->Dress("📦", "ui_hud_storage");
    buttonSocialHome->Dress("🏠", "ui_hud_home");
    _eventPanelView->Dress("🎪", "ui_hud_event");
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
    model->animationPoints->storageRectTransform = buttonStorage->node;
    OnVisitViewsChange();
    OnBuildBadgeChange();
    DrawEpisodes();
}

void RightBottomPanelView::Connect(HudRoundButton* button, const std::string& name,
                                   void (RightBottomPanelModel::*work)()) {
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

// On a narrow screen many episodes would reach the other corner's buttons.
void RightBottomPanelView::OnLateFrame() {
    const float room = node->parent()->size().x - lowerLeftWidth + panelGap;
    node->SetScale(std::clamp(room / std::max(1.f, node->size().x), 0.5f, 1.f));
}

void RightBottomPanelView::OnVisitViewsChange() {
    const bool visit = model->VisitViewsVisible;
    buttonBuild->SetVisible(!visit);
    buttonStorage->SetVisible(!visit);
    for (HudRoundButton* button : {buttonSocialBuild.get(), buttonSocialHome.get()}) button->SetVisible(visit);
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
        button->node->SetIndex(static_cast<int>(_episodesButtons.size()));
        button->Init(episode);
        _episodesButtons.emplace_back(button);
    }
}

void RightBottomPanelView::HighlightButton(const std::string& name, const std::function<void()>& afterHighlight) {
    arrowTipPointer->RemoveArrow();
    arrowTipPointer->OnAnimationCompleteSignal.RemoveAll();
    auto found = highlightButtons.find(name);
    if (found == highlightButtons.end()) return;
    arrowTipPointer->Show(found->second->node, ArrowTipDirection::BOTTOM, {}, 3);
    if (!afterHighlight) return;
    highlightActions[name] = afterHighlight;
    arrowTipPointer->OnAnimationCompleteSignal.Add(
        this,
        [this, name] {
            if (auto pending = highlightActions.extract(name)) pending.mapped()();
        },
        0, true);
}

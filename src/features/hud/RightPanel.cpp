#include "features/hud/RightPanel.h"
#include "engine/Layout.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/hud/PanelModelController.h"
#include "features/hud/TemporaryPanelItems.h"
#include "foundation/AnimationUtil.h"
#include "ui/ButtonFace.h"
#include "ui/Notifications.h"

PARTS(BaseDropdownPanel, UIComponent, listTransform, toggleButton)
PARTS(FastAccessDropDown, BaseDropdownPanel, OPTIONAL, _newsButton, _settingsButton, invisibleModeButton)
PARTS(RightPanelView, HudButtonsPanel, fastAccessDropDown, specialOffersButton, _questChainOfferButton)

static constexpr float stripHeight = 108, small = 108, space = 14;
static constexpr float shortcutGap = 28, shortcutStep = HudRoundButton::Size + shortcutGap;

void BaseDropdownPanel::OnCreate() {
    UIComponent::OnCreate();
    openSize = listTransform->sizeDelta();
    closeSize = {0, openSize.y};
    toggleButton->OnButtonClickSignal.Add(this, &BaseDropdownPanel::Toggle);
}

void BaseDropdownPanel::Slide(bool open) {
    model->isOpen = open;
    toggleButton->SetSymbol(open ? "Right" : "Left");
    Tween::KillAll(listTransform);
    Animate::Size(listTransform, open ? openSize : closeSize, 0.2f);
}
void BaseDropdownPanel::Open() { Slide(true); }
void BaseDropdownPanel::Close() { Slide(false); }

void FastAccessDropDown::OnCreate() {
    if (!_newsButton) {
        toggleButton->node->SetAnchors({1, 0.5f}, {1, 0.5f});
        toggleButton->node->SetAnchoredPosition({-34 - small / 2, 0});
        toggleButton->node->SetSizeDelta({small, small});
        toggleButton->SetPlate(Plate::QuietButton);
        toggleButton->SetSymbol("Left");
        listTransform->SetAnchors({1, 0.5f}, {1, 0.5f});
        listTransform->SetPivot({1, 0.5f});
        listTransform->SetAnchoredPosition({-34 - small, 0});  // the badge on the last button stands out
        listTransform->SetSizeDelta({3 * (small + space) + space, stripHeight + 24});
        listTransform->Add<ClipMask>();
        auto* row = listTransform->Add<Row>();
        row->spacing = {space, 0};
        row->align = {1, 0.5f};
        row->padding = {0, 0, space, 0};
        auto make = [this](const char* name, const char* symbol) {
            auto* button = Templates::Make<HudRoundButton>(name, listTransform);
            button->Dress(symbol, "", small);
            return button;
        };
        invisibleModeButton = make("invisibleModeButton", "👁️");
        _settingsButton = make("settingsButton", "⚙️");
        _newsButton = make("newsButton", "📰");
    }
    BaseDropdownPanel::OnCreate();
}

void FastAccessDropDown::Init(BaseDropdownPanelModel* value) {
    BaseDropdownPanel::Init(value);
    dropDown = static_cast<FastAccessDropDownModel*>(value);
    _newsButton->OnButtonClickSignal.Add(dropDown, &FastAccessDropDownModel::ShowNews);
    _settingsButton->OnButtonClickSignal.Add(dropDown, &FastAccessDropDownModel::ShowSettings);
    invisibleModeButton->OnButtonClickSignal.Add(this, &FastAccessDropDown::OnInvisibleModeClick);
    dropDown->updateNotificationsSignal.Add(this, &FastAccessDropDown::OnNotifications);
    dropDown->showHiddenButtonHelperSignal.Add(this, &FastAccessDropDown::ShowHiddenButtonHelper);
    Close();
}

// Nobody opens the news where there are none.
void FastAccessDropDown::ShowButtons(bool news, bool settings, bool invisibleMode) {
    _newsButton->SetVisible(news && dropDown->OpenNewsWindowSignal.numListeners());
    _settingsButton->SetVisible(settings && dropDown->OpenSettingsWindowSignal.numListeners());
    invisibleModeButton->SetVisible(invisibleMode);
    invisibleModeButton->SetPlate(dropDown->hiddenStateEnabled() ? Plate::PlainButton : Plate::QuietButton);
}

void FastAccessDropDown::OnNotifications() {
    _settingsButton->ShowBadge(dropDown->settingsHasNotification ? HudBadge::New : HudBadge::None);
    _newsButton->ShowBadge(dropDown->newsHasNotification ? HudBadge::New : HudBadge::None);
    if (dropDown->hasNotifications()) {
        BaseDropdownPanel::Open();
        dropDown->isOpen = false;
        dropDown->isExpandByNotifications = true;
    } else if (std::exchange(dropDown->isExpandByNotifications, false)) BaseDropdownPanel::Close();
    ShowButtons(dropDown->newsHasNotification, dropDown->settingsHasNotification, dropDown->hiddenStateEnabled());
}

void FastAccessDropDown::Open() {
    BaseDropdownPanel::Open();
    ShowButtons(true, true, true);
}

void FastAccessDropDown::Close() {
    if (dropDown->hasNotifications()) dropDown->isOpen = false;
    else BaseDropdownPanel::Close();
    ShowButtons(dropDown->newsHasNotification, dropDown->settingsHasNotification, dropDown->hiddenStateEnabled());
    _buttonPointer->OnAnimationCompleteSignal.RemoveAll();
    _buttonPointer->RemoveArrow();
}

void FastAccessDropDown::OnInvisibleModeClick() {
    dropDown->PanelModel->OnInvisibleModeButtonClick();
    if (dropDown->isOpen) ShowButtons(true, true, true);
    else OnNotifications();
}

void FastAccessDropDown::ShowHiddenButtonHelper() {
    Open();
    _buttonPointer->Show(invisibleModeButton->node, ArrowTipDirection::TOP, {}, 10, node);
}

void RightPanelView::OnCreate() {
    BasePanel::OnCreate();
    PlaceAt(HudEdge::Right);
    specialOffersButton->Dress("💎", "ui_hud_offer");
    _questChainOfferButton->Dress("🔗", "ui_hud_chain_offer");
    auto* size = fastAccessDropDown->node->Need<SizeHint>();
    size->preferred = {HudRoundButton::Size + 68, stripHeight};
    overflow = node->AddChild(New<SceneObject>("overflow"));
    overflow->Need<SizeHint>()->ignore = true;
    overflow->SetAnchors({0, 0}, {0, 1});
    overflow->SetOffsets({-3 * shortcutStep, 0}, {0, -(stripHeight + shortcutGap)});
    auto* grid = overflow->Need<Grid>();
    grid->cellSize = {HudRoundButton::Size, HudRoundButton::Size};
    grid->spacing = {shortcutGap, shortcutGap};
    grid->align = {1, 1};
    grid->downFirst = true;
}

// The shortcuts for which the edge has no room left stand beside it.
void RightPanelView::OnLateFrame() {
    const int rows = std::max(1, static_cast<int>((node->size().y - stripHeight) / shortcutStep));
    int free = rows - specialOffersButton->node->activeSelf() - _questChainOfferButton->node->activeSelf();
    overflow->Need<Grid>()->rows = rows;
    for (auto& shown : shortcuts) {
        SceneObject* button = shown.button->node;
        if (!button->activeSelf()) continue;
        SceneObject* place = free-- <= 0 ? overflow.get() : static_cast<SceneObject*>(node);
        if (button->parent() != place) button->SetParent(place);
    }
}

void RightPanelView::Init(NotificationController* notifications, RightPanelModel* value) {
    notificationController = notifications;
    model = value;
    BasePanel::Init();
    specialOffersButton->Bind(model->specialOffersButton);
    specialOffersButton->OnButtonClickSignal.Add(value, &RightPanelModel::DelegateOpenSpecialOfferWindow);
    _questChainOfferButton->Bind(model->questChainOfferButton);
    _questChainOfferButton->OnButtonClickSignal.Add(value, &RightPanelModel::DelegateOpenQuestChainOfferWindow);
    fastAccessDropDown->Init(model->FastAccessModelDropDown);
    model->panelModel->seasonChangedSignal.Add(this, &RightPanelView::OnSeasonChange);
    model->panelModel->temporaryItemChangedSignal.Add(this, &RightPanelView::OnSeasonChange);
    model->panelModel->purchaseChainChangeSignal.Add(this, &RightPanelView::AddShortcut);
    model->updateEventMilestonesViewSignal.Add(this, &RightPanelView::AddShortcuts);
    model->localRatingsChangedSignal.Add(this, &RightPanelView::OnLocalRatingsChange);
    OnLocalRatingsChange();
}

void RightPanelView::Show(bool instant) {
    BasePanel::Show(instant);
    if (notificationController) notificationController->Show(toggleDuration);
}
void RightPanelView::Hide(bool instant) {
    BasePanel::Hide(instant);
    if (notificationController) notificationController->Hide(toggleDuration);
}

void RightPanelView::OnSeasonChange(TemporaryPanelItemModel* season) { season->enableEntities() ? AddShortcut(season) : RemoveShortcut(season); }

// Features announce theirs again whenever they change.
void RightPanelView::AddShortcut(TemporaryPanelItemModel* item) {
    if (!item || std::ranges::any_of(shortcuts, [&](auto& shown) { return shown.item == item; })) return;
    auto* button = Templates::Make<HudRoundButton>(item->shortcutName(), node);
    button->Dress("⏳", "");
    auto state = New<HudButtonModel>();
    button->Bind(state);
    state->Show(item->GetShortcutState());
    button->OnButtonClickSignal.Add(item, &TemporaryPanelItemModel::OnShortcutClick);
    item->OnClearSignal.Add(this, &RightPanelView::RemoveShortcut);
    item->OnChangeSignal.Add(this, &RightPanelView::UpdateShortcut);
    shortcuts.push_back({item, button, state});
}

void RightPanelView::UpdateShortcut(TemporaryPanelItemModel* item) {
    for (auto& shown : shortcuts) {
        if (shown.item != item) continue;
        shown.state->Show(item->GetShortcutState());
        if (item->TakeAttention()) AnimationUtil::Pulse(shown.button->node, 1.15f, 0.2f, 2);
    }
}

void RightPanelView::RemoveShortcut(TemporaryPanelItemModel* item) {
    std::erase_if(shortcuts, [&](auto& shown) {
        if (shown.item != item) return false;
        item->OnClearSignal.Remove(this, &RightPanelView::RemoveShortcut);
        item->OnChangeSignal.Remove(this, &RightPanelView::UpdateShortcut);
        shown.button->node->Destroy();
        return true;
    });
}

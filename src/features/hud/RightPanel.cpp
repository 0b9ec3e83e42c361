/*
 * Fills the right edge of the screen: a strip of small buttons that slides out at the top, and
 * below it a grid of round buttons for offers, seasons and other temporary items. The models drive
 * both by signals, which Init connects to the handlers here. The grid is placed anew in each late
 * frame from the buttons active at that moment, so adding, hiding or removing one needs no layout
 * call. The same pass tells the notifications how much of the edge to leave free.
 */
#include "features/hud/RightPanel.h"
#include "engine/Layout.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/hud/PanelModelController.h"
#include "features/hud/TemporaryPanelItems.h"
#include "features/seasons/SeasonModel.h"
#include "foundation/AnimationUtil.h"
#include "ui/ButtonFace.h"
#include "ui/Notifications.h"

PARTS(BaseDropdownPanel, UIComponent, listTransform, toggleButton)
PARTS(FastAccessDropDown, BaseDropdownPanel, OPTIONAL, _newsButton, _settingsButton, invisibleModeButton)
PARTS(RightPanelView, BasePanel, fastAccessDropDown, specialOffersButton, _questChainOfferButton)

static constexpr float stripHeight = 108, small = 108, space = 14;
static constexpr float edge = 46, stripTop = 124, foot = 222;  // between the purses and the lower right corner
// The pitch of the grid in OnLateFrame. The plate of a long countdown is TimerWidth - 6 wide, so
// two of them side by side stay 12 apart.
static constexpr Vec2 shortcutStep{HudRoundButton::TimerWidth + 6, HudRoundButton::Size + 30};

void BaseDropdownPanel::OnCreate() {
    UIComponent::OnCreate();
    // The open width is whatever the list has now, so a subclass must size the list before it
    // calls this.
    openSize = listTransform->sizeDelta();
    closeSize = {0, openSize.y};
    toggleButton->OnButtonClickSignal.Add(this, &BaseDropdownPanel::Toggle);
}

// Also marks the model as open or closed; a caller that opens the list for another reason has to
// set the flag back afterwards.
void BaseDropdownPanel::Slide(bool open) {
    model->isOpen = open;
    toggleButton->SetSymbol(open ? "Right" : "Left");
    // A slide still under way would otherwise go on changing the size against the new one.
    Tween::KillAll(listTransform);
    Animate::Size(listTransform, open ? openSize : closeSize, 0.2f);
}
void BaseDropdownPanel::Open() { Slide(true); }
void BaseDropdownPanel::Close() { Slide(false); }

void FastAccessDropDown::OnCreate() {
    // The buttons are optional parts: without them the strip is laid out here, with them it keeps
    // the layout it came with.
    if (!_newsButton) {
        toggleButton->node->SetAnchors({1, 0.5f}, {1, 0.5f});
        toggleButton->node->SetAnchoredPosition({-(edge + HudRoundButton::Size / 2), 0});
        toggleButton->node->SetSizeDelta({small, small});
        toggleButton->SetPlate(Plate::QuietButton);
        toggleButton->SetSymbol("Left");
        listTransform->SetAnchors({1, 0.5f}, {1, 0.5f});
        listTransform->SetPivot({1, 0.5f});
        // The right end lies 14 inside the toggle button, whose left side is at -(edge + (Size +
        // small) / 2). The pivot is at that end, so the list opens to the left.
        listTransform->SetAnchoredPosition({-(edge + (HudRoundButton::Size + small) / 2) + space, 0});  // the badge on the last button stands out
        // 3 * 122 + 28 = 394 wide. Three buttons with two gaps take 352 and the right padding 28,
        // of which half lies over the toggle button; 14 remain at the left end.
        listTransform->SetSizeDelta({3 * (small + space) + 2 * space, stripHeight + 32});
        listTransform->Add<ClipMask>();
        auto* row = listTransform->Add<Row>();
        row->spacing = {space, 0};
        row->align = {1, 0.5f};
        row->padding = {0, 0, 2 * space, 0};
        auto make = [this](const char* name, const char* symbol) {
            auto* button = Templates::Make<HudRoundButton>(name, listTransform);
            button->Dress(symbol, "", small);
            return button;
        };
        invisibleModeButton = Templates::Make<ToggleInvisibleModeButton>("invisibleModeButton", listTransform);
        invisibleModeButton->node->Need<SizeHint>()->preferred = {small, small};
        _settingsButton = make("settingsButton", "⚙️");
        _newsButton = make("newsButton", "📰");
    }
    // Comes last, because it records the size set above as the open one.
    BaseDropdownPanel::OnCreate();
}

void FastAccessDropDown::Init(BaseDropdownPanelModel* value) {
    BaseDropdownPanel::Init(value);
    // The cast isn't checked, so the caller must pass a FastAccessDropDownModel.
    dropDown = static_cast<FastAccessDropDownModel*>(value);
    _newsButton->OnButtonClickSignal.Add(dropDown, &FastAccessDropDownModel::ShowNews);
    _settingsButton->OnButtonClickSignal.Add(dropDown, &FastAccessDropDownModel::ShowSettings);
    invisibleModeButton->OnButtonClickSignal.Add(this, &FastAccessDropDown::OnInvisibleModeClick);
    dropDown->updateNotificationsSignal.Add(this, &FastAccessDropDown::OnNotifications);
    dropDown->showHiddenButtonHelperSignal.Add(this, &FastAccessDropDown::ShowHiddenButtonHelper);
    // Gives the strip its first state, and needs dropDown to be set.
    Close();
}

// Nobody opens the news where there are none.
void FastAccessDropDown::ShowButtons(bool news, bool settings, bool invisibleMode) {
    // Listeners are counted at each call, so a feature that subscribes later gets its button the
    // next time this runs.
    _newsButton->SetVisible(news && dropDown->OpenNewsWindowSignal.numListeners());
    _settingsButton->SetVisible(settings && dropDown->OpenSettingsWindowSignal.numListeners());
    invisibleModeButton->SetVisible(invisibleMode);
    invisibleModeButton->SetState(dropDown->hiddenStateEnabled());
}

// How far the strip reaches in from the right edge. It follows the slide, but counts no more than
// the visible buttons fill: fully open the list offers 394 - 14 = 380, of which three buttons use
// 366 and a single one 122. Closed, the clamp turns -14 into 0.
float FastAccessDropDown::shownWidth() const {
    const int buttons = _newsButton->visible() + _settingsButton->visible() + invisibleModeButton->visible();
    const float open = std::clamp(listTransform->size().x - space, 0.f, static_cast<float>(buttons) * (small + space));
    return -listTransform->anchoredPosition().x + open + 2 * space;
}

void FastAccessDropDown::OnNotifications() {
    _settingsButton->ShowBadge(dropDown->settingsHasNotification ? HudBadge::New : HudBadge::None);
    _newsButton->ShowBadge(dropDown->newsHasNotification ? HudBadge::New : HudBadge::None);
    if (dropDown->hasNotifications()) {
        // The base's Open slides the list out without asking for all the buttons, as this class's
        // own would. It also sets isOpen, which here stands for the player's choice and so is
        // cleared again.
        BaseDropdownPanel::Open();
        dropDown->isOpen = false;
        // Lets the list close by itself, once, when the notifications that opened it are gone.
        dropDown->isExpandByNotifications = true;
    } else if (std::exchange(dropDown->isExpandByNotifications, false)) {
        BaseDropdownPanel::Close();
    }
    if (dropDown->isOpen) return;  // by the player, who keeps all its buttons
    ShowButtons(dropDown->newsHasNotification, dropDown->settingsHasNotification, invisibleModeButton->visible());
}

void FastAccessDropDown::Open() {
    BaseDropdownPanel::Open();
    ShowButtons(true, true, true);
}

void FastAccessDropDown::Close() {
    // While notifications wait the list stays out, and just the player's claim on it ends.
    if (dropDown->hasNotifications()) dropDown->isOpen = false;
    else BaseDropdownPanel::Close();
    ShowButtons(dropDown->newsHasNotification, dropDown->settingsHasNotification, dropDown->hiddenStateEnabled());
    // The listeners go first, so none of them can hear of the arrow's removal.
    _buttonPointer->OnAnimationCompleteSignal.RemoveAll();
    _buttonPointer->RemoveArrow();
}

void FastAccessDropDown::OnInvisibleModeClick() {
    dropDown->PanelModel->OnInvisibleModeButtonClick();
    // The model has had the click by now, so ShowButtons reads the state that came of it.
    if (dropDown->isOpen) ShowButtons(true, true, true);
    else Close();
}

void FastAccessDropDown::ShowHiddenButtonHelper() {
    // The button must be shown before the arrow can point at it.
    Open();
    _buttonPointer->Show(invisibleModeButton->node, ArrowTipDirection::TOP, {}, 10, node);
}

void RightPanelView::OnCreate() {
    BasePanel::OnCreate();
    node->SetAnchors({1, 0}, {1, 1});
    node->SetPivot({1, 0.5f});
    // Stretched along the right edge, from foot above the bottom to stripTop below the top.
    node->SetOffsets({-(HudRoundButton::Size + 2 * edge), foot}, {0, -stripTop});
    specialOffersButton->Dress("💎", "ui_hud_offer");
    _questChainOfferButton->Dress("🔗", "ui_hud_chain_offer");
    SceneObject* strip = fastAccessDropDown->node;
    strip->SetAnchors({0, 1}, {1, 1});
    strip->SetOffsets({0, -stripHeight}, {0, 0});
}

// Below the strip: down the edge, and what finds no room there in further columns beside it.
void RightPanelView::OnLateFrame() {
    const float top = stripHeight + 24;
    // At least one row, since count is divided by it below. The last row needs no gap of 30
    // beneath it, and 14 of that is allowed for here.
    const int rows = std::max(1, static_cast<int>((node->size().y - top + 14) / shortcutStep.y));
    int count = 0;
    auto place = [&](HudRoundButton* button) {
        // Inactive buttons take no place, so the others close up. With three rows the fifth active
        // button has count 4 and gets column 1, row 1.
        if (!button->node->activeSelf()) return;
        const float column = static_cast<float>(count / rows), row = static_cast<float>(count % rows);
        const float half = HudRoundButton::Size / 2;
        button->node->SetAnchors({1, 1}, {1, 1});
        button->node->SetAnchoredPosition({-(edge + half + column * shortcutStep.x), -(top + half + row * shortcutStep.y)});
        ++count;
    };
    place(specialOffersButton);
    place(_questChainOfferButton);
    for (auto& shown : shortcuts) place(shown.button);
    // Rounds up to whole columns: five buttons in three rows give (5 + 2) / 3 = 2. No buttons give
    // 0, which leaves just the edge.
    const float width = edge + static_cast<float>((count + rows - 1) / rows) * shortcutStep.x;
    hidePosition = std::max(fastAccessDropDown->shownWidth(), width + shortcutStep.x);
    // As the panel moves to the right its x grows, and the room kept clear shrinks with it.
    if (notificationController) notificationController->KeepClearOfRightEdge(width - node->anchoredPosition().x);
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
    model->panelModel->showSeasonPassButton.Add(this, &RightPanelView::PointOutSeason);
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

// May be called again at will: adding what is shown and removing what isn't both do nothing.
// Unlike in AddShortcut, the item must not be null.
void RightPanelView::OnSeasonChange(TemporaryPanelItemModel* season) { season->hasShortcut() ? AddShortcut(season) : RemoveShortcut(season); }

void RightPanelView::PointOutSeason() {
    for (auto& shown : shortcuts) {
        if (As<SeasonModel>(shown.item)) seasonPointer->Show(shown.button->node, ArrowTipDirection::BOTTOM, {}, 3);
    }
}

// Features announce theirs again whenever they change.
void RightPanelView::AddShortcut(TemporaryPanelItemModel* item) {
    // A second button for the same item would also subscribe to it twice. Changes of a known item
    // arrive through UpdateShortcut.
    if (!item || std::ranges::any_of(shortcuts, [&](auto& shown) { return shown.item == item; })) return;
    auto* button = Templates::Make<HudRoundButton>(item->shortcutName(), node);
    button->Dress("⏳", "");
    auto state = New<HudButtonModel>();
    // Bound before it is filled, so the button already listens when the state changes.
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
        if (!item->TakeAttention()) continue;
        // Nobody waits for the animation to load and play. An item without one gets a pulse of its
        // button instead.
        if (const std::string url = item->attentionAnimationUrl(); !url.empty()) shown.button->PlayOnce(url).Forget();
        else AnimationUtil::Pulse(shown.button->node, 1.15f, 0.2f, 2);
    }
}

void RightPanelView::RemoveShortcut(TemporaryPanelItemModel* item) {
    // The predicate does the clean-up itself, once for each entry. The listeners have to go with
    // the button, or adding the item again would connect them a second time.
    std::erase_if(shortcuts, [&](auto& shown) {
        if (shown.item != item) return false;
        item->OnClearSignal.Remove(this, &RightPanelView::RemoveShortcut);
        item->OnChangeSignal.Remove(this, &RightPanelView::UpdateShortcut);
        shown.button->node->Destroy();
        return true;
    });
}

/*
 * Runs the screen's right side: a strip that folds out at the top, offer buttons below it, and
 * shortcuts to what lasts for a while. The shortcuts are spread over two lists, one along the edge
 * and one beside it. AddShortcut and RemoveShortcut change the lists, and OnLateFrame evens them
 * out and works out the places from the panel's present height. The strip's look depends on its
 * width and on two flags in its model, one for the player and one for notifications. Init has to
 * come first, as opening, closing and the frame's work read the models.
 */
#include "features/hud/panels/RightPanel.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/seasons/SeasonModel.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/buttons/SignButtons.h"
#include "ui/hints/NotificationController.h"

PARTS(BaseDropdownPanel, UIComponent, listTransform, toggleButton)
PARTS(FastAccessDropDown, BaseDropdownPanel, OPTIONAL, _newsButton, _settingsButton, invisibleModeButton)
PARTS(RightPanelView, BasePanel, _buttonsLoader, secondColumn, specialOffersButton, _questChainOfferButton,
      fastAccessDropDown)

static constexpr float stripHeight = 108, small = 108, space = 14, between = 24;
static constexpr float edge = 46, stripTop = 124, foot = 222;  // between the purses and the lower right corner
static constexpr float unfolding = 0.2f;                       // seconds
// One cell of the grid. It serves both to count how many shortcuts fit and to place the offers, so
// the two stay in line.
static constexpr Vec2 shortcutStep{HudRoundButton::TimerWidth + 6, HudRoundButton::Size + 42};
static constexpr float firstShortcut = stripHeight + 10;  // with room for its badge

void BaseDropdownPanel::OnCreate() {
    UIComponent::OnCreate();
    // The list's size at this moment becomes the unfolded size, so a derived class has to set it
    // before it calls this, as FastAccessDropDown does.
    openSize = listTransform->sizeDelta();
    closeSize = {0, openSize.y};
    toggleButton->OnButtonClickSignal.Add(this, &BaseDropdownPanel::Toggle);
}

void BaseDropdownPanel::Slide(bool open) {
    // The flag comes first, since DrawToggle reads it.
    model->isOpen = open;
    DrawToggle();
    // Stops a slide still under way, so that two of them don't pull at the size after a quick
    // second tap.
    Tween::KillAll(listTransform);
    Animate::Size(listTransform, open ? openSize : closeSize, unfolding);
}
// What has something to say keeps the strip open; there is more behind it all the same.
void BaseDropdownPanel::DrawToggle() {
    toggleButton->SetSymbol(model->isOpen ? "Right" : "Left");
    toggleButton->SetName(model->isOpen ? "ui_hud_less" : "ui_hud_more");
}
void BaseDropdownPanel::Open() { Slide(true); }
void BaseDropdownPanel::Close() { Slide(false); }

void FastAccessDropDown::OnCreate() {
    // Without a news button from the layout, the strip's contents are built here.
    if (!_newsButton) {
        toggleButton->Dress("Left", "ui_hud_more", small);
        toggleButton->node->SetAnchors({1, 0.5f}, {1, 0.5f});
        toggleButton->node->SetAnchoredPosition({-(edge + HudRoundButton::Size / 2), 0});
        listTransform->SetAnchors({1, 0.5f}, {1, 0.5f});
        listTransform->SetPivot({1, 0.5f});
        // the badge on the last button stands out
        listTransform->SetAnchoredPosition({-(edge + (HudRoundButton::Size + small) / 2) + space, 0});
        // Three buttons with their gaps and a margin: 3 * (108 + 24) + 2 * 14 = 424 wide.
        listTransform->SetSizeDelta({3 * (small + between) + 2 * space, stripHeight + 32});
        listTransform->Add<ClipMask>();
        auto* row = listTransform->Add<Row>();
        row->spacing = {between, 0};
        row->align = {1, 0.5f};
        row->padding = {0, 0, 2 * space, 0};
        auto make = [this](const char* name, const char* symbol, const char* nameAlias) {
            auto* button = Templates::Make<HudRoundButton>(name, listTransform);
            button->Dress(symbol, nameAlias, small);
            return button;
        };
        invisibleModeButton = Templates::Make<ToggleInvisibleModeButton>("invisibleModeButton", listTransform);
        invisibleModeButton->node->Need<SizeHint>()->preferred = {small, small};
        HudRoundButton::AddName(invisibleModeButton->node, "ui_hud_view");
        _settingsButton = make("settingsButton", "⚙️", "ui_hud_settings");
        _newsButton = make("newsButton", "📰", "ui_hud_news");
    }
    BaseDropdownPanel::OnCreate();
}

void FastAccessDropDown::Init(BaseDropdownPanelModel* value) {
    BaseDropdownPanel::Init(value);
    // The cast checks nothing: the value has to be a FastAccessDropDownModel.
    dropDown = static_cast<FastAccessDropDownModel*>(value);
    _newsButton->OnButtonClickSignal.Add(dropDown, &FastAccessDropDownModel::ShowNews);
    _settingsButton->OnButtonClickSignal.Add(dropDown, &FastAccessDropDownModel::ShowSettings);
    invisibleModeButton->OnButtonClickSignal.Add(this, &FastAccessDropDown::OnInvisibleModeClick);
    dropDown->updateNotificationsSignal.Add(this, &FastAccessDropDown::OnNotifications);
    dropDown->showHiddenButtonHelperSignal.Add(this, &FastAccessDropDown::ShowHiddenButtonHelper);
    // Sets the first look: folded, unless there are notifications already, and with only the
    // buttons that have something to say.
    Close();
}

// Nobody opens the news where there are none.
void FastAccessDropDown::ShowButtons(bool news, bool settings, bool invisibleMode) {
    // Listeners are counted at the time of the call, so a feature that subscribes later gets its
    // button at the next redraw.
    _newsButton->SetVisible(news && dropDown->OpenNewsWindowSignal.numListeners());
    _settingsButton->SetVisible(settings && dropDown->OpenSettingsWindowSignal.numListeners());
    invisibleModeButton->SetVisible(invisibleMode);
    invisibleModeButton->SetState(dropDown->hiddenStateEnabled());
}

float FastAccessDropDown::shownWidth() const {
    // The distance from the panel's right edge to the strip's far end. While the strip slides its
    // size is the limit; once open, the buttons in sight are. A list 424 wide whose buttons prefer
    // 136 counts as 136, and a folded one as 14, each with 14 more beside it.
    const float open = std::min(listTransform->size().x, Layout::Size(listTransform, Across).preferred);
    return -listTransform->anchoredPosition().x + std::max(open, space) + space;
}

void FastAccessDropDown::OnNotifications() {
    _settingsButton->ShowBadge(dropDown->settingsHasNotification ? HudBadge::New : HudBadge::None);
    _newsButton->ShowBadge(dropDown->newsHasNotification ? HudBadge::New : HudBadge::None);
    if (dropDown->hasNotifications()) {
        // The base's Open, because this class's own would show every button. It sets isOpen, which
        // is taken back at once since the player hasn't opened anything, and the toggle is drawn
        // again to offer more.
        BaseDropdownPanel::Open();
        dropDown->isOpen = false;
        dropDown->isExpandByNotifications = true;
        DrawToggle();
    } else if (std::exchange(dropDown->isExpandByNotifications, false)) {
        // The exchange reads and resets the flag in one go, so the strip folds once when the last
        // notification goes, not at each later update.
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
    // With something to say the strip stays unfolded and only loses the other buttons. If there is
    // just news, the news button stays while settings and the switch go.
    if (dropDown->hasNotifications()) {
        dropDown->isOpen = false;
        DrawToggle();
    } else BaseDropdownPanel::Close();
    ShowButtons(dropDown->newsHasNotification, dropDown->settingsHasNotification, dropDown->hiddenStateEnabled());
    // The helper's arrow may point at a button that has just gone.
    _buttonPointer->OnAnimationCompleteSignal.RemoveAll();
    _buttonPointer->RemoveArrow();
}

void FastAccessDropDown::OnInvisibleModeClick() {
    dropDown->PanelModel->OnInvisibleModeButtonClick();
    // The hidden state has a part in which buttons stay, so they are chosen anew after the switch.
    Redraw();
}

void FastAccessDropDown::Redraw() {
    if (dropDown->isOpen) ShowButtons(true, true, true);
    else Close();
}

// All may stand in full again by now.
void FastAccessDropDown::OnEnable() {
    BaseDropdownPanel::OnEnable();
    // An enable may come before Init, when dropDown isn't set.
    if (dropDown) Redraw();
}

void FastAccessDropDown::ShowHiddenButtonHelper() {
    Open();
    auto point = [this] {  // by now the button stands in its place
        if (model->isOpen) _buttonPointer->Show(invisibleModeButton->node, ArrowTipDirection::TOP, {}, 10, node);
    };
    // Waits 0.25 seconds, a little longer than the slide. With the list as its target, the call is
    // cancelled by the KillAll in Slide when the strip folds. If notifications keep it unfolded
    // there is no slide, and the isOpen check in point stops the arrow instead.
    Tween::DelayedCall(point, unfolding + 0.05f)->SetTarget(listTransform);
}

void RightPanelView::OnCreate() {
    BasePanel::OnCreate();
    node->SetAnchors({1, 0}, {1, 1});
    node->SetPivot({1, 0.5f});
    // Stretches with the screen's height, leaving 222 free below and 124 above.
    node->SetOffsets({-(HudRoundButton::Size + 2 * edge), foot}, {0, -stripTop});
    specialOffersButton->Dress("💎", "ui_hud_offer");
    _questChainOfferButton->Dress("🔗", "ui_hud_chain_offer");
    for (auto& column : {_buttonsLoader, secondColumn}) column->node->Fill();
    SceneObject* strip = fastAccessDropDown->node;
    strip->SetAnchors({0, 1}, {1, 1});
    strip->SetOffsets({0, -stripHeight}, {0, 0});
}

void RightPanelView::PlaceOffers(float column) {
    const float half = HudRoundButton::Size / 2;
    // The first offer's centre, measured down from the panel's top. y moves on only for active
    // buttons, so a hidden offer leaves no gap.
    float y = firstShortcut + 14 + half;
    for (HudRoundButton* button : {specialOffersButton.get(), static_cast<HudRoundButton*>(_questChainOfferButton)}) {
        if (!button->node->activeSelf()) continue;
        button->node->SetAnchors({1, 1}, {1, 1});
        button->node->SetAnchoredPosition({-(edge + half + column * shortcutStep.x), -y});
        y += shortcutStep.y;
    }
}

// A shortcut that is cut in half tells that there are more.
static float ShownOf(float room) {
    constexpr float half = 0.55f;
    // Rounds down to a whole number of cells plus 0.55: room for 4.3 cells shows 3.55, and room
    // for 4.6 shows 4.55. The result is never more than the room.
    return (std::floor(room / shortcutStep.y - half) + half) * shortcutStep.y;
}

void RightPanelView::PlaceShortcuts(TemporaryPanelItemsLoader* list, float column, float above) {
    const float room = node->size().y - above;
    const bool scrolls = static_cast<float>(list->data().size()) * shortcutStep.y > room;
    const float left = -column * shortcutStep.x;
    // A list that fits reaches down to the panel's foot. One that scrolls ends higher, so that the
    // cut falls within a shortcut: of 4.3 cells, 0.75 stay free below.
    const Vec2 low{left, scrolls ? room - ShownOf(room) : 0}, high{left, -above};
    // This runs every frame, so the offsets are written only when they differ.
    if (list->node->offsetLow() != low || list->node->offsetHigh() != high) list->node->SetOffsets(low, high);
}

// Keeps as many shortcuts on the edge as it has places. With 4 places and 6 items, the fifth and
// then the sixth go to the end of the second column; when places are free, the second column's
// first items come back. The two conditions exclude each other, so nothing moves to and fro.
void RightPanelView::FillEdge(size_t places) {
    while (_buttonsLoader->data().size() > places) {
        // A Ref, so that the item lives on between leaving one list and joining the other.
        const Ref item = _buttonsLoader->model<TemporaryPanelItemModel>(static_cast<int>(places));
        _buttonsLoader->RemoveItem(item);
        secondColumn->AddItem(item);
    }
    while (_buttonsLoader->data().size() < places && !secondColumn->data().empty()) {
        const Ref item = secondColumn->model<TemporaryPanelItemModel>(0);
        secondColumn->RemoveItem(item);
        _buttonsLoader->AddItem(item);
    }
}

// Below the strip stand the offers, and below them the shortcuts. Where these don't all find room, they have the edge
// to themselves, and go on in a second column, below the offers.
void RightPanelView::OnLateFrame() {
    const int offers = specialOffersButton->visible() + _questChainOfferButton->visible();
    const size_t shortcuts = _buttonsLoader->data().size() + secondColumn->data().size();
    // Whole cells below the strip; a part of one doesn't count.
    const auto places = static_cast<size_t>((node->size().y - firstShortcut) / shortcutStep.y);
    // With 5 places, two offers and three shortcuts share one column. A fourth shortcut moves the
    // offers to the second column, and the edge has all 5 places for shortcuts.
    const bool fits = static_cast<size_t>(offers) + shortcuts <= places;
    const float belowOffers = firstShortcut + static_cast<float>(offers) * shortcutStep.y;
    FillEdge(places);
    PlaceOffers(fits ? 0 : 1);
    PlaceShortcuts(_buttonsLoader, 0, fits ? belowOffers : firstShortcut);
    PlaceShortcuts(secondColumn, 1, belowOffers);
    const float width = edge + (fits ? 1 : 2) * shortcutStep.x;
    // Far enough to take out the wider of the strip and the columns, with one cell to spare for
    // the latter.
    hidePosition = std::max(fastAccessDropDown->shownWidth(), width + shortcutStep.x);
    // As the panel slides out its x grows, so the width kept clear of notifications shrinks with
    // it.
    if (notificationController) notificationController->KeepClearOfRightEdge(width - node->anchoredPosition().x);
}

// notifications may be null; the frame's work, Show and Hide test it before use.
void RightPanelView::Init(NotificationController* notifications, RightPanelModel* value) {
    notificationController = notifications;
    model = value;
    BasePanel::Init();
    specialOffersButton->Bind(model->specialOffersButton);
    specialOffersButton->OnButtonClickSignal.Add(value, &RightPanelModel::DelegateOpenSpecialOfferWindow);
    _questChainOfferButton->Bind(model->questChainOfferButton);
    _questChainOfferButton->OnButtonClickSignal.Add(value, &RightPanelModel::DelegateOpenQuestChainOfferWindow);
    fastAccessDropDown->Init(model->FastAccessModelDropDown);
    for (auto& column : {_buttonsLoader, secondColumn}) {
        column->Init();
        column->OnButtonClickSignal.Add(this, &RightPanelView::OnShortcutClick);
    }
    model->panelModel->seasonChangedSignal.Add(this, &RightPanelView::OnSeasonChange);
    model->panelModel->showSeasonPassButton.Add(this, &RightPanelView::PointOutSeason);
    model->panelModel->temporaryItemChangedSignal.Add(this, &RightPanelView::OnSeasonChange);
    model->panelModel->purchaseChainChangeSignal.Add(this, &RightPanelView::AddShortcut);
    model->updateEventMilestonesViewSignal.Add(this, &RightPanelView::AddShortcuts);
    model->localRatingsChangedSignal.Add(this, &RightPanelView::OnLocalRatingsChange);
    // Draws the ratings that were set before this view subscribed.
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

void RightPanelView::OnSeasonChange(TemporaryPanelItemModel* season) {
    // Handles seasons and other temporary items alike: each change either adds the shortcut or
    // takes it away, as the item itself says.
    season->hasShortcut() ? AddShortcut(season) : RemoveShortcut(season);
}

void RightPanelView::PointOutSeason() {
    for (auto& column : {_buttonsLoader, secondColumn}) {
        for (int i = 0; i < static_cast<int>(column->data().size()); ++i) {
            if (!column->model<SeasonModel>(i)) continue;
            // Jumps first, so that the season's cell is in view before it is asked for; there may
            // still be none to point at.
            column->JumpToDataIndex(i);
            auto* place = column->scroll->GetCellViewAtDataIndex(i);
            if (place) seasonPointer->Show(place->node, ArrowTipDirection::BOTTOM, {}, 3, node);
        }
    }
}

void RightPanelView::AddShortcuts(const RightPanelModel::Shortcuts& items) {
    for (auto& item : items) AddShortcut(item);
}

// Features announce theirs again whenever they change.
void RightPanelView::AddShortcut(TemporaryPanelItemModel* item) {
    // Both lists are searched, as FillEdge may have moved the item since. This also keeps the
    // listener below from being added twice.
    if (!item || _buttonsLoader->IndexOf(item) >= 0 || secondColumn->IndexOf(item) >= 0) return;
    item->OnClearSignal.Add(this, &RightPanelView::RemoveShortcut);
    if (As<SeasonModel>(item)) _buttonsLoader->AddFirst(item);  // it has the most to win, so it is never cut
    else secondColumn->AddItem(item);                           // it moves up where there is room
}

void RightPanelView::RemoveShortcut(TemporaryPanelItemModel* item) {
    // The second list is tried only if the first didn't have the item. The listener goes only with
    // a shortcut that was really removed.
    if (_buttonsLoader->RemoveItem(item) || secondColumn->RemoveItem(item))
        item->OnClearSignal.Remove(this, &RightPanelView::RemoveShortcut);
}

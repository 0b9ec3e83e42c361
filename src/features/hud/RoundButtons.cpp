/*
 * Draws the round buttons along the edges of the screen and the panels that hold them. A button
 * gets its fixed look from Dress and its changing one from a bound model, whose change signal
 * redraws visibility, caption, badge, marks and picture together. The panels place themselves at
 * an edge in OnCreate; in Init they connect the buttons to their model. In the lower right panel a
 * highlighted button can hold a one-time action, which runs at the click or when the arrow has
 * finished, whichever comes first.
 */
#include "features/hud/RoundButtons.h"
#include "app/Timers.h"
#include "app/Translator.h"
#include "data/AssetsBase.h"
#include "data/SpriteSets.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "engine/Tween.h"
#include "features/hud/StorageProgressView.h"
#include "ui/AnimatedImageLoader.h"
#include "ui/ArrowPointer.h"
#include "ui/ButtonFace.h"
#include "ui/Effects.h"
#include "ui/ImageLoader.h"
#include "ui/NotificationCircle.h"

PARTS(HudRoundButton, NotificationButton, caption, OPTIONAL, picture)
PARTS(HudButtonsPanel, BasePanel)
PARTS(LeftPanelView, HudButtonsPanel, episodesAccessButton, neighbourButton, questBookButton, _quickAccessButton)
PARTS(LeftMiddleHUDPanel, HudButtonsPanel, _dailyBonusButton, _playtimeRewardsButton, _questWaveSetButton, _questStoryButton)
PARTS(RightBottomPanelView, HudButtonsPanel, _eventPanelView, buttonSocialHome, buttonStorage, buttonSocialBuild, buttonBuild, OPTIONAL, storageProgressView)

static constexpr float panelGap = 30, panelEdge = 34, panelFoot = 40;
// The room taken by the lower left panel, which RightBottomPanelView::OnLateFrame keeps free: four
// buttons at the pitch that PlaceAt gives them. It must change along with the number of buttons in
// LeftPanelView.
static constexpr float lowerLeftWidth = panelEdge + 4 * (HudRoundButton::TimerWidth + 4);

// On the button's lower edge (0), or its upper (1).
static void PlaceLabel(TextField* label, float side) {
    label->node->SetAnchors({0.5f, side}, {0.5f, side});
    label->node->SetSizeDelta({HudRoundButton::TimerWidth, 46});
    label->node->SetAnchoredPosition({0, side == 0 ? 7.f : 4.f});
    // A copy, so the changes stay with this label. DrawCaption comes back here to undo the style
    // of a countdown.
    TextStyle style = theme.Style("number");
    style.size = 32;
    style.wrap = false;
    style.smallest = 30;
    style.outline = 4.5f;
    style.align = Align::Center;
    label->SetStyle(style);
}

void HudRoundButton::OnCreate() {
    // A caption that already has a place keeps it, along with its style.
    if (!IsPlaced(caption->node)) PlaceLabel(caption, 0);
    NotificationButton::OnCreate();
    imageButton->leastTouch = node->size().x + panelGap;  // with the name, also while it gives way under the finger
}

HudRoundButton* HudRoundButton::Dress(const std::string& symbol, const std::string& nameAlias, float size) {
    // Kept for DrawPicture, which blanks the symbol under a picture and needs it again when the
    // model has no picture any more.
    ownSymbol = symbol;
    SetSymbol(symbol);
    // DrawCaption falls back on this when the model has no label. An empty alias isn't looked up.
    name = nameAlias.empty() ? "" : Translate(nameAlias);
    caption->SetText(name);
    if (IsPlaced(node)) return this;
    node->SetSizeDelta({size, size});
    node->Need<SizeHint>()->preferred = {size, size};
    return this;
}

void HudRoundButton::ShowBadge(HudBadge badge) {
    SetNotificationVisible(badge != HudBadge::None);
    const NotificationIcons& icons = AssetsBase::GetSupportedNotificationIcons();
    Sprite* sign = badge == HudBadge::Complete ? icons.IconCheckmarkCircle : icons.IconExclamationCircle;
    // Complete gets the checkmark, Gift the gift and New the exclamation mark. None sets the
    // exclamation mark too, but its circle is already hidden.
    notificationCircle->SetNotificationImage(badge == HudBadge::Gift ? icons.IconGift.get() : sign);
}

void HudRoundButton::OpensFor(Signal<>& request) {
    // Decided once, at this call: a feature must have subscribed before it, or the button stays
    // hidden. The listener below holds a reference to the signal, which therefore has to outlive
    // the button.
    SetVisible(request.numListeners() > 0);
    OnButtonClickSignal.Add(this, [&request] { request.Invoke(); });
}

void HudRoundButton::Bind(HudButtonModel* value) {
    // Meant for one call per button, as an earlier model isn't let go. Dress comes first, because
    // the drawing uses its name and symbol.
    model = value;
    model->changeSignal.Add(this, &HudRoundButton::OnModelChange);
    OnModelChange();
}

// A name stands by itself; a countdown lies on a plate, which keeps it apart from its neighbours.
void HudRoundButton::DrawCaption() {
    // Runs at model changes and at each tick of the timer. The plate is made for the first
    // countdown and from then on just switched on and off.
    if (timerPlate) timerPlate->SetActive(timer);
    if (!timer) {
        // A plate means that a countdown has changed the caption's style, so the one for names is
        // put back.
        if (timerPlate) PlaceLabel(caption, 0);
        return caption->SetText(model->label.empty() ? name : model->label);
    }
    if (!timerPlate) {
        timerPlate = SceneObject::Make("timerPlate", node);
        timerPlate->Add<PlateView>()->plate = Plate::Tooltip;
        // Keeps the plate out of any layout among the button's children. Index 0 below puts it
        // under the caption.
        timerPlate->Add<SizeHint>()->ignore = true;
        timerPlate->SetAnchors({0.5f, 0}, {0.5f, 0});
        timerPlate->SetAnchoredPosition(caption->AnchoredPosition());
        timerPlate->SetIndex(0);
    }
    TextStyle style = caption->style();
    style.size = 30;
    style.smallest = 26;
    style.outline = 0;
    caption->SetStyle(style);
    caption->SetText(timer->GetTimeUSFormat());
    // Measured once the new text and style are set. A text of up to Size - 20 leaves at least 10
    // at each side of a plate as wide as the button. A longer one gets TimerWidth - 6, which at
    // the pitch of the lower rows, TimerWidth + 4, leaves 10 between two plates.
    timerPlate->SetSizeDelta({caption->preferredWidth() > Size - 20 ? TimerWidth - 6 : Size, 36});
}

void HudRoundButton::DrawMark(Ref<TextField>& mark, const std::string& text, Vec2 anchor) {
    // A mark is made when there is first something to write; after that an empty text just blanks
    // it. The reference lets the new mark land in the caller's field.
    if (!mark && text.empty()) return;
    if (!mark) {
        mark = Templates::Make<TextField>("mark", node);
        mark->node->SetAnchors(anchor, anchor);
        mark->node->SetSizeDelta({70, 46});
        mark->SetStyle("number");
        mark->ChangeTextAlignment(Align::Center);
    }
    mark->SetText(text);
}

void HudRoundButton::OnModelChange() {
    SetVisible(model->visible);
    // The old timer is let go before the new one is taken, or it would go on redrawing the
    // caption. If it is the same timer, this keeps the listener from being added twice.
    if (timer) timer->tickSignal.Remove(this, &HudRoundButton::DrawCaption);
    timer = model->timer;
    if (timer) timer->tickSignal.Add(this, &HudRoundButton::DrawCaption);
    DrawCaption();
    ShowBadge(model->badge);
    DrawNote();
    // The anchors are fractions of the button: the multiplier sits at the upper left, the count
    // halfway up the right side.
    DrawMark(multiplierMark, model->multiplier, {0.1f, 0.85f});
    DrawMark(countMark, model->count, {0.92f, 0.5f});
    DrawPicture();
}

// Shows an animation in place of the picture until it has played through, when StopAnimate brings
// the picture back. The address is taken by value, because the coroutine may still need it after
// the caller has gone on.
Task<> HudRoundButton::PlayOnce(std::string animationUrl) {
    if (!animation) {
        animation = Templates::Make<AnimatedImageLoader>("animation", node);
        animation->isFitSize = true;
        animation->node->SetSizeDelta({Size - 28, Size - 28});
        animation->node->ToFirst();
        animation->onAnimationComplete.Add(this, &HudRoundButton::StopAnimate);
    }
    co_await animation->LoadConfig(animationUrl, false);
    // The load may have brought nothing, or the button may have stopped running meanwhile; then
    // the picture simply stays. It is hidden after this point and not before, so the button isn't
    // bare while loading.
    if (animation->baseWidth() <= 0 || !running()) co_return;
    if (picture) picture->SetVisible(false);
    animation->SetVisible(true);
    animation->RewindToStartAndPlay();
}

void HudRoundButton::StopAnimate() {
    animation->Stop();
    animation->SetVisible(false);
    // A button without a picture has nothing to bring back, since its symbol wasn't hidden.
    if (picture) picture->SetVisible(true);
}

void HudRoundButton::DrawPicture() {
    // With no address and no earlier picture, the symbol from Dress stays as it is.
    if (model->iconUrl.empty() && !picture) return;
    SetSymbol(model->iconUrl.empty() ? ownSymbol : "");
    if (!picture) {
        picture = Templates::Make<ImageLoader>("picture", node);
        picture->node->Fill(14, 18, 14, 14);
        picture->node->SetIndex(0);
    }
    picture->LoadImage(model->iconUrl).Forget();
}

void HudRoundButton::DrawNote() {
    // Made on demand like the marks, but as a label on the upper edge.
    if (!note && model->note.empty()) return;
    if (!note) {
        note = SceneObject::Make("note", node)->Add<TextField>();
        note->node->Add<SizeHint>()->ignore = true;
        PlaceLabel(note, 1);
    }
    note->SetText(model->note);
}

// Buttons that don't show take no room.
void HudButtonsPanel::PlaceAt(HudEdge at) {
    // Set even for a panel that already has its place, since GetShowPosition chooses the axis by
    // it.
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
        // The column's own width and 60 more, which takes it wholly beyond the left edge.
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
    // The row is 230 high, so this takes it below the screen with 30 to spare.
    hidePosition = -260;
}

// The panel slides along one axis, x for the column and y for the rows; the other coordinate stays
// as it is.
Vec2 HudButtonsPanel::GetShowPosition(float value) const { return sideways ? Vec2{value, node->anchoredPosition().y} : Vec2{node->anchoredPosition().x, value}; }

// Lower left

void LeftPanelView::OnCreate() {
    BasePanel::OnCreate();
    PlaceAt(HudEdge::LowerLeft);
    episodesAccessButton->Dress("🗺️", "ui_hud_map");
    neighbourButton->Dress("🏡", "ui_hud_friends");
    // No symbol, as the rocking book takes its place.
    questBookButton->Dress("", "ui_hud_quests");
    MakeRockingBook();
    _quickAccessButton->Dress("📌", "ui_hud_tasks");
}

// It stands still in its first picture, and rocks while something waits in it.
void LeftPanelView::MakeRockingBook() {
    constexpr float side = 96, book = 70;
    auto tilted = [](float degrees) {
        auto texture = PaintTexture({side, side}, 1.5f, [degrees](Painter& painter) {
            // Puts the origin in the middle of the texture, so that the book, drawn around the
            // origin, turns about its own centre. Tilted by 12 degrees, its 70 units need about
            // 83, which fits into the 96.
            painter.matrix = painter.matrix * Matrix::Of({side / 2, side / 2}, degrees, {1, 1});
            if (Sprite* picture = EmojiSprite("📖")) painter.DrawSprite(picture, Rect{-book / 2, -book / 2, book, book});
        });
        return New<Sprite>(texture.get());
    };
    const Ref<Sprite> still = tilted(0), left = tilted(12), right = tilted(-12);
    auto* picture = SceneObject::Make("questBookButtonAnimation", questBookButton->node)->Add<Picture>();
    // Leaves the touches to the button it lies on.
    picture->hitTarget = false;
    picture->node->SetAnchoredPosition({0, 6});
    picture->node->SetSizeDelta({side, side});
    picture->node->ToFirst();
    questBookButtonAnimation = picture->node->Add<CustomAnimation>();
    // Nine frames at 0.07 seconds make about 0.63 seconds of rocking, followed by a pause of 3.
    // The list begins and ends upright, so the book also rests upright.
    questBookButtonAnimation->SetAnimationFrames({still, left, still, right, still, left, still, right, still});
    questBookButtonAnimation->secsBtwFrames = 0.07f;
    questBookButtonAnimation->secsDelayBtwLoops = 3;
    questBookButtonAnimation->loop = true;
    picture->SetSprite(still);
}

void LeftPanelView::ShowMapHelperArrow() {
    constexpr int jumps = 6;
    ArrowPointer* arrow = PanelArrowPointer::ShowArrow(episodesAccessButton->node, 0, 0, jumps);
    // Starts the jumps over, with a delay this time; the count is the same one that ShowArrow was
    // given.
    arrow->Animate(jumps)->SetDelay(1.2f);
    arrow->SetVisible(true);  // the end of the jumps that were replaced has hidden it
    mapHelperArrow = arrow;
}

void LeftPanelView::HideMapHelperArrow() {
    // The arrow is shared and may have gone to another button since, so it is removed only while
    // it still hangs below this one.
    const bool stillHere = mapHelperArrow && mapHelperArrow->node->IsBelow(episodesAccessButton->node);
    if (stillHere) PanelArrowPointer::RemoveArrow();
}

void LeftPanelView::Init(LeftPanelModel* value) {
    model = value;
    BasePanel::Init();
    episodesAccessButton->OpensFor(model->showEpisodeAccessWindowSignal);
    episodesAccessButton->OnButtonClickSignal.Add(this, &LeftPanelView::HideMapHelperArrow);
    neighbourButton->OpensFor(model->showNeighbourPanelSignal);
    // OpensFor would invoke the signal directly, but this click has to pass through
    // OnQuestBookClick, which also takes the arrow away.
    questBookButton->SetVisible(model->showQuestBookWindowSignal.numListeners() > 0);
    questBookButton->OnButtonClickSignal.Add(this, &LeftPanelView::OnQuestBookClick);
    _quickAccessButton->OnButtonClickSignal.Add(value, &LeftPanelModel::HandleQuickAccessButtonClick);
    model->updateQuestNotificationsSignal.Add(this, &LeftPanelView::DrawQuestBookButton);
    model->UpdateQuickAccessButtonSignal.Add(this, &LeftPanelView::DrawQuickAccessButton);
    model->showMapHelperArrow.Add(this, &LeftPanelView::ShowMapHelperArrow);
    model->HighlightQuestBookButtonSignal.Add(this, &LeftPanelView::HighlightQuestBookButton);
    // The signals tell of later changes, so the first state is drawn by hand.
    DrawQuestBookButton();
    DrawQuickAccessButton();
}

void LeftPanelView::DrawQuestBookButton() {
    const bool complete = model->QuestBookCompletedQuestNotificationActive;
    const bool fresh = model->QuestBookNewQuestNotificationActive;
    // Complete wins over new when both are set, but the book rocks for either. The quick access
    // button ranks its badges the same way.
    questBookButton->ShowBadge(complete ? HudBadge::Complete : fresh ? HudBadge::New : HudBadge::None);
    if (complete || fresh) questBookButtonAnimation->Play();
    else questBookButtonAnimation->Stop();
}

void LeftPanelView::DrawQuickAccessButton() {
    _quickAccessButton->SetVisible(model->HasQuickAccessActiveCategories);
    _quickAccessButton->ShowBadge(model->HasQuickAccessCompleteNotification ? HudBadge::Complete : model->HasQuickAccessExclamationNotification ? HudBadge::New : HudBadge::None);
}

// The click on the book takes this arrow away again, in OnQuestBookClick.
void LeftPanelView::HighlightQuestBookButton() { arrowTipPointer->Show(questBookButton->node, ArrowTipDirection::BOTTOM, {}, 9999); }

void LeftPanelView::OnQuestBookClick() {
    arrowTipPointer->RemoveArrow();
    model->HandleQuestBookMenuClick();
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
    // Pairs each button with the state it draws and the method its click calls, so the loop below
    // treats them alike.
    struct Line { HudRoundButton* button; HudButtonModel* state; void (LeftMiddleHUDPanelModel::*click)(); };
    const Line lines[] = {{_dailyBonusButton, value->dailyBonusButton, &LeftMiddleHUDPanelModel::OnDailyBonusButtonClick},
        {_playtimeRewardsButton, value->playtimeRewardsButton, &LeftMiddleHUDPanelModel::OnPlaytimeRewardsButtonClick},
        {_questWaveSetButton, value->questWaveSetButton, &LeftMiddleHUDPanelModel::OnQuestWaveSetButtonClick},
        {_questStoryButton, value->questStoryButton, &LeftMiddleHUDPanelModel::OnQuestStoryButtonClick}};
    for (const Line& line : lines) {
        line.button->Bind(line.state);
        line.button->OnButtonClickSignal.Add(value, line.click);
    }
    model->visitNeighbourSignal.Add(this, &LeftMiddleHUDPanel::OnVisit);
    // Has to be added after Bind. The button's own listener sets its visibility from the model
    // alone, and this one, called after it, hides the button again during a visit.
    model->questWaveSetButton->changeSignal.Add(this, &LeftMiddleHUDPanel::DrawQuestWaveSetButton);
}

void LeftMiddleHUDPanel::DrawQuestWaveSetButton() { _questWaveSetButton->SetVisible(model->questWaveSetButton->visible && !model->isVisiting); }

// Lower right

void RightBottomPanelView::OnCreate() {
    BasePanel::OnCreate();
    PlaceAt(HudEdge::LowerRight);
    // These two look alike because OnVisitViewsChange swaps one for the other.
    for (HudRoundButton* button : {buttonBuild.get(), buttonSocialBuild.get()}) {
        button->SetPlate(Plate::PlainButton);
        button->Dress("🔨", "ui_hud_build", 160);
    }
    buttonStorage->Dress("📦", "ui_hud_storage");
    buttonSocialHome->Dress("🏠", "ui_hud_home");
    _eventPanelView->Dress("🎪", "ui_hud_event");
    // An optional part: if there is none yet, it is made here, 26 above the storage button and
    // with its pivot at the bottom.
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
    // Connect also registers the name that HighlightButton looks up. The event button and the
    // episodes aren't registered, so they can't be highlighted.
    Connect(buttonBuild, RightBottomPanelModel::ButtonBuildMenu, &RightBottomPanelModel::HandleBuildMenuClick);
    Connect(buttonSocialBuild, RightBottomPanelModel::ButtonSocialBuildMenu, &RightBottomPanelModel::HandleSocialBuildMenuClick);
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

void RightBottomPanelView::Connect(HudRoundButton* button, const std::string& name, void (RightBottomPanelModel::*work)()) {
    highlightButtons[name] = button;
    button->OnButtonClickSignal.Add(this, [this, name, work] {
        // A waiting action replaces the normal work for one click. It is taken out before it runs,
        // so it may itself highlight the button again. The name is captured by copy, because the
        // listener outlives this call.
        auto pending = highlightActions.extract(name);
        pending.empty() ? (model->*work)() : pending.mapped()();
    });
}

void RightBottomPanelView::Hide(bool instant) {
    arrowTipPointer->RemoveArrow();
    arrowTipPointer->OnAnimationCompleteSignal.RemoveAll();
    // A leftover action would otherwise replace the normal work of a click after the panel is
    // shown again.
    highlightActions.clear();
    BasePanel::Hide(instant);
}

// On a narrow screen many episodes would reach the other corner's buttons.
void RightBottomPanelView::OnLateFrame() {
    const float room = node->parent()->size().x - lowerLeftWidth + panelGap;
    // With room for 900, a row 1200 wide is scaled to 0.75; it never goes below half size. The
    // lower bound of 1 avoids dividing by an empty row's width. PlaceAt sets the pivot in the
    // lower right corner, so the row shrinks towards it.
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

void RightBottomPanelView::OnBuildBadgeChange() { buttonBuild->ShowBadge(model->BuildButtonNotifications > 0 ? HudBadge::New : HudBadge::None); }

void RightBottomPanelView::DrawEpisodes() {
    // The episodes are rebuilt from nothing at each change. Clearing the list also makes the
    // indices below start at 0 again.
    for (auto& button : _episodesButtons) button->node->Destroy();
    _episodesButtons.clear();
    for (const HudEpisodeButton& episode : model->episodes) {
        auto* button = Templates::Make<HudRoundButton>("episode " + std::to_string(episode.instanceId), node);
        button->Dress("🎬", "");
        // The first episode gets index 0, the second 1, so they keep the model's order and stand
        // before the panel's fixed buttons.
        button->node->SetIndex(static_cast<int>(_episodesButtons.size()));
        auto state = New<HudButtonModel>();
        button->Bind(state);
        // A progress of 40 gives the note "40%" on the upper edge. Without an icon address the
        // symbol from Dress stays.
        state->Show({.timer = episode.timer, .iconUrl = episode.iconUrl, .note = std::to_string(episode.progress) + "%"});
        // The listener belongs to the button and not to the panel, as the button is thrown away at
        // the next redraw.
        button->OnButtonClickSignal.Add(button, episode.go);
        _episodesButtons.emplace_back(button);
    }
}

void RightBottomPanelView::HighlightButton(const std::string& name, const std::function<void()>& afterHighlight) {
    // The previous arrow and its listeners go first, even if the new name turns out to be unknown.
    arrowTipPointer->RemoveArrow();
    arrowTipPointer->OnAnimationCompleteSignal.RemoveAll();
    auto found = highlightButtons.find(name);
    if (found == highlightButtons.end()) return;
    arrowTipPointer->Show(found->second->node, ArrowTipDirection::BOTTOM, {}, 3);
    if (!afterHighlight) return;
    // Waits for the button's click or the arrow's end. The first to come takes it out of the map
    // and the other finds nothing, so it runs once.
    highlightActions[name] = afterHighlight;
    arrowTipPointer->OnAnimationCompleteSignal.Add(this, [this, name] {
        if (auto pending = highlightActions.extract(name)) pending.mapped()();
    }, 0, true);
}

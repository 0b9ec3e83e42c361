/*
 * Draws a round HUD button with its name, badge, time, note and picture. Dress gives it its own
 * symbol and name; after that it is driven by direct setters or by Bind, which redraws it at each
 * changeSignal of a HudButtonModel. Time and picture depend on each other: a visible time raises
 * the name, and DrawPicture then has to fit the image above it. The timer view, marks, note,
 * picture and animation are made on first need, so their pointers may be null.
 */
#include "features/hud/HudRoundButton.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/AnimatedImageLoader.h"
#include "ui/images/ImageLoader.h"

// On a button there is room for the time alone, also when none is left; or for a word in its place.
class HudTimerView : public RibbonSmallEventTimerView {
public:
    // The word has to be stored before drawing, because DrawStaticText falls back to it when timer
    // is null. A timer that has run out still shows its time, as the choice rests on the pointer.
    void Show(BaseTimer* value, const std::string& otherwise) {
        Clear();
        word = otherwise;
        value ? SetTimer(value) : DrawStaticText();
    }
    void DrawStaticText() override { timerTF->SetText(timer ? timer->GetTimeUSFormat() : word); }

private:
    std::string word;
    VIEW(HudTimerView)
};

PARTS(HudTimerView, RibbonSmallEventTimerView)
PARTS(HudRoundButton, NotificationButton, caption, OPTIONAL, picture)

static constexpr float gap = 30;         // between two of them
static constexpr float nameHeight = 7;   // of a name's middle, above the button's lower edge
static constexpr float raisedName = 38;  // with the time below it

// On the button's lower edge (0), or its upper (1).
static void PlaceLabel(TextField* label, float side) {
    label->node->SetAnchors({0.5f, side}, {0.5f, side});
    label->node->SetSizeDelta({HudRoundButton::TimerWidth, 46});
    label->node->SetAnchoredPosition({0, side == 0 ? nameHeight : 4.f});
    TextStyle style = theme.Style("number");
    style.size = 32;
    style.wrap = false;
    style.smallest = 30;
    style.outline = 4.5f;
    style.align = Align::Center;
    label->SetStyle(style);
}

void HudRoundButton::AddName(SceneObject* button, const std::string& alias) {
    auto* name = Templates::Make<TextField>("caption", button);
    PlaceLabel(name, 0);
    name->SetText(Translate(alias));
}

void HudRoundButton::OnCreate() {
    if (!IsPlaced(caption->node)) PlaceLabel(caption, 0);
    NotificationButton::OnCreate();
    // The row must let go of the badge before it is placed, or it would lay it out as one of its
    // own items.
    if (auto* row = node->Get<ButtonRow>()) std::erase(row->items, notificationCircle->node);
    PlaceBadge(notificationCircle->node);
    notificationCircle->node->SetAnchoredPosition({-14, -23});  // clear of the time of the button above
    imageButton->leastTouch = node->size().x + gap;  // with the name, also while it gives way under the finger
}

HudRoundButton* HudRoundButton::Dress(const std::string& symbol, const std::string& nameAlias, float size) {
    ownSymbol = symbol;
    SetSymbol(symbol);
    SetName(nameAlias);
    // A button that already has its place keeps its size; the size argument counts only for the
    // others.
    if (IsPlaced(node)) return this;
    node->SetSizeDelta({size, size});
    node->Need<SizeHint>()->preferred = {size, size};
    return this;
}

void HudRoundButton::SetName(const std::string& alias) { caption->SetText(alias.empty() ? "" : Translate(alias)); }

// Complete gets the checkmark, Gift the gift, and New the exclamation mark. None gets that mark
// too, but its circle is hidden.
void HudRoundButton::ShowBadge(HudBadge badge) {
    SetNotificationVisible(badge != HudBadge::None);
    const NotificationIcons& icons = AssetsBase::GetSupportedNotificationIcons();
    Sprite* sign = badge == HudBadge::Complete ? icons.IconCheckmarkCircle : icons.IconExclamationCircle;
    notificationCircle->SetNotificationImage(badge == HudBadge::Gift ? icons.IconGift.get() : sign);
}

// The listeners are counted once, at this call, so they have to be added before it. The signal is
// captured by reference and must live as long as the button can be clicked.
void HudRoundButton::OpensFor(Signal<>& request) {
    SetVisible(request.numListeners() > 0);
    OnButtonClickSignal.Add(this, [&request] { request.Invoke(); });
}

void HudRoundButton::Bind(HudButtonModel* value) {
    model = value;
    model->changeSignal.Add(this, &HudRoundButton::OnModelChange);
    // The model may have been shown before it was bound, so its present state is drawn at once.
    OnModelChange();
}

// An empty text makes no new mark but blanks an existing one. The anchor counts only when the mark
// is made.
void HudRoundButton::DrawMark(Ref<TextField>& mark, const std::string& text, Vec2 anchor) {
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

void HudRoundButton::SetNote(const std::string& value) {
    if (!note && value.empty()) return;
    if (!note) {
        note = SceneObject::Make("note", node)->Add<TextField>();
        // Keeps the note out of the layout, so that it can hang on the upper edge.
        note->node->Add<SizeHint>()->ignore = true;
        PlaceLabel(note, 1);
    }
    note->SetText(value);
}

void HudRoundButton::SetCount(const std::string& value) { DrawMark(countMark, value, {0.92f, 0.58f}); }

// Multiplier and count are not drawn here; an override can add them with DrawMark and SetCount.
// SetIconUrl follows SetTimer, so its DrawPicture sees both the new time and the new picture.
void HudRoundButton::OnModelChange() {
    SetVisible(model->visible);
    SetTimer(model->timer, model->label);
    ShowBadge(model->badge);
    SetIconUrl(model->iconUrl);
    SetNote(model->note);
}

void HudRoundButton::SetTimer(BaseTimer* timer, const std::string& otherwise) {
    const bool hasPill = timer || !otherwise.empty();
    if (!IsPlaced(caption->node)) PlaceLabel(caption, 0);  // made in a hidden panel, it isn't created yet
    // The name's middle goes from 7 to 38 above the lower edge when a time or word is shown, and
    // back to 7 when neither is.
    caption->node->SetAnchoredPosition({caption->node->anchoredPosition().x, hasPill ? raisedName : nameHeight});
    if (hasPill && !_timerView) _timerView = Templates::Create<HudTimerView>("Prefabs/Buttons/HudTimer", node);
    // A button that has never had a time or word stops here, with its picture unchanged.
    if (!_timerView) return;
    _timerView->SetVisible(hasPill);
    _timerView->Show(timer, otherwise);
    // Must follow SetVisible, since DrawPicture reads from the timer view whether the name is
    // raised.
    DrawPicture();
}

// The address is taken by value, so that it outlives the caller's string while the load is
// awaited.
Task<> HudRoundButton::PlayOnce(std::string animationUrl) {
    if (!animation) {
        animation = Templates::Make<AnimatedImageLoader>("animation", node);
        animation->isFitSize = true;
        animation->node->SetSizeDelta({Size - 28, Size - 28});
        animation->node->ToFirst();
        animation->onAnimationComplete.Add(this, &HudRoundButton::StopAnimate);
    }
    co_await animation->LoadConfig(animationUrl, false);
    // After the wait the load may have brought no image, or the button may no longer run. The
    // still picture is hidden only past this check, so a failed load leaves it in place.
    if (animation->baseWidth() <= 0 || !running()) co_return;
    if (picture) picture->SetVisible(false);
    animation->SetVisible(true);
    animation->RewindToStartAndPlay();
}

void HudRoundButton::StopAnimate() {
    animation->Stop();
    animation->SetVisible(false);
    if (picture) picture->SetVisible(true);
}

void HudRoundButton::SetIconUrl(const std::string& url) {
    iconUrl = url;
    DrawPicture();
}

// Its own symbol stands on the plate, and becomes a picture where it has to make room for a raised name.
void HudRoundButton::DrawPicture() {
    const bool isNameRaised = _timerView && _timerView->node->activeSelf();
    // With a symbol and no address, the symbol stands on the plate until a time appears; then it
    // is cleared and drawn as a sprite in the picture. An address takes the place of the symbol in
    // both cases.
    const bool isSymbol = iconUrl.empty() && (!isNameRaised || ownSymbol.empty());
    SetSymbol(isSymbol ? ownSymbol : "");
    if (isSymbol && !picture) return;
    if (!picture) {
        picture = Templates::Make<ImageLoader>("picture", node);
        picture->node->SetIndex(0);
    }
    // The inset grows from 18 to 52 on one side to leave room for the raised name.
    isNameRaised ? picture->node->Fill(20, 52, 20, 6) : picture->node->Fill(14, 18, 14, 14);
    if (iconUrl.empty()) picture->ClearImage();
    if (!iconUrl.empty()) picture->LoadImage(iconUrl).Forget();
    else if (!isSymbol) picture->SetImage(EmojiSprite(ownSymbol));
}

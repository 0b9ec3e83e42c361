/*
 * Shows resources as bars with an icon and a number, and a hint for each on demand. OnCreate lays
 * out what the prefab leaves open, Init binds the bar to its resource, and from then on signals
 * bring new amounts, to which the shown number counts up or down. The experience bar takes its
 * range from the level model, the energy bar lets its amount exceed the capacity. CreateHint and
 * InitHint are overridden to give each kind of bar its own hint.
 */
#include "features/economy/costs/ResourceBars.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/modifiers/ModifierIconView.h"
#include "foundation/AnimationUtil.h"
#include "foundation/PrefabUtil.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"

PARTS(ResourceProgressBarHint, HintBaseView, caption, actionButton)
PARTS(EnergyTimerView, LifetimeTimerView)
PARTS(EnergyBarHintView, ResourceProgressBarHint, textTimer, _premiumButton)
PARTS(ResourceProgressBar, BaseProgressBar, categoryName, useResourceBuyButton, icon, resourceBuyButton, OPTIONAL,
      hintButton, animationPointRectTransform)
PARTS(ExperienceProgressBar, ResourceProgressBar, levelTB)
PARTS(EnergyProgressBar, ResourceProgressBar, OPTIONAL, _textBackground, modifierView)
PARTS(SocialEnergyProgressBar, ResourceProgressBar)
TEMPLATE(ResourceProgressBarHint, "Prefabs/Hints/HintViews/ResourceProgressBarHint")
TEMPLATE(EnergyBarHintView, "Prefabs/Hints/HintViews/EnergyBarHint")

static void SizeButton(Component* button) {
    auto* size = button->node->Need<SizeHint>();
    size->least = size->preferred = {-1, 84};
}

void ResourceProgressBarHint::OnCreate() {
    HintBaseView::OnCreate();
    SizeButton(actionButton);
    SetLook(caption, "tooltip");
    if (!IsPlaced(caption->node)) caption->node->ToFirst();
    // Stays hidden until SetResource has a name to put there.
    caption->SetVisible(false);
    // below what there is to read
    if (!IsPlaced(lineDelimiter->node)) lineDelimiter->node->SetIndex(description->node->index());
}

void ResourceProgressBarHint::Init(const std::string& title, const std::string& description, float verticalOffset,
                                   float horizontalOffset) {
    HintBaseView::Init(title, description, verticalOffset, horizontalOffset);
    // Hidden until a text is set: SetResource shows it again, and so does the energy hint while
    // energy is missing. The parameter has the same name, hence this->.
    this->description->SetVisible(false);
}

void ResourceProgressBarHint::SetResource(GameResource& resource) {
    caption->SetVisible(true);
    caption->SetText(resource.name());
    SetWrapped(description, resource.GetDescription(), 200);  // the bars stand at the screen's edge
    description->SetVisible(true);
}

void ResourceProgressBarHint::SubscribeToActionButton(std::function<void()> action) {
    if (lineDelimiter) lineDelimiter->SetVisible(true);
    actionButton->SetVisible(true);
    // A new action replaces the old one; otherwise one click would run both.
    actionButton->OnButtonClickSignal.RemoveAll();
    actionButton->OnButtonClickSignal.Add(actionButton, std::move(action));
}

void EnergyTimerView::DrawStaticText() { timerTF->SetText("0" + Translate("ui_seconds")); }

// The hint has two faces. Below capacity it shows the description, the timer and the premium
// button; when full, the title and the button to the shop. A timer must be set before this call,
// since the state of the premium button is taken from it here.
void EnergyBarHintView::Init(const std::string& title, const std::string& text, RenewableResource* energy, bool isFull,
                             float verticalOffset, float horizontalOffset) {
    ResourceProgressBarHint::Init(title, text, verticalOffset, horizontalOffset);
    resource = energy;
    _premiumButton->labelRepeatableText = Translate("ui_button_buy_for");
    // The price covers what is missing to capacity: with 38 of 50 it is the price of 12 units. An
    // amount above capacity counts as 0 missing, not as a negative number.
    _premiumButton->SetPrice(energy->GetPurchasePrice(std::max(0, energy->capacity() - energy->amount())));
    SizeButton(_premiumButton);
    // Sets the button at once instead of leaving it in a stale state until the next tick.
    if (textTimer->timer) OnTimerTick();
    description->SetVisible(!isFull);
    textTimer->SetVisible(!isFull);
    _premiumButton->SetVisible(!isFull);
    this->title->SetVisible(isFull);
    actionButton->SetVisible(isFull);
    if (lineDelimiter) lineDelimiter->SetVisible(true);
    SetButtonLabel(Translate("ui_to_the_shop"));
}

void EnergyBarHintView::SetTimer(BaseTimer* timer) { textTimer->SetTimer(timer); }
void EnergyBarHintView::AfterAddedToStage() {
    Hear(_premiumButton->OnButtonClickSignal, &EnergyBarHintView::OnPremiumButtonClick);
    if (textTimer->timer) Hear(textTimer->timer->tickSignal, &EnergyBarHintView::OnTimerTick);
}

// Nobody pays for the unit that is due.
void EnergyBarHintView::OnTimerTick() { _premiumButton->SetInteractable(textTimer->timer->running()); }

void EnergyBarHintView::OnPremiumButtonClick() {
    DispatchCloseSignal(true);
    resource->FillToCapacity();
}

// Bars

void ResourceProgressBar::OnCreate() {
    // A node that brings its own graphic keeps its look, and the layout below is skipped for it.
    // Others get a plate: Plate::Bar for experience, Plate::Hud for the rest, which is also the
    // plate that isPurse looks for.
    const bool ownLook = !node->Get<Graphic>();
    const bool purse = ownLook && !As<ExperienceProgressBar>(this);
    if (ownLook) node->Add<PlateView>()->plate = purse ? Plate::Hud : Plate::Bar;
    BaseProgressBar::OnCreate();
    if (!animationPointRectTransform) animationPointRectTransform = icon->node;
    // Applies the flag as loaded, so that the button's visibility and the text margin agree with
    // it from the start.
    UseResourceBuyButton(useResourceBuyButton);
    if (!ownLook) return;
    // Anchors a part to the middle of the left edge (x = 0) or right edge (x = 1) and moves its
    // centre inwards, by 26 or 34.
    auto place = [](SceneObject* part, float x, Vec2 size) {
        part->SetAnchors({x, 0.5f}, {x, 0.5f});
        part->SetPivot({0.5f, 0.5f});
        part->SetSizeDelta(size);
        part->SetAnchoredPosition({x > 0 ? -34.f : 26.f, 0});
    };
    if (!IsPlaced(icon->node)) place(icon->node, 0, {76, 76});
    if (!IsPlaced(resourceBuyButton->node)) place(resourceBuyButton->node, 1, {52, 52});
    if (!purse) return;
    barFill->ShowBarFill(false);
    if (barFill->progressTF) barFill->progressTF->SetStyle("timer");
}

bool ResourceProgressBar::isPurse() const {
    auto* plate = As<PlateView>(backgroundContainer);
    return plate && plate->plate == Plate::Hud;
}

// The order matters: the maximum is set before the value, so that the value is measured against
// this resource's own range. Without followsResource the bar keeps the amount it had at this
// moment, as nothing listens for changes.
void ResourceProgressBar::Init(GameResource* value) {
    Init();
    if (isPurse()) barFill->ShowBarFill(false);
    resource = value;
    if (followsResource) resource->changeAmountSignal.Add(this, &ResourceProgressBar::OnAmountChange);
    InitCapacity();
    SetValue(resource->amount());
    if (!resource->iconUrl().empty()) AddIcon(resource->iconUrl());
    if (hintButton) hintButton->OnButtonClickSignal.Add(this, &ResourceProgressBar::ShowHint);
}

void ResourceProgressBar::AddIcon(const std::string& url) {
    if (icon) icon->LoadImage(url).Forget();
}
// A capacity below 1 means no limit, so the maximum becomes INT_MAX; DrawText leaves out the
// "/capacity" part for such a resource.
void ResourceProgressBar::InitCapacity() { SetMaximum(resource->capacity() < 1 ? INT_MAX : resource->capacity()); }

void ResourceProgressBar::UseResourceBuyButton(bool value) {
    useResourceBuyButton = value;
    resourceBuyButton->SetVisible(value);
    // Keeps the number clear of the parts at both ends. The buy button is 52 wide with its centre
    // 34 from the right edge, so it reaches 34 + 26 = 60 inwards, and 62 just clears it. Without
    // the button 16 is enough.
    if (isPurse()) barFill->node->Fill(62, 0, value ? 62 : 16, 0);
}

void ResourceProgressBar::OnAmountChange(int delta) {
    // Read before SetValue changes the value. If an earlier count is still under way, this is the
    // number on screen, and the new count goes on from there.
    const int before = shownValue();
    SetValue(resource->amount());
    CountTo(before);
    // A bar without a fill has nothing that grows, so on a gain the whole bar swells to 1.12 and
    // back within 0.2 seconds.
    if (delta > 0 && !barFill->fillMask->enabled())
        New<Sequence>()->Append(Animate::Scale(node, 1.12f, 0.1f))->Append(Animate::Scale(node, 1, 0.1f));
    // A delta of 0 is handled like a loss, here and for the icon.
    if (delta < 1) notificationSignal.Invoke(this, resource->GetUpdateNotificationText(delta));
    if (icon) delta < 1 ? AnimationUtil::AnimationDecrease(icon->node) : AnimationUtil::AnimationIncrease(icon->node);
    if (hint && hint->visible()) OnHintOutdated();
}

void ResourceProgressBar::CountTo(int from) {
    // The old count must be killed before _shownValue is set: its OnKill resets that field and
    // would wipe out the new start number.
    Tween::KillAll(this);
    // With nothing to count, or while the bar isn't running, the override is dropped and the real
    // value counts as shown.
    if (from == value() || !running()) return _shownValue.reset();
    _shownValue = from;
    // Puts the old number back at once, so that the final one doesn't stand there before the count
    // begins.
    DrawText({});
    auto show = [this](int shown) {
        _shownValue = shown;
        DrawText({});
    };
    Tween* counting = Tween::To([this] { return shownValue(); }, show, value(), 0.4f);
    // The target is what lets KillAll(this) find this count the next time.
    counting->SetTarget(this)->OnKill([this] { _shownValue.reset(); });
}

// The argument is ignored, as the number comes from shownValue, which may be halfway through a
// count. With a capacity of 200 the text is like "120/200".
void ResourceProgressBar::DrawText(std::optional<int>) {
    std::string text = GetAbbreviatedValue(shownValue());
    if (resource && resource->capacity() > 0) text += "/" + std::to_string(resource->capacity());
    if (barFill) barFill->SetText(text);
    DrawHintButton();
}

void ResourceProgressBar::DrawHintButton() {
    // The hint gives the exact number, so its button appears only from the value at which the bar
    // starts to abbreviate. It goes by the real value, not by the one being counted.
    if (hintButton && _useValueAbbreviation) hintButton->SetVisible(value() >= _minAbbreviationValue);
}

IHintView* ResourceProgressBar::CreateHint() {
    return hintBase = PrefabUtil::GetPrefabInstance<ResourceProgressBarHint>(
               "Prefabs/Hints/HintViews/ResourceProgressBarHint");
}
// InitHint dereferences the resource, so before Init there is no hint.
IHintView* ResourceProgressBar::GetHintInstance() { return resource ? BaseProgressBar::GetHintInstance() : nullptr; }

void ResourceProgressBar::InitHint() {
    auto* view = As<ResourceProgressBarHint>(hintBase);
    if (!view) return;
    // The title is the amount in full, even where the bar shows it abbreviated.
    view->Init(std::to_string(value()), "", S_HINT_PADDING, 0);
    view->SetResource(*resource);
    view->SetButtonLabel(Translate("to_the_store"));
    // The hint offers the shop only if the bar itself has a buy button; the line above it goes
    // with the button.
    view->actionButton->SetVisible(useResourceBuyButton);
    view->lineDelimiter->SetVisible(useResourceBuyButton);
    if (useResourceBuyButton) view->SubscribeToActionButton([this] { OnHintActionButtonClick(); });
}

void ResourceProgressBar::ShowHint() { ShowHintAt(hintButton ? hintButton->node : nullptr); }

void ResourceProgressBar::ShowHintAt(SceneObject* place) {
    IHintView* view = GetHintInstance();
    if (!view) return;
    if (IUserData* hub = IUserData::current) hub->uiModel()->HideHintView();  // an object's, on which it would lie
    HintController::Instance()->AddHint(view, this, place);
}

void ResourceProgressBar::HideHint(IHintView* hintView) {
    BaseProgressBar::HideHint(hintView);
    // The action captures this bar, so it is taken off the view when the hint goes.
    if (auto* view = As<ResourceProgressBarHint>(hintView)) view->UnsubscribeFromActionButton();
}

void ExperienceProgressBar::OnCreate() {
    ResourceProgressBar::OnCreate();
    if (IsPlaced(levelTB->node)) return;
    icon->node->SetSizeDelta({96, 96});
    icon->node->SetAnchoredPosition({4, 2});
    levelTB->node->SetAnchors({0, 0.5f}, {0, 0.5f});  // on the star
    levelTB->node->SetSizeDelta({70, 50});
    levelTB->node->SetAnchoredPosition({4, -2});
    levelTB->node->ToLast();
    TextStyle style = theme.Style("bar");
    style.size = 36;
    style.outlineColor = Color::Hex(0x9a5b0d);
    style.align = Align::Center;
    levelTB->SetStyle(style);
    if (barFill->progressTF) barFill->progressTF->node->Fill(46, 0, 10, 0);  // beside the star
}

void ExperienceProgressBar::Init(GameResource* experience, LevelModel* model) {
    // Set before the base Init, which already sets a value: DrawText writes nothing without a
    // level model.
    levelModel = model;
    ResourceProgressBar::Init(experience);
    if (followsResource) levelModel->onLvLChangeSignal.Add(this, &ExperienceProgressBar::OnLevelChange);
    // Replaces the range that the base Init took from the resource's capacity with that of the
    // level.
    OnLevelChange({});
}

void ExperienceProgressBar::OnLevelChange(const std::vector<Cost>&) {
    SetLevelText(std::to_string(levelModel->level()));
    CapacityChange();
}

// The bar covers the current level only. If the level starts at 1000 and the next at 1500, an
// amount of 1200 stands at 200 of 500. The value is set last, when both ends are right.
void ExperienceProgressBar::CapacityChange() {
    SetMaximum(levelModel->GetNextLevelExperience());
    SetMinimum(levelModel->GetLevelExperience());
    SetValue(resource->amount());
}

void ExperienceProgressBar::DrawText(std::optional<int>) {
    // This is the total experience, not the part gained within the level; at the top level a text
    // takes its place.
    if (levelModel && barFill)
        barFill->SetText(isMaxLevelReached() ? Translate("ui_progress_bar_max_level")
                                             : GetAbbreviatedValue(shownValue()));
}

IHintView* ExperienceProgressBar::CreateHint() {
    return hintBase = PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
}
void ExperienceProgressBar::InitHint() {
    // With 1200 owned and the next level at 1500 this gives "300 XP". The result is dropped at the
    // top level.
    const int left = levelModel->GetNextLevelExperience() - resource->amount();
    const std::string wayToGo = std::to_string(left) + " XP " + Translate("ui_to_next_lvl");
    hintBase->Init(isMaxLevelReached() ? Translate("ui_progress_bar_max_level") : wayToGo, "", S_HINT_PADDING, 0);
}

void EnergyProgressBar::OnCreate() {
    ResourceProgressBar::OnCreate();
    // A view that came with the prefab is kept as it is; only a bar without one gets its own.
    if (modifierView) return;
    modifierView = Templates::Make<EnergyModifierIconView>("modifierView", node);
    modifierView->node->SetAnchors({0, 0}, {0, 0});
    modifierView->node->SetSizeDelta({64, 64});
    modifierView->node->SetAnchoredPosition({36, -26});  // below the picture
}

void EnergyProgressBar::Init(RenewableResource* energy) {
    ResourceProgressBar::Init(energy);
    if (followsResource) energy->changeCapacitySignal.Add(this, &EnergyProgressBar::OnCapacityChange);
    // Energy may exceed its capacity, such as 60 of 50. The base Init has set the value before
    // this line, so OnCapacityChange below has to set it again without the clamp.
    useClamp = false;
    if (_textBackground) _textBackground->OnButtonClickSignal.Add(this, &EnergyProgressBar::ShowHint);
    modifierView->SetResource(energy);
    OnCapacityChange();
}

void EnergyProgressBar::OnCapacityChange() {
    SetMaximum(resource->capacity());
    SetMinimum(0);
    SetValue(resource->amount());
    // An open hint shows a price and a full or unfilled face worked out from the old capacity.
    if (hint && hint->visible()) OnHintOutdated();
}

// The energy hint is closed, because its price and its face are worked out only once, in its Init.
void EnergyProgressBar::OnHintOutdated() { HintController::Instance()->RemoveHint(true); }

void EnergyProgressBar::DrawText(std::optional<int>) {
    if (!resource || !barFill) return;
    // The capacity is shown only while there is room: "38/50", but just "50" or "60" once full.
    // The real value decides, so the form doesn't switch in the middle of a count.
    const bool room = resource->capacity() > 0 && value() < resource->capacity();
    barFill->SetText(GetAbbreviatedValue(shownValue()) + (room ? "/" + std::to_string(resource->capacity()) : ""));
}

IHintView* EnergyProgressBar::CreateHint() {
    return hintBase = PrefabUtil::GetPrefabInstance<EnergyBarHintView>("Prefabs/Hints/HintViews/EnergyBarHint");
}

void EnergyProgressBar::InitHint() {
    auto* view = As<EnergyBarHintView>(hintBase);
    auto* energy = As<RenewableResource>(resource);
    const bool full = IsFull();
    // Before Init, which reads the timer to enable or disable the premium button.
    if (BaseTimer* timer = energy->GetTimer()) view->SetTimer(timer);
    view->Init(full ? std::to_string(energy->amount()) + "/" + std::to_string(energy->capacity()) : "",
               full ? "" : Translate("ui_restore"), energy, full, S_HINT_PADDING, 0);
    // When energy is missing the action button is hidden, and the premium button has its own
    // handler in the view.
    if (full) view->SubscribeToActionButton([this] { OnHintActionButtonClick(); });
}

// The hint points at the number here, not at the hint button as with other bars.
void EnergyProgressBar::ShowHint() { ShowHintAt(barFill ? barFill->GetTextGameObject() : nullptr); }

void SocialEnergyProgressBar::Init(GameResource* value) {
    ResourceProgressBar::Init(value);
    // The base Init reads the capacity just once; this signal reports later changes.
    resource->changeCapacitySignal.Add(this, &SocialEnergyProgressBar::OnCapacityChange);
}

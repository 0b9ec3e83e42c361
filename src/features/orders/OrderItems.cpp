/*
 * Draws orders as cards. DrawItem clears a card completely and then draws one of three states:
 * active, cooldown or locked. Subscriptions made while drawing are dropped by the next Clear, so
 * each drawing starts afresh; a change of amounts simply draws the card again. Clicks leave
 * through the model's handlers or onClick. Phase cards extend the plain ones with costs and
 * buttons to give or cancel, and small views for empty places and rewards follow at the end.
 */
#include "features/orders/OrderItems.h"
#include "app/base/Translator.h"
#include "data/characters/Appearances.h"
#include "data/characters/Characters.h"
#include "data/library/Library.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostButtons.h"
#include "features/orders/OrderSetItems.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/ItemLoader.h"

PARTS(BaseOrderItem, BaseRenderableItem, lockTB, timerTB, timerIcon, tick)
PARTS(OrderItem, BaseOrderItem, _itemButton, rewardsView, _completeNotification, lockIcon, cornersContainer,
      _skipButton, backgroundUsual, _backgroundCanBeCompleted, backgroundLock, backgroundCooldown, shiny)
PARTS(PhaseOrderItem, OrderItem, giveButton, cancelButton)
PARTS(EmptyOrderItem, BaseRenderableItem, decoration)
PARTS(OrderBoardItemReward, CostItemBase)
PARTS(CoinRewardView, BaseRenderableItem, title, description, imageLoader)
TEMPLATE(OrderItem, "Prefabs/Controls/Item/Orderboard/OrderItem")
TEMPLATE(PhaseOrderItem, "Prefabs/Controls/Item/Orderboard/PhaseOrderItem")
TEMPLATE(EmptyOrderItem, "Prefabs/Items/OrderSet/EmptyOrderItem")

// All cards

void BaseOrderItem::Init(IRenderableItem* renderedModel) {
    model = As<OrderModel>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
}

void BaseOrderItem::DrawItem() {
    Clear();
    // Active wins over the rest. An order that is both cooling and locked is drawn as locked, and
    // so is one in none of the states.
    if (model->isActiveState()) DrawActiveState();
    else if (model->isCooldownState() && !model->isLockState()) DrawCooldownState();
    else DrawLockState();
}

void BaseOrderItem::Clear() {
    // Comes first, so ticks and clicks heard for the previous state can't reach a card that is
    // being redrawn, and no handler is connected twice.
    StopHearing();
    timeBehaviour = nullptr;
    timerTB->SetVisible(false);
    timerIcon->SetActive(false);
    lockTB->SetVisible(false);
    HideTick();
}

void BaseOrderItem::InitTimer() {
    // Needs an order with a timer, so it is called only for the cooldown state.
    timeBehaviour = model->timerBehavior();
    Hear(timeBehaviour->GetTimer()->tickSignal, &BaseOrderItem::OnTimerTick);
    timerTB->SetVisible(true);
    timerIcon->SetActive(true);
    // Draws the time at once instead of leaving the old text until the first tick.
    OnTimerTick();
}

void BaseOrderItem::OnTimerTick() {
    // Lets a derived card refresh what depends on the remaining time, such as the skip price.
    BeforeUpdateTick();
    timerTB->SetText(timeBehaviour->GetTimer()->GetTimeActiveFormat());
}

void BaseOrderItem::DrawLockState() {
    lockTB->SetText(Translate("ui_upgrade_required", {{"upgrade", std::to_string(model->orderLevel())}}));
    lockTB->SetVisible(true);
}

// A note

// Anybody whom the player may meet. Each place of a board has its own people, so that nobody stands there twice.
std::string FaceOf(const OrderModel& order) {
    static constexpr int places = 8;
    std::vector<std::string> faces;
    for (auto& [id, one] : Library::Instance().characters) {
        const std::string& type = one->type();
        auto* looks = one->GetDefaultAppearance();
        if (looks && !looks->iconFileUrl.empty() && type != CharacterType::TYPE_AVATAR &&
            type != CharacterType::TYPE_SATELLITE && type != CharacterType::TYPE_PET)
            faces.push_back(looks->iconFileUrl);
    }
    // Deals the faces out like cards, every eighth to the same place. With 20 faces, place 3 has
    // (20 - 3 + 7) / 8 = 3 of them: 3, 11 and 19. Customer 4 gives 4 % 3 = 1, so face 3 + 1 * 8 =
    // 11. A place beyond the last face gets 0 and an empty url. The same order keeps its face as
    // long as the list is the same.
    const int place = order.index() % places, ofThisPlace = (std::ssize(faces) - place + places - 1) / places;
    return ofThisPlace > 0 ? faces[place + order.customer() % ofThisPlace * places] : "";
}

void OrderItem::OnCreate() {
    BaseOrderItem::OnCreate();
    rewardsView->Init("wish-tiny-reward-item");
    cornersContainer->SetActive(false);
    // Not clickable until an active order has been drawn.
    _itemButton->SetInteractable(false);
}

// Connects the click; a card on which this overload isn't called stays without a handler.
void OrderItem::Init() { _itemButton->OnButtonClickSignal.Add(this, &OrderItem::OnButtonClick); }

void OrderItem::OnButtonClick() {
    onClick.Invoke(this);
    EnableCorners();
}

// What has been sent is pale until the answer.
void OrderItem::SetSelectedView() { SetAlpha(model && model->isWaiting() ? 0.5f : 1); }

void OrderItem::EnableCorners() {
    // A second click during the pulse must not start another one on the same corners.
    if (_pulseTween && _pulseTween->active()) return;
    cornersContainer->SetActive(true);
    auto pulse = New<Sequence>();
    pulse->Append(Animate::Scale(cornersContainer, 1.05f, 0.5f))
        ->Append(Animate::Scale(cornersContainer, 1, 0.5f))
        ->SetLoops(3);
    _pulseTween = pulse.get();
}
void OrderItem::ClearPulseAnimation() {
    // Emptied before Kill, so the handle never points to a killed tween.
    if (auto pulse = std::exchange(_pulseTween, nullptr)) pulse->Kill();
}
void OrderItem::DisableCorners() {
    ClearPulseAnimation();
    // A pulse stopped halfway leaves the corners enlarged, so the scale is put back.
    cornersContainer->SetScale(1);
    cornersContainer->SetActive(false);
}

void OrderItem::DrawBackground(Graphic* shown) {
    // Exactly the given one stays visible, whatever was shown before.
    for (Graphic* one :
         {backgroundUsual.get(), _backgroundCanBeCompleted.get(), backgroundLock.get(), backgroundCooldown.get()})
        one->node->SetActive(one == shown);
}

void OrderItem::DrawActiveState() {
    // An order already sent is not offered as ready again, even if its goods are there; the button
    // is disabled for the same reason.
    const bool waits = model->isWaiting(), ready = model->isReadyToComplete() && !waits;
    DrawBackground(ready ? _backgroundCanBeCompleted : backgroundUsual);
    if (imageLoader) {
        imageLoader->SetVisible(true);
        imageLoader->LoadImage(FaceOf(*model)).Forget();
    }
    rewardsView->SetVisible(true);
    rewardsView->SetData(model->rewards());
    rewardsView->DrawLoader();
    _completeNotification->SetActive(ready);
    _itemButton->SetInteractable(!waits);
    // Any change of amounts redraws the whole card, which also renews this subscription through
    // Clear.
    Hear(model->changeAmountSignal(), &OrderItem::DrawItem);
    shiny->Play();
    State = OrderItemState::Active;
}

void OrderItem::DrawCooldownState() {
    DrawBackground(backgroundCooldown);
    InitTimer();
    _skipButton->SetVisible(true);
    // Connected with each drawing of this state and dropped by Clear, unlike the item button,
    // which is connected once in Init.
    Hear(_skipButton->OnButtonClickSignal, &OrderItem::OnSkipClick);
    _itemButton->SetInteractable(false);
    DisableCorners();
    shiny->Stop();
    State = OrderItemState::Cooldown;
}

void OrderItem::BeforeUpdateTick() {
    _skipButton->labelRepeatableText = Translate("ui_button_skip");
    // Asked at every tick, so the price on the button follows the timer.
    _skipButton->SetPrice(model->timerBehavior()->GetSkipPrice());
}

void OrderItem::DrawLockState() {
    DrawBackground(backgroundLock);
    BaseOrderItem::DrawLockState();
    lockIcon->SetActive(true);
    _itemButton->SetInteractable(false);
    DisableCorners();
    shiny->Stop();
    State = OrderItemState::Locked;
}

void OrderItem::Clear() {
    BaseOrderItem::Clear();
    // Resets the paleness too, according to whether the model is waiting now.
    SetSelectedView();
    _completeNotification->SetActive(false);
    _skipButton->SetVisible(false);
    lockIcon->SetActive(false);
    if (imageLoader) imageLoader->SetVisible(false);
    rewardsView->Clear();
    rewardsView->SetVisible(false);
}

void OrderItem::AfterRemovedFromStage() {
    // The pulse is stopped before the base class takes the card down, so no tween goes on with its
    // corners.
    DisableCorners();
    BaseOrderItem::AfterRemovedFromStage();
}

void PhaseOrderItem::OnCreate() {
    OrderItem::OnCreate();
    giveButton->Init();
    giveButton->SetLabel(Translate("send_out_alias"));
    giveButton->OnButtonClickSignal.Add(this, &PhaseOrderItem::OnGiveClick);
    cancelButton->OnButtonClickSignal.Add(this, &PhaseOrderItem::OnCancelClick);
}

void PhaseOrderItem::DrawActiveState() {
    // The common card comes first; the costs and both buttons are added to it.
    OrderItem::DrawActiveState();
    giveButton->SetVisible(true);
    giveButton->DrawCosts(model->costs());
    cancelButton->SetVisible(true);
}

void PhaseOrderItem::Clear() {
    OrderItem::Clear();
    giveButton->SetVisible(false);
    cancelButton->SetVisible(false);
}

// Passes the middle of the button in world coordinates as the point of the delivery.
void PhaseOrderItem::OnGiveClick() { model->HandleComplete(giveButton->node->worldRect().center()); }

// Small views

void EmptyOrderItem::SetSize(float width, float height, int patternCount) {
    // The overload with two arguments, inherited from UIComponent, sets the size itself.
    SetSize(width, height);
    decoration->SetPatternsCount(patternCount);
}

void OrderBoardItemReward::SetDescriptionText(const std::string& text) {
    // An empty text changes nothing: the former text and width remain.
    if (!description || text.empty()) return;
    CostItemBase::SetDescriptionText("x" + text);
    // Measured after the text is set. A text 30 wide beside a picture of at most 40 gives 30 + 40
    // + 5 = 75; without a picture it is 35.
    SetWidth(description->preferredWidth() + (imageLoader ? imageLoader->maxWidth() : 0) + 5);
}

// Without a cost the picture and title are empty, but the description still shows.
std::string CoinRewardView::GetIconUrl() const { return cost ? cost->iconURL() : ""; }
std::string CoinRewardView::GetTitle() const { return cost ? std::to_string(cost->delta()) : ""; }
std::string CoinRewardView::GetDescription() const { return Translate("ui_btn_daily_bonus") + ":"; }

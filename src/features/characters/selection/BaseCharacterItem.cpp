/*
 * Common base of the cards that stand for a character in a selection list. Init ties a card to a
 * character and listens to its signals, after Clear has cut the ties to the former one. Redraw
 * works out the state view, the hint text and the enabled look, and OnLateFrame calls it when
 * something has changed since the last drawing. A click locks the card and reports the character
 * by signal; the card then stays locked until Unlock or the next Init.
 */
#include "features/characters/selection/BaseCharacterItem.h"
#include <stdexcept>
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/characters/selection/CharacterStateViews.h"
#include "foundation/AnimationUtil.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/SettlerBehavior.h"

PARTS(BaseCharacterItem, BaseRenderableItem, imageLoader, stateLayer, OPTIONAL, notificationView)

BaseCharacterItem::BaseCharacterItem() = default;
BaseCharacterItem::~BaseCharacterItem() = default;

void BaseCharacterItem::Init(IRenderableItem* data) {
    // Thrown before anything is touched, so a failed call leaves the card with its former
    // character.
    if (!data) throw std::invalid_argument("BaseCharacterItem. Data must be not null");
    // Cards can be initialised again: without this the signals of the former character would still
    // reach this card.
    Clear();
    // A reference cast, so data that isn't a character throws std::bad_cast.
    _character = &dynamic_cast<CharacterModel&>(*data);
    _isLocked = false;
    node->name = _character->GetName();
    BaseRenderableItem::Init(data);
    InitIcon();
    ChangeNotificationVisibility(false);
    Hear(_character->settleCompleteSignal, &BaseCharacterItem::OnCharacterChange);
    Hear(_character->settleBehavior->evictSignal, &BaseCharacterItem::OnEvict);
    Hear(_character->workTargetAddedSignal, &BaseCharacterItem::OnWorkTargetAdded);
    Hear(_character->workCompleteSignal, &BaseCharacterItem::OnWorkComplete);
}

void BaseCharacterItem::Clear() {
    StopHearing();
    StopAttractAttention();
    DropHint();
}

std::string BaseCharacterItem::GetIconUrl() const { return _character->portraitIconUrl(); }
bool BaseCharacterItem::HasEqualData(const Object* data) const { return _character == data; }
bool BaseCharacterItem::CanSelect() const { return _character->IsActiveStatus(); }

// Drawing

void BaseCharacterItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    Redraw();
}

void BaseCharacterItem::Redraw() {
    if (!_character) return;
    changed = false;
    // Remembers the answer that this drawing is based on; OnLateFrame compares it with the current
    // one.
    wasSelectable = CanSelect();
    DrawCharacterStateView();
    DrawEnabledState();
}

void BaseCharacterItem::DrawCharacterStateView() {
    const State state = GetState();
    CharacterStateView::Draw(state.view, stateLayer);
    // Cleared first, so a character that has become active doesn't keep the hint of its inactive
    // time.
    hintText.clear();
    if (!state.hintAlias.empty())
        hintText = Translate(state.hintAlias, {{"building_name", _character->GetWorkTargetName()}});
}

void BaseCharacterItem::ChangeNotificationVisibility(bool visible) {
    // The flag becomes a number, 1 or 0. The view is an optional part, hence the check.
    if (notificationView) notificationView->SetNotificationNumber(visible);
}

void BaseCharacterItem::OnLateFrame() {
    // Waiting for the end of the frame turns several changes into one drawing. CanSelect is asked
    // each time, so a change of status is noticed even if no signal announced it.
    if (_character && (changed || wasSelectable != CanSelect())) Redraw();
}

BaseCharacterItem::State BaseCharacterItem::GetState() const {
    if (!_character->IsInactiveStatus()) return {};
    return {"InactiveCharacterStatusView", "ui_hint_character_cant_work_inactive"};
}

void BaseCharacterItem::DrawEnabledState() {
    imageLoader->SetAlpha(isLocked() ? 0.5f : 1);
    // The background need not be a plate; other kinds are left as they are.
    if (auto* card = As<PlateView>(background)) card->SetState(isLocked() ? PlateState::Locked : PlateState::Rest);
}

Tween* BaseCharacterItem::Animate(float delay, int) {
    const auto flash = [this](float share) {
        // Rises from 0 to 1 at half time and falls back: shares 0, 0.5 and 1 give 0, 1 and 0. At
        // the peak green is 0.75 and blue 0.2, a warm yellow, and the end is white again. Alpha is
        // passed through, so a locked card stays half transparent.
        const float factor = 1 - std::abs(2 * share - 1);
        imageLoader->SetColor({1, 1 - 0.25f * factor, 1 - 0.8f * factor, imageLoader->alpha()});
    };
    return Tween::Run(0.25f, {}, flash)->SetEase(Ease::Linear)->SetDelay(delay)->SetTarget(this);
}

void BaseCharacterItem::AttractAttention() {
    // Ends a running shake first, so that two never move the same node at once.
    StopAttractAttention();
    attentionTweenSequence = AnimationUtil::AnimationShake(node);
}

void BaseCharacterItem::StopAttractAttention() {
    // The member is emptied before Kill, so a second call finds nothing to stop.
    if (auto shake = std::exchange(attentionTweenSequence, nullptr)) shake->Kill(true);
}

// Choosing

void BaseCharacterItem::Lock() {
    _isLocked = true;
    DrawEnabledState();
}

void BaseCharacterItem::Unlock() {
    _isLocked = false;
    DrawEnabledState();
}

void BaseCharacterItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    if (isLocked()) OnUnselectableStateClicked();
    else OnActionButtonClick();
}

void BaseCharacterItem::OnActionButtonClick() {
    // While the character is being processed a click is ignored, and the card isn't locked either.
    if (_character->isProcessing()) return;
    // Locked before the signal: a second click then goes to OnUnselectableStateClicked, and a
    // listener that calls Unlock isn't overruled afterwards.
    Lock();
    actionButtonSignal.Invoke(_character, this);
}

void BaseCharacterItem::OnResettleConfirm() {
    Lock();
    resettleSignal.Invoke(_character, this);
}

// The hint

void BaseCharacterItem::InitHint() { hintBase->Init(_character->GetName(), hintText, -20, 0); }

void BaseCharacterItem::DropHint() {
    // The member is emptied first, so a close handler that leads back here returns at once.
    const auto old = std::exchange(hint, nullptr);
    if (!old) return;
    // A hint that now hangs under another node has to announce its closing before it is destroyed;
    // one still under this card is just destroyed.
    if (old->node->parent() != node) old->DispatchCloseSignal(true);
    old->node->Destroy();
}

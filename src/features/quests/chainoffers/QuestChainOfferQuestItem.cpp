/*
 * Draws one quest of a chain offer as a card in a scroller. Init binds the card to a quest item
 * and subscribes to it, DrawItem reads the whole look from that item again at each change, and
 * Clear drops subscriptions and animations so that the card can be bound to another quest.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "features/quests/chainoffers/QuestChainOfferModel.h"
#include "foundation/AnimationUtil.h"
#include "ui/buttons/ButtonAttention.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/images/Effects.h"

namespace {
// The card of one quest of a chain: what it asks, and what it pays.
class QuestChainOfferQuestItem : public DrawableCellView<QuestChainOfferQuestItemModel> {
public:
    void OnCreate() override {
        DrawableCellView::OnCreate();
        // Connected once at creation, since a connection in Init would add a handler at each
        // reuse. The lambdas read the model at the click and so serve whichever quest is bound
        // then.
        _helperButton->OnButtonClickSignal.Add(this, [this] { model->Help(); });
        _claimRewardButton->OnButtonClickSignal.Add(this, [this] { model->GetReward(); });
    }
    using DrawableCellView::Init;
    void Init(QuestChainOfferQuestItemModel* quest) override {
        // Comes before the new model is set, so that signals and tweens of the quest before cannot
        // touch the card any more.
        Clear();
        model = quest;
        Hear(model->OnQuestStateChangeSignal, &QuestChainOfferQuestItem::OnQuestStateChange);
        Hear(model->OnNewQuestNotificationChangeSignal, &QuestChainOfferQuestItem::DrawNotification);
        Hear(model->AttractAttentionSignal, &QuestChainOfferQuestItem::AttractAttention);
        Hear(model->PlayShineAnimationSignal, &QuestChainOfferQuestItem::PlayShineAnimation);
    }
    void DrawItem() override {
        DrawableCellView::DrawItem();
        const bool available = model->IsRewardAvailable(), taken = model->IsRewardTaken();
        node->Need<PlateView>()->SetState(available || taken ? PlateState::Done : PlateState::Rest);
        node->Need<PlateView>()->SetAlpha(taken ? 0.5f : 1);
        _checkmark->SetActive(taken);
        _claimRewardButton->SetVisible(available);
        // Until the offer is paid both buttons are labelled as buy buttons, which fits the model:
        // GetReward and Help then open the purchase window.
        _claimRewardButton->SetPlate(model->IsPayed() ? Plate::MainButton : Plate::QuietButton);
        _claimRewardButton->SetLabelText(Translate(model->IsPayed() ? "ui_btn_claim" : "ui_button_buy"));
        // Excludes a reward that is ready or taken, so the help and claim buttons are not shown
        // together.
        const bool helps = !available && !taken && model->CanHelp();
        _helperButton->SetVisible(helps);
        _helperButton->SetPlate(model->IsPayed() ? Plate::PlainButton : Plate::QuietButton);
        _helperButton->SetLabelText(Translate(model->IsPayed() ? "ui_button_resource_help" : "ui_button_buy"));
        title->SetVisible(helps || available || taken);
        // Exactly one of the two titles is visible. SetTitleText gives both the same text, so
        // switching needs no new text.
        _titleExtended->SetVisible(!title->visible());
        DrawNotification();
    }
    void AfterRemovedFromStage() override { Clear(); }
    void Clear() override {
        StopHearing();
        if (!model) return;
        Tween::KillAll(this);
        if (auto shake = std::exchange(_animationShake, nullptr)) shake->Kill();
        // A shake that is stopped midway can leave the node tilted, so the rotation is put back by
        // hand.
        node->SetRotation(0);
        if (auto* shine = node->Get<UIShiny>()) {
            // The shine is a tween target of its own, which KillAll(this) does not reach. Its
            // factor returns to 0 so that a reused card does not start with a gleam that stands
            // still.
            Tween::KillAll(shine);
            shine->SetEffectFactor(0);
        }
    }

    void SetTitleText(const std::string& text) override {
        DrawableCellView::SetTitleText(text);
        _titleExtended->SetText(text);
    }

    Ref<TextField> _titleExtended;  // while nothing stands below it
    Ref<SceneObject> _checkmark;
    Ref<ButtonSimpleWithLabel> _helperButton, _claimRewardButton;
    Ref<NotificationCircle> _notificationCircle;

protected:
    std::string GetTitle() const override { return model->Title(); }
    std::string GetDescription() const override {
        // A reward of 50 reads "x50"; a quest without a reward has no description.
        return model->Reward ? "x" + std::to_string(model->Reward->delta()) : "";
    }
    std::string GetIconUrl() const override { return model->Reward ? model->Reward->iconURL() : ""; }

private:
    void OnQuestStateChange() { DrawItem(); }

    // A new quest counts as seen after half a second in view.
    void DrawNotification() {
        _notificationCircle->SetNotificationNumber(model->IsNew() ? 1 : 0);
        // A redraw starts the half second again instead of adding a second call. SetTarget(this)
        // is what lets KillAll find the pending call, here and in Clear, so a card that leaves the
        // stage earlier does not mark its quest as seen.
        Tween::KillAll(this);
        if (model->IsNew()) Tween::DelayedCall([this] { model->OnDisplayQuest(); }, 0.5f)->SetTarget(this);
    }
    void AttractAttention() {
        // A shake that still runs is left to finish, so quick repeated calls do not pile up.
        if (!_animationShake || !_animationShake->active()) _animationShake = AnimationUtil::AnimationShake(node);
    }
    void PlayShineAnimation() { ButtonAttention::Shine(node, 1); }

    Ref<Tween> _animationShake;
    VIEW(QuestChainOfferQuestItem)
};
PARTS(QuestChainOfferQuestItem, DrawableCellView, title, _titleExtended, description, icon, _checkmark, _helperButton,
      _claimRewardButton, _notificationCircle)
TEMPLATE(QuestChainOfferQuestItem, "Prefabs/Items/QuestChainOfferCardItem")
}  // namespace

/*
 * Draws the cards of the quest book's carousel, each from a page that holds an entry. Bind passes
 * the entry to Init, and DrawItem fills the card; an entry's card starts veiled. When the carousel
 * comes to rest, its loader lifts the veil from the middle card, then has the conditions drawn and
 * the review button pulse. A quest's card also listens to its quest while on stage and redraws
 * what depends on its state. IsCardBlocked is shared by these steps, so it has to be set before
 * they run.
 */
#include "features/quests/book/QuestBookCards.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/quests/QuestModel.h"
#include "features/quests/book/QuestConditionItems.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "world/locations/UserLocationModel.h"

PARTS(QuestBookWindowItemBase, CarouselDrawableItem, notificationCircle, completedCircle, OPTIONAL, reviewDialogButton)
PARTS(QuestBookWindowRewardPanel, UIComponent, _rewardContainer)

EnhancedScrollerCellView* QuestBookPage::GetItemPrefab(const std::string& itemType) {
    const std::string path = entity->GetItemPrefab(itemType);
    auto* card = PrefabUtil::GetPrefab<EnhancedScrollerCellView>(path);
    if (card) card->cellIdentifier = path;  // cards of one kind replace each other
    return card;
}

// What all cards have

void QuestBookWindowItemBase::Bind(Object* page) { Init(dynamic_cast<QuestBookPage&>(*page).entity); }
// The entry is stored before the review button is drawn, because the button's visibility is read
// from it.
void QuestBookWindowItemBase::Init(IQuestBookEntity* entity) {
    _questBookEntity = entity;
    DrawReviewDialogButton();
}

void QuestBookWindowItemBase::OnCreate() {
    CarouselDrawableItem::OnCreate();
    if (reviewDialogButton) reviewDialogButton->SetSymbol("💬");
}

void QuestBookWindowItemBase::DrawItem() {
    SetTitleText(_questBookEntity->name());
    BlockInScroll(true);
    UpdateNotificationStatus();
    UpdateCompletedIconStatus();
}

// The flag and the veil change together here, but the conditions learn of it only at the next
// DrawConditions, so a caller has to draw them afterwards.
void QuestBookWindowItemBase::BlockInScroll(bool isBlocked) {
    IsCardBlocked = isBlocked;
    blackoutPanelButton->SetVisible(isBlocked);
}

void QuestBookWindowItemBase::UpdateNotificationStatus() {
    if (!_questBookEntity->isNew()) return DisableNotification(0);
    // A reused card may still be shrinking its circle for an earlier entry. Without the stop and
    // the reset of the scale, the new entry's circle would stay small or be hidden.
    Tween::KillAll(notificationCircle);
    notificationCircle->node->SetScale({1, 1});
    notificationCircle->Show();
}
void QuestBookWindowItemBase::DisableNotification(float seconds) {
    // Zero or less hides the circle at once; otherwise it shrinks first and is hidden at the end.
    // The tween has the circle as its target, so stopping it leaves the card's own pulse running.
    Tween::KillAll(notificationCircle);
    if (seconds <= 0) return notificationCircle->Hide();
    Animate::Scale(notificationCircle->node, 0, seconds)
        ->SetEase(Ease::InOutBack)
        ->SetTarget(notificationCircle)
        ->OnComplete([this] { notificationCircle->Hide(); });
}
void QuestBookWindowItemBase::UpdateCompletedIconStatus() { SetActiveCompletedIcon(_questBookEntity->isCompleted()); }

void QuestBookWindowItemBase::SetActiveCompletedIcon(bool active) {
    if (!active) return completedCircle->Hide();
    completedCircle->Show();
    completedCircle->SetNotificationImage(AssetsBase::GetSupportedNotificationIcons().IconCheckmarkCircle);
}

void QuestBookWindowItemBase::SetDone(bool value) {
    if (auto* card = node->Get<PlateView>()) card->SetState(value ? PlateState::Done : PlateState::Rest);
}

void QuestBookWindowItemBase::DrawReviewDialogButton() {
    if (reviewDialogButton) reviewDialogButton->SetVisible(_questBookEntity->hasDialogsToReview());
}

// On the card in the middle it calls for attention, every few seconds.
void QuestBookWindowItemBase::CharacterDialogButtonAnimationHandler() {
    if (!reviewDialogButton) return;
    // Each call starts from rest, so calling this for a card that has just been veiled ends its
    // pulse and brings the button back to full size.
    Tween::KillAll(this);
    reviewDialogButton->node->SetScale({1, 1});
    if (IsCardBlocked || !reviewDialogButton->visible()) return;
    // One round takes 0.2 seconds up, 0.2 down and 5 of rest, so the button pulses about every 5.4
    // seconds until the card's tweens are killed.
    New<Sequence>()
        ->Append(Animate::Scale(reviewDialogButton->node, 1.3f, 0.2f))
        ->Append(Animate::Scale(reviewDialogButton->node, 1, 0.2f))
        ->AppendPause(5)
        ->SetLoops(-1)
        ->SetTarget(this);
}

void QuestBookWindowItemBase::AfterAddedToStage() {
    CarouselDrawableItem::AfterAddedToStage();
    if (reviewDialogButton)
        Hear(reviewDialogButton->OnButtonClickSignal, &QuestBookWindowItemBase::OnReviewDialogButtonClick);
}
void QuestBookWindowItemBase::AfterRemovedFromStage() {
    CarouselDrawableItem::AfterRemovedFromStage();
    // The pulse loops without end, so it has to be stopped when the card leaves.
    Tween::KillAll(this);
}

void QuestBookWindowRewardPanel::DrawConditions(const std::vector<Ref<CostModel>>& rewards) {
    // Made at the first drawing and kept, so later drawings go through the same loader.
    if (!_loader) _loader = New<RenderableItemLoader<>>("resource-reward-small-with-x", _rewardContainer);
    _loader->DrawLoader(rewards);
    SetVisible(!rewards.empty());
}
void QuestBookWindowRewardPanel::SetState(bool canTakeReward) {
    _rewardContainer->node->Get<Row>()->spacing.x = canTakeReward ? 20 : 50;
}

namespace {
// A quest: who wants what, and what it brings.
class QuestBookWindowItem : public QuestBookWindowItemBase, public IPointerClick {
public:
    // An archived or expired quest counts as well, even if it was not completed.
    bool CanTakeReward() const { return quest->isArchived() || quest->isCompleted() || quest->isExpired(); }

    using QuestBookWindowItemBase::Init;
    // A card can be given another quest later: the quest is replaced, while the loader of its
    // conditions is made once and kept.
    void Init(IQuestBookEntity* entity) override {
        Clear();
        quest = As<QuestModel>(entity);
        QuestBookWindowItemBase::Init(entity);
        if (!conditionsLoader)
            conditionsLoader = New<QuestConditionItemLoader>("quest-book-condition-item", conditionContainer);
        getRewardButton->SetLabelText(Translate("ui_button_get_reward"));
    }
    // The base goes first because it veils the card, and the conditions drawn at the end take over
    // that state. Ending with OnQuestStateChange sends the first drawing and later changes through
    // the same steps.
    void DrawItem() override {
        QuestBookWindowItemBase::DrawItem();
        SetDescriptionText(quest->description());
        SetIconUrl(quest->IsCharacterQuest() ? quest->CharacterIconUrl() : quest->iconUrl());
        rewardPanel->DrawConditions(quest->GetRewardModels());
        DrawTemporaryState();
        OnQuestStateChange();
    }
    // The coloured picture and the plate exclude each other. The picture shows only for an
    // uncompleted quest whose colour is not Base; a completed one gets the plate in its done
    // state, whatever its colour.
    void DrawBackground() override {
        const auto color = static_cast<CardsSprites::CardColors>(quest->QuestColorId());
        SetDone(quest->isCompleted());
        coloredCard->SetSprite(AssetsBase::GetCardsSprites().GetCardSpriteById(color));
        const bool isColored = !quest->isCompleted() && color != CardsSprites::CardColors::Base;
        coloredCard->node->SetActive(isColored);
        node->Get<PlateView>()->SetEnabled(!isColored);  // it would look out all round
    }
    void DrawConditions() override {
        // The flag has to reach the conditions before the loader draws them.
        for (auto& condition : quest->GetConditions()) condition->IsCardBlocked = IsCardBlocked;
        conditionsLoader->DrawLoader(quest->GetConditions());
    }
    void OnCenteringInQuestBook() override { quest->OnDisplayQuest(); }
    void OnPointerClick(PointerEvent&) override {
        // On the middle card a tap outside the button takes the reward too; on a veiled card it
        // does nothing.
        if (!IsCardBlocked && CanTakeReward()) TakeReward();
    }

    void AfterAddedToStage() override {
        QuestBookWindowItemBase::AfterAddedToStage();
        getRewardButton->OnButtonClickSignal.Add(this, &QuestBookWindowItem::TakeReward);
        Hear(quest->changeStateSignal, &QuestBookWindowItem::OnQuestStateChange);
        // The quest may have changed while the card was off stage and not listening, so its state
        // is drawn again.
        OnQuestStateChange();
    }
    void AfterRemovedFromStage() override {
        QuestBookWindowItemBase::AfterRemovedFromStage();
        // This listener was added directly in AfterAddedToStage and is taken off here, along with
        // any other on the button, so that returns to the stage do not pile them up.
        getRewardButton->OnButtonClickSignal.RemoveAll();
        Clear();
    }

    Ref<Picture> coloredCard;
    Ref<LifetimeTimerView> lifetimeTimerView;
    Ref<ButtonSimpleWithLabel> getRewardButton;
    Ref<ItemContainer> conditionContainer;
    Ref<QuestBookWindowRewardPanel> rewardPanel;

private:
    void OnQuestStateChange() {
        getRewardButton->SetVisible(CanTakeReward());
        rewardPanel->SetState(CanTakeReward());
        DrawBackground();
        UpdateCompletedIconStatus();
        DrawConditions();
    }
    void DrawTemporaryState() {
        // A limited lifetime wins over the temporary model's timer. If neither applies, the timer
        // is null and its view is hidden.
        BaseTimer* timer = quest->isLifetimeLimited()     ? quest->GetLifeTimer()
                           : quest->isTimerViewRequired() ? quest->temporaryModel()->timer()
                                                          : nullptr;
        lifetimeTimerView->SetVisible(timer);
        if (timer) lifetimeTimerView->Init(timer);
    }
    void TakeReward() {
        // The button and a tap on the card both end here, and a click is ignored while the quest
        // is still processing.
        if (!quest->isProcessing()) quest->HandlePanelItemClick();
    }

    Ref<QuestModel> quest;
    Ref<QuestConditionItemLoader> conditionsLoader;
    VIEW(QuestBookWindowItem)
};
PARTS(QuestBookWindowItem, QuestBookWindowItemBase, coloredCard, getRewardButton, conditionContainer, rewardPanel,
      lifetimeTimerView)
TEMPLATE(QuestBookWindowItem, "Prefabs/Windows/QuestWindow/QuestBookWindowItem")

// The only card of an empty book.
class ZeroQuestPlaceholderItem : public QuestBookWindowItemBase {
public:
    using QuestBookWindowItemBase::Init;
    // No entry is kept, so DrawItem must not call the base version, which reads the entry's name
    // and state.
    void Init(IQuestBookEntity*) override {}
    void DrawItem() override {
        BlockInScroll(false);
        notificationCircle->Hide();
        completedCircle->Hide();
        SetTitleText(Translate("quest_book"));
        _NoQuestsText->SetText(Translate("no_quests_text"));
    }
    // The circle is hidden from the start, so there is nothing to shrink when the card reaches the
    // middle.
    void DisableNotification(float) override {}
    void CharacterDialogButtonAnimationHandler() override {}

    Ref<TextField> _NoQuestsText;

private:
    VIEW(ZeroQuestPlaceholderItem)
};
PARTS(ZeroQuestPlaceholderItem, QuestBookWindowItemBase, _NoQuestsText)
TEMPLATE(ZeroQuestPlaceholderItem, "Prefabs/Windows/QuestWindow/ZeroQuestPlaceholderItem")
}  // namespace

/*
 * Draws an achievement as a progress bar, a row of step pictures and the card of one chosen step.
 * The detail item's Init has to come before DrawItem, as it keeps the model and tells the bar how
 * many steps there are. After that a change of the achievement's state or a press on a picture
 * ends in DrawActiveQuest, which marks the picture and redraws the card. The card's buttons act on
 * the quest itself and redraw nothing; the view follows through the models' signals.
 */
#include "app/Translator.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/graphics/Theme.h"
#include "features/achievements/AchievementModel.h"
#include "features/hud/InterfaceHints.h"
#include "features/quests/QuestConditionModel.h"
#include "features/resources/CostModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/BaseRenderableItem.h"
#include "ui/Buttons.h"
#include "ui/ItemLoaders.h"
#include "ui/ProgressBars.h"
#include "ui/UIEffect.h"

namespace {
// Locked is what remains when a quest is in none of the three other states.
bool IsLocked(const QuestModel& quest) { return !quest.isActive() && !quest.isCompleted() && !quest.isArchived(); }

// A segment for each step. The one at hand fills by the share of its conditions that are met.
class EventAchievementProgressView : public UIComponent {
public:
    // Puts a line between neighbouring steps and none at the ends: 4 steps give lines at 0.25, 0.5
    // and 0.75. The copies are added to those already there, so this is meant to run once for a
    // bar. It also sets the divisor that DrawView uses.
    void DrawDelimiters(size_t stepCount) {
        steps = static_cast<float>(stepCount);
        for (size_t i = 1; i < stepCount; ++i) {
            SceneObject* line = Templates::Copy(delimiter.get(), node);
            const float at = static_cast<float>(i) / steps;
            line->SetAnchors({at, 0}, {at, 1});
            line->SetActive(true);
        }
    }
    // With 4 steps, 1 of them archived and 1 of 2 conditions met in the next, the bar stands at (1
    // + 0.5) / 4 = 0.375. An archived quest adds no part of its own, as archivedCount already
    // covers it, and a quest without conditions adds none either, which avoids a division by zero.
    void DrawView(int archivedCount, const QuestModel& quest) {
        const float part = quest.isArchived() || !quest.GetConditionsCount()
            ? 0 : static_cast<float>(quest.GetCompletedConditionsCount()) / static_cast<float>(quest.GetConditionsCount());
        // Set anew on each call: the fill is animated while a step is partly done and jumps when
        // the bar stands at a whole number of steps.
        fill->animatedFill = part > 0;
        fill->animationDuration = 0.4f;
        fill->SetProgress((static_cast<float>(archivedCount) + part) / steps);
    }

private:
    Ref<ProgressBarFill> fill;
    Ref<SceneObject> delimiter;
    // Starts at 1 so that DrawView can divide by it even before DrawDelimiters has run.
    float steps = 1;
    VIEW(EventAchievementProgressView)
};
PARTS(EventAchievementProgressView, UIComponent, fill, delimiter)

// A step's picture; it gets its colours when the step is done.
class EventAchievementQuestSilhouetteItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void OnCreate() override {
        BecomeChip();
        BaseRenderableItem::OnCreate();
    }
    void Init(IRenderableItem* renderedModel) override {
        // The base takes the model first, because quest() reads it back from baseModel.
        BaseRenderableItem::Init(renderedModel);
        quest()->changeStateSignal.Add(this, &EventAchievementQuestSilhouetteItem::DrawItem);
    }
    // Runs again on each change of the quest's state, which is how a grey picture gains its
    // colours as soon as the quest is archived.
    void DrawItem() override {
        SetIconUrl(quest()->iconUrl());
        imageLoader->node->Need<UIEffect>()->SetGreyscale(!quest()->isArchived());
    }
    AchievementQuestModel* quest() const { return As<AchievementQuestModel>(baseModel); }

protected:
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        onClick.Invoke(this);
    }
    VIEW(EventAchievementQuestSilhouetteItem)
};
PARTS(EventAchievementQuestSilhouetteItem, BaseRenderableItem)
TEMPLATE(EventAchievementQuestSilhouetteItem, "Prefabs/Items/Achievements/EventAchievementQuestSilhouetteItem")

class QuestSilhouetteLoader : public SimpleItemLoader {
public:
    // Compares the models by identity, so at most the items of this very quest become active. A
    // quest that is not in the row leaves every item inactive.
    void SelectActiveQuest(const AchievementQuestModel* quest) {
        for (auto& item : items()) item->SetActive(As<AchievementQuestModel>(item->baseModel) == quest);
    }
    Signal<AchievementQuestModel*> clickSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override { item->onClick.Add(this, &QuestSilhouetteLoader::DispatchClickSignal); }

private:
    // Turns a press on an item into its quest, so that listeners of clickSignal need to know
    // nothing of the items.
    void DispatchClickSignal(BaseRenderableItem* item) { clickSignal.Invoke(As<AchievementQuestModel>(item->baseModel)); }
    VIEW(QuestSilhouetteLoader)
};
PARTS(QuestSilhouetteLoader, SimpleItemLoader)

// The card of one step. Once its event or episode is over, a step can only be bought.
class EventAchievementQuestItem : public UIComponent {
public:
    void OnCreate() override {
        UIComponent::OnCreate();
        claimRewardButton->SetLabelText(Translate("ui_btn_claim"));
        // The handlers read the quest field when pressed, not when added. One subscription
        // therefore serves whichever step the card shows at that moment, provided DrawState has
        // run before the first press.
        claimRewardButton->OnButtonClickSignal.Add(this, [this] { quest->GetAchievementReward(); });
        skipButton->labelRepeatableText = Translate("ui_btn_skip");
        skipButton->OnButtonClickSignal.Add(this, [this] { quest->Skip(); });
    }
    void DrawState(AchievementQuestModel* value, const AchievementModel& achievement) {
        // Stored first, since GetConditionsText and UpdateRewardsChest below read the field and
        // not the argument.
        quest = value;
        title->SetText(IsLocked(*quest) ? Translate("ui_locked_event_achievement_quest_title") : quest->name());
        description->SetText(GetConditionsText());
        tickIcon->SetActive(quest->isArchived());
        // A completed quest still has its reward waiting, while an archived one has had it. That
        // is why the button and the tick above ask for different states.
        claimRewardButton->SetVisible(quest->isCompleted());
        // Being active is needed in either case, so the offer to skip is gone once the quest is
        // completed and its reward can be claimed.
        skipButton->SetVisible(quest->isActive() && (achievement.IsEventExpired() || achievement.CanSkipEpisodeAchievement()));
        skipButton->SetPrice(quest->GetSkipPrice());
        UpdateRewardsChest();
    }

private:
    // An archived quest gets one fixed sentence. A locked one shows a padlock for each condition
    // and keeps the wording hidden. Otherwise each condition has a line with its description and
    // progress; the break is put before a line unless the text is still empty, so none is left at
    // either end.
    std::string GetConditionsText() const {
        if (quest->isArchived()) return Translate("ui_achievement_quest_complete_description");
        std::string text;
        for (auto& condition : quest->GetConditions()) {
            if (IsLocked(*quest)) text += "🔒 ";
            else text += (text.empty() ? "" : "\n") + condition->GetDescription() + " " + condition->GetProgressText();
        }
        return text;
    }

    // The chest stays on the card after the reward is received, but at half opacity and with a
    // different hint and title. The rewards are listed in both cases.
    void UpdateRewardsChest() {
        using HintType = ImageWithRewardHint::HintType;
        const bool received = quest->isArchived();
        rewardChestImage->Init(received ? HintType::RewardReceivedHint : HintType::RewardHint);
        rewardChestImage->SetHintTitle(Translate(received ? "ui_daily_bonus_completed_days" : "ui_achievement_quest_reward_title"));
        rewardChestImage->SetHintRewards(quest->GetRewardModels());
        rewardChestImage->image->SetImage(EmojiSprite("🎁"));
        rewardChestImage->SetAlpha(received ? 0.5f : 1.f);
    }

    Ref<TextField> title, description;
    Ref<ImageWithRewardHint> rewardChestImage;
    Ref<ButtonSimpleWithLabel> claimRewardButton;
    Ref<ButtonSimplePremium> skipButton;
    Ref<SceneObject> tickIcon;
    Ref<AchievementQuestModel> quest;
    VIEW(EventAchievementQuestItem)
};
PARTS(EventAchievementQuestItem, UIComponent, title, description, rewardChestImage, claimRewardButton, skipButton, tickIcon)

// An achievement of an event or an episode, one step at a time.
class EventAchievementDetailedItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // Only connects things and draws the bar's lines; the texts, pictures and card wait for
    // DrawItem.
    void Init(IRenderableItem* renderedModel) override {
        model = As<AchievementModel>(renderedModel);
        model->ChangeStateSignal.Add(this, &EventAchievementDetailedItem::UpdateState);
        questIconLoader->clickSignal.Add(this, &EventAchievementDetailedItem::DrawActiveQuest);
        progressView->DrawDelimiters(model->GetQuestModels().size());
    }
    void DrawItem() override {
        name->SetText(model->GetName());
        caption->SetText(Translate("ui_event_achievement_description"));
        eventImage->SetContextImage(model->GetTimeLimitedImageUrl());
        // The pictures must exist before UpdateState, which marks one of them as active.
        questIconLoader->Fill("event-achievement-silhouette-quest-item", model->GetQuestModels());
        UpdateState();
    }

private:
    // Before the player has joined, all its steps are locked: the first stands for them.
    void UpdateState() {
        // Any change of the achievement's state brings the card back to the actual quest, even if
        // the player had picked another step. The fallback takes the first quest, so the
        // achievement must have at least one.
        AchievementQuestModel* quest = model->GetActualQuestModel();
        if (!quest) quest = model->GetQuestModels().front();
        progressView->DrawView(model->GetArchivedQuestCount(), *quest);
        DrawActiveQuest(quest);
    }
    // Both ways of choosing a step, by state and by press, meet here, which keeps the marked
    // picture and the card on the same quest. The bar is left alone, as looking at another step
    // changes no progress.
    void DrawActiveQuest(AchievementQuestModel* quest) {
        questIconLoader->SelectActiveQuest(quest);
        activeQuest->DrawState(quest, *model);
    }

    Ref<ContextImagePreview> eventImage;
    Ref<TextField> name, caption;
    Ref<EventAchievementProgressView> progressView;
    Ref<QuestSilhouetteLoader> questIconLoader;
    Ref<EventAchievementQuestItem> activeQuest;
    Ref<AchievementModel> model;
    VIEW(EventAchievementDetailedItem)
};
PARTS(EventAchievementDetailedItem, BaseRenderableItem, eventImage, name, caption, progressView, questIconLoader, activeQuest)
}

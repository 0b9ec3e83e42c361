/*
 * Draws an achievement made of steps as a segmented bar, a strip of step pictures and a card for a
 * single step. The outer item takes the model, fills the strip and then, on every state change,
 * asks the model for its current step and hands it to the bar, the strip and the card. A click on
 * a picture travels through the strip's loader back to the outer item, which redraws strip and
 * card but leaves the bar alone. The card passes claims and skips straight to the step's model and
 * redraws nothing itself.
 */
#include "app/base/Translator.h"
#include "data/assets/UIAssets.h"
#include "engine/graphics/Theme.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/pastimes/achievements/AchievementModel.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/ProgressBarFill.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/SimpleItemLoader.h"

namespace {
// A segment for each step. The one at hand fills by the share of its conditions that are met.
class EventAchievementProgressView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const AchievementModel& achievement) {
        // Must be set before DrawDelimiters and DrawView, which both divide by it. It is a float
        // so that 1 / 4 gives 0.25 and not 0.
        steps = static_cast<float>(achievement.GetQuestModels().size());
        DrawDelimiters(achievement.GetQuestModels().size());
        // Runs on in the background: Init returns before the pictures have arrived.
        LoadPictures(achievement.progressBackgroundUrl(), achievement.progressFillUrl()).Forget();
    }
    void DrawView(int archivedCount, const QuestModel& quest) {
        const auto conditions = static_cast<float>(quest.GetConditionsCount());
        const auto met = static_cast<float>(quest.GetCompletedConditionsCount());
        // An archived step is already counted in archivedCount, so its share must be 0 or it would
        // count twice. A step without conditions also gets 0, which avoids dividing by zero.
        const float part = quest.isArchived() || conditions == 0 ? 0 : met / conditions;
        // A bar that stands exactly on a step's border is set without animation.
        progressFill->animatedFill = part > 0;
        progressFill->animationDuration = 0.4f;
        // With 4 steps, 2 archived and 1 of 2 conditions met in the next, part is 0.5 and the bar
        // stands at (2 + 0.5) / 4 = 0.625.
        progressFill->SetProgress((static_cast<float>(archivedCount) + part) / steps);
    }

private:
    void DrawDelimiters(size_t stepCount) {
        delimiter->SetSprite(UIAssets::GetFrame("ui_achievement_progress_delimiter"));
        // Lines stand only between segments, so counting starts at 1: 4 steps get 3 lines, at
        // 0.25, 0.5 and 0.75. A single step gets none.
        for (size_t i = 1; i < stepCount; ++i) {
            SceneObject* line = Templates::Copy(delimiter->node, node);
            const float at = static_cast<float>(i) / steps;
            // Both anchors share the same x, so the line keeps its fraction of the width at any
            // size of the bar, while y spans the full height.
            line->SetAnchors({at, 0}, {at, 1});
            line->SetActive(true);
        }
    }

    // Until they are here, and without them, it has the theme's look.
    Task<> LoadPictures(std::string backgroundUrl, std::string fillUrl) {
        // The two loads run one after the other: the background is asked for only once the fill
        // has come. An empty address skips its own picture and not the other.
        if (!fillUrl.empty()) progressFill->ShowPicture(co_await UIAssets::LoadImagePromise(fillUrl));
        if (backgroundUrl.empty()) co_return;
        const Ref<Texture> texture = co_await UIAssets::LoadImagePromise(backgroundUrl);
        // A failed load leaves the plate as it was.
        if (!texture) co_return;
        progressBackground->SetSprite(New<Sprite>(texture.get()));
        progressBackground->node->SetActive(true);
        // The theme's plate goes off last, when the picture is already showing, so the bar is
        // never left without a background.
        node->Get<PlateView>()->SetEnabled(false);
    }

    Ref<ProgressBarFill> progressFill;
    Ref<Picture> progressBackground, delimiter;
    float steps = 1;
    VIEW(EventAchievementProgressView)
};
PARTS(EventAchievementProgressView, UIComponent, progressBackground, progressFill, delimiter)

// A step's picture: only its shadow until the step is done.
class EventAchievementQuestSilhouetteItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void OnCreate() override {
        BecomeChip();
        BaseRenderableItem::OnCreate();
    }
    void Init(IRenderableItem* renderedModel) override {
        BaseRenderableItem::Init(renderedModel);
        InitIcon();
        // The item follows its own step, so its picture loses the shadow without the whole strip
        // being filled again.
        quest()->changeStateSignal.Add(this, &EventAchievementQuestSilhouetteItem::DrawItem);
    }
    void DrawItem() override {
        SetIconUrl(quest()->iconUrl());
        DrawStateView();
    }
    AchievementQuestModel* quest() const { return As<AchievementQuestModel>(baseModel); }

protected:
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        onClick.Invoke(this);
    }
    // The tint is set again when the picture arrives, from the state the step has at that moment,
    // which may differ from when loading began.
    void OnIconLoadComplete() override { DrawStateView(); }

private:
    // The test is isArchived, not the isCompleted that brings up the claim button. White leaves
    // the picture's own colours, and effectColor is black at 40 percent unless set otherwise.
    void DrawStateView() { imageLoader->SetColor(quest()->isArchived() ? Color{1, 1, 1, 1} : effectColor); }

    Color effectColor{0, 0, 0, 0.4f};
    VIEW(EventAchievementQuestSilhouetteItem)
};
PARTS(EventAchievementQuestSilhouetteItem, BaseRenderableItem, effectColor)
TEMPLATE(EventAchievementQuestSilhouetteItem, "Prefabs/Items/Achievements/EventAchievementQuestSilhouetteItem")

class QuestSilhouetteLoader : public SimpleItemLoader {
public:
    // Marks one item as active and all others as not. If the given step isn't in the strip, the
    // first item takes its place. With an empty strip the loop doesn't run, so front() is not
    // reached.
    void SelectActiveQuest(const AchievementQuestModel* quest) {
        auto isMeant = [=](auto& item) { return As<AchievementQuestModel>(item->baseModel) == quest; };
        const bool isListed = std::ranges::any_of(items(), isMeant);
        for (auto& item : items()) item->SetActive(isListed ? isMeant(item) : item == items().front());
    }
    Signal<AchievementQuestModel*> clickSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override {
        item->onClick.Add(this, &QuestSilhouetteLoader::DispatchClickSignal);
    }

private:
    // Turns a click on an item into a signal that carries the step's model, so listeners needn't
    // know about the items.
    void DispatchClickSignal(BaseRenderableItem* item) {
        clickSignal.Invoke(As<AchievementQuestModel>(item->baseModel));
    }
    VIEW(QuestSilhouetteLoader)
};
PARTS(QuestSilhouetteLoader, SimpleItemLoader)

// The card of one step. Once its event or episode is over, a step can only be bought.
class EventAchievementQuestItem : public UIComponent {
public:
    void OnCreate() override {
        UIComponent::OnCreate();
        claimRewardButton->SetLabelText(Translate("ui_btn_claim"));
        // The listener reads quest when pressed, not when added. Added once here, it therefore
        // serves whichever step DrawState set last, and DrawState must have run before the first
        // press.
        claimRewardButton->OnButtonClickSignal.Add(this, [this] { quest->GetAchievementReward(); });
        lockIcon->SetSprite(UIAssets::GetFrame("ui_icon_locked_event_condition"));
        skipButton->labelRepeatableText = Translate("ui_btn_skip");
        skipButton->OnButtonClickSignal.Add(this, [this] { quest->Skip(); });
    }
    // Redraws the whole card from the step's state, so it can be called again with the same step
    // or another one. Each part is shown or hidden explicitly, otherwise it would keep the look of
    // the step drawn before.
    void DrawState(AchievementQuestModel* value, const AchievementModel& achievement) {
        quest = value;
        title->SetText(quest->isLocked() ? Translate("ui_locked_event_achievement_quest_title") : quest->name());
        description->SetText(quest->isArchived() ? Translate("ui_achievement_quest_complete_description") : "");
        description->SetVisible(quest->isArchived());
        DrawConditions();
        tickIcon->SetVisible(quest->isArchived());
        claimRewardButton->SetVisible(quest->isCompleted());
        // Needs both an active step and an achievement whose time is over or whose episode allows
        // skipping. While the event still runs and no episode allows it, the button stays hidden.
        skipButton->SetVisible(quest->isActive() &&
                               (achievement.IsEventExpired() || achievement.CanSkipEpisodeAchievement()));
        skipButton->SetPrice(quest->GetSkipPrice());
        UpdateRewardsChest();
    }

private:
    // A locked step tells only how many it has.
    void DrawConditions() {
        const bool locked = quest->isLocked();
        conditionList->SetVisible(!locked);
        lockedConditionContainer->SetActive(locked);
        // The lock icons of the last draw go first, or they would pile up with each redraw.
        lockedConditionContainer->DestroyChildren();
        // An unlocked step lists its conditions and is done. Below this line the step is locked,
        // and one with 3 conditions gets 3 lock icons and no text about them.
        if (!locked) return conditionList->Fill("event-achievement-condition-item", quest->GetConditions());
        for (size_t i = 0; i < quest->GetConditions().size(); ++i) {
            Templates::Copy(lockIcon->node, lockedConditionContainer)->SetActive(true);
        }
    }

    void UpdateRewardsChest() {
        using HintType = ImageWithRewardHint::HintType;
        // The one flag picks the kind of hint, its title and the paleness of the chest, so the
        // three can't disagree. The rewards are listed in the hint either way.
        const bool received = quest->isArchived();
        rewardChestImage->Init(received ? HintType::RewardReceivedHint : HintType::RewardHint);
        rewardChestImage->SetHintTitle(
            Translate(received ? "ui_daily_bonus_completed_days" : "ui_achievement_quest_reward_title"));
        rewardChestImage->SetHintRewards(quest->GetRewardModels());
        rewardChestImage->image->SetImage(EmojiSprite("🎁"));
        rewardChestImage->SetAlpha(received ? 0.5f : 1.f);
    }

    Ref<TextField> title, description;
    Ref<SimpleItemLoader> conditionList;
    Ref<SceneObject> lockedConditionContainer;
    Ref<Picture> lockIcon;
    Ref<ImageWithRewardHint> rewardChestImage;
    Ref<ButtonSimpleWithLabel> claimRewardButton;
    Ref<ButtonSimplePremium> skipButton;
    Ref<TickIcon> tickIcon;
    Ref<AchievementQuestModel> quest;
    VIEW(EventAchievementQuestItem)
};
PARTS(EventAchievementQuestItem, UIComponent, title, description, conditionList, lockedConditionContainer, lockIcon,
      rewardChestImage, claimRewardButton, skipButton, tickIcon)

// The rewards of a step under a heading.
class EventConditionRewardView : public UIComponent {
public:
    void Init() override {
        UIComponent::Init();
        title->SetText(Translate("ui_achievement_quest_reward_title"));
    }
    // Can be called again with other rewards; the heading is set once, in Init.
    void DrawView(const std::vector<Ref<CostModel>>& rewards) { rewardList->Fill("resource-reward-with-x", rewards); }

    Ref<TextField> title;
    Ref<SimpleItemLoader> rewardList;
    VIEW(EventConditionRewardView)
};
PARTS(EventConditionRewardView, UIComponent, title, rewardList)

// An achievement of an event or an episode, one step at a time.
class EventAchievementDetailedItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        model = As<AchievementModel>(renderedModel);
        model->ChangeStateSignal.Add(this, &EventAchievementDetailedItem::UpdateState);
        questIconLoader->clickSignal.Add(this, &EventAchievementDetailedItem::DrawActiveQuest);
        // The bar has to know the number of steps before UpdateState draws on it.
        progressView->Init(*model);
        // The timer is needed only while the achievement is still marked as new.
        if (!model->IsNewNotificationNeeded()) return;
        constexpr int timeToSeeTheMark = 1000;
        Ticker::SetTimeout(
            [seen = Weak(model.get())] {
                // The timer holds only a weak reference, so it doesn't keep the model alive. If
                // the model is gone by then, nothing happens.
                if (seen) seen->SetIsNewNotificationNeeded(false);
            },
            timeToSeeTheMark);
    }
    void DrawItem() override {
        name->SetText(model->GetName());
        caption->SetText(Translate("ui_event_achievement_description"));
        eventImage->SetContextImage(model->GetTimeLimitedImageUrl());
        // The strip must be filled before UpdateState, which looks for the current step among its
        // items.
        questIconLoader->Fill("event-achievement-silhouette-quest-item", model->GetQuestModels());
        UpdateState();
    }

private:
    // Before the player has joined, all its steps are locked: the first stands for them.
    void UpdateState() {
        AchievementQuestModel* quest = model->GetActualQuestModel();
        // Relies on the achievement having at least one step, since front() has no meaning on an
        // empty list.
        if (!quest) quest = model->GetQuestModels().front();
        progressView->DrawView(model->GetArchivedQuestCount(), *quest);
        DrawActiveQuest(quest);
    }
    // State changes and clicks on a picture both end here, so strip and card show the same step.
    // The next state change puts the model's current step back in place of one chosen by a click.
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
PARTS(EventAchievementDetailedItem, BaseRenderableItem, eventImage, name, caption, progressView, questIconLoader,
      activeQuest)
}  // namespace

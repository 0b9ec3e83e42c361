/*
 * Shows an achievement as a list of steps or, once it is archived, as a final picture.
 * AchievementDetailedItem fills the list from the achievement's quests; each step draws its
 * conditions and its reward, and redraws itself as a whole when its quest changes state. A reward
 * is taken by a tap on it or by the button, and both ways end in GetAchievementReward on the
 * quest. The look of a step follows from the quest's completed, archived and locked states, read
 * again at each redraw.
 */
#include "app/base/Translator.h"
#include "data/quests/Quests.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/pastimes/achievements/AchievementConditionItem.h"
#include "features/pastimes/achievements/AchievementModel.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/rewards/RewardItems.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/hints/HelperController.h"
#include "ui/hints/Hints.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/ItemContainer.h"
#include "ui/lists/SimpleItemLoader.h"

// The steps of an achievement that has no time limit.
namespace {
// What a step gives. Once it is earned it pulses, and a tap takes it.
class AchievementRewardItem : public InteractiveUIComponent {
public:
    using InteractiveUIComponent::Init;
    void Init(AchievementQuestModel* value) {
        quest = value;
        rewardLoader->Fill("resource-reward-with-x", quest->GetRewardModels());
        AnimateReward();
    }
    // Call it after Init, as DrawReward does: it hides the descriptions of the items that are in
    // the loader at that moment.
    void SetLockStatus(bool locked) {
        isLocked = locked;
        SetAlpha(locked ? AchievementConditionItem::lockedAlpha : 1);
        if (!locked) return;
        for (auto& item : rewardLoader->items()) As<ResourceRewardWithX>(item)->HideDescription();
    }

    Ref<SimpleItemLoader> rewardLoader;

protected:
    void OnMouseClickHandler() override {
        // A completed quest pays out on tap, and an open one explains its reward. A locked step
        // stays silent here; its hint comes from the step itself.
        if (quest->isCompleted()) {
            quest->GetAchievementReward();
            StopShine();
        } else if (!isLocked) {
            ShowHint();
        }
    }
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
    }
    void InitHint() override {
        As<HintBaseView>(hint)->Init(Translate("ui_achievement_reward_alias") + " " + quest->name(), "");
    }

private:
    void AnimateReward() {
        // Runs at each redraw, so the old endless tweens have to go first or they would pile up.
        // They are found by their target, which is why SetTarget(this) below matters.
        Tween::KillAll(this);
        for (auto& item : rewardLoader->items()) {
            // A tween killed halfway leaves its item at some size between 1 and 1.1, so the scale
            // is put back before anything else.
            item->node->SetScale({1, 1});
            if (!quest->isCompleted()) continue;
            Animate::Scale(item->node, 1.1f, 0.4f)->SetDelay(0.4f)->SetLoops(-1, LoopType::Yoyo)->SetTarget(this);
            auto* shine = item->node->Need<UIShiny>();
            shine->loop = true;
            shine->Play();
        }
    }
    // Ends the shine alone; the pulse goes on until AnimateReward runs again.
    void StopShine() {
        for (UIShiny* shine : rewardLoader->node->GetAllBelow<UIShiny>()) shine->Stop();
    }

    Ref<AchievementQuestModel> quest;
    bool isLocked = false;
    VIEW(AchievementRewardItem)
};
PARTS(AchievementRewardItem, InteractiveUIComponent, rewardLoader)

// A step: what it asks for and what it gives.
class AchievementQuestItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Cleared before the new quest is stored, so that the item lets go of its old state first.
        Clear();
        quest = As<AchievementQuestModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
        Hear(quest->changeStateSignal, &AchievementQuestItem::DrawItem);
    }
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        // The loader and the button's subscription are made once, at creation; later quests only
        // bring new data to them.
        conditions = New<RenderableItemLoader<AchievementConditionItem, QuestConditionModel>>(
            "achievement-condition-item", conditionList);
        getRewardButton->SetLabelText(Translate("ui_button_get_reward"));
        getRewardButton->OnButtonClickSignal.Add(this, &AchievementQuestItem::OnGetReward);
    }
    void AfterAddedToStage() override {
        BaseRenderableItem::AfterAddedToStage();
        // The item can reach the stage before Init has given it a quest, and then there is nothing
        // to draw yet.
        if (!quest) return;
        Hear(quest->changeStateSignal, &AchievementQuestItem::DrawItem);
        DrawItem();
    }
    void DrawItem() override {
        SetTitleText(quest->name());
        SetDescriptionText(GetDescription());
        tick->SetActive(quest->isArchived());
        node->Get<PlateView>()->SetState(GetPlateState());
        DrawConditions();
        DrawReward();
    }
    std::string GetDescription() const override {
        // An archived step gets its own text, with the quest's name as the rank. Otherwise the
        // conditions are listed one per line, with a break only between them: "a" and "b" give
        // "a", a line break, "b". A quest without conditions gives an empty text.
        if (quest->isArchived()) return Translate(quest->staticModel->descriptionAlias, {{"rank", quest->name()}});
        std::string text;
        for (auto& condition : quest->GetConditions()) text += (text.empty() ? "" : "\n") + condition->GetDescription();
        return text;
    }

    Ref<ItemContainer> conditionList;
    Ref<AchievementRewardItem> achievementRewardItem;
    Ref<ButtonSimpleWithLabel> getRewardButton;
    Ref<SceneObject> tick;

protected:
    void OnMouseClickHandler() override {
        if (isLocked()) ShowHint();
    }
    void InitHint() override { hintBase->Init(Translate("hint_nd_cmplt_prev_qst"), ""); }

private:
    bool isLocked() const { return quest->isLocked(); }
    // The order decides: completed comes before archived, and both come before locked, so the lock
    // shows only on a step that is neither.
    PlateState GetPlateState() const {
        if (quest->isCompleted()) return PlateState::Chosen;
        if (quest->isArchived()) return PlateState::Done;
        return isLocked() ? PlateState::Locked : PlateState::Rest;
    }
    void DrawConditions() {
        // Once the step is completed or archived, its conditions no longer matter, and the loader
        // isn't drawn at all.
        conditionList->SetVisible(!quest->isCompleted() && !quest->isArchived());
        if (!conditionList->visible()) return;
        conditions->DrawLoader(quest->GetConditions());
        // The lock goes on after DrawLoader, since it is set on the items the loader holds by
        // then.
        for (auto& item : conditions->GetItems()) item->SetLockStatus(isLocked());
    }
    void DrawReward() {
        achievementRewardItem->SetVisible(!quest->isArchived());
        // Init refills the reward and restarts its pulse, so the lock status has to follow it.
        achievementRewardItem->Init(quest);
        achievementRewardItem->SetLockStatus(isLocked());
        getRewardButton->SetVisible(quest->isCompleted());
        // The helper that points at the button is only for a reward waiting to be taken.
        if (!quest->isCompleted()) return;
        // once the window has come to rest
        Ticker::SetTimeout(this, [this] { ShowHelper(); }, 500);
    }
    void ShowHelper() {
        // Half a second has passed since the step was drawn. The button may be hidden by now, or
        // the reward already on its way, and the helper would then point at nothing useful.
        if (!getRewardButton->node->activeInTree() || quest->isProcessing()) return;
        auto help = New<HelperData>(getRewardButton->node);
        help->Id = "achievementButtonReward";
        help->HasRestart = true;
        HelperController::ShowHelper(help);
    }
    void OnGetReward() {
        quest->GetAchievementReward();
        // The helper points at this very button, so it goes away with the click.
        HelperController::HideHelper(true);
    }

    Ref<AchievementQuestModel> quest;
    Ref<RenderableItemLoader<AchievementConditionItem, QuestConditionModel>> conditions;
    VIEW(AchievementQuestItem)
};
PARTS(AchievementQuestItem, BaseRenderableItem, title, description, conditionList, achievementRewardItem,
      getRewardButton, tick)
TEMPLATE(AchievementQuestItem, "Prefabs/Items/Achievements/AchievementQuestItem")

// The steps of the chosen achievement; once all are done, its picture.
class AchievementDetailedItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        Clear();
        achievement = As<AchievementModel>(renderedModel);
        Hear(achievement->ChangeStateSignal, &AchievementDetailedItem::OnAchievementStateChange);
    }
    void DrawItem() override {
        questContainer->SetVisible(!achievement->isArchived());
        // The steps are filled in only while the achievement is unfinished; an archived one opens
        // straight on its picture, without the fade.
        if (achievement->isArchived()) DrawArchivedState();
        else questLoader->Fill("achievement-quest-item", achievement->GetQuestModels());
    }

    Ref<SimpleItemLoader> questLoader;
    Ref<UIContainer> questContainer, finalContainer;
    Ref<ImageLoader> bgLoader;

private:
    void DrawArchivedState() {
        // Also serves as the mark that the picture has been drawn: OnAchievementStateChange looks
        // at it.
        finalContainer->SetVisible(true);
        SetTitleText(Translate("ui_got_achievement"));
        SetDescriptionText(achievement->GetName());
        bgLoader->LoadImage(achievement->imageURL()).Forget();
        SetIconUrl(achievement->iconURL());
    }
    void OnAchievementStateChange() {
        // Only the change to archived matters here, and only once. Without the second check, each
        // later change of state would draw the picture and start the fade again.
        if (!achievement->isArchived() || finalContainer->visible()) return;
        DrawArchivedState();
        // The steps stay visible while they fade over 1.5 s and are switched off only at the end;
        // hiding them at once would cut the fade short.
        Animate::Fade(questContainer.get(), 0, 1.5f)->OnComplete([this] { questContainer->SetVisible(false); });
    }

    Ref<AchievementModel> achievement;
    VIEW(AchievementDetailedItem)
};
PARTS(AchievementDetailedItem, BaseRenderableItem, questContainer, questLoader, finalContainer, title, description,
      bgLoader, imageLoader)
TEMPLATE(AchievementDetailedItem, "Prefabs/Items/Achievements/AchievementDetailedItem")
}  // namespace

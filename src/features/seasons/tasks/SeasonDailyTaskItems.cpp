/*
 * Shows a daily task slot, which holds either the card of its current task or a countdown to the
 * next one. The slot's state signal leads to Redraw, which swaps card and countdown and then lets
 * the quest know that it is displayed. When the card's reward animation begins, its signal passes
 * through the slot, which lets the old card shrink away and draws its own state afresh.
 */
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/quests/book/QuestButtons.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "features/seasons/SeasonNames.h"
#include "features/seasons/tasks/SeasonTaskItems.h"
#include "features/seasons/tasks/SeasonTasks.h"
#include "net/ExternalLogger.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/controls/TimerViews.h"

namespace {
// A day's task goes when its reward is taken.
class SeasonDailyTaskQuestItem : public SeasonTaskQuestItem {
public:
    void AfterAddedToStage() override {
        SeasonTaskQuestItem::AfterAddedToStage();
        // The quest sends this signal from Dispose, so a daily card can start its reward animation
        // even if no archived state is ever reported.
        Hear(task()->removeQuestSignal, &SeasonDailyTaskQuestItem::OnQuestRemove);
    }

protected:
    void OnOpenTaskClick() override {
        auto* give = As<ConditionResourceGiveModel>(condition);
        // A click gives the resources directly if the condition is of that kind and the level is
        // reached; otherwise it explains the task in a hint. While a gift is being processed,
        // further clicks do nothing.
        if (!give || !quest->isLevelReached()) ShowHint();
        else if (!give->isProcessing()) give->Give();
    }

private:
    SeasonDailyTaskQuestModel* task() const { return As<SeasonDailyTaskQuestModel>(quest); }
    void OnQuestRemove() {
        // A task removed undone brings no points. If the animation has already begun,
        // StartRewardAnimation ignores this second call.
        if (quest->isCompleted()) StartRewardAnimation();
    }
    VIEW(SeasonDailyTaskQuestItem)
};
PARTS(SeasonDailyTaskQuestItem, SeasonTaskQuestItem)
TEMPLATE(SeasonDailyTaskQuestItem, "Prefabs/Controls/Item/Season/Task/SeasonDailyTaskQuestItem")

// The card of its task, or the time until the next one.
class SeasonDailyTaskSlotItem : public SeasonTaskItem {
public:
    using SeasonTaskItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Drawing and subscribing read slot and timer, so both are set before the base Init runs.
        slot = As<SeasonDailyTaskSlotModel>(renderedModel);
        timer = slot->GetTimer();
        SeasonTaskItem::Init(renderedModel);
    }
    void DrawItem() override {
        // A slot that is processing without a quest counts as resting too: there is no card to
        // draw yet, and DrawQuest would throw.
        const bool rests = slot->IsOnCooldown() || (slot->isProcessing() && !slot->quest());
        cooldownView->SetActive(rests);
        // A card belongs to one quest, so it goes when the slot rests or holds another quest; for
        // the same quest it stays and is only redrawn.
        if (rests || activeQuest != slot->quest()) RemoveQuestView();
        if (rests) return UpdateTimer();
        try {
            DrawQuest();
        } catch (const std::exception& fault) {
            // A failed drawing is logged with whichever part is absent, and the exception does not
            // reach the caller.
            Value missing;
            if (!slot->quest()) missing["slot quest"] = "null";
            if (!questItem) missing["quest item"] = "null";
            ExternalLogger::LogError("[season] draw daily task slot error:", missing, &fault);
        }
    }
    void Redraw() override {
        DrawItem();
        // Comes after DrawItem, which sets or clears activeQuest. For a new quest that is not
        // processing, OnDisplayQuest sends the command that takes it.
        if (!slot->isProcessing() && activeQuest) activeQuest->OnDisplayQuest();
    }
    void OnCreate() override {
        SeasonTaskItem::OnCreate();
        caption->SetText(Translate("ui_season_next_task_in"));
        skipButton->OnButtonClickSignal.Add(this, [this] { slot->SkipCooldown(); });
    }
    void AfterAddedToStage() override {
        Hear(slot->changeStateSignal, &SeasonDailyTaskSlotItem::Redraw);
        Hear(timer->tickSignal, &SeasonDailyTaskSlotItem::UpdateTimer);
    }

    Ref<SceneObject> cooldownView;
    Ref<TextField> caption;
    Ref<SimpleTimerView> _timerView;
    Ref<ButtonSimplePremium> skipButton;

private:
    void DrawQuest() {
        if (!slot->quest()) throw std::invalid_argument("The slot has no task");
        if (!questItem) {
            activeQuest = slot->quest();
            questItem = As<SeasonTaskQuestItem>(activeQuest->Render(SeasonItemType::SEASON_TASK));
            // Connected only when the card is made, so repeated drawings don't add the listener
            // again.
            questItem->animateRewardSignal.Add(this, &SeasonDailyTaskSlotItem::DispatchAnimateRewardSignal);
            questItem->node->SetParent(node);
            questItem->node->Fill();
        }
        questItem->DrawItem();
    }
    void RemoveQuestView() {
        activeQuest = nullptr;
        if (auto card = std::exchange(questItem, nullptr)) card->node->Destroy();
    }
    void DispatchAnimateRewardSignal(int amount, Vec2 position) {
        // The card is detached first, so that the DrawItem below cannot destroy it through
        // RemoveQuestView while it shrinks. Its node lives for the same 0.3 seconds as the
        // scaling.
        auto card = std::exchange(questItem, nullptr);
        Animate::Scale(card->node, 0, 0.3f);
        card->node->Destroy(0.3f);
        animateRewardSignal.Invoke(amount, position);
        DrawItem();
    }
    void UpdateTimer() {
        _timerView->SetTimerText(timer->GetTimeActiveFormat());
        skipButton->SetVisible(timer->canSkip());
        if (timer->canSkip()) skipButton->SetPrice(slot->GetSkipPrice());
    }

    Ref<SeasonDailyTaskSlotModel> slot;
    Ref<BaseTimer> timer;
    // The quest for which questItem was made; DrawItem compares it with the slot's quest to see
    // whether the card is out of date.
    Ref<SeasonDailyTaskQuestModel> activeQuest;
    Ref<SeasonTaskQuestItem> questItem;
    VIEW(SeasonDailyTaskSlotItem)
};
PARTS(SeasonDailyTaskSlotItem, SeasonTaskItem, cooldownView, caption, _timerView, skipButton)
TEMPLATE(SeasonDailyTaskSlotItem, "Prefabs/Controls/Item/Season/Task/SeasonDailyTaskSlotItem")
}  // namespace

/*
 * Draws the locked stage of a qualification: a row of marks for the quest chain, and the progress
 * and conditions of the active quest. The view listens to one quest at a time. A change of that
 * quest moves the bar, and when the bar reports completion the view goes on to the next quest or,
 * if the chain is done, tells its owner through lastQuestCompleteSignal. Init must run first, as
 * it sets the model and makes the body.
 */
#include "features/seasons/ratings/QuestQualificationLockedView.h"
#include "app/base/Translator.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "features/events/IQualificationEntity.h"
#include "features/quests/QuestModel.h"
#include "features/quests/book/QuestConditionLoader.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/SegmentedProgress.h"
#include "ui/controls/TextField.h"

// How a condition looks in a list of a rating's own. Made by name alone, in ConditionLayouts.cpp.
namespace {
class QualificationQuestConditionButtonContainer : public QuestButtonContainer {
    VIEW(QualificationQuestConditionButtonContainer)
};
PARTS(QualificationQuestConditionButtonContainer, QuestButtonContainer)

class LocalRatingQualificationQuestConditionItem : public QuestConditionItemBase {
    VIEW(LocalRatingQualificationQuestConditionItem)
};
PARTS(LocalRatingQualificationQuestConditionItem, QuestConditionItemBase)
}  // namespace

// A quest of the chain: its number, and a tick once it is done.
class MilestoneIndicator : public Component {
public:
    void DrawView(int index, int activeIndex) {
        questNumber->SetText(std::to_string(index + 1));
        // With active index 1 in a chain of three, mark 0 is ticked and Done, mark 1 is Chosen and
        // mark 2 is Locked.
        completedView->SetActive(index < activeIndex);
        node->Get<PlateView>()->SetState(index < activeIndex    ? PlateState::Done
                                         : index == activeIndex ? PlateState::Chosen
                                                                : PlateState::Locked);
    }

private:
    Ref<TextField> questNumber;
    Ref<SceneObject> completedView;
    VIEW(MilestoneIndicator)
};

class QualificationBody : public UIContainer {
public:
    void DrawMilestones(const IQualificationEntity& entity) {
        // Old marks are destroyed and the row is built again, so it fits a chain of any length.
        for (auto& mark : std::exchange(indicators, {})) mark->node->Destroy();
        for (int i = 0; i < entity.unlockQuestChainLength(); ++i) {
            indicators.emplace_back(PrefabUtil::GetPrefabInstance<MilestoneIndicator>(
                "Prefabs/Windows/LocalRating/MilestoneIndicator", milestones));
            indicators.back()->DrawView(i, entity.GetActiveUnlockQuestIndex());
        }
    }
    void DrawConditions(const QuestModel& quest) {
        // The loader is made at the first drawing and then reused for later quests and updates.
        if (!conditionsLoader) {
            conditionsLoader = New<QuestConditionLoader>("quest-condition-item", conditionContainer, 3,
                                                         QuestConditionLoader::EmptyRow);
        }
        conditionsLoader->DrawLoader(quest.GetConditions());
    }

    void DrawProgress(const QuestModel& quest, bool atOnce) {
        const int done = quest.GetCompletedConditionsCount(), all = quest.GetConditionsCount();
        // A newly shown quest sets the bar up with its own total. An update of the same quest
        // changes only the level, and the total stays as it was set.
        if (atOnce) segmentedProgressBar->Initialize(done, all);
        else segmentedProgressBar->SetLevel(done);
        progressTB->SetText(std::to_string(done) + "/" + std::to_string(all));
    }

    float wantedHeight() const {
        SceneObject* list = conditionContainer->node->parent();
        // Adds the space above the list to the list's own preferred height. The parent's upper
        // offset is negative when it is inset: a list of 300 with an offset of -120 wants 420.
        return Layout::Size(list, Up).preferred - list->parent()->offsetHigh().y;
    }

    Ref<TextField> tutorialText;
    Ref<SegmentedProgress> segmentedProgressBar;

private:
    Ref<TextField> progressTB;
    Ref<SceneObject> milestones;
    Ref<ItemContainer> conditionContainer;
    Ref<QuestConditionLoader> conditionsLoader;
    std::vector<Ref<MilestoneIndicator>> indicators;
    VIEW(QualificationBody)
};

PARTS(MilestoneIndicator, Component, questNumber, completedView)
PARTS(QualificationBody, UIContainer, tutorialText, milestones, segmentedProgressBar, progressTB, conditionContainer)
PARTS(QuestQualificationLockedView, UIContainer)

void QuestQualificationLockedView::Init(IQualificationEntity* value) {
    // The entity is only pointed to, so it must live as long as the view uses it.
    model = value;
    if (!body)
        body = PrefabUtil::GetPrefabInstance<QualificationBody>("Prefabs/Windows/LocalRating/QualificationBody", node);
    body->tutorialText->SetText(Translate("local_rating_tutorial_hint"));
    Hear(body->segmentedProgressBar->OnComplete, &QuestQualificationLockedView::OnAnimationComplete);
    DrawActiveQuest();
}

// Before Init there is no body to measure, and the answer is 0.
float QuestQualificationLockedView::wantedHeight() const { return body ? body->wantedHeight() : 0; }

void QuestQualificationLockedView::DrawActiveQuest() {
    // Lets go of the previous quest first, so that its changes no longer reach this view and the
    // same quest is not heard twice.
    ClearActiveQuest();
    activeQuest = model->unlockQuest();
    // The marks are drawn even when there is no active quest; progress and conditions need one.
    body->DrawMilestones(*model);
    if (!activeQuest) return;
    activeQuest->changeStateSignal.Add(this, &QuestQualificationLockedView::OnUpdate);
    body->DrawProgress(*activeQuest, true);
    body->DrawConditions(*activeQuest);
}

void QuestQualificationLockedView::OnUpdate() {
    // Runs only while subscribed, so activeQuest is set. The marks are left alone here and change
    // in OnAnimationComplete, after the bar has finished.
    body->DrawProgress(*activeQuest, false);
    body->DrawConditions(*activeQuest);
}

void QuestQualificationLockedView::OnAnimationComplete() {
    // Still locked means that the chain goes on, so the view starts afresh with the entity's
    // current quest.
    if (model->isLocked()) return DrawActiveQuest();
    ClearActiveQuest();
    // Shows the marks in their final state before the delayed signal, which leaves the player 0.3
    // to see them.
    body->DrawMilestones(*model);
    Tween::DelayedCall([this] { lastQuestCompleteSignal.Invoke(); }, 0.3f)->SetTarget(this);
}

void QuestQualificationLockedView::ClearActiveQuest() {
    // The member is emptied as the quest is taken out, so a second call finds null and does
    // nothing.
    if (auto quest = std::exchange(activeQuest, nullptr))
        quest->changeStateSignal.Remove(this, &QuestQualificationLockedView::OnUpdate);
}

// The quest may live longer than the view's time on stage, so the view must stop listening here.
void QuestQualificationLockedView::AfterRemovedFromStage() { ClearActiveQuest(); }

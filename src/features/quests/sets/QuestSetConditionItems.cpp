/*
 * Draws the condition rows of quest sets, where a tick or a cross takes the place of the button
 * and title once a condition is over. Each of the end states goes through RenderState, which
 * records this in isOver, and later data updates consult that flag. The rows for sets in rounds
 * change just how completion is drawn.
 */
#include "features/quests/sets/QuestSetConditionItems.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "ui/controls/TextField.h"

PARTS(QuestSetConditionItemBase, QuestConditionItemBase, tickIconImage, crossIconImage)
PARTS(QuestSetConditionItemInfo, QuestSetConditionItemBase)

void QuestSetConditionItemBase::DrawItem() {
    // The base draws first; both icons then start hidden until an end state is rendered.
    QuestConditionItemBase::DrawItem();
    tickIconImage->SetActive(false);
    crossIconImage->SetActive(false);
}

void QuestSetConditionItemBase::OnUpdateConditionData() {
    QuestConditionItemBase::OnUpdateConditionData();
    // The base update may bring the button and title back, so a row that is over hides them again.
    if (isOver) RenderState();
}

void QuestSetConditionItemBase::RenderCompleteState() {
    tickIconImage->SetActive(true);
    crossIconImage->SetActive(false);
    RenderState();
}

void QuestSetConditionItemBase::ReRenderCompleteState() {
    // Must be checked before the call below, which sets isOver: the tick pops up the first time
    // and simply stays on later calls.
    if (!isOver) AnimateShowTickIcon();
    // The qualified name bypasses the virtual call. Rows of sets in rounds override
    // RenderCompleteState with an empty body, yet still get their tick here.
    QuestSetConditionItemBase::RenderCompleteState();
}

void QuestSetConditionItemBase::RenderExpiredState() {
    tickIconImage->SetActive(false);
    crossIconImage->SetActive(true);
    RenderState();
}

void QuestSetConditionItemBase::RenderState() {
    isOver = true;
    questConditionButtonContainer->SetVisible(false);
    title->SetVisible(false);
}

void QuestSetConditionItemBase::AnimateShowTickIcon() {
    // At scale 0 the tick is active but can't be seen through the delay of 2 seconds; it then
    // grows within 0.4 seconds, overshooting a little before it settles.
    tickIconImage->SetScale(0);
    Animate::Scale(tickIconImage, 1, 0.4f)->SetDelay(2)->SetEase(Ease::OutBack);
}

// These are made by name alone, in ConditionLayouts.cpp.
namespace {
class QuestSetConditionResourceItem : public QuestSetConditionItemBase {
    VIEW(QuestSetConditionResourceItem)
};
PARTS(QuestSetConditionResourceItem, QuestSetConditionItemBase)

class QuestSetConditionResourceGiveItem : public QuestSetConditionItemBase {
public:
    std::string GetTitle() const override { return ""; }
    VIEW(QuestSetConditionResourceGiveItem)
};
PARTS(QuestSetConditionResourceGiveItem, QuestSetConditionItemBase)

class PhaseQuestSetConditionItemBase : public QuestSetConditionItemBase {
public:
    // Leaves the row as it is on a plain completed render; its tick comes through
    // ReRenderCompleteState instead.
    void RenderCompleteState() override {}
    VIEW(PhaseQuestSetConditionItemBase)
};
PARTS(PhaseQuestSetConditionItemBase, QuestSetConditionItemBase)

class PhaseQuestSetConditionResourceItem : public PhaseQuestSetConditionItemBase {
    VIEW(PhaseQuestSetConditionResourceItem)
};
PARTS(PhaseQuestSetConditionResourceItem, PhaseQuestSetConditionItemBase)

class PhaseQuestSetConditionResourceGiveItem : public PhaseQuestSetConditionItemBase {
public:
    std::string GetTitle() const override { return ""; }
    VIEW(PhaseQuestSetConditionResourceGiveItem)
};
PARTS(PhaseQuestSetConditionResourceGiveItem, PhaseQuestSetConditionItemBase)

// The row has a tick of its own.
template<class Buttons>
class WithoutTick : public Buttons {
public:
    // Drops the call for true and false alike, so the button's icon can't appear beside the row's
    // tick.
    void ShowCompleteIcon(bool) override {}
};

class QuestSetButtonContainer : public WithoutTick<QuestButtonContainer> {
    VIEW(QuestSetButtonContainer)
};
class QuestSetGiveButtonContainer : public WithoutTick<QuestGiveButtonContainer> {
    VIEW(QuestSetGiveButtonContainer)
};
class QuestSetResourceButtonContainer : public WithoutTick<QuestResourceButtonContainer> {
    VIEW(QuestSetResourceButtonContainer)
};
PARTS(QuestSetButtonContainer, QuestButtonContainer)
PARTS(QuestSetGiveButtonContainer, QuestGiveButtonContainer)
PARTS(QuestSetResourceButtonContainer, QuestResourceButtonContainer)
}  // namespace

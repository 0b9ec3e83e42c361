/*
 * Shows an entity either locked, with its chain of quests, or open. DrawContent chooses between
 * the two, and the locked view's signal for the last quest switches to the open state without a
 * new draw. While locked, the height is fitted on late frames. The entity's timer is watched from
 * the draw until the window leaves the stage.
 */
#include "features/events/QualificationEntityWindow.h"
#include "app/base/Timers.h"
#include "engine/scene/Parts.h"
#include "features/events/IQualificationEntity.h"
#include "features/seasons/ratings/QuestQualificationLockedView.h"

PARTS(QualificationEntityWindow, BaseWindow, lockedView)

void QualificationEntityWindow::DrawContent() {
    // Measured once, before the locked state shrinks the frame. Zero stands for not measured yet.
    if (activeHeight == 0) activeHeight = frame->transformContent->size().y;
    WatchTimer(Instance()->timer());
    Instance()->isLocked() ? DrawLockedState() : DrawActiveState();
}

void QualificationEntityWindow::SetHeight(float height) {
    SceneObject* content = frame->transformContent;
    content->SetSizeDelta({content->size().x, height});
}

void QualificationEntityWindow::OnLateFrame() {
    if (!lockedView->visible()) return;
    // The margins above and below the view. Offsets of 40 and -60 make 100, so a wanted height of
    // 300 gives 400, but never more than the open state's height.
    const float around = lockedView->node->offsetLow().y - lockedView->node->offsetHigh().y;
    SetHeight(std::min(activeHeight, lockedView->wantedHeight() + around));
}

void QualificationEntityWindow::DrawLockedState() {
    lockedView->SetVisible(true);
    lockedView->lastQuestCompleteSignal.Add(this, &QualificationEntityWindow::DrawActiveState);
    lockedView->Init(Instance());
}

void QualificationEntityWindow::DrawActiveState() {
    SetHeight(activeHeight);
    lockedView->SetVisible(false);
    lockedView->lastQuestCompleteSignal.Remove(this, &QualificationEntityWindow::DrawActiveState);
}

void QualificationEntityWindow::WatchTimer(BaseTimer* timer) {
    // The old timer is let go before the new one is stored, or its trigger would still reach this
    // window. Null just stops the watching.
    if (activeTimer) activeTimer->triggerSignal.Remove(this, &QualificationEntityWindow::OnActiveTimerTrigger);
    activeTimer = timer;
    if (activeTimer) activeTimer->triggerSignal.Add(this, &QualificationEntityWindow::OnActiveTimerTrigger);
}

void QualificationEntityWindow::AfterRemovedFromStage() {
    BaseWindow::AfterRemovedFromStage();
    WatchTimer(nullptr);
    if (lockedView) lockedView->lastQuestCompleteSignal.Remove(this, &QualificationEntityWindow::DrawActiveState);
}

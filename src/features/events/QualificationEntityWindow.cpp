#include "features/events/QualificationEntityWindow.h"
#include "app/base/Timers.h"
#include "engine/scene/Parts.h"
#include "features/events/IQualificationEntity.h"
#include "features/seasons/ratings/QuestQualificationLockedView.h"

PARTS(QualificationEntityWindow, BaseWindow, lockedView, lockedHeight)

void QualificationEntityWindow::DrawContent() {
    WatchTimer(Instance()->timer());
    Instance()->isLocked() ? DrawLockedState() : DrawActiveState();
}

void QualificationEntityWindow::SetHeight(float height) {
    SceneObject* content = frame->transformContent;
    if (activeHeight == 0) activeHeight = content->size().y;
    content->SetSizeDelta({content->size().x, height > 0 ? height : activeHeight});
}

void QualificationEntityWindow::DrawLockedState() {
    SetHeight(lockedHeight);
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
    if (activeTimer) activeTimer->triggerSignal.Remove(this, &QualificationEntityWindow::OnActiveTimerTrigger);
    activeTimer = timer;
    if (activeTimer) activeTimer->triggerSignal.Add(this, &QualificationEntityWindow::OnActiveTimerTrigger);
}

void QualificationEntityWindow::AfterRemovedFromStage() {
    BaseWindow::AfterRemovedFromStage();
    WatchTimer(nullptr);
    if (lockedView) lockedView->lastQuestCompleteSignal.Remove(this, &QualificationEntityWindow::DrawActiveState);
}

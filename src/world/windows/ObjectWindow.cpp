/*
 * Ties a window to one object of the map. AfterModelSet takes the object from the model, drops the
 * old listeners and adds new ones; from then on a state change draws the window again and the
 * object's closing closes it. Leaving the stage releases the object.
 */
#include "world/windows/ObjectWindow.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"
#include "ui/controls/TimerViews.h"
#include "world/entities/ObjectModel.h"
#include "world/windows/ObjectWindowModels.h"

PARTS(ObjectWindow, BaseWindow, lifetimeView)

void ObjectWindow::AfterModelSet() {
    // A model of the wrong kind throws before anything is changed, so the earlier target and its
    // listeners stay as they were.
    auto* own = As<ObjectWindowModel>(model);
    if (!own) throw std::invalid_argument("ObjectWindow. Set model error. Window model must be type ObjectWindowModel");
    StopHearing();  // the object before, where a window turns from one to the next
    target = own->target;
    AfterSetTarget();
    InitTargetListeners();
    InitParameters();
}

void ObjectWindow::InitTargetListeners() {
    Hear(target->changeStateSignal, &ObjectWindow::OnObjectStateChange);
    Hear(target->closeSignal, &ObjectWindow::OnTargetClose);
}

void ObjectWindow::DrawWindow() {
    BaseWindow::DrawWindow();
    DrawLifetimeView();
}

void ObjectWindow::DrawLifetimeView() {
    const bool limited = target && target->isLifetimeLimited();
    // A window may do without the timer part; that is logged only when the object's life is
    // limited.
    if (!lifetimeView) {
        if (limited)
            Logger::LogError("[object window] life timer component is not added to lifetime limited object window");
        return;
    }
    lifetimeView->SetVisible(limited);
    if (!limited) return;
    lifetimeView->Init(target->GetLifeTimer());
    lifetimeView->SetCaption(Translate("ui_time_left"));
}
void ObjectWindow::RemoveLifeTimeView() {
    if (lifetimeView) lifetimeView->SetVisible(false);
}

void ObjectWindow::AfterRemovedFromStage() {
    RemoveTargetListeners();
    target = nullptr;
}

/*
 * Draws the window of a milestone track, either locked or active with target reward, timer and
 * progress bar. The window model carries the track, and the window hands it to the active view,
 * which builds the bar once and gives it the track. The bar then follows the track by itself: a
 * change of points sets bounds, value and reward anew. Its text counts from the previous milestone
 * instead of from zero and runs up to the new number when the fill is animated.
 */
#include "features/events/EventMilestoneWindow.h"
#include <algorithm>
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "data/library/Library.h"
#include "data/seasons/EventMilestones.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "features/events/EventMilestoneModel.h"
#include "features/events/QualificationEntityWindow.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"

EventMilestoneWindowModel::EventMilestoneWindowModel(EventMilestoneModel* milestone)
    : WindowBaseModel("event_milestone"), milestone(milestone) {
    _headerText = Translate(milestone->ui().name);
    about.Add(milestone);
}

// A single reward shows itself; several have a picture of their own.
class EventMilestoneRewardView : public UIComponent {
public:
    void DrawView(const MilestoneData& milestone) {
        shine->Show();
        // No reward at all is treated like several: the milestone's own icon and no amount. A
        // single reward whose resource is unknown also falls back to that icon but keeps its
        // amount.
        const CostData* single = milestone.rewards.size() == 1 ? &milestone.rewards.front() : nullptr;
        auto* resource = single ? Library::Instance().GetResourceData(single->resourceId) : nullptr;
        image->LoadImage(resource ? resource->iconUrl : milestone.iconUrl()).Forget();
        amount->SetText(single ? std::to_string(single->GetAbsoluteDelta()) : "");
    }
    void AfterRemovedFromStage() override { shine->Hide(); }

private:
    Ref<ImageLoader> image;
    Ref<ShineEffectView> shine;
    Ref<TextField> amount;
    VIEW(EventMilestoneRewardView)
};

PARTS(EventMilestoneRewardView, UIComponent, image, shine, amount)
PARTS(ContestMilestoneProgress, ProgressBarLoadable)
PARTS(EventMilestoneProgressBar, ContestMilestoneProgress, bgImageLoader, icon, rewardView)

void ContestMilestoneProgress::DrawText(std::optional<int> originalValue) {
    const int shown = requiredDisplayOriginalValue ? originalValue.value_or(0) : value();
    // With bounds 100 and 350, a value of 270 gives 170 and the text "170/250". A value of 400 is
    // cut to 250 and one below 100 shows 0.
    const int amount = std::max(0, std::min(shown, maximum()) - minimum());
    // An earlier count still running would go on writing over the new text.
    Tween::KillAll(this);
    // A falling number is counted down just when the bar asks for a rollback. Otherwise, going
    // from 170 to 40 at a new milestone shows 40 at once.
    const bool counts = barFill->animatedFill && (barFill->rollbackAnimationRequired || amount >= progressAmount);
    ShowAmount(counts ? progressAmount : amount);
    // The count starts from the number last shown, also when an earlier one was cut short. Setting
    // the target is what lets KillAll find this tween at the next draw.
    if (counts)
        Tween::To([this] { return progressAmount; }, [this](int now) { ShowAmount(now); }, amount, 0.5f)
            ->SetTarget(this);
}

void ContestMilestoneProgress::ShowAmount(int amount) {
    // Stored on each step because the tween reads its starting number from here.
    progressAmount = amount;
    barFill->SetText(fmt::format("{}/{}", amount, maximum() - minimum()));
}

void EventMilestoneProgressBar::SetMilestone(EventMilestoneModel* value) {
    // The bar can be given another track, and must no longer react to the earlier one.
    StopHearing();
    milestone = value;
    LoadBackground(milestone->ui().milestoneProgressBarConfig.backgroundUrl());
    icon->LoadImage(milestone->ui().milestoneProgressBarConfig.iconUrl()).Forget();
    SetRequireAnimateProgress(true);
    // Draws the present state right away; the signal connected next covers later changes alone.
    OnPointChange();
    Hear(milestone->changePointSignal, &EventMilestoneProgressBar::OnPointChange);
}

void EventMilestoneProgressBar::LoadBackground(const std::string& progressBgUrl) {
    // Another background must not show the old picture while it loads. The same one stays in place
    // and does not flicker.
    if (bgImageLoader->imageURL() != progressBgUrl) bgImageLoader->ClearImage();
    bgImageLoader->LoadImage(progressBgUrl).Forget();
}

void EventMilestoneProgressBar::OnPointChange() {
    // The bounds go first because the value is cut to maximum(), which is read back from the bar.
    // On a finished track, 620 points with a last milestone at 500 fill the bar to 500.
    SetMaximum(milestone->getMaxMilestonePoint());
    SetMinimum(milestone->getMinMilestonePoint());
    SetValue(std::min(milestone->GetPoints(), maximum()));
    rewardView->DrawView(milestone->GetCurrentMilestone());
}

namespace {
class EventMilestoneActiveView : public UIComponent {
public:
    void DrawView(EventMilestoneModel* milestone) {
        contextImage->SetContextImage(milestone->ui().backgroundUrl());
        targetIcon->LoadImage(milestone->ui().targetRewardUrl()).Forget();
        title->SetText(Translate("ui_milestone_target_reward"));
        description->SetText(Translate(milestone->ui().description));
        amountLabel->SetText(std::to_string(milestone->GetFinalMilestoneRewardAmount()));
        timerView->SetTimer(milestone->timer());
        // DrawView can run again for the same window, so the bar is made once and then reused.
        if (!progress)
            progress = PrefabUtil::GetPrefabInstance<EventMilestoneProgressBar>(
                "Prefabs/Items/EventMilestoneProgressBar", progressPlace);
        // Set before SetMilestone, which draws at once: the text then uses the original value
        // passed to DrawText and not the bar's value().
        progress->requiredDisplayOriginalValue = true;
        progress->SetMilestone(milestone);
    }

private:
    Ref<ContextImagePreview> contextImage;
    Ref<ImageLoader> targetIcon;
    Ref<TextField> title, description, amountLabel;
    Ref<LifetimeTimerView> timerView;
    Ref<SceneObject> progressPlace;
    Ref<EventMilestoneProgressBar> progress;
    VIEW(EventMilestoneActiveView)
};
PARTS(EventMilestoneActiveView, UIComponent, contextImage, targetIcon, title, description, amountLabel, timerView,
      progressPlace)

class EventMilestoneWindow : public QualificationEntityWindow {
protected:
    IQualificationEntity* Instance() const override { return milestone(); }
    void DrawLockedState() override {
        activeStateView->SetVisible(false);
        QualificationEntityWindow::DrawLockedState();
    }
    void DrawActiveState() override {
        QualificationEntityWindow::DrawActiveState();
        activeStateView->SetVisible(true);
        activeStateView->DrawView(milestone());
    }

private:
    // The cast holds because this window is registered under "event_milestone", the name that
    // EventMilestoneWindowModel gives to its base.
    EventMilestoneModel* milestone() const { return static_cast<EventMilestoneWindowModel*>(model.get())->milestone; }

    Ref<EventMilestoneActiveView> activeStateView;
    VIEW(EventMilestoneWindow)
};
PARTS(EventMilestoneWindow, QualificationEntityWindow, activeStateView)
WINDOW(EventMilestoneWindow, "event_milestone", "EventMilestoneWindow")
}  // namespace

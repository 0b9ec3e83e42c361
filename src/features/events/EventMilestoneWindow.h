#pragma once
#include "ui/controls/ProgressBars.h"
#include "ui/windows/WindowBaseModel.h"

class EventMilestoneModel;
class EventMilestoneRewardView;

class EventMilestoneWindowModel : public WindowBaseModel {
public:
    explicit EventMilestoneWindowModel(EventMilestoneModel* milestone);
    const Ref<EventMilestoneModel> milestone;
};

// Counts from the last milestone to the next: "170/250".
class ContestMilestoneProgress : public ProgressBarLoadable {
protected:
    void DrawText(std::optional<int> originalValue) override;
    bool RequireUpdateOverProgressText(bool, int) override { return true; }

private:
    void ShowAmount(int amount);
    int progressAmount = 0;
    VIEW(ContestMilestoneProgress)
};

// The way to the next milestone, with what is collected at its left end and the reward at its right.
// Template: "Prefabs/Items/EventMilestoneProgressBar".
class EventMilestoneProgressBar : public ContestMilestoneProgress {
public:
    void SetMilestone(EventMilestoneModel* value);

    Signal<> onClickProgress;

protected:
    void OnMouseClickHandler() override { onClickProgress.Invoke(); }

private:
    void LoadBackground(const std::string& progressBgUrl);
    void OnPointChange();

    Ref<ImageLoader> icon, bgImageLoader;
    Ref<EventMilestoneRewardView> rewardView;
    Ref<EventMilestoneModel> milestone;
    VIEW(EventMilestoneProgressBar)
};

#pragma once
#include "features/pastimes/achievements/AchievementModel.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/UIEffect.h"

// The steps of an achievement, a star for each; those still ahead are grey.
class AchievementProgressItem : public UIComponent {
public:
    void SetEffectMode(bool grey) { node->Need<UIEffect>()->SetGreyscale(grey); }
    VIEW(AchievementProgressItem)
};

class AchievementProgressView : public UIContainer {
public:
    using UIContainer::Init;
    void Init(size_t steps, int reached);

private:
    std::vector<Ref<AchievementProgressItem>> stars;
    VIEW(AchievementProgressView)
};

// An achievement in the list.
class AchievementListItem : public DrawableCellView<AchievementModel>, public IPointerClick {
public:
    using DrawableCellView::Init;
    void Init(AchievementModel* value) override;
    void DrawItem() override;
    void SetChosen(bool value);
    void OnPointerClick(PointerEvent&) override;

    Signal<AchievementModel*> OnClick;
    Ref<NotificationCircle> notificationCircle;
    Ref<AchievementProgressView> progressView;

protected:
    static constexpr int DONE_STEPS = 5;
    std::string GetTitle() const override { return model->GetName(); }
    std::string GetIconUrl() const override { return model->iconURL(); }
    bool IsNotificationNeeded() const { return model->getCompletedQuestCount() > 0 && !model->isArchived(); }
    virtual void UpdateNotificationState();
    virtual void DrawProgress() { progressView->Init(model->GetQuestModels().size(), model->GetArchivedQuestCount()); }
    virtual void OnAchievementStateChange();

private:
    void UpdateBackground();
    bool chosen = false;
    VIEW(AchievementListItem)
};

// One with a time limit counts its steps.
class EventAchievementListItem : public AchievementListItem {
public:
    Ref<RibbonSmallEventTimerView> timerView;
    Ref<Picture> iconBg;

protected:
    void DrawProgress() override;
    void UpdateNotificationState() override;
    void OnAchievementStateChange() override;

private:
    // The frame tells the rank: 1 once all steps are done.
    void RedrawIconBackground();

    static constexpr int LOWEST_RANK = 5;
    VIEW(EventAchievementListItem)
};

#pragma once
#include "features/production/research/ResearchModel.h"
#include "ui/controls/ProgressBars.h"
#include "ui/lists/SimpleItemLoader.h"

class ButtonSimpleWithLabel;
class NotificationCircle;

// The stages of a research: a bar with a mark between each two.
class ResearchProgressView : public BaseProgressBar {
public:
    void DrawStages(const BaseResearchModel& research);
    bool showsTitle = true;

protected:
    void DrawText(std::optional<int> originalValue) override;

private:
    void CreateMilestone(int maxCount);
    Ref<SceneObject> milestoneContainer;
    VIEW(ResearchProgressView)
};

// The card of a research, in the centre's column.
class ScrollResearchItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* model) override;
    void DrawItem() override;
    void Redraw() override;
    std::string GetIconUrl() const override { return researchModel->iconUrl(); }
    bool HasEqualData(const Object* data) const override { return researchModel == data; }

    Signal<ResearchModel*> ShowDetailedViewSignal;
    Ref<ResearchModel> researchModel;

protected:
    void OnMouseClickHandler() override;

private:
    Ref<SceneObject> completeImage, clockImage, questionImage, goldImage;
    Ref<ResearchProgressView> stageProgress;
    VIEW(ScrollResearchItem)
};

// The same in the row of its group, where locked ones stand too: a tap tells its name and offers the way to it.
class ScrollResearchGroupItem : public ScrollResearchItem {
public:
    void DrawItem() override;
    bool announcesNews = true;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;
    void OnMouseClickHandler() override;

private:
    void DisableNotification();
    void OnHelpButtonClick();
    Ref<NotificationCircle> notificationCircle;
    VIEW(ScrollResearchGroupItem)
};

class ResearchGroupListItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    std::string GetTitle() const override { return model->staticModel->title; }

    Signal<ResearchModel*> ShowDetailedViewSignal;

private:
    void OnShowDetailedView(ResearchModel* research) { ShowDetailedViewSignal.Invoke(research); }
    Ref<SimpleItemLoader> researchGroupItemLoader;
    Ref<ResearchGroupModel> model;
    VIEW(ResearchGroupListItem)
};

// What a research unlocks, and a button that leads there.
class ResearchRewardItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    std::string GetTitle() const override { return model->researchTitle(); }
    std::string GetIconUrl() const override { return model->researchIconUrl(); }
    void SetHelpButtonVisible(bool value);

    Signal<IResearchReward*> showHelperSignal;

private:
    void OnHelpButtonClick();
    Ref<ButtonSimpleWithLabel> helpButton;
    Ref<IResearchReward> model;
    float lastHelpTime = -1;
    VIEW(ResearchRewardItem)
};

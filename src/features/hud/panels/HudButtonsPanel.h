#pragma once
#include "features/hud/EpisodeButtons.h"
#include "features/hud/QuestBookButton.h"
#include "ui/controls/BasePanel.h"

class StorageProgressView;

// A row or column of round buttons at an edge of the screen, behind which it slides away.
enum class HudEdge { LowerLeft, LowerRight, Left };
class HudButtonsPanel : public BasePanel {
protected:
    void PlaceAt(HudEdge edge);
    Vec2 GetShowPosition(float value) const override;

private:
    bool sideways = false;
    VIEW(HudButtonsPanel)
};

// The lower left corner: where to go, whom to see and what to do.
class LeftPanelView : public HudButtonsPanel {
public:
    void OnCreate() override;
    using BasePanel::Init;
    void Init(LeftPanelModel* value);
    void SetFollowers(int count) { neighbourButton->ShowBadge(count > 0 ? HudBadge::New : HudBadge::None); }

    Ref<EpisodeAccessButton> episodesAccessButton;
    Ref<QuestBookButton> questBookButton;
    Ref<HudRoundButton> neighbourButton, _quickAccessButton;

private:
    void DrawQuickAccessButton();

    Ref<LeftPanelModel> model;
    VIEW(LeftPanelView)
};

// Below the player's face: what there is to take today.
class LeftMiddleHUDPanel : public HudButtonsPanel {
public:
    void OnCreate() override;
    using BasePanel::Init;
    void Init(LeftMiddleHUDPanelModel* value);

    Ref<HudRoundButton> _dailyBonusButton, _playtimeRewardsButton, _questWaveSetButton, _questStoryButton;

private:
    void OnVisit(bool) { DrawQuestWaveSetButton(); }
    void DrawQuestWaveSetButton();
    Ref<LeftMiddleHUDPanelModel> model;
    VIEW(LeftMiddleHUDPanel)
};

// The lower right corner: what there is, and what may be built.
class RightBottomPanelView : public HudButtonsPanel {
public:
    void OnCreate() override;
    using BasePanel::Init;
    void Init(RightBottomPanelModel* value);
    void Hide(bool instant) override;
    void OnLateFrame() override;

    Ref<HudRoundButton> buttonBuild, buttonStorage, buttonSocialHome, buttonSocialBuild, _eventPanelView;
    Ref<StorageProgressView> storageProgressView;  // over the storage's button, while goods arrive

private:
    void Connect(HudRoundButton* button, const std::string& name, void (RightBottomPanelModel::*work)());
    void OnVisitViewsChange();
    void OnBuildBadgeChange();
    void DrawEpisodes();
    void HighlightButton(const std::string& name, const std::function<void()>& afterHighlight);

    Ref<RightBottomPanelModel> model;
    std::vector<Ref<GoToEpisodeButton>> _episodesButtons;
    std::map<std::string, HudRoundButton*> highlightButtons;
    std::map<std::string, std::function<void()>> highlightActions;  // in place of a button's next tap
    Ref<ArrowTipPointer> arrowTipPointer = New<ArrowTipPointer>();
    VIEW(RightBottomPanelView)
};

#pragma once
#include "features/hud/EpisodeButtons.h"
#include "features/hud/panels/HudButtonsPanel.h"
#include "ui/hints/ArrowPointer.h"

class StorageProgressView;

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

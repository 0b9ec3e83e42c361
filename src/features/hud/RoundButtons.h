#pragma once
#include "features/hud/PanelModels.h"
#include "ui/ArrowPointer.h"
#include "ui/ButtonKinds.h"
#include "ui/ProgressBars.h"

// A round picture with its name on the lower edge.
class HudRoundButton : public NotificationButton {
public:
    HudRoundButton() { plate = Plate::QuietButton; }
    void OnCreate() override;
    void Dress(const std::string& picture, const std::string& name, Vec2 corner, float fromEdge, float size);

    Ref<TextField> caption;
    VIEW(HudRoundButton)
};

// The lower left corner: where to go, and whom to see.
class LeftPanelView : public BasePanel {
public:
    void OnCreate() override;
    using BasePanel::Init;
    void Init(LeftPanelModel* model);

    Ref<HudRoundButton> episodesAccessButton, neighbourButton;
    VIEW(LeftPanelView)
};

// The lower right corner: what there is, and what may be built.
class RightBottomPanelView : public BasePanel {
public:
    void OnCreate() override;
    using BasePanel::Init;
    void Init(RightBottomPanelModel* value);
    void Hide(bool instant) override;

    Ref<HudRoundButton> buttonBuild, buttonStorage, buttonSocialHome, buttonSocialBuild;

private:
    void Connect(HudRoundButton* button, const std::string& name, void (RightBottomPanelModel::*work)());
    void OnVisitViewsChange();
    void OnBuildBadgeChange();
    void HighlightButton(const std::string& name, const std::function<void()>& afterHighlight);

    Ref<RightBottomPanelModel> model;
    std::map<std::string, HudRoundButton*> highlightButtons;
    std::map<std::string, std::function<void()>> highlightActions;  // in place of a button's next tap
    Ref<ArrowTipPointer> arrowTipPointer = New<ArrowTipPointer>();
    VIEW(RightBottomPanelView)
};

#pragma once
#include "features/hud/PanelModels.h"
#include "ui/ArrowPointer.h"
#include "ui/ButtonKinds.h"
#include "ui/ProgressBars.h"

class AnimatedImageLoader;
class CustomAnimation;
class StorageProgressView;

// A round picture with its name, or the time that is left, on the lower edge.
class HudRoundButton : public NotificationButton {
public:
    static constexpr float Size = 124, TimerWidth = 166;
    HudRoundButton() { plate = Plate::QuietButton; }
    void OnCreate() override;
    HudRoundButton* Dress(const std::string& picture, const std::string& nameAlias, float size = Size);
    void ShowBadge(HudBadge badge);
    Task<> PlayOnce(std::string animationUrl);                 // in place of its picture
    void Bind(HudButtonModel* value);                          // follows its feature
    void OpensFor(Signal<>& request);                          // shows while somebody answers the request, and raises it

    Ref<TextField> caption;
    Ref<ImageLoader> picture;

private:
    void OnModelChange();
    void DrawCaption();
    void DrawNote();
    void DrawPicture();
    void StopAnimate();
    Ref<AnimatedImageLoader> animation;
    void DrawMark(Ref<TextField>& mark, const std::string& text, Vec2 anchor);
    Ref<SceneObject> timerPlate;
    Ref<TextField> note;
    Ref<HudButtonModel> model;
    Ref<BaseTimer> timer;
    Ref<TextField> multiplierMark, countMark;
    std::string name, ownSymbol;
    VIEW(HudRoundButton)
};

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

    Ref<HudRoundButton> episodesAccessButton, neighbourButton, questBookButton, _quickAccessButton;

private:
    void MakeRockingBook();
    void ShowMapHelperArrow();
    void HideMapHelperArrow();
    void DrawQuestBookButton();
    void DrawQuickAccessButton();
    void HighlightQuestBookButton();
    void OnQuestBookClick();
    Ref<CustomAnimation> questBookButtonAnimation;
    Ref<LeftPanelModel> model;
    Ref<ArrowTipPointer> arrowTipPointer = New<ArrowTipPointer>();
    Weak<ArrowPointer> mapHelperArrow;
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
    std::vector<Ref<HudRoundButton>> _episodesButtons;
    std::map<std::string, HudRoundButton*> highlightButtons;
    std::map<std::string, std::function<void()>> highlightActions;  // in place of a button's next tap
    Ref<ArrowTipPointer> arrowTipPointer = New<ArrowTipPointer>();
    VIEW(RightBottomPanelView)
};

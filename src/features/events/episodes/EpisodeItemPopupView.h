#pragma once
#include "ui/controls/LockedRequirementView.h"

class ButtonSimpleWithLabel;
class EpisodeCostView;
class EpisodeItem;
class EpisodeLockerView;
class EpisodeModel;
class EpisodePopupAfterCompleteView;
class EpisodeProgressView;
class LockedQuestView;

// Over the chosen episode: the one thing that the player can do with it, or what must come first.
class EpisodeItemPopupView : public UIComponent, public IPointerClick {
public:
    void OnCreate() override;
    void OnLateFrame() override { Place(); }        // its height follows what it shows
    void OnPointerClick(PointerEvent&) override {}  // a tap on the map behind it would close it
    void Show(EpisodeItem* value);
    void Hide();

private:
    void DrawView();
    void Reset();
    void DrawState();
    void DrawStartState();
    void DrawStartPlate(int);
    void DrawStatus(const std::string& text);
    void DrawProgress();
    void Place();

    Ref<TextField> title, statusText;
    Ref<EpisodeProgressView> progress;
    Ref<LevelRequirementView> levelRequirements;
    Ref<LockedQuestView> questLockerView;
    Ref<EpisodeLockerView> episodeLockerView;
    Ref<EpisodePopupAfterCompleteView> afterCompleteView;
    Ref<EpisodeCostView> costView;
    Ref<ButtonSimpleWithLabel> startButton, prolongButton, goToButton;
    Weak<EpisodeItem> item;
    Ref<EpisodeModel> model;
    VIEW(EpisodeItemPopupView)
};

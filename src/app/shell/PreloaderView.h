/*
 * Declares the loading screen and the controller that joins it to its model. The view knows
 * nothing of the model: it offers methods to be called and two signals for presses. The controller
 * holds references to both and passes calls between them.
 */
#pragma once
#include "engine/core/Signal.h"
#include "ui/UIComponent.h"

class BaseButtonSimple;
class PreloaderModel;
class PreloaderScenery;
class Tween;
class UIShinyExtended;

// The loading screen.
class PreloaderView : public UIComponent {
public:
    void OnShowPreloader();
    void OnHidePreloader();
    void SetPercentage(float value);
    void SetMessage(const std::string& value, bool drawDots);
    void ShowUerId(const std::string& value);
    Tween* HideProgress();
    void OnRequestStartInput();

    void OnCreate() override;
    void OnDestroy() override;

    Signal<> OnStartInputSignal, OnOpenSupportSignal;
    Ref<TextField> textFieldLabel, textFieldDots, textFieldUserId, textFieldVersion;
    // The mask is what gets resized to show progress, measured against the size of the fill.
    Ref<SceneObject> progressFill, progressFillMask, _buttonsContainer;
    Ref<FadeGroup> progressContainer;
    Ref<ButtonSimpleWithLabel> _playButton;
    Ref<UIShinyExtended> _playButtonShine;
    Ref<UIElementSimple> containerUserId;
    Ref<BaseButtonSimple> buttonCopyUserId, supportButton;
    Ref<PreloaderScenery> _backgroundAnimation;  // runs while the screen is shown

private:
    void AddDots();
    void StopDots();
    void AnimateButtons();
    void OnCopyUserIdButtonClick();
    void OnPlayButtonClick() { OnStartInputSignal.Invoke(); }
    void OnSupportButtonClick() { OnOpenSupportSignal.Invoke(); }

    // Size of the bar at 100 percent, set in OnCreate.
    Vec2 _fullSize;
    std::string label, userId;
    // Has a value just while the dots are running.
    std::optional<uint32_t> dotsInterval;
    int dotCount = 0;
    VIEW(PreloaderView)
};

// Puts the loading screen into its layer and lets it follow its model.
class PreloaderViewController : public Object {
public:
    PreloaderViewController(SceneObject* container, PreloaderModel* model);
    // Changes where presses are sent and nothing else: the listeners stay with the model given to
    // the constructor.
    void SetPreloaderModel(PreloaderModel* model) { _preloaderModel = model; }  // for the buttons

    Ref<PreloaderView> preloader;

private:
    void SubscribeListeners();
    void OnStartInput();
    void OnOpenSupport();
    void ShowPreloader() { preloader->OnShowPreloader(); }
    void HidePreloader() { preloader->OnHidePreloader(); }
    void HideProgress();
    void SetProgress(float value) { preloader->SetPercentage(value); }
    // An error stands still, without the dots that suggest work going on.
    void SetText(const std::string& text, bool isError) { preloader->SetMessage(text, !isError); }
    void ShowUserId(const std::string& id) { preloader->ShowUerId(id); }
    void OnRequestStartInput() { preloader->OnRequestStartInput(); }
    Ref<PreloaderModel> _preloaderModel;
};

/*
 * Declares the three notice views with their small inline handlers. A card reports through
 * closeSignal and passes itself, so one listener can serve several cards; the restart notice
 * reports through triggerSignal and passes its timer. The account notice has no signal: it calls
 * the function given to Init, from its button or from a click on the notice itself.
 */
#pragma once
#include "ui/UIComponent.h"

class BaseTimer;
class GameNotificationModel;

class GameNotificationView : public UIComponent {
public:
    using UIComponent::Init;
    virtual void Init(GameNotificationModel* model);
    virtual void InitImageLoader();
    void Render(float lifetime);  // in milliseconds
    void Clear();
    void DisposeImage();
    float baseHeight() const override;
    // A view that returns to the stage needs Init and Render again.
    void AfterRemovedFromStage() override { Clear(); }

    Signal<GameNotificationView*> closeSignal;
    Ref<Graphic> background;
    Ref<ImageLoader> notificationIcon;
    Ref<TextField> notificationText;
    Ref<ButtonSimpleWithLabel> actionButton;
    Ref<BaseButtonSimple> closeButton;
    Ref<GameNotificationModel> model;

private:
    void DispatchCloseNotificationSignal() { closeSignal.Invoke(this); }
    void OnCloseButtonClickHandler();
    void OnActionButtonClick();
    void OnImageLoadError();
    uint32_t timeout = 0;
    // Stays true from the first click until the next Init, so one card isn't acted on twice.
    bool isProcessing = false;
    VIEW(GameNotificationView)
};

// A message with the time that is left.
class RestartNotificationView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(BaseTimer* timer, const std::string& message);

    Signal<BaseTimer*> triggerSignal;
    Ref<TextField> messageView, timerView;

private:
    void UpdateTimerText();
    void OnTimerTrigger();
    Ref<BaseTimer> _timer;
    VIEW(RestartNotificationView)
};

class AccountDeleteNotificationView : public InteractiveUIComponent {
public:
    using UIComponent::Init;
    void Init(std::function<void()> interactionCallback, const std::string& message);

    Ref<TextField> messageView;
    Ref<BaseButtonSimple> infoButton;

protected:
    void OnMouseClickHandler() override {
        InteractiveUIComponent::OnMouseClickHandler();
        OnInfoButtonClick();
    }

private:
    void OnInfoButtonClick() {
        // An empty std::function throws when it is called.
        if (interactionCallback) interactionCallback();
    }
    std::function<void()> interactionCallback;
    VIEW(AccountDeleteNotificationView)
};

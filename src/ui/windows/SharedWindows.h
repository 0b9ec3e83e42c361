#pragma once
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "ui/windows/BaseWindow.h"
#include "ui/windows/WindowModels.h"

// The windows that features derive theirs from.

// A question with two answers. Every showing ends in exactly one of the two actions.
class ConfirmWindow : public BaseWindow {
public:
    void Init() override;

    Ref<TextField> description;
    Ref<ButtonSimpleWithLabel> cancelButton, confirmButton;

protected:
    void AfterModelSet() override { baseModel = As<ConfirmWindowBaseModel>(model); }
    void DrawContent() override;
    void AfterRemovedFromStage() override;
    virtual void UpdateButtonsLabels();
    virtual void OnConfirmButtonClick();
    void OnCancelButtonClick();
    bool isAsking() const { return executeCancelAction; }  // there is no answer yet

    Ref<ConfirmWindowBaseModel> baseModel;

private:
    bool executeCancelAction = false;
    VIEW(ConfirmWindow)
};

// A picture, a message, a button.
class BaseInfoWindow : public BaseWindow {
public:
    void OnCreate() override;

    Ref<ContextImagePreview> backgroundImage;
    Ref<TextField> messageView;
    Ref<ButtonSimpleWithLabel> refreshButton;

protected:
    void DrawContent() override;
    virtual void ButtonHandler() {}
    virtual std::string GetButtonLabel() const { return ""; }
    virtual std::string GetImageUrl() const { return ""; }
    virtual std::string GetMessage() const { return ""; }

private:
    VIEW(BaseInfoWindow)
};

// A message between ornaments, which make room for a long one.
class SimpleInfoWindow : public BaseWindow {
public:
    void Init() override;

    Ref<UIElementSimple> ornaments;
    Ref<TextField> description;
    Ref<ButtonSimpleWithLabel> button;
    int symbolsCountToDisableOrnaments = 120;

protected:
    void AfterModelSet() override { infoModel = As<InfoWindowModel>(model); }
    void DrawContent() override;
    virtual void OnButtonClick() { Close(); }
    virtual std::string GetButtonText() const;

    Ref<InfoWindowModel> infoModel;

private:
    VIEW(SimpleInfoWindow)
};

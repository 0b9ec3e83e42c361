#pragma once
#include "ui/UIComponent.h"

// Hears of every exception that nobody handled. A release tells the server; other builds show it on a panel.
class UnhandledExceptionLogger : public UIComponent {
public:
    void OnEnable() override;
    void OnDisable() override;
    void HandleLog(const std::string& text, const std::string& stackTrace);
    void OnReportButtonClick();
    void OnCloseButtonClick() { Close(); }
    void Close();

    Ref<TextField> label;
    Ref<UIContainer> bg;  // the panel; everything else lies on it
    Ref<BaseButtonSimple> closeButton, copyReportButton;
    std::string output, stack, message;  // of the last report

private:
    VIEW(UnhandledExceptionLogger)
};

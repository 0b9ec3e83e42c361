/*
 * Builds one report from an exception's text and stack and keeps it for the copy button. OnEnable
 * hides the panel and installs the global exceptionHook, which leads to HandleLog; OnDisable takes
 * away the hook and the button listeners.
 */
#include "app/shell/UnhandledExceptionLogger.h"
#include "app/base/LocalSetting.h"
#include "engine/core/ExceptionHook.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "net/ExternalLogger.h"
#include "ui/buttons/Buttons.h"

PARTS(UnhandledExceptionLogger, UIComponent, label, bg, OPTIONAL, closeButton, copyReportButton)
TEMPLATE(UnhandledExceptionLogger, "Prefabs/View/UnhandledExceptionLogger")

void UnhandledExceptionLogger::OnEnable() {
    UIComponent::OnEnable();
    Close();
    if (copyReportButton) copyReportButton->onButtonClick.Add(this, &UnhandledExceptionLogger::OnReportButtonClick);
    if (closeButton) closeButton->onButtonClick.Add(this, &UnhandledExceptionLogger::OnCloseButtonClick);
    // The hook is global and could be called after this view is gone, so it holds only a weak
    // reference.
    exceptionHook = [self = Weak(this)](const std::string& text, const std::string& stackTrace) {
        if (self) self->HandleLog(text, stackTrace);
    };
}

void UnhandledExceptionLogger::OnDisable() {
    exceptionHook = nullptr;
    if (copyReportButton) copyReportButton->onButtonClick.RemoveAll();
    if (closeButton) closeButton->onButtonClick.RemoveAll();
    UIComponent::OnDisable();
}

void UnhandledExceptionLogger::HandleLog(const std::string& text, const std::string& stackTrace) {
    // While the panel is open the first report stays and later ones are dropped. A release doesn't
    // open it here, so there each exception is logged.
    if (bg->visible()) return;
    output = text;
    stack = stackTrace;
    message = "OUTPUT:\n" + output + "\nSTACK:\n" + stack;
    if (LocalSetting::isReleaseBuild())
        return ExternalLogger::LogError("[application] unhandled exception: " + message);
    bg->SetVisible(true);
    label->SetText(message);
}

void UnhandledExceptionLogger::OnReportButtonClick() { Clipboard::CopyToClipboard(message); }
void UnhandledExceptionLogger::Close() { bg->SetVisible(false); }

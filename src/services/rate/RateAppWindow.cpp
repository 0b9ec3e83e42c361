/*
 * Shows the rating window with an accept and a decline button. Each click passes the answer to the
 * handler held by the window's model and then closes the window; the texts are translated at
 * drawing.
 */
#include "services/rate/RateAppWindow.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "services/rate/RateAppHandler.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/windows/BaseWindow.h"

namespace {
class RateAppWindow : public BaseWindow {
    void Init() override {
        BaseWindow::Init();
        // The handlers are added once in Init and fetch the model only at the click, so they act
        // on the model that the window has at that moment.
        acceptButton->OnButtonClickSignal.Add(this, [this] {
            As<RateAppWindowModel>(model)->handler->ShowRateApp();
            Close();
        });
        declineButton->OnButtonClickSignal.Add(this, [this] {
            As<RateAppWindowModel>(model)->handler->CloseRateApp();
            Close();
        });
    }
    void DrawWindow() override {
        SetHeaderText(Translate("ui_rate_app_title"));
        description->SetText(Translate("ui_rate_app_description"));
        acceptButton->SetLabelText(Translate("ui_rate_app_accept"));
        declineButton->SetLabelText(Translate("ui_rate_app_decline"));
    }

    Ref<TextField> description;
    Ref<ButtonSimpleWithLabel> declineButton, acceptButton;
    VIEW(RateAppWindow)
};
PARTS(RateAppWindow, BaseWindow, description, MINOR, declineButton, acceptButton)
WINDOW(RateAppWindow, "rate_app", "FramelessWindow/RateAppWindow")
}  // namespace

// The name has to match the one under which the window is registered above, as it ties model and
// view together.
RateAppWindowModel::RateAppWindowModel(RateAppHandler* handler) : WindowBaseModel("rate_app"), handler(handler) {}

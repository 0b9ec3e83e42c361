/*
 * Draws a window with a fixed translated message and a button whose press goes to the model's
 * HandleRefreshButtonClick. It registers itself under the type "disconnect".
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/windows/BaseWindow.h"
#include "ui/windows/WindowModels.h"

namespace {
class DisconnectedWindow : public BaseWindow {
    void Init() override {
        BaseWindow::Init();
        textMessage->SetText(Translate("ui_disconnected_window_message"));
        buttonReload->SetLabelText(Translate("ui_button_refresh"));
        // The model is looked up at the press, so Init itself needs none.
        buttonReload->OnButtonClickSignal.Add(this,
                                              [this] { As<DisconnectWindowModel>(model)->HandleRefreshButtonClick(); });
    }

    Ref<TextField> textMessage;
    Ref<ButtonSimpleWithLabel> buttonReload;
    VIEW(DisconnectedWindow)
};
PARTS(DisconnectedWindow, BaseWindow, textMessage, buttonReload)
WINDOW(DisconnectedWindow, "disconnect", "DisconnectedWindow")
}  // namespace

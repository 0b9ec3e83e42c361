/*
 * Fills the dialog's texts on its first frame and wires two buttons: one quits the engine at once,
 * the other has the alert controller clear the alert away.
 */
#include "ui/windows/EscapeWindow.h"
#include "app/base/Translator.h"
#include "engine/Engine.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"

PARTS(EscapeWindow, AlertWindow, TITLE, HeaderTextBox, MessageTextBox, ButtonApplicationEscape, CLOSE,
      ButtonWindowClose)
TEMPLATE(EscapeWindow, "Prefabs/Windows/EscapeWindow")

void EscapeWindow::OnFirstFrame() {
    HeaderTextBox->SetText(Translate("escape_window_title"));
    MessageTextBox->SetText(Translate("escape_window_message"));
    ButtonApplicationEscape->SetLabelText(Translate("escape_window_button_escape"));
    ButtonApplicationEscape->OnButtonClickSignal.Add(this, [] { Engine::Quit(); });
    ButtonWindowClose->OnButtonClickSignal.Add(this, [this] {
        // The controller is held weakly and is empty until Init, so it is tested at the press.
        if (systemAlertController) systemAlertController->HideAlert();
    });
}

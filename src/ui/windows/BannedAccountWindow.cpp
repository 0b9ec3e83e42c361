/*
 * Fills the ban alert with its translated title, message and button label when it is added to the
 * stage, and passes a press of the button on to the support service.
 */
#include "ui/windows/BannedAccountWindow.h"
#include "app/base/ISupportService.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "foundation/LanguageUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"

PARTS(BannedAccountWindow, AlertWindow, TITLE, _headerTextBox, _messageLabel, _actionButton)
TEMPLATE(BannedAccountWindow, "Prefabs/Windows/BannedAccountWindow")

void BannedAccountWindow::AfterAddedToStage() {
    _headerTextBox->SetText(PreloaderTranslator::Translate("ban_window_title"));
    _messageLabel->SetText(PreloaderTranslator::Translate("ban_window_message"));
    _actionButton->SetLabelText(PreloaderTranslator::Translate("ban_window_support_button"));
    _actionButton->OnButtonClickSignal.Add(this, [this] {
        // Without a support service the press does nothing.
        if (SupportService) SupportService->OpenSupport();
    });
}

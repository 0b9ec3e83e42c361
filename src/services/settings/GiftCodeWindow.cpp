/*
 * Lets the player type a gift code and have it checked by the server through
 * PreferencesController. The apply button is off while a request runs and after an error, and
 * editing the text switches it on again. Since the request is awaited, its answer is used only if
 * the same model is still shown and open. Success closes all windows, and a failure shows a
 * message at the input.
 */
#include "services/settings/GiftCodeWindow.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "services/settings/PreferencesController.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/controls/TextInput.h"
#include "ui/windows/BaseWindow.h"

GiftCodeWindowModel::GiftCodeWindowModel(PreferencesController* preferences)
    : WindowBaseModel("gift_code"), preferences(preferences) {
    _headerText = Translate("ui_gift_code_window_header");
}

namespace {
class GiftCodeWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        codeInput->Init();
        description->SetText(Translate("ui_gift_code_window_description"));
        applyButton->SetLabelText(Translate("ui_gift_code_btn_apply"));
        applyButton->OnButtonClickSignal.Add(this, [this] { ApplyCode().Forget(); });
        cancelButton->SetLabelText(Translate("ui_gift_code_btn_cancel"));
        cancelButton->OnButtonClickSignal.Add(this, [this] { preferences()->CloseAllWindows(); });
    }

protected:
    // Each drawing starts from an empty input without an error.
    void DrawContent() override {
        codeInput->changeSignal.Add(this, &GiftCodeWindow::SetDefaultWindow);
        SetDefaultWindow("");
    }

private:
    PreferencesController* preferences() const { return As<GiftCodeWindowModel>(model)->preferences; }

    // Also the handler of the input's change signal, so an edit clears the old error and enables
    // the button for another try.
    void SetDefaultWindow(const std::string& inputText) {
        codeInput->SetText(inputText);
        applyButton->SetInteractable(true);
        codeInput->DisableErrorMessage();
    }

    // The button stays off until the text changes, so the rejected code can't simply be sent
    // again.
    void SetErrorWindow(const char* errorAlias) {
        applyButton->SetInteractable(false);
        codeInput->EnableErrorMessage(errorAlias);
    }

    // The button waits for the answer: a second tap would be told that the code is used up.
    Task<> ApplyCode() {
        // The Ref keeps the model alive during the wait, so the comparison afterwards is with a
        // living object.
        const Ref<WindowBaseModel> asking = model;
        applyButton->SetInteractable(false);
        // Copied before the wait, as the player can go on typing meanwhile.
        const std::string code = codeInput->text();
        const std::string status = co_await preferences()->ApplyGiftCode(code);
        // By now the window may be closed or have another model, and then the answer no longer
        // concerns it.
        if (model != asking || !asking->isOpenWindow) co_return;
        // Tested before the text is compared: an applied code closes the windows even if the input
        // has been edited since.
        if (status == CodeApplyStatus::SUCCESS) CodeAppliedHandler();
        else if (codeInput->text() != code) co_return;  // he has corrected it meanwhile
        else if (status == CodeApplyStatus::MISSING) SetErrorWindow("ui_gift_code_error_missing");
        else if (status == CodeApplyStatus::INVALID) SetErrorWindow("ui_gift_code_error_invalid");
        else SetErrorWindow("ui_gift_code_error");
    }

    void CodeAppliedHandler() { preferences()->CloseAllWindows(); }

    Ref<TextField> description;
    Ref<GiftCodeInput> codeInput;
    Ref<ButtonSimpleWithLabel> cancelButton, applyButton;
    VIEW(GiftCodeWindow)
};
PARTS(GiftCodeWindow, BaseWindow, description, codeInput, MINOR, cancelButton, applyButton)
WINDOW(GiftCodeWindow, "gift_code", "GiftCodeWindow")
}  // namespace

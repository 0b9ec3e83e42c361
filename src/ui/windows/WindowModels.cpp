/*
 * Fills in the models of the shared windows. A constructor passes its window type to
 * WindowBaseModel and adds what that window needs, often a translated header. Confirm models hand
 * the player's answer to their IConfirmData, and dialog models hand their log calls to the
 * IDialogModel.
 */
#include "ui/windows/WindowModels.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/ReloadScene.h"
#include "app/base/Translator.h"
#include "data/WindowConfigs.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/quests/Dialogs.h"
#include "data/raw/MapObjectAttributes.h"

std::string IConfirmData::confirmButtonDescription() const { return Translate("ui_button_confirm"); }
std::string IConfirmData::cancelButtonDescription() const { return Translate("ui_button_cancel"); }
// An empty list stands for a price in premium currency alone.
std::vector<Ref<CostModel>> IConfirmPurchase::confirmCosts() const { return {}; }

ConfirmWindowBaseModel::ConfirmWindowBaseModel(IConfirmData* data, std::string type)
    : WindowBaseModel(std::move(type)), model(data) {
    _headerText = Translate("ui_window_header_confirm");
    // Ties the window to its subject, which lets ConfirmAction see whether that is over.
    about.Add(As<ISubject>(data));
}

// A yes that comes after the subject is over counts as a cancel, so nothing is carried out for
// something that has gone.
void ConfirmWindowBaseModel::ConfirmAction() { about.isOver() ? model->CancelAction() : model->ConfirmAction(); }

ConfirmItemOperationWindowBaseModel::ConfirmItemOperationWindowBaseModel(PlayerPreferences* userPreference,
                                                                         IConfirmPurchase* target,
                                                                         std::vector<Ref<CostModel>> items,
                                                                         ConfirmPurchaseType purchaseType,
                                                                         std::string type)
    : ConfirmWindowBaseModel(target, std::move(type)),
      confirmItems(std::move(items)),
      confirmPurchaseType(purchaseType),
      userPreference(userPreference),
      confirmTarget(target) {
    // Closing a window below leaves the question open.
    canCloseByParent = false;
}
bool ConfirmItemOperationWindowBaseModel::confirmWindowRequired() const {
    // Without preferences the answer is to ask, and SetConfirmWindowRequired then has nothing to
    // store.
    return !userPreference || userPreference->confirmWindowRequired();
}
void ConfirmItemOperationWindowBaseModel::SetConfirmWindowRequired(bool value) {
    if (userPreference) userPreference->SetConfirmWindowRequired(value);
}

InfoWindowDataBase::InfoWindowDataBase(const RawInteractionConfigData& raw)
    : _headerAlias(raw.header),
      _messageAlias(raw.message),
      _windowType(raw.window_type),
      _imageFileId(raw.image_file_id) {}

// "info" holds until SetData replaces it with the type the data names. Without data the header
// stays empty.
InfoWindowModel::InfoWindowModel(IInfoWindowData* data) : WindowBaseModel("info") {
    canCloseByParent = false;
    if (data) SetData(data);
}
void InfoWindowModel::SetData(IInfoWindowData* value) {
    _data = value;
    _headerText = Translate(value->headerAlias());
    // The layer picks the view by type, so this has to happen before the window is opened.
    type = value->windowType();
}

FramelessWindowModel::FramelessWindowModel(std::string type) : WindowBaseModel(std::move(type)) {
    _headerText = Translate("ui_congratulations") + "!";
}
void FramelessWindowModel::InitConfig() {
    // A configuration the library already has for this type wins, which also makes repeated calls
    // harmless.
    if (!Library::Instance().GetWindowConfig(type)) AddWindowConfig();
}
void FramelessWindowModel::AddWindowConfig() {
    Library::Instance().AddWindowConfig(type, New<FramelessWindowConfig>("frameless"));
}

DialogWindowModel::DialogWindowModel(const DialogData* data, IDialogModel* dialogModel,
                                     IDialogCloseWatcher* closeWatcher)
    : WindowBaseModel("dialog"), dialogData(data), dialogModel(dialogModel), closeWatcher(closeWatcher) {}
// The three log calls need a dialogModel; only closeWatcher may be null.
void DialogWindowModel::LogView() { dialogModel->LogDialogViewed(); }
void DialogWindowModel::LogReviewed() { dialogModel->LogDialogReviewed(); }
void DialogWindowModel::LogSkip() { dialogModel->LogDialogSkip(); }

ComingSoonWindowModel::ComingSoonWindowModel(std::string message, std::string imageUrl)
    : WindowBaseModel("coming_soon"), message(std::move(message)), imageUrl(std::move(imageUrl)) {
    _headerText = Translate("ui_window_header_coming_soon");
}
// Starts with empty texts and replaces them from the configuration; without one they stay empty.
ComingSoonWindowModel::ComingSoonWindowModel() : ComingSoonWindowModel("", "") {
    const auto& library = Library::Instance();
    if (!library.config) return;
    message = Translate(library.config->comingSoonMessageAlias);
    imageUrl = library.GetFileUrl(library.config->comingSoonImageFileId);
}

ScreenShotWindowModel::ScreenShotWindowModel(Texture*) : WindowBaseModel("screenshot") {
    _headerText = Translate("ui_screenshot_window_header");
}
SendCommandWindowModel::SendCommandWindowModel() : WindowBaseModel("command") {
    _headerText = Translate("ui_header_send_command");
}

DisconnectWindowModel::DisconnectWindowModel() : WindowBaseModel("disconnect") {
    // Set after the base class has made both true. BlockWindowForAnimate writes the same canClose,
    // so calling it with true would lift this half of the block.
    canClose = canCloseByParent = false;
    _headerText = Translate("ui_window_header_disconnected");
}
void DisconnectWindowModel::HandleRefreshButtonClick() { ReloadScene::DestroyAllDontDestroyOnLoadObjects(); }

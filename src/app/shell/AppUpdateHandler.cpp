/*
 * Asks the store for its build number and, if that is newer than the installed one, puts up an
 * alert that leads to the download page. CheckForNewVersion settles what needs no store, then
 * passes the installed build number to CheckForUpdate, which awaits the answer and compares. Both
 * write their progress to one static log, shared by all handlers and read through
 * GetCheckVersionLog.
 */
#include "app/shell/AppUpdateHandler.h"
#include "app/base/LocalSetting.h"
#include "foundation/LanguageUtil.h"
#include "foundation/Logger.h"
#include "net/ExternalLogger.h"
#include "net/IDataAccessLayer.h"
#include "net/Network.h"
#include "ui/windows/SystemAlerts.h"

std::string AppUpdateHandler::_checkVersionLog;

AppUpdateHandler::AppUpdateHandler(SystemAlertController* systemAlertController, IDataAccessLayer* dataAccessLayer,
                                   Ref<IStoreUpdateService> store)
    : _systemAlertController(systemAlertController), _dataAccessLayer(dataAccessLayer), _store(std::move(store)) {}

void AppUpdateHandler::AddToLog(const std::string& value) {
    // The line break goes before each entry, so the log itself begins with one.
    _checkVersionLog += "\n" + value;
    Logger::LogInfo("[app update] " + value);
}

Task<bool> AppUpdateHandler::CheckForNewVersion() {
    if (!_dataAccessLayer->CheckInternetReachability()) throw NetworkUnreachableException();
    const VersionInfo& installed = LocalSetting::GetVersionInfo();
    if (installed.version.empty()) throw std::runtime_error("Unable to load version info");
    AddToLog("Check version started");
    if (!LocalSetting::isReleaseBuild()) {
        AddToLog("Check version not available for development build");
        co_return false;
    }
    co_return co_await CheckForUpdate(installed.androidBundleVersionCode);
}

Task<bool> AppUpdateHandler::CheckForUpdate(int bundleVersionCode) {
    AddToLog("Check version coroutine started. Application bundle id:" + std::to_string(bundleVersionCode));
    const StoreAnswer answer = co_await _store->GetUpdateInfo();
    AddToLog("Check version coroutine completed");
    // NoStoreUpdateService answers "StoreNotFound", so a handler made without a store ends here
    // with false, as after a failed request.
    if (!answer.errorCode.empty()) {
        ExternalLogger::LogError("[app update] unable to get new Android app version. Error code:" + answer.errorCode);
        AddToLog("Check version coroutine operation failed with error code:" + answer.errorCode);
        co_return false;
    }
    AddToLog("Check version coroutine operation is successful");
    if (!answer.availableVersionCode) {
        AddToLog("Check version coroutine operation result is null");
        co_return false;
    }
    // Strictly greater: with 120 installed, 121 in the store brings the alert, while 120 or 119
    // does not.
    if (*answer.availableVersionCode > bundleVersionCode) {
        ShowUpdateAlert();
        co_return true;
    }
    AddToLog("Check version. New version already installed. Available version: " +
             std::to_string(*answer.availableVersionCode));
    co_return false;
}

void AppUpdateHandler::ShowUpdateAlert() {
    // The download address is looked up when the callback runs, not when the alert is made.
    SystemNotificationData data(PreloaderTranslator::Translate("ui_mobile_new_version_available"),
                                [] { Device::OpenUrl(LocalSetting::GetApplicationDownloadUlr()); });
    data.button_label_alias = "ui_mobile_btn_update";
    data.canClose = false;
    _systemAlertController->ShowSystemAlert(data, true);
}

#pragma once
#include <optional>
#include <string>
#include "engine/core/Task.h"

class IDataAccessLayer;
class SystemAlertController;

struct StoreAnswer {
    std::string errorCode;                    // none: it went well
    std::optional<int> availableVersionCode;  // of the build in the store
};

// The store from which the game was installed.
class IStoreUpdateService {
public:
    virtual Task<StoreAnswer> GetUpdateInfo() = 0;
};

// A machine without a store.
class NoStoreUpdateService : public Object, public IStoreUpdateService {
public:
    Task<StoreAnswer> GetUpdateInfo() override { co_return StoreAnswer{"StoreNotFound", {}}; }
};

// Keeps an outdated build from starting.
class AppUpdateHandler : public Object {
public:
    AppUpdateHandler(SystemAlertController* systemAlertController, IDataAccessLayer* dataAccessLayer,
                     Ref<IStoreUpdateService> store = New<NoStoreUpdateService>());
    Task<bool> CheckForNewVersion();  // true: the player is sent to the store; throws without a network
    static const std::string& GetCheckVersionLog() { return _checkVersionLog; }

private:
    Task<bool> CheckForUpdate(int bundleVersionCode);
    void ShowUpdateAlert();
    static void AddToLog(const std::string& value);
    static std::string _checkVersionLog;
    SystemAlertController* _systemAlertController;
    IDataAccessLayer* _dataAccessLayer;
    Ref<IStoreUpdateService> _store;
};

/*
 * Declares the developer menu's operations and the model of the window that offers them. The
 * window reaches the operations through its model's Ref to the menu, and reads the switches from
 * the menu's public preferences.
 */
#pragma once
#include "ui/windows/WindowBaseModel.h"

class DeveloperPreferences;
class IDataAccessLayer;
class UserInterfaceModel;

// The tools of a developer's account: what the developer window does.
class DeveloperContextMenuModel : public Object {
public:
    DeveloperContextMenuModel(DeveloperPreferences* preferences, UserInterfaceModel* uiModel,
                              IDataAccessLayer* dataAccessLayer);
    ~DeveloperContextMenuModel() override;

    void OnChangeSpeedMode();
    void OnChangeDebugPanelVisible();
    void OnChangeDeveloperTipsVisibleChange();
    void OnShowAliasesChange();
    void OnCollectAnalytics();

    void OnClearStocks();
    void OnGetDeveloperResourcePack();
    void OnGetNextLevel();
    void OnResetResources();
    void OnPetLevelUp();
    void OnVipLevelUp();
    void OnVipLevelDown();
    void OnResetProgress();
    void OnSaveProgress();
    void OnEventStop();

    void OnChangeEnvironment(const std::string& name);
    void OnStartDialog(const std::string& text);        // a text that is no number throws
    void OnUserChangeRequest(const std::string& text);  // the same
    void OnClearPreferences();

    // Public because the window draws its switches from it, listens to its change signal and
    // toggles the season mode on it directly.
    Ref<DeveloperPreferences> preferences;

private:
    void ShowWindow();

    // Plain pointers, here and below: the menu doesn't keep these two alive, so they must outlast
    // it.
    UserInterfaceModel* uiModel = nullptr;
    IDataAccessLayer* dataAccessLayer = nullptr;
};

class DeveloperWindowModel : public WindowBaseModel {
public:
    // The name given to the base is the same one that the window class is registered under, so the
    // two must change together.
    explicit DeveloperWindowModel(DeveloperContextMenuModel* menuModel)
        : WindowBaseModel("developer"), menuModel(menuModel) {}
    std::string headerText() const override { return "Developer Menu"; }

    // Keeps the menu alive for as long as the window's model exists, whoever else lets go of it.
    Ref<DeveloperContextMenuModel> menuModel;
};

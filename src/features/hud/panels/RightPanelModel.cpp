/*
 * Holds the state behind the right panel and tells listeners when it changes. Setters store first
 * and signal afterwards, so a handler that reads the model back sees the new value. Requests to
 * open an offer window are passed to the PanelModelController.
 */
#include "features/hud/panels/RightPanelModel.h"
#include "features/hud/panels/PanelModelController.h"
#include "services/settings/PreferencesController.h"

bool FastAccessDropDownModel::hiddenStateEnabled() const {
    // The preferences controller may be null, which reads as not hidden; PanelModel itself must
    // not be.
    return PanelModel->preferencesController && PanelModel->preferencesController->hiddenStateEnabled();
}
void FastAccessDropDownModel::UpdateNewsNotification(bool hasNotification) {
    newsHasNotification = hasNotification;
    updateNotificationsSignal.Invoke();
}
void FastAccessDropDownModel::OnChangeSupportNotificationStatus(bool status) {
    settingsHasNotification = status;
    updateNotificationsSignal.Invoke();
}

// Within the initializers panelModel means the parameter, so the drop-down model receives it
// although the member of that name is set later.
RightPanelModel::RightPanelModel(PanelModelController* panelModel)
    : FastAccessModelDropDown(New<FastAccessDropDownModel>(panelModel)), panelModel(panelModel) {}
void RightPanelModel::DelegateOpenSpecialOfferWindow() { panelModel->DelegateOpenSpecialOfferWindow(); }
void RightPanelModel::DelegateOpenQuestChainOfferWindow() { panelModel->DelegateOpenQuestChainOfferWindow(); }
// Replaces the former list as a whole, and signals even when the new one is equal or empty.
void RightPanelModel::SetLocalRatings(Shortcuts value) {
    _localRatings = std::move(value);
    localRatingsChangedSignal.Invoke();
}

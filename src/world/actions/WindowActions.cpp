/*
 * Answers the use of a world object with a window, a notification or a hint. The window actions
 * build the model of their window in CreateWindowParameters, and the code that shows, refreshes or
 * adjusts a window works on windowParameters. The other actions override Execute or AfterExecute
 * and call the target or the interface model directly.
 */
#include "world/actions/WindowActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/HelperController.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/objects/AreaUnlockModel.h"
#include "world/objects/ComingSoonModel.h"
#include "world/objects/DecorationModel.h"
#include "world/objects/PlaceLockerModel.h"
#include "world/windows/ObjectWindowModels.h"

Ref<WindowBaseModel> ShowBuildWindowAction::CreateWindowParameters() { return New<BuildWindowModel>(target.get()); }

Ref<WindowBaseModel> ShowUpgradeWindowAction::CreateWindowParameters() { return New<UpgradeWindowModel>(target.get()); }
void ShowUpgradeWindowAction::ShowWindow() { userData->uiModel()->ShowWindow(windowParameters, true); }

void ShowUpgradableObjectWindowAction::SetShowUpgradeButton(bool value) {
    // The flag goes straight to the window model and is not stored in the action, so a call while
    // windowParameters holds another kind of model has no effect.
    if (auto* model = As<UpgradableObjectWindowModel>(windowParameters)) model->showUpgradeButton = value;
}

Ref<WindowBaseModel> ShowChangeLocationWindowAction::CreateWindowParameters() {
    auto* unlocker = As<AreaUnlockModel>(target);
    // The result is null when the target is not an area unlocker or has no user location yet to
    // change to.
    return unlocker && unlocker->GetUserLocation()
               ? New<ChangeLocationWindowModel>(target.get(), unlocker->GetUserLocation())
               : Ref<WindowBaseModel>();
}

Ref<WindowBaseModel> EntityUnlockShowWindowAction::CreateWindowParameters() {
    auto* unlocker = As<EntityUnlockModel>(target);
    // The target must be an EntityUnlockModel, since the window type is read from it with no
    // fallback.
    return New<EntityUnlockWindowModel>(unlocker, unlocker->GetWindowType());
}

Ref<WindowBaseModel> ShowPlaceLockerWindowAction::CreateWindowParameters() {
    return New<PlaceLockerWindowModel>(As<PlaceLockerModel>(target));
}

Ref<WindowBaseModel> ComingSoonWindowAction::CreateWindowParameters() {
    auto* object = As<ComingSoonModel>(target);
    return New<ComingSoonWindowModel>(object->description(), object->imageUrl());
}

ShowInfoWindowAction::ShowInfoWindowAction(ObjectModel* target, IUserData* userData, IInfoWindowData* info)
    : ShowWindowAction(target, userData), info(info) {}
Ref<WindowBaseModel> ShowInfoWindowAction::CreateWindowParameters() { return New<InfoWindowModel>(info.get()); }
// Execute is replaced as a whole, so neither BeforeExecute nor AfterExecute is called from here,
// and the target plays no part.
void ShowComingSoonSimpleWindowAction::Execute() { userData->uiModel()->ShowWindow(New<ComingSoonWindowModel>()); }

ShowGroupHallWindowAction::ShowGroupHallWindowAction(ObjectModel* target, IUserData* userData)
    : ShowWindowAction(target, userData) {
    ignoreIfQueued = true;
}

void ShowGroupHallWindowAction::AfterExecute() {
    UserInterfaceModel* ui = userData->uiModel();
    // This test has to come before CloseAllWindows, which would close this window too. If it is
    // already the current one, it is refreshed in place.
    if (windowParameters && ui->IsCurrentWindow(windowParameters)) {
        ui->UpdateWindow(windowParameters);
        return;
    }
    ui->CloseAllWindows();
    ShowWindow();
}

void ShowBusyTextNotificationAction::AfterExecute() {
    HelperController::HideHelper(false);
    target->ShowHintTextNotification();
}

// The text is translated once, at construction, so a later change of language does not reach it.
ShowDecorationHintMessageAction::ShowDecorationHintMessageAction(ObjectModel* target, IUserData* userData,
                                                                 const std::string& messageAlias)
    : AbstractObjectAction(target, userData), message(Translate(messageAlias)) {}
void ShowDecorationHintMessageAction::AfterExecute() {
    if (auto* decoration = As<DecorationModel>(target)) decoration->ShowHintMessage(message);
}

void ShowSocialHintAction::AfterExecute() {
    // The input state is set before the hint is asked for, and the hint is requested even when
    // there is no input handler.
    if (auto* input = userData->cursorModesController()->inputStateHandler()) input->SetSocialHintState(target);
    target->GetVisitHint();
}

/*
 * Decides whether a window still owes the player its tutorial, and shows the slides. Requests come
 * from callers or from an open window's tutorial signal, and both meet in ShowTutorial, which
 * fills the single window model and passes it on by signal. What has been seen is kept in the
 * preferences under the window's type.
 */
#include "features/hud/tutorial/TutorialService.h"
#include "app/base/Translator.h"
#include "data/Tutorials.h"
#include "data/WindowConfigs.h"
#include "data/library/Library.h"
#include "services/settings/PreferencesController.h"
#include "ui/windows/WindowQueues.h"

TutorialWindowModel::TutorialWindowModel() : FramelessWindowModel("tutorial") {
    _headerText = Translate("ui_tutorial_header");
    InitConfig();
}
int TutorialWindowModel::GetSlideIndex() const { return _TutorialData ? _TutorialData->GetSlideIndexByTag(Tag) : 0; }
void TutorialWindowModel::AddWindowConfig() { Library::Instance().AddWindowConfig(type, New<TutorialWindowConfig>()); }

TutorialService::TutorialService(WindowObjectService* windowObjectService, PreferencesController* preferencesController)
    : _preferencesController(preferencesController) {
    windowObjectService->windowService->openWindowSignal.Add(this, &TutorialService::OnOpenWindow);
}

bool TutorialService::IsTutorialRequiredForWindow(const std::string& windowType) const {
    WindowConfigData* config = Library::Instance().GetWindowConfig(windowType);
    return config && config->HasTutorial() && !_preferencesController->preferences->IsdTutorialViewed(windowType);
}

void TutorialService::ShowTutorialForWindow(const std::string& windowType, std::function<void()> onTutorialClosed) {
    // Relies on IsTutorialRequiredForWindow having returned true, since the config is used without
    // a test.
    ShowTutorial(Library::Instance().GetWindowConfig(windowType)->GetTutorial(), "", std::move(onTutorialClosed));
    // Saved as soon as the slides are requested, so closing them early counts as seen too.
    _preferencesController->SaveViewedTutorial(windowType);
}

void TutorialService::ShowTutorial(TutorialData* tutorialData, const std::string& tag,
                                   std::function<void()> onTutorialClose) {
    TutorialWindowModel* model = GetTutorialWindowModel(tutorialData, tag);
    ShowTutorialSignal.Invoke(model, true, false);
    if (onTutorialClose) model->closeSignal.Add(this, std::move(onTutorialClose), 0, true);
}

TutorialWindowModel* TutorialService::GetTutorialWindowModel(TutorialData* tutorialData, const std::string& tag) {
    // One model serves each tutorial in turn: a new request overwrites its data and tag.
    if (!_tutorialWindowModel) _tutorialWindowModel = New<TutorialWindowModel>();
    _tutorialWindowModel->_TutorialData = tutorialData;
    _tutorialWindowModel->Tag = tag;
    return _tutorialWindowModel;
}

void TutorialService::OnOpenWindow(WindowBaseModel* model) {
    model->tutorialSignal.Add(this, &TutorialService::OnTutorialSignal);
    // Clearing the listeners on close keeps a model that is opened again from answering one
    // request twice.
    model->closeSignal.Add(this, [model] { model->tutorialSignal.RemoveAll(); }, 0, true);
}

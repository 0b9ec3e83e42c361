#pragma once
#include <functional>
#include "ui/windows/WindowModels.h"

class PreferencesController;
class WindowObjectService;

// The slides to show, and the one to begin with.
class TutorialWindowModel : public FramelessWindowModel {
public:
    TutorialWindowModel();
    int GetSlideIndex() const;

    Ref<TutorialData> _TutorialData;
    std::string Tag;

protected:
    void AddWindowConfig() override;
};

// Shows a window's slide tutorial before the player opens it for the first time, and whenever its button asks for it.
class TutorialService : public Object {
public:
    TutorialService(WindowObjectService* windowObjectService, PreferencesController* preferencesController);
    bool IsTutorialRequiredForWindow(const std::string& windowType) const;
    void ShowTutorialForWindow(const std::string& windowType, std::function<void()> onTutorialClosed);
    void ShowTutorial(TutorialData* tutorialData, const std::string& tag, std::function<void()> onTutorialClose = {});

    Signal<WindowBaseModel*, bool, bool> ShowTutorialSignal;  // modal; ignored if it is queued

private:
    void OnOpenWindow(WindowBaseModel* model);
    void OnTutorialSignal(TutorialData* data, const std::string& tag) { ShowTutorial(data, tag); }
    TutorialWindowModel* GetTutorialWindowModel(TutorialData* tutorialData, const std::string& tag);

    Ref<PreferencesController> _preferencesController;
    Ref<TutorialWindowModel> _tutorialWindowModel;
};

#pragma once
#include <string>
#include "engine/core/Signal.h"
#include "ui/About.h"

class TutorialData;

// What a feature builds to open a window: its type names the view's template.
class WindowBaseModel : public Object {
public:
    explicit WindowBaseModel(std::string type);

    virtual std::string headerText() const { return _headerText; }

    virtual void CloseWindow() { needCloseSignal.Invoke(); }     // as if its close button was pressed
    virtual void UpdateBy(WindowBaseModel* baseModel);           // a newer model of the same kind
    virtual bool ShowsSame(const WindowBaseModel* other) const;  // one window is enough for both
    void OnWidowOpen();
    void OnWindowClose();
    void BlockWindowForAnimate(bool value) { canClose = value; }

    Signal<> closeSignal;  // raised twice in a closing: bind once
    Signal<> needCloseSignal;
    Signal<> updateViewSignal;
    Signal<TutorialData*, const std::string&> tutorialSignal;

    std::string type;
    About about;
    bool canClose = true;
    bool canCloseByParent = true;
    bool isOpenWindow = false;

protected:
    virtual void AfterWindowClosed() {}
    virtual void AfterWindowOpened() {}

    std::string _headerText;
};

#pragma once
#include <string>
#include "ui/UIComponent.h"
#include "ui/windows/WindowBaseModel.h"

class Canvas;
class CanvasFit;
class ISoundActionData;
class LayoutComponentsWindow;
class OffsetToggleComponent;
class UpgradeButton;
class WindowConfigData;
class WindowHeaderBase;

// The view of a window. Whoever writes one names its parts, binds its buttons in Init and overrides DrawContent:
//     class GiftWindow : public BaseWindow {
//         void Init() override {
//             BaseWindow::Init();
//             openButton->OnButtonClickSignal.Add(this, &GiftWindow::Open);
//         }
//         void DrawContent() override { message->SetText(As<GiftWindowModel>(model)->message); }
//         ...
//         VIEW(GiftWindow)
//     };
//     PARTS(GiftWindow, BaseWindow, message, openButton)
//     WINDOW(GiftWindow, "gift", "GiftWindow")
// Views are kept and shown again: what outlives a showing (models, timers) is heard from AfterAddedToStage to
// AfterRemovedFromStage.
class BaseWindow : public UIComponent, public ISpeaker {
public:
    FadeGroup* CanvasGroup() const;
    bool CanClose() const { return model->canClose; }
    bool CanCloseByParent() const { return model->canCloseByParent; }
    int SortingOrder() const;
    void SetSortingOrder(int value);
    WindowHeaderBase* Header() const;
    void SetHeader(WindowHeaderBase* value);
    WindowConfigData* GetWindowConfig() const { return config; }
    template<class T>
    T* CastWindowConfig() const {
        return dynamic_cast<T*>(config.get());
    }
    bool HasTutorial() const;
    virtual std::string GetTutorialTag() const { return ""; }
    const ISoundActionData* GetOpenWindowSoundData() const;
    const ISoundActionData* GetCloseWindowSoundData() const;

    void OnCreate() override;
    void OnDisable() override;
    void OnDestroy() override { OnRemovedFromStage(); }
    void Init() override;
    void OnAddedToStage() override;
    void OnRemovedFromStage() override;

    void SetModel(WindowBaseModel* value);
    virtual void DrawWindow();
    virtual void BeforeClose();
    virtual void OnAnimationEnd() {}
    virtual void OnOverlayClick() {}  // a tap beside it
    void Close() { CloseSignal.Invoke(); }
    void AddSubjects(About& about) const override;
    void FocusIn();
    void FocusOut();

    Signal<> CloseSignal;
    std::string type;
    Ref<WindowBaseModel> model;
    bool IsAnimated = true;
    bool HasHoledBackground = false;
    bool RemoveFromStageHandled = false;
    bool CanBeFocused = false;
    Ref<WindowFrame> frame;
    Ref<LayoutComponentsWindow> layoutComponents;
    Ref<OffsetToggleComponent> alignmentComponent;  // makes room for what opens beside the content
    Ref<UpgradeButton> upgradeButton;
    Ref<BaseButtonSimple> tutorialButton;

protected:
    virtual void UpdateUI() { DrawWindow(); }
    virtual void AfterModelSet() {}
    virtual void InitHeader() {}
    virtual void DrawHeader() { SetHeaderText(model->headerText()); }
    virtual void SetHeaderText(const std::string& text);
    virtual void DrawContent() {}
    virtual void DrawCloseButton();
    virtual void CloseButtonClickHandler() { CloseButtonClick(); }
    virtual void CloseButtonClick() { CloseSignal.Invoke(); }
    virtual void ShowTutorial();
    virtual void Offset(bool show);
    virtual void OnFocusIn() {}
    virtual void OnFocusOut() {}

    Ref<WindowConfigData> config;  // what the library adds to this type of window, or none

private:
    void OnUpdateView() { UpdateUI(); }
    void TutorialButtonClickHandler() { ShowTutorial(); }
    VIEW(BaseWindow)
};

// The first child of a window: its canvas, title, close button and the part that the opening scales.
class WindowFrame : public Component {
public:
    static constexpr float OffsetBase = 34, OffsetFull = 114;
    static constexpr Vec2 OffsetMax{-34, -34}, OffsetMaxHeader{-34, -114}, OffsetMin{34, 34}, OffsetMinFooter{34, 114};

    void OnCreate() override;
    void ScaleToScreenSize();

    Ref<Canvas> canvas;
    Ref<CanvasFit> canvasScaler;
    Ref<FadeGroup> canvasGroup;
    Ref<TextField> textField;
    Ref<BaseButtonSimple> buttonClose;
    Ref<SceneObject> transformContent;
    Ref<SceneObject> transformBackground;
    bool WithHeader = false, WithFooter = false;  // the room that its background leaves for them

    VIEW(WindowFrame)
};

// A window that brings its own frame.
class FramelessWindow : public BaseWindow {
protected:
    void InitHeader() override;
    void SetHeaderText(const std::string& text) override;
    VIEW(FramelessWindow)
};

// Beside a window's PARTS: the type that its model is made with, and the path of its template below Prefabs/Windows/.
#define WINDOW(Class, type, path)            \
    TEMPLATE(Class, "Prefabs/Windows/" path) \
    static const WindowType JOINED(windowType, __COUNTER__){type, "Prefabs/Windows/" path};
struct WindowType {
    WindowType(const char* type, const char* path);
};

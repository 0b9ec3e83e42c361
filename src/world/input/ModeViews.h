#pragma once
#include "ui/UIComponent.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "world/Forward.h"

class AbstractCursorMode;
class CursorModel;
class Tween;

// The picture of a mode or of what a tap would do.
class DynamicCursorIconView : public UIContainer {
public:
    void OnCreate() override;
    void LoadIcon(const AbstractCursorMode* mode);
    void Clear() { icon->ClearImage(); }

    Ref<ImageLoader> icon;
    VIEW(DynamicCursorIconView)
};

// A caption that slides in from the upper edge and names what a tap will do.
class ModeView : public UIContainer {
public:
    void OnCreate() override;
    using UIContainer::Init;
    void Init(AbstractCursorMode* value);
    void UpdateViewText();
    void Show(bool show, bool instant);

    Ref<Tween> showTween;
    float showPositionY = -118, hidePositionY = 90, toggleDuration = 0.4f;

private:
    Ref<UIContainer> panelToggleContainer;
    Ref<DynamicCursorIconView> icon;
    Ref<TextField> caption;
    Ref<AbstractCursorMode> mode;
    bool isShow = true;
    VIEW(ModeView)
};

// Each mode with a caption has one.
class ModeViewRenderer : public Object {
public:
    explicit ModeViewRenderer(AbstractCursorMode* mode) : mode(mode) {}
    ModeView* RenderModeView(SceneObject* parent);
    void UpdateViewText();

private:
    AbstractCursorMode* const mode;
    Weak<ModeView> view;
};

// Beside the mouse.
class ModeIconViewController : public UIContainer {
public:
    void OnCreate() override;
    void Render(const AbstractCursorMode* mode) { icon->LoadIcon(mode); }
    void SetIconVisible(bool value) { iconVisible = value; }
    void OnLateFrame() override;

private:
    Ref<DynamicCursorIconView> icon;
    bool iconVisible = false, isFinger = false;
    Vec2 lastPosition;
    VIEW(ModeIconViewController)
};

// Shows the map's cursor mode.
class CursorViewController : public Object {
public:
    CursorViewController(UIContainer* parent, CursorModel* model);

private:
    void OnChangeMode();
    void OnChangeIcon();
    void ClearModeViews();

    const Ref<CursorModel> model;
    Ref<UIContainer> modeViews;
    Ref<ModeIconViewController> cursorIconContainer;
};

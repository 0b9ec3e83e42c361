#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Input.h"
#include "ui/Forward.h"

class Tween;

class UIElementSimple : public Component {
public:
    SceneObject* rectTransform() const { return node; }
    virtual bool visible() const { return node->activeSelf(); }  // itself, whatever its parents are
    virtual void SetVisible(bool value) { node->SetActive(value); }
    Vec2 pivot() const { return node->pivot(); }
    Rect rect() const { return node->rect(); }
    float width() const { return node->size().x; }
    float height() const { return node->size().y; }
    void SetWidth(float value) { node->SetSizeDelta({value, node->sizeDelta().y}); }
    void SetHeight(float value) { node->SetSizeDelta({node->sizeDelta().x, value}); }

    VIEW(UIElementSimple)
};

// A view with a life on the stage. The entry comes with the next fixed step after an activation; each entry has exactly
// one exit.
class UIContainer : public UIElementSimple {
public:
    bool isDestroyed() const { return beingDestroyed(); }
    virtual float baseWidth() const { return width(); }
    virtual float baseHeight() const { return height(); }
    virtual float halfWidth() const { return width() / 2; }
    virtual float halfHeight() const { return height() / 2; }
    virtual float x() const { return isDestroyed() ? 0 : node->position().x; }
    virtual float y() const { return isDestroyed() ? 0 : node->position().y; }
    void SetX(float value) {
        if (!isDestroyed()) node->SetX(value);
    }
    void SetY(float value) {
        if (!isDestroyed()) node->SetY(value);
    }

    FadeGroup* canvasGroup() const;
    void SetHitAreaEnabled(bool value);  // off: presses go through
    float alpha() const;
    void SetAlpha(float value);

    virtual void Init() {}
    void RefreshUI() {}
    void OnAddedToStageHandler();  // now instead of at the next fixed step
    void OnRemovedFromStageHandler();
    void CallOnAddedToStageHandler() { OnAddedToStageHandler(); }
    void CallOnRemovedFromStageHandler() { OnRemovedFromStageHandler(); }

    // Listens until the view leaves the stage: Hear(wheel->startSignal, &FortuneWheelWindow::OnWheelStartSpin). To hear
    // it twice changes nothing. A list's item also stops when it is cleared, before it gets another model.
    template<class S, class View, class R, class... P>
    void Hear(S& signal, R (View::*method)(P...)) {
        KeepHeard(signal.Add(static_cast<View*>(this), method));
    }
    void StopHearing();

    bool isAddedToStage = false;

    virtual void OnAddedToStage() { AfterAddedToStage(); }
    virtual void AfterAddedToStage() {}
    virtual void OnRemovedFromStage() { AfterRemovedFromStage(); }
    virtual void AfterRemovedFromStage() {}

    void OnEnable() override;
    void OnDisable() override { OnRemovedFromStageHandler(); }

private:
    Task<> AddedToStageCoroutine();
    void KeepHeard(SignalBinding* binding);

    std::vector<Ref<SignalBinding>> _heard;
    VIEW(UIContainer)
};

// A plate with a border.
class BasePane : public UIContainer {
public:
    Ref<Graphic> background, border;
    VIEW(BasePane)
};

class UIComponent : public UIContainer {
public:
    float halfWidth() const override { return baseWidth() / 2; }
    float halfHeight() const override { return baseHeight() / 2; }
    virtual void SetSize(float width, float height) { node->SetSizeDelta({width, height}); }

    bool isLongpress = false;
    bool isDrag = false;

    VIEW(UIComponent)
};

// A control whose hint the hint controller shows.
class IHintTarget {
public:
    virtual SceneObject* gameObject() const = 0;
    virtual IHintView* GetHintInstance() = 0;
    virtual void ShowHint() = 0;                     // a second time closes it
    virtual void HideHint(IHintView* hintView) = 0;  // takes the view back
};

// Keeps a control's hint below it, hidden, while nobody shows it: CreateHint makes it once, InitHint fills it each
// time.
class HintOwner : public IHintTarget {
public:
    IHintView* GetHintInstance() override;
    void ShowHint() override;
    void HideHint(IHintView* hintView) override;

protected:
    virtual IHintView* CreateHint() { return nullptr; }
    virtual void InitHint() {}
    virtual SceneObject* hintContainer() const { return gameObject(); }
    bool IsOnInnerButton(const PointerEvent& event) const;  // which does its own work, and no more

    Ref<IHintView> hint;

private:
    void Keep(IHintView* hintView) const;
};

// Answers the primary click, with its sound, and may have a hint that is shown beside it.
class InteractiveUIComponent : public UIComponent, public HintOwner, public IPointerClick {
public:
    void OnPointerClick(PointerEvent& event) override;
    void OnComponentMouseClick() { OnMouseClickHandler(); }
    void AnimateHighlight(bool) {}
    SceneObject* gameObject() const override { return node; }

    bool clickEventEnabled = true;

protected:
    virtual void OnMouseClickHandler();

    Ref<Tween> delayHighlightTween, highlightTween;

private:
    VIEW(InteractiveUIComponent)
};

// A point of whole numbers.
class UIShape : public Object {
public:
    float x() const { return _x; }
    float y() const { return _y; }
    void X(float value) { _x = std::floor(value); }
    void Y(float value) { _y = std::floor(value); }

private:
    float _x = 0, _y = 0;
};

// Marks an object.
class UIBitmap : public Component {
    VIEW(UIBitmap)
};

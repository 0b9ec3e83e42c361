#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Layout.h"
#include "foundation/Singleton.h"
#include "ui/About.h"
#include "ui/RenderReady.h"
#include "ui/UIComponent.h"
#include "ui/hints/ScreenSpace.h"

class Tween;

// Points from a hint to its target, or from words to who speaks: down, as it stands.
class HintArrow : public Graphic {
public:
    HintArrow() { hitTarget = false; }
    void Draw(Painter& painter, const Rect& rect) override;
    Color plate = Color::Hex(0x24686c), line = Color::Hex(0x17484c);  // as of what it belongs to
    float lean = 0;                                                   // its tip stands so far to the right

    VIEW(HintArrow)
};

class HintDelimiter : public UIComponent {
public:
    void DrawLine();  // without art: a pale line across its column
    VIEW(HintDelimiter)
};

// A hint over a control, which owns it and lends it to the hint controller while it is shown.
class IHintView : public UIComponent, public IRotatable {
public:
    SceneObject* gameObject() const override { return node; }
    float verticalOffset() const override;
    void SetVerticalOffset(float value) override { _verticalOffset = value; }
    float horizontalOffset() const override;
    void SetHorizontalOffset(float value) override { _horizontalOffset = value; }
    void DrawLeft() override;
    void DrawRight() override;
    void DrawTop() override;
    void DrawBottom() override;
    void DispatchCloseSignal(bool removeTarget) { closeSignal.Invoke(removeTarget); }
    RenderReady* renderReady() const { return node->Need<RenderReady>(); }
    void OnCreate() override;

    Signal<bool> closeSignal;  // whether its target is to be forgotten, too
    Ref<HintArrow> arrow;

protected:
    float _verticalOffset = 0, _horizontalOffset = 0;

private:
    float Offset(float inside, float more) const;  // in pixels, as the screen's places are
    void Turn(Vec2 pivot, float arrowRotation, Vec2 arrowAnchors, Vec2 arrowPosition);
    VIEW(IHintView)
};

// A title, a line and a description.
class HintBaseView : public IHintView {
public:
    using IHintView::Init;
    virtual void Init(const std::string& title, const std::string& description, float verticalOffset = 0,
                      float horizontalOffset = 0);
    virtual void SetTitle(const std::string& text);
    virtual void SetDescription(const std::string& text);
    static constexpr float widest = 560;  // of a hint's text, before it wraps
    static void SetWrapped(TextField* field, const std::string& text, float widest = HintBaseView::widest);
    void OnCreate() override;

    Ref<TextField> title, description;
    Ref<HintDelimiter> lineDelimiter;
    bool hideDelimitedWithoutDescription = true;
    float widestText = widest;

private:
    VIEW(HintBaseView)
};

// Shows one hint at a time, beside its control, until a press elsewhere. It moves and goes with that.
class HintController : public Singleton<HintController>, public ISpeaker {
public:
    void AddHint(IHintView* hintView, IHintTarget* target, SceneObject* targetView = nullptr,
                 HintDirection hintDirection = HintDirection::Auto);
    void RemoveHint(bool removeTarget);
    void AlignHint(IHintView* hintView, const SceneObject* target, HintDirection hintDirection);
    bool isHoveredHint() const;
    bool isClickedTarget() const;

    void OnCreate() override;
    void OnFrame() override;
    void AddSubjects(About& about) const override { about.Add(_about.subjects()); }

private:
    void RemoveView();
    void FadeIn();
    void Follow();
    Vec2 PlaceOfTarget() const;

    Ref<IHintView> hintView;
    Weak<IHintTarget> target;
    Weak<SceneObject> _beside;
    HintDirection _direction = HintDirection::Auto;
    Vec2 _besidePlace;
    About _about;
    Ref<Tween> tweenFadeIn;
    bool _placed = false;  // from then on a press closes it
    VIEW(HintController)
};

/*
 * Shows remaining time in several forms: a plate with an icon, a bare text, a described line and a
 * view tied to a timer. The plate, bare and described views are passive: they show the ready
 * string their owner hands over, and the described line passes its string on to the plate view it
 * holds. LifetimeTimerView keeps a reference to a BaseTimer instead, and its ribbon variants take
 * that timer out of an ITemporary model.
 */
#pragma once
#include "app/base/Timers.h"
#include "ui/UIComponent.h"
#include "ui/controls/TextField.h"

// The time left as a text on a plate, with an icon that can turn grey. Its owner tells it the time.
class SimpleTimerView : public UIElementSimple {
public:
    // Not virtual itself, but it calls the virtual InitBackground, so a variant changes its plate
    // by overriding that alone.
    void Init() { InitBackground(); }
    virtual void SetTimerText(const std::string& value) { timerTF->SetText(value); }
    virtual void InitBackground() { SetBackgroundColor("#f6c317"); }
    void EnabledParams();
    void DisabledParams();
    void DrawExpiredTimerView();
    void SetBackgroundVisibility(bool value);
    void SetTimerFilters(const TextOutline* outline) { timerTF->ChangeOutline(outline); }
    void OnCreate() override;

    Ref<Graphic> background;
    Ref<TextField> timerTF;
    Ref<Picture> icon;

protected:
    void SetBackgroundColor(const std::string& hexColor);  // of art; the theme's plates have their own
    Color colorTextTimer;
    Ref<UIEffect> uiEffectIcon;

private:
    VIEW(SimpleTimerView)
};

class ConstructionTimerView : public SimpleTimerView {
public:
    // Empty so that Init leaves the plate's colour as it is instead of painting the default one.
    void InitBackground() override {}
    VIEW(ConstructionTimerView)
};

class ExtractionTimerView : public SimpleTimerView {
public:
    void InitBackground() override { SetBackgroundColor("#b69b73"); }
    virtual IHintView* GetHint() { return nullptr; }
    virtual bool isShowHint() const { return _isShowHint; }
    void SetIsShowHint(bool value) { _isShowHint = value; }
    void SetHintText(const std::string& text);

private:
    Ref<HintBaseView> hint;
    bool _isShowHint = false;
    VIEW(ExtractionTimerView)
};

// Has the same SetTimerText as SimpleTimerView but is no relation of it, so it cannot stand in for
// ObjectTimerView's timerView.
class TimerViewTextOnly : public UIElementSimple {
public:
    virtual void SetTimerText(const std::string& value) { timerTF->SetText(value); }
    Ref<TextField> timerTF;
    VIEW(TimerViewTextOnly)
};

// A line that says what the time is for.
class ObjectTimerView : public UIComponent {
public:
    virtual void DrawView(const std::string& description, const std::string& time, bool withBackground);
    void DrawDescription(const std::string& description) { descriptionTB->SetText(description); }
    // Goes through the virtual SetTimerText, so the kind of view held here decides how the string
    // is shown.
    void UpdateTime(const std::string& time) { timerView->SetTimerText(time); }
    void DrawOnlyText(const std::string& text);
    void DrawExpiredTimerView(const std::string& description);
    void OnCreate() override;

    Ref<TextField> descriptionTB;
    Ref<SimpleTimerView> timerView;
    Ref<Graphic> background;
    bool rubber = true;  // its background comes and goes

private:
    void RedrawBackground(bool withBackground);
    VIEW(ObjectTimerView)
};

class OneTimeOfferTimerView : public ObjectTimerView {
    VIEW(OneTimeOfferTimerView)
};
class QuestSetTimerView : public ObjectTimerView {
    VIEW(QuestSetTimerView)
};

// Follows its timer by itself while it is on the stage.
class LifetimeTimerView : public UIComponent {
public:
    using UIComponent::Init;
    // The using line above keeps the base's Init overloads callable; this declaration would hide
    // them otherwise.
    void Init(BaseTimer* baseTimer);
    void SetTimer(BaseTimer* value);
    virtual void DrawStaticText();
    virtual void UpdateTimerText();
    // True exactly while a timer is set.
    virtual bool EnableTimerUpdate() const { return timer; }
    virtual void Clear();
    void SetCaption(const std::string& text);  // what ends, before the time
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;
    void OnCreate() override;

    Ref<TextField> timerTF;
    Ref<BaseTimer> timer;

private:
    Ref<TextField> caption;
    VIEW(LifetimeTimerView)
};

class RibbonBigTimerView : public LifetimeTimerView {
public:
    using LifetimeTimerView::Init;
    // A null model becomes a null timer instead of being dereferenced.
    virtual void Init(ITemporary* model) { LifetimeTimerView::Init(model ? model->timer() : nullptr); }
    VIEW(RibbonBigTimerView)
};

class RibbonSmallEventTimerView : public RibbonBigTimerView {
    VIEW(RibbonSmallEventTimerView)
};

class ItemEventTimerView : public RibbonBigTimerView {
public:
    using RibbonBigTimerView::Init;
    // An overload, not an override: a call with the model alone still runs the ribbon's Init and
    // knows nothing of the item's size.
    void Init(ITemporary* model, float itemWidth, float itemHeight);
    Ref<SceneObject> backgroundRect;  // the item's frame
    VIEW(ItemEventTimerView)
};

// Nothing here follows a timer, so a text stays until the next UpdateTimer.
class PlanRewardTimer : public UIComponent {
public:
    void UpdateTimer(const std::string& time) { timerTF->SetText(time); }
    Ref<UIContainer> iconContainer;
    Ref<TextField> timerTF;
    VIEW(PlanRewardTimer)
};

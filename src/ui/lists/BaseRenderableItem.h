/*
 * Declares the base view of list items: its parts, the signals through which others hear of it,
 * and the hooks that a derived item overrides. The defaults give empty texts and do nothing on
 * selection or drag, so a subclass supplies the getters and handlers it needs. The model kept in
 * baseModel is also what refreshItemSignal carries and what the item offers as a subject.
 */
#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Canvas.h"
#include "foundation/IRenderableItem.h"
#include "ui/About.h"
#include "ui/UIComponent.h"

class Draggable;
class Tween;

class BaseRenderableItem : public InteractiveUIComponent, public ISpeaker {
public:
    ImageLoader* icon() const { return imageLoader; }
    virtual void SetAlpha(float value) { InteractiveUIComponent::SetAlpha(value); }
    virtual float alpha() const { return InteractiveUIComponent::alpha(); }
    bool active() const { return _active; }
    void SetActive(bool value);

    using InteractiveUIComponent::Init;
    // The model is in place before the plain Init runs.
    virtual void Init(IRenderableItem* renderedModel);
    void Init(Sprite* backgroundTexture);
    // Has an effect when the background is a Picture and the sprite isn't null; a plate stays as
    // it is.
    void SetBackground(Sprite* sprite);
    ImageLoader* CloneIcon(SceneObject* parent) const;
    virtual void OnItemSelect() {}
    virtual void OnItemDeselect() {}
    virtual void InitIcon();
    virtual void DrawItem();
    virtual std::string GetTitle() const { return ""; }
    virtual std::string GetDescription() const { return ""; }
    virtual std::string GetIconUrl() const { return ""; }
    virtual void SetIconUrl(const std::string& iconUrl);
    virtual void LoadIcon(const std::string& iconUrl);
    // Also runs when the item leaves the stage, through AfterRemovedFromStage; an override has to
    // call this one, or StopHearing is left out.
    virtual void Clear() { StopHearing(); }
    virtual void SetTitleText(const std::string& text);
    virtual void SetDescriptionText(const std::string& text);
    virtual void Redraw() { _active ? DrawActiveView() : DrawInactiveView(); }
    virtual void Refresh() {}
    // The base compares nothing and answers false, even for equal data.
    virtual bool HasEqualData(const Object*) const { return false; }
    virtual Tween* Animate(float delay, int repeat);  // its way in, or none
    virtual void AttractAttention() {}
    virtual void StopAttractAttention() {}
    // Draws the picture alone; the texts are left to DrawItem.
    virtual void OnDeferredDraw() { SetIconUrl(GetIconUrl()); }
    // Fires refreshSignal first, then refreshItemSignal with the current model.
    void DispatchNeedRefreshSignal();
    void DispatchNeedCloseSignal() { closeSignal.Invoke(); }
    void AddSubjects(About& about) const override { about.Add(As<ISubject>(baseModel)); }

    void OnCreate() override;

    Signal<BaseRenderableItem*> onClick;
    Signal<IRenderableItem*> onTrigger;  // while it is dragged
    Signal<IRenderableItem*> onTriggerBeforeExecuteModelBuild;
    Signal<IRenderableItem*> onTriggerEnd;
    Signal<IRenderableItem*> onTriggerStart;
    Signal<> closeSignal;
    Signal<IHintTarget*> pressedItemSignal;
    Signal<IRenderableItem*> refreshItemSignal;
    Signal<> refreshSignal;

    Ref<SceneObject> content;
    Ref<Draggable> draggable;
    Ref<BaseButtonSimple> button;
    Ref<TextField> title;
    Ref<TextField> description;
    Ref<ImageLoader> imageLoader;
    Ref<Graphic> background;
    int renderIndex = 0;  // among the views of its list
    int dataIndex = 0;    // of its model
    Ref<IRenderableItem> baseModel;
    Plate plate = Plate::Card;  // its look without art

protected:
    void BecomeChip();  // a small plate that its picture fills
    void AfterRemovedFromStage() override { Clear(); }
    IHintView* CreateHint() override;
    Ref<HintBaseView> hintBase;
    virtual Sprite* CreateBackground() { return nullptr; }
    // Reached after InitIcon has subscribed it; an override that drops the base call must add the
    // filters itself.
    virtual void OnIconLoadComplete() { AddIconFilters(); }
    virtual void AddIconFilters() {}
    virtual void DrawInactiveView() {}
    virtual void DrawActiveView() {}
    virtual void DraggablePanelElement() {}  // binds the drag of those that can be dragged
    virtual void TriggerStartHandler(PointerEvent&) {}
    virtual void TriggerHandler(PointerEvent&) {}
    virtual void TriggerEndHandler(PointerEvent&) {}
    virtual void ExecuteModelBuild() {}

private:
    // Changed through SetActive, which also switches the plate and redraws.
    bool _active = false;
    VIEW(BaseRenderableItem)
};

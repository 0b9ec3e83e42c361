#pragma once
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "ui/lists/SimpleItemLoader.h"

class DraggableIcon;
class LocationInputStateHandler;
class ObjectModel;
class RadialPanelModel;

// A thing in the menu around an object. Dragged out of it, it follows the finger over the map.
class RadialMenuItem : public BaseRenderableItem {
public:
    void OnCreate() override;
    void OnDestroy() override;

    Signal<RadialMenuItem*> onStart, onEnd;
    Weak<ObjectModel> target;  // whose menu it is

protected:
    void ShowName();                   // below it
    void ShowAmount();                 // its description, in the corner
    virtual void InitDraggableIcon();  // with the item's picture
    virtual void ClearDraggableIcon();
    void DraggablePanelElement() override;
    void TriggerStartHandler(PointerEvent& event) override;
    void TriggerEndHandler(PointerEvent& event) override;
    void AfterRemovedFromStage() override;
    Ref<DraggableIcon> draggableIcon;

private:
    VIEW(RadialMenuItem)
};

class RadialMenuItemLoader : public SimpleItemLoader {
public:
    using SimpleItemLoader::Init;
    void Init(float radius, float arc, float centerOffset);
    void SetItemType(const std::string& value) { itemType = value; }
    void OnCreate() override;

    Signal<RadialMenuItem*> onItemAdded, onItemRemoved;
    Ref<SceneObject> spawnPoint;  // a single item stands here
    float radius = 0, arc = 0, centerOffset = 0;

protected:
    void AddedToLoader(BaseRenderableItem* item) override;
    void BeforeRemoveFromLoader(BaseRenderableItem* item) override;

private:
    VIEW(RadialMenuItemLoader)
};

// Its children stand on a flat arch.
class ArchGroup : public LayoutGroup {
public:
    float radius = 520, cell = 132, gap = 18;
    LayoutSize MeasureWidth() override { return {-1, -1, -1}; }
    LayoutSize MeasureHeight() override { return {-1, -1, -1}; }
    void ApplyHeight() override;
    float Height(size_t count) const;  // of so many children

private:
    float Outermost(size_t count) const;  // its angle
    VIEW(ArchGroup)
};

// The menu over an object of the map; it follows the object while the camera moves, and shrinks away once something is
// dragged out of it.
class RadialMenuView : public UIComponent {
public:
    static constexpr float OFFSET_X = 50, OFFSET_Y = 70;  // in the world's units

    using UIComponent::Init;
    void Init(LocationInputStateHandler* inputStateHandler);
    void SetModel(RadialPanelModel* model);
    void Show();
    void Hide();
    SceneObject* LoaderTransform() const { return loader->node; }
    Vec2 sticksOut() const;  // beyond the screen, or into the purses
    void OnCreate() override;
    void OnFrame() override;
    void AfterAddedToStage() override;

    Signal<> closeSignal;  // a drag out of it has ended
    Ref<RadialMenuItemLoader> loader;
    Ref<SceneObject> triggerTransform;  // what is dragged within it is still in the menu

private:
    void Animate();
    void DrawItems();
    void OnZoom();
    void ShowHelper();
    void UpdatePosition();
    bool isDragged() const;
    void ItemAddedHandler(RadialMenuItem* item);
    void ItemRemovedHandler(RadialMenuItem* item);
    void ItemDragStartHandler(RadialMenuItem* item);
    void ItemDragEndHandler(RadialMenuItem*) { closeSignal.Invoke(); }
    Ref<LocationInputStateHandler> inputStateHandler;
    Ref<RadialPanelModel> model;
    float cameraOrthographicSize = 0;
    Vec2 cameraPosition;
    bool placed = false;
    VIEW(RadialMenuView)
};

// A part of a ring, with a border at each end.
class RadialMenuBackground : public Component {
public:
    static constexpr float AngleStep = -360, Tolerance = 0.0001f;
    void Show(float duration);
    void OnFrame() override;

    float fillAmount = 0.31f;  // of the whole circle
    float angleOffset = 0;
    Ref<SceneObject> background, borderBOrigin;
    Ref<Picture> backgroundImage, borderA, borderB;

private:
    float prevFillAmount = -1;
    Ref<Tween> tween;
    VIEW(RadialMenuBackground)
};

class ContextMenuViewItem : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const std::string& data, std::function<void()> callback);
    void SetCaption(const std::string& value);
    void SetInteractable(bool value);
    Signal<>& OnClick();

    Ref<TextField> label;
    Ref<LabelButton> _button;
    std::string data;
    int index = 0;

private:
    VIEW(ContextMenuViewItem)
};

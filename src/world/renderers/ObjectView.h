#pragma once
#include "world/renderers/LocationEntityView.h"

class PolygonCollider;

// The view of an object that only stands there.
class ObjectViewBase : public LocationEntityView {
public:
    BaseObjectModel* baseModel() const;
    void RenderState(bool forceRender) override;
    void RenderFlippedView();  // once, after its first drawing
    void SwitchHiddenStateHandler() override;

    bool hiddenStateEnabled = false;  // only its ground shows

protected:
    void AfterAddedToStage() override;
    VIEW(ObjectViewBase)
};

// The view of an object that the player can use: it takes presses and follows its model's state.
class ObjectView : public ObjectViewBase {
public:
    ObjectModel* GetObjectModel() const;
    void SetHitPolygon(const std::vector<Vec2>& points) override;
    float ObjectPolygonHeight() const;
    Vec2 GetTopCenterPoint() const;  // of its shape, on the drawing plane
    Vec2 GetCenterPoint() const;
    void OnCreate() override;

    Ref<PolygonCollider> collider;

protected:
    void AddSpecifiedModelListeners() override;
    void RemoveSpecifiedModelListeners() override;
    void OnEntityRemove() override;
    void OnViewRollOver() override;

private:
    void OnStateChange() { RenderState(false); }
    void OnObjectFlipped();
    void OnCharacterInteraction();
    void OnViewStockDestroyerGroundSelect();
    void OnViewStockDestroyerGroundDeselect();
    VIEW(ObjectView)
};

class ObjectViewBaseRenderer : public ViewRenderer {
public:
    explicit ObjectViewBaseRenderer(BaseObjectModel* model);
    ~ObjectViewBaseRenderer() override;
    LocationEntityView* Render() override;

private:
    Ref<BaseObjectModel> model;
};

class ObjectViewRenderer : public ViewRenderer {
public:
    explicit ObjectViewRenderer(ObjectModel* model);
    ~ObjectViewRenderer() override;
    LocationEntityView* Render() override;

private:
    Ref<ObjectModel> model;
};

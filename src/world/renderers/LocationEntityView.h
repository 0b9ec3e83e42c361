#pragma once
#include "world/entities/LocationEntityModel.h"
#include "world/renderers/IsoObjectView.h"

// The view of a placed entity. It lends itself to the model's state renderer and listens to the model while on the
// stage.
class LocationEntityView : public IsoObjectView {
public:
    LocationEntityModel* entity() const { return static_cast<LocationEntityModel*>(model.get()); }
    StateRenderer* stateRenderer() const { return model ? entity()->renderer.get() : nullptr; }
    bool IsActive() const { return entity()->isActive(); }
    std::string ToString() const;

    void SetModel(IsoObjectModel* value) override;  // a LocationEntityModel
    void OnAddedToStage();
    void OnRemovedFromStage();
    void ClearRenderer();
    virtual void RenderState(bool forceRender);

    void OnDestroy() override { OnRemovedFromStage(); }

    Signal<LocationEntityView*> setMovableViewSignal;  // it is to be moved by the player
    Signal<>& redrawGroundSignal() { return entity()->redrawGroundSignal; }
    Signal<>& unsetMovableViewSignal() { return entity()->unsetMovableViewSignal; }

protected:
    virtual void AddSpecifiedModelListeners() {}
    virtual void RemoveSpecifiedModelListeners() {}
    virtual void AfterAddedToStage() { RenderState(false); }
    virtual void AfterRemovedFromStage() { entity()->AfterViewRemove(); }
    virtual void OnEntityRemove();
    virtual void OnPositionChange() { UpdateScreenPosition(); }
    virtual void OnViewRollOver() { SetFilter(); }
    void OnStartMove() { setMovableViewSignal.Invoke(this); }

private:
    bool onStage = false;
    VIEW(LocationEntityView)
};

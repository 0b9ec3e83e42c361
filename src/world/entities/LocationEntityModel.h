/*
 * Gives all that stands on a location a common base: identity, visibility, a renderer and the
 * signals by which views learn of changes. Most virtual methods have a harmless default, such as
 * null or an empty body, so a derived class overrides just what it needs. The renderer is made
 * after construction, while the view is asked for separately through GetViewRenderer.
 */
#pragma once
#include "data/Forward.h"
#include "world/entities/IsoObjectModel.h"

class GraphicStateData;
class ISoundActionData;
class SceneObject;
class SoundData;

// Makes the view of an entity.
class ViewRenderer : public Object {
public:
    virtual LocationEntityView* Render() = 0;
};

// Whatever is placed on a location: objects, characters, effects. An instance id above 0 is the server's; others exist
// only here.
class LocationEntityModel : public IsoObjectModel {
public:
    LocationEntityModel(int id, PlayerPreferences* playerPreferences, float x, float y, int width, int height);
    ~LocationEntityModel() override;

    void SetVisible(bool value);
    void SetInstanceId(int value);
    // Reads the field and not the virtual instanceId(), so an override of that has no effect here.
    // Id 0 counts as fake, 1 as real.
    bool isFakeObject() const { return _instanceId < 1; }
    StateRenderer* GetRenderer() const { return renderer; }
    // Lets outside code run the protected step again; the base version puts a new StateRenderer in
    // place of the old one.
    void CreateRenderer() { InitRenderer(); }
    void SetVolume(float value);
    void Remove(bool dispose);
    // Only the signal: unlike Remove it runs neither the hooks before and after nor Dispose.
    void DispatchRemoveSignal() { removeEntitySignal.Invoke(); }
    std::string GetDebugInfo() const;
    std::string GetStateDebugInfo() const;

    virtual void OnPreferencesChange() {}
    virtual int instanceId() const { return _instanceId; }
    // This and state() give null by default, so callers must be ready for an entity without
    // graphics.
    virtual GraphicStateData* GetGraphicState() { return nullptr; }  // the one to draw now
    virtual GraphicStateData* state() const { return nullptr; }      // the one chosen last
    virtual Ref<ViewRenderer> GetViewRenderer(SceneObject* parentLayer);
    virtual void OnViewInit() {}
    virtual void Dispose();
    // The opposite of isFakeObject here, but a derived class may set its own condition.
    virtual bool isActive() const { return _instanceId > 0; }
    virtual int libraryId() const { return _libraryId; }
    virtual int locationId() const { return _locationId; }
    virtual float selectionIsoX() const { return worldPosition.x; }
    virtual float selectionIsoY() const { return worldPosition.y; }
    virtual void SetMovableView();
    virtual void RemoveMovableView();
    virtual void DispatchChangeStateSignal() { changeStateSignal.Invoke(); }
    virtual bool isoCursorViewRequired() const { return true; }
    virtual const SoundData* sounds() const { return nullptr; }
    virtual Ref<IEntityAction> GetLongPressAction();
    virtual void InitLocationSound() {}
    virtual const ISoundActionData* GetSoundActionData(const std::string& /*alias*/) const { return nullptr; }
    virtual void AfterViewRemove() {}
    virtual bool requiredEngageNodes() const { return false; }

    Signal<> rollOverSignal, rollOutSignal;
    Signal<const std::string&, LocationEntityModel*> entityEffectSignal;  // an effect's id
    Signal<LocationEntityModel*> showHintSignal;
    Signal<> removeEntitySignal, setMovableViewSignal, unsetMovableViewSignal;
    Signal<> changeStateSignal, changeSoundSignal, redrawGroundSignal;

    // The share in ownership keeps the preferences alive until Dispose can unsubscribe from them.
    const Ref<PlayerPreferences> playerPreferences;  // may be none
    bool hasMovableView = false;
    bool visible = true;
    Ref<StateRenderer> renderer;

protected:
    // InitRenderer is virtual, and a call from the constructor would not reach an override; hence
    // this later step.
    void AfterNew() override { InitRenderer(); }
    virtual void InitRenderer();
    virtual void ClearBehaviors() {}
    virtual void ClearBaseSignals();
    virtual void ClearSpecifiedSignals() {}
    virtual void BeforeRemove() {}
    virtual void AfterRemove() {}
    virtual void OnEntityActivate() {}  // the server knows it now
    virtual std::string GetStaticModelDebug() const;

    int _instanceId, _libraryId = 0, _locationId = 0;
};

/*
 * Carries an entity through its life, from the subscription to the preferences to its removal and
 * disposal. Changes of state are stored first and then announced by signals, so a listener reads
 * the new value. Derived classes join in through hooks such as OnEntityActivate, BeforeRemove and
 * ClearBehaviors.
 */
#include "world/entities/LocationEntityModel.h"
#include <fmt/format.h>
#include "app/base/PlayerPreferences.h"
#include "world/renderers/StateRenderer.h"

LocationEntityModel::LocationEntityModel(int id, PlayerPreferences* playerPreferences, float x, float y, int width,
                                         int height)
    : IsoObjectModel(x, y, width, height), playerPreferences(playerPreferences), _instanceId(id) {
    // Dispose takes this subscription back, under the same test for missing preferences.
    if (playerPreferences) playerPreferences->changePropertySignal.Add(this, &LocationEntityModel::OnPreferencesChange);
}

LocationEntityModel::~LocationEntityModel() = default;

void LocationEntityModel::InitRenderer() { renderer = New<StateRenderer>(); }
Ref<IEntityAction> LocationEntityModel::GetLongPressAction() { return {}; }
Ref<ViewRenderer> LocationEntityModel::GetViewRenderer(SceneObject*) {
    // A kind of entity that is to be drawn must override this; there is no default view.
    throw std::logic_error("an entity without a view: " + GetStaticModelDebug());
}

void LocationEntityModel::SetVisible(bool value) {
    if (value == visible) return;
    visible = value;
    changeStateSignal.Invoke();
}

void LocationEntityModel::SetInstanceId(int value) {
    if (value == _instanceId) return;
    _instanceId = value;
    // Going from -1 to 57 activates the entity, and so does a later change from 57 to 60; a change
    // to 0 or below doesn't.
    if (value > 0) OnEntityActivate();
}

void LocationEntityModel::SetVolume(float value) { renderer->SetVolume(value); }

void LocationEntityModel::SetMovableView() {
    hasMovableView = true;
    setMovableViewSignal.Invoke();
}

void LocationEntityModel::RemoveMovableView() {
    hasMovableView = false;
    unsetMovableViewSignal.Invoke();
}

void LocationEntityModel::Remove(bool dispose) {
    BeforeRemove();
    // Has to come before Dispose, which drops the listeners of this very signal. Without dispose
    // they stay attached.
    removeEntitySignal.Invoke();
    AfterRemove();
    if (dispose) Dispose();
}

void LocationEntityModel::Dispose() {
    if (playerPreferences)
        playerPreferences->changePropertySignal.Remove(this, &LocationEntityModel::OnPreferencesChange);
    ClearBehaviors();
    ClearBaseSignals();
    ClearSpecifiedSignals();
}

void LocationEntityModel::ClearBaseSignals() {
    // A signal added to the base must be listed here too, or its listeners stay after Dispose.
    for (SignalBase* signal : std::initializer_list<SignalBase*>{
             &rollOverSignal, &rollOutSignal, &removeEntitySignal, &entityEffectSignal, &setMovableViewSignal,
             &unsetMovableViewSignal, &changePositionSignal, &changeStateSignal, &changeSoundSignal,
             &redrawGroundSignal, &showHintSignal})
        signal->RemoveAll();
}

std::string LocationEntityModel::GetStaticModelDebug() const {
    return fmt::format("lib id:{}, location id:{}", libraryId(), locationId());
}
std::string LocationEntityModel::GetDebugInfo() const {
    return fmt::format("{}, instance id:{}, state:{}", GetStaticModelDebug(), instanceId(), GetStateDebugInfo());
}
std::string LocationEntityModel::GetStateDebugInfo() const {
    // Empty as long as InitRenderer has not made a renderer.
    return renderer ? fmt::format("{} , flatten:{}", renderer->GetDebugInfo(), flatten()) : "";
}

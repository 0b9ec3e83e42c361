#pragma once
#include "engine/core/Signal.h"

class PlayerPreferences;
class SceneObject;

class DebugPanelModel : public Object {
public:
    explicit DebugPanelModel(PlayerPreferences* preferences);
    ~DebugPanelModel() override;
    bool debugPanelVisible() const;

    Signal<> switchDebugVisibleSignal;

private:
    void OnPreferencesChange();

    Ref<PlayerPreferences> preferences;
    bool _debugPanelVisible = false;  // as last seen
};

// Shows the frame rate and the memory in use above everything, while the developer wants it.
class DebugStatsView : public Object {
public:
    explicit DebugStatsView(DebugPanelModel* model);
    ~DebugStatsView() override;

private:
    void UpdateViewVisibility();

    Ref<DebugPanelModel> model;
    Weak<SceneObject> _stats;
};

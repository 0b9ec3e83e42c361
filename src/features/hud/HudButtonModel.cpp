/*
 * Copies a feature's state into the model and raises changeSignal last, so that listeners read the
 * complete new state, not a mixture.
 */
#include "features/hud/HudButtonModel.h"
#include "app/base/Timers.h"

void HudButtonModel::Show(const HudButtonState& state) {
    visible = true;
    badge = state.badge;
    iconUrl = state.iconUrl;
    timer = state.timer;
    note = state.note;
    multiplier = state.multiplier;
    count = state.count;
    label = state.label;
    changeSignal.Invoke();
}
void HudButtonModel::Hide() {
    visible = false;
    timer = nullptr;
    changeSignal.Invoke();
}

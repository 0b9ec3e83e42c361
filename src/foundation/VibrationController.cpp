#include "foundation/VibrationController.h"
#include "engine/scene/Parts.h"

PARTS(VibrationController, Component)

void VibrationController::VibrationsEnqueue(Vibration pattern) {
    if (!_vibrationEnabled || !_vibrationEnabled()) return;
    _vibrationsQueue.Enqueue(pattern);
    if (!_vibrationsQueueInProcessing) VibrationsDequeue();
}

// A request made from inside the device's service is played by the round under way.
void VibrationController::VibrationsDequeue() {
    while ((_vibrationsQueueInProcessing = _vibrationsQueue.HasNext())) Device::Vibrate(_vibrationsQueue.GetNext());
}

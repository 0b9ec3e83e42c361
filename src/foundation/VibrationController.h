/*
 * Puts each request for feedback into a queue that one loop plays in order. The setting is asked
 * anew at each request, and until Init has given its function, requests are dropped.
 */
#pragma once
#include "engine/platform/Device.h"
#include "foundation/QueueMorvendal.h"
#include "foundation/Singleton.h"

// Short feedback on touch actions, while the player's vibration setting is on.
class VibrationController : public Singleton<VibrationController> {
public:
    void Init(std::function<bool()> vibrationEnabled) { _vibrationEnabled = std::move(vibrationEnabled); }
    void Vibrate() { VibrationsEnqueue(Vibration::Default); }
    void VibratePop() { VibrationsEnqueue(Vibration::Pop); }
    void VibratePeek() { VibrationsEnqueue(Vibration::Peek); }
    void VibrateNope() { VibrationsEnqueue(Vibration::Nope); }

private:
    void VibrationsEnqueue(Vibration pattern);
    void VibrationsDequeue();

    std::function<bool()> _vibrationEnabled;
    QueueMorvendal<Vibration> _vibrationsQueue;
    // True while VibrationsDequeue loops, so a request made meanwhile only joins the queue and
    // starts no second loop.
    bool _vibrationsQueueInProcessing = false;
    VIEW(VibrationController)
};

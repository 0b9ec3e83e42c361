#pragma once
#include "engine/core/Signal.h"
#include "engine/platform/Device.h"
#include "engine/scene/Scene.h"

class DeviceIdentifier {
public:
    static std::string GetUniqueDeviceId() { return Device::id(); }
};

class DiskUtil {
public:
    static double ConvertBytesToMegabytes(int64_t bytes) {
        return bytes > 0 ? static_cast<float>(bytes) / 1024 / 1024 : 0;
    }
};

class Clipboard {
public:
    static void CopyToClipboard(const std::string& text) { Device::SetClipboard(text); }
};

struct VersionInfo {
    static inline const std::string Path = "ScriptableObjects/Version/VersionInfo";
    static inline const std::string VersionFormat = "v{0} ({1})";  // the version and its build code
    static const VersionInfo& Load();
    std::string Text() const;  // in that format

    std::string version;
    int androidBundleVersionCode = 0;
};

// Watches the part of the screen that no notch or rounded corner covers.
class SafeAreaDetection : public Component {
public:
    static Signal<Rect> onSafeAreaChanged;
    void OnCreate() override { _safeArea = Device::safeArea; }
    void OnFrame() override;

private:
    Rect _safeArea;
    VIEW(SafeAreaDetection)
};

// Keeps its rectangle inside that part.
class SafeArea : public Component {
public:
    void OnCreate() override { Apply(Device::safeArea); }
    void OnEnable() override { SafeAreaDetection::onSafeAreaChanged.Add(this, &SafeArea::Apply); }
    void OnDisable() override { SafeAreaDetection::onSafeAreaChanged.Remove(this, &SafeArea::Apply); }
    void Apply(Rect area);
    VIEW(SafeArea)
};

// Ticks while a press lasts: after half a second, 0.2 s later, then each frame.
class PressLongCounter : public Object {
public:
    explicit PressLongCounter(Component* target) : target(target) {}
    void StartCounter();
    void StopCounter();

    Signal<> counterSignal;
    float time = 1;
    bool buttonCounterPressed = false;
    Weak<Component> target;  // it runs there

private:
    Task<> CounterTimer();
    Routine counterCoroutine;
};

/*
 * Loads the version record, tells listeners when the screen's safe area changes, fits rectangles
 * to that area and repeats a signal during a long press. The watcher compares the area each frame
 * and signals a change, which enabled rectangles turn into new anchors.
 */
#include "foundation/DeviceUtils.h"
#include "engine/platform/Files.h"
#include "engine/records/Record.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"

RECORD(VersionInfo, version, androidBundleVersionCode)
PARTS(SafeAreaDetection, Component)
PARTS(SafeArea, Component)

const VersionInfo& VersionInfo::Load() {
    // Read once, on the first call. A bad record is logged and leaves the defaults, so Text gives
    // "v (0)".
    static const VersionInfo info = [] {
        try {
            return FromJson<VersionInfo>(Files::Content(Path + ".json"));
        } catch (const DataError& error) {
            Logger::LogError("The version record is unreadable: " + std::string(error.what()));
            return VersionInfo();
        }
    }();
    return info;
}

std::string VersionInfo::Text() const { return "v" + version + " (" + std::to_string(androidBundleVersionCode) + ")"; }

Signal<Rect> SafeAreaDetection::onSafeAreaChanged;

void SafeAreaDetection::OnFrame() {
    if (Device::safeArea == _safeArea) return;
    _safeArea = Device::safeArea;
    onSafeAreaChanged.Invoke(_safeArea);
}

void SafeArea::Apply(Rect area) {
    const Vec2 screen = Device::screenSize;
    if (screen.x <= 0 || screen.y <= 0) return;
    // Anchors are shares of the screen: on a width of 1000, an area from 50 to 950 gives 0.05 and
    // 0.95.
    node->SetAnchors({area.x / screen.x, area.y / screen.y}, {area.right() / screen.x, area.top() / screen.y});
}

void PressLongCounter::StartCounter() {
    buttonCounterPressed = true;
    if (target) counterCoroutine = target->Start([this] { return CounterTimer(); });
}

void PressLongCounter::StopCounter() {
    buttonCounterPressed = false;
    // Without this reset the next press would start from the shortened delay.
    time = 1;
    counterCoroutine.Stop();
}

Task<> PressLongCounter::CounterTimer() {
    co_await Seconds(0.5f);
    while (buttonCounterPressed) {
        // From 1 this gives min(0.75, 0.2) = 0.2, then min(-0.05, 0.2) = -0.05.
        time = std::min(time - 0.25f, 0.2f);
        counterSignal.Invoke();
        co_await Seconds(time);
    }
}

#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include "engine/core/Geometry.h"

enum class Reachability { None, Carrier, LocalNetwork };
enum class Vibration { Default, Pop, Peek, Nope };

// The machine that the game runs on.
class Device {
public:
    static const std::string& id();  // one text per installation
    static const std::string& model();
    static const std::string& operatingSystem();  // its name and version
    static const std::string& platformName();     // "Linux", "Android", ...
    static const std::string& systemLanguage();   // "de", "zh-TW"; empty when unknown

    static const std::string& persistentFolder();  // without a slash at its end
    static void SetPersistentFolder(const std::string& folder);
    static int64_t freeDiskSpace();  // in bytes, where the persistent folder is
    static int freeDiskMegabytes();

    static Reachability reachability();  // cheap enough for every frame

    static std::string clipboard();
    static void SetClipboard(const std::string& text);
    static void SetTyping(bool value);            // a phone shows its keyboard meanwhile
    static bool OpenUrl(const std::string& url);  // web and mail addresses only
    static void Vibrate(Vibration pattern);

    static Vec2 screenSize;  // in pixels; the graphics set both
    static Rect safeArea;
    static bool serverIsHere;                                      // then no network at all is enough to play
    static std::function<bool(const std::string& url)> urlOpener;  // in place of the system's
    static std::function<void(Vibration)> vibrator;                // none on machines that cannot vibrate
    static std::function<Reachability()> reachabilitySource;       // in place of the system's
    static std::function<int64_t()> freeDiskSource;                // the same
    static std::function<Rect(Vec2 screenSize)> safeAreaSource;    // none on screens without a notch
};

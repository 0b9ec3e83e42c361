#pragma once
#include <functional>
#include "engine/core/Object.h"

// The one way in for a device's own services (sign-in, support, reminders and so on). A platform that has one sets
// `platform` before the game starts; a test plugs its scripted kit in at the same place.
template<class T, class... Settings>
struct Kit {
    // none: no such kit
    static Ref<T> Open(Settings... settings) { return platform ? platform(settings...) : Ref<T>(); }

    static inline std::function<Ref<T>(Settings...)> platform;
};

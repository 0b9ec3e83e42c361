#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/core/Geometry.h"
#include "engine/core/Signal.h"
#include "ui/Forward.h"

class ILocationListItemModel;

// What features ask of the hints and popups of the head-up display, which listens.

class HintService : public Object {
public:
    void ShowHintView(IHintView* view) { showViewSignal.Invoke(view); }
    void HideHintView() { hideViewSignal.Invoke(); }
    void MoveHint(float x, float y, float /*z*/ = 0) { moveSignal.Invoke({x, y}); }

    Signal<IHintView*> showViewSignal;
    Signal<> hideViewSignal;
    Signal<Vec2> moveSignal;
};

class StaticHintService : public Object {
public:
    Signal<IHintView*, float, float> showHintSignal;  // with its place
    Signal<> hideHintSignal;
};

class ChangeLocationPopupService : public Object {
public:
    using Locations = std::vector<Ref<ILocationListItemModel>>;
    // called when one has loaded; above the click
    Signal<const Locations&, const std::function<void()>&, bool> showLocationListSignal;
    Signal<> hideLocationListSignal;
    Signal<const std::string&> showGiftsWindowSignal;
};

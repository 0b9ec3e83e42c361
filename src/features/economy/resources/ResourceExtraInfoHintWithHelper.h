/*
 * A hint view that is filled anew for each resource. The caller sets NeedDisplayHelper, calls Init
 * and then listens to OnHelperClickSignal.
 */
#pragma once
#include "engine/core/Signal.h"
#include "features/hud/hints/HintExtraInfo.h"

class GameResource;

// What a resource is, and the way to where it comes from.
class ResourceExtraInfoHintWithHelper : public HintExtraInfo {
public:
    using HintBaseView::Init;
    void Init(GameResource* resource, float verticalOffset, float horizontalOffset);
    void NeedDisplayHelper(bool value) { _needDisplayHelperButton = value; }
    void OnCreate() override;

    // Passes on clicks of the help button; Init empties it.
    Signal<> OnHelperClickSignal;
    Ref<ButtonSimpleWithLabel> _helperButton;
    Ref<GameResource> gameResource;

private:
    void OnHelperClick() { OnHelperClickSignal.Invoke(); }
    bool _needDisplayHelperButton = true;
    VIEW(ResourceExtraInfoHintWithHelper)
};

/*
 * Declares the states that are active while an object shows its hint. HintState overrides the
 * roll-over handlers so that the target stays marked, and SocialHintState puts a press counter
 * around the press, move and zoom handlers.
 */
#pragma once
#include "world/Forward.h"
#include "world/entities/IInteractiveEntity.h"
#include "world/input/DefaultState.h"

class LocationInputDependenceLinks;
class PressLongCounter;

// An object shows its hint: it stays marked, and the map makes room for the hint.
class HintState : public DefaultState {
public:
    HintState(ObjectModel* target, LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel);
    ~HintState() override;
    void HandleModelRollOver(IInteractiveEntity* model) override;
    void OnModelRollOut(bool isOnInterface) override;
    void OnMouseLeave() override;
    // Marks the target without waiting for a pointer event.
    void AfterStateSet() override { HighlightHitTarget(); }
    void Clear() override;

    // Extra distance the camera moves beyond what the hint needs to fit, so it does not end flush
    // with the screen edge.
    static constexpr float HINT_OFFSET = 200;  // pixels

protected:
    void AfterNew() override;
    void HighlightHitTarget();
    // Held for the whole life of the state and used without null checks, so a state needs a real
    // target.
    const Ref<ObjectModel> hintTarget;

private:
    void AfterHintCreated();
};

// A neighbour's object: who goes on pressing uses it again and again.
class SocialHintState : public HintState {
public:
    SocialHintState(ObjectModel* target, LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel);
    ~SocialHintState() override;
    void PressStartHandler(Vec2 position, bool regularPress) override;
    void MoveHandler(Vec2 position, bool isDrag) override;
    void ZoomHandler(float delta) override;
    bool PressEndHandler(Vec2 position) override;
    void PressEndOverInterfaceHandler() override;
    void Clear() override;

protected:
    void AfterNew() override;
    virtual void OnCounterSignal();
    void PlaySound();
    void OnHintLongPress();

private:
    void StopCounter();
    void WatchHint();
    void OnHideHint();
    // Created with the state and stopped by release, drag, zoom, removal of the target and Clear.
    const Ref<PressLongCounter> pressLongCounter;
};

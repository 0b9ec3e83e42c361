/*
 * Declares the input state whose press flags decide whether a move drags the camera or rolls over
 * entities; the hint states build on it.
 */
#pragma once
#include "world/entities/IInteractiveEntity.h"
#include "world/input/AbstractState.h"

// Ordinary play: a tap acts, a drag moves the map.
class DefaultState : public AbstractState {
public:
    using AbstractState::AbstractState;
    void PressStartHandler(Vec2 position, bool regularPress) override;
    bool PressEndHandler(Vec2 position) override;
    void PressEndOverInterfaceHandler() override;
    void PressHandler(Vec2 position) override;
    void MoveHandler(Vec2 position, bool isDrag) override;
    void ZoomHandler(float delta) override;
    void OnMouseLeave() override;

protected:
    void HandleEntityClick(Ref<IInteractiveEntity> entity);
    void HandleShowAreaUnlocker(int areaId);
    void ShowAreaUnlocker(int areaId);

    // isDragged is set only while isPressed is set, and both fall together at the release.
    bool isDragged = false, isPressed = false;
};

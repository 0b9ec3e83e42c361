#pragma once
#include "engine/core/Matrix.h"
#include "engine/core/Object.h"
#include "world/Forward.h"

class ObjectBubble;
class ObjectView;

// Keeps an object's bubble at its top, of one size at every zoom.
class ObjectBubbleHandler : public Object {
public:
    explicit ObjectBubbleHandler(ObjectModel* targetObjectModel) : _targetObjectModel(targetObjectModel) {}
    void RenderBubble(ObjectBubble* objectBubble);
    void RemoveBubble();
    void Clear();  // it stays where it is
    void AlignBubble();
    void OnObjectFlipped();
    Vec2 GetBubblePosition() const;

    static constexpr float DefaultBubbleOffsetY = 10;

private:
    void OnZoomChange();
    void UpdateBubbleSorting();

    ObjectModel* const _targetObjectModel;
    Weak<ObjectBubble> _objectBubble;
    Weak<ObjectView> _bubbleTargetView;
    Ref<StateRenderer> _stateRenderer;
};

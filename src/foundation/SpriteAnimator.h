#pragma once
#include <vector>
#include "engine/core/Signal.h"
#include "engine/scene/World.h"

struct FrameAnimation {
    Ref<Sprite> sprite;
    float delay = 0;  // how long it stays, in seconds
};

// Shows pictures one after the other on a sprite view, once or in a loop.
class SpriteAnimator : public Component {
public:
    void Init(SpriteView* renderer, std::vector<FrameAnimation> frames);
    void StartAnimation(int startFrameIndex = 0);  // only the first pass of a loop begins there
    void StopAnimation();
    void GoToFrame(int index);
    void RemoveAnimation();  // with its object
    float maxWidth();        // of the first frames it had
    float maxHeight();
    void OnEnable() override;

    Signal<int> onFrameChange;
    Signal<> onCompleteSignal;  // after the last frame's time, unless it loops
    bool loop = false;

private:
    Task<> StartAnimationCoroutine();
    float Largest(float Rect::* side) const;

    Ref<SpriteView> spriteRenderer;
    std::vector<FrameAnimation> frames;
    Routine coroutine;
    bool isPlaying = false;
    bool isDue = false;  // it was started while hidden
    int startFrameIndex = 0;
    float _maxWidth = 0, _maxHeight = 0;
    VIEW(SpriteAnimator)
};

// What the layers of map objects hold of it.
class SpriteAnimation : public Object {
public:
    void Init(SpriteAnimator* animator, SpriteView* renderer, std::vector<FrameAnimation> frames);
    void SetLoop(bool value) { spriteAnimator->loop = value; }
    Signal<>& onCompleteSignal() { return spriteAnimator->onCompleteSignal; }
    Signal<int>& onFrameChange() { return spriteAnimator->onFrameChange; }
    void StartAnimation(int startFrameIndex = 0) { spriteAnimator->StartAnimation(startFrameIndex); }
    void StopAnimation() { spriteAnimator->StopAnimation(); }
    void GotoAndStop(int index) {
        StopAnimation();
        spriteAnimator->GoToFrame(index);
    }
    void Destroy() { spriteAnimator->RemoveAnimation(); }

private:
    Weak<SpriteAnimator> spriteAnimator;
};

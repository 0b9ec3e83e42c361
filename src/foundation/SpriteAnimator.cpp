/*
 * Plays frames on a sprite view with a coroutine that shows a picture, signals its index and waits
 * out its delay. Init must supply the view and frames before a start. A start while the object is
 * hidden is only noted, and OnEnable carries it out.
 */
#include "foundation/SpriteAnimator.h"
#include <stdexcept>
#include "engine/graphics/Graphics.h"
#include "engine/scene/Parts.h"

PARTS(SpriteAnimator, Component)

void SpriteAnimator::Init(SpriteView* renderer, std::vector<FrameAnimation> newFrames) {
    // The running coroutine reads frames by index, so it is stopped before they are replaced.
    StopAnimation();
    spriteRenderer = renderer;
    frames = std::move(newFrames);
}

void SpriteAnimator::StartAnimation(int index) {
    StopAnimation();
    startFrameIndex = index < static_cast<int>(frames.size()) ? index : 0;
    // Set after StopAnimation, which clears it.
    isDue = !node->activeInTree();
    if (!isDue) coroutine = Start(&SpriteAnimator::StartAnimationCoroutine);
}

void SpriteAnimator::OnEnable() {
    if (isDue) StartAnimation(startFrameIndex);
}

void SpriteAnimator::StopAnimation() {
    isPlaying = isDue = false;
    coroutine.Stop();
}

Task<> SpriteAnimator::StartAnimationCoroutine() {
    isPlaying = true;
    do {
        // The exchange leaves 0 for later passes: four frames started at 2 show 2, 3, then 0, 1,
        // 2, 3. Without frames the loop must end, since it would never reach a wait.
        for (int i = std::exchange(startFrameIndex, 0); i < static_cast<int>(frames.size()); ++i) {
            // Read before the signal, whose listeners may change the frames.
            const float delay = frames.at(static_cast<size_t>(i)).delay;
            GoToFrame(i);
            onFrameChange.Invoke(i);
            co_await Seconds(delay);
        }
    } while (loop && !frames.empty());
    isPlaying = false;
    onCompleteSignal.Invoke();
}

void SpriteAnimator::GoToFrame(int index) { spriteRenderer->SetSprite(frames.at(static_cast<size_t>(index)).sprite); }

void SpriteAnimator::RemoveAnimation() {
    StopAnimation();
    node->Destroy();
}

float SpriteAnimator::Largest(float Rect::* side) const {
    float largest = 0;
    for (auto& frame : frames)
        if (frame.sprite) largest = std::max(largest, std::abs(frame.sprite->rect.*side));
    return largest;
}

// Measured once and kept when positive; a 0 is measured again.
float SpriteAnimator::maxWidth() { return _maxWidth > 0 ? _maxWidth : _maxWidth = Largest(&Rect::width); }
float SpriteAnimator::maxHeight() { return _maxHeight > 0 ? _maxHeight : _maxHeight = Largest(&Rect::height); }

void SpriteAnimation::Init(SpriteAnimator* animator, SpriteView* renderer, std::vector<FrameAnimation> frames) {
    if (!Alive(animator)) throw std::invalid_argument("animator is null");
    spriteAnimator = animator;
    animator->Init(renderer, std::move(frames));
}

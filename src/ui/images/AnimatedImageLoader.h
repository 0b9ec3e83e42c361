#pragma once
#include "data/assets/UIAssets.h"
#include "engine/core/Signal.h"
#include "engine/scene/Canvas.h"
#include "ui/images/ImageLoader.h"

class Sequence;

// Plays sprites on an image of its own, again and again until it is paused.
class UISpriteAnimation : public Component {
public:
    void Setup(std::vector<Ref<Sprite>> sprites, float framerate, bool isFitSize);
    void Play();
    void Pause();  // on this frame
    void Stop();
    void Restart();
    void Clear();
    void SetSize(float width, float height);
    void OnCreate() override;
    void OnDestroy() override { routine.Stop(); }

    Signal<> onAnimationEnd;  // at each showing of the last frame
    int currentIndex = 0;

private:
    Task<> ShowFrames();
    void ApplySprite(Sprite* sprite);
    Ref<SceneObject> canvas;
    Ref<Picture> image;
    Routine routine;
    std::vector<Ref<Sprite>> sprites;
    float framerate = 0;
    bool isFitSize = false;
    Vec2 maxSize;
    VIEW(UISpriteAnimation)
};

// A picture that moves: a small document tells how its sheets are cut and played.
class AnimatedImageLoader : public UIContainer {
public:
    Task<> LoadConfig(std::string url, bool autoPlay);
    void Play() { spriteAnimation->Play(); }
    void RewindToStartAndPlay() { spriteAnimation->Restart(); }
    void Stop() { spriteAnimation->Stop(); }
    void Clear();
    float baseWidth() const override { return maxWidth; }
    float baseHeight() const override { return maxHeight; }
    void OnCreate() override;

    Signal<> onAnimationComplete;
    bool isFitSize = false;
    std::string configUrl;
    std::optional<UIAnimationConfig> config;

private:
    Task<> InitAnimation(bool autoPlay);
    std::vector<Ref<Sprite>> GetAnimationFrames(const std::vector<Ref<Texture>>& sheets) const;
    void CalculateMaxSize(const std::vector<Ref<Sprite>>& frames);
    void TellEnd() { onAnimationComplete.Invoke(); }
    std::vector<std::string> imagePaths;
    float maxHeight = 0, maxWidth = 0;
    Ref<UISpriteAnimation> spriteAnimation;
    VIEW(AnimatedImageLoader)
};

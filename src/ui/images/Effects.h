#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Canvas.h"
#include "ui/images/Icon.h"

// A band of light that crosses its object. It plays by itself, or somebody moves it.
class UIShiny : public Component {
public:
    void Play(bool reset = true);
    void Stop(bool reset = true);
    float effectFactor() const { return _effectFactor; }  // where it is, 0 to 1
    void SetEffectFactor(float value);

    void Draw(Painter& painter, const Rect& rect) override;
    void OnFrame() override;

    float rotation = 135;  // the way it goes; turned by half a circle it goes back
    float brightness = 0.5f;
    float bandWidth = 0.25f;  // of its way
    bool playing = false, loop = false;
    float initialPlayDelay = 0, duration = 1, loopDelay = 0;

protected:
    virtual void OnUpdate(float position) { SetEffectFactor(position); }

private:
    float _effectFactor = 0, _at = 0;
    VIEW(UIShiny)
};

// Goes back the way it came, after a while.
class UIShinyExtended : public UIShiny {
public:
    using UIShiny::Play;
    void Play(bool isLoop, float playDelay);
    bool IsPlaying() const { return playing; }

    Signal<> AnimationFinishedSignal;
    bool IsReverseNeeded = true;

protected:
    void OnUpdate(float position) override;
    float playDelay = 0;

private:
    VIEW(UIShinyExtended)
};

// Shines that go together, each a little before or behind.
class UIShinyGroup : public UIContainer {
public:
    float Brightness() const { return _brightness; }
    void SetBrightness(float value);
    float EffectFactor() const { return _effectFactor; }
    void SetEffectFactor(float value);

    std::vector<Ref<UIShiny>> shinies;
    std::vector<float> effectFactorDifferences;  // of each

private:
    float _brightness = 0.5f, _effectFactor = 0;
    VIEW(UIShinyGroup)
};

// Shows pictures one after the other.
class CustomAnimation : public Component {
public:
    void Play();
    void Stop();
    void SetAnimationFrames(std::vector<Ref<Sprite>> value) { frames = std::move(value); }
    float GetAnimationTime() const { return secsDelayBtwLoops + secsBtwFrames * static_cast<float>(frames.size()); }
    void OnCreate() override;
    void OnEnable() override;

    Signal<> OnAnimationCycleEnd;
    std::vector<Ref<Sprite>> frames;
    bool playAutomatically = false, loop = false;
    float secsBtwFrames = 0.1f, secsDelayBtwLoops = 0;

private:
    Task<> Animate();
    Ref<Picture> imageComponent;
    int currentFrame = 0;
    bool isPlaying = false, triedToPlayWithDisabledGO = false;
    VIEW(CustomAnimation)
};

// Spins ten times, every ten seconds.
class RestartIcon : public AnimatedIcon {
public:
    void Animate() override;
    VIEW(RestartIcon)
};

// Soft rays that turn.
class GlowView : public Graphic {
public:
    GlowView() { hitTarget = false; }
    void Draw(Painter& painter, const Rect& rect) override;
    VIEW(GlowView)
};

// The glow behind a reward.
class RewardShineEffectView : public UIComponent {
public:
    void Show();  // from the next frame on
    void Hide();
    void OnCreate() override;

    std::vector<Ref<Graphic>> particles;

private:
    void SetPlaying(bool value);
    bool wanted = false;
    VIEW(RewardShineEffectView)
};

class ShineEffect : public UIComponent {
public:
    Ref<Graphic> shine;
    VIEW(ShineEffect)
};

// A light behind an item that fades in and out.
class ShineEffectView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(int) {}
    void Show() { SetVisible(true); }
    void Hide();
    Tween* DOFade(float value, float duration);

    Ref<ShineEffect> shine;

private:
    VIEW(ShineEffectView)
};

// Pulses at the start of each period.
class PulsingEffect : public Component {
public:
    bool IsInPeriod() const;  // in its first second
    void OnFrame() override;

    float period = 5;
    int pulseCount = 2;
    float pulseSpeed = 0.2f;

private:
    bool pulsationBlocked = false;
    VIEW(PulsingEffect)
};

// All of them shine at the same moment.
class ShineUnitedEffect : public UIShiny {
public:
    void OnFrame() override;
    VIEW(ShineUnitedEffect)
};

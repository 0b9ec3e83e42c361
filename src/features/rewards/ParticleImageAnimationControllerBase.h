/*
 * Declares the flights of reward particles and the pool that supplies their emitters. The
 * controller holds running emitters in its own list, and gives each back to the pool when its
 * flight ends or the component is disabled.
 */
#pragma once
#include "ui/images/ParticleImage.h"

class IFakeBar;

// Emitters that are used again.
class ParticleImageObjectPool : public Object {
public:
    explicit ParticleImageObjectPool(std::string prefabPath) : _prefabPath(std::move(prefabPath)) {}
    // Texture and sprite exclude each other: setting one clears the other, so an emitter taken
    // afterwards carries a single kind of picture.
    void SetParticleTexture(Texture* texture) {
        _particleTexture = texture;
        _particleSprite = nullptr;
    }
    void SetParticleSprite(Sprite* sprite) {
        _particleSprite = sprite;
        _particleTexture = nullptr;
    }
    ParticleImage* Get();
    void Release(ParticleImage* image);  // twice is an error

private:
    // Emitters released beyond this number are destroyed.
    static constexpr size_t mostKept = 10;
    const std::string _prefabPath;
    Ref<Sprite> _particleSprite;
    Ref<Texture> _particleTexture;
    std::vector<Ref<ParticleImage>> objectPool;
};

// Lets rewards fly out of a window.
class ParticleImageAnimationControllerBase : public Component {
public:
    static constexpr int MaxParticleCount = 30;  // of one reward, however large

    virtual void Init(const std::string& emitterPath);
    // The flag says whether the resource already contains the reward. If it does, the bar starts
    // at the amount less the reward.
    void Play(int particleCount, int initialPointsAmount, IFakeBar* fakeBar, Vec2 emitterPos,
              bool isPlayedAfterResourceUpdate, Texture* particleTexture);
    void Play(int particleCount, int initialPointsAmount, IFakeBar* fakeBar, Vec2 emitterPos,
              bool isPlayedAfterResourceUpdate, Sprite* particleSprite);
    void ResetAnimation();
    void OnDisable() override { ResetAnimation(); }

    Signal<> OnCompleteGetRewardsSignal;  // the last one of all flights has arrived
    Ref<SceneObject> _particleImageParent;

private:
    void Fly(int particleCount, int initialPointsAmount, IFakeBar* fakeBar, bool isPlayedAfterResourceUpdate);
    void StopEmitter(ParticleImage* emitter);
    Ref<ParticleImageObjectPool> _particleImagePool;
    // Written by Play and read by Fly in the same call.
    Vec2 _emitterPos;
    std::vector<Ref<ParticleImage>> _workingEmitters;
    VIEW(ParticleImageAnimationControllerBase)
};

/*
 * Sends rewards as particles from a point in a window to a bar that counts them up. Play sets the
 * picture and the start point, then Fly prepares the bar, takes an emitter from the pool and ties
 * its particle events to the bar. StopEmitter ends a flight and returns the emitter.
 * OnCompleteGetRewardsSignal is raised when the last working emitter has finished. Init has to run
 * before Play, because it creates the pool.
 */
#include "features/rewards/ParticleImageAnimationControllerBase.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/rewards/FakeBars.h"
#include "foundation/Ticker.h"

PARTS(ParticleImageAnimationControllerBase, Component, OPTIONAL, _particleImageParent)

// Emitters

ParticleImage* ParticleImageObjectPool::Get() {
    Ref<ParticleImage> image;
    // Pooled references that have become empty are thrown away until a usable one turns up. If
    // none does, a new emitter is made from the template.
    while (!image && !objectPool.empty()) {
        image = objectPool.back();
        objectPool.pop_back();
    }
    if (!image) image = Templates::Create<ParticleImage>(_prefabPath);
    if (!image) return nullptr;
    image->sprite = _particleSprite;
    image->texture = _particleTexture;
    image->node->SetActive(true);
    return image.get();  // the scene has it
}

void ParticleImageObjectPool::Release(ParticleImage* image) {
    // A second entry for the same emitter would let two flights use it at once.
    if (std::ranges::any_of(objectPool, [&](auto& kept) { return kept == image; }))
        throw std::logic_error("an emitter was released twice");
    image->node->SetActive(false);
    if (objectPool.size() < mostKept) objectPool.emplace_back(image);
    else image->node->Destroy();
}

// Flights

void ParticleImageAnimationControllerBase::Init(const std::string& emitterPath) {
    _particleImagePool = New<ParticleImageObjectPool>(emitterPath);
}

void ParticleImageAnimationControllerBase::Play(int particleCount, int initialPointsAmount, IFakeBar* fakeBar,
                                                Vec2 emitterPos, bool isPlayedAfterResourceUpdate,
                                                Texture* particleTexture) {
    // Without a picture the pool keeps the one from the flight before.
    if (particleTexture) _particleImagePool->SetParticleTexture(particleTexture);
    _emitterPos = emitterPos;
    Fly(particleCount, initialPointsAmount, fakeBar, isPlayedAfterResourceUpdate);
}
void ParticleImageAnimationControllerBase::Play(int particleCount, int initialPointsAmount, IFakeBar* fakeBar,
                                                Vec2 emitterPos, bool isPlayedAfterResourceUpdate,
                                                Sprite* particleSprite) {
    if (particleSprite) _particleImagePool->SetParticleSprite(particleSprite);
    _emitterPos = emitterPos;
    Fly(particleCount, initialPointsAmount, fakeBar, isPlayedAfterResourceUpdate);
}

void ParticleImageAnimationControllerBase::Fly(int particleCount, int initialPointsAmount, IFakeBar* fakeBar,
                                               bool isPlayedAfterResourceUpdate) {
    // Up to 30 particles count one point each. For 100 points the integer division gives 3 a
    // particle, so 30 arrivals add 90 and SetFinishPointsAmount supplies the rest. If the resource
    // already includes the reward, the bar starts that much lower.
    fakeBar->SetInitialData(
        particleCount <= MaxParticleCount ? 1.f : static_cast<float>(particleCount / MaxParticleCount),
        initialPointsAmount - (isPlayedAfterResourceUpdate ? particleCount : 0));
    ParticleImage* emitter = particleCount > 0 ? _particleImagePool->Get() : nullptr;
    // The bar has its starting value by now, but without an emitter it isn't shown.
    if (!emitter) return;
    emitter->node->SetParent(_particleImageParent ? static_cast<SceneObject*>(_particleImageParent) : node);
    emitter->node->SetWorldPosition(_emitterPos);
    emitter->attractorTarget = fakeBar->GetTransform();
    _workingEmitters.emplace_back(emitter);
    fakeBar->Show();
    Ticker::SetTimeout(
        [bar = Weak<IFakeBar>(fakeBar)] {
            if (bar) bar->Hide();
        },
        2000);
    // The emitter leaves the working list first, so the test for an empty list asks whether other
    // flights are still under way.
    emitter->onLastParticleFinish.Add(this, [this, emitter, particleCount, bar = Weak<IFakeBar>(fakeBar)] {
        StopEmitter(emitter);
        if (bar) bar->SetFinishPointsAmount(particleCount);
        if (_workingEmitters.empty()) OnCompleteGetRewardsSignal.Invoke();
    });
    emitter->onAnyParticleFinish.Add(this, [bar = Weak<IFakeBar>(fakeBar)] {
        if (bar) bar->IterateFakePointAmount();
    });
    emitter->Play();
    emitter->AddBurst(0, std::min(particleCount, MaxParticleCount));
}

void ParticleImageAnimationControllerBase::StopEmitter(ParticleImage* emitter) {
    std::erase_if(_workingEmitters, [&](auto& working) { return working.get() == emitter; });
    emitter->Stop();
    emitter->RemoveBursts();
    // The emitter will be used again, and handlers left on it would also count for the next
    // flight's bar.
    emitter->onAnyParticleFinish.RemoveAll();
    emitter->onLastParticleFinish.RemoveAll();
    if (emitter->alive()) _particleImagePool->Release(emitter);
}

// The temporary Ref keeps the emitter alive while StopEmitter erases it from the list.
void ParticleImageAnimationControllerBase::ResetAnimation() {
    while (!_workingEmitters.empty()) StopEmitter(Ref(_workingEmitters.front()).get());
}

/*
 * Sends rewards flying as particles from a point in a window to a target that counts up as they
 * arrive. A controller's Play takes the particle count, the starting amount, the point, the
 * picture and the target. It knows the target only through IFakeBar, so number bars, the
 * experience bar, the avatar and plain buttons can take its place alike. Emitters come from a pool
 * for reuse, and the controller lists the ones at work. ParticleImageAnimationControllerHUD adds
 * the step before Play, from a resource id to one of its own targets.
 */
#pragma once
#include "data/economy/Levels.h"
#include "engine/core/Dictionary.h"
#include "ui/UIComponent.h"
#include "ui/images/ParticleImage.h"

class ExperienceProgressBar;
class GameResource;
class LevelModel;
class ResourceProgressBar;

// Emitters that are used again.
class ParticleImageObjectPool : public Object {
public:
    explicit ParticleImageObjectPool(std::string prefabPath) : _prefabPath(std::move(prefabPath)) {}
    // Setting a texture drops the sprite and SetParticleSprite drops the texture, so at most one
    // of them is set and the last call decides. A null argument leaves neither.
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
    static constexpr size_t mostKept = 10;
    const std::string _prefabPath;
    Ref<Sprite> _particleSprite;
    Ref<Texture> _particleTexture;
    std::vector<Ref<ParticleImage>> objectPool;
};

// Where rewards fly to: it counts up as they arrive.
class IFakeBar {
public:
    virtual void SetInitialData(float particleIncreaseCoef, int initialPointsAmount) = 0;
    virtual void UpdateData() = 0;
    virtual void SetFinishPointsAmount(int amount) = 0;
    virtual void IterateFakePointAmount() = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual SceneObject* GetTransform() = 0;
};

// Pops up for a flight and goes again.
class ParticleImageTargetBase : public UIComponent, public IFakeBar {
public:
    static constexpr float FakeBarAppearDuration = 0.4f;
    void SetInitialData(float particleIncreaseCoef, int initialPointsAmount) override;
    void UpdateData() override {}
    void SetFinishPointsAmount(int amount) override;
    // The base target keeps no running count: an arrival only makes it jump. Targets with
    // something to count or redraw override this together with UpdateData.
    void IterateFakePointAmount() override { ShowArrival(); }
    void Show() override;
    void Hide() override;
    SceneObject* GetTransform() override { return node; }
    void OnCreate() override;

    Ref<SceneObject> _particleReachedIndicator;  // jumps at each arrival
    Ref<SceneObject> _particleTargetParent;      // what pops up
    std::string symbol;                          // its look without art

protected:
    void ShowArrival();
    int _totalPointAmount = 0, _initialPointAmount = 0;
    float _particleIncreaseCoef = 1;

private:
    VIEW(ParticleImageTargetBase)
};

class FakeExpBar : public ParticleImageTargetBase {
public:
    using ParticleImageTargetBase::Init;
    // The using line above keeps the inherited Init overloads callable, which this declaration
    // would otherwise hide.
    void Init(GameResource* experience, LevelModel* levelModel);
    void UpdateData() override;
    void IterateFakePointAmount() override;
    void OnCreate() override;
    Ref<ExperienceProgressBar> _experienceProgressBar;

private:
    void UpdateLevelData();
    void UpdateBar();
    int _currentLevel = 0;
    Ref<LevelData> _currentLevelData, _nextLevelData;
    VIEW(FakeExpBar)
};

class FakeNumericalBar : public ParticleImageTargetBase {
public:
    using ParticleImageTargetBase::Init;
    // Virtual, so that FakeEnergyBar's own Init also runs when it is called through a
    // FakeNumericalBar pointer.
    virtual void Init(GameResource* resource);
    void UpdateData() override;
    void IterateFakePointAmount() override;
    void OnCreate() override;
    Ref<ResourceProgressBar> _progressBar;

protected:
    // Lets a subclass supply another kind of ResourceProgressBar, as FakeEnergyBar does. Don't
    // call it from a constructor, where the override would not be reached yet.
    virtual ResourceProgressBar* MakeBar();

private:
    VIEW(FakeNumericalBar)
};

class FakeEnergyBar : public FakeNumericalBar {
public:
    using FakeNumericalBar::Init;
    void Init(GameResource* energy) override;

protected:
    ResourceProgressBar* MakeBar() override;

private:
    VIEW(FakeEnergyBar)
};

class FakeAvatar : public ParticleImageTargetBase {
public:
    // Only stores the value; this call neither loads nor redraws a picture.
    void SetAvatarUrl(const std::string& value) { _avatarUrl = value; }
    void UpdateData() override;
    void IterateFakePointAmount() override;
    void OnCreate() override;
    Ref<ImageLoader> _profileImageLoader;

private:
    std::string _avatarUrl;
    VIEW(FakeAvatar)
};

// Lets rewards fly out of a window.
class ParticleImageAnimationControllerBase : public Component {
public:
    static constexpr int MaxParticleCount = 30;  // of one reward, however large

    virtual void Init(const std::string& emitterPath);
    // The two overloads differ only in the type of the last argument, so a bare nullptr there is
    // ambiguous and needs a cast.
    void Play(int particleCount, int initialPointsAmount, IFakeBar* fakeBar, Vec2 emitterPos,
              bool isPlayedAfterResourceUpdate, Texture* particleTexture);
    void Play(int particleCount, int initialPointsAmount, IFakeBar* fakeBar, Vec2 emitterPos,
              bool isPlayedAfterResourceUpdate, Sprite* particleSprite);
    void ResetAnimation();
    // Disabling goes through the same reset as an explicit call. A subclass that overrides this
    // has to call ResetAnimation itself or flights are no longer reset here.
    void OnDisable() override { ResetAnimation(); }

    Signal<> OnCompleteGetRewardsSignal;  // the last one of all flights has arrived
    Ref<SceneObject> _particleImageParent;

private:
    void Fly(int particleCount, int initialPointsAmount, IFakeBar* fakeBar, bool isPlayedAfterResourceUpdate);
    void StopEmitter(ParticleImage* emitter);
    Ref<ParticleImageObjectPool> _particleImagePool;
    Vec2 _emitterPos;
    std::vector<Ref<ParticleImage>> _workingEmitters;
    VIEW(ParticleImageAnimationControllerBase)
};

// To bars that pop up where the head-up display has its own.
class ParticleImageAnimationControllerHUD : public ParticleImageAnimationControllerBase {
public:
    static constexpr auto EmitterPrefabPath =
        "Prefabs/Windows/ObjectWindow/UpgradableObjectWindow/MarketSale/MarketSaleWindowParticleImage";

    void PlayHudBar(int particleCount, int resourceId, Vec2 emitterPos, bool isPlayedAfterResourceUpdated);
    void PlayHudBar(int particleCount, int resourceId, Vec2 emitterPos, bool isPlayedAfterResourceUpdated,
                    Texture* texture);
    // Separate from the inherited ResetAnimation: OnDisable calls that one and not this.
    void Reset();
    void OnCreate() override;
    void OnFirstFrame() override { Reset(); }  // its bars are made by then

    Ref<FakeExpBar> _fakeExpBar;
    Ref<FakeNumericalBar> _fakeCoinBar, _fakePremiumBar, _fakeWaterBar;
    Ref<FakeEnergyBar> _fakeEnergyBar;
    // These use the base class as it is, so UpdateData does nothing for them and an arrival shows
    // as a jump without a number.
    Ref<ParticleImageTargetBase> _storageButton, _buildButton, _petButton, _customizationButton;
    Ref<FakeAvatar> _avatarButton;

private:
    // Returns the interface because the possible targets have no closer type in common that Play
    // needs.
    IFakeBar* GetFakeBar(GameResource* resource);
    Dictionary<int, Ref<Sprite>> _resourceSpritesDic;
    VIEW(ParticleImageAnimationControllerHUD)
};

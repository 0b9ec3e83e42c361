#pragma once
#include "engine/core/Dictionary.h"
#include "features/rewards/ParticleImageAnimationControllerBase.h"

class FakeAvatar;
class FakeEnergyBar;
class FakeExpBar;
class FakeNumericalBar;
class GameResource;
class ParticleImageTargetBase;

// To bars that pop up where the head-up display has its own.
class ParticleImageAnimationControllerHUD : public ParticleImageAnimationControllerBase {
public:
    static constexpr auto EmitterPrefabPath =
        "Prefabs/Windows/ObjectWindow/UpgradableObjectWindow/MarketSale/MarketSaleWindowParticleImage";

    void PlayHudBar(int particleCount, int resourceId, Vec2 emitterPos, bool isPlayedAfterResourceUpdated);
    // With a null texture this does the same as the overload without one.
    void PlayHudBar(int particleCount, int resourceId, Vec2 emitterPos, bool isPlayedAfterResourceUpdated,
                    Texture* texture);
    void Reset();
    void OnCreate() override;
    void OnFirstFrame() override { Reset(); }  // its bars are made by then

    Ref<FakeExpBar> _fakeExpBar;
    Ref<FakeNumericalBar> _fakeCoinBar, _fakePremiumBar, _fakeWaterBar;
    Ref<FakeEnergyBar> _fakeEnergyBar;
    Ref<ParticleImageTargetBase> _storageButton, _buildButton, _petButton, _customizationButton;
    Ref<FakeAvatar> _avatarButton;

private:
    // Also initialises a bar for the resource, so it is called anew for each flight.
    IFakeBar* GetFakeBar(GameResource* resource);
    // Sprite by resource id, filled in OnCreate.
    Dictionary<int, Ref<Sprite>> _resourceSpritesDic;
    VIEW(ParticleImageAnimationControllerHUD)
};

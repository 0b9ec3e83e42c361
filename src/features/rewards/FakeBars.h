/*
 * Declares the targets that rewards fly to, which callers can handle alike through IFakeBar. The
 * interface covers a flight from start to end: a starting amount with a step, a call for an
 * arrival, and the final sum. ParticleImageTargetBase keeps the count and the pop-up, and its
 * subclasses show progress on an experience, resource or energy bar, or just a picture.
 */
#pragma once
#include "data/economy/Levels.h"
#include "ui/UIComponent.h"

class ExperienceProgressBar;
class GameResource;
class LevelModel;
class ResourceProgressBar;

// Where rewards fly to: it counts up as they arrive.
class IFakeBar {
public:
    virtual void SetInitialData(float particleIncreaseCoef, int initialPointsAmount) = 0;
    virtual void UpdateData() = 0;
    // The amount is what was gained, not the new total: it is added to the initial amount.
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
    // The total runs up from the initial amount, which changes only in SetInitialData and
    // FakeExpBar::Init.
    int _totalPointAmount = 0, _initialPointAmount = 0;
    // Points for one arrival; the fraction is dropped when they are added.
    float _particleIncreaseCoef = 1;

private:
    VIEW(ParticleImageTargetBase)
};

class FakeExpBar : public ParticleImageTargetBase {
public:
    using ParticleImageTargetBase::Init;
    void Init(GameResource* experience, LevelModel* levelModel);
    void UpdateData() override;
    void IterateFakePointAmount() override;
    void OnCreate() override;
    Ref<ExperienceProgressBar> _experienceProgressBar;

private:
    void UpdateLevelData();
    void UpdateBar();
    int _currentLevel = 0;
    // The experience of these two bounds the bar; they are the same record at the highest level.
    Ref<LevelData> _currentLevelData, _nextLevelData;
    VIEW(FakeExpBar)
};

class FakeNumericalBar : public ParticleImageTargetBase {
public:
    using ParticleImageTargetBase::Init;
    virtual void Init(GameResource* resource);
    void UpdateData() override;
    void IterateFakePointAmount() override;
    void OnCreate() override;
    Ref<ResourceProgressBar> _progressBar;

protected:
    // Called from OnCreate when no bar is set; the bar needs an icon unless an arrival indicator
    // is set already.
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
    // Stores the address; the picture changes at the next UpdateData.
    void SetAvatarUrl(const std::string& value) { _avatarUrl = value; }
    void UpdateData() override;
    void IterateFakePointAmount() override;
    void OnCreate() override;
    Ref<ImageLoader> _profileImageLoader;

private:
    std::string _avatarUrl;
    VIEW(FakeAvatar)
};

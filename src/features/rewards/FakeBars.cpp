/*
 * Counts points up on display-only bars while rewards fly to them, apart from the real resource
 * amounts. SetInitialData fixes the start and the step, IterateFakePointAmount in the subclasses
 * adds one step for an arrival, and SetFinishPointsAmount sets the exact end; these go through the
 * virtual UpdateData, which redraws what the subclass shows. OnCreate builds the bar or picture if
 * none is set, so it must run before Init and the data calls. Show and Hide scale the target in
 * and out and leave the count alone.
 */
#include "features/rewards/FakeBars.h"
#include "data/library/Library.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/ResourceBars.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/images/ImageLoader.h"

PARTS(ParticleImageTargetBase, UIComponent, symbol, OPTIONAL, _particleReachedIndicator, _particleTargetParent)
PARTS(FakeExpBar, ParticleImageTargetBase, OPTIONAL, _experienceProgressBar)
PARTS(FakeNumericalBar, ParticleImageTargetBase, OPTIONAL, _progressBar)
PARTS(FakeEnergyBar, FakeNumericalBar)
PARTS(FakeAvatar, ParticleImageTargetBase, OPTIONAL, _profileImageLoader)

void ParticleImageTargetBase::OnCreate() {
    UIComponent::OnCreate();
    if (!_particleTargetParent) _particleTargetParent = node;
    if (!symbol.empty()) AddFace(node, Plate::QuietButton, symbol, false)->hitTarget = false;
}

void ParticleImageTargetBase::SetInitialData(float particleIncreaseCoef, int initialPointsAmount) {
    _totalPointAmount = _initialPointAmount = initialPointsAmount;
    _particleIncreaseCoef = particleIncreaseCoef;
    UpdateData();
}

void ParticleImageTargetBase::SetFinishPointsAmount(int amount) {
    // Counts from the initial amount, not the running one, so it makes good what the steps lost in
    // rounding: from 100 with a step of 2.5, ten arrivals give 120, and an amount of 25 sets 125.
    _totalPointAmount = _initialPointAmount + amount;
    UpdateData();
}

void ParticleImageTargetBase::ShowArrival() {
    if (!_particleReachedIndicator) return;
    SceneObject* indicator = _particleReachedIndicator;
    Tween::KillAll(indicator);
    Animate::Scale(indicator, 0.8f, 0.1f)->OnComplete([indicator = Ref(indicator)] {
        if (indicator) Animate::Scale(indicator, 1, 0.1f);
    });
}

void ParticleImageTargetBase::Show() {
    if (_particleTargetParent->activeSelf()) return;
    Tween::KillAll(_particleTargetParent);
    _particleTargetParent->SetScale(0);
    _particleTargetParent->SetActive(true);
    Animate::Scale(_particleTargetParent, 1, FakeBarAppearDuration)->SetEase(Ease::OutBounce);
}

void ParticleImageTargetBase::Hide() {
    if (!_particleTargetParent->activeSelf()) return;
    Tween::KillAll(_particleTargetParent);
    // The node is switched off only when it has shrunk, so activeSelf stays true until then.
    Animate::Scale(_particleTargetParent, 0, FakeBarAppearDuration)->SetEase(Ease::OutQuart)->OnComplete([this] {
        _particleTargetParent->SetActive(false);
    });
}

void FakeExpBar::OnCreate() {
    ParticleImageTargetBase::OnCreate();
    if (_experienceProgressBar) return;
    _experienceProgressBar = Templates::Make<ExperienceProgressBar>("bar", node);
    _experienceProgressBar->node->Fill();
    _experienceProgressBar->UseResourceBuyButton(false);
}

void FakeExpBar::Init(GameResource* experience, LevelModel* levelModel) {
    // Cleared before Init, since the amounts shown come from the count kept here and not from the
    // resource.
    _experienceProgressBar->followsResource = false;
    _experienceProgressBar->Init(experience, levelModel);
    _experienceProgressBar->UseResourceBuyButton(false);
    _currentLevel = levelModel->level();
    _totalPointAmount = _initialPointAmount = experience->amount();
    UpdateLevelData();
    UpdateBar();
}

void FakeExpBar::UpdateLevelData() {
    Library& library = Library::Instance();
    _nextLevelData = library.GetLevelData(_totalPointAmount);
    auto highest = library.GetMaxLevel();
    // At or past the highest level's experience both records are the same one, which UpdateData
    // takes as the sign that no level is left to gain.
    _currentLevelData = highest && _totalPointAmount >= highest->experience
                            ? _nextLevelData
                            : library.GetPreviousLevelData(_nextLevelData);
}

void FakeExpBar::UpdateBar() {
    if (_nextLevelData) _experienceProgressBar->SetMaximum(_nextLevelData->experience);
    if (_currentLevelData) _experienceProgressBar->SetMinimum(_currentLevelData->experience);
    _experienceProgressBar->SetValue(_totalPointAmount);
    _experienceProgressBar->SetLevelText(std::to_string(_currentLevel));
}

void FakeExpBar::UpdateData() {
    // Reaching the threshold exactly counts: with 200 needed, 199 keeps the level and 200 raises
    // it.
    if (_nextLevelData && _nextLevelData != _currentLevelData && _totalPointAmount >= _nextLevelData->experience) {
        UpdateLevelData();
        ++_currentLevel;
    }
    UpdateBar();
}

void FakeExpBar::IterateFakePointAmount() {
    _totalPointAmount += static_cast<int>(_particleIncreaseCoef);
    UpdateData();
}

ResourceProgressBar* FakeNumericalBar::MakeBar() { return Templates::Make<ResourceProgressBar>("bar", node); }
ResourceProgressBar* FakeEnergyBar::MakeBar() { return Templates::Make<EnergyProgressBar>("bar", node); }

void FakeNumericalBar::OnCreate() {
    ParticleImageTargetBase::OnCreate();
    if (_progressBar) return;
    // MakeBar is virtual, so FakeEnergyBar gets its own kind of bar through this same path.
    _progressBar = MakeBar();
    _progressBar->node->Fill();
    if (!_particleReachedIndicator) _particleReachedIndicator = _progressBar->icon->node;
}

void FakeNumericalBar::Init(GameResource* resource) {
    _progressBar->followsResource = false;
    _progressBar->Init(resource);
    _progressBar->UseResourceBuyButton(false);
}
void FakeEnergyBar::Init(GameResource* energy) {
    _progressBar->followsResource = false;
    // The bar must be an EnergyProgressBar here, also when it was set before OnCreate; a resource
    // that is not renewable leaves it without Init.
    if (auto* renewable = As<RenewableResource>(energy)) As<EnergyProgressBar>(_progressBar)->Init(renewable);
    _progressBar->UseResourceBuyButton(false);
}

void FakeNumericalBar::UpdateData() { _progressBar->SetValue(_totalPointAmount); }
void FakeNumericalBar::IterateFakePointAmount() {
    ShowArrival();
    _totalPointAmount += static_cast<int>(_particleIncreaseCoef);
    UpdateData();
}

void FakeAvatar::OnCreate() {
    ParticleImageTargetBase::OnCreate();
    if (_profileImageLoader) return;
    node->Need<PlateView>()->plate = Plate::Face;
    _profileImageLoader = Templates::Make<ImageLoader>("picture", node);
    _profileImageLoader->node->Fill(12, 12, 12, 12);
    _particleReachedIndicator = _profileImageLoader->node;
}
// The count does not show on an avatar; the picture is loaded again at each update, so
// SetAvatarUrl must come first.
void FakeAvatar::UpdateData() { _profileImageLoader->LoadImage(_avatarUrl).Forget(); }
void FakeAvatar::IterateFakePointAmount() {
    ShowArrival();
    _totalPointAmount += static_cast<int>(_particleIncreaseCoef);
    UpdateData();
}

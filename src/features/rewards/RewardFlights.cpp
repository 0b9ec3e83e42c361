/*
 * Holds the whole path of a flying reward: the emitter pool, the targets that count up, the
 * flights and the choice of target. PlayHudBar finds the resource and its target, Fly gives the
 * target its starting value and launches an emitter, and each particle that lands calls
 * IterateFakePointAmount. The last one sets the exact total and may raise the completion signal.
 * Targets share _initialPointAmount, _totalPointAmount and _particleIncreaseCoef, and each kind
 * shows them in its own UpdateData. OnCreate must have run before a flight, as it makes the pool
 * and the bars.
 */
#include "features/rewards/RewardFlights.h"
#include "app/shell/ApplicationBase.h"
#include "app/shell/UserData.h"
#include "data/AvatarIcons.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/ResourceBars.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/social/PlayerModel.h"
#include "foundation/Ticker.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/images/ImageLoader.h"

// Parts after OPTIONAL may be missing. The OnCreate methods below supply replacements for most of
// them.
PARTS(ParticleImageTargetBase, UIComponent, symbol, OPTIONAL, _particleReachedIndicator, _particleTargetParent)
PARTS(FakeExpBar, ParticleImageTargetBase, OPTIONAL, _experienceProgressBar)
PARTS(FakeNumericalBar, ParticleImageTargetBase, OPTIONAL, _progressBar)
PARTS(FakeEnergyBar, FakeNumericalBar)
PARTS(FakeAvatar, ParticleImageTargetBase, OPTIONAL, _profileImageLoader)
PARTS(ParticleImageAnimationControllerBase, Component, OPTIONAL, _particleImageParent)
PARTS(ParticleImageAnimationControllerHUD, ParticleImageAnimationControllerBase, _fakeExpBar, _fakeCoinBar,
      _fakePremiumBar, _fakeWaterBar, _fakeEnergyBar, _storageButton, _buildButton, _petButton, _customizationButton,
      _avatarButton)
TEMPLATE(ParticleImage, "Prefabs/Windows/ObjectWindow/UpgradableObjectWindow/MarketSale/MarketSaleWindowParticleImage")

// Emitters

ParticleImage* ParticleImageObjectPool::Get() {
    Ref<ParticleImage> image;
    // The newest entry is tried first. Empty references are dropped on the way, so the pool clears
    // itself of them.
    while (!image && !objectPool.empty()) {
        image = objectPool.back();
        objectPool.pop_back();
    }
    if (!image) image = Templates::Create<ParticleImage>(_prefabPath);
    // Fly takes null as a sign that there is nothing to launch.
    if (!image) return nullptr;
    // Set each time, since a reused emitter still has the picture of its last flight. One of the
    // two is null, because the pool's setters clear the other.
    image->sprite = _particleSprite;
    image->texture = _particleTexture;
    image->node->SetActive(true);
    return image.get();  // the scene has it
}

void ParticleImageObjectPool::Release(ParticleImage* image) {
    // Guards the rule that an emitter in the pool belongs to no flight. A duplicate would be
    // handed out twice.
    if (std::ranges::any_of(objectPool, [&](auto& kept) { return kept == image; }))
        throw std::logic_error("an emitter was released twice");
    // Switched off while it waits. Get switches it on again.
    image->node->SetActive(false);
    if (objectPool.size() < mostKept) objectPool.emplace_back(image);
    else image->node->Destroy();
}

// Targets

void ParticleImageTargetBase::OnCreate() {
    UIComponent::OnCreate();
    // Without a separate part to show and hide, the target's own node takes that role.
    if (!_particleTargetParent) _particleTargetParent = node;
    if (!symbol.empty()) AddFace(node, Plate::QuietButton, symbol, false)->hitTarget = false;
}

// Both amounts start equal. The total then grows with each arrival, while the initial amount stays
// as the base for the final sum.
void ParticleImageTargetBase::SetInitialData(float particleIncreaseCoef, int initialPointsAmount) {
    _totalPointAmount = _initialPointAmount = initialPointsAmount;
    _particleIncreaseCoef = particleIncreaseCoef;
    UpdateData();
}

void ParticleImageTargetBase::SetFinishPointsAmount(int amount) {
    // Counts from the initial amount, not from the running total, so rounding in the steps
    // disappears. From 200 with a reward of 100, thirty steps of 3 reach 290, and this makes it
    // 300.
    _totalPointAmount = _initialPointAmount + amount;
    UpdateData();
}

void ParticleImageTargetBase::ShowArrival() {
    if (!_particleReachedIndicator) return;
    SceneObject* indicator = _particleReachedIndicator;
    // Particles can land faster than the pulse of 0.2 lasts, so a new arrival replaces the pulse
    // that is running.
    Tween::KillAll(indicator);
    Animate::Scale(indicator, 0.8f, 0.1f)->OnComplete([indicator = Ref(indicator)] {
        // The indicator may be gone by the time the first half ends, hence the check on the
        // captured Ref.
        if (indicator) Animate::Scale(indicator, 1, 0.1f);
    });
}

void ParticleImageTargetBase::Show() {
    // Several flights may go to one target, and one that is already up shouldn't pop up again from
    // zero.
    if (_particleTargetParent->activeSelf()) return;
    Tween::KillAll(_particleTargetParent);
    // The scale is set before the node becomes active, so it doesn't appear at full size first.
    _particleTargetParent->SetScale(0);
    _particleTargetParent->SetActive(true);
    Animate::Scale(_particleTargetParent, 1, FakeBarAppearDuration)->SetEase(Ease::OutBounce);
}

void ParticleImageTargetBase::Hide() {
    if (!_particleTargetParent->activeSelf()) return;
    Tween::KillAll(_particleTargetParent);
    Animate::Scale(_particleTargetParent, 0, FakeBarAppearDuration)->SetEase(Ease::OutQuart)->OnComplete([this] {
        // Switched off only after shrinking. Show relies on this state to tell whether the target
        // is up.
        _particleTargetParent->SetActive(false);
    });
}

void FakeExpBar::OnCreate() {
    ParticleImageTargetBase::OnCreate();
    // A bar that came with the prefab is kept. Otherwise one is made to fill the node, without its
    // buy button.
    if (_experienceProgressBar) return;
    _experienceProgressBar = Templates::Make<ExperienceProgressBar>("bar", node);
    _experienceProgressBar->node->Fill();
    _experienceProgressBar->UseResourceBuyButton(false);
}

void FakeExpBar::Init(GameResource* experience, LevelModel* levelModel) {
    // The value on display is the one counted here and passed to SetValue, so the bar is told not
    // to follow the resource itself.
    _experienceProgressBar->followsResource = false;
    _experienceProgressBar->Init(experience, levelModel);
    _experienceProgressBar->UseResourceBuyButton(false);
    _currentLevel = levelModel->level();
    _totalPointAmount = _initialPointAmount = experience->amount();
    // Both ends of the bar depend on _totalPointAmount, so the level data is looked up after the
    // amount is set and before the bar is drawn.
    UpdateLevelData();
    UpdateBar();
}

void FakeExpBar::UpdateLevelData() {
    Library& library = Library::Instance();
    _nextLevelData = library.GetLevelData(_totalPointAmount);
    auto highest = library.GetMaxLevel();
    // At or above the highest level's experience there is nothing further to reach, so both ends
    // point to the same data. UpdateData takes that equality as the sign to stop raising the
    // level.
    _currentLevelData = highest && _totalPointAmount >= highest->experience
                            ? _nextLevelData
                            : library.GetPreviousLevelData(_nextLevelData);
}

void FakeExpBar::UpdateBar() {
    // The bar runs from the experience of the current level to that of the next. An end whose data
    // is missing keeps its earlier value.
    if (_nextLevelData) _experienceProgressBar->SetMaximum(_nextLevelData->experience);
    if (_currentLevelData) _experienceProgressBar->SetMinimum(_currentLevelData->experience);
    _experienceProgressBar->SetValue(_totalPointAmount);
    _experienceProgressBar->SetLevelText(std::to_string(_currentLevel));
}

void FakeExpBar::UpdateData() {
    // With the next level at 500 and a total of 498, a particle worth 3 gives 501: the level data
    // moves on and the level number rises by one. One call raises it by one level at most.
    if (_nextLevelData && _nextLevelData != _currentLevelData && _totalPointAmount >= _nextLevelData->experience) {
        UpdateLevelData();
        ++_currentLevel;
    }
    UpdateBar();
}

void FakeExpBar::IterateFakePointAmount() {
    // The coefficient is a whole number already, because Fly divides integers, so the cast loses
    // nothing.
    _totalPointAmount += static_cast<int>(_particleIncreaseCoef);
    UpdateData();
}

ResourceProgressBar* FakeNumericalBar::MakeBar() { return Templates::Make<ResourceProgressBar>("bar", node); }
ResourceProgressBar* FakeEnergyBar::MakeBar() { return Templates::Make<EnergyProgressBar>("bar", node); }

void FakeNumericalBar::OnCreate() {
    ParticleImageTargetBase::OnCreate();
    // Leaves a bar from the prefab alone, and then its indicator too, even if that is missing.
    if (_progressBar) return;
    _progressBar = MakeBar();
    _progressBar->node->Fill();
    // The icon of the bar that was just made pulses on arrivals, unless the prefab names another
    // part.
    if (!_particleReachedIndicator) _particleReachedIndicator = _progressBar->icon->node;
}

void FakeNumericalBar::Init(GameResource* resource) {
    _progressBar->followsResource = false;
    _progressBar->Init(resource);
    _progressBar->UseResourceBuyButton(false);
}
void FakeEnergyBar::Init(GameResource* energy) {
    _progressBar->followsResource = false;
    // The energy bar needs a RenewableResource, so another kind isn't passed on. The cast of
    // _progressBar expects the type that FakeEnergyBar::MakeBar creates.
    if (auto* renewable = As<RenewableResource>(energy)) As<EnergyProgressBar>(_progressBar)->Init(renewable);
    _progressBar->UseResourceBuyButton(false);
}

void FakeNumericalBar::UpdateData() { _progressBar->SetValue(_totalPointAmount); }
void FakeNumericalBar::IterateFakePointAmount() {
    ShowArrival();
    // Pulse and number belong to the same landing. The value may fall short of the reward until
    // SetFinishPointsAmount corrects it.
    _totalPointAmount += static_cast<int>(_particleIncreaseCoef);
    UpdateData();
}

void FakeAvatar::OnCreate() {
    ParticleImageTargetBase::OnCreate();
    if (_profileImageLoader) return;
    node->Need<PlateView>()->plate = Plate::Face;
    _profileImageLoader = Templates::Make<ImageLoader>("picture", node);
    _profileImageLoader->node->Fill(12, 12, 12, 12);
    // The picture itself pulses when a particle lands.
    _particleReachedIndicator = _profileImageLoader->node;
}
// There is no number to show here, so an update loads the picture. GetFakeBar sets the address
// before Fly makes the first update.
void FakeAvatar::UpdateData() { _profileImageLoader->LoadImage(_avatarUrl).Forget(); }
void FakeAvatar::IterateFakePointAmount() {
    ShowArrival();
    _totalPointAmount += static_cast<int>(_particleIncreaseCoef);
    UpdateData();
}

// Flights

void ParticleImageAnimationControllerBase::Init(const std::string& emitterPath) {
    _particleImagePool = New<ParticleImageObjectPool>(emitterPath);
}

void ParticleImageAnimationControllerBase::Play(int particleCount, int initialPointsAmount, IFakeBar* fakeBar,
                                                Vec2 emitterPos, bool isPlayedAfterResourceUpdate,
                                                Texture* particleTexture) {
    if (particleTexture) _particleImagePool->SetParticleTexture(particleTexture);
    _emitterPos = emitterPos;
    Fly(particleCount, initialPointsAmount, fakeBar, isPlayedAfterResourceUpdate);
}
void ParticleImageAnimationControllerBase::Play(int particleCount, int initialPointsAmount, IFakeBar* fakeBar,
                                                Vec2 emitterPos, bool isPlayedAfterResourceUpdate,
                                                Sprite* particleSprite) {
    // Null leaves the sprite or texture of the previous flight in the pool.
    if (particleSprite) _particleImagePool->SetParticleSprite(particleSprite);
    _emitterPos = emitterPos;
    Fly(particleCount, initialPointsAmount, fakeBar, isPlayedAfterResourceUpdate);
}

void ParticleImageAnimationControllerBase::Fly(int particleCount, int initialPointsAmount, IFakeBar* fakeBar,
                                               bool isPlayedAfterResourceUpdate) {
    // Division is between integers: 45 points give a step of 1 and 100 give 3. Thirty landings
    // then add 30 or 90, and the finish brings the total to 45 or 100. With the resource already
    // updated to 500, a reward of 100 starts the bar at 400.
    fakeBar->SetInitialData(
        particleCount <= MaxParticleCount ? 1.f : static_cast<float>(particleCount / MaxParticleCount),
        initialPointsAmount - (isPlayedAfterResourceUpdate ? particleCount : 0));
    // An amount of zero or less takes no emitter, so no target is shown and this call raises no
    // completion signal.
    ParticleImage* emitter = particleCount > 0 ? _particleImagePool->Get() : nullptr;
    if (!emitter) return;
    // The parent is chosen first and the world position set after it, so the emitter ends up at
    // the given point whatever its parent.
    emitter->node->SetParent(_particleImageParent ? static_cast<SceneObject*>(_particleImageParent) : node);
    emitter->node->SetWorldPosition(_emitterPos);
    emitter->attractorTarget = fakeBar->GetTransform();
    // Listed before it plays, as the completion test relies on this list.
    _workingEmitters.emplace_back(emitter);
    fakeBar->Show();
    // Hiding runs on a timer of its own, not on the end of the flight. The bar is held weakly, so
    // it may be destroyed before the timer fires.
    Ticker::SetTimeout(
        [bar = Weak<IFakeBar>(fakeBar)] {
            if (bar) bar->Hide();
        },
        2000);
    // Order matters: the emitter is taken off the list, the bar gets its final sum, and only then
    // can the completion signal go out. A listener may close the window in response.
    emitter->onLastParticleFinish.Add(this, [this, emitter, particleCount, bar = Weak<IFakeBar>(fakeBar)] {
        StopEmitter(emitter);
        if (bar) bar->SetFinishPointsAmount(particleCount);
        if (_workingEmitters.empty()) OnCompleteGetRewardsSignal.Invoke();
    });
    emitter->onAnyParticleFinish.Add(this, [bar = Weak<IFakeBar>(fakeBar)] {
        if (bar) bar->IterateFakePointAmount();
    });
    emitter->Play();
    // The burst is capped at 30 particles, and larger rewards are expressed through the step
    // worked out above.
    emitter->AddBurst(0, std::min(particleCount, MaxParticleCount));
}

void ParticleImageAnimationControllerBase::StopEmitter(ParticleImage* emitter) {
    std::erase_if(_workingEmitters, [&](auto& working) { return working.get() == emitter; });
    emitter->Stop();
    emitter->RemoveBursts();
    // Handlers are cleared before the emitter goes back, since Fly adds new ones each time it uses
    // it.
    emitter->onAnyParticleFinish.RemoveAll();
    emitter->onLastParticleFinish.RemoveAll();
    // An emitter that is already destroyed must not get into the pool.
    if (emitter->alive()) _particleImagePool->Release(emitter);
}

// Ends the flights without setting final sums or raising the completion signal itself. Each
// StopEmitter call removes its emitter from the list, which is what ends the loop.
void ParticleImageAnimationControllerBase::ResetAnimation() {
    while (!_workingEmitters.empty()) StopEmitter(Ref(_workingEmitters.front()).get());
}

// To the head-up display

void ParticleImageAnimationControllerHUD::OnCreate() {
    Init(EmitterPrefabPath);
    const auto& sprites = AssetsBase::ResourceSprites();
    const GameConfig& config = *Library::Instance().config;
    // The table also serves as the list of resources with a sprite of their own. PlayHudBar falls
    // back to the star for others.
    _resourceSpritesDic = {{config.experienceResourceId, sprites.Star},
                           {config.basicResourceId, sprites.Coin},
                           {config.energyResourceId, sprites.Energy},
                           {config.premiumResourceId, sprites.PremiumResource},
                           {config.waterResourceId, sprites.Water}};
    if (!IsPlaced(node)) node->Fill();
    PlaceAt(_fakeExpBar, {0, 1}, {194, -44}, {286, 52});
    PlaceAt(_avatarButton, {0, 1}, {34, -30}, {128, 128});
    PlaceAt(_fakePremiumBar, {1, 1}, {-68, -36}, {236, 68});
    PlaceAt(_fakeCoinBar, {1, 1}, {-348, -36}, {262, 68});
    PlaceAt(_fakeEnergyBar, {1, 1}, {-654, -36}, {262, 68});
    PlaceAt(_fakeWaterBar, {1, 1}, {-960, -36}, {236, 68});
    float x = -34;
    const char* symbols[] = {"🔨", "🧺", "👗", "🐶"};
    int i = 0;
    // Symbol and position both depend on the place in this list, so a button that is moved in it
    // needs its symbol moved too.
    for (ParticleImageTargetBase* button :
         {_buildButton.get(), _storageButton.get(), _customizationButton.get(), _petButton.get()}) {
        PlaceAt(button, {1, 0}, {x, 34}, {124, 124});
        if (!button->node->Get<Graphic>())
            AddFace(button->node, Plate::QuietButton, symbols[i], false)->hitTarget = false;
        x -= 150;
        ++i;
    }
}

void ParticleImageAnimationControllerHUD::Reset() {
    for (ParticleImageTargetBase* target : std::initializer_list<ParticleImageTargetBase*>{
             _fakeExpBar, _fakeCoinBar, _fakePremiumBar, _fakeWaterBar, _fakeEnergyBar, _storageButton, _buildButton,
             _petButton, _customizationButton, _avatarButton})
        if (target) {
            Tween::KillAll(target->_particleTargetParent);
            target->_particleTargetParent->SetActive(false);
        }
}

void ParticleImageAnimationControllerHUD::PlayHudBar(int particleCount, int resourceId, Vec2 emitterPos,
                                                     bool isPlayedAfterResourceUpdated) {
    GameResource* resource = ApplicationBase::GetUserData()->resourcesHandler()->GetResource(resourceId);
    auto* sprite = _resourceSpritesDic.Find(resourceId);
    // GetFakeBar is reached only for a resource that exists, as it reads the id and type without a
    // check.
    if (resource)
        Play(particleCount, resource->amount(), GetFakeBar(resource), emitterPos, isPlayedAfterResourceUpdated,
             sprite ? sprite->get() : AssetsBase::ResourceSprites().Star.get());
}
void ParticleImageAnimationControllerHUD::PlayHudBar(int particleCount, int resourceId, Vec2 emitterPos,
                                                     bool isPlayedAfterResourceUpdated, Texture* texture) {
    if (!texture) return PlayHudBar(particleCount, resourceId, emitterPos, isPlayedAfterResourceUpdated);
    if (GameResource* resource = ApplicationBase::GetUserData()->resourcesHandler()->GetResource(resourceId))
        Play(particleCount, resource->amount(), GetFakeBar(resource), emitterPos, isPlayedAfterResourceUpdated,
             texture);
}

IFakeBar* ParticleImageAnimationControllerHUD::GetFakeBar(GameResource* resource) {
    const GameConfig& config = *Library::Instance().config;
    IUserData* userData = ApplicationBase::GetUserData();
    const int id = resource->instanceId();
    if (id == config.experienceResourceId) {
        // Experience needs the level model as well as the resource, so it is handled apart from
        // the numerical bars.
        _fakeExpBar->Init(resource, userData->resourcesHandler()->GetLevelModel());
        return _fakeExpBar;
    }
    const std::pair<int, FakeNumericalBar*> bars[] = {{config.basicResourceId, _fakeCoinBar},
                                                      {config.energyResourceId, _fakeEnergyBar},
                                                      {config.premiumResourceId, _fakePremiumBar},
                                                      {config.waterResourceId, _fakeWaterBar}};
    for (auto [own, bar] : bars)
        if (id == own) {
            // Bound again for each flight, which also gives the bar the resource's present state.
            bar->Init(resource);
            return bar;
        }
    if (resource->type() == "outfit") return _customizationButton;
    if (resource->type() == "loot_box" || resource->type() == "stored_object") return _buildButton;
    // Avatar resources are the exception here: an id that isn't among them goes to storage.
    if (!Library::Instance().AvatarResources.Find(id)) return _storageButton;
    auto* icon = Library::Instance().avatarIcons.Find(userData->player()->avatarIconId());
    // Three conditions have to hold: the id is known, the entry isn't null and the icon is
    // enabled. Otherwise the earlier address stays, and the avatar button is still the target.
    if (icon && *icon && (*icon)->enabled) _avatarButton->SetAvatarUrl((*icon)->iconUrl());
    return _avatarButton;
}

/*
 * Chooses where each reward flies on a copy of the head-up display, and with which picture.
 * PlayHudBar looks up the player's resource, GetFakeBar finds and prepares the matching target,
 * and Play of the base class does the flight. OnCreate has to come first, since it makes the
 * emitter pool, fills the sprite table and places the targets. Reset hides the targets again until
 * a flight shows them.
 */
#include "features/rewards/ParticleImageAnimationControllerHUD.h"
#include "app/base/IUserData.h"
#include "data/AvatarIcons.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/rewards/FakeBars.h"
#include "features/social/PlayerModel.h"
#include "ui/buttons/ButtonFace.h"

PARTS(ParticleImageAnimationControllerHUD, ParticleImageAnimationControllerBase, _fakeExpBar, _fakeCoinBar,
      _fakePremiumBar, _fakeWaterBar, _fakeEnergyBar, _storageButton, _buildButton, _petButton, _customizationButton,
      _avatarButton)
TEMPLATE(ParticleImage, "Prefabs/Windows/ObjectWindow/UpgradableObjectWindow/MarketSale/MarketSaleWindowParticleImage")

void ParticleImageAnimationControllerHUD::OnCreate() {
    Init(EmitterPrefabPath);
    const auto& sprites = AssetsBase::ResourceSprites();
    const GameConfig& config = *Library::Instance().config;
    _resourceSpritesDic = {{config.experienceResourceId, sprites.Star},
                           {config.basicResourceId, sprites.Coin},
                           {config.energyResourceId, sprites.Energy},
                           {config.premiumResourceId, sprites.PremiumResource},
                           {config.waterResourceId, sprites.Water}};
    // A node that already has a place keeps it.
    if (!IsPlaced(node)) node->Fill();
    PlaceAt(_fakeExpBar, {0, 1}, {194, -44}, {286, 52});
    PlaceAt(_avatarButton, {0, 1}, {34, -30}, {128, 128});
    PlaceAt(_fakePremiumBar, {1, 1}, {-68, -36}, {236, 68});
    PlaceAt(_fakeCoinBar, {1, 1}, {-348, -36}, {262, 68});
    PlaceAt(_fakeEnergyBar, {1, 1}, {-654, -36}, {262, 68});
    PlaceAt(_fakeWaterBar, {1, 1}, {-960, -36}, {236, 68});
    // The row runs leftwards from the right edge in steps of 150, at x = -34, -184, -334 and -484.
    // The symbols are in the same order as the buttons in the loop.
    float x = -34;
    const char* symbols[] = {"🔨", "🧺", "👗", "🐶"};
    int i = 0;
    for (ParticleImageTargetBase* button :
         {_buildButton.get(), _storageButton.get(), _customizationButton.get(), _petButton.get()}) {
        PlaceAt(button, {1, 0}, {x, 34}, {124, 124});
        // A button that already has a graphic keeps its look. The face added to the others takes
        // no hits.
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
            // Running tweens are ended first, so that none goes on scaling a target that is being
            // hidden.
            Tween::KillAll(target->_particleTargetParent);
            target->_particleTargetParent->SetActive(false);
        }
}

void ParticleImageAnimationControllerHUD::PlayHudBar(int particleCount, int resourceId, Vec2 emitterPos,
                                                     bool isPlayedAfterResourceUpdated) {
    // If the player's data has no such resource, nothing flies and no bar changes.
    GameResource* resource = IUserData::current->resourcesHandler()->GetResource(resourceId);
    // Only the five resources in the table have their own sprite, the others fly as a star.
    auto* sprite = _resourceSpritesDic.Find(resourceId);
    if (resource)
        Play(particleCount, resource->amount(), GetFakeBar(resource), emitterPos, isPlayedAfterResourceUpdated,
             sprite ? sprite->get() : AssetsBase::ResourceSprites().Star.get());
}
void ParticleImageAnimationControllerHUD::PlayHudBar(int particleCount, int resourceId, Vec2 emitterPos,
                                                     bool isPlayedAfterResourceUpdated, Texture* texture) {
    // An item whose texture isn't there falls back to the sprite of its resource.
    if (!texture) return PlayHudBar(particleCount, resourceId, emitterPos, isPlayedAfterResourceUpdated);
    if (GameResource* resource = IUserData::current->resourcesHandler()->GetResource(resourceId))
        Play(particleCount, resource->amount(), GetFakeBar(resource), emitterPos, isPlayedAfterResourceUpdated,
             texture);
}

// Does more than look up: the bar is also bound to the resource. This happens while the arguments
// for Play are worked out, so the bar is ready before Fly sets its starting value.
IFakeBar* ParticleImageAnimationControllerHUD::GetFakeBar(GameResource* resource) {
    const GameConfig& config = *Library::Instance().config;
    IUserData* userData = IUserData::current;
    const int id = resource->instanceId();
    if (id == config.experienceResourceId) {
        _fakeExpBar->Init(resource, userData->resourcesHandler()->GetLevelModel());
        return _fakeExpBar;
    }
    const std::pair<int, FakeNumericalBar*> bars[] = {{config.basicResourceId, _fakeCoinBar},
                                                      {config.energyResourceId, _fakeEnergyBar},
                                                      {config.premiumResourceId, _fakePremiumBar},
                                                      {config.waterResourceId, _fakeWaterBar}};
    // The four counted resources are matched by id, before the type is looked at.
    for (auto [own, bar] : bars)
        if (id == own) {
            bar->Init(resource);
            return bar;
        }
    // What remains is sorted by type first. Other resources go to the storage button, unless their
    // id is listed among the avatar resources.
    if (resource->type() == "outfit") return _customizationButton;
    if (resource->type() == "loot_box" || resource->type() == "stored_object") return _buildButton;
    if (!Library::Instance().AvatarResources.Find(id)) return _storageButton;
    auto* icon = Library::Instance().avatarIcons.Find(userData->player()->avatarIconId());
    // The address changes only for an icon that is found and enabled, otherwise the button keeps
    // the one it had.
    if (icon && *icon && (*icon)->enabled) _avatarButton->SetAvatarUrl((*icon)->iconUrl());
    return _avatarButton;
}

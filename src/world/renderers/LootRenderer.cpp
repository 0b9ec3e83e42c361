/*
 * Shows gained resources as icons that burst out at a point, lie there for a while and fly to
 * their panel. Signals of the resources handler lead to OnLootDrop and OnPetCoinDrop; GetViews
 * splits an amount into icons and AnimateLootView throws them. CollectLoot credits an icon and
 * sends it off, and DeleteLoot ends it. lootVector holds the icons from the throw to the end, and
 * isCollected keeps one from being credited twice. Init must come before the first drop, as it
 * sets userData and the listeners.
 */
#include "world/renderers/LootRenderer.h"
#include "app/base/IUserData.h"
#include "app/base/SoundManager.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/UIAssets.h"
#include "data/economy/Resources.h"
#include "engine/platform/Device.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/characters/pets/PetModel.h"
#include "features/economy/resources/LootModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/view/CameraController.h"
#include "world/view/LocationSounds.h"
#include "world/view/LocationViewController.h"

PARTS(LootView, Component)
PARTS(PetCoinLootView, LootView)
PARTS(LootRenderer, Component)

static float RandomFrom(int from, int to) {
    // The upper end is left out: 30 and 120 give 30 to 119. An empty range gives its lower end.
    return static_cast<float>(from + MathUtils::Random.Next(std::max(to - from, 1)));
}

// One icon

void LootView::Init(LootRenderer* owner, GameResource* value, int amount, int nominalIndex, bool windowRequired) {
    resource = value;
    delta = amount;
    nominal = nominalIndex;
    collectWindowRequired = windowRequired;
    InitIcon(owner);
    // Not waited for: the icon may already be on its way before its picture is there.
    TrySetSprite().Forget();
}

void PetCoinLootView::Init(LootRenderer* owner, int amount, PetModel* value) {
    pet = value;
    delta = amount;
    InitIcon(owner);
    constexpr float width = 45;  // the picture is one of the interface, and much larger
    Sprite* sprite = UIAssets::GetFrame("ui_icon_pet_hp_2x");
    // A picture 90 wide would get a scale of 0.5.
    spriteRenderer->node->SetScale(width / sprite->size().x);
    SetSprite(sprite);
}

void LootView::InitIcon(LootRenderer* owner) {
    renderer = owner;
    spriteRenderer = SceneObject::Make("Sprite", node)->Add<SpriteView>();
    spriteRenderer->layer = DrawLayer::AboveObjects;
    colliderBounds = node->Need<CircleCollider>();
    // CollectLootInRadius searches by this mask, so an icon without it would not be found.
    node->renderLayer = LootRenderer::layerMask;
}

Task<> LootView::TrySetSprite() {
    Ref<Sprite> sprite;
    // An index beyond the resource's pictures leaves the sprite empty, which ends in the log and
    // an icon without a picture.
    if (nominal < std::ssize(resource->staticModel->nominalTextures()))
        sprite = co_await resource->GetNominalTexture(nominal);
    if (!sprite) {
        Logger::LogError("Unable to get texture for loot view");
        co_return;
    }
    SetSprite(sprite);
}

void LootView::SetSprite(Sprite* sprite) {
    spriteRenderer->SetSprite(sprite);
    SetDimensions();
}

// The icon turns about its middle and lands with it, wherever the picture has its pivot.
void LootView::SetDimensions() {
    const Rect bounds = spriteRenderer->sprite()->bounds();
    const float scale = spriteRenderer->node->scale().x;
    // The mean of half the width and half the height: 40 by 20 at scale 1 gives a radius of 15.
    colliderBounds->radius = (bounds.width + bounds.height) / 4 * scale;
    spriteRenderer->node->SetPosition(bounds.center() * -scale);
}

void LootView::CollectLootInRadius(float radius) {
    if (renderer) renderer->CollectLootInRadius(this, radius);
}

// The burst

void LootRenderer::Init(IUserData* data) {
    userData = data;
    userData->resourcesHandler()->lootAddedSignal.Add(this, &LootRenderer::OnLootDrop);
    userData->resourcesHandler()->petCoinAddedSignal.Add(this, &LootRenderer::OnPetCoinDrop);
    userData->uiModel()->onOpenWindowSignal().Add(this, &LootRenderer::OnOpenWindow);
}

void LootRenderer::OnLootDrop(const std::vector<Ref<LootModel>>& loot, const std::string& position,
                              std::optional<Vec2> point) {
    // The middle of the screen serves whenever the wanted place is not known, such as a target
    // position without a point.
    Vec2 at = CameraController::ScreenToWorldPoint(Device::screenSize / 2);
    if (position == DropLootPosition::AVATAR && userData->locationHandler()->GetAvatar())
        at = IsometricUtil::WorldToScreen(userData->locationHandler()->GetAvatarPosition());
    if (position == DropLootPosition::TARGET_POSITION && point) at = *point;
    CreateResourceExplosion(loot, {std::trunc(at.x), std::trunc(at.y)});
}

LootView* LootRenderer::CreateLootView(GameResource* resource, int delta, int nominal, bool collectWindowRequired) {
    auto* view = SceneObject::Make("LootView", node)->Add<LootView>();
    view->Init(this, resource, delta, nominal, collectWindowRequired);
    return view;
}

// A large amount comes in large pieces: by the resource's own nominals, or else in hundreds of its digits.
LootRenderer::Views LootRenderer::GetViews(LootModel* loot) {
    Views views;
    GameResource* resource = loot->resource();
    auto add = [&](int amount, size_t nominal) {
        views.emplace_back(CreateLootView(resource, amount, static_cast<int>(nominal), loot->collectWindowRequired));
    };
    int left = loot->delta();
    // Both the loot and its resource must ask for the window; otherwise the amount is split as
    // usual.
    if (loot->collectWindowRequired && resource->staticModel->collectWindowRequired) {
        add(left, 0);  // one window tells of all
        return views;
    }
    if (auto& nominals = resource->staticModel->nominalTextures(); nominals.size() > 1) {
        for (size_t i = nominals.size(); i-- && left > 0;) {
            const int smaller = i ? nominals[i - 1].amount : 0;
            const int amount = nominals[i].amount;
            // A piece is taken only if at least the next smaller nominal is left over, so the drop
            // is always mixed. With nominals 1, 5 and 20, an amount of 27 gives 20, 5, 1 and 1,
            // while exactly 20 gives three fives and five ones.
            for (; amount > 0 && left >= amount + smaller; left -= amount) add(amount, i);
        }
        // What no nominal could take goes into one more piece with the first picture.
        if (left > 0) add(left, 0);
        // The pieces were found from the largest down; now the small ones come first.
        std::ranges::reverse(views);
        return views;
    }
    const bool isBasic = userData->resourcesHandler()->IsCoin(resource);
    int size = isBasic ? 10 : 1;
    if (left >= 1000) {
        const int digits = static_cast<int>(std::to_string(left).size());
        // 2500 coins have four digits and come in hundreds, as 25 icons; 2500 of another resource
        // come in tens, as 250.
        size = static_cast<int>(std::pow(10, digits - (isBasic && left <= 10000 ? 2 : 3)));
    }
    // An amount of 0 still shows one icon, and the division below never meets a zero.
    left = std::max(left, 1);
    // The pieces together take about a second: 250 coins in tens make 25 icons, 0.04 seconds
    // apart.
    dropDelta = static_cast<float>(size) / static_cast<float>(left);
    // The last piece is whatever is left: 25 coins give 10, 10 and 5.
    for (; left > 0; left -= size) add(std::min({loot->delta(), left, size}), 0);
    return views;
}

void LootRenderer::CreateResourceExplosion(const std::vector<Ref<LootModel>>& loot, Vec2 dropPoint) {
    // The delay is shared by all experience icons of a drop, so it starts afresh here and not for
    // each entry.
    dropDelay = dropDelta = 0;
    bool isStored = false;
    Weak<LocationSoundInterface> sound;  // made only for a drop that is heard: it goes once it has played
    for (size_t i = 0; i < loot.size(); ++i) {
        GameResource* resource = loot[i]->resource();
        // Entries follow each other by half a second, and from the fifth on they come together
        // after 2 seconds.
        const float delay = i < 5 ? static_cast<float>(i) * 0.5f : 2;
        const Views views = GetViews(loot[i]);
        // AnimateLootView reads this for the spread of the landing points, so it must be set
        // before the loop.
        dropCount = views.size();
        for (auto& view : views) {
            view->node->SetWorldPosition(dropPoint);
            // The first entry's icons wait half a second instead of none, though its sound below
            // does not.
            AnimateLootView(view, delay < 0.005f ? 0.5f : delay);
        }
        if (resource != userData->resourcesHandler()->experienceResource() && resource->GetSoundActionData("drop")) {
            if (!sound) sound = SoundManager::AddLocationInterfaceSound({dropPoint.x, dropPoint.y});
            Tween::DelayedCall(
                [sound, resource = Ref(resource)] {
                    if (sound) sound->Play(resource->GetSoundActionData("drop"));
                },
                delay)
                ->SetTarget(this);
        }
        isStored = isStored || resource->impactsStorageLimit();
    }
    if (isStored) userData->uiModel()->panelModel->RightBottomPanel->storageProgressModel->ShowStorageProgress();
}

void LootRenderer::AnimateLootView(LootView* view, float delay) {
    SceneObject* icon = view->node;
    icon->SetRotation(RandomFrom(-20, 20));
    // From here on AmountOf counts the icon and CollectAllLoot can reach it.
    lootVector.emplace_back(view);
    // Experience does not fall to the ground: it is credited at once, and its icons leave for the
    // panel one after another.
    if (view->resource == userData->resourcesHandler()->experienceResource()) {
        view->spriteRenderer->SetAlpha(0);
        CollectLoot(view, dropDelay, false, false);  // first: it ends the icon's other tweens
        if (Alive(view)) {
            auto* fade = Animate::Fade(view->spriteRenderer.get(), 1, 0.05f);
            New<Sequence>()->AppendPause(dropDelay)->Append(fade)->SetTarget(icon);
        }
        dropDelay += dropDelta;
        return;
    }
    // An icon that nobody picks up collects itself.
    view->timeout = Tween::DelayedCall([this, view] { CollectLoot(view, 0, false, true); }, 1.9f)->SetTarget(view);
    const Vec2 at = icon->position();
    // Larger amounts fly wider: 10 lands up to 209 to either side, 100 or more up to 299.
    const float side = RandomFrom(0, std::min(view->delta, 100) + 200) * (MathUtils::Random.Next(2) ? 1.f : -1.f);
    // The more icons, the taller the field they land in: 30 give -170 to -50, 300 give -50 to 100.
    const auto [lowest, highest] = std::minmax({-50, static_cast<int>(dropCount) - 200});
    const float up = RandomFrom(30, 120);
    const float land = RandomFrom(lowest, highest + 1);
    icon->SetScale(0.f);
    New<Sequence>()
        ->AppendPause(delay)
        ->Append(Animate::Scale(icon, 1, 1))
        ->Join(Animate::Path(icon, {at + Vec2{side / 2, up}, at + Vec2{side, land}}, 1))
        ->SetTarget(icon);
}

// What is only shown, and pet coins

void LootRenderer::CreateFakeLootExplosion(const std::vector<Ref<LootModel>>& loot, Vec2 dropPoint) {
    for (auto& entry : loot) {
        LootView* view = CreateLootView(entry->resource(), entry->delta(), 0, false);
        // Marked as collected from the start, so it is neither credited nor counted by AmountOf.
        view->isCollected = view->fake = true;
        AddLootView(view, dropPoint);
        AnimateFakeLoot(view)->Call([this, view] { DeleteLoot(view); });
    }
}

void LootRenderer::AddLootView(LootView* view, Vec2 point) {
    view->node->SetWorldPosition(point);
    view->node->SetScale(0.f);
    view->node->SetRotation(RandomFrom(-20, 20));
    lootVector.emplace_back(view);
}

// Throws the icon up and lets it land, and returns the sequence so that the caller can add an
// ending: a shown icon is deleted after the fall, a pet coin stays where it lies.
Ref<Sequence> LootRenderer::AnimateFakeLoot(LootView* view) {
    SceneObject* icon = view->node;
    const Vec2 at = icon->position();
    const float side = RandomFrom(0, 100) * (MathUtils::Random.Next(2) ? 1.f : -1.f);
    const Vec2 top{side / 2, RandomFrom(30, 120)}, end{side, RandomFrom(-200, 51)};
    auto fall = New<Sequence>();
    fall->Append(Animate::Scale(icon, 0.8f, 1))->Join(Animate::Path(icon, {at + top, at + end}, 1))->SetTarget(icon);
    return fall;
}

void LootRenderer::OnPetCoinDrop(int amount, const std::string& position, PetModel* pet) {
    auto* view = SceneObject::Make("PetCoinLootView", node)->Add<PetCoinLootView>();
    view->Init(this, amount, pet);
    const bool atPet = position == DropLootPosition::PET;
    AddLootView(view, atPet ? pet->screenPosition : CameraController::ScreenToWorldPoint(Device::screenSize / 2));
    // Between 9.5 and 10.5 seconds, so that coins dropped together do not all leave at the same
    // moment.
    const float restTime = 10 + RandomFrom(-5, 6) / 10;
    view->timeout = Tween::DelayedCall([this, view] { CollectPetCoinLoot(view, false); }, restTime)->SetTarget(view);
    AnimateFakeLoot(view);
}

// That of the pet which follows flies to its panel.
void LootRenderer::CollectPetCoinLoot(PetCoinLootView* view, bool urgent) {
    // A second call, as when all loot is collected during the flight, only ends the icon and
    // credits nothing.
    if (std::exchange(view->isCollected, true)) return DeleteLoot(view);
    if (view->timeout) view->timeout->Kill();
    // The pet has its coins before the flight begins, so cutting the flight short loses none.
    view->pet->UpdatePetCoinAmount(view->delta);
    if (urgent || !Alive(view)) return DeleteLoot(view);
    SceneObject* icon = view->node;
    Tween::KillAll(icon);
    auto flight = New<Sequence>();
    if (view->pet->isFollower()) {
        // The panel's place on the screen is turned into a world point once, at the start; the
        // flight does not follow a camera that moves later.
        const Vec2 target =
            CameraController::ScreenToWorldPoint(userData->uiModel()->panelModel->GetPetCoinAnimationPoint());
        flight->Append(Animate::Scale(icon, 0.7f, 0.8f));
        flight->Join(Animate::Path(icon, {{target.x, icon->position().y + RandomFrom(-70, 70)}, target}, 0.8f));
    } else {
        view->spriteRenderer->SetAlpha(0);
        flight->Append(Animate::Fade(view->spriteRenderer.get(), 1, 0.4f));
    }
    flight->Call([this, view] { DeleteLoot(view); })->SetTarget(icon);
}

// The flight

void LootRenderer::CollectLoot(LootView* view, float delay, bool urgent, bool playSound) {
    if (!Alive(view)) return;
    if (view->fake) {
        // Shown loot ends by its own animation, and only an urgent call cuts that short.
        if (urgent) DeleteLoot(view);
        return;
    }
    // Must come before the resource is used: a pet coin is set up with a pet and without a
    // resource.
    if (auto* coin = As<PetCoinLootView>(view)) return CollectPetCoinLoot(coin, urgent);
    Ref<GameResource> resource = view->resource;
    // Without a delay the sound plays now; with one it waits for the icon's arrival at the panel.
    if (playSound && std::abs(delay) < 0.001f) {
        SoundManager::PlayActionDataSound(resource->GetSoundActionData("collect"));
        playSound = false;
    }
    // An icon already in flight can be collected again by CollectAllLoot; the flag is set before
    // the credit, so the amount counts once.
    if (!std::exchange(view->isCollected, true))
        userData->resourcesHandler()->CollectResourceLoot(resource, view->delta, view->collectWindowRequired);
    if (urgent) return DeleteLoot(view);
    SceneObject* icon = view->node;
    const Vec2 target = CameraController::ScreenToWorldPoint(
        userData->uiModel()->panelModel->GetAnimationPoint(resource->instanceId()));
    const Vec2 half{target.x, icon->position().y + RandomFrom(-70, 70)};
    // Otherwise the timeout could collect the icon a second time in mid-flight and start another
    // flight.
    if (view->timeout) view->timeout->Kill();
    if (delay < 0.001f) Tween::KillAll(icon);  // it may still be falling
    New<Sequence>()
        ->AppendPause(delay)
        ->Append(Animate::Scale(icon, 0.5f, 0.7f))
        ->Join(Animate::Path(icon, {half, target}, 0.7f))
        ->Call([this, view, resource, playSound] {
            if (playSound) SoundManager::PlayActionDataSound(resource->GetSoundActionData("collect"));
            DeleteLoot(view);
        })
        ->SetTarget(icon);
}

void LootRenderer::CollectLootInRadius(LootView* loot, float radius) {
    // The pressed icon stands first and so leaves without delay, with its sound at once; the
    // others follow 0.01 seconds apart.
    std::vector<LootView*> found{loot};
    for (Collider* hit : Collider::OverlapCircle(loot->node->worldMatrix().Apply({}), radius, layerMask, 20))
        if (auto* view = hit->node->Get<LootView>(); view && view != loot) found.push_back(view);
    // Icons already on their way to a panel may still lie in the circle and are passed over.
    for (size_t i = 0; i < found.size(); ++i)
        if (!found[i]->isCollected) CollectLoot(found[i], static_cast<float>(i) * 0.01f, false, true);
}

// The amount that lies on the map and is not credited yet; 0 if there is no world or no renderer
// in it.
int LootRenderer::AmountOf(const GameResource* resource) {
    auto& world = LocationViewController::worldView;
    auto* loot = world ? world->lootLayer->Get<LootRenderer>() : nullptr;
    int amount = 0;
    for (auto& view : loot ? loot->lootVector : Views())
        if (view->resource == resource && !view->isCollected) amount += view->delta;
    return amount;
}

void LootRenderer::CollectAllLoot(bool playSound) {
    // The list is taken out first, because each urgent collect ends in DeleteLoot, which erases
    // from lootVector and would upset a loop over it. Without userData the icons are just dropped
    // from the list.
    for (auto& view : std::exchange(lootVector, {}))
        if (userData) CollectLoot(view, 0, true, playSound);
}

void LootRenderer::DeleteLoot(LootView* view) {
    // The end of a flight and an urgent collect may both come here, so an icon that is already
    // gone is let pass.
    if (!Alive(view)) return;
    if (view->timeout) view->timeout->Kill();
    std::erase_if(lootVector, [=](auto& other) { return other.get() == view; });
    // Tweens end before their node does, so that none goes on to move a destroyed icon or call
    // back for it.
    Tween::KillAll(view->node);
    view->node->Destroy();
}

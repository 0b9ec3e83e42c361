#pragma once
#include <optional>
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "world/renderers/IMapLoot.h"

class GameResource;
class IUserData;
class LootModel;
class LootRenderer;
class PetModel;

// One icon of a gain: it lies on the map and carries its part of the amount.
class LootView : public Component, public IMapLoot {
public:
    void Init(LootRenderer* owner, GameResource* value, int amount, int nominalIndex, bool windowRequired);
    void CollectLootInRadius(float radius) override;
    void OnDestroy() override { timeout = nullptr; }

    Ref<GameResource> resource;
    int delta = 0, nominal = 0;
    bool isCollected = false, collectWindowRequired = false;
    bool fake = false;  // only shown: it credits nothing
    Ref<Tween> timeout;
    Ref<SpriteView> spriteRenderer;
    Ref<CircleCollider> colliderBounds;

protected:
    void InitIcon(LootRenderer* owner);
    void SetSprite(Sprite* sprite);

private:
    Task<> TrySetSprite();
    void SetDimensions();
    Weak<LootRenderer> renderer;
    VIEW(LootView)
};

// A pet's experience: it goes to the pet, not to the player.
class PetCoinLootView : public LootView {
public:
    void Init(LootRenderer* owner, int amount, PetModel* value);
    Ref<PetModel> pet;
    VIEW(PetCoinLootView)
};

// Gains burst out of their place on the map, lie there for a moment, and fly to their counters, where they are
// credited.
class LootRenderer : public Component {
public:
    void Init(IUserData* userData);
    void CreateResourceExplosion(const std::vector<Ref<LootModel>>& loot, Vec2 dropPoint);
    void CreateFakeLootExplosion(const std::vector<Ref<LootModel>>& loot, Vec2 dropPoint);  // falls and vanishes
    void CollectLootInRadius(LootView* loot, float radius);
    void CollectAllLoot(bool playSound);  // at once, without a flight
    void OnDestroy() override { CollectAllLoot(false); }
    static int AmountOf(const GameResource* resource);  // that is the player's, and not collected yet

    static constexpr uint8_t layerMask = 9;

private:
    using Views = std::vector<Ref<LootView>>;
    void OnLootDrop(const std::vector<Ref<LootModel>>& loot, const std::string& position, std::optional<Vec2> point);
    void OnPetCoinDrop(int amount, const std::string& position, PetModel* pet);
    void CollectPetCoinLoot(PetCoinLootView* view, bool urgent);
    void OnOpenWindow() { CollectAllLoot(false); }
    LootView* CreateLootView(GameResource* resource, int delta, int nominal, bool collectWindowRequired);
    Views GetViews(LootModel* loot);
    void AnimateLootView(LootView* view, float delay);
    void AddLootView(LootView* view, Vec2 point);
    Ref<Sequence> AnimateFakeLoot(LootView* view);
    void CollectLoot(LootView* view, float delay, bool urgent, bool playSound);
    void DeleteLoot(LootView* view);

    Weak<IUserData> userData;
    Views lootVector;
    float dropDelay = 0, dropDelta = 0;  // of experience, which streams
    size_t dropCount = 0;
    VIEW(LootRenderer)
};

/*
 * Defines what a resource is, apart from how much of it a player has. A common base holds the
 * shared fields, the pictures by amount and the links to production resources and objects;
 * subclasses add fields, a player model or other item views. An object is made with just its type
 * string and becomes usable after Init has read the raw record, which RawResourceDataFormatter
 * does in one go. Pointers to other resources and objects are links without ownership, so whoever
 * destroys a linked object has to remove the link first.
 */
#pragma once
#include <functional>
#include <string>
#include <vector>
#include "data/Forward.h"
#include "data/Tags.h"
#include "data/assets/AtlasParams.h"
#include "data/assets/SoundData.h"
#include "data/economy/CostData.h"
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"
#include "foundation/IRenderableItem.h"

class GameResource;
class ResourcesHandler;
struct RawBaseResourceData;
struct RawNominalTexture;
struct RawResourceParam;

// The picture of a resource from this amount on.
struct NominalTexture {
    AtlasParams atlasParams;
    // The same default that SetNominalTextures uses for a picture sent without an amount.
    int amount = 1;
};

struct ResourceCategory {
    // These are character pointers. Compare them with a std::string, because == between two such
    // pointers compares addresses. A name can differ from its text: EQUIPMENT is "object".
    static constexpr auto ALL = "all", FOOD = "food", MATERIAL = "material", INGREDIENT = "ingredient",
                          BOOSTER = "booster", SPECIAL = "special", COLLECTION = "collection", UNIQUE = "unique",
                          EQUIPMENT = "object", OUTFIT = "outfit";
    // A subset in a fixed order. BOOSTER, SPECIAL, COLLECTION, EQUIPMENT and OUTFIT have constants
    // but no place here.
    static constexpr const char* STORAGE_CATEGORIES[] = {ALL, FOOD, INGREDIENT, MATERIAL, UNIQUE};
};

// A view template and the class of its view.
struct ItemView {
    // Neither text is copied, so both must be string literals or otherwise outlive the view
    // description.
    const char *prefab, *viewType;
};

// Everything that the player can own and count.
class AbstractResourceData : public Object, public IRenderableItem, public IRenderableIcon {
public:
    // Set by the constructor of the class, not read from the record. A record of an unknown type
    // therefore reports "basic", and one of type "fodder" reports "fertilizer".
    const std::string& type() const { return _type; }
    const std::vector<AbstractResourceData*>& derivativeResources() const { return _derivativeResources; }
    const std::vector<NominalTexture>& nominalTextures() const { return _nominalTextures; }
    // The picture for the smallest amount. Throws std::out_of_range when the resource has no
    // pictures, so check nominalTextures() first where that can happen.
    const AtlasParams& atlasParams() const { return _nominalTextures.at(0).atlasParams; }
    const std::vector<AbstractObjectData*>& GetProductionLibObjects() const { return _productionLibObjects; }
    bool HasProductionObjects() const { return !_productionLibObjects.empty(); }
    bool ContainsTag(const Tags& wanted) const { return HasAnyTag(tags, wanted); }

    // Call it once after construction, before the fields are read. An override must call its
    // parent's version, or the shared fields keep their defaults.
    virtual void Init(const RawBaseResourceData& raw);
    // ResourceKinds.cpp has them all.
    virtual Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler);
    virtual RawResourceParam GetDefaultUserData() const;  // when the server sent nothing about it
    // The portrait is the ordinary icon, and it is empty as long as iconUrl is.
    std::string portraitIconUrl() const override { return iconUrl; }

    // As a list item, for the resource itself and for the player's model of it.
    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;
    BaseRenderableItem* CreateItemView(const std::string& itemType, IRenderableItem* playerResource);
    BaseRenderableItem* UpdateItemView(const std::string& itemType, IRenderableItem* playerResource,
                                       BaseRenderableItem* item);
    std::string GetItemViewType(const std::string& itemType) const;

    // Copies what it needs from the raw pictures and sorts the result by amount.
    void SetNominalTextures(const std::vector<RawNominalTexture>& textures);
    void AddProductionResource(AbstractResourceData* resource);
    // Call this before the linked resource is destroyed, since the list would otherwise keep a
    // dangling pointer.
    void RemoveProductionResource(AbstractResourceData* resource);
    void AddProductionObject(AbstractObjectData* object);
    // The same duty holds for objects: remove the link before the object goes away.
    void RemoveProductionObject(AbstractObjectData* object);

    int id = 0;
    // Init sets the two aliases but not name, which starts out empty.
    std::string alias, name, descriptionAlias;
    int iconFileId = 0;
    // Init stores just iconFileId and category; iconUrl has to be set separately.
    std::string iconUrl, category;
    int level = 0;
    Color notificationColor;
    float premiumExchangeRate = 0;
    bool sellable = false, giftable = false;
    int nominalValue = 0;
    std::vector<int> tags;
    // 0 stands for a value that the record did not send.
    int eventId = 0, episodeId = 0, seasonId = 0, storageId = 0, skipUpdateStorageAmount = 0;
    bool notifyStorage = false, levelUpDisabled = false, collectWindowRequired = false;
    std::string collectWindowDescriptionAlias;
    SoundData sounds;

protected:
    // Protected, so that a resource can be made only through a subclass that supplies its type
    // string. The text is copied.
    explicit AbstractResourceData(const char* type) : _type(type) {}
    // Override this to give a kind its own look in the storage, as loot boxes and fertilizers do.
    // Change the prefab and the view class together, since they are returned as a pair.
    virtual ItemView storageItemView() const { return {"Prefabs/Items/Resource/StorageItem", "StorageItem"}; }
    // The counterpart for boosters, overridden by energetic, fertilizer and stock destroyer
    // resources.
    virtual ItemView boosterItemView() const { return {"Prefabs/Items/Resource/BoosterItem", "BoosterItem"}; }

private:
    std::string _type;
    std::vector<NominalTexture> _nominalTextures;  // the smallest amount first
    // Links without ownership; AddProductionResource keeps them free of duplicates.
    std::vector<AbstractResourceData*> _derivativeResources;
    // Links without ownership, kept free of duplicates by AddProductionObject.
    std::vector<AbstractObjectData*> _productionLibObjects;
};

// The fallback for type strings that the factory does not know. The string that was sent is not
// kept.
class BasicResource : public AbstractResourceData {
public:
    BasicResource() : AbstractResourceData("basic") {}
};
// Adds just its type string; Init, player model and views are those of the base.
class ExperienceResourceData : public AbstractResourceData {
public:
    ExperienceResourceData() : AbstractResourceData("experience") {}
};
// Reads no fields of its own and differs from the base in the player model it creates.
class QuestChainOfferResourceData : public AbstractResourceData {
public:
    QuestChainOfferResourceData() : AbstractResourceData("quest_chain_offer") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
};
class QuestWaveSetPassResourceData : public AbstractResourceData {
public:
    QuestWaveSetPassResourceData() : AbstractResourceData("quest_wave_set_premium_pass") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
};
class QuestWaveSetPointResourceData : public AbstractResourceData {
public:
    QuestWaveSetPointResourceData() : AbstractResourceData("quest_wave_set_point") {}
};
class ResearchResourceData : public AbstractResourceData {
public:
    ResearchResourceData() : AbstractResourceData("research") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
};
class SeasonPointResourceData : public AbstractResourceData {
public:
    SeasonPointResourceData() : AbstractResourceData("season_point") {}
};
class SeasonPremiumPassResourceData : public AbstractResourceData {
public:
    SeasonPremiumPassResourceData() : AbstractResourceData("season_premium_pass") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
};
class SocialEnergyResourceData : public AbstractResourceData {
public:
    SocialEnergyResourceData() : AbstractResourceData("social_energy") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
    // A player without a record for this resource starts from the config's limit per visit, not
    // from zeros alone.
    RawResourceParam GetDefaultUserData() const override;
};

class COCardResourceData : public AbstractResourceData {
public:
    COCardResourceData() : AbstractResourceData("collection_orders_card") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
    void Init(const RawBaseResourceData& raw) override;

    int clientGroupId = 0;
};

// A booster worth a fixed amount of energy. The amount is also offered as a CostData in the
// config's energy resource, so that it can be handled like other costs.
class EnergeticResourceData : public AbstractResourceData {
public:
    EnergeticResourceData() : AbstractResourceData("energetic") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
    void Init(const RawBaseResourceData& raw) override;
    // Not const, because the first call fills the cache. Call it after Init, or the amount 0 is
    // cached for good.
    const CostData& energyCostData();

    int energyAmount = 0;

protected:
    ItemView boosterItemView() const override {
        return {"Prefabs/Items/Resource/EnergeticBoosterItem", "EnergeticBoosterItem"};
    }

private:
    // Empty until energyCostData() is first called, and never reset after that.
    std::optional<CostData> _energyCostData;
};

// Serves both "fertilizer" and "fodder" records. What tells them apart has to come from other
// fields, such as the group.
class FertilizerResourceData : public AbstractResourceData {
public:
    FertilizerResourceData() : AbstractResourceData("fertilizer") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
    void Init(const RawBaseResourceData& raw) override;
    std::string fertilizerGroupName() const;
    const std::string& fertilizerGroupId() const;

    int fertilizerEffect = 0, sortIndex = 0;
    // Init does not set it, so it is null until the group is attached.
    Ref<FertilizerGroupData> fertilizerGroup;

protected:
    ItemView storageItemView() const override {
        return {"Prefabs/Items/FertilizerStorageItem", "FertilizerStorageItem"};
    }
    ItemView boosterItemView() const override {
        return {"Prefabs/Items/Resource/FertilizerBoosterItem", "FertilizerBoosterItem"};
    }
};

class LootBoxResourceData : public AbstractResourceData {
public:
    LootBoxResourceData() : AbstractResourceData("loot_box") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
    void Init(const RawBaseResourceData& raw) override;
    const std::string& AnimationPath() const { return _animationPath; }
    // Looked up again on each call from splashImageFileId, and returned by value.
    std::string splashImageUrl() const;

    int splashImageFileId = 0;

protected:
    ItemView storageItemView() const override {
        return {"Prefabs/Items/Resource/LootBoxEquipmentStorageItem", "LootBoxEquipmentStorageItem"};
    }

private:
    std::string _animationPath;
};

class MergeMiniGameChipResourceData : public AbstractResourceData {
public:
    MergeMiniGameChipResourceData() : AbstractResourceData("merge_game_chip") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
    void Init(const RawBaseResourceData& raw) override;

    // An id, not a pointer, so resources can be loaded in any order and the target is looked up
    // when needed.
    int target_resource_id = 0;
};

class OutfitResourceData : public AbstractResourceData {
public:
    OutfitResourceData() : AbstractResourceData("outfit") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
    void Init(const RawBaseResourceData& raw) override;

    // Ids again: the character and the outfit need not exist when the record is read.
    int characterId = 0, outfitId = 0;
};

// Switches a modifier on for a while.
class PerkResourceData : public AbstractResourceData {
public:
    PerkResourceData() : AbstractResourceData("perk") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
    void Init(const RawBaseResourceData& raw) override;
    std::string GetInactiveModifierDescription() const;

    // 0 when the record sent none.
    int modifierId = 0, backgroundLargeFileId = 0, backgroundSmallFileId = 0;
    bool showBorder = false;
    // Stays empty when no end was sent, whereas a missing time turns into 0. Use IsUnlimited to
    // tell the cases apart.
    std::optional<float> endTime;
    float time = 0;
    // A translation key, not text to show; GetInactiveModifierDescription() translates it.
    std::string inactiveModifierDescription;
    // Worked out once in Init from the raw record. Changing time or endTime later does not update
    // it.
    bool IsUnlimited = false;
};

class RenewableResourceData : public AbstractResourceData {
public:
    RenewableResourceData() : AbstractResourceData("renewable") {}
    void Init(const RawBaseResourceData& raw) override;
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
    int Cycle() const { return _cycle; }

private:
    // 0 when the record gives no cycle.
    int _cycle = 0;
};

class StoredObjectResourceData : public AbstractResourceData {
public:
    // Passes the type on to the inherited constructor below, which lets StockDestroyerResourceData
    // supply a different type string.
    StoredObjectResourceData() : StoredObjectResourceData("stored_object") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
    void Init(const RawBaseResourceData& raw) override;

    int objectId = 0;
    bool restorable = false, storable = false;
    // A link without ownership. Init leaves it null, so check it before use.
    AbstractObjectData* storableObject = nullptr;  // of custom decorations

protected:
    using AbstractResourceData::AbstractResourceData;
};

// Is a StoredObjectResourceData as well, so a cast to that class also matches it. Where the two
// must be told apart, test for this one first.
class StockDestroyerResourceData : public StoredObjectResourceData {
public:
    StockDestroyerResourceData() : StoredObjectResourceData("stock_destroyer") {}
    Ref<GameResource> CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) override;
    void Init(const RawBaseResourceData& raw) override;
    int sortIndex() const { return _sortIndex; }

protected:
    ItemView boosterItemView() const override {
        return {"Prefabs/Items/Resource/StockDestroyerBoosterItem", "StockDestroyerBoosterItem"};
    }

private:
    int _sortIndex = 0;
};

// Makes the class that a resource's type names; an unknown type is a plain resource.
struct RawResourceDataFormatter {
    // The result has its type but no data yet; call Init on it before use.
    static Ref<AbstractResourceData> CreateResourceData(const std::string& type);
    // Makes the object and runs Init. A standard exception from either step comes out as a
    // DataError that names the resource's alias.
    static Ref<AbstractResourceData> GetAbstractResourceData(const RawBaseResourceData& raw);
};

// The resources, for those who build other definitions from them.
class ResourceDataHelper : public Object {
public:
    // Hides where the resources are kept behind a function. Whatever the function captured by
    // reference must outlive this helper, and an empty function throws std::bad_function_call on
    // the first lookup.
    explicit ResourceDataHelper(std::function<AbstractResourceData*(int)> find) : _find(std::move(find)) {}
    // The wrapped function decides what an unknown id gives.
    AbstractResourceData* GetResourceData(int id) const { return _find(id); }

private:
    std::function<AbstractResourceData*(int)> _find;
};

/*
 * Defines the base of all kinds of map objects: shared data, hooks that a kind overrides, and the
 * steps by which an object is built. The hooks are called from those steps, so CreateAttributes
 * works on whatever CreateObjectAttributes returns, and CreateActionPoints falls back to
 * CreateDefaultActionPoints. Questions about upgrades and buildups are passed on to
 * constructionBehavior. Once built, an object registers itself with the resources it makes.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/DefinitionItems.h"
#include "data/Forward.h"
#include "data/Tags.h"
#include "data/assets/SoundData.h"
#include "data/economy/CostData.h"
#include "data/objects/ActionPoints.h"
#include "data/objects/ConstructionBehavior.h"
#include "data/objects/ObjectType.h"

class AbstractObjectAttributes;
class AreasHandler;
class DefaultObjectData;
class DefaultObjectModel;
class GraphicStateData;
class IUserData;
class ObjectModel;
class ObjectWareData;
class PlayerPreferences;
class RandomSetChoice;
class StoredObjectResourceData;
struct ObjectDependencies;
struct ObjectEvolutionData;
struct RawObjectData;
struct RawUpgradesObjectData;
struct RawUserObjectData;

// One kind of map object, shared by all that stand on the map. The library builds it once.
class AbstractObjectData : public Object, public IRenderableItem, public IRenderableWareItem {
public:
    // Defined in the source file, because a unique_ptr can delete ObjectEvolutionData only where
    // that struct is complete.
    ~AbstractObjectData() override;
    const std::string& type() const { return _type; }
    // The threshold itself is excluded: a cost of 99 can be passed, 100 can't. The default cost of
    // 0 can.
    bool isPassable() const { return passableCost < PASSABLE_THRESHOLD; }
    // Concerns the footprint alone, not the picture: 2 by 2 is symmetric, 2 by 3 is not.
    bool isSymmetric() const { return isometricWidth == isometricHeight; }
    bool storable() const;
    bool restorable() const;
    // throws when they are of another kind
    template<class A>
    A& AttributesAs() const {
        // Attributes must be set before this is called. The cast to a reference throws
        // std::bad_cast on a mismatch, where a pointer cast would give null.
        return dynamic_cast<A&>(*attributes);
    }
    // The object keeps ownership through its Ref; this pointer is just for looking.
    AbstractObjectAttributes* GetAttributes() const { return attributes; }

    // What each kind says for itself. What makes a model stands beside that model.
    virtual Ref<ObjectModel> CreateObjectModel(const RawUserObjectData& data, IUserData* userData);
    virtual Ref<DefaultObjectModel> CreateDefaultObjectModel(DefaultObjectData* data, PlayerPreferences* preferences,
                                                             AreasHandler* areas);
    // of one that the server doesn't know yet
    virtual std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped = false) const;
    virtual Ref<AbstractObjectAttributes> CreateObjectAttributes() const;
    virtual GraphicStateData* GetDefaultConstructedState() const;  // throws for kinds that are not built
    virtual ActionPoints CreateDefaultActionPoints(bool requiredSeveralPoints) const;
    // Kinds that make resources override this, and UpdateProdResources then reports the object to
    // them. The empty default makes that step do nothing.
    virtual std::vector<AbstractResourceData*> GetProdResources() const { return {}; }
    // Runs at the end of CreateAttributes, for the object's attributes and also for those of its
    // upgrades. Overrides should work on the argument, since the attributes field may hold other
    // ones or none yet. What they throw is logged and goes no further.
    virtual void AfterCreateAttributes(AbstractObjectAttributes&) {}
    virtual bool needMoveAwayCharacterAfterWork() const { return true; }

    // As a list item: among what opens with an area.
    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;

    // Building it.
    void SetFootprint(int width, int height);
    // The caller has to store the result in attributes if it is meant for the object itself.
    Ref<AbstractObjectAttributes> CreateAttributes(const RawObjectAttributes& raw,
                                                   const ObjectDependencies& dependencies);
    // Uses up both records: each upgrade's attributes go over those of the object.
    ConstructionBehavior CreateConstructionBehavior(RawObjectAttributes& raw,
                                                    std::vector<RawUpgradesObjectData>& stages,
                                                    const ObjectDependencies& dependencies);
    // Needs the footprint, which bounds the points. At the initial size of 0 by 0, a point such as
    // (0, 0) already throws.
    ActionPoints CreateActionPoints(const std::vector<IActionPointDataObject>& points,
                                    bool requiredSeveralPoints) const;

    ObjectUpgrade* GetUpgrade(int index) const { return constructionBehavior.GetUpgrade(index); }
    ObjectUpgrade* GetNextUpgrade(int index) const { return constructionBehavior.GetNextUpgrade(index); }
    ObjectBuildup* GetNextBuildup(int index) const { return constructionBehavior.GetNextBuildup(index); }
    ObjectUpgrade* GetNextConstruction(int index) const { return constructionBehavior.GetNextConstruction(index); }
    int GetBuildupCount() const { return constructionBehavior.GetBuildupCount(); }
    int GetBuildupIndexInUpgrades(const ObjectBuildup* buildup) const {
        return constructionBehavior.GetBuildupIndexInUpgrades(buildup);
    }
    bool HasBuildups() const { return constructionBehavior.HasBuildups(); }

    // its own, or the default
    const ISoundActionData* GetSoundActionData(const std::string& soundType, const std::string& alias) const;
    // Not const, because the first call fills the kept list. The reference stays good as long as
    // the object lives.
    const std::vector<Ref<RandomSetChoice>>& useRandomChoices();
    // Looked up anew at each call and returned by value, unlike the list above.
    std::vector<Ref<RandomSetChoice>> socialUseRandomChoices() const;
    void AddWare(ObjectWareData* ware);
    const std::vector<ObjectWareData*>& GetWares() const { return _wares; }
    // An override that leaves out UpdateProdResources also leaves the object unknown to its
    // products.
    virtual void Register() { UpdateProdResources(); }  // with other definitions, once it is whole
    void UpdateProdResources();                         // tells its products that it makes them
    // An empty list of wanted tags means no filter, so even an object without tags passes.
    bool ContainsTag(const std::vector<int>& wanted) const { return wanted.empty() || HasAnyTag(tags, wanted); }
    // Doesn't look for duplicates, unlike AddWare: an id added twice is listed twice.
    void AddAffectWareEvolutionParentId(int id) { _affectWareEvolutionParentIds.push_back(id); }
    const std::vector<int>& GetAffectWareEvolutionParentIds() const { return _affectWareEvolutionParentIds; }

    static constexpr auto EFFECT_REMOVE_ID = "object_remove", EFFECT_PLACE_ID = "object_place",
                          EFFECT_CHANGE_STATE_ID = "object_state_change", EFFECT_AWAKE = "object_awake";
    static constexpr int PASSABLE_THRESHOLD = 100;

    int id = 0;
    std::string alias, name;
    int locationId = 0, eventId = 0;
    int passableCost = 0;
    bool isAquatic = false, selectable = false, confirmRemove = false, flippable = false, hideable = false;
    // 0 until SetFootprint, which refuses 0 and below.
    int isometricWidth = 0, isometricHeight = 0;  // in cells
    int iconFileId = 0;
    std::string iconUrl;
    Ref<AbstractObjectAttributes> attributes;
    ConstructionBehavior constructionBehavior;
    ActionPoints actionPoints;
    // Not owned. Null means that the object can't go to the storage.
    StoredObjectResourceData* storableResource = nullptr;  // stands for it in the storage
    std::optional<CostData> sellCost;
    SoundData sounds;
    bool hasStateSounds = false, hasLayerSounds = false;
    std::vector<std::string> useRandomIds, socialUseRandomIds;
    std::vector<int> tags;
    // Owned by this object alone, which also rules out copying the object.
    std::unique_ptr<ObjectEvolutionData> evolution;

protected:
    explicit AbstractObjectData(const char* type);
    void SetCommonRawUserObjectParams(RawUserObjectData& target, bool flipped) const;
    // with an empty block of its kind
    template<class R, class B>
    std::unique_ptr<RawUserObjectData> CreateUserObjectData(std::optional<B> R::* block, bool flipped) const {
        // R is the record type to create, and block says which optional member of it belongs to
        // the kind. R must derive from RawUserObjectData, both for the common fields and for the
        // return.
        auto data = std::make_unique<R>();
        SetCommonRawUserObjectParams(*data, flipped);
        ((*data).*block).emplace();
        // The block is now present with default contents, which differs from a block that is
        // absent.
        return data;
    }

private:
    std::vector<Ref<ObjectUpgrade>> CreateUpgrades(RawObjectAttributes& raw, std::vector<RawUpgradesObjectData>& stages,
                                                   const ObjectDependencies& dependencies);

    const std::string _type;
    // Not owned, in the order of adding and without duplicates.
    std::vector<ObjectWareData*> _wares;
    std::vector<int> _affectWareEvolutionParentIds;
    // Unset means not looked up yet, while an empty list is a valid result that is not looked up
    // again.
    std::optional<std::vector<Ref<RandomSetChoice>>> _useRandomChoices;
};

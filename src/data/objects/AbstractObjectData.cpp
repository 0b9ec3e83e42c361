/*
 * Carries out what all kinds of map objects have in common: creating their attributes,
 * construction stages and action points from raw records, and default user data for new ones. The
 * order matters while an object is built: id first, for the error messages, then the footprint,
 * which bounds the action points, then attributes and stages. Bad attributes are logged and
 * survived, while a bad footprint, stage or action point throws.
 */
#include "data/objects/AbstractObjectData.h"
#include "data/DefinitionItems.h"
#include "data/economy/RandomSets.h"
#include "data/economy/Resources.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/objects/ObjectAttributes.h"
#include "data/objects/ObjectUpgrades.h"
#include "data/raw/Objects.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "net/UserObjectData.h"

AbstractObjectData::AbstractObjectData(const char* type) : _type(type) {}
AbstractObjectData::~AbstractObjectData() = default;

// The resource that stands for the object decides; without one the object is neither storable nor
// restorable.
bool AbstractObjectData::storable() const { return storableResource && storableResource->storable; }
bool AbstractObjectData::restorable() const { return storableResource && storableResource->restorable; }

std::unique_ptr<RawUserObjectData> AbstractObjectData::GetDefaultUserObjectData(bool flipped) const {
    auto data = std::make_unique<RawUserObjectData>();
    SetCommonRawUserObjectParams(*data, flipped);
    return data;
}

// Here id is that of the single object on the map, made up on the spot, while object_id names its
// kind.
void AbstractObjectData::SetCommonRawUserObjectParams(RawUserObjectData& target, bool flipped) const {
    target.id = MathUtils::GenerateFakeId();
    target.object_id = id;
    target.movable = flippable;
    target.flipped = flipped;
}

BaseRenderableItem* AbstractObjectData::Render(const std::string& itemType) {
    return AreaUnlockItem::Render(itemType, this, {iconUrl, name});
}
BaseRenderableItem* AbstractObjectData::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    return AreaUnlockItem::ReRender(itemType, item, this, {iconUrl, name});
}
std::string AbstractObjectData::GetViewType(const std::string& itemType) {
    return AreaUnlockItem::GetViewType(itemType);
}

// An empty Ref, which CreateAttributes would dereference at once. A kind that has attributes must
// override this.
Ref<AbstractObjectAttributes> AbstractObjectData::CreateObjectAttributes() const { return {}; }
GraphicStateData* AbstractObjectData::GetDefaultConstructedState() const {
    throw std::logic_error(_type + " has no constructed state");
}

ActionPoints AbstractObjectData::CreateDefaultActionPoints(bool requiredSeveralPoints) const {
    return requiredSeveralPoints ? DefaultActionPoints::CreatePointsAroundObject(isometricWidth, isometricHeight)
                                 : DefaultActionPoints::CreateLeftRightPoints(isometricWidth, isometricHeight);
}

// Both sides are checked before either is stored, so a failed call leaves the former size. Width 3
// with height 0 throws for the height and changes nothing.
void AbstractObjectData::SetFootprint(int width, int height) {
    for (auto [size, side] : {std::pair(width, "Width"), std::pair(height, "Height")})
        if (size <= 0)
            throw DataError(std::string("Create object error. ") + side + " must be greater than 0. Object id " +
                            std::to_string(id));
    isometricWidth = width;
    isometricHeight = height;
}

// Gives back the new attributes without storing them in the object, since upgrades use this as
// well. A failing step is logged, not passed on, so the result may be filled in only partly.
Ref<AbstractObjectAttributes> AbstractObjectData::CreateAttributes(const RawObjectAttributes& raw,
                                                                   const ObjectDependencies& dependencies) {
    auto created = CreateObjectAttributes();
    // Through this reference typeid names the actual derived class in the log, not the base.
    AbstractObjectAttributes& kind = *created;
    auto attempt = [&](const char* what, auto step) {
        try {
            step();
        } catch (const std::exception& error) {
            Logger::LogError(std::string(what) + " attributes error. Attributes " + ClassName(typeid(kind)) +
                             ". Object type " + ClassName(typeid(*this)) + ". " + error.what());
        }
    };
    // Comes before Apply, which may need the dependencies to look up graphic states. It stands
    // outside the attempts, so an exception from here does reach the caller.
    created->SetDependencies(dependencies);
    attempt("Apply", [&] { created->Apply(raw); });
    // An attempt of its own: it runs even when Apply has failed, so overrides may meet attributes
    // that are not complete.
    attempt("After create", [&] { AfterCreateAttributes(*created); });
    return created;
}

ConstructionBehavior AbstractObjectData::CreateConstructionBehavior(RawObjectAttributes& raw,
                                                                    std::vector<RawUpgradesObjectData>& stages,
                                                                    const ObjectDependencies& dependencies) {
    return ConstructionBehavior(CreateUpgrades(raw, stages, dependencies));
}

// Makes the stages in the order given. The raw attributes are not reset between stages, so the
// second upgrade starts from what the first has merged in. Whoever needs the object's own
// attributes must create them before this call.
std::vector<Ref<ObjectUpgrade>> AbstractObjectData::CreateUpgrades(RawObjectAttributes& raw,
                                                                   std::vector<RawUpgradesObjectData>& stages,
                                                                   const ObjectDependencies& dependencies) {
    std::vector<Ref<ObjectUpgrade>> upgrades;
    const GraphicStateHelper& states = *dependencies.statesHelper;
    for (RawUpgradesObjectData& stage : stages) {
        Ref<ObjectUpgrade> upgrade;
        if (stage.type == ObjectUpgrade::TYPE_BUILDUP) {
            upgrade = New<ObjectBuildup>(stage);
            upgrade->SetBuildupState(states.GetGraphicState(stage.buildup_state_id));
        } else if (stage.type == ObjectUpgrade::TYPE_UPGRADE) {
            // Checked before the merge, so a stage without attributes throws with raw still as the
            // former stage left it.
            if (!stage.upgrade_attributes) throw DataError("Upgrade attributes must be not null");
            upgrade = New<ObjectUpgrade>(stage);
            raw.Merge(*stage.upgrade_attributes);
            upgrade->attributes = CreateAttributes(raw, dependencies);
        } else {
            // One unknown stage gives up the whole list, not just that stage.
            throw DataError("Unknown stage type '" + stage.type + "'");
        }
        // The ready state is optional and is looked up when an id is set; the construction state
        // below is looked up for both stage types.
        if (upgrade->ReadyStateId) upgrade->ReadyState = states.GetGraphicState(upgrade->ReadyStateId);
        // True asks for points all around the object when the stage names none. The footprint must
        // be set by now.
        upgrade->actionPoints = CreateActionPoints(stage.construction_action_points, true);
        upgrade->constructionState = states.GetGraphicState(upgrade->constructionStateId);
        upgrades.push_back(upgrade);
    }
    return upgrades;
}

ActionPoints AbstractObjectData::CreateActionPoints(const std::vector<IActionPointDataObject>& points,
                                                    bool requiredSeveralPoints) const {
    // No points in the record means default ones, not an object that can't be worked on.
    if (points.empty()) return CreateDefaultActionPoints(requiredSeveralPoints);
    ActionPoints created;
    try {
        for (auto& point : points)
            created.push_back(New<ActionPointData>(point.x, point.y, isometricWidth, isometricHeight, point));
    } catch (const std::exception& error) {
        // Adds the object id, which the point itself doesn't know. One bad point discards the
        // whole list: in an object 3 cells wide, x = 3 throws.
        throw DataError("Create action point error. Object id " + std::to_string(id) + ". " + error.what());
    }
    return created;
}

const ISoundActionData* AbstractObjectData::GetSoundActionData(const std::string& soundType,
                                                               const std::string& alias) const {
    // The object's own sound comes first, then the default of the sound type under the same alias.
    // Null means that neither has it.
    if (auto* own = sounds.GetSoundData(alias)) return own;
    auto* defaults = Library::Instance().GetDefaultSounds(soundType);
    return defaults ? defaults->Find(alias) : nullptr;
}

const std::vector<Ref<RandomSetChoice>>& AbstractObjectData::useRandomChoices() {
    // Looked up at the first call and then kept, so later changes to useRandomIds have no effect.
    // If the lookup throws, nothing is kept and the next call tries again.
    if (!_useRandomChoices)
        _useRandomChoices =
            RandomSetChoice::GetRandomChoices(useRandomIds, "Object " + std::to_string(id) + " random set not found");
    return *_useRandomChoices;
}

std::vector<Ref<RandomSetChoice>> AbstractObjectData::socialUseRandomChoices() const {
    return RandomSetChoice::GetRandomChoices(socialUseRandomIds,
                                             "Object " + std::to_string(id) + " random set not found");
}

void AbstractObjectData::AddWare(ObjectWareData* ware) {
    // Compares pointers, so adding the same ware again does nothing, but two equal wares at
    // different addresses both stay.
    if (!std::ranges::count(_wares, ware)) _wares.push_back(ware);
}

void AbstractObjectData::UpdateProdResources() {
    // The list may hold null entries, which are skipped.
    for (AbstractResourceData* resource : GetProdResources())
        if (resource) resource->AddProductionObject(this);
}

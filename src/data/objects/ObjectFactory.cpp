/*
 * Decides by type name which definition and which attribute record an object gets, then builds the
 * finished definition from its raw record. One table serves both moments: Choose picks the record
 * class while the data is being read, and CreateObjectFromData later picks the definition class,
 * so the two agree. Building validates the input, gathers the helpers, copies the plain settings,
 * creates attributes and construction behaviour, and registers the object at the end. A type that
 * the table lacks is treated as a decoration.
 */
#include "data/objects/ObjectFactory.h"
#include "data/economy/FertilizerGroups.h"
#include "data/economy/Plans.h"
#include "data/economy/Resources.h"
#include "data/graphics/GraphicStates.h"
#include "data/objects/AreaUnlocks.h"
#include "data/objects/ArtifactExchanges.h"
#include "data/objects/Buildings.h"
#include "data/objects/CustomDecorations.h"
#include "data/objects/Decorations.h"
#include "data/objects/EntourageObjects.h"
#include "data/objects/Explorings.h"
#include "data/objects/Farms.h"
#include "data/objects/Generators.h"
#include "data/objects/MarketSale.h"
#include "data/objects/MergeGames.h"
#include "data/objects/OrderSets.h"
#include "data/objects/Orderboards.h"
#include "data/objects/QuestObjects.h"
#include "data/objects/QuestSets.h"
#include "data/objects/RewardObjects.h"
#include "data/objects/SingleStateObjects.h"
#include "data/objects/Stocks.h"
#include "data/objects/Unlocks.h"
#include "data/objects/Wishes.h"
#include "data/raw/Objects.h"
#include "data/raw/PlayObjectAttributes.h"
#include "data/raw/ProductionAttributes.h"
#include "data/raw/QuestObjectAttributes.h"
#include "data/raw/TradeObjectAttributes.h"
#include "foundation/Logger.h"

namespace {
// Plain function pointers let the table be a compile-time constant and delay creation until a type
// is chosen.
struct ObjectKind {
    std::string_view type;
    Ref<AbstractObjectData> (*makeDefinition)();
    Made (*makeAttributes)(std::unique_ptr<RawObjectAttributes>& place);
};
// D is the definition and R the attribute record. R must fit the class that D's attributes cast to
// in Apply, or that cast throws: MarketSaleObjectData goes with RawMarketSaleObjectAttributes.
template<class D, class R>
constexpr ObjectKind Kind(std::string_view type) {
    // The lambda captures nothing, so it converts to a plain function pointer.
    return {type, []() -> Ref<AbstractObjectData> { return New<D>(); }, &Make<R, RawObjectAttributes>};
}

// A type of object, its definition, and the record of its attributes.
constexpr ObjectKind kinds[] = {
    Kind<AreaLockObjectData, RawAreaLockAttributes>(ObjectType::TYPE_AREA_LOCK_OBJECT),
    Kind<AreaUnlockObjectData, RawAreaUnlockObjectAttributes>(ObjectType::TYPE_AREA_UNLOCK),
    Kind<CharacterUnlockObjectData, RawCharacterUnlockObjectAttributes>(ObjectType::TYPE_CHARACTER_UNLOCK),
    Kind<ComingSoonObjectData, RawComingSoonAttributes>(ObjectType::TYPE_COMING_SOON),
    Kind<COReceptionBungalowData, RawCOBungalowAttributes>(ObjectType::TYPE_CO_BUNGALOW),
    Kind<COReceptionObjectData, RawDecorationAttributes>(ObjectType::TYPE_CO_RECEPTION),
    Kind<CropObjectData, RawGeneratorAttributes>(ObjectType::TYPE_CROP),
    Kind<CustomizationObjectData, RawDecorationAttributes>(ObjectType::TYPE_CUSTOMIZATION_OBJECT),
    Kind<CustomDecorationObjectData, RawCustomDecorationAttributes>(ObjectType::TYPE_CUSTOM_DECORATION),
    Kind<DwellingObjectData, RawDwellingObjectAttributes>(ObjectType::TYPE_DWELLING),
    Kind<EntourageObjectData, RawEntourageObjectAttributes>(ObjectType::TYPE_ENTOURAGE),
    Kind<ExploringObjectData, RawExploringAttributes>(ObjectType::TYPE_EXPLORING),
    Kind<FactoryObjectData, RawFactoryObjectAttributes>(ObjectType::TYPE_FACTORY),
    Kind<FarmObjectData, RawFarmObjectAttributes>(ObjectType::TYPE_FARM),
    Kind<FortuneWheelObjectData, RawFortuneWheelAttributes>(ObjectType::TYPE_FORTUNE_WHEEL),
    Kind<GeneratorObjectData, RawGeneratorAttributes>(ObjectType::TYPE_GENERATOR),
    Kind<GroupHallObjectData, RawGroupHallAttributes>(ObjectType::TYPE_GROUP_HALL),
    Kind<IteratedExploringObjectData, RawIteratedExploringAttributes>(ObjectType::TYPE_ITERATED_EXPLORING),
    Kind<LocalWorkerObjectData, RawLocalWorkerObjectAttributes>(ObjectType::TYPE_LOCAL_WORKER_OBJECT),
    Kind<ObjectPassData, RawDecorationAttributes>(ObjectType::TYPE_OBJECT_PASS),
    Kind<OrderSetObjectData, RawOrderSetAttributes>(ObjectType::TYPE_ORDER_SET),
    Kind<OrderboardObjectData, RawOrderboardAttributes>(ObjectType::TYPE_ORDERBOARD),
    Kind<PetExploringObjectData, RawExploringAttributes>(ObjectType::TYPE_PET_EXPLORING),
    Kind<PetHouseObjectData, RawPetHouseObjectAttributes>(ObjectType::TYPE_PET_HOUSE),
    Kind<PhaseAreaUnlockObjectData, RawPhaseAreaUnlockObjectAttributes>(ObjectType::TYPE_PHASE_AREA_UNLOCK),
    Kind<PhaseOrderboardObjectData, RawPhaseOrderboardAttributes>(ObjectType::TYPE_PHASE_ORDERBOARD),
    Kind<PhaseQuestSetObjectData, RawPhaseQuestSetAttributes>(ObjectType::TYPE_PHASE_QUEST_SET),
    Kind<PlaceLockerData, RawPlaceLockerAttributes>(ObjectType::TYPE_PLACE_LOCKER),
    Kind<PlotObjectData, RawDecorationAttributes>(ObjectType::TYPE_PLOT),
    Kind<QuestMapObjectData, RawQuestMapObjectAttributes>(ObjectType::TYPE_QUEST_MAP),
    Kind<QuestSetObjectData, RawQuestSetAttributes>(ObjectType::TYPE_QUEST_SET),
    Kind<QuestUnlockerData, RawQuestUnlockerAttributes>(ObjectType::TYPE_QUEST_UNLOCKER),
    Kind<QuestWaveSetObjectData, RawQuestWaveSetObjectAttributes>(ObjectType::TYPE_QUEST_WAVE_SET),
    Kind<QueueFactoryObjectData, RawQueueFactoryAttributes>(ObjectType::TYPE_QUEUE_FACTORY),
    Kind<ResearchCenterObjectData, RawResearchCenterObjectAttributes>(ObjectType::TYPE_RESEARCH_CENTER),
    Kind<CinemaObjectData, RawCinemaObjectAttributes>(ObjectType::TYPE_REWARD_ADS),
    Kind<StockObjectData, RawStockAttributes>(ObjectType::TYPE_STOCK),
    Kind<StockDestroyerObjectData, RawStockDestroyerAttributes>(ObjectType::TYPE_STOCK_DESTROYER),
    Kind<StorageObjectData, RawSingleStateAttributes>(ObjectType::TYPE_STORAGE_OBJECT),
    Kind<TargetExploringObjectData, RawTargetExploringAttributes>(ObjectType::TYPE_TARGET_EXPLORING),
    Kind<UserGroupDecorationObjectData, RawDecorationAttributes>(ObjectType::TYPE_USER_GROUP_DECORATION),
    Kind<VisitPortalObjectData, RawSingleStateAttributes>(ObjectType::TYPE_VISIT_PORTAL),
    Kind<VisitStartPointObjectData, RawSingleStateAttributes>(ObjectType::TYPE_VISIT_START_POINT),
    Kind<MarketSaleObjectData, RawMarketSaleObjectAttributes>(ObjectType::TYPE_MARKET_SALE),
    Kind<ObjectWishData, RawWishAttributes>(ObjectType::TYPE_OBJECT_WISH),
    Kind<ArtifactExchangeObjectData, RawArtifactExchangeAttributes>(ObjectType::TYPE_ARTIFACT_EXCHANGE),
    Kind<MergeMiniGameObjectData, RawMergeMiniGameAttributes>(ObjectType::TYPE_MERGE_MINI_GAME),
};
// Stands outside the table as the answer to a failed search; the name "decoration" itself also
// arrives here that way.
constexpr ObjectKind decoration =
    Kind<DecorationObjectData, RawDecorationAttributes>(ObjectType::TYPE_DECORATION);  // and every other type

// Compares the text exactly, so case and spelling count: "farm" finds its row, while "Farm" or an
// empty string gives decoration. The returned reference points to static data and stays valid.
const ObjectKind& KindOfType(std::string_view type) {
    auto found = std::ranges::find(kinds, type, &ObjectKind::type);
    return found == std::end(kinds) ? decoration : *found;
}
}  // namespace

// Takes the type from the object record that encloses the reader's position. That type has to be
// filled by then, since an empty one, like a missing outer record, selects the decoration
// attributes.
Made RawObjectAttributes::Choose(const Reader& reader, std::unique_ptr<RawObjectAttributes>& place) {
    auto* object = reader.Inside<RawObjectData>();
    Made made = KindOfType(object ? object->type : "").makeAttributes(place);
    // The record in place is created by makeAttributes, so it may be used only from here on.
    place->table = made.table;
    // Points into the record owned by place, so the result must not outlive that record.
    made.given = &place->given;
    return made;
}

Ref<AbstractObjectData> ObjectFactory::CreateObjectFromData(RawObjectData& raw, ResourceDataHelper* resources,
                                                            FertilizeGroupHelper* fertilizerGroups,
                                                            PlanDataHelper* plans, GraphicLayerHelper* layers) {
    // Without this check an empty type would match no row and quietly become a decoration.
    if (raw.type.empty()) throw DataError("Type must be not null");
    constexpr int widest = 1000;
    // The smaller side catches a negative and the larger one an excess: 3 x -1 and 3 x 1001 fail,
    // while 0 and 1000 are allowed.
    if (std::min(raw.iso_width, raw.iso_height) < 0 || std::max(raw.iso_width, raw.iso_height) > widest)
        throw DataError("No object has " + std::to_string(raw.iso_width) + " x " + std::to_string(raw.iso_height) +
                        " cells");
    // Shared from here on: the dependencies hold this same helper, so attributes look up their
    // states in it.
    auto states = New<GraphicStateHelper>(raw.states, layers);
    // Has to precede the two calls below that dereference the attributes.
    if (!raw.attributes) throw DataError("Type [" + raw.type + "] data must be not null");
    const ObjectDependencies dependencies{states, resources, fertilizerGroups, plans};

    // Same lookup as in Choose, so the definition fits the record that was chosen while reading.
    auto object = KindOfType(raw.type).makeDefinition();
    object->id = raw.id;
    object->alias = raw.alias;
    object->locationId = raw.location_id;
    object->eventId = raw.event_id.value_or(0);
    object->SetFootprint(raw.iso_width, raw.iso_height);
    // Applies to farms and to classes derived from them, but a queue factory gets no plans here.
    // The lookup goes by the object's id and needs a plans helper that is not null.
    if (auto* farm = As<FarmObjectData>(object); farm && !As<QueueFactoryObjectData>(object))
        farm->SetPlans(plans->GetPlans(raw.id));
    // In these numbers a missing value and a given 0 end up the same.
    object->passableCost = raw.passable.value_or(0);
    object->iconFileId = raw.icon_file_id.value_or(0);
    // Only 1 turns a flag on; any other number counts as off.
    object->selectable = raw.selectable == 1;
    object->confirmRemove = raw.confirm_remove == 1;
    object->flippable = raw.flippable == 1;
    object->hideable = raw.hideable == 1;
    object->isAquatic = raw.aquatic == 1;
    // Needs the states and dependencies built above, and must come before the helper is cleared.
    object->attributes = object->CreateAttributes(*raw.attributes, dependencies);
    try {
        object->constructionBehavior = object->CreateConstructionBehavior(*raw.attributes, raw.upgrades, dependencies);
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[object factory] create construction behavior error. ") + error.what());
        // A bare throw passes on the same exception with its own type, where throwing error would
        // cut it down to std::exception. Register has not run yet at this point.
        throw;
    }
    object->actionPoints = object->CreateActionPoints(raw.action_points, false);
    if (raw.sounds) object->sounds = SoundData(*raw.sounds);
    // Both sound flags belong to the helper, so they are copied before it is cleared.
    object->hasStateSounds = states->hasStateSounds;
    object->hasLayerSounds = states->hasLayerSounds;
    if (raw.sell_cost) object->sellCost = CostData(*raw.sell_cost);
    object->useRandomIds = raw.use_randoms;
    object->socialUseRandomIds = raw.friend_use_randoms;
    object->tags = raw.tags;
    // Stays null when the record has no evolution.
    if (raw.evolution) object->evolution = std::make_unique<ObjectEvolutionData>(*raw.evolution);
    // Nothing after this line may look up a state through the helper, which the dependencies also
    // share.
    states->Clear();
    object->Register();  // last: nobody may point to an object that then fails
    return object;
}

/*
 * Turns a stored object record into the model class that fits its type. A constant table pairs
 * each type name with a function that makes one class of model, and ObjectKinds::Create looks up
 * the definition's type there and calls the function it finds. A type that isn't in the table
 * still gives an object, a plain ObjectModel. The table is never changed while the program runs,
 * so Create keeps no state between calls.
 */
#include "world/objects/ObjectKinds.h"
#include "data/objects/Orderboards.h"
#include "features/characters/pets/PetHouseModel.h"
#include "features/economy/storage/StorageObjectModel.h"
#include "features/objects/decorations/CustomDecorationModel.h"
#include "features/objects/stocks/StockDestroyerObjectModel.h"
#include "features/objects/stocks/StockModel.h"
#include "features/orders/OrderSetModel.h"
#include "features/orders/PhaseOrderboardModel.h"
#include "features/orders/market/MarketSaleObjectModel.h"
#include "features/orders/wishes/ObjectWishModel.h"
#include "features/pastimes/exchange/ArtifactExchangeModel.h"
#include "features/pastimes/merge/MergeMiniGameModel.h"
#include "features/production/LocalWorkerObject.h"
#include "features/production/crops/PlotModel.h"
#include "features/production/exploring/ExploringKinds.h"
#include "features/production/queues/QueueFactoryObjectModel.h"
#include "features/production/research/ResearchCenterObjectModel.h"
#include "features/quests/map/QuestMapObjectModel.h"
#include "features/quests/map/QuestUnlockerModel.h"
#include "features/quests/sets/PhaseQuestSetObjectModel.h"
#include "features/quests/wavesets/QuestWaveSetObjectModel.h"
#include "features/rewards/bonus/CinemaObjectModel.h"
#include "features/rewards/bonus/FortuneWheelModel.h"
#include "features/seasons/pass/ObjectPassModel.h"
#include "world/entities/Entourage.h"
#include "world/objects/AreaUnlockModel.h"
#include "world/objects/CharacterUnlockModel.h"
#include "world/objects/ComingSoonModel.h"
#include "world/objects/CustomizationObjectModel.h"
#include "world/objects/DecorationModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/GroupHallModel.h"
#include "world/objects/PhaseAreaUnlockObjectModel.h"
#include "world/objects/PlaceLockerModel.h"
#include "world/objects/VisitStartPointModel.h"

namespace {
// One row of the table: a type name and the way to make its model. The name is only a view, so the
// text behind it must live as long as the table, as a constant does.
struct ObjectKind {
    std::string_view type;
    // A plain function pointer, which lets the rows be constants. It can carry no state, so
    // whatever a model needs must come through these three arguments.
    Ref<ObjectModel> (*make)(const RawUserObjectData& record, AbstractObjectData* definition, IUserData* userData);
};
// Makes the row for model class M. M must have a constructor that takes the record, the definition
// and the user data, in that order, and a reference to it must convert to Ref<ObjectModel>;
// otherwise the row doesn't compile.
template<class M>
constexpr ObjectKind Makes(std::string_view type) {
    // The lambda captures nothing, which is what allows it to become the function pointer in the
    // row. Its return type is written out because New<M> gives a reference to M, while the
    // pointer's type asks for one to ObjectModel.
    return {type,
            [](const RawUserObjectData& record, AbstractObjectData* definition,
               IUserData* userData) -> Ref<ObjectModel> { return New<M>(record, definition, userData); }};
}

// A new kind of object needs its row here and the header of its model above. If the row is
// forgotten, nothing fails: the objects are made as plain ObjectModel and lack the behaviour of
// their own class. The order of the rows matters only if a type stands twice, for then the first
// one is used.
constexpr ObjectKind kinds[] = {
    Makes<AreaUnlockModel>(ObjectType::TYPE_AREA_UNLOCK),
    Makes<ArtifactExchangeModel>(ObjectType::TYPE_ARTIFACT_EXCHANGE),
    Makes<COBungalowObjectModel>(ObjectType::TYPE_CO_BUNGALOW),
    Makes<COReceptionObjectModel>(ObjectType::TYPE_CO_RECEPTION),
    Makes<CharacterUnlockModel>(ObjectType::TYPE_CHARACTER_UNLOCK),
    Makes<CropModel>(ObjectType::TYPE_CROP),
    Makes<CinemaObjectModel>(ObjectType::TYPE_REWARD_ADS),
    Makes<ComingSoonModel>(ObjectType::TYPE_COMING_SOON),
    Makes<CustomDecorationModel>(ObjectType::TYPE_CUSTOM_DECORATION),
    Makes<CustomizationObjectModel>(ObjectType::TYPE_CUSTOMIZATION_OBJECT),
    Makes<DecorationModel>(ObjectType::TYPE_DECORATION),
    Makes<DwellingModel>(ObjectType::TYPE_DWELLING),
    Makes<EntourageObjectModel>(ObjectType::TYPE_ENTOURAGE),
    Makes<ExploringModel>(ObjectType::TYPE_EXPLORING),
    Makes<FactoryModel>(ObjectType::TYPE_FACTORY),
    Makes<FarmModel>(ObjectType::TYPE_FARM),
    Makes<FortuneWheelModel>(ObjectType::TYPE_FORTUNE_WHEEL),
    Makes<GeneratorModel>(ObjectType::TYPE_GENERATOR),
    Makes<GroupHallModel>(ObjectType::TYPE_GROUP_HALL),
    Makes<IteratedExploringModel>(ObjectType::TYPE_ITERATED_EXPLORING),
    Makes<LocalWorkerObjectModel>(ObjectType::TYPE_LOCAL_WORKER_OBJECT),
    Makes<MarketSaleObjectModel>(ObjectType::TYPE_MARKET_SALE),
    Makes<ObjectWishModel>(ObjectType::TYPE_OBJECT_WISH),
    Makes<ObjectPassModel>(ObjectType::TYPE_OBJECT_PASS),
    Makes<MergeMiniGameModel>(ObjectType::TYPE_MERGE_MINI_GAME),
    Makes<OrderSetObjectModel>(ObjectType::TYPE_ORDER_SET),
    Makes<OrderboardModel>(ObjectType::TYPE_ORDERBOARD),
    Makes<PetHouseModel>(ObjectType::TYPE_PET_HOUSE),
    Makes<PetExploringModel>(ObjectType::TYPE_PET_EXPLORING),
    Makes<PhaseAreaUnlockObjectModel>(ObjectType::TYPE_PHASE_AREA_UNLOCK),
    Makes<PhaseOrderboardModel>(ObjectType::TYPE_PHASE_ORDERBOARD),
    Makes<PhaseQuestSetObjectModel>(ObjectType::TYPE_PHASE_QUEST_SET),
    Makes<PlaceLockerModel>(ObjectType::TYPE_PLACE_LOCKER),
    Makes<PlotModel>(ObjectType::TYPE_PLOT),
    Makes<QuestMapObjectModel>(ObjectType::TYPE_QUEST_MAP),
    Makes<QuestSetObjectModel>(ObjectType::TYPE_QUEST_SET),
    Makes<QuestUnlockerModel>(ObjectType::TYPE_QUEST_UNLOCKER),
    Makes<QuestWaveSetObjectModel>(ObjectType::TYPE_QUEST_WAVE_SET),
    Makes<QueueFactoryObjectModel>(ObjectType::TYPE_QUEUE_FACTORY),
    Makes<ResearchCenterObjectModel>(ObjectType::TYPE_RESEARCH_CENTER),
    Makes<StockDestroyerObjectModel>(ObjectType::TYPE_STOCK_DESTROYER),
    Makes<StockModel>(ObjectType::TYPE_STOCK),
    Makes<StorageObjectModel>(ObjectType::TYPE_STORAGE_OBJECT),
    Makes<TargetExploringModel>(ObjectType::TYPE_TARGET_EXPLORING),
    Makes<UserGroupDecorationModel>(ObjectType::TYPE_USER_GROUP_DECORATION),
    Makes<VisitPortalModel>(ObjectType::TYPE_VISIT_PORTAL),
    Makes<VisitStartPointModel>(ObjectType::TYPE_VISIT_START_POINT),
};
}  // namespace

// The definition must not be null, as its type is read at once. The type alone decides the class;
// the record and the user data are passed on to the constructor unread.
Ref<ObjectModel> ObjectKinds::Create(const RawUserObjectData& record, AbstractObjectData* definition,
                                     IUserData* userData) {
    // Goes through the rows from the top and compares only their type field. With TYPE_CROP it
    // stops at that row and makes a CropModel; with a type no row has, it arrives at the end of
    // the table, which must not be dereferenced, and the plain ObjectModel is made instead.
    auto* kind = std::ranges::find(kinds, definition->type(), &ObjectKind::type);
    return kind == std::end(kinds) ? New<ObjectModel>(record, definition, userData)
                                   : kind->make(record, definition, userData);
}

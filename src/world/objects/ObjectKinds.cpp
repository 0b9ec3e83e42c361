/*
 * Turns a user's object record and its library definition into a model of the class that fits the
 * definition's type. A constant table pairs each type string with a function that constructs one
 * class, and Create looks the type up and calls that function. A type without a row still gets a
 * model, the plain ObjectModel, so a forgotten row shows up as missing behaviour and not as an
 * error.
 */
#include "world/objects/ObjectKinds.h"
#include "data/objects/Orderboards.h"
#include "features/market/MarketSaleObjectModel.h"
#include "features/orders/OrderSetModel.h"
#include "features/orders/PhaseOrderboardModel.h"
#include "features/bonus/CinemaObjectModel.h"
#include "features/bonus/FortuneWheelModel.h"
#include "features/production/LocalWorkerObject.h"
#include "features/decorations/CustomDecorationModel.h"
#include "features/exploring/ExploringKinds.h"
#include "features/exchange/ArtifactExchangeModel.h"
#include "features/merge/MergeMiniGameModel.h"
#include "features/production/PlotModel.h"
#include "features/pets/PetHouseModel.h"
#include "features/production/QueueFactoryObjectModel.h"
#include "features/questsets/PhaseQuestSetObjectModel.h"
#include "features/questwindows/QuestMapObjectModel.h"
#include "features/questwindows/QuestUnlockerModel.h"
#include "features/seasons/ObjectPassModel.h"
#include "features/research/ResearchCenterObjectModel.h"
#include "features/stocks/StockDestroyerObjectModel.h"
#include "features/stocks/StockModel.h"
#include "features/storage/StorageObjectModel.h"
#include "features/wishes/ObjectWishModel.h"
#include "features/wavesets/QuestWaveSetObjectModel.h"
#include "world/Entourage.h"
#include "world/objects/AreaObjects.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/SmallObjects.h"

namespace {
// One row of the table. It holds only a view of the type's name and a plain function pointer, so
// the whole table can be built at compile time. The view owns no text: the string behind it must
// live as long as the program.
struct ObjectKind {
    std::string_view type;
    Ref<ObjectModel> (*make)(const RawUserObjectData& record, AbstractObjectData* definition, IUserData* userData);
};
// Makes the row for class M. The lambda captures nothing, which is what lets it turn into the
// function pointer of ObjectKind; M is fixed by the template argument. M must have a constructor
// that takes the record, the definition and the user data, and a Ref to it must convert to
// Ref<ObjectModel>.
template<class M> constexpr ObjectKind Kind(std::string_view type) {
    return {type,
            [](const RawUserObjectData& record, AbstractObjectData* definition,
               IUserData* userData) -> Ref<ObjectModel> { return New<M>(record, definition, userData); }};
}

// The order of rows matters only if a type is listed twice: the search stops at the first match,
// so the upper row would win. The class need not be named after its type: TYPE_REWARD_ADS, for
// one, makes a CinemaObjectModel.
constexpr ObjectKind kinds[] = {
    Kind<AreaUnlockModel>(ObjectType::TYPE_AREA_UNLOCK),
    Kind<ArtifactExchangeModel>(ObjectType::TYPE_ARTIFACT_EXCHANGE),
    Kind<COBungalowObjectModel>(ObjectType::TYPE_CO_BUNGALOW),
    Kind<COReceptionObjectModel>(ObjectType::TYPE_CO_RECEPTION),
    Kind<CharacterUnlockModel>(ObjectType::TYPE_CHARACTER_UNLOCK),
    Kind<CropModel>(ObjectType::TYPE_CROP),
    Kind<CinemaObjectModel>(ObjectType::TYPE_REWARD_ADS),
    Kind<ComingSoonModel>(ObjectType::TYPE_COMING_SOON),
    Kind<CustomDecorationModel>(ObjectType::TYPE_CUSTOM_DECORATION),
    Kind<CustomizationObjectModel>(ObjectType::TYPE_CUSTOMIZATION_OBJECT),
    Kind<DecorationModel>(ObjectType::TYPE_DECORATION),
    Kind<DwellingModel>(ObjectType::TYPE_DWELLING),
    Kind<EntourageObjectModel>(ObjectType::TYPE_ENTOURAGE),
    Kind<ExploringModel>(ObjectType::TYPE_EXPLORING),
    Kind<FactoryModel>(ObjectType::TYPE_FACTORY),
    Kind<FarmModel>(ObjectType::TYPE_FARM),
    Kind<FortuneWheelModel>(ObjectType::TYPE_FORTUNE_WHEEL),
    Kind<GeneratorModel>(ObjectType::TYPE_GENERATOR),
    Kind<GroupHallModel>(ObjectType::TYPE_GROUP_HALL),
    Kind<IteratedExploringModel>(ObjectType::TYPE_ITERATED_EXPLORING),
    Kind<LocalWorkerObjectModel>(ObjectType::TYPE_LOCAL_WORKER_OBJECT),
    Kind<MarketSaleObjectModel>(ObjectType::TYPE_MARKET_SALE),
    Kind<ObjectWishModel>(ObjectType::TYPE_OBJECT_WISH),
    Kind<ObjectPassModel>(ObjectType::TYPE_OBJECT_PASS),
    Kind<MergeMiniGameModel>(ObjectType::TYPE_MERGE_MINI_GAME),
    Kind<OrderSetObjectModel>(ObjectType::TYPE_ORDER_SET),
    Kind<OrderboardModel>(ObjectType::TYPE_ORDERBOARD),
    Kind<PetHouseModel>(ObjectType::TYPE_PET_HOUSE),
    Kind<PetExploringModel>(ObjectType::TYPE_PET_EXPLORING),
    Kind<PhaseAreaUnlockObjectModel>(ObjectType::TYPE_PHASE_AREA_UNLOCK),
    Kind<PhaseOrderboardModel>(ObjectType::TYPE_PHASE_ORDERBOARD),
    Kind<PhaseQuestSetObjectModel>(ObjectType::TYPE_PHASE_QUEST_SET),
    Kind<PlaceLockerModel>(ObjectType::TYPE_PLACE_LOCKER),
    Kind<PlotModel>(ObjectType::TYPE_PLOT),
    Kind<QuestMapObjectModel>(ObjectType::TYPE_QUEST_MAP),
    Kind<QuestSetObjectModel>(ObjectType::TYPE_QUEST_SET),
    Kind<QuestUnlockerModel>(ObjectType::TYPE_QUEST_UNLOCKER),
    Kind<QuestWaveSetObjectModel>(ObjectType::TYPE_QUEST_WAVE_SET),
    Kind<QueueFactoryObjectModel>(ObjectType::TYPE_QUEUE_FACTORY),
    Kind<ResearchCenterObjectModel>(ObjectType::TYPE_RESEARCH_CENTER),
    Kind<StockDestroyerObjectModel>(ObjectType::TYPE_STOCK_DESTROYER),
    Kind<StockModel>(ObjectType::TYPE_STOCK),
    Kind<StorageObjectModel>(ObjectType::TYPE_STORAGE_OBJECT),
    Kind<TargetExploringModel>(ObjectType::TYPE_TARGET_EXPLORING),
    Kind<UserGroupDecorationModel>(ObjectType::TYPE_USER_GROUP_DECORATION),
    Kind<VisitPortalModel>(ObjectType::TYPE_VISIT_PORTAL),
    Kind<VisitStartPointModel>(ObjectType::TYPE_VISIT_START_POINT),
};
}

// The definition must not be null, as its type is read first. Nothing is caught here, so an
// exception from a model's constructor goes on to the caller.
Ref<ObjectModel> ObjectKinds::Create(const RawUserObjectData& record, AbstractObjectData* definition,
                                     IUserData* userData) {
    // Compares the text of the type with the type field of each row, one by one. With no match the
    // result is the end of the table, which must not be dereferenced; the next line tests for it.
    auto* kind = std::ranges::find(kinds, definition->type(), &ObjectKind::type);
    return kind == std::end(kinds) ? New<ObjectModel>(record, definition, userData)
                                   : kind->make(record, definition, userData);
}

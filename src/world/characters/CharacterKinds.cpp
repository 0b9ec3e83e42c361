/*
 * Supplies what sets the kinds of characters apart, and picks the class for a server record.
 * CharacterKinds::Create finds the type of the definition in a fixed table, whose entries each
 * construct one model class. The Create methods of the models then give the parts for looks,
 * dwelling, work and movement. The worker behaviors are built on moveBehavior, so that has to be
 * there before them. Recruits also have a timer, which is fed from the records.
 */
#include "world/characters/CharacterKinds.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/characters/Appearances.h"
#include "data/characters/Characters.h"
#include "engine/core/Failure.h"
#include "engine/scene/Templates.h"
#include "features/characters/customization/AppearanceBehavior.h"
#include "features/characters/pets/PetModel.h"
#include "net/UserRecords.h"
#include "world/characters/CharacterActions.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/SettlerBehavior.h"
#include "world/characters/views/CharacterViewRenderer.h"
#include "world/characters/views/HintTitle.h"
#include "world/characters/work/CharacterTimers.h"
#include "world/characters/work/HiringPlanModel.h"
#include "world/characters/work/WorkerBehavior.h"
#include "world/entities/ObjectModel.h"

Ref<AppearanceBehavior> HeroModel::CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) {
    return New<HeroAppearanceBehavior>(appearance);
}
Ref<SettlerBehavior> HeroModel::CreateSettlerBehavior() { return New<ResettleBehavior>(this); }
Ref<WorkerBehaviorBase> HeroModel::CreateWorkerBehavior() { return New<WorkerBehavior>(moveBehavior); }

// Peasants

Ref<AppearanceBehavior> PeasantModel::CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) {
    return New<PeasantAppearanceBehavior>(appearance);
}
Ref<SettlerBehavior> PeasantModel::CreateSettlerBehavior() { return New<ResettleBehavior>(this); }
Ref<WorkerBehaviorBase> PeasantModel::CreateWorkerBehavior() { return New<WorkerBehavior>(moveBehavior); }
// The plan is ignored: a peasant is bought outright, at the price of a ware if one is set.
Ref<IEntityAction> PeasantModel::GetBuyAction(HiringPlanModel*) { return New<CharacterBuyAction>(this); }
// An empty name falls back to that of the definition. A name that is also a translation key is
// replaced by its translation in the second step; one without a translation, such as a name that a
// player has typed, stays as it came.
void PeasantModel::UpdateName(const RawCharacterLocationData& record) {
    name = record.name.empty() ? staticModel->name : record.name;
    if (Translator::HasTranslation(record.name)) name = Translate(record.name);
}

// Local workers

Ref<WorkerBehaviorBase> LocalWorkerModel::CreateWorkerBehavior() { return New<WorkerBehavior>(moveBehavior); }
bool LocalWorkerModel::canWork() const { return workBehavior->canWork() && !isProcessing() && IsActiveStatus(); }
Ref<AppearanceBehavior> LocalWorkerModel::CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) {
    return New<LocalWorkerAppearanceBehavior>(appearance);
}

std::optional<Point> LocalWorkerModel::GetLocalWorkerObjectStartPoint() const {
    // Without the object there is no point to give, so a caller has to handle the empty result.
    if (!localWorkerObject) return {};
    return localWorkerObject->GetRandomBottomInnerBorderPoint();
}

void LocalWorkerModel::StayAtWorkshop() {
    // Without the object the movement area stays as it was.
    if (localWorkerObject) SetMovementArea(localWorkerObject->bounds, moveDistance, false);
}

void LocalWorkerModel::OnViewInit() {
    // The base goes first, so the area of the workshop is the last one set.
    CharacterModel::OnViewInit();
    StayAtWorkshop();
}

// People of the place

bool NeutralNPCModel::selectable() const { return staticModel->CanBeSelected; }
std::optional<Point> NeutralNPCModel::GetDefaultStartPoint() const { return staticModel->StartPoint; }
Ref<MoveBehavior> NeutralNPCModel::CreateMoveBehavior(float speed) {
    return New<SatelliteCharacterMoveBehavior>(speed);
}

void NeutralNPCModel::OnViewInit() {
    // Called without a walk having failed: it puts the character straight into what the base does
    // when there is no path.
    OnPathNotFound();
    entityEffectSignal.Invoke(AbstractCharacterData::EFFECT_PLACE_ID, this);
}

// Recruits

bool RecruitModel::isEventRecruit() const {
    // A definition of another class answers false and doesn't fail.
    auto* definition = As<RecruitData>(staticModel);
    return definition && definition->isEventRecruit;
}

// Asks for waiting where a local worker asks for his status; the value is as fresh as the last
// record.
bool RecruitModel::canWork() const { return workBehavior->canWork() && !isProcessing() && !waiting; }
// Null until CreateWorkerBehavior has run, so callers have to test it.
BaseTimer* RecruitModel::GetTimer() const { return timerBehavior ? timerBehavior->GetTimer() : nullptr; }
Ref<IEntityAction> RecruitModel::GetBuyAction(HiringPlanModel* hiringPlan) {
    return New<RecruitBuyAction>(this, hiringPlan);
}
Ref<ViewRenderer> RecruitModel::GetViewRenderer(SceneObject*) { return New<RecruitRenderer>(this); }

Ref<WorkerBehaviorBase> RecruitModel::CreateWorkerBehavior() {
    // Made here as a side effect, and first, because the worker behavior is given it. An override
    // that leaves this out breaks UpdateDomainProperties and ClearBehaviors, which use the timer
    // without a test.
    timerBehavior = New<CharacterTimerBehavior>(this, userData->timerController());
    return New<RecruitWorkerBehavior>(moveBehavior, timerBehavior);
}

void RecruitModel::UpdateDomainProperties(const RawCharacterLocationData& record) {
    // Needs the timer from CreateWorkerBehavior, so no record may be applied before that. The
    // signal comes last in this method, so listeners find the new time and the new waiting.
    timerBehavior->UpdateTime(record.time_left);
    waiting = record.waiting;
    ChangeIsoBounds(false);
    changeStateSignal.Invoke();
}

void RecruitModel::UpdateName(const RawCharacterLocationData& record) {
    // Unlike a peasant's, a name from the record is translated without asking first whether there
    // is a translation.
    name = record.name.empty() ? staticModel->name : Translate(record.name);
}

HintTitle* RecruitModel::CreateHint() const { return Templates::Create<TimerHint>("Prefabs/Hints/TimerHint"); }

void RecruitModel::UpdateHint(HintTitle& shown) {
    CharacterModel::UpdateHint(shown);
    // The cast isn't checked and relies on CreateHint making a TimerHint. Change the two together.
    auto& countdown = static_cast<TimerHint&>(shown);
    countdown.SetLabel(Translate("ui_time_left") + ":");
    countdown.SetTimer(GetTimer());
}

void RecruitModel::ClearBehaviors() {
    CharacterModel::ClearBehaviors();
    // Cleared but not dropped, so GetTimer still asks it afterwards.
    timerBehavior->Clear();
}

// Those of others

MarketSaleCustomerModel::MarketSaleCustomerModel(int appearanceId, int outfitId, AbstractCharacterData* staticModel,
                                                 IUserData* userData, const RawMarketSaleCustomerData& customerData)
    : CharacterModelBase(0, staticModel, userData ? userData->userPreferences() : nullptr),
      CachedCustomerData(customerData),
      appearanceId(appearanceId),
      outfitId(outfitId) {}
MarketSaleCustomerModel::~MarketSaleCustomerModel() = default;

Ref<BaseAppearanceBehavior> MarketSaleCustomerModel::CreateBaseAppearanceBehavior() {
    return New<MarketSaleCustomerAppearanceBehavior>(appearanceId, outfitId, staticModel);
}

void MarketSaleCustomerModel::OnMoveComplete() {
    CharacterModelBase::OnMoveComplete();
    moveCompleteSignal.Invoke();
}

// A walk that finds no path fires the same signal as one that arrives, so whoever waits for the
// guest isn't left waiting when the way is blocked.
void MarketSaleCustomerModel::OnPathNotFound() {
    CharacterModelBase::OnPathNotFound();
    moveCompleteSignal.Invoke();
}

void MarketSaleCustomerModel::ClearSpecifiedSignals() {
    CharacterModelBase::ClearSpecifiedSignals();
    // The signal belongs to this class and not to the base, so it has to be emptied here;
    // otherwise its listeners would stay attached.
    moveCompleteSignal.RemoveAll();
}

Ref<MoveBehavior> FakeCharacterModel::CreateMoveBehavior(float speed) {
    return New<SatelliteCharacterMoveBehavior>(speed);
}
// The flag of the caller is ignored: RequestMove gets true in either case.
void FakeCharacterModel::MoveToPosition(float x, float y, bool) { moveBehavior->RequestMove(x, y, true, 0); }

void FakeCharacterModel::OnPathNotFound() {
    CharacterModelBase::OnPathNotFound();
    moveCompleteSignal.Invoke();
}

void FakeCharacterModel::ClearSpecifiedSignals() {
    CharacterModelBase::ClearSpecifiedSignals();
    moveCompleteSignal.RemoveAll();
}

namespace {
// Pairs a type with the function that makes its model. The type is a view, so the text behind it
// must outlive the table.
struct CharacterKind {
    std::string_view type;
    Ref<CharacterModel> (*make)(const RawCharacterLocationData& record, AbstractCharacterData* definition,
                                IUserData* userData, CharactersHandler* handler);
};
template<class M>
constexpr CharacterKind Kind(std::string_view type) {
    // The lambda captures nothing, so it turns into the plain function pointer that make is; with
    // a capture it would not compile.
    return {type,
            [](const RawCharacterLocationData& record, AbstractCharacterData* definition, IUserData* userData,
               CharactersHandler* handler) -> Ref<CharacterModel> {
                return New<M>(record, definition, userData, handler);
            }};
}

// A new type needs an entry here and a model that takes the same four constructor arguments.
// Without the entry, Create throws for it. Custom heroes have no class of their own and use
// CharacterModel.
constexpr CharacterKind kinds[] = {
    Kind<AvatarModel>(CharacterType::TYPE_AVATAR),
    Kind<CharacterModel>(CharacterType::TYPE_CUSTOM_HERO),
    Kind<HeroModel>(CharacterType::TYPE_HERO),
    Kind<LocalWorkerModel>(CharacterType::TYPE_LOCAL_WORKER),
    Kind<NeutralNPCModel>(CharacterType::TYPE_NEUTRAL_NPC),
    Kind<PeasantModel>(CharacterType::TYPE_PEASANT),
    Kind<PetModel>(CharacterType::TYPE_PET),
    Kind<RecruitModel>(CharacterType::TYPE_RECRUIT),
};
}  // namespace

Ref<CharacterModel> CharacterKinds::Create(const RawCharacterLocationData& record, AbstractCharacterData* definition,
                                           IUserData* userData, CharactersHandler* handler) {
    // Told by the class of the definition, before the table is searched, so satellites get their
    // own message whatever their type says.
    if (As<SatelliteCharacterData>(definition)) throw DataError("Satellite character model does not exist");
    auto* kind = std::ranges::find(kinds, definition->type(), &CharacterKind::type);
    // The end of the table is no entry and must not be read, so an unknown type stops here with
    // its name in the error.
    if (kind == std::end(kinds)) throw DataError("a character of the type " + definition->type() + " is nobody's");
    return kind->make(record, definition, userData, handler);
}

/*
 * Builds modifier models from the server's records, runs their timers and decides which entities
 * they touch. A data class makes the model of its own kind through CreateModifierModel, the
 * constructor looks up the resource behind it, and AfterNew sets the timer to the time left.
 * Update sets that time again, and Dispose tells listeners before it clears the timer.
 */
#include "features/economy/modifiers/ModifierModel.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "features/economy/modifiers/IModifiersHandler.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/seasons/SeasonsHandler.h"
#include "net/UserRecords.h"
#include "net/commands/TriggerCommand.h"
#include "ui/lists/BaseRenderableItem.h"

namespace {
class ModifierTriggerCommand : public TriggerCommand {
public:
    explicit ModifierTriggerCommand(int id) : TriggerCommand("trigger", id, TimerType::TYPE_MODIFIER) {}
};

using ModifierTimer = CommandTimer<TimerType::TYPE_MODIFIER, ModifierTriggerCommand>;
using ModifierTimerBehavior = TimerBehaviorOf<ModifierTimer>;
}  // namespace

// MODEL(EnergyRestore) defines EnergyRestoreModifierData::CreateModifierModel, which returns an
// EnergyRestoreModifierModel. Both classes must therefore share the name before the suffix.
#define MODEL(Kind)                                                                                                    \
    Ref<ModifierModel> Kind##ModifierData::CreateModifierModel(const RawUserModifierData& data, IUserData* userData) { \
        return New<Kind##ModifierModel>(data, this, userData);                                                         \
    }
MODEL(AvatarSpeed)
MODEL(EnergyCapacity)
MODEL(EnergyRestore)
MODEL(OrderboardRandom)
MODEL(OrderSetRandom)
MODEL(QueueFactoryCancel)
MODEL(QueueFactoryCharacterSlot)
MODEL(SeasonTaskPoints)
MODEL(StorageCapacity)
#undef MODEL

ModifierModel::ModifierModel(const RawUserModifierData& record, AbstractModifierData* staticData, IUserData* userData)
    : staticData(staticData),
      userData(userData),
      _instanceId(record.id),
      _resourceId(record.resource_id),
      _timeLeft(record.time_left),
      _resource(As<PerkGameResource>(userData->resourcesHandler()->GetResource(record.resource_id))) {}

// The timer needs this object, so it is made once construction is over. Until then timerBehavior
// is empty, and GetTimer, IsActive and Update can't be used.
void ModifierModel::AfterNew() {
    timerBehavior = New<ModifierTimerBehavior>(this, userData->timerController());
    timerBehavior->UpdateTime(_timeLeft);
}

void ModifierModel::Update(const RawUserModifierData& record) { timerBehavior->UpdateTime(record.time_left); }

// Listeners run first, while the type and the timer are still there to read;
// EntityModifiersController finds its list by Type().
void ModifierModel::Dispose() {
    RemoveSignal.Invoke(this);
    timerBehavior->Clear();
    RemoveSignal.RemoveAll();
}

// _resource is empty when the id names no perk or the perk is gone, so the getters here fall back
// to an empty text or false.
std::string ModifierModel::ResourceName() const { return _resource ? _resource->name() : ""; }
std::string ModifierModel::ResourceDescription() const { return _resource ? _resource->GetDescription() : ""; }
std::string ModifierModel::IconUrl() const { return _resource ? _resource->iconUrl() : ""; }
std::string ModifierModel::BackgroundLargeIconUrl() const {
    return _resource ? _resource->BackgroundLargeIconUrl() : "";
}
bool ModifierModel::IsUnlimited() const { return _resource && _resource->IsUnlimited(); }
bool ModifierModel::IsModifierActive() const { return _resource && _resource->IsModifierActive(); }

void ModifierModel::ShowBuyPerkProductWindow() {
    if (SeasonsHandler* seasons = userData->seasonsHandler()) seasons->ShowPremiumPassProductWindow();
}

void ModifierModel::ClearNotification() {
    // Clears the flag and tests its old value in one step, so a second call sends no signal.
    if (std::exchange(_isNew, false)) OnClearNotificationSignal.Invoke();
}

bool ModifierModel::AllowEntityModify(const IModifiableEntity* entity) const { return entity->IsModifiedBy(*this); }
// The qualified name matters: a virtual call would go back to the override that called this,
// without end. With ids 4 and 9 an entity of 9 passes and one of 5 doesn't, provided the entity
// accepts the modifier at all.
bool ModifierModel::IsForObject(const std::vector<int>& objectIds, const IModifiableEntity* entity) const {
    return ModifierModel::AllowEntityModify(entity) &&
           (objectIds.empty() || std::ranges::count(objectIds, entity->libraryId()) > 0);
}
bool OrderboardRandomModifierModel::AllowEntityModify(const IModifiableEntity* entity) const {
    return IsForObject(data<OrderboardRandomModifierData>().objectIds, entity);
}
bool OrderSetRandomModifierModel::AllowEntityModify(const IModifiableEntity* entity) const {
    return IsForObject(data<OrderSetRandomModifierData>().objectIds, entity);
}
bool QueueFactoryCharacterSlotModifierModel::AllowEntityModify(const IModifiableEntity* entity) const {
    return IsForObject(data<QueueFactoryCharacterSlotModifierData>().objectIds, entity);
}
// Looked up by the id in the static data, apart from the perk in Resource().
GameResource* SeasonTaskPointsModifierModel::pointResource() const {
    return userData->resourcesHandler()->GetResource(pointResourceId());
}

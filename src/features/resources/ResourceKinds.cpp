/*
 * Gives special resources their own ways of being used, sorted and announced. The checks and
 * sounds are done here, while the work itself goes to the handler, as a direct call or as a
 * command.
 */
#include "features/resources/ResourceKinds.h"
#include "app/IUserData.h"
#include "app/SoundManager.h"
#include "features/resources/ResourcesHandler.h"
#include "net/commands/ResourceCommands.h"

void EnergeticResource::HandleEnergize(int useAmount) {
    if (amount() == 0) return;
    PlayUseSound();
    // An amount that is zero, negative or more than is owned means all of it: with 5 owned, 3 uses
    // 3, while 0 and 8 both use 5.
    handler->UseEnergetic(this, useAmount > 0 && amount() >= useAmount ? useAmount : amount());
}

CostModel* EnergeticResource::GetEnergyRewardCostModel() {
    // Made on the first call and kept, so later callers get the same model, which this resource
    // owns.
    if (!_energyRewardModel) {
        const CostData& cost = data<EnergeticResourceData>().energyCostData();
        _energyRewardModel = New<CostModel>(handler->GetResource(cost.resourceId), cost);
    }
    return _energyRewardModel;
}

template<class T> static int Compare(const T& a, const GameResource& b, int (T::*key)() const) {
    auto* other = dynamic_cast<const T*>(&b);
    // A smaller key comes first: 10 against 30 gives -20. A resource of another kind has no such
    // key, so the names decide.
    return other ? (a.*key)() - (other->*key)() : a.name().compare(b.name());
}
int EnergeticResource::SortInsideCategory(const GameResource& itemB) const { return Compare(*this, itemB, &EnergeticResource::energyAmount); }
int FertilizerResource::SortInsideCategory(const GameResource& itemB) const { return Compare(*this, itemB, &FertilizerResource::sortIndex); }
int StockDestroyerResource::SortInsideCategory(const GameResource& itemB) const { return Compare(*this, itemB, &StockDestroyerResource::sortIndex); }

void LootBoxResource::OpenFromStorageHandler() { handler->SendCommand(New<LootBoxOpenCommand>(this, false)); }
void LootBoxResource::OpenFromRewardHandler() {
    // A box from a reward is first collected as loot, one piece, and then opened. One from the
    // storage skips that step.
    handler->CollectResourceLoot(this, 1, true);
    handler->SendCommand(New<LootBoxOpenCommand>(this, true));
}

GameResource* MergeMiniGameChipResource::targetResource() const { return handler->GetResource(data<MergeMiniGameChipResourceData>().target_resource_id); }

void OutfitResource::OnAmountChange(int delta) {
    GameResource::OnAmountChange(delta);
    // Sent after the resource's own signal, when the amount has already changed.
    if (handler) handler->outfitResourceChangeSignal.Invoke();
}

bool StoredObjectResource::IsAvailableOnLocation(bool notify) const { return handler->IsObjectRestorableOnLocation(storableObjectId(), notify); }
int StoredObjectResource::GetObjectLocationId() const { return handler->GetObjectLocationId(storableObjectId()); }
void StoredObjectResource::PlayUseSound() const { SoundManager::PlayActionDataSound(GetSoundActionData("click")); }
void StoredObjectResource::HandleResourceRestore() {
    // The location is checked, with notice asked for, just for an object that can be restored. The
    // sound waits for both checks.
    if (!restorable() || !IsAvailableOnLocation(true)) return;
    PlayUseSound();
    handler->UseStoredObject(this);
}

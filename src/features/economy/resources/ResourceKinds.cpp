/*
 * Creates the model that fits each kind of resource data, and holds what the special kinds do when
 * used. The use methods check what they can, play the sound and leave the work to the resources
 * handler. Kinds with an order of their own share one comparison, which falls back to names.
 */
#include "features/economy/resources/ResourceKinds.h"
#include "app/base/IUserData.h"
#include "app/base/SoundManager.h"
#include "features/economy/costs/IFindResourceHelper.h"
#include "features/economy/resources/LootBoxResource.h"
#include "features/economy/resources/PerkGameResource.h"
#include "foundation/Action.h"
#include "foundation/Letters.h"

// The default for data without a model class of its own.
Ref<GameResource> AbstractResourceData::CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) {
    return New<GameResource>(data, this, handler);
}

// Defines CreateUserModel for one data type. Two data types may share a model, as renewable
// resources and social energy do.
#define MODEL(Data, Model)                                                                             \
    Ref<GameResource> Data::CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) { \
        return New<Model>(data, this, handler);                                                        \
    }
MODEL(COCardResourceData, COCardResource)
MODEL(EnergeticResourceData, EnergeticResource)
MODEL(FertilizerResourceData, FertilizerResource)
MODEL(LootBoxResourceData, LootBoxResource)
MODEL(MergeMiniGameChipResourceData, MergeMiniGameChipResource)
MODEL(OutfitResourceData, OutfitResource)
MODEL(PerkResourceData, PerkGameResource)
MODEL(QuestChainOfferResourceData, QuestChainOfferResource)
MODEL(QuestWaveSetPassResourceData, QuestWaveSetPremiumPassResource)
MODEL(RenewableResourceData, RenewableResource)
MODEL(ResearchResourceData, ResearchResource)
MODEL(SeasonPremiumPassResourceData, SeasonPremiumPassResource)
MODEL(SocialEnergyResourceData, RenewableResource)
MODEL(StockDestroyerResourceData, StockDestroyerResource)
MODEL(StoredObjectResourceData, StoredObjectResource)
#undef MODEL

void EnergeticResource::HandleEnergize(int useAmount) {
    if (amount() == 0) return;
    PlayUseSound();
    // More than the player has, 0 or a negative number uses up all: of 5 boosters, 3 uses 3, while
    // 0 and 8 both use 5.
    handler->UseEnergetic(this, useAmount > 0 && amount() >= useAmount ? useAmount : amount());
}

CostModel* EnergeticResource::GetEnergyRewardCostModel() {
    // Built at the first call and kept, so later calls return the same model.
    if (!_energyRewardModel) {
        const CostData& cost = data<EnergeticResourceData>().energyCostData();
        _energyRewardModel = New<CostModel>(handler->GetResource(cost.resourceId), cost);
    }
    return _energyRewardModel;
}

void FertilizerResource::HandleStartFertilize() {
    PlayUseSound();
    handler->UseFertilizer(this);
}

// Two resources of kind T are ordered by the key, the lower first: 10 against 25 gives -15. If the
// other one is of a different kind the key means nothing for it, and the names decide.
template<class T>
static int Compare(const T& a, const GameResource& b, int (T::*key)() const) {
    auto* other = dynamic_cast<const T*>(&b);
    return other ? (a.*key)() - (other->*key)() : Letters::Compare(a.name(), b.name());
}
int EnergeticResource::SortInsideCategory(const GameResource& itemB) const {
    return Compare(*this, itemB, &EnergeticResource::energyAmount);
}
int FertilizerResource::SortInsideCategory(const GameResource& itemB) const {
    return Compare(*this, itemB, &FertilizerResource::sortIndex);
}

GameResource* MergeMiniGameChipResource::targetResource() const {
    return handler->GetResource(data<MergeMiniGameChipResourceData>().target_resource_id);
}

void OutfitResource::OnAmountChange(int delta) {
    // The base class goes first, so that listeners to the outfit signal find its part of the
    // change done.
    GameResource::OnAmountChange(delta);
    if (handler) handler->outfitResourceChangeSignal.Invoke();
}

int StockDestroyerResource::SortInsideCategory(const GameResource& itemB) const {
    return Compare(*this, itemB, &StockDestroyerResource::sortIndex);
}

bool StoredObjectResource::IsAvailableOnLocation(bool notify) const {
    return handler->IsObjectRestorableOnLocation(storableObjectId(), notify);
}
int StoredObjectResource::GetObjectLocationId() const { return handler->GetObjectLocationId(storableObjectId()); }
void StoredObjectResource::PlayUseSound() const { SoundManager::PlayActionDataSound(GetSoundActionData("click")); }
void StockDestroyerResource::ShowStoredResourceWares() {
    // Both the helper and its action may be missing; then nothing happens.
    auto* helper = IUserData::current->resourceHelper();
    if (auto action = helper ? helper->GetShowStoredResourceWaresAction(handler->GetStoredResourcesByType(type()))
                             : Ref<IAction>())
        action->Execute();
}

void StoredObjectResource::HandleResourceRestore() {
    // The order matters: for a resource that cannot be restored the location is not even asked
    // about. The check passes true for notify, while the sorting and filtering of tabs pass false,
    // as they ask about many resources at a time.
    if (!restorable() || !IsAvailableOnLocation(true)) return;
    PlayUseSound();
    handler->UseStoredObject(this);
}

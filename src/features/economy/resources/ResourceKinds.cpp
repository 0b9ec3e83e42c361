#include "features/economy/resources/ResourceKinds.h"
#include "app/base/IUserData.h"
#include "app/base/SoundManager.h"
#include "data/library/Library.h"
#include "data/seasons/Episodes.h"
#include "data/seasons/Events.h"
#include "data/seasons/Seasons.h"
#include "features/economy/costs/IFindResourceHelper.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/resources/ResourceCommands.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "foundation/Action.h"
#include "foundation/PrefabUtil.h"
#include "ui/lists/BaseRenderableItem.h"

Ref<GameResource> AbstractResourceData::CreateUserModel(const RawResourceParam& data, ResourcesHandler* handler) {
    return New<GameResource>(data, this, handler);
}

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
    handler->UseEnergetic(this, useAmount > 0 && amount() >= useAmount ? useAmount : amount());
}

CostModel* EnergeticResource::GetEnergyRewardCostModel() {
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

template<class T>
static int Compare(const T& a, const GameResource& b, int (T::*key)() const) {
    auto* other = dynamic_cast<const T*>(&b);
    return other ? (a.*key)() - (other->*key)() : a.name().compare(b.name());
}
int EnergeticResource::SortInsideCategory(const GameResource& itemB) const {
    return Compare(*this, itemB, &EnergeticResource::energyAmount);
}
int FertilizerResource::SortInsideCategory(const GameResource& itemB) const {
    return Compare(*this, itemB, &FertilizerResource::sortIndex);
}
int StockDestroyerResource::SortInsideCategory(const GameResource& itemB) const {
    return Compare(*this, itemB, &StockDestroyerResource::sortIndex);
}

// The last box leaves the storage's window before its reward is taken.
void LootBoxResource::OpenFromStorageHandler() {
    openedInStorageWindow = refreshStorageSignal.numListeners() > 0;
    handler->SendCommand(New<LootBoxOpenCommand>(this, false));
}
void LootBoxResource::OpenFromRewardHandler() {
    handler->CollectResourceLoot(this, 1, true);
    handler->SendCommand(New<LootBoxOpenCommand>(this, true));
}

// The build menu made way for the reward; the storage's window stayed below it, and would be closed by the menu.
void LootBoxResource::AfterStorageLootCollected() {
    refreshStorageSignal.Invoke();
    if (!openedInStorageWindow) IUserData::current->entityWaresHandler()->OnShowBuildPanelRequest();
}

GameResource* MergeMiniGameChipResource::targetResource() const {
    return handler->GetResource(data<MergeMiniGameChipResourceData>().target_resource_id);
}

void OutfitResource::OnAmountChange(int delta) {
    GameResource::OnAmountChange(delta);
    if (handler) handler->outfitResourceChangeSignal.Invoke();
}

bool StoredObjectResource::IsAvailableOnLocation(bool notify) const {
    return handler->IsObjectRestorableOnLocation(storableObjectId(), notify);
}
int StoredObjectResource::GetObjectLocationId() const { return handler->GetObjectLocationId(storableObjectId()); }
void StoredObjectResource::PlayUseSound() const { SoundManager::PlayActionDataSound(GetSoundActionData("click")); }
void StockDestroyerResource::ShowStoredResourceWares() {
    auto* helper = IUserData::current->resourceHelper();
    if (auto action = helper ? helper->GetShowStoredResourceWaresAction(handler->GetStoredResourcesByType(type()))
                             : Ref<IAction>())
        action->Execute();
}

void StoredObjectResource::HandleResourceRestore() {
    if (!restorable() || !IsAvailableOnLocation(true)) return;
    PlayUseSound();
    handler->UseStoredObject(this);
}

// Perks

void PerkGameResource::AfterNew() {
    if (auto* modifiers = handler ? handler->modifiersHandler() : nullptr)
        modifiers->AddModifierSignal().Add(this, &PerkGameResource::OnModifierAdded);
}

void PerkGameResource::OnModifierAdded(ModifierModel* modifier) {
    if (modifier->ResourceId() != instanceId()) return;
    ActiveModifier = modifier;
    modifier->RemoveSignal.Add(this, &PerkGameResource::OnModifierRemove);
    ModifierChangeSignal.Invoke();
}

bool PerkGameResource::IsModifierActive() const {
    auto* modifiers = handler ? handler->modifiersHandler() : nullptr;
    return modifiers && modifiers->HasModifier(ModifierId());
}
AbstractModifierData* PerkGameResource::GetModifierData() const {
    return Library::Instance().Modifiers.at(ModifierId());
}
std::string PerkGameResource::BackgroundLargeIconUrl() const {
    return Library::Instance().GetFilePath(data<PerkResourceData>().backgroundLargeFileId);
}
std::string PerkGameResource::BackgroundSmallIconUrl() const {
    return Library::Instance().GetFilePath(data<PerkResourceData>().backgroundSmallFileId);
}
std::string PerkGameResource::GetInactiveModifierDescription() {
    const std::string own = data<PerkResourceData>().GetInactiveModifierDescription();
    return own.empty() ? GetDescription() : own;
}

BaseRenderableItem* PerkGameResource::Render(const std::string& itemType) {
    return itemType == "default"
               ? PrefabUtil::CreateItem<BaseRenderableItem>(this, "Prefabs/Items/Perks/PerkScrollItem")
               : GameResource::Render(itemType);
}
BaseRenderableItem* PerkGameResource::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    if (itemType != "default") return GameResource::ReRender(itemType, item);
    if (item && static_cast<Component*>(item)->viewClass().Is("PerkScrollItem")) item->Init(this);
    return item;
}

template<class T>
static std::optional<int> EndOf(const T* content) {
    return content && content->endTime ? std::optional(content->endTime) : std::nullopt;
}
std::optional<int> PerkGameResource::EndTime() const {
    const auto& record = data<PerkResourceData>();
    if (record.endTime) return static_cast<int>(*record.endTime);
    if (record.seasonId > 0) return EndOf(Library::Instance().GetSeason(record.seasonId));
    if (record.episodeId > 0) return EndOf(Library::Instance().GetEpisode(record.episodeId));
    if (record.eventId > 0) return EndOf(Library::Instance().GetEvent(record.eventId));
    return 0;
}

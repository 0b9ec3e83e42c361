/*
 * Turns one AppearanceData and the state reported by the server into what the player can see, wear
 * and buy. The skins are made once, connected to the appearance's signals and sorted; lookups walk
 * them in that order and return the first that fits. Setters write the appearance's unlocked and
 * applied flags and fire changeSignal when a value really changes. Requests go the other way:
 * buying and applying change no flag here but raise signals.
 */
#include "features/characters/customization/AppearanceModel.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/characters/Appearances.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "foundation/PrefabUtil.h"

// Skins are not made here but from AfterNew: CreateSkinModel is virtual, and a call during
// construction would miss a derived class's override.
AppearanceModel::AppearanceModel(AppearanceData* staticModel, IUserData* userData)
    : staticModel(staticModel), userData(userData) {}
AppearanceModel::~AppearanceModel() = default;

void AppearanceModel::InitSkinModels() {
    for (auto& skinData : staticModel->skins) {
        auto skin = CreateSkinModel(skinData);
        skin->portraitIconUrl = portraitIconUrl();
        skin->applySkinSignal.Add(this, &AppearanceModel::OnApplySkin);
        skin->unlockOutfitSignal.Add(this, &AppearanceModel::OnUnlockOutfit);
        _skins.push_back(skin);
    }
    // Stable, so skins with equal indices keep their order in the data: indices 2, 1, 1 become 1,
    // 1, 2 with the two ones unswapped. First depends on this order.
    std::ranges::stable_sort(_skins, {}, [](auto& skin) { return skin->index(); });
}

Ref<SkinModel> AppearanceModel::CreateSkinModel(SkinData* skinData) { return New<SkinModel>(skinData, userData); }

int AppearanceModel::id() const { return staticModel->id; }
int AppearanceModel::index() const { return staticModel->index; }
const std::string& AppearanceModel::gender() const { return staticModel->gender; }
bool AppearanceModel::isFree() const { return staticModel->isFree(); }
std::string AppearanceModel::iconUrl() const { return staticModel->iconFileUrl; }
std::string AppearanceModel::portraitIconUrl() const { return staticModel->miniatureFileUrl; }
std::string AppearanceModel::GetName() const { return Translate(staticModel->alias); }
std::string AppearanceModel::GetDebugTitle() const { return GetName() + " id:" + std::to_string(id()); }

std::string AppearanceModel::GetTitle() const {
    auto* preferences = userData->userPreferences();
    return preferences && preferences->developerTipsVisible() ? GetDebugTitle() : GetName();
}

bool AppearanceModel::isEnableForLevel() const {
    return _unlocked ||
           std::ranges::any_of(_skins, [](auto& skin) { return skin->isPlain() && skin->isEnableForLevel(); });
}

int AppearanceModel::unlockedLevel() const {
    // Outfits that are not plain do not count: plain ones at levels 8 and 5 beside another kind at
    // 2 give 5.
    int lowest = INT_MAX;
    for (auto& skin : _skins)
        if (skin->isPlain()) lowest = std::min(lowest, skin->outfitLevel());
    return lowest;
}

EnhancedScrollerCellView* AppearanceModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/AppearanceItem");
}

// Its outfits

template<class F>
static SkinModel* First(const AppearanceModel::Skins& skins, F fits) {
    const auto found = std::ranges::find_if(skins, [&](auto& skin) { return fits(*skin); });
    return found == skins.end() ? nullptr : found->get();
}

AppearanceModel::Skins AppearanceModel::GetAvailableSkins() const {
    Skins available;
    std::ranges::copy_if(_skins, std::back_inserter(available), [](auto& skin) { return skin->isAvailable(); });
    return available;
}

SkinModel* AppearanceModel::GetFreeSkin() const {
    return First(_skins, [](auto& skin) { return skin.isFree(); });
}
int AppearanceModel::GetFreeOutfitId() const { return GetFreeSkin() ? GetFreeSkin()->outfitId() : 0; }
SkinModel* AppearanceModel::GetAppliedSkin() const {
    return First(_skins, [](auto& skin) { return skin.applied(); });
}

SkinModel* AppearanceModel::GetSkinByOutfitId(int outfitId) const {
    return First(_skins, [=](auto& skin) { return skin.outfitId() == outfitId && skin.isAvailable(); });
}

bool AppearanceModel::HasSkinByOutfitId(int outfitId) const {
    return First(_skins, [=](auto& skin) { return skin.outfitId() == outfitId && !skin.unlocked(); });
}

// An outfit 7 that is absent or unavailable falls through to the first skin that is both free and
// available, then to the first available one, then to null. An id of 0 means no particular outfit
// and starts from the free skin.
SkinModel* AppearanceModel::GetSkinForPreview(int outfitId) const {
    if (auto* wanted = outfitId ? GetSkinByOutfitId(outfitId) : GetFreeSkin()) return wanted;
    if (auto* free = First(_skins, [](auto& skin) { return skin.isFree() && skin.isAvailable(); })) return free;
    return First(_skins, [](auto& skin) { return skin.isAvailable(); });
}

// Amounts are summed, not resources: outfit 4 with amount 2 and outfit 9 with amount 1 give 2 if 4
// is locked here and 9 is unlocked or not among these skins.
int AppearanceModel::GetOutfitNotificationCount(const std::vector<Ref<OutfitResource>>& resources) const {
    int count = 0;
    for (auto& resource : resources)
        if (HasSkinByOutfitId(resource->outfitId())) count += resource->amount();
    return count;
}

// The server's word

void AppearanceModel::Change(bool& flag, bool value) {
    // The new value is stored before the signal, so listeners read the new flag, and setting true
    // twice signals once.
    if (std::exchange(flag, value) != value) DispatchChangeSignal();
}

void AppearanceModel::DispatchChangeSignal() { changeSignal.Invoke(); }

void AppearanceModel::SetUnlockedOutfitsIds(const std::vector<int>& ids) {
    // Written anew for each skin, so an id that is gone from the list clears it, whereas
    // UnlockSkins leaves the lock of an unlisted skin as it is.
    for (auto& skin : _skins) skin->isSetInUnlockedOutfits = std::ranges::count(ids, skin->outfitId());
}

void AppearanceModel::UnlockSkins(const std::vector<int>& ids) {
    for (auto& skin : _skins) {
        skin->SetEnabledForAppearance(true);
        if (std::ranges::count(ids, skin->outfitId())) skin->SetUnlocked(true);
    }
}

void AppearanceModel::SetAppliedSkin(int outfitId) {
    SetApplied(true);
    for (auto& skin : _skins) skin->SetApplied(skin->outfitId() == outfitId);
}

void AppearanceModel::Release() {
    SetApplied(false);
    for (auto& skin : _skins) skin->SetApplied(false);
}

void AppearanceModel::UpdateByLevel(int level) {
    for (auto& skin : _skins) skin->UpdateByLevel(level);
}

// Buying it

void AppearanceModel::BuyHandler() {
    if (isProcessing()) return;
    if (isEnoughResourceToUnlock()) Unlock();
    else ShowBuyResourceWindow();
}

const std::vector<Ref<CostModel>>& AppearanceModel::GetCosts() const {
    // Made at the first call and kept, so later calls refer to the same list; an empty result is
    // asked for again.
    if (_costs.empty())
        _costs = userData->resourcesHandler()->CreateCostModels(staticModel->costs, CostTarget::APPEARANCE_UNLOCK);
    return _costs;
}

bool AppearanceModel::isEnoughResourceToUnlock() const {
    return userData->resourcesHandler()->CheckCostModels(GetCosts());
}
// Passes itself along because its OnPurchaseComplete calls Unlock, so the unlocking can go on once
// the missing resources are bought.
void AppearanceModel::ShowBuyResourceWindow() { userData->resourcesHandler()->OpenPurchaseWindow(this); }
std::string AppearanceModel::purchaseDescription() const { return Translate("ui_buy_resource_appearance"); }
std::string AppearanceModel::purchaseButtonText() const { return Translate("ui_button_buy"); }

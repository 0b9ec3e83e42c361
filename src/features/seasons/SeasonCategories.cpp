/*
 * Builds the tabs of the pass window and the entries of its perk lists. A tab creates its view
 * from a prefab and gives it the season before returning it. Perks are found by a strategy that
 * carries the season's id, then wrapped in entries that choose their own cell prefab.
 */
#include "features/seasons/SeasonCategories.h"
#include "app/base/IUserData.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/economy/resources/ResourceCategories.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "foundation/PrefabUtil.h"

PARTS(SeasonCategoryBaseItem, BaseRenderableItem)

static const std::string folder = "Prefabs/Controls/Item/Season/";

SeasonCategoryBaseItem* SeasonCategoryModelBase::CreateRenderableItem(SceneObject* parent) const {
    auto* item = PrefabUtil::GetPrefabInstance<SeasonCategoryBaseItem>(folder + view, parent);
    // The view learns its season here, so before this call its season is still unset.
    item->Init(season);
    return item;
}

void SeasonRewardCategoryModel::UpdateCategoryNotificationsCount() {
    // With the entities disabled the count isn't refreshed and stays as it was.
    if (season->enableEntities()) SeasonCategoryModelBase::UpdateCategoryNotificationsCount();
}

Ref<Object> SeasonPerksCategoryModel::GetStrategy() {
    auto perks = New<SeasonPerksStrategy>(name());
    // Limits the search to this season; GetPerks passes the strategy on to the resource search.
    perks->seasonId = season->instanceId();
    return perks;
}

std::vector<Ref<PerkGameResource>> SeasonPerksCategoryModel::GetPerks() const {
    std::vector<Ref<PerkGameResource>> perks;
    for (auto& resource :
         season->userData->resourcesHandler()->GetResourcesByParams(*As<SeasonPerksStrategy>(strategy())))
        if (auto* perk = As<PerkGameResource>(resource)) perks.emplace_back(perk);
    return perks;
}

SeasonPerkEntry::SeasonPerkEntry(PerkGameResource* perk) : perk(perk) {}
SeasonPerkEntry::~SeasonPerkEntry() = default;

RenderableScrollerDelegate::Data SeasonPerkEntry::AllOf(const SeasonModel* season) {
    RenderableScrollerDelegate::Data entries;
    for (auto& perk : season->GetPerks()) entries.emplace_back(New<SeasonPerkEntry>(perk.get()).get());
    return entries;
}

EnhancedScrollerCellView* SeasonPerkEntry::GetItemPrefab(const std::string& itemType) {
    const char* view =
        itemType == SeasonItemType::SEASON_PERK_ITEM ? "Perks/SeasonPerkItem" : "Perks/SeasonPerkSimpleItem";
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>(folder + view);
}

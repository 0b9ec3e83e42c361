/*
 * Fills the attributes of wish objects, answers questions about their levels and pictures, and
 * creates the user record of a new one. Apply stores only the file ids of the pictures; their URLs
 * are looked up when asked for.
 */
#include "data/objects/Wishes.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/raw/TradeObjectAttributes.h"
#include "net/UserObjectData.h"

// Missing ids are read as 0 in Apply, so they end here as an empty URL, as do negative ones.
static std::string UrlOf(int fileId) { return fileId > 0 ? Library::Instance().GetFileUrl(fileId) : ""; }

std::string WishAttributes::progressFillUrl() const { return UrlOf(progressFillFileId); }
std::string WishAttributes::wishXpIconUrl() const { return UrlOf(wishXpIconFileId); }
std::string WishAttributes::lootBoxIconUrl() const { return UrlOf(lootBoxFileId); }

void WishAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawWishAttributes&>(raw);
    stateIdle = GetState(record.idle_state_id);
    // The record's busy state is the look while there is a wish.
    stateWish = GetState(record.busy_state_id);
    descriptionAlias = record.alias_description;
    for (auto& level : record.wish_levels) wishLevels.push_back({level.level, level.wish_xp});
    backgroundImageFileId = record.background_image_file_id.value_or(0);
    progressFillFileId = record.progress_fill_file_id.value_or(0);
    wishXpIconFileId = record.wish_xp_icon_file_id.value_or(0);
    lootBoxFileId = record.loot_box_icon_file_id.value_or(0);
    shareTitleAlias = record.share_title;
    shareDescriptionAlias = record.share_description;
    levelUpDescriptionAlias = record.level_up_description;
    RandomRewards = CostData::CreateRewards(record.reward_hint_costs);
}

// Takes the first entry with exactly this level. With level 2 at 50 points, asking for 2 gives 50,
// but a level not in the list gives 0 and not the nearest entry.
int WishAttributes::GetMinXPForLevel(int level) const {
    auto found = std::ranges::find(wishLevels, level, &WishLevel::level);
    return found == wishLevels.end() ? 0 : found->wishXp;
}

// Without a block of its kind: one that only hangs at the cursor must not ask for a wish.
std::unique_ptr<RawUserObjectData> ObjectWishData::GetDefaultUserObjectData(bool flipped) const {
    auto record = CreateUserObjectData(&RawWishUserObjectData::object_wish, flipped);
    // The cast holds because the helper was given a member of this very record type.
    static_cast<RawWishUserObjectData&>(*record).object_wish.reset();
    return record;
}

/*
 * Decides which neighbours belong in a list. GetItems walks a copy and erases those refused by
 * CheckNeighbourParams, so a subclass changes the rule by overriding that one test, and the
 * caller's list is left as it was.
 */
#include "features/social/NeighbourStrategies.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"

NeighbourCategoryStrategy::List NeighbourCategoryStrategy::GetItems(const List& data) const {
    List kept = data;
    std::erase_if(kept, [this](auto& neighbour) { return !CheckNeighbourParams(*neighbour); });
    return kept;
}

bool NeighbourCategoryStrategy::CheckNeighbourParams(const NeighbourModel& neighbour) const {
    return !neighbour.blocked() && neighbour.IsBelongToCategory(category) && !neighbour.deleted && !neighbour.declined;
}

bool FavouriteCategoryStrategy::CheckNeighbourParams(const NeighbourModel& neighbour) const {
    return !neighbour.deleted && !neighbour.declined && neighbour.favourite();
}

bool GiftableNeighbourCategoryStrategy::IsBelongToCategory(const NeighbourModel& neighbour) const {
    return !neighbour.blocked() && neighbour.IsBelongToCategory(category) && neighbour.canBeGiftable() &&
           !neighbour.isProcessing();
}

// A resource id of 0 means that no particular gift is meant, and wishes aren't looked at. With an
// id, the neighbour must pass both tests.
bool GiftableNeighbourCategoryStrategy::CheckNeighbourParams(const NeighbourModel& neighbour) const {
    return IsBelongToCategory(neighbour) && (!giftResourceId || neighbour.HasWish(giftResourceId));
}

// Friends whom the game's config lists as artificial don't take part, even when their category
// fits.
bool RatingCategoryStrategy::CheckNeighbourParams(const NeighbourModel& neighbour) const {
    return !neighbour.blocked() && neighbour.IsBelongToCategory(category) &&
           !Library::Instance().config->IsArtificialFriend(neighbour.id);
}

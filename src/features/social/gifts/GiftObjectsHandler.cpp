/*
 * Sorts the gifts among the location's stock objects into one group for each sender and keeps
 * those groups up to date. The list is built at the first reading: groups() scans the objects,
 * GroupOf finds or makes the group, AddGift files the gift, and RequestSenders fetches missing
 * user records afterwards. Later, placed objects are added to the list, and a removed one goes
 * from its group to HandleGiftObjectRemove, which drops an emptied group. The whole depends on
 * giftObjectModels: while it is unset nothing is updated, since the next scan will find
 * everything. The rest opens windows, shows a gift or sends a command.
 */
#include "features/social/gifts/GiftObjectsHandler.h"
#include <algorithm>
#include "app/base/IUserData.h"
#include "data/objects/ObjectType.h"
#include "features/social/LocationListItemModel.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/UserCacheService.h"
#include "features/social/gifts/GiftCommands.h"
#include "features/social/gifts/GiftWindowModels.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

RenderableGiftObjectModel::RenderableGiftObjectModel(ObjectModel* giftObject, GiftObjectsHandler* handler)
    : giftObject(giftObject), handler(handler) {}
RenderableGiftObjectModel::~RenderableGiftObjectModel() = default;
void RenderableGiftObjectModel::HandleShowGift() { handler->HandleShowGift(giftObject); }

// One sender's

GiftObjectModel::GiftObjectModel(int fromUserId, GiftObjectsHandler* handler)
    : handler(handler),
      fromUserId(fromUserId),
      user(fromUserId ? handler->userData->userCache()->GetUser(fromUserId) : nullptr) {}

GiftObjectModel::~GiftObjectModel() = default;

int GiftObjectModel::hasNew() const {
    return static_cast<int>(std::ranges::count_if(gifts, [](auto& gift) { return gift->isNew(); }));
}
// AddGift keeps the highest id in front: gifts 7, 12 and 9 give 12. An empty group gives 0.
int GiftObjectModel::indexOfLastGift() const { return gifts.empty() ? 0 : gifts.front()->instanceId(); }
bool GiftObjectModel::IsArtificialFriend() const { return GetNeighbour() && GetNeighbour()->isArtificialFriend(); }

// Asked anew at each call and not stored, so a friendship that begins or ends shows at the next
// drawing or sorting.
NeighbourModel* GiftObjectModel::GetNeighbour() const {
    NeighbourModel* neighbour = handler->userData->neighboursHandler()->GetNeighbour(fromUserId);
    return neighbour && neighbour->isFriend() ? neighbour : nullptr;
}

// Makes new row models each time. They hold their own references, so a list handed out earlier
// keeps its gifts even when the group loses one.
GiftObjectModel::Rows GiftObjectModel::GetRenderableGiftObjects() const {
    Rows rows;
    for (auto& gift : gifts) rows.push_back(New<RenderableGiftObjectModel>(gift, handler));
    return rows;
}

void GiftObjectModel::AddGift(ObjectModel* gift) {
    // A gift that the scan has found may be reported again as placed; it must be neither counted
    // nor subscribed to twice.
    if (std::ranges::count(gifts, gift, &Ref<ObjectModel>::get) > 0) return;
    gifts.emplace_back(gift);
    // Highest id first: indexOfLastGift reads the front, and the rows are handed out in this
    // order.
    std::ranges::sort(gifts, std::greater(), [](auto& one) { return one->instanceId(); });
    gift->removeEntitySignal.Add(this, [this, gift] { RemoveGift(gift); }, 0, true);
    updateItemSignal.Invoke();
}

void GiftObjectModel::RemoveGift(ObjectModel* gift) {
    // Must come before the call to the handler, which looks at the number of gifts left to decide
    // whether the group goes.
    std::erase(gifts, gift);
    handler->HandleGiftObjectRemove(this);
    updateItemSignal.Invoke();
}

// All of them

GiftObjectsHandler::GiftObjectsHandler(IUserData* userData) : userData(userData) {}
GiftObjectsHandler::~GiftObjectsHandler() = default;

// Either sign is enough; an anonymous gift counts whatever its sender id is.
static bool IsGift(const ObjectModel& object) { return object.fromUserId() > 0 || object.isAnonymousGift(); }

const GiftObjectsHandler::Groups& GiftObjectsHandler::groups() {
    if (giftObjectModels) return *giftObjectModels;
    // Set before the loop, because GroupOf works on the list. An empty list counts as built, too,
    // so a location without gifts isn't scanned again at each call.
    giftObjectModels.emplace();
    for (auto& stock : userData->locationHandler()->GetObjectsByType(ObjectType::TYPE_STOCK, false, true))
        if (IsGift(*stock) && !userData->neighboursHandler()->IsBlocked(stock->fromUserId()))
            GroupOf(*stock)->AddGift(stock);
    // Not waited for: the groups are returned at once, perhaps with no user yet, and each tells
    // its row when the record has come.
    RequestSenders().Forget();
    return *giftObjectModels;
}

// The list must exist. The anonymous mark goes before the id: a marked gift from user 42 is filed
// under 0 with the other anonymous ones, so its sender isn't shown.
GiftObjectModel* GiftObjectsHandler::GroupOf(const ObjectModel& gift) {
    const int sender = gift.isAnonymousGift() ? 0 : gift.fromUserId();
    for (auto& group : *giftObjectModels)
        if (group->fromUserId == sender) return group;
    return giftObjectModels->emplace_back(New<GiftObjectModel>(sender, this));
}

// Who isn't found looks like somebody who hasn't told his name.
Task<> GiftObjectsHandler::RequestSenders() {
    // A copy of the references keeps these groups alive during the wait, when the list may be
    // cleared or lose some of them.
    Groups unknown = *giftObjectModels;
    // Leaves those with an id but no record: of senders 0, 42 with a record and 77 without, only
    // 77 is asked for.
    std::erase_if(unknown, [](auto& group) { return group->user || group->isAnonymousGifts(); });
    if (unknown.empty()) co_return;
    std::vector<int> ids;
    for (auto& group : unknown) ids.push_back(group->fromUserId);
    try {
        const NeighbourHandler::Users users = co_await NeighbourHandler::SendSimpleUserRequest(ids);
        for (auto& [id, record] : users)
            // a neighbour's record may have come meanwhile, and tells more
            if (record) userData->userCache()->CreateUser(*record, false);
    } catch (const std::exception& fault) {
        // The loop below still runs after a failure, as a record may have reached the cache
        // another way. A group left without one is asked for again at the next placing.
        Logger::LogError(std::string("[gifts on map] request users error. ") + fault.what());
    }
    for (auto& group : unknown) {
        group->user = userData->userCache()->GetUser(group->fromUserId);
        if (group->user) group->updateItemSignal.Invoke();
        else Logger::LogError("[gifts on map] User not found");
    }
}

GiftObjectsHandler::Groups GiftObjectsHandler::GetGiftObjectData() {
    Groups sorted = groups();
    // Works on a copy, and false sorts before true: artificial friends, then named senders, then
    // the anonymous group, each part with the newest gift first through the negated id. Last ids
    // of 5 for an artificial friend, 30 and 90 for named senders and 99 for anonymous give 5, 90,
    // 30, 99.
    std::ranges::sort(sorted, {}, [](auto& group) {
        return std::tuple(!group->IsArtificialFriend(), group->isAnonymousGifts(), -group->indexOfLastGift());
    });
    return sorted;
}

// Builds the list if there is none yet, so it mustn't be called before the location's objects are
// there.
int GiftObjectsHandler::hasNew() {
    int count = 0;
    for (auto& group : groups()) count += group->hasNew();
    return count;
}

// Without a list nothing is filed, as the scan will find these objects. The signals go out in both
// cases, since the counts may have changed.
void GiftObjectsHandler::HandleGiftObjectsPlacing(const std::vector<Ref<ObjectModel>>& objects) {
    if (giftObjectModels) {
        for (auto& object : objects)
            if (IsGift(*object)) GroupOf(*object)->AddGift(object);
        RequestSenders().Forget();
    }
    updateCategorySignal.Invoke();
    updateCategoryButtonSignal.Invoke();
}

void GiftObjectsHandler::HandleGiftObjectRemove(GiftObjectModel* group) {
    // A group can outlive the list, held by a row for instance, and still report a removal after
    // ClearGiftObjectData.
    if (!giftObjectModels) return;
    if (group->GetNumberGifts() == 0) std::erase(*giftObjectModels, group);
    updateCategorySignal.Invoke();
    updateCategoryButtonSignal.Invoke();
}

// What the player asks for

void GiftObjectsHandler::ShowDetailedWindow(GiftObjectModel* group) {
    // One model serves all senders; the group is put in before the window is shown, which draws
    // from it.
    if (!detailedWindowModel) detailedWindowModel = New<GiftObjectsDetailedWindowModel>();
    detailedWindowModel->SetGiftObjectModel(group);
    userData->uiModel()->ShowWindow(detailedWindowModel, true);
}

void GiftObjectsHandler::HandleShowGift(ObjectModel* gift) {
    const ILocationHandler* locations = userData->locationHandler();
    // The map can show the gift only if the player is at home and its location is the active one;
    // otherwise a popup has to do.
    if (locations->isVisiting() || !locations->IsActiveLocation(gift->locationId()))
        return gift->ShowUserLocationPopup();
    // Closed first, or the windows would cover the object on the map.
    userData->uiModel()->CloseAllWindowsAndPanels();
    gift->ShowObjectOnMap();
}

void GiftObjectsHandler::VisitFriendLocation(NeighbourModel* neighbour) {
    // The level is checked before anything opens; a player below it gets the notice and no list of
    // locations.
    if (!neighbour->checkMinVisitLevelReached())
        return neighbour->handler->ShowMinVisitLevelNotReachedNotificationText();
    const NeighbourModel::Locations open = neighbour->GetUnlockedLocations();
    userData->uiModel()->ShowLocationsPopup({open.begin(), open.end()}, {}, false);
}

void GiftObjectsHandler::SendCommandViewed(std::vector<int> ids, GiftObjectModel* group) {
    userData->SendCommand(New<GiftViewCommand>(std::move(ids), group));
}

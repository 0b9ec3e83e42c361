/*
 * Runs giving, receiving and wishing for resource gifts, along with the windows and badges for
 * them. Signals from the neighbours, the location popup and the gift objects come in here and lead
 * to a command to the server, a window or a recount. UpdateCategoryNotifications is where the
 * counts meet, and it does nothing until OnLocationChange has run once. Ticked friends are kept
 * both in selectedFriends and in each neighbour's own flag, which have to agree. Init must supply
 * the player before the wishlist is used.
 */
#include "features/social/gifts/GiftResourcesHandler.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourceCategories.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/social/GroupHandler.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourPanelModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/gifts/GiftCommands.h"
#include "features/social/gifts/GiftObjectsHandler.h"
#include "features/social/gifts/GiftWindowModels.h"
#include "features/social/gifts/InboxResourceHandler.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"
#include "world/windows/ObjectNotifications.h"

using Neighbours = GiftResourcesHandler::Neighbours;

ResourceGiftModel::ResourceGiftModel(GameResource* resource, GiftResourcesHandler* handler)
    : resource(resource), handler(handler) {}
ResourceGiftModel::~ResourceGiftModel() = default;

int ResourceGiftModel::resourceId() const { return resource->instanceId(); }
void ResourceGiftModel::HandleSendGift() { handler->ShowSendGiftWindow(this); }
void ResourceGiftModel::HandleLookFor() { handler->AddToWishlist(*this); }
void ResourceGiftModel::HandleRemoveFromWishlist() { handler->RemoveFromWishlist(*this); }

// The same model is drawn differently in each list, so the list's item type picks the template.
std::string ResourceGiftModel::ItemTemplate(const std::string& itemType) {
    if (itemType == "simple-gift-window-item") return "Prefabs/Controls/Item/Gift/SimpleGiftableResourceItem";
    if (itemType == "gift-window-item") return "Prefabs/Controls/Item/Gift/GiftableResourceItem";
    return itemType == "wishlist-gift_item" ? "Prefabs/Controls/Item/Gift/WishlistGiftItem" : "";
}

GiftResourcesHandler::GiftResourcesHandler(IUserData* userData, NeighbourHandler* neighbourHandler)
    : giftObjectsHandler(New<GiftObjectsHandler>(userData)),
      userData(userData),
      neighbourHandler(neighbourHandler),
      giftAcceptCategory(New<GiftAcceptCategory>(this)),
      giftObjectsCategory(New<GiftObjectsCategory>(this)),
      giftResourceRequestCategory(New<GiftResourceRequestCategory>(this)) {
    neighbourHandler->neighbourSelectedSignal.Add(this, &GiftResourcesHandler::HandleSelectGiftableFriend);
    neighbourHandler->giftAcceptSignal.Add(this, &GiftResourcesHandler::OnGiftAccept);
    neighbourHandler->giftDeclineSignal.Add(this, &GiftResourcesHandler::HandleGiftDecline);
    neighbourHandler->changeNeighboursSignal.Add(this, &GiftResourcesHandler::UpdateCategoryNotifications);
    // The scan leaves out blocked senders, so the groups already found are out of date and must be
    // dropped, not just counted again.
    neighbourHandler->blacklistChangedSignal.Add(this, [this](NeighbourModel*) { RecountGiftObjects(); });
    neighbourHandler->giftWindowShowSignal.Add(this, &GiftResourcesHandler::OnShowGiftsWindowSignal);
    userData->uiModel()->changeLocationPopupService->showGiftsWindowSignal.Add(
        this, &GiftResourcesHandler::OnShowGiftsWindowSignal);
    // Placing or removing a gift object leads to a recount. The recount may itself scan the
    // objects, but a scan doesn't invoke this signal, so it doesn't come round again.
    giftObjectsHandler->updateCategoryButtonSignal.Add(this, &GiftResourcesHandler::UpdateCategoryNotifications);
}

GiftResourcesHandler::~GiftResourcesHandler() = default;

// The wishlist and its signal are read straight from the player, so this has to come before their
// first use.
void GiftResourcesHandler::Init(PlayerModel* value) { player = value; }
Signal<>& GiftResourcesHandler::changeWishlistSignal() const { return player->changeWishlistSignal; }
Signal<>& GiftResourcesHandler::changeNeighboursSignal() const { return neighbourHandler->changeNeighboursSignal; }

// Windows and badges

void GiftResourcesHandler::OnShowGiftsWindowSignal(const std::string& categoryName) {
    // Built at the first opening and kept. The accept, objects and request categories are older
    // than the window, since their badges are counted without it; the send category is made here.
    if (!giftsWindowModel) {
        giftsWindowModel = New<GiftsWindowModel>(
            GiftsWindowModel::Categories{New<GiftSendCategory>(this), giftAcceptCategory, giftObjectsCategory});
        IGroupHandler* group = userData->groupHandler();
        // A player's own group with a hall gets the request category at once. Any other group adds
        // it when its hall is built.
        if (auto* own = dynamic_cast<GroupHandler*>(group); own && own->hasGroupHall()) AddResourceRequestCategory();
        else if (group) group->groupHallConstructSignal().Add(this, &GiftResourcesHandler::AddResourceRequestCategory);
    }
    // Comes after the model is built: while there was none, AddResourceRequestCategory did
    // nothing, and requests already waiting get their category now.
    UpdateCategoryNotifications();
    giftsWindowModel->categoryName = categoryName;
    userData->uiModel()->ShowWindow(giftsWindowModel);
}

void GiftResourcesHandler::AddResourceRequestCategory() {
    if (!giftsWindowModel) return;
    // The index is that of the last category: with three it is 2, which puts the requests just
    // before the gift objects.
    giftsWindowModel->AddCategoryByIndex(giftResourceRequestCategory, giftsWindowModel->categories.size() - 1);
}

// A tap on a card of the panel chooses that friend, too: the last one is who the player has in mind.
void GiftResourcesHandler::ShowSendGiftWindow(ResourceGiftModel* gift) {
    // With A, B and C ticked in this order only C stays. The braces copy the reference into a list
    // of its own, so erasing from selectedFriends can't disturb it.
    if (!selectedFriends.empty()) KeepSelectedFriendsAmong({selectedFriends.back()});
    if (!giftSendWindowModel) giftSendWindowModel = New<GiftSendWindowModel>(this);
    giftSendWindowModel->selectedGift = gift;
    userData->uiModel()->ShowWindow(giftSendWindowModel);
}

void GiftResourcesHandler::UpdateCategoryNotifications() {
    // hasNew would scan the location and keep the result, so counting too early would leave an
    // empty list in place.
    if (!isLocationKnown) return;
    const int waiting = static_cast<int>(GetInboxGifts().size()), unseen = giftObjectsHandler->hasNew();
    giftAcceptCategory->SetNotificationCount(waiting);
    giftObjectsCategory->SetNotificationCount(unseen);
    const int requests = static_cast<int>(inboxHandler()->groupRequestInbox().size());
    giftResourceRequestCategory->SetNotificationCount(requests);
    if (requests > 0) AddResourceRequestCategory();  // also without a hall: what the badge counts can be reached
    // The panel shows one sum: 3 senders waiting, 2 unseen objects and 1 request give 6.
    neighbourHandler->neighbourPanel->SetGiftCount(waiting + unseen + requests);
}

void GiftResourcesHandler::OnLocationChange() {
    // Set before the recount, which would otherwise return at once.
    isLocationKnown = true;
    RecountGiftObjects();
}

void GiftResourcesHandler::RecountGiftObjects() {
    // Dropping the groups makes hasNew scan again during the recount; without it the old
    // location's gifts would be counted.
    giftObjectsHandler->ClearGiftObjectData();
    UpdateCategoryNotifications();
}

// Giving

const GiftResourcesHandler::Gifts& GiftResourcesHandler::GetGiftModels() {
    // Made once and then kept, so pointers to these models stay good. An empty result isn't final:
    // the next call asks again.
    if (giftModels.empty())
        for (auto& resource : userData->resourcesHandler()->GetResourcesByParams(*New<GiftableResourcesStrategy>()))
            giftModels.push_back(New<ResourceGiftModel>(resource, this));
    return giftModels;
}

// Null means that the resource can't be given; the wishlist methods use this as their test.
ResourceGiftModel* GiftResourcesHandler::GetGiftResourceModel(int resourceId) {
    for (auto& gift : GetGiftModels())
        if (gift->resourceId() == resourceId) return gift;
    return nullptr;
}

static Neighbours Giftable(const NeighbourHandler& handler, int wish) {
    // Before the neighbours are loaded nobody is offered.
    if (!handler.isNeighboursReady) return {};
    return handler.GetNeighboursByStrategy(
        *New<GiftableNeighbourCategoryStrategy>(NeighbourCategoryType::CATEGORY_NEIGHBOUR, wish));
}

Neighbours GiftResourcesHandler::GetNeighbours() const { return Giftable(*neighbourHandler, 0); }
Neighbours GiftResourcesHandler::GetNeighboursByWish(const ResourceGiftModel& gift) const {
    return Giftable(*neighbourHandler, gift.resourceId());
}

// Flag and list change together. A new tick goes to the end, which is what ShowSendGiftWindow
// relies on: ticking A, B and then A again leaves only B.
void GiftResourcesHandler::HandleSelectGiftableFriend(NeighbourModel* neighbour) {
    neighbour->selected = !neighbour->selected;
    if (neighbour->selected) selectedFriends.emplace_back(neighbour);
    else std::erase(selectedFriends, neighbour);
    giftableFriendSelectedSignal.Invoke();
}

// Sets all flags first and then erases by them. With A and B ticked and B and C listed, A loses
// its tick, B keeps it and C gets none. The signal goes out only if somebody was dropped; an empty
// list drops everybody.
void GiftResourcesHandler::KeepSelectedFriendsAmong(const Neighbours& listed) {
    for (auto& chosen : selectedFriends) chosen->selected = std::ranges::count(listed, chosen) > 0;
    if (std::erase_if(selectedFriends, [](auto& chosen) { return !chosen->selected; }) > 0)
        giftableFriendSelectedSignal.Invoke();
}

// Receivers come by value because the ticks are cleared before the command is made: a caller may
// pass GetSelectedFriends() itself.
void GiftResourcesHandler::HandleSendGifts(const ResourceGiftModel& gift, Neighbours receivers) {
    if (receivers.empty()) return;
    // Of 60 receivers the first 50 get the gift; the ticks of the other 10 are cleared as well.
    receivers.resize(std::min(receivers.size(), REQUESTS_LIMIT_COUNT));
    ClearSelectedFriends();
    // The preference silences only the notices; the command below is sent either way.
    if (userData->userPreferences()->giftNotificationEnabled) {
        auto notice = New<GiftSendNotification>(gift.resource->iconUrl());
        userData->uiModel()->ShowGameNotification(notice);
        // its card is away while the window is open
        userData->uiModel()->ShowInfoNotification(notice->notificationText);
    }
    userData->SendCommand(New<SocialGiftSend>(std::move(receivers), gift.resourceId()));
}

// Receiving

Neighbours GiftResourcesHandler::GetInboxGifts() const {
    Neighbours senders = neighbourHandler->GetInboxGifts();
    // The badge is counted from this list, so a sender without a record adds nothing to it until a
    // recount after the record has come.
    std::erase_if(senders, [](auto& sender) { return !sender->hasUserModel(); });  // their names are still on the way
    return senders;
}

// Takes one id or many in a single command. An empty list is logged and nothing is sent.
void GiftResourcesHandler::HandleGiftAccept(const std::vector<int>& userIds) {
    if (userIds.empty()) return Logger::LogError("[gifts] Can't accept all gifts.Empty user ids array");
    userData->SendCommand(New<SocialGiftAccept>(userIds));
}

void GiftResourcesHandler::HandleGiftDecline(int userId) { userData->SendCommand(New<SocialGiftDecline>(userId)); }

InboxResourceHandler* GiftResourcesHandler::inboxHandler() const { return userData->resourcesHandler()->inboxHandler; }

// Wishing

int GiftResourcesHandler::wishlistSize() const { return Library::Instance().config->wishlistSize; }

// Follows the player's own list, not askedWishes, so a wish still on its way to the server isn't
// shown. Ids that can't be given are skipped.
GiftResourcesHandler::Gifts GiftResourcesHandler::GetWishlistResources() {
    Gifts wishes;
    for (int id : player->wishlist)
        if (ResourceGiftModel* gift = GetGiftResourceModel(id)) wishes.emplace_back(gift);
    return wishes;
}

// What can't be given any more, such as an event's goods, takes no place, and goes with the next command.
std::vector<int> GiftResourcesHandler::wishes() {
    // A command under way holds this handler in use, and until it is done the list last asked for
    // counts; after that the player's own does.
    std::vector<int> ids = IsInUse(this) ? askedWishes : player->wishlist;
    std::erase_if(ids, [this](int id) { return !GetGiftResourceModel(id); });
    return ids;
}

// An empty list takes any gift. Otherwise there must be room and no duplicate: with a size of 3, a
// list of 5 and 8 takes 9 but not 8, and a list of three takes nothing. Wishes still unanswered
// count, too.
bool GiftResourcesHandler::CanAddedToWishlist(const ResourceGiftModel& gift) {
    const std::vector<int> known = wishes();
    return known.empty() || (std::ssize(known) < wishlistSize() && std::ranges::count(known, gift.resourceId()) == 0);
}

void GiftResourcesHandler::AddToWishlist(const ResourceGiftModel& gift) {
    // A full list and a duplicate get the same notice.
    if (!CanAddedToWishlist(gift))
        return userData->uiModel()->ShowErrorNotification(Translate("ui_resource_added_notification"));
    std::vector<int> more = wishes();
    more.push_back(gift.resourceId());
    SetWishlist(std::move(more));
}

void GiftResourcesHandler::RemoveFromWishlist(const ResourceGiftModel& gift) {
    std::vector<int> rest = wishes();
    std::erase(rest, gift.resourceId());
    SetWishlist(std::move(rest));
}

// Each command has the whole list: one that is sent before the last is answered must know of that one's wish.
void GiftResourcesHandler::SetWishlist(std::vector<int> wishes) {
    // The command gets its copy before the list is moved away; the other way round it would send
    // an empty one.
    auto command = New<SocialWishlistSet>(wishes);
    askedWishes = std::move(wishes);
    // Must precede the sending, so that wishes() answers from askedWishes at once. With 5 on the
    // list, adding 8 and then 9 before an answer sends 5, 8 and then 5, 8, 9; without it the
    // second would be 5, 9 and lose the 8.
    command->Use(this);
    userData->SendCommand(command);
}

/*
 * Keeps the lists of followers, followings and blocked players, and sends the commands that change
 * them. Changes go into followers and followings first; UpdateNeighbourViews then merges both into
 * neighbours, hands that to the panel and signals the change. Friends, strategies and the next
 * visit are picked from this merged copy, so they see a change only after such an update. Limits
 * and the checks for blocked and favourite players go by the id lists in player, which the
 * constructor leaves unset.
 */
#include "features/social/NeighbourHandler.h"
#include <algorithm>
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/PreloaderModel.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/shop/vip/VipLevelHandler.h"
#include "features/social/ConfirmFriendRemoveWindow.h"
#include "features/social/NeighbourCommands.h"
#include "features/social/NeighbourPanelModel.h"
#include "features/social/NeighbourWindowModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/SuggestedFriends.h"
#include "features/social/UserCacheService.h"
#include "features/social/visit/VisitHandler.h"
#include "foundation/Logger.h"
#include "net/ExternalLogger.h"
#include "ui/UserInterfaceModel.h"

using Neighbours = NeighbourHandler::Neighbours;

// The pointer is borrowed from the list's Ref, and null when nobody fits.
template<class F>
static NeighbourModel* First(const Neighbours& list, F fits) {
    auto found = std::ranges::find_if(list, fits);
    return found == list.end() ? nullptr : found->get();
}

// Takes the list by value and thins out that copy, so the caller's list stays whole.
template<class F>
static Neighbours Those(Neighbours list, F fits) {
    std::erase_if(list, [&](auto& one) { return !fits(one); });
    return list;
}

static auto HasId(int id) {
    return [id](const Ref<NeighbourModel>& one) { return one->id == id; };
}
// Holds the string by reference, so the predicate must not outlive the caller's id. A model can be
// without its user, which is checked before the Facebook id is asked for.
static auto HasFacebookId(const std::string& id) {
    return [&id](const Ref<NeighbourModel>& one) { return one->user && one->facebookId() == id; };
}

// Members are built in the order of their declaration, not of this list: ui has to stay declared
// before invitableFriendsHandler, which is given it.
NeighbourHandler::NeighbourHandler(IUserData* userData, UserCacheService* userCache)
    : neighbourPanel(New<NeighbourPanelModel>()),
      userData(userData),
      ui(userData->uiModel()),
      userCache(userCache),
      suggestedFriendsHandler(New<SuggestedFriendsHandler>(this)),
      invitableFriendsHandler(New<InvitableFriendsHandler>(ui)) {
    neighbourPanel->showNeighbourWindowSignal.Add(this, &NeighbourHandler::OnNeighbourWindowSignal);
    neighbourPanel->showGiftsWindowSignal.Add(this, &NeighbourHandler::HandleGiftsButtonClick);
    // The badge adds up both kinds of news: 3 followers and 2 gifts make 5.
    neighbourPanel->neighboursChangeSignal.Add(this, [this] {
        ui->panelModel->DispatchNeighbourNotificationSignal(neighbourPanel->GetFollowersCount() +
                                                            neighbourPanel->giftCount());
    });
    ui->panelModel->leftPanelModel->showNeighbourPanelSignal.Add(this, [this] { ShowNeighbourPanel(nullptr); });
}

// Defined here because the header only forward-declares several of the classes its Refs hold, and
// they are complete in this place.
NeighbourHandler::~NeighbourHandler() = default;

void NeighbourHandler::InitNeighboursPanel() { neighbourPanel->Init(); }

// Limits

int NeighbourHandler::playerId() const { return player->id; }
// Followings and visit energy are limited by the VIP handler, blacklist and favourites by the
// library's config. They are read at each call and not kept.
int NeighbourHandler::neighbourLimit() const { return userData->resourcesHandler()->vipLevelHandler->FollowingLimit; }
int NeighbourHandler::maxEnergyPerVisit() const {
    return userData->resourcesHandler()->vipLevelHandler->MaxEnergyPerVisit;
}
int NeighbourHandler::blacklistLimit() const { return Library::Instance().config->blackListsLimit; }
int NeighbourHandler::favouriteLimit() const { return Library::Instance().config->favouritesLimit; }
TimerController* NeighbourHandler::timerController() const { return userData->timerController(); }
bool NeighbourHandler::CheckMinVisitLevelReached() const {
    return player->level() >= Library::Instance().config->visitMinLevel;
}

bool NeighbourHandler::IsFollowingLimitReached() const {
    // Follows still on their way count too, or several quick ones could pass the limit together.
    // With a limit of 50, 48 followings and 2 asked places are enough to refuse.
    if (std::ssize(followings) + askedFollowings->count < neighbourLimit()) return false;
    ui->ShowInfoNotification(Translate("ui_notification_following_limit_reached"));
    return true;
}

// Counts the ids in player->blacklist, not the models in this class's own blacklist.
bool NeighbourHandler::isBlacklistFull() const { return std::ssize(player->blacklist) >= blacklistLimit(); }

// Finding somebody

NeighbourModel* NeighbourHandler::GetFollower(int id) const { return First(followers, HasId(id)); }
NeighbourModel* NeighbourHandler::GetFollowing(int id) const { return First(followings, HasId(id)); }
NeighbourModel* NeighbourHandler::GetApplicationFollower(const std::string& facebookId) const {
    return First(followers, HasFacebookId(facebookId));
}
NeighbourModel* NeighbourHandler::GetApplicationFollowing(const std::string& facebookId) const {
    return First(followings, HasFacebookId(facebookId));
}
bool NeighbourHandler::IsBlocked(int id) const { return std::ranges::count(player->blacklist, id) > 0; }
bool NeighbourHandler::IsFavourite(int id) const { return std::ranges::count(player->favourites, id) > 0; }

// A friend has two models, and the one in followings is preferred. The deleted and declined marks
// are looked at only on the model that was picked.
NeighbourModel* NeighbourHandler::GetNeighbour(int id) const {
    NeighbourModel* found = GetFollowing(id);
    if (!found) found = GetFollower(id);
    return found && !found->deleted && !found->declined ? found : nullptr;
}

// A friend is taken from followings alone: followers 1 and 2 with followings 2 and 3 give follower
// 1, then followings 2 and 3. Those without a user model are dropped before the sort.
Neighbours NeighbourHandler::GetNeighbours(bool sort) const {
    Neighbours all = Those(followers, [this](auto& follower) { return !GetFollowing(follower->id); });
    all.insert(all.end(), followings.begin(), followings.end());
    std::erase_if(all, [](auto& one) { return !one->hasUserModel(); });
    if (sort) Sort(all);
    return all;
}

// Filters the merged list of the last UpdateNeighbourViews, so it is empty until the first one has
// run.
Neighbours NeighbourHandler::GetFriends() const {
    return Those(neighbours, [](auto& one) { return one->isFriend() && !one->isArtificialFriend(); });
}
Neighbours NeighbourHandler::GetNeighboursByStrategy(const ICategoryStrategy<NeighbourModel>& strategy) const {
    return strategy.GetItems(neighbours);
}
// Looks at followers directly, not at the merged list, where a friend is represented by the model
// from followings.
Neighbours NeighbourHandler::GetInboxGifts() const {
    return Those(followers, [this](auto& one) { return one->hasGift() && !IsBlocked(one->id); });
}

Task<Neighbours> NeighbourHandler::GetSuggestedFriends() {
    if (!isNeighboursReady) co_return Neighbours();
    co_return co_await suggestedFriendsHandler->GetSuggestedFriends();
}

// The lists

void NeighbourHandler::Sort(Neighbours& list) {
    // Tuples compare from left to right, and false comes before true: artificial friends lead,
    // then higher levels, then smaller ids. An artificial friend of level 1 precedes a real one of
    // level 40, and two real ones of level 40 with ids 9 and 4 come as 4, 9. The id settles ties,
    // so the order doesn't jump between updates.
    std::ranges::sort(list, {},
                      [](auto& one) { return std::tuple(!one->isArtificialFriend(), -one->level(), one->id); });
}

// The model's category decides on the list. An older model with the same id is replaced, which
// keeps each id single within a list. Nothing is signalled or redrawn here: that takes
// OnNeighbourAdded and UpdateNeighbourViews.
void NeighbourHandler::AddNeighbour(NeighbourModel* model) {
    Neighbours& list = model->IsBelongToCategory(NeighbourCategoryType::CATEGORY_NEIGHBOUR) ? followings : followers;
    std::erase_if(list, HasId(model->id));
    list.emplace_back(model);
}

void NeighbourHandler::RemoveNeighbour(NeighbourModel* model) {
    std::erase_if(followings, HasId(model->id));
    std::erase_if(followers, HasId(model->id));
    // Sent before the views are rebuilt: listeners find the model gone from followers and
    // followings, but GetFriends can still return it.
    removedNeighbourSignal.Invoke(model);
    UpdateNeighbourViews();
}

// Suggested friends live in their own handler, so the lists here and the views stay as they are.
void NeighbourHandler::RemoveSuggestedFriend(NeighbourModel* model) {
    suggestedFriendsHandler->RemoveFriendById(model->id);
    removedNeighbourSignal.Invoke(model);
}

// The flag is set and the list sorted before the signal, so listeners read the finished state.
void NeighbourHandler::BlockNeighbour(NeighbourModel* model) {
    model->SetBlocked(true);
    blacklist.emplace_back(model);
    Sort(blacklist);
    blacklistChangedSignal.Invoke(model);
}

void NeighbourHandler::UnblockNeighbour(NeighbourModel* model) {
    // The flag is cleared in either case, but the signal goes out only if somebody was really
    // taken off the list.
    const bool listed = std::erase_if(blacklist, HasId(model->id)) > 0;
    model->SetBlocked(false);
    if (listed) blacklistChangedSignal.Invoke(model);
}

// Does nothing until the lists are ready, so half-loaded ones never reach the panel through it.
// The merged list is stored before the signal, which lets listeners call GetFriends and get the
// new state.
void NeighbourHandler::UpdateNeighbourViews() {
    if (!isNeighboursReady) return;
    neighbours = GetNeighbours(true);
    neighbourPanel->SetNeighbours(neighbours);
    changeNeighboursSignal.Invoke();
}

// Commands

void NeighbourHandler::SendFollow(NeighbourModel* model) {
    auto command = New<SocialFollow>(model);
    command->Use(askedFollowings, 1);
    userData->SendCommand(command);
}
void NeighbourHandler::SendUnfollow(NeighbourModel* model) { userData->SendCommand(New<SocialUnfollow>(model)); }
void NeighbourHandler::SendDecline(NeighbourModel* model) { userData->SendCommand(New<SocialFollowerDecline>(model)); }
void NeighbourHandler::SendFavouriteRemove(NeighbourModel* model) {
    userData->SendCommand(New<SocialFavouriteRemove>(model));
}
void NeighbourHandler::ConfirmBlacklistAdd(NeighbourModel* model) {
    userData->SendCommand(New<SocialBlacklistAdd>(model));
}

void NeighbourHandler::SendBlacklistRemove(NeighbourModel* model, std::function<void()> onUnblocked) {
    auto command = New<SocialBlacklistRemove>(model);
    command->onUnblocked = std::move(onUnblocked);
    userData->SendCommand(command);
}

void NeighbourHandler::SendFavouriteAdd(NeighbourModel* model) {
    // Unlike SendFollow, this checks its limit itself. With a limit of 10, 9 favourites and 1
    // asked place, the next one is refused and nothing is sent.
    if (std::ssize(player->favourites) + askedFavourites->count >= favouriteLimit())
        return ui->ShowTextNotification(Translate("ui_notification_favorite_limit_reached"),
                                        std::string(FAVORITE_TEXT_NOTIFICATION_COLOR));
    auto command = New<SocialFavouriteAdd>(model);
    command->Use(askedFavourites, 1);
    userData->SendCommand(command);
}

void NeighbourHandler::SendBlockAddOrRemove(NeighbourModel* model) {
    if (isBlacklistFull()) ui->ShowInfoNotification(Translate("ui_notification_blacklist_limit_reached"));
    ui->ShowWindow(New<ConfirmFriendRemoveWindowModel>(model), true);
}

// Panel, window and visit

void NeighbourHandler::ShowNeighbourPanel(NeighbourModel* model) {
    ui->ShowPanel(neighbourPanel);
    if (model) neighbourPanel->SetNeighbourVisitTarget(model);  // afterwards: a panel that closes forgets its target
}

void NeighbourHandler::OnNeighbourWindowSignal(bool checkCategoryPriority) {
    // Made at the first opening and kept, so later openings reuse the same model; the priority
    // flag is written anew each time.
    if (!windowModel) windowModel = New<NeighbourWindowModel>(this);
    windowModel->checkCategoryPriority = checkCategoryPriority;
    ui->ShowWindow(windowModel);
}

void NeighbourHandler::ShowLocationsList(const NeighbourModel::Locations& locations, NeighbourPanelItem* panelItem) {
    if (locations.empty()) ShowError("ui_error_empty_location_list");
    neighbourPanel->showLocationsListSignal.Invoke(locations, panelItem);
}

void NeighbourHandler::ShowInviteDialogWindow() {
    try {
        invitableFriendsHandler->ShowInviteDialogWindow();
    } catch (const std::exception& fault) {
        ExternalLogger::LogError("[native share] unable to show share window", {}, &fault);
    }
}

// A std::exception thrown by the call ends as a message on the preloader and doesn't reach the
// caller.
void NeighbourHandler::Visit(NeighbourModel* model, int locationId, std::function<void()> onLocationReady) {
    try {
        userData->visitHandler()->Visit(model, locationId, std::move(onLocationReady));
    } catch (const std::exception& fault) {
        ui->SetPreloaderErrorMessage(&PreloaderPhases::VISIT_UNABLE, fault.what());
    }
}

void NeighbourHandler::OnVisitComplete() {
    ui->panelModel->visitCompleteSignal.Invoke();
    // The merged list is sorted, so the first match is an artificial friend if one fits, otherwise
    // the friend of the highest level with energy left to collect. If nobody fits, the panel isn't
    // opened.
    auto needsHelp = [](auto& one) { return one->isFriend() && one->visitEnergyAmount() > 0; };
    if (NeighbourModel* next = First(neighbours, needsHelp)) ShowNeighbourPanel(next);
}

void NeighbourHandler::OnSocialEnergyCapacityChange() {
    // The visit handler goes first, so the views are rebuilt after it has taken in the new
    // capacity.
    userData->visitHandler()->OnSocialEnergyCapacityChange();
    UpdateNeighbourViews();
}

void NeighbourHandler::HandleGiftsButtonClick() { ui->changeLocationPopupService->showGiftsWindowSignal.Invoke(""); }

// Notices

void NeighbourHandler::ShowFavoriteAmountNotification() const {
    // Used places before the limit: 3 favourites of 20 read "3/20".
    const std::string amount = fmt::format("{}/{}", player->favourites.size(), favouriteLimit());
    ui->ShowTextNotification(Translate("ui_notification_favorite_amount", {{"amount", amount}}),
                             std::string(FAVORITE_TEXT_NOTIFICATION_COLOR));
}

void NeighbourHandler::ShowBlacklistAmountNotification() const {
    const std::string amount = fmt::format("{}/{}", player->blacklist.size(), blacklistLimit());
    ui->ShowInfoNotification(Translate("ui_notification_blacklist_amount", {{"amount", amount}}));
}

void NeighbourHandler::ShowError(const std::string& alias) const { ui->ShowErrorNotification(Translate(alias)); }

void NeighbourHandler::LogError(const std::string& message, int userId) {
    Value data;
    data["id"] = userId;
    ExternalLogger::LogError(message, data);
    Logger::LogError(fmt::format("{} {}", message, userId));
}

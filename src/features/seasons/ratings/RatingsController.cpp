/*
 * Turns the configured resources into rating categories and carries the requests of their lists to
 * the server. The controller makes the categories and the window model at first use and keeps
 * them; each category owns a top and a friends handler and converts raw replies into rows with
 * users. A handler starts a request and gets the reply or the failure back through its own
 * methods. The requests hold it by Ref, so it lives until they end, and replies are delivered only
 * while the user data still exists.
 */
#include "features/seasons/ratings/RatingsController.h"
#include <fmt/format.h>
#include <fmt/ranges.h>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourStrategies.h"
#include "features/social/UserCacheService.h"
#include "foundation/Logger.h"
#include "net/Api.h"
#include "ui/UserInterfaceModel.h"

RatingCategoryModel::RatingCategoryModel(RatingsController* controller, GameResource* resource,
                                         TimerController* timerController, UserCacheService* userCache)
    : CategoryModelBase(resource->staticModel->alias, "rating_" + resource->staticModel->alias),
      controller(controller),
      ratingName(RESOURCE_RATING_NAMESPACE + std::to_string(resource->staticModel->id)),
      resource(resource),
      userCache(userCache),
      topRatingsHandler(New<TopRatingsHandler>(this, timerController)),
      friendRatingsHandler(New<FriendRatingsHandler>(this, timerController)) {}

// Defined here because the header merely declares some of the types whose Refs are released.
RatingCategoryModel::~RatingCategoryModel() = default;

PlayerModel* RatingCategoryModel::player() const { return controller->player(); }
std::string RatingCategoryModel::GetRatingResourceName() const { return resource->name(); }

// Both handlers live as long as the category, so going back to a list finds it still loaded unless
// its timer has run out.
RatingsHandler* RatingCategoryModel::GetHandler(bool isFriendsOnly) const {
    if (isFriendsOnly) return friendRatingsHandler;
    return topRatingsHandler;
}

UserRatings RatingCategoryModel::CreateRatingModels(const RawRatings& data) const {
    UserRatings rows;
    // A missing dictionary is logged as an error, while an empty one gives an empty list without a
    // word.
    if (!data) {
        Logger::LogError("[ratings] Request ratings error. Server responded with no data");
        return rows;
    }
    for (auto& [key, record] : *data) {
        if (!record) continue;
        auto& row = rows.emplace_back(New<UserRatingModel>(*record, resource->iconUrl()));
        // Links the row to a user the cache knows. Rows that still lack one are told apart later
        // by hasUserModel.
        row->user = userCache->GetUser(row->id);
    }
    return rows;
}

// Returns a new list in the same order. Ranks come from the position in it, so the rows have to be
// sorted before this call.
UserRatings RatingCategoryModel::RemoveRatingsWithoutUser(const UserRatings& rows) const {
    UserRatings kept;
    for (auto& row : rows) {
        if (!row->hasUserModel()) {
            Logger::LogError(fmt::format("[ratings] Rating {} was removed. User not found", row->id));
            continue;
        }
        kept.push_back(row);
        // The size is read after the push, so ranks start at 1 and have no gaps: if the second of
        // three rows has no user, the others get 1 and 2.
        if (CanUpdateRank) row->UpdateRank(static_cast<int>(kept.size()));
    }
    return kept;
}

void RatingCategoryModel::SetNewUsers(const RawRatedUsers& data, const RatingsHandler& list) const {
    if (!data) return Logger::LogError("[ratings] Request users error. Server responded with no data");
    for (auto& [key, record] : *data) {
        if (!record) continue;
        // Matched by the record's id, not by the dictionary's key. Rows for which no user came
        // back stay without one until RemoveRatingsWithoutUser drops them.
        if (UserRatingModel* row = list.GetUserRatingModel(record->id))
            row->user = userCache->CreateUser(*record, true);
        else Logger::LogError(fmt::format("[ratings] Set user to rating error. Rating {} model not found", record->id));
    }
}

RatingWindowModel::RatingWindowModel(std::vector<Ref<RatingCategoryModel>> categories)
    : WindowBaseModel("rating"), categories(std::move(categories)) {
    _headerText = Translate("ui_window_header_rating");
}

// The controller

RatingsController::RatingsController(IUserData* userData) : userData(userData) {}

PlayerModel* RatingsController::player() const { return userData->player(); }
void RatingsController::ShowRatingWindow() { userData->uiModel()->ShowWindow(GetRatingWindowModel()); }

RatingWindowModel* RatingsController::GetRatingWindowModel() {
    // Kept after the window closes, so opening it again meets the same categories and the lists
    // they have loaded.
    if (!ratingWindowModel) ratingWindowModel = New<RatingWindowModel>(GetRatingCategories());
    return ratingWindowModel;
}

const std::vector<Ref<RatingCategoryModel>>& RatingsController::GetRatingCategories() {
    // An unset optional means not made yet, which differs from made but empty. If CreateCategories
    // throws, it stays unset and the next call tries again.
    if (!categories) categories = CreateCategories();
    return *categories;
}

// A season shows the rating of its points itself.
std::vector<Ref<RatingCategoryModel>> RatingsController::CreateCategories() {
    const std::vector<int>& ids = Library::Instance().config->ratingResourceIds;
    if (ids.empty()) throw std::runtime_error("[ratings] Init categories error. Rating resources must be not null");
    std::vector<Ref<RatingCategoryModel>> made;
    for (int id : ids) {
        GameResource* resource = userData->resourcesHandler()->GetResource(id);
        // An id without a resource is passed over, so there may be fewer categories than ids.
        if (resource && resource->type() != "season_point") made.push_back(CreateCategory(resource));
    }
    return made;
}

// The new category isn't added to the kept ones; a caller from outside has to hold it.
Ref<RatingCategoryModel> RatingsController::CreateCategory(GameResource* resource) {
    return New<RatingCategoryModel>(this, resource, userData->timerController(), userData->userCache());
}

std::vector<int> RatingsController::GetFriendRatingRequestIds() const {
    const auto friends = New<RatingCategoryStrategy>(NeighbourCategoryType::CATEGORY_NEIGHBOUR);
    std::vector<int> ids;
    for (auto& neighbour : userData->neighboursHandler()->GetNeighboursByStrategy(*friends))
        ids.push_back(neighbour->id);
    // The player is ranked among the friends, and InitPlayerRating can then find the own row in
    // the reply without another request.
    ids.push_back(player()->id);
    return ids;
}

// The ids 4, 8 and 15 become "4,8,15".
static std::string Joined(const std::vector<int>& ids) { return fmt::format("{}", fmt::join(ids, ",")); }

static Task<RawApiResponseData<RawRatings>> RequestRatingsOf(const std::string& name, const std::vector<int>& ids) {
    return Api::Post<RawRatings>("get-ratings", {{"name", name}, {"ids", Joined(ids)}});
}

// Checks every half second until the neighbours are ready. The ids are gathered after that wait,
// since earlier they would miss friends.
Task<> RatingsController::RequestFriendRatings(Ref<RatingsHandler> handler) {
    try {
        while (!userData->neighboursHandler()->isNeighboursReady) co_await Seconds(0.5f);  // no friends are known yet
        auto reply = co_await RequestRatingsOf(handler->ratingName(), GetFriendRatingRequestIds());
        // Awaited inside the try, so an exception thrown while the handler works on the reply also
        // ends in its error method.
        if (isGameRunning()) co_await handler->OnRequestRatingsComplete(std::move(reply.data));
    } catch (const std::exception& fault) {
        if (isGameRunning()) handler->OnRequestRantingError(fault);
    }
}

Task<> RatingsController::RequestTopRatings(Ref<TopRatingsHandler> handler) {
    try {
        const Api::Params params{{"name", handler->ratingName()}};
        auto reply = co_await Api::Get<RawApiResponseData<RawRatings>>("get-top-ratings", params);
        if (isGameRunning()) co_await handler->OnRequestRatingsComplete(std::move(reply.data));
    } catch (const std::exception& fault) {
        if (isGameRunning()) handler->OnRequestRantingError(fault);
    }
}

Task<> RatingsController::RequestPlayerRating(Ref<TopRatingsHandler> handler) {
    try {
        // The same query as for friends, with a single id.
        const auto reply = co_await RequestRatingsOf(handler->ratingName(), {player()->id});
        if (isGameRunning()) handler->OnRequestPlayerRantingComplete(reply.data);
    } catch (const std::exception& fault) {
        if (isGameRunning()) handler->OnRequestPlayerRantingError(fault);
    }
}

// The ids are taken by value, so they live in the coroutine while it is suspended. The handler
// awaits this task, and as failures are caught here, it goes on afterwards with or without the
// users.
Task<> RatingsController::RequestUsers(std::vector<int> ids, Ref<TopRatingsHandler> handler) {
    try {
        const Api::Params params{{"ids", Joined(ids)},
                                 {"fields", "id,facebook_id,name,level,picture_url,wishlist,group_id,group_role"}};
        const auto reply = co_await Api::Post<RawRatedUsers>("users/get", params);
        if (isGameRunning()) handler->OnRequestUsersComplete(reply.data);
    } catch (const std::exception& fault) {
        handler->OnRequestUsersError(fault);
    }
}

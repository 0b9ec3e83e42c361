/*
 * Takes a rating list through request, readiness and expiry. The first read sends a request; the
 * reply becomes rows, then OnRatingsReady sets the flag, restarts the timer and signals. When the
 * timer fires, OnTrigger forgets the rows and the next read asks again. Friends are sorted by
 * score here, while the top list keeps the order it got unless a subclass sorts it. The player's
 * own rating has a separate flag and signal, because the top list may have to request it apart.
 */
#include "features/seasons/ratings/RatingsHandler.h"
#include <algorithm>
#include <fmt/format.h>
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/seasons/ratings/RatingsController.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"

// 0 would ask without end
void RatingTimerBehavior::Restart() { UpdateTime(std::max(1, Library::Instance().config->refreshRatingTime)); }

Ref<BaseTimer> RatingTimerBehavior::CreateTimer(ITriggerable* owner) {
    auto made = New<BaseTimer>(owner);
    made->type = TimerType::TYPE_RATING;
    return made;
}

RatingsHandler::RatingsHandler(RatingCategoryModel* category, TimerController* timerController)
    : category(category), ratingsTimer(New<RatingTimerBehavior>(this, timerController)) {}

int RatingsHandler::instanceId() const { return MathUtils::GenerateInstanceId(); }
const std::string& RatingsHandler::ratingName() const { return category->ratingName; }

// Returns at once with what is held, which is empty during the first wait; isRatingsReady tells
// whether it counts.
const UserRatings& RatingsHandler::GetRatings() {
    if (!_isRatingsReady) RequestRatings();
    return ratings;
}

UserRatingModel* RatingsHandler::GetUserRatingModel(int id) const {
    auto found = std::ranges::find(ratings, id, [](auto& row) { return row->id; });
    return found == ratings.end() ? nullptr : found->get();
}

void RatingsHandler::RequestRatings() {
    // Further reads during the wait find the flag set and send nothing. OnRatingsReady clears it.
    if (!std::exchange(isRequestingRatings, true)) SpecifiedRequestHandler();
}

Task<> RatingsHandler::OnRequestRatingsComplete(RawRatings data) {
    ratings = category->CreateRatingModels(data);
    // Sorting comes first because the next step numbers the rows by position.
    SortByScore(ratings);
    ratings = category->RemoveRatingsWithoutUser(ratings);
    // Done before the cut: with a limit of 50 and the player in place 60, the row leaves the list
    // but playerRating still holds it.
    InitPlayerRating();
    // A negative limit counts as 0, which empties the list. The cut takes the end, so the best
    // places stay.
    if (const int limit = std::max(0, Library::Instance().config->ratingLimit); std::ssize(ratings) > limit)
        ratings.erase(ratings.begin() + limit, ratings.end());
    OnRatingsReady();
    co_return;
}

void RatingsHandler::InitPlayerRating() {
    playerRating = GetUserRatingModel(category->player()->id);
    if (playerRating) OnPlayerRatingComplete();
}

void RatingsHandler::OnPlayerRatingComplete() {
    _isPlayerRatingsReady = true;
    playerRatingCompleteSignal.Invoke();
}

void RatingsHandler::OnRatingsReady() {
    // The flags change before the signal, as listeners read them while it runs.
    _isRatingsReady = true;
    isRequestingRatings = false;
    ratingsTimer->Restart();
    ratingsCompleteSignal.Invoke();
}

void RatingsHandler::OnRequestRantingError(const std::exception& fault) {
    Logger::LogError(
        fmt::format("[ratings] Request ratings for {} error. {}", category->GetRatingResourceName(), fault.what()));
    // A failure also counts as ready and restarts the timer, so the next attempt comes when it
    // fires and not at the next read.
    OnRatingsReady();
}

void RatingsHandler::OnTrigger() {
    // Everything is reset before the signal, because a listener may read the list inside it, and
    // that read has to start a new request.
    _isRatingsReady = _isPlayerRatingsReady = false;
    ratings.clear();
    playerRating = nullptr;
    triggerSignal.Invoke();
}

void FriendRatingsHandler::SpecifiedRequestHandler() { category->controller->RequestFriendRatings(this).Forget(); }

// The top list

void TopRatingsHandler::SpecifiedRequestHandler() { category->controller->RequestTopRatings(this).Forget(); }

Task<> TopRatingsHandler::OnRequestRatingsComplete(RawRatings data) {
    ratings = category->CreateRatingModels(data);
    SortRatings();
    // Awaited, so that the users are attached before rows without one are dropped; otherwise
    // players new to the cache would vanish from the list.
    if (auto missing = GetUserIdsForRequest(); !missing.empty())
        co_await category->controller->RequestUsers(std::move(missing), this);
    // The category is held weakly and the game may have reloaded during the wait, so both are
    // tested again before use.
    if (!category || !category->controller->isGameRunning()) co_return;
    ratings = category->RemoveRatingsWithoutUser(ratings);
    if (data) InitPlayerRating();
    OnRatingsReady();
}

std::vector<int> TopRatingsHandler::GetUserIdsForRequest() const {
    std::vector<int> ids;
    for (auto& row : ratings)
        if (!row->hasUserModel()) ids.push_back(row->id);
    return ids;
}

void TopRatingsHandler::OnRequestUsersComplete(const RawRatedUsers& data) { category->SetNewUsers(data, *this); }

void TopRatingsHandler::OnRequestUsersError(const std::exception& fault) {
    // Logging is enough here: the awaiting method resumes, and the rows left without a user are
    // removed.
    Logger::LogError(fmt::format("[ratings] Request users error. {}", fault.what()));
}

void TopRatingsHandler::InitPlayerRating() {
    RatingsHandler::InitPlayerRating();
    // A player outside the top rows is asked for separately. Nothing waits for that, so the list
    // can be shown first.
    if (!playerRating) category->controller->RequestPlayerRating(this).Forget();
}

void TopRatingsHandler::OnRequestPlayerRantingComplete(const RawRatings& data) {
    // An empty answer leaves playerRating null, yet completion is still signalled, and the window
    // then hides the row.
    if (const UserRatings rows = category->CreateRatingModels(data); !rows.empty()) {
        playerRating = rows.front();
        // Set from the player's own model, so this row doesn't depend on the user cache.
        playerRating->user = category->player();
    }
    OnPlayerRatingComplete();
}

void TopRatingsHandler::OnRequestPlayerRantingError(const std::exception& fault) {
    Logger::LogError(fmt::format("[ratings] Request player rating for {} error. {}", category->GetRatingResourceName(),
                                 fault.what()));
    // Ends the wait without a rating.
    OnPlayerRatingComplete();
}

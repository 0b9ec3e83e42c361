#pragma once
#include "app/base/Timers.h"
#include "engine/core/Task.h"
#include "features/seasons/ratings/UserRatingModel.h"

class RatingCategoryModel;

// As the server tells them: by a key that means nothing. None: it has told nothing.
using RawRatings = std::optional<Dictionary<std::string, std::optional<RawUserRatingData>>>;
using RawRatedUsers = std::optional<Dictionary<std::string, std::optional<RawUserData>>>;

// Until a list is too old. The server isn't told.
class RatingTimerBehavior : public TimerBehavior {
public:
    using TimerBehavior::TimerBehavior;
    void Restart();
    void OnTrigger() override { timerController->TriggerTarget(target); }

protected:
    Ref<BaseTimer> CreateTimer(ITriggerable* owner) override;
};

// One list of a rating. It is asked for when it is first read, and forgotten when it is too old. Every failure ends the
// wait.
class RatingsHandler : public Object, public ITriggerable {
public:
    RatingsHandler(RatingCategoryModel* category, TimerController* timerController);

    int instanceId() const override;
    const std::string& ratingName() const;
    bool isRatingsReady() const { return _isRatingsReady; }
    bool isPlayerRatingsReady() const { return _isPlayerRatingsReady; }
    UserRatingModel* GetPlayerRating() const { return playerRating; }  // also when the list is too short to hold it
    BaseTimer* GetTimer() const { return ratingsTimer->GetTimer(); }

    const UserRatings& GetRatings();  // complete once it is ready
    UserRatingModel* GetUserRatingModel(int id) const;
    void RequestRatings();
    virtual Task<> OnRequestRatingsComplete(RawRatings data);
    void OnRequestRantingError(const std::exception& fault);
    void OnTrigger() override;

    Signal<> ratingsCompleteSignal, playerRatingCompleteSignal;
    Signal<> triggerSignal;  // the list is forgotten

protected:
    virtual void SpecifiedRequestHandler() = 0;
    virtual void InitPlayerRating();
    void OnPlayerRatingComplete();
    void OnRatingsReady();

    const Weak<RatingCategoryModel> category;
    const Ref<RatingTimerBehavior> ratingsTimer;
    UserRatings ratings;
    Ref<UserRatingModel> playerRating;

private:
    bool _isRatingsReady = false, _isPlayerRatingsReady = false, isRequestingRatings = false;
};

class FriendRatingsHandler : public RatingsHandler {
public:
    using RatingsHandler::RatingsHandler;

protected:
    void SpecifiedRequestHandler() override;
};

// The best of all players. Those whom the game doesn't know yet are asked for, and so is the player's own place.
class TopRatingsHandler : public RatingsHandler {
public:
    using RatingsHandler::RatingsHandler;

    Task<> OnRequestRatingsComplete(RawRatings data) override;
    void OnRequestUsersComplete(const RawRatedUsers& data);
    void OnRequestUsersError(const std::exception& fault);
    void OnRequestPlayerRantingComplete(const RawRatings& data);
    void OnRequestPlayerRantingError(const std::exception& fault);

protected:
    void SpecifiedRequestHandler() override;
    void InitPlayerRating() override;
    virtual void SortRatings() {}  // else they stay in the server's order

private:
    std::vector<int> GetUserIdsForRequest() const;
};

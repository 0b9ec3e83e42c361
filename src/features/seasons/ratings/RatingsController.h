#pragma once
#include "features/seasons/ratings/RatingsHandler.h"
#include "ui/lists/CategoryModel.h"
#include "ui/windows/WindowBaseModel.h"

class GameResource;
class IUserData;
class RatingsController;
class UserCacheService;

// The rating by one resource, with its two lists.
class RatingCategoryModel : public CategoryModelBase {
public:
    static constexpr auto RESOURCE_RATING_NAMESPACE = "resource_";

    RatingCategoryModel(RatingsController* controller, GameResource* resource, TimerController* timerController,
                        UserCacheService* userCache);
    ~RatingCategoryModel() override;

    PlayerModel* player() const;
    RatingsHandler* GetHandler(bool isFriendsOnly) const;
    std::string GetButtonName() override { return GetRatingResourceName(); }
    std::string GetRatingResourceName() const;

    UserRatings CreateRatingModels(const RawRatings& data) const;
    UserRatings RemoveRatingsWithoutUser(const UserRatings& rows) const;
    void SetNewUsers(const RawRatedUsers& data, const RatingsHandler& list) const;

    const Weak<RatingsController> controller;
    const std::string ratingName;  // on the server
    bool CanUpdateRank = true;     // off: the places stay as the server has counted them

private:
    const Ref<GameResource> resource;
    const Ref<UserCacheService> userCache;
    const Ref<TopRatingsHandler> topRatingsHandler;
    const Ref<FriendRatingsHandler> friendRatingsHandler;
};

class RatingWindowModel : public WindowBaseModel {
public:
    explicit RatingWindowModel(std::vector<Ref<RatingCategoryModel>> categories);
    const std::vector<Ref<RatingCategoryModel>> categories;
};

// Where the lists of the ratings meet the server. Each request ends in the list that has asked, with the reply or the
// failure.
class RatingsController : public Object {
public:
    explicit RatingsController(IUserData* userData);

    bool isGameRunning() const { return userData; }  // a reply may come after a reload
    PlayerModel* player() const;
    const std::vector<Ref<RatingCategoryModel>>& GetRatingCategories();
    Ref<RatingCategoryModel> CreateCategory(GameResource* resource);
    RatingWindowModel* GetRatingWindowModel();
    void ShowRatingWindow();

    Task<> RequestFriendRatings(Ref<RatingsHandler> handler);
    Task<> RequestTopRatings(Ref<TopRatingsHandler> handler);
    Task<> RequestPlayerRating(Ref<TopRatingsHandler> handler);
    Task<> RequestUsers(std::vector<int> ids, Ref<TopRatingsHandler> handler);

private:
    std::vector<Ref<RatingCategoryModel>> CreateCategories();
    std::vector<int> GetFriendRatingRequestIds() const;

    const Weak<IUserData> userData;
    std::optional<std::vector<Ref<RatingCategoryModel>>> categories;
    Ref<RatingWindowModel> ratingWindowModel;
};

#pragma once
#include <cstdint>
#include <optional>
#include "engine/records/Record.h"
#include "features/social/PlayerModel.h"

struct RawUserRatingData {
    std::optional<int> id, rank;
    std::optional<int64_t> score;
};

struct RawLocalRatingResponseData : RawUserRatingData {
    std::optional<RawUserData> user;
};

namespace RatingItemType {
inline constexpr const char* RATING_ITEM = "rating-item";
inline constexpr const char* PLAYER_RATING_ITEM = "player-rating-item";
inline constexpr const char* LOCAL_RATING_ITEM = "local-rating-item";
}  // namespace RatingItemType

// A row of any rating: who stands at which place, with how much. Without a user it is a place that nobody has taken.
class UserRatingModel : public Object, public TemplatedItem, public IUser {
public:
    UserRatingModel(const RawUserRatingData& data, std::string categoryIconUrl);

    bool hasUserModel() const { return user; }
    bool isMe() const { return As<PlayerModel>(user.get()); }
    std::string name() const override { return user->name(); }
    int level() const override { return user->level(); }
    void SetLevel(int value) override { user->SetLevel(value); }
    std::string pictureUrl() const override { return user->pictureUrl(); }
    void SetPictureUrl(const std::string& value) override { user->SetPictureUrl(value); }
    int avatarIconId() const override { return user->avatarIconId(); }

    void UpdateScore(int64_t value);
    void UpdateRank(int value) { topRank = value; }
    // to 0: all that follow
    bool IsInRange(int from, int to) const { return topRank >= from && (to == 0 || topRank <= to); }

    std::string ItemTemplate(const std::string& itemType) override;

    Signal<> updateScoreSignal;

    const int id;
    int topRank;
    int64_t score;
    const std::string categoryIconUrl;
    Ref<UserModel> user;
};

using UserRatings = std::vector<Ref<UserRatingModel>>;

void SortByScore(UserRatings& rows);  // the highest first; of equal ones, the better placed

/*
 * Fetches a rating's group from the server and turns it into sorted player rows. Between replies
 * it moves the player's own row by the goal quest's progress, and it hands out the rows range by
 * range. RequestRating fills _users and raises hasRating; ClearRating undoes both, so the next
 * request goes to the server again.
 */
#include <algorithm>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/seasons/LocalRatings.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/seasons/ratings/LocalRatingModel.h"
#include "features/seasons/ratings/RatingQuestModels.h"
#include "features/social/UserCacheService.h"
#include "foundation/Logger.h"
#include "net/Api.h"
#include "ui/lists/BaseRenderableItem.h"

using RawGroup = std::vector<std::optional<RawLocalRatingResponseData>>;

Task<> LocalRatingModel::RequestRating() {
    if (hasRating) co_return;
    std::optional<RawGroup> group;
    try {
        const Api::Params params{{"local_rating_id", std::to_string(instanceId())}};
        group = (co_await Api::Post<std::optional<RawGroup>>("ratings/local-rating", params)).data;
        if (!group) throw std::runtime_error("Server responded with no data");
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[local ratings] Request ratings error. ") + fault.what());
    }
    // The wait may outlast the user data, and CreateUsersRatingModels needs its cache.
    if (!userData) co_return;
    // Raised before the rows are built: building may fire updateStateSignal, and a window redrawn
    // by it calls RequestRating again, which must return at once. A failed request also raises it
    // and leaves an empty list.
    hasRating = true;
    isCompleted() ? ratingTimerBehavior->Stop() : ratingTimerBehavior->Restart();
    CreateUsersRatingModels(group.value_or(RawGroup()));
}

void LocalRatingModel::CreateUsersRatingModels(const RawGroup& records) {
    UserCacheService* cache = userData->userCache();
    _users.clear();
    for (auto& record : records) {
        if (!record || !record->user) continue;
        auto& row = _users.emplace_back(New<UserRatingModel>(*record, ui().ratingIconUrl()));
        row->user = cache->GetUser(row->id);
        if (!row->user) row->user = cache->CreateUser(*record->user, true);
        if (row->isMe()) userRank = row->topRank;
    }
    SortByScore(_users);
    UpdateUserRating();  // he may have scored while the list was on its way
}

// The player's own score moves without asking the server.
void LocalRatingModel::UpdateUserRating() {
    auto found = std::ranges::find_if(_users, [](auto& row) { return row->isMe(); });
    if (found == _users.end() || !_goalQuest || !_goalQuest->isActive()) return;
    // A reference of its own, because sorting moves the rows and found would then point at another
    // one.
    const Ref<UserRatingModel> me = *found;
    const int score = _goalQuest->GetConditionProgress();
    if (me->score == score) return;
    me->UpdateScore(score);
    SortByScore(_users);
    bool moved = false;
    for (int rank = 0; auto& row : _users) {
        // Compares the old place before UpdateRank writes the new one. If the player goes from
        // third to second, the row he passes becomes third and moved is true; a better score in
        // the same place sends no signal.
        moved |= row->topRank != ++rank;
        row->UpdateRank(rank);
    }
    userRank = me->topRank;
    if (moved) updateStateSignal.Invoke();
}

void LocalRatingModel::ClearRating() {
    hasRating = false;
    _users.clear();
}

void LocalRatingModel::OnTrigger() {
    // Cleared before the signal, so that a window redrawn by it asks for a new list.
    ClearRating();
    updateStateSignal.Invoke();
}

std::vector<Ref<CostModel>> LocalRatingModel::CreateCostModels(const std::vector<CostData>& costs) const {
    return userData->resourcesHandler()->CreateCostModels(costs, "");
}

// A range of places

LocalRatingRankModel::LocalRatingRankModel(LocalRatingModel* model, const LocalRatingRewardConfig& rewardConfig)
    : model(model), rewardConfig(rewardConfig) {}

std::string LocalRatingRankModel::title() const { return Translate(rewardConfig.name); }
std::string LocalRatingRankModel::rewardBackgroundUrl() const { return model->ui().rewardBlockUrl(); }
std::vector<Ref<CostModel>> LocalRatingRankModel::GetRewards() const {
    return model->CreateCostModels(rewardConfig.costs);
}

UserRatings LocalRatingRankModel::GetRatingModels() const {
    UserRatings rows = model->users();
    std::erase_if(rows, [this](auto& row) { return !row->IsInRange(rewardConfig.from, rewardConfig.to); });
    // An upper end of 0 leaves the range open, down to the last place of the group.
    const int last = rewardConfig.to ? rewardConfig.to : model->staticData->groupLimit;
    // Players are taken to fill a range from its top. For places 4 to 10 with players at 4 and 5,
    // the loop starts at 6 and adds five empty rows.
    for (int rank = rewardConfig.from + static_cast<int>(rows.size()); rank <= last; ++rank) {
        if (std::ranges::any_of(rows, [=](auto& row) { return row->topRank == rank; })) continue;
        rows.push_back(
            New<UserRatingModel>(RawUserRatingData{.id = {}, .rank = rank, .score = 0}, model->ui().ratingIconUrl()));
    }
    return rows;
}

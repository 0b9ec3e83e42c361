// Ratings by a resource, and local ratings: contests in a group, which the player enters by a chain of quests.
// A local rating with a "time" lasts that long from the player's start, and comes again after its "pause".
#include "server/rules/Ratings.h"
#include <algorithm>
#include <cmath>
#include <sstream>
#include "server/Game.h"
#include "server/rules/Neighbours.h"
#include "server/rules/Qualification.h"

namespace {
// Both in seconds.
constexpr double leeway = 2, day = 86400;  // the player's clock may be a little ahead

// The rank stays 0 until Ranked has sorted the whole list.
struct Standing {
    int id = 0, rank = 0, score = 0;
};
using Standings = std::vector<Standing>;

int PlayerId(const Game& game) { return Int(game.state.At("user"), "id"); }

// How hard a user tries in a rating, from 0 to 1: always the same.
double Zeal(const Value& user, int rating) {
    // The generator's numbers are fixed by the C++ standard, so the same user and rating give the
    // same zeal on every run. A change to the seed or the formula would shift the rivals' scores
    // at once, as they are worked out anew each time.
    std::mt19937 dice(static_cast<unsigned>(Int(user, "id")) * 31 + static_cast<unsigned>(rating));
    return static_cast<double>(dice() % 1000) / 999;
}

// Who has had a score first stays ahead: that is never the player.
Standings Ranked(const Game& game, int playerScore, const std::function<double(const Value& user)>& scoreOf,
                 int most = 1000) {
    // A negative score leaves a user out. The player counts towards the limit: a group of 50 has
    // at most 49 rivals. Scores are cut at 2e9 so that they fit an int.
    Standings all;
    for (auto& user : SampleUsers(game))
        if (const double score = scoreOf(user); score >= 0 && std::ssize(all) + 1 < most)
            all.push_back({Int(user, "id"), 0, static_cast<int>(std::min(score, 2e9))});
    all.push_back({PlayerId(game), 0, playerScore});
    // The sort is stable and the player was added last, so he comes after rivals with the same
    // score. Scores 50, 30 and the player's 30 give ranks 1, 2 and 3: ties don't share a rank.
    std::ranges::stable_sort(all, std::greater(), &Standing::score);
    for (int rank = 0; Standing & one : all) one.rank = ++rank;
    return all;
}

// In a contest the keenest rival ends with its "rival_score". They have all begun a little before the player.
double RivalScore(const Value& contest, const Value& user, double done) {
    const int from = Int(contest, "level", Int(contest, "min_level"));
    if (Int(user, "level") < from) return -1;  // it hasn't begun for him
    // Both factors run from 0.1 to 1. With a rival_score of 1000, a zeal of 0.5 and half the time
    // gone this gives 1000 * 0.55 * 0.55, or 302 once Ranked has cut it to a whole number.
    return Int(contest, "rival_score") * (0.1 + 0.9 * Zeal(user, Int(contest, "id"))) *
           (0.1 + 0.9 * std::clamp(done, 0.0, 1.0));
}

// The result of find is used unchecked, which relies on Ranked adding the player to every list.
int PlayerRank(const Game& game, const Standings& all) {
    return std::ranges::find(all, PlayerId(game), &Standing::id)->rank;
}

Value Told(const Standing& standing) {
    Value record;
    record["id"] = standing.id;
    record["rank"] = standing.rank;
    record["score"] = standing.score;
    return record;
}

// By a resource

Standings SeasonStandings(const Game& game, const Value& season) {
    const Value& record = game.state.At("seasons").At(std::to_string(Int(season, "id")));
    // A season with an end_time has its length from the calendar, one without has it from "time".
    const double length =
        Int(season, "end_time") ? Int(season, "end_time") - Int(season, "start_time") : Int(season, "time");
    // With 25000 of 100000 seconds left, done is 0.75. The lower bound of 1 keeps a season without
    // a length from dividing by zero.
    const double done = 1 - game.Left(record, "time_left") / std::max(1.0, length);
    // Once final_points is recorded it replaces the amount in hand, so later gains and spending
    // don't move the result.
    const int points = Int(record, "final_points", game.Amount(Int(season, "point_resource_id")));
    return Ranked(game, points, [&](const Value& user) { return RivalScore(season, user, done); });
}

Standings ResourceStandings(const Game& game, const Value& wealth) {
    const int resource = Int(wealth, "id");
    const bool areStars = resource == game.Config("main_resources", "experience", 3);
    // Rivals grow richer from the moment stored in rivals_since; as long as that is missing, no
    // days have passed.
    const double days = std::max(0.0, game.now - Real(game.state.At("own").At("rivals_since"), game.now)) / day;
    return Ranked(game, game.Amount(resource), [&](const Value& user) {
        const double zeal = Zeal(user, resource);
        const int level = Int(user, "level");
        const Value *reached = game.TryFind("levels", level), *next = game.TryFind("levels", level + 1);
        // Experience starts from the threshold of the rival's level, other resources from a curve.
        // With at_level_ten 1000 and power 2, level 5 gives 1000 * 0.25 = 250.
        const double byLevel = areStars && reached
                                   ? Int(*reached, "experience")
                                   : Int(wealth, "at_level_ten") * std::pow(level / 10.0, Int(wealth, "power", 1));
        // From that 250, a spread of 0.4 and a zeal of 0.5 make 300; a per_day of 20 over 3 days
        // adds 30.
        const double score = byLevel * (1 + Real(wealth.At("spread")) * zeal) + Int(wealth, "per_day") * zeal * days;
        // A rival's experience stays one below the next level's threshold, or his score would
        // contradict the level he is shown with. On the last level there is no next one, and so no
        // limit.
        return areStars && next ? std::min(score, Int(*next, "experience") - 1.0) : score;
    });
}

const Value* RatedIn(const Game& game, std::string_view table, const char* resourceKey, const std::string& name) {
    for (auto& record : game.Table(table))
        if (name == "resource_" + std::to_string(Int(record, resourceKey))) return &record;
    return nullptr;
}

Value Chosen(const Game& game, const std::string& name,
             const std::function<bool(const Standing&, bool isSeason)>& isWanted) {
    const Value* season = RatedIn(game, "seasons", "point_resource_id", name);
    const Value* wealth = RatedIn(game, "rival_wealth", "id", name);
    Value records;
    // An unknown name gives an empty Value, while a known rating with no wanted users gives an
    // empty map.
    if (!season && !wealth) return records;
    records.MakeMap();
    // A season comes before plain wealth when both use the resource.
    for (auto& one : season ? SeasonStandings(game, *season) : ResourceStandings(game, *wealth))
        if (isWanted(one, season)) records[std::to_string(one.id)] = Told(one);
    return records;
}

// Local ratings

struct LocalRating {
    LocalRating(const Game& game, int id) : id(id), data(game.Find("local_rating", id)), game(game) {}

    // Looked up anew on each call, so one LocalRating stays right while Begin, EndIfOver or Remove
    // change the record under it.
    const Value& record() const { return game.state.At("local_ratings").At(std::to_string(id)); }
    double left() const { return game.Left(record(), "time_left"); }
    // Only the presence of the key counts, not the level stored in it.
    bool hasQualified() const { return record().Find("group_level"); }
    bool isRewardDue() const { return left() == 0 && hasQualified() && !Int(record(), "rewarded"); }
    int lastUnlockQuest() const { return Int(data, "unlock_complete_quest_id"); }
    int goalQuest() const { return Int(data, "goal_quest_id"); }

    const int id;
    const Value& data;
    const Game& game;
};

Standings GroupStandings(const LocalRating& rating) {
    const double done = 1 - rating.left() / std::max(1, Int(rating.record(), "length"));
    // While the contest runs the points come from the goal quest; after EndIfOver the stored ones
    // count.
    const int points = Int(rating.record(), "final_points", GoalPoints(rating.game, rating.goalQuest()));
    return Ranked(
        rating.game, points, [&](const Value& user) { return RivalScore(rating.data, user, done); },
        Int(rating.data, "group_limit"));
}

bool CanBegin(const LocalRating& rating) {
    const Game& game = rating.game;
    if (game.level() < Int(rating.data, "level")) return false;
    // The leeway leaves Begin at least 2 whole seconds to run.
    if (game.now < Int(rating.data, "start_time") || game.now + leeway >= Int(rating.data, "end_time")) return false;
    if (rating.record().isNone()) return true;
    const bool hasRested = game.now >= Real(rating.record().At("ended")) + Int(rating.data, "pause");
    // Without a "time" a rating is entered only once. A repeat waits for the reward to be
    // collected and for the pause: ended at 1000 with a pause of 500, it opens again at 1500.
    return Int(rating.data, "time") && rating.left() == 0 && !rating.isRewardDue() && hasRested;
}

void Begin(Game& game, const LocalRating& rating) {
    const int rest = static_cast<int>(Int(rating.data, "end_time") - game.now);
    // The closing date cuts a late start short: a "time" of 3600 with 1000 seconds to go gives
    // 1000. The result is stored because GroupStandings needs the real length for the share of
    // time gone.
    const int length = std::min(rest, Int(rating.data, "time", rest));
    // Built from nothing, so the rank, final points and qualification of an earlier round aren't
    // carried into it.
    Value record;
    record["id"] = rating.id;
    record["rewarded"] = 0;
    record["length"] = length;
    game.Start(record, "time_left", length);
    game.Add("local_ratings", std::move(record));
}

void EndIfOver(Game& game, const LocalRating& rating) {
    // Exactly 0 is read as a rating that isn't running, so one already ended isn't ended twice.
    if (rating.left() == 0 || rating.left() > leeway) return;
    Value& record = game.Change("local_ratings", rating.id);
    const double end = Real(record.At("time_end"));
    Erase(record, "time_end");
    // The planned end, not the moment it was noticed, so the pause doesn't grow while the player
    // is away.
    record["ended"] = end;
    // Must be stored before the ranking, which reads it, and before ForgetContestQuests gets the
    // goal quest that the points come from.
    record["final_points"] = GoalPoints(game, rating.goalQuest());
    const int rank = PlayerRank(game, GroupStandings(rating));
    // GetReward pays by this stored rank and doesn't work it out again.
    if (rating.hasQualified()) record["rank"] = rank;
    ForgetContestQuests(game, rating.lastUnlockQuest(), rating.goalQuest());
}

void Start(Game& game, const Value& params) {
    const LocalRating rating(game, Int(params, "id"));
    if (CanBegin(rating)) return Begin(game, rating);
    // Starting a rating that is already running is no error; it only touches the record.
    game.Need(rating.left() > 0, "local_rating", "that rating isn't open");
    game.Change("local_ratings", rating.id);
}

void Trigger(Game& game, const Value& params) {
    game.Change("local_ratings", Int(params, "id"));
    EndIfOver(game, LocalRating(game, Int(params, "id")));
}

void GetReward(Game& game, const Value& params) {
    const LocalRating rating(game, Int(params, "id"));
    Value& record = game.Change("local_ratings", rating.id);
    game.Need(rating.isRewardDue(), "local_rating", "no reward is due");
    // Marked before the payment, so that a second request finds nothing due.
    record["rewarded"] = 1;
    game.Apply("local_rating_reward", RewardsOfRank(List(rating.data, "reward_config"), Int(record, "rank")));
}
}  // namespace

Value RatingsOf(const Game& game, const std::string& name, const std::string& ids) {
    // A set, so an id asked for twice counts once.
    std::set<int> asked;
    std::istringstream list(ids);
    for (std::string id; std::getline(list, id, ',');) asked.insert(Int(Value(id)));
    return Chosen(game, name, [&](const Standing& one, bool) { return asked.contains(one.id); });
}

// A season has rewards for every place, so it shows them all.
Value TopRatings(const Game& game, const std::string& name) {
    return Chosen(game, name, [&](const Standing& one, bool isSeason) {
        return isSeason || one.rank <= game.Config("rating", "limit");
    });
}

int SeasonRank(const Game& game, int season) {
    return PlayerRank(game, SeasonStandings(game, game.Find("seasons", season)));
}

// The first range that fits wins, and a "to" of 0 or less has no end: from 4 to 0 covers rank 4
// and all below it. The list is returned by reference, hence the static empty one.
const Value::List& RewardsOfRank(const Value::List& ranges, int rank) {
    static const Value::List nothing;
    for (auto& range : ranges)
        if (rank >= Int(range, "from") && (Int(range, "to") <= 0 || rank <= Int(range, "to")))
            return List(range, "costs");
    return nothing;
}

Value LocalRatingGroup(const Game& game, int id) {
    // Looked up with TryFind first, because the constructor uses Find.
    if (!game.TryFind("local_rating", id) || !LocalRating(game, id).hasQualified()) return {};
    Value::List group;
    for (auto& one : GroupStandings(LocalRating(game, id)))
        group.emplace_back(Told(one))["user"] = UserRecord(game, one.id);
    return group;
}

void ResumeLocalRatings(Game& game) {
    // Set once and then left alone, since moving it would take away what the rivals have gained by
    // the day.
    if (!game.state.At("own").Find("rivals_since")) game.state["own"]["rivals_since"] = game.now;
    for (auto& data : game.Table("local_rating")) {
        const LocalRating rating(game, Int(data, "id"));
        // The order matters: an old round has to end before CanBegin can allow a new one, and only
        // then is it known whether the record can go. A closed rating keeps its record while a
        // reward is due.
        EndIfOver(game, rating);
        if (CanBegin(rating)) Begin(game, rating);
        const bool isPast = !rating.record().isNone() && game.now >= Int(data, "end_time");
        if (isPast && !rating.isRewardDue()) game.Remove("local_ratings", rating.id);
    }
}

void SettleLocalRatings(Game& game) {
    for (auto& data : game.Table("local_rating")) {
        const LocalRating rating(game, Int(data, "id"));
        // Qualify is asked last, only for a running rating in which the player hasn't qualified
        // yet.
        if (rating.left() == 0 || rating.hasQualified() || !Qualify(game, rating.lastUnlockQuest(), rating.goalQuest()))
            continue;
        game.Change("local_ratings", rating.id)["group_level"] = game.level();
    }
}

static const CommandTable commands{
    {"local-rating/get-reward", GetReward},
    {"local-rating/start", Start},
    {"local-rating/trigger", Trigger},
};

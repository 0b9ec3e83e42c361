#pragma once
#include <string>
#include "engine/records/Value.h"

class Game;

// The player's rivals in every rating are the sample users. Their scores aren't kept: they follow from the time that
// has passed.

// By user, the best first. A rating that doesn't exist gives none.
Value RatingsOf(const Game& game, const std::string& name, const std::string& ids);  // "resource_3", "1,2,3"
Value TopRatings(const Game& game, const std::string& name);
Value LocalRatingGroup(const Game& game, int id);  // a list, with each user's record

int SeasonRank(const Game& game, int season);
const Value::List& RewardsOfRank(const Value::List& ranges, int rank);

void ResumeLocalRatings(Game& game);  // at a login: ends those whose time is over, and begins those that are open
void SettleLocalRatings(Game& game);  // follows their qualifications

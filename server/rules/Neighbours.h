#pragma once
#include <string>
#include "engine/records/Value.h"

class Game;

// The other players of the sample world: the table "neighbours" of the library. What they are to the player stands in
// the state, in the blocks "followers" and "following".

const Value::List& SampleUsers(const Game& game);  // "id", "name", "level", "wishlist", and how they behave
Value UserRecord(const Game& game, int id);        // as the game is told of a user, the player too; none for a stranger
bool IsFriend(const Game& game, int id);           // they follow each other, and the player hasn't blocked them
bool IsBlocked(const Game& game, int id);
int WithVipBonus(const Game& game, int amount, std::string_view bonus);  // a limit, raised by each VIP level reached

Value UserRecords(const Game& game, const std::string& ids, const std::string& fields);  // "1,2,3" and "id,name"
Value SuggestedUsers(const Game& game);                                                  // by id

void LetNeighboursAct(Game& game);  // while the game is open: requests and partings whose time has come are pushed

// What stands on a neighbour's location, as the blocks of a player's state.
Value NeighbourSettlement(Game& game, int neighbour, int location);
void EndVisit(Game& game);

void BringGifts(Game& game);                         // at a login: the friends' gifts of the day
Value LeftObjects(const Game& game, int neighbour);  // what the player has given him, as his block "inbox_objects"

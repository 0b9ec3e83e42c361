#pragma once
#include <string>
#include <utility>
#include <vector>
#include "engine/core/Dictionary.h"
#include "engine/records/Value.h"

// The sample world as its files tell it:
//   library.json and library/*.json   the game data; parts of one table may stand in several files
//   player.json                       a new player's state, as the login to the game sends it; player/*.json add to it
//   news/LANGUAGE.json                what the makers of the game tell, newest first
//   pages/*.html                      what the game opens in a browser
//   texts/LANGUAGE.json               alias to text; LANGUAGE.interface.json and the like add to it
// Some things are written short there and stand in full here (server/paint/Prepare.h names the others):
//   "decoded_map", "decoded_areas_map": {"fill": 1, "boxes": [{"x": 4, "y": 4, "w": 44, "h": 88, "value": 0}]}
//   "hit_polygon" of an object's state: 40 is the outline of its footprint, raised to 40 above the top corner
//   "upgrade_attributes" of an upgrade: only what differs from the object's and the earlier upgrades'
//   "recurs_every" of an event: so many seconds a round; it becomes the "end_time" of the round that runs
struct World {
    Value library;
    Value player;
    Dictionary<std::string, Value> texts, news;
    Dictionary<std::string, std::string> pages;
};

World LoadWorld(const std::string& folder);  // throws DataError, which names the file
// The same as of that moment, with changes laid over it: {"library": {...}, "player": {...}, "texts": {"en": {...}}}.
// Maps are joined, and so are lists of records, by their ids; null takes a member away; all else is replaced.
World LoadWorld(const std::string& folder, int64_t now, const Value& changes);
// As a newcomer meets it, who isn't shown everything at once: the world's opening.json is laid over it first.
World LoadGentleWorld(const std::string& folder, int64_t now, const Value& changes);
// Events whose round is over, or not reckoned yet, get the one that runs; in its last hour already the next.
// False: there were none.
bool ScheduleRounds(World& world, int64_t now);
// each file of the library as it stands
std::vector<std::pair<std::string, Value>> LoadLibraryParts(const std::string& folder);

#pragma once
#include <functional>
#include <string>
#include "engine/records/Value.h"

class Game;

// A kind of map object that has a state of its own, in the member of its name. Its row stands beside its commands.
struct ObjectKind {
    const char* type;
    void (*begin)(Game& game, const Value& attributes, Value& object) = nullptr;  // fills the state of a new one
    void (*end)(Game& game, int object) = nullptr;                                // a time in its state has run out
    void (*use)(Game& game, int object, const Value& params) = nullptr;
    bool (*isBusy)(const Value& state) = nullptr;  // so that it can't be taken away
};
struct ObjectKinds {
    ObjectKinds(std::initializer_list<ObjectKind> kinds);
};
const ObjectKind* FindKind(const std::string& type);  // none: such objects only stand there

// What the features of the server ask of each other.

const Value& AttributesOf(const Game& game, const Value& object);  // with all the upgrades that it has had
Value NewObject(Game& game, int definition, const Value& place);   // with what its type starts with
void CheckFree(const Game& game, const Value& object);             // its ground is free and open to it
bool KeepInStorage(Game& game, const Value& object);               // false: it can't be stored
Value OnFreeGround(const Game& game, const Value& object);         // as near as it can stand
bool StandsFree(const Game& game, const Value& object);            // the same as an answer
bool IsBusy(const Game& game, const Value& object);
bool NeedsBuilding(const Game& game, const Value& object);  // a stage of its building is still to come

void EndObjectTime(Game& game, int object);            // a cycle, a plan or a crop is done
void SkipObjectTime(Game& game, const Value& params);  // the command of most kinds
void NeedPlan(const Game& game, const Value& plan);    // its level and research, and that its time has come
void DrawRandomRewards(Game& game, const Value::List& setIds, const std::string& reason);
int FreeSlots(const Value& attributes);  // of a queue
void EndUpgrade(Game& game, int object);
void EndBuildup(Game& game, int area);
void NeedResearch(const Game& game, const Value& record);  // that a ware, a plan or an outfit asks for
void BringStocks(Game& game);
Value& AddCharacter(Game& game, int who);
void EndCharacterTime(Game& game, int character);  // a recruit's
void EndFakeWork(Game& game, int object);          // that a quest has asked for
int MoveInWorker(Game& game, int who);             // who belongs to a new workshop
bool IsPet(const Game& game, const Value& character);
bool IsFreePet(const Game& game, const Value& character);  // fed, at no work, and not at the player's heels
int PetLevel(const Game& game, int who);                   // of the player's pet of this kind; 0 without one
void MoveInPet(Game& game, int house);                     // if that new object is a pet's house
void MoveOutPet(Game& game, const Value& house);
void EndPetTime(Game& game, int pet);  // it is hungry again, or knows what it wants to eat
// after every command
void CountPetFinds(Game& game, const std::string& command, const Value& costs, const Value& params);
void HelpWithPet(Game& game, const Value& definition);        // what the one that follows adds at a neighbour's object
bool Wears(const Game& game, const Value& attributes);        // what a condition with these attributes asks for
int OutfitsOwned(const Game& game, const Value& attributes);  // of those that it asks for
// open conditions of a type
void CountIf(Game& game, const std::string& type, const std::function<bool(const Value& attributes)>& fits);
void RenewResource(Game& game, int resource);                 // one more of it
double RenewalTime(const Game& game, const Value& resource);  // for one more of it
void EndSlotTimes(Game& game, int board);                     // all slots whose time is over
void OpenOrderSlots(Game& game, int board);
Value CostEntry(int resource, int delta);
// goods that the player can make, up to so many of each
Value::List NewOrderCosts(Game& game, int most, double* value = nullptr, int* units = nullptr);
Value::List NewPaidOrder(Game& game, int most, int coins, Value::List& rewards, int* units = nullptr);  // its costs

bool EpisodeRuns(const Game& game, int episode);
bool EventRuns(const Game& game, int event);                     // and the player has joined it
bool IsTimeForQuest(const Game& game, const Value& quest);       // its event or episode runs, if it has one
void SettleEpisodes(Game& game);                                 // ends those whose time is over
void SettleEvents(Game& game);                                   // the same, and counts the milestones
void EndEventTime(Game& game, const std::string& type, int id);  // of a spawner or a track
void PlaceObject(Game& game, const Value& place, int location);  // of an episode or event: it stays where it is put
// of an episode or event; closed, it sends the player home
void SetLocationOpen(Game& game, const Value& definition, bool open);
void Furnish(Game& game, const Value& area);              // opens it with what stands there
void Refurnish(Game& game, const Value& area);            // with what the world has put there since
void ClearLocation(Game& game, const Value& definition);  // of an episode or event
void TakeQuestRewards(Game& game, int quest);
// "episode_id" or "event_id": it is over, and what its done quests give is the caller's to hand out
Value::List CloseQuestsOf(Game& game, std::string_view host, int id);

void GrantPerk(Game& game, const Value& perk);  // a resource that switches a modifier on
void EndModifier(Game& game, int id);
// of all that the player holds
double ModifierValue(const Game& game, std::string_view type, std::string_view attribute);
int EnergyBonus(const Game& game);
void FitEnergy(Game& game);  // gives its limit the bonus of now

void TakeDailyBonus(Game& game, int day);
void ResumePlaytime(Game& game);  // at a login
void CountPlaytime(Game& game);   // begins a cycle, once the player has the level for it

void SendWorkers(Game& game, const Value& params, int count, std::string_view work, int id);
void FreeWorkers(Game& game, std::string_view work, int id);

const Value::List& PriceOf(const Game& game, const Value& ware);  // refuses what can't be had any more, or not yet
void MeetCondition(Game& game, int condition);                    // of an open quest
void OpenOffers(Game& game);                                      // a day's offers, when the last ones are over
void PushOffers(Game& game);                                      // the same during play, after a pause
void OfferWhatIsNew(Game& game, int levelBefore);                 // by the levels reached since
void HoldBackWhatComesLater(Game& game);                          // a new player's records that name a level
void BringWhatIsDue(Game& game);
bool HasBegun(const Game& game, int quest);  // or is over already
void OpenWaysOfQuests(Game& game);
void EndOfferTime(Game& game, const std::string& type, int id);
// at a login: what has run out meanwhile, and a new season after the last
void ResumeSeasons(Game& game);
void SettleSeasons(Game& game);                          // begins them, and follows their tasks and points
void NeedSeason(const Game& game, const Value& record);  // the one that it belongs to runs, and is far enough
void SellSeasonPass(Game& game, const Value& product);
void RaiseVipLevel(Game& game);  // as far as the points reach

void BeginQuest(Game& game, const Value& definition);
void ContinueChain(Game& game, int quest);  // its reward was taken
void BeginQuestsOfObjects(Game& game);      // of unlockers, and those that letters come with
void BringLetters(Game& game);
void BeginSeenQuest(Game& game, int id);      // one that isn't announced
void DropQuest(Game& game, int id);           // if the player has it
void CountQuestOfSet(Game& game, int quest);  // its reward was taken
void RunWaveSets(Game& game);                 // they begin, open waves, count points and end
bool SellsWaveSetPass(const Game& game, int resource);
void RunChainOffers(Game& game);  // they begin, open quests and end
void EndChainOfferTime(Game& game, int offer);
bool SellsChainOffer(const Game& game, int resource);
void NeedChainOfferPaid(const Game& game, int quest);  // if the quest belongs to one
void EndDailyTask(Game& game);                         // begins the next day, if its time has come
void OpenQuests(Game& game);                           // those whose time has come
void FollowConditions(Game& game);                     // open quests ask for what the world has today
std::vector<int> DoneQuests(const Game& game);
void SwitchActionPlans(Game& game);  // on while an open quest asks for them, else off
void CountPlanStart(Game& game, int object, int plan, const Value& params);
void CountVisit(Game& game, int neighbour);
void CountWhatIsThere(Game& game);  // conditions that look at the state
// those that count what a command has gained and spent
void CountCosts(Game& game, const Value& costs, const Value& params);

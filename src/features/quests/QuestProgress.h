#pragma once
#include <vector>

class IQuestsHandler;

// How far a story of these quests has come. Those that the player hasn't got yet are still to do.
int PercentOfQuestsDone(const IQuestsHandler& quests, const std::vector<int>& questIds);

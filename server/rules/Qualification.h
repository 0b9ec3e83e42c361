#pragma once

class Game;

// The quests of a track of milestones, or of a local rating: a chain that opens it, then a goal that counts its points.

// begins the quest whose turn it is. True: that is the goal
bool Qualify(Game& game, int lastUnlockQuest, int goalQuest);
int GoalPoints(const Game& game, int goalQuest);
void ForgetContestQuests(Game& game, int lastUnlockQuest, int goalQuest);
void ForgetQuest(Game& game, int id);  // as if the player had never had it

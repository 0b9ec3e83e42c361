/*
 * Defines the steps for dialogs, quests, achievements and slides, and for renewing their names and
 * descriptions, with empty bodies. Calling them reads no raw data and changes nothing.
 */
#include "data/Library.h"
#include "data/RawLibrary.h"

void Library::InitDialogs(RawLibrary&) {}
void Library::InitDialogActors(RawLibrary&) {}
void Library::InitQuestConditions(RawLibrary&) {}
void Library::InitQuests(RawLibrary&) {}
void Library::InitQuestChildMap(RawLibrary&) {}
void Library::InitAchievements(RawLibrary&) {}
void Library::InitSlides(RawLibrary&) {}
void Library::UpdateQuestNames() {}
void Library::UpdateQuestConditionDescriptions() {}
void Library::UpdateAchievementNames() {}

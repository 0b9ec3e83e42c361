/*
 * Defines the steps for offers, bonuses, window configs and quest stories with empty bodies. They
 * ignore the raw library passed to them, so calling them in any order changes nothing.
 */
#include "data/Library.h"
#include "data/RawLibrary.h"

void Library::InitWindowConfigs(RawLibrary&) {}
void Library::InitDailyBonuses(RawLibrary&) {}
void Library::InitAvatarIcons(RawLibrary&) {}
void Library::InitPurchaseChains(RawLibrary&) {}
void Library::InitForbiddenWords(RawLibrary&) {}
void Library::InitPiggyBank(RawLibrary&) {}
void Library::InitPlaytimeRewards(RawLibrary&) {}
void Library::InitQuestWaveSet(RawLibrary&) {}
void Library::InitQuestChainOffers(RawLibrary&) {}
void Library::InitQuestStoryAuthors(RawLibrary&) {}
void Library::InitQuestStoryRecords(RawLibrary&) {}

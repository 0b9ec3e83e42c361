/*
 * Loads the data behind offers, rewards, quest stories, avatar icons, window configs and forbidden
 * words. The Init methods clear their container first, so a table that is missing and optional
 * leaves it empty rather than keeping old entries. Small lists such as purchase chains and quest
 * wave sets are kept as vectors and searched from the front, while the others with an id or type
 * are keyed by it. Daily bonuses also depend on the resource table.
 */
#include "data/AvatarIcons.h"
#include "data/WindowConfigs.h"
#include "data/economy/Resources.h"
#include "data/library/AddNew.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "data/offers/DailyBonuses.h"
#include "data/offers/PiggyBanks.h"
#include "data/offers/PlaytimeRewards.h"
#include "data/offers/PurchaseChains.h"
#include "data/quests/QuestChainOffers.h"
#include "data/quests/QuestStories.h"
#include "data/quests/QuestWaveSets.h"
#include "data/raw/AvatarIcons.h"
#include "data/raw/Files.h"
#include "data/raw/WindowConfigs.h"

void Library::InitWindowConfigs(RawLibrary& raw) {
    // This also drops configs added through AddWindowConfig, so those have to be added after this
    // call.
    windowConfigs.clear();
    MakeEach(Need(raw.ui_window_config, "ui_window_config"), "[library] create window config {0} error. {1}",
             [this](auto& window) { windowConfigs[window.type] = WindowConfigFactory::CreateWindowConfig(window); });
}

WindowConfigData* Library::GetWindowConfig(const std::string& type) const {
    auto* config = windowConfigs.Find(type);
    return config ? config->get() : nullptr;
}

// Replaces a config already held for the type, including one loaded from the raw data.
void Library::AddWindowConfig(const std::string& type, const Ref<WindowConfigData>& config) {
    windowConfigs[type] = config;
}

void Library::InitDailyBonuses(RawLibrary& raw) {
    dailyBonuses.clear();
    MakeEach(Need(raw.daily_bonuses, "daily_bonuses"), "[library] create daily bonus {0} error. {1}",
             [this](auto& day) {
                 dailyBonuses.push_back(New<DailyBonusDayData>(day));
                 // The resource is looked up once, here, so InitResources must have run. An
                 // unknown id leaves a null resource on a day that is still kept, and reloading
                 // the resources calls for loading the bonuses again.
                 dailyBonuses.back()->resource = GetResourceData(day.resource_id);
             });
}

void Library::InitAvatarIcons(RawLibrary& raw) {
    avatarIcons.clear();
    MakeEach(Need(raw.avatar_icons, "avatar_icons"), "[library] create avatar icon {0} error. {1}",
             [this](auto& icon) { AddNew(avatarIcons, icon.id, New<AvatarIconData>(icon), "avatar icon"); });
}

void Library::InitPurchaseChains(RawLibrary& raw) {
    _purchaseChains.clear();
    MakeEach(Need(raw.purchase_chain, "purchase_chain"), "[library] create purchase chain {0} error. {1}",
             [this](auto& chain) { _purchaseChains.push_back(New<PurchaseChainData>(chain)); });
}

// With equal ids the chain loaded first is returned, and an unknown id gives null without a log
// entry.
PurchaseChainData* Library::GetPurchaseChain(int id) const {
    for (auto& chain : _purchaseChains)
        if (chain->id == id) return chain;
    return nullptr;
}

void Library::InitForbiddenWords(RawLibrary& raw) {
    forbiddenWords.clear();
    if (!raw.forbidden_words) return;
    // Blank titles are skipped. The others are moved out of the raw records, so
    // raw.forbidden_words cannot be used to fill the list a second time.
    for (RawForbiddenWord& word : *raw.forbidden_words)
        if (!word.title.empty()) forbiddenWords.push_back(std::move(word.title));
}

void Library::InitPiggyBank(RawLibrary& raw) {
    piggyBanks.clear();
    if (!raw.piggy_bank) return;
    MakeEach(*raw.piggy_bank, "[library] create piggy bank {0} error. {1}",
             [this](auto& bank) { piggyBanks.push_back(New<PiggyBankData>(bank)); });
}

void Library::InitPlaytimeRewards(RawLibrary& raw) {
    playtimeRewards.clear();
    MakeEach(Need(raw.playtime_rewards, "playtime_rewards"), "[library] create playtime reward {0} error. {1}",
             [this](auto& reward) { playtimeRewards.push_back(New<PlaytimeRewardData>(reward)); });
}

void Library::InitQuestWaveSet(RawLibrary& raw) {
    _questWaveSets.clear();
    if (!raw.quest_wave_sets) return;
    MakeEach(*raw.quest_wave_sets, "[library] create quest wave set {0} error. {1}",
             [this](auto& set) { _questWaveSets.push_back(New<QuestWaveSetData>(set)); });
}

// The pointer refers to an object held by _questWaveSets, so it should be fetched again after
// InitQuestWaveSet.
QuestWaveSetData* Library::GetQuestWaveSetById(int id) const {
    for (auto& set : _questWaveSets)
        if (set->Id == id) return set;
    return nullptr;
}

void Library::InitQuestChainOffers(RawLibrary& raw) {
    _questChainOffers.clear();
    if (!raw.quest_chain_offers) return;
    MakeEach(*raw.quest_chain_offers, "[library] create quest chain offer {0} error. {1}",
             [this](auto& offer) { _questChainOffers.push_back(New<QuestChainOfferData>(offer)); });
}

QuestChainOfferData* Library::GetQuestChainOfferById(int id) const {
    for (auto& offer : _questChainOffers)
        if (offer->Id == id) return offer;
    return nullptr;
}

void Library::InitQuestStoryAuthors(RawLibrary& raw) {
    QuestStoryAuthors.clear();
    if (!raw.quest_story_authors) return;
    // Keyed by id, with a later author of the same id replacing the earlier; the story records
    // below follow the same rule.
    MakeEach(*raw.quest_story_authors, "[library] create quest story author {0} error. {1}",
             [this](auto& author) { QuestStoryAuthors[author.id] = New<QuestStoryAuthorData>(author); });
}

void Library::InitQuestStoryRecords(RawLibrary& raw) {
    QuestStoryRecords.clear();
    if (!raw.quest_story_records) return;
    MakeEach(*raw.quest_story_records, "[library] create quest story record {0} error. {1}",
             [this](auto& record) { QuestStoryRecords[record.id] = New<QuestStoryRecordData>(record); });
}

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
    windowConfigs.clear();
    for (const RawWindowConfigData& window : Need(raw.ui_window_config, "ui_window_config"))
        windowConfigs[window.type] = WindowConfigFactory::CreateWindowConfig(window);
}

WindowConfigData* Library::GetWindowConfig(const std::string& type) const {
    auto* config = windowConfigs.Find(type);
    return config ? config->get() : nullptr;
}

void Library::AddWindowConfig(const std::string& type, const Ref<WindowConfigData>& config) {
    windowConfigs[type] = config;
}

void Library::InitDailyBonuses(RawLibrary& raw) {
    dailyBonuses.clear();
    for (const RawDailyBonusData& day : Need(raw.daily_bonuses, "daily_bonuses")) {
        dailyBonuses.push_back(New<DailyBonusDayData>(day));
        dailyBonuses.back()->resource = GetResourceData(day.resource_id);
    }
}

void Library::InitAvatarIcons(RawLibrary& raw) {
    avatarIcons.clear();
    for (const RawAvatarIconData& icon : Need(raw.avatar_icons, "avatar_icons"))
        AddNew(avatarIcons, icon.id, New<AvatarIconData>(icon), "avatar icon");
}

void Library::InitPurchaseChains(RawLibrary& raw) {
    _purchaseChains.clear();
    for (const RawPurchaseChainData& chain : Need(raw.purchase_chain, "purchase_chain"))
        _purchaseChains.push_back(New<PurchaseChainData>(chain));
}

PurchaseChainData* Library::GetPurchaseChain(int id) const {
    for (auto& chain : _purchaseChains)
        if (chain->id == id) return chain;
    return nullptr;
}

void Library::InitForbiddenWords(RawLibrary& raw) {
    forbiddenWords.clear();
    if (!raw.forbidden_words) return;
    for (RawForbiddenWord& word : *raw.forbidden_words)
        if (!word.title.empty()) forbiddenWords.push_back(std::move(word.title));
}

void Library::InitPiggyBank(RawLibrary& raw) {
    piggyBanks.clear();
    if (!raw.piggy_bank) return;
    for (const RawPiggyBankData& bank : *raw.piggy_bank) piggyBanks.push_back(New<PiggyBankData>(bank));
}

void Library::InitPlaytimeRewards(RawLibrary& raw) {
    playtimeRewards.clear();
    for (const RawPlaytimeRewardData& reward : Need(raw.playtime_rewards, "playtime_rewards"))
        playtimeRewards.push_back(New<PlaytimeRewardData>(reward));
}

void Library::InitQuestWaveSet(RawLibrary& raw) {
    _questWaveSets.clear();
    if (!raw.quest_wave_sets) return;
    for (const RawQuestWaveSetData& set : *raw.quest_wave_sets) _questWaveSets.push_back(New<QuestWaveSetData>(set));
}

QuestWaveSetData* Library::GetQuestWaveSetById(int id) const {
    for (auto& set : _questWaveSets)
        if (set->Id == id) return set;
    return nullptr;
}

void Library::InitQuestChainOffers(RawLibrary& raw) {
    _questChainOffers.clear();
    if (!raw.quest_chain_offers) return;
    for (const RawQuestChainOfferData& offer : *raw.quest_chain_offers)
        _questChainOffers.push_back(New<QuestChainOfferData>(offer));
}

QuestChainOfferData* Library::GetQuestChainOfferById(int id) const {
    for (auto& offer : _questChainOffers)
        if (offer->Id == id) return offer;
    return nullptr;
}

void Library::InitQuestStoryAuthors(RawLibrary& raw) {
    QuestStoryAuthors.clear();
    if (!raw.quest_story_authors) return;
    for (const RawQuestStoryAuthorData& author : *raw.quest_story_authors)
        QuestStoryAuthors[author.id] = New<QuestStoryAuthorData>(author);
}

void Library::InitQuestStoryRecords(RawLibrary& raw) {
    QuestStoryRecords.clear();
    if (!raw.quest_story_records) return;
    for (const RawQuestStoryRecordData& record : *raw.quest_story_records)
        QuestStoryRecords[record.id] = New<QuestStoryRecordData>(record);
}

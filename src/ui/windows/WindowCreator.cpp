#include "ui/windows/WindowCreator.h"
#include "foundation/Logger.h"
#include "ui/windows/BaseWindow.h"

namespace {
// Below "Prefabs/Windows/".
const std::map<std::string, const char*, std::less<>>& Paths() {
    static const auto& paths = *new std::map<std::string, const char*, std::less<>>{
        {"account_delete_confirm", "AccountDelete/AccountDeleteConfirmWindow"},
        {"account_switch", "AccountSwitch/AccountSwitchWindow"},
        {"achievements", "PlayerProfile/AchievementsWindow"},
        {"area_build", "ObjectWindow/UpgradeWindow/AreaBuildWindow"},
        {"area_unlock", "ObjectWindow/UpgradeWindow/AreaUnlockWindow"},
        {"artifact_exchange", "ObjectWindow/UpgradableObjectWindow/ArtifactExchangeWindow"},
        {"booster", "BoosterWindow"},
        {"build", "ObjectWindow/UpgradeWindow/BuildWindow"},
        {"buy_resource", "PurchaseResourceWindow"},
        {"change_location", "ObjectWindow/ChangeLocationWindow"},
        {"character_collection", "CharacterCollection/CharacterCollectionWindow"},
        {"character_prolong", "ProlongWindow"},
        {"character_status_info", "CharacterStatusInfoWindow"},
        {"collection", "CollectionWindow"},
        {"coming_soon", "ComingSoonWindow"},
        {"complete_research", "UnlockedItemWindow/ResearchCompleteWindow"},
        {"confirm", "ConfirmWindow/ConfirmWindow"},
        {"confirm_friend_remove", "ConfirmWindow/ConfirmFriendRemoveWindow"},
        {"confirm_purchase", "ConfirmWindow/ConfirmPurchaseWindow"},
        {"confirm_sell", "ConfirmWindow/ConfirmSellWindow"},
        {"confirm_with_input", "ConfirmWithInput/ConfirmWithInputWindow"},
        {"custom_decoration", "ObjectWindow/CustomDecorationWindow"},
        {"customization", "CharacterCustomizationWindow"},
        {"customization-changes-confirm", "ConfirmCustomizationChangesWindow"},
        {"daily_bonus", "DailyBonusWindow"},
        {"developer", "Developer/DeveloperWindow"},
        {"dialog", "DialogWindow"},
        {"disconnect", "DisconnectedWindow"},
        {"dwelling", "ObjectWindow/UpgradableObjectWindow/DwellingWindow"},
        {"entity_unlock", "ObjectWindow/UpgradeWindow/EntityUnlockWindow"},
        {"entity_unlock_reward", "EntityUnlockRewardWindow"},
        {"entity_upgrade", "EntityUpgradeWindow/EntityUpgradeWindow"},
        {"episode_access", "EpisodeAccessWindow"},
        {"event_artifact_exchange", "ObjectWindow/UpgradableObjectWindow/ArtifactExchangeWindow"},
        {"event_end", "Events/EventEndWindow"},
        {"event_milestone", "EventMilestoneWindow"},
        {"event_quest_unlocker_character", "QuestUnlocker/EventQuestUnlockerCharacterWindow"},
        {"event_start", "Events/EventStartWindow"},
        {"exploring", "ObjectWindow/UpgradableObjectWindow/ExploringWindow"},
        {"factory", "ObjectWindow/UpgradableObjectWindow/FactoryWindow"},
        {"farm", "ObjectWindow/UpgradableObjectWindow/FarmWindow"},
        {"fortune_wheel", "ObjectWindow/UpgradableObjectWindow/FortuneWheelWindow"},
        {"frameless", "FramelessWindow/FramelessWindow"},
        {"frameless_reward", "FramelessWindow/FramelessRewardWindow"},
        {"generator_recharge", "GeneratorRechargeWindow"},
        {"gift", "Gifts/GiftsWindow"},
        {"gift_code", "GiftCodeWindow"},
        {"gift_objects_detailed", "GiftObjectsDetailedWindow"},
        {"gift_send", "Gifts/GiftSendWindow"},
        {"info", "Info/InfoWindow"},
        {"info_v2", "Info/InfoWindowV2"},
        {"interactive_frameless_reward", "FramelessWindow/FramelessInteractiveRewardWindow"},
        {"iterated_exploring", "ObjectWindow/UpgradableObjectWindow/IteratedExploringWindow"},
        {"level_up", "UnlockedItemWindow/LevelUpWindow"},
        {"local_rating", "LocalRating/LocalRatingWindow"},
        {"local_worker_object", "ObjectWindow/UpgradableObjectWindow/LocalWorkerObjectWindow"},
        {"market_sale", "ObjectWindow/UpgradableObjectWindow/MarketSale/MarketSaleWindow"},
        {"market_sale_upgrade", "ObjectWindow/UpgradeWindow/MarketSaleUpgradeWindow"},
        {"massage_deleting_account", "AccountDelete/MessageDeletingAccount"},
        {"mercenary", "RecruitWindow"},
        {"merge_mini_game", "MergeMiniGame/MergeMiniGameWindow"},
        {"neighbour", "Neighbour/NeighbourWindow"},
        {"news", "NewsWindow/NewsWindow"},
        {"object_wish", "ObjectWindow/ObjectWish/ObjectWishWindow"},
        {"object_wish_level_up", "ObjectWishLevelUpWindow"},
        {"order_christmas", "Orderboard/OrderboardChristmasWindow"},
        {"order_completed", "OrderCompletedWindow"},
        {"order_quick", "QuickAccess/ObjectQuickAccessWindow"},
        {"order_set", "OrderSetWindow/OrderSetWindow"},
        {"orderboard", "ObjectWindow/UpgradableObjectWindow/OrderBoard"},
        {"perks", "PerkWindow"},
        {"pet_exploring", "ObjectWindow/UpgradableObjectWindow/PetExploringWindow"},
        {"pet_house", "ObjectWindow/PetHouseWindow"},
        {"pet_level_up", "PetLevelUpWindow"},
        {"pet_rename", "PetRenameWindow"},
        {"phase_orderboard", "Orderboard/PhaseOrderboardWindow"},
        {"phase_quest_set", "ObjectWindow/PhaseQuestSet/PhaseQuestSetWindow"},
        {"piggy_bank", "PiggyBankWindow"},
        {"piggy_bank_reward", "PiggyBankRewardWindow"},
        {"place_locker", "ObjectWindow/UpgradeWindow/PlaceLockerWindow"},
        {"player-name-input", "AvatarNameInputWindow"},
        {"playtime_rewards", "PlaytimeRewardsWindow"},
        {"purchase_chain", "PurchaseChainWindow"},
        {"purchase_chain_info", "PurchaseChainInfoWindow"},
        {"purchase_window", "ConfirmWindow/PurchaseWindow"},
        {"quest_book", "QuestWindow/QuestBookWindow"},
        {"quest_chain_offer", "QuestChainOffer/QuestChainOfferWindow"},
        {"quest_chain_offer_rewards_reminder", "QuestChainOffer/QuestChainOfferPurchaseWindow"},
        {"quest_map", "QuestMap/QuestMapWindow"},
        {"quest_set", "ObjectWindow/QuestSet/QuestSetWindow"},
        {"quest_story", "QuestStoryWindow"},
        {"quest_unlocker_character", "QuestUnlocker/QuestUnlockerCharacterWindow"},
        {"quest_wave_set", "ObjectWindow/QuestWaveSet/QuestWaveSetWindow"},
        {"quest_wave_set_rewards_reminder", "ObjectWindow/QuestWaveSet/QuestWaveSetRewardReminderWindow"},
        {"queue_factory", "QueueFactory/QueueFactoryWindow"},
        {"queue_farm", "QueueFarm/QueueFarmWindow"},
        {"quick_access", "QuickAccessWindow"},
        {"rate_app", "FramelessWindow/RateAppWindow"},
        {"rating", "RatingWindow"},
        {"research_center", "ResearchCenter/ResearchCenterWindow"},
        {"reward_ads", "ObjectWindow/CinemaWindow"},
        {"season_pass", "SeasonPass/SeasonPassWindow"},
        {"season_pass_perk_reminder", "SeasonPass/SeasonPassPerkReminderWindow"},
        {"season_pass_start", "SeasonPass/SeasonPassStartWindow"},
        {"season_pass_upcoming", "SeasonPass/SeasonPassUpcomingWindow"},
        {"season_premium_pass_product", "SeasonPass/SeasonPremiumPassProductWindow"},
        {"season_premium_pass_reminder", "SeasonPass/SeasonPremiumPassReminderWindow"},
        {"settings", "SettingsWindow/SettingsWindow"},
        {"settings_about", "SettingsWindow/SettingsWindowAbout"},
        {"settings_additional", "SettingsWindow/SettingsWindowAdditional"},
        {"settings_language", "SettingsWindow/SettingsWindowLanguage"},
        {"settings_notifications", "SettingsWindow/SettingsWindowNotifications"},
        {"shop_vertical", "ShopWindow"},
        {"simple_info", "SimpleInfoWindow"},
        {"special_offer", "SpecialOffers/SpecialOfferWindow"},
        {"storage", "StorageWindow/StorageWindow"},
        {"storage_upgrade_alert", "StorageUpgradeAlertWindow"},
        {"survey_info", "SurveyNotSignedInInfoWindow"},
        {"target-exploring", "ObjectWindow/UpgradableObjectWindow/TargetExploringWindow"},
        {"tutorial", "TutorialWindow"},
        {"upgrade", "ObjectWindow/UpgradeWindow/UpgradeWindow"},
        {"user_avatars", "PlayerProfile/UserAvatarsWindow"},
        {"user_profile", "UserProfileWindow"},
        {"vip_level_up", "FramelessWindow/FramelessVipLevelUpWindow"},
        {"vip_levels", "VipLevel/VipLevelsWindow"},
    };
    return paths;
}
}  // namespace

std::string WindowCreator::TemplatePath(const std::string& type) {
    auto found = Paths().find(type);
    return found == Paths().end() ? "" : std::string("Prefabs/Windows/") + found->second;
}

BaseWindow* WindowCreator::InstantiateWindowPrefab(const std::string& type) {
    const std::string path = TemplatePath(type);
    return path.empty() ? nullptr : GetWindowPrefab<BaseWindow>(path);
}

BaseWindow* WindowCreator::GetWindow(const std::string& type) {
    BaseWindow* window = InstantiateWindowPrefab(type);
    if (!window) {
        Logger::LogError("[window creator] unable to create " + type + " prefab instance");
        return nullptr;
    }
    window->type = type;
    window->SetVisible(true);
    try {
        window->Init();
    } catch (const std::exception& fault) {
        Logger::LogError("[window creator] init window '" + type +
                         "' error. Check Init method for error: " + fault.what());
        window->node->Destroy();
        throw;
    }
    return window;
}

void WindowCreator::LogMissing(const std::string& path) { Logger::LogError("Unable to load prefab at path " + path); }

#include "app/IUserData.h"
#include "app/Translator.h"
#include "data/Library.h"
#include "data/Quests.h"
#include "data/locations/Locations.h"
#include "data/objects/AreaUnlocks.h"
#include "features/actions/GoToActions.h"
#include "features/hud/PanelModelController.h"
#include "features/profile/PlayerProfileHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestModel.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "features/quests/helpers/PlaceHelpers.h"
#include "features/resources/ResourcesHandler.h"
#include "features/resources/IFindResourceHelper.h"
#include "features/seasons/SeasonActions.h"
#include "features/storage/StorageHandler.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"

// Conditions that are met in a window or a panel, and those about resources, whose finder knows the way.
namespace {
using Resources = IFindResourceHelper::Resources;

template<class A, class... Args> Ref<IAction> Make(IUserData* userData, Args... args) { return New<A>(userData, args...).get(); }

Ref<IAction> CloseWindowsAnd(IUserData* userData, Ref<IAction> then) {
    return New<ActionContainer>(std::vector<Ref<IAction>>{New<CloseAllWindowAction>(userData->uiModel()).get(), std::move(then)});
}

bool HasTags(const QuestConditionData& condition) { return condition.tags && !condition.tags->empty(); }

Resources GetResources(IUserData* userData, const std::vector<int>& ids) {
    Resources found;
    for (int id : ids)
        if (auto* resource = userData->resourcesHandler()->GetResource(id)) found.emplace_back(resource);
    return found;
}

// Any with these tags, or the one that is named.
Ref<Helper> GetResource(const QuestConditionData& condition, IUserData* userData) {
    if (HasTags(condition))
        return New<ActionHelper>(userData, [tags = *condition.tags](IUserData* userData) { return userData->resourceHelper()->GetMultiProductionAction(GetResources(userData, Library::Instance().GetResourceIdsFromTags(tags))); });
    return New<ActionHelper>(userData, [id = condition.attribute().resource_id](IUserData* userData) { return userData->resourcesHandler()->GetProductionAction(id); });
}

Ref<Helper> SpendResource(const QuestConditionData& condition, IUserData* userData) {
    const int id = condition.attribute().resource_id, amount = condition.capacity;
    if (HasTags(condition))
        return New<ActionHelper>(userData, [tags = *condition.tags, amount](IUserData* userData) {
            const Resources resources = GetResources(userData, Library::Instance().GetResourceIdsFromTags(tags));
            auto found = userData->resourceHelper()->GetSpendAction(resources, amount);
            return found ? found : userData->resourceHelper()->GetMultiProductionAction(resources);
        });
    if (!id) return New<Helper>(userData);
    return New<ActionHelper>(userData, [=](IUserData* userData) { return userData->resourcesHandler()->GetSpendAction(id, amount); });
}

Ref<Helper> SpendResourceInObject(const QuestConditionData& condition, IUserData* userData) {
    const int id = condition.attribute().resource_id, amount = condition.capacity;
    if (!id) return New<Helper>(userData);
    return New<ActionHelper>(userData, [=, types = condition.objectTypes()](IUserData* userData) { return userData->resourcesHandler()->GetSpendInObjectsAction(id, amount, types); });
}

// The storage, once the player has tapped its button.
Ref<IAction> ShowStorage(IUserData* userData, int resourceId, bool upgrade) {
    return CloseWindowsAnd(userData, New<ShowStorageHudButtonAction>(userData, [=] { New<ShowStorageResourceSellWindowAction>(userData, resourceId, upgrade)->Execute(); }).get());
}

// What the player has; else where it comes from.
Ref<Helper> SellFromStorage(const QuestConditionData& condition, IUserData* userData) {
    std::vector<int> ids = condition.attribute().resource_ids;
    if (HasTags(condition))
        for (int id : Library::Instance().GetResourceIdsFromTags(*condition.tags))
            if (!std::ranges::count(ids, id)) ids.push_back(id);
    return New<ActionHelper>(userData, [ids](IUserData* userData) -> Ref<IAction> {
        if (ids.empty()) {
            auto all = userData->resourcesHandler()->storageHandler->GetAllSellableResources();
            if (all.empty()) return CloseWindowsAnd(userData, Make<ShowStorageHudButtonAction>(userData));
            return ShowStorage(userData, (*std::ranges::max_element(all, {}, [](auto& resource) { return resource->amount(); }))->instanceId(), false);
        }
        const Resources wanted = GetResources(userData, ids);
        for (auto& resource : wanted)
            if (resource->amount() > 0) return ShowStorage(userData, resource->instanceId(), false);
        for (auto& resource : wanted)
            if (auto found = resource->GetProductionAction()) return CloseWindowsAnd(userData, found);
        return {};
    });
}

// The object that begins another quest, or that quest's window.
class FindQuestHelper : public Helper {
public:
    FindQuestHelper(IUserData* userData, int targetQuestId) : Helper(userData), targetQuestId(targetQuestId) {}
    void UpdateAction() override {
        action = nullptr;
        auto* quest = Library::Instance().GetQuest(targetQuestId);
        if (!quest) return;
        if (quest->objectId && quest->questType == QuestType::QUEST_UNLOCKER) action = Ask(New<FindObjectHelper>(std::vector{quest->objectId}, Tags(), userData));
        else if (auto* model = quest->questType == QuestType::QUEST ? userData->questsHandler()->GetQuestModel(targetQuestId) : nullptr)
            action = CloseWindowsAnd(New<ShowQuestWindowAction>(model).get());
    }

private:
    const int targetQuestId;
};

Ref<Helper> FindQuest(const QuestConditionData& condition, IUserData* userData) { return New<FindQuestHelper>(userData, condition.targetQuestId()); }
Ref<Helper> FindAnyQuest(const QuestConditionData& condition, IUserData* userData) {
    auto& ids = condition.attribute().quest_ids;
    return ids.empty() ? Ref<Helper>() : Ref<Helper>(New<FindQuestHelper>(userData, ids[static_cast<size_t>(std::rand()) % ids.size()]).get());
}

// The map of all places, or what opens the place of an episode.
class LocationChangeHelper : public Helper {
public:
    LocationChangeHelper(int locationId, IUserData* userData) : Helper(userData), locationId(locationId) {}
    void UpdateAction() override {
        action = nullptr;
        auto* location = Library::Instance().GetLocationData(locationId);
        if (!location) return;
        if (!location->episodeId) return void(action = CloseWindowsAnd(New<ShowMapWindowAction>(userData, locationId).get()));
        if (const int episode = location->unlockerEpisodeId) return void(action = CloseWindowsAnd(Make<ShowEpisodeWindowAction>(userData, episode)));
        std::vector<int> gates;
        for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_AREA_UNLOCK}))
            if (auto* gate = As<IAreaUnlocker>(definition); gate && Library::Instance().GetLocationByArea(gate->UnlockAreaId()) == location) gates.push_back(definition->id);
        action = Ask(New<FindObjectHelper>(gates, Tags(), userData));
    }

private:
    const int locationId;
};

Ref<Helper> ShowEpisode(const QuestConditionData& condition, IUserData* userData) {
    return New<ActionHelper>(userData, [id = condition.attribute().episode_id.value_or(0)](IUserData* userData) {
        return CloseWindowsAnd(userData, Make<ShowEpisodeWindowAction>(userData, id));
    });
}

// The profile, with an arrow at the achievements; they open on this tab.
Ref<Helper> ShowAchievements(const QuestConditionData& condition, IUserData* userData) {
    return New<ActionHelper>(userData, [category = condition.attribute().category](IUserData* userData) -> Ref<IAction> {
        return New<CloseAllWindowAction>(userData->uiModel(), [=] { userData->playerProfileHandler()->ShowAchievementsHelper(category); });
    });
}

Ref<Helper> FollowLink(const QuestConditionData& condition, IUserData* userData) {
    class CommunityClickHelper : public ActionHelper {
    public:
        using ActionHelper::ActionHelper;
        std::string GetButtonLabel() const override { return Translate("ui_button_go"); }
    };
    const std::string& type = condition.attribute().type;
    if (type == "community") return New<CommunityClickHelper>(userData, Make<FollowCommunityAction>);
    if (type == "news") return New<ActionHelper>(userData, Make<ShowNewsAction>);
    if (type == "faq") return New<ActionHelper>(userData, Make<ShowFaqAction>);
    Logger::LogWarn("ConditionLincClick with type " + type + " does not have a helper.");
    return New<Helper>(userData);
}

Ref<IAction> ShowPassWindow(IUserData* userData) { return CloseWindowsAnd(userData, New<ShowPassWindowAction>(userData).get()); }
Ref<IAction> ShowHiddenButton(IUserData* userData) {
    return CloseWindowsAnd(userData, New<CustomAction>([panel = userData->uiModel()->panelModel] { panel->ShowHiddenButtonHelper(); }).get());
}

template<Ref<IAction> (*way)(IUserData*)> Ref<Helper> Always(const QuestConditionData&, IUserData* userData) { return New<ActionHelper>(userData, way); }

const ConditionHelper windowHelpersTable[] = {
    {"LevelGet", Always<Make<ShowLevelGetHelperAction>>},
    {"LinkClick", FollowLink},
    {"LocationChange", [](auto& condition, auto* userData) -> Ref<Helper> { return New<LocationChangeHelper>(condition.attribute().location_id.value_or(0), userData); }},
    {"Quest", FindQuest},
    {"QuestComplete", FindQuest},
    {"QuestCountComplete", FindAnyQuest},
    {"QuestGetReward", FindQuest},
    {"ResourceGet", GetResource},
    {"ResourceGive", GetResource},
    {"ResourceHave", GetResource},
    {"ResourceSpend", SpendResource},
    {"ResourceSpendInObject", SpendResourceInObject},
    {"ShowAchievement", ShowAchievements},
    {"ShowEpisode", ShowEpisode},
    {"ShowHiddenButton", Always<ShowHiddenButton>},
    {"ShowPassWindow", Always<ShowPassWindow>},
    {"StorageResourceSell", SellFromStorage},
    {"StorageUpgrade", Always<[](IUserData* userData) { return ShowStorage(userData, 0, true); }>},
};
}

Ref<Helper> CreateLocationChangeHelper(int locationId, IUserData* userData) { return New<LocationChangeHelper>(locationId, userData); }

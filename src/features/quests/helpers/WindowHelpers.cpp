/*
 * Supplies the ways for conditions that are met through windows, panels, links, places or other
 * quests. The table near the end maps a condition's name to a factory; some factories build a
 * helper straight from the condition, others first take the ids or the link type out of it. The
 * helper then sets its action in UpdateAction. Where the way leads to an object, the work is
 * handed to a FindObjectHelper and its answer is used.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "data/objects/AreaUnlocks.h"
#include "data/quests/Quests.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestModel.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "features/quests/helpers/PlaceHelpers.h"
#include "features/seasons/SeasonActions.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"

// Conditions that are met in a window or a panel, or by another quest.
namespace {
// The object that begins another quest, or that quest's window. Of several, the first that leads on: one that still
// has to be done, else one whose reward waits.
class FindQuestHelper : public Helper {
public:
    FindQuestHelper(IUserData* userData, std::vector<int> questIds) : Helper(userData), questIds(std::move(questIds)) {}
    void UpdateAction() override {
        // The loop below stops looking as soon as there is an action, so one left from an earlier
        // update would block the search.
        action = nullptr;
        // The whole list is gone through for open quests before completed ones get a turn. With
        // ids 5 and 8, where 5 is completed and 8 is open, 8 is tried first.
        for (const bool completed : {false, true})
            for (int id : questIds)
                if (!action) FindWay(id, completed);
    }

private:
    void FindWay(int id, bool completed) {
        auto* quest = Library::Instance().GetQuest(id);
        auto* model = userData->questsHandler()->GetQuestModel(id);
        // A quest without a model counts as not completed, so it can match in the first pass only.
        // An archived one is passed over in both.
        if (!quest || (model && model->isArchived()) || (model && model->isCompleted()) != completed) return;
        // The object can be looked for without a model, but the quest window needs one. If neither
        // branch applies, the action stays empty and the next id is tried.
        if (quest->objectId && quest->questType == QuestType::QUEST_UNLOCKER)
            action = Ask(New<FindObjectHelper>(std::vector{quest->objectId}, Tags(), userData));
        else if (model && quest->questType == QuestType::QUEST)
            action = CloseWindowsAnd(New<ShowQuestWindowAction>(model));
    }
    const std::vector<int> questIds;
};

Ref<Helper> ForQuest(const QuestConditionData& condition, IUserData* userData) {
    return New<FindQuestHelper>(userData, std::vector{condition.targetQuestId()});
}

Ref<Helper> ForAnyQuest(const QuestConditionData& condition, IUserData* userData) {
    // The order of these ids matters: within a pass, the earlier one wins.
    return New<FindQuestHelper>(userData, condition.attribute().quest_ids);
}

// The map of all places, or what opens the place of an episode.
class LocationChangeHelper : public Helper {
public:
    LocationChangeHelper(int locationId, IUserData* userData) : Helper(userData), locationId(locationId) {}
    void UpdateAction() override {
        auto* location = Library::Instance().GetLocationData(locationId);
        // An unknown location clears the action. One without an episode is shown on the map; one
        // with an episode leads to the window of its unlocking episode, or, if none is set, to the
        // objects that open its areas.
        if (!location) action = nullptr;
        else if (!location->episodeId) action = CloseWindowsAnd(New<ShowMapWindowAction>(userData, locationId));
        else if (const int episode = location->unlockerEpisodeId)
            action = CloseWindowsAnd(New<ShowEpisodeWindowAction>(userData, episode));
        else action = Ask(New<FindObjectHelper>(GetGateIds(location), Tags(), userData));
    }

private:
    static std::vector<int> GetGateIds(const LocationData* location) {
        std::vector<int> ids;
        for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_AREA_UNLOCK})) {
            auto* gate = As<IAreaUnlocker>(definition);
            // Locations are compared by address, so both lookups must return the same library
            // entry. A location with several areas can yield several gates, and all of them go to
            // the finder.
            if (gate && Library::Instance().GetLocationByArea(gate->UnlockAreaId()) == location)
                ids.push_back(definition->id);
        }
        return ids;
    }

    const int locationId;
};

Ref<Helper> ForLocation(const QuestConditionData& condition, IUserData* userData) {
    // A condition that names no location passes 0 on to the lookup in UpdateAction.
    return New<LocationChangeHelper>(condition.attribute().location_id.value_or(0), userData);
}

class ShowEpisodeWindowHelper : public Helper {
public:
    ShowEpisodeWindowHelper(const QuestConditionData& condition, IUserData* userData)
        : Helper(userData), episodeId(condition.attribute().episode_id.value_or(0)) {}
    void UpdateAction() override { action = CloseWindowsAnd(New<ShowEpisodeWindowAction>(userData, episodeId)); }

private:
    const int episodeId;
};

// The profile, with an arrow at the achievements; they open on this tab.
class ShowAchievementsWindowHelper : public Helper {
public:
    ShowAchievementsWindowHelper(const QuestConditionData& condition, IUserData* userData)
        : Helper(userData), category(condition.attribute().category) {}
    void UpdateAction() override {
        // The callback captures copies instead of the helper itself, so it doesn't depend on the
        // helper still being there when the windows have closed.
        action = New<CloseAllWindowAction>(userData->uiModel(), [userData = userData, category = category] {
            userData->playerProfileHandler()->ShowAchievementsHelper(category);
        });
    }

private:
    const std::string category;
};

class ShowPassWindowHelper : public Helper {
public:
    ShowPassWindowHelper(const QuestConditionData&, IUserData* userData) : Helper(userData) {}
    void UpdateAction() override { action = CloseWindowsAnd(New<ShowPassWindowAction>(userData)); }
};

class ShowHiddenButtonHelper : public Helper {
public:
    ShowHiddenButtonHelper(const QuestConditionData&, IUserData* userData) : Helper(userData) {}
    void UpdateAction() override {
        // The panel is taken when the action is built, not when it runs, so the user interface
        // model must already exist during the update.
        auto point = [panel = userData->uiModel()->panelModel] { panel->ShowHiddenButtonHelper(); };
        action = CloseWindowsAnd(New<CustomAction>(point));
    }
};

// Its way is always the same.
template<class Action>
class FixedHelper : public Helper {
public:
    FixedHelper(const QuestConditionData&, IUserData* userData) : Helper(userData) {}
    void UpdateAction() override {
        // Made on the first update and then kept, so later updates hand out the same action
        // object.
        if (!action) action = New<Action>(userData);
    }
};
using LevelGetHelper = FixedHelper<ShowLevelGetHelperAction>;
using FaqClickHelper = FixedHelper<ShowFaqAction>;
using NewsClickHelper = FixedHelper<ShowNewsAction>;

class CommunityClickHelper : public FixedHelper<FollowCommunityAction> {
public:
    using FixedHelper::FixedHelper;
    std::string GetButtonLabel() const override { return Translate("ui_button_go"); }
};

Ref<Helper> ForLink(const QuestConditionData& condition, IUserData* userData) {
    const std::string& type = condition.attribute().type;
    if (type == "community") return New<CommunityClickHelper>(condition, userData);
    if (type == "news") return New<NewsClickHelper>(condition, userData);
    if (type == "faq") return New<FaqClickHelper>(condition, userData);
    // The caller still gets a helper, a plain one, so an unknown type shows up only in the log.
    Logger::LogWarn("ConditionLincClick with type " + type + " does not have a helper.");
    return New<Helper>(userData);
}

// "QuestGetReward" can share a factory with "Quest" because the second pass of FindQuestHelper
// covers completed quests that are not yet archived.
const ConditionHelper windowKinds[] = {
    {"LevelGet", ForCondition<LevelGetHelper>},
    {"LinkClick", ForLink},
    {"LocationChange", ForLocation},
    {"Quest", ForQuest},
    {"QuestComplete", ForQuest},
    {"QuestCountComplete", ForAnyQuest},
    {"QuestGetReward", ForQuest},
    {"ShowAchievement", ForCondition<ShowAchievementsWindowHelper>},
    {"ShowEpisode", ForCondition<ShowEpisodeWindowHelper>},
    {"ShowHiddenButton", ForCondition<ShowHiddenButtonHelper>},
    {"ShowPassWindow", ForCondition<ShowPassWindowHelper>},
};
}  // namespace

// The class is local to this file, so this function is how others obtain one, with a plain id in
// place of a condition.
Ref<Helper> CreateLocationChangeHelper(int locationId, IUserData* userData) {
    return New<LocationChangeHelper>(locationId, userData);
}

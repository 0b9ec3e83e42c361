/*
 * Works out the action a quest about characters offers the player: opening a window, pointing at a
 * building, going to another location or bringing a character in. A table pairs condition kinds
 * with builders, which copy the wanted characters and objects out of the condition into a helper.
 * In the settling and working helpers UpdateAction gathers the characters first, because the
 * methods that choose and rank objects read them, and then leaves its result in action. When an
 * earlier step is still missing, a helper asks a nested one, for example to unlock or settle
 * somebody before work.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/economy/Plans.h"
#include "data/economy/Wares.h"
#include "data/library/Library.h"
#include "data/objects/Farms.h"
#include "data/objects/Unlocks.h"
#include "features/characters/DwellingWindow.h"
#include "features/characters/customization/AppearanceBehavior.h"
#include "features/characters/customization/AppearanceModel.h"
#include "features/characters/customization/CustomizationActions.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/CharacterWareModel.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/actions/WareActions.h"
#include "features/production/FarmModel.h"
#include "features/production/PlanActions.h"
#include "features/quests/conditions/StateConditions.h"
#include "features/quests/helpers/DwellingHelpers.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterIdsTagsStrategy.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/work/WorkersController.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/ObjectStrategies.h"

namespace {
using Merits = std::vector<int>;

// Which characters a condition means, and whether it wants all of them.
struct Wanted {
    // Ids are library ids, so one id can match several characters. Tags are a second way to name
    // characters, and either list may be empty.
    std::vector<int> ids, tags;
    std::string compareMode = "any";
};

// Leaves compareMode at "any", whatever mode the condition itself carries. Use WantedBy where the
// condition's mode has to count.
Wanted AnyOf(const QuestConditionData& condition) {
    return {condition.attribute().character_ids, condition.tags.value_or(std::vector<int>())};
}

Wanted WantedBy(const QuestConditionData& condition) {
    Wanted wanted = AnyOf(condition);
    wanted.compareMode = condition.compareMode();
    return wanted;
}

// Gives false for null or for an object that is not a dwelling. A full house still counts while it
// has an upgrade.
bool HasRoomOrCanGrow(ObjectModel* object) {
    auto* home = As<DwellingModel>(object);
    return home && (home->hasFreeSlot() || home->HasUpgrade());
}

// Only what would use the object up is left to the player.
Ref<IAction> GetBuildOrMainAction(ObjectModel* object) {
    // The build window comes first, so the main action is looked at only when the object offers no
    // such window.
    if (auto build = object->GetShowBuildWindowAction()) return build;
    auto main = object->GetMainAction();
    if (As<ObjectUseAction>(main)) return {};
    return main;
}

// Shared ground for helpers that need both characters and objects. The tests below take the
// character list as an argument, so a caller decides how fresh it is.
class FindObjectForCharacterHelper : public FindObjectHelper {
public:
    using Characters = ILocationHandler::Characters;
    // The object ids and tags go to the base search, while wanted describes only the characters.
    // The two sets of tags are separate.
    FindObjectForCharacterHelper(Wanted wanted, std::vector<int> objectIds, const Tags& objectTags, IUserData* userData)
        : FindObjectHelper(std::move(objectIds), objectTags, userData), wanted(std::move(wanted)) {}

protected:
    Characters GetCharacters() const {  // wherever they live
        const auto strategy = New<CharacterIdsTagsStrategy>(wanted.ids, wanted.tags);
        auto* shown = userData->locationHandler()->GetActiveLocationModel();
        return shown->charactersHandler->GetCharactersByCategory(*strategy);
    }
    // In "any" mode one found character is enough; in "all" mode each wanted id needs a match.
    // With ids 3 and 5 and only 3 found, "any" passes and "all" fails. When only tags are given,
    // "all" has no ids to check and passes even for an empty list. Another mode fails.
    bool IsCharactersUnlocked(const Characters& characters) const {
        if (wanted.compareMode == "any") return !characters.empty();
        auto isThere = [&](int id) {
            return std::ranges::any_of(characters, [id](auto& one) { return one->libraryId() == id; });
        };
        return wanted.compareMode == "all" && std::ranges::all_of(wanted.ids, isThere);
    }
    // Here "all" looks at the characters found, not at the wanted ids, so an empty list passes.
    // Callers therefore test IsCharactersUnlocked first.
    bool IsCharactersOnTargetLocation(const Characters& characters, int locationId) const {
        auto there = [locationId](auto& one) { return one->locationId() == locationId; };
        if (wanted.compareMode == "any") return std::ranges::any_of(characters, there);
        return wanted.compareMode == "all" && std::ranges::all_of(characters, there);
    }
    Ref<IAction> GetUnlockCharacterAction();
    Ref<IAction> GetSettleAction(int locationId);  // first they must live there

    const Wanted wanted;
};

// What brings a character: its house or its cage, or an invitation.
class CharacterUnlockHelper : public FindObjectForCharacterHelper {
public:
    CharacterUnlockHelper(Wanted wanted, IUserData* userData)
        : FindObjectForCharacterHelper(std::move(wanted), {}, Tags(), userData) {}
    // The order of the steps is their precedence: the houses that bring the character, then the
    // special unlocking objects, then wares. A later source is tried only while action is still
    // empty, and not during a visit.
    void UpdateAction() override {
        FindObjectHelper::UpdateAction();
        if (action || isVisiting()) return;
        action = GetCharacterUnlockerAction();
        if (!action) action = GetWareAction();
    }
    // Ids without library data are skipped, and tags add nothing here. Two characters with a
    // common unlocker put its id in the list twice.
    std::vector<int> GetObjectIds() override {
        std::vector<int> ids;
        for (int id : wanted.ids)
            if (auto* character = Library::Instance().GetCharacterData(id))
                for (auto* object : character->GetUnlockers()) ids.push_back(object->id);
        return ids;
    }

protected:
    // In vector order a built object, {1}, stands above an unbuilt one. Among the unbuilt, fewer
    // remaining stages rank higher: two left gives {0, -2}, which is above {0, -5}. The minus sign
    // is what turns a small count into a high merit.
    Merits GetMerits(ObjectModel* object) const override {
        if (object->isConstructed()) return {1};
        return {0, -object->CountBuildupsToConstruct()};
    }
    Ref<IAction> GetShowObjectAction(ObjectModel*) override { return {}; }

private:
    // Searches the library from the object's side, since it is the object's attributes that name
    // the character. With no match it returns an empty action instead of starting a search without
    // ids, and that lets UpdateAction go on to the wares.
    Ref<IAction> GetCharacterUnlockerAction() {
        std::vector<int> ids;
        for (auto* object : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_CHARACTER_UNLOCK})) {
            auto* unlock = As<CharacterUnlockAttributes>(object->GetAttributes());
            if (unlock && std::ranges::count(wanted.ids, unlock->characterId)) ids.push_back(object->id);
        }
        return ids.empty() ? Ref<IAction>() : Ask(New<FindObjectHelper>(ids, Tags(), userData));
    }

    // Sorts the wanted characters by whether their library location is the active one. Those from
    // elsewhere add a place, the others add their wares that have limit data at the player's
    // level.
    Ref<IAction> GetWareAction() {
        const int level = userData->resourcesHandler()->GetLevel();
        std::vector<int> wares, places;
        for (int id : wanted.ids) {
            auto* character = Library::Instance().GetCharacterData(id);
            if (!character) continue;
            if (!userData->locationHandler()->IsActiveLocation(character->locationId)) {
                places.push_back(character->locationId);
                continue;
            }
            for (auto* ware : character->GetWares())
                if (ware->GetLevelLimitData(level, true)) wares.push_back(ware->id);
        }
        // Wares win over places. If one character has a ware here and another belongs elsewhere,
        // the window opens with that ware and the other's place is dropped. The places matter only
        // when no ware was found.
        if (wares.empty()) return GetShowLocationsAction(places);
        return New<ShowWaresWindowAction>(userData, wares);
    }
};

// Defined after CharacterUnlockHelper because that class derives from this one and must be
// complete before it can be created.
Ref<IAction> FindObjectForCharacterHelper::GetUnlockCharacterAction() {
    return Ask(New<CharacterUnlockHelper>(wanted, userData));
}

// A house that can take somebody in, or a new one.
class FindDwellingHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    // Keeps the base filter and adds the need for room. CharacterSettleHelper turns to this search
    // when none of the homes it found has a free slot or an upgrade.
    bool FilterObjects(ObjectModel* object) const override {
        return FindObjectHelper::FilterObjects(object) && HasRoomOrCanGrow(object);
    }
};

// A house with room for them.
class CharacterSettleHelper : public FindObjectForCharacterHelper {
public:
    using FindObjectForCharacterHelper::FindObjectForCharacterHelper;
    // The steps depend on each other: GetTargetCharacters and GetObjects both read characters, so
    // it has to be filled before them. The action is cleared first, because the later checks take
    // a filled action to mean that the work is done.
    void UpdateAction() override {
        action = nullptr;
        if (isVisiting()) return;
        characters = GetCharacters();
        targetCharacters = GetTargetCharacters();
        // Empty targets mean that nobody was found or that all are settled already. If unlocking
        // offers nothing, the search goes on with the houses.
        if (targetCharacters.empty()) action = GetUnlockCharacterAction();
        if (action) return;
        const auto ids = GetObjectIds();
        const Objects homes = GetObjects(ids);
        // The nested search gets the same house kinds but not the limit to the characters'
        // locations that GetObjects applies here.
        if (!HasSuitableObject(homes)) action = Ask(New<FindDwellingHelper>(ids, Tags(), userData));
        if (action) return;
        // Homes exist, but none on the active location, so the player is sent to one. The
        // qualified call runs the base version and not this class's override. If a home is here,
        // the compare mode decides between the house search and unlocking.
        if (!homes.empty() && std::ranges::none_of(homes, [](auto& home) { return home->isOnActiveLocation(); }))
            action = FindObjectHelper::UpdateShowLocationPopupAction(homes);
        else if (IsCharactersUnlocked(GetTargetCharactersByCompareMode())) FindObjectHelper::UpdateAction();
        else action = GetUnlockCharacterAction();
    }
    // An empty list stands for all dwelling kinds. It is filled on the first call and kept in
    // objectIds, so the library is walked once.
    std::vector<int> GetObjectIds() override {
        if (!objectIds.empty()) return objectIds;
        for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_DWELLING}))
            objectIds.push_back(definition->id);
        return objectIds;
    }

protected:
    // Virtual because moving somebody out needs no room, while moving in does.
    virtual bool HasSuitableObject(const Objects& objects) const {
        return std::ranges::any_of(objects, [](auto& object) { return HasRoomOrCanGrow(object); });
    }
    // Settled means living in one of the homes this helper looks at. If the condition names house
    // kind 7 and a character lives in kind 8, that character still counts as unsettled and stays a
    // target.
    virtual Characters GetTargetCharacters() {
        const Objects homes = GetObjects(GetObjectIds());
        Characters unsettled = characters;
        std::erase_if(unsettled, [&](auto& one) {
            return std::ranges::any_of(homes, [&](auto& home) { return one->IsSettledInDwelling(home->instanceId()); });
        });
        return unsettled;
    }
    // A home stays only if one of the characters is on its location. One character who can
    // resettle across locations lifts the limit for the whole group. With no characters nothing
    // matches, so the result is empty.
    Objects GetObjects(const std::vector<int>& ids) const override {
        Objects homes = userData->locationHandler()->GetObjectsByStrategy(ObjectStaticIdsStrategy(ids));
        if (std::ranges::any_of(characters, [](auto& one) { return one->canCrossLocationResettle(); })) return homes;
        std::erase_if(homes, [this](auto& home) {
            return std::ranges::none_of(characters, [&](auto& one) { return one->locationId() == home->locationId(); });
        });
        return homes;
    }
    // Entries run from most to least important in vector order: a free slot, being built, few
    // stages left, an upgrade. A built house with room and no upgrade gives {1, 1, 0, 0}; a full
    // one with an upgrade gives {0, 1, 0, 1} and ranks below it.
    Merits GetMerits(ObjectModel* object) const override {
        auto* home = As<DwellingModel>(object);
        const int stagesLeft = object->isConstructed() ? 0 : object->CountBuildupsToConstruct();
        return {home && home->hasFreeSlot(), object->isConstructed(), -stagesLeft, object->HasUpgrade()};
    }
    // The window is told which characters it is opened for, by instance id, if it can take them.
    // Objects that are not dwellings get no action.
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        auto* home = As<DwellingModel>(object);
        if (!home) return {};
        Ref<IAction> show = GetBuildOrMainAction(home);
        std::vector<int> ids;
        for (auto& one : GetTargetCharactersByCompareMode()) ids.push_back(one->instanceId());
        if (auto* window = As<ICharacterSettable>(show)) window->SetCharacterIds(ids);
        // The upgrade button is asked for only when the house is full, since with a free slot the
        // characters can move in as it stands.
        if (auto* window = As<ShowUpgradableObjectWindowAction>(show); window && !home->hasFreeSlot())
            window->SetShowUpgradeButton(true);
        return show;
    }
    // Narrows the choice to one place, that of the best ranked object, instead of all locations
    // with a suitable house.
    Ref<IAction> UpdateShowLocationPopupAction(const Objects& objects) override {
        return GetShowLocationsAction({SelectOptimalObject(objects)->locationId()});
    }

    // UpdateAction fills both: first the characters found, then those of them who still have to
    // act. Methods that read them give results for the last update.
    Characters characters, targetCharacters;

private:
    // In "all" mode the settled characters are passed on too, in "any" mode only the targets. An
    // unknown mode is logged and gives nobody; IsCharactersUnlocked also fails for it, so
    // UpdateAction ends at unlocking.
    Characters GetTargetCharactersByCompareMode() const {
        if (wanted.compareMode == "all") return characters;
        if (wanted.compareMode == "any") return targetCharacters;
        Logger::LogError("Compare mode is not defined");
        return {};
    }
};

// A house on one location.
class CharacterSettleLocationHelper : public CharacterSettleHelper {
public:
    // GetDwellingIds is static because it runs while the base class is still being built, when no
    // member function may be called on the object.
    CharacterSettleLocationHelper(Wanted wanted, int locationId, IUserData* userData)
        : CharacterSettleHelper(std::move(wanted), GetDwellingIds(locationId), Tags(), userData) {}

private:
    static std::vector<int> GetDwellingIds(int locationId) {
        std::vector<int> ids;
        for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_DWELLING}))
            if (definition->locationId == locationId) ids.push_back(definition->id);
        return ids;
    }
};

// Ids and tags are copied but the compare mode is not, so the nested helper works in "any" mode.
// It then passes on only those who have no home on that location, even if the outer condition
// wants all. It stands here because the class it creates must be complete.
Ref<IAction> FindObjectForCharacterHelper::GetSettleAction(int locationId) {
    return Ask(New<CharacterSettleLocationHelper>(Wanted{wanted.ids, wanted.tags}, locationId, userData));
}

// Both helpers that open a dwelling over other windows come through here, so the modal flag is set
// in one place.
Ref<IAction> ShowDwellingAboveOthers(ObjectModel* home, IUserData* userData) {
    auto window = New<DwellingShowWindowAction>(home, userData);
    window->isModal = true;
    return window;
}

// Only points at the house.
class ConcreteCharacterSettleHelper : public CharacterSettleHelper {
public:
    // Only the library id is taken from the character. Others with the same library id match as
    // well, and the reference is not needed after construction.
    ConcreteCharacterSettleHelper(const CharacterModel& character, IUserData* userData)
        : CharacterSettleHelper(Wanted{{character.libraryId()}, {}}, {}, Tags(), userData) {}

protected:
    Ref<IAction> GetShowObjectAction(ObjectModel*) override { return {}; }
};

// The house's window opens above the others, which stay.
class ConcreteCharacterSettleWindowHelper : public ConcreteCharacterSettleHelper {
public:
    using ConcreteCharacterSettleHelper::ConcreteCharacterSettleHelper;

protected:
    // A pending house has no window to offer here, so the windows close and the map points at it.
    // Otherwise the build window is preferred, and the dwelling window is used when the object
    // gives none. Neither of these two closes what is already open.
    Ref<IAction> UpdateShowReadyObjectAction(ObjectModel* object) override {
        if (object->IsPendingNow()) return CloseWindowsAnd(GetShowOnMapAction(object));
        Ref<IAction> window = object->GetShowBuildWindowAction();
        if (!window) window = ShowDwellingAboveOthers(object, userData);
        return New<ActionContainer>(std::vector{window, GetShowOnMapAction(object)});
    }
};

// Looks for one particular house by its instance id, while the other helpers search by kind. The
// base gets no ids or tags because GetObjects replaces the search.
class FindDwellingAndOpenWindowHelper : public FindObjectHelper {
public:
    FindDwellingAndOpenWindowHelper(int dwellingId, IUserData* userData)
        : FindObjectHelper({}, Tags(), userData), dwellingId(dwellingId) {}

protected:
    // Ignores the ids passed in. If the house no longer exists the list is empty, so a null
    // pointer never enters it.
    Objects GetObjects(const std::vector<int>&) const override {
        ObjectModel* home = userData->locationHandler()->GetObjectInstance(dwellingId);
        return home ? Objects{home} : Objects();
    }
    // As above, a pending house is only pointed at. In the other case the map action stands before
    // the window in the container.
    Ref<IAction> UpdateShowReadyObjectAction(ObjectModel* object) override {
        if (object->IsPendingNow()) return CloseWindowsAnd(GetShowOnMapAction(object));
        return New<ActionContainer>(std::vector{GetShowOnMapAction(object), GetShowObjectAction(object)});
    }
    // A finished house opens its dwelling window as a modal one and not through its main action.
    Ref<IAction> GetConstructedObjectAction(ObjectModel* object) override {
        return ShowDwellingAboveOthers(object, userData);
    }

private:
    const int dwellingId;
};

// The house where one of them lives.
class CharacterEvictHelper : public CharacterSettleHelper {
public:
    // Takes over UpdateAction from settling and changes its parts: who is a target, which house is
    // suitable and which comes first.
    CharacterEvictHelper(Wanted wanted, IUserData* userData)
        : CharacterSettleHelper(std::move(wanted), {}, Tags(), userData) {}
    // Goes from each character's dwelling to the kind of that house, because GetObjects searches
    // by kind. Other houses of the same kind are therefore found too, and PriorityFunction has to
    // put the real home first. If nobody has a house, all dwelling kinds are used.
    std::vector<int> GetObjectIds() override {
        std::vector<int> ids;
        for (auto& one : characters)
            if (auto* home = userData->locationHandler()->GetObjectInstance(one->dwellingId()))
                ids.push_back(home->libraryId());
        return ids.empty() ? CharacterSettleHelper::GetObjectIds() : ids;
    }

protected:
    // The inherited version drops those who are settled, and they are the very ones to be moved
    // out.
    Characters GetTargetCharacters() override { return characters; }
    // A full house is fine here, as nobody moves in.
    bool HasSuitableObject(const Objects& objects) const override { return !objects.empty(); }
    // The difference is 1 when only home1 is theirs, -1 when only home2 is, and 0 when both or
    // neither are. Only a tie falls back to the merits used for settling.
    int PriorityFunction(ObjectModel* home1, ObjectModel* home2) const override {
        const int preferred = IsTheirHome(home1) - IsTheirHome(home2);
        return preferred ? preferred : CharacterSettleHelper::PriorityFunction(home1, home2);
    }
    // Unlike settling, it hands the window no characters and asks for no upgrade button.
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override { return GetBuildOrMainAction(object); }

private:
    bool IsTheirHome(ObjectModel* home) const {
        return std::ranges::any_of(characters, [=](auto& one) { return one->IsSettledInDwelling(home->instanceId()); });
    }
};

// Where they can work; first they must be there.
class CharacterStartWorkHelper : public FindObjectForCharacterHelper {
public:
    using FindObjectForCharacterHelper::FindObjectForCharacterHelper;
    // The characters must be read before GetObjectIds, which uses their locations. After that come
    // the preconditions in order: the characters are there, they are on the target location, and
    // only then is a workplace searched for.
    void UpdateAction() override {
        characters = GetCharacters();
        const Objects candidates = GetObjects(GetObjectIds());
        if (candidates.empty() || isVisiting()) return FindObjectHelper::UpdateAction();
        auto here = std::ranges::find_if(candidates, [](auto& object) { return object->isOnActiveLocation(); });
        // A workplace on the active location is preferred; failing that, the last candidate
        // decides. With candidates on locations 2, 1 and 3, the target is 1 if the player is on 1,
        // and 3 if the player is on 4.
        const int target = (here == candidates.end() ? candidates.back() : *here)->locationId();
        if (!IsCharactersUnlocked(characters)) action = GetUnlockCharacterAction();
        else if (IsCharactersOnTargetLocation(characters, target)) FindObjectHelper::UpdateAction();
        else action = GetSettleAction(target);
    }
    // Ids given by the condition are used as they are. Otherwise the list is built anew on each
    // call, because it depends on where the characters are now.
    std::vector<int> GetObjectIds() override {
        if (!objectIds.empty()) return objectIds;
        std::vector<int> places, ids;
        bool cross = false;
        for (auto& one : characters) {
            places.push_back(one->locationId());
            cross |= one->canCrossLocationResettle();
        }
        // Library data stands in only when no character was found. The loop then takes the wanted
        // ids; in the other case it runs over an empty list, so current locations are not mixed
        // with the original ones.
        for (int id : characters.empty() ? wanted.ids : std::vector<int>()) {
            auto* one = Library::Instance().GetCharacterData(id);
            if (!one) continue;
            places.push_back(one->locationId);
            cross |= one->canCrossLocationResettle();
        }
        const auto workplaces = Library::Instance().GetObjectsByTypes(
            {ObjectType::TYPE_FACTORY, ObjectType::TYPE_EXPLORING, ObjectType::TYPE_QUEUE_FACTORY,
             ObjectType::TYPE_LOCAL_WORKER_OBJECT});
        for (auto* definition : workplaces) {
            auto* own = As<LocalWorkerObjectData>(definition);  // one character's alone
            // An object without the local worker type is open to all. One with it counts only if
            // its owner is among the characters found, so with none found these objects drop out.
            const bool theirs = !own || std::ranges::any_of(characters, [own](auto& one) {
                return one->instanceId() == own->characterId();
            });
            // The location limit falls away as soon as one character can cross. If not, a
            // character on location 2 allows only the kinds defined for location 2.
            if (theirs && (cross || std::ranges::count(places, definition->locationId))) ids.push_back(definition->id);
        }
        return ids;
    }

protected:
    // A workplace with room that is not busy gives {1, 1, 1}, a full one that is not busy {1, 0,
    // 1} and a busy one {1, 0, 0}. Unbuilt ones give {0} and come last in vector order.
    Merits GetMerits(ObjectModel* object) const override {
        if (!object->isConstructed()) return {0};
        return {1, !object->isFull() && !object->isBusy(), !object->isBusy()};
    }
    // The window receives library ids here, while settling passes instance ids. The two setters
    // must not be swapped.
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        Ref<IAction> show = GetBuildOrMainAction(object);
        std::vector<int> kinds;
        for (auto& one : characters) kinds.push_back(one->libraryId());
        if (auto* window = As<ICharacterSettable>(show)) window->SetLibCharacterIds(kinds);
        return show;
    }

    // Filled at the start of UpdateAction; the choice of workplaces and the window both read it.
    Characters characters;
};

// Changes only the ranking of the workplaces, so the steps before work, such as unlocking and
// settling, stay the same.
class CharacterFinishWorkHelper : public CharacterStartWorkHelper {
public:
    using CharacterStartWorkHelper::CharacterStartWorkHelper;

protected:
    Merits GetMerits(ObjectModel* object) const override {
        if (!object->isConstructed()) return {0};
        // Workers are asked for only while the object is busy. A place where a wanted character
        // works gives {1, 1, 0}, a free one {1, 0, 1} and one busy with others {1, 0, 0}, so
        // finishing running work goes before starting new work.
        const auto workers = object->isBusy() ? object->GetWorkingCharacters() : Characters();
        return {1,
                std::ranges::any_of(
                    workers, [this](auto& one) { return one->IsSatisfactoryCharacter(wanted.ids, wanted.tags); }),
                !object->isBusy()};
    }
};

// Starting work with a given plan: the search for a workplace is inherited, and only the window is
// adjusted.
class FactoryStartPlanHelper : public CharacterStartWorkHelper {
public:
    FactoryStartPlanHelper(int planId, Wanted wanted, std::vector<int> objectIds, IUserData* userData)
        : CharacterStartWorkHelper(std::move(wanted), std::move(objectIds), Tags(), userData), planId(planId) {}

protected:
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        Ref<IAction> show = CharacterStartWorkHelper::GetShowObjectAction(object);
        auto* window = As<FarmShowWindowAction>(show);
        auto* farm = As<FarmModel>(object);
        // A plan can be set only on a farm window for a farm model. In other cases the action is
        // empty, so no window opens without the plan being looked for.
        if (!window || !farm) return {};
        for (auto& plan : farm->GetPlanModels())
            if (plan->libraryId() == planId) window->SetTargetPlan(plan);
        return show;
    }

private:
    const int planId;
};

// An object that characters work at for the quest alone. They start at once, if they can.
class CharacterStartFakeWorkHelper : public FindObjectForCharacterHelper, public IFakeWorkHelper {
public:
    // The mode is fixed to "all", whatever the condition says. The condition's tags are used
    // twice, once to find characters and once to find objects.
    CharacterStartFakeWorkHelper(const QuestConditionData& condition, IUserData* userData)
        : FindObjectForCharacterHelper(
              {condition.attribute().character_ids, condition.tags.value_or(std::vector<int>()), "all"},
              condition.objectIds(), condition.tags, userData),
          conditionId(condition.id),
          workTime(static_cast<float>(condition.attribute().time)) {}
    // The label follows the state of the work: "show" while a target object is known, "start"
    // otherwise.
    std::string GetButtonLabel() const override {
        return Translate(targetObject ? "ui_button_show" : "ui_button_start_fake_work");
    }
    // A target of another type, or null, clears the object. The label is stored, so it has to be
    // renewed here or the button would keep the old text.
    void SetTargetObject(IFakeWorkTarget* target) override {
        targetObject = As<FakeWorkTargetModel>(target);
        label = GetButtonLabel();
    }
    void UpdateAction() override {
        action = nullptr;
        if (isVisiting()) return;
        characters = GetCharacters();
        // The check for an empty list is needed because all_of is true for no characters, which
        // would let the helper go on with nobody.
        if (characters.empty() || !std::ranges::all_of(characters, &CharacterModel::IsActiveStatus))
            return Refuse("fake_work_inactive_character_popup");
        // Work that already runs is only shown. This comes before the check whether they can
        // start, which matters only for work still to be started.
        if (targetObject) {
            action = GetShowTargetObjectAction();
            return;
        }
        const Objects targets = GetObjects(GetObjectIds());
        if (targets.empty()) return FindObjectHelper::UpdateAction();
        if (!userData->locationHandler()->workerController()->IsCharactersCanStartWork(characters, workTime, false))
            return Refuse("ui_notification_cant_start_fake_work");
        // Without a target on the active location the player is sent to that of the last one
        // found. Unlocking and settling are dealt with only once a target is here.
        auto here = std::ranges::find_if(targets, [](auto& target) { return target->isOnActiveLocation(); });
        if (here == targets.end()) action = GetShowLocationsAction({targets.back()->locationId()});
        else if (!IsCharactersUnlocked(characters)) action = GetUnlockCharacterAction();
        else CheckWorkability((*here)->locationId());
    }

protected:
    // A single yes or no: only a built target that nobody is engaged at gets 1.
    Merits GetMerits(ObjectModel* object) const override {
        auto* target = As<FakeWorkTargetModel>(object);
        return {target && target->isConstructed() && !target->engaged()};
    }
    // The states are tested in turn: an engaged target is pointed at, one with a build window
    // opens that window, and only then is work started. The start action takes the characters who
    // can work and the condition's id, and if the target gives none the result is empty.
    Ref<IAction> UpdateShowReadyObjectAction(ObjectModel* object) override {
        auto* target = As<FakeWorkTargetModel>(object);
        if (!target) return {};
        if (target->engaged()) return CloseWindowsAnd(GetShowOnMapAction(target));
        if (auto build = target->GetShowBuildWindowAction())
            return CloseWindowsAnd(GetShowOnMapAction(target, false), build);
        auto start = target->GetStartWorkAction(GetUserCharacterIds(), conditionId);
        return start ? CloseWindowsAnd(start) : Ref<IAction>();
    }

private:
    // The action shows the message only when it is run, and translates it at that moment. It keeps
    // the bare pointer, so alias must be a string literal as in the calls above; the text of a
    // temporary string would be gone by then.
    void Refuse(const char* alias) {
        action = New<CustomAction>([ui = userData->uiModel(), alias] { ui->ShowErrorNotification(Translate(alias)); });
    }
    Ref<IAction> GetShowTargetObjectAction() {
        if (targetObject->isOnActiveLocation()) return CloseWindowsAnd(GetShowOnMapAction(targetObject));
        return GetShowLocationsAction({targetObject->locationId()});
    }
    // Leaves out those who cannot work now, so the list may be shorter than characters or empty.
    // CheckWorkability uses the empty case as a sign.
    std::vector<int> GetUserCharacterIds() const {
        std::vector<int> ids;
        for (auto& one : characters)
            if (one->canWork()) ids.push_back(one->instanceId());
        return ids;
    }
    // Settling comes first if someone is on another location, or if nobody can work and a settler
    // among them has no home. One homeless settler does not hold things up while another character
    // can work.
    void CheckWorkability(int locationId) {
        const bool homeless = GetUserCharacterIds().empty() && std::ranges::any_of(characters, [](auto& one) {
                                  return one->isSettler() && !one->isSettled();
                              });
        if (homeless || !IsCharactersOnTargetLocation(characters, locationId)) {
            action = GetSettleAction(locationId);
            return;
        }
        for (auto& one : characters) {
            // The first character who is not working ends the loop with the search for a target.
            // The map is pointed at a workplace only if all of them are at work, and then the last
            // one with a known place decides, since each overwrites the action.
            if (!one->isWorking()) return FindObjectHelper::UpdateAction();
            if (one->workObject) action = CloseWindowsAnd(GetShowOnMapAction(one->workObject));
            else if (one->workArea)
                action = CloseWindowsAnd(
                    New<ShowPointOnMap>(userData, one->workArea->GetHelperArrowPoint(userData->locationHandler()))
                        .get());
        }
        // Reached when all are working but none has an object or an area to point at.
        if (!action) FindObjectHelper::UpdateAction();
    }

    const int conditionId;
    const float workTime;
    Characters characters;
    Weak<FakeWorkTargetModel> targetObject;  // where the work runs
};

// The window of invitations.
class CharacterHireHelper : public Helper {
public:
    CharacterHireHelper(std::vector<int> characterIds, IUserData* userData)
        : Helper(userData), characterIds(std::move(characterIds)) {}
    // Wares of all the characters are put together before a window is chosen. A character without
    // wares is skipped, and with no wares at all the action stays empty.
    void UpdateAction() override {
        action = nullptr;
        if (isVisiting()) return;
        std::vector<int> eventIds;
        IEntityWaresHandler::CharacterWares wares;
        for (int id : characterIds) {
            const auto* found = userData->entityWaresHandler()->GetCharacterWares(id);
            if (found) wares.insert(wares.end(), found->begin(), found->end());
        }
        for (auto& ware : wares)
            if (As<EventRecruitWareModel>(ware)) eventIds.push_back(ware->libraryId());
        // Event invitations take precedence: with one event ware among three, the ware window
        // opens with that one id and the other two are left out. The hiring window gets the full
        // list only when there is no event ware.
        if (!eventIds.empty()) action = New<ShowWaresWindowAction>(userData, eventIds).get();
        else if (!wares.empty()) action = New<ShowHireWindowAction>(userData, wares).get();
    }

private:
    const std::vector<int> characterIds;
};

// The wardrobe of the first of them whom the player has, with these looks pointed out.
class CharacterAppearanceHelper : public FindObjectForCharacterHelper {
public:
    // The base gets no objects, because this helper works on the character itself and runs no
    // object search.
    CharacterAppearanceHelper(Wanted wanted, std::vector<int> appearanceIds, std::vector<int> outfitIds,
                              IUserData* userData)
        : FindObjectForCharacterHelper(std::move(wanted), {}, Tags(), userData),
          appearanceIds(std::move(appearanceIds)),
          outfitIds(std::move(outfitIds)) {}
    // The order of the ids decides, and the first one the player has ends the loop. Tags are not
    // looked at, so a condition with tags alone goes straight to unlocking.
    void UpdateAction() override {
        for (int id : wanted.ids) {
            const Characters owned = userData->locationHandler()->GetCharactersByLibraryId(id);
            if (owned.empty()) continue;
            action = GetShowCharacterCustomizationWindowAction(owned.front());
            return;
        }
        action = GetUnlockCharacterAction();
    }

private:
    Ref<IAction> GetShowCharacterCustomizationWindowAction(CharacterModel* character) {
        auto* applied = character->appearanceBehavior->GetAppliedAppearance();
        // With no looks named, the free outfit of the applied appearance is pointed out. It is
        // stored in the member, so later updates find the list filled and keep it.
        if (applied && appearanceIds.empty() && outfitIds.empty()) outfitIds.push_back(applied->GetFreeOutfitId());
        return CloseWindowsAnd(New<ShowCharacterCustomizationWindowAction>(character, appearanceIds, outfitIds));
    }

    std::vector<int> appearanceIds, outfitIds;
};

// Only outfits are pointed out.
class CharacterUnlockOutfitHelper : public CharacterAppearanceHelper {
public:
    // The empty appearance list keeps appearances out of the window. If the outfit list is empty
    // too, the free outfit is used as above.
    CharacterUnlockOutfitHelper(Wanted wanted, std::vector<int> outfitIds, IUserData* userData)
        : CharacterAppearanceHelper(std::move(wanted), {}, std::move(outfitIds), userData) {}
};

Ref<Helper> ForLooks(const QuestConditionData& condition, IUserData* userData) {
    auto& about = condition.attribute();
    return New<CharacterAppearanceHelper>(AnyOf(condition), about.appearance_ids, about.outfit_ids, userData);
}

Ref<Helper> ForOutfits(const QuestConditionData& condition, IUserData* userData) {
    return New<CharacterUnlockOutfitHelper>(AnyOf(condition), condition.attribute().outfit_ids, userData);
}

// For helpers whose constructor takes only the characters and the user data. Objects named by the
// condition are not passed on.
template<class H>
Ref<Helper> ForCharacters(const QuestConditionData& condition, IUserData* userData) {
    return New<H>(AnyOf(condition), userData);
}

// Who is chosen at compile time: AnyOf ignores the condition's compare mode, WantedBy keeps it.
// The condition's tags reach both the characters and the object search.
template<class H, auto Who>
Ref<Helper> ForCharactersAt(const QuestConditionData& condition, IUserData* userData) {
    return New<H>(Who(condition), condition.objectIds(), condition.tags, userData);
}

Ref<Helper> ForHiring(const QuestConditionData& condition, IUserData* userData) {
    return New<CharacterHireHelper>(condition.attribute().character_ids, userData);
}

// Without characters the plan alone matters, so the general plan helper takes over. With them, the
// factory kinds whose plans include the wanted one become the workplaces to search.
Ref<Helper> ForPlan(const QuestConditionData& condition, IUserData* userData) {
    auto& about = condition.attribute();
    if (about.character_ids.empty()) return CreatePlanStartHelper(userData, about.plan_id);
    std::vector<int> ids;
    auto isWanted = [&](auto& plan) { return plan->id == about.plan_id; };
    for (auto* one : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_FACTORY, ObjectType::TYPE_QUEUE_FACTORY}))
        if (auto* farm = As<FarmObjectData>(one); farm && std::ranges::any_of(farm->plans(), isWanted))
            ids.push_back(one->id);
    // Tags and mode come from the attributes here, not from the condition's own fields as in AnyOf
    // and WantedBy. An empty mode leaves the default "any" in place.
    Wanted wanted{about.character_ids, about.character_tags};
    if (!about.compareMode.empty()) wanted.compareMode = about.compareMode;
    return New<FactoryStartPlanHelper>(about.plan_id, wanted, ids, userData);
}

// The builder fixes how a condition is read. Settling and starting work respect its compare mode,
// while finishing work goes through AnyOf. A helper listed with ForCharacters needs a constructor
// without objects, and one with ForCharactersAt needs ids and tags as well.
const ConditionHelper characterKinds[] = {
    {"CharacterEvict", ForCharacters<CharacterEvictHelper>},
    {"CharacterFakeWork", ForCondition<CharacterStartFakeWorkHelper>},
    {"CharacterFinishWork", ForCharactersAt<CharacterFinishWorkHelper, AnyOf>},
    {"CharacterHaveAppearance", ForLooks},
    {"CharacterHire", ForHiring},
    {"CharacterSetAppearance", ForLooks},
    {"CharacterSettle", ForCharactersAt<CharacterSettleHelper, WantedBy>},
    {"CharacterStartWork", ForCharactersAt<CharacterStartWorkHelper, WantedBy>},
    {"CharacterUnlock", ForCharacters<CharacterUnlockHelper>},
    {"PlanStart", ForPlan},
    {"UnlockOutfit", ForOutfits},
};
}  // namespace

// Gives out the helper as its base type, as the class itself is visible only in this source file.
Ref<Helper> CreateConcreteCharacterSettleHelper(const CharacterModel& character, IUserData* userData) {
    return New<ConcreteCharacterSettleHelper>(character, userData);
}

// Differs from the function above in that the helper also opens the house's window.
Ref<Helper> CreateConcreteCharacterSettleWindowHelper(const CharacterModel& character, IUserData* userData) {
    return New<ConcreteCharacterSettleWindowHelper>(character, userData);
}

// Takes the id of a house instance, not of a kind.
Ref<Helper> CreateFindDwellingAndOpenWindowHelper(int dwellingId, IUserData* userData) {
    return New<FindDwellingAndOpenWindowHelper>(dwellingId, userData);
}

/*
 * Finds the next action that leads the player to a house for some characters, or to the house they
 * live in. CharacterSettleHelper::UpdateAction goes step by step: get missing characters, find a
 * house that can take them, change location, and at last let FindObjectHelper rank the houses and
 * open one. The other settle helpers keep that path and replace single steps, such as which houses
 * count, which one wins or what opens. UpdateAction fills characters and targetCharacters first,
 * and nearly everything after it reads them.
 */
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "features/characters/DwellingWindowModel.h"
#include "features/production/PlanActions.h"
#include "features/quests/helpers/DwellingHelpers.h"
#include "features/quests/helpers/FindObjectForCharacterHelper.h"
#include "foundation/Logger.h"
#include "world/characters/CharacterModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/ObjectStrategies.h"

namespace {
// A full house still counts while it has an upgrade. An object that isn't a DwellingModel gives
// false.
bool HasRoomOrCanGrow(ObjectModel* object) {
    auto* home = As<DwellingModel>(object);
    return home && (home->hasFreeSlot() || home->HasUpgrade());
}

// A house that can take somebody in, or a new one.
class FindDwellingHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    // A full house without an upgrade is dropped here, so the inherited search finds nothing built
    // and moves on to the storage and the wares, which is how a new house gets offered.
    bool FilterObjects(ObjectModel* object) const override {
        return FindObjectHelper::FilterObjects(object) && HasRoomOrCanGrow(object);
    }
};

// A house with room for them.
class CharacterSettleHelper : public FindObjectForCharacterHelper {
public:
    using FindObjectForCharacterHelper::FindObjectForCharacterHelper;
    // The order matters: GetTargetCharacters starts from characters, and GetObjects filters houses
    // by them. Each step that yields an action ends the search, and a step that yields none lets
    // the next one try.
    void UpdateAction() override {
        action = nullptr;
        if (isVisiting()) return;
        characters = GetCharacters();
        targetCharacters = GetTargetCharacters();
        // The list is empty both when no wanted character is present and when all of them have a
        // home. If nothing can be unlocked, the search still goes on to the houses.
        if (targetCharacters.empty()) action = GetUnlockCharacterAction();
        if (action) return;
        const auto ids = GetObjectIds();
        const Objects homes = GetObjects(ids);
        // The asked helper uses the unfiltered FindObjectHelper::GetObjects, so it may also find a
        // house on a location where none of the characters live.
        if (!HasSuitableObject(homes)) action = Ask(New<FindDwellingHelper>(ids, Tags(), userData));
        if (action) return;
        // The qualified call skips the override below, which would name one location. Here the
        // player gets the locations of all the houses.
        if (!homes.empty() && std::ranges::none_of(homes, [](auto& home) { return home->isOnActiveLocation(); }))
            action = FindObjectHelper::UpdateShowLocationPopupAction(homes);
        else if (IsCharactersUnlocked(GetTargetCharactersByCompareMode())) FindObjectHelper::UpdateAction();
        else action = GetUnlockCharacterAction();
    }
    // Ids given to the constructor win. An empty list is filled once with every dwelling in the
    // library and reused by later calls.
    std::vector<int> GetObjectIds() override {
        if (!objectIds.empty()) return objectIds;
        for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_DWELLING}))
            objectIds.push_back(definition->id);
        return objectIds;
    }

protected:
    virtual bool HasSuitableObject(const Objects& objects) const {
        return std::ranges::any_of(objects, [](auto& object) { return HasRoomOrCanGrow(object); });
    }
    // Those without a home among the houses that GetObjects returns. With characters 1, 2 and 3
    // and a house where 1 lives, 2 and 3 remain.
    virtual Characters GetTargetCharacters() {
        const Objects homes = GetObjects(GetObjectIds());
        Characters unsettled = characters;
        std::erase_if(unsettled, [&](auto& one) {
            return std::ranges::any_of(homes, [&](auto& home) { return one->IsSettledInDwelling(home->instanceId()); });
        });
        return unsettled;
    }
    // One character who can resettle across locations makes the houses of every location count.
    // Otherwise a house must share its location with at least one character, so an empty
    // characters list leaves no houses at all.
    Objects GetObjects(const std::vector<int>& ids) const override {
        Objects homes = userData->locationHandler()->GetObjectsByStrategy(ObjectStaticIdsStrategy(ids));
        if (std::ranges::any_of(characters, [](auto& one) { return one->canCrossLocationResettle(); })) return homes;
        std::erase_if(homes, [this](auto& home) {
            return std::ranges::none_of(characters, [&](auto& one) { return one->locationId() == home->locationId(); });
        });
        return homes;
    }
    // Compared from left to right, greater is better. A finished house with a free slot and no
    // upgrade, {1, 1, 0, 0}, beats a full one with an upgrade, {0, 1, 0, 1}. Stages are negated so
    // that 2 left beats 5 left.
    Merits GetMerits(ObjectModel* object) const override {
        auto* home = As<DwellingModel>(object);
        const int stagesLeft = object->isConstructed() ? 0 : object->CountBuildupsToConstruct();
        return {home && home->hasFreeSlot(), object->isConstructed(), -stagesLeft, object->HasUpgrade()};
    }
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        auto* home = As<DwellingModel>(object);
        if (!home) return {};
        Ref<IAction> show = GetBuildOrMainAction(home);
        // The window gets instance ids, so it can tell apart characters of the same library id.
        if (auto* window = As<ICharacterSettable>(show)) window->SetCharacterIds(GetTargetIds());
        // A full house can take nobody in before it is upgraded, so its window points at the
        // upgrade button.
        if (auto* window = As<ShowUpgradableObjectWindowAction>(show); window && !home->hasFreeSlot())
            window->SetShowUpgradeButton(true);
        return show;
    }
    // Needs a non-empty list, because SelectOptimalObject gives null for an empty one.
    // CharacterEvictHelper can get here while another house stands on the active location, since
    // it ranks the characters' own home above location.
    Ref<IAction> UpdateShowLocationPopupAction(const Objects& objects) override {
        return GetShowLocationsAction({SelectOptimalObject(objects)->locationId()});
    }

    std::vector<int> GetTargetIds() const {
        std::vector<int> ids;
        for (auto& one : GetTargetCharactersByCompareMode()) ids.push_back(one->instanceId());
        return ids;
    }

    // Both are set anew by UpdateAction. The second holds those still to be settled, or everybody
    // in CharacterEvictHelper.
    Characters characters, targetCharacters;

private:
    // "all" includes those who already have a home, "any" just the unsettled ones. Another mode
    // gives an empty list, and IsCharactersUnlocked is false for it too.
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
    CharacterSettleLocationHelper(Wanted wanted, int locationId, IUserData* userData)
        : CharacterSettleHelper(std::move(wanted), GetDwellingIds(locationId), Tags(), userData) {}

private:
    // Static because it runs in the constructor's initializer list, before the base class exists.
    static std::vector<int> GetDwellingIds(int locationId) {
        std::vector<int> ids;
        for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_DWELLING}))
            if (definition->locationId == locationId) ids.push_back(definition->id);
        return ids;
    }
};
}  // namespace

// The compare mode is left out on purpose of the call: the new Wanted falls back to "any", so the
// helper goes on as soon as one unsettled character is present.
Ref<IAction> FindObjectForCharacterHelper::GetSettleAction(int locationId) {
    return Ask(New<CharacterSettleLocationHelper>(Wanted{wanted.ids, wanted.tags}, locationId, userData));
}

namespace {
Ref<DwellingShowWindowAction> ShowDwellingAboveOthers(ObjectModel* home, IUserData* userData) {
    auto window = New<DwellingShowWindowAction>(home, userData);
    window->isModal = true;
    return window;
}

// Only points at the house.
class ConcreteCharacterSettleHelper : public CharacterSettleHelper {
public:
    // Wanted holds the library id, not the instance, so other characters with the same library id
    // match as well. The empty object list stands for every dwelling.
    ConcreteCharacterSettleHelper(const CharacterModel& character, IUserData* userData)
        : CharacterSettleHelper(Wanted{{character.libraryId()}, {}}, {}, Tags(), userData) {}

protected:
    // Without a window, UpdateShowReadyObjectAction still moves the map to the house.
    Ref<IAction> GetShowObjectAction(ObjectModel*) override { return {}; }
};

// The house's window opens above the others, which stay.
class ConcreteCharacterSettleWindowHelper : public ConcreteCharacterSettleHelper {
public:
    using ConcreteCharacterSettleHelper::ConcreteCharacterSettleHelper;

protected:
    // Only a pending house goes through CloseWindowsAnd. Otherwise the build window is taken if
    // the house has one, else the dwelling window with the target characters set.
    Ref<IAction> UpdateShowReadyObjectAction(ObjectModel* object) override {
        if (object->IsPendingNow()) return CloseWindowsAnd(GetShowOnMapAction(object));
        Ref<IAction> window = object->GetShowBuildWindowAction();
        if (!window) {
            const auto home = ShowDwellingAboveOthers(object, userData);
            home->SetCharacterIds(GetTargetIds());
            window = home;
        }
        return New<ActionContainer>(std::vector{window, GetShowOnMapAction(object)});
    }
};

// Looks for one given house instead of choosing among many. The id is that of the instance, not of
// its library definition.
class FindDwellingAndOpenWindowHelper : public FindObjectHelper {
public:
    FindDwellingAndOpenWindowHelper(int dwellingId, IUserData* userData)
        : FindObjectHelper({}, Tags(), userData), dwellingId(dwellingId) {}

protected:
    // The ids passed in are ignored, as the constructor hands the base class none. A house that no
    // longer exists gives an empty list.
    Objects GetObjects(const std::vector<int>&) const override {
        ObjectModel* home = userData->locationHandler()->GetObjectInstance(dwellingId);
        return home ? Objects{home} : Objects();
    }
    // Unlike the base class, it leaves open windows alone unless the house is pending.
    Ref<IAction> UpdateShowReadyObjectAction(ObjectModel* object) override {
        if (object->IsPendingNow()) return CloseWindowsAnd(GetShowOnMapAction(object));
        return New<ActionContainer>(std::vector{GetShowOnMapAction(object), GetShowObjectAction(object)});
    }
    // Reached through the inherited GetShowObjectAction when the house has no build window to
    // show.
    Ref<IAction> GetConstructedObjectAction(ObjectModel* object) override {
        return ShowDwellingAboveOthers(object, userData);
    }

private:
    const int dwellingId;
};

// The house where one of them lives.
class CharacterEvictHelper : public CharacterSettleHelper {
public:
    CharacterEvictHelper(Wanted wanted, IUserData* userData)
        : CharacterSettleHelper(std::move(wanted), {}, Tags(), userData) {}
    // Collects library ids, so other houses of the same kind pass GetObjects too. PriorityFunction
    // then picks out the one they live in. If no home is found, any dwelling will do.
    std::vector<int> GetObjectIds() override {
        std::vector<int> ids;
        for (auto& one : characters)
            if (auto* home = userData->locationHandler()->GetObjectInstance(one->dwellingId()))
                ids.push_back(home->libraryId());
        return ids.empty() ? CharacterSettleHelper::GetObjectIds() : ids;
    }

protected:
    // The base version would remove exactly those who have a home, and they are the ones wanted
    // here.
    Characters GetTargetCharacters() override { return characters; }
    // A full house is fine, since nobody moves in.
    bool HasSuitableObject(const Objects& objects) const override { return !objects.empty(); }
    // The difference of two bools is 1, 0 or -1. Their own home wins even over a house on the
    // active location; other pairs are ranked as usual.
    int PriorityFunction(ObjectModel* home1, ObjectModel* home2) const override {
        const int preferred = IsTheirHome(home1) - IsTheirHome(home2);
        return preferred ? preferred : CharacterSettleHelper::PriorityFunction(home1, home2);
    }
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override { return GetBuildOrMainAction(object); }

private:
    bool IsTheirHome(ObjectModel* home) const {
        return std::ranges::any_of(characters, [=](auto& one) { return one->IsSettledInDwelling(home->instanceId()); });
    }
};

// ForCharacters builds its Wanted with AnyOf, so eviction uses mode "any" whatever the condition
// says. Settling takes the mode, object ids and tags from the condition.
const ConditionHelper settleKinds[] = {
    {"CharacterEvict", ForCharacters<CharacterEvictHelper>},
    {"CharacterSettle", ForCharactersAt<CharacterSettleHelper, WantedBy>},
};
}  // namespace

Ref<Helper> CreateConcreteCharacterSettleHelper(const CharacterModel& character, IUserData* userData) {
    return New<ConcreteCharacterSettleHelper>(character, userData);
}

Ref<Helper> CreateConcreteCharacterSettleWindowHelper(const CharacterModel& character, IUserData* userData) {
    return New<ConcreteCharacterSettleWindowHelper>(character, userData);
}

Ref<Helper> CreateFindDwellingAndOpenWindowHelper(int dwellingId, IUserData* userData) {
    return New<FindDwellingAndOpenWindowHelper>(dwellingId, userData);
}

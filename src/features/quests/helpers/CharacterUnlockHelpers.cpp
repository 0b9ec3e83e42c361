/*
 * Leads to what brings characters to the player. CharacterUnlockHelper tries the objects named as
 * unlockers in the character data, then the unlock objects tied to the character, then wares, and
 * falls back on the characters' locations. CharacterHireHelper skips the objects and goes straight
 * to the wares for hiring. Both take wares just for characters whose location is active and
 * remember the other locations in case no ware is left. Other helpers enter through
 * GetUnlockCharacterAction.
 */
#include "app/base/IUserData.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/economy/Wares.h"
#include "data/library/Library.h"
#include "data/objects/Unlocks.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/CharacterWareModel.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/actions/WareActions.h"
#include "features/quests/helpers/FindObjectForCharacterHelper.h"

namespace {
// What brings a character: its house or its cage, or an invitation.
class CharacterUnlockHelper : public FindObjectForCharacterHelper {
public:
    CharacterUnlockHelper(Wanted wanted, IUserData* userData)
        : FindObjectForCharacterHelper(std::move(wanted), {}, Tags(), userData) {}
    // On a visit, the result of the inherited search stands, even if it is empty.
    void UpdateAction() override {
        FindObjectHelper::UpdateAction();
        if (action || isVisiting()) return;
        action = GetCharacterUnlockerAction();
        if (!action) action = GetWareAction();
    }
    // Works from the wanted ids alone; tags add nothing here. An id without character data is
    // skipped.
    std::vector<int> GetObjectIds() override {
        std::vector<int> ids;
        for (int id : wanted.ids)
            if (auto* character = Library::Instance().GetCharacterData(id))
                for (auto* object : character->GetUnlockers()) ids.push_back(object->id);
        return ids;
    }

protected:
    // Built beats unbuilt, as {1} is greater than {0, -2}. Among unbuilt ones {0, -2} beats {0,
    // -5}: fewer stages left win.
    Merits GetMerits(ObjectModel* object) const override {
        if (object->isConstructed()) return {1};
        return {0, -object->CountBuildupsToConstruct()};
    }
    // The object is shown on the map and nothing is opened.
    Ref<IAction> GetShowObjectAction(ObjectModel*) override { return {}; }

private:
    // Goes the other way round than GetObjectIds: from each unlock object to the character named
    // in its attributes. The plain FindObjectHelper it asks may open windows, unlike this class.
    Ref<IAction> GetCharacterUnlockerAction() {
        std::vector<int> ids;
        for (auto* object : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_CHARACTER_UNLOCK})) {
            auto* unlock = As<CharacterUnlockAttributes>(object->GetAttributes());
            if (unlock && std::ranges::count(wanted.ids, unlock->characterId)) ids.push_back(object->id);
        }
        return ids.empty() ? Ref<IAction>() : Ask(New<FindObjectHelper>(ids, Tags(), userData));
    }

    // One usable ware is enough to open the window, and the collected places are then dropped.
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
            // A ware without limit data for the player's level is left out.
            for (auto* ware : character->GetWares())
                if (ware->GetLevelLimitData(level, true)) wares.push_back(ware->id);
        }
        if (wares.empty()) return GetShowLocationsAction(places);
        return New<ShowWaresWindowAction>(userData, wares);
    }
};
}  // namespace

// Passes the whole Wanted on, but the unlock search reads just its ids.
Ref<IAction> FindObjectForCharacterHelper::GetUnlockCharacterAction() {
    return Ask(New<CharacterUnlockHelper>(wanted, userData));
}

namespace {
// The window for hiring, at the place where they can be hired.
class CharacterHireHelper : public Helper {
public:
    CharacterHireHelper(std::vector<int> characterIds, IUserData* userData)
        : Helper(userData), characterIds(std::move(characterIds)) {}
    // Characters without library data or without wares are skipped, so they add no location
    // either.
    void UpdateAction() override {
        action = nullptr;
        if (isVisiting()) return;
        std::vector<int> eventIds, places;
        IEntityWaresHandler::CharacterWares wares;
        for (int id : characterIds) {
            auto* character = Library::Instance().GetCharacterData(id);
            const auto* found = userData->entityWaresHandler()->GetCharacterWares(id);
            if (!character || !found) continue;
            if (userData->locationHandler()->IsActiveLocation(character->locationId))
                wares.insert(wares.end(), found->begin(), found->end());
            else places.push_back(character->locationId);
        }
        // Event wares come first: with two plain wares and one event ware, the window lists that
        // one alone. Without an event ware, the hiring window gets all of them.
        for (auto& ware : wares)
            if (As<EventRecruitWareModel>(ware)) eventIds.push_back(ware->libraryId());
        if (!eventIds.empty()) action = New<ShowWaresWindowAction>(userData, eventIds).get();
        else if (!wares.empty()) action = New<ShowHireWindowAction>(userData, wares).get();
        else action = GetShowLocationsAction(places);
    }

private:
    const std::vector<int> characterIds;
};

// Takes the characters by id; the condition's tags and compare mode play no part.
Ref<Helper> ForHiring(const QuestConditionData& condition, IUserData* userData) {
    return New<CharacterHireHelper>(condition.attribute().character_ids, userData);
}

const ConditionHelper unlockKinds[] = {
    {"CharacterHire", ForHiring},
    {"CharacterUnlock", ForCharacters<CharacterUnlockHelper>},
};
}  // namespace

#pragma once
#include "features/quests/helpers/FindObjectHelper.h"

// Which characters a condition means, and whether it wants all of them.
struct Wanted {
    std::vector<int> ids, tags;
    std::string compareMode = "any";
};

Wanted AnyOf(const QuestConditionData& condition);
Wanted WantedBy(const QuestConditionData& condition);

class FindObjectForCharacterHelper : public FindObjectHelper {
public:
    using Characters = ILocationHandler::Characters;
    FindObjectForCharacterHelper(Wanted wanted, std::vector<int> objectIds, const Tags& objectTags, IUserData* userData)
        : FindObjectHelper(std::move(objectIds), objectTags, userData), wanted(std::move(wanted)) {}

protected:
    Characters GetCharacters() const;  // wherever they live
    bool IsCharactersUnlocked(const Characters& characters) const;
    bool IsCharactersOnTargetLocation(const Characters& characters, int locationId) const;
    Ref<IAction> GetUnlockCharacterAction();
    Ref<IAction> GetSettleAction(int locationId);  // first they must live there

    const Wanted wanted;
};

// Only what would use the object up is left to the player.
Ref<IAction> GetBuildOrMainAction(ObjectModel* object);

// For tables of kinds: helpers that also need to know who is meant.
template<class H>
Ref<Helper> ForCharacters(const QuestConditionData& condition, IUserData* userData) {
    return New<H>(AnyOf(condition), userData);
}

template<class H, auto Who>
Ref<Helper> ForCharactersAt(const QuestConditionData& condition, IUserData* userData) {
    return New<H>(Who(condition), condition.objectIds(), condition.tags, userData);
}

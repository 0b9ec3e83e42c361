/*
 * Leads the player to a character's wardrobe for conditions about appearances and outfits. The
 * table picks a builder, which passes the wanted ids and looks to a helper, and UpdateAction opens
 * the window for the first owned character or falls back to unlocking one.
 */
#include "app/base/IUserData.h"
#include "features/characters/customization/AppearanceBehavior.h"
#include "features/characters/customization/AppearanceModel.h"
#include "features/characters/customization/CustomizationActions.h"
#include "features/quests/helpers/FindObjectForCharacterHelper.h"
#include "world/characters/CharacterModel.h"

namespace {
// The wardrobe of the first of them whom the player has, with these looks pointed out.
class CharacterAppearanceHelper : public FindObjectForCharacterHelper {
public:
    CharacterAppearanceHelper(Wanted wanted, std::vector<int> appearanceIds, std::vector<int> outfitIds,
                              IUserData* userData)
        : FindObjectForCharacterHelper(std::move(wanted), {}, Tags(), userData),
          appearanceIds(std::move(appearanceIds)),
          outfitIds(std::move(outfitIds)) {}
    // Ids are tried in their given order and tags are not consulted. Several characters with the
    // same id are represented by the first.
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
        // Only when no looks were named is the free outfit added. The member keeps it, so a later
        // update does not choose again.
        if (applied && appearanceIds.empty() && outfitIds.empty()) outfitIds.push_back(applied->GetFreeOutfitId());
        return CloseWindowsAnd(New<ShowCharacterCustomizationWindowAction>(character, appearanceIds, outfitIds));
    }

    std::vector<int> appearanceIds, outfitIds;
};

// Only outfits are pointed out.
class CharacterUnlockOutfitHelper : public CharacterAppearanceHelper {
public:
    // Passing no appearances leaves the outfit list as the only thing to point out.
    CharacterUnlockOutfitHelper(Wanted wanted, std::vector<int> outfitIds, IUserData* userData)
        : CharacterAppearanceHelper(std::move(wanted), {}, std::move(outfitIds), userData) {}
};

Ref<Helper> ForLooks(const QuestConditionData& condition, IUserData* userData) {
    auto& about = condition.attribute();
    return New<CharacterAppearanceHelper>(AnyOf(condition), about.appearance_ids, about.outfit_ids, userData);
}

// Appearance ids in the condition are not read here, unlike in ForLooks.
Ref<Helper> ForOutfits(const QuestConditionData& condition, IUserData* userData) {
    return New<CharacterUnlockOutfitHelper>(AnyOf(condition), condition.attribute().outfit_ids, userData);
}

// Having and setting an appearance share one builder, since both lead to the same window.
const ConditionHelper outfitKinds[] = {
    {"CharacterHaveAppearance", ForLooks},
    {"CharacterSetAppearance", ForLooks},
    {"UnlockOutfit", ForOutfits},
};
}  // namespace

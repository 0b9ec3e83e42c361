/*
 * Picks an action that leads the player to a new character, and runs it. Wares from the build
 * menu's character category come first, shown in a window. Without any, the best unlocking object
 * on the map is shown. While visiting, or with nothing found, no action is set and Execute does
 * nothing.
 */
#include "world/characters/FindCharacterUnlockerHelper.h"
#include "app/IUserData.h"
#include "data/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "features/actions/GoToActions.h"
#include "features/actions/WareActions.h"
#include "features/wares/EntityWaresHandler.h"
#include "features/wares/WareModel.h"
#include "world/ObjectModel.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/ILocationHandler.h"

void FindCharacterUnlockerHelper::Execute() {
    UpdateAction();
    // The local copy keeps the action alive should running it lead to another UpdateAction.
    if (auto chosen = action) chosen->Execute();
}

std::vector<int> FindCharacterUnlockerHelper::GetObjectIds() const {
    std::vector<int> ids;
    // A locationId of 0 counts everywhere; other objects must belong to the active location.
    for (auto& [id, object] : Library::Instance().objects)
        if (object->type() == ObjectType::TYPE_CHARACTER_UNLOCK && (object->locationId == 0 || userData->locationHandler()->IsActiveLocation(object->locationId))) ids.push_back(id);
    return ids;
}

// A positive result favours unlocker1. Being on the active location outweighs being constructed,
// and between two unfinished ones fewer remaining buildups win: with 1 left against 3, the result
// is 3 - 1 = 2.
int FindCharacterUnlockerHelper::PriorityFunction(ObjectModel* unlocker1, ObjectModel* unlocker2) const {
    if (const int here = unlocker1->isOnActiveLocation() - unlocker2->isOnActiveLocation()) return here;
    if (const int done = unlocker1->isConstructed() - unlocker2->isConstructed()) return done;
    return unlocker1->isConstructed() ? 0 : unlocker2->CountBuildupsToConstruct() - unlocker1->CountBuildupsToConstruct();
}

void FindCharacterUnlockerHelper::UpdateAction() {
    action = nullptr;
    auto* locations = userData->locationHandler();
    if (locations->isVisiting()) return;
    std::vector<int> wares;
    const auto categories = Library::Instance().GetBuildMenuCategoriesByNames({"characters"});
    if (auto* handler = static_cast<EntityWaresHandler*>(userData->entityWaresHandler()); handler && !categories.empty())
        for (auto& ware : handler->GetWaresByCategory(*categories[0]->wareStrategy(), false)) wares.push_back(ware->libraryId());
    if (!wares.empty()) {
        action = New<ShowWaresWindowAction>(userData, wares);
        return;
    }
    const std::vector<int> ids = GetObjectIds();
    AvatarModel* avatar = locations->GetAvatar();
    auto distance = [&](ObjectModel* object) { return avatar ? (object->GetPosition() - avatar->GetPosition()).length() : 0; };
    Ref<ObjectModel> best;
    for (auto& object : locations->GetObjectsByType(ObjectType::TYPE_CHARACTER_UNLOCK, false, false)) {
        if (!std::ranges::count(ids, object->libraryId())) continue;
        // The first match always wins, since there is nothing to compare it with. On a tie the one
        // nearer to the avatar is taken; without an avatar each distance is 0 and the earlier one
        // stays.
        const int better = best ? PriorityFunction(object, best) : 1;
        if (better > 0 || (better == 0 && distance(object) < distance(best))) best = object;
    }
    if (best) action = New<ShowObjectOnMapAction>(best);
}

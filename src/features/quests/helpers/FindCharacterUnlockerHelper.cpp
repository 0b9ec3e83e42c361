/*
 * Opens the wares of the build menu's "characters" category if there are any. Otherwise it runs
 * the inherited search over the character unlock objects that belong to the active location.
 */
#include "features/quests/helpers/FindCharacterUnlockerHelper.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "features/economy/wares/EntityWaresHandler.h"
#include "features/economy/wares/WareModel.h"
#include "features/hud/actions/WareActions.h"
#include "world/entities/ObjectModel.h"

std::vector<int> FindCharacterUnlockerHelper::GetObjectIds() {
    std::vector<int> ids;
    for (auto* object : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_CHARACTER_UNLOCK}))
        if (userData->locationHandler()->IsActiveLocation(object->locationId)) ids.push_back(object->id);
    return ids;
}

// Greater is better: built {1} beats {0, -1}, which beats {0, -3} with more stages left.
std::vector<int> FindCharacterUnlockerHelper::GetMerits(ObjectModel* unlocker) const {
    if (unlocker->isConstructed()) return {1};
    return {0, -unlocker->CountBuildupsToConstruct()};
}

void FindCharacterUnlockerHelper::UpdateAction() {
    action = nullptr;
    if (isVisiting()) return;
    std::vector<int> wares;
    const auto categories = Library::Instance().GetBuildMenuCategoriesByNames({"characters"});
    // Without the handler or the category, wares stays empty and the object search takes over. The
    // empty check also guards categories[0].
    if (auto* handler = As<EntityWaresHandler>(userData->entityWaresHandler()); handler && !categories.empty())
        for (auto& ware : handler->GetWaresByCategory(*categories[0]->wareStrategy(), false))
            wares.push_back(ware->libraryId());
    if (wares.empty()) FindObjectHelper::UpdateAction();
    else action = New<ShowWaresWindowAction>(userData, wares);
}

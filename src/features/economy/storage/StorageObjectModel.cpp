#include "features/economy/storage/StorageObjectModel.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageHandler.h"
#include "world/actions/ObjectActions.h"

namespace {
class ShowStorageWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    void ShowWindow() override { userData->resourcesHandler()->storageHandler->ShowMainStorageWindow(); }
};
}  // namespace

// The building outlives the action, and the action would keep it: made anew each time.
Ref<IEntityAction> StorageObjectModel::GetMainAction() { return New<ShowStorageWindowAction>(this, userData); }

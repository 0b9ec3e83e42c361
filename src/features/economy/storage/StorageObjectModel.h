#pragma once
#include "world/entities/ObjectModel.h"

// The building that opens the storage.
class StorageObjectModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    Ref<IEntityAction> GetMainAction() override;
};

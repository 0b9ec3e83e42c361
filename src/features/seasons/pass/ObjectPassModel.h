#pragma once
#include "world/entities/ObjectModel.h"

class SeasonModel;

// Stands for a season on the map: a tap opens its pass.
class ObjectPassModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    SeasonModel* ObjectPass() const;
    Ref<IEntityAction> GetMainAction() override;
    void ShowPassWindow();
};

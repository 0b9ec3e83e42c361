/*
 * Declares the object through which customization is reached, and two plain object types that add
 * no behaviour of their own.
 */
#pragma once
#include "world/entities/ObjectModel.h"

class CustomizationObjectModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    Ref<IEntityAction> GetMainAction() override;
    /* Empty, so that GetMainAction is the way in and no build window is offered. */
    Ref<IEntityAction> GetShowBuildWindowAction() override { return {}; }

protected:
    float socialUseAlphaValue() const override { return 1; }
};

class COBungalowObjectModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
};
class COReceptionObjectModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
};

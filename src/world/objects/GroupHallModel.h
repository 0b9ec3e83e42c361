/*
 * Declares the group hall with its hooks for renderer and completion, and a group decoration type
 * that keeps the behaviour of ObjectModel.
 */
#pragma once
#include "world/entities/ObjectModel.h"

class UserGroupDecorationModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
};

class GroupHallModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    Ref<IEntityAction> GetMainAction() override;

protected:
    void InitRenderer() override;
    void AfterLastBuildup() override;
};

/*
 * Declares an object whose one interaction is a window; the action for the build window is
 * deliberately empty.
 */
#pragma once
#include "world/entities/ObjectModel.h"

class ComingSoonModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    std::string description() const;
    std::string imageUrl() const;
    Ref<IEntityAction> GetMainAction() override;
    Ref<IEntityAction> GetShowBuildWindowAction() override { return {}; }

protected:
    float socialUseAlphaValue() const override { return 1; }
};

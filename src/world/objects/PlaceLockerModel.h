#pragma once
#include "world/entities/ObjectModel.h"
#include "world/objects/IObjectDialog.h"

// Closes a place of the map until it is built up.
class PlaceLockerModel : public ObjectModel, public IObjectDialog {
public:
    using ObjectModel::ObjectModel;
    Ref<IEntityAction> GetShowBuildWindowAction() override;
    std::string GetActionAlias() const;
    const DialogData* dialogData() const override;

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    Sprite* GetBubbleRequirementsNotMetIcon() const override;
    Sprite* GetBubbleRequirementsMetIcon() const override;
};

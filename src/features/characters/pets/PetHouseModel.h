/*
 * The map object that houses a pet. It links to the pet through AttachPet, passes the pet's
 * changes on as its own changes of state, and overrides the drag and flip steps so that the pet
 * keeps up with the house.
 */
#pragma once
#include "world/objects/FakeWorkTargetModel.h"

class PetHouseObjectAttributes;
class PetModel;

// The home of one pet; it shows when that is hungry.
class PetHouseModel : public FakeWorkTargetModel {
public:
    using FakeWorkTargetModel::FakeWorkTargetModel;

    PetModel* GetPetModel() const;
    void AttachPet(PetModel* model);
    std::string GetDescription() const;
    GraphicStateData* GetConstructedState() override;
    Ref<IEntityAction> GetMainAction() override;
    Ref<IEntityAction> GetBuildAction() override;

    void AfterBuildCommandUpdate() override;
    void OnRestoreComplete() override;
    void StartDrag() override;
    void RemoveMovableView() override;
    void FlipHorizontal() override;

    int characterId = 0;  // of the player's pet, not of its kind
    // PetModel::Dismiss sets this back to false.
    bool showActionButtonHelper = false;

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    bool internalRemovable() const override;

private:
    const PetHouseObjectAttributes& houseAttributes() const;
    void ShowRenameWindow();
    void ChangePetModelHandler() { DispatchChangeStateSignal(); }

    // Weak, because the house doesn't own its pet and must cope with its being gone.
    Weak<PetModel> petModel;
};

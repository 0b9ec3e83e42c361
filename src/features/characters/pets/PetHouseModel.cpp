/*
 * Ties a pet house to the pet that lives in it: building, window, picture, removal and dragging
 * all take the pet into account. AttachPet makes the link in both directions, and from then on
 * each changeSignal of the pet makes the house announce a change of state, for which
 * GetConstructedState chooses between the hungry and the idle picture. The pet may be absent at
 * any time, so methods here test petModel before using it.
 */
#include "features/characters/pets/PetHouseModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/objects/Buildings.h"
#include "features/characters/pets/PetModel.h"
#include "features/characters/pets/PetsHandler.h"
#include "foundation/Logger.h"
#include "net/UserObjectData.h"
#include "net/UserRecords.h"
#include "ui/windows/WindowBaseModel.h"
#include "world/actions/ObjectCommands.h"
#include "world/actions/ObjectOperations.h"
#include "world/locations/ILocationHandler.h"

namespace {
// The pet comes with its house, and steps out of it.
class PetHouseBuildCommand : public ObjectBuildCommand {
public:
    PetHouseBuildCommand(ObjectModel* target, int wareId, Point characterStartPoint)
        : ObjectBuildCommand(target, wareId), characterStartPoint(characterStartPoint) {}

protected:
    void OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) override {
        // Without character data there is nobody to place; the command only logs this and adds no
        // pet.
        if (characters.empty())
            return Logger::LogWarn("PetHouseBuildCommand. Update characters data is null. " + ToString());
        userData->locationHandler()->AddNewCharacters(characters, characterStartPoint);
    }

private:
    const Point characterStartPoint;
};

class PetHouseBuildAction : public ObjectBuildAction {
public:
    using ObjectBuildAction::ObjectBuildAction;

protected:
    void SendBuildCommand() override {
        const int wareId = builtWare() ? builtWare()->wareId() : 0;
        // The point at which the pet will appear is drawn now and travels with the command,
        // because the characters only arrive with the answer.
        Send(New<PetHouseBuildCommand>(target, wareId, target->GetRandomBottomInnerBorderPoint()), wareCosts());
    }
};

class ShowPetHouseWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override {
        return userData->petsHandler()->GetPetWindowModel(As<PetHouseModel>(target));
    }
};
}  // namespace

const PetHouseObjectAttributes& PetHouseModel::houseAttributes() const {
    // A cast to a reference throws std::bad_cast if the attributes are of another kind, so there
    // is no null to test for.
    return dynamic_cast<PetHouseObjectAttributes&>(*staticModel->GetAttributes());
}
PetModel* PetHouseModel::GetPetModel() const { return petModel; }
std::string PetHouseModel::GetDescription() const { return Translate(houseAttributes().descriptionAlias); }
Ref<IEntityAction> PetHouseModel::GetBuildAction() { return New<PetHouseBuildAction>(this, userData); }

Ref<IEntityAction> PetHouseModel::GetMainAction() { return New<ShowPetHouseWindowAction>(this, userData); }

// A house without a pet counts as idle.
GraphicStateData* PetHouseModel::GetConstructedState() {
    return petModel && petModel->isHungry() ? houseAttributes().hungryState : houseAttributes().idleState;
}

void PetHouseModel::UpdateDomainProperties(const RawUserObjectData& record) {
    FakeWorkTargetModel::UpdateDomainProperties(record);
    auto* own = dynamic_cast<const RawPetHouseData*>(&record);
    // A record that lacks the id leaves the known one in place instead of resetting it to 0.
    if (own && own->pet_house) characterId = own->pet_house->character_id.value_or(characterId);
}

// Null detaches the pet, as PetModel::ClearBehaviors does when the pet goes away.
void PetHouseModel::AttachPet(PetModel* model) {
    // Attaching the same pet again must stop here, or the handler would be added to its
    // changeSignal once more.
    if (GetPetModel() == model) return;
    petModel = model;
    if (model) {
        model->petHouse = this;
        model->changeSignal.Add(this, &PetHouseModel::ChangePetModelHandler);
    }
    DispatchChangeStateSignal();
}

// A pet that follows or works blocks the removal; otherwise the base class decides. Asking has a
// visible effect, since each refusal shows the notification. A pet whose following time has run
// out is hungry and no longer a follower, so it doesn't block.
bool PetHouseModel::internalRemovable() const {
    if (!petModel || (!petModel->isFollower() && !petModel->isWorking()))
        return FakeWorkTargetModel::internalRemovable();
    ShowObjectNotification(Translate("ui_notification_remove_has_pet"));
    return false;
}

// A new pet gets its name

void PetHouseModel::AfterBuildCommandUpdate() {
    FakeWorkTargetModel::AfterBuildCommandUpdate();
    ShowRenameWindow();
}

void PetHouseModel::OnRestoreComplete() {
    FakeWorkTargetModel::OnRestoreComplete();
    ShowRenameWindow();
}

void PetHouseModel::ShowRenameWindow() {
    // Both callers may come too early: the house can be unfinished, its pet not attached yet, or
    // the game running without a UI.
    if (isConstructed() && petModel && userData->uiModel()) petModel->ShowRenameWindow(false);
}

// Its pet moves with it

void PetHouseModel::StartDrag() {
    FakeWorkTargetModel::StartDrag();
    if (petModel) petModel->OnStartMoveHome();
}

void PetHouseModel::RemoveMovableView() {
    FakeWorkTargetModel::RemoveMovableView();
    if (petModel) petModel->MoveToHome();
}

void PetHouseModel::FlipHorizontal() {
    FakeWorkTargetModel::FlipHorizontal();
    // During a drag the house has no final place yet, so the pet isn't sent now; RemoveMovableView
    // does that when the drag ends.
    if (petModel && !hasMovableView) petModel->MoveToHome();
}

/*
 * Keeps an order board's milestone progress in step with its records and picks the look that this
 * progress has earned. A record enters through UpdateDomainProperties, where Prepare builds the
 * milestones and their progress controller, and UpdateOrderboardProperties then hands that
 * controller the collected amount and the count of milestones reached. The controller passes the
 * amount on through animateSignal, at once or by way of a tween. GetConstructedState and
 * GetProductionResourceIds read the count back to choose a look and to list what can still be
 * earned.
 */
#include "features/orders/PhaseOrderboardModel.h"
#include "app/base/IUserData.h"
#include "data/graphics/GraphicStates.h"
#include "engine/scene/Tween.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/orders/OrderActions.h"
#include "features/orders/OrderModel.h"
#include "net/UserObjectData.h"

// Both initialisers read the parameter, which hides the member of the same name, so the order of
// the two members does not matter here.
PhaseMilestone::PhaseMilestone(PhaseMilestoneData* milestoneData, IUserData* userData)
    : milestoneData(milestoneData),
      rewards(userData->resourcesHandler()->CreateCostModels(milestoneData->rewards, "")) {}

// The progress

PhaseOrderboardProgressController::PhaseOrderboardProgressController(std::vector<Ref<PhaseMilestone>> milestones,
                                                                     GameResource* milestoneResource)
    : milestones(std::move(milestones)),
      milestoneResource(milestoneResource),
      maxAmount(this->milestones.back()->milestoneData->amount) {}

// The amount is stored before the signal goes out, because the progress bar ignores the signal's
// argument and reads animatedAmount() instead.
void PhaseOrderboardProgressController::Show(int amount) {
    _animatedAmount = amount;
    animateSignal.Invoke(amount);
}

// destinationAmount takes the new value at once, so isMaxReached() is right even while the shown
// number is still climbing.
void PhaseOrderboardProgressController::SetProgress(int amount) {
    destinationAmount = amount;
    // An older tween must end first, or two of them would write the shown amount in turn.
    if (tween) std::exchange(tween, nullptr)->Kill();
    if (!_enableAnimation) return Show(amount);
    // The tween starts from whatever is shown now: with 12 on show and a new amount of 20 it runs
    // from 12 to 20, even if an earlier tween was cut short at 12.
    tween =
        Tween::To([this] { return _animatedAmount; }, [this](int value) { Show(value); }, amount, 1)->SetTarget(this);
}

// The index is a count, so it is one ahead of the position: 2 gives milestones[1]. A count past
// the end gives the last milestone, and 0 or less gives null before the cast to size_t could turn
// a negative into a huge number.
PhaseMilestone* PhaseOrderboardProgressController::GetCurrentMilestone() const {
    return _achievedMilestoneIndex < 1
               ? nullptr
               : milestones[std::min(milestones.size(), static_cast<size_t>(_achievedMilestoneIndex)) - 1].get();
}

// The board

PhaseOrderboardModel::~PhaseOrderboardModel() = default;

void PhaseOrderboardModel::Prepare() {
    // Runs again with later records, but stops here once there is an order controller, so the
    // progress controller that a window may be listening to is not replaced.
    if (_orderController || !userData) return;
    // Must come before the progress controller is made, since its constructor calls back() on the
    // list, which is undefined for an empty one.
    if (attributes().milestones.empty()) throw DataError("A phase board needs milestones");
    BaseOrderboardModel::Prepare();
    std::vector<Ref<PhaseMilestone>> milestones;
    for (auto& data : attributes().milestones) milestones.push_back(New<PhaseMilestone>(data, userData));
    progressController = New<PhaseOrderboardProgressController>(
        std::move(milestones), userData->resourcesHandler()->GetResource(attributes().milestoneResourceId));
}

void PhaseOrderboardModel::UpdateDomainProperties(const RawUserObjectData& record) {
    if (!_orderController) FakeWorkTargetModel::UpdateDomainProperties(record);
    Prepare();
    auto* own = dynamic_cast<const RawPhaseOrderboardUserObjectData*>(&record);
    UpdateOrderboardProperties(own && own->phase_orderboard ? &*own->phase_orderboard : nullptr);
}

void PhaseOrderboardModel::UpdateOrderboardProperties(const RawOrderboardLocationData* data) {
    BaseOrderboardModel::UpdateOrderboardProperties(data);
    // Without user data Prepare builds no controller, and there is no progress to set.
    if (!progressController) return;
    progressController->SetProgress(data->milestone_resource_amount.value_or(0));
    progressController->SetNumAchievedMilestone(data->milestone_index);
}

// Before the first milestone, or before there is a controller, the board keeps the default look of
// its static model.
GraphicStateData* PhaseOrderboardModel::GetConstructedState() {
    PhaseMilestone* reached = progressController ? progressController->GetCurrentMilestone() : nullptr;
    return reached ? reached->milestoneData->graphicState.get() : staticModel->GetDefaultConstructedState();
}

// Also what the milestones ahead bring.
std::vector<int> PhaseOrderboardModel::GetProductionResourceIds() const {
    std::vector<int> ids{baseRewardResourceId()};
    auto add = [&](int id) {
        // Keeps the ids unique and in order of first appearance, so the base reward stays in
        // front.
        if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
    };
    add(attributes().milestoneResourceId);
    // The count of milestones reached is also the position of the next one: with 2 of 4 reached,
    // the loop starts at index 2 and adds the rewards of the third and fourth. The max keeps a
    // negative count from becoming a huge size_t, which would skip them all.
    if (progressController)
        for (size_t i = static_cast<size_t>(std::max(0, progressController->achievedMilestoneIndex()));
             i < progressController->milestones.size(); ++i)
            for (auto& reward : progressController->milestones[i]->rewards) add(reward->resourceId());
    return ids;
}

void PhaseOrderboardModel::BonusProcess(const std::vector<Cost>& bonus) {
    BaseOrderboardModel::BonusProcess(bonus);
    UpdateBonus();
}

Ref<IEntityAction> PhaseOrderboardModel::GetShowWindowAction() {
    return New<PhaseOrderboardShowWindowAction>(this, userData);
}

void PhaseOrderboardModel::SendComplete(int slotIndex, Vec2 interfacePoint) {
    BaseOrderboardModel::SendComplete(slotIndex, interfacePoint);
    New<PhaseOrderCompleteAction>(this, userData, slotIndex, interfacePoint)->Execute();
    CreateVisit();
}

void PhaseOrderboardModel::SendSkip(int slotIndex) { New<PhaseOrderSkipAction>(this, userData, slotIndex)->Execute(); }

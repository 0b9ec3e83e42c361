/*
 * Prepares an exchange of ingredients for a target resource and decides when it may start.
 * Choosing an ingredient fills a slot or raises one; the slot's signal then leads to
 * OnSlotChange(), which refreshes the empty slots and announces a new total. That total, measured
 * against the target's exchange value, both closes the slots to further units and permits the
 * start. StartExchange() only gathers the costs and raises StartSignal.
 */
#include "features/pastimes/exchange/ExchangeController.h"
#include "app/base/IUserData.h"
#include "features/pastimes/exchange/ArtifactExchangeModel.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"

const ArtifactExchangeAttributes& ExchangeController::attributes() const { return objectModel->attributes(); }
ResourcesHandler* ExchangeController::resources() const { return objectModel->userData->resourcesHandler(); }

void ExchangeController::AfterNew() {
    CreateTargets();
    CreateIngredients();
    for (int index = 0; index < attributes().exchangeLimit; ++index) {
        _slots.push_back(New<ExchangeSlotModel>(this, index));
        // Filling, raising, lowering or releasing a slot reaches OnSlotChange() this way.
        _slots.back()->UpdateTotalValueSignal.Add(this, &ExchangeController::OnSlotChange);
    }
}

GameResource* ExchangeController::FindResource(int id) const {
    GameResource* resource = resources()->GetResource(id);
    if (!resource) Logger::LogError("[artifact exchange] Resource model not found. Id " + std::to_string(id));
    return resource;
}

void ExchangeController::CreateTargets() {
    if (attributes().targetResources.empty()) Logger::LogError("[artifact exchange] Empty target resources");
    int slotIndex = 0;
    for (auto& record : attributes().targetResources) {
        if (auto* resource = FindResource(record.resource_id))
            _targetResources.push_back(New<TargetResourceModel>(resource, record.amount, slotIndex, this));
        // Counted even when the resource is missing, so that slotIndex stays the record's place in
        // the attributes: if the second of three is unknown, the others keep 0 and 2. The start
        // command sends this index.
        ++slotIndex;
    }
    // GetTargetResources() relies on the level order. After sorting, a target's position may
    // differ from its slotIndex, which is why GetTargetResourceBySlotIndex() searches.
    std::ranges::stable_sort(_targetResources, {}, [](auto& target) {
        return std::pair(target->level(), target->resource->staticModel->nominalValue);
    });
}

void ExchangeController::CreateIngredients() {
    if (attributes().exchangeResources.empty()) Logger::LogError("[artifact exchange] Empty exchange resources");
    for (int id : attributes().exchangeResources)
        if (auto* resource = FindResource(id)) _ingredients.push_back(New<ExchangedIngredientModel>(resource, this));
}

void ExchangeController::Dispose() {
    ChangeTotalValueSignal.RemoveAll();
    ChangeTargetResourceSignal.RemoveAll();
    ClearSlots();
    _ingredients.clear();
    _slots.clear();
}

// What there is to choose

ExchangeController::Targets ExchangeController::GetTargetResources() const {
    Targets shown;
    // Stops after the first locked target, which is still included. This needs the list sorted by
    // level: with levels 1, 1, 3, 5 and only level 1 open, three targets are returned.
    for (auto& target : _targetResources) {
        shown.push_back(target);
        if (!target->isEnabledForLevel()) break;
    }
    return shown;
}

TargetResourceModel* ExchangeController::GetTargetResourceBySlotIndex(int slotIndex) const {
    const auto found = std::ranges::find(_targetResources, slotIndex, [](auto& target) { return target->slotIndex; });
    return found == _targetResources.end() ? nullptr : found->get();
}

ExchangeController::Ingredients ExchangeController::GetExchangedIngredients(const TargetResourceModel* target) const {
    // The list is a copy, but its models are shared, so setting Active below is seen by other
    // holders too. The target must not be null.
    Ingredients shown = _ingredients;
    if (!attributes().showZeroResources)
        std::erase_if(shown, [](auto& ingredient) { return ingredient->Resource->amount() == 0; });
    for (auto& ingredient : shown) ingredient->UpdateByTargetResource(target);
    std::ranges::stable_sort(shown, std::greater(), [](auto& ingredient) { return ingredient->Resource->amount(); });
    return shown;
}

void ExchangeController::HandleChangeTarget(TargetResourceModel* target) {
    // Stored before the signals, so that a listener asking a slot IsActiveTargetResource() gets
    // the answer for the new target.
    _activeTargetResource = target;
    UpdateSlots();
    ChangeTargetResourceSignal.Invoke(target);
}

// The slots

ExchangeController::Slots ExchangeController::GetOfferedSlots() const {
    Slots offered = _slots;
    // A slot holding the target's own resource counts for nothing: it is left out of the total and
    // out of the costs sent at the start.
    std::erase_if(offered, [](auto& slot) { return !slot->IsEngage() || slot->IsActiveTargetResource(); });
    return offered;
}

float ExchangeController::GetTotalPercentValue() const {
    int worth = 0;
    for (auto& slot : GetOfferedSlots()) worth += slot->cost->nominalValue();
    if (!_activeTargetResource || worth == 0) return 0;
    // A target without a value is reached by any offer that is worth something. Otherwise 90
    // offered for 120 gives 0.75 and 150 gives 1.25, as the ratio isn't capped.
    return _activeTargetResource->exchangeValue > 0 ? static_cast<float>(worth) / _activeTargetResource->exchangeValue
                                                    : 1;
}

bool ExchangeController::isOpen() const { return !objectModel->isBusy() && !objectModel->isProcessing(); }
bool ExchangeController::isTargetLocked() const {
    return _activeTargetResource && !_activeTargetResource->isEnabledForLevel();
}
// Filling ends once the offer suffices: with 90 of 120 in place, a unit worth 50 is still taken
// and makes 140, but the next is refused.
bool ExchangeController::canFillSlot() const { return isOpen() && !isTargetLocked() && !CanStartExchange(); }
bool ExchangeController::CanStartExchange() const { return isOpen() && GetTotalPercentValue() >= 1; }
bool ExchangeController::IsNotCompletelyFilledToExchange() const { return canFillSlot() && !GetOfferedSlots().empty(); }

// The one that holds it already, else the first empty one.
ExchangeSlotModel* ExchangeController::FindSlotFor(const ExchangedIngredientModel* ingredient) const {
    const int id = ingredient->Resource->instanceId();
    auto found =
        std::ranges::find_if(_slots, [=](auto& slot) { return slot->IsEngage() && slot->cost->resourceId() == id; });
    if (found == _slots.end()) found = std::ranges::find_if(_slots, [](auto& slot) { return !slot->IsEngage(); });
    return found == _slots.end() ? nullptr : found->get();
}

void ExchangeController::OnIngredientSelect(ExchangedIngredientModel* ingredient) {
    if (!canFillSlot()) return;
    ExchangeSlotModel* slot = FindSlotFor(ingredient);
    if (!slot) return ShowNotice("ui_exchange_slots_taken_alias");
    if (slot->IsEngage()) slot->HandleIncrease();
    else slot->Engage(ingredient->GetCost());
    // The unit is already counted by now; the flight only shows it, and
    // OnIngredientReachTargetSlot() redraws the slot afterwards.
    ingredient->OnAnimateIngredientToSlotSignal.Invoke(slot->SlotAnimationPoint);
}

void ExchangeController::OnIngredientReachTargetSlot(ExchangedIngredientModel* ingredient) {
    // Looked up anew, since the slot may have been released during the flight. Then the first
    // empty one is redrawn, or none if all are taken.
    if (ExchangeSlotModel* slot = FindSlotFor(ingredient)) slot->RedrawSlotSignal.Invoke();
    if (_activeTargetResource && IsNotCompletelyFilledToExchange())
        _activeTargetResource->AttractAttentionSignal.Invoke();
}

void ExchangeController::OnSlotSelect(ExchangeSlotModel* slot) {
    if (!slot->IsEngage() || slot->isFreeze) return;
    const auto owner = std::ranges::find(_ingredients, slot->cost->resourceId(),
                                         [](auto& ingredient) { return ingredient->Resource->instanceId(); });
    if (owner != _ingredients.end()) slot->OnAnimateIngredientFromSlotSignal.Invoke((*owner)->AnimationPoint);
}

void ExchangeController::UpdateSlots() {
    // Filled slots are passed over. A slot that has just been released is empty already, so it is
    // refreshed as well.
    for (auto& slot : _slots)
        if (!slot->IsEngage()) slot->ChangeSignal.Invoke();
}

void ExchangeController::OnSlotChange() {
    UpdateSlots();
    ChangeTotalValueSignal.Invoke();
}

void ExchangeController::ClearSlots() {
    for (auto& slot : _slots) slot->Clear();
}

void ExchangeController::FreezeSlots(bool value) {
    for (auto& slot : _slots) {
        // Empty slots and those already in the wanted state are skipped, so a repeated call leaves
        // their costs alone.
        if (!slot->IsEngage() || slot->isFreeze == value) continue;
        auto content = CostModel::Create(slot->cost->resource, slot->cost->GetAbsoluteDelta());
        value ? slot->SetFreezeCost(content) : slot->SetEditableCost(content);
    }
}

// The start

bool ExchangeController::IsTargetResourceActive(const TargetResourceModel* target) const {
    return objectModel->isBusy() && objectModel->slotId() == target->slotIndex;
}

const std::vector<Ref<CostModel>>& ExchangeController::GetExchangeCosts() {
    // Built on first use and kept, so later calls return the same models.
    if (_exchangeCosts.empty())
        _exchangeCosts = resources()->CreateCostModels(attributes().exchangeCosts, CostTarget::ARTIFACT_EXCHANGE_START);
    return _exchangeCosts;
}

bool ExchangeController::IsEnoughResourceToStart() { return resources()->CheckCostModels(GetExchangeCosts()); }
void ExchangeController::ShowPurchaseWindow(TargetResourceModel* target) { resources()->OpenPurchaseWindow(target); }

void ExchangeController::StartExchange() {
    std::vector<Cost> costs;
    // Negated to mark a loss: three units in a slot go out as -3.
    for (auto& slot : GetOfferedSlots()) costs.push_back({slot->cost->resourceId(), -slot->cost->GetAbsoluteDelta()});
    if (costs.empty()) return Logger::LogError("[artifact exchange] Enable to start exchange without resources");
    StartSignal.Invoke(costs);
}

void ExchangeController::ShowExchangeStartError() const {
    if (HasActiveExchangeTarget()) ShowExchangeInProgressErrorNotification();
    else ShowNotice("ui_exchange_ingredients_not_fill_alias");
}

void ExchangeController::ShowTargetLockedNotification() const {
    // Needs a chosen target, which isTargetLocked() guarantees when it is true.
    ShowNotice("ui_level_required", {{"level", std::to_string(_activeTargetResource->level())}});
}

void ExchangeController::ShowNotice(const char* alias, const Translator::Options& options) const {
    if (auto* ui = objectModel->userData->uiModel()) ui->ShowErrorNotification(Translate(alias, options));
}

/*
 * Reads farm, factory, local worker and queue factory records into attributes, and keeps each
 * farm's plans together with the resources they yield. FarmAttributes::Apply reads the common part
 * and then calls a virtual hook, which the factory and local worker replace; the queue factory
 * extends Apply itself instead. Plans arrive either through SetPlans, which replaces the list, or
 * through AfterCreateAttributes, which adds to it.
 */
#include "data/objects/Farms.h"
#include "data/economy/Plans.h"
#include "data/library/Library.h"
#include "data/raw/ProductionAttributes.h"
#include "net/UserObjectData.h"

void FarmAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawFarmObjectAttributes&>(raw);
    idleState = GetState(record.state_idle_id);
    busyState = GetState(record.state_busy_id);
    fullState = GetState(record.state_full_id);
    useCosts = CostData::CreateCosts(record.usage_costs);
    animationStateAlias = record.animation;
    actionAlias = record.action;
    commentators = record.commentators;
    changeTargetItemCount = record.commentators_change_target_count.value_or(3);
    useFeedMenu = record.use_feed_menu.value_or(0);
    // Comes last, so an override finds the common fields already filled.
    ApplySpecifiedObjectAttributes(record);
}

// The factory and local worker overrides do not call this version, so their cycleCount stays 0.
void FarmAttributes::ApplySpecifiedObjectAttributes(const RawFarmObjectAttributes& raw) {
    cycleCount = raw.cycle_count.value_or(0);
}

void FactoryAttributes::ApplySpecifiedObjectAttributes(const RawFarmObjectAttributes& raw) {
    auto& record = dynamic_cast<const RawFactoryObjectAttributes&>(raw);
    workerCapacity = record.capacity.value_or(0);
    planRatio = record.plan_ratio.value_or(0);
    // A missing config is replaced by a default one here, whereas a local worker refuses such a
    // record.
    workersConfigData.emplace(record.workers_config.value_or(RawWorkersConfigData()));
}

void LocalWorkerObjectAttributes::ApplySpecifiedObjectAttributes(const RawFarmObjectAttributes& raw) {
    auto& record = dynamic_cast<const RawLocalWorkerObjectAttributes&>(raw);
    characterId = record.character_id;
    // The exception leaves Apply with the common fields and characterId already set, so attributes
    // that threw here are only partly filled.
    if (!record.workers_config) throw std::runtime_error("workers_config must be not null");
    workersConfigData.emplace(*record.workers_config);
    characterStatusBoardFileId = record.character_status_board_file_id;
}

const std::string& LocalWorkerObjectAttributes::characterStatusBoardIconUrl() {
    // The address is looked up on first use and kept; an empty result is looked up again on the
    // next call.
    if (_characterStatusBoardIconUrl.empty())
        _characterStatusBoardIconUrl = Library::Instance().GetFileUrl(characterStatusBoardFileId);
    return _characterStatusBoardIconUrl;
}

void QueueFactoryAttributes::Apply(const RawObjectAttributes& raw) {
    FarmAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawQueueFactoryAttributes&>(raw);
    resultState = GetState(record.state_result_id);
    resultBusyState = GetState(record.state_result_busy_id);
    characterCount = record.character_count;
    // Each cost list stands for one slot, even an empty list: four lists make getMaxSlotCount()
    // return 4. The lists are appended, so Apply expects a fresh object.
    for (auto& costs : record.slot_costs) slotCosts.push_back(CostData::CreateCosts(costs));
    plans = dependencies.planDataHelper->GetPlansByIds(record.plan_ids);
    // With no config in the record the optional stays empty, unlike in a factory.
    if (record.workers_config) workersConfigData.emplace(*record.workers_config);
    lockedSlotImageId = record.locked_slot_image_id;
    discardedQueue = record.discarded_queue == 1;
    InterfaceZoom = record.interface_zoom.value_or(300);
    ZoomOffsetX = record.zoom_offset_x.value_or(0);
    ZoomOffsetY = record.zoom_offset_y.value_or(0);
}

void FarmObjectData::SetPlans(std::vector<Ref<PlanData>> value) {
    _plans = std::move(value);
    rewards.clear();
    // Gives one reward per plan in plan order, repeats included, so rewards[i] belongs to
    // _plans[i] after this call.
    for (auto& plan : _plans) rewards.push_back(Library::Instance().GetResourceData(plan->reward.resourceId));
}

// Appends a value only if no equal one is in the list, which keeps the order of first appearance.
// The search is linear. The value has its own type parameter because it need not be exactly the
// element type.
template<class T, class V>
static void AddNew(std::vector<T>& list, const V& value) {
    if (!std::ranges::count(list, value)) list.push_back(value);
}

const std::vector<AbstractResourceData*>& FarmObjectData::GetRewardPlans() {
    // Built on the first call from the plans held then, so these should be in place by that time.
    // The optional tells "not built" from "built but empty", which spares a new scan when there is
    // nothing to list. Plans giving A, B and B, C result in A, B, C.
    if (!_rewardPlans) {
        _rewardPlans.emplace();
        for (auto& plan : _plans)
            for (AbstractResourceData* resource : plan->GetRewardProductionResources()) AddNew(*_rewardPlans, resource);
    }
    return *_rewardPlans;
}

ActionPoints FarmObjectData::CreateDefaultActionPoints(bool) const {
    return DefaultActionPoints::CreatePointsAroundObject(isometricWidth, isometricHeight);
}

// Merges the plans of the given attributes into what is already there, so several calls add up.
// Rewards and plans are checked for repeats separately: two plans with the same reward resource
// leave two plans but one reward, and the indexes of the two lists need not match.
void QueueFactoryObjectData::AfterCreateAttributes(AbstractObjectAttributes& created) {
    for (auto& plan : dynamic_cast<QueueFactoryAttributes&>(created).plans) {
        AddNew(rewards, Library::Instance().GetResourceData(plan->reward.resourceId));
        AddNew(_plans, plan);
    }
}

std::unique_ptr<RawUserObjectData> FarmObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawFarmUserObjectData::farm, flipped);
}

std::unique_ptr<RawUserObjectData> FactoryObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawFactoryUserObjectData::factory, flipped);
}

std::unique_ptr<RawUserObjectData> QueueFactoryObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawQueueFactoryUserObjectData::queue_factory, flipped);
}

std::unique_ptr<RawUserObjectData> LocalWorkerObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawLocalWorkerUserObjectData::local_worker_object, flipped);
}

#include "data/objects/Orderboards.h"
#include "data/Library.h"
#include "data/ObjectUpgrades.h"
#include "data/RandomSets.h"
#include "data/graphics/GraphicStates.h"
#include "net/UserObjectData.h"

std::vector<UpgradeLabel> SlottedObjectData::CreateLockSlotList() const {
    std::vector<UpgradeLabel> labels(AttributesAs<SlottedObjectAttributes>().slotCount);
    size_t count = labels.size();
    UpgradeLabel label;
    while (ObjectUpgrade* upgrade = GetNextUpgrade(label.upgradeIndex)) {
        label = {label.upgradeLabel + 1, upgrade->index};
        const size_t next = dynamic_cast<SlottedObjectAttributes&>(*upgrade->attributes).slotCount;
        if (labels.size() < next) labels.resize(next);
        for (; count < next; ++count) labels[count] = label;
        count = next;
    }
    return labels;
}

void BaseOrderboardAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    _randomChoices.reset();
    auto& record = dynamic_cast<const RawBaseOrderboarbAttributes&>(raw);
    stateIdle = GetState(record.idle_state_id);
    slotCount = record.slot_count.value_or(0);
    cooldownCancel = record.cooldown_cancel.value_or(0);
    cooldownComplete = record.cooldown_complete.value_or(0);
    rewardResourceId = record.reward_resource_id.value_or(0);
    rareRewardResourceId = record.rare_reward_resource_id.value_or(0);
    for (auto& sets : Need(record.complete_slot_randoms, "complete_slot_randoms")) randoms.insert(randoms.end(), sets.begin(), sets.end());
    if (!record.rare_color.empty()) rareOrderColor = record.rare_color;
    fakeGoalsConfig = record.fake_character_goals ? New<FakeCharacterGoalsConfig>(*record.fake_character_goals) : nullptr;
    layoutData = record.layout;
    rewardHolderFileId = record.reward_holder_file_id.value_or(0);
    commentators = record.commentators;
}

const std::vector<Ref<RandomSetChoice>>& BaseOrderboardAttributes::randomChoices() {
    if (!_randomChoices) {
        auto choices = RandomSetChoice::GetRandomChoices(randoms, "");
        std::ranges::stable_sort(choices, std::greater(), [](auto& choice) { return choice->chance; });
        std::vector<Ref<RandomSetChoice>> best;
        for (auto& choice : choices)
            if (std::ranges::none_of(best, [&](auto& other) { return other->resourceId == choice->resourceId; })) best.push_back(choice);
        _randomChoices = std::move(best);
    }
    return *_randomChoices;
}

void OrderboardAttributes::Apply(const RawObjectAttributes& raw) {
    BaseOrderboardAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawOrderboardAttributes&>(raw);
    stateBusy = GetState(record.busy_state_id);
    bonusRewards = CostData::CreateRewards(record.bonus_rewards);
    bonusOrderCount = record.bonus_order_count.value_or(0);
}

GraphicStateData* BaseOrderboardObjectData::GetDefaultConstructedState() const { return AttributesAs<BaseOrderboardAttributes>().stateIdle; }

std::vector<AbstractResourceData*> BaseOrderboardObjectData::GetProdResources() const {
    const int resourceId = AttributesAs<BaseOrderboardAttributes>().rewardResourceId;
    AbstractResourceData* resource = Library::Instance().GetResourceData(resourceId);
    if (!resource) throw DataError("Resource " + std::to_string(resourceId) + " not found for orderboard " + std::to_string(id));
    return {resource};
}

std::unique_ptr<RawUserObjectData> BaseOrderboardObjectData::GetDefaultUserObjectData(bool flipped) const { return CreateUserObjectData(&RawOrderboardUserObjectData::orderboard, flipped); }

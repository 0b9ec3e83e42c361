#include "data/raw/Storages.h"
#include "engine/records/Record.h"

RECORD(StorageUpgradeData, index, capacity, level, costs, required_quest_ids)
RECORD(RawStorageData, id, object_id, capacity, upgrades)

const StorageUpgradeData* RawStorageData::GetUpgradeData(int index) const {
    auto found = std::ranges::find(upgrades, index, &StorageUpgradeData::index);
    return found == upgrades.end() ? nullptr : &*found;
}

const StorageUpgradeData* RawStorageData::GetNextUpgrade(int index) const {
    auto found = std::ranges::find_if(upgrades, [&](auto& upgrade) { return upgrade.index > index; });
    return found == upgrades.end() ? nullptr : &*found;
}

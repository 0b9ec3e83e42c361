/*
 * Copies a raw VIP level and turns both of its reward lists into CostData.
 */
#include "data/offers/VipLevels.h"
#include "data/raw/VipLevels.h"

VipLevelData::VipLevelData(const RawVipLevel& raw)
    : level(raw.id),
      amount(raw.amount),
      rewards(CostData::CreateRewards(raw.rewards)),
      additionalRewards(CostData::CreateRewards(raw.additional_rewards)),
      energyBonus(raw.energy_bonus),
      followingBonus(raw.following_bonus),
      socialEnergyBonus(raw.social_energy_bonus) {
    // The values must follow the field order of VipLevelUIConfig. Without ui, uiConfig stays
    // empty.
    if (raw.ui) uiConfig = {raw.ui->lock_file_id, raw.ui->unlock_file_id, raw.ui->empty_lock_file_id};
}

ZeroVipLevelData::ZeroVipLevelData() : VipLevelData(RawVipLevel()) {}

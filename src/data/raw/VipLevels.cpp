#include "data/raw/VipLevels.h"
#include "engine/records/Record.h"

RECORD(RawVipLevelUIConfig, lock_file_id, unlock_file_id, empty_lock_file_id)
RECORD(RawVipLevel, id, amount, rewards, additional_rewards, energy_bonus, following_bonus, social_energy_bonus, ui)

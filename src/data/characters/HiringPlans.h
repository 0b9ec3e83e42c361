#pragma once
#include "data/economy/Plans.h"
#include "data/raw/Characters.h"

// A recruit for a time at a price.
class HireCharacterPlanData : public ProlongPlanData {
public:
    HireCharacterPlanData(const RawHiringPlan& raw, RecruitData* character);

    const Ref<RecruitData> character;
    const int titleBgrFileId;
    const std::string titleTextColor, titleBgrImageUrl;
};

// More time for something time-limited; the old price is shown struck through.
class ProlongEntityPlanData : public ProlongPlanData {
public:
    explicit ProlongEntityPlanData(const RawProlongEntityData& raw)
        : ProlongPlanData(raw), oldPrice(raw.old_price.value_or(0)), iconFileId(raw.icon_file_id) {}
    std::string iconUrl() const;
    bool hasSinglePremiumCost() const { return costs().size() == 1 && costs()[0].IsPremiumCost(); }
    int GetPremiumCostDelta() const { return costs().empty() ? 0 : costs()[0].GetAbsoluteDelta(); }

    const int oldPrice, iconFileId;
};

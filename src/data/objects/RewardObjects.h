#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/raw/PlayObjectAttributes.h"
#include "engine/core/Dictionary.h"

// The cinema, where videos are watched for rewards, and the wheel of fortune.

struct CinemaRewardsSet {
    static std::vector<CinemaRewardsSet> Create(const std::vector<RawCinemaRewardsSet>& raw);
    int Delta = 0, Index = 0, ResourceId = 0;
};

struct CinemaExtraReward {
    using Tiers = Dictionary<int, std::vector<CinemaExtraReward>>;  // by the least level of the player
    static Tiers Create(const Dictionary<std::string, std::vector<RawCinemaExtraReward>>& raw);
    int Delta = 0, Index = 0, ResourceId = 0;
};

// What one video brings.
struct CinemaRewardsData {
    using Tiers = Dictionary<int, std::vector<CinemaRewardsData>>;
    static Tiers Create(const Dictionary<std::string, std::vector<RawCinemaRewards>>& raw);
    int CalculateFirstSlotDelta(int actualPlayerLevel) const;

    int Delta = 0, Index = 0, ResourceId = 0;
    float LevelMultiplier = 0;
    int BasePlayerLevel = 0;
    std::vector<CinemaRewardsSet> RewardsSet;  // the server chooses one of them; none: it grows with the level
};

class CinemaObjectAttributes : public SingleStateAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;
    int CloseStateImageFileId() const { return closeStateImageFileId; }
    int OpenStateImageFileId() const { return openStateImageFileId; }

    int AdsTime = 0, CycleTime = 0;  // in seconds
    Ref<GraphicStateData> StateAdsAvailable;
    CinemaRewardsData::Tiers Rewards;
    CinemaExtraReward::Tiers ExtraRewards;
    int closeStateImageFileId = 0, openStateImageFileId = 0;
};

class CinemaObjectData : public AbstractObjectData {
public:
    CinemaObjectData() : AbstractObjectData(ObjectType::TYPE_REWARD_ADS) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<CinemaObjectAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override {
        return AttributesAs<CinemaObjectAttributes>().state;
    }
};

class FortuneWheelAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> stateBusy, stateIdle;
    std::vector<RawFortuneWheelReward> sectors;
    CostData jackpot;
    int cycleTime = 0;
    std::vector<std::optional<CostData>> spinCosts;  // of the spins of a cycle, in order; none: that one is free
    std::vector<CostData> extraRewards;              // for one star, two, three
    std::string winIcon, respinIcon, bgImageURL, arrowImageURL, wheelImageURL, centerImageURL;
};

class FortuneWheelObjectData : public AbstractObjectData {
public:
    FortuneWheelObjectData() : AbstractObjectData(ObjectType::TYPE_FORTUNE_WHEEL) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<FortuneWheelAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override {
        return AttributesAs<FortuneWheelAttributes>().stateIdle;
    }
};

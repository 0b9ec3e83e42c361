#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"

// Objects that wish for resources, and grow happier with each wish that is granted.

struct WishLevel {
    int level = 0;
    int wishXp = 0;  // at which it begins
};

class WishAttributes : public AbstractObjectAttributes {
public:
    WishLevel maxLevelData() const { return wishLevels.empty() ? WishLevel() : wishLevels.back(); }
    std::string progressFillUrl() const;
    std::string wishXpIconUrl() const;
    std::string lootBoxIconUrl() const;

    void Apply(const RawObjectAttributes& raw) override;
    int GetMinXPForLevel(int level) const;  // 0 for a level that it hasn't got

    Ref<GraphicStateData> stateIdle, stateWish;
    std::vector<WishLevel> wishLevels;
    std::string descriptionAlias, shareTitleAlias, shareDescriptionAlias, levelUpDescriptionAlias;
    int backgroundImageFileId = 0, progressFillFileId = 0, wishXpIconFileId = 0, lootBoxFileId = 0;
    std::vector<CostData> RandomRewards;  // what may be in the box
};

class ObjectWishData : public AbstractObjectData {
public:
    ObjectWishData() : AbstractObjectData(ObjectType::TYPE_OBJECT_WISH) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<WishAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override { return AttributesAs<WishAttributes>().stateIdle; }
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
};

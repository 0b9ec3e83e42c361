/*
 * Declares what a merge board shows and hands out, and the definition that creates these
 * attributes. The attributes inherit one graphic state, filled through the base Apply, and the
 * definition offers that state as the default one once the attributes exist.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/raw/PlayObjectAttributes.h"

// The board on which chips are merged.

struct MergeMiniGameLayoutConfig {
    std::string openDeckImageUrl, closeDeckImageUrl, mainRewardImageUrl, deckAnimationUrl;
    std::string bubbleReadyImageUrl, bubbleWaitImageUrl, bubbleReadyImageName, bubbleWaitImageName;
};

class MergeMiniGameAttributes : public SingleStateAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    std::vector<RawChipSet> chipSets;  // each from the lowest tier to the highest
    CostData mainReward;               // of a cycle of orders
    MergeMiniGameLayoutConfig layoutConfig;
};

class MergeMiniGameObjectData : public AbstractObjectData {
public:
    MergeMiniGameObjectData() : AbstractObjectData(ObjectType::TYPE_MERGE_MINI_GAME) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<MergeMiniGameAttributes>(); }
    // The pointer is borrowed: the attributes hold the reference that keeps the state alive.
    GraphicStateData* GetDefaultConstructedState() const override {
        return AttributesAs<MergeMiniGameAttributes>().state;
    }
};

#pragma once
#include "ui/lists/ItemLoader.h"
#include "ui/lists/SimpleItemLoader.h"

class DecorationOrnamentView;

// A bundle of rewards in two rows.
class BundleResourceLoader : public SimpleItemLoader {
public:
    float baseWidth() const override { return containerSize.x; }
    float baseHeight() const override { return containerSize.y; }

    using SimpleItemLoader::Init;
    void Init(const std::string& type) override;  // empty: large rewards
    void DrawLoader() override;
    float CalculateContainerWidth() override;

    int minColumnCount = 2;

protected:
    void AfterDataSet() override;

private:
    Vec2 containerSize;
    VIEW(BundleResourceLoader)
};

// Large rewards that scroll: in one row, or in two when there are many.
class TweenCostItemLoader : public ItemLoader::ScrollableItemLoader {
public:
    using ItemLoader::ScrollableItemLoader::Init;
    void Init() override;

protected:
    void AfterDataSet() override;

private:
    VIEW(TweenCostItemLoader)
};

// What lies behind a row of rewards.
class RewardLoaderBackground : public UIContainer {
public:
    float baseWidth() const override { return 347; }
    float baseHeight() const override { return 77; }

    void Init() override;
    void DecorationVisible(bool value);

    Ref<DecorationOrnamentView> decoration;
    VIEW(RewardLoaderBackground)
};

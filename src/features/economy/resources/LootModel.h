#pragma once
#include "features/economy/costs/CostModel.h"

// One gained amount, on its way to the player. It looks as its cost does.
class LootModel : public Object, public IRenderableItem {
public:
    explicit LootModel(CostModel* cost) : cost(cost) {}
    int delta() const { return cost->GetDelta(); }
    std::string positiveDelta() const { return "+" + std::to_string(delta()); }
    GameResource* resource() const { return cost->resource; }
    std::string ToString() const { return std::to_string(delta()) + " " + cost->GetName(); }
    void ChangeDelta(int value) { cost->SetDelta(cost->delta() + value); }
    void ShowNotification(Vec2 point, int deltaValue) { resource()->ShowItemNotification(deltaValue, point); }

    BaseRenderableItem* Render(const std::string& itemType) override { return cost->Render(itemType); }
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override {
        return cost->ReRender(itemType, item);
    }
    std::string GetViewType(const std::string& itemType) override { return cost->GetViewType(itemType); }

    const Ref<CostModel> cost;
    bool collectWindowRequired = false;  // its resource may tell of its arrival
};

// From where loot starts.
namespace DropLootPosition {
inline constexpr const char *AVATAR = "avatar", *WORLD_CENTER = "world-center", *PET = "pet",
                            *FAKE_WORLD_CENTER = "fake-world-center", *TARGET_POSITION = "target-position";
}

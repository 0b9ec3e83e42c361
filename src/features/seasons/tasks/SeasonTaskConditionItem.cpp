/*
 * Draws the condition inside a season task card, either as a title with a progress bar or as a
 * button that gives resources, and also the small reward items of the card. The give variant
 * replaces the base's title and bar update with that of its button container. If the player has
 * too little, the button leads to a purchase window.
 */
#include <fmt/format.h>
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostButtons.h"
#include "features/economy/costs/CostModel.h"
#include "features/quests/book/QuestButtons.h"
#include "features/quests/book/QuestConditionItems.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "ui/controls/ProgressBarFill.h"
#include "ui/images/ImageLoader.h"

namespace {
class SeasonTaskConditionItem : public QuestConditionItemBase {
public:
    void InitButtonContainer() override {}
    std::string GetDescription() const override { return ""; }
    void OnUpdateConditionData() override {
        SetTitleText(GetTitle());
        // The bar is an optional part, so a prefab without one shows the title alone.
        if (!bar) return;
        // Both sides become float because 3 / 4 in integers would be 0 instead of 0.75. A capacity
        // of 0 counts as 1, which avoids dividing by zero.
        bar->SetFillAmount(static_cast<float>(condition->GetProgress()) /
                           static_cast<float>(std::max(1, condition->capacity())));
    }

    Ref<BarFilling> bar;

private:
    VIEW(SeasonTaskConditionItem)
};
PARTS(SeasonTaskConditionItem, QuestConditionItemBase, OPTIONAL, bar)
TEMPLATE(SeasonTaskConditionItem, "Prefabs/Controls/Item/Season/Task/SeasonTaskConditionItem")

// Gives, or offers what is missing.
class SeasonTaskGiveButtonContainer : public QuestGiveButtonContainer {
public:
    // Of the inherited buttons only the give button is refreshed; the skip button and the complete
    // icon are left out by the empty overrides.
    void UpdateButtons() override { UpdateGiveButton(); }
    void UpdateSkipButton() override {}
    void ShowCompleteIcon(bool) override {}

protected:
    void OnActionButtonClick() override {
        CostModel* cost = resourceGiveCondition->resourceCost();
        // The cost is checked at the moment of the click, so resources gained since the last
        // drawing count.
        cost->isEnough() ? QuestGiveButtonContainer::OnActionButtonClick() : cost->PurchaseWithWindow();
    }
    VIEW(SeasonTaskGiveButtonContainer)
};
PARTS(SeasonTaskGiveButtonContainer, QuestGiveButtonContainer)

class SeasonTaskConditionGiveItem : public SeasonTaskConditionItem {
public:
    void InitButtonContainer() override { questConditionButtonContainer->Init(condition); }
    std::string GetTitle() const override { return ""; }
    // Doesn't call the parent's version, so neither title nor bar is touched here.
    void OnUpdateConditionData() override { questConditionButtonContainer->UpdateState(); }
    VIEW(SeasonTaskConditionGiveItem)
};
PARTS(SeasonTaskConditionGiveItem, SeasonTaskConditionItem)
TEMPLATE(SeasonTaskConditionGiveItem, "Prefabs/Controls/Item/Season/Task/SeasonTaskConditionGiveItem")

class SeasonPriceCostTaskItem : public BaseRenderableItem {
public:
    // Read from the cost at drawing time, so a delta of 50 shows as "x50". DrawRewards therefore
    // sets the multiplier before it draws the item.
    std::string GetTitle() const override { return "x" + std::to_string(cost()->GetAbsoluteDelta()); }
    std::string GetIconUrl() const override { return cost()->iconURL(); }

private:
    CostModel* cost() const { return As<CostModel>(baseModel); }
    VIEW(SeasonPriceCostTaskItem)
};
PARTS(SeasonPriceCostTaskItem, BaseRenderableItem)
TEMPLATE(SeasonPriceCostTaskItem, "Prefabs/Controls/Item/Season/Task/SeasonPriceCostTaskItem")
}  // namespace

/*
 * Draws the food part of a pet's window in one of two states: the meal it wants, with a button to
 * ask for another, or a timer with a priced skip while another meal is sought. The owner pushes
 * data in through the Draw methods and hears back through signals; the view keeps no pet. Rewards
 * are drawn apart from that state and stay as they are when it changes.
 */
#include "features/characters/pets/FeedCostsView.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "data/economy/RandomCosts.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "features/production/exploring/ExploringRewardsView.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/hints/Hints.h"

namespace {
// What a meal adds to the pet's experience. It has no resource, and its template's own picture.
class PetcoinRewardItem : public RandomRewardItem {
public:
    using RandomRewardItem::Init;
    void Init(AbstractResourceData*, RandomCostModel* randomCost, bool) override {
        RandomRewardItem::Init(nullptr, randomCost, false);
        // With no resource to name it, the item gets its name here, and InitHint uses it later.
        _name = Translate("pet_xp");
    }
    std::string GetIconUrl() const override { return ""; }
    void SetIconUrl(const std::string&) override {}

protected:
    void InitHint() override { hintBase->Init(_name, ""); }
    void OnMouseClickHandler() override { ShowHint(); }

private:
    std::string _name;
    VIEW(PetcoinRewardItem)
};
PARTS(PetcoinRewardItem, RandomRewardItem)
TEMPLATE(PetcoinRewardItem, "Prefabs/Controls/Item/PetcoinRewardItem")
}  // namespace

PARTS(FeedCostsView, UIComponent, costsTitle, supplyCostsLoader, reshuffleButton, newIngredientsTimer, skipButton,
      reshuffleCaption, rewardsTitle, chanceCaption, supplyRewardsLoader)

void FeedCostsView::Init() {
    UIComponent::Init();
    rewardsTitle->SetText(Translate("ui_pet_gives"));
    chanceCaption->SetText(Translate("ui_pet_chance"));
    reshuffleCaption->SetText(Translate("ui_pet_other_wish"));
    skipButton->labelRepeatableText = Translate("ui_btn_skip");
    supplyCostsLoader->refreshSignal.Add(this, [this] { RefreshSignal.Invoke(); });
    reshuffleButton->OnButtonClickSignal.Add(this, [this] { reshuffleRequestSignal.Invoke(); });
    skipButton->OnButtonClickSignal.Add(this, [this] { skipReshuffleSignal.Invoke(); });
}

// One flag drives both states, so the cards and the timer are never shown together.
void FeedCostsView::ShowCosts(bool value) {
    costsTitle->SetText(Translate(value ? "ui_pet_wants" : "ui_costs_reshuffling"));
    supplyCostsLoader->SetVisible(value);
    reshuffleButton->SetVisible(value);
    newIngredientsTimer->SetVisible(!value);
    skipButton->SetVisible(!value);
}

void FeedCostsView::DrawCosts(const std::vector<Ref<CostModel>>& costs) {
    ShowCosts(true);
    supplyCostsLoader->Fill("cost-card-3", costs);
}

void FeedCostsView::DrawRewards(const std::vector<Ref<RandomCostModel>>& rewards) {
    // This writes to the shared reward models and not to copies, so whoever else reads them finds
    // the multiplier at 1 as well.
    for (auto& reward : rewards) reward->probabilityMultiplier = 1;
    supplyRewardsLoader->Fill("exploring-reward-item", rewards);
}

// Changes the text and the price but not what is visible, so DrawReshufflingState has to come
// first; this may then run on each tick.
void FeedCostsView::DrawTimer(const BaseTimer* timer, int skipPrice) {
    newIngredientsTimer->SetText(timer->GetTimeUSFormat());
    skipButton->SetPrice(skipPrice);
}

void FeedCostsView::ShowReshuffleTimerHelper() { PanelArrowPointer::ShowArrowPointerAt(newIngredientsTimer, 0, 0, 6); }

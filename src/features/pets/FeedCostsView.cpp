/*
 * Draws what a pet wants and what it gives, and swaps the wanted costs for a countdown with a skip
 * button while they are being replaced. Init passes the clicks of the child controls on through
 * the view's own signals, so the listeners decide what a click does. Drawing costs also switches
 * back from the countdown, while DrawTimer only fills in its text and price and needs
 * ShowCosts(false) for them to be seen.
 */
#include "features/pets/FeedCostsView.h"
#include "app/Timers.h"
#include "app/Translator.h"
#include "data/RandomCosts.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/resources/CostModel.h"
#include "ui/ArrowPointer.h"
#include "ui/Hints.h"

namespace {
// What a meal adds to the pet's experience.
class PetcoinRewardItem : public BaseRenderableItem, public IRandomRewardView {
public:
    using BaseRenderableItem::Init;
    void Init(AbstractResourceData*, RandomCostModel* cost, bool) override {
        amountTF->SetText(std::to_string(cost->GetDelta()));
    }

protected:
    void InitHint() override { if (hintBase) hintBase->Init(Translate("pet_xp"), ""); }
    void OnMouseClickHandler() override { ShowHint(); }

private:
    Ref<TextField> amountTF;
    VIEW(PetcoinRewardItem)
};
PARTS(PetcoinRewardItem, BaseRenderableItem, amountTF)
TEMPLATE(PetcoinRewardItem, "Prefabs/Controls/Item/PetcoinRewardItem")
}

PARTS(FeedCostsView, UIComponent, costsTitle, supplyCostsLoader, reshuffleButton, newIngredientsTimer, skipButton,
      rewardsTitle, supplyRewardsLoader)

void FeedCostsView::Init() {
    UIComponent::Init();
    rewardsTitle->SetText(Translate("ui_pet_gives"));
    skipButton->labelRepeatableText = Translate("ui_btn_skip");
    supplyCostsLoader->refreshSignal.Add(this, [this] { RefreshSignal.Invoke(); });
    reshuffleButton->OnButtonClickSignal.Add(this, [this] { reshuffleRequestSignal.Invoke(); });
    skipButton->OnButtonClickSignal.Add(this, [this] { skipReshuffleSignal.Invoke(); });
}

// One flag switches two sets of controls that exclude each other, so the reshuffle and skip
// buttons are not offered together. The rewards stay as they are.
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
    // Set before the list is filled, so that whatever is drawn from the models already finds the
    // multiplier at 1.
    for (auto& reward : rewards) reward->probabilityMultiplier = 1;
    supplyRewardsLoader->Fill("exploring-reward-item", rewards);
}

void FeedCostsView::DrawTimer(const BaseTimer* timer, int skipPrice) {
    newIngredientsTimer->SetText(timer->GetTimeUSFormat());
    skipButton->SetPrice(skipPrice);
}

void FeedCostsView::ShowReshuffleTimerHelper() { PanelArrowPointer::ShowArrowPointerAt(newIngredientsTimer, 0, 0, 6); }

/*
 * Fills the card shared by the kinds of ware items. ClearState brings it back to a neutral look,
 * after which a state shows the parts it needs through the other methods.
 */
#include "features/economy/wares/WareCard.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/wares/WareModel.h"
#include "features/production/research/LockedResearchView.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"
#include "ui/lists/CostItemLoader.h"

PARTS(BuildLimit, UIComponent, _textField)
PARTS(WareCard, UIComponent, title, description, buildLimit, icon, shineBackground, lockIcon, supportResearchView,
      logoButton, researchView, costLoader, temporaryView)
TEMPLATE(WareCard, "Prefabs/Items/WareCard")

void BuildLimit::Init(WareModel* ware) {
    // A limit of 0 yields an empty text, which hides the field; 2 built of 5 gives "2/5".
    const int limit = ware->GetBuildLimit();
    SetText(limit ? std::to_string(ware->GetBuildObjectCount()) + "/" + std::to_string(limit) : "");
}

void BuildLimit::SetText(const std::string& text) {
    SetVisible(!text.empty());
    _textField->SetText(text);
}

// Title, icon and temporary view are not switched off here, so whoever changes those must also put
// them back.
void WareCard::ClearState() {
    SetDimmed(false);
    icon->node->Need<UIEffect>()->SetGreyscale(false);
    for (SceneObject* part : {description->node, buildLimit->node, logoButton->node, researchView->node,
                              costLoader->node, shineBackground.get(), lockIcon.get(), supportResearchView.get()})
        part->SetActive(false);
}

void WareCard::SetDimmed(bool dimmed) {
    // The qualified call picks the version of UIComponent, even if the image loader has its own.
    icon->UIComponent::SetAlpha(dimmed ? 0.5f : 1);
    node->Get<PlateView>()->SetState(dimmed ? PlateState::Locked : PlateState::Rest);
}

void WareCard::ShowText(const std::string& text) {
    description->SetVisible(true);
    description->SetText(text);
}

void WareCard::DrawCosts(WareModel* ware) {
    costLoader->SetVisible(true);
    costLoader->SetHitAreaEnabled(false);  // a tap on the price is one on the card
    costLoader->Fill("small-cost-item", ware->GetBuildCostModels());
}

/*
 * Draws the shared face of a ware in one of several states. Enter first puts the card back to its
 * bare state through Exit, then picks the first matching state, whose method switches on just the
 * parts it needs. Those methods also set the dimmed flag, which Enter reads at the end to set the
 * icon's alpha and the plate. A new part that a state can show must therefore be hidden again in
 * Exit.
 */
#include "features/wares/WareCard.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/research/LockedResearchView.h"
#include "features/wares/StoredResourceWareModel.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"
#include "ui/TimerViews.h"
#include "ui/UIEffect.h"
#include "ui/lists/PlainLoaders.h"

PARTS(WareCard, UIComponent, title, description, buildLimit, icon, shineBackground, lockIcon, supportResearchView,
    logoButton, researchView, costLoader, temporaryView)
TEMPLATE(WareCard, "Prefabs/Items/WareCard")

void WareCard::Enter(WareModel* ware) {
    // Without this, a reused card would keep the lock, text or grey icon of the ware before.
    Exit();
    // The order is the priority. A stored ware shows its amount with no lock checked, and a ware
    // held back by both level and quest shows only the level.
    if (auto* stored = As<IStorableWareModel>(ware)) ShowText(stored->AmountText());
    else if (!ware->isEnabledForLevel()) EnterLevelRequirements(ware);
    else if (ware->isLockedByQuest()) EnterLockedByQuest(ware);
    else if (ware->isLockedByResearch()) EnterLockedByResearch(ware);
    else if (!ware->isEnabledToBuild()) EnterLockedByBuildLimit(ware);
    else if (!ware->isCanBuildHere()) DrawCosts(ware);
    else if (ware->IsLockedBySeasonStage()) EnterLockedBySeasonStage(ware);
    else EnterUnlocked(ware);
    // This has to follow the state methods, since they set dimmed. The qualified call runs
    // UIComponent's own SetAlpha, even if the loader overrides it.
    icon->UIComponent::SetAlpha(dimmed ? 0.5f : 1);
    node->Get<PlateView>()->SetState(dimmed ? PlateState::Locked : PlateState::Rest);
}

void WareCard::Exit() {
    dimmed = false;
    icon->node->Need<UIEffect>()->SetGreyscale(false);
    for (SceneObject* part : {description->node, buildLimit->node, logoButton->node, researchView->node,
             costLoader->node, shineBackground.get(), lockIcon.get(), supportResearchView.get()})
        part->SetActive(false);
}

// The build limit stays hidden here, unlike in the quest and research states.
void WareCard::EnterLevelRequirements(WareModel* ware) {
    dimmed = true;
    shineBackground->SetActive(true);
    lockIcon->SetActive(true);
    ShowText(Translate("ui_level_requirement") + " " + std::to_string(ware->level()));
}

void WareCard::EnterLockedByQuest(WareModel* ware) {
    dimmed = true;
    shineBackground->SetActive(true);
    logoButton->SetVisible(true);
    ShowText(ware->requiredQuestDescription());
    DrawBuildLimit(ware);
}

void WareCard::EnterLockedByResearch(WareModel* ware) {
    dimmed = true;
    shineBackground->SetActive(true);
    researchView->SetVisible(true);
    supportResearchView->SetActive(true);
    researchView->DrawDescription();
    DrawBuildLimit(ware);
}

void WareCard::EnterLockedByBuildLimit(WareModel* ware) {
    dimmed = true;
    supportResearchView->SetActive(ware->hasRequiredResearch());
    ShowText(Translate("ui_limit_reached"));
    DrawBuildLimit(ware);
}

// Dimmed stays false, so the icon keeps full alpha and the plate rests; the grey icon alone marks
// the lock.
void WareCard::EnterLockedBySeasonStage(WareModel* ware) {
    icon->node->Need<UIEffect>()->SetGreyscale(true);
    const std::string stage = std::to_string(ware->seasonStageIndex());
    ShowText(Translate("ui_ware_season_locked_stage_descr", {{"stage_index", stage}}));
}

void WareCard::EnterUnlocked(WareModel* ware) {
    supportResearchView->SetActive(ware->hasRequiredResearch());
    DrawCosts(ware);
}

void WareCard::DrawBuildLimit(WareModel* ware) {
    const int limit = ware->GetBuildLimit();
    // A limit of 0 means no limit, and the field stays hidden as Exit left it. With 2 built and a
    // limit of 5 it reads "2/5".
    if (limit) ShowCount(std::to_string(ware->GetBuildObjectCount()) + "/" + std::to_string(limit));
}

void WareCard::DrawCosts(WareModel* ware) {
    DrawBuildLimit(ware);
    costLoader->SetVisible(true);
    costLoader->SetHitAreaEnabled(false);  // a tap on the price is one on the card
    costLoader->Fill("small-cost-item", ware->GetBuildCostModels());
}

void WareCard::ShowCount(const std::string& text) {
    buildLimit->SetVisible(true);
    buildLimit->SetText(text);
}

// Exit hides the description, so setting the text alone would show nothing; ShowCount does the
// same for the build limit.
void WareCard::ShowText(const std::string& text) {
    description->SetVisible(true);
    description->SetText(text);
}

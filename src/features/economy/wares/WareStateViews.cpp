/*
 * Puts on a ware's card whatever its current state has to say: an amount, a price or the reason
 * for a lock. Each view finds the card above its own node, and Enter writes to that card's parts
 * directly. Exit hands the clearing back to the card instead of undoing the changes one by one.
 * The quest state alone keeps the ware after Enter, because its button and its pointing hand work
 * later.
 */
#include "features/economy/wares/WareStateViews.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "features/economy/wares/StoredResourceWareModel.h"
#include "features/economy/wares/WareCard.h"
#include "features/production/research/LockedResearchView.h"
#include "ui/buttons/Buttons.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"

PARTS(WareStateView, UIElementSimple)
PARTS(StorageUnlockedView, WareStateView)
PARTS(LevelRequirementsView, WareStateView)
PARTS(LockedByQuestView, WareStateView)
PARTS(LockedByResearchView, WareStateView)
PARTS(LockedByBuildLimitView, WareStateView)
PARTS(LockedByLocationView, WareStateView)
PARTS(LockedBySeasonStageView, WareStateView)
PARTS(UnlockedView, WareStateView)

WareCard& WareStateView::card() const { return *node->GetAbove<WareCard>(); }
void WareStateView::Exit() { card().ClearState(); }

void StorageUnlockedView::Enter(WareModel* ware) {
    // A ware that is not storable gets no text here.
    if (auto* stored = As<IStorableWareModel>(ware)) card().ShowText(stored->AmountText());
}

void LevelRequirementsView::Enter(WareModel* ware) {
    card().SetDimmed(true);
    card().shineBackground->SetActive(true);
    card().lockIcon->SetActive(true);
    card().ShowText(Translate("ui_level_requirement") + " " + std::to_string(ware->level()));
}

// A quest

void LockedByQuestView::OnCreate() {
    WareStateView::OnCreate();
    // Connected once at creation and not in Enter, so entering the state again does not add a
    // second handler.
    card().logoButton->OnButtonClickSignal.Add(this, &LockedByQuestView::OnLogoClick);
}

void LockedByQuestView::Enter(WareModel* ware) {
    if (!ware->GetLockedQuest()) return;
    data = ware;
    card().SetDimmed(true);
    card().shineBackground->SetActive(true);
    card().logoButton->SetVisible(true);
    card().ShowText(ware->requiredQuestDescription());
    // The card's build limit is filled in beside the lock, as in the unlocked state.
    card().buildLimit->Init(ware);
}

void LockedByQuestView::Exit() {
    WareStateView::Exit();
    // From here a click on the logo finds no ware and leads nowhere.
    data = nullptr;
}

void LockedByQuestView::OnLogoClick() {
    HideHelper();
    // The quest is asked for anew at the click, so one that has stopped locking the ware since
    // Enter is not opened.
    if (const auto quest = data ? data->GetLockedQuest() : std::nullopt) quest->HandleLockerClick();
}

void LockedByQuestView::ShowHelper() {
    // Set before the delay, so that HideHelper can call off the hand during the 0.6 seconds.
    shownHelper = true;
    Tween::DelayedCall([this] { PointAtButton(); }, 0.6f)->SetTarget(this);  // the panel has come up by then
}

void LockedByQuestView::PointAtButton() {
    SceneObject* button = card().logoButton->node;
    // Checked after the wait: the hand may have been called off, or the button may have gone out
    // of sight.
    if (!shownHelper || !button->activeInTree()) return;
    auto help = New<HelperData>(button);
    help->Id = "questButton";
    // The helper data may outlive this view, hence the weak reference. Showing again goes through
    // the delay once more, and only while the flag still stands.
    help->ShowHelper = [self = Weak<LockedByQuestView>(this)] {
        if (self && self->shownHelper) self->ShowHelper();
    };
    HelperController::ShowHelper(help);
}

void LockedByQuestView::HideHelper() {
    // Only the first call after ShowHelper reaches the controller, so this view does not hide a
    // helper that it never asked for.
    if (std::exchange(shownHelper, false)) HelperController::HideHelper(true);
}

// The others

void LockedByResearchView::Enter(WareModel* ware) {
    card().SetDimmed(true);
    card().shineBackground->SetActive(true);
    card().supportResearchView->SetActive(true);
    card().researchView->SetVisible(true);
    card().researchView->DrawDescription();
    card().buildLimit->Init(ware);
}

void LockedByBuildLimitView::Enter(WareModel* ware) {
    card().SetDimmed(true);
    card().ShowText(Translate("ui_limit_reached"));
    card().buildLimit->Init(ware);
    card().supportResearchView->SetActive(ware->hasRequiredResearch());
}

void LockedByLocationView::Enter(WareModel* ware) {
    // The card is not dimmed and keeps its price, so it differs from an unlocked one only in
    // leaving the research mark alone.
    card().buildLimit->Init(ware);
    card().DrawCosts(ware);
}

void LockedBySeasonStageView::Enter(WareModel* ware) {
    card().icon->node->Need<UIEffect>()->SetGreyscale(true);
    const std::string stage = std::to_string(ware->seasonStageIndex());
    card().ShowText(Translate("ui_ware_season_locked_stage_descr", {{"stage_index", stage}}));
}

void UnlockedView::Enter(WareModel* ware) {
    card().buildLimit->Init(ware);
    card().DrawCosts(ware);
    card().supportResearchView->SetActive(ware->hasRequiredResearch());
}

/*
 * Shows an object's plans as a ring and, below the chosen one, its ingredients. SetData and then
 * DrawLoader fill the ring; its items report the chosen plan through showIngredientsSignal, which
 * leads to ShowIngredients and, after a short delay, to DrawIngredients. The last page is
 * remembered for one object, so its ring reopens there.
 */
#include "features/production/PlanLoader.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "features/production/IngredientLoader.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"

// The parts after OPTIONAL may be absent and are tested before use; rewardLoader is used without a
// test.
PARTS(PlanRewardLoader, CarouselLoader)
PARTS(PlanLoader, UIComponent, rewardLoader, OPTIONAL, ingredientsLoader, ingredientsTitle)

static constexpr float ingredientDelay = 0.25f;

void PlanRewardLoader::AddSpecialSignals(BaseRenderableItem* item) {
    // Used unchecked, so an item type passed to Init must also produce a PlanRewardItem.
    auto* card = As<PlanRewardItem>(item);
    card->showIngredientsSignal.Add(this, &PlanRewardLoader::DispatchShowIngredientsSignal);
    card->needWorkerSignal.Add(this, &PlanRewardLoader::DispatchNeedWorkerSignal);
}

void PlanLoader::OnCreate() {
    UIComponent::OnCreate();
    rewardLoader->showIngredientsSignal.Add(this, &PlanLoader::ShowIngredients);
    rewardLoader->closeSignal.Add(this, &PlanLoader::OnClose);
    if (ingredientsTitle) ingredientsTitle->SetText(Translate("ui_plan_ingredients"));
    if (!ingredientsLoader) return;
    ingredientsLoader->Init();
    ingredientsLoader->refreshSignal.Add(rewardLoader.get(), &PlanRewardLoader::RefreshItems);
    ingredientsLoader->itemClickSignal.Add(this, &PlanLoader::OnIngredientClick);
    ingredientsLoader->buyResourceSignal.Add(this, &PlanLoader::OnBuyResource);
}

void PlanLoader::OnDisable() {
    UIComponent::OnDisable();
    // The pending callback would draw previousPlan, which is about to become null. Forgetting that
    // plan also makes the next showing count as a new one; the remembered page survives.
    if (ingredientTimeout) std::exchange(ingredientTimeout, nullptr)->Kill();
    previousPlan = nullptr;
    plans.clear();
}

void PlanLoader::SetData(const Plans& value) {
    // Runs once, and leaves alone a ring that was already set up with another item type.
    if (rewardLoader->itemType.empty()) rewardLoader->Init();
    plans = value;
    rewardLoader->SetData(plans);
}

int PlanLoader::GetPage(const PlanModelBase* plan) const {
    const auto found = std::ranges::find(plans, plan, [](auto& one) { return one.get(); });
    return found == plans.end() ? 0 : static_cast<int>(found - plans.begin()) + 1;
}

void PlanLoader::DrawLoader(PlanModelBase* shownPlan) {
    // Must come before the clamp, whose bounds would be 1 and 0 for an empty list.
    if (plans.empty()) return rewardLoader->Clear();
    int page = GetPage(shownPlan);
    if (page == 0 && rememberedLibraryId == libraryId) page = rememberedPage;
    // Pages count from 1, positions from 0. A remembered page 5 with only 3 plans left becomes
    // page 3 at position 2; a plan not found and nothing remembered gives page 1 at position 0.
    page = std::clamp(page, 1, static_cast<int>(plans.size()));
    rewardLoader->SetCurrentPageNumber(page);
    rewardLoader->SetPosition(static_cast<float>(page - 1));
    rewardLoader->DrawLoader();
}

// Also those at the back of the ring, which come round as they were drawn.
void PlanLoader::RedrawLoader() {
    for (auto& item : rewardLoader->items()) item->DrawItem();
}

void PlanLoader::ShowPlan(PlanModelBase* plan) { rewardLoader->ShowConcreteItem(plan); }

// The row stays empty while the ring turns past plans.
void PlanLoader::ShowIngredients(PlanModelBase* plan, bool locked) {
    rememberedLibraryId = libraryId;
    rememberedPage = GetPage(plan);
    isPlanLocked = locked;
    if (plan == previousPlan) {
        // A repeated report redraws at once, for example with a new lock state. While the delay
        // runs nothing is needed, since the callback will read the updated isPlanLocked.
        if (!ingredientTimeout) DrawIngredients();
        return;
    }
    previousPlan = plan;
    if (ingredientsLoader) ingredientsLoader->Clear();
    // Each new plan restarts the delay: turning past four plans at 0.1 s apiece draws once, 0.25 s
    // after the last.
    if (ingredientTimeout) ingredientTimeout->Kill();
    ingredientTimeout = Tween::DelayedCall(
                            [this] {
                                // Cleared before the signals go out, so a listener that leads back
                                // into ShowIngredients doesn't find a finished tween and take it
                                // for a pending one.
                                ingredientTimeout = nullptr;
                                DrawIngredients();
                                targetItemChange.Invoke();
                            },
                            ingredientDelay)
                            ->SetTarget(this);
}

void PlanLoader::DrawIngredients() {
    if (ingredientsLoader) {
        HintController::Instance()->RemoveHint(true);
        ingredientsLoader->SetData(previousPlan->ingredients());
        ingredientsLoader->DrawLoader();
        if (isPlanLocked) {
            for (auto& item : ingredientsLoader->GetItems()) item->SetActive(false);
        }
    }
    // Fires even without an ingredient row, so listeners learn of the plan either way.
    changePlanSignal.Invoke(previousPlan);
}

/*
 * Lets the player pick one resource to look for before the run starts. The choice passes from an
 * item's button through the carousel loader to the container, which sets the target on the model
 * and lets a copy of the picture fly to the matching reward; the way back resets the target to 0,
 * which means none. During a flight the rewards view is held, and UpdateRewards releases it at the
 * end. The window around it demands a target where there are any and adds a button that swaps the
 * costs.
 */
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/HudRoundButton.h"
#include "features/production/exploring/ExploringKinds.h"
#include "features/production/exploring/ExploringWindow.h"
#include "ui/buttons/ActionButton.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/CarouselLoader.h"
#include "ui/lists/CostItemLoader.h"
#include "ui/lists/ItemSelectors.h"

namespace {
// Something to look for. The one in the middle of the carousel can be chosen.
class TargetResourceReward : public BaseRenderableItem, public IRandomRewardView {
public:
    using BaseRenderableItem::Init;
    // The model must be a TargetRandomCostModel, since description and choice both read from it.
    // The flag for fractions is not used.
    void Init(AbstractResourceData* shown, RandomCostModel* model, bool) override {
        BaseRenderableItem::Init();
        resource = shown;
        cost = As<TargetRandomCostModel>(model);
        makeButton->SetLabel(Translate("ui_button_checkbox_hint"));
        makeButton->onClick().Add(this, &TargetResourceReward::OnMakeButtonClick);
        Redraw();
    }
    std::string GetTitle() const override { return resource->name; }
    std::string GetDescription() const override { return std::to_string(cost->GetTargetDelta()); }
    std::string GetIconUrl() const override { return resource->iconUrl; }
    void Redraw() override { makeButton->SetVisible(active()); }

    Signal<TargetResourceReward*> showRewardProbability;
    Ref<TargetRandomCostModel> cost;

protected:
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        onClick.Invoke(this);
    }

private:
    void OnMakeButtonClick() { showRewardProbability.Invoke(this); }

    Ref<ActionButton> makeButton;
    Ref<AbstractResourceData> resource;
    VIEW(TargetResourceReward)
};
PARTS(TargetResourceReward, BaseRenderableItem, makeButton)
TEMPLATE(TargetResourceReward, "Prefabs/Items/TargetResourceReward")

class TargetRewardLoader : public CarouselLoader {
public:
    Signal<TargetResourceReward*> showRewardProbability;

protected:
    // Each Add here has its Remove below, so an item that is used again does not report a choice
    // twice.
    void AddSpecialSignals(BaseRenderableItem* item) override {
        As<TargetResourceReward>(item)->showRewardProbability.Add(this, &TargetRewardLoader::OnChoose);
    }
    void RemoveSpecialSignals(BaseRenderableItem* item) override {
        As<TargetResourceReward>(item)->showRewardProbability.Remove(this, &TargetRewardLoader::OnChoose);
    }

private:
    void OnChoose(TargetResourceReward* item) { showRewardProbability.Invoke(item); }
    VIEW(TargetRewardLoader)
};
PARTS(TargetRewardLoader, CarouselLoader)

// Two layers in one place: the carousel of targets, or the rewards with the chosen one. Its picture flies between them.
class TargetRewardContainer : public UIComponent {
public:
    void Init() override {
        targetLoader->showRewardProbability.Add(this, &TargetRewardContainer::DrawRewardView);
        changeResourceButton->OnButtonClickSignal.Add(this, &TargetRewardContainer::OnChangeResourceButtonHandler);
        targetCaption->SetText(Translate("ui_target_exploring_choose"));
        HudRoundButton::AddName(changeResourceButton->node, "ui_target_exploring_change");
    }

    // While something is chosen its rewards are shown. The carousel stands on it, or where it was left.
    void DrawView(TargetExploringModel* object, ExploringRewardsView* rewards) {
        model = object;
        rewardLoader = rewards;
        const auto targets = model->targetableRewards();
        const bool choosable = !targets.empty() && !model->isBusy();
        changeResourceButton->SetVisible(choosable);
        // The rewards are in front when a target is chosen, but also when nothing can be chosen,
        // as during a run. Drawing switches at once, without a fade.
        HideTargetLoader(!choosable || model->targetResourceId() != 0, false);
        if (!choosable) return;
        const auto last = std::ranges::find(targets, model->targetResourceId(), &TargetRandomCostModel::resourceId);
        // Made once and kept, as DrawView runs again with every redraw.
        if (!itemSelector) itemSelector = New<ItemSelector>(targetLoader);
        targetLoader->Init("resource-target-reward");
        targetLoader->SetData(targets);
        const int page = last == targets.end() ? cachedPage : itemSelector->GetRenderedDataPage(*last);
        // Pages count from 1 and there is one for each target, so a remembered page 5 becomes 3
        // when only 3 targets remain. The return above ensures that the upper bound is at least 1,
        // as std::clamp requires.
        targetLoader->SetCurrentPageNumber(std::clamp(page, 1, static_cast<int>(targets.size())));
        targetLoader->DrawLoader();
    }

    void AfterRemovedFromStage() override {
        // Remembered so that the carousel opens at the same place when no target is chosen.
        cachedPage = targetLoader->currentPageNumber();
        if (flyIcon) flyIcon->node->Destroy();
        // A flight cut short may not reach UpdateRewards, so the hold is released here as well.
        if (rewardLoader) rewardLoader->isHeld = false;
        model = nullptr;
    }

private:
    void DrawRewardView(TargetResourceReward* item) {
        // One flight at a time: a second tap is ignored until the icon is gone.
        if (flyIcon) return;
        rewardLoader->isHeld = true;
        // The rows are first set up as if nothing were chosen, and the target is set afterwards
        // while the view is held. The change in chances then shows only once the picture has
        // landed.
        model->UpdateTargetRewardsProbability(0);
        rewardLoader->Init(model->GetRewards(), false);
        model->UpdateTargetRewardsProbability(item->cost->resourceId());
        Fly(item, rewardLoader->GetTargetItem(item->cost->resourceId()), 0.4f, true);
    }

    void OnChangeResourceButtonHandler() {
        if (flyIcon) return;
        // Looked up before the target is reset below, because its id is what finds the item.
        RandomRewardItem* chosen = rewardLoader->GetTargetItem(model->targetResourceId());
        rewardLoader->isHeld = true;
        Fly(chosen, targetLoader->activeItem, 0.7f, false);
        model->UpdateTargetRewardsProbability(0);
    }

    void Fly(BaseRenderableItem* from, BaseRenderableItem* to, float seconds, bool toRewards) {
        // Without both ends there is nothing to fly between, so the layers switch at once.
        if (!from || !to) return UpdateRewards(toRewards);
        flyIcon = CreateFlyIcon(from, node);
        // The callback keeps these references, so both pictures can be shown again after the
        // flight.
        const std::array<Ref<ImageLoader>, 2> ends{from->imageLoader, to->imageLoader};
        // Both originals are hidden, so that only the flying copy is seen.
        for (auto& icon : ends) icon->SetAlpha(0);
        // Scales the copy to the width of its goal: from 120 to 60 gives 0.5. The max prevents a
        // division by zero for a picture without width.
        Animate::Scale(flyIcon->node, ends[1]->width() / std::max(1.f, ends[0]->width()), seconds);
        Animate::Move(flyIcon->node, ends[1]->node->worldPosition(), seconds, Space::World)
            ->OnComplete([this, ends, toRewards] {
                flyIcon->node->Destroy();
                for (auto& icon : ends)
                    if (icon) icon->SetAlpha(1);
                UpdateRewards(toRewards);
            });
    }

    void UpdateRewards(bool shown) {
        HideTargetLoader(shown, true);
        // Released before the update, or the rows would still count as held and not follow the new
        // chances.
        rewardLoader->isHeld = false;
        rewardLoader->UpdateUi();
    }

    // Both layers stay laid out, so that a flight knows where it ends.
    void HideTargetLoader(bool hide, bool animate) {
        for (UIContainer* layer : {targetContainer.get(), rewardContainer.get()}) {
            // With hide true the reward layer is the shown one, with hide false the carousel;
            // exactly one of them is.
            const bool shown = (layer == rewardContainer.get()) == hide;
            // A fade still running would go on changing the alpha set below.
            Tween::KillAll(layer->canvasGroup());
            // Both layers lie in the same place, so the unseen one must not take taps meant for
            // the other.
            layer->SetHitAreaEnabled(shown);
            // The layer that leaves vanishes at once, while the one that comes starts at 0 when
            // animated and fades in.
            layer->SetAlpha(shown && !animate ? 1 : 0);
            if (shown && animate) Animate::Fade(layer->canvasGroup(), 1, 0.7f);
        }
    }

    Ref<UIContainer> targetContainer, rewardContainer;
    Ref<TextField> targetCaption;
    Ref<TargetRewardLoader> targetLoader;
    Ref<ItemSelector> itemSelector;  // knows the page of a target
    Ref<BaseButtonSimple> changeResourceButton;
    Ref<TargetExploringModel> model;
    Weak<ExploringRewardsView> rewardLoader;
    // Doubles as the sign of a flight: set in Fly and empty again once the icon is destroyed.
    Weak<ImageLoader> flyIcon;
    int cachedPage = 1;
    VIEW(TargetRewardContainer)
};
PARTS(TargetRewardContainer, UIComponent, targetContainer, rewardContainer, targetCaption, targetLoader,
      changeResourceButton)

class TargetExploringWindow : public ExploringWindow {
public:
    void Init() override {
        ExploringWindow::Init();
        targetRewardContainer->Init();
        skipCostButton->labelRepeatableText = Translate("ui_target_exploring_swap");
        skipCostButton->OnButtonClickSignal.Add(this, &TargetExploringWindow::OnChangeCostsClick);
        ingredientDescription->SetText(Translate("ui_target_exploring_can_start_searching"));
    }

protected:
    TargetExploringModel& aimed() const { return dynamic_cast<TargetExploringModel&>(*target); }
    bool hasTarget() const { return aimed().targetResourceId() != 0; }
    bool canStart() const override {
        // A target is demanded only where there are some to choose from; with an empty list the
        // workers suffice.
        return ExploringWindow::canStart() && (hasTarget() || aimed().targetableRewards().empty());
    }

    void InitCostContainer() override {
        ExploringWindow::InitCostContainer();
        costsLoader->SetTitleVisibility(false);
    }
    void InitParameters() override {
        ExploringWindow::InitParameters();
        Hear(aimed().changeTargetSignal, &TargetExploringWindow::UpdateIdleView);
    }

    void DrawRewards() override {
        // The target is applied again before the rewards are read, so their chances match it. The
        // container comes last because it works with the view that was just filled.
        aimed().UpdateTargetRewardsProbability(aimed().targetResourceId());
        rewardLoader->Init(aimed().GetRewards(), false);
        targetRewardContainer->DrawView(&aimed(), rewardLoader);
    }
    void DrawCosts() override {
        ExploringWindow::DrawCosts();
        skipCostButton->SetVisible(!aimed().isBusy());
        skipCostButton->SetPrice(aimed().GetChangeCostPrice());
        UpdateIngredientsDescription();
    }
    void UpdateStartExploringButton() override {
        // The base returns early while the target is processing, yet the lines below still run, so
        // the swap button is disabled then too.
        ExploringWindow::UpdateStartExploringButton();
        skipCostButton->SetInteractable(!aimed().isProcessing());
        UpdateIngredientsDescription();
    }
    // A tap on the inactive button stays silent here, without the base's notification.
    void OnNonActiveStartExploringButtonClick() override {}

private:
    void UpdateIngredientsDescription() {
        // Stricter than canStart: the resources must suffice as well, and a target is needed even
        // if the list is empty.
        const bool ready = !aimed().isBusy() && aimed().isEnoughResourceToStart() &&
                           characterSelector->HasSelectedWorkers() && hasTarget();
        ingredientDescription->SetVisible(ready);
    }
    void OnChangeCostsClick() { aimed().ChangeCost(); }

    Ref<TargetRewardContainer> targetRewardContainer;
    Ref<ButtonSimplePremium> skipCostButton;  // other things are asked for then
    Ref<TextField> ingredientDescription;
    VIEW(TargetExploringWindow)
};
PARTS(TargetExploringWindow, ExploringWindow, targetRewardContainer, skipCostButton, ingredientDescription)
WINDOW(TargetExploringWindow, "target-exploring", "ObjectWindow/UpgradableObjectWindow/TargetExploringWindow")
}  // namespace

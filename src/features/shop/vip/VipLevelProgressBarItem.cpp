/*
 * Draws a stretch of the VIP progress strip: a row of level milestones, each paired by index with
 * the bar that leads up to it. DrawItem hands every pair its level and hides the pairs that have
 * none. The bars then follow the shown amount of VIP points by themselves, through the resource's
 * signal. A tap on a milestone travels through the item to the cell's model, and the model's
 * RedrawSignal runs DrawItem again, which also settles which milestone is highlighted.
 */
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/shop/vip/VipLevelsWindowModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/ProgressBars.h"
#include "ui/hints/Hints.h"

namespace {
class VipLevelMilestoneItem : public BaseButtonSimple {
public:
    void SetLevel(VipLevelModel* value) {
        vipLevelModel = value;
        level->SetText(std::to_string(value->Level()));
        const auto& sprites = AssetsBase::commonSprites();
        image->SetSprite(value->Unlocked ? sprites.BackForProgressVipLvlPassed
                                         : sprites.BackForProgressVipLvlNotPassed);
    }
    void SetSelected(bool value) {
        constexpr float transitionDuration = 0.5f, highlightDelay = 0.2f;
        // DrawItem calls this at every redraw; without the early return an unchanged milestone
        // would start its animation over each time.
        if (std::exchange(selected, value) == value) return;
        // Stops a change still under way, so that growing and shrinking don't pull at the same
        // node. It finds the tweens because each is given this item as its target.
        Tween::KillAll(this);
        Animate::Scale(image->node, value ? selectedScale : 1, transitionDuration)->SetTarget(this);
        // When selected, the shine waits 0.2 s behind the scaling and is full after 0.7 s. When
        // deselected, both go back at once within 0.5 s.
        Animate::Fade(shineEffect.get(), value ? 1.f : 0.f, transitionDuration)
            ->SetDelay(value ? highlightDelay : 0)
            ->SetTarget(this);
    }
    void OnCreate() override {
        BaseButtonSimple::OnCreate();
        // Matches the initial selected = false. SetSelected(false) returns early on a new
        // milestone, so it would not hide the shine.
        shineEffect->SetAlpha(0);
        OnButtonClickSignal.Add(this, &VipLevelMilestoneItem::OnClick);
    }
    Signal<VipLevelModel*> OnLevelClickSignal;
    Ref<TextField> level;
    Ref<Picture> image;
    Ref<FadeGroup> shineEffect;
    float selectedScale = 1.2f;

private:
    void OnClick() { OnLevelClickSignal.Invoke(vipLevelModel); }
    Ref<VipLevelModel> vipLevelModel;
    bool selected = false;
    VIEW(VipLevelMilestoneItem)
};
PARTS(VipLevelMilestoneItem, BaseButtonSimple, level, image, shineEffect, selectedScale)

// From one rank to the next, by the points that are shown.
class VipLevelProgressBar : public BaseProgressBar {
public:
    void SetLevel(VipLevelModel* value) {
        // Cells are filled again with other levels, so the old subscription goes first; otherwise
        // each refill would add another call per change.
        if (nextLevel)
            nextLevel->VipResource()->changeFakeAmountSignal.Remove(this, &VipLevelProgressBar::OnChangeFakeAmount);
        nextLevel = value;
        auto* previous = value->GetPreviousLevel();
        // The bar covers just the step to this level. If the previous level needs 100 points and
        // this one 250, 180 points fill 80 of 150. The first level starts from 0.
        SetMinimum(previous ? previous->Amount() : 0);
        SetMaximum(value->Amount());
        useClamp = true;
        // Turned off before the value is set below, so a refilled bar doesn't slide over from the
        // level it showed before.
        if (barFill) barFill->animatedFill = false;
        value->VipResource()->changeFakeAmountSignal.Add(this, &VipLevelProgressBar::OnChangeFakeAmount);
        // The signal comes only with a change, so the current amount is drawn by hand once. It
        // reads nextLevel, which must be set by now.
        OnChangeFakeAmount();
    }

protected:
    // Left empty so the bar carries no text; the numbers are in the hint.
    void DrawText(std::optional<int>) override {}
    IHintView* CreateHint() override {
        return Templates::Create<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView", node);
    }
    // Shows the real amount, not the displayed one, against the player's next level. The text is
    // therefore the same on every bar, whichever level that bar leads to.
    void InitHint() override {
        GameResource* points = nextLevel->VipResource();
        static_cast<HintBaseView*>(hint.get())
            ->Init(Translate("ui_vip_level_progress") + " " + std::to_string(points->amount()) + "/" +
                       std::to_string(points->handler->vipLevelHandler->NextVipLevel->Amount()),
                   "", -10, 0);
    }
    void OnMouseClickHandler() override { ShowHint(); }

private:
    // The clamp makes bars of passed levels full and those of distant ones empty: on a bar from
    // 100 to 250, 400 points count as 250 and 50 points as 100.
    void OnChangeFakeAmount() { SetValue(std::clamp(nextLevel->VipResource()->fakeAmount(), minimum(), maximum())); }
    Ref<VipLevelModel> nextLevel;
    VIEW(VipLevelProgressBar)
};
PARTS(VipLevelProgressBar, BaseProgressBar)

class VipLevelProgressBarItem : public DrawableCellView<VipLevelProgressBarItemModel> {
public:
    void DrawItem() override {
        auto& levels = model->VipLevels;
        // One index serves both lists, so the prefab needs at least as many bars as milestones.
        for (size_t i = 0; i < milestones.size(); ++i) {
            milestones[i]->SetVisible(i < levels.size());
            levelProgressBars[i]->SetVisible(i < levels.size());
            // Pairs beyond the last level are hidden above and keep their old level, so nothing
            // may read it from them.
            if (i >= levels.size()) continue;
            milestones[i]->SetLevel(levels[i]);
            milestones[i]->SetSelected(model->IsLevelSelected(levels[i]->Level()));
            levelProgressBars[i]->SetLevel(levels[i]);
        }
    }
    void AfterAddedToStage() override {
        DrawableCellView::AfterAddedToStage();
        for (auto& milestone : milestones) Hear(milestone->OnLevelClickSignal, &VipLevelProgressBarItem::SelectLevel);
        // Without a model there is no redraw signal to listen to.
        if (model) Hear(model->RedrawSignal, &VipLevelProgressBarItem::DrawItem);
    }

    std::vector<Ref<VipLevelMilestoneItem>> milestones;
    std::vector<Ref<VipLevelProgressBar>> levelProgressBars;

private:
    void SelectLevel(VipLevelModel* level) { model->DispatchLevelSelectSignal(level); }
    VIEW(VipLevelProgressBarItem)
};
PARTS(VipLevelProgressBarItem, DrawableCellView, milestones, levelProgressBars)
TEMPLATE(VipLevelProgressBarItem, "Prefabs/Items/VipLevelProgressBarItem")
}  // namespace

/*
 * Offers plans that give a time-limited target more time. The model holds the target and the rule
 * for closing, and the window draws the target's picture, text, remaining time and plans. A plan's
 * button starts the prolonging, and the window closes when a plan sends confirmSignal or the timer
 * triggers.
 */
#include "features/characters/ProlongWindow.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostButtons.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/ItemLoader.h"
#include "ui/windows/BaseWindow.h"
#include "world/characters/work/HiringPlanModel.h"

ProlongWindowModel::ProlongWindowModel(IProlongTarget* target, bool canClose, bool discardOnClose)
    : WindowBaseModel("character_prolong"), target(target), discardOnClose(discardOnClose) {
    // The parameter hides the member of the same name, hence this->.
    this->canClose = canClose;
    _headerText = Translate(target->GetProlongHeaderAlias());
}

namespace {
class ProlongPlanItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* value) override {
        BaseRenderableItem::Init(value);
        skipButton->DrawCosts(plan()->costs());
    }
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        skipButton->Init();
        skipButton->OnButtonClickSignal.Add(this, &ProlongPlanItem::OnSkipButtonClick);
    }
    std::string GetTitle() const override { return plan()->GetTitle(); }
    std::string GetIconUrl() const override { return plan()->iconUrl(); }

private:
    // The result is used unchecked, so these items are for ProlongHiringPlanModel entries only.
    ProlongHiringPlanModel* plan() const { return As<ProlongHiringPlanModel>(baseModel); }
    // Asks for the prolonging and leaves the window open; it closes on the plan's confirmSignal,
    // which DrawContent listens to.
    void OnSkipButtonClick() { plan()->Prolong(); }

    Ref<ButtonWithCosts> skipButton;
    VIEW(ProlongPlanItem)
};
PARTS(ProlongPlanItem, BaseRenderableItem, skipButton)

class ProlongWindow : public BaseWindow {
public:
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        characterImage->ClearImage();
    }

protected:
    void DrawContent() override {
        IProlongTarget* target = prolong()->target;
        contextImage->SetContextImage(target->GetLocationContextImageUrl());
        characterImage->LoadImage(target->GetProlongCharacterPreviewUrl()).Forget();
        description->SetText(target->GetProlongDescription());
        timerView->SetVisible(target->GetTimer());
        // A target without a timer gets neither the time view nor the closing at the end of its
        // time.
        if (BaseTimer* timer = target->GetTimer()) {
            Hear(timer->tickSignal, &ProlongWindow::UpdateTime);
            Hear(timer->triggerSignal, &ProlongWindow::Close);
            // Fills in the time now, as the first tick is still to come.
            UpdateTime();
        }
        const auto plans = target->GetProlongPlans();
        // Whichever plan is confirmed closes the window, so each of them is listened to.
        for (auto& plan : plans) Hear(plan->confirmSignal, &ProlongWindow::Close);
        planLoader->Fill("character-prolong-plan-item", plans);
    }
    // With discardOnClose the target is told that it is given up, and Close isn't called here.
    // Otherwise the window just closes and the target is left as it was.
    void CloseButtonClick() override { prolong()->discardOnClose ? prolong()->target->ProlongDiscard() : Close(); }

private:
    ProlongWindowModel* prolong() const { return static_cast<ProlongWindowModel*>(model.get()); }

    // Needs a target with a timer; it is called only from the branch of DrawContent that found one
    // and from that timer's ticks.
    void UpdateTime() {
        timerView->DrawView(Translate("ui_time_left") + ":", prolong()->target->GetTimer()->GetTimeUSFormat(), true);
    }

    Ref<ContextImagePreview> contextImage;
    Ref<ImageLoader> characterImage;
    Ref<TextField> description;
    Ref<ObjectTimerView> timerView;
    Ref<ItemLoader::ScrollableItemLoader> planLoader;
    VIEW(ProlongWindow)
};
PARTS(ProlongWindow, BaseWindow, contextImage, characterImage, description, timerView, planLoader)
WINDOW(ProlongWindow, "character_prolong", "ProlongWindow")
}  // namespace

/*
 * Draws the two piggy bank windows and carries out the window model's part in them. The bank
 * window reads its bank through the model, draws everything once, then refreshes parts of itself
 * as the signals of the bank, its timer and its product arrive. SetPiggyBankModel has to come
 * before the window is shown, because the view uses the bank without a null check. The reward
 * window can't be closed until its hit animation has ended; that moment fills the reward loader
 * and unlocks closing.
 */
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/rewards/FramelessRewardLoader.h"
#include "features/rewards/FramelessRewardWindow.h"
#include "features/shop/piggybank/PiggyBankWindowModels.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/PreloaderSmall.h"
#include "ui/controls/ProgressBarFill.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/SkeletalAnimation.h"
#include "ui/windows/BaseWindow.h"

PiggyBankWindowModel::PiggyBankWindowModel() : WindowBaseModel("piggy_bank") {
    _headerText = Translate("ui_piggy_bank_header");
}

// Unhooks the old bank before taking the new one, so that clearing a replaced bank can't close a
// window that already shows another. Setting the same bank again still leaves one subscription.
// The value must not be null, as it is used right after the assignment.
void PiggyBankWindowModel::SetPiggyBankModel(PiggyBankModel* value) {
    if (piggyBank) piggyBank->clearSignal.Remove(this, &PiggyBankWindowModel::Clear);
    piggyBank = value;
    piggyBank->clearSignal.Add(this, &PiggyBankWindowModel::Clear);
}

// Closes the window whatever comes of the purchase, since the call reports nothing back.
void PiggyBankWindowModel::BuyProduct() {
    piggyBank->BuyPiggyBankProduct();
    CloseWindow();
}

namespace {
// A stage of the bank: its amount, then a tick.
class PiggyBankProgressMilestone : public UIComponent {
public:
    using UIComponent::Init;
    // The amount and the tick exclude each other: a reached stage shows only its tick.
    void Init(int amount, const std::string& iconUrl, bool complete) {
        icon->LoadImage(iconUrl).Forget();
        levelTB->SetText(std::to_string(amount));
        levelTB->SetVisible(!complete);
        tickIcon->SetActive(complete);
    }
    Ref<ImageLoader> icon;
    Ref<TextField> levelTB;
    Ref<SceneObject> tickIcon;
    VIEW(PiggyBankProgressMilestone)
};
PARTS(PiggyBankProgressMilestone, UIComponent, icon, levelTB, tickIcon)
TEMPLATE(PiggyBankProgressMilestone, "Prefabs/Items/PiggyBankProgressMilestone")

// Its stages stand at even distances, whatever lies between them.
class PiggyBankProgress : public UIComponent {
public:
    // Builds the milestones anew at each call, so changed stages or another bank need no special
    // care, then works out how far the bar is filled.
    void ShowBank(const PiggyBankModel& bank) {
        auto& stages = bank.ui().stages;
        // Never below 1, so that no stage or a single one can't cause a division by zero. Five
        // stages make four steps of 0.25 each.
        const float steps = std::max(1.f, static_cast<float>(stages.size()) - 1);
        // The exchange empties the list before the nodes are destroyed, so no destroyed milestone
        // stays in it.
        for (auto& milestone : std::exchange(milestones, {})) milestone->node->Destroy();
        for (size_t i = 0; i < stages.size(); ++i) {
            auto* milestone =
                Templates::Create<PiggyBankProgressMilestone>("Prefabs/Items/PiggyBankProgressMilestone", node);
            // Of five stages, the one at index 2 stands at 2 / 4 = 0.5. A lone stage stands at the
            // far end.
            const float place = stages.size() > 1 ? static_cast<float>(i) / steps : 1;
            milestone->node->SetAnchors({place, 0.5f}, {place, 0.5f});
            milestone->node->SetAnchoredPosition({});
            milestone->Init(stages[i].amount, bank.milestoneIconUrl(), bank.progress() >= stages[i].amount);
            milestones.emplace_back(milestone);
        }
        const auto at = static_cast<size_t>(bank.piggyBankStage());
        // Starts from the place of the stage already reached and adds the part covered towards the
        // next. With stages 0, 100, 300, 600 and 1000, stage 1 and progress 150, that is 1 / 4
        // plus (150 - 100) / (300 - 100) / 4, or 0.3125. A full bank gets 1 at once.
        float share = bank.MaxProgressReached() ? 1 : static_cast<float>(at) / steps;
        // The last stage has no next one to measure against, so the share stays at that stage's
        // place.
        if (!bank.MaxProgressReached() && at + 1 < stages.size()) {
            const float from = static_cast<float>(stages[at].amount), to = static_cast<float>(stages[at + 1].amount);
            // The clamp keeps the fill inside its own step even if stage and progress disagree,
            // and the lower bound of 1 avoids dividing by zero when two neighbouring stages have
            // the same amount.
            share +=
                std::clamp((static_cast<float>(bank.progress()) - from) / std::max(1.f, to - from), 0.f, 1.f) / steps;
        }
        fill->SetProgress(share);
    }
    Ref<ProgressBarFill> fill;

private:
    std::vector<Ref<PiggyBankProgressMilestone>> milestones;
    VIEW(PiggyBankProgress)
};
PARTS(PiggyBankProgress, UIComponent, fill)

class PiggyBankWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        description->SetText(Translate("ui_piggy_bank_description"));
        buyButton->OnButtonClickSignal.Add(this, &PiggyBankWindow::Buy);
    }
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        // Holds the bank as long as the window is on stage, so the object whose signals are heard
        // below outlives a change of bank in the model.
        shown = bank();
        Hear(shown->changeStateSignal, &PiggyBankWindow::UpdateProgress);
        Hear(shown->timer()->tickSignal, &PiggyBankWindow::OnTick);
        // A bank without a product has no purchase state to follow.
        if (!shown->product) return;
        Hear(shown->product->onAddedToStoreSignal, &PiggyBankWindow::UpdatePreloaderState);
        Hear(shown->product->onChangeProcessingSignal, &PiggyBankWindow::UpdateProgress);
    }
    void AfterRemovedFromStage() override {
        shown = nullptr;
        BaseWindow::AfterRemovedFromStage();
    }

    Ref<ContextImagePreview> backgroundImage;
    Ref<ImageLoader> mainImage, resourceIcon;
    Ref<ObjectTimerView> timerView;
    Ref<TextField> pearlCountTextField, description, minimumText;
    Ref<PiggyBankProgress> progress;
    Ref<ButtonSimpleWithLabel> buyButton;
    Ref<PreloaderSmall> preloader;

protected:
    void DrawContent() override {
        buyButton->SetLabelText(Translate("ui_piggy_bank_buy_button_prefix") + " $" + bank()->productPrice() + " USD");
        // If the library doesn't know the resource, the icon is left as it was.
        if (auto* resource = Library::Instance().GetResourceData(bank()->resourceId()))
            resourceIcon->LoadImage(resource->iconUrl).Forget();
        timerView->DrawView(Translate("ui_piggy_bank_timer_text"), bank()->timer()->GetTimeUSFormat(), true);
        backgroundImage->SetContextImage(bank()->GetBackgroundUrl());
        UpdatePreloaderState();
        UpdateProgress();
    }

private:
    PiggyBankModel* bank() const { return As<PiggyBankWindowModel>(model)->piggyBank; }
    void Buy() { As<PiggyBankWindowModel>(model)->BuyProduct(); }
    // Once the timer has stopped, the label keeps its last text instead of being written again.
    void OnTick() {
        if (bank()->timer()->running()) timerView->UpdateTime(bank()->timer()->GetTimeUSFormat());
    }
    void UpdatePreloaderState() { preloader->SetVisible(!bank()->isAddedToStore()); }
    // Answers both a change in the bank and a change in the purchase, so it sets everything that
    // depends on either.
    void UpdateProgress() {
        progress->ShowBank(*bank());
        pearlCountTextField->SetText(std::to_string(bank()->progress()));
        mainImage->LoadImage(bank()->GetMainImageUrl()).Forget();
        buyButton->SetVisible(bank()->isCanBuy());
        // Enough progress makes the button visible, but it reacts only while time is left and no
        // purchase is being processed; this keeps a second tap from starting another one.
        buyButton->SetInteractable(bank()->timer()->running() && !(bank()->product && bank()->product->isProcessing()));
        // Stands in for the button: exactly one of the two is visible.
        minimumText->SetVisible(!bank()->isCanBuy());
        minimumText->SetText(Translate("ui_piggy_bank_minimum") + " " + std::to_string(bank()->minimum()));
    }
    Ref<PiggyBankModel> shown;
    VIEW(PiggyBankWindow)
};
PARTS(PiggyBankWindow, BaseWindow, backgroundImage, mainImage, timerView, pearlCountTextField, description, minimumText,
      progress, buyButton, resourceIcon, preloader)
WINDOW(PiggyBankWindow, "piggy_bank", "PiggyBankWindow")

// Until the bank is broken, every way out breaks it. Then its rewards burst out.
class PiggyBankRewardWindow : public FramelessRewardWindow {
public:
    void Init() override {
        FramelessRewardWindow::Init();
        bankButton->OnButtonClickSignal.Add(this, &PiggyBankRewardWindow::Hit);
        bank->complete.Add(this, &PiggyBankRewardWindow::OnAnimationComplete);
    }
    // Clearing the flag lets the next showing start with a whole bank, and makes an animation that
    // completes after removal count for nothing.
    void AfterRemovedFromStage() override {
        isBreaking = false;
        Tween::KillAll(bank->node);
        FramelessRewardWindow::AfterRemovedFromStage();
    }

protected:
    // Puts the window back into its unbroken state, with old rewards removed and the get button
    // hidden until OnAnimationComplete shows it.
    void DrawContent() override {
        shine->Show();
        rewardLoader->RemoveItems();
        messageTB->SetText(Translate("ui_tap_open_label"));
        getButton->OnButtonClickSignal.Add(this, &PiggyBankRewardWindow::OnGetClick);
        getButton->SetVisible(false);
        bankButton->SetVisible(true);
        bankImage->LoadImage(As<PiggyBankRewardWindowModel>(model)->bankUrl).Forget();
        bank->SetAnimation(idleAnimationName, true);
    }
    // Stays visible even while canClose is false, because a press on it then breaks the bank.
    void DrawCloseButton() override { frame->buttonClose->SetVisible(true); }
    void CloseButtonClick() override { model->canClose ? Close() : Hit(); }

private:
    // The exchange lets only the first tap start the animation; further taps while it runs do
    // nothing.
    void Hit() {
        if (!std::exchange(isBreaking, true)) bank->SetAnimation(hitAnimationName, false);
    }
    void OnAnimationComplete() {
        // The idle animation loops and can report completion as well. Only a completion that
        // follows a hit may open the rewards, and clearing the flag here makes that happen once
        // per hit.
        if (!std::exchange(isBreaking, false)) return;
        bankButton->SetVisible(false);
        messageTB->SetText(Translate("ui_window_you_will_receive"));
        rewardLoader->SetData(rewards()->Rewards);
        rewardLoader->OnOpenLootBox(rewards()->Rewards, nullptr);
        getButton->SetVisible(true);
        // From here on the close button closes the window instead of calling Hit.
        model->canClose = true;
    }

    Ref<BaseButtonSimple> bankButton;
    Ref<SkeletonGraphic> bank;
    Ref<ImageLoader> bankImage;
    std::string hitAnimationName = "hit", idleAnimationName = "idle";
    bool isBreaking = false;
    VIEW(PiggyBankRewardWindow)
};
PARTS(PiggyBankRewardWindow, FramelessRewardWindow, bankButton, bank, bankImage, hitAnimationName, idleAnimationName)
WINDOW(PiggyBankRewardWindow, "piggy_bank_reward", "PiggyBankRewardWindow")
}  // namespace

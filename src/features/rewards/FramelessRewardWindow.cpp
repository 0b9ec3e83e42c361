/*
 * Shows loot over a shine in three kinds of window: one draws the rewards at once, one keeps them
 * in a box until it is tapped, and one flies them to bars before it closes. DrawContent hands the
 * model's Rewards to the loader, and while the window is on stage the loot that the loader reports
 * as added or removed is written back to that same list. AfterRemovedFromStage drops subscriptions
 * that may still be waiting, and the derived windows do their own cleanup there before they call
 * the base.
 */
#include "features/rewards/FramelessRewardWindow.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/scene/Controls.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/rewards/FramelessRewardLoader.h"
#include "features/rewards/ParticleImageAnimationControllerHUD.h"
#include "features/rewards/RewardWindowModels.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"

PARTS(FramelessRewardWindow, FramelessWindow, shine, rewardLoader, messageTB, getButton, _rewardedAdsButton)
WINDOW(FramelessRewardWindow, "frameless_reward", "FramelessWindow/FramelessRewardWindow")

FramelessRewardWindowModel* FramelessRewardWindow::rewards() const { return As<FramelessRewardWindowModel>(model); }

void FramelessRewardWindow::Init() {
    FramelessWindow::Init();
    rewardLoader->Init();
    getButton->SetLabelText(Translate("ui_button_get_reward"));
    _rewardedAdsButton->SetLabelText(Translate("ui_button_double_rewards"));
    // Hidden until the base DrawContent finds that the model offers a video. The box window draws
    // without the base, so there it stays hidden.
    _rewardedAdsButton->SetVisible(false);
}

void FramelessRewardWindow::AfterModelSet() {
    // The close signal is on the base model, so it is wired for whatever model is set. The double
    // reward signal needs the reward model, and rewards() gives null for another type.
    if (model) model->closeSignal.AddOnce(rewardLoader.get(), &FramelessRewardLoader::StopOpening);
    if (auto* own = rewards())
        own->OnDoubleRewardReceivedSignal.AddOnce(this, &FramelessRewardWindow::OnAdsRewardsReceived);
}

// Needs a FramelessRewardWindowModel, because the list, the message and the video offer all come
// from rewards().
void FramelessRewardWindow::DrawContent() {
    rewardLoader->SetData(rewards()->Rewards);
    rewardLoader->DrawLoader();
    shine->Show();
    // The pointer names a virtual method, so a click reaches a derived window's OnGetClick without
    // a second subscription.
    Hear(getButton->OnButtonClickSignal, &FramelessRewardWindow::OnGetClick);
    // Asked once and kept, so the button's visibility and its subscription follow the same answer.
    const bool offersVideo = rewards()->ShowRewardedAdsButton();
    _rewardedAdsButton->SetVisible(offersVideo);
    if (offersVideo)
        _rewardedAdsButton->OnButtonClickSignal.AddOnce(this, &FramelessRewardWindow::OnRewardedAdsButtonClick);
    messageTB->SetText(rewards()->MessageText);
    messageTB->SetVisible(!rewards()->MessageText.empty());
}

void FramelessRewardWindow::AfterAddedToStage() {
    FramelessWindow::AfterAddedToStage();
    Hear(rewardLoader->lootAddedSignal, &FramelessRewardWindow::OnLootAdded);
    Hear(rewardLoader->lootRemovedSignal, &FramelessRewardWindow::OnLootRemoved);
}

void FramelessRewardWindow::AfterRemovedFromStage() {
    FramelessWindow::AfterRemovedFromStage();
    // An AddOnce subscription goes away when it fires. If the player left without pressing the
    // button or getting the double reward, both are still there and have to be taken off.
    _rewardedAdsButton->OnButtonClickSignal.Remove(this, &FramelessRewardWindow::OnRewardedAdsButtonClick);
    if (auto* own = rewards())
        own->OnDoubleRewardReceivedSignal.Remove(this, &FramelessRewardWindow::OnAdsRewardsReceived);
    shine->Hide();
}

// The raw pointer is wrapped in a Ref inside the model's list, so what the loader adds also counts
// as a reward of the model.
void FramelessRewardWindow::OnLootAdded(LootModel* loot) { rewards()->Rewards.emplace_back(loot); }
void FramelessRewardWindow::OnLootRemoved(LootModel* loot) {
    // Matches by address, not by content: of two equal loots only the reported one goes. If it
    // isn't in the list, nothing changes.
    std::erase_if(rewards()->Rewards, [&](auto& one) { return one.get() == loot; });
}

void FramelessRewardWindow::OnRewardedAdsButtonClick() {
    // Hidden before the video is asked for, so one showing of the button leads to one request.
    _rewardedAdsButton->SetVisible(false);
    rewards()->ShowRewardedAds();
}
void FramelessRewardWindow::OnAdsRewardsReceived(const std::vector<Ref<LootModel>>& loot) {
    rewardLoader->AnimateAdsReward(loot);
}

namespace {
// Starts with a closed box. Its picture has to load before a tap counts, and the tap swaps it for
// the open box, starts the loader and later brings in the get button.
class FramelessInteractiveRewardWindow : public FramelessRewardWindow {
public:
    void Init() override {
        FramelessRewardWindow::Init();
        closedBoxImage->Init();
        openBoxImage->Init(false);
        // Can be set once here, because this window's DrawContent doesn't call the base one, which
        // would replace it with the model's MessageText.
        messageTB->SetText(Translate("ui_tap_open_label"));
    }
    void AfterRemovedFromStage() override {
        // Which of the two handlers is still attached depends on how far the window got: loading,
        // waiting for the tap, or opened. Both are removed to cover each case.
        closedBoxImage->onClick().Remove(this, &FramelessInteractiveRewardWindow::OnBoxClick);
        closedBoxImage->onLoadComplete().Remove(this, &FramelessInteractiveRewardWindow::OnLoadImageHandler);
        // Null if the box was never tapped.
        if (fading) fading->Kill();
        FramelessRewardWindow::AfterRemovedFromStage();
    }

    static constexpr float animationForce = 15, animationTime = 0.2f;
    Ref<InteractiveImageLoader> closedBoxImage;
    Ref<ImageLoader> openBoxImage;

protected:
    void DrawContent() override {
        // The static_cast isn't checked at run time, so this window needs a model whose RewardData
        // really is an IAnimatedRewardData.
        auto* box = static_cast<IAnimatedRewardData*>(As<FramelessInteractiveRewardWindowModel>(model)->RewardData);
        shine->Show();
        // Clears what an earlier showing left in the loader. The rewards themselves are passed on
        // in OnBoxClick.
        rewardLoader->RemoveItems();
        messageTB->SetVisible(true);
        // Scaled to nothing rather than hidden, so that OnBoxClick can let it grow.
        getButton->node->SetScale(0);
        closedBoxImage->ClearImage();
        closedBoxImage->SetVisible(true);
        openBoxImage->ClearImage();
        openBoxImage->UIComponent::SetAlpha(0);
        openBoxImage->LoadImage(box->GetOpenStateImageUrl()).Forget();
        // Attached before loading starts, so a picture that is ready at once still reaches the
        // handler.
        closedBoxImage->onLoadComplete().Add(this, &FramelessInteractiveRewardWindow::OnLoadImageHandler);
        closedBoxImage->LoadImage(box->GetCloseStateImageUrl());
    }

private:
    void OnLoadImageHandler() {
        closedBoxImage->SetAlpha(1);
        SceneObject* picture = closedBoxImage->image->node;
        // A wobble of half a second: 0.2 to one side, 0.2 across to the other and 0.1 back to
        // straight.
        New<Sequence>()
            ->Append(Animate::Rotate(picture, -animationForce, animationTime))
            ->Append(Animate::Rotate(picture, animationForce, animationTime))
            ->Append(Animate::Rotate(picture, 0, animationTime / 2));
        // The wobble belongs to the first load only. Taps are accepted from here on, when there is
        // a picture to tap.
        closedBoxImage->onLoadComplete().Remove(this, &FramelessInteractiveRewardWindow::OnLoadImageHandler);
        closedBoxImage->onClick().Add(this, &FramelessInteractiveRewardWindow::OnBoxClick);
    }

    void OnBoxClick() {
        // Removed first, so a second tap can't open the box again.
        closedBoxImage->onClick().Remove(this, &FramelessInteractiveRewardWindow::OnBoxClick);
        closedBoxImage->SetVisible(false);
        messageTB->SetVisible(false);
        openBoxImage->UIComponent::SetAlpha(1);
        // The open box stays for one second and fades in the next 0.3. The tween is kept so that
        // leaving the window can stop it.
        fading = Animate::Fade(static_cast<UIContainer*>(openBoxImage.get()), 0, 0.3f)->SetDelay(1);
        rewardLoader->SetData(rewards()->Rewards);
        rewardLoader->OnOpenLootBox(rewards()->Rewards, nullptr);
        getButton->OnButtonClickSignal.Add(this, &FramelessInteractiveRewardWindow::OnGetClick);
        // Starts two seconds after the tap and takes one, so the button reaches full size at three
        // seconds, well after the box has faded.
        Animate::Scale(getButton->node, 1, 1)->SetEase(Ease::OutBack)->SetDelay(2);
    }
    Ref<Tween> fading;
    VIEW(FramelessInteractiveRewardWindow)
};
PARTS(FramelessInteractiveRewardWindow, FramelessRewardWindow, openBoxImage, closedBoxImage)
WINDOW(FramelessInteractiveRewardWindow, "interactive_frameless_reward",
       "FramelessWindow/FramelessInteractiveRewardWindow")

class FramelessVipLevelUpWindow : public FramelessRewardWindow {
public:
    void AfterAddedToStage() override {
        FramelessRewardWindow::AfterAddedToStage();
        // The window closes itself once the last flight has landed, not on the click that started
        // the flights.
        Hear(_fakeBars->OnCompleteGetRewardsSignal, &FramelessVipLevelUpWindow::Leave);
    }
    void AfterRemovedFromStage() override {
        // Lets the get button work again if the same window is shown another time.
        _particlesPlayed = false;
        FramelessRewardWindow::AfterRemovedFromStage();
    }

    Ref<TextField> _levelNumber;
    Ref<ParticleImageAnimationControllerHUD> _fakeBars;

protected:
    void DrawContent() override {
        FramelessRewardWindow::DrawContent();
        _fakeBars->Reset();  // they pop up with what flies to them
        _levelNumber->SetText(std::to_string(As<FramelessVipLevelUpWindowModel>(model)->LevelNumber));
    }

    // Everything flies to its place before the window goes.
    void OnGetClick() override {
        // Exchange returns the old value: the first click gets false and goes on, later ones get
        // true and do nothing while the rewards fly.
        if (std::exchange(_particlesPlayed, true)) return;
        frame->buttonClose->SetVisible(false);  // the bars come to its corner
        bool flies = false;
        for (auto& row : rewardLoader->Rows)
            for (auto& item : row) {
                const int id = item->resourceId();
                // Items without a positive amount send nothing, and they don't count as a flight
                // either.
                if (item->delta < 1) continue;
                flies = true;
                // These items fly with their own texture. The others leave it out, and the
                // controller picks a sprite by resource id.
                if (IsStorageFakeBar(id))
                    _fakeBars->PlayHudBar(item->delta, id, item->node->worldPosition(), false, item->texture());
                else _fakeBars->PlayHudBar(item->delta, id, item->node->worldPosition(), false);
            }
        // With no flight there would be no completion signal to close the window, so it closes
        // here.
        if (!flies) Close();
    }

private:
    static bool IsStorageFakeBar(int id) {
        const GameConfig& config = *Library::Instance().config;
        // Experience isn't among the four ids, so it counts as a storage item here and flies with
        // its item's texture.
        return id != config.basicResourceId && id != config.premiumResourceId && id != config.energyResourceId &&
               id != config.waterResourceId;
    }
    void Leave() { Close(); }
    bool _particlesPlayed = false;
    VIEW(FramelessVipLevelUpWindow)
};
PARTS(FramelessVipLevelUpWindow, FramelessRewardWindow, _levelNumber, _fakeBars)
WINDOW(FramelessVipLevelUpWindow, "vip_level_up", "FramelessWindow/FramelessVipLevelUpWindow")
}  // namespace

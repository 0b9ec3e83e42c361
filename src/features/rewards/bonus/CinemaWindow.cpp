/*
 * Draws the cinema's window: a page of films, the chest for the whole row, the watch button and
 * two countdowns. Setting the model binds the films, draws everything once and then hooks the
 * signals; after that, timers and reward news drive the redraws. Films redraw themselves from
 * their own models, while the window decides which page of the row they stand for. Animations
 * start when the window comes on stage and must all be ended when it leaves, since two of them
 * loop without end.
 */
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/rewards/bonus/BeckoningPulse.h"
#include "features/rewards/bonus/CinemaObjectModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/Hints.h"
#include "ui/images/Effects.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/windows/BaseWindow.h"

namespace {
// One film of the row.
class CinemaWindowItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // Items are reused from page to page, so the old model is let go first; otherwise its news
    // would still redraw this item. A null model leaves the item unbound, and SetRewardsModels
    // hides such an item.
    void Init(CinemaRewardItemModel* model) {
        Forget();
        rewardItemModel = model;
        if (!model) return;
        model->OnDataUpdated.Add(this, &CinemaWindowItem::DrawData);
        DrawData();
    }
    // Only stops listening. The pointer stays, so IsCollected still answers and a later Init can
    // swap the model.
    void Forget() {
        if (rewardItemModel) rewardItemModel->OnDataUpdated.Remove(this, &CinemaWindowItem::DrawData);
    }

    // Needs a model. Init returns before it subscribes or draws when there is none.
    void DrawData() {
        const bool collected = IsCollected();
        mainText->SetText(rewardItemModel->GetText());
        // This Forget belongs to the result of LoadImage, not to the item's own method of that
        // name. The drawing goes on without waiting for the picture.
        mainImage->LoadImage(rewardItemModel->GetIconUrl()).Forget();
        checkMark->SetActive(collected);
        // Amount and check mark take turns: exactly one of them is shown.
        mainText->SetVisible(!collected);
        mainImage->UIContainer::SetAlpha(collected ? 0.5f : 1);
        // The plate is optional. Without it, the check mark and the dimmed picture alone tell that
        // the film is done.
        if (auto* card = node->Get<PlateView>()) card->SetState(collected ? PlateState::Done : PlateState::Rest);
    }
    bool IsCollected() const { return rewardItemModel && rewardItemModel->IsCollected(); }
    void PlayShineAnimation() { shineEffect->Play(); }
    bool IsShinePlaying() const { return shineEffect->playing; }
    void StopShineAnimation() { shineEffect->Stop(); }
    void ResetEffectFactor() { shineEffect->SetEffectFactor(0); }
    Tween* PlayFadeOutAnimation() { return Fade(0); }
    Tween* PlayFadeInAnimation() { return Fade(1); }
    // Sweeps the shine once while its brightness falls from 0.5 to 0.25. Halfway, at 0.5, the
    // brightness is 0.5 - 0.125 = 0.375. The linear ease keeps the sweep even.
    Tween* PlayFullShineAnimation() {
        auto shine = [this](float at) {
            shineEffect->brightness = 0.5f - 0.25f * at;
            shineEffect->SetEffectFactor(at);
        };
        return Tween::Run(1, {}, shine)->SetEase(Ease::Linear)->SetTarget(node);
    }

    Ref<ImageLoader> mainImage;
    Ref<TextField> mainText;
    Ref<SceneObject> checkMark;
    Ref<UIShiny> shineEffect;

private:
    // The cast selects the Animate::Fade that works on a UIContainer, so the item fades as a
    // whole. The length of 0.3 matters to the timing in OnFocusIn.
    Tween* Fade(float alpha) { return Animate::Fade(static_cast<UIContainer*>(this), alpha, 0.3f); }
    Ref<CinemaRewardItemModel> rewardItemModel;
    VIEW(CinemaWindowItem)
};
PARTS(CinemaWindowItem, BaseRenderableItem, mainImage, mainText, checkMark, shineEffect)

class CinemaWindow : public BaseWindow {
public:
    // The routine is kept in animation because AnimateItems never returns and has to be stopped
    // from outside.
    void AfterAddedToStage() override {
        ScreenShine();
        UpdateAdsButtonState();
        UpdateRewardTime();
        animation = Start(&CinemaWindow::AnimateItems);
    }

    void AfterRemovedFromStage() override {
        // The routine goes first, or it could start another shine or pulse after the tweens below
        // are killed.
        animation.Stop();
        // Any of these may still be null: the pulse begins only after the first pass over the
        // films, and pageTurn is set only when a page turns.
        for (auto* tween : {&screenShineSequence, &adsButtonAnimationSequence, &pageTurn})
            if (*tween) (*tween)->Kill();
        // Killed tweens leave their targets wherever they were. The colour, the alpha of the films
        // and the scale of the button are therefore put back by hand.
        screenShine->SetColor({1, 1, 1, 1});
        for (auto& item : cinemaWindowItems) {
            item->StopShineAnimation();
            item->ResetEffectFactor();
            item->Forget();
            item->UIContainer::SetAlpha(1);
        }
        showAdButton->node->SetScale(1);
    }

    Ref<ObjectTimerView> updateRewardTimerView;
    Ref<SimpleTimerView> updateAdsTimerView;
    Ref<UIComponent> adsTimerBlock, allRewardsTakenTextBlock;
    Ref<TextField> adsTimerAboveText, allRewardsTakenUpperText, allRewardsTakenLowerText;
    Ref<TextField> rewardBoxCaption, rewardBoxOpenText, videosCounterLabel, videosCounter;
    Ref<ImageWithRewardHint> rewardBox;
    Ref<RewardShineEffectView> shining;
    Ref<ButtonSimpleWithLabel> showAdButton;
    Ref<Picture> screenShine;
    std::vector<Ref<CinemaWindowItem>> cinemaWindowItems;

protected:
    // The order matters. The films are bound first because OnRewardUpdate binds them only when
    // nothing was watched yet, and the timers are fetched before it because its drawing reads both
    // of them.
    void AfterModelSet() override {
        SetRewardsModels();
        updateRewardTimer = cinema()->cinema()->GetUpdateRewardsTimer();
        updateAdsTimer = cinema()->cinema()->GetUpdateAdsTimer();
        updateRewardTimerView->DrawDescription(Translate("ui_cinema_update_reward_timer"));
        rewardBox->Init(ImageWithRewardHint::HintType::RewardHint);
        rewardBox->SetHintTitle(Translate("ui_daily_task_super_bonus_alias"));
        showAdButton->SetLabelText(Translate("ui_watch_ads_now"));
        const std::pair<TextField*, const char*> texts[] = {{allRewardsTakenUpperText, "ui_cinema_all_rewards_taken"},
                                                            {allRewardsTakenLowerText, "ui_cinema_you_can_watch_later"},
                                                            {adsTimerAboveText, "ui_cinema_next_view_available_in"},
                                                            {videosCounterLabel, "ui_videos_counter"},
                                                            {rewardBoxCaption, "ui_cinema_bonus_waits"},
                                                            {rewardBoxOpenText, "ui_cinema_bonus_received"}};
        for (auto& [field, alias] : texts) field->SetText(Translate(alias));
        OnRewardUpdate();

        // Ticks only rewrite a countdown's text. The trigger signals below change what is visible,
        // because a timer has ended.
        Hear(updateRewardTimer->tickSignal, &CinemaWindow::UpdateRewardTime);
        Hear(updateAdsTimer->tickSignal, &CinemaWindow::UpdateAdsTime);
        Hear(updateAdsTimer->triggerSignal, &CinemaWindow::UpdateAdsButtonState);
        Hear(updateRewardTimer->triggerSignal, &CinemaWindow::DrawState);
        Hear(showAdButton->OnButtonClickSignal, &CinemaWindow::ShowRewardedVideo);
        Hear(cinema()->OnGetRewardSignal, &CinemaWindow::DrawState);
        Hear(cinema()->OnUpdateRewardDataSignal, &CinemaWindow::OnRewardUpdate);
    }

    // Leaves a mark for OnFocusIn, so that the focus that follows a tutorial is not taken for a
    // return from a video.
    void ShowTutorial() override {
        tutorialShown = true;
        BaseWindow::ShowTutorial();
    }

    // The next page of the row, once this one was watched
    void OnFocusIn() override {
        // The exchange also clears the mark, so just one focus is skipped.
        if (std::exchange(tutorialShown, false)) return;
        const int watched = object()->WatchedVideosCount, count = static_cast<int>(cinemaWindowItems.size());
        // Turns only after a full page with more to come. With 4 items and 12 videos that is at 4
        // and 8, but not at 0, 5 or 12. The page must have at least one item, since count divides
        // here.
        if (watched < 1 || watched >= object()->TotalVideosCount || watched % count != 0) return;
        // Spreads the starts over 0.2 however many items there are: with 4 items the step is about
        // 0.067. The max keeps a page of one item from dividing by zero.
        const float step = 0.2f / static_cast<float>(std::max(1, count - 1));
        auto turn = New<Sequence>();
        for (int j = 0; j < count; ++j) {
            const auto at = static_cast<size_t>(j);
            // The old page fades from the last item to the first. The last fade starts at 0.2 and
            // takes 0.3, so all are gone by 0.5. The new page comes in from the first item,
            // beginning at 0.55, and the shines follow from 1 on, 0.18 apart.
            turn->Insert(step * static_cast<float>(j),
                         cinemaWindowItems[static_cast<size_t>(count - 1 - j)]->PlayFadeOutAnimation());
            turn->Insert(0.55f + step * static_cast<float>(j), cinemaWindowItems[at]->PlayFadeInAnimation());
            turn->Insert(1 + 0.18f * static_cast<float>(j), cinemaWindowItems[at]->PlayFullShineAnimation());
        }
        // A tween of almost no length, there only to swap the models at 0.54. That falls between
        // the end of the fade out at 0.5 and the start of the fade in at 0.55, so nobody sees the
        // films change.
        turn->Insert(0.54f, Tween::Run(0.001f, [this] { SetRewardsModels(); }, [](float) {}));
        // Kept so that AfterRemovedFromStage can end a turn that is still under way.
        pageTurn = turn.get();
    }

private:
    CinemaWindowModel* cinema() const { return static_cast<CinemaWindowModel*>(model.get()); }
    CinemaObjectModel* object() const { return cinema()->cinema(); }

    // Binds the page that holds the first film not yet collected, provided films are collected in
    // order. With 4 items and 10 models, 5 collected give first = 4 and films 4 to 7; 8 collected
    // give first = 8, two films and two hidden items.
    void SetRewardsModels() {
        auto& models = object()->GetRewardsData();
        const auto count = cinemaWindowItems.size();
        const auto collected =
            static_cast<size_t>(std::ranges::count(models, true, &CinemaRewardItemModel::IsCollected));
        size_t first = collected - collected % count;
        // With 8 of 8 collected, first would be 8, past the end, so it steps back to 4 and the
        // last page stays. With 10 of 10 it is 8 and needs no step. The second test keeps an empty
        // list from going below zero.
        if (first >= models.size() && first >= count) first -= count;  // all are collected
        for (size_t i = 0; i < count; ++i) {
            cinemaWindowItems[i]->SetVisible(first + i < models.size());
            cinemaWindowItems[i]->Init(first + i < models.size() ? models[first + i].get() : nullptr);
        }
    }

    void OnRewardUpdate() {
        // An open hint was built from the earlier rewards, so it goes before new ones are set.
        HintController::Instance()->RemoveHint(true);
        if (auto* extra = object()->GetExtraRewardData()) rewardBox->SetHintRewards(extra->GetCostModels());
        videosCounter->SetText(std::to_string(object()->WatchedVideosCount) + "/" +
                               std::to_string(object()->TotalVideosCount));
        if (object()->WatchedVideosCount == 0) SetRewardsModels();  // a new row; later pages turn when it is seen again
        DrawState();
    }

    // Shows exactly one of three things: the text that all is taken, the countdown to the next
    // video, or the watch button.
    void UpdateAdsButtonState() {
        const bool all = object()->IsAllRewardsTaken(), waits = updateAdsTimer->running();
        allRewardsTakenTextBlock->SetVisible(all);
        adsTimerBlock->SetVisible(!all && waits);
        showAdButton->SetVisible(!all && !waits);
        showAdButton->SetInteractable(!IsInUse(object()));  // the last film's reward comes first
        // Fills in the time at once, so the block does not show old text until the next tick.
        if (waits) UpdateAdsTime();
    }

    void ChangeExtraRewardState() {
        const bool all = object()->IsAllRewardsTaken();
        const auto& sprites = AssetsBase::commonSprites();
        rewardBox->image->SetImage(all ? sprites.ChestOpen.get() : sprites.ChestClose.get());
        all ? shining->Hide() : shining->Show();
        rewardBoxCaption->SetVisible(!all);
        rewardBoxOpenText->SetVisible(all);
        // The chest can be pressed for its hint only while it is closed.
        rewardBox->ChangeButtonEnable(!all);
    }

    // Redraws what depends on counts and timers. The films are left out, as they follow their own
    // models.
    void DrawState() {
        UpdateAdsButtonState();
        ChangeExtraRewardState();
        UpdateRewardTime();
    }
    void ShowRewardedVideo() { cinema()->ShowRewardedVideo(); }
    // Before the pause begins, how long it will take.
    void UpdateRewardTime() {
        const int whole = object()->GetInitialAttributes().CycleTime;
        updateRewardTimerView->UpdateTime(updateRewardTimer->running() ? updateRewardTimer->GetTimeActiveFormat()
                                                                       : StringUtils::TimeInActiveFormat(whole));
    }
    void UpdateAdsTime() { updateAdsTimerView->SetTimerText(updateAdsTimer->GetTimeActiveFormat()); }

    // One round takes 0.5 + 0.3 + 0.5 = 1.3. It repeats until AfterRemovedFromStage kills it.
    void ScreenShine() {
        screenShineSequence = New<Sequence>()
                                  ->Append(Animate::Tint(screenShine.get(), {1, 1, 1, 0.3f}, 0.5f))
                                  ->AppendPause(0.3f)
                                  ->Append(Animate::Tint(screenShine.get(), {1, 1, 1, 1}, 0.5f))
                                  ->SetLoops(-1);
    }

    // Lets the uncollected films shine one after another, pulses the button twice, rests five
    // seconds and starts over. With all films collected, the pulses and the rest still give way to
    // other work.
    Task<> AnimateItems() {
        for (;;) {
            for (size_t i = 0; i < cinemaWindowItems.size(); ++i) {
                // Asked anew at each film, so one collected during the pass is skipped from then
                // on.
                if (cinemaWindowItems[i]->IsCollected()) continue;
                cinemaWindowItems[i]->PlayShineAnimation();
                // Waits at least one frame before it looks, so the effect has time to begin.
                do co_await NextFrame();
                while (cinemaWindowItems[i]->IsShinePlaying());
            }
            for (int i = 0; i < 2; ++i) {
                // Stored before the wait, so the pulse can be killed if the window closes in the
                // middle of it.
                adsButtonAnimationSequence = BeckoningPulse(showAdButton->node);
                co_await adsButtonAnimationSequence->Finished();
            }
            co_await Seconds(5);
        }
    }

    Ref<BaseTimer> updateRewardTimer, updateAdsTimer;
    Ref<Tween> screenShineSequence, adsButtonAnimationSequence, pageTurn;
    Routine animation;
    bool tutorialShown = false;
    VIEW(CinemaWindow)
};
PARTS(CinemaWindow, BaseWindow, screenShine, cinemaWindowItems, shining, rewardBox, rewardBoxCaption, rewardBoxOpenText,
      videosCounterLabel, videosCounter, updateRewardTimerView, showAdButton, adsTimerBlock, adsTimerAboveText,
      updateAdsTimerView, allRewardsTakenTextBlock, allRewardsTakenUpperText, allRewardsTakenLowerText)
WINDOW(CinemaWindow, "reward_ads", "ObjectWindow/CinemaWindow")
}  // namespace

/*
 * Shows the milestones of a playtime reward as a row of cards with a countdown for the cycle.
 * DrawContent fills the cards from the current reward scale, and UpdateCardStates then gives each
 * visible one its look. News from the model redraws everything, a time that is up refreshes the
 * states alone, and a cleared model closes the window. Meanwhile a routine makes the claimable
 * cards shine in turn. A card's position, its milestone's place in the list and the key in
 * AchievedMilestones have to be the same number.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/rewards/bonus/BeckoningPulse.h"
#include "features/rewards/bonus/PlaytimeRewards.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
// One milestone: taken, to be taken, under way or still to come.
class PlaytimeRewardCard : public UIContainer {
public:
    using UIContainer::Init;
    void Init(IUserData* userData, const RawPlaytimeRewardMilestoneData& milestone, int index,
              PlaytimeRewardsModel* model) {
        // Init runs again at each redraw. Without dropping the old subscriptions first, one click
        // would send several claims.
        StopHearing();
        _userData = userData;
        _milestone = milestone;
        _index = index;
        _playtimeRewardsModel = model;
        // Off the stage the subscription is left to AfterAddedToStage, which in turn waits for a
        // model. So either order of the two calls works.
        if (isAddedToStage) Subscribe();
        const Cost reward = milestone.reward.value_or(Cost());
        if (auto* resource = userData->resourcesHandler()->GetResource(reward.resource_id)) {
            _resourceName->SetText(resource->name());
            _resourceIcon->LoadImage(resource->iconUrl()).Forget();
        }
        _resourceDelta->SetText(std::to_string(reward.delta));
        _claimButton->SetLabelText(Translate("ui_btn_claim"));
    }

    void UpdateState(const RawUserPlaytimeRewardMilestone* achieved) {
        // Cards are reused, so everything a former state may have switched on is taken back before
        // the new one is chosen.
        SetAlpha(1);
        for (UIElementSimple* part : std::initializer_list<UIElementSimple*>{_claimButton, _timerPanel})
            part->SetVisible(false);
        _checkmark->SetActive(false);
        _lock->SetActive(false);
        const auto& cards = AssetsBase::GetCardsSprites();
        // An achieved milestone is judged by taken_reward, the others by their playtime. With a
        // CurrentPlaytime of 30, the card for 30 gets the countdown and the card for 60 the lock.
        if (achieved && achieved->taken_reward == 0) {
            _background->SetSprite(cards.CardStyleGreen);
            _claimButton->SetVisible(true);
        } else if (achieved) {
            _background->SetSprite(cards.CardStyleBase);
            _checkmark->SetActive(true);
            SetAlpha(0.6f);
            _hintLimitationAlias = "ui_reward_already_taken";
        } else if (_milestone.playtime == _playtimeRewardsModel->CurrentPlaytime) {
            _background->SetSprite(cards.CardStyleYellow);
            _timerPanel->SetVisible(true);
            _hintLimitationAlias = "ui_keep_going_for_reward";
            // Fills in the time at once instead of at the next tick. The panel must be visible by
            // now, as OnTimerTick skips a hidden one.
            OnTimerTick();
        } else if (_milestone.playtime > _playtimeRewardsModel->CurrentPlaytime) {
            _background->SetSprite(cards.CardStyleBase);
            _lock->SetActive(true);
            _hintLimitationAlias = "ui_will_be_available_later";
        }
    }

    void PlayShineAnimation() { _shineEffect->Play(); }
    bool IsShinePlaying() const { return _shineEffect->playing; }
    void StopShineAnimation() {
        if (_buttonAnimationSequence) _buttonAnimationSequence->Kill();
        // A pulse that is cut short can leave the button at any size, so the scale is set back by
        // hand.
        _claimButton->node->SetScale(1);
        _shineEffect->Stop();
    }
    void ResetEffectFactor() { _shineEffect->SetEffectFactor(0); }
    void StartButtonAnimation() { _buttonAnimationSequence = BeckoningPulse(_claimButton->node); }

    void AfterAddedToStage() override {
        if (_playtimeRewardsModel) Subscribe();
    }

    Ref<Picture> _background;
    Ref<TextField> _resourceName, _resourceDelta;
    Ref<ImageLoader> _resourceIcon;
    Ref<BaseButtonSimple> _cardButton;
    Ref<UIShiny> _shineEffect;
    Ref<SceneObject> _checkmark, _lock;
    Ref<SimpleTimerView> _timerPanel;
    Ref<ButtonSimpleWithLabel> _claimButton;

private:
    void Subscribe() {
        Hear(_playtimeRewardsModel->ActiveMilestoneTimer()->tickSignal, &PlaytimeRewardCard::OnTimerTick);
        Hear(_claimButton->OnButtonClickSignal, &PlaytimeRewardCard::OnClaimClick);
        Hear(_cardButton->OnButtonClickSignal, &PlaytimeRewardCard::ShowLimitationHint);
    }
    void OnClaimClick() { _playtimeRewardsModel->SendGetRewardCommand(_index); }
    void ShowLimitationHint() {
        // While there is something to claim, the whole card acts as the claim button. This also
        // keeps a hint left from an earlier state from appearing.
        if (_claimButton->visible()) return OnClaimClick();
        if (!_hintLimitationAlias.empty()) _userData->uiModel()->ShowErrorNotification(Translate(_hintLimitationAlias));
    }
    void OnTimerTick() {
        if (_timerPanel->visible())
            _timerPanel->SetTimerText(_playtimeRewardsModel->ActiveMilestoneTimer()->GetTimeActiveFormat());
    }

    IUserData* _userData = nullptr;
    RawPlaytimeRewardMilestoneData _milestone;
    int _index = 0;
    Ref<PlaytimeRewardsModel> _playtimeRewardsModel;
    std::string _hintLimitationAlias;
    Ref<Tween> _buttonAnimationSequence;
    VIEW(PlaytimeRewardCard)
};
PARTS(PlaytimeRewardCard, UIContainer, _background, _cardButton, _resourceName, _resourceIcon, _resourceDelta,
      _shineEffect, _checkmark, _lock, _timerPanel, _claimButton)

class PlaytimeRewardsWindow : public BaseWindow {
public:
    void AfterAddedToStage() override {
        if (!shown) return;
        // A new record can bring another reward scale, so the cards are filled anew. When a time
        // runs out the milestones stay the same, and their states suffice.
        Hear(shown->OnStateChange, &PlaytimeRewardsWindow::DrawContent);
        Hear(shown->OnTriggerSignal, &PlaytimeRewardsWindow::UpdateCardStates);
        Hear(shown->OnClearSignal, &PlaytimeRewardsWindow::Leave);
        animation = Start(&PlaytimeRewardsWindow::AnimateCards);
    }
    void AfterRemovedFromStage() override {
        // The routine has to end before the cards are reset, or it could start another shine on
        // one of them.
        animation.Stop();
        for (auto& card : _cards) {
            card->StopShineAnimation();
            card->ResetEffectFactor();
        }
        if (!shown) return;
        shown = nullptr;
    }

    Ref<TextField> _title;
    Ref<ImageLoader> _backgroundImage;
    std::vector<Ref<PlaytimeRewardCard>> _cards;
    Ref<ObjectTimerView> _timerView;

protected:
    void AfterModelSet() override {
        // Taken once and kept, so the window stays with the reward it was opened for even if the
        // handler moves on to another.
        shown = own()->PlaytimeRewards();
        _title->SetText(own()->MessageText());
        _timerView->DrawDescription(Translate("ui_playtime_reward_timer_description"));
        if (shown) Hear(shown->Timer()->tickSignal, &PlaytimeRewardsWindow::UpdateTimerView);
    }

    void DrawContent() override {
        if (!shown) return;
        const auto milestones = shown->GetCurrentRewardScaleMilestones();
        for (size_t i = 0; i < _cards.size(); ++i) {
            // The number of cards is fixed by the window: with five cards and three milestones,
            // the last two are hidden and UpdateCardStates passes them over.
            _cards[i]->SetVisible(i < milestones.size());
            if (i < milestones.size()) _cards[i]->Init(own()->UserData, milestones[i], static_cast<int>(i), shown);
        }
        const std::string& picture = shown->StaticData->BackgroundImageUrl;
        if (!picture.empty()) _backgroundImage->LoadImage(picture).Forget();
        // Needs the milestones that Init has just stored in the cards, since a card compares its
        // own playtime with the current one.
        UpdateCardStates();
        UpdateTimerView();
    }

private:
    PlaytimeRewardsWindowModel* own() const { return static_cast<PlaytimeRewardsWindowModel*>(model.get()); }
    void UpdateCardStates() {
        for (size_t i = 0; i < _cards.size(); ++i)
            if (_cards[i]->visible()) _cards[i]->UpdateState(shown->GetAchievedMilestone(static_cast<int>(i)));
    }
    void UpdateTimerView() { _timerView->UpdateTime(shown->Timer()->GetTimeUSFormat()); }
    void Leave() { Close(); }

    Task<> AnimateCards() {
        for (;;) {
            for (size_t i = 0; i < _cards.size(); ++i) {
                // Looked up anew for each card and not used after the wait below, because an
                // update in between would make the pointer invalid.
                auto* achieved = shown ? shown->GetAchievedMilestone(static_cast<int>(i)) : nullptr;
                if (!achieved || achieved->taken_reward != 0) continue;
                _cards[i]->PlayShineAnimation();
                _cards[i]->StartButtonAnimation();
                // Waits at least one frame and then until the shine is over, so the cards light up
                // one after the other.
                do co_await NextFrame();
                while (_cards[i]->IsShinePlaying());
            }
            // Also reached when no card has anything to claim; without this pause the endless loop
            // would then not give control back.
            co_await Seconds(5);
        }
    }

    Ref<PlaytimeRewardsModel> shown;  // also when the handler has let it go
    Routine animation;
    VIEW(PlaytimeRewardsWindow)
};
PARTS(PlaytimeRewardsWindow, BaseWindow, _backgroundImage, _title, _cards, _timerView)
WINDOW(PlaytimeRewardsWindow, "playtime_rewards", "PlaytimeRewardsWindow")
}  // namespace

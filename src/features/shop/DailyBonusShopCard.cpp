/*
 * Shows the daily bonus as a card in the premium shop. The model passes everything on to the daily
 * bonus handler, while the card asks it whether the present can be taken and draws either the
 * button or a countdown. A change of the active day makes the card follow the new day's timer and
 * redraw; ticks in between touch only the text. Listening starts when the card comes on stage and
 * the timer is let go when it leaves.
 */
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/rewards/bonus/DailyBonusHandler.h"
#include "features/shop/ShopCards.h"
#include "features/shop/ShopWindowModel.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/Hints.h"

bool DailyBonusPremiumShopCardModel::CanGetReward() const { return _dailyBonusHandler->CanGetReward(); }
bool DailyBonusPremiumShopCardModel::IsLevelReached() const { return _dailyBonusHandler->IsLevelReached(); }
Signal<>& DailyBonusPremiumShopCardModel::OnUpdateActiveDaySignal() const {
    return _dailyBonusHandler->OnUpdateActiveDaySignal;
}
BaseTimer* DailyBonusPremiumShopCardModel::GetActiveDayTimer() const {
    // Null when no day is active, which FollowTimer accepts.
    return _dailyBonusHandler->activeDay() ? _dailyBonusHandler->activeDay()->timer() : nullptr;
}
void DailyBonusPremiumShopCardModel::OnGetReward() {
    // Closes the handler's windows before showing the bonus.
    _dailyBonusHandler->CloseWindows();
    _dailyBonusHandler->ShowDailyBonusWindow();
}

namespace {
// Today's present, or how long it is until the next one.
class DailyBonusPremiumShopCard : public ShopItemBase, public HintOwner, public IPointerClick {
public:
    using ShopItemBase::Init;
    void Init(IPremiumShopEntity* entity) override {
        card = As<DailyBonusPremiumShopCardModel>(entity);
        // An entity of another kind leaves card null. The card is then hidden, and drawing and
        // listening stop early.
        SetVisible(static_cast<bool>(card));
        _title->SetText(Translate("ui_shop_present"));
        _getRewardButton->SetLabelText(Translate("ui_button_daily_bonus_premium_shop_card_alias"));
    }
    void DrawItem() override {
        if (!card) return;
        // The loading isn't waited for, so the state is drawn at once and the picture follows.
        _icon->LoadImage(Library::Instance().GetFileUrl(Library::Instance().config->dailyBonusPremiumShopCardIconId))
            .Forget();
        DrawState();
    }
    void AfterAddedToStage() override {
        ShopItemBase::AfterAddedToStage();
        Hear(_getRewardButton->OnButtonClickSignal, &DailyBonusPremiumShopCard::OnGetReward);
        if (!card) return;
        Hear(card->OnUpdateActiveDaySignal(), &DailyBonusPremiumShopCard::OnUpdateActiveDay);
        FollowTimer(card->GetActiveDayTimer());
    }
    void AfterRemovedFromStage() override {
        // The timer can outlive the card's time on stage, so its ticks must be given up here.
        FollowTimer(nullptr);
        ShopItemBase::AfterRemovedFromStage();
    }
    void OnPointerClick(PointerEvent&) override { OnGetReward(); }

    SceneObject* gameObject() const override { return node; }

    Ref<TextField> _title;
    Ref<ImageLoader> _icon;
    Ref<ButtonSimpleWithLabel> _getRewardButton;
    Ref<SimpleTimerView> _cooldownTimer;
    Ref<NotificationCircle> _rewardNotification;

protected:
    IHintView* CreateHint() override {
        return Templates::Create<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView", node);
    }
    void InitHint() override {
        As<HintBaseView>(hint)->Init("", Translate("ui_daily_bonus_cooldown_premium_shop_alias"));
    }

private:
    void DrawState() {
        // One answer drives all the parts, so button and countdown are never visible together.
        const bool ready = card->CanGetReward();
        _getRewardButton->SetVisible(ready);
        _cooldownTimer->SetVisible(!ready);
        _icon->SetAlpha(ready ? 1 : 0.5f);
        ready ? _rewardNotification->Show() : _rewardNotification->Hide();
        OnTimerTick();
    }
    // Button and card both end up here: a click opens the bonus if it is ready and otherwise
    // explains the wait.
    void OnGetReward() { card->CanGetReward() ? card->OnGetReward() : ShowHint(); }
    void OnUpdateActiveDay() {
        // Changes the timer first, because DrawState writes its time straight away.
        FollowTimer(card->GetActiveDayTimer());
        DrawState();
    }
    void OnTimerTick() {
        // Without a timer the text stays as it was.
        if (_activeDayTimer) _cooldownTimer->SetTimerText(_activeDayTimer->GetTimeActiveFormat());
    }
    void FollowTimer(BaseTimer* timer) {
        // Removing comes before adding, so following the same timer twice still leaves one
        // listener.
        if (_activeDayTimer) _activeDayTimer->tickSignal.Remove(this, &DailyBonusPremiumShopCard::OnTimerTick);
        _activeDayTimer = timer;
        if (timer) timer->tickSignal.Add(this, &DailyBonusPremiumShopCard::OnTimerTick);
    }
    Ref<BaseTimer> _activeDayTimer;
    Ref<DailyBonusPremiumShopCardModel> card;
    VIEW(DailyBonusPremiumShopCard)
};
PARTS(DailyBonusPremiumShopCard, ShopItemBase, _title, _icon, _getRewardButton, _cooldownTimer, _rewardNotification)
TEMPLATE(DailyBonusPremiumShopCard, "Prefabs/Controls/Item/Premium/DailyBonusPremiumShopCard")
}  // namespace

/*
 * Draws a month of daily bonuses as a scrollable calendar, and swaps it for an extra reward chest
 * or for a countdown once the month is complete. DrawContent reads the window model, passes its
 * days to the calendar, which keeps one item per day, and lets Show choose among the three
 * layouts. Rewards are claimed on the model, by the button, on closing or by a click on a day that
 * is ready. Timer ticks touch only labels and visibility, while redrawSignal runs DrawContent
 * again.
 */
#include "app/base/Translator.h"
#include "data/WindowConfigs.h"
#include "data/economy/Resources.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/ScrollArea.h"
#include "engine/scene/Templates.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/rewards/ExtraRewardLayout.h"
#include "features/rewards/bonus/DailyBonusHandler.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/Hints.h"
#include "ui/images/Effects.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/windows/BaseWindow.h"

namespace {
class DailyBonusItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Subscriptions to the previous day have to go before model is replaced, or a reused item
        // would still react to that day's signals.
        StopHearing();
        model = As<DailyBonusDayModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
        shineEffect->SetActive(false);
        // An item that is not on stage yet subscribes later, in AfterAddedToStage, so a new item
        // does not do it twice.
        if (isAddedToStage) Subscribe();
    }
    std::string GetDescription() const override { return std::to_string(model->delta()); }
    std::string GetIconUrl() const override { return model->resource() ? model->resource()->iconUrl : ""; }
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        dayNumberText->SetText(std::to_string(model->day()));
        dayCaption->SetText(Translate("ui_daily_bonus_day"));
        DrawState();
    }
    void Redraw() override { DrawItem(); }
    void Refresh() override { DrawItem(); }
    void ShowHint() override {
        if (model->isClosed()) BaseRenderableItem::ShowHint();
    }

    Ref<SceneObject> tick, shineEffect;
    Ref<TimerViewTextOnly> timerView;
    Ref<TextField> dayCaption, dayNumberText;
    Ref<Graphic> dayNumberBackground;

protected:
    // A day without a resource has no name to show, so its hint is left uninitialized.
    void InitHint() override {
        if (hintBase && model->resource()) hintBase->Init(model->resource()->name, "", -20);
    }
    void AfterAddedToStage() override { Subscribe(); }
    // The pulse loops without end, so it has to be killed when the item leaves the stage.
    void AfterRemovedFromStage() override {
        StopPulse();
        BaseRenderableItem::AfterRemovedFromStage();
    }
    // A day that can't be claimed falls through to ShowHint, which in turn answers only for a
    // closed day.
    void OnMouseClickHandler() override { model->CanGetReward() ? model->HandleGetReward() : ShowHint(); }

private:
    void Subscribe() {
        // The item can come onto the stage before Init has given it a model.
        if (!model) return;
        Hear(model->refreshSignal, &DailyBonusItem::Refresh);
        Hear(model->timerSignal, &DailyBonusItem::UpdateTimerLabel);
    }

    // Used is tested before ready, and ready before waiting, so a used day gets its tick and
    // colour whatever else holds. Example: an active day that can't be claimed yet has waits true,
    // so it keeps the closed colour, shows its timer and dims the icon to 0.5.
    void DrawState() {
        const bool ready = model->CanGetReward(), waits = model->isActive() && !ready;
        const Color closed = Color::Hex(0xdda268), used = Color::Hex(0xc3e291), usable = Color::Hex(0xfcc518);
        dayNumberBackground->SetColor(model->isUsed() ? used : ready ? usable : closed);
        if (auto* card = node->Get<PlateView>())
            card->SetState(model->isUsed() ? PlateState::Done : ready ? PlateState::Chosen : PlateState::Rest);
        tick->SetActive(model->isUsed());
        timerView->SetVisible(waits);
        if (waits) UpdateTimerLabel();
        // The qualified name calls the UIContainer version directly, past any override in
        // ImageLoader.
        imageLoader->UIContainer::SetAlpha(model->isUsed() ? 0 : ready ? 1 : waits ? 0.5f : 0.7f);
        description->SetVisible(!model->isUsed());
        if (!ready) return StopPulse();
        shineEffect->SetActive(true);
        // Refresh can arrive while the pulse runs; keeping the live tween avoids a second one
        // scaling the same node.
        if (animationTween && animationTween->active()) return;
        // One cycle is a pause of 0.5, growth to 1.2 in 0.4 and a return to 1 in 0.4, so 1.3 in
        // all.
        animationTween = New<Sequence>()
                             ->AppendPause(0.5f)
                             ->Append(Animate::Scale(imageLoader->node, 1.2f, 0.4f))
                             ->Append(Animate::Scale(imageLoader->node, 1, 0.4f))
                             ->SetLoops(-1);
    }
    void UpdateTimerLabel() {
        if (model->timer()) timerView->SetTimerText(model->timer()->GetTimeActiveFormat());
    }
    // Killing the tween may leave the icon half grown, hence the reset to scale 1. DrawState also
    // calls this for days with no tween.
    void StopPulse() {
        if (animationTween) animationTween->Kill();
        animationTween = nullptr;
        imageLoader->node->SetScale(1);
        shineEffect->SetActive(false);
    }

    Ref<Tween> animationTween;
    Ref<DailyBonusDayModel> model;
    VIEW(DailyBonusItem)
};
PARTS(DailyBonusItem, BaseRenderableItem, shineEffect, tick, timerView, dayNumberBackground, dayCaption, dayNumberText)
TEMPLATE(DailyBonusItem, "Prefabs/Items/DailyBonusItem")

class CalendarLayout : public UIComponent {
public:
    void Init() override {
        UIComponent::Init();
        chestView->Init(ImageWithRewardHint::HintType::RewardHint);
        chestView->SetHintTitle(Translate("ui_daily_bonus_bonus_reward_hint_title"));
        getRewardText->SetText(Translate("daily_bonus_extra_reward_description_1"));
        getRewardText2->SetText(Translate("daily_bonus_extra_reward_description_2"));
        timeLeftText->SetText(Translate("ui_daily_bonus_new_month_is_over_in"));
        shineEffectView->Show();
    }
    void SetHintRewards(const std::vector<Ref<CostModel>>& rewards) { chestView->SetHintRewards(rewards); }
    void DrawLayout(const std::vector<Ref<DailyBonusDayModel>>& days, const std::string& chestImage) {
        DrawDayItems(days);
        chestView->LoadImage(chestImage);
    }
    // The reward description and the time-left caption exclude each other: true shows the first
    // two texts, false the third.
    void SetTextVisible(bool value) {
        getRewardText->SetVisible(value);
        getRewardText2->SetVisible(value);
        timeLeftText->SetVisible(!value);
    }

    Ref<SceneObject> dailyBonusItemsContainer;
    Ref<TextField> getRewardText, getRewardText2, timeLeftText;
    Ref<ImageWithRewardHint> chestView;
    Ref<ShineEffectView> shineEffectView;

private:
    void DrawDayItems(const std::vector<Ref<DailyBonusDayModel>>& days) {
        // On the first draw, with 0 items for 30 days, each day is rendered, added and remembered.
        // On a redraw with 30 items for 30 days, each existing item is passed to ReRender for the
        // day at its index.
        const bool drawn = dailyBonusItems.size() >= days.size();
        for (size_t i = 0; i < days.size(); ++i) {
            BaseRenderableItem* item =
                drawn ? days[i]->ReRender("daily-bonus-item", dailyBonusItems[i]) : days[i]->Render("daily-bonus-item");
            if (!drawn) {
                dailyBonusItemsContainer->AddChild(item->node);
                dailyBonusItems.emplace_back(item);
            }
            item->DrawItem();
        }
        const auto today = std::ranges::find_if(days, [](auto& day) { return day->isActive(); });
        // Without an active day the scroll position stays as it is.
        if (today == days.end()) return;
        auto* month = dailyBonusItemsContainer->GetAbove<ScrollArea>();
        // Items just added get their final places from a layout pass, so it is forced here before
        // scrolling to one of them.
        Layout::Now(month->content);
        month->Show(dailyBonusItems[static_cast<size_t>(today - days.begin())]->node, 24);
    }
    std::vector<Ref<BaseRenderableItem>> dailyBonusItems;
    VIEW(CalendarLayout)
};
PARTS(CalendarLayout, UIComponent, shineEffectView, chestView, dailyBonusItemsContainer, getRewardText, getRewardText2,
      timeLeftText)

class DailyBonusWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        own = CastWindowConfig<DailyBonusConfig>();
        calendar->Init();
        extraRewardLayout->extraReward->chestSize = 300;
        extraRewardLayout->extraReward->chestLabel->SetStyle("title");  // on a meadow
        extraRewardLayout->extraReward->chestLabel->ChangeTextAlignment(Align::Center);
        extraRewardLayout->Init(closedChest(), openChest(), "resource-reward-LARGE");
        // Stays hidden until InitExtraRewardData has loot to show.
        extraRewardLayout->SetVisible(false);
        cooldownLabel->SetText(Translate("ui_daily_bonus_completed_days"));
        NextMonthCooldownText->SetText(Translate("ui_daily_bonus_new_month_available_in"));
        extraRewardLayout->onGetRewardSignal.Add(this, &DailyBonusWindow::OnGetReward);
        takeButton->SetLabelText(Translate("ui_btn_claim"));
        takeButton->OnButtonClickSignal.Add(this, [this] { bonus()->GetDayReward(); });
    }
    // Only when the player closes it: the end of the game takes nothing.
    void BeforeClose() override {
        BaseWindow::BeforeClose();
        bonus()->GetDayReward();
    }
    // This listener was added to the model's signal by hand, so it is removed by hand, or a redraw
    // could reach a window that has left the stage.
    void AfterRemovedFromStage() override { bonus()->redrawSignal.Remove(this, &DailyBonusWindow::DrawContent); }

    Ref<CalendarLayout> calendar;
    Ref<ExtraRewardLayout> extraRewardLayout;
    Ref<SimpleTimerView> textTimer, NextMonthCooldownTimer;
    Ref<ButtonSimpleWithLabel> takeButton;
    Ref<TextField> cooldownLabel, NextMonthCooldownText;
    Ref<ImageLoader> NextMonthCooldownImage;

protected:
    void DrawContent() override {
        if (bonus()->timer) Hear(bonus()->timer->tickSignal, &DailyBonusWindow::OnTimerTick);
        Hear(bonus()->extraRewardSignal, &DailyBonusWindow::InitExtraRewardData);
        calendar->SetHintRewards(bonus()->monthRewards);
        calendar->DrawLayout(bonus()->days(), closedChest());
        Show(!bonus()->isCompleteMonth, bonus()->isCompleteMonth);
        if (bonus()->isCompleteMonth) NextMonthCooldownImage->LoadImage(openChest()).Forget();
        // AddOnce is spent by one firing, so each DrawContent registers the next one.
        bonus()->redrawSignal.AddOnce(this, &DailyBonusWindow::DrawContent);
        // Has to follow Show, because the timer and the button depend on whether the calendar is
        // visible.
        OnTimerTick();
        // A reward that is already in the model is drawn directly, without waiting for the signal.
        // It comes last so that its layout replaces the one chosen above.
        if (!bonus()->extraReward.empty()) InitExtraRewardData(bonus()->extraReward);
    }

private:
    DailyBonusWindowModel* bonus() const { return static_cast<DailyBonusWindowModel*>(model.get()); }
    std::string closedChest() const { return own ? own->extraRewardWaitingImageFileUrl : ""; }
    std::string openChest() const { return own ? own->extraRewardActiveImageFileUrl : ""; }

    // (true, false) shows the calendar, (false, true) the pause until the next month, and (false,
    // false) the extra reward.
    void Show(bool days, bool pause) {
        calendar->SetVisible(days);
        extraRewardLayout->SetVisible(!days && !pause);
        for (UIElementSimple* part : std::initializer_list<UIElementSimple*>{
                 cooldownLabel, NextMonthCooldownTimer, NextMonthCooldownText, NextMonthCooldownImage})
            part->SetVisible(pause);
    }
    void InitExtraRewardData(const std::vector<Ref<LootModel>>& loot) {
        Show(false, false);
        // With the calendar now hidden, this also hides the take button and the day timer.
        OnTimerTick();
        std::vector<Ref<CostModel>> costs;
        for (auto& one : loot) costs.push_back(one->cost);
        extraRewardLayout->DrawLayout(costs);
    }
    void OnGetReward() { Close(); }
    void OnTimerTick() {
        // Without a timer, texts and button keep the state they had.
        if (!bonus()->timer) return;
        // A running timer means waiting: the countdown shows and the button hides. A stopped one
        // turns this round. Both need the visible calendar.
        const bool waits = bonus()->timer->running();
        calendar->SetTextVisible(!waits);
        textTimer->SetVisible(waits && calendar->visible());
        takeButton->SetVisible(!waits && calendar->visible());
        const std::string left = bonus()->timer->GetTimeActiveFormat();
        textTimer->SetTimerText(left);
        NextMonthCooldownTimer->SetTimerText(left);
    }

    // May be null; the two image getters then return an empty address.
    DailyBonusConfig* own = nullptr;
    VIEW(DailyBonusWindow)
};
PARTS(DailyBonusWindow, BaseWindow, calendar, extraRewardLayout, textTimer, takeButton, cooldownLabel,
      NextMonthCooldownImage, NextMonthCooldownText, NextMonthCooldownTimer)
WINDOW(DailyBonusWindow, "daily_bonus", "DailyBonusWindow")
}  // namespace

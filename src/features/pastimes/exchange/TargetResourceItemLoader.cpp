/*
 * Shows the targets of an exchange as a carousel and makes the cell in the middle the chosen one.
 * The loader fills the scroller once, then moves it to a target on request or on a click; when it
 * comes to rest, SelectActiveTargetCellView() puts the other cells aside and activates this one.
 * Activating a cell animates its icon, timer and button and tells its target, which the controller
 * then adopts. Cells are reused, so Bind() and Clear() attach them to a target and detach them
 * again.
 */
#include "features/pastimes/exchange/TargetResourceItemLoader.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/pastimes/exchange/ExchangeModels.h"
#include "foundation/AnimationUtil.h"
#include "foundation/Collections.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/scrollers/CarouselScroller.h"

namespace {
constexpr float moveTime = 0.5f, pulseScale = 1.09f;

struct Heights {
    float icon, timer;
};
constexpr Heights aside{-54, 54}, inTheMiddle{-10, 111};

class TargetResourceItem : public CarouselDrawableItem {
public:
    // The buttons belong to the cell, so their handlers are added at its creation; what Bind()
    // listens to belongs to the target and ends with StopHearing().
    void OnCreate() override {
        CarouselDrawableItem::OnCreate();
        _makeButton->OnButtonClickSignal.Add(this, &TargetResourceItem::OnItemClick);
        _makeButton->onNonActiveButtonClick.Add(this, &TargetResourceItem::OnNonActiveMakeButtonClick);
        _skipButton->OnButtonClickSignal.Add(this, &TargetResourceItem::OnSkipButtonClick);
    }

    void Bind(Object* model) override {
        target = As<TargetResourceModel>(model);
        Hear(target->GetTimer()->tickSignal, &TargetResourceItem::OnTimerTick);
        Hear(target->changeTotalValueSignal(), &TargetResourceItem::UpdateMakeButtonStatus);
        Hear(target->RedrawActiveTargetSignal, &TargetResourceItem::RedrawActiveTarget);
        Hear(target->AttractAttentionSignal, &TargetResourceItem::OnAttractAttention);
        InitButtons();
        _eventMarkView->SetActive(target->resource->isTimeLimited());
        // A newly bound cell starts at the side; SelectActiveTargetCellView() brings the chosen
        // one forward.
        blackoutPanelButton->SetVisible(true);
        Place(aside);
    }

    void Clear() override {
        // Signals are cut off first, so that none arrives at a cell without a target. A second
        // call, for instance from AfterRemovedFromStage(), finds no target and stops there.
        StopHearing();
        if (!target) return;
        ClearAnimations();
        target = nullptr;
        _isActive = false;
    }

    void AfterRemovedFromStage() override { Clear(); }

    void DrawItem() override {
        CarouselDrawableItem::DrawItem();
        const bool open = target->isEnabledForLevel(), running = target->IsActive();
        _resourceAmountTextField->SetText("x" + std::to_string(target->amount));
        icon->canvasGroup()->SetAlpha(open ? 1 : 0.5f);
        _lockedLevelView->SetVisible(!open);
        _lockedLevelView->SetText(Translate("ui_level") + " " + std::to_string(target->level()));
        timerView->SetVisible(open);
        timerView->SetTimerText(target->GetStringCycleTime());
        _clockIcon->SetActive(running);
        card->SetState(!open ? PlateState::Locked : _isActive ? PlateState::Chosen : PlateState::Rest);
        // Replaces the full cycle time set above with the timer's own text if the exchange is
        // running.
        OnTimerTick();
    }

    void DrawActiveState() {
        // The flag is set as it is tested, so a cell already in the middle isn't animated again
        // when both the snap and the end of a jump select it.
        if (!target || std::exchange(_isActive, true)) return;
        ClearAnimations();
        DrawItem();
        blackoutPanelButton->SetVisible(false);
        // Disabled while it grows; UpdateMakeButtonStatus() decides at the end of the movement.
        _makeButton->SetInteractable(false);
        Ref<Sequence> sequence = MoveTo(inTheMiddle);
        if (BaseButtonSimple* button = activeButton()) sequence->Join(Appear(button));
        _scaleButtonTween = sequence->OnComplete([this] { UpdateMakeButtonStatus(); });
        // Comes last because it raises the controller's signals: by then the cell has been drawn
        // as chosen and its movement set up.
        target->HandleChangeTarget();
    }

    void DrawInactiveState() {
        if (!target || !std::exchange(_isActive, false)) return;
        ClearAnimations();
        DrawItem();
        blackoutPanelButton->SetVisible(true);
        Ref<Sequence> sequence = MoveTo(aside);
        // Only the button in use shrinks, and a locked target has none. HideButtons() takes both
        // away once the movement is over.
        if (BaseButtonSimple* button = activeButton()) sequence->Join(Animate::Scale(button->node, 0, moveTime));
        _scaleButtonTween = sequence->OnComplete([this] { HideButtons(); });
    }

    Ref<PlateView> card;
    Ref<TextField> _lockedLevelView, _resourceAmountTextField;
    Ref<ButtonSimpleWithResourcesIcon> _makeButton;
    Ref<ButtonSimplePremium> _skipButton;
    Ref<SimpleTimerView> timerView;
    Ref<SceneObject> _eventMarkView, _clockIcon;

protected:
    std::string GetTitle() const override { return target->resource->name(); }
    std::string GetIconUrl() const override { return target->resource->iconUrl(); }

private:
    // A locked target offers none.
    BaseButtonSimple* activeButton() const {
        if (!target->isEnabledForLevel()) return nullptr;
        return target->IsActive() ? static_cast<BaseButtonSimple*>(_skipButton) : _makeButton.get();
    }

    void InitButtons() {
        const CostModel* price = target->startCost();
        const std::string label = Translate("ui_start_exchange_alias");
        _makeButton->SetLabelText(price ? label + " " + std::to_string(price->GetAbsoluteDelta()) : label);
        if (price) _makeButton->LoadImage(price->iconURL());
        else _makeButton->icon->ClearImage();
        _skipButton->labelRepeatableText = Translate("ui_button_skip");
        HideButtons();
    }

    void HideButtons() {
        _makeButton->SetVisible(false);
        _skipButton->SetVisible(false);
    }

    void Place(Heights heights) {
        icon->node->SetAnchoredPosition({0, heights.icon});
        timerView->node->SetAnchoredPosition({0, heights.timer});
    }

    Ref<Sequence> MoveTo(Heights heights) {
        return New<Sequence>()
            ->Append(Animate::MoveY(icon->node, heights.icon, moveTime, Space::Anchored))
            ->Join(Animate::MoveY(timerView->node, heights.timer, moveTime, Space::Anchored));
    }

    Tween* Appear(BaseButtonSimple* button) {
        HideButtons();
        button->SetVisible(true);
        button->node->SetScale(0);
        return Animate::Scale(button->node, 1, moveTime);
    }

    // The exchange has begun: one button gives way to the other.
    void RedrawActiveTarget() {
        DrawItem();
        // A cell at the side needs only the redraw. A visible skip button means that the change
        // has been shown already, so a repeated signal doesn't restart it.
        if (!_isActive || _skipButton->visible()) return;
        ClearAnimations();
        _scaleButtonTween =
            MoveTo(inTheMiddle)->Join(Animate::Scale(_makeButton->node, 0, moveTime))->OnComplete([this] {
                // The field takes over the second sequence, so that ClearAnimations() can still
                // stop it if the cell is reused midway.
                _scaleButtonTween = New<Sequence>()
                                        ->Append(Appear(_skipButton))
                                        ->Append(AnimationUtil::Pulse(_skipButton->node, pulseScale, 0.2f, 1));
            });
    }

    void UpdateMakeButtonStatus() {
        if (!_isActive || activeButton() != _makeButton.get()) return;
        const bool ready = target->CanStart();
        _makeButton->SetInteractable(ready);
        // The pulse loops for as long as the start is possible. One that is running is kept, since
        // this is called at each change of the total.
        if (!ready) StopPulse();
        else if (!_pulseButtonTween)
            _pulseButtonTween = AnimationUtil::Pulse(_makeButton->node, pulseScale, moveTime, 1)->SetLoops(-1);
    }

    void OnAttractAttention() {
        if (!_isActive || !target->IsNotCompletelyFilledToExchange()) return;
        if (_shakeTween) _shakeTween->Kill(true);  // back at its place, or it would wander
        _shakeTween = Animate::Shake(_makeButton->node, {9, 0}, moveTime, 4, 1, false);
    }

    void StopPulse() {
        if (!_pulseButtonTween) return;
        std::exchange(_pulseButtonTween, nullptr)->Kill();
        // A pulse stopped midway leaves the button somewhere up to 1.09 times its size, so the
        // scale is set back.
        if (_makeButton) _makeButton->node->SetScale(1);
    }

    void ClearAnimations() {
        StopPulse();
        if (auto running = std::exchange(_scaleButtonTween, nullptr)) running->Kill();
    }

    void OnTimerTick() {
        // Until the exchange runs the timer shows the cycle time from DrawItem(), which ticks must
        // not overwrite.
        if (!target->IsActive()) return;
        timerView->SetTimerText(target->GetTimer()->GetTimeActiveFormat());
        _skipButton->SetInteractable(target->GetTimer()->canSkip());
        _skipButton->SetPrice(target->GetSkipPrice());
    }

    void OnItemClick() {
        if (_isActive) target->HandleStart();
    }
    void OnNonActiveMakeButtonClick() { target->ShowExchangeStartError(); }
    void OnSkipButtonClick() {
        // Asked again at the click, since the button's state dates from the last tick or redraw.
        if (target->GetTimer()->canSkip()) target->HandleSkip();
    }

    Ref<TargetResourceModel> target;
    Ref<Tween> _scaleButtonTween, _pulseButtonTween, _shakeTween;
    bool _isActive = false;  // it stands in the middle
    VIEW(TargetResourceItem)
};
PARTS(TargetResourceItem, CarouselDrawableItem, card, _lockedLevelView, _resourceAmountTextField, _makeButton,
      _skipButton, timerView, _eventMarkView, _clockIcon)
TEMPLATE(TargetResourceItem, "Prefabs/Items/Resource/TargetResourceItem")
}  // namespace

PARTS(TargetResourceItemLoader, RenderableScrollerDelegate)

void TargetResourceItemLoader::Init() {
    RenderableScrollerDelegate::Init();
    itemType = "artifact_exchange_target_item";
    // Selects the cell the scroller has snapped to, so scrolling by hand chooses a target just as
    // a click does.
    scroll->scrollerSnapped = [this](EnhancedScroller*, int, int, EnhancedScrollerCellView* cell) {
        SelectActiveTargetCellView(cell);
    };
}

void TargetResourceItemLoader::Clear() {
    // Makes the next DrawTargetResources() set the data anew; index -1 matches no target, so the
    // first jump isn't refused.
    _isDrawComplete = false;
    _activeTargetIndex = -1;
}

void TargetResourceItemLoader::DrawTargetResources(const std::vector<Ref<TargetResourceModel>>& targets,
                                                   TargetResourceModel* active) {
    // The first call fills the scroller and selects the first cell. Later ones keep the data, so a
    // changed list shows only after Clear().
    if (!std::exchange(_isDrawComplete, true)) {
        SetData(targets);
        CalculatePaddings();
        SelectActiveTargetCellView(scroll->GetCellViewAtDataIndex(0));
    } else if (active) {
        active->RedrawActiveTargetSignal.Invoke();
    }
    if (active) ShowConcreteItem(active);
}

void TargetResourceItemLoader::CalculatePaddings() {
    if (!_data.empty()) As<CarouselEnhancedScroller>(scroll)->CalculatePaddings(GetCellViewSize(scroll, 0));
}

void TargetResourceItemLoader::ShowConcreteItem(TargetResourceModel* target) {
    const int index = ArrayUtils::IndexOf(_data, [=](auto& model) { return model.get() == target; });
    // A negative index means that the target isn't in the data; the one already selected needs no
    // jump.
    if (index < 0 || index == _activeTargetIndex) return;
    JumpToDataIndex(index, 0.5f, 0.5f, true, TweenType::spring, 1,
                    [this, index] { SelectActiveTargetCellView(scroll->GetCellViewAtDataIndex(index)); });
}

EnhancedScrollerCellView* TargetResourceItemLoader::GetCellView(EnhancedScroller* scroller, int dataIndex,
                                                                int cellIndex) {
    auto* cell = As<TargetResourceItem>(RenderableScrollerDelegate::GetCellView(scroller, dataIndex, cellIndex));
    // Cells are reused, so the handler for the previous target must go, or one click would act for
    // both.
    cell->blackoutPanelButton->OnButtonClickSignal.RemoveAll();
    cell->blackoutPanelButton->OnButtonClickSignal.Add(
        this, [this, target = model<TargetResourceModel>(dataIndex)] { OnBlackoutPanelClick(target); });
    return cell;
}

void TargetResourceItemLoader::OnBlackoutPanelClick(TargetResourceModel* target) {
    // Clicks during a movement are ignored, which keeps a second jump from starting over the
    // first.
    if (!scroll->IsTweening) ShowConcreteItem(target);
}

void TargetResourceItemLoader::SelectActiveTargetCellView(EnhancedScrollerCellView* chosen) {
    // Without a cell the selection stays as it was.
    if (!chosen) return;
    for (auto& cell : scroll->activeCells())
        if (cell != chosen) As<TargetResourceItem>(cell)->DrawInactiveState();
    // Stored before DrawActiveState() raises the controller's signals, so that a listener asking
    // for this same target through ShowConcreteItem() starts no jump.
    _activeTargetIndex = chosen->dataIndex;
    As<TargetResourceItem>(chosen)->DrawActiveState();
}

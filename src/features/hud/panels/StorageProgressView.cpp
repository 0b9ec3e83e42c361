/*
 * Shows a storage gauge for a while and counts its number up as resources arrive. The model's
 * signals drive it: a show request takes a starting amount from the provider, fades the gauge in
 * and sets a timer to hide it, while progress updates add to a running total and animate towards
 * it. The number on display is therefore the starting amount plus what was collected since, not a
 * fresh reading. When a count ends at or above capacity, the text changes style and pulses.
 */
#include "features/hud/panels/StorageProgressView.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"

PARTS(StorageProgressView, UIElementSimple, textFieldProgress, OPTIONAL, showAnimationCanvasGroup, imageProgressbar,
      styleCapacityNormal, styleCapacityOverflow)

void StorageProgressView::OnCreate() {
    UIElementSimple::OnCreate();
    if (!showAnimationCanvasGroup) showAnimationCanvasGroup = node->Need<FadeGroup>();
    if (!imageProgressbar) {
        node->Need<PlateView>()->plate = Plate::Hud;
        // Both colours make a picture, but the member ends up pointing at the second. The first
        // stays behind it as the track, and only the second is switched to Filled below.
        for (uint32_t color : {0xd8c19a, 0xf3a21f}) {
            imageProgressbar = SceneObject::Make("fill", node)->Add<Picture>();
            imageProgressbar->node->Fill(24, 12, 24, 50);
            imageProgressbar->SetColor(Color::Hex(color));
            imageProgressbar->hitTarget = false;
        }
        imageProgressbar->mode = PictureMode::Filled;
    }
    if (!IsPlaced(textFieldProgress->node)) {
        textFieldProgress->node->Fill(14, 14, 14, 4);
        TextStyle style = theme.Style("timer");
        style.align = Align::Center;
        style.vertical = VerticalAlign::Middle;
        textFieldProgress->SetStyle(style);
    }
    if (!styleCapacityNormal) styleCapacityNormal = TextStyles::GetStyle("ScriptableObjects/TextStyles/Capacity");
    if (!styleCapacityOverflow)
        styleCapacityOverflow = TextStyles::GetStyle("ScriptableObjects/TextStyles/CapacityFull");
    // Starts transparent and deaf to input, in line with isOnScreen being false.
    showAnimationCanvasGroup->SetAlpha(0);
    SetInput(false);
}

void StorageProgressView::Init(StorageProgressModel* value) {
    model = value;
    model->showStorageProgressSignal.Add(this, &StorageProgressView::OnStorageShow);
    model->UpdateStorageProgressSignal.Add(this, &StorageProgressView::UpdateProgress);
    model->showStorageOverflowAnimationSignal.Add(this, &StorageProgressView::OnShowProgressOverflow);
}

void StorageProgressView::SetInput(bool value) {
    showAnimationCanvasGroup->blocksRays = showAnimationCanvasGroup->interactable = value;
}

int64_t StorageProgressView::capacity() const {
    // Without a provider the capacity is 0, which DrawAmount has to guard against when dividing.
    const IStorageProgressDataProvider* storage = model->ProgressDataProvider;
    return storage ? storage->GetCapacity() + storage->GetAdditionalCapacity() : 0;
}

void StorageProgressView::OnStorageShow() {
    if (!model->ProgressDataProvider) return;
    // A new starting amount is taken only when the gauge is off screen. If it is already showing,
    // the total so far is kept and the call just prolongs the stay.
    if (!isOnScreen) {
        if (countTween) countTween->Kill();
        amountAtStart = amountToAnimate = model->ProgressDataProvider->GetAmount();
        collectedAmount = 0;  // it may still be fading out
    }
    ShowProgress();
    // A delta of zero draws the number at once, without a count.
    UpdateProgress(0);
    EndCount(amountAtStart + collectedAmount, false);
}

void StorageProgressView::ShowProgress() {
    isOnScreen = true;
    SetInput(true);
    Tween::KillAll(showAnimationCanvasGroup);
    Animate::Fade(showAnimationCanvasGroup.get(), 1, ShowOrHideAnimationTime);
    // The wait starts over with each show, so an older timer can't hide the gauge early.
    if (hideDelay) hideDelay->Kill();
    // A routine would end with the panel's hiding.
    hideDelay = Tween::DelayedCall([this] { HideProgress(); }, PanelHideDelay)->SetTarget(this);
}

void StorageProgressView::HideProgress() {
    // Cleared before the fade begins, so a show request during the fade counts as a new one and
    // reads the amount again.
    isOnScreen = false;
    SetInput(false);
    StopCapacityOverflowAnimation();
    Tween::KillAll(showAnimationCanvasGroup);
    Animate::Fade(showAnimationCanvasGroup.get(), 0, ShowOrHideAnimationTime)->OnComplete([this] {
        collectedAmount = 0;
    });
}

void StorageProgressView::UpdateProgress(int collectedDelta) {
    if (!model->ProgressDataProvider) return;
    collectedAmount += collectedDelta;
    const int amount = amountAtStart + collectedAmount;
    if (!collectedDelta) return DrawAmount(amount);
    // A new count takes over from the number reached so far. With 100 at the start and 20
    // collected the target is 120; if 5 more come when the display says 110, it goes on from 110
    // to 125.
    if (countTween) countTween->Kill();
    countTween = Tween::To([this] { return amountToAnimate; },
                           [this](int value) { DrawAmount(amountToAnimate = value); }, amount, AmountAnimationTime)
                     ->SetTarget(this)
                     ->SetDelay(AmountAnimationTime)
                     ->OnComplete([this, amount] { EndCount(amount, true); });
}

void StorageProgressView::DrawAmount(int amount) {
    // The cast keeps the division from being done in whole numbers: 50 of 200 gives 0.25, not 0.
    imageProgressbar->SetFillAmount(capacity() > 0 ? static_cast<float>(amount) / static_cast<float>(capacity()) : 0);
    textFieldProgress->SetText(std::to_string(amount) + "/" + std::to_string(capacity()));
    // This only brings the normal style back. The overflow style waits for EndCount, so the text
    // doesn't change before the count is over.
    if (amount < capacity()) SetCapacityTextStyle(styleCapacityNormal);
}

void StorageProgressView::EndCount(int amount, bool withCollectPulse) {
    // Exactly full counts as overflow: 100 of 100 gets the overflow style. The return matters,
    // because the collect pulse would stop the one just started.
    if (amount >= capacity() && amount >= 0) {
        SetCapacityTextStyle(styleCapacityOverflow);
        Pulse(0.3f, 3, 1);
        return;
    }
    if (withCollectPulse) StartCapacityCollectAnimation();
}

void StorageProgressView::Pulse(float step, int times, float delay) {
    StopCapacityOverflowAnimation();
    // One pulse is two loops, up and back, so the number of loops is even and the text ends at the
    // scale it began with. Three pulses with a step of 0.3 take 6 × 0.3 = 1.8 after the delay.
    Animate::Scale(textFieldProgress->node, 1.1f, step)->SetLoops(2 * times, LoopType::Yoyo)->SetDelay(delay);
}

void StorageProgressView::StopCapacityOverflowAnimation() { Tween::KillAll(textFieldProgress->node, true); }

void StorageProgressView::OnShowProgressOverflow() {
    // Showing comes first, since it draws the amount. The pulse below is asked for outright,
    // because EndCount gives one only when the amount reaches capacity.
    if (!isOnScreen) OnStorageShow();
    Pulse(0.3f, 3, 1);
}

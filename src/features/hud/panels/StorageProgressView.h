/*
 * Declares a storage gauge that appears on a signal, counts up and hides itself again. Init must
 * come before the signals can reach it, and the private handlers then share three amounts and two
 * tweens. A tap doesn't open anything here; it is passed to the model as a signal.
 */
#pragma once
#include "features/hud/panels/StorageProgressModel.h"
#include "ui/controls/TextField.h"

class Sequence;

// How full the storage is. It shows by itself while goods arrive, and a tap opens the storage.
class StorageProgressView : public UIElementSimple, public IPointerClick {
public:
    // The hide delay runs from the start of the fade-in, so about 6 of the 6.5 are spent at full
    // opacity.
    static constexpr float ShowOrHideAnimationTime = 0.5f, AmountAnimationTime = 0.6f, PanelHideDelay = 6.5f;

    void Init(StorageProgressModel* model);
    void SetCapacityTextStyle(TextFieldStyle* style) { textFieldProgress->SetDefaultTextStyle(style); }
    void StartCapacityCollectAnimation() { Pulse(0.2f, 3, 0); }
    void StopCapacityOverflowAnimation();
    void OnPointerClick(PointerEvent&) override {
        // The node can be tapped before Init has given it a model, hence the check.
        if (model) model->HandleShowStorage();
    }
    void OnCreate() override;

    Ref<FadeGroup> showAnimationCanvasGroup;
    Ref<Picture> imageProgressbar;
    Ref<TextField> textFieldProgress;
    Ref<TextFieldStyle> styleCapacityNormal, styleCapacityOverflow;
    // True from the start of the fade-in to the start of the fade-out, not to its end.
    bool isOnScreen = false;

private:
    int64_t capacity() const;
    void OnStorageShow();
    void UpdateProgress(int collectedDelta);
    void OnShowProgressOverflow();
    void ShowProgress();
    void HideProgress();
    void DrawAmount(int amount);
    void EndCount(int amount, bool withCollectPulse);
    void SetInput(bool value);
    void Pulse(float step, int times, float delay);

    Ref<StorageProgressModel> model;
    // Kept so that a later show or update can kill the one still running.
    Ref<Tween> hideDelay, countTween;
    // The target of a count is amountAtStart + collectedAmount; amountToAnimate is the number the
    // count has reached.
    int amountAtStart = 0, amountToAnimate = 0, collectedAmount = 0;
    VIEW(StorageProgressView)
};

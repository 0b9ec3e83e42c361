/*
 * Shows a share from 0 to 1 as a filling, either by a fill amount or, in the masked kind, by the
 * width of the mask. SetProgress ends the running tween, then animates or jumps to the new share,
 * and progress() reads back what is shown at the moment. The share thus lives in the filling
 * itself, with no copy kept beside it.
 */
#include "ui/controls/ProgressBarFill.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/images/ImageLoader.h"

PARTS(BarFilling, Picture)
PARTS(ProgressBarFill, UIComponent, animatedFill, rollbackAnimationRequired, animationDuration, progressTF, OPTIONAL,
      fillMask, fill)
PARTS(ProgressBarFillWithMask, ProgressBarFill)

void BarFilling::Draw(Painter& painter, const Rect& rect) {
    if (fillAmount() <= 0) return;
    const Color before = painter.tint;
    // One colour needs one strip; a gradient is drawn as 32 strips, each tinted by its middle. On
    // a bar 320 wide and 0.48 full, filled is 153.6, so strip 15 starts at 150 and is clipped to
    // 3.6. Each strip draws the whole rect through its clip, so the picture isn't squeezed as the
    // bar grows.
    const int strips = left == right ? 1 : 32;
    const float filled = rect.width * fillAmount(), step = rect.width / static_cast<float>(strips);
    for (int i = 0; i < strips; ++i) {
        const float from = step * static_cast<float>(i);
        if (from >= filled) break;
        painter.tint = before * color() * Lerp(left, right, (from + step / 2) / rect.width);
        painter.PushClip({rect.x + from, rect.y, std::min(step, filled - from), rect.height});
        if (sprite()) painter.DrawSprite(sprite(), rect, {});
        else theme.DrawPlate(painter, Plate::BarFilling, rect);
        painter.PopClip();
    }
    painter.tint = before;
}

void ProgressBarFill::OnCreate() {
    UIComponent::OnCreate();
    if (!fillMask) {
        fillMask = SceneObject::Make("fillMask", node)->Add<BarFilling>();
        fillMask->node->ToFirst();
        fillMask->SetFillAmount(0);
    }
    FillUnplaced(fillMask);
    FillUnplaced(progressTF, {16, 0, 16, 0});
    if (progressTF && progressTF->style() == theme.Style("text")) progressTF->SetStyle("bar");
}

void ProgressBarFill::Init() {
    UIComponent::Init();
    // A duration set before Init is lost here.
    animationDuration = 1;
    if (fillMask) fillMask->SetEnabled(true);
}

void ProgressBarFill::ShowBarFill(bool value) {
    if (fillMask) fillMask->SetEnabled(value);
}
float ProgressBarFill::progress() const { return fillMask ? fillMask->fillAmount() : 0; }

void ProgressBarFill::SetProgress(float percentage) {
    if (!fillMask) return;
    percentage = std::clamp(percentage, 0.f, 1.f);
    if (tween) tween->Kill();
    // Falling from 0.6 to 0.4 jumps unless rollbackAnimationRequired is set.
    if (animatedFill && (percentage >= progress() || rollbackAnimationRequired))
        tween = Animate::Fill(static_cast<Picture*>(fillMask), percentage, animationDuration);
    else fillMask->SetFillAmount(percentage);
}

void ProgressBarFill::SetText(const std::string& text) {
    if (progressTF && !text.empty()) progressTF->SetText(text);
}

void ProgressBarFill::SetGradientColor(const Color& first, const Color& second) {
    auto* filling = As<BarFilling>(fillMask);
    if (!filling) return;
    // The present colours are captured as the starting point, so the blend goes on from what is
    // shown.
    auto blend = [filling, first, second, fromLeft = filling->left, fromRight = filling->right](float share) {
        filling->left = Lerp(fromLeft, first, share);
        filling->right = Lerp(fromRight, second, share);
        filling->node->MarkChanged();
    };
    Tween::Run(animationDuration, {}, blend)->SetTarget(filling);
}

void ProgressBarFill::ShowPicture(Texture* texture) {
    if (!texture) return;
    if (fill) fill->Render(texture);
    else if (fillMask) fillMask->SetSprite(New<Sprite>(texture));
}

void ProgressBarFillWithMask::OnCreate() {
    ProgressBarFill::OnCreate();
    // The mask must have its full width by now, since later shares are measured against it.
    originalFillValue = fillMask->node->size().x;
}

float ProgressBarFillWithMask::progress() const {
    return originalFillValue > 0 ? fillMask->node->sizeDelta().x / originalFillValue : 0;
}

void ProgressBarFillWithMask::SetProgress(float percentage) {
    SceneObject* mask = fillMask->node;
    // The size is read before the kill and put back after it, so the new tween starts from the
    // width that was on show, wherever the kill left the mask.
    const Vec2 now = mask->sizeDelta(), target{std::clamp(percentage, 0.f, 1.f) * originalFillValue, now.y};
    if (tween) tween->Kill(true);
    if (animatedFill && (target.x >= now.x || rollbackAnimationRequired)) {
        mask->SetSizeDelta(now);
        tween = Animate::Size(mask, target, animationDuration);
    } else mask->SetSizeDelta(target);
}

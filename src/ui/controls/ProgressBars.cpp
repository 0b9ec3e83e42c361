#include "ui/controls/ProgressBars.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/assets/UIAssets.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/images/ImageLoader.h"

PARTS(BasePanel, InteractiveUIComponent, showPosition, hidePosition, toggleDuration, isShow, OPTIONAL, background,
      mainContainer)
PARTS(BarFilling, Picture)
PARTS(ProgressBarFill, UIComponent, animatedFill, rollbackAnimationRequired, animationDuration, progressTF, OPTIONAL,
      fillMask, fill)
PARTS(ProgressBarFillWithMask, ProgressBarFill)
PARTS(BaseProgressBar, BasePanel, power, _maximum, _minimum, _useValueAbbreviation, _minAbbreviationValue, barFill,
      OPTIONAL, backgroundContainer)
PARTS(SliceableProgressBar, BaseProgressBar, _isAnimated, _animationDuration, _fillMask, _progressTF)
PARTS(PetExperienceProgressBar, BaseProgressBar, levelTB)
PARTS(ProgressBarLoadable, BaseProgressBar, requiredDisplayOriginalValue)
PARTS(TownPointProgressBar, PetExperienceProgressBar)
PARTS(LockedRequirementView, UIComponent, requirementTextField)
PARTS(LevelRequirementView, LockedRequirementView)

std::string LevelRequirementView::GetRequirementsText() const { return Translate(requirementsAlias); }

void BasePanel::Init(Sprite* backgroundSprite) {
    if (auto* picture = As<Picture>(background)) picture->SetSprite(backgroundSprite);
    Init();
}

SceneObject* BasePanel::sliding() const { return mainContainer ? mainContainer->node : node; }
Vec2 BasePanel::GetShowPosition(float y) const { return {sliding()->anchoredPosition().x, y}; }

void BasePanel::ChangeVisible(bool newVisible, bool instant) {
    if (newVisible == isShow && !instant) return;
    SceneObject* moved = sliding();
    Tween::KillAll(moved);
    const Vec2 target = GetShowPosition(newVisible ? showPosition : hidePosition);
    isShow = newVisible;
    isShow ? ShowHandler() : HideHandler();
    if (instant) {
        SetVisible(isShow);
        moved->SetAnchoredPosition(target);
        return;
    }
    SetVisible(true);
    Animate::Move(moved, target, toggleDuration, Space::Anchored)
        ->SetEase(isShow ? Ease::OutSine : Ease::InSine)
        ->OnComplete([this] {
            if (!isShow) SetVisible(false);
        });
}

// The filling

void BarFilling::Draw(Painter& painter, const Rect& rect) {
    if (fillAmount() <= 0) return;
    const Color before = painter.tint;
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
    originalFillValue = fillMask->node->size().x;
}

float ProgressBarFillWithMask::progress() const {
    return originalFillValue > 0 ? fillMask->node->sizeDelta().x / originalFillValue : 0;
}

void ProgressBarFillWithMask::SetProgress(float percentage) {
    SceneObject* mask = fillMask->node;
    const Vec2 now = mask->sizeDelta(), target{std::clamp(percentage, 0.f, 1.f) * originalFillValue, now.y};
    if (tween) tween->Kill(true);
    if (animatedFill && (target.x >= now.x || rollbackAnimationRequired)) {
        mask->SetSizeDelta(now);
        tween = Animate::Size(mask, target, animationDuration);
    } else mask->SetSizeDelta(target);
}

// Bars

void BaseProgressBar::OnCreate() {
    BasePanel::OnCreate();
    if (!backgroundContainer) backgroundContainer = node->Get<Graphic>();
    if (!backgroundContainer) {
        auto* plate = node->Add<PlateView>();
        plate->plate = Plate::Bar;
        backgroundContainer = plate;
    }
    FillUnplaced(barFill);
}

void BaseProgressBar::Init() {
    BasePanel::Init();
    useClamp = true;
    if (barFill) barFill->Init();
}

void BaseProgressBar::SetMinimum(int value) {
    if (value == _minimum) return;
    _minimum = value;
    Redraw();
}
void BaseProgressBar::SetMaximum(int value) {
    if (value == _maximum) return;
    _maximum = value;
    Redraw();
}

void BaseProgressBar::SetValue(int value) {
    const int stored = useClamp ? std::max(_minimum, std::min(value, _maximum)) : value;
    const bool changed = _value != stored;
    if (changed) {
        _value = stored;
        AfterValueUpdated();
        DrawProgress();
    }
    if (RequireUpdateOverProgressText(changed, value)) DrawText(value);
}

void BaseProgressBar::Redraw() {
    DrawProgress();
    DrawText(0);
}

void BaseProgressBar::SetSpeed(float seconds) {
    if (barFill) barFill->animationDuration = seconds;
}
void BaseProgressBar::SetUseBarFill(bool value) {
    if (barFill) barFill->ShowBarFill(value);
}
void BaseProgressBar::SetGradientColor(const Color& first, const Color& second) {
    if (barFill) barFill->SetGradientColor(first, second);
}
void BaseProgressBar::DrawProgress() {
    if (barFill) barFill->SetProgress(CalculatePercent(value()));
}
void BaseProgressBar::DrawText(std::optional<int>) {
    if (barFill) barFill->SetText(GetAbbreviatedValue(value()));
}

float BaseProgressBar::CalculatePercent(int value) const {
    if (_maximum == _minimum) return 1;
    const double share = (static_cast<double>(value) - _minimum) / (static_cast<double>(_maximum) - _minimum);
    return static_cast<float>(std::pow(share, static_cast<double>(power)));
}

std::string BaseProgressBar::GetAbbreviatedValue(int value) const {
    return _useValueAbbreviation && value >= _minAbbreviationValue ? TextUtils::AbbreviateNumber(value)
                                                                   : std::to_string(value);
}

void BaseProgressBar::ResetProgress() {
    _value.reset();
    _maximum = 1;
    _minimum = 0;
    if (barFill) barFill->SetProgress(0);
}

Task<std::string> BaseProgressBar::LoadProgressBar(std::string progressBarUrl) {
    if (barFillUrl != progressBarUrl) {
        barFillUrl = progressBarUrl;
        if (barFill) barFill->SetProgress(0);
        promise = UIAssets::LoadImagePromise(progressBarUrl);
        Ref<Texture> texture = co_await Task(*promise);
        if (barFillUrl == progressBarUrl && barFill) {
            barFill->ShowPicture(texture);
            barFill->animatedFill = false;
        }
    } else if (promise) co_await Task(*promise);
    co_return progressBarUrl;
}

void SliceableProgressBar::OnCreate() {
    BaseProgressBar::OnCreate();
    if (!IsPlaced(_fillMask)) {
        _fillMask->SetAnchors({0, 0}, {0, 1});
        _fillMask->SetPivot({0, 0.5f});
        _fillMask->SetSizeDelta({node->size().x - 14, -14});
        _fillMask->SetAnchoredPosition({7, 0});
        _fillMask->Add<ClipMask>();
        auto* slice = SceneObject::Make("slice", _fillMask)->Add<PlateView>();
        slice->plate = Plate::BarFilling;
        slice->node->SetAnchors({0, 0}, {0, 1});
        slice->node->SetPivot({0, 0.5f});
        slice->node->SetSizeDelta({_fillMask->size().x, 0});
        FillUnplaced(_progressTF);
        _progressTF->SetStyle("bar");
        _progressTF->ChangeTextAlignment(Align::Center);
    }
    _maskMaxWidth = _fillMask->size().x;
}

void SliceableProgressBar::SetFill(float percentage) {
    _fillMask->SetSizeDelta({_maskMaxWidth * percentage, _fillMask->sizeDelta().y});
}

void SliceableProgressBar::DrawProgress() {
    const float percentage = CalculatePercent(value());
    if (!_isAnimated) return SetFill(percentage);
    Tween::KillAll(_fillMask);
    Animate::Size(_fillMask, {_maskMaxWidth * percentage, _fillMask->sizeDelta().y}, _animationDuration);
}

void SliceableProgressBar::DrawText(std::optional<int>) { _progressTF->SetText(GetAbbreviatedValue(value())); }

void SliceableProgressBar::ResetProgress() {
    _value.reset();
    _minimum = 0;
    _maximum = 1;
    SetFill(0);
}

void PetExperienceProgressBar::Init(int level, int currentExperience, int minimumExperience, int maximumExperience,
                                    int maximumLevel) {
    SetMaximum(maximumExperience);
    SetMinimum(minimumExperience);
    SetValue(currentExperience);
    levelTB->SetText(level == maximumLevel ? "MAX" : std::to_string(level));
}

void PetExperienceProgressBar::DrawText(std::optional<int>) {
    if (barFill)
        barFill->SetText(_maximum == _minimum ? Translate("ui_progress_bar_max_level") : std::to_string(value()));
}

void ProgressBarLoadable::DrawText(std::optional<int> originalValue) {
    if (barFill) barFill->SetText(std::to_string(originalValue.value_or(0)));
}
void TownPointProgressBar::DrawText(std::optional<int>) {
    if (barFill) barFill->SetText(std::to_string(value()));
}

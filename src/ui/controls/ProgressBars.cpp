/*
 * Turns a whole number between two bounds into a filling and a text. SetValue stores the number
 * and, if it changed, passes it through CalculatePercent to DrawProgress; a change of bounds goes
 * through Redraw instead. The kinds of bar differ mainly in how they override DrawProgress and
 * DrawText. Set the bounds before the value, because a stored value isn't clamped again when they
 * move.
 */
#include "ui/controls/ProgressBars.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/assets/UIAssets.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"

PARTS(BaseProgressBar, BasePanel, power, _maximum, _minimum, _useValueAbbreviation, _minAbbreviationValue, barFill,
      OPTIONAL, backgroundContainer, startTB, goalTB)
PARTS(SliceableProgressBar, BaseProgressBar, _isAnimated, _animationDuration, _fillMask, _progressTF)
PARTS(PetExperienceProgressBar, BaseProgressBar, levelTB)
PARTS(ProgressBarLoadable, BaseProgressBar, requiredDisplayOriginalValue)
PARTS(TownPointProgressBar, PetExperienceProgressBar)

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
    // Values set before Init are clamped only if useClamp was already on.
    useClamp = true;
    if (barFill) barFill->Init();
}

void BaseProgressBar::OnMouseClickHandler() {
    // The search starts at the parent, so it can't find the bar itself.
    if (auto* card = node->parent()->GetAbove<InteractiveUIComponent>()) card->OnComponentMouseClick();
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
    // With bounds 0 and 100, a value of 120 is stored as 100, while the text hooks below still get
    // 120.
    const int stored = useClamp ? std::max(_minimum, std::min(value, _maximum)) : value;
    // After ResetProgress _value is empty and differs from any number, so even SetValue(0) counts
    // as a change and is drawn.
    const bool changed = _value != stored;
    if (changed) {
        _value = stored;
        AfterValueUpdated();
        DrawProgress();
    }
    if (RequireUpdateOverProgressText(changed, value)) DrawText(value);
}

void BaseProgressBar::Redraw() {
    // With no span between the bounds, both end labels are emptied.
    const bool goesOn = _maximum > _minimum;
    if (startTB) startTB->SetText(goesOn ? GetAbbreviatedValue(_minimum) : "");
    if (goalTB) goalTB->SetText(goesOn ? GetAbbreviatedValue(_maximum) : "");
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
    // Equal bounds count as full, which also avoids dividing by zero.
    if (_maximum == _minimum) return 1;
    // Subtracting as doubles keeps bounds far apart from overflowing an int. For 25 between 0 and
    // 100 the share is 0.25; a power of 0.5 would make it 0.5.
    const double share = (static_cast<double>(value) - _minimum) / (static_cast<double>(_maximum) - _minimum);
    return static_cast<float>(std::pow(share, static_cast<double>(power)));
}

std::string BaseProgressBar::GetAbbreviatedValue(int value) const {
    return _useValueAbbreviation && value >= _minAbbreviationValue ? TextUtils::AbbreviateNumber(value)
                                                                   : std::to_string(value);
}

void BaseProgressBar::ResetProgress() {
    // The fields are set directly, not through the setters, so no Redraw follows and the texts
    // stay as they are.
    _value.reset();
    _maximum = 1;
    _minimum = 0;
    if (barFill) barFill->SetProgress(0);
}

// The address is taken by value because the coroutine may outlive the caller's string. A repeated
// call with the same address waits for the load already begun and doesn't start another.
Task<std::string> BaseProgressBar::LoadProgressBar(std::string progressBarUrl) {
    if (barFillUrl != progressBarUrl) {
        barFillUrl = progressBarUrl;
        if (barFill) barFill->SetProgress(0);
        promise = UIAssets::LoadImagePromise(progressBarUrl);
        Ref<Texture> texture = co_await Task(*promise);
        // Another address may have been asked for during the wait; only the latest one may show
        // its picture.
        if (barFillUrl == progressBarUrl && barFill) {
            barFill->ShowPicture(texture);
            // From here on the bar jumps to new values until SetRequireAnimateProgress or other
            // code turns the animation on again.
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
        // A bar 214 wide gets a mask of 200, with 7 left free on each side.
        _fillMask->SetSizeDelta({node->size().x - 14, -14});
        _fillMask->SetAnchoredPosition({7, 0});
        _fillMask->Add<ClipMask>();
        auto* slice = SceneObject::Make("slice", _fillMask)->Add<PlateView>();
        slice->plate = Plate::BarFilling;
        slice->node->SetAnchors({0, 0}, {0, 1});
        slice->node->SetPivot({0, 0.5f});
        // The slice keeps the full width while the mask narrows, so it is cut off and not
        // squeezed.
        slice->node->SetSizeDelta({_fillMask->size().x, 0});
        FillUnplaced(_progressTF);
        _progressTF->SetStyle("bar");
        _progressTF->ChangeTextAlignment(Align::Center);
    }
    // Read after the placing above, as this width stands for a full bar; half full is then half of
    // it.
    _maskMaxWidth = _fillMask->size().x;
}

void SliceableProgressBar::SetFill(float percentage) {
    _fillMask->SetSizeDelta({_maskMaxWidth * percentage, _fillMask->sizeDelta().y});
}

void SliceableProgressBar::DrawProgress() {
    const float percentage = CalculatePercent(value());
    if (!_isAnimated) return SetFill(percentage);
    // An older tween left running would go on setting the same width.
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
    // Both bounds come before the value, which SetValue clamps to them.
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
// Writes the plain number even when the bounds are equal, where the parent class would show its
// translated text.
void TownPointProgressBar::DrawText(std::optional<int>) {
    if (barFill) barFill->SetText(std::to_string(value()));
}

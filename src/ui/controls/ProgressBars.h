/*
 * Declares the bars that show a whole number between two bounds. The base class holds the value,
 * the bounds and the drawing order, and leaves the drawing to virtual hooks. Most bars draw
 * through barFill, while the sliceable one resizes a mask of its own. Code that calls barFill
 * checks it for null first, so a bar without one still keeps its value.
 */
#pragma once
#include "ui/controls/BasePanel.h"
#include "ui/controls/ProgressBarFill.h"
#include "ui/controls/TextField.h"

// A whole number between two bounds.
class BaseProgressBar : public BasePanel {
public:
    using BasePanel::Init;
    void Init() override;
    int value() const { return _value.value_or(0); }
    void SetValue(int value);
    int minimum() const { return _minimum; }
    int maximum() const { return _maximum; }
    void SetMinimum(int value);
    void SetMaximum(int value);
    void Redraw();
    virtual void SetSpeed(float seconds);
    virtual void SetUseBarFill(bool value);
    void SetGradientColor(const Color& first, const Color& second);
    float CalculatePercent(int value) const;
    std::string GetAbbreviatedValue(int value) const;
    virtual void ResetProgress();
    virtual Task<std::string> LoadProgressBar(std::string progressBarUrl);

    void OnCreate() override;

    Ref<Graphic> backgroundContainer;
    Ref<ProgressBarFill> barFill;
    Ref<TextField> startTB, goalTB;  // where the filling begins and ends, if there is room to say so
    // Exponent put on the share: 1 fills evenly, below 1 fills faster at the start, above 1
    // slower.
    float power = 1;
    bool useClamp = false;

protected:
    void OnMouseClickHandler() override;  // with nothing to tell of its own, it leaves the tap to its card
    // Runs after the new value is stored and before it is drawn.
    virtual void AfterValueUpdated() {}
    virtual void DrawProgress();
    // Gets the number as it was handed to SetValue, before clamping; Redraw passes 0.
    virtual void DrawText(std::optional<int> originalValue);
    // The second argument is the unclamped number, so an override can redraw the text even when
    // the stored value stays the same.
    virtual bool RequireUpdateOverProgressText(bool progressValueChanged, int) { return progressValueChanged; }

    int _maximum = 1, _minimum = 0;
    // Empty after a reset, which value() reports as 0.
    std::optional<int> _value = 0;
    bool _useValueAbbreviation = false;
    int _minAbbreviationValue = 100000;
    std::string barFillUrl;

private:
    // Kept after loading, so that later calls with the same address can await it too.
    std::optional<Task<Ref<Texture>>> promise;
    VIEW(BaseProgressBar)
};

// Fills by narrowing a clipping mask, with its own text, speed and animation switch instead of
// those of barFill.
class SliceableProgressBar : public BaseProgressBar {
public:
    void SetSpeed(float seconds) override { _animationDuration = seconds; }
    void SetFill(float percentage);
    void ResetProgress() override;
    void OnCreate() override;

    Ref<SceneObject> _fillMask;
    Ref<TextField> _progressTF;
    bool _isAnimated = false;
    float _animationDuration = 1;

protected:
    void DrawProgress() override;
    void DrawText(std::optional<int> originalValue) override;
    // Width of the mask when full, measured once in OnCreate.
    float _maskMaxWidth = 0;

private:
    VIEW(SliceableProgressBar)
};

class PetExperienceProgressBar : public BaseProgressBar {
public:
    using BaseProgressBar::Init;
    void Init(int level, int currentExperience, int minimumExperience, int maximumExperience, int maximumLevel);

    Ref<TextField> levelTB;

protected:
    void DrawText(std::optional<int> originalValue) override;

private:
    VIEW(PetExperienceProgressBar)
};

// Its filling comes by address.
class ProgressBarLoadable : public BaseProgressBar {
public:
    void SetRequireAnimateProgress(bool value) {
        if (barFill) barFill->animatedFill = value;
    }
    bool requiredDisplayOriginalValue = false;

protected:
    void DrawText(std::optional<int> originalValue) override;

private:
    VIEW(ProgressBarLoadable)
};

class TownPointProgressBar : public PetExperienceProgressBar {
protected:
    void DrawText(std::optional<int> originalValue) override;
    VIEW(TownPointProgressBar)
};

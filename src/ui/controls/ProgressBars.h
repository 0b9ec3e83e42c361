#pragma once
#include <climits>
#include "engine/scene/Canvas.h"
#include "ui/UIComponent.h"
#include "ui/controls/TextField.h"

class Tween;

// Slides its container between a shown and a hidden place.
class BasePanel : public InteractiveUIComponent {
public:
    using InteractiveUIComponent::Init;
    void Init(Sprite* backgroundSprite);
    virtual void Show(bool instant) { ChangeVisible(true, instant); }
    virtual void Hide(bool instant) { ChangeVisible(false, instant); }

    Ref<Graphic> background;
    Ref<UIContainer> mainContainer;  // what slides; without one, the panel itself
    float showPosition = 0, hidePosition = 0;
    float toggleDuration = 0.4f;
    bool isShow = true;

protected:
    virtual void ShowHandler() {}
    virtual void HideHandler() {}
    virtual Vec2 GetShowPosition(float y) const;

private:
    void ChangeVisible(bool newVisible, bool instant);
    SceneObject* sliding() const;
    VIEW(BasePanel)
};

// A bar's filling: the theme's, or its sprite stretched over the whole bar.
class BarFilling : public Picture {
public:
    BarFilling() { hitTarget = false; }
    void Draw(Painter& painter, const Rect& rect) override;
    Color left, right;  // its tint at the two ends of a full bar
    VIEW(BarFilling)
};

// The part of a bar that grows, and its number.
class ProgressBarFill : public UIComponent {
public:
    void Init() override;
    void ShowBarFill(bool value);
    virtual void SetProgress(float percentage);
    virtual float progress() const;
    void SetText(const std::string& text);  // an empty one leaves what is there
    SceneObject* GetTextGameObject() const { return progressTF ? progressTF->node : nullptr; }
    void SetGradientColor(const Color& first, const Color& second);
    void ShowPicture(Texture* texture);
    void OnCreate() override;

    Ref<TextField> progressTF;
    Ref<Picture> fillMask;
    Ref<ImageLoader> fill;  // without one, the mask itself shows a loaded picture
    bool animatedFill = true;
    bool rollbackAnimationRequired = false;  // falls slowly too
    float animationDuration = 1;

protected:
    Ref<Tween> tween;

private:
    VIEW(ProgressBarFill)
};

// The same by the width of a mask.
class ProgressBarFillWithMask : public ProgressBarFill {
public:
    void SetProgress(float percentage) override;
    float progress() const override;
    void OnCreate() override;

    float originalFillValue = 0;  // the width of a full bar

private:
    VIEW(ProgressBarFillWithMask)
};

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
    void SetUseValueAbbreviation(bool value) { _useValueAbbreviation = value; }
    void SetGradientColor(const Color& first, const Color& second);
    float CalculatePercent(int value) const;
    std::string GetAbbreviatedValue(int value) const;
    virtual void ResetProgress();
    virtual Task<std::string> LoadProgressBar(std::string progressBarUrl);

    void OnCreate() override;

    Ref<Graphic> backgroundContainer;
    Ref<ProgressBarFill> barFill;
    float power = 1;
    bool useClamp = false;

protected:
    virtual void AfterValueUpdated() {}
    virtual void DrawProgress();
    virtual void DrawText(std::optional<int> originalValue);
    virtual bool RequireUpdateOverProgressText(bool progressValueChanged, int) { return progressValueChanged; }

    int _maximum = 1, _minimum = 0;
    std::optional<int> _value = 0;
    bool _useValueAbbreviation = false;
    int _minAbbreviationValue = 100000;
    std::string barFillUrl;

private:
    std::optional<Task<Ref<Texture>>> promise;
    VIEW(BaseProgressBar)
};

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

// What is still missing, as a line of text.
class LockedRequirementView : public UIComponent {
public:
    void SetRequirementText(const std::string& text) { requirementTextField->SetText(text); }
    void ChangeRequirementTextVisible(bool visible) { requirementTextField->SetVisible(visible); }
    Ref<TextField> requirementTextField;
    VIEW(LockedRequirementView)
};
class LevelRequirementView : public LockedRequirementView {
public:
    static inline const std::string requirementsAlias = "ui_level_requirement";
    void DrawView(int level) { SetRequirementText(GetRequirementsText() + " " + std::to_string(level)); }
    std::string GetRequirementsText() const;
    VIEW(LevelRequirementView)
};

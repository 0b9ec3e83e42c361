#pragma once
#include "engine/scene/Canvas.h"
#include "ui/UIComponent.h"
#include "ui/controls/TextField.h"

class Tween;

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

#pragma once
#include "engine/scene/Layout.h"
#include "ui/UIComponent.h"

// An amount and its picture; crossed out if it no longer holds.
class ResourceAmountView : public UIComponent, public ILayoutPart {
public:
    static inline const std::string ALIGN_LEFT = "left", ALIGN_RIGHT = "right";
    void DrawView(const std::string& text, const std::string& iconUrl);
    void SetText(const std::string& text) { textLabel->SetText(text); }
    void DrawCrossedLabel();
    void OnCreate() override;
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override { return {56, 56, -1}; }

    Ref<ImageLoader> _icon;
    Ref<TextField> textLabel;
    Ref<SceneObject> _line;

private:
    bool crosses = false;  // the line is its own, and as long as the text
    VIEW(ResourceAmountView)
};

/*
 * Two holders of a text field: Poster only hands its text on, while GradientLabel also paints its
 * whole rectangle with a gradient behind the label.
 */
#pragma once
#include "ui/UIComponent.h"

class Poster : public UIComponent {
public:
    void SetText(const std::string& value) { posterTB->SetText(value); }
    Ref<TextField> posterTB;
    VIEW(Poster)
};

// A text on a plate whose colour runs into another one.
class GradientLabel : public UIContainer {
public:
    using UIContainer::Init;
    // Replaces the bottom colour; the top one stays as it is.
    void Init(const std::string& color, TextFieldStyle* textStyle);
    void CreateText(TextFieldStyle* textStyle);
    void SetText(const std::string& text);
    void Draw(Painter& painter, const Rect& rect) override { painter.DrawRect(rect, gradient[0], gradient[1]); }
    void OnCreate() override;

    Ref<TextField> label;

private:
    Color gradient[2] = {Color::Hex(0xffe9ae), Color::Hex(0xfbcb63)};  // top and bottom
    VIEW(GradientLabel)
};

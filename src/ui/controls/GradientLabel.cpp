/*
 * Sets up a text over a two-coloured plate: OnCreate gives an unplaced label its insets and look,
 * and Init takes the colour and text style.
 */
#include "ui/controls/GradientLabel.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"

PARTS(Poster, UIComponent, posterTB)
PARTS(GradientLabel, UIContainer, label)

void GradientLabel::OnCreate() {
    UIContainer::OnCreate();
    if (IsPlaced(label->node)) return;
    label->node->Fill(16, 2, 16, 2);
    SetLook(label, "text");
}
void GradientLabel::Init(const std::string& color, TextFieldStyle* textStyle) {
    Init();
    // A colour that does not parse leaves the node unmarked.
    if (Color::Parse(color, &gradient[1])) node->MarkChanged();
    CreateText(textStyle);
}
void GradientLabel::CreateText(TextFieldStyle* textStyle) { label->SetDefaultTextStyle(textStyle); }
void GradientLabel::SetText(const std::string& text) { label->SetText(text); }

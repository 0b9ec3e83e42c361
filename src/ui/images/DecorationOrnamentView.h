#pragma once
#include "ui/UIComponent.h"

class Picture;

// A flourish that sets a text off, or fills the room that a short list leaves.
class DecorationOrnamentView : public UIContainer {
public:
    static void Dress(Picture* picture);  // gives a bare picture the flourish, and its room in a row or column
    void SetColor(const std::string& htmlColor);
    void ColorizeToGreen() { SetColor("#82a214"); }
    void OnCreate() override;

    Ref<Picture> decoration;

    VIEW(DecorationOrnamentView)
};

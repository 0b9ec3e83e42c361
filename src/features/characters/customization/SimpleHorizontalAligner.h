#pragma once
#include "ui/UIComponent.h"

// Puts its children side by side around its middle, each as wide as it is.
class SimpleHorizontalAligner : public UIComponent {
public:
    float CalculateContainerWidth() const;
    void AlignElements();

    float spacing = 10;

private:
    VIEW(SimpleHorizontalAligner)
};

/*
 * A picture that OnCreate prepares and OnFrame keeps turning.
 */
#pragma once
#include "ui/UIComponent.h"

// Turns while something loads.
class PreloaderSmall : public UIComponent {
public:
    void OnCreate() override;
    void OnFrame() override;
    Ref<Picture> image;
    VIEW(PreloaderSmall)
};

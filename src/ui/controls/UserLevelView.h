/*
 * Shows a level, handed over as ready text, together with an icon.
 */
#pragma once
#include "ui/UIComponent.h"

class UserLevelView : public UIComponent {
public:
    void SetLevel(const std::string& value) { levelTB->SetText(value); }
    void OnCreate() override;
    Ref<ImageLoader> levelIcon;
    Ref<TextField> levelTB;
    VIEW(UserLevelView)
};

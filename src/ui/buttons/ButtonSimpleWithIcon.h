/*
 * Declares two labelled buttons that show an icon from an address; their _icon part must exist
 * before either method is called.
 */
#pragma once
#include "ui/buttons/Buttons.h"

class ButtonSimpleWithIcon : public ButtonSimpleWithLabel {
public:
    void DrawIcon(const std::string& iconUrl);
    Ref<ImageLoader> _icon;
    VIEW(ButtonSimpleWithIcon)
};
class VisitButton : public ButtonSimpleWithLabel {
public:
    void LoadImage(const std::string& url);
    Ref<ImageLoader> _icon;
    VIEW(VisitButton)
};

/*
 * Loads the icons of two labelled buttons from an address, without waiting for the end; only
 * DrawIcon clears the former picture first.
 */
#include "ui/buttons/ButtonSimpleWithIcon.h"
#include "engine/scene/Parts.h"
#include "ui/images/ImageLoader.h"

PARTS(ButtonSimpleWithIcon, ButtonSimpleWithLabel, _icon)
PARTS(VisitButton, ButtonSimpleWithLabel, _icon)

void ButtonSimpleWithIcon::DrawIcon(const std::string& iconUrl) {
    _icon->ClearImage();
    _icon->LoadImage(iconUrl).Forget();
}
void VisitButton::LoadImage(const std::string& url) { _icon->LoadImage(url).Forget(); }

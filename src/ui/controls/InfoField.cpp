/*
 * Fills a title, a picture and the texts on both sides of it. DrawItem sets everything and leaves
 * the side texts to UpdateTextInfo, which can also be called alone to change them without loading
 * the picture again.
 */
#include "ui/controls/InfoField.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(InfoField, UIComponent, titleTB, leftInfoTB, icon, rightInfoTB)
PARTS(CapacityView, InfoField)

void InfoField::DrawItem(const std::optional<std::string>& leftInfoText, const std::string& iconUrl,
                         const std::optional<std::string>& rightInfoText, const std::optional<std::string>& title) {
    if (!IsPlaced(icon->node)) {
        titleTB->node->SetAnchors({0, 0.65f}, {1, 1});
        leftInfoTB->node->SetAnchors({0, 0}, {0.35f, 0.65f});
        icon->node->SetAnchors({0.35f, 0}, {0.65f, 0.65f});
        rightInfoTB->node->SetAnchors({0.65f, 0}, {1, 0.65f});
        SetLook(titleTB, "heading");
        // The left text is aligned right and the right one left, so both stand close to the
        // picture.
        SetLook(leftInfoTB, "text", Align::Right);
        SetLook(rightInfoTB, "text", Align::Left);
    }
    if (title) titleTB->SetText(*title);
    UpdateTextInfo(leftInfoText, rightInfoText);
    // The load is not awaited, so the former picture is removed first.
    icon->ClearImage();
    icon->LoadImage(iconUrl).Forget();
}
void InfoField::UpdateTextInfo(const std::optional<std::string>& left, const std::optional<std::string>& right) {
    if (left) leftInfoTB->SetText(*left);
    if (right) rightInfoTB->SetText(*right);
}

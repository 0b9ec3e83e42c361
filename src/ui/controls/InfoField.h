#pragma once
#include "ui/UIComponent.h"

// A title over a picture between two texts. Of what is none the view keeps what it had.
class InfoField : public UIComponent {
public:
    void DrawItem(const std::optional<std::string>& leftInfoText, const std::string& iconUrl,
                  const std::optional<std::string>& rightInfoText, const std::optional<std::string>& title);
    void UpdateTextInfo(const std::optional<std::string>& left, const std::optional<std::string>& right);

    Ref<TextField> titleTB, leftInfoTB;
    Ref<ImageLoader> icon;
    Ref<TextField> rightInfoTB;

    VIEW(InfoField)
};
class CapacityView : public InfoField {
    VIEW(CapacityView)
};

/*
 * Lays out a picture and a text in a row, unless the text is already placed, and can strike the
 * text out with a line that starts hidden.
 */
#include "ui/controls/ResourceAmountView.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(ResourceAmountView, UIComponent, _icon, textLabel, OPTIONAL, _line)

// The picture at the left, the text beside it, the line over it.
void ResourceAmountView::OnCreate() {
    UIComponent::OnCreate();
    if (!IsPlaced(textLabel->node)) {
        _icon->node->SetAnchors({0, 0}, {0, 1});
        _icon->node->SetPivot({0, 0.5f});
        _icon->node->SetSizeDelta({56, 0});
        textLabel->node->Fill(64, 0, 0, 0);
        SetLook(textLabel, "text", Align::Left);
    }
    if (!_line) {
        crosses = true;
        _line = SceneObject::Make("line", node);
        _line->SetAnchors({0, 0.5f}, {1, 0.5f});
        _line->SetOffsets({58, -2}, {0, 2});
        auto* stroke = _line->Add<Picture>();
        stroke->SetColor(Color::Hex(0xe1603f));
        stroke->hitTarget = false;
    }
    _line->SetActive(false);
}
LayoutSize ResourceAmountView::MeasureWidth() {
    // The text begins at 64, so 4 of the 68 are left over after it.
    const float width = 68 + textLabel->preferredWidth();
    return {width, width, -1};
}
void ResourceAmountView::DrawCrossedLabel() {
    // With a text 50 wide in a node of 200, the offset is 118 - 200 = -82, so the line ends at
    // 118; the 0 keeps it within the node.
    if (crosses) _line->SetOffsets({58, -2}, {std::min(0.f, MeasureWidth().preferred - node->size().x), 2});
    _line->SetActive(true);
}
void ResourceAmountView::DrawView(const std::string& text, const std::string& iconUrl) {
    SetText(text);
    // Cleared first, so the former picture doesn't stand beside the new text while the next one
    // loads.
    _icon->ClearImage();
    _icon->LoadImage(iconUrl).Forget();
}

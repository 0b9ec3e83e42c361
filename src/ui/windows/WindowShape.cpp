/*
 * Computes a window's size from its kind, its SizeHint and what its paper needs, and places the
 * title and the cast to match. ApplyWidth deals with the horizontal axis and ApplyHeight with the
 * vertical one; each keeps the other's value.
 */
#include "ui/windows/WindowShape.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"

PARTS(WindowShape, Component, kind, OPTIONAL, cast)

bool WindowShape::HasRoomForCast() const {
    const Vec2 screen = Device::screenSize;  // a canvas that isn't laid out yet looks narrow on every screen
    // Compares the screen's width at a height of 1080 with widthForCast, multiplied out to avoid a
    // division. 1920 by 1080 gives 2073600 against 1836000 and has room; 1024 by 768 gives 1105920
    // against 1305600 and has none.
    return keepsRoomForCast && screen.x * 1080 > widthForCast * screen.y;
}

void WindowShape::ApplyWidth() {
    const float canvas = node->parent() ? node->parent()->size().x : 1920;
    const auto* hint = node->Get<SizeHint>();  // for a window that never shows much, or grows with its content
    const SceneObject* paper = node->FindChild("paper");
    const float usual = kind == WindowKind::Dialog ? 940.f : kind == WindowKind::Form ? 1240.f : 1720.f;
    const float width = hint && hint->preferred.x > 0 ? hint->preferred.x
                        : hint && hint->least.x > 0 && paper
                            ? std::max(hint->least.x, Layout::Size(paper, Across).preferred + paper->offsetLow().x -
                                                          paper->offsetHigh().x)
                            : usual;
    const bool isAccompanied = cast && cast->activeSelf() && !cast->children().empty() && HasRoomForCast();
    const float left = isAccompanied ? 420.f : 60.f;
    // On a canvas of 1920 a full window gets its usual 1720, as 1800 are free; beside a cast 1440
    // are left. PlaceTitle reads this width, so it comes after.
    node->SetSizeDelta({std::min(canvas - left - 60, width), node->sizeDelta().y});
    PlaceTitle();
    if (!cast) return;
    node->SetAnchoredPosition({(left - 60) / 2, node->anchoredPosition().y});
    auto* fit = node->parent() ? node->parent()->Get<CanvasFit>() : nullptr;
    // a tablet's windows are smaller
    const float beside = fit ? std::max(0.f, (Device::screenSize.x / fit->factor() - canvas) / 2) : 0;
    cast->SetAnchoredPosition({100 - left - beside, cast->anchoredPosition().y});
}

// In the middle, unless it would reach the buttons before it.
void WindowShape::PlaceTitle() const {
    SceneObject *head = node->FindChild("head"), *title = node->FindChild("textField");
    if (!head || !title || head->parent() != node) return;
    constexpr float roomForClose = 150;
    const float row = Layout::Size(head, Across).preferred;
    // A head at 20 with a row of 200 gives 244. In a window of 940 a title of up to 452 is then
    // centred; a longer one starts at 244 and runs up to the room for the close button.
    const float low = std::max(roomForClose, row > 0 ? head->offsetLow().x + row + 24 : 0);
    const bool centred = Layout::Size(title, Across).preferred + 2 * low <= node->size().x;
    title->SetOffsets({low, title->offsetLow().y}, {centred ? -low : -roomForClose, title->offsetHigh().y});
}

void WindowShape::ApplyHeight() {
    constexpr float highest = 992;
    SceneObject* paper = node->FindChild("paper");
    const float around = paper ? paper->offsetLow().y - paper->offsetHigh().y : 0;
    const auto* hint = node->Get<SizeHint>();  // a full window that shows little: so high, or at least so
    // Without a hint -1 never wins the max below, so the paper decides.
    const float least = hint ? hint->least.y : -1;
    const bool fits = paper && (kind != WindowKind::Full || least > 0);
    const float full = hint && hint->preferred.y > 0 ? hint->preferred.y : highest;
    // A dialog whose paper needs 500, with margins of 120 and 18, becomes 638 high. A full window
    // without a least height takes its preferred one or 992.
    const float wanted = fits ? std::max(least, Layout::Size(paper, Up).preferred + around) : full;
    node->SetSizeDelta({node->sizeDelta().x, std::min(wanted, highest)});
    if (!cast) return;
    const float canvas = node->parent() ? node->parent()->size().y : 1080;
    constexpr float edge = 14;  // of the screen, under a name
    // Takes off the gap below a centred window, so the cast keeps its height on the screen: -207
    // for a window of 638 on a canvas of 1080, -30 for one of 992.
    cast->SetAnchoredPosition({cast->anchoredPosition().x, edge - (canvas - node->sizeDelta().y) / 2});
}

void WindowShape::DropTitle() {
    if (SceneObject* paper = node->FindChild("paper")) paper->Fill(paperEdge, paperEdge, paperEdge, paperEdge);
}

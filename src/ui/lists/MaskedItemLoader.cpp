/*
 * Shows items in a single clipped row that scrolls sideways, with arrows when there are more than
 * maxVisibleCount. OnCreate builds the row, DrawLoader sizes the views and then sets the arrows,
 * and Turn slides the row by one item. The scroll area reports its moves to UpdateArrows, which
 * hides the arrow that has nowhere left to go.
 */
#include "ui/lists/MaskedItemLoader.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/ScrollArea.h"
#include "engine/scene/Templates.h"
#include "ui/controls/Arrows.h"

PARTS(MaskedItemLoader, SimpleItemLoader, maxVisibleCount, chipSize, OPTIONAL, arrows, scrollRect)

static constexpr float inset = 8;  // room for the cards' shadows
static constexpr float besideArrow = 104;

void MaskedItemLoader::OnCreate() {
    SimpleItemLoader::OnCreate();
    // A node that brings its own content or layout keeps it, so arrows and scrollRect may stay
    // null and are checked before use.
    if (content || node->Get<LayoutGroup>()) return;
    auto* view = SceneObject::Make("viewport", node);
    view->Add<ClipMask>();
    content = SceneObject::Make("content", view);
    content->SetAnchors({0, 0}, {0, 1});
    content->SetPivot({0, 0.5f});
    content->SetSizeDelta({});
    auto* row = content->Add<Row>();
    row->spacing = {16, 0};
    row->align = {0, 0.5f};
    row->padding = {inset, 0, inset, 0};
    row->control = {0, 0};
    content->Add<FitToContent>()->width = true;
    scrollRect = view->Add<ScrollArea>();
    scrollRect->content = content;
    scrollRect->horizontal = true;
    scrollRect->vertical = false;
    scrollRect->onMoved.Add(this, &MaskedItemLoader::UpdateArrows);
    arrows = Templates::Make<Arrows>("arrows", node);
    arrows->node->Fill(besideArrow / 2, 0, besideArrow / 2, 0);
    arrows->showNextPage.Add(this, &MaskedItemLoader::ShowNext);
    arrows->showPreviousPage.Add(this, &MaskedItemLoader::ShowPrevious);
}

LayoutSize MaskedItemLoader::MeasureWidth() {
    if (chipSize <= 0 || _data.empty()) return {};
    // 16 is the row's spacing, with one gap fewer than items. With chips of 64 and 7 items, 5
    // count: 5 * 80 - 16 + 2 * (8 + 104) = 608. With 3 items side() is 0, which gives 3 * 80 - 16
    // + 16 = 240.
    const float width =
        static_cast<float>(std::min(totalItemCount(), maxVisibleCount)) * (chipSize + 16) - 16 + 2 * (inset + side());
    return {width, width, -1};
}

void MaskedItemLoader::Init(const std::string& type) {
    SimpleItemLoader::Init(type);
    if (arrows) arrows->SetVisible(false);
}

void MaskedItemLoader::DrawLoader() {
    RenderItems(0, 0);
    for (auto& item : _itemArray)
        if (NeedsSize(item->node))
            item->node->SetSizeDelta(chipSize > 0 ? Vec2{chipSize, chipSize}
                                                  : UsualItemSize(item->node->Get<ItemLook>(), node->size()));
    ShowArrows();
}

void MaskedItemLoader::ShowArrows() {
    if (!arrows) return;
    arrows->SetVisible(side() > 0);
    if (!scrollRect) return;
    scrollRect->node->Fill(side(), 0, side(), 0);
    UpdateArrows(scrollRect->normalizedPosition());
}

void MaskedItemLoader::UpdateArrows(Vec2 position) {
    if (!arrows) return;
    arrows->SetLeftArrowVisibility(position.x > 0.01f);
    arrows->SetRightArrowVisibility(position.x < 0.99f);
}

float MaskedItemLoader::side() const { return maxVisibleCount < totalItemCount() ? besideArrow : 0; }
// Measured between the first two views; with fewer there is no step and Turn does nothing.
float MaskedItemLoader::step() const { return _itemArray.size() > 1 ? _itemArray[1]->x() - _itemArray[0]->x() : 0; }

void MaskedItemLoader::Turn(int way) {
    if (!scrollRect || step() <= 0) return;
    // The row's place is rounded to whole items first: at x -230 with a step of 100, one forward
    // gives 2 + 1 = 3 and a target of -300, if there is room.
    const float at = std::nearbyint(-content->anchoredPosition().x / step()) + static_cast<float>(way);
    scrollRect->Stop();
    Tween::KillAll(content.get());
    Animate::MoveX(content, -std::clamp(at * step(), 0.f, scrollRect->room().x), 0.3f, Space::Anchored);
}

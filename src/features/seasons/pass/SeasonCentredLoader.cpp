/*
 * Measures a row of cells before the list lays it out, then pads both ends to centre a short row
 * or lets a long one scroll.
 */
#include "features/seasons/pass/SeasonCentredLoader.h"
#include "engine/scene/Parts.h"

PARTS(SeasonCentredLoader, RenderableScrollerDelegate)

void SeasonCentredLoader::Init() {
    SetDirection(ScrollDirection::Horizontal);
    RenderableScrollerDelegate::Init();
}

// The list asks this first whenever its data or its room have changed.
int SeasonCentredLoader::GetNumberOfCells(EnhancedScroller* scroller) {
    constexpr float edge = 26;
    const int count = RenderableScrollerDelegate::GetNumberOfCells(scroller);
    // Starting at minus one spacing cancels the gap counted after the last cell: three cells of
    // 100 with spacing 10 give 320.
    float length = -scroller->spacing;
    for (int index = 0; index < count; ++index) length += GetCellViewSize(scroller, index) + scroller->spacing;
    const float spare = (scroller->ScrollRectSize() - length) / 2;
    // In a room of 400, a length of 320 leaves 40 on each side and stands still; a length of 380
    // leaves 10, so the padding stays 26 and the row scrolls.
    scroller->padding.x = scroller->padding.y = std::max(edge, spare);
    scroll->SetIsScrolled(spare < edge);
    AfterMeasure(count, length, spare < edge);
    return count;
}

/*
 * Works out how many columns and rows a list's items take and how large each one is, then puts
 * them in place. Boards with a chipSize measure their own width and height and fit chips into
 * rows; others take their cells from FitFor, by the look of the first item. RowsFor serves both
 * MeasureHeight and FitChips, so that the height asked for matches the rows drawn. It reads the
 * node's width, which must be set before the height is measured. ApplyHeight places the items
 * along both axes.
 */
#include "ui/lists/ItemBoard.h"
#include "engine/scene/Parts.h"
#include "ui/lists/MoreItems.h"

PARTS(ItemLook, Component, shape, hasButton, foldedHeight)
PARTS(ItemBoard, Component, padding, align, chipSize, columns)

bool NeedsSize(SceneObject* item) {
    // The mark outlives the first call: once the list has given the item a size, that size is no
    // longer zero, and only sizedByList tells that it wasn't the item's own.
    auto* look = item->Get<ItemLook>();
    if (look && look->sizedByList) return true;
    if (item->size() != Vec2()) return false;
    if (!look) look = item->Add<ItemLook>();
    return look->sizedByList = true;
}

// How wide an item of a shape may be, and how high for that.
struct ItemMeasure {
    // The first two are widths; aspect is height over width, so a card 200 wide wants to be 248
    // high.
    float least, most, aspect;
};
static constexpr ItemMeasure chipMeasure{112, 200, 1}, cardMeasure{160, 360, 1.24f};
static constexpr float usualChipSize = 132, rowHeight = 126, widestRow = 760, widestPage = 860, highestCard = 1.4f;

// A room of 0 means that the side is not known, and a fixed size stands in for it. No look counts
// as a card.
Vec2 UsualItemSize(const ItemLook* look, Vec2 room) {
    switch (look ? look->shape : ItemShape::Card) {
        case ItemShape::Chip: return {usualChipSize, usualChipSize};
        case ItemShape::Row: return {room.x > 0 ? room.x : 700, rowHeight};
        case ItemShape::Page:
            return {room.x > 0 ? std::min(widestPage, room.x) : widestPage, room.y > 0 ? room.y : 600};
        case ItemShape::Card: break;
    }
    return look && look->hasButton ? Vec2{240, 298} : Vec2{220, 273};
}

Vec2 LargestItemSize(const ItemLook* look, Vec2 room, bool sideways) {
    const ItemShape shape = look ? look->shape : ItemShape::Card;
    if (shape == ItemShape::Row) return {sideways ? std::min(room.x, widestRow) : room.x, rowHeight};
    if (shape == ItemShape::Page) return UsualItemSize(look, room);
    const ItemMeasure& measure = shape == ItemShape::Chip ? chipMeasure : cardMeasure;
    const float width = std::min(room.x, measure.most);
    if (room.y <= 0) return {width, width * measure.aspect};
    // The height may limit the width. A card in a room of 1000 by 300 gets 300 / 1.24, about 242,
    // instead of 360, and then uses the full 300, as that is below 1.4 times its width.
    const float fitting = std::min(width, room.y / measure.aspect);
    return {fitting, shape == ItemShape::Chip ? fitting : std::min(room.y, fitting * highestCard)};
}

// As large as all still fit; what is too small then grows beyond its room and scrolls.
ItemBoard::Fit ItemBoard::FitFor(int count, const ItemLook* look, Vec2 room, int columns) {
    // An empty list is treated as one item, which keeps the divisions below from dividing by 0.
    const int n = std::max(1, count);
    // No look means a chip here, so the branch for rows can read look without a check.
    const ItemShape shape = look ? look->shape : ItemShape::Chip;
    if (shape == ItemShape::Row)
        return {1, n, {room.x, room.x < 700 && look->foldedHeight > 0 ? look->foldedHeight : rowHeight}, {20, 20}};
    if (shape == ItemShape::Page) return {n, 1, {std::min(widestPage, room.x), room.y}, {28, 28}};
    const bool chip = shape == ItemShape::Chip;
    const auto [narrowest, most, aspect] = chip ? chipMeasure : cardMeasure;
    const float gap = chip ? 18 : 24, least = !chip && look && look->hasButton ? 200 : narrowest;
    if (columns > 0) {
        const int rows = (n + columns - 1) / columns;
        // The room plus one gap, split by the columns, less a gap, is the width of a cell: n cells
        // have only n - 1 gaps between them. With fixed columns the size is not held to the least
        // or most of the shape.
        const float size = std::min((room.x + gap) / static_cast<float>(columns) - gap,
                                    ((room.y + gap) / static_cast<float>(rows) - gap) / aspect);
        return {columns, rows, {size, size * aspect}, {gap, gap}};
    }
    int wide = 1;
    float best = 0;
    for (int columns = 1; columns <= n; ++columns) {
        const int rows = (n + columns - 1) / columns;
        const float width = std::min({(room.x + gap) / static_cast<float>(columns) - gap,
                                      ((room.y + gap) / static_cast<float>(rows) - gap) / aspect, most});
        // On a tie the larger number of columns wins. Four chips in 618 by 318 come to 66, 150,
        // 150 and 141 for one to four columns, so three are taken.
        if (width >= best) {
            best = width;
            wide = columns;
        }
    }
    int rows = (n + wide - 1) / wide;
    // Drops columns that the rows don't need: those four chips on two rows need two columns, not
    // three, and stand as 2 + 2 instead of 3 + 1.
    wide = (n + rows - 1) / rows;
    if (best < least) {
        if (chip) {
            // Chips keep their usual size and take as many columns as the width holds; further
            // rows go beyond the height. A width of 618 gives 636 / 150, so 4 columns.
            wide = std::max(1, static_cast<int>((room.x + gap) / (usualChipSize + gap)));
            return {wide, (n + wide - 1) / wide, {usualChipSize, usualChipSize}, {gap, gap}};
        }
        // Cards go beyond the width instead: the height sets the rows and the columns grow with
        // the count. At a height of 500, cards at least 160 wide get 2 rows of 238, and 20 of them
        // make 10 columns.
        rows = std::max(1, static_cast<int>((room.y + gap) / (least * aspect + gap)));
        return {(n + rows - 1) / rows, rows, {least, (room.y + gap) / static_cast<float>(rows) - gap}, {gap, gap}};
    }
    if (chip) return {wide, rows, {best, best}, {gap, gap}};
    // The search held the width to what the height allows at the usual aspect. Here a card may
    // take its whole share of the row, so it can end up wider for its height.
    const float width = std::min(most, (room.x + gap) / static_cast<float>(wide) - gap);
    return {wide,
            rows,
            {width, std::min((room.y + gap) / static_cast<float>(rows) - gap, highestCard * width)},
            {gap, gap}};
}

namespace {
constexpr float chipGap = 16, lineGap = 8;
constexpr float smallestChip = 0.62f, smallestText = 0.8f;  // of their size

// A text may need more than its chip's size.
LayoutSize WidthOf(const SceneObject* item, float size) {
    auto* hint = item->Get<SizeHint>();
    const float asked = hint ? std::max(hint->least.x, hint->preferred.x) : 0;
    // A preferred width comes with its own least, even if that is 0. If only a least width is
    // given, it may shrink to 0.8 of itself: 150 gives 120 to 150 on a chip of 112. Without a
    // hint, asked is 0 and the chip's own 0.62 decides.
    const float least = asked > 0 && hint->preferred.x > 0 ? hint->least.x : smallestText * asked;
    return {std::max(smallestChip * size, least), std::max(size, asked)};
}

// A picture with its number beside it is lower than a chip.
float HeightOf(const std::vector<SceneObject*>& items, float size) {
    float most = 0;
    for (auto* item : items) {
        auto* hint = item->Get<SizeHint>();
        auto* look = item->Get<ItemLook>();
        // Items that look like chips are left out; if there are no others, the chip's size is the
        // height.
        if (hint && (!look || look->shape != ItemShape::Chip)) most = std::max(most, hint->preferred.y);
    }
    return most > 0 ? most : size;
}

// Of so many columns, and of all together.
std::vector<LayoutSize> WidthsOf(const std::vector<SceneObject*>& items, int columns, float size) {
    std::vector<LayoutSize> widths(static_cast<size_t>(columns));
    for (size_t i = 0; i < items.size(); ++i) {
        // Items fill row by row, so item i stands in column i % columns, just as ApplyHeight
        // places it. With one column the result is the widest need of all items.
        LayoutSize& column = widths[i % widths.size()];
        const LayoutSize item = WidthOf(items[i], size);
        column = {std::max(column.least, item.least), std::max(column.preferred, item.preferred)};
    }
    return widths;
}
// Gaps are not included; callers add them with Gaps.
LayoutSize Sum(const std::vector<LayoutSize>& widths) {
    LayoutSize sum;
    for (const LayoutSize& width : widths) sum = {sum.least + width.least, sum.preferred + width.preferred};
    return sum;
}

// The width of one of count cells with gaps between them: 400 for 4 with gaps of 16 gives 88. It
// goes below 0 when the gaps alone need more than the room.
float Share(float room, int count, float gap) { return (room + gap) / static_cast<float>(count) - gap; }
float Gaps(int count) { return static_cast<float>(count - 1) * lineGap; }
}  // namespace

ItemBoard::Fit ItemBoard::RowOfChips(int count, float size, float room) {
    const int n = std::max(1, count);
    // Only the width shrinks: four chips of 112 in a room of 400 are 88 wide and still 112 high.
    // Below 0.62 of the size they stop shrinking and the row outgrows the room.
    return {n, 1, {std::clamp(Share(room, n, chipGap), size * smallestChip, size), size}, {chipGap, chipGap}};
}

// One row as long as its chips can be read, then more of smaller ones.
int ItemBoard::RowsFor(const std::vector<SceneObject*>& items) const {
    const int count = static_cast<int>(items.size());
    const float room = node->size().x - padding.x - padding.width;
    // The item that needs the most width decides, as the cells of a single row are equally wide.
    // The 1 here and in the checks below leaves room for rounding.
    if (count < 2 || Share(room, count, chipGap) > WidthsOf(items, 1, chipSize)[0].least - 1) return 1;
    int rows = 2;
    // Rows are added until the columns fit at their least widths. Six plain chips of 112 in 300
    // get 2 rows, as three columns need about 208 + 16. It ends at one column at the latest,
    // whether that fits or not.
    for (; rows < count; ++rows) {
        const int columns = (count + rows - 1) / rows;
        if (Sum(WidthsOf(items, columns, chipSize)).least + Gaps(columns) < room + 1) break;
    }
    return rows;
}

// Where no more rows have room, there are fewer places than chips. A width of 0 leaves it to each column.
ItemBoard::Fit ItemBoard::FitChips(const std::vector<SceneObject*>& items, Vec2 room) const {
    const int count = static_cast<int>(items.size()), wanted = RowsFor(items);
    if (wanted == 1) {
        Fit fit = RowOfChips(count, chipSize, room.x);
        const float widest = WidthsOf(items, 1, chipSize)[0].preferred;
        // RowOfChips stops at chipSize, but a long text may use what is left: with chips of 112, a
        // widest need of 150 and a share of 140, the cells become 140 wide.
        if (widest > chipSize) fit.cell.x = std::max(fit.cell.x, std::min(Share(room.x, count, chipGap), widest));
        return fit;
    }
    const float high = HeightOf(items, chipSize);
    // Counts the rows that fit at 0.62 of their height, and at least one. For 112 and a room of
    // 200 that is 209 / 77.44, so 2.
    const int most = std::max(1, static_cast<int>((room.y + lineGap + 1) / (smallestChip * high + lineGap)));
    const int rows = std::min(wanted, most);
    int columns = (count + rows - 1) / rows;
    while (columns > 1 && Sum(WidthsOf(items, columns, chipSize)).least + Gaps(columns) > room.x + 1) --columns;
    // The columns may have been cut to fit the width, so columns times rows can be less than
    // count; ApplyHeight deals with the rest.
    return {columns, rows, {0, std::min(high, Share(room.y, rows, lineGap))}, {lineGap, lineGap}};
}

LayoutSize ItemBoard::MeasureWidth() {
    if (chipSize <= 0) return {};
    const auto items = Items();
    const float n = static_cast<float>(items.size()), edges = padding.x + padding.width;
    // Both widths are for a single row: from chips at 0.62 of their size up to cells as wide as
    // the widest need. Three plain chips of 112 ask for about 240 to 368, plus the padding.
    return n > 0 ? LayoutSize{n * (chipSize * smallestChip + chipGap) - chipGap + edges,
                              n * (WidthsOf(items, 1, chipSize)[0].preferred + chipGap) - chipGap + edges, -1}
                 : LayoutSize{};
}

LayoutSize ItemBoard::MeasureHeight() {
    const auto items = Items();
    if (chipSize <= 0 || items.empty()) return {};
    const int rows = RowsFor(items);
    const float edges = padding.y + padding.height;
    if (rows == 1) return {chipSize + edges, chipSize + edges, -1};
    const float high = static_cast<float>(rows) * HeightOf(items, chipSize), around = Gaps(rows) + edges;
    // Several rows ask for less than their full height: two of 112 want about 187 and accept about
    // 147, plus the padding.
    return {high * smallestChip + around, high * smallestText + around, -1};
}

void ItemBoard::ApplyHeight() {
    auto items = Items();
    if (items.empty()) return;
    const Vec2 room = node->size() - Vec2{padding.x + padding.width, padding.y + padding.height};
    const int count = static_cast<int>(items.size());
    const Fit fit = chipSize > 0 ? FitChips(items, room) : FitFor(count, items[0]->Get<ItemLook>(), room, columns);
    std::vector<float> widths(static_cast<size_t>(fit.columns), fit.cell.x);
    if (chipSize > 0 && fit.cell.x == 0) {  // each column is as wide as its chips need
        // Measured again at the height that the rows really got, so that chips in low rows are
        // narrower too.
        const auto wanted = WidthsOf(items, fit.columns, std::min(chipSize, fit.cell.y));
        const LayoutSize all = Sum(wanted);
        const float left = room.x - Gaps(fit.columns) - all.least;
        // Each column gets the same part of the way from its least to its preferred width. If the
        // least widths add up to 200, the preferred to 300, and 50 is left, each goes half way.
        // Equal sums would divide by 0 and take 1.
        const float share = all.preferred > all.least ? std::clamp(left / (all.preferred - all.least), 0.f, 1.f) : 1;
        for (size_t i = 0; i < widths.size(); ++i)
            widths[i] = wanted[i].least + (wanted[i].preferred - wanted[i].least) * share;
    }
    // The width starts one gap below 0 because each column adds a gap: two of 100 with gaps of 8
    // give 208.
    _content = {-fit.gap.x, static_cast<float>(fit.rows) * (fit.cell.y + fit.gap.y) - fit.gap.y};
    for (float width : widths) _content.x += width + fit.gap.x;

    const int places = fit.columns * fit.rows;
    auto* more = chipSize > 0 ? node->GetBelow<MoreItems>() : nullptr;
    if (chipSize > 0 && count > places && !more) more = SceneObject::Make("more", node)->Add<MoreItems>();
    // When not all fit, the last place goes to the MoreItems: 10 chips on 6 places leave 5 and the
    // MoreItems. Stand is also called when all fit, with the full count, so that one from an
    // earlier layout is brought up to date.
    if (more) more->Stand(items, static_cast<size_t>(count > places ? places - 1 : count));
    // This must come after Stand, which gets the list with the chip that is replaced here.
    if (more && count > places) items[static_cast<size_t>(places - 1)] = more->node;

    // Spare room is never taken as negative, so content that is too large starts at the padding
    // and runs over at the far end only. Chips are centred both ways; for others align.y shares
    // out the spare height.
    const Vec2 start{padding.x + std::max(0.f, (room.x - _content.x) / 2),
                     padding.height + std::max(0.f, room.y - _content.y) * (chipSize > 0 ? 0.5f : 1 - align.y)};
    Vec2 at = start;
    for (int i = 0; i < std::min(count, places); ++i) {
        SceneObject* item = items[static_cast<size_t>(i)];
        const float width = widths[static_cast<size_t>(i % fit.columns)];
        Put(item, Across, at.x, width);
        Put(item, Up, at.y, fit.cell.y);
        Layout::Now(item);  // its widths were not known before
        at.x += width + fit.gap.x;
        // After the last column, the next item starts a new row at the first column.
        if ((i + 1) % fit.columns == 0) at = {start.x, at.y + fit.cell.y + fit.gap.y};
    }
}

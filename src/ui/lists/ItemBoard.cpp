#include "ui/lists/ItemBoard.h"
#include "engine/scene/Parts.h"

PARTS(ItemLook, Component, shape, hasButton)
PARTS(ItemBoard, Component, padding, align, chipSize, columns)

bool NeedsSize(SceneObject* item) {
    auto* look = item->Get<ItemLook>();
    if (look && look->sizedByList) return true;
    if (item->size() != Vec2()) return false;
    if (!look) look = item->Add<ItemLook>();
    return look->sizedByList = true;
}

Vec2 UsualItemSize(const ItemLook* look, Vec2 room) {
    switch (look ? look->shape : ItemShape::Card) {
        case ItemShape::Chip: return {132, 132};
        case ItemShape::Row: return {room.x > 0 ? room.x : 700, 126};
        case ItemShape::Page: return {room.x > 0 ? std::min(860.f, room.x) : 860, room.y > 0 ? room.y : 600};
        case ItemShape::Card: break;
    }
    return look && look->hasButton ? Vec2{240, 298} : Vec2{220, 273};
}

// As large as all still fit; what is too small then grows beyond its room and scrolls.
ItemBoard::Fit ItemBoard::FitFor(int count, const ItemLook* look, Vec2 room, float chipSize, int columns) {
    const int n = std::max(1, count);
    const ItemShape shape = look ? look->shape : ItemShape::Chip;
    if (chipSize > 0)
        return {n,
                1,
                {std::clamp((room.x + 16) / static_cast<float>(n) - 16, chipSize * 0.62f, chipSize), chipSize},
                {16, 16}};
    if (shape == ItemShape::Row) return {1, n, {room.x, 126}, {20, 20}};
    if (shape == ItemShape::Page) return {n, 1, {std::min(860.f, room.x), room.y}, {28, 28}};
    const bool chip = shape == ItemShape::Chip;
    const float gap = chip ? 18 : 24, aspect = chip ? 1 : 1.24f, most = chip ? 200 : 360,
                least = chip                      ? 112
                        : look && look->hasButton ? 200
                                                  : 160;
    if (columns > 0) {
        const int rows = (n + columns - 1) / columns;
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
        if (width >= best) {
            best = width;
            wide = columns;
        }
    }
    int rows = (n + wide - 1) / wide;
    wide = (n + rows - 1) / rows;
    if (best < least) {
        if (chip) {
            wide = std::max(1, static_cast<int>((room.x + gap) / (132 + gap)));
            return {wide, (n + wide - 1) / wide, {132, 132}, {gap, gap}};
        }
        rows = std::max(1, static_cast<int>((room.y + gap) / (least * aspect + gap)));
        return {(n + rows - 1) / rows, rows, {least, (room.y + gap) / static_cast<float>(rows) - gap}, {gap, gap}};
    }
    if (chip) return {wide, rows, {best, best}, {gap, gap}};
    const float width = std::min(most, (room.x + gap) / static_cast<float>(wide) - gap);
    return {wide, rows, {width, std::min((room.y + gap) / static_cast<float>(rows) - gap, 1.4f * width)}, {gap, gap}};
}

// A chip is wider than high where its text needs it.
static float WidestChip(const std::vector<SceneObject*>& items, float chipSize) {
    float widest = chipSize;
    for (auto* item : items)
        if (auto* hint = item->Get<SizeHint>()) widest = std::max(widest, hint->least.x);
    return widest;
}

LayoutSize ItemBoard::MeasureWidth() {
    if (chipSize <= 0) return {};
    const auto items = Items();
    const float n = static_cast<float>(items.size()), edges = padding.x + padding.width;
    return n > 0 ? LayoutSize{n * (chipSize * 0.62f + 16) - 16 + edges,
                              n * (WidestChip(items, chipSize) + 16) - 16 + edges, -1}
                 : LayoutSize{};
}

LayoutSize ItemBoard::MeasureHeight() {
    if (chipSize <= 0 || Items().empty()) return {};
    const float height = chipSize + padding.y + padding.height;
    return {height, height, -1};
}

void ItemBoard::ApplyHeight() {
    auto items = Items();
    if (items.empty()) return;
    const Vec2 room = node->size() - Vec2{padding.x + padding.width, padding.y + padding.height};
    Fit fit = FitFor(static_cast<int>(items.size()), items[0]->Get<ItemLook>(), room, chipSize, columns);
    if (chipSize > 0) {
        const float share = (room.x + fit.gap.x) / static_cast<float>(items.size()) - fit.gap.x;
        fit.cell.x = std::max(fit.cell.x, std::min(share, WidestChip(items, chipSize)));
    }
    const Vec2 step = fit.cell + fit.gap;
    _content = {static_cast<float>(fit.columns) * step.x - fit.gap.x,
                static_cast<float>(fit.rows) * step.y - fit.gap.y};
    const Vec2 start{padding.x + std::max(0.f, (room.x - _content.x) / 2),
                     padding.height + std::max(0.f, room.y - _content.y) * (chipSize > 0 ? 0.5f : 1 - align.y)};
    for (size_t i = 0; i < items.size(); ++i) {
        const int at = static_cast<int>(i);
        Put(items[i], Across, start.x + static_cast<float>(at % fit.columns) * step.x, fit.cell.x);
        Put(items[i], Up, start.y + static_cast<float>(at / fit.columns) * step.y, fit.cell.y);
        Layout::Now(items[i]);  // its widths were not known before
    }
}

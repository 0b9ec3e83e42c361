/*
 * Measures and arranges objects in rows, columns and grids. Layout::All looks for groups whose
 * objects have changed, goes up to the outermost group around each and runs Layout::Now there. Now
 * settles the widths of the whole branch before its heights, because the height of a text or a
 * breaking row depends on its width. Groups ask their items through Layout::Size and place them
 * with Put, parents before children.
 */
#include "engine/scene/Layout.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"

PARTS(SizeHint, Component, least, preferred, flexible, ignore, priority)
PARTS(FitToContent, Component, width, height)
PARTS(Row, Component, padding, spacing, align, control, expand, reversed, breaks)
PARTS(Column, Component, padding, spacing, align, control, expand, reversed, breaks)
PARTS(Grid, Component, padding, spacing, align, cellSize, columns, rows, downFirst)

namespace {
float On(const Vec2& v, Axis axis) { return axis == Across ? v.x : v.y; }
float Edges(const Rect& padding, Axis axis) {
    // The padding is a Rect used as four edges: x left, width right, height at the top and y at
    // the bottom.
    return axis == Across ? padding.x + padding.width : padding.y + padding.height;
}

std::vector<LayoutGroup*> groups;

// The outermost arranged object around a group: layout starts there.
SceneObject* Top(SceneObject* object) {
    SceneObject* top = object;
    // Ends at the first parent that isn't a group, so groups separated by a plain object have
    // different tops.
    for (SceneObject* at = object->parent(); at && at->Get<ILayoutPart>() && at->Get<LayoutGroup>(); at = at->parent())
        top = at;
    return top;
}

void ApplyBelow(SceneObject* object, Axis axis) {
    if (!object->activeSelf()) return;
    for (auto& component : object->components())
        if (component->running())
            if (auto* part = As<ILayoutPart>(component.get()))
                Guarded([=] { axis == Across ? part->ApplyWidth() : part->ApplyHeight(); });
    // The object itself comes first, so its children share out a size that already stands.
    for (auto& child : object->children()) ApplyBelow(child.get(), axis);
}
}  // namespace

LayoutSize Layout::Size(const SceneObject* object, Axis axis) {
    float values[3] = {0, 0, 0};
    int priorities[3] = {-1000, -1000, -1000};
    auto take = [&](int priority, const LayoutSize& size) {
        const float given[3] = {size.least, size.preferred, size.flexible};
        for (int i = 0; i < 3; ++i) {
            // A negative value means no opinion, and each of the three values is decided by
            // itself. If a label prefers 80 at priority 0 and a hint says 50 at priority 1, the
            // result is 50; at equal priority the larger, 80, would win.
            if (given[i] < 0 || priority < priorities[i]) continue;
            values[i] = priority == priorities[i] ? std::max(values[i], given[i]) : given[i];
            priorities[i] = priority;
        }
    };
    for (auto& component : object->components()) {
        if (!component->enabled()) continue;
        if (auto* part = As<ILayoutPart>(component.get()))
            take(part->layoutPriority(), axis == Across ? part->MeasureWidth() : part->MeasureHeight());
        else if (auto* label = As<RichLabel>(component.get()))
            take(0,
                 {0, axis == Across ? label->preferredSize().x : label->PreferredSize(object->size().x + 0.5f).y, -1});
        else if (auto* graphic = As<Graphic>(component.get())) take(0, {0, On(graphic->preferredSize(), axis), -1});
    }
    // The preferred size never comes out below the least: 100 and 60 give 100 and 100.
    return {values[0], std::max(values[0], values[1]), values[2]};
}

void Layout::Now(SceneObject* object) {
    // The order matters: a label measures its height at the width it has by then.
    for (Axis axis : {Across, Up}) ApplyBelow(object, axis);
}

void Layout::All() {
    // Ends early as soon as no group has changed; three passes are the limit, so groups that keep
    // changing each other can't hold up the frame.
    for (int pass = 0; pass < 3; ++pass) {  // a group below a plain object may change after the one above it
        std::vector<SceneObject*> tops;
        for (LayoutGroup* group : groups)
            if (group->_seen != group->node->layoutChanges())
                if (SceneObject* top = Top(group->node); std::ranges::find(tops, top) == tops.end())
                    tops.push_back(top);
        if (tops.empty()) return;
        // Outer tops go first, because they may change the size of those further in.
        std::ranges::stable_sort(tops, {}, [](SceneObject* object) {
            int depth = 0;
            while ((object = object->parent())) ++depth;
            return depth;
        });
        for (SceneObject* top : tops) Now(top);
        // Taken after the arranging, so changes the layout itself made in these branches don't
        // start it again.
        for (LayoutGroup* group : groups)
            if (std::ranges::find(tops, Top(group->node)) != tops.end()) group->_seen = group->node->layoutChanges();
    }
}

void LayoutGroup::OnEnable() {
    node->Watch();
    // Differs from the counter of a newly watched object, so the next Layout::All arranges the
    // group.
    _seen = ~0u;
    groups.push_back(this);
}

void LayoutGroup::OnDisable() { std::erase(groups, this); }

std::vector<SceneObject*> LayoutGroup::Items() const {
    std::vector<SceneObject*> items;
    for (auto& child : node->children()) {
        // Objects about to be destroyed give up their place at once.
        if (!child->activeSelf() || child->doomed()) continue;
        auto* hint = child->Get<SizeHint>();
        if (!hint || !hint->ignore) items.push_back(child.get());
    }
    return items;
}

// Counts from the left edge or from the top edge and leaves the other axis as it was. With both
// anchors on that one edge, sizeDelta is the size itself. From 10, size 100 and pivot 0.5 give x =
// 60; downwards, from 10 with size 40 gives y = -30.
void LayoutGroup::Put(SceneObject* item, Axis axis, float from, float size) const {
    Vec2 low = item->anchorLow(), high = item->anchorHigh(), delta = item->sizeDelta(), at = item->anchoredPosition();
    const Vec2 pivot = item->pivot();
    if (axis == Across) {
        low.x = high.x = 0;
        delta.x = size;
        at.x = from + size * pivot.x;
    } else {
        low.y = high.y = 1;
        delta.y = size;
        at.y = -from - size * (1 - pivot.y);
    }
    item->SetAnchors(low, high);
    item->SetSizeDelta(delta);
    item->SetAnchoredPosition(at);
}

void FitToContent::ApplyWidth() {
    if (width) node->SetSize({Layout::Size(node, Across).preferred, node->size().y});
}

void FitToContent::ApplyHeight() {
    if (height) node->SetSize({node->size().x, Layout::Size(node, Up).preferred});
}

// Rows and columns

LayoutSize LineGroup::ItemSize(SceneObject* item, Axis axis) const {
    // Without control the item keeps the size it has, and least equal to preferred means it can't
    // be squeezed.
    if (On(control, axis) == 0) {
        const float size = On(item->size(), axis);
        return {size, size, 0};
    }
    LayoutSize size = Layout::Size(item, axis);
    // Expanding gives each item a share of at least 1 in the room left over; a larger one of its
    // own stands.
    if (On(expand, axis) > 0) size.flexible = std::max(size.flexible, 1.f);
    return size;
}

static float LeastGap(const SceneObject* item) {
    auto* group = item->Get<LayoutGroup>();
    return group ? group->leastGap() : 0;
}

float LineGroup::GapBefore(const Line& line, size_t index) const {
    // Nothing stands before the first item or after the last, so Apply may ask for the index past
    // the end.
    if (index == 0 || index >= line.size()) return 0;
    // Both neighbours must ask for a wider gap, and the smaller wish counts: with spacing 4,
    // wishes of 10 and 6 give 6, and 10 beside a plain item gives 4.
    return std::max(On(spacing, along()), std::min(LeastGap(line[index - 1]), LeastGap(line[index])));
}

std::vector<LineGroup::Line> LineGroup::Lines(float room) const {
    Line items = Items();
    if (On(control, along()) > 0)
        std::erase_if(items, [this](SceneObject* item) {  // what is empty takes no room, nor a gap
            const LayoutSize size = ItemSize(item, along());
            return size.preferred <= 0 && size.flexible <= 0;
        });
    if (reversed) std::ranges::reverse(items);
    if (!breaks) return {items};
    // There is always one line, even without items, so callers may look at the first.
    std::vector<Line> lines(1);
    float used = 0;
    for (SceneObject* item : items) {
        Line& line = lines.back();
        line.push_back(item);
        const float size = ItemSize(item, along()).preferred, gap = GapBefore(line, line.size() - 1);
        // With room 100, gaps of 10 and items of 40, the first two use 90 and the third would need
        // 140, so it starts a new line. An item wider than the room still gets a line for itself.
        if (line.size() == 1 || used + gap + size <= room + 0.5f) {
            used += gap + size;
            continue;
        }
        // The item had to be in the line for GapBefore to see both neighbours; now it moves to the
        // next.
        line.pop_back();
        lines.push_back({item});
        used = size;
    }
    return lines;
}

LayoutSize LineGroup::Measure(Axis axis) {
    LayoutSize all;
    const bool lengthwise = axis == along();
    // Before the widths stand, a breaking row asks for one line; after that it knows how many there are.
    auto lines = Lines(lengthwise ? 1e9f : Room(along()));
    // Without items the padding isn't added either.
    if (lines[0].empty()) return {};
    for (size_t i = 0; i < lines.size(); ++i) {
        LayoutSize line;
        for (size_t k = 0; k < lines[i].size(); ++k) {
            const LayoutSize size = ItemSize(lines[i][k], axis);
            const float gap = lengthwise ? GapBefore(lines[i], k) : 0;
            if (lengthwise)
                line = {line.least + size.least + gap, line.preferred + size.preferred + gap,
                        line.flexible + size.flexible};
            else
                line = {std::max(line.least, size.least), std::max(line.preferred, size.preferred),
                        std::max(line.flexible, size.flexible)};
        }
        const float gap = i ? On(spacing, axis) : 0;
        if (lengthwise)
            all = {std::max(all.least, line.least), std::max(all.preferred, line.preferred),
                   std::max(all.flexible, line.flexible)};
        else
            all = {all.least + line.least + gap, all.preferred + line.preferred + gap,
                   std::max(all.flexible, line.flexible)};
    }
    const float edges = Edges(padding, axis);
    return {all.least + edges, all.preferred + edges, all.flexible};
}

float LineGroup::Room(Axis axis) const { return On(node->size(), axis) - Edges(padding, axis); }

void LineGroup::Apply(Axis axis) {
    const float room = Room(axis);
    const float start = axis == Across ? padding.x : padding.height;
    const float lean = axis == Across ? align.x : 1 - align.y;  // from the left, from the top
    auto lines = Lines(Room(along()));
    if (axis == along()) {
        for (Line& line : lines) {
            std::vector<LayoutSize> sizes;
            float least = 0, preferred = 0, flexible = 0, gaps = 0;
            for (size_t i = 0; i < line.size(); ++i) {
                gaps += GapBefore(line, i);
                sizes.push_back(ItemSize(line[i], axis));
                least += sizes.back().least;
                preferred += sizes.back().preferred;
                flexible += sizes.back().flexible;
            }
            const float left = room - gaps;
            // How far items grow from least to preferred. Two items of least 20 and preferred 60
            // with 80 to share get (80 - 40) / (120 - 40) = 0.5, so 40 each. The condition avoids
            // a division by zero.
            const float share = preferred > least ? std::clamp((left - least) / (preferred - least), 0.f, 1.f) : 1;
            // Room beyond the preferred sizes goes by flexible share: 80 left over for shares 1
            // and 3 add 20 and 60.
            const float more = flexible > 0 ? std::max(0.f, left - preferred) / flexible : 0;
            const float used = gaps + least + (preferred - least) * share + more * flexible;
            // The alignment only shows when room is left over; items that are too long together
            // start at the edge and run over the far end.
            float at = start + std::max(0.f, room - used) * lean;
            for (size_t i = 0; i < line.size(); ++i) {
                const float size =
                    sizes[i].least + (sizes[i].preferred - sizes[i].least) * share + more * sizes[i].flexible;
                Put(line[i], axis, at, size);
                at += size + GapBefore(line, i + 1);
            }
        }
        return;
    }
    std::vector<LayoutSize> heights;  // of lines that are too high together, each gives way as far as it can
    float least = 0, preferred = 0;
    const float gaps = static_cast<float>(lines.size() - 1) * On(spacing, axis);
    for (Line& line : lines) {
        LayoutSize most;
        for (SceneObject* item : line) {
            const LayoutSize size = ItemSize(item, axis);
            most = {std::max(most.least, size.least), std::max(most.preferred, size.preferred), 0};
        }
        // A single line takes the full room, whatever its items prefer, so flexible items can fill
        // it.
        if (lines.size() == 1) most = {room, room, 0};
        least += most.least;
        preferred += most.preferred;
        heights.push_back(most);
    }
    const float share = preferred > least ? std::clamp((room - gaps - least) / (preferred - least), 0.f, 1.f) : 1;
    const float used = gaps + least + (preferred - least) * share;
    // A single line already fills the room; its items are aligned one by one below.
    float at = start + (lines.size() == 1 ? 0 : std::max(0.f, room - used) * lean);
    for (size_t i = 0; i < lines.size(); ++i) {
        const float height = heights[i].least + (heights[i].preferred - heights[i].least) * share;
        for (SceneObject* item : lines[i]) {
            const LayoutSize wanted = ItemSize(item, axis);
            const float size = On(control, axis) == 0 ? wanted.preferred
                               : wanted.flexible > 0  ? height
                                                      : std::min(wanted.preferred, std::max(height, wanted.least));
            Put(item, axis, at + (height - size) * lean, size);
        }
        at += height + On(spacing, axis);
    }
}

// Grids

int Grid::ColumnsFor(int count) const {
    // A fixed number of columns goes before a number of rows. Rows round up: 7 items in 3 rows
    // need 3 columns.
    if (columns > 0) return columns;
    if (rows > 0) return std::max(1, (count + rows - 1) / rows);
    const float room = node->size().x - Edges(padding, Across);
    // One spacing is added to the room because the last column has none after it: room 320, cells
    // of 100 and spacing 10 give 330 / 110 = 3. The 0.01 keeps a rounding error from losing a
    // column.
    return std::max(1, static_cast<int>((room + spacing.x + 0.01f) / (cellSize.x + spacing.x)));
}

LayoutSize Grid::MeasureWidth() {
    const int count = static_cast<int>(Items().size());
    const bool fixed = columns > 0 || rows > 0;
    const int most = fixed ? std::min(count, ColumnsFor(count)) : count;
    // A free grid can shrink to a single column and prefers everything in one row.
    const int least = fixed ? most : std::min(count, 1);
    auto width = [&](int n) {
        return Edges(padding, Across) + std::max(0.f, static_cast<float>(n) * (cellSize.x + spacing.x) - spacing.x);
    };
    return {width(least), width(most), -1};
}

LayoutSize Grid::MeasureHeight() {
    // Without fixed columns or rows this reads the object's present width, so widths must be
    // settled first. ColumnsFor gives at least 1, which keeps the division valid.
    const int count = static_cast<int>(Items().size()), wide = ColumnsFor(count), high = (count + wide - 1) / wide;
    const float height =
        Edges(padding, Up) + std::max(0.f, static_cast<float>(high) * (cellSize.y + spacing.y) - spacing.y);
    return {height, height, -1};
}

void Grid::ApplyHeight() {
    auto items = Items();
    const int count = static_cast<int>(items.size());
    if (!count) return;
    // No more columns than items, so two items in a grid of five columns are aligned as a block of
    // two.
    const int wide = std::min(count, ColumnsFor(count)), high = (count + wide - 1) / wide;
    const Vec2 step = cellSize + spacing, room = node->size() - Vec2{Edges(padding, Across), Edges(padding, Up)};
    const Vec2 used = step * Vec2{static_cast<float>(wide), static_cast<float>(high)} - spacing;
    const Vec2 start{padding.x + (room.x - used.x) * align.x, padding.height + (room.y - used.y) * (1 - align.y)};
    for (int i = 0; i < count; ++i) {
        // With 5 items, 2 columns and 3 rows, the item at index 4 lands in column 1, row 1 when
        // filling downwards, and in column 0, row 2 otherwise.
        const int column = downFirst ? i / high : i % wide, row = downFirst ? i % high : i / wide;
        SceneObject* item = items[static_cast<size_t>(i)];
        // Must be asked before Put changes the width; half a pixel of difference isn't worth
        // another layout.
        const bool widens = std::abs(item->size().x - cellSize.x) > 0.5f;
        Put(item, Across, start.x + static_cast<float>(column) * step.x, cellSize.x);
        Put(item, Up, start.y + static_cast<float>(row) * step.y, cellSize.y);
        if (widens) Layout::Now(item);  // the widths inside it were shared out before it had its own
    }
}

/*
 * Draws a themed button face and lays out what stands on it. ButtonFace keeps the state that
 * Press, Release and SetDisabled change, and draws plate and symbol by it. ButtonRow sets the
 * button's children side by side: Row picks and orders them, the width pass shares out the room,
 * and the height pass then centres them and draws the texts closer. AddFace puts both on a button,
 * and DrawFace brings them up to date later.
 */
#include "ui/buttons/ButtonFace.h"
#include "engine/platform/Assets.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TextField.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"

PARTS(ButtonFace, PlateView, symbol, moves)
PARTS(ButtonRow, LayoutGroup, smallest, _given, OPTIONAL, items)

static constexpr float gap = 12, side = 32, lip = 0.1f;  // the lip's share that the content gives way to

// The index is cast to Sign, so the names must stand in the order of that enum. Without a match
// sign is left unset.
static bool IsSign(const std::string& name, Sign* sign) {
    static constexpr const char* names[] = {"Cross", "Plus", "Tick", "Left", "Right", "Up", "Down"};
    for (int i = 0; i < 7; ++i)
        if (name == names[i]) {
            *sign = static_cast<Sign>(i);
            return true;
        }
    return false;
}

void ButtonFace::Press() {
    if (state == PlateState::Disabled || state == PlateState::Chosen) return;
    SetState(PlateState::Pressed);
    if (!moves) return;
    Tween::KillAll(node, true);
    Animate::Scale(node, 0.9f, 0.3f);
}

// The scale is restored even when the button was disabled during the press; only the state is left
// alone then. A face at its full size gets no bounce.
void ButtonFace::Release() {
    if (state == PlateState::Pressed) SetState(PlateState::Rest);
    if (!moves || node->scale() == Vec2{1, 1}) return;
    Tween::KillAll(node);
    New<Sequence>()->Append(Animate::Scale(node, 1.1f, 0.2f))->Append(Animate::Scale(node, 1, 0.2f))->SetTarget(node);
}

// Enabling gives Rest whatever the state was before, Chosen and Pressed included.
void ButtonFace::SetDisabled(bool value) { SetState(value ? PlateState::Disabled : PlateState::Rest); }

void ButtonFace::BeforeDraw(Painter& painter, const Rect&) {
    // A stronger grey that the painter already has is kept.
    if (state == PlateState::Disabled) painter.grey = std::max(painter.grey, 0.7f);
}

void ButtonFace::Draw(Painter& painter, const Rect& rect) {
    PlateView::Draw(painter, rect);
    if (symbol.empty()) return;
    // On a plate of 200 by 100 the symbol gets 56, a sign 39.2 of it, and the middle moves by 5 to
    // keep clear of the lip.
    const float size = std::min(rect.width, rect.height) * 0.56f;
    const Vec2 middle = rect.center() + Vec2{0, rect.height * lip / 2};
    Sign sign;
    if (IsSign(symbol, &sign)) {
        const TextStyle style = theme.ButtonStyle(plate, state);
        const float part = size * 0.7f;
        return theme.DrawSign(painter, sign, {middle.x - part / 2, middle.y - part / 2, part, part}, style.color,
                              style.outline, style.outlineColor);
    }
    Sprite* picture = Assets::GetSprite(symbol);
    if (!picture) return;
    const Vec2 natural = picture->size();
    // The longer side fills the size and the shape is kept: a picture of 100 by 50 becomes 56 by
    // 28.
    const float scale = size / std::max(natural.x, natural.y);
    painter.DrawSprite(picture, Rect{middle.x - natural.x * scale / 2, middle.y - natural.y * scale / 2,
                                     natural.x * scale, natural.y * scale});
}

// The row

namespace {
bool HasLip(const SceneObject* button) {
    auto* face = button->Get<ButtonFace>();
    return !face || face->plate != Plate::Tab;
}
// A plate 100 high leaves 76 with a lip and 92 without.
float HeadRoom(const SceneObject* button, float height) {
    return HasLip(button) ? height * (1 - lip) - 14 : height - 8;
}

bool IsBadge(const SceneObject* item) { return item->Get<NotificationCircle>(); }
bool IsPicture(const SceneObject* item) { return item->Get<ImageLoader>() || item->Get<Icon>(); }

bool IsEmpty(const SceneObject* item) {
    // An address alone makes a loader count as filled, so its room is kept while the picture is
    // still on its way.
    if (auto* loader = item->Get<ImageLoader>()) return loader->url.empty() && !loader->texture() && !loader->sprite();
    if (auto* icon = item->Get<Icon>()) return !icon->texture() && !icon->sprite();
    return Layout::Size(item, Across).preferred <= 0;
}

// A picture beside a text is no higher than two thirds of the plate, and leaves a round button's text its room.
float PictureSide(const SceneObject* button, const std::vector<SceneObject*>& row, Vec2 size) {
    // Empty items do not count. With a lip, a picture alone on a plate 100 high gets 60.8; beside
    // a text it gets 48.64 if the plate is 300 wide, and 36 if it is 100 wide.
    const bool alone = std::ranges::count_if(row, [](auto* item) { return !IsEmpty(item); }) < 2;
    if (alone) return HeadRoom(button, size.y) * 0.8f;
    return std::min(HeadRoom(button, size.y) * 0.64f, size.x * 0.36f);
}

float GapFor(float width) { return std::min(gap, width * 0.05f); }

// "Hire 3": before the verb, a gem or a coin would make the price read as a count.
bool IsVerbWithPrice(const SceneObject* item) {
    auto* label = item->Get<TextField>();
    if (!label) return false;
    const std::string text = label->text();
    const size_t number = text.find_first_of("0123456789"), blank = text.rfind(' ');
    // The last blank must come before the first digit: "Hire 3" passes, while "3" and "Hire 3 now"
    // do not.
    return number != std::string::npos && blank != std::string::npos && blank > 0 && blank < number;
}

float WidthOf(const SceneObject* item, float side) {
    return IsEmpty(item) ? 0 : IsPicture(item) ? side : Layout::Size(item, Across).preferred;
}

// A text in two lines is narrower than its place: what stands beside it comes closer. A list may ask for it twice.
void CloseUp(const std::vector<SceneObject*>& row, float room) {
    const auto inkOf = [](const SceneObject* item) {
        auto* label = item->Get<RichLabel>();
        return label && !IsEmpty(item) ? label->textBounds() : item->rect();
    };
    // One gap is added first because each item with ink takes one off, and the last needs none. In
    // a room of 300, a picture of 48 and ink of 140 leave 312 - 60 - 152 = 100, so the row starts
    // at 50.
    float spare = 0, left = room + GapFor(room);
    for (const SceneObject* item : row) {
        const float width = inkOf(item).width;
        spare += item->rect().width - width;
        if (width > 0) left -= width + GapFor(room);
    }
    if (spare < gap) return;
    float at = left / 2;
    for (SceneObject* item : row) {
        // The ink may begin inside the item's own rectangle, so its start is taken off to put the
        // ink, not the rectangle, at the wanted place.
        const Rect ink = inkOf(item);
        item->SetAnchoredPosition({at - ink.x, item->anchoredPosition().y});
        if (ink.width > 0) at += ink.width + GapFor(room);
    }
}
}  // namespace

// Hidden, doomed or moved children stay in items and are only passed over here, so one that is
// shown again returns to its place.
std::vector<SceneObject*> ButtonRow::Row() const {
    std::vector<SceneObject*> row;
    for (auto& item : items)
        if (item && item->activeSelf() && !item->doomed() && item->parent() == node && !IsBadge(item))
            row.push_back(item);
    const bool picturesFirst = std::ranges::none_of(row, IsVerbWithPrice);
    // Stable, so pictures keep their order among themselves and so do the others. One text such as
    // "Hire 3" is enough to send the pictures behind.
    std::ranges::stable_partition(row, [=](const SceneObject* item) { return IsPicture(item) == picturesFirst; });
    return row;
}

LayoutSize ButtonRow::MeasureWidth() {
    float width = 0;
    const auto row = Row();
    // The real width is not known yet; 1000 is wide enough that the height alone usually decides
    // the picture's side.
    const float picture = PictureSide(node, row, {1000, smallest.y});
    for (SceneObject* item : row)
        if (const float part = WidthOf(item, picture); part > 0) width += part + (width > 0 ? gap : 0);
    // A picture of 48 and a text of 200 make 260 with the gap and 324 with both sides. Little
    // content still asks for 280, and an empty row for smallest.x.
    const float wanted = width > 0 ? std::max(280.f, width + 2 * side) : smallest.x;
    return {std::min(wanted, smallest.x), wanted, -1};
}

float ButtonRow::leastGap() const { return HasLip(node) ? 24 : 0; }

LayoutSize ButtonRow::MeasureHeight() { return {smallest.y, smallest.y, -1}; }

void ButtonRow::Dress() {
    auto* face = node->Get<ButtonFace>();
    if (!face) return;
    const float height = node->size().y;
    // Pressed borrows the look of Rest, so a press does not restyle the texts. A height of zero
    // means no layout yet and does not count as low.
    const TextStyle style = theme.ButtonStyle(
        face->plate, face->state == PlateState::Pressed ? PlateState::Rest : face->state, height > 0 && height < 88);
    // Only a label that still wears the style given last time is changed; one that was styled by
    // other code keeps its own. This is why _given is replaced only after the loop.
    for (auto& item : items)
        if (auto* label = item ? item->Get<TextField>() : nullptr; label && label->style() == _given)
            label->SetStyle(style);
    _given = style;
}

void ButtonRow::ApplyWidth() {
    // Comes first, since the style decides how wide the texts are.
    Dress();
    const Vec2 size = node->size();
    const auto row = Row();
    // While the height is still zero, smallest.y stands in for it.
    const float picture = PictureSide(node, row, {size.x, size.y > 0 ? size.y : smallest.y});
    const float between = GapFor(size.x), inside = size.x - 2 * std::min(side, size.x * 0.07f);
    // A price of many goods breaks into lines.
    auto widthOf = [=](const SceneObject* item) {
        const float width = WidthOf(item, picture);
        return item->Get<ItemBoard>() ? std::min(width, inside) : width;
    };
    float fixed = 0, texts = 0;
    int count = 0;
    for (SceneObject* item : row) {
        const float width = widthOf(item);
        if (width <= 0) continue;
        (item->Get<TextField>() ? texts : fixed) += width;
        ++count;
    }
    const float room = inside - between * static_cast<float>(std::max(0, count - 1));
    // Only texts shrink, and they are not stretched. On a width of 300 the inside is 258; with a
    // picture of 48 and a text of 300, the room is 246 and the share (246 - 48) / 300 = 0.66, so
    // the text gets 198.
    const float share = texts > 0 ? std::clamp((room - fixed) / texts, 0.1f, 1.f) : 1;
    float at = (size.x - fixed - texts * share - between * static_cast<float>(std::max(0, count - 1))) / 2;
    for (SceneObject* item : row) {
        const float width = widthOf(item) * (item->Get<TextField>() ? share : 1);
        // An empty item is put down with no width and takes no gap, so it leaves no hole in the
        // row.
        Put(item, Across, at, width);
        if (width > 0) at += width + between;
    }
}

void ButtonRow::ApplyHeight() {
    const float height = node->size().y;
    const auto row = Row();
    const float picture = PictureSide(node, row, node->size());
    for (SceneObject* item : row) {
        const float room = HeadRoom(node, height);
        const float words = height < 100 ? room + 8 : room;  // on a low button two lines come closer to the rim
        const float own = IsPicture(item) ? picture : words;
        // The 7 and 4 are half of what HeadRoom takes off besides the lip. Words on a plate 80
        // high get 66 in a room of 58, so they begin at 3 instead of 7.
        Put(item, Up, (HasLip(node) ? 7 : 4) + (room - own) / 2, own);
    }
    // Has to follow the loop: it measures the ink of texts that now have both width and height.
    CloseUp(row, node->size().x);
    // Row leaves badges out, so they get their places here.
    for (auto& item : items)
        if (item && IsBadge(item)) PlaceBadge(item);
}

// A button that already has a face keeps it, and the other arguments are then ignored. Children
// with a place of their own stay out of the row.
ButtonFace* AddFace(SceneObject* button, Plate plate, const std::string& symbol, bool moves) {
    if (auto* face = button->Get<ButtonFace>()) return face;
    auto* face = button->Add<ButtonFace>();
    face->plate = plate;
    face->symbol = symbol;
    face->moves = moves;
    face->leastTouch = 108;
    auto* row = button->Add<ButtonRow>();
    for (auto& child : button->children())
        if (!IsPlaced(child)) row->items.push_back(child);
    row->Dress();
    return face;
}

void AddButtonPicture(SceneObject* button, const char* name, Sprite* picture) {
    auto* row = button->Get<ButtonRow>();
    if (!row) return;
    auto* icon = SceneObject::Make(name, button)->Add<Icon>();
    icon->Render(picture);
    // The picture must not take the press meant for the button.
    icon->image->hitTarget = false;
    // AddFace collects only the children present at that time, so a later one has to be entered by
    // hand.
    row->items.emplace_back(icon->node);
}

void DrawFace(SceneObject* button, Plate plate, bool interactable) {
    auto* face = button->Get<ButtonFace>();
    if (!face) return;
    face->plate = plate;
    face->SetDisabled(!interactable);
    // Dress reads the plate and the state from the face, so both are set before it.
    if (auto* row = button->Get<ButtonRow>()) row->Dress();
    button->MarkChanged();
}

// A part that already has its place keeps it. Otherwise one corner serves as both anchors and as
// the pivot, so the offset runs from the parent's corner to the same corner of the part.
void PlaceAt(const Component* part, Vec2 corner, Vec2 offset, Vec2 size) {
    if (IsPlaced(part->node)) return;
    part->node->SetAnchors(corner, corner);
    part->node->SetPivot(corner);
    part->node->SetAnchoredPosition(offset);
    part->node->SetSizeDelta(size);
}

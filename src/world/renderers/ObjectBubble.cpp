/*
 * Builds the signs that stand over map objects: a painted plate with a tip, carrying one icon, an
 * icon with a text, or up to six icons. Each OnCreate calls its base first, because the base makes
 * the body that the derived classes hang their parts on. Only that body hops, while the node stays
 * at its place. Sprites are handed in or loaded from urls one by one, and with several icons the
 * layout also stretches the plate and the collider.
 */
#include "world/renderers/ObjectBubble.h"
#include "data/assets/SpriteSets.h"
#include "data/assets/UIAssets.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/TextField.h"

PARTS(ObjectBubble, Component)
PARTS(ObjectBubbleWithIcon, ObjectBubble)
PARTS(ObjectBubbleWithIconAndText, ObjectBubbleWithIcon)
PARTS(ObjectBubbleWithIcons, ObjectBubble)
TEMPLATE(ObjectBubbleWithIcon, "Prefabs/Isometric/Bubble/ObjectBubbleWithIcon")
TEMPLATE(ObjectBubbleWithIconAndText, "Prefabs/Isometric/Bubble/ObjectBubbleWithIconAndText")
TEMPLATE(ObjectBubbleWithIcons, "Prefabs/Isometric/Bubble/ObjectBubbleWithIcons")

// The plate: a round one, or a long one whose middle stretches, with its tip at the foot.
static Ref<Sprite> PaintBubble() {
    // The canvas comes to 92 by 106 units with the disc's centre at (46, 60). The disc's foot is
    // then at 18: the tip's 14 plus the margin of 4.
    constexpr float size = ObjectBubble::Size, tip = ObjectBubble::Tip, edge = 4, sharpness = 3;
    const Vec2 room{size + 2 * edge, size + tip + 2 * edge}, middle{room.x / 2, tip + edge + size / 2};
    Ref<Texture> texture = PaintTexture(room, sharpness, [&](Painter& painter) {
        // A fan of 64 separate triangles around the centre. Colour follows height: way.y of -1
        // gives bottom, 1 gives top, and the centre vertex takes the mix halfway.
        auto disc = [&](float radius, const Color& top, const Color& bottom, Vec2 offset = {}) {
            constexpr int parts = 64;
            std::vector<Vertex> fan;
            auto at = [&](int i) {
                const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / parts;
                const Vec2 way{std::cos(angle), std::sin(angle)};
                return Vertex{middle + offset + way * radius, {}, Lerp(bottom, top, way.y / 2 + 0.5f)};
            };
            for (int i = 0; i < parts; ++i)
                fan.insert(fan.end(), {{middle + offset, {}, Lerp(bottom, top, 0.5f)}, at(i), at(i + 1)});
            painter.DrawTriangles(nullptr, fan.data(), static_cast<int>(fan.size()));
        };
        // The neck lies at about 28, above the disc's foot at 18, so the two overlap without a
        // gap. A larger grow widens the neck and lowers the point: 3 ends at 1.8, -1 at 7.4, and
        // the difference shows as the rim.
        auto tail = [&](float grow, const Color& color) {
            const float neck = tip + edge + size * 0.12f;
            const Vertex shape[3] = {{{middle.x - 15 - grow, neck}, {}, color},
                                     {{middle.x + 15 + grow, neck}, {}, color},
                                     {{middle.x, edge - grow * 1.4f + 2}, {}, color}};
            painter.DrawTriangles(nullptr, shape, 3);
        };
        const Color rim = Color::Hex(0x7a5638), paper = Color::Hex(0xfffaec), low = Color::Hex(0xf4e4c2);
        // Later shapes cover earlier ones, so the order counts: shadow, rim tail, rim disc, then
        // the pale tail that opens the rim at the neck, and last the paper, 4 smaller in radius.
        disc(size / 2 + 1, Color{0.15f, 0.24f, 0.08f, 0.25f}, Color{0.15f, 0.24f, 0.08f, 0.25f}, {0, -3});
        tail(3, rim);
        disc(size / 2, rim, rim);
        tail(-1, low);
        disc(size / 2 - 4, paper, low);
    });
    const KeptForGood kept;
    // The pivot is 4 of 106 units up, at the tip, so the plate stretches away from the tip when it
    // is scaled.
    return New<Sprite>(texture, Rect{0, 0, room.x * sharpness, room.y * sharpness}, Vec2{0.5f, edge / room.y},
                       sharpness);
}

static Sprite* BubblePlate() {
    // Painted at the first call and shared by all bubbles. The Ref lives on the heap and is not
    // deleted, so no destructor runs for it at exit.
    static auto& plate = *new Ref<Sprite>(PaintBubble());
    return plate.get();
}

static SpriteView* MakeSprite(const char* name, SceneObject* parent, Vec2 at) {
    auto* sprite = SceneObject::Make(name, parent)->Add<SpriteView>();
    sprite->node->SetPosition(at);
    return sprite;
}

void ObjectBubble::OnCreate() {
    node->Need<DrawGroup>()->order = 10000;  // before all layers of its object
    body = SceneObject::Make("Body", node);
    _bubbleBackground = MakeSprite("Background", body, {});
    _bubbleBackground->SetSprite(BubblePlate());
    _maxIcon = MakeSprite("MaxIcon", body, {Size * 0.36f, Tip + Size * 0.86f});
    Fit(_maxIcon, DrawnSprite("badge =!"), {30, 30});
    SetActiveMaxIcon(false);
    // The collider belongs to the node, not to the body, so the area that reacts does not hop. It
    // reaches from the tip at 0 up to 98.
    _bubbleCollider = node->Need<BoxCollider>();
    _bubbleCollider->size = {Size, Size + Tip};
    _bubbleCollider->offset = {0, (Size + Tip) / 2};
    hop = Random().NextFloat();  // not all together
}

void ObjectBubble::OnFrame() {
    // hop wraps within 0 to 1. At 0.25 air is 0.5 and the body is at its highest, 48 * 0.5 * 0.5 =
    // 12; from 0.5 on it rests at 0.
    hop = std::fmod(hop + Time::frameTime / 1.6f, 1.f);
    const float air = hop < 0.5f ? hop * 2 : 0;  // up and down, then a rest
    body->SetY(48 * air * (1 - air));
}

// Takes the smaller ratio, so the whole sprite fits and keeps its proportions: 60 by 30 in a room
// of 30 by 30 gets 0.5. A null sprite empties the view and leaves its scale alone.
void ObjectBubble::Fit(SpriteView* view, Sprite* sprite, Vec2 room) {
    view->SetSprite(sprite);
    if (!sprite) return;
    const Vec2 size = sprite->size();
    view->node->SetScale(std::min(room.x / size.x, room.y / size.y));
}

void ObjectBubble::ChangeSortingOrder(int sortingOrder) {
    _sortingOrder = sortingOrder;
    UpdateBubbleSorting();
}

// An order of 5 puts the plate at 5, icons at 6 and the max icon at 7. Overrides set their icons
// and then call this, which also marks the node as changed.
void ObjectBubble::UpdateBubbleSorting() {
    _bubbleBackground->order = _sortingOrder;
    _maxIcon->order = _sortingOrder + 2 * SortingOrderIncreaseValue;
    node->MarkChanged();
}

void ObjectBubbleWithIcon::OnCreate() {
    ObjectBubble::OnCreate();
    renderer = MakeSprite("Icon", body, {0, Tip + Size / 2});
}

void ObjectBubbleWithIcon::UpdateBubbleSorting() {
    renderer->order = IconsSortingOrder();
    ObjectBubble::UpdateBubbleSorting();
}

void ObjectBubbleWithIconAndText::OnCreate() {
    ObjectBubbleWithIcon::OnCreate();
    // The icon moves up from 56 to about 63 to make room for the text at about 31. The canvas has
    // a fixed order of its own, which ChangeSortingOrder does not touch.
    renderer->node->SetY(Tip + Size * 0.58f);
    auto* canvas = SceneObject::Make("Text", body);
    canvas->Add<Canvas>()->order = 1 << 20;
    canvas->SetSizeDelta({Size * 1.6f, 46});
    canvas->SetPosition({0, Tip + Size * 0.2f});
    _textField = Templates::Make<TextField>("_textField", canvas);
    _textField->node->Fill();
    _textField->SetStyle("number");
    _textField->ChangeTextAlignment(Align::Center);
}

void ObjectBubbleWithIconAndText::SetText(const std::string& text) { _textField->SetText(text); }

// Several icons

static constexpr float place = 38;

void ObjectBubbleWithIcons::OnCreate() {
    ObjectBubble::OnCreate();
    bottomIconsGroup = SceneObject::Make("BottomIcons", body);
    // The first three are children of the body, the others of the bottom group, so that group can
    // be switched as a whole.
    for (int i = 0; i < 6; ++i)
        iconsRenderers.emplace_back(MakeSprite("Icon", i < 3 ? body.get() : bottomIconsGroup.get(), {}));
}

void ObjectBubbleWithIcons::UpdateBubbleSorting() {
    for (auto& icon : iconsRenderers) icon->order = IconsSortingOrder();
    ObjectBubble::UpdateBubbleSorting();
}

void ObjectBubbleWithIcons::SetIcons(const std::vector<Ref<Sprite>>& sprites) {
    // Sprites past the sixth are ignored. The active flags must be set before the layout, which
    // counts them.
    for (size_t i = 0; i < iconsRenderers.size(); ++i) {
        const bool shown = i < sprites.size();
        if (shown) iconsRenderers[i]->SetSprite(sprites[i]);
        iconsRenderers[i]->node->SetActive(shown);
    }
    UpdateRectTransform();
}

// The places are laid out first, so that each icon has its own as it arrives, whatever becomes of the others.
Task<> ObjectBubbleWithIcons::SetIconsUrls(std::vector<std::string> iconsUrl) {
    // Taking a new number makes any earlier run stop at its next comparison with _loadRun.
    const int run = ++_loadRun;
    bottomIconsGroup->SetActive(iconsUrl.size() > 3);
    for (size_t i = 0; i < iconsRenderers.size(); ++i) iconsRenderers[i]->node->SetActive(i < iconsUrl.size());
    UpdateRectTransform();
    const size_t count = std::min(iconsUrl.size(), iconsRenderers.size());
    for (size_t i = 0; i < count && run == _loadRun; ++i) co_await LoadIcon(iconsUrl[i], static_cast<int>(i));
}

// The url is held by value, so it outlives the wait. The index must name one of the six slots, as
// it is not checked.
Task<> ObjectBubbleWithIcons::LoadIcon(std::string iconUrl, int index) {
    const int run = _loadRun;
    Ref<Texture> picture = co_await UIAssets::LoadImagePromise(iconUrl);
    // A newer list may have taken over the slot during the wait, so the late picture is dropped.
    if (run != _loadRun) co_return;
    auto& icon = iconsRenderers[static_cast<size_t>(index)];
    // Emptied first, so that a failed load leaves no older picture in the slot. The slot stays
    // active and keeps its place.
    icon->SetSprite(nullptr);
    if (!picture) co_return;
    const Rect whole{0, 0, static_cast<float>(picture->width), static_cast<float>(picture->height)};
    icon->SetSprite(New<Sprite>(picture, whole, Vec2{0.5f, 0.5f}, IconPixelsPerUnit));
    UpdateRectTransform();
}

// One row in the middle of the plate, or two.
void ObjectBubbleWithIcons::UpdateRectTransform() {
    // Counting is enough because the callers activate slots from the front without gaps.
    size_t count = 0;
    for (auto& icon : iconsRenderers) count += icon->node->activeSelf();
    const size_t upper = std::min<size_t>(count, 3);
    const bool two = count > 3;
    const float room = count == 1 ? Size * 0.72f : place;
    // One icon keeps the plate at 84, two need 2 * 44 + 30 = 118, and three or more 162.
    const float width = std::max(Size, static_cast<float>(upper) * (place + 6) + 30), middle = Tip + Size / 2;
    for (size_t i = 0; i < count; ++i) {
        if (Sprite* sprite = iconsRenderers[i]->sprite())
            iconsRenderers[i]->node->SetScale(GetImageScale({room, room}, sprite->size()));
        // Each row is centred by its own length. With five icons the upper row stands at -44, 0
        // and 44, the lower at -22 and 22, at heights 76 and 36.
        const size_t row = i / 3, inRow = row ? count - 3 : upper;
        iconsRenderers[i]->node->SetPosition(
            {(static_cast<float>(i % 3) - static_cast<float>(inRow - 1) / 2) * (place + 6),
             middle + (two ? (row ? -1.f : 1.f) * (place / 2 + 1) : 0)});
    }
    _bubbleBackground->node->SetScale({width / Size, two ? 1.2f : 1.f});
    _bubbleCollider->size.x = width;
    node->MarkChanged();
}

// The path must match the one given to TEMPLATE above; the same holds for the two below.
ObjectBubbleWithIcon* ObjectBubbleFactory::CreateBubbleWithIcon() {
    return Templates::Create<ObjectBubbleWithIcon>("Prefabs/Isometric/Bubble/ObjectBubbleWithIcon");
}
ObjectBubbleWithIconAndText* ObjectBubbleFactory::CreateBubbleWithIconAndText() {
    return Templates::Create<ObjectBubbleWithIconAndText>("Prefabs/Isometric/Bubble/ObjectBubbleWithIconAndText");
}
ObjectBubbleWithIcons* ObjectBubbleFactory::CreateBubbleWithIcons() {
    return Templates::Create<ObjectBubbleWithIcons>("Prefabs/Isometric/Bubble/ObjectBubbleWithIcons");
}

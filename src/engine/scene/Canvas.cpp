/*
 * The parts that make up an interface: canvases fitted to the screen, groups that fade or clip
 * what lies below them, and graphics that draw pictures, plates, signs and text. Setters compare
 * first and mark the node only on a real change, except SetSprites, which marks it each time.
 * Drawing goes through a shared Painter, whose tint and grey are changed for one graphic and then
 * put back, while a FadeGroup's tint is meant for all below it.
 */
#include "engine/scene/Canvas.h"
#include "engine/platform/Device.h"
#include "engine/scene/Parts.h"

// Each line names a class, its base and the fields it adds; inherited ones such as _color stand
// with the base alone.
PARTS(Canvas, Component, overlay, order)
PARTS(CanvasFit, Component, referenceSize, match)
PARTS(FadeGroup, Component, _alpha, blocksRays, interactable)
PARTS(ClipMask, Component)
PARTS(Graphic, Component, _color, hitTarget, leastTouch, grey)
PARTS(Picture, Graphic, _sprite, mode, fill, _fillAmount, keepAspect)
PARTS(TexturePicture, Graphic, _texture, keepAspect)
PARTS(PlateView, Graphic, plate, state)
PARTS(SignView, Graphic, sign)
PARTS(RichLabel, Graphic, _text, _style, margins)

Canvas* Canvas::Of(const SceneObject* view) {
    // Overwritten at each canvas on the way up, so the last one found is the outermost. The search
    // starts at the view itself and gives null for a null view.
    Canvas* found = nullptr;
    for (const SceneObject* at = view; at; at = at->parent())
        if (auto* canvas = at->Get<Canvas>()) found = canvas;
    return found;
}

float Canvas::scaleFactor() const { return node->worldMatrix().scale(); }

float CanvasFit::factor() const {
    const Vec2 screen = Device::screenSize;
    // Keeps zero sizes out of the divisions and logarithms below.
    if (screen.x <= 0 || referenceSize.x <= 0 || referenceSize.y <= 0) return 1;
    const float wide = screen.x / referenceSize.x, high = screen.y / referenceSize.y;
    constexpr float narrowest = 4 / 3.f;  // on a screen that is narrower still, all is as wide as there
    // Blending logarithms treats growing and shrinking alike: wide 2 and high 0.5 at a match of
    // 0.5 give 1, where a plain mean gives 1.25. The second term is the cap: at 1080 x 1920 with
    // the default fields high is 1.78, but 1080 / 1440 limits the result to 0.75.
    return std::min(std::exp2(Lerp(std::log2(wide), std::log2(high), match)), screen.x / (referenceSize.y * narrowest));
}

void CanvasFit::Apply() {
    Canvas* canvas = node->Get<Canvas>();
    if (canvas && canvas->overlay) {  // it is the screen
        const float scale = factor();
        node->SetFit(scale);
        node->SetAnchors({0, 0}, {0, 0});
        node->SetPivot({0, 0});
        node->SetAnchoredPosition({0, 0});
        // In units, not pixels: a scale of 0.75 on 1080 x 1920 gives 1440 x 2560.
        node->SetSizeDelta(Device::screenSize / scale);
        return;
    }
    // The nearest fitted canvas above has already scaled this one, so its factor is divided out:
    // own 1 under 0.5 sets 2. With none above, the fit stays as it was.
    for (SceneObject* at = node->parent(); at; at = at->parent())
        if (auto* outer = at->Get<CanvasFit>()) return node->SetFit(factor() / outer->factor());
}

void FadeGroup::SetAlpha(float value) {
    if (value == _alpha) return;
    // Must come before _alpha is overwritten, as it compares old and new: 0.2 to 0.3 counts as
    // appearing, 0.6 to 1 doesn't.
    if (value > _alpha && _alpha < 0.5f) node->MarkAppeared();  // it can hardly be seen yet
    _alpha = value;
    node->MarkChanged();
}

// SetAlpha stores values beyond 0 to 1 as given; they are limited only here.
void FadeGroup::BeforeDraw(Painter& painter, const Rect&) { painter.tint.a *= std::clamp(_alpha, 0.f, 1.f); }

Rect Graphic::touchRect(const Rect& rect) const {
    // Half of what is missing goes to each side: 20 wide with a leastTouch of 44 gives 12 left and
    // right. A side that is long enough stays.
    const float wider = std::max(0.f, leastTouch - rect.width) / 2,
                higher = std::max(0.f, leastTouch - rect.height) / 2;
    return {rect.x - wider, rect.y - higher, rect.width + 2 * wider, rect.height + 2 * higher};
}

void Graphic::SetColor(const Color& value) {
    if (value == _color) return;
    _color = value;
    node->MarkChanged();
}

void Picture::SetSprite(Sprite* value) {
    if (_sprite.get() == value) return;
    _sprite = value;
    // True goes with changes that can alter the preferred size, as with texture, text and style;
    // colour and fill amount leave it out.
    node->MarkChanged(true);
}

void Picture::SetNativeSize() {
    if (_sprite) node->SetSize(_sprite->size());
}

void Picture::SetFillAmount(float value) {
    // Limited before the comparison, so 1.2 on a full picture changes nothing.
    value = std::clamp(value, 0.f, 1.f);
    if (value == _fillAmount) return;
    _fillAmount = value;
    node->MarkChanged();
}

// The largest rectangle of these proportions in the middle of a place.
static Rect Fitted(const Rect& place, Vec2 size) {
    if (size.x <= 0 || size.y <= 0) return place;
    // The tighter side decides: 50 x 50 in 200 x 100 gets min(4, 2) = 2 and becomes 100 x 100,
    // with 50 free on either side.
    const float scale = std::min(place.width / size.x, place.height / size.y);
    size = size * scale;
    return {place.center().x - size.x / 2, place.center().y - size.y / 2, size.x, size.y};
}

void Picture::Draw(Painter& painter, const Rect& rect) {
    if (!_sprite) {
        // A plain colour is filled by shortening its rectangle along the fill direction, from the
        // x or y edge; in other modes it covers everything.
        const bool partial = mode == PictureMode::Filled;
        return painter.DrawRect({rect.x, rect.y, rect.width * (partial && fill == Fill::Horizontal ? _fillAmount : 1),
                                 rect.height * (partial && fill == Fill::Vertical ? _fillAmount : 1)},
                                _color);
    }
    const Rect place = keepAspect ? Fitted(rect, _sprite->size()) : rect;
    // The stronger grey wins, so a picture can't bring back colour the painter already takes away.
    const float before = std::exchange(painter.grey, std::max(painter.grey, grey));
    switch (mode) {
        case PictureMode::Simple: painter.DrawSprite(_sprite, place, _color); break;
        case PictureMode::Sliced: painter.DrawSliced(_sprite, place, _color); break;
        case PictureMode::Tiled: painter.DrawTiled(_sprite, place, _color); break;
        case PictureMode::Filled: painter.DrawFilled(_sprite, place, fill, _fillAmount, _color); break;
    }
    painter.grey = before;
}

void TexturePicture::SetTexture(Texture* value) {
    if (_texture.get() == value) return;
    _texture = value;
    node->MarkChanged(true);
}

void TexturePicture::Draw(Painter& painter, const Rect& rect) {
    if (!_texture) return;
    const float before = std::exchange(painter.grey, std::max(painter.grey, grey));
    painter.DrawTexture(_texture, keepAspect ? Fitted(rect, preferredSize()) : rect, _color);
    painter.grey = before;
}

void PlateView::SetState(PlateState value) {
    if (value == state) return;
    state = value;
    node->MarkChanged();
}

void PlateView::SetScene(Texture* value) {
    if (_scene.get() == value) return;
    _scene = value;
    node->MarkChanged();
}

static void DrawTinted(Painter& painter, const Color& color, auto draw) {
    const Color before = painter.tint;
    // DrawPlate takes no colour of its own, so the graphic's colour reaches it through the tint.
    painter.tint = before * color;
    draw();
    painter.tint = before;
}

void PlateView::Draw(Painter& painter, const Rect& rect) {
    DrawTinted(painter, _color, [&] { theme.DrawPlate(painter, plate, rect, state, _scene); });
}

void SignView::Draw(Painter& painter, const Rect& rect) { theme.DrawSign(painter, sign, rect, _color); }

// A name replaces the whole style. A map changes only the members it gives, and a value of another
// type leaves the place untouched.
void ReadSetting(TextStyle& place, const Value& value) {
    if (auto* name = value.As<std::string>()) {
        place = theme.Style(*name);
        return;
    }
    // The base comes first because it overwrites every member: {"base": "title", "size": 40} would
    // otherwise lose its 40.
    if (const Value* base = value.Find("base"))
        if (auto* name = base->As<std::string>()) place = theme.Style(*name);
    auto read = [&](const char* key, auto& member) {
        if (const Value* given = value.Find(key)) ReadSetting(member, *given);
    };
    read("size", place.size);
    read("smallest", place.smallest);
    read("color", place.color);
    read("bottomColor", place.bottomColor);
    read("outline", place.outline);
    read("outlineColor", place.outlineColor);
    read("lineHeight", place.lineHeight);
    read("bold", place.bold);
    read("wrap", place.wrap);
    read("align", place.align);
    read("vertical", place.vertical);
}

void RichLabel::SetText(const std::string& value) {
    if (value == _text) return;
    _text = value;
    node->MarkChanged(true);
}

void RichLabel::SetStyle(const TextStyle& value) {
    if (value == _style) return;
    _style = value;
    node->MarkChanged(true);
}

void RichLabel::SetSprites(std::vector<std::string> emoji) {
    _layout.SetSprites(std::move(emoji));
    node->MarkChanged(true);
}

// A template or a copy sets the fields alone.
TextLayout& RichLabel::layout() const {
    // Brings the shared layout up to date before each use, whether for measuring or drawing.
    TextStyle style = _style;
    // A red below zero means the label has no colour of its own. The style's is used then, its
    // alpha multiplied by the label's, so SetAlpha fades a label without fixing its colour.
    style.color = color();
    _layout.SetText(_text);
    _layout.SetStyle(style);
    return _layout;
}

static Rect Inside(const Rect& rect, const Rect& margins) {
    // Here width and height of the margins are the right and top edges: 100 x 50 with margins 10,
    // 5, 20, 5 leaves 70 x 40.
    return {rect.x + margins.x, rect.y + margins.y, rect.width - margins.x - margins.width,
            rect.height - margins.y - margins.height};
}

Vec2 RichLabel::PreferredSize(float width) const {
    const Vec2 edges{margins.x + margins.width, margins.y + margins.height};
    // The text gets only the room between the margins, which are then added back: of 200 with
    // edges of 30 it gets 170, and a text 150 wide reports 180.
    return layout().Preferred(width - edges.x) + edges;
}

Rect RichLabel::textBounds() const { return layout().Bounds(Inside(node->rect(), margins)); }

float RichLabel::textSize() const { return layout().SizeIn(Inside(node->rect(), margins)); }

void RichLabel::Draw(Painter& painter, const Rect& rect) {
    if (!_text.empty()) layout().Draw(painter, Inside(rect, margins));
}

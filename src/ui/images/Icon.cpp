/*
 * Shows textures and sprites as icons and animates some of them. ControlsIcon holds its graphics
 * in child nodes made on first use, empties them before it shows something new and then fits the
 * visible one into its own size, while Icon puts the graphic on its own node. AnimatedIcon records
 * the resting pose once, builds an endless tween from it and pauses that tween while off the
 * stage. SwipeAreaView reduces a drag to a sideways direction.
 */
#include "ui/images/Icon.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/MathUtils.h"

PARTS(ControlsIcon, Component, layoutIgnore, imageFit, imagePosition, OPTIONAL, _image, _rawImage)
PARTS(Icon, UIContainer, defaultSprite, maxWidth, maxHeight, OPTIONAL, context, image)
PARTS(AnimatedIcon, Icon, OPTIONAL, rectTransformImage)
PARTS(ExclamationIcon, AnimatedIcon, OPTIONAL, animationImage)
PARTS(TickIcon, AnimatedIcon, OPTIONAL, stroke)
PARTS(SwipeAreaView, UIComponent)

static Vec2 SizeOf(const Texture* texture) {
    return {static_cast<float>(texture->width), static_cast<float>(texture->height)};
}

void ControlsIcon::Render(Texture* texture) {
    // Null leaves the current picture in place; to empty the icon, call Clear.
    if (!texture) return;
    // Switches the other kind off too, so a texture and a sprite are not shown together.
    Clear();
    if (!_rawImage) {
        _rawImage = SceneObject::Make("RawImage", node)->Add<TexturePicture>();
        _rawImage->hitTarget = false;
    }
    _rawImage->SetTexture(texture);
    _rawImage->SetEnabled(true);
    // Comes last, because the fitting looks only at enabled graphics that have content.
    UpdateSize();
}

void ControlsIcon::Render(Sprite* sprite) {
    if (!sprite) return;
    Clear();
    if (!_image) {
        _image = SceneObject::Make("Image", node)->Add<Picture>();
        _image->hitTarget = false;
        _image->keepAspect = true;
    }
    _image->SetSprite(sprite);
    _image->SetEnabled(true);
    UpdateSize();
}

// The child nodes stay, with their colours, for the next Render.
void ControlsIcon::Clear() {
    if (_rawImage && _rawImage->enabled()) {
        _rawImage->SetTexture(nullptr);
        _rawImage->SetEnabled(false);
    }
    if (_image) {
        _image->SetSprite(nullptr);
        _image->SetEnabled(false);
    }
}

Texture* ControlsIcon::texture() const { return _rawImage ? _rawImage->texture() : nullptr; }
Sprite* ControlsIcon::sprite() const { return _image ? _image->sprite() : nullptr; }

Vec2 ControlsIcon::NativeSize() const {
    if (_rawImage && _rawImage->enabled() && texture()) return SizeOf(texture());
    if (_image && _image->enabled() && sprite()) return sprite()->size();
    return {};
}

void ControlsIcon::ScaleToSize(Vec2 size) {
    if (!texture()) return;
    const Vec2 native = SizeOf(texture());
    // The smaller ratio keeps the whole texture inside: 200 by 100 into 150 by 150 gives 0.75,
    // hence 150 by 75.
    const float scale = std::min(size.x / native.x, size.y / native.y);
    node->SetSize({std::floor(scale * native.x), std::floor(scale * native.y)});
}

void ControlsIcon::SetNativeSize(float multiplier) {
    const Vec2 size = NativeSize() * multiplier;
    // With nothing shown the native size is zero, and the node keeps the size it has.
    if (size.x > 0) node->SetSize(size);
}

Vec2 ControlsIcon::GetImageSize() const {
    if (_rawImage && _rawImage->enabled() && texture()) return _rawImage->node->size();
    if (_image && _image->enabled() && sprite()) return _image->node->size();
    return {};
}

// Default shows a 100 by 50 picture at double size, 200 by 100, in a room of 300 by 300. In 150 by
// 150 that is too wide, so the full-height size of 300 by 150 is cut to 150 by 75. Cover keeps the
// 300 by 150, which fills the room and sticks out at the sides.
void ControlsIcon::Fit(Graphic* picture) {
    const Vec2 native = NativeSize(), room = node->size();
    // Guards the divisions by height and ratio below.
    if (native.x <= 0 || native.y <= 0) return;
    constexpr float uiSizeMultiplier = 2;
    const float ratio = native.x / native.y;
    Vec2 size{ratio * room.y, room.y};
    if (imageFit == ImageFit::Default && native.x * uiSizeMultiplier <= room.x && native.y * uiSizeMultiplier <= room.y)
        size = native * uiSizeMultiplier;
    else if (imageFit == ImageFit::Cover ? size.x < room.x : size.x > room.x) size = {room.x, room.x / ratio};
    // Indexed by the value of imagePosition, so the order must match that enum. The same point
    // serves as anchor and pivot, which holds the picture against that side or corner at offset
    // zero.
    static constexpr Vec2 points[] = {{0.5f, 0.5f}, {0, 1}, {0, 0}, {0.5f, 0}, {0.5f, 1}};
    const Vec2 point = points[static_cast<int>(imagePosition)];
    picture->node->SetAnchors(point, point);
    picture->node->SetPivot(point);
    picture->node->SetSizeDelta(size);
    picture->node->SetAnchoredPosition({0, 0});
}

void ControlsIcon::UpdateSize() {
    if (_image && _image->enabled() && sprite()) Fit(_image);
    if (_rawImage && _rawImage->enabled() && texture()) Fit(_rawImage);
    // A covering picture may be larger than the room and has to be clipped. The mask is added when
    // first needed and later switched off, not removed.
    if (auto* mask = node->Get<ClipMask>()) mask->SetEnabled(imageFit == ImageFit::Cover);
    else if (imageFit == ImageFit::Cover) node->Add<ClipMask>();
}

Color ControlsIcon::color() const {
    return _rawImage ? _rawImage->color() : _image ? _image->color() : Color{0, 0, 0, 0};
}
// Reaches the pictures that exist by now, enabled or not; one that a later Render makes does not
// get this colour.
void ControlsIcon::SetColor(const Color& value) {
    if (_rawImage) _rawImage->SetColor(value);
    if (_image) _image->SetColor(value);
}
void ControlsIcon::SetColor(const std::string& hexColor) {
    Color parsed;
    if (Color::Parse(hexColor, &parsed)) SetColor(parsed);
}
float ControlsIcon::alpha() const {
    // -1 tells the caller that no picture is enabled, which 0 could not, being a real alpha.
    return _rawImage && _rawImage->enabled() ? _rawImage->alpha() : _image && _image->enabled() ? _image->alpha() : -1;
}
void ControlsIcon::SetAlpha(float value) {
    if (_rawImage) _rawImage->SetAlpha(value);
    if (_image) _image->SetAlpha(value);
}

// Icon

void Icon::Render(Texture* texture) {
    if (!texture) return;
    if (!context) {
        context = node->Need<TexturePicture>();
        context->keepAspect = true;
    }
    context->SetEnabled(true);
    context->SetTexture(texture);
}

void Icon::Render(Sprite* sprite) {
    if (!sprite) return;
    if (!image) {
        image = node->Need<Picture>();
        image->keepAspect = true;
    }
    image->SetEnabled(true);
    image->SetSprite(sprite);
}

void Icon::Clear() {
    if (image) {
        // Falls back to the default sprite, and without one the picture is switched off.
        image->SetSprite(defaultSprite);
        image->SetEnabled(defaultSprite);
    }
    if (context) context->SetEnabled(false);
}

Texture* Icon::texture() const { return context ? context->texture() : nullptr; }
Sprite* Icon::sprite() const { return image ? image->sprite() : nullptr; }
Color Icon::color() const { return context ? context->color() : image ? image->color() : Color{0, 0, 0, 0}; }
void Icon::SetColor(const Color& value) {
    if (context) context->SetColor(value);
    if (image) image->SetColor(value);
}
void Icon::SetColor(const std::string& hexColor) {
    Color parsed;
    if (Color::Parse(hexColor, &parsed)) SetColor(parsed);
}
void Icon::SetAlpha(float value) {
    if (context) context->SetAlpha(value);
    if (image) image->SetAlpha(value);
}

void AnimatedIcon::StoreOriginal() {
    // Later calls may come in the middle of a hop, and storing then would make a squashed pose the
    // resting one.
    if (std::exchange(storedOriginal, true)) return;
    originPosition = moving()->position();
    originRotation = moving()->rotation();
    originScale = moving()->scale();
}

void AnimatedIcon::RestoreOriginal() {
    moving()->SetPosition(originPosition);
    moving()->SetRotation(originRotation);
    moving()->SetScale(originScale);
}

void AnimatedIcon::Animate() {
    if (!running()) return;
    StoreOriginal();
    // A tween that exists goes on undisturbed, so repeated calls do not restart the hop.
    if (tween) return;
    RestoreOriginal();
    SceneObject* moved = moving();
    const float ground = moved->position().y, height = node->size().y;
    tween = New<Sequence>();
    // Scale and height change together over 0.3 seconds. For a node 100 high the icon squashes,
    // rises 40 while stretched, and lands squashed.
    auto hop = [&](Vec2 scale, float y) {
        tween->Append(Animate::Scale(moved, scale, 0.3f))->Join(Animate::MoveY(moved, y, 0.3f));
    };
    hop({1.3f, 0.5f}, ground);
    hop({0.8f, 1.1f}, ground + 0.4f * height);
    hop({1.3f, 0.5f}, ground);
    // The round ends on the ground at scale 1 and angle 0, so the next one starts without a jump
    // after the wobble of 0.3 seconds.
    tween->Append(Animate::Scale(moved, 1, 0.3f));
    for (float degrees : {9.f, -9.f, 0.f}) tween->Append(Animate::Rotate(moved, degrees, 0.1f));
    // The pause is drawn once, when the tween is built, and repeats in every loop.
    tween->AppendPause(MathUtils::CorrectMathRandom(5, 9));
    tween->SetLoops(-1);
}

void AnimatedIcon::AfterAddedToStage() {
    if (tween) tween->Resume();
}
void AnimatedIcon::AfterRemovedFromStage() {
    if (tween) tween->Pause();
}

void TickIcon::Init(bool withFilter) {
    if (stroke) stroke->node->SetActive(withFilter);
}

int SwipeAreaView::GetDragDirection(Vec2 dragVector) {
    // A tie counts as not sideways: (30, -30) gives 0, (40, 10) gives 1 and (-40, 10) gives -1.
    if (std::abs(dragVector.x) <= std::abs(dragVector.y)) return 0;
    return dragVector.x > 0 ? 1 : -1;
}
void SwipeAreaView::OnEndDrag(PointerEvent& event) {
    // Fires for vertical drags too, with 0, so listeners have to expect that value.
    onSwipe.Invoke(GetDragDirection(event.position - event.pressPosition));
}

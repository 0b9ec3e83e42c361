#pragma once
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Text.h"
#include "engine/graphics/Theme.h"
#include "engine/scene/Scene.h"

// A surface for the interface. An overlay lies over the world in screen pixels; its world coordinates are pixels,
// whatever its scale. Below a world object it is drawn by the world's camera, in that object's order.
class Canvas : public Component {
public:
    Canvas() { _drawKind = DrawKind::Canvas; }
    bool overlay = false;
    int order = 0;              // of a world canvas; overlays and nested canvases lie in the order of the tree
    float scaleFactor() const;  // pixels for a unit
    Rect pixelRect() const { return node->worldRect(); }
    static Canvas* Of(const SceneObject* view);  // the outermost one above it

    VIEW(Canvas)
};

// Fits a canvas to the screen: a match of 0 keeps the reference width, 1 the height.
class CanvasFit : public Component {
public:
    Vec2 referenceSize{1920, 1080};
    float match = 1;
    void Apply();  // after a change of its fields; the frame loop does it when the screen changes
    float factor() const;

    void OnEnable() override { Apply(); }
    void OnParentChanged() override { Apply(); }
    VIEW(CanvasFit)
};

// Fades everything below, and decides whether it takes presses.
class FadeGroup : public Component {
public:
    float alpha() const { return _alpha; }
    void SetAlpha(float value);
    bool blocksRays = true;    // off: presses go through
    bool interactable = true;  // off: buttons below don't answer

    void BeforeDraw(Painter& painter, const Rect& rect) override;

private:
    float _alpha = 1;
    VIEW(FadeGroup)
};

// Cuts what is below to its rectangle.
class ClipMask : public Component {
public:
    void BeforeDraw(Painter& painter, const Rect& rect) override { painter.PushClip(rect); }
    void AfterDraw(Painter& painter) override { painter.PopClip(); }
    VIEW(ClipMask)
};

// What shows something in its rectangle.
class Graphic : public Component {
public:
    Graphic() { _drawKind = DrawKind::Graphic; }
    const Color& color() const { return _color; }
    void SetColor(const Color& value);
    float alpha() const { return _color.a; }
    void SetAlpha(float value) { SetColor(_color.WithAlpha(value)); }
    bool hitTarget = true;  // also while it is transparent; only a disabled graphic takes no presses
    float leastTouch = 0;   // it takes presses as if it were at least this wide and high
    virtual Rect touchRect(const Rect& rect) const;
    float grey = 0;  // how much of its colours is taken away
    virtual Vec2 preferredSize() const { return {}; }

protected:
    Color _color;
    VIEW(Graphic)
};

NAMED_ENUM(PictureMode, Simple, Sliced, Tiled, Filled)

// Without a sprite it is a plain colour.
class Picture : public Graphic {
public:
    Sprite* sprite() const { return _sprite; }
    void SetSprite(Sprite* value);
    void SetNativeSize();
    float fillAmount() const { return _fillAmount; }
    void SetFillAmount(float value);
    bool keepAspect = false;
    PictureMode mode = PictureMode::Simple;
    Fill fill = Fill::Horizontal;

    Vec2 preferredSize() const override { return _sprite ? _sprite->size() : Vec2(); }
    void Draw(Painter& painter, const Rect& rect) override;

private:
    Ref<Sprite> _sprite;
    float _fillAmount = 1;
    VIEW(Picture)
};

class TexturePicture : public Graphic {
public:
    Texture* texture() const { return _texture; }
    void SetTexture(Texture* value);
    bool keepAspect = false;

    Vec2 preferredSize() const override {
        return _texture ? Vec2{float(_texture->width), float(_texture->height)} : Vec2();
    }
    void Draw(Painter& painter, const Rect& rect) override;

private:
    Ref<Texture> _texture;
    VIEW(TexturePicture)
};

// One of the theme's plates.
class PlateView : public Graphic {
public:
    Plate plate = Plate::Card;
    PlateState state = PlateState::Rest;
    void SetState(PlateState value);
    void SetScene(Texture* value);
    void Draw(Painter& painter, const Rect& rect) override;

private:
    Ref<Texture> _scene;
    VIEW(PlateView)
};

// One of the theme's drawn signs.
class SignView : public Graphic {
public:
    Sign sign = Sign::Cross;
    void Draw(Painter& painter, const Rect& rect) override;
    VIEW(SignView)
};

// In a template: a style of the theme by name, or {"base": "title", "size": 40, "color": "FFFFFF", ...}.
void ReadSetting(TextStyle& place, const Value& value);

// A text with tags.
class RichLabel : public Graphic {
public:
    RichLabel() { _color.r = -1; }
    // the style's own until one is set
    Color color() const { return _color.r < 0 ? _style.color.WithAlpha(_style.color.a * _color.a) : _color; }
    const std::string& text() const { return _text; }
    void SetText(const std::string& value);
    const TextStyle& style() const { return _style; }
    void SetStyle(const TextStyle& value);
    void SetSprites(std::vector<std::string> emoji);  // what <sprite=N> shows
    Rect margins;                                     // left, bottom, right, top

    Vec2 preferredSize() const override { return PreferredSize(1e9f); }
    Vec2 PreferredSize(float width) const;
    Rect textBounds() const;
    float textSize() const;  // as it is drawn, shrunk to its room
    void Draw(Painter& painter, const Rect& rect) override;

private:
    TextLayout& layout() const;
    std::string _text;
    TextStyle _style;
    mutable TextLayout _layout;
    VIEW(RichLabel)
};

#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "engine/core/Color.h"
#include "engine/core/Matrix.h"
#include "engine/core/NamedEnum.h"
#include "engine/core/Object.h"
#include "engine/graphics/Pixels.h"

class Painter;
template<class T>
class Task;

// What a PNG or JPEG file holds: rows from the top, four bytes a pixel. Any thread may decode.
struct DecodedPicture {
    int width = 0, height = 0;
    PixelBytes rgba;
    uint8_t* place = nullptr;  // where the pixels go instead; their size must be known already
    bool sizeOnly = false;     // decoding gives up as soon as it knows the size
};
bool DecodePicture(std::string_view bytes, DecodedPicture* picture);

struct Opacity {
    bool whole;
};

// A picture in memory; the screen's own copy is made when it is first drawn.
class Texture : public Object {
public:
    static Ref<Texture> Decode(std::string_view bytes);  // none if they can't be read
    // The same without holding up the frames. A large picture comes in slices, from the top, which are decoded side by
    // side.
    static Task<Ref<Texture>> Load(std::vector<std::string> slices);
    Texture(std::vector<std::string> slices, int width, int height);         // decoded when its pixels are first needed
    Texture(int width, int height, PixelBytes multiplied, Opacity opacity);  // by alpha already
    Texture(int width, int height, PixelBytes rgba);                         // rows from the top
    Texture(int width, int height, const std::vector<uint8_t>& rgba)
        : Texture(width, height, PixelBytes(rgba.begin(), rgba.end())) {}

    // Where little is drawn, half the time would go into the large pictures.
    static bool decodesWhenDrawn;

    const int width, height;

    Texture* grey();          // the same without colours, made when first asked
    Texture* smaller();       // half its size, made when first asked: what shrinks by more than half looks ragged
    bool opaque();            // nothing shows through it
    const uint8_t* pixels();  // multiplied by alpha
    void Update(int left, int top, int width, int height, const void* rgba);  // multiplied by alpha, too

protected:
    ~Texture() override;

private:
    friend class Painter;
    std::vector<std::string> _slices;  // not decoded yet
    PixelBytes _pixels;
    Ref<Texture> _grey, _smaller;
    bool _opaque = true;
    void* _copy = nullptr;  // the screen's
    int _screen = 0;
    int _newTop = 0, _newBottom = 0;  // the rows that it lacks
};

// A part of a texture. The rectangle counts from the texture's lower left corner. With a negative height it hangs down
// from its y; the picture stays upright, and the pivot then counts from its upper edge.
class Sprite : public Object {
public:
    Sprite(Texture* texture, const Rect& rect, Vec2 pivot = {0.5f, 0.5f}, float pixelsPerUnit = 1);
    explicit Sprite(Texture* texture) : Sprite(texture, {0, 0, float(texture->width), float(texture->height)}) {}

    const Ref<Texture> texture;
    const Rect rect;
    const Vec2 pivot;
    const float pixelsPerUnit;
    struct {
        float left = 0, bottom = 0, right = 0, top = 0;
    } border;  // what a nine-slice keeps, in pixels

    Vec2 size() const;    // in units, never negative
    Rect bounds() const;  // in units, about the pivot
};

// A picture that is painted once: `paint` draws in units, from the lower left.
Ref<Texture> PaintTexture(Vec2 size, float pixelsPerUnit, const std::function<void(Painter&)>& paint);

NAMED_ENUM(Fill, Horizontal, Vertical, Radial)  // from the left, from the foot, clockwise from the top

struct Vertex {
    Vec2 at, texture;  // the place in the texture: pixels from its lower left corner
    Color color;
};

// Draws one frame, in order, from the back to the front. Set `matrix` and `tint`, then draw in local units.
class Painter {
public:
    Matrix matrix;   // to the screen's pixels, counted from the lower left corner
    Color tint;      // multiplies everything: the alpha of fade groups, a pressed button
    float grey = 0;  // how much pictures lose their colours, 0 to 1

    // in the world: about its pivot
    void DrawSprite(const Sprite* sprite, const Color& color = {});
    void DrawSprite(const Sprite* sprite, const Rect& rect, const Color& color = {});  // stretched
    void DrawSliced(const Sprite* sprite, const Rect& rect, const Color& color = {}, float borderScale = 1);
    // repeated from the lower left
    void DrawTiled(const Sprite* sprite, const Rect& rect, const Color& color = {});
    void DrawFilled(const Sprite* sprite, const Rect& rect, Fill fill, float amount, const Color& color = {},
                    float start = 0);
    void DrawTexture(Texture* texture, const Rect& rect, const Color& color = {});
    void DrawRect(const Rect& rect, const Color& color) { DrawRect(rect, color, color); }
    void DrawRect(const Rect& rect, const Color& top, const Color& bottom);
    // three each; the texture may be none
    void DrawTriangles(Texture* texture, const Vertex* vertices, int count);

    void PushClip(const Rect& rect);  // local; nested ones intersect
    void PopClip();
    bool Visible(const Rect& rect) const;  // whether any of it could show: skip what could not
    const Rect& clip() const;              // in pixels

    Painter();
    ~Painter();
    struct Batch;
    Batch& batch() { return *_batch; }  // for the text and the theme

private:
    friend class Screen;
    std::unique_ptr<Batch> _batch;
};

// The game's window, or a picture in memory for tests and machines without a screen.
class Screen : public Object {
public:
    static Ref<Screen> OpenWindow(const std::string& title, int width, int height);  // throws if there is no display
    static Ref<Screen> InMemory(int width, int height);

    int width() const { return _width; }  // in pixels, which may be smaller than the window's points
    int height() const { return _height; }
    float pixelsPerPoint() const;                  // pointer events come in points
    Painter& BeginFrame(const Color& background);  // also takes over a new window size
    void EndFrame();
    void Resize(int width, int height);
    void SetIcon(Sprite* icon);   // of the window, if there is one
    Color PixelAt(int x, int y);  // from the lower left, after EndFrame; for pictures in memory
    bool SavePng(const std::string& path);

    struct Target;
    explicit Screen(std::unique_ptr<Target> target);

protected:
    ~Screen() override;

private:
    std::unique_ptr<Target> _target;
    Painter _painter;
    int _width = 0, _height = 0;
};

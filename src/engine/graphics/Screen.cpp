/*
 * Draws a frame's textured boxes and triangles through SDL's renderer or, where there is none,
 * into a Raster in memory. With a renderer, corners gather in the batch until the texture or the
 * clip changes, the queue grows long or the frame ends; Flush then brings the texture's copy up to
 * date and hands the queue over in one call. With a Raster nothing is queued, and each shape is
 * drawn at once. BeginFrame has to come before drawing, since it sets size, clip and scale;
 * EndFrame brings the result to the window.
 */
#include <SDL.h>
#include <SDL_image.h>
#include <cstring>
#include <unistd.h>
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Batch.h"

static int currentRenderer = 0;  // its number, 0 while there is none: it takes its copies of textures with it

// Colours are already multiplied by alpha, so the source is added whole and what lies below is
// dimmed by 1 - alpha. SDL's usual blending would multiply by alpha a second time and darken soft
// edges.
static SDL_BlendMode BlendMode() {
    static const SDL_BlendMode mode =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    return mode;
}

// SDL destroys a renderer's textures along with it, so the copy is freed here only while its own
// renderer is still the current one.
Texture::~Texture() {
    if (_copy && _screen == currentRenderer) SDL_DestroyTexture(static_cast<SDL_Texture*>(_copy));
}

// One SDL call draws from one texture, so a change of texture sends off the queue first. The limit
// counts entries of _order: at 6 for a box, about 10000 boxes.
void Painter::Batch::Use(Texture* next) {
    if (next == _texture && _order.size() < 60000) return;
    Flush();
    _texture = next;
}

// If no copy can be made, the queued shapes are dropped with a logged error, and the next flush
// with this texture tries again.
void Painter::Batch::Flush() {
    if (_order.empty()) return;
    Texture& texture = *_texture;
    if (!texture._copy || texture._screen != screen) {
        texture._copy = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, texture.width,
                                          texture.height);
        texture._screen = screen;
        // A fresh copy has no content yet, so every row counts as new.
        texture._newTop = 0;
        texture._newBottom = texture.height;
        if (!texture._copy)
            Log(LogKind::Error, std::string("A picture of ") + std::to_string(texture.width) + " x " +
                                    std::to_string(texture.height) + " can't be drawn: " + SDL_GetError());
        if (texture._copy) SDL_SetTextureBlendMode(static_cast<SDL_Texture*>(texture._copy), BlendMode());
        if (texture._copy) SDL_SetTextureScaleMode(static_cast<SDL_Texture*>(texture._copy), SDL_ScaleModeLinear);
    }
    auto* copy = static_cast<SDL_Texture*>(texture._copy);
    // Just the changed rows are sent, and before drawing, as queued shapes may need them. In a
    // texture 1024 wide, row 10 begins at byte 40960.
    if (copy && texture._newBottom > texture._newTop) {
        SDL_Rect rows{0, texture._newTop, texture.width, texture._newBottom - texture._newTop};
        SDL_UpdateTexture(copy, &rows, texture.pixels() + size_t(texture._newTop) * texture.width * 4,
                          texture.width * 4);
        texture._newTop = texture._newBottom = 0;
    }
    // The corners are passed on as they lie in memory, so Corner must keep SDL_Vertex's order of
    // position, colour, u and v; this checks the size alone.
    static_assert(sizeof(Corner) == sizeof(SDL_Vertex));
    if (copy)
        SDL_RenderGeometry(renderer, copy, reinterpret_cast<SDL_Vertex*>(_corners.data()), int(_corners.size()),
                           _order.data(), int(_order.size()));
    _corners.clear();
    _order.clear();
}

static Pixels PixelsOf(Texture* texture, bool opaque) {
    return {reinterpret_cast<const uint32_t*>(texture->pixels()), texture->width, texture->height, opaque};
}

void Painter::Batch::Box(Texture* texture, float x0, float y0, float x1, float y1, float u0, float v0, float u1,
                         float v1, uint32_t top, uint32_t bottom) {
    if (raster)
        return raster->Box(PixelsOf(texture, texture->opaque()), x0, y0, x1, y1, u0, v0, u1, v1, top, bottom, clip);
    Use(texture);
    // The renderer wants shares of the texture where the caller gives texels: u 256 in a texture
    // 1024 wide becomes 0.25. The raster above takes texels as they are.
    float kx = 1.f / texture->width, ky = 1.f / texture->height;
    int first = int(_corners.size());
    _corners.insert(_corners.end(), {{x0, y0, top, u0 * kx, v0 * ky},
                                     {x1, y0, top, u1 * kx, v0 * ky},
                                     {x1, y1, bottom, u1 * kx, v1 * ky},
                                     {x0, y1, bottom, u0 * kx, v1 * ky}});
    _order.insert(_order.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void Painter::Batch::Quad(Texture* texture, const Corner (&corners)[4]) {
    Triangle(texture, {corners[0], corners[1], corners[2]});
    Triangle(texture, {corners[0], corners[2], corners[3]});
}

// Takes u and v in texels and turns them into shares in a copy, for the raster too, unlike Box.
void Painter::Batch::Triangle(Texture* texture, const Corner (&corners)[3]) {
    Corner c[3] = {corners[0], corners[1], corners[2]};
    for (Corner& corner : c) {
        corner.u /= texture->width;
        corner.v /= texture->height;
    }
    if (raster) return raster->Triangle(PixelsOf(texture, texture->opaque()), c[0], c[1], c[2], clip);
    Use(texture);
    int first = int(_corners.size());
    _corners.insert(_corners.end(), c, c + 3);
    _order.insert(_order.end(), {first, first + 1, first + 2});
}

// What is queued still belongs to the old clip, so it is drawn before the renderer learns the new
// one. A raster is given the clip with each shape instead.
void Painter::Batch::SetClip(const IntRect& rect) {
    if (rect == clip) return;
    if (renderer) {
        Flush();
        SDL_Rect area{rect.left, rect.top, std::max(0, rect.right - rect.left), std::max(0, rect.bottom - rect.top)};
        SDL_RenderSetClipRect(renderer, &area);
    }
    clip = rect;
}

// Comes in three forms: window and renderer, window alone with the raster copied into it, or
// neither, which is a picture in memory.
struct Screen::Target {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    Raster raster;  // where there is no graphics chip
    int number = 0;
};

Ref<Screen> Screen::InMemory(int width, int height) {
    auto screen = New<Screen>(std::make_unique<Target>());
    screen->Resize(width, height);
    return screen;
}

// Where a driver only imitates a chip, it takes half a second to start, and our own drawing is faster.
static bool HasGraphicsChip() {
#if defined(__linux__) && !defined(__ANDROID__)
    for (const char* device : {"/dev/dri", "/dev/nvidiactl", "/dev/dxg"})
        if (access(device, F_OK) == 0) return true;
    return false;
#else
    return true;
#endif
}

Ref<Screen> Screen::OpenWindow(const std::string& title, int width, int height) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a touch would arrive twice
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(std::string("There is no display: ") + SDL_GetError());
    const std::string driver = SDL_GetCurrentVideoDriver();
    // it would play on where nobody sees it
    if ((driver == "offscreen" || driver == "dummy") && !SDL_getenv("SDL_VIDEODRIVER")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw std::runtime_error("There is no display.");
    }
    auto target = std::make_unique<Target>();
    target->window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                      SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!target->window) throw std::runtime_error(std::string("The window can't be opened: ") + SDL_GetError());
    SDL_SetWindowMinimumSize(target->window, 800, 600);  // below that the texts can't be read
    // A driver named by hint is tried even without a chip. If no renderer comes of it, the number
    // stays 0 and the constructor falls back to the raster.
    if (!HasGraphicsChip() && !SDL_GetHint(SDL_HINT_RENDER_DRIVER)) SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    else
        target->renderer = SDL_CreateRenderer(target->window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    // Numbers aren't used twice, so a copy made for renderer 1 is known to be stale once renderer
    // 2 draws.
    static int count = 0;
    if (target->renderer) target->number = currentRenderer = ++count;
    return New<Screen>(std::move(target));
}

// Sets either the batch's renderer or its raster, and the batch's methods choose their way by
// that. The raster's address stays valid because _target owns it on the heap.
Screen::Screen(std::unique_ptr<Target> target) : _target(std::move(target)) {
    Painter::Batch& batch = _painter.batch();
    batch.renderer = _target->renderer;
    batch.screen = _target->number;
    if (!batch.renderer) batch.raster = &_target->raster;
    if (_target->window) SDL_GetWindowSize(_target->window, &_width, &_height);
}

// The renderer goes before its window. The number is cleared only if it is still this screen's,
// since a window opened later may have replaced it.
Screen::~Screen() {
    if (_target->renderer) {
        SDL_DestroyRenderer(_target->renderer);
        if (currentRenderer == _target->number) currentRenderer = 0;
    }
    if (!_target->window) return;
    SDL_DestroyWindow(_target->window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Screen::Resize(int width, int height) {
    if (_target->window) {
        SDL_SetWindowSize(_target->window, width, height);
        return;
    }
    _width = width;
    _height = height;
}

// The surface borrows the raster's pixels without copying them, so the raster must neither be
// resized nor go away while the surface is used.
static std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> SurfaceOf(Raster& raster) {
    return {SDL_CreateRGBSurfaceWithFormatFrom(raster.pixels.data(), raster.width, raster.height, 32, raster.width * 4,
                                               SDL_PIXELFORMAT_RGBA32),
            SDL_FreeSurface};
}

void Screen::SetIcon(Sprite* icon) {
    if (!_target->window || !icon) return;
    // The sprite's y counts from the bottom but rows from the top: in a texture 256 high, y 200
    // and height 40 give row 16.
    const Rect& place = icon->rect;
    const int left = int(place.x), top = icon->texture->height - int(place.y + place.height), width = int(place.width),
              height = int(place.height);
    // Square, or some desktops stretch it; and with its colours no longer multiplied by alpha.
    const int side = std::max(width, height);
    Raster square;
    square.Resize(side, side);
    std::ranges::fill(square.pixels, 0u);
    const auto* from = reinterpret_cast<const uint32_t*>(icon->texture->pixels());
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const uint32_t pixel = from[size_t(top + y) * icon->texture->width + left + x], alpha = pixel >> 24;
            uint32_t plain = alpha << 24;
            // Undoes the multiplication: 64 at alpha 128 becomes 127. Clear pixels are skipped, as
            // they would divide by zero, and the limit of 255 keeps a colour from spilling into
            // the next byte.
            for (int shift = 0; alpha && shift < 24; shift += 8)
                plain |= std::min(255u, (pixel >> shift & 255) * 255 / alpha) << shift;
            square.pixels[size_t(y + (side - height) / 2) * side + x + (side - width) / 2] = plain;
        }
    }
    SDL_SetWindowIcon(_target->window, SurfaceOf(square).get());
}

// With a renderer _width is in pixels and the window's size in points, so 2 means a display of
// double density. Without a window, or with one of no width, it is 1.
float Screen::pixelsPerPoint() const {
    int width = 0, height = 0;
    if (_target->window) SDL_GetWindowSize(_target->window, &width, &height);
    return width > 0 ? float(_width) / width : 1;
}

Painter& Screen::BeginFrame(const Color& background) {
    atlas.BetweenFrames();
    if (_target->renderer) SDL_GetRendererOutputSize(_target->renderer, &_width, &_height);
    else if (_target->window) SDL_GetWindowSize(_target->window, &_width, &_height);
    Painter::Batch& batch = _painter.batch();
    if (batch.raster && (batch.raster->width != _width || batch.raster->height != _height))
        batch.raster->Resize(_width, _height);
    _painter.matrix = {};
    _painter.tint = {};
    _painter.grey = 0;
    batch.width = float(_width);
    batch.height = float(_height);
    // Units are pixels on a screen 1080 high: at 1440 the scale is 1.33. The lower limit keeps it
    // above zero in a tiny window.
    batch.scale = std::max(0.1f, _height / 1080.f);
    batch.clips.clear();
    batch.clipRect = {0, 0, batch.width, batch.height};
    // Emptied first, or SetClip would return early when the last frame ended with the same clip,
    // and the renderer wouldn't be told again.
    batch.clip = {};
    batch.SetClip({0, 0, _width, _height});
    if (batch.raster) {
        batch.raster->Clear(Packed(background) | 0xff000000);
    } else {
        uint32_t color = Packed(background);
        SDL_SetRenderDrawColor(_target->renderer, color & 255, color >> 8 & 255, color >> 16 & 255, 255);
        SDL_RenderClear(_target->renderer);
    }
    return _painter;
}

void Screen::EndFrame() {
    Painter::Batch& batch = _painter.batch();
    ASSERT(batch.clips.empty());
    batch.Flush();
    if (_target->renderer) {
        SDL_RenderPresent(_target->renderer);
    } else if (_target->window) {
        auto surface = SurfaceOf(*batch.raster);
        // The frame replaces what the window showed instead of being blended over it.
        SDL_SetSurfaceBlendMode(surface.get(), SDL_BLENDMODE_NONE);
        // Asked for in each frame, because resizing the window makes the earlier surface invalid.
        if (SDL_Surface* shown = SDL_GetWindowSurface(_target->window))
            SDL_BlitSurface(surface.get(), nullptr, shown, nullptr);
        SDL_UpdateWindowSurface(_target->window);
    }
}

// Counts y from the bottom: in a raster 100 high, y 0 reads row 99. The colour stays multiplied by
// alpha. With a renderer the raster is empty, so the answer is clear black.
Color Screen::PixelAt(int x, int y) {
    const Raster& raster = _target->raster;
    if (x < 0 || y < 0 || x >= raster.width || y >= raster.height) return {0, 0, 0, 0};
    uint32_t p = raster.pixels[size_t(raster.height - 1 - y) * raster.width + x];
    return {float(p & 255) / 255, float(p >> 8 & 255) / 255, float(p >> 16 & 255) / 255, float(p >> 24) / 255};
}

bool Screen::SavePng(const std::string& path) {
    if (_target->renderer) {
        Raster copy;
        copy.Resize(_width, _height);
        if (SDL_RenderReadPixels(_target->renderer, nullptr, SDL_PIXELFORMAT_RGBA32, copy.pixels.data(), _width * 4) !=
            0)
            return false;
        return IMG_SavePNG(SurfaceOf(copy).get(), path.c_str()) == 0;
    }
    return IMG_SavePNG(SurfaceOf(_target->raster).get(), path.c_str()) == 0;
}

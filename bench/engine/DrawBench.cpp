/*
 * Compares the cost of drawing the same thousand pictures at three levels, and that of a screen
 * full of cards and texts. BareCalls uses an SDL software renderer directly, OurPainter goes
 * through Screen and Painter, and OurScene runs whole engine frames with one SpriteView for each
 * picture. These three take their positions from Place, so their times can be set against each
 * other. Their argument is the size in percent: 50 stands for 0.5.
 */
#include <SDL.h>
#include <benchmark/benchmark.h>
#include "engine/Engine.h"
#include "engine/graphics/Theme.h"
#include "engine/platform/Device.h"
#include "engine/scene/World.h"

// 1,000 pictures of 136 x 128 at half size or their own, on 1280 x 720: by bare calls and by ours.
namespace {
constexpr int count = 1000, width = 1280, height = 720;

// Spreads the pictures by remainders, the same way in each run. Picture 100 lies at 3700 % 1144 =
// 268 and 5300 % 592 = 564. The limits leave room for the full 136 x 128, so nothing is cut off at
// the edge at any size used here.
SDL_FRect Place(int i, float size) {
    return {float(i * 37 % (width - 136)), float(i * 53 % (height - 128)), 136 * size, 128 * size};
}

void BareCalls(benchmark::State& state) {
    float size = state.range(0) / 100.f;
    Sprite* sprite = EmojiSprite("🌾");
    SDL_Surface* target = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(target);
    // SDL reads this hint when a texture is created, so it has to come before SDL_CreateTexture.
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, 136, 128);
    std::vector<uint8_t> pixels;
    for (int y = 0; y < 128; ++y) {
        // The sprite's rect counts upwards from the bottom of the texture, while the pixel rows
        // run downwards: the first row wanted is height - top. Each pixel has 4 bytes.
        const uint8_t* row = sprite->texture->pixels() +
                             (size_t(sprite->texture->height - int(sprite->rect.top()) + y) * sprite->texture->width +
                              int(sprite->rect.x)) *
                                 4;
        pixels.insert(pixels.end(), row, row + 136 * 4);
    }
    SDL_UpdateTexture(texture, nullptr, pixels.data(), 136 * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    for (auto _ : state) {
        SDL_RenderClear(renderer);
        for (int i = 0; i < count; ++i) {
            SDL_FRect place = Place(i, size);
            SDL_RenderCopyF(renderer, texture, nullptr, &place);
        }
        SDL_RenderPresent(renderer);
    }
    // Also frees the renderer's texture. The surface goes last, because the renderer draws into
    // it.
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(target);
}

void OurPainter(benchmark::State& state) {
    float size = state.range(0) / 100.f;
    Sprite* sprite = EmojiSprite("🌾");
    auto screen = Screen::InMemory(width, height);
    for (auto _ : state) {
        Painter& painter = screen->BeginFrame({});
        for (int i = 0; i < count; ++i) {
            SDL_FRect place = Place(i, size);
            painter.DrawSprite(sprite, Rect{place.x, place.y, place.w, place.h});
        }
        screen->EndFrame();
    }
}

void OurScene(benchmark::State& state) {  // whole frames: at most 1.3 times the bare calls
    float size = state.range(0) / 100.f;
    Engine::Start(Screen::InMemory(width, height));
    auto* camera = SceneObject::Make("camera")->Add<Camera>();
    camera->SetSize(height / 2.f);
    camera->node->SetPosition({width / 2.f, height / 2.f});
    Sprite* sprite = EmojiSprite("🌾");
    for (int i = 0; i < count; ++i) {
        SDL_FRect place = Place(i, size);
        auto* view = SceneObject::Make("sprite")->Add<SpriteView>();
        view->SetSprite(sprite);
        view->node->SetScale(size);
        // Moves the node so that the lower left corner of the picture, not its pivot, lands on the
        // place. If the bounds begin at -68, -64 and the size is 0.5, the node goes 34 to the
        // right and 32 up.
        view->node->SetPosition(Vec2{place.x, place.y} - sprite->bounds().low() * size);
    }
    for (auto _ : state) Engine::Step(0.016f);
    Engine::Stop();
}

void Interface(benchmark::State& state) {  // forty cards with three texts each
    auto screen = Screen::InMemory(width, height);
    std::vector<TextLayout> texts(120);
    for (size_t i = 0; i < texts.size(); ++i) {
        // Each card i owns three neighbours in the list: 3i is its heading, 3i + 1 the small text,
        // 3i + 2 the number.
        texts[i].SetStyle(theme.Style(i % 3 == 0 ? "heading" : i % 3 == 1 ? "small" : "number"));
        texts[i].SetText(i % 3 == 0 ? "Apple pie" : i % 3 == 1 ? "Grows in two hours" : "12/" + std::to_string(i));
    }
    int second = 0;
    for (auto _ : state) {
        Painter& painter = screen->BeginFrame(Color::Hex(0xfaeed6));
        // The cards are laid out for a height of 1080, and 720 / 1080 shrinks them to the screen.
        painter.matrix = Matrix::Of({}, 0, {height / 1080.f, height / 1080.f});
        ++second;
        for (int i = 0; i < 40; ++i) {
            // Eight columns and five rows: card 13 is in column 5 and row 1, at 1190, 230.
            Rect card{40.f + i % 8 * 230, 20.f + float(i / 8) * 210, 210, 180};
            theme.DrawPlate(painter, Plate::Card, card);
            // Counts frames as if they were seconds, so this text is new in each frame while the
            // other two stay: 75 gives "1m 15s".
            texts[i * 3 + 1].SetText(std::to_string(second / 60 % 60) + "m " + std::to_string(second % 60) + "s");
            for (int k = 0; k < 3; ++k) texts[i * 3 + k].Draw(painter, {card.x + 10, card.y + 10 + 50 * k, 190, 50});
        }
        screen->EndFrame();
    }
}

BENCHMARK(BareCalls)->Arg(100)->Arg(50)->Arg(70)->Unit(benchmark::kMillisecond);
BENCHMARK(OurPainter)->Arg(100)->Arg(50)->Arg(70)->Unit(benchmark::kMillisecond);
BENCHMARK(OurScene)->Arg(100)->Arg(50)->Arg(70)->Unit(benchmark::kMillisecond);
BENCHMARK(Interface)->Unit(benchmark::kMillisecond);
}  // namespace

/*
 * Measures frames of a full settlement and sets them against the same pictures drawn by SDL alone.
 * Crowd builds the scene once, and crowd() hands the same one to all three benchmarks. OwnWork
 * steps the engine with the world faded out, WholeFrame with everything visible. BareCalls
 * collects the visible sprites from that scene, sorts them and times only their copying to a
 * software renderer. What one benchmark changes in the scene it must therefore put back.
 */
#include <SDL.h>
#include <benchmark/benchmark.h>
#include "engine/scene/Canvas.h"
#include "foundation/MathUtils.h"
#include "tests/world/Settlement.h"
#include "world/renderers/StateRenderer.h"
#include "world/view/CameraController.h"

// A crowded location: 2,000 objects on 96 x 96 cells, some 600 of them on the screen, and 50 people on their way.
namespace {
constexpr int width = 1280, height = 720;

struct Crowd {
    Crowd() {
        const int kinds[] = {203, 209, 231, 232, 233, 234, 236, 237, 238, 239, 241, 242, 243, 245, 248, 249, 253, 214};
        // Spreads the objects over the cells 1 to 93 by remainders, the same way in each run.
        // Object 100 is of kind 241 and stands at 74, 72.
        for (int i = 0; i < 2000; ++i)
            settlement->objects.push_back(settlement->Make(kinds[i % std::size(kinds)],
                                                           static_cast<float>(1 + i * 37 % 93),
                                                           static_cast<float>(1 + i * 61 / 37 % 93)));
        // Ten people in each of five rows, from 30 to 66 along x and from 30 to 62 along y.
        for (int i = 0; i < 50; ++i)
            settlement->characters.push_back(settlement->MakeCharacter(1 + i % 3, 30 + static_cast<float>(i % 10) * 4,
                                                                       30 + static_cast<float>(i / 10) * 8, "goSE"));
        settlement->walk = [this](float frames) {
            // Walks forward for 400 calls and back for the next 400. With `frames` at 1 that is 20
            // cells each way, so even those who start at 66 stay on the grid.
            const float step = frame++ / 400 % 2 ? -0.05f : 0.05f;
            for (auto& walker : settlement->characters) walker->Move(walker->isoX() + step * frames, walker->isoY());
        };
        settlement->Draw();
        CameraController::cameraTransform()->SetPosition(IsometricUtil::WorldToScreen(48, 48));
        // OwnWork looks up this group to hide the whole world at once.
        world()->Add<FadeGroup>();
    }
    SceneObject* world() const { return LocationViewController::worldView->node; }
    Ref<Settlement> settlement = New<Settlement>(Screen::InMemory(width, height));
    int frame = 0;
};

Crowd& crowd() {
    // Built at the first call and never freed. The walk function holds a pointer to this Crowd,
    // which therefore must neither move nor go away.
    static Crowd& crowd = *new Crowd;
    return crowd;
}

// All but the drawing: everything is clear, so the last step falls away.
void OwnWork(benchmark::State& state) {
    auto* fade = crowd().world()->Get<FadeGroup>();
    fade->SetAlpha(0);
    for (auto _ : state) Engine::Step(1 / 60.f);
    // The scene is shared, so the world must be visible again for the benchmarks that follow.
    fade->SetAlpha(1);
}

void WholeFrame(benchmark::State& state) {
    // Builds the settlement before the timing starts, if no other benchmark has done so.
    crowd();
    for (auto _ : state) Engine::Step(1 / 60.f);
}

// The same pictures by bare calls: the ground, then everything in its order.
void BareCalls(benchmark::State& state) {
    struct Picture {
        SDL_Texture* texture;
        SDL_Rect from;
        SDL_FRect to;
    };
    SDL_Surface* target = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(target);
    // Has to come before the textures are created, since SDL reads the hint then.
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    std::map<Texture*, SDL_Texture*> textures;
    std::vector<std::pair<std::array<int, 3>, Picture>> pictures;
    crowd().world()->Visit([&](const SceneObject& object) {
        auto* sprite = object.Get<SpriteView>();
        if (!sprite || !sprite->sprite() || !sprite->running()) return object.activeInTree();
        const Rect at = CameraController::camera()->view().Bounds(sprite->bounds());
        if (at.right() < 0 || at.x > width || at.top() < 0 || at.y > height) return true;
        Texture* texture = sprite->sprite()->texture;
        // One SDL copy for each texture, however many sprites share it: a new entry in the map is
        // null and gets filled once.
        SDL_Texture*& copy = textures[texture];
        if (!copy) {
            copy = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, texture->width,
                                     texture->height);
            SDL_UpdateTexture(copy, nullptr, texture->pixels(), texture->width * 4);
            SDL_SetTextureBlendMode(copy, SDL_BLENDMODE_BLEND);
        }
        const Rect& r = sprite->sprite()->rect;
        auto* group = object.GetAbove<DrawGroup>();
        // The source row is counted from the top, while the rect counts from the bottom and may
        // have a negative height; the larger of its two ends is the upper edge. With a texture 256
        // high, y = 100 and height -40, the copy starts at row 156 and takes 40 rows. The target
        // is turned over in the same way.
        pictures.push_back(
            {{sprite->layer, group ? group->order : 0, sprite->order},
             {copy,
              {int(r.x), int(float(texture->height) - std::max(r.y, r.top())), int(r.width), int(std::abs(r.height))},
              {at.x, height - at.top(), at.width, at.height}}});
        return true;
    });
    // Compares layer, then group order, then sprite order. The sort is stable, so pictures with
    // equal keys stay in the order in which the scene was visited.
    std::ranges::stable_sort(pictures, {}, [](auto& picture) { return picture.first; });
    for (auto _ : state) {
        SDL_RenderClear(renderer);
        for (auto& [order, picture] : pictures) SDL_RenderCopyF(renderer, picture.texture, &picture.from, &picture.to);
        SDL_RenderPresent(renderer);
    }
    state.counters["pictures"] = static_cast<double>(pictures.size());
    for (auto& [texture, copy] : textures) SDL_DestroyTexture(copy);
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(target);
}

// The three share one world in which people walk on with each step, so BareCalls draws the moment
// at which it finds them.
BENCHMARK(OwnWork)->Unit(benchmark::kMillisecond);
BENCHMARK(BareCalls)->Unit(benchmark::kMillisecond);
BENCHMARK(WholeFrame)->Unit(benchmark::kMillisecond);
}  // namespace

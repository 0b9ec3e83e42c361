/*
 * Draws the same scenes twice, with the game's own drawing and through SDL's OpenGL renderer, and
 * compares the pictures byte by byte. The story game runs a step and draws to the engine's screen,
 * then the scene is drawn again into a separate window. Small differences are allowed, large ones
 * only in a few places.
 */
#include <SDL.h>
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>
#include "engine/Engine.h"
#include "engine/graphics/Graphics.h"
#include "engine/records/Record.h"
#include "engine/scene/World.h"
#include "tests/story/StoryGame.h"

namespace {
Ref<Texture> PictureOf(Screen* screen) {
    // The process id keeps test processes that run side by side from overwriting each other's
    // picture.
    const std::string path = testing::TempDir() + "graphics-chip-" + std::to_string(getpid()) + ".png";
    EXPECT_TRUE(screen->SavePng(path));
    auto picture = Texture::Decode(ReadFile(path));
    std::filesystem::remove(path);
    return picture;
}
}  // namespace

// Most players have a graphics chip, all other tests have none. Mesa imitates one.
TEST(GraphicsChipTest, DrawsWhatOurOwnDrawingShows) {
#if defined(__has_feature)
#if __has_feature(address_sanitizer)
    GTEST_SKIP() << "Mesa leaves memory behind";
#endif
#endif
    // SDL reads both variables when it starts its video and makes a renderer, so they have to be
    // set before the window opens.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_RENDER_DRIVER", "opengl", 1);
    const World world = LoadWorld("content/world", StoryGame::firstMorning, {});
    StoryGame game(world, {});
    game.Open();
    const auto chip = Screen::OpenWindow("", 1280, 720);
    ASSERT_TRUE(SDL_GetRenderer(SDL_GetWindowFromID(1))) << SDL_GetError();
    std::string fault;
    for (const char* step : {"ready", "tap object 4"}) {
        SCOPED_TRACE(step);
        ASSERT_TRUE(game.Run(step, fault) && game.Run("wait 1", fault)) << fault;
        const auto own = PictureOf(Engine::screen());
        DrawScene(chip->BeginFrame(Color::Hex(0x8FC257)));
        chip->EndFrame();
        const auto other = PictureOf(chip);
        ASSERT_TRUE(own && other && own->width == other->width && own->height == other->height);
        // Four bytes for each pixel: 1280 by 720 gives 3686400 values. Even a difference of 255 in
        // each would add up to about 940 million, which fits an int.
        const int count = own->width * own->height * 4;
        int sum = 0, strayCount = 0;
        for (int i = 0; i < count; ++i) {
            const int difference = std::abs(own->pixels()[i] - other->pixels()[i]);
            sum += difference;
            strayCount += difference > 24;
        }
        // The mean difference has to stay below one step of 255. At 1280 by 720 fewer than 3686
        // values may differ by more than 24.
        EXPECT_LT(sum, count);
        EXPECT_LT(strayCount, count / 1000);
    }
}

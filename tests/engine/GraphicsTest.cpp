/*
 * Draws into small screens in memory and compares single pixels, and measures texts without
 * drawing them. A frame runs from BeginFrame through the painter's calls to EndFrame, and pixels
 * are read only after that. The painter keeps its matrix, clips, tint and grey from one call to
 * the next, so their order within a test matters. Painter and PixelAt count y upwards, while the
 * pixels of a texture start with the top row. Decoding of PNG and JPEG, colour names and emoji are
 * checked on their own.
 */
#include <gtest/gtest.h>
#include <turbojpeg.h>
#include <unistd.h>
#include "engine/graphics/Theme.h"

namespace {

// Packs a colour as 0xRRGGBB for comparison. Adding 0.5 rounds to the nearest step, so 0.5 becomes
// 128, or 0x80; alpha is dropped.
int Hex(const Color& c) { return int(c.r * 255 + 0.5f) << 16 | int(c.g * 255 + 0.5f) << 8 | int(c.b * 255 + 0.5f); }

// Red over green, blue over white: 2 x 2 squares of 8.
Ref<Texture> Squares() {
    std::vector<uint8_t> pixels;
    for (int y = 0; y < 16; ++y)
        for (int x = 0; x < 16; ++x) {
            // The loop below takes the lowest byte first, so these read as alpha, blue, green,
            // red: 0xff0000ff is opaque red and 0xffff0000 opaque blue.
            uint32_t color = y < 8 ? (x < 8 ? 0xff0000ff : 0xffff0000) : (x < 8 ? 0xff00ff00 : 0xffffffff);
            for (int k = 0; k < 4; ++k) pixels.push_back(uint8_t(color >> 8 * k));
        }
    return New<Texture>(16, 16, std::move(pixels));
}

struct GraphicsTest : testing::Test {
    Ref<Screen> screen = Screen::InMemory(100, 60);
    // Comes from the screen, so it has to be declared after it. The frame is already open when a
    // test begins.
    Painter& painter = screen->BeginFrame(Color::Hex(0x000000));
    int At(int x, int y) { return Hex(screen->PixelAt(x, y)); }
};

struct TextTest : testing::Test {
    TextLayout text;
    TextStyle style;
    // Hands over the style along with the words, so a test changes style first and then calls
    // this.
    void Set(const std::string& words) {
        text.SetStyle(style);
        text.SetText(words);
    }
    // Divides the height by that of one line, which holds as long as the text keeps its full size.
    int Lines(float width) { return int(text.Preferred(width).y / (style.size * style.lineHeight) + 0.5f); }
};

}  // namespace

TEST_F(GraphicsTest, SpritesOfEitherHeightStandUpright) {
    auto texture = Squares();
    // The left half, once from its lower left corner, once hanging down from its upper one. Both stand on (20, 10).
    auto up = New<Sprite>(texture, Rect{0, 0, 8, 16}, Vec2{0.5f, 0});
    // A negative height runs from y 16 down to 0, so this covers the same part of the texture.
    // With the pivot at 1, the far end of that run, its bounds equal those of the other sprite.
    auto down = New<Sprite>(texture, Rect{0, 16, 8, -16}, Vec2{0.5f, 1});
    EXPECT_EQ(down->rect.height, -16);
    for (Sprite* sprite : {up.get(), down.get()}) {
        EXPECT_EQ(sprite->bounds(), (Rect{-4, 0, 8, 16}));
        // One is drawn at x 20 and the other at x 40; each then covers y from 10 up to, but not
        // including, 26.
        painter.matrix = Matrix::Of({sprite == up ? 20.f : 40.f, 10}, 0, {1, 1});
        painter.DrawSprite(sprite);
    }
    painter.matrix = Matrix::Of({90, 10}, 0, {-2, 2});  // mirrored and doubled
    painter.DrawSprite(New<Sprite>(texture, Rect{0, 0, 16, 16}, Vec2{0, 0}));
    screen->EndFrame();
    for (int x : {20, 40}) {
        EXPECT_EQ(At(x, 12), 0x00ff00);
        EXPECT_EQ(At(x, 24), 0xff0000);
        EXPECT_EQ(At(x, 9), 0);
        EXPECT_EQ(At(x, 26), 0);
    }
    // The mirrored sprite reaches from x 90 leftwards to 58. Pixel 86 lies 4 from its origin,
    // which is 2 in the texture and green; pixel 62 lies 28 away, which is 14 and white.
    EXPECT_EQ(At(86, 14), 0x00ff00);
    EXPECT_EQ(At(62, 14), 0xffffff);
}

TEST_F(GraphicsTest, NestedClipsIntersect) {
    painter.PushClip({10, 10, 30, 30});
    // Together with the first clip this leaves x 20 to 40 and y 10 to 30. The rectangle asked
    // about next ends at x 15, so it is out of sight.
    painter.PushClip({20, 0, 60, 30});
    EXPECT_FALSE(painter.Visible({0, 0, 15, 60}));
    painter.DrawRect({0, 0, 100, 60}, Color::Hex(0xff0000));
    painter.PopClip();
    // Only the first clip holds again, so the green shows from y 10 to 12 and leaves the red at y
    // 12 alone.
    painter.DrawRect({0, 0, 100, 12}, Color::Hex(0x00ff00));
    painter.PopClip();
    painter.DrawRect({90, 50, 5, 5}, Color::Hex(0x0000ff));
    screen->EndFrame();
    struct {
        int x, y, color;
    } cases[] = {{20, 12, 0xff0000}, {39, 29, 0xff0000}, {40, 20, 0}, {19, 20, 0},
                 {25, 30, 0},        {10, 11, 0x00ff00}, {9, 11, 0},  {92, 52, 0x0000ff}};
    for (auto [x, y, color] : cases) EXPECT_EQ(At(x, y), color) << x << ", " << y;
}

TEST_F(GraphicsTest, FillsTintsAndGreys) {
    auto texture = Squares();
    auto white = New<Sprite>(texture, Rect{8, 0, 8, 8});
    painter.DrawFilled(white, {0, 0, 20, 20}, Fill::Horizontal, 0.5f);
    painter.DrawFilled(white, {20, 0, 20, 20}, Fill::Vertical, 0.5f);
    // The fill turns clockwise from the top around (50, 10), and 0.3 of a turn is 108 degrees.
    // Pixel (58, 9) at about 93 degrees is still filled, (54, 4) at about 141 is not.
    painter.DrawFilled(white, {40, 0, 20, 20}, Fill::Radial, 0.3f);
    painter.tint = {1, 1, 1, 0.5f};
    painter.DrawRect({60, 0, 20, 20}, Color::Hex(0xff0000));
    // Without this the grey square would be drawn half transparent too.
    painter.tint = {};
    painter.grey = 1;
    // The lower left square of the texture is pure green, which turns into a grey of 149, or 0x95.
    painter.DrawSprite(New<Sprite>(texture, Rect{0, 0, 8, 8}), Rect{80, 0, 20, 20});
    screen->EndFrame();
    struct {
        int x, y, color;
    } cases[] = {{5, 10, 0xffffff}, {15, 10, 0}, {30, 5, 0xffffff}, {30, 15, 0},        {54, 15, 0xffffff},
                 {58, 9, 0xffffff}, {54, 4, 0},  {45, 10, 0},       {70, 10, 0x800000}, {90, 10, 0x959595}};
    for (auto [x, y, color] : cases) EXPECT_EQ(At(x, y), color) << x << ", " << y;
}

TEST_F(GraphicsTest, WindowsOpenFromNothing) {
    auto scene = Squares();
    // Covers a scale of exactly zero, where the matrix cannot be inverted, and sizes far below a
    // pixel. Only the last plates, 1600 by 800 around the middle, have to leave something to see
    // there.
    for (float scale : {0.f, 1e-6f, 0.0005f, 0.002f, 0.01f, 0.1f, 4.f})
        for (float degrees : {0.f, 10.f}) {
            painter.matrix = Matrix::Of({50, 30}, degrees, {scale, scale});
            theme.DrawPlate(painter, Plate::Hero, {-200, -100, 400, 200}, PlateState::Rest, scene);
        }
    screen->EndFrame();
    EXPECT_NE(At(50, 30), 0);
}

TEST_F(GraphicsTest, PicturesSurvivePngAndBadOnesGiveNone) {
    painter.DrawTexture(Squares(), {10, 10, 16, 16});
    screen->EndFrame();
    // The process id keeps test runs that go on side by side from overwriting each other's
    // picture.
    std::string path = testing::TempDir() + "graphics-test-" + std::to_string(getpid()) + ".png";
    ASSERT_TRUE(screen->SavePng(path));
    FILE* file = fopen(path.c_str(), "rb");
    std::string bytes(100000, 0);
    // Cut to what was really read; zeros left at the end would no longer be the file as saved.
    bytes.resize(fread(bytes.data(), 1, bytes.size(), file));
    fclose(file);
    remove(path.c_str());
    auto texture = Texture::Decode(bytes);
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->width, 100);
    // Row 40 from the top is y 19 on the screen, within the red that spans y 18 to 26. Each pixel
    // takes four bytes, the first of them red.
    EXPECT_EQ(texture->pixels()[(40 * 100 + 12) * 4 + 0], 255);  // red, in the upper half
    const auto sliced = New<Texture>(std::vector{bytes, bytes}, 100, 2 * texture->height);
    for (int slice : {0, 1}) {
        // The slices lie one below the other, 60 rows each, so the same red pixel turns up in rows
        // 40 and 100.
        const size_t row = static_cast<size_t>(slice * texture->height + 40);
        EXPECT_EQ(sliced->pixels()[(row * 100 + 12) * 4], 255) << slice;
    }
    EXPECT_FALSE(Texture::Decode(bytes.substr(0, 40)));
    EXPECT_FALSE(Texture::Decode("no picture"));
}

TEST(PictureTest, PhotosAreReadAsFarAsTheyGo) {
    const std::vector<uint8_t> red = [] {
        std::vector<uint8_t> pixels;
        for (int i = 0; i < 64 * 64; ++i) pixels.insert(pixels.end(), {200, 20, 30});
        return pixels;
    }();
    unsigned char* made = nullptr;
    unsigned long size = 0;
    tjhandle writer = tjInitCompress();
    // Starting from a null pointer and size 0, the library allocates the buffer itself, so tjFree
    // has to release it once the bytes are copied. The pitch of 0 means rows without padding.
    ASSERT_EQ(tjCompress2(writer, red.data(), 64, 0, 64, TJPF_RGB, &made, &size, TJSAMP_420, 90, 0), 0);
    const std::string photo(reinterpret_cast<char*>(made), size);
    tjFree(made);
    tjDestroy(writer);
    // A photo that lacks its last 8 bytes still has to give a picture. JPEG loses some precision,
    // hence the tolerance of 8.
    for (const std::string& bytes : {photo, photo.substr(0, size - 8)}) {
        auto texture = Texture::Decode(bytes);
        ASSERT_TRUE(texture);
        EXPECT_EQ(texture->width, 64);
        EXPECT_NEAR(texture->pixels()[0], 200, 8);
        EXPECT_NEAR(texture->pixels()[2], 30, 8);
    }
    EXPECT_FALSE(Texture::Decode(photo.substr(0, 30)));
}

TEST_F(TextTest, BreaksLinesInEveryLanguage) {
    struct {
        const char* words;
        // A range, since where a line breaks depends on glyph widths. The Thai and Japanese texts
        // have no spaces, and the German word is wider than a line, so they must break elsewhere.
        int least, most;
    } cases[] = {{"one", 1, 1},
                 {"one\ntwo\n\nfour", 4, 4},
                 {"Harvest the wheat before it rains", 2, 3},
                 {"Donaudampfschifffahrtsgesellschaft", 2, 3},
                 {"ลูกค้าต้องการขนมปังสดใหม่ทุกเช้า", 2, 3},
                 {"毎朝、新鮮なパンをお客さんに届けましょう。", 3, 4},
                 {"Доставь хлеб на ярмарку сегодня", 2, 3},
                 {"a < b, <3 and <b>bold</b>", 1, 2}};
    for (auto [words, least, most] : cases) {
        Set(words);
        int lines = Lines(300);
        EXPECT_GE(lines, least) << words;
        EXPECT_LE(lines, most) << words;
        EXPECT_LE(text.Preferred(300).x, 300.5f) << words;
        Vec2 free = text.Preferred();
        EXPECT_EQ(text.Preferred(free.x), free) << words;  // what was measured fits
    }
}

TEST_F(TextTest, DropsTagsButKeepsTheirText) {
    auto width = [&](const std::string& words) {
        Set(words);
        return text.Preferred().x;
    };
    // Equal widths serve as proof that the same text is left, without a look into the layout.
    EXPECT_EQ(width("<color=#ff0000>Ripe</color> <b>now</b><unknown a=\"1\">!"), width("Ripe now!"));
    EXPECT_GT(width("2 < 3 > 1"), width("2 "));
    EXPECT_EQ(width("<sprite=0>"), width("∞"));
    EXPECT_EQ(width("<sprite=7>"), 0);
    // Each of the two broken bytes becomes one replacement character, U+FFFD, which is three bytes
    // in UTF-8.
    EXPECT_EQ(width("\xff\xc3"), width("\xef\xbf\xbd\xef\xbf\xbd"));
}

TEST_F(TextTest, ShrinksUntilItFits) {
    style.size = 40;
    style.smallest = 10;
    style.wrap = false;
    Set("Wonderful harvest");
    // Half the width at size 40 calls for about size 20, which is still above the smallest
    // allowed.
    Rect room{0, 0, text.Preferred().x / 2, 60};
    EXPECT_NEAR(text.Bounds(room).width, room.width, 0.5f);
    style.wrap = true;
    Set("Wonderful harvest of the whole long summer by the river");
    Rect bounds = text.Bounds({0, 0, 200, 100});
    EXPECT_LE(bounds.height, 115);
    EXPECT_LE(bounds.width, 200.5f);
    // The lower limit catches a text that shrinks much further than the room demands.
    EXPECT_GT(bounds.height, 60);
}

TEST_F(TextTest, DrawsColoursWhereTheirTagsSay) {
    struct {
        const char* words;
        float from, to;  // where the green is, in shares of the line
    } cases[] = {{"MMM<color=#00ff00>MMM</color>MMM", 0.3f, 0.7f},
                 {"<color=#00ff00>שלום</color> עולם", 0.45f, 1},  // read leftwards
                 {"שלום <color=#00ff00>12</color> עולם", 0.3f, 0.7f},
                 {"one <color=#00ff00>שלום</color> עולם two", 0.45f, 0.8f}};
    style.size = 30;
    for (auto [words, from, to] : cases) {
        auto screen = Screen::InMemory(300, 60);
        Painter& painter = screen->BeginFrame(Color::Hex(0x000000));
        Set(words);
        float width = text.Preferred().x;
        text.Draw(painter, {0, 0, 300, 60});
        screen->EndFrame();
        int white = 0, green = 0, stray = 0;
        for (int x = 0; x < 300; ++x)
            for (int y = 0; y < 60; ++y) {
                int color = Hex(screen->PixelAt(x, y));
                bool inside = x > width * from && x < width * to;
                // Only full colours count, so the blended pixels at the edges of the glyphs fall
                // under neither.
                white += color == 0xffffff;
                green += color == 0x00ff00;
                stray += color == 0x00ff00 && !inside;
            }
        EXPECT_TRUE(white && green && !stray) << words << ": " << white << ", " << green << ", " << stray;
    }
}

TEST(ColorTest, ParsesOnlyColours) {
    struct {
        const char* text;
        // -1 marks a text that must be refused, in which case the colour passed in stays
        // untouched.
        int color;
    } cases[] = {{"#ff8000", 0xff8000}, {"#FA9", 0xffaa99}, {"#11223344", 0x112233}, {"red", 0xff0000},
                 {"ff8000", -1},        {"#12", -1},        {"#gg0000", -1},         {"", -1}};
    for (auto [text, wanted] : cases) {
        Color color = Color::Hex(0x010203);
        EXPECT_EQ(Color::Parse(text, &color), wanted >= 0) << text;
        EXPECT_EQ(Hex(color), wanted >= 0 ? wanted : 0x010203) << text;
    }
}

TEST(EmojiTest, GivesTheSamePictureOrNone) {
    EXPECT_EQ(EmojiSprite("🌾")->size(), (Vec2{136, 128}));
    // Asking twice has to give the very same sprite, not an equal one.
    EXPECT_EQ(EmojiSprite("🌾"), EmojiSprite("🌾"));
    // Several code points held together by a joiner, which have to be found as one picture.
    EXPECT_TRUE(EmojiSprite("👩‍🌾"));
    EXPECT_FALSE(EmojiSprite("wheat"));
    EXPECT_FALSE(EmojiSprite(""));
}

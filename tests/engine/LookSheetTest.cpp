/*
 * Draws the theme's plates, signs and text styles on a sheet, saves it at three sizes for the eye,
 * and compares a few pixels whose colours are known. DrawSheet opens the frame, points the shared
 * painter at it, and lets the small helpers draw through that pointer. Sheet places count
 * downwards from the top and are turned into the painter's upward y by At. A second test has its
 * own canvas and looks for seams within one plate at many zooms and sizes.
 */
#include <gtest/gtest.h>
#include "engine/graphics/Theme.h"

// Every plate and style on one picture: open build/look-sheet-*.png after a change to the theme.
namespace {
// Set by DrawSheet before any helper draws. It points into the screen of that sheet and is of no
// use once the screen is gone.
Painter* painter;

// Places count from the upper left corner of a canvas of 1920 x 1080.
Rect At(float x, float y, float width, float height) { return {x, 1080 - y - height, width, height}; }

// The alignment given here replaces the one in the style, which is a copy, so the theme's own
// style stays as it is.
void Text(const std::string& text, TextStyle style, const Rect& rect, Align align) {
    TextLayout layout;
    style.align = align;
    layout.SetStyle(style);
    layout.SetText(text);
    layout.Draw(*painter, rect);
}
void Text(const std::string& text, const std::string& style, const Rect& rect, Align align = Align::Center) {
    Text(text, theme.Style(style), rect, align);
}

void Emoji(const std::string& emoji, const Rect& rect) {
    // The smaller ratio fits the whole picture of 136 x 128 into the rectangle. In 60 x 60 it is
    // 60 / 136, or about 0.44, which gives 60 x 56 around the middle.
    float k = std::min(rect.width / 136, rect.height / 128);
    Vec2 middle = rect.center();
    painter->DrawSprite(EmojiSprite(emoji), Rect{middle.x - 68 * k, middle.y - 64 * k, 136 * k, 128 * k});
}

void Button(Plate plate, const std::string& text, Rect rect, PlateState state = PlateState::Rest) {
    Matrix before = painter->matrix;
    // Shrinks a pressed button around its own centre. The rightmost matrix acts first: the centre
    // moves to the origin, the scale applies, and the centre moves back. Scaling alone would also
    // shift the button towards the corner of the sheet.
    if (state == PlateState::Pressed)
        painter->matrix =
            before * Matrix::Of(rect.center(), 0, {0.92f, 0.92f}) * Matrix::Of(rect.center() * -1, 0, {1, 1});
    theme.DrawPlate(*painter, plate, rect, state);
    // Leaves out the lowest 8 units, where the button has its lip, so the caption is centred on
    // the face above.
    Text(text, theme.ButtonStyle(plate, state), {rect.x, rect.y + 8, rect.width, rect.height - 8}, Align::Center);
    // The matrix also carries the scale of the sheet, so it must be put back for whatever is drawn
    // next.
    painter->matrix = before;
}

Ref<Screen> DrawSheet(int width, int height) {
    auto screen = Screen::InMemory(width, height);
    painter = &screen->BeginFrame(Color::Hex(0xfbf0da));
    // Only the height decides. At 1024 x 768 the scale is about 0.71 and just 1440 of the 1920
    // units fit across, so the right part is cut off; at 2340 x 1080 some background is left over.
    float scale = height / 1080.f;
    painter->matrix = Matrix::Of({}, 0, {scale, scale});

    TextStyle label = theme.Style("small");
    label.color = Color::Hex(0x24686c);
    Text("Colours", label, At(48, 28, 800, 40), Align::Left);
    Text("Buttons: main, plain, premium, quiet; at rest, pressed, disabled", label, At(48, 214, 1200, 40), Align::Left);
    Text("Plates", label, At(48, 640, 800, 40), Align::Left);
    Text("Type: Quicksand Bold", label, At(1400, 214, 500, 40), Align::Left);
    Text("Small parts", label, At(1400, 610, 500, 40), Align::Left);

    const uint32_t colors[] = {0x24686c, 0x43a39b, 0xfffcf4, 0xfaeed6, 0xf1e1c3, 0x4b3324,
                               0x6b5140, 0x64ae38, 0xfbcb63, 0x8a57c4, 0xe1603f};
    for (int i = 0; i < 11; ++i) painter->DrawRect(At(48 + i * 162, 78, 148, 94), Color::Hex(colors[i]));

    const Plate buttons[] = {Plate::MainButton, Plate::PlainButton, Plate::PremiumButton, Plate::QuietButton};
    const char* names[] = {"Deliver", "Keep it", "💎 12", "Help"};
    for (int i = 0; i < 4; ++i) {
        Button(buttons[i], names[i], At(48 + i * 330, 264, 300, 100));
        Button(buttons[i], names[i], At(48 + i * 330, 390, 300, 100), PlateState::Pressed);
    }
    Button(Plate::MainButton, "Deliver", At(48, 516, 300, 100), PlateState::Disabled);
    theme.DrawPlate(*painter, Plate::CloseButton, At(378, 516, 108, 108));
    // 33 units from either side, but 30 from the top and 36 from the bottom: like the captions,
    // signs on buttons sit a little above the middle because of the lip.
    theme.DrawSign(*painter, Sign::Cross, At(411, 546, 42, 42), {}, 3.5f, Color::Hex(0x86301b));
    theme.DrawPlate(*painter, Plate::QuietButton, At(708, 516, 108, 108));
    Emoji("🎵", At(732, 536, 60, 60));
    theme.DrawPlate(*painter, Plate::PlainButton, At(850, 516, 108, 108));
    Emoji("🔨", At(874, 536, 60, 60));

    theme.DrawPlate(*painter, Plate::Frame, At(48, 690, 300, 220));
    // Lies 18 units inside the frame at the left, right and bottom. The strip left above it holds
    // the title, which ends at 766 where the paper begins.
    theme.DrawPlate(*painter, Plate::Paper, At(66, 766, 264, 126));
    TextStyle title = theme.Style("title");
    title.size = 38;
    Text("Window", title, At(48, 694, 300, 72), Align::Center);
    theme.DrawPlate(*painter, Plate::Inset, At(382, 690, 150, 220));
    const PlateState states[] = {PlateState::Rest, PlateState::Chosen, PlateState::Done, PlateState::Locked};
    const char* captions[] = {"card", "chosen", "done", "locked"};
    for (int i = 0; i < 4; ++i) {
        theme.DrawPlate(*painter, Plate::Card, At(566 + i * 184, 690, 150, 210), states[i]);
        Text(captions[i], "small", At(566 + i * 184, 912, 150, 40));
    }

    Text("Title 52", "title", At(1400, 264, 500, 70), Align::Left);
    Text("Heading 42", "heading", At(1400, 340, 500, 54), Align::Left);
    Text("Text 35, wraps softly in lines of one and a third", "text", At(1400, 390, 420, 94), Align::Left);
    Text("Small 30, never less", "small", At(1400, 486, 500, 38), Align::Left);
    Text("1,250 on pictures", "number", At(1400, 520, 500, 54), Align::Left);

    // The chosen tab begins 8 units higher than the other two, but all end at 760 and so stand on
    // one line.
    theme.DrawPlate(*painter, Plate::Tab, At(1400, 660, 124, 100), PlateState::Chosen);
    theme.DrawPlate(*painter, Plate::Tab, At(1538, 668, 124, 92));
    theme.DrawPlate(*painter, Plate::Tab, At(1676, 668, 124, 92));
    Emoji("🌾", At(1400, 676, 124, 68));
    Emoji("🍞", At(1538, 680, 124, 68));
    Emoji("🪵", At(1676, 680, 124, 68));
    // Overlaps the upper right corner of the second tab, so it has to be drawn after it.
    theme.DrawPlate(*painter, Plate::Badge, At(1622, 654, 52, 52));
    Text("3", "badge", At(1622, 654, 52, 52));
    theme.DrawPlate(*painter, Plate::Bar, At(1408, 793, 220, 46));
    // The filling is drawn as wide as the bar and cut off at 128 of 220 units. That way its left
    // end keeps its shape at any share, where a narrower plate would squeeze it.
    painter->PushClip(At(1408, 793, 128, 46));
    theme.DrawPlate(*painter, Plate::BarFilling, At(1408, 793, 220, 46));
    painter->PopClip();
    // Comes after the clip is gone, or the caption would be cut off with the filling.
    Text("5 / 8", "bar", At(1408, 793, 220, 46));
    theme.DrawPlate(*painter, Plate::Pill, At(1662, 786, 212, 60));
    Text("⏳ 2h 40m", "timer", At(1662, 786, 212, 60));
    theme.DrawPlate(*painter, Plate::Hud, At(1408, 874, 216, 68));
    Emoji("🪙", At(1406, 868, 78, 78));
    Text("12,480", "timer", At(1484, 874, 116, 68));
    theme.DrawPlate(*painter, Plate::CheckBox, At(1659, 878, 60, 60));
    theme.DrawSign(*painter, Sign::Tick, At(1667, 886, 44, 44), Color::Hex(0x64ae38));
    theme.DrawPlate(*painter, Plate::Tooltip, At(1400, 970, 460, 62));
    Text("Tooltip: grows in 5 minutes", "tooltip", At(1426, 970, 420, 62), Align::Left);

    theme.DrawPlate(*painter, Plate::Hero, At(382, 950, 300, 120));
    Emoji("🐄", At(382, 956, 300, 104));
    Text("ลูกค้าต้องการขนมปังสดใหม่ทุกเช้า", "text", At(720, 960, 300, 110), Align::Left);
    Text("毎朝、新鮮なパンをお客さんに届けましょう。", "text", At(1040, 960, 320, 110), Align::Left);
    // The frame has to be finished before the caller saves the picture or reads its pixels.
    screen->EndFrame();
    return screen;
}
}  // namespace

TEST(LookSheet, ShowsEveryPlateAtAnySize) {
    for (auto [width, height] : {std::pair{1280, 720}, {2340, 1080}, {1024, 768}}) {
        auto screen = DrawSheet(width, height);
        // The path is relative, so the test has to run where a build folder exists.
        ASSERT_TRUE(screen->SavePng("build/look-sheet-" + std::to_string(width) + ".png"));
        float scale = height / 1080.f;
        // Takes places as At does, from the upper left, and scales them to pixels. The places
        // below stay left of 1440, so they are in sight at the narrowest size too.
        auto at = [&](float x, float y) {
            Color color = screen->PixelAt(int(x * scale), int((1080 - y) * scale));
            return int(color.r * 255 + 0.5f) << 16 | int(color.g * 255 + 0.5f) << 8 | int(color.b * 255 + 0.5f);
        };
        EXPECT_EQ(at(20, 1060), 0xfbf0da);
        // The first button spans 264 to 364, so 357 is 7 units above its lower edge.
        EXPECT_EQ(at(198, 357), 0x427f25);         // a button's lip
        EXPECT_EQ(at(450, 800), 0xf1e1c3);         // inset
        // The fourth card, which begins at 566 + 3 * 184 = 1118.
        EXPECT_EQ(at(1208, 690 + 105), 0xeadcc2);  // a locked card
    }
}

// Where a plate's halves meet, no pixel is left out: on a map that is zoomed, the middle may lie anywhere.
TEST(LookSheet, APlateHasNoGapInItsMiddle) {
    constexpr int step = 120;
    int gaps = 0;
    std::string where;
    for (float zoom = 0.7f; zoom < 2.5f; zoom += 0.13f) {
        auto screen = Screen::InMemory(1200, 720);
        Painter& canvas = screen->BeginFrame(Color::Hex(0xff0000));
        // The centres of a grid of 10 by 6 cells, each 120 pixels wide, which fills the canvas
        // exactly.
        auto middle = [](int column, int row) {
            return Vec2{step * (static_cast<float>(column) + 0.5f), step * (static_cast<float>(row) + 0.5f)};
        };
        // Dividing by the zoom cancels the matrix, so at each zoom the plates measure 41 to 100
        // pixels on the screen, one size per cell. Even the largest stays within its cell of 120.
        auto side = [zoom](int column, int row) { return (41 + static_cast<float>(row * 10 + column)) / zoom; };
        for (int row = 0; row < 6; ++row) {
            for (int column = 0; column < 10; ++column) {
                canvas.matrix = Matrix::Of(middle(column, row), 0, {zoom, zoom});
                const float size = side(column, row);
                theme.DrawPlate(canvas, Plate::Paper, {-size / 2, -size / 2, size, size});
            }
        }
        screen->EndFrame();
        for (int row = 0; row < 6; ++row) {
            for (int column = 0; column < 10; ++column) {
                const Vec2 at = middle(column, row);
                for (int i = -5; i < 5; ++i) {
                    const int x = static_cast<int>(at.x), y = static_cast<int>(at.y);
                    // One probe runs down a column 8 pixels left of the centre and crosses the
                    // level seam; the other runs along a row 8 pixels below and crosses the
                    // upright one. The paper is bright in green while the red background has none,
                    // so a gap shows as a low value.
                    if (screen->PixelAt(x - 8, y + i).g > 0.8f && screen->PixelAt(x + i, y - 8).g > 0.8f) continue;
                    ++gaps;
                    where = std::to_string(zoom) + " " + std::to_string(row) + " " + std::to_string(column);
                }
            }
        }
    }
    EXPECT_EQ(gaps, 0) << where;
}

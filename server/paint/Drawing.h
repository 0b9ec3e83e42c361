#pragma once
#include <cairo.h>
#include <string>
#include <string_view>
#include <vector>

struct Colour {
    double red = 0, green = 0, blue = 0, alpha = 0;
};
Colour Hex(std::string_view text, double alpha = 1);  // "#F08A66"
Colour Mix(Colour a, Colour b, double part);
Colour Shade(Colour cloth);  // its darker side

// From top to bottom of whatever it fills; without alpha it paints nothing.
struct Fill {
    Fill() = default;
    Fill(const char* one) : top(Hex(one)), bottom(top) {}
    Fill(const char* top, const char* bottom) : top(Hex(top)), bottom(Hex(bottom)) {}
    Fill(Colour one) : top(one), bottom(one) {}
    Fill(Colour top, Colour bottom) : top(top), bottom(bottom) {}
    Colour top, bottom;
};

struct Place {
    double x = 0, y = 0;
};  // units, y down
using Shape = std::vector<Place>;
inline Place At(double x, double y, double up = 0) { return {(x - y) * 16, (x + y) * 8 - up}; }  // from cells
inline Place Between(Place a, Place b, double part) { return {a.x + (b.x - a.x) * part, a.y + (b.y - a.y) * part}; }

struct Turn {
    double angle = 0;
    bool flip = false;
};

// A picture in the making. Its middle of measure is the back corner of an object's first cell.
class Drawing {
public:
    Drawing(Place corner, double width, double height, double scale);
    ~Drawing();
    Drawing(const Drawing&) = delete;

    void Draw(const Shape& shape, Fill fill, Fill line = {}, double width = 1);
    void Line(const Shape& shape, Fill line, double width = 1);                   // open, with round ends
    void Soft(const Shape& points, Fill fill, Fill line = {}, double width = 1);  // without corners
    void SoftLine(const Shape& points, Fill line, double width = 1);
    void Oval(Place middle, double across, double high, Fill fill, Fill line = {}, double width = 1);  // radii
    void Box(Place corner, double width, double height, double round, Fill fill, Fill line = {}, double lineWidth = 1);
    void Glow(Place middle, double across, double high, Colour colour, double core = 0);  // fades out to its edge
    // lies on the ground, in cells
    void Shadow(double x, double y, double radius, double alpha = .28);
    void Emoji(const std::string& text, Place foot, double size, Turn turn = {});  // stands on its foot
    void Finish(Fill fill, Fill line, double width);                               // paints the path made on `pen`

    cairo_t* pen;
    cairo_surface_t* surface;
    const Place corner;
    const double scale;
};

// The colour emoji font; pictures are made once and then shared by all threads.
void LoadEmoji(const std::vector<std::string>& texts);

#pragma once
#include <memory>
#include <string>
#include <vector>
#include "engine/core/Color.h"
#include "engine/core/Matrix.h"
#include "engine/core/NamedEnum.h"

class Painter;

NAMED_ENUM(Align, Left, Center, Right)
NAMED_ENUM(VerticalAlign, Top, Middle, Bottom)

struct TextStyle {
    float size = 35;
    float smallest = 0;  // the text shrinks down to this until it fits; 0: it keeps its size
    Color color;
    Color bottomColor = {-1, 0, 0, 0};  // a red below 0: one colour; otherwise each line runs from `color` to this one
    float outline = 0;                  // its width outside the letters
    Color outlineColor = {0, 0, 0, 1};
    float lineHeight = 1.25f;  // times the size
    bool bold = true;
    bool wrap = true;
    Align align = Align::Left;
    VerticalAlign vertical = VerticalAlign::Top;
    bool operator==(const TextStyle&) const = default;
};

// A text with its tags <color=#rrggbb> and <sprite=N>, broken into lines when first measured or drawn and kept until it
// changes. Unknown tags vanish, their text stays.
class TextLayout {
public:
    TextLayout();
    ~TextLayout();
    TextLayout(TextLayout&&) noexcept;
    TextLayout& operator=(TextLayout&&) noexcept;

    void SetText(const std::string& text);
    void SetStyle(const TextStyle& style);
    void SetSprites(std::vector<std::string> emoji);  // what <sprite=N> shows
    const std::string& text() const { return _text; }
    const TextStyle& style() const { return _style; }

    Vec2 Preferred(float width = 1e9f) const;  // at full size, lines no wider than this
    Rect Bounds(const Rect& rect) const;       // what the text covers when drawn there
    float SizeIn(const Rect& rect) const;      // that of its letters there
    void Draw(Painter& painter, const Rect& rect) const;

private:
    struct Lines;
    Lines& Read() const;
    const Lines& Fit(Vec2 room) const;
    std::string _text;
    TextStyle _style;
    std::vector<std::string> _sprites;
    mutable std::unique_ptr<Lines> _lines;
};

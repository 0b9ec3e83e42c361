/*
 * Makes sprites in code, from short descriptions in words and from formulas worked out pixel by
 * pixel. DrawnSprite looks its text up in a cache, tries it as a single emoji, and otherwise has
 * ReadWord take each word apart and DrawWord paint them in order onto one texture, later words
 * over earlier ones. The constructors of the effect and window sets fill pixel buffers of their
 * own instead and leave the finished sprites in their fields.
 */
#include "data/assets/SpriteSets.h"
#include <map>
#include "engine/graphics/Theme.h"

namespace {
struct Word {
    std::string what, state;
    Color color;
    bool colored = false, corner = false;
    float size = 1;
};

// Splits one word at its marks: "quiet-button*0.9#7CCBF2" gives what "quiet-button", size 0.9 and
// that colour, while "card:done" gives what "card" and state "done".
Word ReadWord(std::string text) {
    Word word;
    if (text[0] == '+') {
        word.corner = true;
        text.erase(0, 1);
    }
    // A text ends the reading here, so '*', '#' and ':' in it stay plain characters. Its '=' is
    // kept, because DrawWord knows a text by it.
    if (text[0] == '=') {
        word.what = text;
        return word;
    }
    // Size and colour may come in either order: the number ends at a '#', and the colour takes
    // just seven characters from its '#'.
    if (size_t at = text.find('*'); at != text.npos) word.size = std::strtof(text.c_str() + at + 1, nullptr);
    if (size_t at = text.find('#'); at != text.npos) word.colored = Color::Parse(text.substr(at, 7), &word.color);
    word.what = text.substr(0, text.find_first_of("*#"));
    if (size_t at = word.what.find(':'); at != text.npos) {
        word.state = word.what.substr(at + 1);
        word.what.resize(at);
    }
    return word;
}

// Given a whole description, this goes by its beginning: "badge =x2" counts, "card badge" doesn't.
bool IsRoundBadge(const std::string& word) { return word.starts_with("badge") || word.starts_with("good-badge"); }

void DrawWord(Painter& painter, const Word& word, float side) {
    // With a side of 128 and size 1, a corner word is 64 wide around (94.7, 33.3), which keeps it
    // just inside the picture.
    const Vec2 middle = word.corner ? Vec2{side * 0.74f, side * 0.26f} : Vec2{side / 2, side / 2};
    const float room = side * word.size * (word.corner ? 0.5f : 1);
    const Rect rect{middle.x - room / 2, middle.y - room / 2, room, room};
    static const std::map<std::string, Sign> signs = {
        {"cross", Sign::Cross}, {"plus", Sign::Plus}, {"tick", Sign::Tick}, {"left", Sign::Left},
        {"right", Sign::Right}, {"up", Sign::Up},     {"down", Sign::Down}};
    Plate plate;
    // The kinds are tried in this order: text, sign, plate, emoji. The emoji comes last, as the
    // lookup for whatever the others don't know.
    if (word.what[0] == '=') {
        TextStyle style = theme.Style("badge");
        style.size = side * 0.56f;
        style.align = Align::Center;
        style.vertical = VerticalAlign::Middle;
        TextLayout text;
        text.SetStyle(style);
        text.SetText(word.what.substr(1));
        text.Draw(painter, rect);
    } else if (auto sign = signs.find(word.what); sign != signs.end()) {
        theme.DrawSign(painter, sign->second, rect.Grown(-side * 0.05f), word.color, side * 0.035f,
                       Color::Hex(0x4b3324));
    } else if (Theme::PlateNamed(word.what, &plate)) {
        // At side 128 the edge is 11.52: a plate of size 1 shrinks to 104.96 both ways and starts
        // at x 11.52 and y 14.98, so it sits 0.3 of an edge off the middle.
        const float edge = side * 0.09f;
        static const std::map<std::string, PlateState> states = {{"done", PlateState::Done},
                                                                 {"locked", PlateState::Locked},
                                                                 {"chosen", PlateState::Chosen},
                                                                 {"disabled", PlateState::Disabled}};
        auto state = states.find(word.state);
        // The words of a picture share one painter, so the tint is put back after the plate;
        // otherwise it would colour the words that follow.
        const Color tint = painter.tint;
        if (word.colored) painter.tint = word.color;
        theme.DrawPlate(
            painter, plate,
            {rect.x + edge, rect.y + edge * 1.3f, rect.width - 2 * edge, rect.height - 2.3f * edge + edge * 0.3f},
            state == states.end() ? PlateState::Rest : state->second);
        painter.tint = tint;
    } else if (Sprite* emoji = EmojiSprite(word.what)) {
        // The width fills the room and the height follows the emoji's own proportions, centred on
        // the middle.
        const float high = rect.width * emoji->size().y / emoji->size().x;
        painter.DrawSprite(emoji, {rect.x, rect.center().y - high / 2, rect.width, high}, word.color);
    }
}
}  // namespace

Sprite* DrawnSprite(const std::string& words) {
    // The map is never destroyed, and its references keep the sprites, so the plain pointers
    // returned from here stay valid even while other statics are torn down.
    static auto& known = *new std::map<std::string, Ref<Sprite>>;
    auto [entry, isNew] = known.try_emplace(words);
    if (!isNew) return entry->second.get();
    // A single word without a size may be an emoji, whose own sprite then serves without any
    // painting. If none is found, the word is painted like the rest.
    if (words.find(' ') == words.npos && words.find('*') == words.npos) entry->second = EmojiSprite(words);
    if (entry->second) return entry->second.get();

    std::vector<Word> all;
    for (size_t at = 0; at < words.size();) {
        const size_t end = std::min(words.find(' ', at), words.size());
        all.push_back(ReadWord(words.substr(at, end - at)));
        at = end + 1;
    }
    const float pixels = 128, side = IsRoundBadge(words) ? 64 : pixels;  // a badge has its roundness at its own size
    // Both cases fill 128 pixels: a badge is laid out on 64 units at scale 2, other pictures on
    // 128 units at scale 1. The sprite's rectangle below relies on that.
    Ref<Texture> texture = PaintTexture({side, side}, pixels / side, [&](Painter& painter) {
        for (auto& word : all) DrawWord(painter, word, side);
    });
    const KeptForGood kept;
    entry->second = New<Sprite>(texture, Rect{0, 0, pixels, pixels}, Vec2{0.5f, 0.5f}, 1.f);
    Plate plate;
    // A lone plate, with or without state or colour, gets borders of 56, which leaves 16 of its
    // 128 pixels between them. With a second word there is no border.
    if (all.size() == 1 && Theme::PlateNamed(all[0].what, &plate)) entry->second->border = {56, 56, 56, 56};
    return entry->second.get();
}

Sprite* CardsSprites::GetCardSpriteById(CardColors cardColors) const {
    switch (cardColors) {
        case CardColors::Green: return CardStyleGreen;
        case CardColors::Blue: return CardStyleBlue;
        case CardColors::Red: return CardStyleRed;
        case CardColors::Yellow: return CardStyleYellow;
        case CardColors::Violet: return CardStyleViolet;
        case CardColors::Orange: return CardStyleOrange;
        default: return CardStyleBase;
    }
}

// A round picture of one colour; `cover` gives its alpha by the place, each axis from -1 to 1.
static Ref<Sprite> SoftSprite(const Color& color, float (*cover)(Vec2)) {
    constexpr int side = 128;
    std::vector<uint8_t> rgba;
    for (float y = 0.5f; y < side; ++y)
        for (float x = 0.5f; x < side; ++x) {
            // The loops start at 0.5 to sample pixel centres, so the places run from about -0.992
            // to 0.992. The clamp lets the formulas overshoot: a value outside the byte's range
            // must not reach the cast.
            const float alpha = std::clamp(cover({x * 2 / side - 1, y * 2 / side - 1}), 0.f, 1.f);
            for (float part : {color.r, color.g, color.b, alpha}) rgba.push_back(static_cast<uint8_t>(part * 255));
        }
    const KeptForGood kept;
    auto texture = New<Texture>(side, side, std::move(rgba));
    return New<Sprite>(texture, Rect{0, 0, side, side}, Vec2{0.5f, 0.5f}, 1.f);
}

VisualEffectSprites::VisualEffectSprites() {
    // Five bumps: the rim, where alpha reaches 0, swings between radius 0.8 and 0.96 and so stays
    // inside the picture. The factor 3 makes it opaque from a third of a unit further in.
    Textures["puff"] = SoftSprite(Color::Hex(0xFFF6E2), [](Vec2 at) {
        return (0.88f + 0.08f * std::sin(5 * std::atan2(at.y, at.x)) - at.length()) * 3;
    });
    // Ten rays: the factor swings between 1.2 and 2.2, and alpha falls to 0 at radius 1 whatever
    // the angle.
    Textures["glow"] = SoftSprite(Color::Hex(0xFFEE8C), [](Vec2 at) {
        return (1 - at.length()) * (1.7f + 0.5f * std::sin(10 * std::atan2(at.y, at.x)));
    });
    // Doubling y flattens the rings to half their width. The outer one, at 0.88, is opaque at its
    // line and gone 0.075 away from it; the extra 0.03 holds the inner one, at 0.5, to an alpha of
    // 0.72.
    Textures["ripple"] = SoftSprite(Color::Hex(0xFFFFFF), [](Vec2 at) {
        const float far = Vec2{at.x, at.y * 2}.length();
        return 1.2f - std::min(std::abs(far - 0.88f), std::abs(far - 0.5f) + 0.03f) * 16;
    });
}

Sprite* VisualEffectSprites::GetSprite(const std::string& spriteName) const {
    auto* sprite = Textures.Find(spriteName);
    return sprite ? sprite->get() : nullptr;
}

WindowSprites::WindowSprites() {
    constexpr int side = 256;
    std::vector<uint8_t> rgba(side * side * 4);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            uint8_t* pixel = &rgba[(static_cast<size_t>(y) * side + x) * 4];
            const float far = std::hypot(x + 0.5f - side / 2, y + 0.5f - side / 2);
            pixel[0] = 0x16;
            pixel[1] = 0x20;
            pixel[2] = 0x26;
            // Clear up to radius 88, then darker until 112, where alpha stays at 168 of 255. The
            // nearest edge is 128 away, so the rim is evenly dark.
            pixel[3] = static_cast<uint8_t>(std::clamp((far - 88) / 24, 0.f, 1.f) * 0.66f * 255);
        }
    const KeptForGood kept;
    BackgroundHole =
        New<Sprite>(New<Texture>(side, side, std::move(rgba)), Rect{0, 0, side, side}, Vec2{0.5f, 0.5f}, 1.f);
    // Leaves 6 of the 256 pixels between the borders, so nearly the whole circle lies within them.
    BackgroundHole->border = {125, 125, 125, 125};
}

#pragma once
#include <string>
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Text.h"

// A square CloseButton is round.
NAMED_ENUM(Plate, Frame, Paper, Inset, Card, Hero, MainButton, PlainButton, PremiumButton, QuietButton, CloseButton,
           Tab, Badge, GoodBadge, Bar, BarFilling, Tooltip, Hud, Pill, CheckBox, Face, Dimming)
NAMED_ENUM(PlateState, Rest, Pressed, Disabled, Chosen, Done, Locked)  // an open tab is chosen

NAMED_ENUM(Sign, Cross, Plus, Tick, Left, Right, Up, Down)

// How the game's windows look without a template: plates, text styles, drawn signs, emoji pictures.
class Theme {
public:
    // Rims and shadows lie outside the rectangle. A Hero plate shows a scene, the backdrop or a green hill.
    void DrawPlate(Painter& painter, Plate plate, const Rect& rect, PlateState state = PlateState::Rest,
                   Texture* scene = nullptr);
    void DrawSign(Painter& painter, Sign sign, const Rect& rect, const Color& color, float outline = 0,
                  const Color& outlineColor = {});

    // "title", "heading", "text", "small", "button", "number", "bar", "timer", "badge", "tooltip"; an unknown name
    // gives "text".
    const TextStyle& Style(const std::string& name) const;
    TextStyle ButtonStyle(Plate button, PlateState state = PlateState::Rest, bool small = false) const;

    // By the plates' names in small letters with dashes, as in templates: "main-button"; false if there is none.
    static bool PlateNamed(const std::string& name, Plate* plate);

    Ref<Texture> backdrop;  // the country around the player, behind pictures that bring no scene of their own
};
extern Theme theme;

// The picture of an emoji, 136 x 128 pixels and the same object each time; none for anything else.
Sprite* EmojiSprite(const std::string& emoji);

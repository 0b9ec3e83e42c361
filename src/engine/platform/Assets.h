#pragma once
#include <string>
#include "engine/graphics/Graphics.h"

// Pictures that come with the game, each loaded once. Nothing is found where there is none.
namespace Assets {
Texture* GetTexture(const std::string& path);  // "images/clouds", without its ending
Sprite* GetSprite(const std::string& name);    // a picture's path, or an emoji
void Forget();
}  // namespace Assets

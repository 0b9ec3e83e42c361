#pragma once
#include <string>
#include "engine/Task.h"
#include "engine/graphics/Graphics.h"

// The interface's pictures: sprites by name, and pictures by address, each fetched once.
class UIAssets {
public:
    static Sprite* GetFrame(const std::string& spriteName);  // the placeholder if there is none
    static Sprite* GetUnknownBitmapTexture();
    static Task<Ref<Texture>> LoadImagePromise(const std::string& url);

    static std::string linkStatic;  // before addresses that aren't whole
};

#pragma once
#include <string>
#include <vector>
#include "engine/core/Dictionary.h"
#include "engine/core/Task.h"
#include "engine/graphics/Graphics.h"

// How a picture that moves is cut and played.
struct UIAnimationConfig {
    struct Animation {
        std::vector<int> frames;
    };
    std::vector<int> images;
    float framerate = 0;
    std::vector<std::vector<int>> frames;
    Dictionary<std::string, Animation> animations;
};

// The interface's pictures: sprites by name, and pictures by address, each fetched once and kept.
class UIAssets {
public:
    static Sprite* GetFrame(const std::string& spriteName);  // the placeholder if there is none
    static Sprite* GetUnknownBitmapTexture();

    // Addresses are relative to the static files and begin with the file's version; a whole one is never kept on the
    // disk.
    static Task<Ref<Texture>> LoadImage(std::string url);  // none for an empty address, or a picture without content
    // one download for all who ask; a failed one is tried again
    static Task<Ref<Texture>> LoadImagePromise(std::string url);
    static Task<UIAnimationConfig> LoadJsonPromise(std::string url);
    static bool isLoading();  // a picture that a view waits for
    static void Forget();     // with the scene; the disk keeps them
};

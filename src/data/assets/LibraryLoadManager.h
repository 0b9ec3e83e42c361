#pragma once
#include <string>
#include "engine/core/Task.h"

class AssetBundle;
class TextAsset;

// Fetches the game-data document. Its bundle stays in memory until Unload.
class LibraryLoadManager {
public:
    static Task<Ref<TextAsset>> Load(std::string url);
    static void Unload();

private:
    static Ref<AssetBundle> libAsset;
    static std::string _url;
};

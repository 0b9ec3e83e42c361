#include "data/UIAssets.h"
#include <map>
#include <stdexcept>
#include "engine/Assets.h"
#include "engine/Web.h"

std::string UIAssets::linkStatic;

Sprite* UIAssets::GetUnknownBitmapTexture() { return Assets::GetSprite("❔"); }

Sprite* UIAssets::GetFrame(const std::string& spriteName) {
    Sprite* sprite = Assets::GetSprite("images/UiSpriteAtlas/" + spriteName);
    return sprite ? sprite : GetUnknownBitmapTexture();
}

namespace {
std::map<std::string, Task<Ref<Texture>>> promises;

Task<Ref<Texture>> Fetch(std::string url) {
    const std::string address = url.find("http") != std::string::npos ? url : UIAssets::linkStatic + url;
    WebResult result = co_await Web::Get(address);
    Ref<Texture> texture = result.ok() ? Texture::Decode(result.body) : nullptr;
    if (texture) co_return texture;
    promises.erase(url);  // a later request tries again
    throw std::runtime_error(result.ok() ? "no picture: " + address : result.error);
}
}

Task<Ref<Texture>> UIAssets::LoadImagePromise(const std::string& url) {
    if (auto known = promises.find(url); known != promises.end()) return known->second;
    Task<Ref<Texture>> task = Fetch(url);
    if (!task.done()) promises.emplace(url, task);
    return task;
}

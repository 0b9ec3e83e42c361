/*
 * Loads pictures and animation descriptions for the interface and keeps them in memory until
 * Forget. LoadImage remembers finished textures, while the promise variants remember the tasks
 * themselves, so callers who come during a download join it.
 */
#include "data/assets/UIAssets.h"
#include <map>
#include "app/base/LocalSetting.h"
#include "data/assets/AssetsBase.h"
#include "engine/graphics/Theme.h"
#include "engine/records/Record.h"
#include "net/DataAccessLayer.h"

using Animation = UIAnimationConfig::Animation;
RECORD(Animation, frames)
RECORD(UIAnimationConfig, images, framerate, frames, animations)

Sprite* UIAssets::GetUnknownBitmapTexture() { return AssetsBase::GetUnknownTexture(); }

namespace {
struct Address {
    explicit Address(const std::string& path) : url(path) {
        if (path.starts_with("http://") || path.starts_with("https://")) return;  // never a file of the device
        url = LocalSetting::link_static() + path;
        // "ab12/icon.png" gives the hash "ab12"; a path without a slash is taken as the hash
        // whole.
        hash = path.substr(0, path.find('/'));
    }
    std::string url, hash;  // without a hash it isn't kept on the disk
};

Task<Ref<Texture>> GetTexture(std::string path) {
    if (path.empty()) co_return nullptr;  // whatever has no picture is shown without one
    const Address address(path);
    co_return co_await DataAccessLayer::GetTexture(address.url, address.hash);
}
Task<std::string> GetFileJson(const Address& address) {
    return DataAccessLayer::GetFileJson(address.url, address.hash);
}

template<class T>
using Promises = std::map<std::string, Task<T>>;
Promises<Ref<Texture>> cachedImagePromises;
Promises<UIAnimationConfig> cachedJSON;
std::map<std::string, Ref<Texture>> cachedTextures;

Task<UIAnimationConfig> FetchJson(std::string url) {
    co_return FromJson<UIAnimationConfig>(co_await GetFileJson(Address(url)));
}

// One that has failed is asked for again.
template<class T>
Task<T> Shared(Promises<T>& promises, const std::string& url, Task<T> (*fetch)(std::string)) {
    auto known = promises.find(url);
    // A task that is running or has succeeded is handed out again; a failed one is replaced in the
    // map below.
    if (known != promises.end() && !known->second.result()->failed()) return known->second;
    Task<T> task = fetch(url).Shared();
    promises.insert_or_assign(url, task);
    return task;
}
}  // namespace

Task<Ref<Texture>> UIAssets::LoadImage(std::string url) {
    if (auto known = cachedTextures.find(url); known != cachedTextures.end()) co_return known->second;
    Ref<Texture> texture = co_await GetTexture(url);
    // Reached only on success: a failed load throws before this and leaves no entry, so the next
    // call tries again.
    cachedTextures[url] = texture;
    co_return texture;
}

Task<Ref<Texture>> UIAssets::LoadImagePromise(std::string url) { return Shared(cachedImagePromises, url, &GetTexture); }
Task<UIAnimationConfig> UIAssets::LoadJsonPromise(std::string url) { return Shared(cachedJSON, url, &FetchJson); }

bool UIAssets::isLoading() {
    // Looks only at what LoadImagePromise started; LoadImage and the animation descriptions don't
    // count.
    return std::ranges::any_of(cachedImagePromises, [](auto& promise) { return !promise.second.done(); });
}

void UIAssets::Forget() {
    theme.backdrop = nullptr;
    // Drops this cache's references only: a texture lives on while someone else holds it, but the
    // next request fetches it through DataAccessLayer again.
    cachedTextures.clear();
    cachedImagePromises.clear();
    cachedJSON.clear();
}

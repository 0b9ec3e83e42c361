/*
 * Downloads interface pictures and animation settings and remembers them by address. LoadImage
 * keeps finished textures, while the two promise methods keep shared tasks, so that callers who
 * ask during a download wait for the same one. The two ways have separate maps, and Forget empties
 * them together.
 */
#include "data/UIAssets.h"
#include <map>
#include "app/LocalSetting.h"
#include "data/AssetsBase.h"
#include "engine/Record.h"
#include "engine/Web.h"

using Animation = UIAnimationConfig::Animation;
RECORD(Animation, frames)
RECORD(UIAnimationConfig, images, framerate, frames, animations)

Sprite* UIAssets::GetUnknownBitmapTexture() { return AssetsBase::GetUnknownTexture(); }

namespace {
struct Address {
    explicit Address(const std::string& path) : url(path) {
        // A path with "http" anywhere in it counts as a whole address and keeps an empty hash.
        if (path.find("http") != path.npos) return;
        url = LocalSetting::link_static() + path;
        // The hash is the first folder: "ab12/icon.png" gives "ab12". A path without a slash is
        // taken whole.
        hash = path.substr(0, path.find('/'));
    }
    std::string url, hash;  // without a hash it isn't kept on the disk
};

Task<Ref<Texture>> GetTexture(Address address) {
    WebResult result = co_await Web::Get(address.url);
    if (!result.ok()) throw std::runtime_error("Download texture error. " + result.error + ". Url: " + address.url);
    // An empty answer is a null texture and no error, unlike bytes that can't be decoded, which
    // throw.
    if (result.body.empty()) co_return nullptr;
    Ref<Texture> texture = Texture::Decode(result.body);
    if (!texture) throw std::runtime_error("no picture: " + address.url);
    co_return texture;
}

Task<std::string> GetFileJson(Address address) {
    WebResult result = co_await Web::Get(address.url);
    if (!result.ok()) throw std::runtime_error("Download JSON error. " + result.error + ". Url: " + address.url);
    co_return result.body;
}

template<class T> using Promises = std::map<std::string, Task<T>>;
Promises<Ref<Texture>> cachedImagePromises;
Promises<UIAnimationConfig> cachedJSON;
std::map<std::string, Ref<Texture>> cachedTextures;

Task<Ref<Texture>> FetchImage(std::string url) { co_return co_await GetTexture(Address(url)); }
Task<UIAnimationConfig> FetchJson(std::string url) { co_return FromJson<UIAnimationConfig>(co_await GetFileJson(Address(url))); }

// One that has failed is asked for again.
template<class T> Task<T> Shared(Promises<T>& promises, const std::string& url, Task<T> (*fetch)(std::string)) {
    auto known = promises.find(url);
    // A task that is still running or has succeeded is handed out again, even if it gave a null
    // texture.
    if (known != promises.end() && !known->second.result()->failed()) return known->second;
    Task<T> task = fetch(url).Shared();
    // This must overwrite: a plain insert would leave the failed task in place under the same
    // address.
    promises.insert_or_assign(url, task);
    return task;
}
}

Task<Ref<Texture>> UIAssets::LoadImage(std::string url) {
    if (auto known = cachedTextures.find(url); known != cachedTextures.end()) co_return known->second;
    Ref<Texture> texture = co_await GetTexture(Address(url));
    // Reached only if nothing was thrown, so a failed download is tried anew at the next call,
    // while a null texture is kept.
    cachedTextures[url] = texture;
    co_return texture;
}

Task<Ref<Texture>> UIAssets::LoadImagePromise(std::string url) { return Shared(cachedImagePromises, url, &FetchImage); }
Task<UIAnimationConfig> UIAssets::LoadJsonPromise(std::string url) { return Shared(cachedJSON, url, &FetchJson); }

void UIAssets::Forget() {
    cachedTextures.clear();
    cachedImagePromises.clear();
    cachedJSON.clear();
}

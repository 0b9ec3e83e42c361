#pragma once
#include "engine/platform/Bundle.h"
#include "engine/platform/Web.h"

class Texture;

class TextAsset : public Object {
public:
    explicit TextAsset(std::string_view text) : text(text) {}
    const std::string text;
};

// A bundle that has arrived; it keeps its file in memory until Unload.
class AssetBundle : public Object {
public:
    explicit AssetBundle(std::string file);  // throws DataError
    const std::string& name() const { return _bundle.name; }
    std::vector<std::string> GetAllAssetNames() const;  // in the order in which they are stored

    // None if there is no asset of this name and kind. Pictures are decoded on another thread.
    template<class T>
    Task<Ref<T>> LoadAsset(std::string name);
    void Unload();

private:
    std::string _file;
    Bundle _bundle;
};
template<>
Task<Ref<TextAsset>> AssetBundle::LoadAsset<TextAsset>(std::string name);
template<>
Task<Ref<Texture>> AssetBundle::LoadAsset<Texture>(std::string name);

// Bundles stay on the device by path and version, so that each version is fetched once.
namespace BundleCache {
Task<WebResult> Get(std::string url, std::string hash);  // from the disk, or from the web and kept if it is whole
void Drop(const std::string& url);                       // whatever version is kept of it
bool IsVersionCached(const std::string& url, const std::string& hash);
// `name`: the last part of its address
void ClearOtherCachedVersions(const std::string& name, const std::string& hash);
void SetExpiration(int64_t seconds);  // forgets what was used last before that
}  // namespace BundleCache

#pragma once
#include <map>
#include <string>
#include <string_view>
#include "engine/platform/BundleCache.h"
#include "foundation/Singleton.h"
#include "net/Network.h"

class LoadManager;
class TextureAtlas;
using ILoadManager = LoadManager;

// One download of an asset.
class IAssetLoader {
public:
    virtual const std::string& url() const = 0;
    virtual Task<Ref<Object>> Load(Ref<ILoadManager> loadManager) = 0;
    virtual void Unload(Object* asset) = 0;
};

// One load, for all who ask for its asset.
class AssetAccessor : public Object {
public:
    explicit AssetAccessor(Ref<IAssetLoader> loader) : url(loader->url()), _loader(std::move(loader)) {}
    void Load(ILoadManager* loadManager);
    void Unload() { _loader->Unload(asset); }

    const std::string url;
    std::optional<Task<Ref<Object>>> loadTask;
    Ref<Object> asset;
    bool isDone = false;

private:
    Task<Ref<Object>> Run(Ref<ILoadManager> loadManager);
    Ref<IAssetLoader> _loader;
};

// Fetches what the game downloads, each address once for each class of asset. It goes with the scene; so does what
// waits for it.
class LoadManager : public Singleton<LoadManager> {
public:
    template<class T>
    Task<Ref<T>> Get(Ref<IAssetLoader> loader) {
        return Cast<T>(GetHandler(TypeName<T>(), loader->url(), loader));
    }
    template<class T>
    Task<Ref<T>> Get(std::string url) {
        return Cast<T>(GetHandler(TypeName<T>(), url, nullptr));
    }
    template<class T>
    Task<Ref<T>> Get(std::string url, std::string name) {
        return Inside<T>(GetHandler(TypeName<AssetBundle>(), url, nullptr), name);
    }
    // false for what wasn't loaded here
    template<class T>
    bool Unload(T* asset) {
        return Unload(TypeName<T>(), asset);
    }

    void AddAtlas(TextureAtlas* atlas);  // throws when its id is taken
    void UnloadAtlas(int atlasId);
    void UnloadAllAtlasses();
    void ForgetBundle(const std::string& url);  // its reader has released it
    void DropBundle(const std::string& url);    // its reader can't read it: the next load fetches it anew
    // after a wait of a loader
    void ThrowIfCancelled() const {
        if (beingDestroyed()) throw Cancelled();
    }
    static void CheckAndWarnInternetReachability();
    void OnDestroy() override;

private:
    Task<Ref<Object>> GetHandler(std::string_view type, std::string url, Ref<IAssetLoader> loader);
    bool Unload(std::string_view type, Object* asset);
    template<class T>
    Task<Ref<T>> Cast(Task<Ref<Object>> task) {
        Ref<Object> asset = co_await task;
        co_return static_cast<T*>(asset.get());
    }
    template<class T>
    Task<Ref<T>> Inside(Task<Ref<Object>> task, std::string name) {
        Ref<Object> bundle = co_await task;
        if (!bundle) throw std::runtime_error("no bundle for " + name);
        co_return co_await static_cast<AssetBundle*>(bundle.get())->LoadAsset<T>(name);
    }

    std::map<std::string_view, std::map<std::string, Ref<AssetAccessor>>> urlDictionary;  // by class and address
    std::map<Object*, Ref<AssetAccessor>> resourceDictionary;
    std::map<int, Ref<TextureAtlas>> atlasDictionary;
    VIEW(LoadManager)
};

class AssetBundleLoader : public Object, public IAssetLoader {
public:
    explicit AssetBundleLoader(std::string url) : _url(std::move(url)) {}
    const std::string& url() const override { return _url; }
    Task<Ref<Object>> Load(Ref<ILoadManager> loadManager) override;
    void Unload(Object*) override { throw std::logic_error("bundles are released by their users"); }

    static inline const std::string MANIFEST_EXTENSION = ".manifest";
    static constexpr int tryDelay = 500;  // milliseconds

private:
    Task<std::string> FetchAssetBundleHash(Ref<ILoadManager> loadManager, int tryCount);
    Task<Ref<AssetBundle>> FetchAssetBundle(std::string hash, Ref<ILoadManager> loadManager, int tryCount);
    Task<> WaitForNextTry(Ref<ILoadManager> loadManager);
    std::string _url;
};

/*
 * Loads assets by class and address, so that requests for the same one share a single load.
 * GetHandler registers an AssetAccessor in urlDictionary before waiting and adds it to
 * resourceDictionary once the asset is there; Unload finds it through the asset and clears both.
 * Bundles are fetched by AssetBundleLoader, which reads the manifest's hash, makes room on the
 * disk if needed and then gets that version. The maps have no locks, so GetHandler insists on the
 * main thread.
 */
#include "data/assets/LoadManager.h"
#include "app/base/LocalSetting.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/Manifest.h"
#include "engine/core/MainThreadExecutor.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"
#include "net/CacheManager.h"

PARTS(LoadManager, Component)

void AssetAccessor::Load(ILoadManager* loadManager) { loadTask = Run(loadManager).Shared(); }

Task<Ref<Object>> AssetAccessor::Run(Ref<ILoadManager> loadManager) {
    try {
        asset = co_await _loader->Load(loadManager);
    } catch (...) {
        // Set on failure too, so isDone means finished and not successful.
        isDone = true;
        throw;
    }
    // Must come after asset is set, because GetHandler then hands out asset without waiting.
    isDone = true;
    co_return asset;
}

// The type is a view that is used again after waiting, so its text must outlive the task.
Task<Ref<Object>> LoadManager::GetHandler(std::string_view type, std::string url, Ref<IAssetLoader> loader) {
    if (!MainThreadExecutor::isMainThread()) throw std::logic_error("LoadManager work only in main thread");
    auto& known = urlDictionary[type];
    if (auto found = known.find(url); found != known.end()) {
        // An own reference keeps the accessor alive if the entry is erased during the wait.
        Ref<AssetAccessor> accessor = found->second;
        co_return accessor->isDone ? accessor->asset : co_await *accessor->loadTask;
    }
    if (!loader) {
        // Only bundles can be loaded by address alone; other classes must bring a loader.
        if (type != TypeName<AssetBundle>())
            throw std::invalid_argument("nothing loads this class of assets by its address alone: " +
                                        std::string(type));
        loader = New<AssetBundleLoader>(url);
    }
    // Done before the accessor is registered, so being offline leaves no entry for this address.
    CheckAndWarnInternetReachability();
    auto accessor = New<AssetAccessor>(loader);
    // Registered before the first wait, so that a second request meanwhile joins this load and
    // doesn't start another.
    known[url] = accessor;
    std::string fault;
    std::exception_ptr failure;
    try {
        accessor->Load(this);
        Ref<Object> asset = co_await *accessor->loadTask;
        if (asset) resourceDictionary[asset.get()] = accessor;
        else urlDictionary[type].erase(url);  // the next who asks tries again
        co_return asset;
    } catch (const std::exception& error) {
        fault = error.what();
        failure = std::current_exception();
    }
    // Removed so that a later request starts afresh and doesn't meet the failed accessor.
    urlDictionary[type].erase(url);
    Logger::LogError("[AssetBundle] Load error. Error: " + fault + ". Url: " + url);
    // Rethrows the original exception with its type, which callers such as LibraryLoadManager
    // catch by.
    std::rethrow_exception(failure);
}

bool LoadManager::Unload(std::string_view type, Object* asset) {
    auto found = resourceDictionary.find(asset);
    if (found == resourceDictionary.end()) return false;
    // Holds the accessor while both maps let go of it, as it is still needed for its Unload.
    Ref<AssetAccessor> accessor = found->second;
    resourceDictionary.erase(found);
    urlDictionary[type].erase(accessor->url);
    accessor->Unload();
    return true;
}

// Drops the entries without unloading the bundle, which is left to the caller. During a load the
// asset is still null, and erasing that key removes nothing.
void LoadManager::ForgetBundle(const std::string& url) {
    auto& bundles = urlDictionary[TypeName<AssetBundle>()];
    if (auto found = bundles.find(url); found != bundles.end()) {
        resourceDictionary.erase(found->second->asset.get());
        bundles.erase(found);
    }
}

void LoadManager::DropBundle(const std::string& url) {
    ForgetBundle(url);
    BundleCache::Drop(url);
}

void LoadManager::AddAtlas(TextureAtlas* atlas) {
    // A duplicate id leaves the first atlas in place and throws.
    if (!atlasDictionary.emplace(atlas->id, atlas).second)
        throw std::invalid_argument("atlas " + std::to_string(atlas->id) + " is there already");
}

void LoadManager::UnloadAtlas(int atlasId) {
    auto found = atlasDictionary.find(atlasId);
    // If the atlas isn't registered as a loaded asset, its entry stays and nothing else changes.
    if (found == atlasDictionary.end() || !Unload(found->second.get())) return;
    atlasDictionary.erase(atlasId);
    AssetsBase::RemoveRawAtlas(atlasId);
}

void LoadManager::UnloadAllAtlasses() {
    // The dictionary is emptied before the first Unload, so the loop runs over a copy that nobody
    // else can change. AssetsBase clears its own cache separately.
    for (auto& [id, atlas] : std::exchange(atlasDictionary, {})) Unload(atlas.get());
}

void LoadManager::OnDestroy() {
    Singleton::OnDestroy();
    AssetsBase::Forget();
}

void LoadManager::CheckAndWarnInternetReachability() {
    if (!Network::CheckInternetReachability()) throw NetworkUnreachableException();
}

Task<Ref<Object>> AssetBundleLoader::Load(Ref<ILoadManager> loadManager) {
    const std::string hash = co_await FetchAssetBundleHash(loadManager, 3);
    // Size and space matter only when this version has to be downloaded.
    if (!BundleCache::IsVersionCached(_url, hash)) {
        const int64_t size = co_await Network::GetContentLength(_url);
        loadManager->ThrowIfCancelled();
        if (!CacheManager::CheckAvailableSpace(size)) {
            // The file cache is given up only when space is short, and the check is then repeated
            // before giving up.
            CacheManager::Instance()->ClearFileCache();
            if (!CacheManager::CheckAvailableSpace(size)) throw NotEnoughSpaceException();
        }
    }
    Ref<AssetBundle> bundle = co_await FetchAssetBundle(hash, loadManager, 3);
    // Older versions go only after the new one has arrived, so a failed download doesn't cost the
    // stored copy.
    BundleCache::ClearOtherCachedVersions(bundle->name() + LocalSetting::GetAssetBundlePlatformPostfix(), hash);
    co_return bundle;
}

Task<> AssetBundleLoader::WaitForNextTry(Ref<ILoadManager> loadManager) {
    // tryDelay is in milliseconds: 500 would wait half a second.
    co_await Seconds(tryDelay / 1000.0f);
    loadManager->ThrowIfCancelled();
}

Task<std::string> AssetBundleLoader::FetchAssetBundleHash(Ref<ILoadManager> loadManager, int tryCount) {
    WebResult result = co_await Web::Get(_url + MANIFEST_EXTENSION);
    // A tryCount of 3 means three requests in all: the first and two repeats. Only connection
    // errors are repeated; other failures go straight to the check below.
    for (; result.connectionError() && tryCount > 1; --tryCount) {
        co_await WaitForNextTry(loadManager);
        result = co_await Web::Get(_url + MANIFEST_EXTENSION);
    }
    // Comes before the result is judged, so a cancelled load ends as cancelled and not as a
    // network error.
    loadManager->ThrowIfCancelled();
    if (!result.ok()) throw std::runtime_error(result.error);

    co_return ReadManifestHash(result.body);
}

Task<Ref<AssetBundle>> AssetBundleLoader::FetchAssetBundle(std::string hash, Ref<ILoadManager> loadManager,
                                                           int tryCount) {
    // Asks for the exact version named by the manifest, with the same rule for repeats as the hash
    // request.
    WebResult result = co_await BundleCache::Get(_url, hash);
    for (; result.connectionError() && tryCount > 1; --tryCount) {
        co_await WaitForNextTry(loadManager);
        result = co_await BundleCache::Get(_url, hash);
    }
    loadManager->ThrowIfCancelled();
    if (!result.ok()) throw std::runtime_error(result.error);
    co_return New<AssetBundle>(std::move(result.body));
}

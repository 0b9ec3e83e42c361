/*
 * Loads the game-data bundle through the LoadManager and returns the first asset in it as text.
 * The bundle and its address are remembered for Unload.
 */
#include "data/assets/LibraryLoadManager.h"
#include "data/assets/LoadManager.h"
#include "foundation/Logger.h"

Ref<AssetBundle> LibraryLoadManager::libAsset;
std::string LibraryLoadManager::_url;

Task<Ref<TextAsset>> LibraryLoadManager::Load(std::string url) {
    if (url.empty()) throw std::invalid_argument("url");
    Ref<AssetBundle> bundle;
    try {
        bundle = co_await LoadManager::Instance()->Get<AssetBundle>(url);
    } catch (const NetworkUnreachableException& fault) {
        Logger::LogError(std::string("[library] load asset failure. ") + fault.what());
        throw;
    }
    // Stored before the content is checked, so that Unload can still release a bundle that turned
    // out empty or unreadable.
    libAsset = bundle;
    _url = url;
    const auto names = bundle->GetAllAssetNames();
    if (names.empty()) throw DataError("Library asset is empty");
    Ref<TextAsset> document = co_await bundle->LoadAsset<TextAsset>(names[0]);
    if (!document) throw DataError("Unable to load library text asset");
    co_return document;
}

void LibraryLoadManager::Unload() {
    if (!libAsset) return;
    // Forgotten first, so that the LoadManager doesn't hand out an unloaded bundle.
    LoadManager::Instance()->ForgetBundle(_url);
    libAsset->Unload();
    libAsset = nullptr;
}

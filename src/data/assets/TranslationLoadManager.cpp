/*
 * Fetches a language's bundle, reads its first asset as a JSON dictionary of texts, and gives the
 * bundle back however the reading ends.
 */
#include "data/assets/TranslationLoadManager.h"
#include "data/assets/LoadManager.h"
#include "engine/records/Record.h"
#include "foundation/Logger.h"

Task<Dictionary<std::string, std::string>> TranslationLoadManager::Load(std::string url) {
    if (url.empty()) throw std::invalid_argument("url");
    Ref<LoadManager> manager = LoadManager::Instance();
    Ref<AssetBundle> bundle;
    try {
        bundle = co_await manager->Get<AssetBundle>(url);
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[translation] load asset failure. ") + fault.what());
        throw;
    }
    // Runs on return and on exceptions alike. The manager forgets the bundle before it is
    // unloaded, so it can't hand out an unloaded one. The plain pointers hold because the
    // references above are declared earlier and so outlive this.
    struct Release {
        ~Release() {
            manager->ForgetBundle(url);
            bundle->Unload();
        }
        LoadManager* manager;
        AssetBundle* bundle;
        std::string url;
    } release{manager, bundle, url};
    try {
        const auto names = bundle->GetAllAssetNames();
        if (names.empty()) throw DataError("Asset is empty");
        Ref<TextAsset> text = co_await bundle->LoadAsset<TextAsset>(names[0]);
        if (!text) throw DataError("Unable to load library text asset");
        co_return FromJson<Dictionary<std::string, std::string>>(text->text);
    } catch (const DataError&) {
        manager->DropBundle(url);
        throw;
    }
}

/*
 * Gives out world atlases and their sprites, loading what isn't there yet. Single atlases go
 * through _atlasCache, which is filled by AddRawAtlas, while the list of ids goes straight to the
 * LoadManager. Failures end in the placeholder or an empty list, except in LoadTextureAtlas, which
 * throws. The sprite sets at the end are made on first use and stay for the life of the program.
 */
#include "data/assets/AssetsBase.h"
#include "data/assets/UIAssets.h"
#include "data/library/Library.h"
#include "foundation/Logger.h"

Dictionary<int, Ref<TextureAtlas>> AssetsBase::_atlasCache;

void AssetsBase::AddRawAtlas(TextureAtlas* atlas) {
    // The first atlas under an id stays; a second one with the same id is ignored until
    // RemoveRawAtlas.
    if (!_atlasCache.contains(atlas->id)) _atlasCache[atlas->id] = atlas;
}

void AssetsBase::RemoveRawAtlas(int atlasId) { _atlasCache.Remove(atlasId); }

Task<Ref<TextureAtlas>> AssetsBase::LoadTextureAtlas(int atlasId) {
    if (auto* known = _atlasCache.Find(atlasId)) co_return *known;
    const AtlasData* data = Library::Instance().GetAtlasData(atlasId);
    if (!data) throw std::runtime_error("Atlas data for atlas id " + std::to_string(atlasId) + " not found");
    co_await LoadAtlas(*data);
    // LoadAtlas returns no atlas, so it is looked up again: it must have been put into the cache
    // by the time the load ends.
    auto* atlas = _atlasCache.Find(atlasId);
    if (!atlas) throw std::runtime_error("the atlas did not arrive");
    co_return *atlas;
}

Task<Ref<Sprite>> AssetsBase::GetAtlasTexture(int atlasId, std::string textureName) {
    try {
        Ref<TextureAtlas> atlas = co_await LoadTextureAtlas(atlasId);
        co_return atlas->GetSprite(textureName);
    } catch (const std::exception& fault) {
        // The fault stops here, so a caller that draws one sprite needs no error handling of its
        // own.
        Logger::LogError("[network] get texture atlas " + std::to_string(atlasId) + " error. " + fault.what());
    }
    co_return GetUnknownTexture();
}

// The result follows the order of the ids, with null for an unknown one: {1, 2, 3} with 2 unknown
// gives three entries, the middle one null. If a load throws, the whole list comes back empty.
Task<std::vector<Ref<TextureAtlas>>> AssetsBase::LoadAtlases(std::vector<int> atlasIds) {
    // An entry without a task holds the place of an unknown id, so that positions still match.
    std::vector<std::optional<Task<Ref<TextureAtlas>>>> tasks;
    std::vector<Ref<TextureAtlas>> atlases;
    std::string fault;
    try {
        for (int id : atlasIds) {
            const AtlasData* data = Library::Instance().GetAtlasData(id);
            if (data)
                tasks.emplace_back(LoadManager::Instance()->Get<TextureAtlas>(
                    New<TextureAtlasLoader>(id, Library::GetAtlasAssetBundlePath(*data))));
            else tasks.emplace_back();
        }
    } catch (const std::exception& error) {
        fault = error.what();
    }
    // The tasks are already started, so each is awaited even after another has failed. The log
    // shows the last fault.
    for (auto& task : tasks) {
        atlases.emplace_back();
        try {
            if (task) atlases.back() = co_await *task;
        } catch (const std::exception& error) {
            fault = error.what();
        }
    }
    if (!fault.empty()) {
        Logger::LogError("[network] load texture atlases error. " + fault);
        atlases.clear();
    }
    co_return atlases;
}

Task<> AssetsBase::LoadAtlases(std::vector<AtlasData> atlases, std::function<void(int)> onProgress) {
    AtlasLoadManager::Progress report;
    // Wrapped only if there is a callback, since calling an empty std::function throws. The atlas
    // is dropped and just the percentage passed on.
    if (onProgress) report = [onProgress](const AtlasData&, int percentage) { onProgress(percentage); };
    return AtlasLoadManager::LoadAtlases(std::move(atlases), std::move(report));
}

void AssetsBase::ClearCachedTextures() {
    LoadManager::Instance()->UnloadAllAtlasses();
    // UnloadAllAtlasses doesn't touch this cache, which would otherwise go on handing out unloaded
    // atlases.
    _atlasCache.clear();
}

// Called when the LoadManager is destroyed, so it drops references without asking the manager to
// unload anything.
void AssetsBase::Forget() {
    _atlasCache.clear();
    UIAssets::Forget();
    ForgetIsoCursorTextures();
}

template<class Set>
static const Set& The() {
    // Made at the first call and never deleted, so references to it stay valid even while other
    // statics are destroyed at exit.
    static const Set& set = *new Set;
    return set;
}
const CommonSprites& AssetsBase::commonSprites() { return The<CommonSprites>(); }
// The word "class" is needed because inside AssetsBase the method hides the type of the same name.
const ResourceSprites& AssetsBase::ResourceSprites() { return The<class ResourceSprites>(); }
const BubbleIcons& AssetsBase::GetSupportedBubbleIcons() { return The<BubbleIcons>(); }
const NotificationIcons& AssetsBase::GetSupportedNotificationIcons() { return The<NotificationIcons>(); }
const CardsSprites& AssetsBase::GetCardsSprites() { return The<CardsSprites>(); }
const SubstratesSprites& AssetsBase::GetSubstratesSprites() { return The<SubstratesSprites>(); }
const WindowSprites& AssetsBase::GetWindowSprites() { return The<WindowSprites>(); }
const VisualEffectSprites& AssetsBase::GetVisualEffectSprites() { return The<VisualEffectSprites>(); }
const LocationIcons& AssetsBase::GetUiLocationIcons() { return The<LocationIcons>(); }

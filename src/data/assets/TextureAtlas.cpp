/*
 * Downloads texture atlases and cuts sprites out of them. LoadAtlases asks the LoadManager for
 * every atlas before it waits for the first; each TextureAtlasLoader then gets a JSON text and a
 * picture from the same bundle and builds a TextureAtlas from them. The atlas reads its frames at
 * once but makes a sprite only when it is asked for, and keeps it by name. A ProgressHandler
 * watches the same tasks, registers what arrives with AssetsBase and reports the percentage.
 */
#include "data/assets/TextureAtlas.h"
#include "app/base/LocalSetting.h"
#include "data/assets/AssetsBase.h"
#include "data/library/Library.h"
#include "engine/records/Record.h"
#include "foundation/Logger.h"

namespace {
struct RawAtlasConfig {
    std::optional<Dictionary<std::string, RawAtlasFrame>> frames;
    std::optional<float> pixels_per_unit;  // of a picture that is finer than its frames are measured
};
}  // namespace
RECORD(RawAtlasFrame, frame, rotated, trimmed, spriteSourceSize)
RECORD(RawAtlasConfig, frames, pixels_per_unit)

TextureAtlas::TextureAtlas(int id, std::string_view jsonConfig, Ref<Texture> texture)
    : id(id), texture(std::move(texture)) {
    InitFramesConfig(jsonConfig);
}

void TextureAtlas::InitFramesConfig(std::string_view jsonConfig) {
    RawAtlasConfig config;
    try {
        config = FromJson<RawAtlasConfig>(std::string(jsonConfig));
    } catch (const DataError& fault) {
        // Stays a DataError, like the one for missing frames, because the loader drops the bundle
        // on that type.
        throw DataError(std::string("Unable to parse atlas JSON config: ") + fault.what());
    }
    if (!config.frames) throw DataError("Invalid atlas config. Frames data must be not null");
    framesConfig = std::move(*config.frames);
    // Zero and negative values are ignored and leave the scale at 1. With 2, a frame 50 wide
    // covers 100 pixels of the picture.
    if (float scale = config.pixels_per_unit.value_or(1); scale > 0) _scale = scale;
}

// The offset of a trimmed picture, as a share of its size.
static float PivotOf(float offset, float size) {
    // An offset of -25 in a size of 100 gives 0.25, and an offset of 0 gives 0. For a size of 0
    // the reciprocal is taken instead; if the offset is 0 as well, that is infinite and the
    // middle, 0.5, is used.
    const float pivot = size != 0 ? -offset / size : -1 / offset;
    return std::isinf(pivot) ? 0.5f : pivot;
}

Sprite* TextureAtlas::GetSprite(const std::string& textureName, std::optional<Vec2> pivot) {
    if (auto* known = cache.Find(textureName)) {
        // Without a pivot the known sprite is returned with whatever pivot it has. A given one
        // counts as the same within 0.00001; otherwise the sprite is replaced, and the old one
        // lives on only where someone else holds a reference.
        const Vec2 off = pivot ? (*known)->pivot - *pivot : Vec2();
        if (off.x * off.x + off.y * off.y < 1e-10f) return known->get();
        cache.Remove(textureName);
    }
    auto* config = framesConfig.Find(textureName);
    if (!config) return nullptr;
    if (!config->frame) {
        Logger::LogError("[Assets] unable to deserialize '" + textureName +
                         "' frame data in atlas id:" + std::to_string(id));
        return nullptr;
    }
    // Frames count from the picture's upper edge. At scale 2 and a texture height of 1024, a frame
    // with y 100 and h 50 starts at 824 and has a height of -100.
    const auto& [x, y, w, h] = *config->frame;
    const auto& [sx, sy] = config->spriteSourceSize;
    // it hangs down from the frame's upper edge
    const Rect rect{x * _scale, texture->height - y * _scale, w * _scale, -h * _scale};
    if (!pivot) pivot = Vec2{PivotOf(sx, w), PivotOf(sy, h)};
    return (cache[textureName] = New<Sprite>(texture, rect, *pivot, _scale)).get();
}

std::vector<Ref<Sprite>> TextureAtlas::GetSprites(const std::string& prefix) {
    std::vector<Ref<Sprite>> sprites;
    // Counts from 0 and stops at the first name without a sprite, so a gap ends the animation:
    // with 0000, 0001 and 0003 it has two pictures.
    while (Sprite* sprite = GetSprite(prefix + CreateNameTexture(static_cast<int>(sprites.size()))))
        sprites.emplace_back(sprite);
    return sprites;
}

std::string TextureAtlas::CreateNameTexture(int frame) {
    const std::string digits = std::to_string(frame);
    // 7 becomes "0007"; 12345 stays as it is, and the test keeps the unsigned difference from
    // wrapping round.
    return std::string(digits.size() < 4 ? 4 - digits.size() : 0, '0') + digits;
}

void TextureAtlas::Unload() {
    // With no frames left, GetSprite returns null before it would read the height of the missing
    // texture.
    framesConfig.clear();
    cache.clear();
    texture = nullptr;
}

// The asset's name is derived from _url, so _url must stay declared before _assetName in the
// class.
TextureAtlasLoader::TextureAtlasLoader(int atlasId, const std::string& assetBundlePath)
    : _url(LocalSetting::fileBaseUrl() + assetBundlePath), _atlasId(atlasId), _assetName(RemovePlatformPrefix(_url)) {
    if (assetBundlePath.empty())
        throw std::invalid_argument("Url is null or empty for atlas id:" + std::to_string(atlasId));
}

std::string TextureAtlasLoader::RemovePlatformPrefix(const std::string& url) {
    // Keeps what lies between the last slash and the last dot, then cuts out the postfix wherever
    // it occurs: with "_a" as postfix, "x/ui_a.bundle" gives "ui".
    std::string name = url.substr(url.rfind('/') + 1);
    name = name.substr(0, name.rfind('.'));
    const std::string& postfix = LocalSetting::GetAssetBundlePlatformPostfix();
    for (size_t at; (at = name.find(postfix)) != name.npos;) name.erase(at, postfix.size());
    return name;
}

template<class Kind>
static bool IsFailure(const std::exception_ptr& failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const std::exception& error) {
        return dynamic_cast<const Kind*>(&error);
    }
}

Task<Ref<Object>> TextureAtlasLoader::Load(Ref<ILoadManager> loadManager) {
    auto json = loadManager->Get<TextAsset>(_url, _assetName);
    auto picture = loadManager->Get<Texture>(_url, _assetName);
    Ref<TextAsset> text;
    Ref<Texture> texture;
    std::exception_ptr failure;
    // Both requests are already made, and each is awaited in its own block, so the picture is
    // waited for even when the text has failed. If both fail, the picture's failure is the one
    // that counts.
    try {
        text = co_await json;
    } catch (const std::exception&) {
        failure = std::current_exception();
    }
    try {
        texture = co_await picture;
    } catch (const std::exception&) {
        failure = std::current_exception();
    }
    if (failure) {
        Logger::LogError("[network] load texture atlas error. URL:" + _url);
        if (IsFailure<NotEnoughSpaceException>(failure) || IsFailure<NetworkUnreachableException>(failure))
            std::rethrow_exception(failure);  // the player can do something about these
        if (IsFailure<DataError>(failure)) loadManager->DropBundle(_url);
        // Other failures end as null after the log entry, so LoadAtlases sees an atlas without a
        // value, not an exception.
        co_return nullptr;
    }
    Ref<TextureAtlas> atlas;
    try {
        // A missing part is thrown as a DataError to share the handler below with unreadable JSON:
        // the bundle is dropped and the error goes on to the caller.
        if (!text || !texture) throw DataError("no atlas " + _assetName + " in " + _url);
        atlas = New<TextureAtlas>(_atlasId, text->text, texture);
    } catch (const DataError&) {
        loadManager->DropBundle(_url);
        throw;
    }
    // Outside the block above, so an id that is already taken doesn't cost the bundle.
    loadManager->AddAtlas(atlas);
    co_return atlas;
}

class AtlasLoadManager::ProgressHandler : public Object {
public:
    ProgressHandler(size_t total, Progress onProgress)
        : total(static_cast<int>(total)), onProgress(std::move(onProgress)) {}
    // Counts only atlases that arrived: with 3 of 4 it stays at 75. An empty list never gets here,
    // as only HandleTask calls this, once for each atlas at most.
    int progress() const { return current * 100 / total; }

    Task<> HandleTask(Task<Ref<TextureAtlas>> task, AtlasData data) {
        Ref<TextureAtlas> atlas;
        try {
            atlas = co_await task;
        } catch (const std::exception&) {  // whoever waits for the whole list hears of it
        }
        if (!atlas) co_return;
        AssetsBase::AddRawAtlas(atlas);
        ++current;
        if (onProgress) onProgress(data, progress());
    }

    int current = 0;
    int total;
    Progress onProgress;
};

Task<> AtlasLoadManager::LoadAtlases(std::vector<AtlasData> atlases, Progress onProgress) {
    LoadManager::CheckAndWarnInternetReachability();
    auto handler = New<ProgressHandler>(atlases.size(), std::move(onProgress));
    std::vector<Task<Ref<TextureAtlas>>> tasks;
    for (const AtlasData& atlas : atlases) {
        auto loader = New<TextureAtlasLoader>(atlas.id, Library::GetAtlasAssetBundlePath(atlas));
        tasks.push_back(LoadManager::Instance()->Get<TextureAtlas>(loader));
        handler->HandleTask(tasks.back(), atlas).Forget();
    }
    std::exception_ptr failure;
    // Goes on waiting after a failure, so every download has ended before the first exception is
    // passed on.
    for (auto& task : tasks) {
        try {
            co_await task;
        } catch (const NetworkUnreachableException& fault) {
            Logger::LogError(std::string("[AtlasLoader] Atlas load failure\n") + fault.what());
            if (!failure) failure = std::current_exception();
        } catch (const std::exception&) {
            if (!failure) failure = std::current_exception();
        }
    }
    if (failure) std::rethrow_exception(failure);
}

#pragma once
#include <optional>
#include "data/assets/LoadManager.h"
#include "data/raw/Atlases.h"
#include "data/raw/Shared.h"
#include "engine/core/Dictionary.h"
#include "engine/graphics/Graphics.h"

struct RawAtlasFrame {
    std::optional<RawFrameRect> frame;
    bool rotated = false, trimmed = false;
    RawPosition spriteSourceSize;
};

// One picture that holds many, each under its name.
class TextureAtlas : public Object {
public:
    TextureAtlas(int id, std::string_view jsonConfig, Ref<Texture> texture);

    // None for an unknown name. The sprite stays until another pivot is asked for.
    Sprite* GetSprite(const std::string& textureName, std::optional<Vec2> pivot = {});
    std::vector<Ref<Sprite>> GetSprites(const std::string& prefix);  // of an animation: prefix0000, prefix0001, ...
    static std::string CreateNameTexture(int frame);
    void Unload();

    const int id;
    Ref<Texture> texture;
    Dictionary<std::string, RawAtlasFrame> framesConfig;
    Dictionary<std::string, Ref<Sprite>> cache;

private:
    void InitFramesConfig(std::string_view jsonConfig);
    float _scale = 1;  // pixels in a unit of the frames
};

class TextureAtlasLoader : public Object, public IAssetLoader {
public:
    TextureAtlasLoader(int atlasId, const std::string& assetBundlePath);
    static std::string RemovePlatformPrefix(const std::string& url);  // its asset's name
    const std::string& url() const override { return _url; }
    Task<Ref<Object>> Load(Ref<ILoadManager> loadManager) override;
    void Unload(Object* atlas) override { static_cast<TextureAtlas*>(atlas)->Unload(); }

private:
    std::string _url;
    int _atlasId;
    std::string _assetName;
};

class AtlasLoadManager {
public:
    using Progress = std::function<void(const AtlasData& atlas, int percentage)>;
    // a download that fails is logged and left out
    static Task<> LoadAtlases(std::vector<AtlasData> atlases, Progress onProgress = {});
    static void Unload(const TextureAtlas* atlas) { LoadManager::Instance()->UnloadAtlas(atlas->id); }

private:
    class ProgressHandler;
};

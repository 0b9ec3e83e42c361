#pragma once
#include "data/assets/SpriteSets.h"
#include "data/assets/TextureAtlas.h"

// The pictures of the world: atlases by their id, and what is drawn here.
class AssetsBase {
public:
    static void AddRawAtlas(TextureAtlas* atlas);
    static void RemoveRawAtlas(int atlasId);
    static Task<> LoadAtlas(AtlasData atlas) { return AtlasLoadManager::LoadAtlases({atlas}); }
    static Task<Ref<TextureAtlas>> LoadTextureAtlas(int atlasId);
    // a failed load gives the placeholder, an unknown name none
    static Task<Ref<Sprite>> GetAtlasTexture(int atlasId, std::string textureName);
    // none for those that are unknown or didn't come
    static Task<std::vector<Ref<TextureAtlas>>> LoadAtlases(std::vector<int> atlasIds);
    static Task<> LoadAtlases(std::vector<AtlasData> atlases, std::function<void(int percentage)> onProgress);
    static void ClearCachedTextures();
    static void Forget();  // its load manager is gone, and with it the atlases

    static Sprite* GetUnknownTexture();
    // A cell of the ground. They hang from the cell's upper corner, moved by (-2, -4).
    static Sprite* GetIsoTileWhiteTexture();
    static Sprite* GetEnabledIsoTileTexture();
    static Sprite* GetDisabledIsoTileTexture();
    static void InitIsoCursorTextures();
    static void ForgetIsoCursorTextures();
    static Sprite* GetIsoCursorTextures(const std::string& id);  // "activeTopTexture"

    static const CommonSprites& commonSprites();
    static const class ResourceSprites& ResourceSprites();
    static const BubbleIcons& GetSupportedBubbleIcons();
    static const NotificationIcons& GetSupportedNotificationIcons();
    static const CardsSprites& GetCardsSprites();
    static const SubstratesSprites& GetSubstratesSprites();
    static const WindowSprites& GetWindowSprites();
    static const VisualEffectSprites& GetVisualEffectSprites();
    static const LocationIcons& GetUiLocationIcons();

private:
    static Dictionary<int, Ref<TextureAtlas>> _atlasCache;
};

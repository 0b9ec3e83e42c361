/*
 * Loads the ground pictures one after another and lays each on the grid by its own size. A picture
 * that can't be found is logged and leaves a gap.
 */
#include "world/view/BackgroundRenderer.h"
#include <fmt/format.h>
#include "data/assets/AssetsBase.h"
#include "data/locations/Locations.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"

PARTS(BackgroundRenderer, Component)

Task<> BackgroundRenderer::DrawAll(std::vector<BackgroundData> backgrounds) {
    float width = 0;
    for (auto& data : backgrounds) {
        Ref<Sprite> sprite = co_await AssetsBase::GetAtlasTexture(data.atlas_id, data.texture);
        if (!sprite) {
            Logger::LogError(
                fmt::format("[location] unable to draw background atlas {}. Texture not found", data.atlas_id));
            continue;
        }
        const Vec2 size = sprite->rect.size() / sprite->pixelsPerUnit;  // it hangs down: its height is below 0
        // The first picture found places the whole ground: a width of 512 puts the node at X -768.
        if (width == 0) {
            width = size.x;
            node->SetPosition({-1.5f * width, backgroundOffsetY});
        }
        auto* tile = SceneObject::Make("BackgroundGame", node);
        // Rows run downwards, as size.y is negative.
        tile->SetPosition(Vec2{data.x, data.y} * size);
        auto* view = tile->Add<SpriteView>();
        view->SetSprite(sprite);
        view->layer = DrawLayer::Ground;
    }
}

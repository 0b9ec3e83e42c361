/*
 * Runs a paint function once on a raster in memory and returns the result as a texture, with the
 * painter's matrix scaled from units to pixels.
 */
#include "engine/graphics/Batch.h"

Ref<Texture> PaintTexture(Vec2 size, float pixelsPerUnit, const std::function<void(Painter&)>& paint) {
    // Rounding up keeps the last partial pixel: 2.5 units at 3 pixels each make 7.5, so 8.
    const int width = static_cast<int>(std::ceil(size.x * pixelsPerUnit)),
              height = static_cast<int>(std::ceil(size.y * pixelsPerUnit));
    Raster raster;
    raster.Resize(width, height);
    raster.Clear(0);
    Painter painter;
    Painter::Batch& batch = painter.batch();
    batch.raster = &raster;
    batch.width = static_cast<float>(width);
    batch.height = static_cast<float>(height);
    batch.scale = pixelsPerUnit;
    batch.clipRect = {0, 0, batch.width, batch.height};
    batch.clip = {0, 0, width, height};
    painter.matrix.right.x = painter.matrix.up.y = pixelsPerUnit;
    paint(painter);
    const KeptForGood kept;
    auto texture = New<Texture>(width, height, PixelBytes(raster.pixels.size() * 4, 0));
    texture->Update(0, 0, width, height, raster.pixels.data());
    return texture;
}

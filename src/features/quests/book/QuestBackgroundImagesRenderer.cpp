/*
 * Draws a list of pictures as a scene, the first on the fixed background and each further one as a
 * new image. The background is placed first, as the others may take their height from it.
 */
#include "features/quests/book/QuestBackgroundImagesRenderer.h"
#include "data/locations/Locations.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"

PARTS(QuestBackgroundImagesRenderer, UIComponent, background, imagesContainer)

void QuestBackgroundImagesRenderer::DrawRenderer(const std::vector<IconData>& images, bool ignoreIconY) {
    _ignoreIconY = ignoreIconY;
    Clean();
    // An empty list leaves the background as it was.
    if (images.empty()) return;
    // Positions are doubled and y is turned round: (30, 40) becomes (60, -80).
    background->node->SetAnchoredPosition({images.front().x * 2, images.front().y * -2});
    background->SetContextImage(images.front().iconUrl);
    for (size_t index = 1; index < images.size(); ++index) AddImage(images[index]);
}

void QuestBackgroundImagesRenderer::AddImage(const IconData& icon) {
    auto* image = Templates::Make<ImageLoader>("image", imagesContainer);
    const Vec2 corner{0, _ignoreIconY ? 0.f : 1.f};
    image->node->SetAnchors(corner, corner);
    image->node->SetPivot(corner);
    image->SetSizeFit({1000, 1000});
    // With the flag set, a background at -80 gives 80 here, and the icon's own y is unused.
    const float y = _ignoreIconY ? -background->node->anchoredPosition().y : icon.y * -2;
    image->node->SetAnchoredPosition({icon.x * 2, y});
    image->imageIcon->imagePosition = _ignoreIconY ? ImagePosition::BottomLeft : ImagePosition::TopLeft;
    image->LoadImage(icon.iconUrl).Forget();
    itemArray.emplace_back(image);
}

void QuestBackgroundImagesRenderer::Clean() {
    for (auto& image : std::exchange(itemArray, {})) image->ClearImage();
    imagesContainer->DestroyChildren();
}

#pragma once
#include "ui/UIComponent.h"

class ContextImagePreview;
struct IconData;

// A scene of several pictures: the first is its background, the others stand on it.
class QuestBackgroundImagesRenderer : public UIComponent {
public:
    void DrawRenderer(const std::vector<IconData>& images, bool ignoreIconY);  // with it, all stand on the foot
    void Clean();

    Ref<ContextImagePreview> background;
    Ref<SceneObject> imagesContainer;
    std::vector<Ref<ImageLoader>> itemArray;

private:
    void AddImage(const IconData& icon);

    bool _ignoreIconY = false;
    VIEW(QuestBackgroundImagesRenderer)
};

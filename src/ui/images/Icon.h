#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Layout.h"
#include "ui/UIComponent.h"

class Sequence;
class Sprite;
class Texture;
class TexturePicture;

// at double size if there is room for it, else as large as fits; as small as covers
NAMED_ENUM(ImageFit, Default, Contain, Cover)
NAMED_ENUM(ImagePosition, Center, TopLeft, BottomLeft, BottomCenter, TopCenter)

// Fits a picture into its rectangle without stretching it. Every image loader has one.
class ControlsIcon : public Component, public ILayoutPart {
public:
    void Render(Texture* texture);
    void Render(Sprite* sprite);
    void Clear();
    void ScaleToSize(Vec2 size);
    void SetNativeSize(float multiplier);
    Vec2 GetImageSize() const;
    void SetImageFit(ImageFit value) { imageFit = value; }  // both from the next size update on
    void SetImagePosition(ImagePosition value) { imagePosition = value; }

    Color color() const;
    void SetColor(const Color& value);
    void SetColor(const std::string& hexColor);
    float alpha() const;  // -1 while nothing is shown
    void SetAlpha(float value);
    bool visible() const { return node->activeSelf(); }
    void SetVisible(bool value) { node->SetActive(value); }
    Texture* texture() const;
    Sprite* sprite() const;
    bool hasImage() const { return sprite(); }
    TexturePicture* rawImageComponent() const { return _rawImage; }
    Picture* imageComponent() const { return _image; }

    void UpdateSize();
    void OnEnable() override { UpdateSize(); }
    void OnRectChanged() override { UpdateSize(); }
    LayoutSize MeasureWidth() override { return {-1, node->size().x, -1}; }
    LayoutSize MeasureHeight() override { return {-1, node->size().y, -1}; }
    void ApplyHeight() override { UpdateSize(); }

    bool layoutIgnore = false;
    ImageFit imageFit = ImageFit::Contain;
    ImagePosition imagePosition = ImagePosition::Center;

private:
    Vec2 NativeSize() const;
    void Fit(Graphic* picture);
    Ref<Picture> _image;
    Ref<TexturePicture> _rawImage;
    VIEW(ControlsIcon)
};

// The simple icon: its pictures are on its own object.
class Icon : public UIContainer {
public:
    using UIContainer::Init;
    void Init(float maxWidth, float maxHeight) {
        this->maxWidth = maxWidth;
        this->maxHeight = maxHeight;
    }
    void Render(Texture* texture);
    void Render(Sprite* sprite);
    void Clear();
    virtual void Animate() {}

    Color color() const;
    void SetColor(const Color& value);
    void SetColor(const std::string& hexColor);
    float alpha() const { return color().a; }
    void SetAlpha(float value);
    Texture* texture() const;
    Sprite* sprite() const;
    bool hasImage() const { return sprite(); }
    Vec2 GetImageSize() const { return node->size(); }

    Ref<Sprite> defaultSprite;  // shown after Clear
    float maxWidth = 100, maxHeight = 120;
    Ref<TexturePicture> context;
    Ref<Picture> image;

    VIEW(Icon)
};

// Jumps every few seconds while it is on the stage.
class AnimatedIcon : public Icon {
public:
    void Animate() override;
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

    Ref<SceneObject> rectTransformImage;  // what jumps

protected:
    void StoreOriginal();
    void RestoreOriginal();
    SceneObject* moving() const { return rectTransformImage ? static_cast<SceneObject*>(rectTransformImage) : node; }
    Ref<Sequence> tween;
    Vec2 originPosition, originScale;
    float originRotation = 0;
    bool storedOriginal = false;

private:
    VIEW(AnimatedIcon)
};

class ExclamationIcon : public AnimatedIcon {
public:
    Ref<Picture> animationImage;
    VIEW(ExclamationIcon)
};

class TickIcon : public AnimatedIcon {
public:
    using AnimatedIcon::Init;
    void Init(bool withFilter);
    Ref<Picture> stroke;
    VIEW(TickIcon)
};

// Tells 1 for a swipe to the right, -1 to the left, 0 up or down.
class SwipeAreaView : public UIComponent, public IDrag {
public:
    static int GetDragDirection(Vec2 dragVector);
    void OnBeginDrag(PointerEvent&) override {}
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent& event) override;

    Signal<int> onSwipe;

    VIEW(SwipeAreaView)
};

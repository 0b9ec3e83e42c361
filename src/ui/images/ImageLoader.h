#pragma once
#include "engine/core/Signal.h"
#include "ui/UIComponent.h"

class Sprite;
class Texture;

// Shows the picture of an address, in its own proportions. An answer that comes after it was given another address is
// dropped.
class ImageLoader : public UIComponent {
public:
    Task<Ref<Texture>> LoadImage(std::string imageUrl);  // does nothing for the address it has already
    void SetImage(Sprite* sprite);                       // one that is there
    void Stop() { url.clear(); }                         // what is on its way is dropped
    void Dispose() { ClearImage(); }

    using UIComponent::Init;
    virtual void Init(bool useCache);
    virtual void Render(Texture* texture);
    virtual void ClearImage();

    const std::string& imageURL() const { return url; }
    Color color() const;
    void SetColor(const Color& value);
    float alpha() const;
    void SetAlpha(float value);
    bool hasIcon() const;  // a sprite
    Texture* texture() const;
    Sprite* sprite() const;
    SceneObject* icon() const;
    float maxWidth() const { return width(); }
    float maxHeight() const { return height(); }
    void SetSizeFit(Vec2 value) { node->SetSize(value); }
    Vec2 GetImageSize() const;
    void SetNativeSize(float multiplier);
    ImageLoader* Clone(SceneObject* parent) const;  // where it stands now, with its picture

    void OnCreate() override;

    Signal<> onLoadComplete;
    Signal<> onLoadErrorCallback;
    Ref<ControlsIcon> imageIcon;
    Vec2 scaleToAfterRender;  // none: as the icon fits it
    std::string url;

protected:
    virtual void DispatchComplete() { onLoadComplete.Invoke(); }
    virtual bool IsLoadAllow(const std::string& url) const { return !url.empty() && url != this->url; }

private:
    VIEW(ImageLoader)
};
using IImageLoader = ImageLoader;

class InteractiveImageLoader : public InteractiveUIComponent {
public:
    void Init() override;
    void LoadImage(const std::string& url);
    void LoadBox(const std::string& url);  // a present if there is none
    void ClearImage() { image->ClearImage(); }
    const std::string& imageURL() const { return image->imageURL(); }
    Signal<>& onLoadComplete() { return image->onLoadComplete; }
    void SetAlpha(float value) { image->SetAlpha(value); }
    Signal<>& onClick();
    void ChangeButtonEnable(bool enable);

    Ref<ImageLoader> image;
    Ref<Button> button;

    VIEW(InteractiveImageLoader)
};

// Drops its picture when it leaves the stage. One that nothing shows through is a scene and fills the whole plate;
// others stand before the plate's hill.
class ContextImagePreview : public UIComponent {
public:
    void Init() override;
    void SetContextImage(const std::string& url);
    virtual void Clear();
    void OnCreate() override;
    void AfterRemovedFromStage() override { Clear(); }

    Ref<ImageLoader> contextImage;

private:
    void OnContextImage();
    void SetScene(Texture* scene);
    VIEW(ContextImagePreview)
};

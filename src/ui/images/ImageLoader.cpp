/*
 * Loads a picture by its address and hands it to a ControlsIcon that shows it; two more views
 * build on this loader, one with a button and one that can pass its picture on to the plate behind
 * it. The url field ties the steps together: it is set before the wait, and an answer is rendered
 * just when it still holds the same address. Rendering comes before the completion signal, so a
 * listener can already read the texture.
 */
#include "ui/images/ImageLoader.h"
#include <stdexcept>
#include "data/assets/UIAssets.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Controls.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/Logger.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/images/Icon.h"

PARTS(ImageLoader, UIComponent, scaleToAfterRender, imageIcon)
PARTS(InteractiveImageLoader, InteractiveUIComponent, image, button)
PARTS(ContextImagePreview, UIComponent, contextImage)

void ImageLoader::OnCreate() {
    UIComponent::OnCreate();
    if (!imageIcon) imageIcon = SceneObject::Make("imageIcon", node)->Add<ControlsIcon>();  // added by code
    FillUnplaced(imageIcon);
}

void ImageLoader::Init(bool) { UIComponent::Init(); }

Task<Ref<Texture>> ImageLoader::LoadImage(std::string imageUrl) {
    if (imageUrl.empty() && !url.empty()) ClearImage();  // a view that is used again must not keep the last picture
    // The base check refuses the address that url already holds, so asking twice for one picture
    // starts one load. A failed address stays in url as well and is asked for again after
    // ClearImage, Stop or a load of another one.
    if (!IsLoadAllow(imageUrl)) co_return nullptr;
    url = imageUrl;
    if (!imageIcon) throw std::runtime_error("Image icon is missed");
    Ref<Texture> texture;
    try {
        texture = co_await UIAssets::LoadImagePromise(imageUrl);
        if (url == imageUrl) {
            Render(texture);
            DispatchComplete();
        }
    } catch (const std::exception& fault) {
        Logger::LogError("[ImageLoader] Error " + imageUrl + "\n" + fault.what());
        onLoadErrorCallback.Invoke();
    }
    // The caller gets the texture even if a newer address kept it from being shown, and null if
    // the fetch threw.
    co_return texture;
}

void ImageLoader::SetImage(Sprite* sprite) {
    if (imageIcon) imageIcon->Render(sprite);
}

void ImageLoader::Render(Texture* texture) {
    // A null answer leaves what is shown as it is; LoadImage still signals completion after it.
    if (!texture) return;
    imageIcon->Render(texture);
    if (scaleToAfterRender != Vec2()) imageIcon->ScaleToSize(scaleToAfterRender);
}

void ImageLoader::ClearImage() {
    if (imageIcon) imageIcon->Clear();
    // An empty url also drops an answer on its way and lets the same address be loaded anew.
    url.clear();
}

Color ImageLoader::color() const { return imageIcon->color(); }
void ImageLoader::SetColor(const Color& value) { imageIcon->SetColor(value); }
float ImageLoader::alpha() const { return imageIcon ? imageIcon->alpha() : 0; }
void ImageLoader::SetAlpha(float value) {
    if (imageIcon) imageIcon->SetAlpha(value);
}
bool ImageLoader::hasIcon() const { return imageIcon && imageIcon->hasImage(); }
Texture* ImageLoader::texture() const { return imageIcon->texture(); }
Sprite* ImageLoader::sprite() const { return imageIcon->sprite(); }
SceneObject* ImageLoader::icon() const { return imageIcon->node; }
Vec2 ImageLoader::GetImageSize() const { return imageIcon->GetImageSize(); }

void ImageLoader::SetNativeSize(float multiplier) {
    imageIcon->SetNativeSize(multiplier);
    // The icon is sized first, as the loader then takes over the size it got.
    node->SetSize(imageIcon->node->size());
}

ImageLoader* ImageLoader::Clone(SceneObject* parent) const {
    ImageLoader* copy = Templates::Copy(this, node->parent());
    // With the address copied, LoadImage on the copy takes the same picture for already loaded.
    copy->url = url;
    copy->node->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});  // or it would stretch with its new parent
    copy->node->SetSizeDelta(node->size());
    copy->node->SetWorldPosition(node->worldPosition());
    copy->node->SetParent(parent, true);
    return copy;
}

void InteractiveImageLoader::Init() {
    InteractiveUIComponent::Init();
    image->Init(false);
    if (button->node->Get<Graphic>()) return;
    // No template has given the button anything to be hit by.
    button->node->Fill();
    button->node->Need<SizeHint>()->ignore = true;
    // White with an alpha of 0: it can't be seen but gives the button a graphic.
    button->node->Add<Picture>()->SetColor({1, 1, 1, 0});
}
void InteractiveImageLoader::LoadImage(const std::string& url) { image->LoadImage(url).Forget(); }
void InteractiveImageLoader::LoadBox(const std::string& url) {
    if (!url.empty()) return LoadImage(url);
    ClearImage();  // or it would take its last address for shown
    image->SetImage(EmojiSprite("🎁"));
}
Signal<>& InteractiveImageLoader::onClick() { return button->onClick; }
void InteractiveImageLoader::ChangeButtonEnable(bool enable) { button->SetEnabled(enable); }

void ContextImagePreview::OnCreate() {
    UIComponent::OnCreate();
    contextImage->onLoadComplete.Add(this, &ContextImagePreview::OnContextImage);
    if (contextImage->texture()) OnContextImage();  // one that the game knows is there at once
}
void ContextImagePreview::Clear() {
    contextImage->ClearImage();
    SetScene(nullptr);
}
void ContextImagePreview::OnContextImage() {
    // The Ref holds the texture while SetScene clears the icon it came from.
    const Ref<Texture> picture = contextImage->texture();
    SetScene(picture && picture->opaque() ? picture : nullptr);
}
void ContextImagePreview::SetScene(Texture* scene) {
    auto* plate = contextImage->node->GetAbove<PlateView>();
    // Without a Hero plate above it even an opaque picture stays in the icon.
    if (!plate || plate->plate != Plate::Hero) return;
    plate->SetScene(scene);
    // Clears the icon and not the loader: url stays, so the same address is not fetched again for
    // a scene already on the plate.
    if (scene) contextImage->imageIcon->Clear();
}
void ContextImagePreview::Init() {
    UIComponent::Init();
    contextImage->Init(false);
}
void ContextImagePreview::SetContextImage(const std::string& url) {
    if (contextImage->node->size() == Vec2()) contextImage->node->Fill(8, 8, 8, 8);  // no template has given it a place
    // The plate's scene is not part of the loader, so the clearing in LoadImage would leave it
    // standing.
    if (url.empty()) SetScene(nullptr);
    contextImage->LoadImage(url).Forget();
}

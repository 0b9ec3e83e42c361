/*
 * Shows one model of a list as a view with a background, title, description and picture. Init
 * binds the model, DrawItem reads the texts and the picture's address from the virtual getters and
 * hands them to the setters, which pass over parts the view lacks. SetActive switches between the
 * chosen and the resting look. TemplatedItem makes and refills such views from a prefab path
 * chosen by item type.
 */
#include "ui/lists/BaseRenderableItem.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/ItemBoard.h"

PARTS(BaseRenderableItem, InteractiveUIComponent, plate, OPTIONAL, content, draggable, button, title, description,
      imageLoader, background)

void BaseRenderableItem::OnCreate() {
    InteractiveUIComponent::OnCreate();
    // A background set among the parts wins, then a graphic on the node itself; failing both, a
    // plate is added.
    if (!background) background = node->Get<Graphic>();
    if (!background) {
        auto* card = node->Add<PlateView>();
        card->plate = plate;
        background = card;
    }
    DraggablePanelElement();
}

void BaseRenderableItem::BecomeChip() {
    node->Need<ItemLook>()->shape = ItemShape::Chip;
    if (imageLoader) return;
    imageLoader = SceneObject::Make("imageLoader", node)->Add<ImageLoader>();
    imageLoader->node->SetAnchors({0.14f, 0.14f}, {0.86f, 0.86f});
}

void BaseRenderableItem::Init(IRenderableItem* renderedModel) {
    // The comparison needs the old model, so it comes before the assignment; a first model, or the
    // same one again, does not mark the node.
    if (baseModel && baseModel != renderedModel) node->MarkAppeared();
    baseModel = renderedModel;
    Init();
}

void BaseRenderableItem::Init(Sprite* backgroundTexture) {
    Init();
    SetBackground(backgroundTexture ? backgroundTexture : CreateBackground());
    InitIcon();
}

void BaseRenderableItem::SetBackground(Sprite* sprite) {
    if (auto* picture = As<Picture>(background); picture && sprite) picture->SetSprite(sprite);
}

void BaseRenderableItem::SetActive(bool value) {
    _active = value;
    // A plate in a state other than Rest or Chosen keeps it; Redraw still runs.
    if (auto* card = As<PlateView>(background);
        card && (card->state == PlateState::Rest || card->state == PlateState::Chosen))
        card->SetState(value ? PlateState::Chosen : PlateState::Rest);
    Redraw();
}

ImageLoader* BaseRenderableItem::CloneIcon(SceneObject* parent) const { return imageLoader->Clone(parent); }

void BaseRenderableItem::InitIcon() {
    if (imageLoader) imageLoader->onLoadComplete.Add(this, &BaseRenderableItem::OnIconLoadComplete);
}

void BaseRenderableItem::DrawItem() {
    SetTitleText(GetTitle());
    SetDescriptionText(GetDescription());
    SetIconUrl(GetIconUrl());
}

void BaseRenderableItem::SetTitleText(const std::string& text) {
    if (title) title->SetText(text);
}
void BaseRenderableItem::SetDescriptionText(const std::string& text) {
    if (description) description->SetText(text);
}

void BaseRenderableItem::SetIconUrl(const std::string& iconUrl) {
    if (!imageLoader) return;
    // The same picture starts no new load here, so the filters are added at once instead of
    // waiting for OnIconLoadComplete.
    if (imageLoader->imageURL() == iconUrl) AddIconFilters();
    else LoadIcon(iconUrl);
}

void BaseRenderableItem::LoadIcon(const std::string& iconUrl) {
    imageLoader->ClearImage();
    imageLoader->LoadImage(iconUrl).Forget();
}

Tween* BaseRenderableItem::Animate(float, int) { return nullptr; }

IHintView* BaseRenderableItem::CreateHint() {
    hintBase = PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
    return hintBase;
}

void BaseRenderableItem::DispatchNeedRefreshSignal() {
    refreshSignal.Invoke();
    refreshItemSignal.Invoke(baseModel);
}

BaseRenderableItem* TemplatedItem::Render(const std::string& itemType) {
    const std::string path = ItemTemplate(itemType);
    return path.empty() ? nullptr : PrefabUtil::CreateItem<BaseRenderableItem, IRenderableItem>(this, path);
}
BaseRenderableItem* TemplatedItem::ReRender(const std::string&, BaseRenderableItem* item) {
    if (item) item->Init(this);
    return item;
}
std::string TemplatedItem::GetViewType(const std::string& itemType) {
    const std::string path = ItemTemplate(itemType);
    // "Prefabs/Items/Card" gives "Card"; without a slash rfind returns npos, and npos + 1 wraps to
    // 0, which keeps the whole path.
    return path.substr(path.rfind('/') + 1);
}

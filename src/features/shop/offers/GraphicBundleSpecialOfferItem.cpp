/*
 * Draws what a bundle offer holds over its picture. DrawItem asks the model for a layout view,
 * puts it into the item's container and has it draw. The item looks after that view from then on
 * and destroys it at the next draw or on leaving the stage.
 */
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/shop/offers/GraphicSpecialOfferItem.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "foundation/PrefabUtil.h"

namespace {
// Shared by the template and the lookup in GetLayout, so both use the same path.
constexpr auto bundleLayoutPath = "Prefabs/Controls/Item/SpecialOffer/GraphicBundleOfferLayoutView";
}  // namespace

// What a bundle holds, over its picture.
class GraphicBundleOfferLayoutView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(GraphicBundleSpecialOfferModel* value) { offer = value; }
    void DrawView() {
        // The first numbers rise from row to row, and ~size_t{} is the largest size_t, so no
        // number exceeds the last row's.
        static constexpr GraphicBundleResourceLoader::Look looks[] = {
            {2, 180, 50, 2}, {3, 160, 25, 3}, {4, 120, 20, 4}, {6, 120, 20, 3}, {~size_t{}, 120, 20, 4}};
        graphicBundleResourceLoader->Show(offer->costs(), looks);
    }

private:
    Ref<GraphicBundleResourceLoader> graphicBundleResourceLoader;
    Ref<GraphicBundleSpecialOfferModel> offer;
    VIEW(GraphicBundleOfferLayoutView)
};
PARTS(GraphicBundleOfferLayoutView, UIComponent, graphicBundleResourceLoader)
TEMPLATE(GraphicBundleOfferLayoutView, bundleLayoutPath)

GraphicBundleOfferLayoutView* GraphicBundleSpecialOfferModel::GetLayout() {
    // The model does not keep the instance; the caller has to destroy it.
    auto* layout = PrefabUtil::GetPrefabInstance<GraphicBundleOfferLayoutView>(bundleLayoutPath);
    layout->Init(this);
    return layout;
}

namespace {
class GraphicBundleSpecialOfferItem : public GraphicSpecialOfferItem {
public:
    void DrawItem() override {
        GraphicSpecialOfferItem::DrawItem();
        // Without this a second draw would leave the old layout beneath the new one.
        RemoveLayout();
        layout = As<GraphicBundleSpecialOfferModel>(model)->GetLayout();
        layout->node->SetParent(layoutContainerTransform);
        layout->DrawView();
    }
    void AfterRemovedFromStage() override {
        GraphicSpecialOfferItem::AfterRemovedFromStage();
        RemoveLayout();
    }

private:
    void RemoveLayout() {
        if (layout) layout->node->Destroy();
        // Cleared so that a repeated call does not destroy the same node again.
        layout = nullptr;
    }

    Ref<SceneObject> layoutContainerTransform;
    Ref<GraphicBundleOfferLayoutView> layout;
    VIEW(GraphicBundleSpecialOfferItem)
};
PARTS(GraphicBundleSpecialOfferItem, GraphicSpecialOfferItem, layoutContainerTransform)
TEMPLATE(GraphicBundleSpecialOfferItem, "Prefabs/Controls/Item/SpecialOffer/GraphicBundleSpecialOfferItem")
}  // namespace

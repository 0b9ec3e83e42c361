/*
 * Draws an offer's rewards as a hint with rows of two. Init groups the rewards into row models,
 * the outer list makes an item for each row, and that item fills a list of its own with the
 * rewards in it.
 */
#include "features/shop/GraphicOfferHintView.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"

PARTS(GraphicOfferHintView, HintBaseView, LIST, itemLoader)
TEMPLATE(GraphicOfferHintView, "Prefabs/Hints/GraphicOfferHintView")

namespace {
constexpr auto offerHintItemType = "resource_reward_small_reversed";

class GraphicOfferHintCostModel : public Object, public TemplatedItem {
public:
    // Ignores the type asked for, so that the outer list gets rows although it is filled with the
    // type meant for the rewards.
    std::string ItemTemplate(const std::string&) override {
        return "Prefabs/Items/Resource/Cost/GraphicOfferHintCostItem";
    }
    AbstractItemLoader::Data Costs;
};

class GraphicOfferHintCostItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        row = As<GraphicOfferHintCostModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
    }
    // Here the type does choose how each reward looks.
    void DrawItem() override { costLoader->Fill(offerHintItemType, row->Costs); }

private:
    Ref<SimpleItemLoader> costLoader;
    Ref<GraphicOfferHintCostModel> row;
    VIEW(GraphicOfferHintCostItem)
};
PARTS(GraphicOfferHintCostItem, BaseRenderableItem, costLoader)
TEMPLATE(GraphicOfferHintCostItem, "Prefabs/Items/Resource/Cost/GraphicOfferHintCostItem")
}  // namespace

void GraphicOfferHintView::Init(const std::string& title, const std::string& description,
                                const AbstractItemLoader::Data& rewards) {
    hideDelimitedWithoutDescription = false;
    HintBaseView::Init(title, description);
    std::vector<Ref<GraphicOfferHintCostModel>> rows;
    for (size_t i = 0; i < rewards.size(); ++i) {
        // Every even index opens a row, so rows.back() always exists: five rewards make rows of 2,
        // 2 and 1, and none make no row.
        if (i % 2 == 0) rows.push_back(New<GraphicOfferHintCostModel>());
        rows.back()->Costs.push_back(rewards[i]);
    }
    itemLoader->node->Need<Column>()->align = {0.5f, 0.5f};
    itemLoader->Fill(offerHintItemType, rows);
}

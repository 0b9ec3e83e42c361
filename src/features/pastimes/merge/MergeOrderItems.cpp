/*
 * Draws single orders and their hints, for the current cycle and for the next. An item is bound to
 * a MergeMiniGameOrderModel and reads it again at each drawing, so it keeps no copy of the
 * progress. The hint of a current order shows the tiers of its chip set, that of a coming one a
 * line of text. The two loaders lay the items out as a column or a row.
 */
#include "features/pastimes/merge/MergeOrderItems.h"
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/GameResource.h"
#include "features/pastimes/merge/MergeMiniGameOrderController.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/hints/Hints.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/PagedItemLoader.h"

namespace {
class MergeOrderHintResourceItem : public BaseRenderableItem {
public:
    std::string GetIconUrl() const override { return As<AbstractResourceData>(baseModel)->iconUrl; }
    VIEW(MergeOrderHintResourceItem)
};
PARTS(MergeOrderHintResourceItem, BaseRenderableItem)
TEMPLATE(MergeOrderHintResourceItem, "Prefabs/Hints/MergeHint/MergeOrderHintResourceItem")

// The tiers of a chip set, with an arrow from each to the next.
class MergeMiniGameHintResourcesLoader : public BaseItemLoader {
public:
    void RemoveItems() override {
        BaseItemLoader::RemoveItems();
        // The arrows are kept apart from the items, so the base call does not cover them.
        for (auto& arrow : std::exchange(_helperArrows, {})) arrow->DestroyNow();
    }

protected:
    void AddedToLoader(BaseRenderableItem* item) override {
        // The first item gets no arrow. After that an arrow is added and the item moved behind it,
        // so three chips give item, arrow, item, arrow, item.
        if (_itemArray.size() < 2) return;
        _helperArrows.emplace_back(Templates::Copy(Templates::Load("Prefabs/Hints/MergeHint/MergeHintArrow"), node));
        item->node->ToLast();
    }

private:
    std::vector<Ref<SceneObject>> _helperArrows;
    VIEW(MergeMiniGameHintResourcesLoader)
};
PARTS(MergeMiniGameHintResourcesLoader, BaseItemLoader)

class MergeOrderHint : public IHintView {
public:
    using IHintView::Init;
    void Init(MergeMiniGameOrderModel* order) {
        const auto chips = order->GetChipSet();
        resourcesLoader->Fill(MergeMiniGameOrderModel::ORDER_ITEM, chips);
        // Only the tier the order asks for is made active. dataIndex leads back into chips, so
        // this has to be the same vector that filled the loader.
        for (auto& item : resourcesLoader->items())
            item->SetActive(chips[static_cast<size_t>(item->dataIndex)]->instanceId() == order->resourceId);
    }

    Ref<MergeMiniGameHintResourcesLoader> resourcesLoader;
    VIEW(MergeOrderHint)
};
PARTS(MergeOrderHint, IHintView, resourcesLoader)
TEMPLATE(MergeOrderHint, "Prefabs/Hints/MergeHint/MergeOrderHint")

class MergeNextOrderItem : public BaseRenderableItem {
public:
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        button->OnButtonClickSignal.Add(this, &MergeNextOrderItem::ShowHint);
        helpButton->OnButtonClickSignal.Add(this, &MergeNextOrderItem::ShowHint);
    }

    void DrawItem() override {
        const bool hidden = order()->isHidden();
        questionMark->SetActive(hidden);
        resourceIcon->SetVisible(!hidden);
        // A hidden order's icon is not even loaded, so its chip is not given away.
        if (!hidden) resourceIcon->LoadImage(order()->resourceIconUrl()).Forget();
    }

    void Clear() override { resourceIcon->ClearImage(); }

    Ref<BaseButtonSimple> helpButton;
    Ref<ImageLoader> resourceIcon;
    Ref<SceneObject> questionMark;

protected:
    void InitHint() override {
        // Asks isHidden itself and does not rely on the last DrawItem, so the text fits the state
        // when the hint is made.
        const char* alias =
            order()->isHidden() ? "ui_merge_mini_game_secret_next_order_hint" : "ui_merge_mini_game_next_order_hint";
        hintBase->Init(Translate(alias), "", -35, 0);
    }

private:
    MergeMiniGameOrderModel* order() const { return As<MergeMiniGameOrderModel>(baseModel); }
    VIEW(MergeNextOrderItem)
};
PARTS(MergeNextOrderItem, BaseRenderableItem, helpButton, resourceIcon, questionMark)
TEMPLATE(MergeNextOrderItem, "Prefabs/Windows/MergeMiniGame/MergeNextOrderItem")
}  // namespace

PARTS(MergeOrderItem, BaseRenderableItem, resourceIcon, actionButton, counterTB, doneLabel, tick, counterContainer,
      lineSeparator, doneStamp)
PARTS(MergeMiniGameOrdersLoader, ItemLoader::PooledItemLoader)
PARTS(MergeMiniGameNextOrdersLoader, ItemLoader::PooledItemLoader)
TEMPLATE(MergeOrderItem, "Prefabs/Windows/MergeMiniGame/MergeOrderItem")

void MergeOrderItem::Init(IRenderableItem* renderedModel) {
    // Pooled items are used again, so what the last order left has to go before a new one is
    // bound.
    Clear();
    BaseRenderableItem::Init(renderedModel);
    model = As<MergeMiniGameOrderModel>(renderedModel);
    Hear(model->onUpdate, &MergeOrderItem::DrawItem);
    button->OnButtonClickSignal.Add(this, &MergeOrderItem::ShowHint);
    actionButton->OnButtonClickSignal.Add(this, &MergeOrderItem::OnCompleteButtonClick);
    actionButton->SetLabelText(Translate("ui_btn_send"));
    doneLabel->SetText(Translate("ui_merge_mini_game_done_label"));
    resourceIcon->LoadImage(model->resourceIconUrl()).Forget();
    // RenderItems turns off the last item's line, and a reused item would otherwise keep it off.
    lineSeparator->SetActive(true);
}

void MergeOrderItem::DrawItem() {
    // These two flags give three states. With 3 chips of 5 the counter shows and the button is
    // disabled; with 5 of 5 the tick replaces the counter and the button works; once done, the
    // button goes, the stamp appears and the icon fades to half, however many chips lie on the
    // field.
    const bool done = model->isCompleted(), ready = !done && model->isReadyToComplete();
    resourceIcon->canvasGroup()->SetAlpha(done ? 0.5f : 1);
    actionButton->SetVisible(!done);
    actionButton->SetInteractable(ready);
    tick->SetVisible(done || ready);
    doneStamp->SetActive(done);
    counterContainer->SetActive(!done && !ready);
    counterTB->SetText(fmt::format("{}/{}", model->amountOfUserResource(), model->resourceAmount));
}

void MergeOrderItem::OnCompleteButtonClick() {
    // The field may have changed since the last drawing, so the amount is checked again.
    if (model->isReadyToComplete()) model->CompleteOrder();
}

IHintView* MergeOrderItem::CreateHint() {
    return PrefabUtil::GetPrefabInstance<MergeOrderHint>("Prefabs/Hints/MergeHint/MergeOrderHint");
}
// The cast holds because CreateHint makes this very type; the two have to change together.
void MergeOrderItem::InitHint() { As<MergeOrderHint>(hint)->Init(model); }

void MergeMiniGameOrdersLoader::Init(const std::string& type) {
    PooledItemLoader::Init(type);
    SetColumnCount(1);
    SetRowsCount(3);
    SetItemOffsetX(0);
    SetItemOffsetY(0);
}

void MergeMiniGameOrdersLoader::RenderItems(int from, int to) {
    PooledItemLoader::RenderItems(from, to);
    // The base call comes first because it fills _itemArray; the last item has none below it to be
    // set apart from.
    if (!_itemArray.empty()) As<MergeOrderItem>(_itemArray.back())->lineSeparator->SetActive(false);
}

MergeOrderItem* MergeMiniGameOrdersLoader::GetItemByOrderIndex(int orderIndex) const {
    // Matches the item's place in the list, not the index field of its order.
    const auto found = std::ranges::find(_itemArray, orderIndex, [](auto& item) { return item->renderIndex; });
    return found == _itemArray.end() ? nullptr : As<MergeOrderItem>(*found);
}

void MergeMiniGameNextOrdersLoader::Init(const std::string& type) {
    PooledItemLoader::Init(type);
    SetColumnCount(3);
    SetRowsCount(1);
    // Coming orders stand side by side in one row, so only the horizontal gap matters.
    SetItemOffsetX(20);
    SetItemOffsetY(0);
}

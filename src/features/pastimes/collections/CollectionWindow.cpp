/*
 * Shows the collections as rows of pieces, each with its result and an exchange button. The window
 * model brings the list, the loader fills the scroller, and each row listens to its own collection
 * and to the amounts of its pieces. A press on the button goes from the result to the row and on
 * to the model, and the row changes again when the model signals a new count. After the window is
 * on stage it scrolls to the collection it was opened for.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostItems.h"
#include "features/pastimes/collections/CollectionsHandler.h"
#include "foundation/Collections.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/hints/Hints.h"
#include "ui/lists/ItemContainer.h"
#include "ui/windows/BaseWindow.h"

namespace {
// A piece of a collection, pale while the player has none. Its hint leads to where it comes from.
class CollectionCostItem : public CostCard3 {
public:
    // The number is how many the player owns, not how many a set takes.
    std::string GetDescription() const override { return std::to_string(resourceModel->amount()); }

    void RefreshAmount() override {
        CostCard3::RefreshAmount();
        const bool owned = resourceModel->amount() > 0;
        canvas->SetAlpha(owned ? 1 : 0.25f);
        // At 0 the number is hidden as well, so a missing piece shows only its pale picture.
        countView->SetActive(owned);
        // pale on white can't be seen
        As<PlateView>(background)->SetState(owned ? PlateState::Rest : PlateState::Locked);
    }

    Ref<UIContainer> canvas;
    Ref<SceneObject> countView;

protected:
    bool needDisplayHelperButton() const override { return true; }
    VIEW(CollectionCostItem)
};
PARTS(CollectionCostItem, CostCard3, canvas, countView)
TEMPLATE(CollectionCostItem, "Prefabs/Items/Collections/CollectionCostItem")

class CollectionIngredientsLoader : public RenderableItemLoader<CollectionCostItem, CostModel> {
public:
    explicit CollectionIngredientsLoader(ItemContainer* container) : RenderableItemLoader("cost-card-3", container) {}

protected:
    // Makes one item for each position and gives it back on later draws. The cache goes by index
    // alone, so an item can meet a different piece the next time, and what it shows must come from
    // the model it is given.
    CollectionCostItem* GetItemInstance(CostModel*, int index) override {
        if (!container->GetCachedItem(index))
            container->CacheItem(PrefabUtil::GetPrefabInstance<CollectionCostItem>(
                "Prefabs/Items/Collections/CollectionCostItem", container->node));
        return As<CollectionCostItem>(container->GetCachedItem(index));
    }
};

// What a whole set brings: green once there is one.
class CollectionResultItem : public ResourceItem {
public:
    using ResourceItem::Init;
    void Init(GameResource* resource, int amount) {
        ResourceItem::Init(resource);
        delta = amount;
        exchangeButton->SetLabelText(Translate("ui_btn_exchange") + " x1");
        exchangeButton->OnButtonClickSignal.Add(this, &CollectionResultItem::OnExchangeButtonClick);
        button->OnButtonClickSignal.Add(this, &CollectionResultItem::ShowHint);
    }

    // From one set on, the plate turns to Done and the progress text goes, since it could only say
    // that all pieces are there. Below one set the button looks plain but still works: the press
    // reaches the model, which opens the purchase window.
    void OnCompletedUpdate(int amount) {
        As<PlateView>(background)->SetState(amount >= 1 ? PlateState::Done : PlateState::Rest);
        progressText->SetVisible(amount < 1);
        exchangeButton->SetPlate(amount >= 1 ? Plate::MainButton : Plate::PlainButton);
    }

    std::string GetDescription() const override { return "x" + std::to_string(delta); }

    void DrawProgress(const std::vector<Ref<CostModel>>& pieces) {
        // Counts kinds of pieces of which there are enough, not single items: 5 kinds with enough
        // of 3 show 3/5.
        const auto found = std::ranges::count_if(pieces, [](auto& piece) { return piece->isEnough(); });
        progressText->SetText(std::to_string(found) + "/" + std::to_string(pieces.size()));
    }

    Signal<int> actionSignal;  // so many sets
    Ref<TextField> progressText;
    Ref<ButtonSimpleWithLabel> exchangeButton;

protected:
    IHintView* CreateHint() override { return BaseRenderableItem::CreateHint(); }
    void InitHint() override { hintBase->Init(resourceModel->name(), resourceModel->GetDescription()); }
    // Left empty so that a click on the card itself does nothing; the exchange and the hint have
    // buttons of their own.
    void OnMouseClickHandler() override {}

private:
    // Always one set, as the button's label says.
    void OnExchangeButtonClick() { actionSignal.Invoke(1); }

    int delta = 0;
    VIEW(CollectionResultItem)
};
PARTS(CollectionResultItem, ResourceItem, progressText, exchangeButton)

class CollectionItem : public DrawableCellView<CollectionModel> {
public:
    using DrawableCellView::Init;
    void Init(CollectionModel* value) override {
        model = value;
        // Made once and kept, so a row that is given another collection goes on with the items it
        // already has.
        if (!ingredientsLoader) ingredientsLoader = New<CollectionIngredientsLoader>(ingredientsContainer);
        resultItem->Init(model->reward, model->delta());
        resultItem->actionSignal.Add(this, &CollectionItem::OnExchangeButtonClick);
        Hear(model->onCompletedUpdateSignal, &CollectionItem::OnCompletedUpdate);
        // The signals tell only of changes, so the current state is drawn once by hand, here for
        // the count and below for the pieces.
        OnCompletedUpdate();
        // A piece can change without completing a set, for example from 2/5 to 3/5. The count's
        // signal wouldn't come then, so the row listens to every piece as well.
        for (auto& piece : model->ingredients) Hear(piece->changeAmountSignal(), &CollectionItem::OnPieceChange);
        OnPieceChange(0);
    }

    void DrawItem() override {
        DrawableCellView::DrawItem();
        resultItem->DrawItem();
        ingredientsLoader->DrawLoader(model->ingredients);
        lineSeparator->SetActive(!model->IsLastCollection);
    }

    // Undoes Init, so a row out of use no longer reacts to its old collection. It may come before
    // any Init: then there is no model and no loader yet, and the early return keeps them from
    // being touched.
    void Clear() override {
        StopHearing();
        if (!model) return;
        ingredientsLoader->Clear();
        resultItem->Clear();
    }

    Ref<ItemContainer> ingredientsContainer;
    Ref<CollectionResultItem> resultItem;
    Ref<SceneObject> lineSeparator;

protected:
    std::string GetTitle() const override { return model->GetName(); }

private:
    void OnCompletedUpdate() { resultItem->OnCompletedUpdate(model->completedCount()); }
    // The new amount isn't used; the progress is counted afresh over all pieces.
    void OnPieceChange(int) { resultItem->DrawProgress(model->ingredients); }
    void OnExchangeButtonClick(int count) { model->Exchange(count); }

    Ref<CollectionIngredientsLoader> ingredientsLoader;
    VIEW(CollectionItem)
};
PARTS(CollectionItem, DrawableCellView, ingredientsContainer, resultItem, lineSeparator)
TEMPLATE(CollectionItem, "Prefabs/Items/Collections/CollectionItem")

class CollectionLoader : public RenderableScrollerDelegate {
public:
    void DrawCollections(const CollectionsHandler::Collections& collections) {
        // Set on every model, not only on the last: the flag lives on in the model, and another
        // collection may have been last when the window was opened before. With an empty list the
        // loop doesn't run, so back() is not called.
        for (auto& collection : collections)
            collection->IsLastCollection = collection.get() == collections.back().get();
        Fill("collection-item", collections);
    }
    VIEW(CollectionLoader)
};
PARTS(CollectionLoader, RenderableScrollerDelegate)

class CollectionWindow : public BaseWindow {
public:
    void AfterAddedToStage() override { JumpToCollection(); }

    Ref<CollectionLoader> collectionLoader;

protected:
    void DrawContent() override {
        try {
            collectionLoader->DrawCollections(own()->collections);
        } catch (const std::exception& fault) {
            // A failure while drawing ends in the log and doesn't reach the code that opens the
            // window.
            Logger::LogError(std::string("[collections] draw collections error. ") + fault.what());
        }
    }

private:
    CollectionWindowModel* own() const { return As<CollectionWindowModel>(model); }

    void JumpToCollection() {
        const int row = ArrayUtils::IndexOf(
            own()->collections, [id = own()->concreteCollectionId](auto& one) { return one->instanceId() == id; });
        // An id that matches no row gives a negative index, and the list stays where it is. That
        // happens when the window is opened for no particular collection, or for one that isn't
        // alive now.
        if (row >= 0) collectionLoader->JumpToDataIndex(row, 0.5f, 0.5f, true, TweenType::spring, 1);
    }
    VIEW(CollectionWindow)
};
PARTS(CollectionWindow, BaseWindow, collectionLoader)
WINDOW(CollectionWindow, "collection", "CollectionWindow")
}  // namespace

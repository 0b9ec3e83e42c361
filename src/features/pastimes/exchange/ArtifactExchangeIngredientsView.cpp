/*
 * Draws both sides of an exchange, the goods that can be given and the slots they go into, and
 * flies a copied picture between them. Ingredients pass through the search field before they reach
 * the list, so the list holds search results. A tap is handed to the model; the models' animation
 * signals then name the node to fly to, and the cell or slot item passes that up to the view that
 * starts the flight. On the way in the model is told at the landing, on the way out it is changed
 * at the take-off.
 */
#include "features/pastimes/exchange/ArtifactExchangeIngredientsView.h"
#include "app/base/Translator.h"
#include "engine/core/Random.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/SearchCore.h"
#include "ui/images/ImageLoader.h"

// In seconds, for both directions.
static constexpr float flightTime = 0.56f;

// A copy of an item's picture, for one flight.
static SceneObject* LiftIcon(const ImageLoader* icon, SceneObject* layer) {
    // The copy hangs in the layer and not in the item, so it can cross the window while the item
    // is redrawn, reused or removed. It starts at 1.3 times the size and shrinks towards 1; the
    // flight ends at 0.56 s, before the 0.75 s of the shrink are over.
    SceneObject* flying = icon->Clone(layer)->node;
    flying->SetScale(1.3f);
    Animate::Scale(flying, 1, 0.75f)->SetEase(Ease::InOutBack);
    return flying;
}

// The list

class ExchangedIngredientItem : public DrawableCellView<ExchangedIngredientModel> {
public:
    using DrawableCellView::Init;
    void Init(ExchangedIngredientModel* value) override {
        model = value;
        // The model knows the node that shows it for as long as this cell is bound to it; Clear
        // sets it back to null.
        model->AnimationPoint = icon->node;
        Hear(model->ChangeTotalValueSignal(), &ExchangedIngredientItem::DrawItem);
        // The fake amount is the number on the cell and also decides what a tap does, so a change
        // of it redraws.
        Hear(model->Resource->changeFakeAmountSignal, &ExchangedIngredientItem::DrawItem);
        Hear(model->OnAnimateIngredientToSlotSignal, &ExchangedIngredientItem::OnAnimateIngredientToSlot);
        _itemButton->OnButtonClickSignal.Add(this, &ExchangedIngredientItem::SelectIngredient);
        icon->ClearImage();
    }

    void Clear() override {
        // Comes before the null check, so that the subscriptions go even when no model is set. A
        // second Clear, such as the one on leaving the stage, then ends at the check.
        StopHearing();
        if (!model) return;
        model->AnimationPoint = nullptr;
        model = nullptr;
    }

    void AfterRemovedFromStage() override { Clear(); }

    void DrawItem() override {
        DrawableCellView::DrawItem();
        // A dimmed cell still takes taps: SelectIngredient answers them with a notification.
        SetAlpha(model->Active && model->CanFillSlot() ? 1 : 0.5f);
    }

    Signal<ExchangedIngredientItem*, SceneObject*> OnAnimateIngredientToTargetSlotSignal;
    Ref<BaseButtonSimple> _itemButton;

protected:
    std::string GetDescription() const override { return std::to_string(model->Resource->fakeAmount()); }
    std::string GetIconUrl() const override { return model->Resource->iconUrl(); }
    void LoadIcon(const std::string& url) override { icon->LoadImage(url).Forget(); }

private:
    void OnAnimateIngredientToSlot(SceneObject* slot) { OnAnimateIngredientToTargetSlotSignal.Invoke(this, slot); }

    void SelectIngredient() {
        // A unit is sent when one is left, a slot can take it and the ingredient is active. If one
        // of the three fails, the player is told instead and nothing moves.
        if (model->Resource->fakeAmount() > 0 && model->CanFillSlot() && model->Active) model->SelectIngredient();
        else model->ShowExchangeIngredientNotification();
    }
    VIEW(ExchangedIngredientItem)
};
PARTS(ExchangedIngredientItem, DrawableCellView, _itemButton)
TEMPLATE(ExchangedIngredientItem, "Prefabs/Items/ExchangedIngredientItem")

class ExchangeIngredientLoader : public RenderableScrollerDelegate {
public:
    // Passes on the signals of the cells, so that the view subscribes once here and need not
    // follow cells as they come and go.
    Signal<ExchangedIngredientItem*, SceneObject*> OnAnimateIngredientToTargetSlotSignal;

protected:
    void AddListeners(EnhancedScrollerCellView* cell) override {
        SignalOf(cell).Add(this, &ExchangeIngredientLoader::PassOn);
    }
    // Must mirror AddListeners: a cell that was given listeners twice without this would start two
    // flights for one tap.
    void RemoveListeners(EnhancedScrollerCellView* cell) override {
        SignalOf(cell).Remove(this, &ExchangeIngredientLoader::PassOn);
    }

private:
    static Signal<ExchangedIngredientItem*, SceneObject*>& SignalOf(EnhancedScrollerCellView* cell) {
        return As<ExchangedIngredientItem>(cell)->OnAnimateIngredientToTargetSlotSignal;
    }
    void PassOn(ExchangedIngredientItem* item, SceneObject* slot) {
        OnAnimateIngredientToTargetSlotSignal.Invoke(item, slot);
    }
    VIEW(ExchangeIngredientLoader)
};
PARTS(ExchangeIngredientLoader, RenderableScrollerDelegate)

class ExchangeSearchField : public SearchCore<ExchangedIngredientModel> {
public:
    void Init() override {
        SearchCore::Init();
        // The limit is set after the base Init, which prepares the field.
        SetMaxLength(20);
    }

protected:
    bool IsContainSearchData(ExchangedIngredientModel* item, const std::string& query) override {
        // Finds the text anywhere in the name, not just at its start. An empty text is found at
        // position 0, so it lets every item through.
        return Letters::Lower(item->Resource->name()).find(HEAD_TAIL_SPACES(query)) != std::string::npos;
    }
    VIEW(ExchangeSearchField)
};
PARTS(ExchangeSearchField, SearchTextInput)

PARTS(ArtifactExchangeIngredientsView, UIComponent, _ingredientsLoader, _searchField, _title,
      _pathHorizontalCorrectValue, _pathVerticalCorrectValue)

void ArtifactExchangeIngredientsView::Init() {
    UIComponent::Init();
    _title->SetText(Translate("ui_artifact_exchange_ingredient_select_alias"));
    _ingredientsLoader->OnAnimateIngredientToTargetSlotSignal.Add(
        this, &ArtifactExchangeIngredientsView::OnAnimateIngredientToTargetSlot);
    // The one way into the list: DrawIngredients starts a search, and its result arrives here.
    _searchField->findSignal.Add(this, &ArtifactExchangeIngredientsView::OnFoundIngredients);
}

void ArtifactExchangeIngredientsView::AfterAddedToStage() { _searchField->Init(); }

void ArtifactExchangeIngredientsView::DrawIngredients(ExchangeController::Ingredients ingredients) {
    _searchField->SetData(std::move(ingredients));
    // Searches again with what is already typed, so a new set of ingredients is filtered like the
    // one before it and the player's query is kept.
    _searchField->SearchByCurrentQuery();
}

void ArtifactExchangeIngredientsView::OnFoundIngredients(const ExchangeController::Ingredients& found) {
    _ingredientsLoader->Fill("artifact_exchange_ingredient_item", found);
}

// The item may show another ingredient by the time this one lands.
void ArtifactExchangeIngredientsView::OnAnimateIngredientToTargetSlot(ExchangedIngredientItem* item,
                                                                      SceneObject* slot) {
    // With no slot node to fly to, the arrival is reported at once, so the model gets its landing
    // call either way.
    if (!slot) return item->model->OnReachIngredientSlotPoint();
    SceneObject* flying = LiftIcon(item->icon, flightLayer);
    // The path is in the coordinates of the layer, the parent of the copy, so the slot's world
    // position is converted first.
    const Vec2 end = flightLayer->ToLocal(slot->worldPosition());
    // The bend of the path, sideways at random and by a fixed amount vertically. With the default
    // 25 and 50, a draw of 0.75 gives (0.75 * 2 - 1) * 25 = 12.5, so the path goes by way of end +
    // (12.5, 50); a draw of 0.25 bends it to -12.5.
    const Vec2 swing{(Random().NextFloat() * 2 - 1) * _pathHorizontalCorrectValue, _pathVerticalCorrectValue};
    Animate::Path(flying, {end + swing, end}, flightTime)->OnComplete([flying, ingredient = item->model] {
        flying->Destroy();
        ingredient->OnReachIngredientSlotPoint();
    });
}

// The slots

class ArtifactExchangeSlotItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Drops the subscriptions to the former model before the base class and this item take the
        // new one.
        Clear();
        BaseRenderableItem::Init(renderedModel);
        model = As<ExchangeSlotModel>(renderedModel);
        model->SlotAnimationPoint = imageLoader->node;
        Hear(model->ChangeSignal, &ArtifactExchangeSlotItem::DrawItem);
        Hear(model->RedrawSlotSignal, &ArtifactExchangeSlotItem::DrawItem);
        // The total goes through UpdateEngagedView and not straight to DrawItem, since it may
        // change while the slot still has nothing to show.
        Hear(model->ChangeTotalValueSignal(), &ArtifactExchangeSlotItem::UpdateEngagedView);
        Hear(model->OnAnimateIngredientFromSlotSignal, &ArtifactExchangeSlotItem::OnAnimateIngredientFromSlot);
        button->OnButtonClickSignal.Add(this, &ArtifactExchangeSlotItem::OnSlotButtonClick);
    }

    void Clear() override {
        StopHearing();
        if (!model) return;
        model = nullptr;
    }

    void DrawItem() override {
        // Comes before IsEngage is asked, so that the drawing below follows the state after the
        // release.
        if (model->IsActiveTargetResource()) model->HandleRelease();
        isEngage = model->IsEngage();
        // A slot without content can't be tapped, so there is no unit to send back from it.
        button->SetInteractable(isEngage);
        if (isEngage) return BaseRenderableItem::DrawItem();
        imageLoader->ClearImage();
        SetDescriptionText("");
    }

    std::string GetDescription() const override { return std::to_string(model->cost->GetAbsoluteDelta()); }
    std::string GetIconUrl() const override { return model->cost->iconURL(); }

    Signal<ArtifactExchangeSlotItem*, SceneObject*> OnAnimateIngredientFromSlotSignal;

private:
    void UpdateEngagedView() {
        // isEngage is the state as last drawn. A new total can therefore refresh a slot that shows
        // its content but can't open one that is still blank.
        if (isEngage) DrawItem();
    }
    void OnSlotButtonClick() { model->OnSlotSelect(); }

    // The unit has left as soon as it flies.
    void OnAnimateIngredientFromSlot(SceneObject* ingredient) {
        // The flight must start before the model changes, because it copies the picture of this
        // slot, and DrawItem clears that picture once the slot is no longer engaged.
        OnAnimateIngredientFromSlotSignal.Invoke(this, ingredient);
        // At the minimum the slot is released as a whole; above it, it is decreased and stays in
        // use.
        if (model->isMinReached()) model->HandleRelease();
        else model->HandleDecrease();
    }

    Ref<ExchangeSlotModel> model;
    bool isEngage = false;  // it shows its content, which is only once the first unit has landed
    VIEW(ArtifactExchangeSlotItem)
};
PARTS(ArtifactExchangeSlotItem, BaseRenderableItem)
TEMPLATE(ArtifactExchangeSlotItem, "Prefabs/Items/ArtifactExchangeSlotItem")

PARTS(ArtifactExchangeSlotLoader, UIComponent, _itemContainer)

void ArtifactExchangeSlotLoader::Init() {
    UIComponent::Init();
    _loader = New<RenderableItemLoader<>>(ExchangeSlotModel::SLOT_ITEM, _itemContainer);
    // Hooks up an item through the loader's callback, since the loader makes the items. Init has
    // to run before DrawLoader, which uses _loader unchecked.
    _loader->subscribeForItemEvent = [this](BaseRenderableItem* item) {
        As<ArtifactExchangeSlotItem>(item)->OnAnimateIngredientFromSlotSignal.Add(
            this, &ArtifactExchangeSlotLoader::OnAnimateIngredientFromSlot);
    };
}

void ArtifactExchangeSlotLoader::DrawLoader(const ExchangeController::Slots& slots) { _loader->DrawLoader(slots); }

void ArtifactExchangeSlotLoader::OnAnimateIngredientFromSlot(ArtifactExchangeSlotItem* item, SceneObject* ingredient) {
    // Without a node to fly to there is just no flight. The slot item goes on to release or
    // decrease its model all the same.
    if (!ingredient) return;
    SceneObject* flying = LiftIcon(item->imageLoader, flightLayer);
    // World space, as the goal lies in the list and not in the layer. The goal is read once at the
    // start, so the copy doesn't follow a list that scrolls meanwhile. The landing changes no
    // model: that was done at the take-off.
    Animate::Move(flying, ingredient->worldPosition(), flightTime, Space::World)->OnComplete([flying] {
        flying->Destroy();
    });
}

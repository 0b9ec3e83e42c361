#pragma once
#include "features/pastimes/exchange/ExchangeController.h"
#include "ui/lists/ItemContainer.h"

class ArtifactExchangeSlotItem;
class ExchangeIngredientLoader;
class ExchangeSearchField;
class ExchangedIngredientItem;

// The goods that the player may give, with a search. A tap sends one to its slot.
class ArtifactExchangeIngredientsView : public UIComponent {
public:
    void Init() override;
    void DrawIngredients(ExchangeController::Ingredients ingredients);
    void AfterAddedToStage() override;

    Ref<ExchangeIngredientLoader> _ingredientsLoader;
    Ref<ExchangeSearchField> _searchField;
    Ref<TextField> _title;
    Weak<SceneObject> flightLayer;
    float _pathHorizontalCorrectValue = 25, _pathVerticalCorrectValue = 50;  // how a flight swings out

private:
    void OnFoundIngredients(const ExchangeController::Ingredients& found);
    void OnAnimateIngredientToTargetSlot(ExchangedIngredientItem* item, SceneObject* slot);
    VIEW(ArtifactExchangeIngredientsView)
};

// What has been given so far. A tap sends one back.
class ArtifactExchangeSlotLoader : public UIComponent {
public:
    void Init() override;
    void DrawLoader(const ExchangeController::Slots& slots);

    Ref<ItemContainer> _itemContainer;
    Weak<SceneObject> flightLayer;

private:
    void OnAnimateIngredientFromSlot(ArtifactExchangeSlotItem* item, SceneObject* ingredient);

    Ref<RenderableItemLoader<>> _loader;
    VIEW(ArtifactExchangeSlotLoader)
};

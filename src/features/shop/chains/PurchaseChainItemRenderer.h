#pragma once
#include "ui/UIComponent.h"

class FadeGroup;
class PurchaseChainBaseItem;
class PurchaseChainBaseItemModel;

// Three steps at a time, from the one whose turn it is. When one is done, the strip moves on.
class PurchaseChainItemRenderer : public UIComponent {
public:
    using Models = std::vector<Ref<PurchaseChainBaseItemModel>>;
    using UIComponent::Init;
    void Init(const Models& data) { _data = data; }
    void RenderItems();
    // The first card leaves, the others move up, and the next one comes in at the end.
    void ShowNextItem(PurchaseChainBaseItemModel* completed, std::function<void()> onComplete);
    void EnableItemsInteraction(bool value);
    PurchaseChainBaseItem* GetItemByModel(PurchaseChainBaseItemModel* model) const;
    void RemoveItems();

    int itemsSpacing = 54;
    Ref<FadeGroup> leftArrowCanvasGroup, rightArrowCanvasGroup;  // from one step to the next
    Ref<SceneObject> steps;                                      // a dot for each, green once it is done

private:
    static constexpr size_t maxDisplayItems = 3;

    std::array<FadeGroup*, 2> arrows() const { return {leftArrowCanvasGroup, rightArrowCanvasGroup}; }
    void DrawSteps();
    void AnimatedHideArrows();
    void AnimatedShowArrows();
    Task<> MoveOn(size_t next, std::function<void()> onComplete);
    void RenderNextItem(PurchaseChainBaseItemModel* model);
    PurchaseChainBaseItem* RenderItem(PurchaseChainBaseItemModel* model);
    float PlaceOf(size_t index) const;

    Models _data;
    std::vector<Ref<PurchaseChainBaseItem>> _items;
    VIEW(PurchaseChainItemRenderer)
};

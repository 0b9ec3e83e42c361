/*
 * Declares the views of the merge board: a cell that takes drops and holds at most one item, and
 * the two kinds of item that can lie in it, a chip and a deck. Their shared base keeps the model
 * and takes the drag events. It also has empty answers for what a kind of item lacks, so a cell
 * can ask its item for an animation without knowing its kind. An empty cell gives the same null
 * answer.
 */
#pragma once
#include <optional>
#include "engine/core/Geometry.h"
#include "ui/controls/Draggable.h"

class AnimatedImageLoader;
class BaseTimer;
class MergeChipItemModel;
class MergeMiniGameCellModel;
class MergeMiniGameDeckModel;
class MergeMiniGameItemBaseModel;
class PlateView;
class SelectedItemView;
class TickIcon;
class TimerViewTextOnly;

// What stands in a cell and can be dragged to another. A view lasts until its cell changes.
class MergeBaseItem : public DraggableSimpleComponent, public IPointerClick {
public:
    // Empty means that the item stands for no resource, as with the deck, which doesn't override
    // this.
    virtual std::optional<int> resourceId() const { return {}; }
    virtual void DrawItem() {}
    // Null means that there is nothing to play, so whoever asks has to check before using the
    // tween.
    virtual Tween* GetMoveToOrderAnimation(Vec2 /*destination*/) { return nullptr; }
    virtual Tween* GetResourceConversionAnimation() { return nullptr; }
    void OnItemChangeCell(int destinationCell);
    void OnItemsMerge(int destinationCell);
    void OnPointerClick(PointerEvent&) override {}

protected:
    void DragStartHandler(PointerEvent& event) override;
    void DragHandler(PointerEvent& event) override;
    void DragEndHandler(PointerEvent& event) override;
    bool IsGone() const { return !alive() || node->doomed(); }  // its model has a new view, or none

    Ref<MergeMiniGameItemBaseModel> model;

private:
    bool IsInDraggingBounds() const;
    void ResetPosition();
    VIEW(MergeBaseItem)
};

class MergeChipItem : public MergeBaseItem {
public:
    using MergeBaseItem::Init;
    // An Init declared here hides the base's overloads by the rules of C++, hence the using line
    // above it.
    void Init(MergeChipItemModel* chip);
    std::optional<int> resourceId() const override;
    void DrawItem() override;
    Tween* GetMoveToOrderAnimation(Vec2 destination) override;
    Tween* GetResourceConversionAnimation() override;
    void OnPointerClick(PointerEvent& event) override;

    Ref<ImageLoader> icon;
    Ref<TickIcon> tick;  // an order wants it
    Ref<SelectedItemView> selectedItemView;

protected:
    void DragStartHandler(PointerEvent& event) override;
    void DragEndHandler(PointerEvent& event) override;

private:
    MergeChipItemModel* chip() const;
    void ShowOrderMark(bool value);
    void DrawRewardedView();
    VIEW(MergeChipItem)
};

class MergeDeckItem : public MergeBaseItem {
public:
    using MergeBaseItem::Init;
    void Init(MergeMiniGameDeckModel* deck);
    void DrawItem() override;
    void OnPointerClick(PointerEvent& event) override;
    void OnDestroy() override;

    Ref<AnimatedImageLoader> animatedImageLoader;
    Ref<ImageLoader> boxImage;
    Ref<TextField> tapCountTB;
    Ref<TimerViewTextOnly> timerView;

private:
    MergeMiniGameDeckModel* deck() const;
    Task<> LoadAnimation();
    void OnTimerTickSignal();
    void OnDeckAmountChange();
    VIEW(MergeDeckItem)
};

class MergeCellItem : public UIComponent, public IDrop {
public:
    using UIComponent::Init;
    void Init(MergeMiniGameCellModel* cell, SceneObject* dragLayer);
    void Clear();
    void AnimateChipDeparture(Vec2 source);
    // Null has two causes here, an empty cell or an item without such an animation, and the caller
    // can't tell them apart.
    Tween* GetChipMoveToOrderAnimation(Vec2 destination) {
        return item ? item->GetMoveToOrderAnimation(destination) : nullptr;
    }
    Tween* GetChipConversionAnimation() { return item ? item->GetResourceConversionAnimation() : nullptr; }
    void OnDrop(PointerEvent& event) override;

    Ref<PlateView> background;
    Ref<SceneObject> cornersContainer, itemContainer;

private:
    void DrawItem();
    void Redraw(bool withAnimation);
    void RemoveItem();
    void SetParentToItem();
    void AnimateMerge();
    void AnimateAppearance();
    void OnItemSelect(MergeMiniGameCellModel*);
    void OnItemDeselect();

    Ref<MergeMiniGameCellModel> cellModel;
    // Held weakly: the cell doesn't keep this container alive, so it has to be checked before each
    // use.
    Weak<SceneObject> draggableContainer;
    // Null while the cell shows no item.
    Ref<MergeBaseItem> item;
    Ref<Tween> pulseTween;
    Color defaultColor;
    VIEW(MergeCellItem)
};

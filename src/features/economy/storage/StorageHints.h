/*
 * Declares the hints of the storage slots. The action hint builds on the plain one and passes its
 * button's click on as a signal. The selling hint is no relative of these two: it derives from
 * IHintView directly and keeps its own model and count, so a cast to StorageHint does not find it.
 */
#pragma once
#include "engine/core/Signal.h"
#include "ui/hints/Hints.h"

class ActionButton;
class GameResource;
class Sprite;

// Lies over its slot by the length of its arrow.
class StorageHint : public HintBaseView {
public:
    using HintBaseView::Init;
    // The using line above keeps the base's Init overloads visible, which this one would otherwise
    // hide.
    virtual void Init(GameResource* resource);
    float verticalOffset() const override { return -HintBaseView::verticalOffset(); }
    float horizontalOffset() const override { return -HintBaseView::horizontalOffset(); }

private:
    VIEW(StorageHint)
};

class ActionStorageHint : public StorageHint {
public:
    void SetButtonLabel(const std::string& text);
    void OnCreate() override;

    Signal<> onActionButtonClick;
    Ref<ActionButton> actionButton;

private:
    void OnClick() { onActionButtonClick.Invoke(); }
    VIEW(ActionStorageHint)
};

// Sells some of a resource, or says that nobody wants it.
class StorageSellHint : public IHintView {
public:
    using IHintView::Init;
    virtual void Init(GameResource* resource);
    float verticalOffset() const override { return -IHintView::verticalOffset(); }
    void OnCreate() override;
    void AfterAddedToStage() override;

    // Fires only for a count above zero.
    Signal<int> OnMainButtonClick;  // so many are sold
    Ref<TextField> textFieldName, textFieldDescription, textFieldAmount, extraText;
    Ref<ButtonSimpleWithLabel> buttonCountDecrease, buttonCountIncrease, buttonSell;
    Ref<ImageLoader> imageLoaderIcon;
    Ref<SceneObject> wrapperSellControls;
    Ref<GameResource> model;

protected:
    virtual void CountDecreaseHandler();
    virtual void CountIncreaseHandler();
    virtual void CheckLockOfIncreaseButton();
    virtual void ClickHandler();
    virtual void UpdateSellAmount();
    virtual Sprite* payment() const;  // its picture stands on the button
    // Init sets it to 1 for a sellable resource. Reaching 0 closes the hint.
    int sellAmount = 0;

private:
    void OnAmountChange(int);
    VIEW(StorageSellHint)
};

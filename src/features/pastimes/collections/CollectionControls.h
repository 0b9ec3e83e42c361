#pragma once
#include "ui/buttons/NotificationButtons.h"
#include "ui/lists/BaseRenderableItem.h"

// How many collections are complete. A tap says what the number means.
class CollectionExchangeIndicatorItem : public BaseRenderableItem {
public:
    void SetAmount(int amount);
    void AfterAddedToStage() override;

    Ref<TextField> indicatorLabel;

protected:
    void InitHint() override;

private:
    int indicatorAmount = 0;
    VIEW(CollectionExchangeIndicatorItem)
};

// Beside its count it marks that a collection has just become complete.
class CollectionButton : public NotificationButtonWithLabel {
public:
    void SetNewCollectionNotification(bool setVisible) { newCollectionCircle->SetVisible(setVisible); }

    Ref<NotificationCircle> newCollectionCircle;

    VIEW(CollectionButton)
};

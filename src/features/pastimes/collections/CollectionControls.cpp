/*
 * Shows a number of collections on a small indicator and explains it in a hint. The hint reads the
 * number SetAmount stored last, or 0 before the first call.
 */
#include "features/pastimes/collections/CollectionControls.h"
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "ui/hints/Hints.h"

PARTS(CollectionExchangeIndicatorItem, BaseRenderableItem, indicatorLabel, button)
PARTS(CollectionButton, NotificationButtonWithLabel, newCollectionCircle)

void CollectionExchangeIndicatorItem::SetAmount(int amount) {
    indicatorAmount = amount;
    indicatorLabel->SetText(std::to_string(amount));
}

void CollectionExchangeIndicatorItem::AfterAddedToStage() {
    BaseRenderableItem::AfterAddedToStage();
    button->OnButtonClickSignal.Add(this, &CollectionExchangeIndicatorItem::ShowHint);
}

void CollectionExchangeIndicatorItem::InitHint() {
    // The text is built from the stored number, not from the label.
    hintBase->Init(fmt::format("{0}: {1}", Translate("ui_ready_collection_alias"), indicatorAmount), "", -9, 0);
}

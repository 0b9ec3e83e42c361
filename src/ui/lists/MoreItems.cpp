/*
 * Stands for the items a board can't show. Stand hides the views from a given index on, puts their
 * count on the chip and hides the chip when there are none. A click shows a hint filled with the
 * models and item type of the loader above.
 */
#include "ui/lists/MoreItems.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/TextField.h"
#include "ui/hints/FarmRadialItemHint.h"

PARTS(MoreItems, UIComponent)

void MoreItems::OnCreate() {
    InteractiveUIComponent::OnCreate();
    node->Need<SizeHint>()->ignore = true;
    node->Add<PlateView>();
    _count = SceneObject::Make("count", node)->Add<TextField>();
    _count->node->Fill(4, 4, 4, 4);
    TextStyle style = theme.Style("heading");
    style.align = Align::Center;
    style.vertical = VerticalAlign::Middle;
    style.smallest = 24;
    _count->SetStyle(style);
}

void MoreItems::Stand(const std::vector<SceneObject*>& items, size_t shown) {
    // Views hidden last time come back first, as more may fit now; those already gone are passed
    // over.
    for (auto& item : std::exchange(_hidden, {}))
        if (item) item->SetScale(1);
    for (size_t i = shown; i < items.size(); ++i) {
        items[i]->SetScale(0);  // it stays among the board's items
        _hidden.emplace_back(items[i]);
    }
    SetVisible(!_hidden.empty());
    // With 7 items and 5 shown, those at 5 and 6 are hidden and it reads +2.
    _count->SetText("+" + std::to_string(_hidden.size()));
}

IHintView* MoreItems::CreateHint() {
    return Templates::Create<FarmRadialItemHint>("Prefabs/Hints/HintViews/FarmRadialItemHint", node);
}

void MoreItems::InitHint() {
    auto* list = node->GetAbove<AbstractItemLoader>();
    if (list) As<FarmRadialItemHint>(hint)->ingredientsLoader->Fill(list->itemType, list->data());
}

/*
 * Handles taps and badges of cells and keeps one chosen model for a grid of them. A tap goes from
 * OnPointerClick through onClick to OnItemClick and on to Select, which raises changeSignal. The
 * choice is stored as a model and not as a cell, so it holds while rows come and go.
 */
#include "features/characters/selection/CharacterNotificationItem.h"
#include "app/base/SoundManager.h"
#include "engine/scene/Parts.h"

PARTS(CharacterNotificationCell, DrawableCellView, OPTIONAL, notificationView)
PARTS(CharacterItemGrid, GridItemLoader)

void CharacterNotificationCell::SetNotificationNumber(int value) {
    if (notificationView) notificationView->SetNotificationNumber(value);
}

void CharacterNotificationCell::SetCardState(PlateState state) {
    if (auto* card = node->Get<PlateView>()) card->SetState(state);
}

void CharacterNotificationCell::OnPointerClick(PointerEvent& event) {
    if (event.button != 0) return;
    SoundManager::PlayClickSound();
    OnItemButtonClick();
}

// The grid

void CharacterItemGrid::AfterDrawRow(const std::vector<Ref<DrawableCell>>& items) {
    GridItemLoader::AfterDrawRow(items);
    for (auto& item : items) {
        As<CharacterNotificationCell>(item)->onClick.Add(this, &CharacterItemGrid::OnItemClick);
        // Select reaches only the rows that are active at that time; a row drawn later gets its
        // mark here.
        item->SetActive(ModelOf(item) == selected());
    }
}

std::vector<DrawableCell*> CharacterItemGrid::GetItems() const {
    std::vector<DrawableCell*> items;
    for (auto& row : scroll->activeCells())
        for (auto& item : As<RenderableRowItem>(row)->GetCellItems()) items.push_back(item);
    return items;
}

void CharacterItemGrid::Select(Object* model) {
    _selected = model;
    for (auto* item : GetItems()) item->SetActive(ModelOf(item) == model);
    changeSignal.Invoke();
}

void CharacterItemGrid::SelectConcreteItem(Object* wanted) {
    if (data().empty()) return;
    const auto found = std::ranges::find(data(), wanted, [](auto& each) { return ObjectOf(each.get()); });
    // A model that isn't found gives index 0, so the first one is chosen.
    const int index = found == data().end() ? 0 : static_cast<int>(found - data().begin());
    const int row = GetRowByCellIndex(index);
    // The first two rows, 0 and 1, are chosen without a jump.
    if (row >= 2) JumpToDataIndex(row, 0.5f, 0.5f, true, TweenType::spring, 1);
    Select(model<Object>(index));
}

// The choice is dropped without a changeSignal.
void CharacterItemGrid::Clear() {
    _selected = nullptr;
    SetData(Data());
}

/*
 * Fills three kinds of simple lists: a centred row that grows in, a scrolling list, and a row of
 * empty slots. Each changes a few steps of the loader beneath it, mainly how items are made,
 * placed or removed. The scrolling list puts its items on a board that grows past the view when
 * they need more room, and the scroll pane moves that board.
 */
#include "ui/lists/PlainLoaders.h"
#include <stdexcept>
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/lists/ItemBoard.h"

PARTS(DailyBonusExtraRewardLoader, SimpleItemLoader, rewardItemOffsetX, rewardItemWidth)
PARTS(ScrollableItemLoader, SimpleItemLoader, OPTIONAL, scroll)
PARTS(ScrollableCostLoader, ItemLoader::ScrollableItemLoader)
PARTS(CompactItemLoader, ItemLoader::ScrollableItemLoader)
PARTS(EmptySlotLoader, ItemLoader::ScrollableItemLoader, OPTIONAL, _slotCreator)

namespace {
// Items in a view, and beyond it where they need more: rows and chips go on below, cards at the right.
class ScrollBoard : public ItemBoard {
public:
    void ApplyHeight() override {
        const Vec2 view = node->parent()->size();
        // The board starts from the size of the view each time, so that items are laid out against
        // the view and not against the size the last pass grew it to.
        node->SetSizeDelta(view);
        ItemBoard::ApplyHeight();
        // Never smaller than the view: in a view 400 high, content of 300 with padding 26 on both
        // sides leaves 400, and content of 500 makes it 552.
        node->SetSizeDelta({std::max(view.x, contentSize().x + padding.x + padding.width),
                            std::max(view.y, contentSize().y + padding.y + padding.height)});
    }
    VIEW(ScrollBoard)
};
PARTS(ScrollBoard, ItemBoard)
}  // namespace

// Ignores the asked range and makes all items anew.
void DailyBonusExtraRewardLoader::RenderItems(int, int) {
    RemoveItems();
    startIndex = 0;
    endIndex = totalItemCount();
    // The centre of the first item. With a width of 600 and 3 items the row takes 152 * 3 - 20 =
    // 436, so it starts at 82 and the first centre is at 148. The last gap is taken off, as
    // nothing follows it.
    const float count = static_cast<float>(endIndex),
                from = (width() - ((rewardItemWidth + rewardItemOffsetX) * count - rewardItemOffsetX)) / 2 +
                       rewardItemWidth / 2;
    for (int i = 0; i < endIndex; ++i) {
        BaseRenderableItem* item = GetRenderableItem(_data, i);
        item->node->SetParent(holder());
        item->node->SetSizeDelta({rewardItemWidth, rewardItemWidth});
        item->node->SetScale(0);
        item->DrawItem();
        _itemArray.emplace_back(item);
        const Vec2 to{from + (item->width() + rewardItemOffsetX) * static_cast<float>(i) - width() * node->pivot().x,
                      node->rect().center().y};
        Animate::Move(item->node, to, 0.4f)->SetDelay(0.5f);
        Animate::Scale(item->node, 1, 0.4f)->SetDelay(0.5f);
    }
}

// Down

void ScrollableItemLoader::OnCreate() {
    SimpleItemLoader::OnCreate();
    // A pane is made only where the template gives neither a pane, a content nor a layout of its
    // own.
    if (!scroll && !content && !node->Get<LayoutGroup>())
        scroll = PrefabUtil::GetPrefabInstance<BaseScrollPane>(BaseScrollPane::PrefabPath, node);
    if (content || !scroll) return;
    content = scroll->content();
    // A content with its own layout scrolls only down and keeps that layout; otherwise it gets a
    // ScrollBoard, which can also grow to the right.
    scroll->SetHorizontal(!content->Get<LayoutGroup>());
    if (content->Get<LayoutGroup>()) return;
    content->Add<ScrollBoard>()->padding = {26, 26, 26, 26};
}

void ScrollableItemLoader::ResetScrollPosition() {
    if (scroll) Ticker::CallOnNextFrame(this, [this] { scroll->SetPosition({}); });
}

// Compares pointers, so an equal copy isn't found. The index in _data is used for _itemArray, so
// both must keep the same order.
bool ScrollableItemLoader::ShowConcreteItem(IRenderableItem* itemData) {
    const auto found = std::ranges::find(_data, itemData, [](auto& one) { return one.get(); });
    if (found != _data.end()) ShowItemByIndex(static_cast<int>(found - _data.begin()));
    return found != _data.end();
}

void ScrollableItemLoader::ShowItemByIndex(int itemIndex) {
    if (!scroll || itemIndex < 0 || static_cast<size_t>(itemIndex) >= _itemArray.size()) return;
    // The positions have to be up to date before the pane works out where to scroll.
    Layout::Now(content);
    scroll->scroll->Show(_itemArray[static_cast<size_t>(itemIndex)]->node, 26);
}

// Slots

void EmptySlotLoader::Init() {
    // The settings come before the Init with a type. That type doesn't decide how a slot looks, as
    // GetRenderableItem copies _slotCreator.
    auto* given = settings();
    given->controlType = ItemLoader::ControlType::None;
    given->cellsCount = COLS_COUNT;
    Init("default", "");
}

void EmptySlotLoader::DrawLoader() {
    RemoveItems();
    startIndex = 0;
    // With 3 of the five taken, 2 slots are drawn; with five or more, the old slots are removed
    // and none follow.
    if (totalItemCount() > 0) ItemLoader::ScrollableItemLoader::DrawLoader();
}

// SetSlotCreator has to be called before slots are drawn, or this throws. The copy is made
// visible, since the original may be hidden.
BaseRenderableItem* EmptySlotLoader::GetRenderableItem(const Data&, int) {
    if (!_slotCreator) throw std::logic_error("EmptySlotLoader. Render item error");
    BaseRenderableItem* slot = Templates::Copy(_slotCreator.get(), itemContainer);
    slot->SetVisible(true);
    return slot;
}

void EmptySlotLoader::RemoveItem(BaseRenderableItem* item) {
    AbstractItemLoader::RemoveItem(item);
    std::erase_if(_itemArray, [=](auto& other) { return other == item; });
}

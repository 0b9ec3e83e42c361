#include "ui/lists/PlainLoaders.h"
#include <stdexcept>
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/controls/Arrows.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(SimpleCostItemLoader, BaseItemLoader)
PARTS(CostItemLoader, SimpleCostItemLoader, titleTF, OPTIONAL, horizontalLayoutGroup, background)
PARTS(SmallCostLoader, SimpleItemLoader)
PARTS(FarmCostsLoader, SimpleItemLoader)
PARTS(DailyBonusExtraRewardLoader, SimpleItemLoader, rewardItemOffsetX, rewardItemWidth)
PARTS(ScrollableItemLoader, SimpleItemLoader, OPTIONAL, scroll)
PARTS(ScrollableCostLoader, ItemLoader::ScrollableItemLoader)
PARTS(CompactItemLoader, ItemLoader::ScrollableItemLoader)
PARTS(EmptySlotLoader, ItemLoader::ScrollableItemLoader, OPTIONAL, _slotCreator)
PARTS(MaskedItemLoader, SimpleItemLoader, maxVisibleCount, chipSize, OPTIONAL, arrows, scrollRect)
PARTS(IconLoader, UIComponent, cellSize, OPTIONAL, descriptionTF)
PARTS(PortraitIconLoader, IconLoader)

static constexpr float usualChip = 112;
static constexpr float widestIconRow = 680;  // then it goes on in a further one

namespace {
// Items in rows in a view: as wide as it, and as high as they need.
class ScrollBoard : public ItemBoard {
public:
    void ApplyHeight() override {
        const Vec2 view = node->parent()->size();
        node->SetSizeDelta(view);
        ItemBoard::ApplyHeight();
        node->SetSizeDelta({view.x, std::max(view.y, contentSize().y + padding.y + padding.height)});
    }
    VIEW(ScrollBoard)
};
PARTS(ScrollBoard, ItemBoard)
}  // namespace

// Costs

void SimpleCostItemLoader::MakeParts() { node->Need<ItemBoard>()->chipSize = usualChip; }

void SimpleCostItemLoader::DrawInactiveView(BaseRenderableItem* item) {
    item->SetActive(false);
    item->SetVisible(false);
}

void CostItemLoader::MakeParts() {
    auto* column = node->Add<Column>();
    column->spacing = {0, 8};
    column->align = {0.5f, 0.5f};
    TextStyle style = theme.Style("text");
    style.align = Align::Center;
    titleTF->SetStyle(style);
    content = SceneObject::Make("content", node);
    content->Add<ItemBoard>()->chipSize = chipSize > 0 ? chipSize : usualChip;
}

void CostItemLoader::Init() {
    Init("cost-item");
    SetPageVisibility(false);
}

void CostItemLoader::Init(const std::string& type) {
    SimpleCostItemLoader::Init(type);
    SetTitleText(Translate("ui_window_required") + ":");
}

void CostItemLoader::SetTitleText(const std::string& value) {
    if (titleTF) titleTF->SetText(value);
}
void CostItemLoader::SetTitleVisibility(bool value) {
    if (titleTF) titleTF->SetVisible(value);
}

void CostItemLoader::DrawLoader() {
    SimpleCostItemLoader::DrawLoader();
    AlignItemsContainer();
    itemOffsetX = ItemOffsetX();
    CalculateContainerWidth();
}

float CostItemLoader::ItemOffsetX() const { return horizontalLayoutGroup ? horizontalLayoutGroup->spacing.x : 0; }
void CostItemLoader::SetItemOffsetX(float value) {
    if (horizontalLayoutGroup) horizontalLayoutGroup->spacing.x = value;
}

// Rewards

void DailyBonusExtraRewardLoader::RenderItems(int, int) {
    RemoveItems();
    startIndex = 0;
    endIndex = totalItemCount();
    const float count = static_cast<float>(endIndex),
                from = (width() - ((rewardItemWidth + rewardItemOffsetX) * count - rewardItemOffsetX)) / 2 +
                       rewardItemWidth / 2;
    for (int i = 0; i < endIndex; ++i) {
        BaseRenderableItem* item = GetRenderableItem(_data, i);
        item->node->SetParent(holder());
        item->node->SetSizeDelta({rewardItemWidth, rewardItemWidth});
        item->node->SetScale(0);
        item->DrawItem();
        itemArray.emplace_back(item);
        const Vec2 to{from + (item->width() + rewardItemOffsetX) * static_cast<float>(i) - width() * node->pivot().x,
                      node->rect().center().y};
        Animate::Move(item->node, to, 0.4f)->SetDelay(0.5f);
        Animate::Scale(item->node, 1, 0.4f)->SetDelay(0.5f);
    }
}

// Down

void ScrollableItemLoader::OnCreate() {
    SimpleItemLoader::OnCreate();
    if (!scroll && !content && !node->Get<LayoutGroup>())
        scroll = PrefabUtil::GetPrefabInstance<BaseScrollPane>(BaseScrollPane::PrefabPath, node);
    if (content || !scroll) return;
    content = scroll->content();
    scroll->SetHorizontal(false);
    if (content->Get<LayoutGroup>()) return;
    content->Add<ScrollBoard>()->padding = {26, 26, 26, 26};
}

void ScrollableItemLoader::ResetScrollPosition() {
    if (scroll)
        Ticker::CallOnNextFrame([self = Weak<ScrollableItemLoader>(this)] {
            if (self) self->scroll->SetPosition({});
        });
}

bool ScrollableItemLoader::ShowConcreteItem(IRenderableItem* itemData) {
    const auto found = std::ranges::find(_data, itemData, [](auto& one) { return one.get(); });
    if (found != _data.end()) ShowItemByIndex(static_cast<int>(found - _data.begin()));
    return found != _data.end();
}

void ScrollableItemLoader::ShowItemByIndex(int itemIndex) {
    if (!scroll || itemIndex < 0 || static_cast<size_t>(itemIndex) >= itemArray.size()) return;
    Layout::Now(content);
    scroll->scroll->Show(itemArray[static_cast<size_t>(itemIndex)]->node, 26);
}

// Slots

void EmptySlotLoader::Init() {
    auto* given = settings();
    given->controlType = ItemLoader::ControlType::None;
    given->cellsCount = COLS_COUNT;
    Init("default", "");
}

void EmptySlotLoader::DrawLoader() {
    RemoveItems();
    startIndex = 0;
    if (totalItemCount() > 0) ItemLoader::ScrollableItemLoader::DrawLoader();
}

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

// The strip

void MaskedItemLoader::OnCreate() {
    SimpleItemLoader::OnCreate();
    if (content || node->Get<LayoutGroup>()) return;
    auto* view = SceneObject::Make("viewport", node);
    view->Fill(56, 0, 56, 0);
    view->Add<ClipMask>();
    content = SceneObject::Make("content", view);
    content->SetAnchors({0, 0}, {0, 1});
    content->SetPivot({0, 0.5f});
    content->SetSizeDelta({});
    auto* row = content->Add<Row>();
    row->spacing = {16, 0};
    row->align = {0, 0.5f};
    row->control = {0, 0};
    content->Add<FitToContent>()->width = true;
    scrollRect = view->Add<ScrollArea>();
    scrollRect->content = content;
    scrollRect->horizontal = true;
    scrollRect->vertical = false;
    scrollRect->onMoved.Add(this, &MaskedItemLoader::UpdateArrows);
    arrows = Templates::Make<Arrows>("arrows", node);
    arrows->node->Fill(48, 0, 48, 0);
    arrows->showNextPage.Add(this, &MaskedItemLoader::ShowNext);
    arrows->showPreviousPage.Add(this, &MaskedItemLoader::ShowPrevious);
}

LayoutSize MaskedItemLoader::MeasureWidth() {
    if (chipSize <= 0 || _data.empty()) return {};
    const float width = static_cast<float>(std::min(totalItemCount(), maxVisibleCount)) * (chipSize + 16) - 16 + 112;
    return {width, width, -1};
}

void MaskedItemLoader::Init(const std::string& type) {
    SimpleItemLoader::Init(type);
    if (arrows) arrows->SetVisible(false);
}

void MaskedItemLoader::DrawLoader() {
    RenderItems(0, 0);
    for (auto& item : itemArray)
        if (NeedsSize(item->node))
            item->node->SetSizeDelta(chipSize > 0 ? Vec2{chipSize, chipSize}
                                                  : UsualItemSize(item->node->Get<ItemLook>(), node->size()));
    ShowArrows();
}

void MaskedItemLoader::ShowArrows() {
    if (!arrows) return;
    arrows->SetVisible(maxVisibleCount < totalItemCount());
    if (scrollRect) UpdateArrows(scrollRect->normalizedPosition());
}

void MaskedItemLoader::UpdateArrows(Vec2 position) {
    if (!arrows) return;
    arrows->SetLeftArrowVisibility(position.x > 0.01f);
    arrows->SetRightArrowVisibility(position.x < 0.99f);
}

float MaskedItemLoader::step() const { return itemArray.size() > 1 ? itemArray[1]->x() - itemArray[0]->x() : 0; }

void MaskedItemLoader::Turn(int way) {
    if (!scrollRect || step() <= 0) return;
    const float at = std::nearbyint(-content->anchoredPosition().x / step()) + static_cast<float>(way);
    scrollRect->Stop();
    Tween::KillAll(content.get());
    Animate::MoveX(content, -std::clamp(at * step(), 0.f, scrollRect->room().x), 0.3f, Space::Anchored);
}

// Icons

void IconLoader::OnCreate() {
    UIComponent::OnCreate();
    if (auto* grid = node->Get<Grid>()) cellSize = grid->cellSize;
    if (node->Get<LayoutGroup>()) return;
    auto* row = node->Add<Row>();
    row->spacing = {8, 8};
    row->align = {0.5f, 0.5f};
    row->breaks = true;
}

void IconLoader::SetData(std::vector<Ref<IRenderableIcon>> value) {
    _data = std::move(value);
    AfterDataSet();
}

void IconLoader::RenderItems() {
    for (auto& child : std::vector(node->children())) {
        if (descriptionTF && child.get() == descriptionTF->node) continue;
        child->SetActive(false);
        child->Destroy();
    }
    for (auto& item : _data) {
        if (!item) throw std::invalid_argument("IconLoader. Render item error. Data must implement IRenderableIcon");
        auto* picture = Templates::Make<ImageLoader>("icon", node);
        picture->node->SetSizeDelta(cellSize);
        picture->node->Need<SizeHint>()->preferred = cellSize;
        picture->LoadImage(GetIconUrl(item)).Forget();
    }
    auto* size = node->Need<SizeHint>();
    size->preferred.x = -1;
    if (Layout::Size(node, Across).preferred > widestIconRow) size->preferred.x = widestIconRow;
}

void IconLoader::SetDescriptionText(const std::string& value) {
    if (descriptionTF) descriptionTF->SetText(value);
}

/*
 * Lays out rewards in centred rows and plays the opening of loot boxes among them. RenderItems
 * builds the items from _data; a click on a box runs Open, which waits for the loot and passes it
 * to Burst, and Burst shades the rows, flies the loot out, realigns and lifts the shade. Loot
 * already on show flies to its item and adds to it, other loot becomes an item itself. _data,
 * _itemArray and Rows must be kept in step, while busy, credited and the list of animations decide
 * whether a box may be opened.
 */
#include "features/rewards/FramelessRewardLoader.h"
#include <stdexcept>
#include "engine/scene/Canvas.h"
#include "engine/scene/Controls.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/rewards/RewardLootBoxItem.h"
#include "foundation/Logger.h"

PARTS(FramelessRewardLoader, AbstractItemLoader, OPTIONAL, shadowPane)

// ---- The rows ----

void FramelessRewardLoader::OnCreate() {
    AbstractItemLoader::OnCreate();
    if (!content) content = SceneObject::Make("content", node);
    if (!shadowPane) {
        shadowPane = SceneObject::Make("shadowPane", node)->Add<Picture>();
        shadowPane->SetColor({0, 0, 0, 0});
    }
    shadowPane->node->SetSize({6000, 4000});  // the whole screen, wherever the rows stand
    coverButton = shadowPane->node->Need<Button>();
    coverButton->onClick.Add(this, &FramelessRewardLoader::OnCoverClick);
    coverButton->SetInteractable(false);
    shadowPane->node->SetActive(false);
}

void FramelessRewardLoader::Init() {
    AbstractItemLoader::Init("resource-reward-LARGE");
    Rows.clear();
    animations.clear();
    rewardsToTarget.clear();
}

template<class T>
T* FramelessRewardLoader::Track(T* tween) {
    // Finished tweens are dropped on each call, so the list holds what may still run; OnCoverClick
    // and AfterRemovedFromStage reach the tweens through it.
    std::erase_if(animations, [](auto& one) { return !one->active(); });
    animations.emplace_back(tween);
    return tween;
}

// The item is drawn and connected but belongs to no row yet; the caller must place it or, for a
// flying copy, destroy it.
ResourceRewardBig* FramelessRewardLoader::DrawItem(LootModel* loot) {
    auto* item = As<ResourceRewardBig>(RenderItem(loot));
    if (!item) throw std::logic_error("Item is null");
    content->AddChild(item->node);
    item->node->SetSize({180, 180});
    item->DrawItem();
    AddListeners(item);
    return item;
}

void FramelessRewardLoader::AddListeners(BaseRenderableItem* item) {
    Relay(item);
    if (auto* box = As<RewardLootBoxItem>(item)) {
        box->onItemClickSignal.Add(this, &FramelessRewardLoader::OnLootBoxClickHandler);
        box->lootFoundSignal.Add(this, &FramelessRewardLoader::OnLootFound);
    }
}

void FramelessRewardLoader::RemoveListeners(BaseRenderableItem* item) {
    if (auto* box = As<RewardLootBoxItem>(item)) {
        box->onItemClickSignal.Remove(this, &FramelessRewardLoader::OnLootBoxClickHandler);
        box->lootFoundSignal.Remove(this, &FramelessRewardLoader::OnLootFound);
    }
}

void FramelessRewardLoader::RemoveItems() {
    AbstractItemLoader::RemoveItems();
    shadowPane->node->SetActive(false);
    Rows.clear();
    // Lifts the block set by StopOpening, so the boxes of a redrawn list can be opened.
    credited = false;
}

// Two full rows, one after the other; what is more joins both in turn and spreads to both ends.
static constexpr int fullRows = FramelessRewardLoader::MAX_ITEMS_IN_ROW * FramelessRewardLoader::MAX_ROWS;

std::vector<Ref<ResourceRewardBig>>& FramelessRewardLoader::RowFor(int index) {
    // With 9 to a row, items 0 to 8 go to row 0 and 9 to 17 to row 1; from 18 on, even ones go to
    // row 0 and odd ones to row 1.
    const auto row = static_cast<size_t>(index < fullRows ? index / MAX_ITEMS_IN_ROW : index % MAX_ROWS);
    while (Rows.size() <= row) Rows.emplace_back();
    return Rows[row];
}

void FramelessRewardLoader::Put(ResourceRewardBig* item, std::vector<Ref<ResourceRewardBig>>& row, int index) {
    _itemArray.emplace_back(item);
    // Item 18 finds 9 in row 0 and goes to the end; item 20 finds 10 there and goes to the front.
    row.insert(index >= fullRows && row.size() % 2 == 0 ? row.begin() : row.end(), item);
}

void FramelessRewardLoader::RenderItems() {
    RemoveItems();
    for (int i = 0; i < static_cast<int>(_data.size()); ++i) {
        auto* loot = As<LootModel>(_data[static_cast<size_t>(i)]);
        if (!loot) throw std::invalid_argument("Item is null");
        Put(DrawItem(loot), RowFor(i), i);
    }
    AlignItems(false).Forget();
}

Task<> FramelessRewardLoader::AlignItems(bool animate) {
    FitToRoom();
    std::vector<Ref<Tween>> moves;
    for (size_t r = 0; r < Rows.size(); ++r) {
        // Rows and items are centred on zero: two rows stand at y 116 and -116, three items at x
        // -200, 0 and 200.
        const float y = static_cast<float>(Rows.size() - 1) * ITEM_OFFSET_Y / 2 - static_cast<float>(r) * ITEM_OFFSET_Y;
        for (size_t j = 0; j < Rows[r].size(); ++j) {
            const Vec2 place{
                static_cast<float>(j) * ITEM_OFFSET_X - static_cast<float>(Rows[r].size() - 1) * ITEM_OFFSET_X / 2, y};
            if (animate) moves.emplace_back(Track(Animate::Move(Rows[r][j]->node, place, 0.5f)));
            else Rows[r][j]->node->SetPosition(place);
        }
    }
    for (auto& move : moves)
        if (move->active()) co_await move->Finished();
}

// On a narrow screen the rows are drawn smaller.
void FramelessRewardLoader::FitToRoom() {
    if (!content) return;
    size_t longest = 1;
    for (auto& row : Rows) longest = std::max(longest, row.size());
    const float width = static_cast<float>(longest) * ITEM_OFFSET_X,
                height = static_cast<float>(std::max<size_t>(1, Rows.size())) * ITEM_OFFSET_Y;
    const Vec2 room = node->size();
    // Nine items need 1800, so a room 1200 wide gives 0.67 if the height allows it; the scale
    // never goes above 1, and a node with no size yet keeps 1.
    content->SetScale(room.x > 0 && room.y > 0 ? std::min({1.f, room.x / width, room.y / height}) : 1);
}

ResourceRewardBig* FramelessRewardLoader::GetItemForLoot(const LootModel* loot) const {
    for (auto& item : _itemArray)
        if (auto* reward = As<ResourceRewardBig>(item);
            reward && reward->resourceId() == loot->resource()->instanceId())
            return reward;
    return nullptr;
}

LootModel* FramelessRewardLoader::FindLoot(const GameResource* resource) const {
    for (auto& one : _data)
        if (auto* loot = As<LootModel>(one); loot->resource() == resource) return loot;
    return nullptr;
}

// Boxes that have all been opened come back when they are doubled.
void FramelessRewardLoader::AnimateAdsReward(const Loot& lootModels) {
    for (auto& loot : lootModels) {
        if (!FindLoot(loot->resource())) {
            _data.push_back(loot.get());
            PlaceReward(DrawItem(loot), nullptr);
            AlignItems(true).Forget();
        } else if (auto* item = GetItemForLoot(loot)) {
            item->RunChangeAmountAnimation(loot->delta());
        }
    }
}

void FramelessRewardLoader::StopOpening() {
    // OnLootBoxClickHandler refuses clicks from now until RemoveItems.
    credited = true;
    for (auto& item : _itemArray)
        if (auto* box = As<RewardLootBoxItem>(item)) box->StopWaiting();
}

// ---- Opening a box ----

void FramelessRewardLoader::OnLootBoxClickHandler(RewardLootBoxItem* box) {
    std::erase_if(animations, [](auto& one) { return !one->active(); });
    if (!animations.empty() || busy || credited) return;
    // Set before the routine starts, so a second click cannot open another box in between; Burst
    // clears it at its end.
    busy = true;
    Start(&FramelessRewardLoader::Open, Ref(box));
}

Task<> FramelessRewardLoader::Open(Ref<RewardLootBoxItem> box) {
    // Asked for before the splash and awaited after it, so the wait for the loot can pass behind
    // the animation.
    auto opening = box->OnOpenLootBox();
    co_await box->AnimateSplash();
    const Loot found = co_await opening;
    // An empty result still goes through Burst, which clears busy.
    if (found.empty()) box->StayClosed();
    co_await Burst(found, box);
}

void FramelessRewardLoader::OnLootFound(const Loot& found) {
    for (auto& loot : found) {
        LootModel* known = FindLoot(loot->resource());
        if (!known) {
            _data.push_back(loot.get());
            lootAddedSignal.Invoke(loot);
            continue;
        }
        // The gain is held back before the model grows, so the number on the item does not run
        // ahead; AnimateLootBoxReward releases it when the copy lands.
        if (auto* item = GetItemForLoot(loot)) item->HoldBack(loot->delta());
        known->ChangeDelta(loot->delta());
    }
}

void FramelessRewardLoader::OnOpenLootBox(const Loot& lootModels, RewardLootBoxItem* lootBoxItem) {
    busy = true;
    Start(&FramelessRewardLoader::Burst, lootModels, Ref(lootBoxItem));
}

Task<> FramelessRewardLoader::Burst(Loot lootModels, Ref<RewardLootBoxItem> box) {
    Cover();
    if (box && box->cost->delta() < 1) TakeAway(box);
    std::vector<Task<>> flights;
    // Spreads the loot around the middle: three pieces fly to x -240, 0 and 240. With no loot the
    // value is not used.
    const float middle = static_cast<float>(lootModels.size() - 1) / 2;
    for (size_t k = 0; k < lootModels.size(); ++k)
        flights.push_back(AnimateLootBoxReward(lootModels[k], (static_cast<float>(k) - middle) * ITEM_OFFSET_X * 1.2f,
                                               static_cast<int>(k), box));
    for (auto& flight : flights) co_await flight;
    co_await AlignItems(true);
    Uncover();
    busy = false;
}

void FramelessRewardLoader::TakeAway(RewardLootBoxItem* box) {
    auto found = std::ranges::find_if(
        _data, [&](auto& one) { return As<LootModel>(one)->resource() == box->resourceModel.get(); });
    if (found != _data.end()) {
        Ref<LootModel> loot = As<LootModel>(*found);
        lootRemovedSignal.Invoke(loot);
        _data.erase(found);
    }
    Animate::Scale(box->node, 0.5f, 0.3f)->SetEase(Ease::InBack);
    // The box leaves the rows only when the fade ends, so PlaceReward can still find its slot; if
    // the slot was taken over, nothing is erased there.
    Track(Animate::Fade(static_cast<UIContainer*>(box), 0, 0.3f))->SetEase(Ease::InBack)->OnComplete([this, box] {
        for (auto& row : Rows) std::erase_if(row, [&](auto& one) { return one.get() == box; });
        std::erase_if(_itemArray, [&](auto& one) { return one.get() == box; });
        box->node->Destroy();
    });
}

Task<> FramelessRewardLoader::AnimateLootBoxReward(Ref<LootModel> loot, float x, int order,
                                                   Ref<RewardLootBoxItem> box) {
    Ref<ResourceRewardBig> target = GetItemForLoot(loot);
    Ref<ResourceRewardBig> view = DrawItem(loot);
    if (box) view->node->SetPosition(box->node->position());
    view->node->SetScale(0.3f);
    // Loot flies to the item that shows its resource, unless that item is the very box being used
    // up, which is about to vanish.
    const bool flies =
        target && (target.get() != static_cast<ResourceRewardBig*>(box.get()) || box->cost->delta() >= 1);
    auto sequence = New<Sequence>();
    sequence->Append(Animate::Move(view->node, {x, 200}, 0.2f))
        ->Join(Animate::Scale(view->node, 1.1f, 0.2f))
        ->Append(Animate::Scale(view->node, 1.4f, 0.1f))
        ->Append(Animate::Scale(view->node, 1, 0.5f))
        ->AppendPause(0.5f);
    if (flies) {
        rewardsToTarget.push_back(view);
        // Each piece waits 0.3 s longer than the one before: the third, order 2, waits 0.6 s.
        sequence->Join(
            Animate::Move(view->node, target->node->position(), 0.5f)->SetDelay(static_cast<float>(order) * 0.3f));
    } else {
        PlaceReward(view, box);
    }
    Track(static_cast<Tween*>(sequence));
    co_await sequence->Finished();
    if (!flies) co_return;
    target->node->ToLast();
    loot->ShowNotification(target->node->worldPosition(), loot->delta());
    // The minus undoes the amount held back in OnLootFound.
    target->HoldBack(-loot->delta());
    // Leaves the list before it is destroyed, or AfterRemovedFromStage would destroy it again.
    std::erase_if(rewardsToTarget, [&](auto& one) { return one == view; });
    RemoveListeners(view);
    view->node->Destroy();
}

// The first thing out of the last box takes its place, the others join the shortest row.
void FramelessRewardLoader::PlaceReward(ResourceRewardBig* view, RewardLootBoxItem* box) {
    if (box && box->cost->delta() == 0) {
        box->DecreaseAmount();
        for (auto& row : Rows)
            if (auto place = std::ranges::find_if(row, [&](auto& one) { return one.get() == box; });
                place != row.end()) {
                *place = view;
                _itemArray.emplace_back(view);
                return;
            }
        return Logger::LogError("[frameless_window] not found row of [RewardLootBoxItem] " +
                                box->resourceModel->name());
    }
    // A second row is opened only when the first is full at 9. With no rows at all none_of is
    // true, so one is made and min_element has something to find.
    if (Rows.size() <= 1 &&
        std::ranges::none_of(Rows, [](auto& row) { return row.size() < static_cast<size_t>(MAX_ITEMS_IN_ROW); }))
        Rows.emplace_back();
    auto& shortest = *std::ranges::min_element(Rows, {}, [](auto& row) { return row.size(); });
    Put(view, shortest, static_cast<int>(_itemArray.size()));
}

void FramelessRewardLoader::Cover() {
    shadowPane->node->SetActive(true);
    shadowPane->SetColor({0, 0, 0, 0});
    // Last in content, the shade lies over the items drawn so far; the loot is drawn after it and
    // so stands in front.
    content->AddChild(shadowPane->node);
    shadowPane->node->SetPosition({});
    Track(Animate::Fade(shadowPane.get(), 0.7f, 0.3f))->OnComplete([this] { coverButton->SetInteractable(true); });
}

void FramelessRewardLoader::Uncover() {
    if (!shadowPane->node->activeSelf()) return;
    node->AddChild(shadowPane->node);
    shadowPane->node->ToFirst();
    coverButton->SetInteractable(false);
    Track(Animate::Fade(shadowPane.get(), 0, 0.3f))->OnComplete([this] { shadowPane->node->SetActive(false); });
}

void FramelessRewardLoader::OnCoverClick() {
    // Only tweens already under way speed up; those started later keep the normal pace until the
    // next click.
    for (auto& tween : animations) tween->SetSpeed(10);
}

void FramelessRewardLoader::AfterRemovedFromStage() {
    // The routines stop first, so that none goes on when its tween is killed; Burst then never
    // reaches its end, hence busy is cleared here.
    StopRoutines();
    busy = false;
    for (auto& tween : std::exchange(animations, {})) tween->Kill();
    for (auto& view : std::exchange(rewardsToTarget, {})) view->node->Destroy();
    AbstractItemLoader::AfterRemovedFromStage();
}

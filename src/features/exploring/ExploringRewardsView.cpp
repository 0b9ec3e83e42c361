/*
 * Shows what an exploration brings in two rows, one for certain rewards and one for chances, and
 * animates the step from chance to certainty. ExploringRewardsView filters one list of rewards
 * into the two rows, and each row matches its items to its share by their cost model. When a
 * chance gains a certain part or leaves its row, its signal travels through the row to the view.
 * The view then flies a copy of the picture to the slot in the upper row. The certain row must be
 * updated first, so that this slot exists.
 */
#include "features/exploring/ExploringRewardsView.h"
#include "app/Translator.h"
#include "data/Resources.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "ui/Hints.h"
#include "ui/ImageLoader.h"
#include "ui/SegmentedProgress.h"
#include "ui/TextField.h"

PARTS(RandomRewardItem, BaseRenderableItem, progress)
PARTS(ExploringRewardsLoader, UIComponent, showsChances, titleTB, emptyText, row)
PARTS(ExploringRewardsView, UIComponent, guaranteedRewardsLoader, randomRewardsLoader)
TEMPLATE(RandomRewardItem, "Prefabs/Items/RandomRewardItem")

namespace {
// MoveTime is shared by the flying copy and by the delay before the new item shows its own
// picture, so one appears as the other lands. Change them together.
constexpr float MoveTime = 0.8f, GrowTime = 0.5f;

// Choosing a target changes its amounts, which is no news.
class TargetExploringRewardItem : public RandomRewardItem {
    // The amount and the ring still follow the model; only the floating text and the signal are
    // silenced.
    void ItemAnimation(int) override {}
    VIEW(TargetExploringRewardItem)
};
PARTS(TargetExploringRewardItem, RandomRewardItem)
TEMPLATE(TargetExploringRewardItem, "Prefabs/Items/TargetExploringRewardItem")
}

ImageLoader* CreateFlyIcon(const BaseRenderableItem* item, SceneObject* layer) {
    ImageLoader* icon = item->CloneIcon(layer);
    icon->node->Need<SizeHint>()->ignore = true;
    icon->SetVisible(true);
    // The copy is made visible again because the source may have been hidden by SetIconVisibility.
    icon->SetAlpha(1);
    icon->SetHitAreaEnabled(false);
    return icon;
}

// One reward

void RandomRewardItem::Init(AbstractResourceData* shown, RandomCostModel* model, bool isFraction) {
    BaseRenderableItem::Init();
    resource = shown;
    cost = model;
    isFractionProbability = isFraction;
    progress->Init(isFraction);
    progress->SetHitAreaEnabled(false);
    progress->lowProgressColor = Color::Hex(0xe1603f);
    progress->mediumProgressColor = Color::Hex(0xf6b22e);
    progress->highProgressColor = Color::Hex(0x64ae38);
}

// A certain item shows the multiplied amount, while an item for the remaining chance shows the
// plain one. An amount of 3 reads "x3".
std::string RandomRewardItem::GetTitle() const { return "x" + std::to_string(isFractionProbability ? cost->GetDelta() : cost->GetMultipliedDelta()); }
// Without a resource the address is empty, and a click shows no hint.
std::string RandomRewardItem::GetIconUrl() const { return resource ? resource->iconUrl : ""; }
void RandomRewardItem::SetIconVisibility(bool value) { imageLoader->SetAlpha(value ? 1 : 0); }

void RandomRewardItem::DrawItem() {
    SetIconUrl(GetIconUrl());
    UpdateProbability(false);
}

void RandomRewardItem::UpdateProbability(bool animated) {
    progress->Init(cost->GetMultipliedProbability(), animated);
    SetTitleText(GetTitle());
    // The amount is remembered on quiet updates too, so the first draw sets the base for later
    // comparisons. Going from 2 to 3 then reports 1.
    const int before = std::exchange(multipliedDelta, cost->GetMultipliedDelta());
    if (animated && cost->hasGuaranteedReward() && multipliedDelta != before) ItemAnimation(multipliedDelta - before);
}

// A certain item floats the change as text, in green or red: 2 becomes "+2", and -1 brings its own
// sign. A chance item reports only a gain, which sends its picture flying.
void RandomRewardItem::ItemAnimation(int delta) {
    if (!isFractionProbability) cost->ShowTextNotification((delta > 0 ? "+" : "") + std::to_string(delta), delta > 0 ? "#008C00" : "#ff0000", node->worldPosition());
    else if (delta > 0) animateSignal.Invoke(this);
}

void RandomRewardItem::InitHint() { hintBase->Init(resource->name, Translate(resource->descriptionAlias)); }

void RandomRewardItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    if (resource) ShowHint();
}

// A row of them

void ExploringRewardsLoader::DrawLoader(const Rewards& rewards) {
    row->DestroyChildren();
    items.clear();
    for (auto& reward : rewards) items.emplace_back(CreateItem(reward));
    UpdatePosition(false);
}

void ExploringRewardsLoader::UpdateUi(const Rewards& rewards) {
    // The loop runs over a copy because RemoveItem erases from the list itself.
    for (auto& item : std::vector(items))
        if (!std::ranges::count(rewards, item->cost)) RemoveItem(item);
    for (auto& item : items) item->UpdateProbability(true);
    for (auto& reward : rewards) {
        if (std::ranges::count(items, reward, &RandomRewardItem::cost)) continue;
        RandomRewardItem* item = CreateItem(reward);
        // New chances enter at the front, so two that arrive together end up in reverse order. New
        // certainties go to the end.
        items.emplace(showsChances ? items.begin() : items.end(), item);
        // The position depends on the number of items, so it is asked for after the new one is in
        // the list.
        item->node->SetPosition(GetItemPosition(showsChances ? 0 : items.size() - 1));
        item->node->SetScale(0);
        Animate::Scale(item->node, 1, GrowTime);
        if (showsChances) continue;
        item->SetIconVisibility(false);  // its picture is on its way from the chances
        Tween::DelayedCall([item] { item->SetIconVisibility(true); }, MoveTime)->SetTarget(item);
    }
    UpdatePosition(true);
}

RandomRewardItem* ExploringRewardsLoader::CreateItem(RandomCostModel* reward) {
    // The cast to a reference throws if the model renders another kind of item.
    auto& item = dynamic_cast<RandomRewardItem&>(*reward->Render(showsChances ? "exploring-fraction-reward-item" : "exploring-reward-item"));
    item.node->SetParent(row);
    item.node->SetScale(1);
    item.DrawItem();
    item.animateSignal.Add(this, &ExploringRewardsLoader::DispatchAnimateSignal);
    return &item;
}

// A chance that goes has become a certainty: its picture flies there.
void ExploringRewardsLoader::RemoveItem(RandomRewardItem* item) {
    // Listeners copy the picture from where it is now, so they are told before the item starts to
    // shrink and move.
    if (showsChances) animateSignal.Invoke(item);
    // The item leaves the list at once, so the others can close the gap while its node is still
    // fading. The node is destroyed when the shrinking ends.
    std::erase_if(items, [=](auto& other) { return other == item; });
    Tween::KillAll(item->node);
    if (showsChances) Animate::Move(item->node, {}, GrowTime);
    Animate::Fade(item->canvasGroup(), 0, GrowTime);
    Animate::Scale(item->node, 0, GrowTime)->OnComplete([item] { item->node->Destroy(); });
}

Vec2 ExploringRewardsLoader::GetItemPosition(size_t index) const {
    const float count = static_cast<float>(items.size());
    // The row is centred on zero. Three items stand at -150, 0 and 150, and two at -75 and 75.
    return {(static_cast<float>(index) - (count - 1) / 2) * RandomRewardItem::BASE_WIDTH, 0};
}

void ExploringRewardsLoader::UpdatePosition(bool animated) {
    emptyText->SetVisible(items.empty());
    // Counting at least one item keeps the division below away from zero when the row is empty.
    const float needed = RandomRewardItem::BASE_WIDTH * static_cast<float>(std::max<size_t>(1, items.size()));
    // A crowded row shrinks to fit but is never enlarged. Five items need 750, so a row 600 wide
    // is scaled to 0.8.
    row->SetScale(std::min(1.f, row->size().x / needed));
    for (size_t i = 0; i < items.size(); ++i) {
        if (!items[i]) continue;
        if (animated) Animate::Move(items[i]->node, GetItemPosition(i), MoveTime);
        else items[i]->node->SetPosition(GetItemPosition(i));
    }
}

RandomRewardItem* ExploringRewardsLoader::GetItem(int resourceId) const {
    const auto found = std::ranges::find_if(items, [=](auto& item) { return item->cost->resourceId() == resourceId; });
    return found == items.end() ? nullptr : found->get();
}

Vec2 ExploringRewardsLoader::GetTargetFinishPoint(int resourceId) const {
    // The point comes from the final slot, not from the node, which may still be moving. A
    // resource that is not in the row gives the centre of the row.
    const auto index = static_cast<size_t>(std::ranges::find(items, GetItem(resourceId), &Ref<RandomRewardItem>::get) - items.begin());
    return row->worldPosition() + (index < items.size() ? GetItemPosition(index) * row->worldMatrix().scale() : Vec2());
}

// Both rows

ExploringRewardsView::Rewards ExploringRewardsView::GetGuaranteedRewards(Rewards rewards) {
    // The list is passed by value, so erasing leaves the caller's rewards whole.
    std::erase_if(rewards, [](auto& reward) { return !reward->hasGuaranteedReward(); });
    return rewards;
}

ExploringRewardsView::Rewards ExploringRewardsView::GetRandomRewards(Rewards rewards) {
    // A reward with a certain part and a remaining fraction stays in both rows. Only one that is
    // wholly certain is left out here.
    std::erase_if(rewards, [](auto& reward) { return reward->hasGuaranteedReward() && !reward->hasProbabilityFraction(); });
    return rewards;
}

// Sets the texts and the subscription once. The other Init may then be repeated with new data
// without subscribing again.
void ExploringRewardsView::Init() {
    guaranteedRewardsLoader->titleTB->SetText(Translate("ui_exploring_guaranteed_get") + ":");
    randomRewardsLoader->titleTB->SetText(Translate("ui_exploring_can_get") + ":");
    SetGuaranteedRewardLoaderLabel(Translate("ui_exploring_guaranteed_select_worker"));
    randomRewardsLoader->animateSignal.Add(this, &ExploringRewardsView::AnimateItem);
}

void ExploringRewardsView::Init(Rewards data, bool sortEnabled) {
    rewards = std::move(data);
    // Rewards with equal chances keep the order they came in.
    if (sortEnabled) std::ranges::stable_sort(rewards, std::greater(), [](auto& reward) { return reward->GetProbability(); });
    guaranteedRewardsLoader->DrawLoader(GetGuaranteedRewards(rewards));
    randomRewardsLoader->DrawLoader(GetRandomRewards(rewards));
}

void ExploringRewardsView::UpdateUi() {
    // A held update is dropped, not queued. Call this again after clearing isHeld.
    if (isHeld) return;
    // This row goes first: updating the chances may send a picture off, and its landing point is
    // looked up here.
    guaranteedRewardsLoader->UpdateUi(GetGuaranteedRewards(rewards));
    randomRewardsLoader->UpdateUi(GetRandomRewards(rewards));
}

void ExploringRewardsView::SetGuaranteedRewardLoaderLabel(const std::string& text) { guaranteedRewardsLoader->emptyText->SetText(text); }

RandomRewardItem* ExploringRewardsView::GetTargetItem(int resourceId) const {
    // A reward can stand in both rows, and then its certain item wins.
    auto* certain = guaranteedRewardsLoader->GetItem(resourceId);
    return certain ? certain : randomRewardsLoader->GetItem(resourceId);
}

void ExploringRewardsView::AnimateItem(RandomRewardItem* item) {
    if (!isAddedToStage) return;
    ImageLoader* icon = CreateFlyIcon(item, node);
    // The list holds weak references, since each copy destroys itself on landing. The entries left
    // behind are skipped when the view goes.
    animatedIcons.emplace_back(icon);
    const Vec2 landing = guaranteedRewardsLoader->GetTargetFinishPoint(item->cost->resourceId());
    Animate::Move(icon->node, landing, MoveTime, Space::World)->OnComplete([icon] { icon->node->Destroy(); });
}

void ExploringRewardsView::AfterRemovedFromStage() {
    // Copies still in flight are removed with the view.
    for (auto& icon : std::exchange(animatedIcons, {}))
        if (icon) icon->node->Destroy();
}

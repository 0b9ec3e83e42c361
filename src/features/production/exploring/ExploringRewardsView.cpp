/*
 * Shows the rewards of an exploration in two rows, certain ones and possible ones, and keeps them
 * in step with the chosen workers. The view splits one list of shared models, and each row
 * compares its items with its part: it drops, refreshes, adds and then lines up. When a chance
 * leaves its row or yields more for certain, a signal goes from the item or its row to the view,
 * which flies a copy of the picture to the certain row. Init() connects that signal and prepares
 * the rows, so it comes before Init with data; after that UpdateUi() is enough whenever the
 * multipliers change.
 */
#include "features/production/exploring/ExploringRewardsView.h"
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/SegmentedProgress.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"

PARTS(RandomRewardItem, BaseRenderableItem, progress)
PARTS(ExploringRewardsLoader, BaseItemLoader, titleTB)
PARTS(GuaranteedRewardsLoader, ExploringRewardsLoader, guaranteedText)
PARTS(RandomRewardsLoader, ExploringRewardsLoader, chanceCaption)
PARTS(ExploringRewardsView, UIComponent, guaranteedRewardsLoader, randomRewardsLoader)
TEMPLATE(RandomRewardItem, "Prefabs/Items/RandomRewardItem")

namespace {
constexpr float MoveTime = 0.8f, GrowTime = 0.5f;

// Choosing a target changes its amounts, which is no news.
class TargetExploringRewardItem : public RandomRewardItem {
    void ItemAnimation(int) override {}
    VIEW(TargetExploringRewardItem)
};
PARTS(TargetExploringRewardItem, RandomRewardItem)
TEMPLATE(TargetExploringRewardItem, "Prefabs/Items/TargetExploringRewardItem")
}  // namespace

ImageLoader* CreateFlyIcon(const BaseRenderableItem* item, SceneObject* layer) {
    ImageLoader* icon = item->CloneIcon(layer);
    icon->node->Need<SizeHint>()->ignore = true;
    // The copy has to be seen whatever the item's own picture looks like at the moment, as
    // SetIconVisibility may have made that transparent. Without a hit area it does not catch taps
    // on its way.
    icon->SetVisible(true);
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

std::string RandomRewardItem::GetTitle() const {
    // An item for the uncertain part shows the amount of a single find; an item for the certain
    // part shows the amount for all chosen workers.
    return "x" + std::to_string(isFractionProbability ? cost->GetDelta() : cost->GetMultipliedDelta());
}
std::string RandomRewardItem::GetIconUrl() const { return resource ? resource->iconUrl : ""; }
void RandomRewardItem::SetIconVisibility(bool value) { imageLoader->SetAlpha(value ? 1 : 0); }

void RandomRewardItem::DrawItem() {
    SetIconUrl(GetIconUrl());
    // Besides drawing, this stores the present amount, so that the first animated update has
    // something to compare with and does not announce the whole amount as a change.
    UpdateProbability(false);
}

void RandomRewardItem::UpdateProbability(bool animated) {
    progress->Init(cost->GetMultipliedProbability(), animated);
    SetTitleText(GetTitle());
    const int before = std::exchange(multipliedDelta, cost->GetMultipliedDelta());
    // Only a changed amount of a reward with a certain part is announced: from 2 to 5 passes on 3,
    // from 5 to 2 passes on -3.
    if (animated && cost->hasGuaranteedReward() && multipliedDelta != before) ItemAnimation(multipliedDelta - before);
}

void RandomRewardItem::ItemAnimation(int delta) {
    // Certain items show the change as text, such as "+3" or "-3", where to_string supplies the
    // minus itself. Uncertain items ask for a flying picture, and just for a gain.
    if (!isFractionProbability)
        cost->ShowTextNotification((delta > 0 ? "+" : "") + std::to_string(delta), delta > 0 ? "#008C00" : "#ff0000",
                                   node->worldPosition());
    else if (delta > 0) animateSignal.Invoke(this);
}

// Needs a resource; the click handler checks for one before it shows the hint.
void RandomRewardItem::InitHint() { hintBase->Init(resource->name, Translate(resource->descriptionAlias)); }

void RandomRewardItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    if (resource) ShowHint();
}

// A row of them

void ExploringRewardsLoader::Init(const std::string& type) {
    BaseItemLoader::Init(type);
    titleTB->SetText(GetTitleText());
}

// Builds the row afresh and puts everything in place at once. Later changes go through UpdateUi(),
// which keeps the items that remain and can therefore animate them.
void ExploringRewardsLoader::DrawRewards(const Rewards& rewards) {
    SetData(rewards);
    DrawLoader();
    UpdatePosition(false);
}

void ExploringRewardsLoader::UpdateUi(const Rewards& rewards) {
    // Goes through a copy, since RemoveItem() erases from the array itself.
    for (auto& item : std::vector(_itemArray)) {
        auto* shown = As<RandomRewardItem>(item);
        if (!std::ranges::count(rewards, shown->cost)) RemoveItem(shown);
    }
    for (auto& item : _itemArray) As<RandomRewardItem>(item)->UpdateProbability(true);
    for (auto& reward : rewards) {  // two of them may bring the same resource
        auto shows = [&](auto& item) { return As<RandomRewardItem>(item)->cost == reward; };
        // New items are appended, so after an update the row may stand in another order than the
        // rewards.
        if (std::ranges::none_of(_itemArray, shows)) CreateItem(reward);
    }
    SetData(rewards);
    // Comes last because places and scale depend on the final number of items.
    UpdatePosition(true);
}

void ExploringRewardsLoader::CreateItem(RandomCostModel* reward) {
    // Throws if the model renders an item of another kind.
    auto& item = dynamic_cast<RandomRewardItem&>(*reward->Render(itemType));
    item.node->SetParent(holder());
    item.DrawItem();
    AddListeners(&item);
    AddItem(&item);
    // Looked up after the item has been added, so the place already counts it. The item grows
    // there from nothing, and UpdatePosition() then glides it along if others join.
    const auto at = std::ranges::find(_itemArray, &item, &Ref<BaseRenderableItem>::get) - _itemArray.begin();
    item.node->SetPosition(GetItemPosition(static_cast<size_t>(at)));
    item.node->SetScale(0);
    Animate::Scale(item.node, 1, GrowTime);
}

void ExploringRewardsLoader::AddItem(RandomRewardItem* item) { _itemArray.emplace_back(item); }

void ExploringRewardsLoader::RemoveItem(RandomRewardItem* item) {
    // The item leaves the array at once, so neither the layout nor a search finds it, while its
    // node stays until it has shrunk. Running tweens are stopped first, or they would work against
    // the fading and shrinking.
    RemoveListeners(item);
    std::erase_if(_itemArray, [=](auto& other) { return other == item; });
    Tween::KillAll(item->node);
    Animate::Fade(item->canvasGroup(), 0, GrowTime);
    Animate::Scale(item->node, 0, GrowTime)->OnComplete([item] { item->node->Destroy(); });
}

void ExploringRewardsLoader::AddListeners(BaseRenderableItem* item) {
    BaseItemLoader::AddListeners(item);
    As<RandomRewardItem>(item)->animateSignal.Add(this, &ExploringRewardsLoader::DispatchAnimateSignal);
}

void ExploringRewardsLoader::RemoveListeners(BaseRenderableItem* item) {
    As<RandomRewardItem>(item)->animateSignal.Remove(this, &ExploringRewardsLoader::DispatchAnimateSignal);
    BaseItemLoader::RemoveListeners(item);
}

Vec2 ExploringRewardsLoader::GetItemPosition(size_t index) const {
    const float count = static_cast<float>(_itemArray.size());
    // Centers the row around zero: three items stand at -1, 0 and 1 widths, two at -0.5 and 0.5.
    // The sizes become floats before the subtraction, since unsigned ones could not go below zero.
    return {(static_cast<float>(index) - (count - 1) / 2) * RandomRewardItem::BASE_WIDTH, 0};
}

void ExploringRewardsLoader::UpdatePosition(bool animated) {
    // Shrinks a row that is too wide but does not enlarge a short one: five items in the room of
    // four give a scale of 0.8. An empty row counts as one item, which avoids a division by zero.
    const float needed = RandomRewardItem::BASE_WIDTH * static_cast<float>(std::max<size_t>(1, _itemArray.size()));
    content->SetScale(std::min(1.f, content->size().x / needed));
    for (size_t i = 0; i < _itemArray.size(); ++i) {
        if (!_itemArray[i]) continue;
        if (animated) Animate::Move(_itemArray[i]->node, GetItemPosition(i), MoveTime);
        else _itemArray[i]->node->SetPosition(GetItemPosition(i));
    }
    UpdateAdditionalProperties();
}

// If two rewards bring the same resource, the first in the row is returned; null means that none
// does.
RandomRewardItem* ExploringRewardsLoader::GetItemOf(int resourceId) const {
    for (auto& item : _itemArray) {
        auto* shown = As<RandomRewardItem>(item);
        if (shown->cost->resourceId() == resourceId) return shown;
    }
    return nullptr;
}

// The place is computed from the index and not read from the node, which may still be gliding
// there. Scaling turns it from the row's units into world units. For a resource that the row does
// not hold, the result is the middle of the row.
Vec2 ExploringRewardsLoader::GetTargetFinishPoint(int resourceId) const {
    const auto found = std::ranges::find(_itemArray, GetItemOf(resourceId), &Ref<BaseRenderableItem>::get);
    const Vec2 place =
        found == _itemArray.end() ? Vec2() : GetItemPosition(static_cast<size_t>(found - _itemArray.begin()));
    return content->worldPosition() + place * content->worldMatrix().scale();
}

void GuaranteedRewardsLoader::Init() {
    Init("exploring-reward-item");
    SetLoaderText(Translate("ui_exploring_guaranteed_select_worker"));
    UpdateAdditionalProperties();
}

std::string GuaranteedRewardsLoader::GetTitleText() const { return Translate("ui_exploring_guaranteed_get") + ":"; }

// Its picture is on its way from the chances.
void GuaranteedRewardsLoader::AddItem(RandomRewardItem* item) {
    ExploringRewardsLoader::AddItem(item);
    item->SetIconVisibility(false);
    // The wait is as long as the flight in AnimateItem(), so the picture appears when the flying
    // copy lands.
    Tween::DelayedCall([item] { item->SetIconVisibility(true); }, MoveTime)->SetTarget(item);
}

void RandomRewardsLoader::Init() {
    Init("exploring-fraction-reward-item");
    chanceCaption->SetText(Translate("ui_pet_chance"));
}

std::string RandomRewardsLoader::GetTitleText() const { return Translate("ui_exploring_can_get") + ":"; }

// A chance that goes has become a certainty: its picture flies there.
void RandomRewardsLoader::RemoveItem(RandomRewardItem* item) {
    // The copy is taken before the item starts to fade. The move below has to follow the base
    // call, which stops all tweens of the node and would stop this one too.
    animateSignal.Invoke(item);
    ExploringRewardsLoader::RemoveItem(item);
    Animate::Move(item->node, {}, GrowTime);
}

// Both rows

ExploringRewardsView::Rewards ExploringRewardsView::GetGuaranteedRewards(Rewards rewards) {
    std::erase_if(rewards, [](auto& reward) { return !reward->hasGuaranteedReward(); });
    return rewards;
}

ExploringRewardsView::Rewards ExploringRewardsView::GetRandomRewards(Rewards rewards) {
    std::erase_if(rewards,
                  [](auto& reward) { return reward->hasGuaranteedReward() && !reward->hasProbabilityFraction(); });
    return rewards;
}

void ExploringRewardsView::Init() {
    guaranteedRewardsLoader->Init();
    randomRewardsLoader->Init();
    randomRewardsLoader->animateSignal.Add(this, &ExploringRewardsView::AnimateItem);
}

void ExploringRewardsView::Init(Rewards data, bool sortEnabled) {
    rewards = std::move(data);
    if (sortEnabled)
        std::ranges::stable_sort(rewards, std::greater(), [](auto& reward) { return reward->GetProbability(); });
    guaranteedRewardsLoader->DrawRewards(GetGuaranteedRewards(rewards));
    randomRewardsLoader->DrawRewards(GetRandomRewards(rewards));
}

void ExploringRewardsView::UpdateUi() {
    // An update that arrives while the view is held is not remembered; it takes another call
    // afterwards to catch up.
    if (isHeld) return;
    // The certain row goes first. Removing an item from the other row starts a flight, and its
    // landing point is looked up among the certain items, where the new one must already stand.
    guaranteedRewardsLoader->UpdateUi(GetGuaranteedRewards(rewards));
    randomRewardsLoader->UpdateUi(GetRandomRewards(rewards));
}

void ExploringRewardsView::SetGuaranteedRewardLoaderLabel(const std::string& text) {
    guaranteedRewardsLoader->SetLoaderText(text);
}

// A reward that stands in both rows is found in the certain one; null if it is in neither.
RandomRewardItem* ExploringRewardsView::GetTargetItem(int resourceId) const {
    auto* certain = guaranteedRewardsLoader->GetItemOf(resourceId);
    return certain ? certain : randomRewardsLoader->GetItemOf(resourceId);
}

void ExploringRewardsView::AnimateItem(RandomRewardItem* item) {
    // Off the stage nothing would be seen, and the cleanup for flying icons has already run.
    if (!isAddedToStage) return;
    ImageLoader* icon = CreateFlyIcon(item, node);
    animatedIcons.emplace_back(icon);
    // Fixed when the flight starts; a later change of the row does not redirect it.
    const Vec2 landing = guaranteedRewardsLoader->GetTargetFinishPoint(item->cost->resourceId());
    Animate::Move(icon->node, landing, MoveTime, Space::World)->OnComplete([icon] { icon->node->Destroy(); });
}

void ExploringRewardsView::AfterRemovedFromStage() {
    // Destroys the icons still in flight when the view goes. Those that have landed were destroyed
    // by their own tween but kept their entry, so each one is tested first.
    for (auto& icon : std::exchange(animatedIcons, {}))
        if (icon) icon->node->Destroy();
}

/*
 * Draws the resource slots of the storage and of a stall's choice, and runs the list that holds
 * the storage's slots. A click reaches the list through the item's onClick signal; SelectItem then
 * shows the slot's hint, remembers both and listens to the hint for a sale, after which OnSell
 * plays the reward animation from the remembered slot. The storage's slot kinds differ in the hint
 * that CreateHint makes and InitHint fills. The selectable item goes its own way: it reports a
 * click by a signal of its own and carries a price, a highlight and an arrow.
 */
#include "features/economy/storage/StorageItems.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/LootBoxResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageHandler.h"
#include "features/economy/storage/StorageHints.h"
#include "features/events/EventMarkView.h"
#include "features/rewards/ParticleImageAnimationControllerHUD.h"
#include "foundation/AnimationUtil.h"
#include "foundation/PrefabUtil.h"
#include "foundation/VibrationController.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TextField.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/images/ImageLoader.h"
#include "ui/windows/BaseWindow.h"

PARTS(StorageItem, ResourceItem, OPTIONAL, notificationView)
PARTS(FertilizerStorageItem, StorageItem)
PARTS(LootBoxEquipmentStorageItem, StorageItem)
PARTS(SelectableStorageItem, ResourceItem, OPTIONAL, _price)
PARTS(StorageLoader, ItemLoader::ScrollableItemLoader)
TEMPLATE(StorageItem, "Prefabs/Items/Resource/StorageItem")
TEMPLATE(FertilizerStorageItem, "Prefabs/Items/FertilizerStorageItem")
TEMPLATE(LootBoxEquipmentStorageItem, "Prefabs/Items/Resource/LootBoxEquipmentStorageItem")
TEMPLATE(SelectableStorageItem, "Prefabs/Items/Resource/SelectableStorageItem")

void StorageItem::OnCreate() {
    BecomeAmountChip();
    ResourceItem::OnCreate();
    // The badge is an optional part of the prefab; one is made here only if the prefab brought
    // none.
    if (notificationView) return;
    notificationView = Templates::Make<NotificationCircle>("notificationView", node);
    PlaceBadge(notificationView->node);
}

void StorageItem::Init(IRenderableItem* renderedModel) {
    ResourceItem::Init(renderedModel);
    // Read again with each model, so an item that is given another resource follows that
    // resource's setting.
    updateNotifications = resourceModel->staticModel->notifyStorage;
}

void StorageItem::DrawItem() {
    ResourceItem::DrawItem();
    EventMarkView::Mark(node, resourceModel->staticModel);
    UpdateNotificationView();
}

// A resource that does not notify gets 0 instead of being skipped, so the badge cannot keep the
// number of a resource shown before.
void StorageItem::UpdateNotificationView() {
    if (notificationView)
        notificationView->SetNotificationNumber(updateNotifications ? resourceModel->GetNotificationCount() : 0);
}

void StorageItem::OnChangeAmount(int delta) {
    ResourceItem::OnChangeAmount(delta);
    AnimateChangeAmount(delta);
    if (resourceModel->amount() == 0 && hint && hint->visible()) hint->DispatchCloseSignal(true);  // nothing to sell
}

IHintView* StorageItem::CreateHint() {
    return PrefabUtil::GetPrefabInstance<StorageSellHint>("Prefabs/Hints/StorageHints/StorageSellHint");
}
IHintView* FertilizerStorageItem::CreateHint() {
    return PrefabUtil::GetPrefabInstance<StorageHint>("Prefabs/Hints/StorageHints/StorageHint");
}
IHintView* LootBoxEquipmentStorageItem::CreateHint() {
    return PrefabUtil::GetPrefabInstance<ActionStorageHint>("Prefabs/Hints/StorageHints/ActionStorageHint");
}

// Picks the Init by the hint's real type. StorageSellHint is not a StorageHint, so it needs a
// branch of its own; ActionStorageHint is one and is filled by the second branch.
void StorageItem::InitHint() {
    if (auto* sell = GetSellHint()) sell->Init(resourceModel);
    else if (auto* plain = As<StorageHint>(hint)) plain->Init(resourceModel);
}
StorageSellHint* StorageItem::GetSellHint() const { return As<StorageSellHint>(hint); }

void StorageItem::OnMouseClickHandler() {
    // Calls BaseRenderableItem directly, past ResourceItem. The hint is not opened here: the list
    // does that when it hears onClick.
    BaseRenderableItem::OnMouseClickHandler();
    VibrationController::Instance()->VibratePop();
    onClick.Invoke(this);
}

void StorageItem::AttractAttention() { animationShake = AnimationUtil::AnimationShake(node); }

void StorageItem::Clear() {
    ResourceItem::Clear();
    // The field is emptied before the tween is killed, so a second Clear finds nothing to kill.
    if (animationShake) std::exchange(animationShake, nullptr)->Kill(true);
}

void StorageItem::AfterRemovedFromStage() {
    // The badge is cleared when the slot leaves the stage, not when it is drawn, so the player can
    // see it for as long as the slot is shown.
    if (updateNotifications && resourceModel && resourceModel->GetNotificationCount() > 0) {
        resourceModel->ClearNotificationsCount();
        UpdateNotificationView();
        // Sent after the count is cleared, so listeners that read it find the new value.
        resourceModel->handler->changeResourcesSignal.Invoke();  // the build menu has it, too
    }
    ResourceItem::AfterRemovedFromStage();
}

// Loot boxes

LootBoxResource* LootBoxEquipmentStorageItem::lootBox() const { return As<LootBoxResource>(resourceModel); }

void LootBoxEquipmentStorageItem::InitHint() {
    // The base call writes the name and description, as this hint is a StorageHint too; only the
    // button is left to do here.
    StorageItem::InitHint();
    auto* action = As<ActionStorageHint>(hint);
    if (!action) return;
    action->SetButtonLabel(Translate("ui_btn_open"));
    action->onActionButtonClick.Add(this, &LootBoxEquipmentStorageItem::OnActionButtonClick);
}

void LootBoxEquipmentStorageItem::OnActionButtonClick() {
    // A box that is already being processed is not opened a second time, but the hint closes
    // either way.
    if (lootBox() && !lootBox()->isProcessing()) lootBox()->OpenFromStorageHandler();
    hint->DispatchCloseSignal(false);
}

// A stall's choice

void SelectableStorageItem::OnCreate() {
    BecomeAmountChip();
    ResourceItem::OnCreate();
    // A price field from the prefab keeps its own style; the one below is built only when there is
    // none.
    if (_price) return;
    _price = SceneObject::Make("_price", node)->Add<TextField>();
    _price->node->Fill(6, 4, 6, 4);
    TextStyle style = theme.Style("number");
    style.size = 30;
    style.align = Align::Left;
    style.vertical = VerticalAlign::Top;
    _price->SetStyle(style);
}

// Needs Init first, since the price is asked of the item's resource.
void SelectableStorageItem::InitPrice(float priceCoef) {
    _price->SetText("🪙" + std::to_string(resourceModel->GetSellPrice(priceCoef)));
}

void SelectableStorageItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    // The slot number is a constant 0 here, so listeners must not read a slot from it.
    ResourceAndSlotSelectedSignal.Invoke(resourceModel, 0, node);
}

// The arrow lies on the window: the list would cut it off.
void SelectableStorageItem::AttractAttention() {
    auto* window = node->GetAbove<BaseWindow>();
    _arrow = New<ArrowTipPointer>();
    _arrow->Show(node, ArrowTipDirection::TOP, {}, 3, window ? window->frame->transformContent.get() : nullptr);
}

// Drops the arrow, which hangs on the window and not on this item, and stops the wiggle, whose
// callback uses this item.
void SelectableStorageItem::AfterRemovedFromStage() {
    _arrow = nullptr;
    StopHighlightAndReset();
    ResourceItem::AfterRemovedFromStage();
}

void SelectableStorageItem::SetHighlight(bool isHighlighted, bool isTranslucent, bool endless) {
    // Both opacities are set before the early return, so a call with isHighlighted and
    // isTranslucent false brings back the plain look.
    imageLoader->SetAlpha(isTranslucent ? 0.5f : 1);
    description->SetAlpha(isTranslucent ? 0.5f : 1);
    StopHighlightAndReset();
    if (!isHighlighted) return;
    // One wiggle takes 0.25 + 0.5 + 0.25 = 1 second. The highlight thus lasts 3 seconds, or with
    // 9999 rounds about 2 hours and 46 minutes, which passes for endless.
    _highlightAnimationCounter = endless ? 9999 : 3;
    RestartSequence();
}

void SelectableStorageItem::StopHighlightAndReset() {
    if (!_highlightSequence) return;
    std::exchange(_highlightSequence, nullptr)->Kill();
    // A killed wiggle stops at whatever angle it has reached, so the picture is turned upright by
    // hand.
    imageLoader->node->SetRotation(0);
}

void SelectableStorageItem::RestartSequence() {
    // The counter is tested before it is lowered: starting from 3, the calls see 3, 2 and 1 and
    // each start a wiggle, and the fourth sees 0 and reports the end. A highlight stopped early
    // does not get here and sends no signal.
    if (_highlightAnimationCounter-- <= 0) return ResourceAnimationFinishedSignal.Invoke();
    auto turn = [this](float degrees, float seconds) {
        return Animate::Rotate(imageLoader->node, degrees, seconds)->SetEase(Ease::Linear);
    };
    auto wiggle = New<Sequence>();
    wiggle->Append(turn(-15, 0.25f))->Append(turn(15, 0.5f))->Append(turn(0, 0.25f));
    // Each round is a new sequence that calls back when done, which lets the counter be checked
    // between rounds.
    wiggle->SetTarget(this)->OnComplete([this] { RestartSequence(); });
    _highlightSequence = wiggle.get();
}

// The list

void StorageLoader::AddListeners(BaseRenderableItem* item) { item->onClick.Add(this, &StorageLoader::SelectItem); }
void StorageLoader::RemoveListeners(BaseRenderableItem* item) {
    item->onClick.Remove(this, &StorageLoader::SelectItem);
}

void StorageLoader::SelectItem(BaseRenderableItem* item) {
    // Comes first, because GetSellHint below reads the hint that belongs to the item once it is
    // shown.
    item->ShowHint();
    StorageSellHint* hint = As<StorageItem>(item) ? As<StorageItem>(item)->GetSellHint() : nullptr;
    // The old subscription goes before the new one is added. If the same hint is opened twice, it
    // is still heard once, and one sale plays one animation.
    if (_currentHint) _currentHint->OnMainButtonClick.Remove(this, &StorageLoader::OnSell);
    if (hint) hint->OnMainButtonClick.Add(this, &StorageLoader::OnSell);
    _currentHint = hint;
    _currentItem = item;
}

// The list has to lie inside a BaseWindow, whose node carries the particles. The controller is
// made the first time and kept when the list comes on stage again.
void StorageLoader::AfterAddedToStage() {
    ItemLoader::ScrollableItemLoader::AfterAddedToStage();
    if (!_storageParticleAnimationController)
        _storageParticleAnimationController = Templates::Make<ParticleImageAnimationControllerHUD>(
            "_storageParticleAnimationController", node->GetAbove<BaseWindow>()->node);
}

void StorageLoader::OnSell(int amount) {
    // The item is held weakly and may be gone, or may be of another kind. Then only the animation
    // is dropped; the sale was started by the hint before its signal.
    auto* item = As<StorageItem>(static_cast<BaseRenderableItem*>(_currentItem));
    if (!item) return;
    const GameResource* reward = IUserData::current->resourcesHandler()->storageHandler->GetSaleReward();
    _storageParticleAnimationController->PlayHudBar(amount, reward->instanceId(), item->node->worldPosition(), false);
}

void StorageLoader::SelectItemByResourceId(int resourceId) {
    // Searches the data and not the item views, because the position in the data is what the
    // scrolling needs. An id that is not listed is ignored.
    auto model = std::ranges::find(data(), resourceId, [](auto& one) { return As<GameResource>(one)->instanceId(); });
    if (model == data().end()) return;
    // The item is looked up only in the callback, by resource id again, because the views are not
    // tied to the index found above.
    ScrollToItemAt(static_cast<int>(model - data().begin()), [this, resourceId] {
        for (auto& item : std::vector(itemArray()))
            if (auto* resource = As<StorageItem>(item); resource && resource->resourceId() == resourceId)
                return SelectItem(item);
    });
}

// The tab where gifts are chosen and wishes made, and the views of a giftable resource.
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "features/economy/costs/CostItems.h"
#include "features/social/gifts/GiftWindowModels.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/lists/ItemLoader.h"

namespace {
// A card built around a ResourceGiftModel rather than a bare resource. ResourceItem does the
// drawing from the resource, while the gift model is kept beside it for the actions of the derived
// cards.
class SimpleGiftableResourceItem : public ResourceItem {
public:
    using ResourceItem::Init;
    // The using line above keeps the other Init overloads visible, as this override would
    // otherwise hide them and the last call here could not reach the one that takes a resource.
    // That call is given only the resource, so baseModel and giftModel are set by hand first.
    void Init(IRenderableItem* renderedModel) override {
        baseModel = renderedModel;
        giftModel = As<ResourceGiftModel>(renderedModel);
        Init(giftModel->resource.get());
    }

    std::string GetDescription() const override { return ""; }
    // Compares by identity with the gift model, not with its resource: two gift models of the same
    // resource count as different data.
    bool HasEqualData(const Object* data) const override { return data == giftModel.get(); }

protected:
    void OnChangeAmount(int) override {}  // a gift doesn't come out of the barn

    void OnMouseClickHandler() override {
        // Goes straight to BaseRenderableItem, so any tap handling that ResourceItem may have is
        // passed over. The tap is then reported through onClick, which GiftSendLoader listens to.
        BaseRenderableItem::OnMouseClickHandler();
        onClick.Invoke(this);
    }

    Ref<ResourceGiftModel> giftModel;
    VIEW(SimpleGiftableResourceItem)
};
PARTS(SimpleGiftableResourceItem, ResourceItem)
TEMPLATE(SimpleGiftableResourceItem, "Prefabs/Controls/Item/Gift/SimpleGiftableResourceItem")

class GiftableResourceItem : public SimpleGiftableResourceItem {
public:
    void OnCreate() override {
        SimpleGiftableResourceItem::OnCreate();
        giftButton->SetLabelText(Translate("ui_button_gift"));
        giftButton->OnButtonClickSignal.Add(this, &GiftableResourceItem::OnGiftButtonClick);
        addButton->SetLabelText(Translate("ui_button_wish"));
        // The lambda reads giftModel at the time of the tap, so a card that Init has given another
        // model acts for that one.
        addButton->OnButtonClickSignal.Add(this, [this] { giftModel->HandleLookFor(); });
        giftButton->_isScrollable = addButton->_isScrollable = true;
    }

    void DrawItem() override {
        SimpleGiftableResourceItem::DrawItem();
        // Set on each draw and not in OnCreate, because the title comes from the model.
        giftButton->node->name = "giftButton " + GetTitle();  // cards are told apart by their resource
        addButton->node->name = "addButton " + GetTitle();
    }

    // The button that makes a wish swells.
    Tween* Animate(float delay, int) override {
        // A pulse still running is ended first, or two tweens would set the same scale.
        ClearAnimation();
        auto pulse = New<Sequence>();
        // After the delay it grows to 1.1, shrinks to 0.82 and settles at 1, which takes 0.3 + 0.3
        // + 0.2 = 0.8 seconds. The last step must end at 1, or the buttons would stay at another
        // size.
        pulse->AppendPause(delay)->Append(ScaleTo(1.1f, 0.3f))->Append(ScaleTo(0.82f, 0.3f))->Append(ScaleTo(1, 0.2f));
        // The target is what lets ClearAnimation find this sequence again through KillAll.
        return pulse->SetTarget(buttonContainer);
    }

    void Clear() override {
        SimpleGiftableResourceItem::Clear();
        ClearAnimation();
    }

private:
    // Both lambdas hold this view by a bare pointer, so a tween must not outlive it; Clear ends
    // the pulse for that reason.
    Tween* ScaleTo(float size, float seconds) {
        return Tween::To([this] { return buttonContainer->scale(); },
                         [this](Vec2 now) { buttonContainer->SetScale(now); }, {size, size}, seconds);
    }

    void ClearAnimation() {
        if (buttonContainer) Tween::KillAll(buttonContainer, true);
    }

    void OnGiftButtonClick() {
        // Closing may clear this card and drop its model, so a local Ref keeps the gift alive.
        // After the close signal no member is touched, only the local.
        const Ref<ResourceGiftModel> gift = giftModel;
        DispatchNeedCloseSignal();
        gift->HandleSendGift();
    }

    Ref<ButtonSimpleWithLabel> giftButton, addButton;
    Ref<SceneObject> buttonContainer;
    VIEW(GiftableResourceItem)
};
PARTS(GiftableResourceItem, SimpleGiftableResourceItem, giftButton, addButton, buttonContainer)
TEMPLATE(GiftableResourceItem, "Prefabs/Controls/Item/Gift/GiftableResourceItem")

// A tap shows the button that takes the wish back, and another hides it.
class WishlistGiftItem : public SimpleGiftableResourceItem {
public:
    void OnCreate() override {
        SimpleGiftableResourceItem::OnCreate();
        removeButton->OnButtonClickSignal.Add(this, [this] { giftModel->HandleRemoveFromWishlist(); });
        removeButton->SetVisible(false);
    }

    void DrawItem() override {
        SimpleGiftableResourceItem::DrawItem();
        node->name = "wish " + GetTitle();
    }

protected:
    void OnMouseClickHandler() override {
        SimpleGiftableResourceItem::OnMouseClickHandler();
        removable = !removable;
        removeButton->SetVisible(removable);
    }

private:
    Ref<BaseButtonSimple> removeButton;
    // Starts false to agree with the button hidden in OnCreate. Flag and button change together in
    // OnMouseClickHandler.
    bool removable = false;
    VIEW(WishlistGiftItem)
};
PARTS(WishlistGiftItem, SimpleGiftableResourceItem, removeButton)
TEMPLATE(WishlistGiftItem, "Prefabs/Controls/Item/Gift/WishlistGiftItem")

class WishlistSlot : public BaseRenderableItem {
public:
    // Turns an empty slot into a taken one: the wish renders its own view, which is fitted into
    // the slot and then drawn. Nothing here makes the slot vacant again; WishlistView builds new
    // slots instead.
    void Engage(ResourceGiftModel& gift) {
        isVacant = false;
        vacant->SetActive(false);
        BaseRenderableItem* wish = gift.Render("wishlist-gift_item");
        wish->node->SetParent(node);
        wish->node->Fill();
        wish->DrawItem();
    }

    Signal<> vacantSlotClickSignal;
    bool isVacant = true;

protected:
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        // A taken slot stays silent here, as its wish has a view with taps of its own.
        if (isVacant) vacantSlotClickSignal.Invoke();
    }

private:
    Ref<SceneObject> vacant;
    VIEW(WishlistSlot)
};
PARTS(WishlistSlot, BaseRenderableItem, vacant)
TEMPLATE(WishlistSlot, "Prefabs/Controls/Item/Gift/WishlistSlot")

// One slot for each wish that the player may have, filled from the left.
class WishlistView : public UIComponent {
public:
    // Builds the whole row anew on each call. With 5 slots and 2 wishes, slots 0 and 1 are engaged
    // and slots 2 to 4 stay vacant; wishes beyond slotCount are not shown.
    void DrawWishes(int slotCount, const GiftResourcesHandler::Gifts& wishes) {
        wishTB->SetText(Translate("ui_i_need") + ":");
        // The member is emptied before the old nodes are destroyed, so it holds no slot that is
        // already gone.
        for (auto& slot : std::exchange(renderedItems, {})) slot->node->Destroy();
        // std::cmp_less compares by value across signed and unsigned. A slotCount of -1 gives no
        // slots, where a plain comparison would turn it into a huge number.
        for (size_t i = 0; std::cmp_less(i, slotCount); ++i) {
            auto* slot =
                PrefabUtil::GetPrefabInstance<WishlistSlot>("Prefabs/Controls/Item/Gift/WishlistSlot", itemContainer);
            slot->node->name = "slot-" + std::to_string(i);
            slot->vacantSlotClickSignal.Add(this, [this] { vacantSlotClickSignal.Invoke(); });
            if (i < wishes.size()) slot->Engage(*wishes[i]);
            renderedItems.emplace_back(slot);
        }
    }

    Signal<> vacantSlotClickSignal;

private:
    Ref<TextField> wishTB;
    Ref<SceneObject> itemContainer;
    std::vector<Ref<WishlistSlot>> renderedItems;
    VIEW(WishlistView)
};
PARTS(WishlistView, UIComponent, wishTB, itemContainer)

class GiftSendCategoryItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        BaseRenderableItem::Init(renderedModel);
        handler = As<GiftSendCategory>(renderedModel)->handler;
        // A changed wishlist redraws the slots alone; the list of resources is left as it is.
        Hear(handler->changeWishlistSignal(), &GiftSendCategoryItem::DrawWishlist);
        // The list's request to close is passed on as the page's own. GiftsWindow listens to the
        // page's closeSignal and closes the window.
        giftableResources->closeSignal.Add(this, &GiftSendCategoryItem::DispatchNeedCloseSignal);
        wishlist->vacantSlotClickSignal.Add(this, &GiftSendCategoryItem::VacantSlotClickHandler);
    }

    void DrawItem() override {
        giftableResources->Fill("gift-window-item", handler->GetGiftModels());
        DrawWishlist();
    }

protected:
    // Empty, so that a tap on the page itself does nothing; the cards and slots answer their own
    // taps.
    void OnMouseClickHandler() override {}

private:
    void DrawWishlist() { wishlist->DrawWishes(handler->wishlistSize(), handler->GetWishlistResources()); }

    // A vacant slot can't make a wish itself, so a tap on it draws the eye to the list above,
    // whose cards pulse in their Animate. The earlier highlight is stopped before the new one
    // begins.
    void VacantSlotClickHandler() {
        giftableResources->StopHighlight();
        giftableResources->Animate(0.3f, 1);
    }

    Ref<ItemLoader::ScrollableItemLoader> giftableResources;
    Ref<WishlistView> wishlist;
    Ref<GiftResourcesHandler> handler;
    VIEW(GiftSendCategoryItem)
};
PARTS(GiftSendCategoryItem, BaseRenderableItem, giftableResources, wishlist)
TEMPLATE(GiftSendCategoryItem, "Prefabs/Controls/Item/Gift/GiftSendCategoryItem")
}  // namespace

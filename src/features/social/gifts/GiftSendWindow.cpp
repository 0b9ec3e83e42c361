/*
 * Lets the player choose one gift and send it to several friends. The chosen gift and the checkbox
 * decide who can receive it, the search narrows that list, and the ticks are kept in the handler.
 * A change of gift, checkbox or neighbours runs through DrawUpdatableContent, which works out the
 * friends again, while search results arrive in OnFound and ticks refresh only the count and the
 * button. The handler is held from DrawContent until the window leaves the stage, and signals from
 * the gift list outside that time are ignored.
 */
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/social/NeighbourList.h"
#include "features/social/gifts/GiftWindowModels.h"
#include "foundation/Logger.h"
#include "ui/buttons/ActionButton.h"
#include "ui/controls/Checkboxes.h"
#include "ui/controls/TextField.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/ItemSelectors.h"
#include "ui/windows/BaseWindow.h"

namespace {
// The giftable resources, one of them chosen.
class GiftSendLoader : public ItemLoader::ScrollableItemLoader {
public:
    void DrawGifts(const GiftResourcesHandler::Gifts& gifts, ResourceGiftModel* chosen) {
        // Made on the first draw and kept, so that drawing again doesn't add a second listener to
        // the selector.
        if (!itemSelector) {
            itemSelector = New<ItemLoader::ItemSelector>(this);
            itemSelector->changeSignal.Add(this, [this] { changeSignal.Invoke(); });
        }
        Init("simple-gift-window-item");
        SetData(gifts);
        itemSelector->SelectConcreteItem(chosen);
        DrawLoader();
        // Started but not awaited: DrawGifts returns before the list has scrolled.
        ShowSelectedGift().Forget();
    }

    // Null before the first DrawGifts, when there is no selector yet. Callers check for null.
    ResourceGiftModel* GetSelectedGift() const {
        return itemSelector ? As<ResourceGiftModel>(itemSelector->selectedItem()) : nullptr;
    }

    Signal<> changeSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override { item->onClick.Add(this, &GiftSendLoader::Choose); }
    // Must name the same target and method as AddListeners, or a view taken out of the list would
    // go on choosing gifts.
    void RemoveListeners(BaseRenderableItem* item) override { item->onClick.Remove(this, &GiftSendLoader::Choose); }

private:
    void Choose(BaseRenderableItem* item) { itemSelector->SelectItem(item, true); }

    // Where it lies in the view is known only when the list has its size. A whole row stands at the top.
    Task<> ShowSelectedGift() {
        co_await WhenLayoutIsRendered();
        auto* gift = itemSelector->selectedItem();
        const auto at = std::ranges::find(data(), gift, [](auto& one) { return one.get(); }) - data().begin();
        // Takes off the part of a row by which the gift's position is out of step. With a row of
        // 110 and the gift at 345, fmod leaves 15 and the offset is 10 - 15 = -5; at 15, in the
        // first row, the lip is 0 and the offset is -15.
        const float above = GetItemScrollPosition(static_cast<int>(at)).y, row = itemSize.y + itemOffsetY();
        const float lip = above < row ? 0 : 10;  // of the row before, which would look out
        // The test for a positive row guards fmod, which gives NaN for a zero divisor.
        ShowConcreteItem(gift, {}, false, row > 0 ? lip - std::fmod(above, row) : 0);
    }

    Ref<ItemLoader::ItemSelector> itemSelector;
    VIEW(GiftSendLoader)
};
PARTS(GiftSendLoader, ItemLoader::ScrollableItemLoader)

// One gift goes to the friends who are ticked, or else to all whom the search has left.
class GiftSendWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        description->SetText(Translate("ui_send_gift_window_description"));
        friendsList->titleText = Translate("ui_send_gift_window_title");
        friendsList->listLengthVisible = false;
        giftLoader->changeSignal.Add(this, &GiftSendWindow::DrawUpdatableContent);
        checkbox->SetLabel(Translate("ui_gift_filter_checkbox_label"));
        // Set before the listener is added, so this first state can't reach OnCheckboxClick, which
        // uses a handler that only DrawContent provides.
        checkbox->SetSelected(false);
        checkbox->trigger.Add(this, &GiftSendWindow::OnCheckboxClick);
        sendButton->onClick().Add(this, &GiftSendWindow::OnSendButtonClick);
    }

    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        if (!handler) return;
        // A null handler marks the window as having no content; DrawUpdatableContent tests it
        // before doing anything.
        handler = nullptr;
        giftableFriends.clear();
        foundFriends.clear();
    }

protected:
    void DrawContent() override {
        auto* sending = As<GiftSendWindowModel>(model);
        handler = sending->handler;
        Hear(handler->giftableFriendSelectedSignal, &GiftSendWindow::RefreshSelectedFriendsCount);
        Hear(handler->changeNeighboursSignal(), &GiftSendWindow::DrawUpdatableContent);
        friendsList->Init("neighbour-send-gift-item");
        Hear(friendsList->searchField->findSignal, &GiftSendWindow::OnFound);
        // Comes last: if the choice raises changeSignal, DrawUpdatableContent needs the handler
        // and the friends list that are set up above.
        giftLoader->DrawGifts(handler->GetGiftModels(), sending->selectedGift);
    }

private:
    // Nobody stays ticked who can't be seen.
    void DrawUpdatableContent() {
        if (!handler) return;
        const ResourceGiftModel* gift = giftLoader->GetSelectedGift();
        // Without a chosen gift the checkbox has no effect, as there is no wish to compare with,
        // and all neighbours are taken.
        giftableFriends = gift && checkbox->selected() ? handler->GetNeighboursByWish(*gift) : handler->GetNeighbours();
        // Ticks are pruned before the list is shown, so that its rows are drawn from the ticks
        // that remain.
        handler->KeepSelectedFriendsAmong(giftableFriends);
        friendsList->ShowNeighbours(giftableFriends);
    }

    void OnFound(const GiftResourcesHandler::Neighbours& found) {
        foundFriends = found;
        // The reason is looked for from the search outwards. With 8 giftable friends and no match
        // the search is to blame; with none at all it is the wish filter if ticked, and otherwise
        // nobody is left to give to.
        emptyText->SetText(Translate(!giftableFriends.empty() ? "ui_gift_nobody_found"
                                     : checkbox->selected()   ? "ui_gift_nobody_wishes"
                                                              : "ui_gift_nobody_left"));
        emptyText->SetVisible(found.empty());
        RefreshSelectedFriendsCount();
    }

    void RefreshSelectedFriendsCount() {
        // The total follows what the button would do. With 8 giftable friends, 3 found and 2
        // ticked it reads 2 of 8; with none ticked it reads 0 of 3, and those 3 would get the
        // gift.
        const size_t selected = handler->GetSelectedFriends().size(),
                     all = (selected > 0 ? giftableFriends : foundFriends).size();
        selectedFriendsTB->SetVisible(!giftableFriends.empty());
        selectedFriendsTB->SetText(
            fmt::format("{}: {} {} {}", Translate("ui_selected_friends"), selected, Translate("ui_of"), all));
        sendButton->SetLabel(Translate(selected > 0 ? "ui_btn_send" : "ui_btn_send_all"));
        sendButton->SetInteractable(all > 0);
    }

    void OnCheckboxClick(const std::string&) {
        // Drops the ticks of those friends too who would remain in the new list.
        handler->ClearSelectedFriends();
        DrawUpdatableContent();
    }

    // The list is drawn anew at once: another tap must not send to them again.
    void OnSendButtonClick() {
        const ResourceGiftModel* gift = giftLoader->GetSelectedGift();
        if (!gift) return Logger::LogInfo("[gifts] Can't send gift. Gift must be not null");
        // The same choice as the button's label: ticked friends if there are some, otherwise those
        // the search has left.
        handler->HandleSendGifts(*gift,
                                 handler->GetSelectedFriends().empty() ? foundFriends : handler->GetSelectedFriends());
        DrawUpdatableContent();
    }

    Ref<TextField> description, selectedFriendsTB, emptyText;
    Ref<GiftSendLoader> giftLoader;
    Ref<NeighbourList> friendsList;
    Ref<CheckboxSimple> checkbox;
    Ref<ActionButtonBig> sendButton;
    Ref<UIComponent> card;
    Ref<GiftResourcesHandler> handler;
    // The first holds everybody who fits the gift and checkbox, the second what the search last
    // reported.
    GiftResourcesHandler::Neighbours giftableFriends, foundFriends;
    VIEW(GiftSendWindow)
};
PARTS(GiftSendWindow, BaseWindow, card, description, giftLoader, friendsList, emptyText, checkbox, selectedFriendsTB,
      sendButton)
WINDOW(GiftSendWindow, "gift_send", "Gifts/GiftSendWindow")
}  // namespace

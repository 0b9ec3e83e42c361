// Objects that others have given: a row for each sender, and the window with one sender's gifts.
#include <algorithm>
#include "app/base/Translator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/gifts/GiftWindowModels.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/images/DecorationOrnamentView.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/ItemBoard.h"
#include "ui/lists/PagedItemLoader.h"
#include "ui/windows/BaseWindow.h"
#include "world/entities/ObjectModel.h"

namespace {
// Init starts with Clear, so a row can be bound to another group later: OnCreate wires the buttons
// once, Init takes the group, and DrawItem shows it again at each of the group's updates.
class GiftObjectItem : public BaseRenderableItem {
public:
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        node->Need<ItemLook>()->sizedByList = true;
        showButton->SetLabelText(Translate("ui_button_show"));
        // The lambda reads model at the click, not here: model is set only in Init, and a later
        // Init may put another group in.
        showButton->OnButtonClickSignal.Add(this, [this] { model->handler->ShowDetailedWindow(model); });
        visitButton->OnButtonClickSignal.Add(this, &GiftObjectItem::OnVisitButtonClick);
    }

    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        Clear();
        BaseRenderableItem::Init(renderedModel);
        model = As<GiftObjectModel>(renderedModel);
        // The group invokes this when it gains or loses a gift and when its sender's record
        // arrives, so a row first drawn without a name gets it later.
        Hear(model->updateItemSignal, &GiftObjectItem::DrawItem);
    }

    // Sets title and icon itself, without the base's DrawItem. A null user means the anonymous
    // group or a sender whose record is still missing; both show the anonymous icon instead of a
    // picture. Five gifts, two of them new, give 5 in the text and 2 in the badge.
    void DrawItem() override {
        SetTitleText(GetTitle());
        imageLoader->SetVisible(model->user != nullptr);
        anonymousIcon->SetActive(!model->user);
        if (model->user) SetIconUrl(model->user->pictureUrl());
        numberGifts->SetText("🎁 " + std::to_string(model->GetNumberGifts()));
        notificationView->SetNotificationNumber(model->hasNew());
        // GetNeighbour gives null for a neighbour who is no friend, so the button is there for
        // friends only.
        visitButton->SetVisible(model->GetNeighbour() != nullptr);
        showButton->node->name = "showButton " + GetTitle();  // rows are told apart by their sender
        visitButton->node->name = "visitButton " + GetTitle();
    }

    std::string GetTitle() const override { return model->user ? model->user->name() : Translate("anonymous_title"); }

protected:
    void InitHint() override {
        hintBase->Init(
            "", Translate("ui_hint_gifts_from_anonymous", {{"count", std::to_string(model->GetNumberGifts())}}), -10);
    }

    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        ShowHint();
    }

private:
    void OnVisitButtonClick() {
        // Looked up again, as the friendship may have ended since the row was drawn; the click
        // then does nothing.
        if (NeighbourModel* neighbour = model->GetNeighbour()) model->handler->VisitFriendLocation(neighbour);
    }

    Ref<GiftObjectModel> model;
    Ref<SceneObject> anonymousIcon;
    Ref<TextField> numberGifts;
    Ref<ButtonSimpleWithLabel> showButton;
    Ref<BaseButtonSimple> visitButton;
    Ref<NotificationCircle> notificationView;
    VIEW(GiftObjectItem)
};
PARTS(GiftObjectItem, BaseRenderableItem, anonymousIcon, numberGifts, showButton, visitButton, notificationView)
TEMPLATE(GiftObjectItem, "Prefabs/Controls/Item/Gift/GiftObjectItem")

class GiftObjectDetailedItem : public BaseRenderableItem {
public:
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        showButton->SetLabelText(Translate("ui_button_show"));
        showButton->OnButtonClickSignal.Add(this, [this] { model()->HandleShowGift(); });
        showButton->_isScrollable = true;
    }

    // Unlike the sender's row, this one lets the base draw and adds only the badge and the
    // button's name. One row is one gift, hence 1 or 0.
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        notificationView->SetNotificationNumber(model()->giftObject->isNew() ? 1 : 0);
        showButton->node->name = "showButton " + GetTitle();
    }

    std::string GetTitle() const override { return model()->giftObject->GetName(); }
    std::string GetIconUrl() const override { return model()->giftObject->GetWareIcon(); }

private:
    // Cast from the base's own reference at each call, so there is no second one to keep in step
    // with it.
    RenderableGiftObjectModel* model() const { return As<RenderableGiftObjectModel>(baseModel.get()); }

    Ref<ButtonSimpleWithLabel> showButton;
    Ref<NotificationCircle> notificationView;
    VIEW(GiftObjectDetailedItem)
};
PARTS(GiftObjectDetailedItem, BaseRenderableItem, showButton, notificationView)
TEMPLATE(GiftObjectDetailedItem, "Prefabs/Controls/Item/Gift/GiftObjectDetailedItem")

class GiftObjectsDetailedWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        giftsLoader->rowsCount = 1;
    }

protected:
    // Also runs at each updateWindowSignal, and then goes back to the first page. The steps depend
    // on each other: layout, columns from the measured width, page, items, and last the page's own
    // state.
    void DrawContent() override {
        Hear(gifts()->updateWindowSignal, &GiftObjectsDetailedWindow::DrawContent);
        giftsLoader->changeTargetItemSignal.Add(this, &GiftObjectsDetailedWindow::HandlePageChange);
        title->SetText(gifts()->title());
        // The width read below must be the one after layout, or the columns would be counted from
        // an outdated size.
        Layout::Now(node);
        constexpr float cardWidth = 304;  // with the gap beside it
        // The cast drops the fraction: a width of 1000 gives 3 columns, 250 gives 0 and is raised
        // to 1, 2000 gives 6 and is cut to 5.
        giftsLoader->columnCount = std::clamp(static_cast<int>(giftsLoader->node->size().x / cardWidth), 1, 5);
        giftsLoader->SetCurrentPageNumber(1);
        giftsLoader->Fill("gift-detailed-window-item", gifts()->GetGifts());
        HandlePageChange();
    }

private:
    GiftObjectsDetailedWindowModel* gifts() const { return As<GiftObjectsDetailedWindowModel>(model); }

    // Turns the page number, which counts from 1, into an offset: page 3 with 4 to a page starts
    // at gift 8. The max keeps a page number of 0 from giving a negative offset.
    void HandlePageChange() {
        const int perPage = giftsLoader->itemCountPerPage(),
                  pagesBefore = std::max(0, giftsLoader->currentPageNumber() - 1);
        gifts()->HandlePageChange(pagesBefore * perPage, perPage);
        // Counts what is left from this page on, so it can exceed a page. Of 10 gifts, 4 to a
        // page, page 1 has 10 left and hides the ornament; page 3 has 2 and shows it.
        const int shown = static_cast<int>(gifts()->GetGifts().size()) - pagesBefore * perPage;
        ornament->SetVisible(shown < perPage);  // it fills the room that a short row leaves
    }

    Ref<UIComponent> card;  // holds all the others
    Ref<TextField> title;
    Ref<BaseItemLoader> giftsLoader;
    Ref<DecorationOrnamentView> ornament;
    VIEW(GiftObjectsDetailedWindow)
};
PARTS(GiftObjectsDetailedWindow, BaseWindow, card, title, giftsLoader, ornament)
WINDOW(GiftObjectsDetailedWindow, "gift_objects_detailed", "GiftObjectsDetailedWindow")
}  // namespace

// The gifts window, and its tabs of what has come.
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/UserItems.h"
#include "features/social/gifts/GiftWindowModels.h"
#include "features/social/gifts/InboxResourceModels.h"
#include "foundation/Logger.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/controls/UserLevelView.h"
#include "ui/hints/Hints.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/lists/ItemLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
// A neighbour whose gift waits.
class GiftInboxItem : public NeighbourRow {
public:
    void OnCreate() override {
        NeighbourRow::OnCreate();
        // Made in code under the row's node, which is why PARTS doesn't list it.
        giftIcon = Templates::Make<ImageLoader>("giftIcon", node);
        SetWidth(giftIcon, 80);
        AddLabelledButton("acceptButton", "ui_btn_accept", Plate::MainButton, 200)
            ->OnButtonClickSignal.Add(this, [this] { neighbour->AcceptGift(); });
        AddSymbolButton("declineButton", "Cross", Plate::QuietButton)->OnButtonClickSignal.Add(this, [this] {
            neighbour->DeclineGift();
        });
    }

    void DrawItem() override {
        NeighbourRow::DrawItem();
        const AbstractResourceData* giftResource = neighbour->GetGiftResource();
        // Hidden when there is no gift resource, so a row drawn again doesn't keep showing an
        // earlier picture.
        giftIcon->SetVisible(giftResource != nullptr);
        // The load is started and not awaited; the row is complete before its picture comes.
        if (giftResource) giftIcon->LoadImage(giftResource->iconUrl).Forget();
    }

    std::string GetDescription() const override {
        return neighbour->GetGiftResource() ? neighbour->GetGiftResource()->name : "";
    }

private:
    Ref<ImageLoader> giftIcon;
    VIEW(GiftInboxItem)
};
PARTS(GiftInboxItem, NeighbourRow)
TEMPLATE(GiftInboxItem, "Prefabs/Controls/Item/Gift/GiftInboxItem")

// The page of a tab where something may wait: a list, or a word that there is nothing.
class GiftRewardCategoryItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // Ties the page to its tab: after this, each refresh signal of the tab draws the whole page
    // anew.
    void Init(IRenderableItem* renderedModel) override {
        BaseRenderableItem::Init(renderedModel);
        model = As<GiftResourceNotifiableCategory>(renderedModel);
        Hear(model->refreshInboxSignal(), &GiftRewardCategoryItem::DrawItem);
    }

    // The fixed course of drawing for these pages. Derived pages supply the row type, the
    // description and the footer, and needn't override this.
    void DrawItem() override {
        // Fetched once, so that the list, the empty view and the footer agree on whether there is
        // something to show.
        const auto entries = model->GetItemModels();
        giftInboxItemsLoader->Fill(innerInboxItemType(), entries);
        emptyView->SetActive(entries.empty());
        SetDescriptionText(GetDescription());
        DrawFooter(entries.empty());
    }

protected:
    virtual std::string innerInboxItemType() const { return ""; }
    // Runs at the end of each draw, with an empty list too, so a derived page can bring its
    // buttons and totals up to date here.
    virtual void DrawFooter(bool /*empty*/) {}
    void OnMouseClickHandler() override {}

    // Derived pages cast this to their own tab type. That holds because each tab names the prefab
    // of its matching page.
    Ref<GiftResourceNotifiableCategory> model;

private:
    Ref<ItemLoader::ScrollableItemLoader> giftInboxItemsLoader;
    Ref<SceneObject> emptyView;
    VIEW(GiftRewardCategoryItem)
};
PARTS(GiftRewardCategoryItem, BaseRenderableItem, giftInboxItemsLoader, emptyView)

class GiftAcceptCategoryItem : public GiftRewardCategoryItem {
public:
    void OnCreate() override {
        GiftRewardCategoryItem::OnCreate();
        acceptAllButton->SetLabelText(Translate("ui_btn_accept_all"));
        acceptAllButton->OnButtonClickSignal.Add(this, &GiftAcceptCategoryItem::AcceptAll);
        hintAreaButton->onClick.Add(this, &GiftAcceptCategoryItem::OnHintAreaButtonClick);
    }

    std::string GetDescription() const override { return Translate("ui_empty_gift_inbox_description"); }

protected:
    std::string innerInboxItemType() const override { return "neighbour-inbox-item"; }
    // The hint has no title and repeats the page's description, so both stay the same text.
    void InitHint() override { hintBase->Init("", GetDescription()); }

    void DrawFooter(bool empty) override {
        // Asks for unanswered gifts and not for rows: if every gift listed is being processed, the
        // button is disabled while the hint area stays hidden.
        acceptAllButton->SetInteractable(As<GiftAcceptCategory>(model)->HasUnanswered());
        hintAreaButton->node->SetActive(empty);
    }

private:
    void AcceptAll() {
        // Disabled before the call, so a second tap can't accept the same gifts again. The next
        // draw sets it anew from HasUnanswered.
        acceptAllButton->SetInteractable(false);
        As<GiftAcceptCategory>(model)->GiftAcceptAll();
    }

    void OnHintAreaButtonClick() {
        // Attached to the accept button's node, although the tap lands on the area over it.
        HintController::Instance()->AddHint(GetHintInstance(), this, acceptAllButton->node);
    }

    Ref<ButtonSimpleWithLabel> acceptAllButton;
    Ref<Button> hintAreaButton;  // over the other while that has nothing to do
    VIEW(GiftAcceptCategoryItem)
};
PARTS(GiftAcceptCategoryItem, GiftRewardCategoryItem, acceptAllButton, hintAreaButton)
TEMPLATE(GiftAcceptCategoryItem, "Prefabs/Controls/Item/Gift/GiftAcceptCategoryItem")

// What one member of the group asks for.
class GroupRequestItem : public UserListItem {
public:
    using UserListItem::Init;
    // The request is stored before the user is handed to the base, because the title, icon and
    // description are read from it. The cast to IUser picks the overload that takes a user, which
    // the using line keeps visible.
    void Init(IRenderableItem* renderedModel) override {
        baseModel = renderedModel;
        request = As<GroupRequestItemModel>(renderedModel)->request;
        Init(static_cast<IUser*>(request->sender()));
    }

    // Without a user the request's own header stands in for the name.
    std::string GetTitle() const override { return user ? user->name() : request->headerText(); }
    std::string GetIconUrl() const override { return resource() ? resource()->iconUrl : ""; }

    std::string GetDescription() const override {
        if (!resource()) return request->message();
        // Only the last resource of the request is shown. The sign of its delta is dropped, so -5
        // reads as x5.
        return fmt::format("{} x{}", resource()->name, std::abs(request->resources.back().delta));
    }

protected:
    void DrawLevelView() override { levelView->SetVisible(false); }

private:
    // Null when the request has no resources or the library returns none. The icon is then empty
    // and the description falls back to the message, so callers must test the result.
    const AbstractResourceData* resource() const {
        if (request->resources.empty()) return nullptr;
        return Library::Instance().GetResourceData(request->resources.back().resourceId);
    }

    Ref<GroupResourceInboxModel> request;
    VIEW(GroupRequestItem)
};
PARTS(GroupRequestItem, UserListItem)
TEMPLATE(GroupRequestItem, "Prefabs/Controls/Item/Gift/GroupRequestItem")

class GiftResourceRequestCategoryItem : public GiftRewardCategoryItem {
public:
    void OnCreate() override {
        GiftRewardCategoryItem::OnCreate();
        label->SetText(Translate("ui_inbox_resource_request_label"));
        emptyText->SetText(Translate("ui_empty_inbox_resource_request_text"));
        acceptAllButton->SetLabelText(Translate("ui_btn_accept_all"));
        acceptAllButton->OnButtonClickSignal.Add(this, &GiftResourceRequestCategoryItem::AcceptAll);
    }

    std::string GetDescription() const override { return Translate("ui_inbox_resource_request_description"); }

protected:
    // The flag isn't needed: with no requests HasUnanswered is false, which disables the button as
    // well.
    void DrawFooter(bool) override {
        acceptAllButton->SetInteractable(As<GiftResourceRequestCategory>(model)->HasUnanswered());
    }

private:
    void AcceptAll() {
        // As on the accept tab, the button is shut before the requests are answered, and
        // DrawFooter decides on the next draw whether it opens again.
        acceptAllButton->SetInteractable(false);
        As<GiftResourceRequestCategory>(model)->AcceptAll();
    }

    Ref<DecorationTextLabel> label;
    Ref<TextField> emptyText;
    Ref<ButtonSimpleWithLabel> acceptAllButton;
    VIEW(GiftResourceRequestCategoryItem)
};
PARTS(GiftResourceRequestCategoryItem, GiftRewardCategoryItem, label, emptyText, acceptAllButton)
TEMPLATE(GiftResourceRequestCategoryItem, "Prefabs/Controls/Item/Gift/GiftResourceRequestCategoryItem")

class GiftObjectsCategoryItem : public GiftRewardCategoryItem {
public:
    std::string GetDescription() const override { return Translate("ui_gift_objects_empty_description"); }

protected:
    std::string innerInboxItemType() const override { return "gift-object-item"; }

    // The text is set even while hidden. It shows the number of gifts, so two senders with 2 and 3
    // gifts give a total of 5 over two rows.
    void DrawFooter(bool empty) override {
        totalText->SetVisible(!empty);
        totalText->SetText(
            fmt::format("{} {}", Translate("ui_gift_objects_total"), As<GiftObjectsCategory>(model)->GetNumberGifts()));
    }

private:
    Ref<TextField> totalText;
    VIEW(GiftObjectsCategoryItem)
};
PARTS(GiftObjectsCategoryItem, GiftRewardCategoryItem, totalText)
TEMPLATE(GiftObjectsCategoryItem, "Prefabs/Controls/Item/Gift/GiftObjectsCategoryItem")

class GiftsWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // Connected once here, as the loader belongs to the window. The model's own signal is
        // connected in DrawContent, where the model is used.
        categoryLoader->changeCategorySignal.Add(this, &GiftsWindow::OnCategoryChange);
    }

    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        // The page listens to signals of models that may live longer than the window, so it is
        // taken down with it.
        RemoveActiveCategory();
    }

protected:
    void DrawContent() override {
        // The name that the model asks for counts only for this first drawing.
        DrawCategories(gifts()->categoryName);
        Hear(gifts()->updateCategorySignal, &GiftsWindow::OnCategoriesUpdate);
    }

private:
    GiftsWindowModel* gifts() const { return As<GiftsWindowModel>(model); }
    // Keeps the player on the open tab when another is added. The name is taken before
    // DrawCategories gives the loader its new items.
    void OnCategoriesUpdate() { DrawCategories(categoryLoader->GetActiveCategory()->GetCategoryName()); }

    void DrawCategories(const std::string& activeName) {
        categoryLoader->SetItems(gifts()->categories);
        categoryLoader->SetActiveItem(activeName);
        // Draws the page directly, without relying on the loader to report a change, since the
        // active tab may be the same as before. If the loader reports it too, RenderCategory
        // replaces the first page with the second.
        OnCategoryChange(categoryLoader->GetActiveCategory());
    }

    void OnCategoryChange(CategoryModelBase* category) {
        // A page that throws is logged and goes no further, so the window and its other tabs
        // remain usable. If the view was already stored, the next RemoveActiveCategory takes it
        // away.
        try {
            RenderCategory(*As<GiftResourceCategory>(category));
        } catch (const std::exception& fault) {
            Logger::LogError(std::string("GiftsWindow. Render category error. ") + fault.what());
        }
    }

    void RenderCategory(GiftResourceCategory& category) {
        // The old page goes first, so contentRect doesn't hold two at once.
        RemoveActiveCategory();
        categoryName->SetText(category.GetButtonName());
        activeCategoryView = category.Render("gift-window-category-item");
        // The page is placed and stretched before it is drawn, so its contents are laid out in the
        // final area.
        activeCategoryView->node->SetParent(contentRect);
        activeCategoryView->node->Fill();
        // Connected before DrawItem, so a request to close is heard as soon as the page has
        // contents.
        activeCategoryView->closeSignal.Add(this, &GiftsWindow::Close);
        activeCategoryView->DrawItem();
    }

    void RemoveActiveCategory() {
        if (!activeCategoryView) return;
        activeCategoryView->Clear();
        // The member is null before the node is destroyed, so a call that comes in meanwhile finds
        // no page. The Ref that std::exchange returns keeps the view alive until the statement
        // ends.
        std::exchange(activeCategoryView, nullptr)->node->Destroy();
    }

    Ref<CategoryLoader> categoryLoader;
    Ref<TextField> categoryName;
    Ref<SceneObject> contentRect;
    // Null while no page is shown. RenderCategory sets it and RemoveActiveCategory empties it.
    Ref<BaseRenderableItem> activeCategoryView;
    VIEW(GiftsWindow)
};
PARTS(GiftsWindow, BaseWindow, categoryLoader, categoryName, contentRect)
WINDOW(GiftsWindow, "gift", "Gifts/GiftsWindow")
}  // namespace

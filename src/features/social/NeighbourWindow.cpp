/*
 * Shows the neighbours' book, a window with one page per tab. The window takes the active tab from
 * the category loader, builds the page whose prefab the tab names, and destroys the page before
 * it. A page sets up its lists once, then redraws whenever the handler reports a change in the
 * neighbours. Searching for a player goes from the invite block by signal to its page, on to the
 * handler, and back through searchUserCompleteSignal to be drawn.
 */
#include <charconv>
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "features/social/NeighbourList.h"
#include "features/social/NeighbourWindowModel.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
constexpr auto listItem = "neighbour-list-item";

// The page of one tab. It is made when the tab opens, and follows the handler's lists for as long as it lives.
class NeighbourWindowCategoryItem : public UIComponent {
public:
    using UIComponent::Init;
    // The order matters: InitLists uses category and handler, and DrawItem uses the lists. The
    // signal is connected after InitLists, so no redraw can reach lists that aren't set up. The
    // last call makes the first drawing, without waiting for a change.
    void Init(NeighbourWindowCategoryBase* value) {
        category = value;
        handler = category->handler;
        InitLists();
        handler->changeNeighboursSignal.Add(this, &NeighbourWindowCategoryItem::DrawItem);
        DrawItem();
    }

protected:
    virtual void InitLists() {}
    virtual void DrawItem() {}

    // Until the handler has its neighbours the list is drawn as disabled, so that an empty list
    // isn't taken for a player without friends. The next change signal draws it again.
    void DrawList(NeighbourList* list, const NeighbourList::Neighbours& neighbours) const {
        if (category->enabled()) list->ShowNeighbours(neighbours);
        else list->DrawDisableState();
    }

    Ref<NeighbourWindowCategoryBase> category;
    Ref<NeighbourHandler> handler;
    VIEW(NeighbourWindowCategoryItem)
};
PARTS(NeighbourWindowCategoryItem, UIComponent)

class NeighboursCategoryItem : public NeighbourWindowCategoryItem {
protected:
    void InitLists() override {
        neighbourList->Init(listItem);
        neighbourList->titleText = model()->GetNeighbourListTitle();
        followerList->Init(listItem);
        followerList->titleText = model()->GetFollowerListTitle();
    }

    void DrawItem() override {
        // Read again at each draw, before the list is shown, so a changed limit is picked up.
        neighbourList->limit = handler->neighbourLimit();
        DrawList(neighbourList, model()->GetNeighbours());
        DrawList(followerList, model()->GetFollowers());
    }

private:
    // The cast fits because NeighboursCategoryModel names this class as its page in
    // GetItemViewType. The two have to be changed together.
    NeighboursCategoryModel* model() const { return As<NeighboursCategoryModel>(category); }

    Ref<NeighbourList> neighbourList, followerList;
    VIEW(NeighboursCategoryItem)
};
PARTS(NeighboursCategoryItem, NeighbourWindowCategoryItem, neighbourList, followerList)
TEMPLATE(NeighboursCategoryItem, "Prefabs/Controls/Item/Neighbour/NeighboursCategoryItem")

// Finds a player by id, or invites somebody from outside.
class InviteFriendsCategory : public UIComponent {
public:
    void Init() override {
        titleTB->SetText(Translate("ui_neighbours_list_title_invite"));
        inviteDescription->SetText(Translate("ui_invitable_friends_description"));
        emptyRequestDescr->SetText(Translate("ui_user_not_found_description"));
        searchField->Init();
        searchField->SetPlaceholderAlias("ui_search_by_id_text");
        // Accepts text without any character other than a digit: "120" passes, "12a" doesn't.
        // Empty text passes as well and is dealt with in StartSearching.
        searchField->SetPatterns(
            {[](const std::string& text) { return text.find_first_not_of("0123456789") == std::string::npos; }});
        searchUserButton->SetLabelText(Translate("ui_search"));
        searchUserButton->OnButtonClickSignal.Add(this, &InviteFriendsCategory::OnSearchClick);
        inviteFriendButton->SetLabelText(Translate("ui_button_search_friends"));
        inviteFriendButton->OnButtonClickSignal.Add(this, [this] { inviteSignal.Invoke(); });
        Clear();
    }

    void SetSearchEnabled(bool value) { searchUserButton->SetInteractable(value); }

    // Takes the place of whatever was shown before. Null means that nobody was found, and brings
    // up the description instead of a card.
    void RenderUser(NeighbourModel* found) {
        Clear();
        if (!found) return emptyRequestDescr->SetVisible(true);
        userItem = found->Render("user-searching-list-item");
        userItem->node->SetParent(searchedItemsParent);
        userItem->node->Fill();
        userItem->DrawItem();
        userItem->closeSignal.Add(this, &InviteFriendsCategory::Clear);
    }

    // Whoever is shown may have become a friend meanwhile.
    void DrawLoader() {
        // The id takes the same way as a typed one, so the answer ends in RenderUser, which
        // replaces the card with a new one. Without a card there is nothing to ask.
        if (userItem) searchByIdSignal.Invoke(As<NeighbourModel>(userItem->baseModel.get())->id);
    }

    Signal<int> searchByIdSignal;
    Signal<> inviteSignal;

private:
    static constexpr float searchDelay = 0.3f;  // the last result is seen to go

    // Removes both possible results, the card and the "not found" text, so that they are never
    // seen together.
    void Clear() {
        if (userItem) userItem->node->Destroy();
        userItem = nullptr;
        emptyRequestDescr->SetVisible(false);
    }

    void OnSearchClick() {
        Clear();
        Tween::DelayedCall([this] { StartSearching(); }, searchDelay)->SetTarget(this);
    }

    void StartSearching() {
        // The text is read after the delay, so what is typed within those 0.3 seconds still
        // counts.
        const std::string& text = searchField->text();
        int id = 0;
        // Empty text fails as invalid, and 99999999999 fails as out of range for an int; both show
        // "not found" without troubling the handler. Leading zeros do no harm: "007" searches for
        // 7.
        if (std::from_chars(text.data(), text.data() + text.size(), id).ec == std::errc()) searchByIdSignal.Invoke(id);
        else RenderUser(nullptr);
    }

    Ref<TextField> titleTB, inviteDescription, emptyRequestDescr;
    Ref<NeighbourSearchField> searchField;
    Ref<ButtonSimpleWithLabel> searchUserButton, inviteFriendButton;
    Ref<SceneObject> searchedItemsParent;
    Ref<BaseRenderableItem> userItem;
    VIEW(InviteFriendsCategory)
};
PARTS(InviteFriendsCategory, UIComponent, titleTB, inviteDescription, emptyRequestDescr, searchField, searchUserButton,
      inviteFriendButton, searchedItemsParent)

class SuggestedNeighboursCategoryItem : public NeighbourWindowCategoryItem {
protected:
    void InitLists() override {
        suggestionList->Init(listItem);
        suggestionList->titleText = As<SuggestedNeighboursCategory>(category)->GetSuggestListTitle();
        // The suggestions come from an awaited call, so the list starts as disabled and is filled
        // when FillSuggestions gets its answer.
        suggestionList->DrawDisableState();
        inviteList->Init();
        inviteList->searchByIdSignal.Add(this, &SuggestedNeighboursCategoryItem::FindUserById);
        inviteList->inviteSignal.Add(handler.get(), &NeighbourHandler::ShowInviteDialogWindow);
        handler->searchUserCompleteSignal.Add(this, &SuggestedNeighboursCategoryItem::OnSearchComplete);
    }

    void DrawItem() override {
        // Started and not waited for: the button and the shown player are drawn without waiting
        // for the suggestions.
        FillSuggestions().Forget();
        DrawSearchButton();
        inviteList->DrawLoader();
    }

private:
    Task<> FillSuggestions() {
        const NeighbourList::Neighbours suggested = co_await handler->GetSuggestedFriends();
        // Whether the list is enabled is decided here, after the wait, by the handler's state at
        // that moment.
        DrawList(suggestionList, suggested);
    }

    void FindUserById(int id) {
        handler->FindUserById(id).Forget();
        // Comes after the call, so that the button shows the state in which the started search has
        // left the handler.
        DrawSearchButton();
    }

    void OnSearchComplete(NeighbourModel* found) {
        DrawSearchButton();
        inviteList->RenderUser(found);
    }

    // Both flags have to be set for the button to work. It is called wherever they may have
    // changed: on a redraw of the page, after a search is started and when one is complete.
    void DrawSearchButton() {
        inviteList->SetSearchEnabled(handler->isRequestedUserReady && handler->isNeighboursReady);
    }

    Ref<NeighbourList> suggestionList;
    Ref<InviteFriendsCategory> inviteList;
    VIEW(SuggestedNeighboursCategoryItem)
};
PARTS(SuggestedNeighboursCategoryItem, NeighbourWindowCategoryItem, suggestionList, inviteList)
TEMPLATE(SuggestedNeighboursCategoryItem, "Prefabs/Controls/Item/Neighbour/SuggestedNeighboursCategoryItem")

class BlacklistCategoryItem : public NeighbourWindowCategoryItem {
protected:
    void InitLists() override {
        auto* model = As<BlacklistCategory>(category);
        blacklist->Init("neighbour-blacklist-item");
        blacklist->titleText = model->GetListTitle();
        // Set once for the life of the page, unlike the neighbour limit, which is read at each
        // draw.
        blacklist->limit = handler->blacklistLimit();
        descriptionTB->SetText(model->GetListDescription());
    }

    void DrawItem() override { DrawList(blacklist, handler->GetBlacklist()); }

private:
    Ref<NeighbourList> blacklist;
    Ref<TextField> descriptionTB;
    VIEW(BlacklistCategoryItem)
};
PARTS(BlacklistCategoryItem, NeighbourWindowCategoryItem, blacklist, descriptionTB)
TEMPLATE(BlacklistCategoryItem, "Prefabs/Controls/Item/Neighbour/BlacklistCategoryItem")

class NeighbourWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        categoryLoader->changeCategorySignal.Add(this, &NeighbourWindow::OnCategoryChange);
    }

    // The page listens to the handler, so it is destroyed with the window's leaving and doesn't go
    // on redrawing unseen.
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        RemoveActiveCategoryView();
    }

    Ref<CategoryLoader> categoryLoader;
    Ref<TextField> categoryName;
    Ref<SceneObject> inBookContent;

protected:
    void DrawContent() override {
        auto* book = As<NeighbourWindowModel>(model);
        // The tabs must be in the loader before one of them can be made active by name.
        categoryLoader->SetItems(book->GetCategories());
        if (book->checkCategoryPriority) categoryLoader->SetActiveItem(book->GetPriorityCategory()->name());
        // Draws the first page even if the loader reports no change. Should SetActiveItem have
        // drawn it already, RenderCategory removes that page first and one remains.
        RenderCategory(As<NeighbourWindowCategoryBase>(categoryLoader->GetActiveCategory()));
    }

private:
    // A page that fails to build is logged and the window stays usable, so the player can go to
    // another tab. The old page is gone by then, as RenderCategory removes it first.
    void OnCategoryChange(CategoryModelBase* category) {
        try {
            RenderCategory(As<NeighbourWindowCategoryBase>(category));
        } catch (const std::exception& fault) {
            Logger::LogError(std::string("NeighbourWindow. Render category error. ") + fault.what());
        }
    }

    void RenderCategory(NeighbourWindowCategoryBase* category) {
        RemoveActiveCategoryView();
        categoryName->SetText(category->GetButtonName());
        // The tab's view type is the last part of the path: "BlacklistCategoryItem" gives
        // "Prefabs/Controls/Item/Neighbour/BlacklistCategoryItem", the path in that class's
        // TEMPLATE line. A renamed page has to be renamed in the tab, too.
        const std::string path = "Prefabs/Controls/Item/Neighbour/" + category->GetItemViewType();
        activeCategoryView = PrefabUtil::GetPrefabInstance<NeighbourWindowCategoryItem>(path, inBookContent);
        activeCategoryView->Init(category);
    }

    void RemoveActiveCategoryView() {
        if (activeCategoryView) activeCategoryView->node->Destroy();
        activeCategoryView = nullptr;
    }

    Ref<NeighbourWindowCategoryItem> activeCategoryView;
    VIEW(NeighbourWindow)
};
PARTS(NeighbourWindow, BaseWindow, categoryLoader, categoryName, inBookContent)
WINDOW(NeighbourWindow, "neighbour", "Neighbour/NeighbourWindow")
}  // namespace

/*
 * Declares the data side of the gift windows: the tabs, the rows of group requests and the window
 * models. A tab is a thin layer over the shared GiftResourcesHandler, where the gifts, wishes and
 * ticks live, and it names the prefab its page is made from. GiftsWindow renders the chosen tab;
 * the page of a notifiable tab then asks it for entries and draws again whenever its refresh
 * signal is raised.
 */
#pragma once
#include "features/social/gifts/GiftObjectsHandler.h"
#include "features/social/gifts/GiftResourcesHandler.h"
#include "ui/lists/CategoryModel.h"
#include "ui/windows/WindowBaseModel.h"

// Only declared, which is enough for a Ref member as long as the constructor and destructor of its
// owner are defined in the .cpp file.
class GroupResourceInboxModel;

// A tab of the gifts window. Its view is the tab's page.
class GiftResourceCategory : public CategoryModelBase, public TemplatedItem {
public:
    GiftResourceCategory(std::string name, GiftResourcesHandler* handler)
        : CategoryModelBase(std::move(name)), handler(handler) {}

    // A bare pointer that owns nothing: the handler must outlive the tab.
    GiftResourcesHandler* const handler;
};

class GiftSendCategory : public GiftResourceCategory {
public:
    explicit GiftSendCategory(GiftResourcesHandler* handler) : GiftResourceCategory("gift_send", handler) {}
    // The argument is ignored, so the tab has one page whatever type name it is rendered with. The
    // path must stay the same as in the TEMPLATE line of the view class.
    std::string ItemTemplate(const std::string&) override { return "Prefabs/Controls/Item/Gift/GiftSendCategoryItem"; }
};

// A tab where something may wait for the player; its badge says so.
class GiftResourceNotifiableCategory : public GiftResourceCategory {
public:
    using Entries = std::vector<Ref<IRenderableItem>>;
    using GiftResourceCategory::GiftResourceCategory;

    void SetNotificationCount(int amount);
    // Asked again on each draw of the page, so an implementation should reflect the present state
    // of the handler.
    virtual Entries GetItemModels() const = 0;
    // Returned by reference for pages to subscribe to, so it must be a lasting signal and not a
    // temporary.
    virtual Signal<>& refreshInboxSignal() const = 0;
};

class GiftAcceptCategory : public GiftResourceNotifiableCategory {
public:
    explicit GiftAcceptCategory(GiftResourcesHandler* handler)
        : GiftResourceNotifiableCategory("gift_accept", handler) {}

    void GiftAcceptAll();  // but those that are being answered already
    bool HasUnanswered() const;
    Entries GetItemModels() const override;
    // The waiting gifts are held by neighbours, so a change among the neighbours is what refreshes
    // this tab.
    Signal<>& refreshInboxSignal() const override { return handler->changeNeighboursSignal(); }
    std::string ItemTemplate(const std::string&) override {
        return "Prefabs/Controls/Item/Gift/GiftAcceptCategoryItem";
    }
};

class GiftObjectsCategory : public GiftResourceNotifiableCategory {
public:
    explicit GiftObjectsCategory(GiftResourcesHandler* handler)
        : GiftResourceNotifiableCategory("gift_objects", handler) {}

    // Counts the gifts of all senders, whereas GetItemModels gives one row for each group.
    int GetNumberGifts() const;
    Entries GetItemModels() const override;
    Signal<>& refreshInboxSignal() const override { return handler->giftObjectsHandler->updateCategorySignal; }
    std::string ItemTemplate(const std::string&) override {
        return "Prefabs/Controls/Item/Gift/GiftObjectsCategoryItem";
    }
};

// A row of the group's requests.
class GroupRequestItemModel : public Object, public TemplatedItem {
public:
    explicit GroupRequestItemModel(GroupResourceInboxModel* request);
    ~GroupRequestItemModel() override;
    std::string ItemTemplate(const std::string&) override { return "Prefabs/Controls/Item/Gift/GroupRequestItem"; }

    const Ref<GroupResourceInboxModel> request;
};

class GiftResourceRequestCategory : public GiftResourceNotifiableCategory {
public:
    explicit GiftResourceRequestCategory(GiftResourcesHandler* handler)
        : GiftResourceNotifiableCategory("group_request", handler) {}

    void AcceptAll();
    bool HasUnanswered() const;
    Entries GetItemModels() const override;
    Signal<>& refreshInboxSignal() const override;
    std::string ItemTemplate(const std::string&) override {
        return "Prefabs/Controls/Item/Gift/GiftResourceRequestCategoryItem";
    }
};

class GiftsWindowModel : public WindowBaseModel {
public:
    using Categories = std::vector<Ref<GiftResourceCategory>>;
    explicit GiftsWindowModel(Categories categories);

    void AddCategory(GiftResourceCategory* category);
    void AddCategoryByIndex(GiftResourceCategory* category, size_t index);  // unless it has it

    Signal<> updateCategorySignal;
    // In the order they are given to the tab loader. A direct change here raises no
    // updateCategorySignal; the two Add methods do.
    Categories categories;
    // Read when the window draws its content. Later updates keep to the tab that is open then.
    std::string categoryName;  // the tab to open
};

class GiftSendWindowModel : public WindowBaseModel {
public:
    explicit GiftSendWindowModel(GiftResourcesHandler* handler);

    GiftResourcesHandler* const handler;
    // Read once when the content is drawn. What the player picks afterwards lives in the list's
    // selector and isn't written back here.
    Ref<ResourceGiftModel> selectedGift;  // to begin with

protected:
    // The ticks are in the handler, which lives on after the window; without this the next window
    // would open with them.
    void AfterWindowClosed() override { handler->ClearSelectedFriends(); }
};

// One sender's gifts. When it closes, the server hears which new ones the player has seen.
class GiftObjectsDetailedWindowModel : public WindowBaseModel {
public:
    GiftObjectsDetailedWindowModel();

    void SetGiftObjectModel(GiftObjectModel* group);
    const GiftObjectModel::Rows& GetGifts() const { return renderableGiftObjects; }
    std::string title() const;
    // Takes the index of the first row and the number of rows. The ids are only noted here and are
    // sent when the window closes.
    void HandlePageChange(int first, int count);  // these rows are shown

    // Raised when the rows have changed and some are left; with none left the window closes
    // instead.
    Signal<> updateWindowSignal;

protected:
    void AfterWindowClosed() override;

private:
    void HandleUpdateWindow();

    Ref<GiftObjectModel> giftObjectModel;
    // A copy, renewed on each update of the group. The indices given to HandlePageChange refer to
    // it.
    GiftObjectModel::Rows renderableGiftObjects;
    // May hold an id more than once, as a page can be shown repeatedly; it is only searched for
    // whether an id is there.
    std::vector<int> viewedGiftIds;
};

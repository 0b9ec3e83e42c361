/*
 * Describes the neighbours' book as a set of tabs without drawing anything. A tab knows its name,
 * the class of its page and whether it deserves to be opened first; the window asks for these and
 * builds the page. The tabs share one handler, which holds the neighbours and says when they are
 * ready.
 */
#pragma once
#include "features/social/NeighbourHandler.h"
#include "ui/lists/CategoryModel.h"
#include "ui/windows/WindowBaseModel.h"

class NeighbourCategoryModel;

// A tab of the neighbours' book.
class NeighbourWindowCategoryBase : public CategoryModelBase {
public:
    NeighbourWindowCategoryBase(std::string name, NeighbourHandler* handler)
        : CategoryModelBase(std::move(name)), handler(handler) {}
    // Asked afresh at each draw, since the handler may become ready after the tab is made.
    bool enabled() const { return handler->isNeighboursReady; }
    virtual bool hasPriorityToShow() const { return false; }
    // Becomes the last part of the prefab's path, so it must match the name of the page's prefab
    // exactly.
    virtual std::string GetItemViewType() const = 0;  // the class of its page

    // A plain pointer that doesn't keep the handler alive, so the handler has to outlive the tabs.
    NeighbourHandler* const handler;
};

// The player's neighbours, and the requests that wait for an answer.
class NeighboursCategoryModel : public NeighbourWindowCategoryBase {
public:
    explicit NeighboursCategoryModel(NeighbourHandler* handler);
    NeighbourHandler::Neighbours GetNeighbours() const;
    NeighbourHandler::Neighbours GetFollowers() const;
    std::string GetNeighbourListTitle() const;
    std::string GetFollowerListTitle() const;
    int GetFilteredNotificationCount() const override;
    // One waiting request is enough to make this tab the one to open.
    bool hasPriorityToShow() const override { return GetFilteredNotificationCount() > 0; }
    std::string GetItemViewType() const override { return "NeighboursCategoryItem"; }

private:
    // The signal carries no number; a listener has to read the count again.
    void UpdateRequestCount() { notificationCountChangeSignal.Invoke(); }
    // Used for their filters, and the followers' one for its title too. They hold no players of
    // their own.
    const Ref<NeighbourCategoryModel> neighbours, followers;
};

class SuggestedNeighboursCategory : public NeighbourWindowCategoryBase {
public:
    explicit SuggestedNeighboursCategory(NeighbourHandler* handler)
        : NeighbourWindowCategoryBase("suggested", handler) {}
    std::string GetSuggestListTitle() const;
    std::string GetItemViewType() const override { return "SuggestedNeighboursCategoryItem"; }
};

class BlacklistCategory : public NeighbourWindowCategoryBase {
public:
    explicit BlacklistCategory(NeighbourHandler* handler) : NeighbourWindowCategoryBase("blacklist", handler) {}
    std::string GetListTitle() const;
    std::string GetListDescription() const;
    std::string GetItemViewType() const override { return "BlacklistCategoryItem"; }
};

class NeighbourWindowModel : public WindowBaseModel {
public:
    using Categories = std::vector<Ref<NeighbourWindowCategoryBase>>;

    explicit NeighbourWindowModel(NeighbourHandler* handler);
    const Categories& GetCategories() const { return categories; }
    // where something waits, or else where new friends are found
    NeighbourWindowCategoryBase* GetPriorityCategory() const;

    bool checkCategoryPriority = false;  // false: it opens where it was left

private:
    // Must stay declared before categories: members are built in this order, and the list takes a
    // reference to this tab.
    const Ref<SuggestedNeighboursCategory> suggestedFriendsCategory;
    const Categories categories;
};

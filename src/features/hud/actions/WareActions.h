#pragma once
#include "features/economy/wares/IEntityWaresHandler.h"
#include "foundation/Action.h"

class GameResource;
class IUserData;

// The build menu on a chosen list of wares: at home the common ones, at a neighbour's those for gifts.
class ShowWaresWindowAction : public Object, public IAction {
public:
    using Wares = IEntityWaresHandler::Wares;
    explicit ShowWaresWindowAction(IUserData* userData, std::vector<int> waresIds = {}, bool ignoreLocation = false);
    void SetWaresIds(const std::vector<int>& waresIds);
    void SetWares(const Wares& wares);
    bool canExecute() const;
    void Execute() override;
    void ShowNotAvailableWareNotification() const;

protected:
    void AfterNew() override { SetWaresIds(std::exchange(firstIds, {})); }
    virtual Wares GetWares(const std::vector<int>& waresIds) const;

    IUserData* const userData;

private:
    const Wares& current() const;  // where the player is
    std::vector<int> firstIds;
    Wares socialWares, commonWares;
    const bool ignoreLocation;
};

// What builds these objects, here and at the player's level.
class ShowObjectWaresWindowAction : public ShowWaresWindowAction {
public:
    ShowObjectWaresWindowAction(IUserData* userData, const std::vector<int>& objectIds);
};

// What gives a resource.
class ShowResourceWaresWindowAction : public ShowWaresWindowAction {
public:
    ShowResourceWaresWindowAction(IUserData* userData, const GameResource* resource, bool ignoreAccessLevel = false);
};

// Only what lies in the storage.
class ShowStoredResourceWaresWindowAction : public ShowWaresWindowAction {
public:
    using ShowWaresWindowAction::ShowWaresWindowAction;

protected:
    Wares GetWares(const std::vector<int>& waresIds) const override;
};

// The build menu on some of its tabs; without names on those of the wares.
class ShowCategoryWares : public Object, public IAction {
public:
    ShowCategoryWares(IUserData* userData, const std::vector<std::string>& categoryNames,
                      const std::vector<int>& wareIds = {}, bool ignoreLocation = false);
    bool canExecute() const { return !categories.empty() && !wares.empty(); }
    void Execute() override;

private:
    void SetCategories(const std::vector<std::string>& names);

    IUserData* const _userData;
    IEntityWaresHandler::Categories categories;
    IEntityWaresHandler::Wares wares;
    const bool _ignoreLocation;
    bool _isSocial = false;
};

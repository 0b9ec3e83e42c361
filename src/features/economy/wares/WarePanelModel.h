/*
 * Holds what the build menu's panel is opened with: its tabs, and optionally a list narrowed to
 * ware ids or to concrete wares. The view asks for the wares of one tab through one of three
 * getters, depending on which list is filled, and then calls the Clear methods. In the base class
 * these do nothing, so the narrowing stays; the static variants empty the lists, so it holds for
 * one load only.
 */
#pragma once
#include "features/economy/wares/EntityWaresHandler.h"
#include "features/hud/panels/PanelModelController.h"

// What the build menu's panel shows.
class WarePanelModel : public PanelModelBase {
public:
    using Wares = EntityWaresHandler::Wares;
    using Categories = EntityWaresHandler::Categories;
    // Members are set in the order of their declaration, so requiredResetPage has to stay after
    // categories and before the two lists. It reads the member categories, as the parameter is
    // already moved from, but the other two parameters before they are moved. Three tabs with no
    // ids or wares give false; a single tab or one ware id gives true.
    WarePanelModel(std::string type, EntityWaresHandler* handler, Categories categories, std::vector<int> wareIds,
                   Wares concreteWares, bool ignoreLocation)
        : PanelModelBase(std::move(type)),
          categories(std::move(categories)),
          handler(handler),
          requiredResetPage(this->categories.size() == 1 || !wareIds.empty() || !concreteWares.empty()),
          ignoreLocation(ignoreLocation),
          _wareIds(std::move(wareIds)),
          _concreteWares(std::move(concreteWares)) {}

    // The one getter that heeds ignoreLocation; the other two work from lists chosen by whoever
    // opened the panel.
    Wares GetWaresByCategory(const WareCategoryStrategy& strategy) const {
        return handler->GetWaresByCategory(strategy, ignoreLocation);
    }
    Wares GetSpecifiedWaresByCategory(const WareCategoryStrategy& strategy) const {
        return handler->GetSpecifiedResourcesByCategory(strategy, _wareIds);
    }
    // Filters the model's own list by the tab's strategy without asking the handler, so a ware
    // outside that tab drops out.
    Wares GetConcreteWaresByCategory(const WareCategoryStrategy& strategy) const {
        return strategy.GetItems(_concreteWares);
    }
    bool hasSpecifiedWares() const { return !_wareIds.empty(); }
    bool hasConcreteWares() const { return !_concreteWares.empty(); }  // the panel opens on them
    const Wares& concreteWares() const { return _concreteWares; }
    virtual void ClearConcreteWares() {}
    virtual void ClearSpecifiedWares() {}
    void ShowLocationPopup(const std::vector<int>& locationIds);  // once there, the panel opens again

    const Categories categories;
    // Borrowed, not owned: it has to outlive this model, since two of the getters go through it.
    EntityWaresHandler* const handler;  // which may hold it
    const bool requiredResetPage;       // it was opened on a narrowed list
    const bool ignoreLocation;

protected:
    std::vector<int> _wareIds;
    Wares _concreteWares;
};

// Shows the given wares once; the next tab is a whole one again.
class WareStaticCategoriesPanelModel : public WarePanelModel {
public:
    WareStaticCategoriesPanelModel(EntityWaresHandler* handler, Categories categories, std::vector<int> wareIds,
                                   Wares concreteWares, bool ignoreLocation)
        : WarePanelModel("ware", handler, std::move(categories), std::move(wareIds), std::move(concreteWares),
                         ignoreLocation) {}
    void ClearConcreteWares() override { _concreteWares.clear(); }
    void ClearSpecifiedWares() override { _wareIds.clear(); }
};

// The presents that can be placed at a neighbour's.
class WareSocialPanelModel : public WarePanelModel {
public:
    WareSocialPanelModel(EntityWaresHandler* handler, Categories categories, std::vector<int> wareIds,
                         Wares concreteWares, bool ignoreLocation)
        : WarePanelModel("ware_social", handler, std::move(categories), std::move(wareIds), std::move(concreteWares),
                         ignoreLocation) {}
};

// Has the same narrowing for one load as WareStaticCategoriesPanelModel, but keeps the type
// "ware_social" through the inherited constructor.
class WareSocialStaticCategoriesPanelModel : public WareSocialPanelModel {
public:
    using WareSocialPanelModel::WareSocialPanelModel;
    void ClearConcreteWares() override { _concreteWares.clear(); }
    void ClearSpecifiedWares() override { _wareIds.clear(); }
};

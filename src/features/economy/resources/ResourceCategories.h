/*
 * Strategies that decide what a resource tab shows and in which order, and the category models
 * that create them. A strategy filters with CheckResource, which in most cases calls
 * CheckCategory, and sorts with SortByParams. A category model hands its own name to the strategy
 * it creates, which compares it with a resource's category or type.
 */
#pragma once
#include "data/economy/Resources.h"
#include "ui/lists/CategoryModel.h"

class GameResource;

// Which resources a tab shows, and in which order.
class ResourceCategoryStrategy : public CategoryStrategyBase<GameResource> {
public:
    using CategoryStrategyBase::CategoryStrategyBase;
    // Returns a new list and leaves the data as it is.
    List GetItems(const List& data) const override;
    List GetConcreteItems(const List& data, const std::vector<int>& ids) const override;
    // Negative when a goes before b, positive when after, 0 to keep the given order.
    int SortByParams(const GameResource& a, const GameResource& b) const override;
    // The whole test for a place in the tab, including the amount; CheckCategory is only the part
    // about the kind.
    virtual bool CheckResource(const GameResource& resource) const;
    virtual bool CheckCategory(const GameResource& resource) const;
};

// Everything but special resources and collections.
class AllCategoryStrategy : public ResourceCategoryStrategy {
public:
    using ResourceCategoryStrategy::ResourceCategoryStrategy;
    bool CheckCategory(const GameResource& resource) const override;
};

// Also boosters that the player has none of.
class BoosterCategoryStrategy : public ResourceCategoryStrategy {
public:
    using ResourceCategoryStrategy::ResourceCategoryStrategy;
    bool CheckResource(const GameResource& resource) const override;
    bool CheckCategory(const GameResource& resource) const override;
};

// Its check replaces the base one completely, so CheckCategory is not called.
class GiftableResourcesStrategy : public ResourceCategoryStrategy {
public:
    GiftableResourcesStrategy() : ResourceCategoryStrategy("") {}
    bool CheckResource(const GameResource& resource) const override;
};

// Loot boxes and stored objects; last those that belong to another location.
class EquipmentCategoryStrategy : public ResourceCategoryStrategy {
public:
    using ResourceCategoryStrategy::ResourceCategoryStrategy;
    List GetItems(const List& data) const override;
};

// What can be sold and is not held back.
class MarketSaleStorageStrategy : public AllCategoryStrategy {
public:
    using AllCategoryStrategy::AllCategoryStrategy;
    bool CheckResource(const GameResource& resource) const override;
    bool CheckCategory(const GameResource& resource) const override;
};

// Outfits are told by their type, so the category name plays no part.
class OutfitResourceStrategy : public ResourceCategoryStrategy {
public:
    OutfitResourceStrategy() : ResourceCategoryStrategy("") {}
    // All are equal, and as the sort is stable they stay in the order of the data.
    int SortByParams(const GameResource&, const GameResource&) const override { return 0; }
    bool CheckCategory(const GameResource& resource) const override;
};

// Perks of one season that are alive and not hidden, also those that the player has none of.
class SeasonPerksStrategy : public ResourceCategoryStrategy {
public:
    using ResourceCategoryStrategy::ResourceCategoryStrategy;
    bool CheckResource(const GameResource& resource) const override;
    bool CheckCategory(const GameResource& resource) const override;
    static bool IsHidden(const GameResource& resource);

    // To be set before GetItems is called, as CheckResource compares each perk with it.
    int seasonId = 0;
};

class ResourceCategoryModel : public CategoryModelBase {
public:
    using CategoryModelBase::CategoryModelBase;
    // The cast is unchecked, so strategy() must hold a ResourceCategoryStrategy, as the
    // GetStrategy overrides here create.
    ResourceCategoryStrategy* resourceStrategy() const { return static_cast<ResourceCategoryStrategy*>(strategy()); }
    Ref<Object> GetStrategy() override { return New<ResourceCategoryStrategy>(name()); }
};

class AllCategoryModel : public ResourceCategoryModel {
public:
    using ResourceCategoryModel::ResourceCategoryModel;
    Ref<Object> GetStrategy() override { return New<AllCategoryStrategy>(name()); }
};

class BoosterCategoryModel : public ResourceCategoryModel {
public:
    using ResourceCategoryModel::ResourceCategoryModel;
    Ref<Object> GetStrategy() override { return New<BoosterCategoryStrategy>(name()); }
};

#pragma once
#include "features/social/NeighbourModel.h"
#include "ui/lists/CategoryModel.h"

// Cuts a list from the neighbours, in their order.
class NeighbourCategoryStrategy : public CategoryStrategyBase<NeighbourModel> {
public:
    using CategoryStrategyBase::CategoryStrategyBase;
    List GetItems(const List& data) const override;

protected:
    virtual bool CheckNeighbourParams(const NeighbourModel& neighbour) const;
};

// Whatever their category, and blocked ones too.
class FavouriteCategoryStrategy : public NeighbourCategoryStrategy {
public:
    using NeighbourCategoryStrategy::NeighbourCategoryStrategy;

protected:
    bool CheckNeighbourParams(const NeighbourModel& neighbour) const override;
};

// Who can get a gift now; with a gift's resource, only those who wish for it.
class GiftableNeighbourCategoryStrategy : public NeighbourCategoryStrategy {
public:
    explicit GiftableNeighbourCategoryStrategy(std::string category, int giftResourceId = 0)
        : NeighbourCategoryStrategy(std::move(category)), giftResourceId(giftResourceId) {}
    bool IsBelongToCategory(const NeighbourModel& neighbour) const;

protected:
    bool CheckNeighbourParams(const NeighbourModel& neighbour) const override;

private:
    const int giftResourceId;
};

class RatingCategoryStrategy : public NeighbourCategoryStrategy {
public:
    using NeighbourCategoryStrategy::NeighbourCategoryStrategy;

protected:
    bool CheckNeighbourParams(const NeighbourModel& neighbour) const override;
};

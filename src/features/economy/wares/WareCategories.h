#pragma once
#include "data/economy/WareCategory.h"
#include "ui/lists/CategoryModel.h"

class WareModel;

// Which wares a tab of the build menu shows, and in which order.
class WareCategoryStrategy : public Object {
public:
    using Wares = std::vector<Ref<WareModel>>;
    explicit WareCategoryStrategy(std::string category) : category(std::move(category)) {}

    // all that the player's level opens, and some to look forward to
    Wares GetItems(const Wares& wares) const;
    Wares GetConcreteItems(const Wares& wares, const std::vector<int>& ids) const;
    virtual bool SortByParams(WareModel& a, WareModel& b) const;  // whether the first one comes first

    const std::string category;
};

class WarePlantsCategoryStrategy : public WareCategoryStrategy {
public:
    using WareCategoryStrategy::WareCategoryStrategy;
    bool SortByParams(WareModel& a, WareModel& b) const override;  // plots before everything that grows on them
};

class StorageWareCategoryStrategy : public WareCategoryStrategy {
public:
    using WareCategoryStrategy::WareCategoryStrategy;
    bool SortByParams(WareModel& a, WareModel& b) const override;  // boxes to open before what was put away
};

// A tab of the build menu.
class WareCategoryModel : public CategoryModelBase {
public:
    using CategoryModelBase::CategoryModelBase;
    static Ref<WareCategoryModel> Create(const std::string& name);
    static Ref<WareCategoryModel> CreateStorageCategory(const std::string& name);
    static Ref<WareCategoryModel> CreateSocialCategory(const std::string& name) {
        return New<WareCategoryModel>(name, name);
    }
    WareCategoryStrategy* wareStrategy() const { return static_cast<WareCategoryStrategy*>(strategy()); }
    Ref<Object> GetStrategy() override { return New<WareCategoryStrategy>(name()); }
    CategoryButton* GetButton() override;

    bool isLocked = false;
};

class WarePlantsCategoryModel : public WareCategoryModel {
public:
    using WareCategoryModel::WareCategoryModel;
    Ref<Object> GetStrategy() override { return New<WarePlantsCategoryStrategy>(name()); }
};

class StorageWareCategoryModel : public WareCategoryModel {
public:
    using WareCategoryModel::WareCategoryModel;
    Ref<Object> GetStrategy() override { return New<StorageWareCategoryStrategy>(name()); }
};

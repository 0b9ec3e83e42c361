#pragma once
#include "features/production/research/ResearchModel.h"
#include "ui/lists/CategoryModel.h"

class ResearchCategoryItemBase;
class ResearchCenterObjectModel;
class ResearchHandler;

// What one kind of centre lists: first what is under way, last what is completed.
class ResearchCategoryStrategy : public CategoryStrategyBase<ResearchModel> {
public:
    ResearchCategoryStrategy() : CategoryStrategyBase("") {}
    List GetItems(const List& data) const override;
    int SortByParams(const ResearchModel& one, const ResearchModel& other) const override;

    int researchObjectId = 0;
};

class ResearchGroupCategoryStrategy : public CategoryStrategyBase<ResearchGroupModel> {
public:
    ResearchGroupCategoryStrategy() : CategoryStrategyBase("") {}
    List GetItems(const List& data) const override;
    int SortByParams(const ResearchGroupModel& one, const ResearchGroupModel& other) const override;

    int researchObjectId = 0;
};

// A tab of the research centre's window. All centres share it; it serves the one whose window is open.
class ResearchCenterWindowCategoryModel : public CategoryModelBase, public IRenderableItem {
public:
    ResearchCenterWindowCategoryModel(ResearchHandler* handler, const std::string& name)
        : CategoryModelBase(name), handler(handler) {}
    void SetObject(ResearchCenterObjectModel* centre);
    ResearchCenterObjectModel* researchCenter() const { return researchObject; }
    void RefreshNotificationCount();
    BaseRenderableItem* Render(const std::string& itemType) override;  // what stands below the tabs
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;

    Signal<ResearchModel*> showConcreteResearchSignal;

protected:
    virtual void SetObjectIdToStrategy(int objectId) = 0;
    virtual ResearchCategoryItemBase* CreateRenderableItem() = 0;
    virtual int GetNotificationsCount() const { return 0; }

    ResearchHandler* const handler;

private:
    Ref<ResearchCenterObjectModel> researchObject;
    Weak<ResearchCategoryItemBase> item;
};

// What can be researched here, one of it in full.
class ResearchCategoryModel : public ResearchCenterWindowCategoryModel {
public:
    using Researches = std::vector<Ref<ResearchModel>>;
    static constexpr auto NAME = "research";

    explicit ResearchCategoryModel(ResearchHandler* handler) : ResearchCenterWindowCategoryModel(handler, NAME) {}
    Ref<Object> GetStrategy() override { return New<ResearchCategoryStrategy>(); }
    Researches GetResearchModels() const;

    Ref<ResearchModel> activeResearch;  // in full view, also the next time
    bool showArrowPointer = false;      // at its start button, once

protected:
    void SetObjectIdToStrategy(int objectId) override;
    ResearchCategoryItemBase* CreateRenderableItem() override;
};

// All that there is to find out, group by group.
class ResearchGroupCategoryModel : public ResearchCenterWindowCategoryModel {
public:
    using Groups = std::vector<Ref<ResearchGroupModel>>;
    static constexpr auto NAME = "research_group";

    explicit ResearchGroupCategoryModel(ResearchHandler* handler) : ResearchCenterWindowCategoryModel(handler, NAME) {}
    Ref<Object> GetStrategy() override { return New<ResearchGroupCategoryStrategy>(); }
    Groups GetResearchGroups() const;
    void ShowConcreteResearch(ResearchModel* research) { showConcreteResearchSignal.Invoke(research); }

protected:
    void SetObjectIdToStrategy(int objectId) override;
    ResearchCategoryItemBase* CreateRenderableItem() override;
    int GetNotificationsCount() const override;  // the news of all centres
};

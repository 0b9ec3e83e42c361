#pragma once
#include <vector>
#include "engine/scene/Layout.h"
#include "ui/buttons/CategoryButton.h"
#include "ui/lists/CategoryModel.h"

// One button for each tab; one of them is open.
class CategoryListView : public UIComponent {
public:
    using Categories = std::vector<Ref<CategoryModelBase>>;

    void SetCategories(Categories value);  // other tabs than before: the open one is forgotten
    void AddCategory(CategoryModelBase* category) { _categories.emplace_back(category); }
    void Init() override;  // draws them anew
    void RemoveCategories();
    void DrawCategories();
    void SelectItemHandler(CategoryModelBase* target, bool notify);
    void UpdateActiveButton();
    void SetActiveCategory(const std::string& name);
    CategoryModelBase* GetActiveModel() const { return activeCategory; }
    void ResetCurrentCategory() { activeCategory = nullptr; }
    CategoryButton* GetCategoryButton(const std::string& categoryName) const;
    bool revertDepthOrdering() const;  // each tab lies under the one before it
    void SetRevertDepthOrdering(bool value);

    void OnCreate() override;
    void AfterRemovedFromStage() override { RemoveCategories(); }

    Signal<CategoryModelBase*> changeSignal;  // the player has opened another one
    bool IsCategoryChangeBlocked = false;
    Ref<TextField> activeName;  // says which one is open, if the window has room for it

private:
    Categories _categories;
    Ref<CategoryModelBase> activeCategory;
    std::vector<Ref<CategoryButton>> buttons;
    Categories drawn;  // the tab of each button
    VIEW(CategoryListView)
};

// The tabs of a window or panel.
class CategoryLoader : public UIComponent, public ILayoutPart {
public:
    template<class T>
    void SetItems(const std::vector<Ref<T>>& items) {
        itemsList->SetCategories({items.begin(), items.end()});
        itemsList->Init();
    }
    template<class T>
    void SetItemsWithoutDrawingTabs(const std::vector<Ref<T>>& items) {
        itemsList->SetCategories({items.begin(), items.end()});
    }
    void AddItem(CategoryModelBase* item) {
        itemsList->AddCategory(item);
        itemsList->Init();
    }
    CategoryModelBase* GetActiveCategory() const { return itemsList->GetActiveModel(); }
    void SetActiveItem(const std::string& name) { itemsList->SetActiveCategory(name); }
    void ResetCurrentCategory() { itemsList->ResetCurrentCategory(); }
    void UpdateActiveCategory() { itemsList->UpdateActiveButton(); }
    CategoryButton* GetCategoryButton(const std::string& categoryName) const {
        return itemsList->GetCategoryButton(categoryName);
    }
    bool IsCategoryChangeBlocked() const { return itemsList->IsCategoryChangeBlocked; }
    void SetIsCategoryChangeBlocked(bool value) { itemsList->IsCategoryChangeBlocked = value; }
    void OnCreate() override;
    LayoutSize MeasureWidth() override { return Layout::Size(itemsList->node, Across); }
    LayoutSize MeasureHeight() override { return Layout::Size(itemsList->node, Up); }

    Signal<CategoryModelBase*> changeCategorySignal;
    Ref<CategoryListView> itemsList;
    Ref<TextField> activeName;

private:
    void SelectItemHandler(CategoryModelBase* target) { changeCategorySignal.Invoke(target); }
    VIEW(CategoryLoader)
};

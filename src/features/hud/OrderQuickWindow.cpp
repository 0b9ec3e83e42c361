#include "features/hud/OrderQuickWindow.h"
#include "app/Translator.h"
#include "data/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/hud/ObjectCards.h"
#include "features/hud/QuickAccess.h"
#include "features/questwindows/QuestMapObjectModel.h"
#include "features/questwindows/SpecialTaskItems.h"
#include "ui/ArrowPointer.h"
#include "ui/BaseWindow.h"
#include "ui/CategoryLoader.h"
#include "ui/TextField.h"
#include "ui/lists/ItemLoader.h"
#include "world/ObjectModel.h"
#include "world/locations/LocationsHandler.h"

std::vector<Ref<ObjectModel>> QuickAccessWindowCategoryModel::GetObjects() const {
    auto objects = locationHandler->GetObjectsByType(name(), true, false);
    if (name() == ObjectType::TYPE_QUEST_SET)
        for (auto& phased : locationHandler->GetObjectsByType(ObjectType::TYPE_PHASE_QUEST_SET, true, false)) objects.push_back(phased);
    if (name() == ObjectType::TYPE_QUEST_UNLOCKER)
        for (auto& map : locationHandler->GetObjectsByType(ObjectType::TYPE_QUEST_MAP, true, false))
            if (!As<QuestMapObjectModel>(map)->isFinishedState()) objects.push_back(map);
    std::erase_if(objects, [](auto& object) {
        auto* task = As<IQuickAccessTask>(object);
        return !object->isAlive() || (task && task->isFinished());
    });
    std::ranges::stable_sort(objects, [](auto& a, auto& b) { return std::pair(!a->isLifetimeLimited(), a->libraryId()) < std::pair(!b->isLifetimeLimited(), b->libraryId()); });
    return objects;
}

OrderSetWindowCategoryModel::OrderSetWindowCategoryModel(LocationsHandler* locationHandler, const AbstractObjectData* libObject)
    : QuickAccessWindowCategoryModel(ObjectType::TYPE_ORDER_SET, locationHandler), libObject(libObject) {}

std::string OrderSetWindowCategoryModel::GetButtonName() { return Translate(libObject->alias); }

std::vector<Ref<ObjectModel>> OrderSetWindowCategoryModel::GetObjects() const {
    auto sets = QuickAccessWindowCategoryModel::GetObjects();
    std::erase_if(sets, [this](auto& set) { return set->libraryId() != libObject->id; });
    return sets;
}

QuickOrderAccessWindowModel::QuickOrderAccessWindowModel(Categories categories) : WindowBaseModel("order_quick"), categories(std::move(categories)) {
    _headerText = Translate("ui_window_header_orderboard_quick_access");
}

QuickOrderAccessWindowModel::Categories QuickOrderAccessWindowModel::CreateCategories(LocationsHandler* locationHandler) {
    Categories all;
    for (const char* type : {ObjectType::TYPE_ORDERBOARD, ObjectType::TYPE_QUEST_SET}) all.push_back(New<QuickAccessWindowCategoryModel>(type, locationHandler));
    for (auto* set : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_ORDER_SET})) all.push_back(New<OrderSetWindowCategoryModel>(locationHandler, set));
    all.push_back(New<QuickAccessWindowCategoryModel>(ObjectType::TYPE_QUEST_UNLOCKER, locationHandler));
    return all;
}

QuickOrderAccessWindowModel::Categories QuickOrderAccessWindowModel::GetCategories() const {
    Categories found = categories;
    std::erase_if(found, [](auto& category) { return !category->enabled(); });
    return found;
}

void QuickOrderAccessWindowModel::AlertTab(const std::string& tabName) {
    alertTabName = tabName;
    updateViewSignal.Invoke();
    alertTabName.clear();
}

namespace {
// An order board shows its orders, too, and a quest set its quests.
class BoardCardModel : public Object, public IRenderableItem {
public:
    BoardCardModel(IRenderableItem* board, const char* type) : board(board), type(type) {}
    BaseRenderableItem* Render(const std::string&) override { return board->Render(type); }
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override { return board->ReRender(type, item); }
    std::string GetViewType(const std::string&) override { return board->GetViewType(type); }

private:
    const Ref<IRenderableItem> board;
    const char* const type;
};

class ObjectQuickAccessWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        categoryLoader->changeCategorySignal.Add(this, &ObjectQuickAccessWindow::RenderCategory);
        content->Need<PlateView>()->plate = Plate::Inset;
    }

    Ref<CategoryLoader> categoryLoader;
    Ref<TextField> tabTitle;
    Ref<SceneObject> content;

protected:
    void DrawContent() override {
        auto* tabs = As<QuickOrderAccessWindowModel>(model);
        categoryLoader->SetItems(tabs->GetCategories());
        if (!tabs->preferenceTabName.empty()) categoryLoader->SetActiveItem(tabs->preferenceTabName);
        if (auto* tab = categoryLoader->GetCategoryButton(tabs->alertTabName)) PanelArrowPointer::ShowArrowPointerAt(tab->node, 0, 0, 6);
        RenderCategory(categoryLoader->GetActiveCategory());
    }

private:
    void RenderCategory(CategoryModelBase* category) {
        std::vector<Ref<IRenderableItem>> cards;
        auto* tab = As<QuickAccessWindowCategoryModel>(category);
        for (auto& object : tab ? tab->GetObjects() : std::vector<Ref<ObjectModel>>()) {
            auto* board = As<IRenderableItem>(object);
            if (object->type() == ObjectType::TYPE_ORDERBOARD) cards.push_back(New<BoardCardModel>(board, "orderboard-quick-item"));
            else if (tab->name() == ObjectType::TYPE_QUEST_SET) cards.push_back(New<BoardCardModel>(board, "quest-set-object-quick-access-item"));
            else if (tab->name() == ObjectType::TYPE_QUEST_UNLOCKER) cards.push_back(New<SpecialTaskModel>(object));
            else cards.push_back(New<ObjectCardModel>(object));
        }
        tabTitle->SetText(tab ? tab->GetButtonName() : "");
        CreateList()->Fill("object-card-item", cards);
    }
    // A list keeps the shape of its first items, and each tab has others.
    ItemLoader::ScrollableItemLoader* CreateList() {
        content->DestroyChildren();
        auto* list = Templates::Make<ItemLoader::ScrollableItemLoader>("itemLoader", content);
        list->node->Fill();
        list->closeSignal.Add(this, &ObjectQuickAccessWindow::Close);
        return list;
    }
    VIEW(ObjectQuickAccessWindow)
};
PARTS(ObjectQuickAccessWindow, BaseWindow, categoryLoader, tabTitle, content)
TEMPLATE(ObjectQuickAccessWindow, "Prefabs/Windows/QuickAccess/ObjectQuickAccessWindow")
}

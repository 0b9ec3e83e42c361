#include "features/hud/OrderQuickWindow.h"
#include "app/Translator.h"
#include "data/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/hud/ObjectCards.h"
#include "features/hud/QuickAccess.h"
#include "features/questsets/QuestSetObjectModel.h"
#include "features/questwindows/QuestMapObjectModel.h"
#include "features/questwindows/SpecialTaskItems.h"
#include "foundation/PrefabUtil.h"
#include "ui/ArrowPointer.h"
#include "ui/BaseWindow.h"
#include "ui/CategoryLoader.h"
#include "ui/DecorationOrnamentView.h"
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
// An order board shows its orders, too.
class BoardCardModel : public Object, public IRenderableItem {
public:
    explicit BoardCardModel(IRenderableItem* board) : board(board) {}
    BaseRenderableItem* Render(const std::string&) override { return board->Render(type); }
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override { return board->ReRender(type, item); }
    std::string GetViewType(const std::string&) override { return board->GetViewType(type); }

private:
    static constexpr auto type = "orderboard-quick-item";
    const Ref<IRenderableItem> board;
};

// What has quests takes a whole row, one below the other.
class QuickAccessCategoryItem : public BaseRenderableItem {
public:
    void AddRow(BaseRenderableItem* row) {
        row->node->Need<SizeHint>()->preferred = {-1, row->node->sizeDelta().y};
        row->node->SetParent(loaderContainer);
        row->closeSignal.Add(this, [this] { DispatchNeedCloseSignal(); });
        row->DrawItem();
    }

    Ref<SceneObject> loaderContainer;

private:
    VIEW(QuickAccessCategoryItem)
};
PARTS(QuickAccessCategoryItem, BaseRenderableItem, loaderContainer)
TEMPLATE(QuickAccessCategoryItem, "Prefabs/Items/QuickAccess/QuickAccessCategoryItem")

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
    using Objects = std::vector<Ref<ObjectModel>>;

    void RenderCategory(CategoryModelBase* category) {
        auto* tab = As<QuickAccessWindowCategoryModel>(category);
        content->DestroyChildren();
        tabTitle->SetText(tab ? tab->GetButtonName() : "");
        if (!tab) return;
        if (tab->name() == ObjectType::TYPE_QUEST_SET || tab->name() == ObjectType::TYPE_QUEST_UNLOCKER) DrawRows(tab->GetObjects());
        else DrawCards(tab->GetObjects());
    }
    void DrawRows(const Objects& objects) {
        auto* list = PrefabUtil::GetPrefabInstance<QuickAccessCategoryItem>("Prefabs/Items/QuickAccess/QuickAccessCategoryItem", content);
        list->closeSignal.Add(this, &ObjectQuickAccessWindow::Close);
        for (auto& object : objects) {
            if (auto* set = As<BaseQuestSetObjectModel>(object)) list->AddRow(set->Render(BaseQuestSetObjectModel::QuickAccessItemType));
            else list->AddRow(New<SpecialTaskModel>(object)->Render("special-tasks-quick-access-item"));
        }
        if (objects.size() == 1) Templates::Make<DecorationOrnamentView>("decoration", list->loaderContainer);
    }
    void DrawCards(const Objects& objects) {
        std::vector<Ref<IRenderableItem>> cards;
        for (auto& object : objects) {
            if (object->type() == ObjectType::TYPE_ORDERBOARD) cards.push_back(New<BoardCardModel>(As<IRenderableItem>(object)));
            else cards.push_back(New<ObjectCardModel>(object));
        }
        auto* list = Templates::Make<ItemLoader::ScrollableItemLoader>("itemLoader", content);
        list->node->Fill();
        list->closeSignal.Add(this, &ObjectQuickAccessWindow::Close);
        list->Fill("object-card-item", cards);
    }
    VIEW(ObjectQuickAccessWindow)
};
PARTS(ObjectQuickAccessWindow, BaseWindow, categoryLoader, tabTitle, content)
TEMPLATE(ObjectQuickAccessWindow, "Prefabs/Windows/QuickAccess/ObjectQuickAccessWindow")
}

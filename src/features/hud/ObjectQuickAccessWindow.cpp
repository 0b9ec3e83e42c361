/*
 * Collects the player's order boards, quest sets, order sets and quest unlockers into tabs and
 * draws the open tab in a window. The window model holds a category for each tab and hands out
 * only those that have objects at that moment. Each category gathers, filters and sorts its
 * objects in GetObjects and builds its own view in CreateRenderableItem. The window puts that view
 * under content, draws it and closes when the view asks for it. It also watches the objects of all
 * listed tabs and builds the tabs anew when listed reports that it is over.
 */
#include "features/hud/ObjectQuickAccessWindow.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/ObjectCards.h"
#include "features/hud/QuickAccess.h"
#include "features/quests/map/QuestMapObjectModel.h"
#include "features/quests/map/SpecialTaskItems.h"
#include "features/quests/sets/QuestSetObjectModel.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TextField.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/images/DecorationOrnamentView.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/lists/ItemLoader.h"
#include "ui/windows/BaseWindow.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/LocationsHandler.h"

namespace {
// An order board shows its orders, too.
class BoardCardModel : public Object, public IRenderableItem, public ISubject {
public:
    // The board must be an ObjectModel as well, since isOver uses the result of that cast without
    // a check.
    explicit BoardCardModel(IRenderableItem* board) : board(board) {}
    // The type asked for is ignored here and in the two methods below. The list asks for
    // "object-card-item", but the board is always given its own quick item type, so rendering,
    // reuse and view type agree.
    BaseRenderableItem* Render(const std::string&) override { return board->Render(type); }
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override {
        return board->ReRender(type, item);
    }
    std::string GetViewType(const std::string&) override { return board->GetViewType(type); }
    bool isOver() const override { return As<ObjectModel>(board)->isOver(); }

private:
    static constexpr auto type = "orderboard-quick-item";
    const Ref<IRenderableItem> board;
};

// A tab of order boards: cards that scroll. One alone stands over an ornament.
class QuickAccessCategoryItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // Must come before DrawItem, which asks this model for its objects only when it draws.
    void Init(QuickAccessWindowCategoryModel* category) { model = category; }
    void DrawItem() override {
        std::vector<Ref<BoardCardModel>> cards;
        for (auto& object : model->GetObjects()) cards.push_back(New<BoardCardModel>(As<IRenderableItem>(object)));
        orderboardScroll->closeSignal.Add(this, [this] { DispatchNeedCloseSignal(); });
        orderboardScroll->Fill("object-card-item", cards);
        // The ornament is for exactly one card: one board shows it, none or two hide it.
        decoration->SetVisible(cards.size() == 1);
    }

    Ref<ItemLoader::ScrollableItemLoader> orderboardScroll;
    Ref<DecorationOrnamentView> decoration;

private:
    Ref<QuickAccessWindowCategoryModel> model;
    VIEW(QuickAccessCategoryItem)
};
PARTS(QuickAccessCategoryItem, BaseRenderableItem, orderboardScroll, decoration)
TEMPLATE(QuickAccessCategoryItem, "Prefabs/Items/QuickAccess/QuickAccessCategoryItem")

// A tab of what has tasks: each takes a whole row, one below the other.
class QuestSetQuickAccessCategoryItem : public BaseRenderableItem {
public:
    using Rows = std::vector<BaseRenderableItem*>;
    using BaseRenderableItem::Init;
    // Takes rows that are already rendered, and only hangs them up. They are drawn later, in
    // DrawItem, when the window has put this tab under its content.
    void Init(const Rows& rows) {
        for (BaseRenderableItem* row : rows) AddRow(row);
        if (rows.size() == 1) Templates::Make<DecorationOrnamentView>("decoration", loaderContainer);
    }
    void DrawItem() override {
        for (auto& row : itemList) row->DrawItem();
    }

    Ref<SceneObject> loaderContainer;

private:
    void AddRow(BaseRenderableItem* row) {
        // The layout gets the height the row has from its prefab, read before the row moves to its
        // new parent.
        row->node->Need<SizeHint>()->preferred = {-1, row->node->sizeDelta().y};
        row->node->SetParent(loaderContainer);
        // The window listens to the tab and not to its rows, so a row's wish to close has to be
        // passed on.
        row->closeSignal.Add(this, [this] { DispatchNeedCloseSignal(); });
        itemList.emplace_back(row);
    }

    std::vector<Ref<BaseRenderableItem>> itemList;
    VIEW(QuestSetQuickAccessCategoryItem)
};
PARTS(QuestSetQuickAccessCategoryItem, BaseRenderableItem, loaderContainer)
TEMPLATE(QuestSetQuickAccessCategoryItem, "Prefabs/Items/QuickAccess/QuestSetQuickAccessCategoryItem")

// The tab of an order set: its card.
class OrderSetCategoryItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(OrderSetWindowCategoryModel* category, const std::string& itemType) {
        const auto sets = category->GetObjects();
        // Without a set, item stays null, and DrawItem has to check for that.
        if (sets.empty()) return;
        // Only the first set gets a card. GetObjects sorts by limited lifetime first, so with two
        // sets of this kind, one of them limited, the limited one is shown.
        item = New<ObjectCardModel>(sets.front())->Render(itemType);
        item->node->SetParent(content);
        item->node->Fill();
        item->node->SetAnchoredPosition({0, -8});
        item->closeSignal.Add(this, &OrderSetCategoryItem::OnCloseHandler);
    }
    void DrawItem() override {
        if (item) item->DrawItem();
    }

private:
    void OnCloseHandler() { DispatchNeedCloseSignal(); }

    Ref<BaseRenderableItem> item;
    VIEW(OrderSetCategoryItem)
};
PARTS(OrderSetCategoryItem, BaseRenderableItem)
TEMPLATE(OrderSetCategoryItem, "Prefabs/Items/QuickAccess/OrderSetCategoryItem")

class OrderboardWindowCategoryModel : public QuickAccessWindowCategoryModel {
public:
    explicit OrderboardWindowCategoryModel(LocationsHandler* locations)
        : QuickAccessWindowCategoryModel(ObjectType::TYPE_ORDERBOARD, locations) {}
    BaseRenderableItem* CreateRenderableItem() override {
        const char* path = "Prefabs/Items/QuickAccess/QuickAccessCategoryItem";
        auto* shown = PrefabUtil::GetPrefabInstance<QuickAccessCategoryItem>(path);
        shown->Init(this);
        return shown;
    }
};

// Its objects draw themselves as rows.
class TaskCategoryModel : public QuickAccessWindowCategoryModel {
public:
    using QuickAccessWindowCategoryModel::QuickAccessWindowCategoryModel;
    // Template for the tabs made of rows: subclasses decide in RenderRow how an object looks, and
    // this method collects the rows and hands them to one container. RenderRow must not return
    // null, as AddRow uses each row unchecked.
    BaseRenderableItem* CreateRenderableItem() override {
        QuestSetQuickAccessCategoryItem::Rows rows;
        for (auto& object : GetObjects()) rows.push_back(RenderRow(object));
        const char* path = "Prefabs/Items/QuickAccess/QuestSetQuickAccessCategoryItem";
        auto* shown = PrefabUtil::GetPrefabInstance<QuestSetQuickAccessCategoryItem>(path);
        shown->Init(rows);
        return shown;
    }

protected:
    virtual BaseRenderableItem* RenderRow(ObjectModel* object) const = 0;
};

class QuestSetWindowCategoryModel : public TaskCategoryModel {
public:
    explicit QuestSetWindowCategoryModel(LocationsHandler* locations)
        : TaskCategoryModel(ObjectType::TYPE_QUEST_SET, locations) {}

protected:
    BaseRenderableItem* RenderRow(ObjectModel* object) const override {
        // Phase quest sets come through here too, by way of GetRelatedObjects, so both types have
        // to be a BaseQuestSetObjectModel.
        return As<BaseQuestSetObjectModel>(object)->Render(BaseQuestSetObjectModel::QuickAccessItemType);
    }
    std::vector<Ref<ObjectModel>> GetRelatedObjects() const override {
        return ObjectsOfType(ObjectType::TYPE_PHASE_QUEST_SET);
    }
};

class QuestUnlockerWindowCategoryModel : public TaskCategoryModel {
public:
    explicit QuestUnlockerWindowCategoryModel(LocationsHandler* locations)
        : TaskCategoryModel(ObjectType::TYPE_QUEST_UNLOCKER, locations) {}

protected:
    BaseRenderableItem* RenderRow(ObjectModel* object) const override {
        return New<SpecialTaskModel>(object)->Render("special-tasks-quick-access-item");
    }
    std::vector<Ref<ObjectModel>> GetRelatedObjects() const override {
        auto maps = ObjectsOfType(ObjectType::TYPE_QUEST_MAP);
        // Finished maps are taken out here by their own state. What is left still goes through the
        // common filter in GetObjects.
        std::erase_if(maps, [](auto& map) { return As<QuestMapObjectModel>(map)->isFinishedState(); });
        return maps;
    }
};
}  // namespace

BaseRenderableItem* OrderSetWindowCategoryModel::CreateRenderableItem() {
    const char* path = "Prefabs/Items/QuickAccess/OrderSetCategoryItem";
    auto* shown = PrefabUtil::GetPrefabInstance<OrderSetCategoryItem>(path);
    // Init calls GetObjects through the category, so it gets the override that keeps to this one
    // order set.
    shown->Init(this, "order-set-object-quick-access-item");
    return shown;
}

std::vector<Ref<ObjectModel>> QuickAccessWindowCategoryModel::ObjectsOfType(const std::string& type) const {
    return locationHandler->GetObjectsByType(type, true, false);
}

// Joins the objects of the tab's own type with the related ones, and only then filters and sorts,
// so both kinds follow the same rules and mix in one order. Every call asks the locations again;
// nothing is kept.
std::vector<Ref<ObjectModel>> QuickAccessWindowCategoryModel::GetObjects() const {
    auto objects = ObjectsOfType(name());
    for (auto& related : GetRelatedObjects()) objects.push_back(related);
    std::erase_if(objects, [](auto& object) {
        // Objects that aren't an IQuickAccessTask have no finished state to ask for and stay as
        // long as they are alive.
        auto* task = As<IQuickAccessTask>(object);
        return !object->isAlive() || (task && task->isFinished());
    });
    // False sorts before true, so objects with a limited lifetime come first, then the lower
    // library id. A permanent 3, a limited 9 and a permanent 1 end up as 9, 1, 3. The time left
    // isn't compared, and equal objects keep their order.
    std::ranges::stable_sort(objects, [](auto& a, auto& b) {
        return std::pair(!a->isLifetimeLimited(), a->libraryId()) < std::pair(!b->isLifetimeLimited(), b->libraryId());
    });
    return objects;
}

OrderSetWindowCategoryModel::OrderSetWindowCategoryModel(LocationsHandler* locationHandler,
                                                         const AbstractObjectData* libObject)
    : QuickAccessWindowCategoryModel(ObjectType::TYPE_ORDER_SET, locationHandler), libObject(libObject) {}

std::string OrderSetWindowCategoryModel::GetButtonName() { return Translate(libObject->alias); }

std::vector<Ref<ObjectModel>> OrderSetWindowCategoryModel::GetObjects() const {
    auto sets = QuickAccessWindowCategoryModel::GetObjects();
    // The base class returns order sets of every kind, as they share one object type. The library
    // id tells this tab's sets from the others.
    std::erase_if(sets, [this](auto& set) { return set->libraryId() != libObject->id; });
    return sets;
}

QuickOrderAccessWindowModel::QuickOrderAccessWindowModel(Categories categories)
    : WindowBaseModel("order_quick"), categories(std::move(categories)) {
    _headerText = Translate("ui_window_header_orderboard_quick_access");
}

// The order here is the order of the tabs. Each order set in the library gets a category even if
// the player has none, because GetCategories leaves out the empty ones later.
QuickOrderAccessWindowModel::Categories QuickOrderAccessWindowModel::CreateCategories(
    LocationsHandler* locationHandler) {
    Categories all;
    all.push_back(New<OrderboardWindowCategoryModel>(locationHandler));
    all.push_back(New<QuestSetWindowCategoryModel>(locationHandler));
    for (auto* set : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_ORDER_SET}))
        all.push_back(New<OrderSetWindowCategoryModel>(locationHandler, set));
    all.push_back(New<QuestUnlockerWindowCategoryModel>(locationHandler));
    return all;
}

QuickOrderAccessWindowModel::Categories QuickOrderAccessWindowModel::GetCategories() const {
    // Works on a copy, so a tab that is empty now can come back once it has objects again.
    Categories found = categories;
    std::erase_if(found, [](auto& category) { return !category->enabled(); });
    return found;
}

// The name is set only while the signal runs. The window has to read it during that call, and
// clearing it afterwards keeps later redraws from pointing at the tab again.
void QuickOrderAccessWindowModel::AlertTab(const std::string& tabName) {
    alertTabName = tabName;
    updateViewSignal.Invoke();
    alertTabName.clear();
}

namespace {
class ObjectQuickAccessWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        categoryLoader->changeCategorySignal.Add(this, &ObjectQuickAccessWindow::OnCategoryChange);
        content->Need<PlateView>()->plate = Plate::Inset;
    }

    Ref<CategoryLoader> categoryLoader;
    Ref<TextField> tabTitle;
    Ref<SceneObject> content;

protected:
    void DrawContent() override {
        auto* tabs = As<QuickOrderAccessWindowModel>(model);
        // The tabs have to be there before one can be made active or looked up for the arrow, and
        // the active one is drawn last, after the preference has been applied.
        DrawTabs();
        if (!tabs->preferenceTabName.empty()) categoryLoader->SetActiveItem(tabs->preferenceTabName);
        if (auto* tab = categoryLoader->GetCategoryButton(tabs->alertTabName))
            PanelArrowPointer::ShowArrowPointerAt(tab->node, 0, 0, 6);
        RenderCategory(categoryLoader->GetActiveCategory());
    }
    // Does nothing until listed is over, then rebuilds the tabs and the open one. The preferred
    // tab and the arrow are left alone here, and with no active tab left the window closes.
    void OnFrame() override {
        if (!listed.isOver()) return;
        DrawTabs();
        if (!categoryLoader->GetActiveCategory()) return Close();
        RenderCategory(categoryLoader->GetActiveCategory());
    }

private:
    void DrawTabs() {
        const auto categories = As<QuickOrderAccessWindowModel>(model)->GetCategories();
        categoryLoader->SetItems(categories);
        // Forgotten before the new ones are added, so listed holds just what the tabs show now.
        // Objects on tabs that aren't open count too.
        listed.Forget();
        for (auto& category : categories)
            for (auto& object : category->GetObjects()) listed.Add(object);
    }
    // A fault while drawing a newly chosen tab is logged and goes no further. The old content is
    // gone by then, so the panel may stay empty. DrawContent and OnFrame call RenderCategory
    // directly and don't catch.
    void OnCategoryChange(CategoryModelBase* category) {
        try {
            RenderCategory(category);
        } catch (const std::exception& fault) {
            Logger::LogError(std::string("[quick access window] Render category error. ") + fault.what());
        }
    }
    void RenderCategory(CategoryModelBase* category) {
        auto* tab = As<QuickAccessWindowCategoryModel>(category);
        // The old view goes before the category is checked, so a null category leaves an empty
        // panel with no title.
        content->DestroyChildren();
        tabTitle->SetText(tab ? tab->GetButtonName() : "");
        if (!tab) return;
        BaseRenderableItem* shown = tab->CreateRenderableItem();
        // Connected and put under content before it is drawn, so the view has its place and its
        // listener by the time DrawItem runs.
        shown->closeSignal.Add(this, &ObjectQuickAccessWindow::Close);
        shown->node->SetParent(content);
        shown->DrawItem();
    }

    About listed;
    VIEW(ObjectQuickAccessWindow)
};
PARTS(ObjectQuickAccessWindow, BaseWindow, categoryLoader, tabTitle, content)
WINDOW(ObjectQuickAccessWindow, "order_quick", "QuickAccess/ObjectQuickAccessWindow")
}  // namespace

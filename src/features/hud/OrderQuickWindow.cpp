/*
 * Shows the player's order boards, quest sets, order sets and quest unlockers in one window with
 * tabs. The categories supply the objects, filtered and sorted, and say for each whether it is
 * drawn as a whole row or as a card. The window asks the active category for its objects, sorts
 * them into rows and cards and builds the matching list under content. Nothing is kept between two
 * drawings: choosing a tab or updating the view collects the objects again.
 */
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
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/ArrowPointer.h"
#include "ui/BaseWindow.h"
#include "ui/CategoryLoader.h"
#include "ui/DecorationOrnamentView.h"
#include "ui/TextField.h"
#include "ui/lists/ItemLoader.h"
#include "world/ObjectModel.h"
#include "world/locations/LocationsHandler.h"

namespace {
// An order board shows its orders, too.
class BoardCardModel : public Object, public IRenderableItem {
public:
    explicit BoardCardModel(IRenderableItem* board) : board(board) {}
    // The type passed in is dropped in favour of the board's own quick item type. The other two
    // methods do the same, so that a view is made, reused and named under one type.
    BaseRenderableItem* Render(const std::string&) override { return board->Render(type); }
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override {
        return board->ReRender(type, item);
    }
    std::string GetViewType(const std::string&) override { return board->GetViewType(type); }

private:
    static constexpr auto type = "orderboard-quick-item";
    const Ref<IRenderableItem> board;
};

class OrderboardWindowCategoryModel : public QuickAccessWindowCategoryModel {
public:
    explicit OrderboardWindowCategoryModel(LocationsHandler* locations)
        : QuickAccessWindowCategoryModel(ObjectType::TYPE_ORDERBOARD, locations) {}
    // Boards are wrapped so that the card list, which asks for "object-card-item", still gets the
    // view with the orders.
    Ref<IRenderableItem> GetCard(ObjectModel* object) const override {
        return New<BoardCardModel>(As<IRenderableItem>(object));
    }
};

class QuestSetWindowCategoryModel : public QuickAccessWindowCategoryModel {
public:
    explicit QuestSetWindowCategoryModel(LocationsHandler* locations)
        : QuickAccessWindowCategoryModel(ObjectType::TYPE_QUEST_SET, locations) {}
    BaseRenderableItem* RenderRow(ObjectModel* object) const override {
        // Has to work for phase quest sets as well, which GetRelatedObjects puts on the same tab,
        // so both must be a BaseQuestSetObjectModel.
        return As<BaseQuestSetObjectModel>(object)->Render(BaseQuestSetObjectModel::QuickAccessItemType);
    }

protected:
    std::vector<Ref<ObjectModel>> GetRelatedObjects() const override {
        return ObjectsOfType(ObjectType::TYPE_PHASE_QUEST_SET);
    }
};

class QuestUnlockerWindowCategoryModel : public QuickAccessWindowCategoryModel {
public:
    explicit QuestUnlockerWindowCategoryModel(LocationsHandler* locations)
        : QuickAccessWindowCategoryModel(ObjectType::TYPE_QUEST_UNLOCKER, locations) {}
    BaseRenderableItem* RenderRow(ObjectModel* object) const override {
        return New<SpecialTaskModel>(object)->Render("special-tasks-quick-access-item");
    }

protected:
    std::vector<Ref<ObjectModel>> GetRelatedObjects() const override {
        auto maps = ObjectsOfType(ObjectType::TYPE_QUEST_MAP);
        // A map in its finished state is dropped before it joins the quest unlockers. The common
        // filter in GetObjects still runs on the others.
        std::erase_if(maps, [](auto& map) { return As<QuestMapObjectModel>(map)->isFinishedState(); });
        return maps;
    }
};
}

// The card for objects whose category has no GetCard of its own, such as order sets.
Ref<IRenderableItem> QuickAccessWindowCategoryModel::GetCard(ObjectModel* object) const {
    return New<ObjectCardModel>(object);
}

std::vector<Ref<ObjectModel>> QuickAccessWindowCategoryModel::ObjectsOfType(const std::string& type) const {
    return locationHandler->GetObjectsByType(type, true, false);
}

// Related objects are added before the filter and the sort, so they are held to the same rules as
// the tab's own type and mingle with it.
std::vector<Ref<ObjectModel>> QuickAccessWindowCategoryModel::GetObjects() const {
    auto objects = ObjectsOfType(name());
    for (auto& related : GetRelatedObjects()) objects.push_back(related);
    std::erase_if(objects, [](auto& object) {
        // The finished check is only for objects that are an IQuickAccessTask. Others go only when
        // they are no longer alive.
        auto* task = As<IQuickAccessTask>(object);
        return !object->isAlive() || (task && task->isFinished());
    });
    // The negation puts a limited lifetime first, since false is less than true. After that the
    // lower library id wins: a permanent 2, a limited 7 and a limited 5 become 5, 7, 2. Equal
    // pairs stay in the order they came in.
    std::ranges::stable_sort(objects, [](auto& a, auto& b) { return std::pair(!a->isLifetimeLimited(), a->libraryId()) < std::pair(!b->isLifetimeLimited(), b->libraryId()); });
    return objects;
}

OrderSetWindowCategoryModel::OrderSetWindowCategoryModel(LocationsHandler* locationHandler, const AbstractObjectData* libObject)
    : QuickAccessWindowCategoryModel(ObjectType::TYPE_ORDER_SET, locationHandler), libObject(libObject) {}

std::string OrderSetWindowCategoryModel::GetButtonName() { return Translate(libObject->alias); }

std::vector<Ref<ObjectModel>> OrderSetWindowCategoryModel::GetObjects() const {
    auto sets = QuickAccessWindowCategoryModel::GetObjects();
    // All order sets have the same object type, so the tabs can be told apart only by library id.
    std::erase_if(sets, [this](auto& set) { return set->libraryId() != libObject->id; });
    return sets;
}

QuickOrderAccessWindowModel::QuickOrderAccessWindowModel(Categories categories) : WindowBaseModel("order_quick"), categories(std::move(categories)) {
    _headerText = Translate("ui_window_header_orderboard_quick_access");
}

// Fixes the order of the tabs from first to last. Order sets the player doesn't have get a
// category here too, and GetCategories passes over it while it is empty.
QuickOrderAccessWindowModel::Categories QuickOrderAccessWindowModel::CreateCategories(LocationsHandler* locationHandler) {
    Categories all;
    all.push_back(New<OrderboardWindowCategoryModel>(locationHandler));
    all.push_back(New<QuestSetWindowCategoryModel>(locationHandler));
    for (auto* set : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_ORDER_SET})) all.push_back(New<OrderSetWindowCategoryModel>(locationHandler, set));
    all.push_back(New<QuestUnlockerWindowCategoryModel>(locationHandler));
    return all;
}

QuickOrderAccessWindowModel::Categories QuickOrderAccessWindowModel::GetCategories() const {
    Categories found = categories;
    // Erases from the copy only, so the full set of categories is there to be asked again next
    // time.
    std::erase_if(found, [](auto& category) { return !category->enabled(); });
    return found;
}

void QuickOrderAccessWindowModel::AlertTab(const std::string& tabName) {
    alertTabName = tabName;
    // The window reads alertTabName while this signal runs. A redraw put off until later would
    // find the name already cleared and show no arrow.
    updateViewSignal.Invoke();
    alertTabName.clear();
}

namespace {
// What has quests takes a whole row, one below the other.
class QuickAccessCategoryItem : public BaseRenderableItem {
public:
    // The row is put under the container before it is drawn, and its wish to close is passed on
    // through this item, the only one the window listens to.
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
        categoryLoader->changeCategorySignal.Add(this, &ObjectQuickAccessWindow::OnCategoryChange);
        content->Need<PlateView>()->plate = Plate::Inset;
    }

    Ref<CategoryLoader> categoryLoader;
    Ref<TextField> tabTitle;
    Ref<SceneObject> content;

protected:
    void DrawContent() override {
        auto* tabs = As<QuickOrderAccessWindowModel>(model);
        // The buttons must exist before the next two steps look for a tab by name. The content
        // comes last, so it fits the tab that ended up active.
        categoryLoader->SetItems(tabs->GetCategories());
        if (!tabs->preferenceTabName.empty()) categoryLoader->SetActiveItem(tabs->preferenceTabName);
        if (auto* tab = categoryLoader->GetCategoryButton(tabs->alertTabName)) PanelArrowPointer::ShowArrowPointerAt(tab->node, 0, 0, 6);
        RenderCategory(categoryLoader->GetActiveCategory());
    }

private:
    // Faults are caught only on this way in, when the tab changes. From DrawContent they go on to
    // the caller.
    void OnCategoryChange(CategoryModelBase* category) {
        try {
            RenderCategory(category);
        } catch (const std::exception& fault) {
            Logger::LogError(std::string("[quick access window] Render category error. ") + fault.what());
        }
    }
    void RenderCategory(CategoryModelBase* category) {
        auto* tab = As<QuickAccessWindowCategoryModel>(category);
        // Cleared first, so with a null category the panel stays empty and the title is blank.
        content->DestroyChildren();
        tabTitle->SetText(tab ? tab->GetButtonName() : "");
        if (!tab) return;
        std::vector<BaseRenderableItem*> rows;
        std::vector<Ref<IRenderableItem>> cards;
        for (auto& object : tab->GetObjects()) {
            // A null row means the object wants a card. A category should answer alike for all its
            // objects, because cards are drawn only if there isn't a single row.
            if (BaseRenderableItem* row = tab->RenderRow(object)) rows.push_back(row);
            else cards.push_back(tab->GetCard(object));
        }
        if (rows.empty()) DrawCards(cards);
        else DrawRows(rows);
    }
    void DrawRows(const std::vector<BaseRenderableItem*>& rows) {
        const char* path = "Prefabs/Items/QuickAccess/QuickAccessCategoryItem";
        // Made directly under content, so AddRow can draw each row at once in its final place.
        auto* list = PrefabUtil::GetPrefabInstance<QuickAccessCategoryItem>(path, content);
        list->closeSignal.Add(this, &ObjectQuickAccessWindow::Close);
        for (BaseRenderableItem* row : rows) list->AddRow(row);
        if (rows.size() == 1) Templates::Make<DecorationOrnamentView>("decoration", list->loaderContainer);
    }
    void DrawCards(const std::vector<Ref<IRenderableItem>>& cards) {
        // A single card leaves a foot of 80 under the list for the ornament. With none or several
        // the list takes the whole height.
        const float foot = cards.size() == 1 ? 80 : 0;
        auto* list = Templates::Make<ItemLoader::ScrollableItemLoader>("itemLoader", content);
        list->node->Fill(0, foot, 0, 0);
        list->closeSignal.Add(this, &ObjectQuickAccessWindow::Close);
        list->Fill("object-card-item", cards);
        if (cards.size() != 1) return;
        SceneObject* ornament = Templates::Make<DecorationOrnamentView>("decoration", content)->node;
        ornament->SetAnchors({0, 0}, {1, 0});
        // Measured from the lower edge, as both anchors lie there: with a foot of 80 the ornament
        // runs from 38 to 66, a strip 28 high inside the free space.
        ornament->SetOffsets({0, foot - 42}, {0, foot - 14});
    }
    VIEW(ObjectQuickAccessWindow)
};
PARTS(ObjectQuickAccessWindow, BaseWindow, categoryLoader, tabTitle, content)
TEMPLATE(ObjectQuickAccessWindow, "Prefabs/Windows/QuickAccess/ObjectQuickAccessWindow")
}

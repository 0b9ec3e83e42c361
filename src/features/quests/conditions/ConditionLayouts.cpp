/*
 * Chooses and builds the list item that shows a quest condition under a given view name. Two
 * tables drive it: one holds the template folder and the abilities of a layout, the other the item
 * class and buttons that a kind of condition gets there. Render finds the layout, takes the first
 * fitting row, has its template path found or made, and creates the item from that. ReRender and
 * GetViewType start from the same layout lookup but demand an ability of it. An unknown name ends
 * in an exception.
 */
#include <fmt/format.h>
#include "engine/platform/Files.h"
#include "engine/records/Record.h"
#include "features/quests/conditions/InteractionConditions.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "features/quests/conditions/StateConditions.h"
#include "foundation/PrefabUtil.h"
#include "ui/lists/BaseRenderableItem.h"

// How conditions look, window by window.

namespace {
constexpr std::string_view ACHIEVEMENT = "achievement-condition-item";
constexpr std::string_view BOOK = "quest-book-condition-item";
constexpr std::string_view DAILY = "daily-task-condition-item";
constexpr std::string_view EVENT_ACHIEVEMENT = "event-achievement-condition-item";
constexpr std::string_view FESTIVE = "halloween_quest-unlocker-condition-item";
constexpr std::string_view MAP = "quest-map-condition-item";
constexpr std::string_view MAP_QUICK_ACCESS = "quest-map-quick-access-condition";
constexpr std::string_view PHASE = "phase-quest-set-condition-item";
constexpr std::string_view QUICK_ACCESS = "quest-unlocker-quick-access-item";
constexpr std::string_view RATING = "local-rating-quest-condition-item";
constexpr std::string_view SEASON = "season-task-condition-item";
constexpr std::string_view SET = "quest-set-condition-item";
// Has no entry in the layout table. Render answers it with null before any lookup, while ReRender
// and GetViewType throw for it.
constexpr std::string_view SET_GRID = "quest-set-grid-condition-item";
constexpr std::string_view SET_INFO = "quest-set-condition-item-info";
constexpr std::string_view WAVES = "quest-wave-set-condition-item";
constexpr std::string_view WINDOW = "quest-condition-item";

enum : uint8_t { Again = 1, Typed = 2 };  // can show another condition; is known by its class

struct ConditionLayout {
    std::string_view name;
    // Relative to Prefabs/, without a slash at either end, because TemplateFor adds both.
    const char* folder;
    const char* shape;  // the template file that its items share; without it each has its own
    // The default is 1 | 2 = 3, which allows both. SET keeps only Again, so GetViewType throws for
    // it; an entry with 0 can be rendered but neither reused through ReRender nor asked for its
    // class.
    uint8_t can = Again | Typed;
};
// FindView counts on a match, so a layout added here also needs rows in conditionViews, the last
// of them with Any.
const ConditionLayout layouts[] = {
    {ACHIEVEMENT, "Windows/QuestWindow/Conditions", nullptr},
    {BOOK, "Windows/QuestWindow/Conditions/QuestBookWindowConditions", "ConditionRow"},
    {DAILY, "Controls/Item/DailyTask", "ConditionRow"},
    {EVENT_ACHIEVEMENT, "Items/Achievements", nullptr},
    {FESTIVE, "Windows/QuestUnlocker/EventLayout/Conditions", "QuestUnlockerCondition"},
    {MAP, "Controls/Item/QuestMap/Conditions", "ConditionCard"},
    {MAP_QUICK_ACCESS, "Controls/Item/QuestMap/Conditions", "QuestUnlockerQACondition"},
    {PHASE, "Windows/QuestWindow/Conditions", "QuestSetCondition"},
    {QUICK_ACCESS, "Windows/QuestWindow/Conditions", "QuestUnlockerQACondition"},
    {RATING, "Windows/QuestWindow/Conditions", "ConditionRow"},
    {SEASON, "Controls/Item/Season/Task", nullptr},
    {SET, "Windows/QuestWindow/Conditions", "QuestSetCondition", Again},
    {SET_INFO, "Windows/QuestWindow/Conditions", "QuestSetCondition", 0},
    {WAVES, "Windows/ObjectWindow/QuestWaveSet/QuestWaveSetConditions", "QuestWaveSetCondition", 0},
    {WINDOW, "Windows/QuestWindow/Conditions", "ConditionRow"},
};

// Turns the pointer from As into a yes or no, which gives every kind the one function signature
// that ConditionView::fits can hold.
template<class T>
bool Is(QuestConditionModel* condition) {
    return As<T>(condition);
}
// The class alone isn't enough here. A condition of this class without an upgrade is refused and
// goes on to the later rows, in WINDOW to QuestConditionItemBase.
bool AsksForUpgrade(QuestConditionModel* condition) {
    auto* upgraded = As<ConditionObjectHaveUpgradedModel>(condition);
    return upgraded && upgraded->hasUpgrade();
}
// Any tests for the base class, so it takes whatever the rows before it have left over.
constexpr auto Any = Is<QuestConditionModel>, ChooseOption = Is<ConditionQuestChooseOptionModel>,
               FakeWork = Is<ConditionCharacterFakeWorkModel>, Give = Is<ConditionResourceGiveModel>,
               LevelGet = Is<ConditionLevelGetModel>, LinkClick = Is<ConditionLinkClickModel>,
               Resource = Is<ConditionResourceModel>, TimeWait = Is<ConditionTimeWaitModel>;

// How a kind of condition looks in a layout. The first line that fits counts.
struct ConditionView {
    // Compared by text with ConditionLayout::name; both tables use the constants above, so a
    // renamed view stays in step.
    std::string_view layout;
    bool (*fits)(QuestConditionModel* condition);
    const char* item = nullptr;     // its class; none: the layout leaves that kind out
    const char* buttons = nullptr;  // the class of what can be done about it
    // Lets one class have several templates: BOOK shows ConditionResourceItem as WINDOW does, but
    // from QuestBookConditionResourceItem in its own folder.
    const char* file = nullptr;     // in the layout's folder, if it isn't named like the class
};
// Order matters within a layout: the special kinds come first and Any last, or Any would hide
// them. Rows without an item are needed too. Without {FESTIVE, TimeWait} a waiting condition would
// fall through to Any and be shown with QuestUnlockerConditionItemBase instead of being left out.
const ConditionView conditionViews[] = {
    {WINDOW, Give, "ConditionResourceGiveItem", "QuestGiveButtonContainer"},
    {WINDOW, Resource, "ConditionResourceItem", "QuestResourceButtonContainer"},
    {WINDOW, FakeWork, "ConditionFakeWorkItem", "QuestFakeWorkButtonContainer"},
    {WINDOW, TimeWait, "ConditionTimeWaitItem", "QuestTimeWaitButtonContainer"},
    {WINDOW, ChooseOption, "QuestConditionChooseOptionItem", "QuestChooseOptionButtonContainer"},
    {WINDOW, LevelGet, "ConditionLevelGetItem", "QuestButtonContainer"},
    {WINDOW, AsksForUpgrade, "ConditionWithImage", "QuestButtonContainer"},
    {WINDOW, Any, "QuestConditionItemBase", "QuestButtonContainer"},

    {BOOK, Give, "ConditionResourceGiveItem", "QuestGiveButtonContainer", "QuestBookConditionResourceGiveItem"},
    {BOOK, Resource, "ConditionResourceItem", "QuestResourceButtonContainer", "QuestBookConditionResourceItem"},
    {BOOK, FakeWork, "ConditionFakeWorkItem", "QuestFakeWorkButtonContainer", "QuestBookConditionFakeWorkItem"},
    {BOOK, TimeWait, "ConditionTimeWaitItem", "QuestTimeWaitButtonContainer", "QuestBookConditionTimeWaitItem"},
    {BOOK, ChooseOption, "QuestConditionChooseOptionItem", "QuestChooseOptionButtonContainer",
     "QuestBookConditionChooseOptionItem"},
    {BOOK, LevelGet, "ConditionLevelGetItem", "QuestButtonContainer", "QuestBookConditionLevelGetItem"},
    {BOOK, AsksForUpgrade, "ConditionWithImage", "QuestButtonContainer", "QuestBookConditionWithImage"},
    {BOOK, Any, "QuestConditionItemBase", "QuestButtonContainer", "QuestBookConditionItemBase"},

    {DAILY, Give, "DailyTaskResourceGiveItem", "DailyTaskResourceGiveButtonContainer"},
    {DAILY, Resource, "DailyTaskResourceItem", "DailyTaskButtonContainer"},
    {DAILY, LinkClick, "DailyTaskConditionLinkClickItem", "DailyTaskButtonContainer"},
    {DAILY, Any, "DailyTaskConditionItemBase", "DailyTaskButtonContainer"},

    {MAP, Give, "QuestMapConditionResourceGiveItem", "QuestGiveButtonContainer"},
    {MAP, Resource, "QuestMapConditionResourceItem", "QuestResourceButtonContainer"},
    {MAP, FakeWork, "QuestMapFakeWorkConditionItem", "QuestFakeWorkButtonContainer"},
    {MAP, TimeWait, "QuestMapConditionTimeWaitItem", "QuestTimeWaitButtonContainer"},
    {MAP, ChooseOption, "QuestConditionChooseOptionItem", "QuestChooseOptionButtonContainer"},
    {MAP, Any, "QuestMapConditionItemBase", "QuestButtonContainer"},
    {MAP_QUICK_ACCESS, Any, "QuestMapQuickAccessConditionItem"},

    {SET, Give, "QuestSetConditionResourceGiveItem", "QuestSetGiveButtonContainer"},
    {SET, Resource, "QuestSetConditionResourceItem", "QuestSetResourceButtonContainer"},
    {SET, Any, "QuestSetConditionItemBase", "QuestSetButtonContainer"},
    {SET_INFO, Any, "QuestSetConditionItemInfo", "QuestSetButtonContainer"},
    {PHASE, Give, "PhaseQuestSetConditionResourceGiveItem", "QuestSetGiveButtonContainer"},
    {PHASE, Resource, "PhaseQuestSetConditionResourceItem", "QuestSetResourceButtonContainer"},
    {PHASE, Any, "PhaseQuestSetConditionItemBase", "QuestSetButtonContainer"},

    {WAVES, Give, "QuestWaveSetConditionResourceGiveItem", "QuestWaveSetGiveButtonContainer",
     "QuestWaveSetConditionItemGive"},
    {WAVES, Resource, "ConditionResourceItem", "QuestResourceButtonContainer", "QuestWaveSetConditionResourceItem"},
    {WAVES, FakeWork, "QuestWaveSetConditionFakeWorkItem", "QuestFakeWorkButtonContainer"},
    {WAVES, TimeWait, "ConditionTimeWaitItem", "QuestTimeWaitButtonContainer", "QuestWaveSetConditionTimeWaitItem"},
    {WAVES, ChooseOption, "QuestConditionChooseOptionItem", "QuestChooseOptionButtonContainer",
     "QuestWaveSetConditionChooseOptionItem"},
    {WAVES, Any, "QuestWaveSetConditionItem", "QuestButtonContainer"},

    {FESTIVE, Give, "QuestUnlockerConditionResourceGiveItem", "QuestUnlockerResourceGiveButtonContainer"},
    {FESTIVE, Resource, "QuestUnlokerConditionResourceItem", "QuestUnlockerResourceButtonContainer"},
    {FESTIVE, FakeWork, "QuestUnlockerConditionFakeWorkItem", "QuestUnlockerFakeWorkButtonContainer"},
    {FESTIVE, ChooseOption, "QuestUnclokerConditionChooseOptionItem", "QuestUnlockerChooseOptionButtonContainer"},
    {FESTIVE, AsksForUpgrade, "QuestUnclokerConditionWithImage", "QuestUnlockerButtonContainer"},
    {FESTIVE, TimeWait},
    {FESTIVE, LevelGet},
    {FESTIVE, Any, "QuestUnlockerConditionItemBase", "QuestUnlockerButtonContainer"},

    {QUICK_ACCESS, Give, "QuestUnlockerQAConditionResourceGiveItem"},
    {QUICK_ACCESS, FakeWork, "QuestUnclokerQAFakeWorkConditionItem"},
    {QUICK_ACCESS, AsksForUpgrade, "QuestUnclokerQAConditionWithImage"},
    {QUICK_ACCESS, TimeWait, "QuestUnlockerQAConditionWithoutProgress"},
    {QUICK_ACCESS, LevelGet},
    {QUICK_ACCESS, Any, "QuestUnlockerQACondition"},

    {SEASON, Give, "SeasonTaskConditionGiveItem"},
    {SEASON, Any, "SeasonTaskConditionItem"},
    {ACHIEVEMENT, Any, "AchievementConditionItem"},
    {EVENT_ACHIEVEMENT, Any, "EventAchievementConditionItem"},
    {RATING, Any, "LocalRatingQualificationQuestConditionItem", "QualificationQuestConditionButtonContainer"},
};

// Scans the table from the top and dereferences the result at once. That holds because each layout
// in the table above has an Any row, and FindLayout has already turned away other names.
const ConditionView& FindView(QuestConditionModel* condition, const ConditionLayout& layout) {
    auto isMeant = [&](auto& view) { return view.layout == layout.name && view.fits(condition); };
    return *std::ranges::find_if(conditionViews, isMeant);
}

// Demands all the bits in can. For SET and Typed, 1 & 2 is 0, not 2, so it throws; with can 0 the
// test passes for each layout in the table, which is what Render wants.
const ConditionLayout& FindLayout(std::string_view name, uint8_t can) {
    auto* found = std::ranges::find(layouts, name, &ConditionLayout::name);
    if (found == std::end(layouts) || (found->can & can) != can)
        throw std::invalid_argument(fmt::format("conditions have no view for {}", name));
    return *found;
}

// The items of a layout share one template file, the shape; each puts its own class and buttons into it.
std::string TemplateFor(const ConditionLayout& layout, const ConditionView& kind) {
    // For BOOK and a Give condition this is
    // Prefabs/Windows/QuestWindow/Conditions/QuestBookWindowConditions/QuestBookConditionResourceGiveItem,
    // the file name winning over the class name.
    const std::string path = fmt::format("Prefabs/{}/{}", layout.folder, kind.file ? kind.file : kind.item);
    // A template that loads under its own path wins over the shape. A layout without a shape
    // returns the path unchecked, as there is nothing to build it from.
    if (!layout.shape || Templates::Load(path)) return path;
    // Shapes are read from this one folder, whatever the layout's own folder is, so DAILY and
    // RATING get the same ConditionRow.json.
    const std::string shape = fmt::format("Prefabs/Windows/QuestWindow/Conditions/{}.json", layout.shape);
    Value view = FromJson<Value>(Files::Content(shape));
    view["class"] = kind.item;
    view["name"] = kind.item;
    // MAP_QUICK_ACCESS and QUICK_ACCESS name no buttons, so their items keep the children of the
    // shape as they are.
    if (kind.buttons) {
        Value buttons;
        buttons["name"] = "questConditionButtonContainer";
        buttons["class"] = kind.buttons;
        // The shape must have a children list, even an empty one, once a row names buttons. The
        // list is copied, extended and put back, which places the buttons after the shape's own
        // children.
        Value::List children = *view["children"].As<Value::List>();
        children.push_back(std::move(buttons));
        view["children"] = std::move(children);
    }
    // Registered under the item's own path, not the shape's, since that path is what Render hands
    // to CreateItem.
    Templates::Define(path, Templates::Build(view));
    return path;
}
}  // namespace

// Returns null both for the grid and for a kind that the layout leaves out, so callers must expect
// it. Only the achievement and quick access items are remembered; under other names each call
// creates a new item.
BaseRenderableItem* QuestConditionModel::Render(const std::string& name) {
    if (name == SET_GRID) return nullptr;  // its grid makes it
    const ConditionLayout& layout = FindLayout(name, 0);
    // Weak, so the model doesn't keep the item alive; the item may vanish between two calls.
    Weak<BaseRenderableItem>* kept = nullptr;
    if (name == ACHIEVEMENT) kept = &achievementItem;
    if (name == QUICK_ACCESS) kept = &quickAccessItem;
    // An item whose node is already doomed still exists but is about to go, so it is replaced, not
    // handed out again.
    if (kept && *kept && !(*kept)->node->doomed()) return *kept;
    const ConditionView& view = FindView(this, layout);
    if (!view.item) return nullptr;
    auto* item = PrefabUtil::CreateItem<BaseRenderableItem>(this, TemplateFor(layout, view));
    if (kept) *kept = item;
    return item;
}

// Shows this condition in an item that may have shown another one. The item is set up anew by Init
// and returned; a null item stays null, and none is created in its place.
BaseRenderableItem* QuestConditionModel::ReRender(const std::string& name, BaseRenderableItem* item) {
    // Called for its check alone: it throws for SET_INFO and WAVES, which lack Again.
    FindLayout(name, Again);
    // This item belongs to its condition through achievementItem, so the one passed in is ignored
    // and the condition's own is returned, or made if needed.
    if (name == ACHIEVEMENT) return Render(name);
    if (item) item->Init(this);
    return item;
}

// Gives the class that Render would use, without creating anything, and an empty string for a kind
// left out, such as LevelGet in QUICK_ACCESS.
std::string QuestConditionModel::GetViewType(const std::string& name) {
    const char* item = FindView(this, FindLayout(name, Typed)).item;
    return item ? item : "";
}

/*
 * Picks and builds the item that draws a quest condition in a given window. The layout name finds
 * a row in `layouts`; the condition then finds its kind, first among the rows of ownKinds under
 * that name, then in the shared table. TemplateFor joins both into a path and, if no template
 * loads from it, builds one from a JSON shape. In both kind tables the first match wins, so the
 * order of their rows is part of the logic.
 */
#include <fmt/format.h>
#include "engine/Files.h"
#include "engine/Record.h"
#include "features/quests/QuestConditionModel.h"
#include "features/quests/ResourceConditions.h"
#include "features/quests/StateConditions.h"
#include "foundation/PrefabUtil.h"
#include "ui/BaseRenderableItem.h"

// How conditions look, window by window.

namespace {
// Bits to be combined; a layout with 0 can only be rendered.
enum : uint8_t { Again = 1, Typed = 2 };  // can show another condition; is known by its class

// With a shape its items differ by the kind of condition (see below), and `path` is their folder.
struct ConditionLayout { const char *name, *path, *view; uint8_t can; const char* shape = nullptr; };
// `view` is read only for rows without a shape, whose one template serves all kinds. With a shape,
// GetViewType answers with the item of the condition's kind, so `view` stays empty.
const ConditionLayout layouts[] = {
    {"quest-condition-item", "Windows/QuestWindow/Conditions", "", Again | Typed, "ConditionRow"},
    {"quest-book-condition-item", "Windows/QuestWindow/Conditions/QuestBookWindowConditions", "", Again | Typed, "ConditionRow"},
    {"daily-task-condition-item", "Controls/Item/DailyTask", "", Again | Typed, "ConditionRow"},
    {"quest-map-condition-item", "Controls/Item/QuestMap/Conditions", "", Again | Typed, "ConditionCard"},
    {"achievement-condition-item", "Windows/QuestWindow/Conditions/AchievementConditionItem", "AchievementConditionItem", Again | Typed},
    {"quest-set-condition-item", "Windows/QuestWindow/Conditions/QuestSet", "", Again, "QuestSetCondition"},
    {"quest-set-condition-item-info", "Windows/QuestWindow/Conditions/QuestSetInfo", "", 0, "QuestSetCondition"},
    {"quest-unlocker-quick-access-item", "Windows/QuestWindow/Conditions", "", Again | Typed,
        "QuestUnlockerQACondition"},
    {"quest-map-quick-access-condition", "Controls/Item/QuestMap/Conditions", "", Again | Typed,
        "QuestUnlockerQACondition"},
    {"halloween_quest-unlocker-condition-item", "Windows/QuestUnlocker/EventLayout/Conditions", "", Again | Typed,
        "QuestUnlockerCondition"},
    {"event-achievement-condition-item", "Items/Achievements/EventAchievementConditionItem", "EventAchievementConditionItem", Again | Typed},
    {"phase-quest-set-condition-item", "Windows/QuestWindow/Conditions/PhaseQuestSet", "", Again | Typed, "QuestSetCondition"},
    {"local-rating-quest-condition-item", "Windows/QuestWindow/Conditions/LocalRatingQualificationQuestConditionItem", "LocalRatingQualificationQuestConditionItem", Again | Typed},
    {"season-task-condition-item", "Controls/Item/Season/Task/SeasonTaskConditionItem", "SeasonTaskConditionItem", Again | Typed},
    {"quest-wave-set-condition-item", "Windows/ObjectWindow/QuestWaveSet/QuestWaveSetConditions", "", 0, "QuestWaveSetCondition"},
};

// The first that fits: its item, and the buttons in it. Without an item the layout leaves that kind out.
struct ItemKind {
    // Any test will do, not just one of class, so a row can depend on the state of a condition, as
    // with AsksForUpgrade.
    bool (*fits)(QuestConditionModel* condition) = nullptr;
    // Null buttons beside an item are valid: the path then has no "+" part and no container is
    // added.
    const char *item = nullptr, *buttons = nullptr;
};
// Also fits classes derived from T, so a row for a base class has to stand below those for its
// subclasses.
template<class T> bool Is(QuestConditionModel* condition) { return As<T>(condition); }
// The last row takes any condition. It has to stay, and stay last, because ViewKindOf dereferences
// its search result without comparing it with the end.
const ItemKind conditionLayoutsTable[] = {
    {Is<ConditionResourceGiveModel>, "ConditionResourceGiveItem", "QuestGiveButtonContainer"},
    {Is<ConditionResourceModel>, "ConditionResourceItem", "QuestResourceButtonContainer"},
    {Is<ConditionCharacterFakeWorkModel>, "ConditionFakeWorkItem", "QuestFakeWorkButtonContainer"},
    {Is<ConditionTimeWaitModel>, "ConditionTimeWaitItem", "QuestTimeWaitButtonContainer"},
    {Is<ConditionQuestChooseOptionModel>, "QuestConditionChooseOptionItem", "QuestChooseOptionButtonContainer"},
    {Is<ConditionLevelGetModel>, "ConditionLevelGetItem", "QuestButtonContainer"},
    {Is<QuestConditionModel>, "QuestConditionItemBase", "QuestButtonContainer"},
};

// A condition of this class that has no upgrade doesn't fit and goes on to the plainer rows below.
bool AsksForUpgrade(QuestConditionModel* condition) {
    auto* upgraded = As<ConditionObjectHaveUpgradedModel>(condition);
    return upgraded && upgraded->hasUpgrade();
}

// These have to equal the names in `layouts`; otherwise their rows in ownKinds are passed over and
// the shared table answers instead.
constexpr auto FESTIVE = "halloween_quest-unlocker-condition-item", QUICK_ACCESS = "quest-unlocker-quick-access-item";
constexpr auto DAILY = "daily-task-condition-item", MAP_QUICK_ACCESS = "quest-map-quick-access-condition";

// Layouts with items of their own, which come before those above.
const std::pair<std::string_view, ItemKind> ownKinds[] = {
    {"quest-set-condition-item", {Is<ConditionResourceGiveModel>, "QuestSetConditionResourceGiveItem", "QuestSetGiveButtonContainer"}},
    {"quest-set-condition-item", {Is<ConditionResourceModel>, "QuestSetConditionResourceItem", "QuestSetResourceButtonContainer"}},
    {"quest-set-condition-item", {Is<QuestConditionModel>, "QuestSetConditionItemBase", "QuestSetButtonContainer"}},
    {"quest-set-condition-item-info", {Is<QuestConditionModel>, "QuestSetConditionItemInfo", "QuestSetButtonContainer"}},
    {"phase-quest-set-condition-item", {Is<ConditionResourceGiveModel>, "PhaseQuestSetConditionResourceGiveItem", "QuestSetGiveButtonContainer"}},
    {"phase-quest-set-condition-item", {Is<ConditionResourceModel>, "PhaseQuestSetConditionResourceItem", "QuestSetResourceButtonContainer"}},
    {"phase-quest-set-condition-item", {Is<QuestConditionModel>, "PhaseQuestSetConditionItemBase", "QuestSetButtonContainer"}},
    {"quest-wave-set-condition-item", {Is<ConditionResourceGiveModel>, "ConditionResourceGiveItem", "QuestWaveSetGiveButtonContainer"}},
    {DAILY, {Is<ConditionResourceGiveModel>, "QuestConditionItemBase", "DailyTaskResourceGiveButtonContainer"}},
    {DAILY, {Is<QuestConditionModel>, "QuestConditionItemBase", "DailyTaskButtonContainer"}},
    {MAP_QUICK_ACCESS, {Is<QuestConditionModel>, "QuestMapQuickAccessConditionItem"}},
    {FESTIVE, {Is<ConditionResourceGiveModel>, "QuestUnlockerConditionResourceGiveItem",
        "QuestUnlockerResourceGiveButtonContainer"}},
    {FESTIVE, {Is<ConditionResourceModel>, "QuestUnlockerConditionItemBase", "QuestUnlockerResourceButtonContainer"}},
    {FESTIVE, {Is<ConditionCharacterFakeWorkModel>, "QuestUnlockerConditionFakeWorkItem",
        "QuestUnlockerFakeWorkButtonContainer"}},
    {FESTIVE, {Is<ConditionQuestChooseOptionModel>, "QuestUnclokerConditionChooseOptionItem",
        "QuestUnlockerChooseOptionButtonContainer"}},
    {FESTIVE, {AsksForUpgrade, "QuestUnclokerConditionWithImage", "QuestUnlockerButtonContainer"}},
    {FESTIVE, {Is<ConditionTimeWaitModel>}},
    {FESTIVE, {Is<ConditionLevelGetModel>}},
    {FESTIVE, {Is<QuestConditionModel>, "QuestUnlockerConditionItemBase", "QuestUnlockerButtonContainer"}},
    {QUICK_ACCESS, {Is<ConditionResourceGiveModel>, "QuestUnlockerQAConditionResourceGiveItem"}},
    {QUICK_ACCESS, {Is<ConditionCharacterFakeWorkModel>, "QuestUnclokerQAFakeWorkConditionItem"}},
    {QUICK_ACCESS, {AsksForUpgrade, "QuestUnclokerQAConditionWithImage"}},
    {QUICK_ACCESS, {Is<ConditionTimeWaitModel>, "QuestUnlockerQAConditionWithoutProgress"}},
    {QUICK_ACCESS, {Is<ConditionLevelGetModel>}},
    {QUICK_ACCESS, {Is<QuestConditionModel>, "QuestUnlockerQACondition"}},
};

// Own rows needn't cover everything: quest-wave-set-condition-item has one for
// ConditionResourceGiveModel, and its other conditions go on to the shared table. A row without an
// item still counts as a match, which keeps the shared table from supplying one.
const ItemKind& ViewKindOf(QuestConditionModel* condition, std::string_view layout) {
    for (auto& [name, kind] : ownKinds)
        if (name == layout && kind.fits(condition)) return kind;
    return *std::ranges::find_if(conditionLayoutsTable, [=](auto& kind) { return kind.fits(condition); });
}

// All the bits in `can` are required, and 0 asks only that the name exists. For
// quest-set-condition-item, which has Again alone, asking for Typed gives 1 & 2 = 0, not 2, and
// throws.
const ConditionLayout& FindLayout(const std::string& name, uint8_t can) {
    auto* found = std::ranges::find(layouts, name, &ConditionLayout::name);
    if (found == std::end(layouts) || (found->can & can) != can) throw std::invalid_argument("conditions have no view for " + name);
    return *found;
}

// All kinds of a layout share one template file, the shape; each puts its own class and buttons into it.
std::string TemplateFor(const ConditionLayout& layout, const ItemKind& kind) {
    if (!layout.shape) return std::string("Prefabs/") + layout.path;
    // A daily task to give a resource gets
    // Prefabs/Controls/Item/DailyTask/QuestConditionItemBase+DailyTaskResourceGiveButtonContainer.
    // The buttons belong in the path because other daily tasks use the same item with
    // DailyTaskButtonContainer, and the two would otherwise share one template.
    std::string path = fmt::format("Prefabs/{}/{}", layout.path, kind.item);
    if (kind.buttons) path += fmt::format("+{}", kind.buttons);
    // A template that exists under this path wins; the shape is read only when there is none.
    if (Templates::Load(path)) return path;
    const std::string shape = fmt::format("Prefabs/Windows/QuestWindow/Conditions/{}.json", layout.shape);
    Value view = FromJson<Value>(Files::Content(shape));
    view["class"] = kind.item;
    view["name"] = kind.item;
    if (kind.buttons) {
        Value buttons;
        buttons["name"] = "questConditionButtonContainer";
        buttons["class"] = kind.buttons;
        // The list is copied, extended and put back, so the buttons come after the shape's own
        // children. A shape used with buttons has to have such a list.
        Value::List children = *view["children"].As<Value::List>();
        children.push_back(std::move(buttons));
        view["children"] = std::move(children);
    }
    // Filed under the very path that was tried above, so that later conditions of this kind can
    // find it.
    Templates::Define(path, Templates::Build(view));
    return path;
}
}

BaseRenderableItem* QuestConditionModel::Render(const std::string& name) {
    // Has to come before FindLayout, which would throw, as `layouts` has no row of this name.
    if (name == "quest-set-grid-condition-item") return nullptr;  // its grid makes it
    // Two layouts keep one item per condition and hand it out again until its node is doomed; in
    // the others each call creates a new one.
    Weak<BaseRenderableItem>* kept = nullptr;
    if (name == "achievement-condition-item") kept = &achievementItem;
    if (name == QUICK_ACCESS) kept = &quickAccessItem;
    if (kept && *kept && !(*kept)->node->doomed()) return *kept;
    const ConditionLayout& layout = FindLayout(name, 0);
    const ItemKind& kind = ViewKindOf(this, name);
    // Null is a regular result here, as for a ConditionLevelGetModel in the quick access layout.
    if (!kind.item) return nullptr;
    auto* item = PrefabUtil::CreateItem<BaseRenderableItem>(this, TemplateFor(layout, kind));
    if (kept) *kept = item;
    return item;
}

BaseRenderableItem* QuestConditionModel::ReRender(const std::string& name, BaseRenderableItem* item) {
    // Called for its check alone: it throws if the layout can't show another condition.
    FindLayout(name, Again);
    // This item is kept per condition, so the one passed in is left as it is and this condition's
    // own is returned.
    if (name == "achievement-condition-item") return Render(name);
    // No template is chosen anew, so the item keeps the look it was made with. Null stays null.
    if (item) item->Init(this);
    return item;
}

std::string QuestConditionModel::GetViewType(const std::string& name) {
    const ConditionLayout& layout = FindLayout(name, Typed);
    const char* view = layout.shape ? ViewKindOf(this, name).item : layout.view;
    // A kind that is left out has a null item, from which no std::string may be built.
    return view ? view : "";
}

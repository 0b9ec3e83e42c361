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
constexpr std::string_view SET_GRID = "quest-set-grid-condition-item";
constexpr std::string_view SET_INFO = "quest-set-condition-item-info";
constexpr std::string_view WAVES = "quest-wave-set-condition-item";
constexpr std::string_view WINDOW = "quest-condition-item";

enum : uint8_t { Again = 1, Typed = 2 };  // can show another condition; is known by its class

struct ConditionLayout {
    std::string_view name;
    const char* folder;
    const char* shape;  // the template file that its items share; without it each has its own
    uint8_t can = Again | Typed;
};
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

template<class T>
bool Is(QuestConditionModel* condition) {
    return As<T>(condition);
}
bool AsksForUpgrade(QuestConditionModel* condition) {
    auto* upgraded = As<ConditionObjectHaveUpgradedModel>(condition);
    return upgraded && upgraded->hasUpgrade();
}
constexpr auto Any = Is<QuestConditionModel>, ChooseOption = Is<ConditionQuestChooseOptionModel>,
               FakeWork = Is<ConditionCharacterFakeWorkModel>, Give = Is<ConditionResourceGiveModel>,
               LevelGet = Is<ConditionLevelGetModel>, LinkClick = Is<ConditionLinkClickModel>,
               Resource = Is<ConditionResourceModel>, TimeWait = Is<ConditionTimeWaitModel>;

// How a kind of condition looks in a layout. The first line that fits counts.
struct ConditionView {
    std::string_view layout;
    bool (*fits)(QuestConditionModel* condition);
    const char* path = nullptr;     // in the layout's folder; none: the layout leaves that kind out
    const char* item = nullptr;     // its class
    const char* buttons = nullptr;  // the class of what can be done about it
};
const ConditionView conditionViews[] = {
    {WINDOW, Give, "ConditionResourceGiveItem", "ConditionResourceGiveItem", "QuestGiveButtonContainer"},
    {WINDOW, Resource, "ConditionResourceItem", "ConditionResourceItem", "QuestResourceButtonContainer"},
    {WINDOW, FakeWork, "ConditionFakeWorkItem", "ConditionFakeWorkItem", "QuestFakeWorkButtonContainer"},
    {WINDOW, TimeWait, "ConditionTimeWaitItem", "ConditionTimeWaitItem", "QuestTimeWaitButtonContainer"},
    {WINDOW, ChooseOption, "QuestConditionChooseOptionItem", "QuestConditionChooseOptionItem",
     "QuestChooseOptionButtonContainer"},
    {WINDOW, LevelGet, "ConditionLevelGetItem", "ConditionLevelGetItem", "QuestButtonContainer"},
    {WINDOW, AsksForUpgrade, "ConditionWithImage", "ConditionWithImage", "QuestButtonContainer"},
    {WINDOW, Any, "QuestConditionItemBase", "QuestConditionItemBase", "QuestButtonContainer"},

    {BOOK, Give, "QuestBookConditionResourceGiveItem", "ConditionResourceGiveItem", "QuestGiveButtonContainer"},
    {BOOK, Resource, "QuestBookConditionResourceItem", "ConditionResourceItem", "QuestResourceButtonContainer"},
    {BOOK, FakeWork, "QuestBookConditionFakeWorkItem", "ConditionFakeWorkItem", "QuestFakeWorkButtonContainer"},
    {BOOK, TimeWait, "QuestBookConditionTimeWaitItem", "ConditionTimeWaitItem", "QuestTimeWaitButtonContainer"},
    {BOOK, ChooseOption, "QuestBookConditionChooseOptionItem", "QuestConditionChooseOptionItem",
     "QuestChooseOptionButtonContainer"},
    {BOOK, LevelGet, "QuestBookConditionLevelGetItem", "ConditionLevelGetItem", "QuestButtonContainer"},
    {BOOK, AsksForUpgrade, "QuestBookConditionWithImage", "ConditionWithImage", "QuestButtonContainer"},
    {BOOK, Any, "QuestBookConditionItemBase", "QuestConditionItemBase", "QuestButtonContainer"},

    {DAILY, Give, "DailyTaskResourceGiveItem", "DailyTaskResourceGiveItem", "DailyTaskResourceGiveButtonContainer"},
    {DAILY, Resource, "DailyTaskResourceItem", "DailyTaskResourceItem", "DailyTaskButtonContainer"},
    {DAILY, LinkClick, "DailyTaskConditionLinkClickItem", "DailyTaskConditionLinkClickItem",
     "DailyTaskButtonContainer"},
    {DAILY, Any, "DailyTaskConditionItemBase", "DailyTaskConditionItemBase", "DailyTaskButtonContainer"},

    {MAP, Give, "QuestMapConditionResourceGiveItem", "QuestMapConditionResourceGiveItem", "QuestGiveButtonContainer"},
    {MAP, Resource, "QuestMapConditionResourceItem", "QuestMapConditionResourceItem", "QuestResourceButtonContainer"},
    {MAP, FakeWork, "QuestMapFakeWorkConditionItem", "QuestMapFakeWorkConditionItem", "QuestFakeWorkButtonContainer"},
    {MAP, TimeWait, "QuestMapConditionTimeWaitItem", "QuestMapConditionTimeWaitItem", "QuestTimeWaitButtonContainer"},
    {MAP, ChooseOption, "QuestConditionChooseOptionItem", "QuestConditionChooseOptionItem",
     "QuestChooseOptionButtonContainer"},
    {MAP, Any, "QuestMapConditionItemBase", "QuestMapConditionItemBase", "QuestButtonContainer"},
    {MAP_QUICK_ACCESS, Any, "QuestMapQuickAccessConditionItem", "QuestMapQuickAccessConditionItem"},

    {SET, Give, "QuestSetConditionResourceGiveItem", "QuestSetConditionResourceGiveItem",
     "QuestSetGiveButtonContainer"},
    {SET, Resource, "QuestSetConditionResourceItem", "QuestSetConditionResourceItem",
     "QuestSetResourceButtonContainer"},
    {SET, Any, "QuestSetConditionItemBase", "QuestSetConditionItemBase", "QuestSetButtonContainer"},
    {SET_INFO, Any, "QuestSetConditionItemInfo", "QuestSetConditionItemInfo", "QuestSetButtonContainer"},
    {PHASE, Give, "PhaseQuestSetConditionResourceGiveItem", "PhaseQuestSetConditionResourceGiveItem",
     "QuestSetGiveButtonContainer"},
    {PHASE, Resource, "PhaseQuestSetConditionResourceItem", "PhaseQuestSetConditionResourceItem",
     "QuestSetResourceButtonContainer"},
    {PHASE, Any, "PhaseQuestSetConditionItemBase", "PhaseQuestSetConditionItemBase", "QuestSetButtonContainer"},

    {WAVES, Give, "QuestWaveSetConditionItemGive", "QuestWaveSetConditionResourceGiveItem",
     "QuestWaveSetGiveButtonContainer"},
    {WAVES, Resource, "QuestWaveSetConditionResourceItem", "ConditionResourceItem", "QuestResourceButtonContainer"},
    {WAVES, FakeWork, "QuestWaveSetConditionFakeWorkItem", "QuestWaveSetConditionFakeWorkItem",
     "QuestFakeWorkButtonContainer"},
    {WAVES, TimeWait, "QuestWaveSetConditionTimeWaitItem", "ConditionTimeWaitItem", "QuestTimeWaitButtonContainer"},
    {WAVES, ChooseOption, "QuestWaveSetConditionChooseOptionItem", "QuestConditionChooseOptionItem",
     "QuestChooseOptionButtonContainer"},
    {WAVES, Any, "QuestWaveSetConditionItem", "QuestWaveSetConditionItem", "QuestButtonContainer"},

    {FESTIVE, Give, "QuestUnlockerConditionResourceGiveItem", "QuestUnlockerConditionResourceGiveItem",
     "QuestUnlockerResourceGiveButtonContainer"},
    {FESTIVE, Resource, "QuestUnlokerConditionResourceItem", "QuestUnlokerConditionResourceItem",
     "QuestUnlockerResourceButtonContainer"},
    {FESTIVE, FakeWork, "QuestUnlockerConditionFakeWorkItem", "QuestUnlockerConditionFakeWorkItem",
     "QuestUnlockerFakeWorkButtonContainer"},
    {FESTIVE, ChooseOption, "QuestUnclokerConditionChooseOptionItem", "QuestUnclokerConditionChooseOptionItem",
     "QuestUnlockerChooseOptionButtonContainer"},
    {FESTIVE, AsksForUpgrade, "QuestUnclokerConditionWithImage", "QuestUnclokerConditionWithImage",
     "QuestUnlockerButtonContainer"},
    {FESTIVE, TimeWait},
    {FESTIVE, LevelGet},
    {FESTIVE, Any, "QuestUnlockerConditionItemBase", "QuestUnlockerConditionItemBase", "QuestUnlockerButtonContainer"},

    {QUICK_ACCESS, Give, "QuestUnlockerQAConditionResourceGiveItem", "QuestUnlockerQAConditionResourceGiveItem"},
    {QUICK_ACCESS, FakeWork, "QuestUnclokerQAFakeWorkConditionItem", "QuestUnclokerQAFakeWorkConditionItem"},
    {QUICK_ACCESS, AsksForUpgrade, "QuestUnclokerQAConditionWithImage", "QuestUnclokerQAConditionWithImage"},
    {QUICK_ACCESS, TimeWait, "QuestUnlockerQAConditionWithoutProgress", "QuestUnlockerQAConditionWithoutProgress"},
    {QUICK_ACCESS, LevelGet},
    {QUICK_ACCESS, Any, "QuestUnlockerQACondition", "QuestUnlockerQACondition"},

    {SEASON, Give, "SeasonTaskConditionGiveItem", "SeasonTaskConditionGiveItem"},
    {SEASON, Any, "SeasonTaskConditionItem", "SeasonTaskConditionItem"},
    {ACHIEVEMENT, Any, "AchievementConditionItem", "AchievementConditionItem"},
    {EVENT_ACHIEVEMENT, Any, "EventAchievementConditionItem", "EventAchievementConditionItem"},
    {RATING, Any, "LocalRatingQualificationQuestConditionItem", "LocalRatingQualificationQuestConditionItem",
     "QualificationQuestConditionButtonContainer"},
};

const ConditionView& FindView(QuestConditionModel* condition, const ConditionLayout& layout) {
    auto isMeant = [&](auto& view) { return view.layout == layout.name && view.fits(condition); };
    return *std::ranges::find_if(conditionViews, isMeant);
}

const ConditionLayout& FindLayout(std::string_view name, uint8_t can) {
    auto* found = std::ranges::find(layouts, name, &ConditionLayout::name);
    if (found == std::end(layouts) || (found->can & can) != can)
        throw std::invalid_argument(fmt::format("conditions have no view for {}", name));
    return *found;
}

// The items of a layout share one template file, the shape; each puts its own class and buttons into it.
std::string TemplateFor(const ConditionLayout& layout, const ConditionView& kind) {
    const std::string path = fmt::format("Prefabs/{}/{}", layout.folder, kind.path);
    if (!layout.shape || Templates::Load(path)) return path;
    const std::string shape = fmt::format("Prefabs/Windows/QuestWindow/Conditions/{}.json", layout.shape);
    Value view = FromJson<Value>(Files::Content(shape));
    view["class"] = kind.item;
    view["name"] = kind.item;
    if (kind.buttons) {
        Value buttons;
        buttons["name"] = "questConditionButtonContainer";
        buttons["class"] = kind.buttons;
        Value::List children = *view["children"].As<Value::List>();
        children.push_back(std::move(buttons));
        view["children"] = std::move(children);
    }
    Templates::Define(path, Templates::Build(view));
    return path;
}
}  // namespace

BaseRenderableItem* QuestConditionModel::Render(const std::string& name) {
    if (name == SET_GRID) return nullptr;  // its grid makes it
    const ConditionLayout& layout = FindLayout(name, 0);
    Weak<BaseRenderableItem>* kept = nullptr;
    if (name == ACHIEVEMENT) kept = &achievementItem;
    if (name == QUICK_ACCESS) kept = &quickAccessItem;
    if (kept && *kept && !(*kept)->node->doomed()) return *kept;
    const ConditionView& view = FindView(this, layout);
    if (!view.path) return nullptr;
    auto* item = PrefabUtil::CreateItem<BaseRenderableItem>(this, TemplateFor(layout, view));
    if (kept) *kept = item;
    return item;
}

BaseRenderableItem* QuestConditionModel::ReRender(const std::string& name, BaseRenderableItem* item) {
    FindLayout(name, Again);
    if (name == ACHIEVEMENT) return Render(name);
    if (item) item->Init(this);
    return item;
}

std::string QuestConditionModel::GetViewType(const std::string& name) {
    const char* item = FindView(this, FindLayout(name, Typed)).item;
    return item ? item : "";
}

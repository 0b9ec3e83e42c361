/*
 * Builds quest conditions and answers what they are about. Create turns the raw type into a kind
 * name, looks it up in a sorted table, checks what that kind needs and only then constructs the
 * object. The kind's traits decide whether progress is a count or a mere done flag. The later
 * questions, such as objectIds or compareMode, read the one attributes record in a way that
 * depends on the kind, and get an empty record when there is none.
 */
#include "data/quests/QuestConditions.h"
#include <string_view>
#include "data/library/Library.h"
#include "engine/core/Failure.h"
#include "engine/records/Record.h"
#include "net/UserRecords.h"

// Separate bits, so that a kind can have both: 1 | 2 is 3.
enum : uint8_t { NeedsAttributes = 1, Completes = 2 };  // Completes: done or not, nothing to count
// Create finds rows by binary search in plain byte order, where capitals come before small
// letters: OrderComplete stands before OrderboardBonusGet. A row out of place may not be found.
struct ConditionKind {
    std::string_view name;
    uint8_t traits;
};

// Sorted by name.
static constexpr ConditionKind kinds[] = {
    {"AreaUnlock", NeedsAttributes | Completes},
    {"ArtifactExchangeOnExchange", 0},
    {"CharacterEvict", NeedsAttributes},
    {"CharacterFakeWork", 0},
    {"CharacterFinishWork", NeedsAttributes},
    {"CharacterHaveAppearance", NeedsAttributes},
    {"CharacterHire", NeedsAttributes},
    {"CharacterSetAppearance", NeedsAttributes},
    {"CharacterSettle", NeedsAttributes},
    {"CharacterStartWork", NeedsAttributes},
    {"CharacterUnlock", NeedsAttributes},
    {"CharacterUnlockFirstTime", NeedsAttributes},
    {"CloseCustomizationWindow", 0},
    {"CollectionExchange", 0},
    {"CropPlant", 0},
    {"CustomDecorationSetState", 0},
    {"DecorationLayerChange", 0},
    {"EpisodeStatusCheck", Completes},
    {"EventStart", NeedsAttributes | Completes},
    {"FortuneWheelSpin", 0},
    {"GeneratorComplete", 0},
    {"GetFullscreen", Completes},
    {"GetNextLevel", 0},
    {"IteratedExploringBroken", 0},
    {"LevelGet", Completes},
    {"LinkClick", NeedsAttributes},
    {"LocationChange", NeedsAttributes},
    {"MarketResourceSell", NeedsAttributes},
    {"MergeOrderComplete", 0},
    {"NonPayingUser", 0},
    {"ObjectFinishWork", 0},
    {"ObjectFlip", 0},
    {"ObjectGetFromSpawn", 0},
    {"ObjectGetResult", 0},
    {"ObjectHavePlaced", 0},
    {"ObjectHaveUpgraded", 0},
    {"ObjectMove", 0},
    {"ObjectPlace", 0},
    {"ObjectRecharge", 0},
    {"ObjectRemove", 0},
    {"ObjectRestore", 0},
    {"ObjectStartWork", 0},
    {"ObjectStore", 0},
    {"ObjectWishComplete", 0},
    {"ObjectWishLevelHave", 0},
    {"OfferBuy", 0},
    {"OfferFail", 0},
    {"OpenObjectWindow", Completes},
    {"OpenPassWindow", 0},
    {"OrderComplete", 0},
    {"OrderboardBonusGet", 0},
    {"OrderboardItemComplete", 0},
    {"OrderboardRewardGet", 0},
    {"PayingUser", 0},
    {"PetInteract", NeedsAttributes},
    {"PetLevelGet", NeedsAttributes | Completes},
    {"PlanStart", 0},
    {"Quest", NeedsAttributes | Completes},
    {"QuestChooseOption", NeedsAttributes | Completes},
    {"QuestComplete", NeedsAttributes | Completes},
    {"QuestCountComplete", Completes},
    {"QuestGetReward", NeedsAttributes | Completes},
    {"QuestMapPhaseCompleted", NeedsAttributes | Completes},
    {"QuestMapPhaseStart", NeedsAttributes | Completes},
    {"QuestSetGetBonus", 0},
    {"QuestSetQuestComplete", 0},
    {"QuestWaveSetComplete", Completes},
    {"QueueFactorySlotBuy", 0},
    {"ResearchComplete", Completes},
    {"ResearchStart", 0},
    {"Resource", NeedsAttributes},
    {"ResourceEqual", NeedsAttributes | Completes},
    {"ResourceGet", NeedsAttributes},
    {"ResourceGive", NeedsAttributes},
    {"ResourceHave", NeedsAttributes},
    {"ResourceSpend", NeedsAttributes},
    {"ResourceSpendInObject", NeedsAttributes},
    {"ReturnHome", 0},
    {"SeasonEnd", 0},
    {"ShowAchievement", Completes},
    {"ShowEpisode", NeedsAttributes | Completes},
    {"ShowHiddenButton", 0},
    {"ShowPassWindow", Completes},
    {"ShowWare", Completes},
    {"Social", NeedsAttributes},
    {"SocialSendGift", 0},
    {"SocialSendObject", NeedsAttributes},
    {"SocialVisit", NeedsAttributes},
    {"StorageResourceSell", 0},
    {"StorageUpgrade", 0},
    {"TimeWait", Completes},
    {"UnlockOutfit", NeedsAttributes | Completes},
    {"UserGroupJoin", 0},
    {"UserGroupRequestResource", 0},
    {"UserGroupResourceDonate", 0},
    {"VipLevelHave", Completes},
};

// "object_have_placed" -> "ObjectHavePlaced"
static std::string KindName(const std::string& type) {
    std::string name;
    size_t start = 0;
    // In "object_have_placed" the words end at 6, 11 and 18; start then becomes 19, past the size
    // of 18, and the loop stops.
    do {
        // For the last word find gives npos, which min brings down to the end of the text.
        size_t end = std::min(type.find('_', start), type.size());
        // Catches an empty type, a leading or doubled underscore, and a trailing one too: for
        // "quest_" the loop runs once more with start and end both 6.
        if (end == start) throw DataError("QuestCondition type with an empty word: '" + type + "'");
        // The cast to unsigned char is needed because toupper is undefined for negative values.
        name += static_cast<char>(std::toupper(static_cast<unsigned char>(type[start])));
        name.append(type, start + 1, end - start - 1);
        start = end + 1;
    } while (start <= type.size());
    return name;
}

// Checks nothing itself and trusts kind and completes to match the raw type, so conditions should
// come from Create.
QuestConditionData::QuestConditionData(const RawQuestCondition& raw, std::string kind, bool completes)
    : id(raw.id.value_or(0)),
      questId(raw.quest_id),
      type(raw.type),
      kind(std::move(kind)),
      capacity(raw.capacity),
      premiumSkipRate(raw.premium_skip_rate.value_or(0)),
      descriptionAlias(raw.description_alias),
      iconFileId(raw.icon_file_id),
      sortIndex(raw.sort_index.value_or(0)),
      level(raw.level.value_or(0)),
      time(raw.time),
      attributes(raw.attributes),
      tags(raw.tags),
      _completes(completes) {}

Ref<QuestConditionData> QuestConditionData::Create(const RawQuestCondition& raw) {
    std::string name = KindName(raw.type);
    // Gives the first row not less than the name, which may be a neighbour or the end. Hence the
    // test for the end first and then for equality.
    auto kind = std::ranges::lower_bound(kinds, name, {}, &ConditionKind::name);
    if (kind == std::end(kinds) || kind->name != name)
        throw DataError("QuestCondition type is not supported: " + raw.type);
    // Must stay ahead of the dialog check, which dereferences the attributes; QuestChooseOption
    // carries NeedsAttributes, so they are present there.
    if (kind->traits & NeedsAttributes && !raw.attributes) throw DataError("attributes is missing");
    // Makes the order of loading matter: the option dialogs must be in the library before such a
    // condition is created.
    if (name == "QuestChooseOption" && !Library::Instance().GetOptionDialogById(raw.attributes->dialog_id))
        throw DataError("ConditionQuestChooseOption. Dialog not found. Condition id " +
                        std::to_string(raw.id.value_or(0)));
    return New<QuestConditionData>(raw, name, kind->traits & Completes);
}

// A player with no state yet has 0. Otherwise the field read is the one that GetStateType names.
int QuestConditionData::GetProgress(const RawUserQuestConditionState* state) const {
    return !state ? 0 : _completes ? state->completed : state->progress;
}

// Tags 3 and 7 give "3,7"; no tags give an empty text.
std::string QuestConditionData::GetTags() const {
    std::string text;
    if (tags)
        for (int tag : *tags) text += (text.empty() ? "" : ",") + std::to_string(tag);
    return text;
}

// Walks the fields of the attribute record by its table, so a field added to that table shows up
// here without a change.
std::string QuestConditionData::GetAttributesJSON() const {
    Value given;
    given.MakeMap();
    if (attributes)
        for (auto& field : TableOf<RawQuestConditionAttribute>().fields()) {
            const Value value = GetMember(*attributes, field.name);
            auto* number = value.As<int>();
            auto* text = value.As<std::string>();
            auto* list = value.As<Value::List>();
            // Leaves out what says nothing: unset values, integer zeros, empty texts and empty
            // lists. Values of other types are kept even when zero.
            if (!value.isNone() && !(number && !*number) && !(text && text->empty()) && !(list && list->empty()))
                given[field.name] = value;
        }
    std::string json = given.ToJson();
    // Colons and commas become spaces, inside texts as well, so "a":1 turns into "a" 1 and the
    // result can't be parsed back as JSON.
    std::ranges::replace_if(json, [](char sign) { return sign == ':' || sign == ','; }, ' ');
    return json;
}

// The empty record is static, so the reference stays valid after the call; otherwise it points
// into this condition and lives as long as it does.
const RawQuestConditionAttribute& QuestConditionData::attribute() const {
    static const RawQuestConditionAttribute none;
    return attributes ? *attributes : none;
}

// Two kinds keep their objects elsewhere: CropPlant has one optional crop, and
// CustomDecorationSetState has an object in each state, listed in order with repeats kept.
std::vector<int> QuestConditionData::objectIds() const {
    // The braces matter: std::vector{7} holds the one element 7, while std::vector<int>(7) would
    // hold seven zeros.
    if (kind == "CropPlant")
        return attribute().crop_object_id ? std::vector{*attribute().crop_object_id} : std::vector<int>();
    if (kind != "CustomDecorationSetState") return attribute().object_ids;
    std::vector<int> ids;
    for (auto& state : attribute().state) ids.push_back(state.object_id);
    return ids;
}

std::vector<int> QuestConditionData::resourceIds() const {
    if (kind != "MarketResourceSell") return attribute().resource_ids;
    // Here a resource id of 0 means none, so the list is empty rather than holding a 0.
    return attribute().resource_id ? std::vector{attribute().resource_id} : std::vector<int>();
}

// With no types given, these four count, whatever the kind.
std::vector<std::string> QuestConditionData::objectTypes() const {
    return attribute().object_types.empty() ? std::vector<std::string>{"farm", "factory", "queue_factory", "exploring"}
                                            : attribute().object_types;
}

// PlanStart reads a field of its own and may return an empty text; for other kinds empty becomes
// "any".
std::string QuestConditionData::compareMode() const {
    if (kind == "PlanStart") return attribute().compareMode;
    return attribute().character_compare_mode.empty() ? "any" : attribute().character_compare_mode;
}

// Builds new options from the raw ones at each call, costs and rewards included, so callers get
// copies of their own.
std::vector<QuestChooseOption> QuestConditionData::options() const {
    return {attribute().options.begin(), attribute().options.end()};
}
// Create has made sure of the dialog for QuestChooseOption alone; for other kinds the lookup may
// find nothing.
const DialogData* QuestConditionData::optionDialog() const {
    return Library::Instance().GetOptionDialogById(attribute().dialog_id);
}

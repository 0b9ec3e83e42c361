/*
 * Turns raw records of quest sets and wave sets into attributes and picks the graphic states their
 * objects show. Each Apply runs its parent's first, then casts the same record to its own kind; a
 * record of another kind makes that cast throw std::bad_cast. The step shared by the quest sets
 * builds the window layout through a virtual factory, so each kind supplies its own. The object
 * data classes read the filled attributes afterwards.
 */
#include "data/objects/QuestSets.h"
#include "app/base/Translator.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "engine/records/Record.h"
#include "net/UserObjectData.h"

std::string BaseQuestSetLayoutConfig::Text(const std::string& alias) { return alias.empty() ? "" : Translate(alias); }
// Zero means that there is no picture, so the library is asked only for other ids.
std::string BaseQuestSetLayoutConfig::Url(int fileId) { return fileId ? Library::Instance().GetFileUrl(fileId) : ""; }

// Drops the last four characters, whatever they are: "cell.png" gives "cell", while "abc" is too
// short and comes back whole. The length check also keeps the unsigned subtraction from wrapping
// round.
std::string QuestSetGridLayoutConfig::itemBgrTextureName() const {
    constexpr size_t ending = 4;
    const std::string& name = ui.item_bgr_texture_name;
    return name.size() < ending ? name : name.substr(0, name.size() - ending);
}

void BaseQuestSetAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawBaseQuestSetAttributes&>(raw);
    busyState = GetState(record.state_busy_id);
    idleState = GetState(record.state_idle_id);
    cooldown = record.cooldown.value_or(0);
    time = record.time.value_or(0);
    commentators = record.commentators;
    if (!record.ui) throw DataError("[quest set attributes] UI Layout data must be not null");
    // Calls the subclass's factory before the subclass has read its own fields, so a factory may
    // use the block it is given but not values such as maxQuests.
    layout = CreateUILayout(*record.ui);
}

void QuestSetAttributes::Apply(const RawObjectAttributes& raw) {
    BaseQuestSetAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawQuestSetAttributes&>(raw);
    maxQuests = record.max_quests.value_or(0);
    minQuests = record.min_quests.value_or(0);
    randomResourceIds = record.random_resource_ids;
}

Ref<BaseQuestSetLayoutConfig> QuestSetAttributes::CreateUILayout(const RawQuestSetUI& ui) const {
    // Any type other than "grid" gets the plain layout, an unknown one included.
    if (ui.type == QuestSetLayoutConfig::TYPE_GRID) return New<QuestSetGridLayoutConfig>(ui);
    return New<QuestSetLayoutConfig>(ui);
}

PhaseQuestSetMilestoneData::PhaseQuestSetMilestoneData(const RawPhaseQuestSetMilestone& raw,
                                                       GraphicStateData* graphicState,
                                                       GraphicStateData* busyGraphicState)
    : PhaseMilestoneData(raw, graphicState), busyGraphicState(busyGraphicState) {}

void PhaseQuestSetAttributes::Apply(const RawObjectAttributes& raw) {
    BaseQuestSetAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawPhaseQuestSetAttributes&>(raw);
    generationsCount = record.generations_count.value_or(0);
    milestoneResourceId = record.milestone_resource_id;
    // Emptied first, so that applying another record replaces the milestones instead of adding to
    // them.
    milestones.clear();
    for (auto& one : record.milestones)
        milestones.push_back(
            New<PhaseQuestSetMilestoneData>(one, GetState(one.state_id).get(), GetState(one.state_busy_id).get()));
    // Milestones of equal amount keep the order of the record, because the sort is stable.
    std::ranges::stable_sort(milestones, {}, [](auto& milestone) { return milestone->amount; });
}

GraphicStateData* BaseQuestSetObjectData::GetDefaultConstructedState() const {
    return AttributesAs<BaseQuestSetAttributes>().idleState;
}

bool QuestSetObjectData::GetQuickAccessEnabled() const {
    auto* layout = As<QuestSetLayoutConfig>(AttributesAs<QuestSetAttributes>().layout);
    return layout && layout->GetQuickAccessEnabled();
}

std::unique_ptr<RawUserObjectData> QuestSetObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawQuestSetUserObjectData::quest_set, flipped);
}

void QuestWaveSetObjectAttributes::Apply(const RawObjectAttributes& raw) {
    SingleStateAttributes::Apply(raw);
    MilestoneProgressStates = dynamic_cast<const RawQuestWaveSetObjectAttributes&>(raw).milestone_progress_state;
    for (auto& entry : MilestoneProgressStates) graphicStates[entry.state_id] = GetState(entry.state_id);
}

GraphicStateData* QuestWaveSetObjectAttributes::GetGraphicState(int graphicStateId) const {
    auto* found = graphicStates.Find(graphicStateId);
    return found ? found->get() : nullptr;
}

GraphicStateData* QuestWaveSetObjectData::GetStateForPoints(int points) const {
    auto& own = AttributesAs<QuestWaveSetObjectAttributes>();
    auto& entries = own.MilestoneProgressStates;
    // Searches from the back for the highest entry already reached. With entries at 0, 10 and 25,
    // 12 points skip 25 and stop at 10. This relies on the record listing its entries by rising
    // points, since nothing sorts them here.
    auto reached = std::find_if(entries.rbegin(), entries.rend(), [=](auto& entry) { return entry.points <= points; });
    return reached == entries.rend() ? nullptr : own.GetGraphicState(reached->state_id);
}

GraphicStateData* QuestWaveSetObjectData::GetDefaultConstructedState() const {
    return AttributesAs<SingleStateAttributes>().state;
}

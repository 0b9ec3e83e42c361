/*
 * Turns the raw records of order boards into attributes and answers the board's questions from
 * them. Apply runs the base class first and then reads the record of its own type, so the shared
 * fields are filled before a derived class adds to them. Layouts and random choices are put off
 * until first asked for and then kept. A bad layout therefore shows as a DataError at the first
 * layout() call, not while the record is read.
 */
#include "data/objects/Orderboards.h"
#include "app/base/Translator.h"
#include "data/economy/RandomSets.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/objects/ObjectUpgrades.h"
#include "data/objects/PhaseMilestones.h"
#include "data/raw/TradeObjectAttributes.h"
#include "net/UserObjectData.h"

// Walks the upgrades from index 0 until GetNextUpgrade returns null, and labels the slots that
// come with them. With 2 slots at first and upgrades to 3 and then 5, the list holds {0, 0} twice,
// the first upgrade's label once and the second's twice.
std::vector<UpgradeLabel> SlottedObjectData::CreateLockSlotList() const {
    std::vector<UpgradeLabel> labels(AttributesAs<SlottedObjectAttributes>().slotCount);
    size_t count = labels.size();
    UpgradeLabel label;
    while (ObjectUpgrade* upgrade = GetNextUpgrade(label.upgradeIndex)) {
        // The label counts on even when an upgrade adds no slot, so it gives the upgrade's
        // position, while the index carries the walk to the next one.
        label = {label.upgradeLabel + 1, upgrade->index};
        const size_t next = dynamic_cast<SlottedObjectAttributes&>(*upgrade->attributes).slotCount;
        // The list grows but does not shrink. If an upgrade has fewer slots, count falls back with
        // it and the next rise labels those slots anew: with 3 at first, then 2 and 4, the last
        // two slots get the second upgrade's label.
        if (labels.size() < next) labels.resize(next);
        for (; count < next; ++count) labels[count] = label;
        count = next;
    }
    return labels;
}

void BaseOrderboardAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    // The cached choices are made from randoms, which changes below, so they have to be worked out
    // again.
    _randomChoices.reset();
    auto& record = dynamic_cast<const RawBaseOrderboarbAttributes&>(raw);
    stateIdle = GetState(record.idle_state_id);
    slotCount = record.slot_count.value_or(0);
    cooldownCancel = record.cooldown_cancel.value_or(0);
    cooldownComplete = record.cooldown_complete.value_or(0);
    rewardResourceId = record.reward_resource_id.value_or(0);
    rareRewardResourceId = record.rare_reward_resource_id.value_or(0);
    for (auto& sets : Need(record.complete_slot_randoms, "complete_slot_randoms"))
        randoms.insert(randoms.end(), sets.begin(), sets.end());
    if (!record.rare_color.empty()) rareOrderColor = record.rare_color;
    fakeGoalsConfig =
        record.fake_character_goals ? New<FakeCharacterGoalsConfig>(*record.fake_character_goals) : nullptr;
    layoutData = record.layout;
    rewardHolderFileId = record.reward_holder_file_id.value_or(0);
    commentators = record.commentators;
}

// Sorting by falling chance before dropping duplicates is what makes the likeliest choice of a
// resource survive. Chances of 10 and 25 for resource 7 and 40 for resource 3 come out as 40, then
// 25. Equal chances keep the order they came in.
const std::vector<Ref<RandomSetChoice>>& BaseOrderboardAttributes::randomChoices() {
    if (!_randomChoices) {
        auto choices = RandomSetChoice::GetRandomChoices(randoms, "");
        std::ranges::stable_sort(choices, std::greater(), [](auto& choice) { return choice->chance; });
        std::vector<Ref<RandomSetChoice>> best;
        for (auto& choice : choices)
            if (std::ranges::none_of(best, [&](auto& other) { return other->resourceId == choice->resourceId; }))
                best.push_back(choice);
        _randomChoices = std::move(best);
    }
    return *_randomChoices;
}

// The attributes keep the layout and hand out a plain pointer. If CreateLayout throws or gives
// nothing, _layout stays empty and the next call tries again.
OrderboardLayout* BaseOrderboardAttributes::layout() {
    if (!_layout) _layout = CreateLayout(layoutData);
    return _layout;
}

void OrderboardAttributes::Apply(const RawObjectAttributes& raw) {
    BaseOrderboardAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawOrderboardAttributes&>(raw);
    stateBusy = GetState(record.busy_state_id);
    bonusRewards = CostData::CreateRewards(record.bonus_rewards);
    bonusOrderCount = record.bonus_order_count.value_or(0);
}

Ref<OrderboardLayout> OrderboardAttributes::CreateLayout(
    const std::optional<RawBaseOrderboarbAttributesLayout>& data) const {
    if (!data) throw DataError("[orderboard] Layout config data must be not null");
    if (data->type == OrderboardLayout::TYPE_BASIC) return New<OrderboardLayout>();
    if (data->type == OrderboardLayout::TYPE_CHRISTMAS) return New<OrderboardChristmasLayout>(*data);
    throw DataError("[orderboard] Unknown layout config type [" + data->type + "]");
}

PhaseOrderboardAttributes::~PhaseOrderboardAttributes() = default;

void PhaseOrderboardAttributes::Apply(const RawObjectAttributes& raw) {
    BaseOrderboardAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawPhaseOrderboardAttributes&>(raw);
    milestones.clear();
    if (record.milestones.empty()) throw DataError("a phase orderboard needs milestones");
    for (auto& milestone : record.milestones)
        milestones.push_back(New<PhaseMilestoneData>(milestone, GetState(milestone.state_id)));
    // The record may list its milestones in any order; readers get them by rising amount, and
    // equal amounts keep their record order.
    std::ranges::stable_sort(milestones, {}, [](auto& milestone) { return milestone->amount; });
    milestoneResourceId = record.milestone_resource_id;
}

// Does not look at the type: whatever it says, a phase board gets this one layout.
Ref<OrderboardLayout> PhaseOrderboardAttributes::CreateLayout(
    const std::optional<RawBaseOrderboarbAttributesLayout>& data) const {
    if (!data) throw DataError("[phase_orderboard] Layout config data must be not null");
    return New<PhaseOrderboardLayout>(*data);
}

// Layouts

OrderboardChristmasLayout::OrderboardChristmasLayout(const RawBaseOrderboarbAttributesLayout& raw)
    : display_text(raw.display_text == 1),
      imageFileId(raw.image_file_id.value_or(0)),
      letterTextAlias(raw.letter_text_alias),
      letterSignatureAlias(raw.letter_signature_alias) {}
std::string OrderboardChristmasLayout::imageUrl() const { return Library::Instance().GetFilePath(imageFileId); }
std::string OrderboardChristmasLayout::letterText() const { return Translate(letterTextAlias); }
std::string OrderboardChristmasLayout::letterSignature() const { return Translate(letterSignatureAlias); }

static std::string FileUrl(int id) { return Library::Instance().GetFileUrl(id); }

// File ids become URLs right here, while texts stay aliases. The colour is expected without its
// hash sign: "ffcc00" gives "#ffcc00", and an empty one gives "#000000".
PhaseOrderboardLayout::PhaseOrderboardLayout(const RawBaseOrderboarbAttributesLayout& raw)
    : progressBarUrl(FileUrl(raw.progress_bar_file_id)),
      defaultMilestoneBoxUrl(FileUrl(raw.default_milestone_box_file_id)),
      backgroundUrl(FileUrl(raw.background_file_id)),
      amountBgColor("#" + (raw.amount_bg_color.empty() ? "000000" : raw.amount_bg_color)),
      textBoardTitleAlias(raw.text_board_title_alias),
      textBoardTitleCompleteStateAlias(raw.text_board_title_complete_state_alias),
      textBoardDescriptionAlias(raw.text_board_description_alias),
      textBoardDescriptionCompleteStateAlias(raw.text_board_description_complete_state_alias),
      progressTitleAlias(raw.progress_title_alias),
      milestonesHintAlias(raw.milestones_hint_alias) {}

// Definitions

GraphicStateData* BaseOrderboardObjectData::GetDefaultConstructedState() const {
    return AttributesAs<BaseOrderboardAttributes>().stateIdle;
}

// Names the usual reward alone, not the rare one. A resource that is not found throws, so the list
// does not carry a null.
std::vector<AbstractResourceData*> BaseOrderboardObjectData::GetProdResources() const {
    const int resourceId = AttributesAs<BaseOrderboardAttributes>().rewardResourceId;
    AbstractResourceData* resource = Library::Instance().GetResourceData(resourceId);
    if (!resource)
        throw DataError("Resource " + std::to_string(resourceId) + " not found for orderboard " + std::to_string(id));
    return {resource};
}

// The member pointer names the record type and field for this kind of board; phase boards override
// the method to name theirs.
std::unique_ptr<RawUserObjectData> BaseOrderboardObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawOrderboardUserObjectData::orderboard, flipped);
}
std::unique_ptr<RawUserObjectData> PhaseOrderboardObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawPhaseOrderboardUserObjectData::phase_orderboard, flipped);
}

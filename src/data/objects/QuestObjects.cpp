/*
 * Reads the raw records of quest unlockers and quest maps into typed attributes and checks on the
 * way what later code relies on. For an unlocker, Apply makes a reward config, whose constructor
 * makes the window layout; Register then links the unlocker to its character. For a map, Apply
 * builds the phases, and each phase builds its chains. Graphic states are looked up during Apply,
 * while file URLs and translated texts are worked out from stored ids and aliases when asked for.
 */
#include "data/objects/QuestObjects.h"
#include "app/base/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/raw/QuestObjectAttributes.h"
#include "foundation/MathUtils.h"
#include "net/UserObjectData.h"

static std::string Url(int fileId) { return Library::Instance().GetFileUrl(fileId); }

// Unlockers

StageRewardData::StageRewardData(const RawStageRewardData& raw)
    : stage(raw.stage),
      completeIconFileId(raw.complete_icon_file_id),
      activeIconFileId(raw.active_icon_file_id),
      hintAlias(raw.hint_alias) {}
std::string StageRewardData::completeIconUrl() const { return Url(completeIconFileId); }
std::string StageRewardData::activeIconUrl() const { return Url(activeIconFileId); }
std::string StageRewardData::hintText() const { return Translate(hintAlias); }

// Needs no progress config, so a record without one is accepted here but not by the event layout.
CharacterUnlockerBasicLayout::CharacterUnlockerBasicLayout(const RawUnlockLayoutConfig& raw)
    : goalImageFileId(raw.goal_image_file_id),
      goalTitleAlias(raw.goal_title_alias),
      goalDescriptionAlias(raw.goal_description_alias),
      stageAlias(raw.stage_alias),
      stageRewardAlias(raw.stage_reward_alias) {}

CharacterUnlockerEventLayout::CharacterUnlockerEventLayout(const RawUnlockLayoutConfig& raw)
    : backgroundFileId(raw.background_image_file_id),
      stageRewardAlias(raw.stage_reward_alias),
      stageRewardDescriptionAlias(raw.stage_reward_description_alias),
      goalHintDescriptionAlias(raw.goal_hint_description_alias),
      completedViewTitleAlias(raw.completed_view_title_alias),
      completedViewDescriptionAlias(raw.completed_view_description_alias),
      commentators(raw.commentators) {
    // The progress fields have no defaults of their own, so the body either sets them or throws,
    // and no half-filled layout gets out.
    if (!raw.progress_config) throw DataError("Progress config data must be not null");
    const ProgressConfig& progress = *raw.progress_config;
    progressFillFileId = progress.progress_fill_file_id;
    progressGlowFileId = progress.progress_glow_file_id;
    progressRewardFileId = progress.progress_reward_file_id;
    progressBackgroundFileId = progress.progress_background_file_id;
    delimiterTextureName = progress.delimiter_texture;
    for (auto& reward : progress.stage_rewards) stageRewards.emplace_back(reward);
}

// Looks for exactly this stage: with marks at 3 and 6, a stage of 4 gives null. The pointer leads
// into stageRewards, so it lasts no longer than the layout and is void once that list changes.
const StageRewardData* CharacterUnlockerEventLayout::GetStageReward(int stage) const {
    auto found = std::ranges::find(stageRewards, stage, &StageRewardData::stage);
    return found == stageRewards.end() ? nullptr : &*found;
}
std::string CharacterUnlockerEventLayout::backgroundUrl() const { return Url(backgroundFileId); }
std::string CharacterUnlockerEventLayout::progressFillUrl() const { return Url(progressFillFileId); }
std::string CharacterUnlockerEventLayout::progressGlowUrl() const { return Url(progressGlowFileId); }
std::string CharacterUnlockerEventLayout::progressRewardUrl() const { return Url(progressRewardFileId); }
std::string CharacterUnlockerEventLayout::progressBackgroundUrl() const { return Url(progressBackgroundFileId); }
std::string CharacterUnlockerEventLayout::rewardTitle() const { return Translate(stageRewardAlias); }
std::string CharacterUnlockerEventLayout::rewardDescription() const { return Translate(stageRewardDescriptionAlias); }
std::string CharacterUnlockerEventLayout::goalHintDescription() const { return Translate(goalHintDescriptionAlias); }
std::string CharacterUnlockerEventLayout::completedViewTitle() const { return Translate(completedViewTitleAlias); }
std::string CharacterUnlockerEventLayout::completedViewDescription() const {
    return Translate(completedViewDescriptionAlias);
}

// The three festive types share the event layout, and whatever other type the record names gets
// the basic one without an error. A missing layout is caught here because this runs first, from
// the base constructor.
Ref<QuestUnlockerLayoutConfig> QuestUnlockerConfig::CreateLayoutConfig(const RawUnlockConfig& raw) {
    if (!raw.layout) throw DataError("Layout config data must be not null");
    for (const char* festive : {QuestUnlockerType::TYPE_HALLOWEEN, QuestUnlockerType::TYPE_THANKSGIVING_DAY,
                                QuestUnlockerType::TYPE_CHRISTMAS})
        if (raw.layout->type == festive) return New<CharacterUnlockerEventLayout>(*raw.layout);
    return New<CharacterUnlockerBasicLayout>(*raw.layout);
}

// The base constructor comes first and throws when the layout is missing, which is why the
// initialisers below can read through raw.layout without a check.
CharacterUnlockerConfig::CharacterUnlockerConfig(const RawUnlockConfig& raw)
    : QuestUnlockerConfig(raw),
      characterId(raw.character_id),
      goalImageFileId(raw.layout->goal_image_file_id),
      goalTitleAlias(raw.layout->goal_title_alias),
      goalDescriptionAlias(raw.layout->goal_description_alias),
      stageAlias(raw.layout->stage_alias),
      stageRewardAlias(raw.layout->stage_reward_alias) {}

// Stricter than the choice of layout: a type other than the two known ones throws.
static Ref<QuestUnlockerConfig> CreateRewardConfig(const std::optional<RawUnlockConfig>& raw) {
    if (!raw) throw DataError("Unlock config data must be not null");
    if (raw->type == QuestUnlockerAttributes::CHARACTER) return New<CharacterUnlockerConfig>(*raw);
    if (raw->type == QuestUnlockerAttributes::RESOURCE) return New<ResourceUnlockerConfig>(*raw);
    throw DataError("Unknown unlocker config type [" + raw->type + "]");
}

void QuestUnlockerAttributes::Apply(const RawObjectAttributes& raw) {
    SingleStateAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawQuestUnlockerAttributes&>(raw);
    startQuestId = record.start_quest_id;
    rewardConfig = CreateRewardConfig(record.unlock_config);
    // Looks the state up now and keeps its id beside it, because the entries are searched by quest
    // id as well as by state id.
    for (const StateProgress& progress : record.quest_progress_states)
        questProgressStates.push_back({progress.quest_id, progress.state_id, GetState(progress.state_id)});
}

std::unique_ptr<RawUserObjectData> QuestUnlockerData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawQuestUnlockerUserData::quest_unlocker, flipped);
}

void QuestUnlockerData::Register() {
    // The calls in the header go through rewardConfig without testing it, so an unlocker that has
    // none must stop here.
    if (!own().rewardConfig) throw DataError("the unlocker has no reward");
    SingleStateObjectData::Register();
    // The cast gives null for a reward of another kind, so a resource unlocker is not linked to a
    // character. When the library returns no character, the link is left out without an error, so
    // characters have to be loaded before their unlockers register.
    auto* reward = As<CharacterUnlockerConfig>(own().rewardConfig);
    auto* character = reward ? Library::Instance().GetCharacterData(reward->characterId) : nullptr;
    if (character) character->AddUnlocker(this);
}

// Null means that this quest has no entry. With two entries for one quest, the first in the list
// wins.
GraphicStateData* QuestUnlockerData::GetGraphicStateForQuest(int questId) const {
    auto found = std::ranges::find(own().questProgressStates, questId, &QuestProgressData::questId);
    return found == own().questProgressStates.end() ? nullptr : found->state.get();
}
// Searches the same entries by state id, but an id that is not listed falls back to the inherited
// single state instead of null.
GraphicStateData* QuestUnlockerData::GetGraphicState(int stateId) const {
    auto found = std::ranges::find(own().questProgressStates, stateId, &QuestProgressData::stateId);
    return found == own().questProgressStates.end() ? own().state.get() : found->state.get();
}

// Maps

std::string QuestChainData::iconUrl() const { return Url(iconFileId); }
std::string QuestChainData::backgroundUrl() const { return Url(backgroundFileId); }
std::string QuestChainData::rewardIconUrl() const { return Url(rewardIconFileId); }
std::string QuestPhaseData::backgroundUrl() const { return Url(backgroundFileId); }
std::string QuestMapObjectAttributes::finishedStateImageUrl() const { return Url(finishedStateFileId); }

QuestChainData QuestMapObjectAttributes::CreateChain(const RawQuestChainData& raw) const {
    // An id of 0 skips the lookup and leaves an empty Ref, which is how a chain shows that it has
    // no state of its own.
    auto own = [this](int id) { return id ? GetState(id) : Ref<GraphicStateData>(); };
    const RawPosition place = raw.reward_icon_position.value_or(RawPosition());
    // Designated initialisers must follow the order in which the struct declares its fields, so a
    // field moved there has to move here too.
    return {.index = raw.index,
            .startQuestId = raw.start_quest_id.value_or(0),
            .arrowColor = ColorUtil::HexToColor(raw.arrow_color, Color::Hex(0xFFF2D1)),
            .backgroundFileId = raw.background_file_id.value_or(0),
            .iconFileId = raw.icon_file_id.value_or(0),
            .rewardIconFileId = raw.reward_icon_file_id.value_or(0),
            .nameAlias = raw.name,
            .descriptionAlias = raw.description,
            .rewardIconPosition = {static_cast<float>(place.x), static_cast<float>(place.y)},
            .rewards = CostData::CreateRewards(raw.rewards),
            .state = own(raw.state_id),
            .failedState = own(raw.failed_state_id)};
}

QuestPhaseData QuestMapObjectAttributes::CreatePhase(const RawQuestPhaseData& raw) const {
    // A phase that gets past this check has at least one chain.
    if (raw.quest_chains.empty()) throw DataError("[quest map] Empty quest chain");
    // The normal state is looked up whatever its id, the failed one just for ids above 0. The two
    // lists start empty because their entries are converted one by one below.
    QuestPhaseData phase{
        .index = raw.index,
        .time = raw.time,
        .prolongEnabledTime = raw.prolong_enabled_time,
        .prolongConfigs = {},
        .reactivateTime = raw.reactivate_time,
        .reactivateCosts = CostData::CreatePremiumCosts(raw.reactivate_costs, "beginning a map's phase again"),
        .randomizeQuestChain = raw.randomize_quest_chain == 1,
        .state = GetState(raw.state_id),
        .failedState = raw.failed_state_id > 0 ? GetState(raw.failed_state_id) : Ref<GraphicStateData>(),
        .backgroundFileId = raw.background_file_id,
        .questChains = {},
        .nameAlias = raw.name,
        .shortDescription = raw.short_description,
        .startStateDescription = raw.start_state_description,
        .startStateShortDescription = raw.start_state_short_description,
        .completeStateDescription = raw.complete_state_description,
        .completeStateShortDescription = raw.complete_state_short_description,
        .reactivateDescription = raw.reactivate_description};
    for (auto& prolong : raw.prolong_config)
        phase.prolongConfigs.push_back(
            {prolong.time, CostData::CreatePremiumCosts(prolong.costs, "more time for a map's phase")});
    for (auto& chain : raw.quest_chains) phase.questChains.push_back(CreateChain(chain));
    return phase;
}

void QuestMapObjectAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawQuestMapObjectAttributes&>(raw);
    // Thrown before this class changes a field, so phases from an earlier Apply stay as they were.
    if (record.quest_phases.empty()) throw DataError("[quest map] Empty array of quest phase");
    cyclical = record.cyclical == 1;
    finishedState = GetState(record.finished_state_id);
    finishedStateFileId = record.finished_state_image_file_id.value_or(0);
    finishedStateTextAlias = record.finished_state_text_alias;
    savePassedChains = record.save_passed_chains == 1;
    showStageProgress = record.show_stage_progress == 1;
    stageAlias = record.stage_alias;
    questBackgroundTexture = record.quests_background_texture;
    // Emptied first so that a second Apply replaces the phases instead of adding to them.
    questPhases.clear();
    for (auto& phase : record.quest_phases) questPhases.push_back(CreatePhase(phase));
}

// A map starts with the look of its first phase. A successful Apply leaves at least one, so the
// null is for attributes that are not filled yet.
GraphicStateData* QuestMapObjectData::GetDefaultConstructedState() const {
    return phases().empty() ? nullptr : phases().front().state.get();
}

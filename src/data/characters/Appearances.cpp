/*
 * Turns raw outfits, skins and appearances into finished data, with file ids resolved to addresses
 * and state names to graphic states. A skin looks up its outfit in the library while it is being
 * built, so the outfits have to be loaded before the skins. Optional numbers that are missing
 * become 0, which the rest of the code reads as "none". Lookups of skins and states are linear
 * scans that give null when nothing fits.
 */
#include "data/characters/Appearances.h"
#include "app/base/Translator.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"

static std::string FileUrl(std::optional<int> fileId) { return Library::Instance().GetFileUrl(fileId); }
// Makes 0 count as no file: 5 stays 5, while 0 and a missing id both become an empty optional.
static std::optional<int> NotZero(std::optional<int> fileId) { return fileId.value_or(0) ? fileId : std::nullopt; }

// The image id is kept as 0 when there is none, but the address is made from the raw id through
// NotZero, so that 0 is never looked up as a file.
OutfitData::OutfitData(const RawOutfitData& raw)
    : id(raw.id),
      costs(CostData::CreateCosts(raw.costs)),
      requiredQuestIds(raw.required_quest_ids),
      descriptionAlias(raw.description),
      researchTitleAlias(raw.research_title),
      level(raw.level.value_or(0)),
      eventId(raw.event_id.value_or(0)),
      episodeId(raw.episode_id.value_or(0)),
      seasonId(raw.season_id.value_or(0)),
      requiredResourceId(raw.required_resource_id.value_or(0)),
      researchId(raw.research_id.value_or(0)),
      vipLevel(raw.vip_level.value_or(0)),
      researchImageFileId(raw.research_icon_file_id.value_or(0)),
      researchIconUrl(FileUrl(NotZero(raw.research_icon_file_id))) {}

std::string OutfitData::GetDescription() const { return Translate(descriptionAlias); }

// The outfit is found through the outfitId member, which works because outfitId is declared before
// outfit. If the library gives null, the skin counts as free and has no requirements.
SkinData::SkinData(const RawSkins& raw, GraphicLayerHelper* layers)
    : id(raw.id),
      alias(raw.alias),
      previewFileId(raw.preview_file_id),
      previewFileUrl(FileUrl(raw.preview_file_id)),
      outfitId(raw.outfit_id.value_or(0)),
      index(raw.index.value_or(0)),
      outfit(Library::Instance().GetOutfitById(outfitId)),
      effectConfig(raw.effect_config) {
    // One helper resolves all the states of this skin. It is local to the constructor, so the
    // sound flags and atlas ids are copied from it at the end.
    auto states = New<GraphicStateHelper>(raw.states, layers);
    stateIdle = states->GetGraphicState(raw.state_idle);
    stateGoS = states->GetGraphicState(raw.state_go_s);
    stateGoSE = states->GetGraphicState(raw.state_go_se);
    stateGoE = states->GetGraphicState(raw.state_go_e);
    stateGoNE = states->GetGraphicState(raw.state_go_ne);
    stateGoN = states->GetGraphicState(raw.state_go_n);
    stateSwimSE = states->GetGraphicState(raw.state_swim_se);
    stateSwimNE = states->GetGraphicState(raw.state_swim_ne);
    stateWaterIdle = states->GetGraphicState(raw.state_water_idle);
    stateWaterWork = states->GetGraphicState(raw.state_water_work);
    stateCollect = states->GetGraphicState(raw.state_collect);
    stateCut = states->GetGraphicState(raw.state_cut);
    // Written without a null check: it relies on the helper returning an object even if the raw
    // record has no cut state.
    stateCut->animateTarget = true;
    statePick = states->GetGraphicState(raw.state_pick);
    stateBuild = states->GetGraphicState(raw.state_build);
    stateTalk = states->GetGraphicState(raw.state_talk);
    stateHungry = states->GetGraphicState(raw.state_hungry);
    hasStateSounds = states->hasStateSounds;
    hasLayerSounds = states->hasLayerSounds;
    atlasIds = states->atlasesIds;
}

SkinData::~SkinData() = default;

// Maps names to members through a table of member pointers, built once and shared by all skins. A
// new state needs a row here as well as its field and its line in the constructor, or it can't be
// found by name.
GraphicStateData* SkinData::GetState(const std::string& name) const {
    static const std::pair<std::string_view, Ref<GraphicStateData> SkinData::*> states[] = {
        {"idle", &SkinData::stateIdle},           {"goS", &SkinData::stateGoS},
        {"goSE", &SkinData::stateGoSE},           {"goE", &SkinData::stateGoE},
        {"goNE", &SkinData::stateGoNE},           {"goN", &SkinData::stateGoN},
        {"swimSE", &SkinData::stateSwimSE},       {"swimNE", &SkinData::stateSwimNE},
        {"waterIdle", &SkinData::stateWaterIdle}, {"waterWork", &SkinData::stateWaterWork},
        {"collect", &SkinData::stateCollect},     {"cut", &SkinData::stateCut},
        {"pick", &SkinData::statePick},           {"build", &SkinData::stateBuild},
        {"talk", &SkinData::stateTalk},           {"hungry", &SkinData::stateHungry},
    };
    // Works on a copy and lowers only the first letter: "GoSE" becomes "goSE" and is found, but
    // "GOSE" becomes "gOSE" and is not. The cast to unsigned char is needed because tolower is
    // undefined for negative char values.
    std::string own = name;
    // directions come as "GoSE"
    if (!own.empty()) own[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(own[0])));
    for (auto& [known, state] : states)
        if (known == own) return this->*state;
    return nullptr;
}

// A missing miniature or icon is looked up as file 0, while a missing panel icon is passed on as
// no file at all. The addresses are made from the id members, so those must be initialized first.
AppearanceData::AppearanceData(const RawAppearance& raw)
    : id(raw.id),
      alias(raw.alias),
      gender(raw.gender),
      index(raw.index),
      miniatureFileId(raw.miniature_file_id.value_or(0)),
      iconFileId(raw.icon_file_id.value_or(0)),
      panelIconFileId(raw.panel_icon_file_id.value_or(0)),
      miniatureFileUrl(FileUrl(miniatureFileId)),
      iconFileUrl(FileUrl(iconFileId)),
      panelIconUrl(FileUrl(NotZero(panelIconFileId))),
      costs(CostData::CreateCosts(raw.costs)) {}

AppearanceData::~AppearanceData() = default;

// Free is decided by the skin's outfit; among several free skins the first in the list wins.
SkinData* AppearanceData::GetDefaultSkin() const {
    for (auto& skin : skins)
        if (skin->isFree()) return skin;
    return nullptr;
}

// Skins without an outfit carry 0, so asking for 0 finds the first of those.
SkinData* AppearanceData::GetSkinByOutfitId(int outfitId) const {
    for (auto& skin : skins)
        if (skin->outfitId == outfitId) return skin;
    return nullptr;
}

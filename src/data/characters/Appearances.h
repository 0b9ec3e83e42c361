/*
 * Describes how a character can look, in three layers: an appearance owns its skins, and a skin
 * points to the outfit that sets its price and requirements. A skin without an outfit is free, and
 * its accessors answer with 0 or empty values, so callers needn't check the outfit themselves.
 * Whether something is free is asked separately of the appearance and of the skin. Default looks
 * are found by taking the first free entry at each level.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/Forward.h"
#include "data/economy/CostData.h"
#include "data/raw/Characters.h"
#include "engine/core/Object.h"

class GraphicStateData;

// What makes a skin available.
class OutfitData : public Object {
public:
    explicit OutfitData(const RawOutfitData& raw);
    // Looks at costs, resource and research only. An outfit with vipLevel 3, or with required
    // quests, still counts as free if these three are empty.
    bool isFree() const { return costs.empty() && !requiredResourceId && !researchId; }
    bool hasUnlockingQuest() const { return !requiredQuestIds.empty(); }
    // The same translated text as the description; the research title isn't used for it.
    std::string title() const { return GetDescription(); }
    std::string GetDescription() const;
    const std::string& iconUrl() const { return researchIconUrl; }

    const int id;
    const std::vector<CostData> costs;
    const std::vector<int> requiredQuestIds;
    const std::string descriptionAlias, researchTitleAlias;
    const int level, eventId, episodeId, seasonId, requiredResourceId, researchId, vipLevel, researchImageFileId;
    const std::string researchIconUrl;
};

// The animated states of a character in one outfit. None of them is missing: an empty one stands in.
class SkinData : public Object {
public:
    SkinData(const RawSkins& raw, GraphicLayerHelper* layers);
    ~SkinData() override;
    // "goNE", "idle", "waterWork", ...; none for other names
    GraphicStateData* GetState(const std::string& name) const;
    static std::string GetIdleStateName(bool isWaterUnderCharacter) {
        return isWaterUnderCharacter ? "waterIdle" : "idle";
    }
    static std::string GetHungryStateName() { return "hungry"; }
    // Takes only the exact spelling "waterWork". GetState would also accept "WaterWork", so the
    // two can differ on the same name.
    bool hasWaterWorkState(const std::string& name) const { return name == "waterWork" && stateWaterWork; }
    bool hasEffect() const { return effectConfig.has_value(); }

    bool isFree() const { return !outfit || outfit->isFree(); }
    // Returned by value, as there is no stored list to refer to when the outfit is null. Keep the
    // result in a variable instead of calling this repeatedly in a loop.
    std::vector<CostData> costs() const { return outfit ? outfit->costs : std::vector<CostData>(); }
    std::vector<int> requiredQuestIds() const { return outfit ? outfit->requiredQuestIds : std::vector<int>(); }
    std::string description() const { return outfit ? outfit->GetDescription() : ""; }
    int requiredResearchId() const { return outfit ? outfit->researchId : 0; }
    int level() const { return outfit ? outfit->level : 0; }
    int eventId() const { return outfit ? outfit->eventId : 0; }
    int episodeId() const { return outfit ? outfit->episodeId : 0; }
    int seasonId() const { return outfit ? outfit->seasonId : 0; }
    int requiredResourceId() const { return outfit ? outfit->requiredResourceId : 0; }
    int vipLevel() const { return outfit ? outfit->vipLevel : 0; }

    const int id;
    const std::string alias;
    const std::optional<int> previewFileId;
    const std::string previewFileUrl;
    // Must stay above outfit: members are initialized in the order they are declared, and the
    // outfit is looked up with this id.
    const int outfitId, index;
    // Not owned; the outfit has to live as long as the skin. Null means that nothing is required.
    OutfitData* outfit = nullptr;
    const std::optional<EffectConfig> effectConfig;
    // GetState reaches these by name through its table, so renaming one means changing the table
    // too.
    Ref<GraphicStateData> stateIdle, stateGoS, stateGoSE, stateGoE, stateGoNE, stateGoN, stateSwimSE, stateSwimNE,
        stateWaterIdle, stateWaterWork;
    Ref<GraphicStateData> stateCollect, stateCut, statePick, stateBuild, stateTalk, stateHungry;
    bool hasStateSounds = false, hasLayerSounds = false;
    std::vector<int> atlasIds;
};

// A body of a character, with its skins.
class AppearanceData : public Object {
public:
    explicit AppearanceData(const RawAppearance& raw);
    ~AppearanceData() override;
    // Depends on the appearance's own costs alone. A free appearance may still have no free skin,
    // and then GetDefaultSkin gives null.
    bool isFree() const { return costs.empty(); }
    SkinData* GetDefaultSkin() const;  // the first free one
    SkinData* GetSkinByOutfitId(int outfitId) const;

    const int id;
    const std::string alias, gender;
    // These ids must stay declared above the addresses, which the constructor makes from them.
    const int index, miniatureFileId, iconFileId, panelIconFileId;
    const std::string miniatureFileUrl, iconFileUrl, panelIconUrl;
    const std::vector<CostData> costs;
    // Empty after construction and filled from outside. The order decides which free skin is the
    // default.
    std::vector<Ref<SkinData>> skins;
};

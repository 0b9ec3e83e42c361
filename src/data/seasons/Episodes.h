#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/Forward.h"
#include "data/characters/HiringPlans.h"
#include "data/economy/CostData.h"
#include "data/raw/Episodes.h"

struct GeneratorConfig {
    int cycleTime;
};  // in seconds

// The library fills in the links.
struct EpisodeUIConfig {
    explicit EpisodeUIConfig(const RawEpisodeUI& raw)
        : iconFileId(raw.icon_file_id),
          coverImageFileId(raw.cover_image_file_id),
          contextImageFileId(raw.context_image_file_id),
          achievementBgrImageFileId(raw.achievement_bgr_image_file_id),
          prolongCharacterImageFileId(raw.prolong_character_image_file_id),
          questColorId(raw.quest_color_id.value_or(0)) {}

    std::optional<int> iconFileId, coverImageFileId, contextImageFileId, achievementBgrImageFileId,
        prolongCharacterImageFileId;
    int questColorId;
    std::string iconUrl, coverImageUrl, contextImageUrl, achievementBgrImageUrl, prolongCharacterImageUrl;
};

// A story on a location of its own. Dates are Unix times; 0 is none.
class EpisodeData : public Object {
public:
    explicit EpisodeData(const RawEpisodeData& raw);

    bool hasGenerator() const { return generatorConfig.has_value(); }
    bool canProlong() const { return !prolongPlans.empty(); }
    bool hasProgressQuests() const { return !progressQuestIds.empty(); }
    bool hasStartDate() const { return startDate > 0; }
    bool hasEndDate() const { return endDate > 0; }
    bool hasAvailableDateLimit() const { return hasStartDate() || hasEndDate(); }
    bool isEndless() const { return !time && !endTime; }
    std::string GetFormattedAvailableDate() const;

    const int id;
    const int parentId;  // opens this one once it has the parentStatus
    const std::string parentStatus;
    const std::string alias, descriptionAlias;
    std::string name;
    const int startDate, endDate, endTime, time, areaId;
    const std::vector<CostData> startCosts;
    const int level;
    const std::vector<int> requiredQuestIds, progressQuestIds;
    std::vector<Ref<ProlongEntityPlanData>> prolongPlans;  // the shortest first
    const bool permanentAccess, enabled, stickerNew, stickerBestChoice;
    const int afterCompleteTime, completeQuestId, categoryId;
    std::optional<GeneratorConfig> generatorConfig;
    std::optional<EpisodeUIConfig> uiConfig;
    LocationData* location = nullptr;  // of areaId; the library sets it
};

class EpisodePageData : public Object {
public:
    explicit EpisodePageData(const RawEpisodeCategoryUiPageData& raw)
        : index(raw.index), backgroundFileId(raw.background_file_id), episodeIds(raw.episode_ids) {}
    std::string backgroundFileUrl() const;

    const int index, backgroundFileId;
    const std::vector<int> episodeIds;
};

class EpisodeCategoryData : public Object {
public:
    explicit EpisodeCategoryData(const RawEpisodeCategoryData& raw);
    std::string GetName() const;

    const int id, index;
    const std::string alias, iconUrl;
    std::vector<Ref<EpisodePageData>> episodePages;
};

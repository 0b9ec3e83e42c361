#include "data/seasons/Episodes.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"

EpisodeData::EpisodeData(const RawEpisodeData& raw)
    : id(raw.id),
      parentId(raw.parent_id),
      parentStatus(raw.parent_status),
      alias(raw.alias),
      descriptionAlias(raw.description_alias),
      startDate(raw.start_date),
      endDate(raw.end_date),
      endTime(raw.end_time.value_or(0)),
      time(raw.time.value_or(0)),
      areaId(raw.area_id),
      startCosts(CostData::CreateCosts(raw.start_costs)),
      level(raw.level),
      requiredQuestIds(raw.required_quest_ids),
      progressQuestIds(raw.progress_quest_ids),
      permanentAccess(raw.permanent_access == 1),
      enabled(raw.enabled == 1),
      stickerNew(raw.sticker_new == 1),
      stickerBestChoice(raw.sticker_best_choice == 1),
      afterCompleteTime(raw.after_complete_time),
      completeQuestId(raw.complete_quest_id),
      categoryId(raw.category_id) {
    if (parentId && parentStatus.empty()) throw DataError("Parent episode status must be set");
    for (auto& plan : raw.prolong) prolongPlans.push_back(New<ProlongEntityPlanData>(plan));
    std::ranges::stable_sort(prolongPlans, {}, [](auto& plan) { return plan->time(); });
    if (raw.generator) generatorConfig = GeneratorConfig{raw.generator->cycle_time};
    if (raw.ui) uiConfig.emplace(*raw.ui);
}

std::string EpisodeData::GetFormattedAvailableDate() const {
    const std::string start = StringUtils::ConvertUnixTimeToDate(startDate),
                      end = StringUtils::ConvertUnixTimeToDate(endDate);
    if (hasStartDate() && hasEndDate()) return start + " - " + end;
    if (hasStartDate()) return Translate("ui_episode_available_from") + ": " + start;
    if (hasEndDate()) return Translate("ui_episode_available_until") + ": " + end;
    return "";
}

std::string EpisodePageData::backgroundFileUrl() const { return Library::Instance().GetFileUrl(backgroundFileId); }

EpisodeCategoryData::EpisodeCategoryData(const RawEpisodeCategoryData& raw)
    : id(raw.id), index(raw.index), alias(raw.alias), iconUrl(Library::Instance().GetFileUrl(raw.icon_file_id)) {
    for (auto& page : Need(raw.ui_pages, "ui_pages")) episodePages.push_back(New<EpisodePageData>(page));
    std::ranges::stable_sort(episodePages, {}, &EpisodePageData::index);
}

std::string EpisodeCategoryData::GetName() const { return Translator::Translate(alias, {}, false); }

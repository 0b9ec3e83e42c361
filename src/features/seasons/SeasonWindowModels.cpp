/*
 * Gives the season's windows their translated texts and the reminders their lists. A header is
 * translated once, when the model is made, while descriptions and the task title are translated at
 * each request. Both reminders answer through GetReward, one with the earned levels and the other
 * with the perks.
 */
#include "features/seasons/SeasonWindowModels.h"
#include "app/base/Translator.h"
#include "features/seasons/SeasonCategories.h"
#include "features/seasons/pass/SeasonLevels.h"

SeasonWindowModel::SeasonWindowModel(SeasonModel* season, const char* type, const std::string& headerAlias)
    : WindowBaseModel(type), season(season) {
    // The field belongs to the base, so it can't be set in the initializer list.
    _headerText = Translate(headerAlias);
}

std::string SeasonPassInfoWindowModel::GetDescription() const { return Translate(GetDescriptionAlias()); }

std::string SeasonTaskWindowModel::titleText() const { return Translate("ui_season_all_completed_tasks"); }

RenderableScrollerDelegate::Data SeasonPremiumPassReminderWindowModel::GetReward() const {
    RenderableScrollerDelegate::Data levels;
    for (auto& level : season->GetEarnedLevelModels()) levels.emplace_back(level.get());
    return levels;
}

SeasonPassPerkReminderWindowModel::SeasonPassPerkReminderWindowModel(SeasonModel* season)
    : SeasonPremiumPassReminderWindowModel(season, "season_pass_perk_reminder",
                                           "ui_season_pass_perk_reminder_window_header") {}

RenderableScrollerDelegate::Data SeasonPassPerkReminderWindowModel::GetReward() const {
    return SeasonPerkEntry::AllOf(season);
}

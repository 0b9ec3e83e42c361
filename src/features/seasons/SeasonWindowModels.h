/*
 * Describes the windows of a season: the pass, the finished tasks, the announcements and the
 * offers of the premium pass. The concrete models hand their window type and header alias up to
 * the shared base, which translates the header and keeps the season. Announcements differ in the
 * description alias they supply, reminders in the list they return.
 */
#pragma once
#include "features/seasons/SeasonModel.h"
#include "ui/scrollers/Scroller.h"
#include "ui/windows/WindowBaseModel.h"

// A window of a season, which keeps its model.
class SeasonWindowModel : public WindowBaseModel {
public:
    // The header comes as a translation key, not as finished text.
    SeasonWindowModel(SeasonModel* season, const char* type, const std::string& headerAlias);
    const SeasonDataUIConfig& uiConfig() const { return season->ui(); }

    // Not owned, so the season must outlive the window. SeasonsHandler closes the windows before
    // it disposes of a season.
    SeasonModel* const season;
};

// Its header is the season's own alias, where the other windows here use a fixed one.
class SeasonPassWindowModel : public SeasonWindowModel {
public:
    explicit SeasonPassWindowModel(SeasonModel* season)
        : SeasonWindowModel(season, "season_pass", season->ui().alias) {}

    std::string activeCategoryName;  // the tab that the next drawing opens

protected:
    void AfterWindowOpened() override { season->AfterSeasonPassWindowOpen(); }
};

// The tasks that are done.
class SeasonTaskWindowModel : public SeasonWindowModel {
public:
    explicit SeasonTaskWindowModel(SeasonModel* season)
        : SeasonWindowModel(season, "season_global_task", "ui_season_global_task_window") {}
    std::string titleText() const;
};

// Announcements

class SeasonPassInfoWindowModel : public SeasonWindowModel {
public:
    using SeasonWindowModel::SeasonWindowModel;
    // Translates the alias that the subclass gives. It is asked for on demand because a base
    // constructor couldn't reach the subclass's override yet.
    std::string GetDescription() const;

protected:
    virtual std::string GetDescriptionAlias() const = 0;
};

// The text comes from the season's config, so each season can greet the player in its own words
// under a common header.
class SeasonPassStartWindowModel : public SeasonPassInfoWindowModel {
public:
    explicit SeasonPassStartWindowModel(SeasonModel* season)
        : SeasonPassInfoWindowModel(season, "season_pass_start", "ui_season_pass_start_window_header") {}

protected:
    std::string GetDescriptionAlias() const override { return uiConfig().startSeasonDescriptionAlias; }
};

// Built like the start window, but with the config's text for a season still to come.
class SeasonPassUpcomingWindowModel : public SeasonPassInfoWindowModel {
public:
    explicit SeasonPassUpcomingWindowModel(SeasonModel* season)
        : SeasonPassInfoWindowModel(season, "season_pass_upcoming", "ui_season_pass_upcoming_window_header") {}

protected:
    std::string GetDescriptionAlias() const override { return uiConfig().upcomingSeasonDescriptionAlias; }
};

// Offers of the premium pass

class SeasonPremiumPassProductWindowModel : public SeasonWindowModel {
public:
    explicit SeasonPremiumPassProductWindowModel(SeasonModel* season)
        : SeasonWindowModel(season, "season_premium_pass_product", "ui_season_premium_pass_product_window_header") {}
};

// With what the pass would bring at once.
class SeasonPremiumPassReminderWindowModel : public SeasonWindowModel {
public:
    explicit SeasonPremiumPassReminderWindowModel(SeasonModel* season)
        : SeasonWindowModel(season, "season_premium_pass_reminder", "ui_season_premium_pass_reminder_window_header") {}
    // Virtual, so that code holding the base type gets the perks from the perk reminder and the
    // levels otherwise.
    virtual RenderableScrollerDelegate::Data GetReward() const;

protected:
    // Lets a subclass bring its own window type and header, which the public constructor fixes.
    SeasonPremiumPassReminderWindowModel(SeasonModel* season, const char* type, const char* header)
        : SeasonWindowModel(season, type, header) {}
};

// Remains a premium pass reminder to its users, with another type, header and list.
class SeasonPassPerkReminderWindowModel : public SeasonPremiumPassReminderWindowModel {
public:
    explicit SeasonPassPerkReminderWindowModel(SeasonModel* season);
    RenderableScrollerDelegate::Data GetReward() const override;
};

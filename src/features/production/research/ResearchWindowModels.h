/*
 * Holds the data of two windows: the research centre's, which can open on a given research, and
 * the one that announces a completed research with its loot. Both just carry what they are given
 * and supply a translated header.
 */
#pragma once
#include "app/base/Translator.h"
#include "features/production/research/ResearchModel.h"
#include "features/rewards/RewardWindowModels.h"
#include "world/windows/ObjectWindowModels.h"

class ResearchWindowModel : public UpgradableObjectWindowModel {
public:
    ResearchWindowModel(ObjectModel* target, ResearchModel* activeResearch)
        : UpgradableObjectWindowModel(target, "research_center"), activeResearch(activeResearch) {}
    std::string headerText() const override { return Translate("ui_window_header_research_center"); }

    // Not const, unlike the fields of the window below, so it can be cleared after its one use.
    Ref<ResearchModel> activeResearch;  // to open on, once
    bool showArrowPointer = false;      // at its start button
};

// The gains are the player's when it closes.
class ReseachCompleteWindowModel : public WindowBaseModel {
public:
    ReseachCompleteWindowModel(ResearchModel* research, std::string locationUrl, std::vector<Ref<LootModel>> rewards,
                               GetRewardsCommand* getRewardsCommand)
        : WindowBaseModel("complete_research"),
          research(research),
          locationUrl(std::move(locationUrl)),
          rewards(std::move(rewards)),
          getRewardsCommand(getRewardsCommand) {}
    std::string headerText() const override { return Translate("ui_window_header_complete_research"); }

    const Ref<ResearchModel> research;
    const std::string locationUrl;
    const std::vector<Ref<LootModel>> rewards;
    // Merely stored: constructing the window doesn't send it.
    const Ref<GetRewardsCommand> getRewardsCommand;
};

/*
 * Turns the player's dealings with a research centre into server commands and windows. The start,
 * skip and use actions send their command from AfterExecute, while the window actions open a
 * ResearchWindowModel on the active or a given research. Completion has two steps: UpdateResources
 * books the costs and sets the gains and the research aside, then OnHandleComplete presents them.
 */
#include "features/production/research/ResearchActions.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/ProductionCommands.h"
#include "features/production/research/ResearchHandler.h"
#include "features/production/research/ResearchWindowModels.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/ObjectCommands.h"
#include "world/characters/work/SendHelpers.h"
#include "world/locations/ILocationHandler.h"

namespace {
// The target must be a research centre: for an object of another type the reference cast throws
// std::bad_cast.
ResearchCenterObjectModel& Centre(ObjectModel* target) { return dynamic_cast<ResearchCenterObjectModel&>(*target); }

class ResearchStartCommand : public ProductionCommand {
public:
    ResearchStartCommand(ObjectModel* centre, int researchId, const std::vector<int>& workerIds)
        : ProductionCommand(CommonCommandTypes::RESEARCH_START, centre,
                            {{"research_id", researchId}, {"worker_ids", workerIds}}) {
        // The ids in the payload and those given to SendHelpers are the same list and have to stay
        // so.
        SendHelpers(this, workerIds);
    }
};

class ResearchSkipCommand : public ProductionCommand {
public:
    explicit ResearchSkipCommand(ObjectModel* centre) : ProductionCommand(CommonCommandTypes::RESEARCH_SKIP, centre) {}
};

// Its gains wait in the window that tells what the research has unlocked.
class ResearchCompleteCommand : public ProductionCommand {
public:
    explicit ResearchCompleteCommand(ObjectModel* centre)
        : ProductionCommand(CommonCommandTypes::OBJECT_USE, centre), centre(centre) {}

protected:
    // The reply's objects come later and leave the centre empty.
    void UpdateResources(AppliedCostData* appliedCosts) override {
        // Only the costs are booked here; the gains are held back for OnHandleComplete.
        userData->UpdateResourceCosts(appliedCosts->negativeCosts);
        gains = appliedCosts->MergePositiveCosts();
        activeResearch = As<ResearchModel>(Centre(centre).activeResearch());
    }
    void OnHandleComplete() override {
        auto* resources = userData->resourcesHandler();
        const auto loot = resources->GetLootModelsForLoot(gains, true);
        auto* researches = As<ResearchHandler>(userData->researchHandler());
        // The window needs both a known research and a user interface. If one is missing, the loot
        // goes to DropInterfaceLoot instead.
        if (activeResearch && userData->uiModel())
            researches->ShowUnlockByResearchWindow(activeResearch, centre->GetLocationArtUrl(), loot);
        else resources->DropInterfaceLoot(loot);
    }
    void ProcessErrorResponse() override {
        ProductionCommand::ProcessErrorResponse();
        // After the base class has dealt with the error, a refused completion also clears the
        // avatar's goals.
        userData->locationHandler()->ClearAvatarGoals();
    }

private:
    const Ref<ObjectModel> centre;
    std::vector<Cost> gains;
    Ref<ResearchModel> activeResearch;
};
}  // namespace

Ref<WindowBaseModel> ShowResearchWindowAction::CreateWindowParameters() {
    // Opens on the research that is active in the centre; ShowConcreteResearchAction lets its
    // creator choose one.
    return New<ResearchWindowModel>(target.get(), As<ResearchModel>(Centre(target).activeResearch()));
}

void ShowConcreteResearchAction::Execute() {
    auto window = New<ResearchWindowModel>(centre.get(), research.get());
    window->showArrowPointer = withArrow;
    centre->userData->uiModel()->ShowWindow(window);
}

ResearchStartAction::ResearchStartAction(ObjectModel* target, IUserData* userData, ResearchModel* research,
                                         std::vector<int> workerIds)
    : AbstractObjectAction(target, userData), research(research), workerIds(std::move(workerIds)) {
    soundType = "start";
}

void ResearchStartAction::AfterExecute() {
    // The costs travel beside the command: its own payload has just the research id and the
    // workers.
    Send(New<ResearchStartCommand>(target.get(), research->instanceId(), workerIds), research->costs());
}

BaseTimer* ResearchSkipAction::wait() const { return Centre(target).GetTimer(); }
// Not stored here: each call asks the centre again.
int ResearchSkipAction::confirmAmount() const { return Centre(target).skipAmount(); }
std::string ResearchSkipAction::descriptionText() const {
    return Translate("ui_window_confirm_speedup_research", {{"target_name", research->title()}}) + "?";
}

void ResearchSkipAction::AfterExecute() {
    // Logged before sending, so the amount is the one in force before the skip.
    Analytics().SkipTimerResearch(target->libraryId(), confirmAmount());
    Send(New<ResearchSkipCommand>(target.get()));
}

void ResearchCenterUseAction::AfterExecute() {
    // Decided when the action runs, not when it is made. A research that is ready gets the
    // completing command; in any other state the use collects through TaxesCollectCommand.
    if (Centre(target).readyToCompleteResearch()) Send(New<ResearchCompleteCommand>(target.get()));
    else Send(New<TaxesCollectCommand>(target.get()));
}

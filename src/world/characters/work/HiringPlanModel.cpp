/*
 * Stands between the plan data for hiring or prolonging a character and the code that offers and
 * pays for it. Both models turn the plan's raw costs into cost models on first need, keep them,
 * and ask the resources handler whether they can be paid. Hiring runs through an action;
 * prolonging goes to the target, or to a purchase window if something is missing.
 */
#include "world/characters/work/HiringPlanModel.h"
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/characters/Characters.h"
#include "data/characters/HiringPlans.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "world/characters/CharacterActions.h"
#include "world/characters/work/WorkersController.h"
#include "world/locations/ILocationHandler.h"

// Hiring

HiringPlanModel::HiringPlanModel(HireCharacterPlanData* staticModel, IUserData* userData)
    : staticModel(staticModel), userData(userData) {}
HiringPlanModel::~HiringPlanModel() = default;

// These getters read through to the plan data and its character without checks, so both must be
// set.
int HiringPlanModel::time() const { return staticModel->time(); }
RecruitData* HiringPlanModel::character() const { return staticModel->character; }
int HiringPlanModel::characterId() const { return staticModel->character->id; }
int HiringPlanModel::characterLocationId() const { return staticModel->character->locationId; }
std::string HiringPlanModel::titleBgrImageUrl() const { return staticModel->titleBgrImageUrl; }
std::string HiringPlanModel::titleTextColor() const { return staticModel->titleTextColor; }
std::string HiringPlanModel::characterPreviewUrl() const { return staticModel->character->GetPreviewUrl(); }
std::string HiringPlanModel::iconUrl() const { return staticModel->character->iconUrl(); }

const std::vector<Ref<CostModel>>& HiringPlanModel::GetCosts() {
    // An empty list doubles as the sign that nothing has been built, so a plan whose list comes
    // out empty asks the handler again on every call.
    if (_costs.empty())
        _costs = userData->resourcesHandler()->CreateCostModels(staticModel->costs(), CostTarget::HIRE_PLAN);
    return _costs;
}

// Only the cost models are kept; whether they can be paid is asked anew each time, so the answer
// follows the player's resources.
bool HiringPlanModel::IsCostsEnough() { return userData->resourcesHandler()->CheckCostModels(GetCosts()); }
int HiringPlanModel::GetPremiumCostAmount() { return ResourcesHandler::GetPremiumAmountFromCosts(GetCosts()); }

static WorkersController* Workers(IUserData* userData) { return userData->locationHandler()->workerController(); }

// Those who come for an event don't count.
bool HiringPlanModel::IsEnableToHire() const {
    return character()->isEventRecruit || Workers(userData)->CheckTemporaryWorkerLimit();
}
// For an event recruit the limit is not even asked, so no notice can come from it.
bool HiringPlanModel::CheckTemporaryWorkerLimitAndNotify() const {
    return character()->isEventRecruit || Workers(userData)->CheckTemporaryWorkerLimitAndNotify();
}

// Neither the limit nor the costs are looked at in this method; IsEnableToHire and IsCostsEnough
// answer those separately.
void HiringPlanModel::Hire(std::optional<Point> startPoint) { New<CharacterHireAction>(this, startPoint)->Execute(); }

void HiringPlanModel::ShowBuyResourceWindow() {
    // Called for its effect: it fills _costs before the window is opened on this plan.
    GetCosts();
    userData->resourcesHandler()->OpenPurchaseWindow(this);
}

std::string HiringPlanModel::purchaseDescription() const { return Translate("ui_buy_resource_hiring"); }
std::string HiringPlanModel::purchaseButtonText() const { return Translate("ui_button_buy"); }

// Prolonging

ProlongHiringPlanModel::ProlongHiringPlanModel(IProlongTarget* target, ProlongEntityPlanData* planData,
                                               IUserData* userData)
    : target(target), planData(planData), userData(userData) {}
ProlongHiringPlanModel::~ProlongHiringPlanModel() = default;

std::string ProlongHiringPlanModel::prolongTime() const {
    return StringUtils::TimeInUSFormat(planData->time(), 3, " ");
}
// The same time as in prolongTime, but as the plain number instead of formatted text.
int ProlongHiringPlanModel::prolongLibTime() const { return planData->time(); }
int ProlongHiringPlanModel::oldPrice() const { return planData->oldPrice; }
bool ProlongHiringPlanModel::hasSinglePremiumCost() const { return planData->hasSinglePremiumCost(); }
int ProlongHiringPlanModel::GetPremiumCostDelta() const { return planData->GetPremiumCostDelta(); }
// Taken from the built cost models, whereas the old price and the delta above come straight from
// the plan data.
int ProlongHiringPlanModel::GetPremiumAmount() { return ResourcesHandler::GetPremiumAmountFromCosts(costs()); }
bool ProlongHiringPlanModel::isCostsEnough() { return userData->resourcesHandler()->CheckCostModels(costs()); }

const std::string& ProlongHiringPlanModel::GetTitle() {
    // Translated once and then kept, so a later change of language or days does not reach a title
    // already made.
    if (title.empty()) title = Translator::Translate("ui_prolong_for_day", {{"day", std::to_string(GetProlongDays())}});
    return title;
}

void ProlongHiringPlanModel::Prolong() {
    // The costs are checked at the moment of the call. When they fall short the target is not
    // told; only the purchase window opens.
    if (isCostsEnough()) target->Prolong(this);
    else userData->resourcesHandler()->OpenPurchaseWindow(this);
}

std::vector<Ref<CostModel>> ProlongHiringPlanModel::costs() const {
    // Fills the cache from a const method, so _costs has to be mutable. The caller gets a copy of
    // the list, and changing that copy leaves the cached one as it was.
    if (_costs.empty())
        _costs = userData->resourcesHandler()->CreateCostModels(planData->costs(), CostTarget::RECRUIT_PROLONG);
    return _costs;
}

std::string ProlongHiringPlanModel::purchaseDescription() const { return Translate("ui_character_prolong_purchase"); }
std::string ProlongHiringPlanModel::iconUrl() const { return planData->iconUrl(); }
std::string ProlongHiringPlanModel::purchaseButtonText() const { return Translate("ui_button_buy"); }

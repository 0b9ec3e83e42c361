/*
 * Makes the ware model that fits a character and carries out its hiring. Plain characters go
 * straight to placement, and recruits first open a window of hiring plans, whose choice comes back
 * through Hire. Event recruits skip that window when there is exactly one plan. All these ways end
 * in PlaceCharacter, which announces the build and hands over to the location.
 */
#include "features/economy/wares/CharacterWareModel.h"
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/characters/Characters.h"
#include "data/economy/Wares.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/work/HiringPlanModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/UserEntityCounter.h"

Ref<WareModel> CharacterWareData::CreateWareModel(IUserData* userData) {
    auto* recruit = As<RecruitData>(character);
    if (!recruit) return New<CharacterWareModel>(this, userData);
    if (recruit->isEventRecruit) return New<EventRecruitWareModel>(this, userData);
    return New<RecruitWareModel>(this, userData);
}

// The cast is unchecked; it holds because the constructor accepts nothing but CharacterWareData.
static CharacterWareData& Data(const CharacterWareModel& ware) {
    return static_cast<CharacterWareData&>(*ware.staticModel);
}

CharacterWareModel::CharacterWareModel(CharacterWareData* data, IUserData* userData) : WareModel(data, userData) {}
int CharacterWareModel::characterId() const { return Data(*this).characterId(); }
int CharacterWareModel::GetBuildObjectCount() const { return entityCounter()->GetCharacterCount(characterId()); }
std::string CharacterWareModel::wareItemType() const { return Data(*this).character->wareItemType(); }
BaseRenderableItem* CharacterWareModel::RenderWareItem() { return Data(*this).character->RenderWareItem(this); }
BaseRenderableItem* CharacterWareModel::ReRenderWareItem(BaseRenderableItem* item) {
    return Data(*this).character->ReRenderWareItem(this, item);
}

const std::string& CharacterWareModel::GetWorkerHireTime() {
    // Formatted at the first call and kept, so a later change of the cycle doesn't show in this
    // model.
    if (hireTime.empty()) hireTime = StringUtils::TimeInUSFormat(Data(*this).temporaryWorkerCycle, 3, " ");
    return hireTime;
}

void CharacterWareModel::PlaceCharacter(HiringPlanModel* plan) {
    // Sent before placing begins, because menu items listen to it to ask for closing.
    buildSignal.Invoke();
    userData->locationHandler()->PrepareToPlaceCharacter(this, GetPlaceMode(), GetCursorTextureName(), plan);
}

void CharacterWareModel::BuildWare(bool, bool, std::optional<Point>) { PlaceCharacter(nullptr); }

// Recruits

RecruitWareModel::~RecruitWareModel() = default;
WorkersController* RecruitWareModel::workers() const { return userData->locationHandler()->workerController(); }
// Recruits count against the shared limit of temporary workers, not per character as in the base
// class. Without a controller both limit and count are 0.
int RecruitWareModel::GetBuildLimit() const { return workers() ? workers()->temporaryWorkerLimit() : 0; }
int RecruitWareModel::GetBuildObjectCount() const { return workers() ? workers()->temporaryWorkerCount : 0; }
WorkersController::Plans RecruitWareModel::GetPlans() { return workers()->GetCharacterHirePlans(); }
std::string RecruitWareModel::GetLimitText() const { return workers()->GetLimitText(); }

RecruitWindowModel* RecruitWareModel::GetRecruitWindowModel() {
    // Created on first use and kept, so the same window model is shown each time.
    if (!recruitWindowModel) recruitWindowModel = New<RecruitWindowModel>(workers(), std::nullopt, this);
    return recruitWindowModel;
}

void RecruitWareModel::BuildWare(bool, bool, std::optional<Point>) {
    userData->uiModel()->ShowWindow(GetRecruitWindowModel(), true);
}

void RecruitWareModel::Hire(HiringPlanModel* plan) {
    userData->uiModel()->CloseAllWindowsAndPanels();
    // The chosen plan's costs must be set before placing starts, so that the ware carries this
    // price and not an earlier one.
    SetBuildCostModels(plan->GetCosts());
    PlaceCharacter(plan);
}

WorkersController::Plans EventRecruitWareModel::GetPlans() {
    return workers()->GetHirePlansForCharacter(Data(*this).character);
}
// A single plan has no window that tells its price.
const std::vector<Ref<CostModel>>& EventRecruitWareModel::GetBuildCostModels() const {
    const auto plans =
        workers() ? workers()->GetHirePlansForCharacter(Data(*this).character) : WorkersController::Plans();
    // With one plan its costs are the price; with none, or with two or more, the ware's own costs
    // are used.
    return plans.size() == 1 ? plans[0]->GetCosts() : RecruitWareModel::GetBuildCostModels();
}
std::string EventRecruitWareModel::GetLimitText() const {
    return std::to_string(GetBuildObjectCount()) + " " + Translate("ui_of") + " " + std::to_string(GetBuildLimit());
}

void EventRecruitWareModel::BuildWare(bool flipped, bool activatedDrag, std::optional<Point> iso) {
    const auto plans = GetPlans();
    // Needs no SetBuildCostModels as in Hire, since GetBuildCostModels already returns the single
    // plan's costs. Several plans open the window, and with none nothing happens.
    if (plans.size() == 1) PlaceCharacter(plans[0]);
    else if (!plans.empty()) RecruitWareModel::BuildWare(flipped, activatedDrag, iso);
}

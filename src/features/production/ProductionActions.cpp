#include "features/production/ProductionActions.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "data/BoosterCategories.h"
#include "data/Library.h"
#include "features/production/GeneratorModel.h"
#include "features/production/PlanCommands.h"
#include "features/production/ProductionWindowModels.h"
#include "features/production/RadialMenus.h"
#include "features/resources/BoosterWindowModel.h"
#include "features/resources/ResourcesHandler.h"
#include "features/wares/IEntityWaresHandler.h"
#include "features/wares/ObjectWareModel.h"
#include "foundation/Ticker.h"
#include "foundation/VibrationController.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"

void ShowCropWaresAction::Execute() {
    userData->entityWaresHandler()->ShowCropPanel(target);
    PlayActionSound();
}

void CropEnableHelperAction::Execute() {
    auto* wares = userData->entityWaresHandler()->GetObjectWares(cropId, {});
    for (auto& ware : wares ? *wares : IEntityWaresHandler::ObjectWares())
        if (auto* crop = As<CropWareModel>(ware)) crop->isCropHelperEnabled = true;
}

CropPlantAction::CropPlantAction(ObjectModel* target, IUserData* userData, CropWareModel* crop) : AbstractObjectAction(target, userData), crop(crop) {}
CropPlantAction::~CropPlantAction() = default;

void CropPlantAction::AfterExecute() {
    if (!crop->CheckCostsAndConfirm()) return target->SetProcessing(false);
    Send(New<CropPlantCommand>(target, crop->libraryId()));
    crop->ReportPurchase();
    VibrationController::Instance()->VibratePop();
}

bool IsCollecting(const IUserData* userData) {
    auto* modes = userData->cursorModesController();
    auto* input = modes ? modes->inputStateHandler() : nullptr;
    return input && As<CollectState>(input->state());
}

void ShowBusyHintAction::BeforeExecute() {
    userData->uiModel()->CloseAllPanels();
    userData->uiModel()->HideHintView();
}

void ShowBusyHintAction::AfterExecute() {
    if (auto* object = As<FertilizableObjectModel>(target)) object->ShowHint(rightPosition);
    if (auto* farm = As<FarmModel>(target)) farm->ShowHint();
}

Ref<PanelModelBase> ShowFarmFeedMenuAction::CreatePanelModel() { return New<FarmFeedMenuModel>(As<FarmModel>(target)); }
Ref<PanelModelBase> ShowGeneratorAction::CreatePanelModel() { return New<GeneratorMenuModel>("generator", target); }
Ref<PanelModelBase> ShowCropAction::CreatePanelModel() { return New<CropMenuModel>("crop-extract", target); }

Ref<PanelModelBase> ShowFertilizerMenuAction::CreatePanelModel() { return New<FertilizerMenuModel>("generator", target, resourceIds); }
void ShowFertilizerMenuAction::AfterExecute() {  // beside the hint that is there
    if (!model) model = CreatePanelModel();
    userData->uiModel()->ShowPanel(model);
}

void ShowFertilizerGeneratorAction::AfterExecute() {
    auto hint = New<ShowBusyHintAction>(target, userData);
    hint->rightPosition = true;
    hint->Execute();
    ShowFertilizerMenuAction::AfterExecute();
}

Ref<PanelModelBase> ShowStartCycleMenuAction::CreatePanelModel() {
    std::vector<Ref<GameResource>> resources;
    for (auto& cost : startCosts) resources.emplace_back(userData->resourcesHandler()->GetResource(cost.resourceId));
    return New<ResourcesMenuModel>("generator", target, std::move(resources));
}

BoosterShowWindowAction::BoosterShowWindowAction(ObjectModel* target, IUserData* userData, const std::vector<std::string>& boosterTypes, const std::vector<int>& resourceIds)
    : AbstractObjectAction(target, userData), windowParameters(New<BoosterWindowModel>(userData, target, Library::Instance().GetBoosterCategory(boosterTypes), resourceIds)) {}

void BoosterShowWindowAction::Execute() {
    userData->uiModel()->CloseAllWindowsAndPanels();
    Ticker::CallOnNextFrame([self = Ref(this)] { self->userData->uiModel()->ShowWindow(self->windowParameters); });
}

void FertilizeAction::AfterExecute() {
    auto* resources = userData->resourcesHandler();
    if (!resources->CheckCostModels({resources->CreateCostModel(fertilizeCost, "")})) {
        New<BoosterShowWindowAction>(target, userData, std::vector<std::string>{BoosterTypes::FERTILIZER})->Execute();
        return target->SetProcessing(false);
    }
    Send(New<FertilizeCommand>(fertilizeCost.resourceId, target));
    VibrationController::Instance()->VibratePop();
}

GeneratorRecycleAction::GeneratorRecycleAction(ObjectModel* target, IUserData* userData, const std::vector<CostData>& startCosts)
    : AbstractObjectAction(target, userData), startCosts(userData->resourcesHandler()->CreateCostModels(startCosts, CostTarget::OBJECT_USE)) {}

std::string GeneratorRecycleAction::purchaseDescription() const { return Translator::Translate("ui_buy_resource_generator"); }
std::string GeneratorRecycleAction::iconUrl() const { return target->iconUrl(); }
std::string GeneratorRecycleAction::purchaseButtonText() const { return Translator::Translate("ui_button_buy"); }

void GeneratorRecycleAction::Execute() {
    auto* resources = userData->resourcesHandler();
    if (resources->CheckCostModels(startCosts)) {
        AbstractObjectAction::Execute();
        return VibrationController::Instance()->VibratePop();
    }
    resources->OpenPurchaseWindow(this);
    target->SetProcessing(false);
}

void GeneratorRecycleAction::AfterExecute() {
    Ticker::SetTimeout([this, self = Ref(this)] { Send(New<GeneratorStartCycleCommand>(target)); }, 1000);
}

void GeneratorRechargeAction::AfterExecute() { Send(New<GeneratorRechargeCommand>(target, workerIds)); }
Ref<WindowBaseModel> GeneratorShowRechargeWindowAction::CreateWindowParameters() { return New<GeneratorRechargeWindowModel>(As<GeneratorModel>(target)); }

GeneratorSkipAction::GeneratorSkipAction(ObjectModel* target, GeneratorBehavior* behavior, IUserData* userData) : AbstractObjectSkipAction(target, userData), behavior(behavior) {}
GeneratorSkipAction::~GeneratorSkipAction() = default;
int GeneratorSkipAction::confirmAmount() const { return behavior->GetSkipPrice(); }

void GeneratorSkipAction::AfterExecute() {
    Send(New<GeneratorSkipCommand>(target));
    Analytics().SkipCooldown(target->libraryId(), confirmAmount());
}

std::vector<std::string> CropSkipAction::iconUrls() const { return {static_cast<CropBehavior&>(*behavior).iconUrl()}; }
std::string CropSkipAction::descriptionText() const { return Translator::Translate("ui_window_confirm_skip_crop") + "?"; }

void CropSkipAction::AfterExecute() {
    Send(New<CropSkipCommand>(target->instanceId(), behavior->objectId()));
    Analytics().SkipCooldown(behavior->objectId(), confirmAmount());
}

/*
 * Carries out what the player does with crops, farms and generators. An action either shows a
 * hint, panel or window, or sends a command for the target object. Where resources are needed they
 * are checked before sending, and a shortage leads to an offer instead: boosters for fertilizing,
 * a purchase window for a generator's cycle. Actions that finish on a later frame or after a
 * timeout keep themselves alive through a Ref in the callback. Skips send their command first and
 * call the behavior's AfterSkip last.
 */
#include "features/production/ProductionActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/BoosterCategories.h"
#include "data/library/Library.h"
#include "features/economy/resources/BoosterWindowModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/production/PlanCommands.h"
#include "features/production/ProductionWindowModels.h"
#include "features/production/RadialMenus.h"
#include "features/production/generators/GeneratorModel.h"
#include "foundation/Ticker.h"
#include "foundation/VibrationController.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/input/MultiUseObjectStates.h"
#include "world/input/ProductionCursorModes.h"
#include "world/locations/ILocationHandler.h"

void ShowCropWaresAction::Execute() {
    userData->entityWaresHandler()->ShowCropPanel(target);
    PlayActionSound();
}

void CropEnableHelperAction::Execute() {
    auto* wares = userData->entityWaresHandler()->GetObjectWares(cropId, {});
    // A missing list counts as empty. The conditional yields a temporary list that lives as long
    // as the loop, and the flag is set on the ware models themselves, not on the list.
    for (auto& ware : wares ? *wares : IEntityWaresHandler::ObjectWares())
        if (auto* crop = As<CropWareModel>(ware)) crop->isCropHelperEnabled = true;
}

CropPlantAction::CropPlantAction(ObjectModel* target, IUserData* userData, CropWareModel* crop)
    : AbstractObjectAction(target, userData), crop(crop) {}
CropPlantAction::~CropPlantAction() = default;

// Nothing is sent, reported or felt as vibration unless the costs are met and confirmed. The same
// costs are then handed over with the command.
void CropPlantAction::AfterExecute() {
    if (!crop->CheckCostsAndConfirm()) return;
    Send(New<CropPlantCommand>(target, crop->libraryId()), crop->costs());
    crop->ReportPurchase();
    VibrationController::Instance()->VibratePop();
}

void CropPlantAction::PlantMode() {
    userData->cursorModesController()->SetModePlant(New<PlantCursorParams>(crop, nullptr));
}

// True only while the current input state is a CollectState. If the modes controller, its input
// handler or the state is absent, the answer is simply false.
bool IsCollecting(const IUserData* userData) {
    auto* modes = userData->cursorModesController();
    auto* input = modes ? modes->inputStateHandler() : nullptr;
    return input && As<CollectState>(input->state());
}

void ShowBusyHintAction::AfterExecute() {
    // Only a fertilizable object can place its hint on a chosen side; for other targets
    // rightPosition has no effect.
    if (auto* object = As<FertilizableObjectModel>(target)) object->ShowHint(rightPosition);
    else target->GetHint();
}

Ref<PanelModelBase> ShowFarmFeedMenuAction::CreatePanelModel() { return New<FarmFeedMenuModel>(As<FarmModel>(target)); }

void ShowFarmFeedMenuAction::AfterExecute() {
    target->GetHint();
    // The panel model is made on first use and kept, so running the same action again shows the
    // same model. CreatePanelModel decides which menu it is.
    if (!model) model = CreatePanelModel();
    userData->uiModel()->ShowPanel(model);
}

Ref<PanelModelBase> ShowGeneratorAction::CreatePanelModel() { return New<GeneratorMenuModel>("generator", target); }
Ref<PanelModelBase> ShowCropAction::CreatePanelModel() { return New<CropMenuModel>("crop-extract", target); }

Ref<PanelModelBase> ShowFertilizerMenuAction::CreatePanelModel() {
    return New<FertilizerMenuModel>("generator", target, resourceIds);
}
void ShowFertilizerMenuAction::AfterExecute() {  // beside the hint that is there
    if (!model) model = CreatePanelModel();
    userData->uiModel()->ShowPanel(model);
}

void ShowFertilizerGeneratorAction::AfterExecute() {
    auto hint = New<ShowBusyHintAction>(target, userData);
    // Has to be set before Execute, because the hint action reads it when it shows the hint. The
    // right side leaves room for the menu opened next.
    hint->rightPosition = true;
    hint->Execute();
    ShowFertilizerMenuAction::AfterExecute();
}

Ref<PanelModelBase> ShowStartCycleMenuAction::CreatePanelModel() {
    std::vector<Ref<GameResource>> resources;
    // Only the kinds of resource go to the menu, in the order of the costs; the amounts are not
    // passed on.
    for (auto& cost : startCosts) resources.emplace_back(userData->resourcesHandler()->GetResource(cost.resourceId));
    return New<ResourcesMenuModel>("generator", target, std::move(resources));
}

void ShowStartCycleMenuAction::AfterExecute() {
    userData->locationHandler()->HideLocationPointerArrow();
    if (!model) model = CreatePanelModel();
    userData->uiModel()->ShowPanel(model);
}

BoosterShowWindowAction::BoosterShowWindowAction(ObjectModel* target, IUserData* userData,
                                                 const std::vector<std::string>& boosterTypes,
                                                 const std::vector<int>& resourceIds)
    : AbstractObjectAction(target, userData),
      windowParameters(New<BoosterWindowModel>(userData, target, Library::Instance().GetBoosterCategory(boosterTypes),
                                               resourceIds)) {}

// Closing and opening are kept a frame apart, so the new window is not part of what is being
// closed. The callback's Ref keeps the action and its windowParameters alive until then.
void BoosterShowWindowAction::Execute() {
    userData->uiModel()->CloseAllWindowsAndPanels();
    Ticker::CallOnNextFrame([self = Ref(this)] { self->userData->uiModel()->ShowWindow(self->windowParameters); });
}

void FertilizeAction::AfterExecute() {
    auto* resources = userData->resourcesHandler();
    const std::vector costs{resources->CreateCostModel(fertilizeCost, "")};
    // With a cost of 3 and only 2 in stock the booster window for fertilizer opens and no command
    // is sent. The player has to fertilize again after getting more.
    if (!resources->CheckCostModels(costs)) {
        return New<BoosterShowWindowAction>(target, userData, std::vector<std::string>{BoosterTypes::FERTILIZER})
            ->Execute();
    }
    Send(New<FertilizeCommand>(fertilizeCost.resourceId, target), costs);
    VibrationController::Instance()->VibratePop();
}

GeneratorRecycleAction::GeneratorRecycleAction(ObjectModel* target, IUserData* userData,
                                               const GeneratorObjectData& generator)
    : AbstractObjectAction(target, userData),
      startCosts(userData->resourcesHandler()->CreateCostModels(generator.startCosts(), CostTarget::OBJECT_USE)),
      startCycleIcon(generator.startCycleIconTextureName()) {}

std::string GeneratorRecycleAction::purchaseDescription() const {
    return Translator::Translate("ui_buy_resource_generator");
}
std::string GeneratorRecycleAction::iconUrl() const { return target->iconUrl(); }
std::string GeneratorRecycleAction::purchaseButtonText() const { return Translator::Translate("ui_button_buy"); }

// The check comes before the base Execute, so a shortage leaves the target untouched. The action
// then hands itself to the purchase window, which takes its texts, icon and costs from it.
void GeneratorRecycleAction::Execute() {
    auto* resources = userData->resourcesHandler();
    if (resources->CheckCostModels(startCosts)) {
        AbstractObjectAction::Execute();
        return VibrationController::Instance()->VibratePop();
    }
    resources->OpenPurchaseWindow(this);
}

// The command is used on the target at once but sent only after the timeout, so the resources have
// to be checked again in StartCycle. It is kept in a field because StartCycle must send, or give
// back, this very command.
void GeneratorRecycleAction::AfterExecute() {
    command = New<GeneratorStartCycleCommand>(target);
    command->Use(target);
    Ticker::SetTimeout([self = Ref(this)] { self->StartCycle(); }, 1000);
}

// The one before it may have taken the last of it meanwhile.
void GeneratorRecycleAction::StartCycle() {
    auto* resources = userData->resourcesHandler();
    // Say two generators need 5 each and 8 are in stock. Both pass the check in Execute; the first
    // takes 5, and the second finds 3 here and does not send.
    if (resources->CheckCostModels(startCosts)) return Send(command, startCosts);
    // Answers the Use in AfterExecute, since the command will not be sent. This happens even if
    // the purchase window is held back because something covers the screen.
    command->GiveBack();
    if (!userData->uiModel()->isCovered()) resources->OpenPurchaseWindow(this);
}

void GeneratorRechargeAction::AfterExecute() {
    // The target must be a GeneratorModel: the costs are read from its behavior without a test.
    Send(New<GeneratorRechargeCommand>(target, workerIds),
         As<GeneratorModel>(target)->generatorBehavior->rechargeCosts);
}
Ref<WindowBaseModel> GeneratorShowRechargeWindowAction::CreateWindowParameters() {
    return New<GeneratorRechargeWindowModel>(As<GeneratorModel>(target));
}

GeneratorSkipAction::GeneratorSkipAction(ObjectModel* target, GeneratorBehavior* behavior, IUserData* userData)
    : AbstractObjectSkipAction(target, userData), behavior(behavior) {}
GeneratorSkipAction::~GeneratorSkipAction() = default;
BaseTimer* GeneratorSkipAction::wait() const { return behavior->timerBehavior->GetTimer(); }
int GeneratorSkipAction::confirmAmount() const { return behavior->GetSkipPrice(); }

void GeneratorSkipAction::AfterExecute() {
    Send(New<GeneratorSkipCommand>(target));
    // The price is asked from the behavior at this moment, so it is reported before AfterSkip can
    // change the behavior.
    Analytics().SkipCooldown(target->libraryId(), confirmAmount());
    userData->uiModel()->HideHintView();
    behavior->AfterSkip();
}

namespace {
// The question whether to spend premium currency on finishing a crop at once. It is made together
// with CropSkipAction, but price and time are read from the crop whenever they are asked for.
class ShowConfirmSpeedUdCropAction : public SpendPremiumAction, public ISubject {
public:
    ShowConfirmSpeedUdCropAction(ObjectModel* model, CropBehavior* cropBehavior)
        : model(model), cropBehavior(cropBehavior) {
        // userData is inherited, so it cannot stand in the initializer list and is assigned here.
        userData = model->userData;
    }
    std::vector<std::string> iconUrls() const override { return {cropBehavior->iconUrl()}; }
    std::string descriptionText() const override { return Translate("ui_window_confirm_skip_crop") + "?"; }
    int confirmAmount() const override {
        // Worked out anew from the time left on each call, so the amount follows the growing crop
        // and is not fixed when the question appears.
        return cropBehavior->timerBehavior->CalculateSkipPrice(cropBehavior->timeLeft());
    }
    void ConfirmAction() override {
        // The base part runs first, while the crop is still as the player saw it; AfterSkip
        // follows once that is done.
        SpendPremiumAction::ConfirmAction();
        cropBehavior->AfterSkip();
    }
    // A crop that ripens while the question is open leaves nothing to skip, and zero already
    // counts as over.
    bool isOver() const override { return cropBehavior->timeLeft() <= 0; }

protected:
    Ref<AbstractCommand> command() override {
        // Names both the object and what grows on it: the instance id tells which one, the object
        // id which crop.
        return New<CropSkipCommand>(model->instanceId(), cropBehavior->objectId());
    }
    void IsProcessing(AbstractCommand* sent) override { sent->Use(model); }
    void LogFbEvent() override { Analytics().SkipCooldown(cropBehavior->objectId(), confirmAmount()); }

private:
    // Both are held by Ref, so the object and its crop outlast a question that stays open.
    const Ref<ObjectModel> model;
    const Ref<CropBehavior> cropBehavior;
};
}  // namespace

CropSkipAction::CropSkipAction(ObjectModel* target, CropBehavior* cropBehavior, IUserData* userData)
    : AbstractObjectAction(target, userData), confirmAction(New<ShowConfirmSpeedUdCropAction>(target, cropBehavior)) {}

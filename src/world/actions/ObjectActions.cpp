/*
 * Gives the operations on a map object their common course and carries out the window, hint and
 * panel kinds. Execute stops if the object is over, then runs BeforeExecute, AfterExecute and the
 * sound; derived kinds work in those hooks and hand their commands to Send, which adds what they
 * use and pay. A skip splits this course in two: its Execute asks the player to pay, and
 * ConfirmAction later runs the common Execute. Dragging has its own path through OnStartMove, Flip
 * and OnStopMove, which sends nothing by itself.
 */
#include "world/actions/ObjectActions.h"
#include "app/base/IUserData.h"
#include "app/base/SoundManager.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/conditions/ShowObjectConditionHandler.h"
#include "net/Command.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/HelperController.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/view/LocationViewController.h"

AbstractObjectAction::AbstractObjectAction(ObjectModel* target, IUserData* userData)
    : target(target), userData(userData) {}
AbstractObjectAction::~AbstractObjectAction() = default;

bool AbstractObjectAction::canFlip() const { return target->canRotate(); }

bool AbstractObjectAction::isOver() const { return target->isOver(); }

void AbstractObjectAction::Execute() {
    if (target->isOver()) return;
    const About::Scope scope(target);
    BeforeExecute();
    AfterExecute();
    PlayActionSound();
}

void AbstractObjectAction::Send(AbstractCommand* command, const std::vector<Ref<CostModel>>& costs) {
    // BeforeExecute sets the flag. Kinds that override it without calling the base, such as
    // windows and panels, send commands that don't use the object.
    if (usesTarget) command->Use(target);
    command->once = true;
    ResourcesHandler::Pay(command, costs);
    // Premium currency comes on top of the costs: a skip priced at 5 pays 5 here, while the
    // default of 0 pays nothing.
    if (const int price = premiumPrice(); price > 0) userData->resourcesHandler()->PayPremium(command, price);
    userData->SendCommand(command);
}

void AbstractObjectAction::PlayActionSound() {
    if (soundType.empty()) soundType = "base";
    SoundManager::PlayActionDataSound(target->GetSoundActionData(soundType));
}

void AbstractObjectAction::OnStartMove() {
    BeforeMoveStart();
    AfterMoveStart();
}

void AbstractObjectAction::BeforeMoveStart() {
    target->StartDrag();
    target->SetMovableView();
}

void AbstractObjectAction::OnStopMove() {
    target->StopDrag();
    target->RemoveMovableView();
}

void AbstractObjectAction::Flip() {
    SoundManager::PlayActionDataSound(target->GetSoundActionData("rotate"));
    target->FlipHorizontal();
    target->redrawGroundSignal.Invoke();
}

void AbstractObjectAction::CancelFlip(bool before) {
    // An object that was unflipped before and has been turned once is turned back; after two turns
    // it already matches and is left alone.
    if (target->flipped() != before) target->FlipHorizontal();
    OnStopMove();
}

// Skipping a wait

AbstractObjectSkipAction::AbstractObjectSkipAction(ObjectModel* target, IUserData* userData)
    : AbstractObjectAction(target, userData) {
    soundType = "skip";
}
int AbstractObjectSkipAction::confirmAmount() const { return target->GetConstructionSkipPrice(); }
Signal<>* AbstractObjectSkipAction::skipCompleteSignal() const { return &target->skipUpgradeCompleteSignal; }
std::vector<std::string> AbstractObjectSkipAction::iconUrls() const { return {target->iconUrl()}; }
std::string AbstractObjectSkipAction::descriptionText() const {
    return Translator::Translate("ui_window_confirm_speedup_build") + " " + std::to_string(confirmAmount()) + " " +
           SpendPremiumAction::GetPremiumResourceName() + "?";
}

void AbstractObjectSkipAction::Execute() {
    if (target->isOver()) return;
    const About::Scope scope(target);
    // Noted before the question is asked, so that isOver can tell this wait from a later one.
    if (BaseTimer* timer = wait()) timeLeft = timer->time();
    userData->resourcesHandler()->Purchase(this, true);
}

void AbstractObjectSkipAction::ConfirmAction() {
    if (auto* signal = skipCompleteSignal()) signal->Invoke();
    // Calls the base version by name, since this class's Execute would only ask again.
    AbstractObjectAction::Execute();
}

// What the player was asked about has ended, and perhaps the next one has begun.
bool AbstractObjectSkipAction::isOver() const {
    const BaseTimer* timer = wait();
    // More time left than before means another wait: if the player was asked at 60, a timer at 45
    // is still the same one, but one at 300 is not. With timeLeft at 0 only the object itself
    // counts.
    return AbstractObjectAction::isOver() ||
           (timeLeft > 0 && (!timer || !timer->canSkip() || timer->time() > timeLeft));
}

// Windows and panels

static void HidePointers(IUserData* userData) {
    if (WorldView* view = LocationViewController::worldView) view->HideHelperIsoCursor();
    if (auto* locations = userData->locationHandler()) locations->HideLocationPointerArrow();
}

void ShowWindowAction::AfterExecute() {
    HidePointers(userData);
    auto* quests = userData->questsHandler();
    auto* conditions = quests ? quests->showObjectConditionHandler() : nullptr;  // none at a neighbour's
    if (conditions && target->isConstructed()) conditions->TriggerAction(target->libraryId());
    ShowWindow();
}

void ShowWindowAction::ShowWindow() {
    if (!windowParameters) return;
    // The model is shared by all openings, so this is done before each one and not once at
    // creation.
    windowParameters->about.Inherit();
    userData->uiModel()->ShowWindow(windowParameters, isModal, ignoreIfQueued);
}

void ShowHintAction::BeforeExecute() {
    HelperController::HideHelper(false);
    userData->uiModel()->CloseAllPanels();
    userData->uiModel()->HideHintView();
}

ShowPanelAction::~ShowPanelAction() = default;

void ShowPanelAction::ShowPanel() {
    HidePointers(userData);
    userData->uiModel()->HideHintView();
    // Made at the first showing and kept, so later ones show the same model.
    if (!model) model = CreatePanelModel();
    userData->uiModel()->ShowPanel(model);
}

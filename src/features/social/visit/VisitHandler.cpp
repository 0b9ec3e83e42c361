/*
 * Takes the player through a visit in stages that follow one another. A request, confirmed first
 * if need be, records the target and sends a command. The reply marks the visit as begun and
 * passes the location on to be loaded, and once that is drawn the signals are connected and the
 * energy is matched to the neighbour's. Going home or failing drops the flags, disconnects and
 * forgets the target. The stages share _target, locationId and two flags, so the signal handlers
 * count on a target that was set before they were connected.
 */
#include "features/social/visit/VisitHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/PreloaderModel.h"
#include "app/base/Translator.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "foundation/LanguageUtil.h"
#include "net/CommandTypes.h"
#include "net/ExternalLogger.h"
#include "net/ServerResponse.h"
#include "net/SocialCommand.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"
#include "world/input/CursorModeController.h"
#include "world/locations/LocationsHandler.h"

namespace {
// Carries the request to the server and brings the answer back to VisitHandler. The arrived flag
// takes the outcome from UpdateTarget to OnHandleComplete: a reply with visit data sets it, and
// without it the command ends in OnVisitFailed.
class SocialVisit : public SocialCommand {
public:
    SocialVisit(LocationsHandler* locations, NeighbourModel* target, int locationId,
                VisitHandler::Ready onLocationReady)
        : SocialCommand(SocialCommandType::VISIT, {{"user_id", target->id}, {"location_id", locationId}}),
          locations(locations),
          target(target),
          locationId(locationId),
          onLocationReady(std::move(onLocationReady)) {}

    void HandleError(const SocketCommandError& error) override {
        SocialCommand::HandleError(error);
        ExternalLogger::LogError(fmt::format("[visit] visit user {} error: {}", target->id, error.message));
    }

protected:
    void UpdateTarget(ServerResponse& response) override {
        if (!response.visit) return;
        // Set before the location is handed over, so whatever runs inside HandleVisitNeighbour
        // already sees a visit in progress.
        arrived = userData->visitHandler()->isVisiting = true;
        locations->HandleVisitNeighbour(locationId, *response.visit, target->user->groupId(),
                                        std::move(onLocationReady));
    }

    void OnHandleComplete() override {
        if (!arrived) ProcessErrorResponse();
    }

    void ProcessErrorResponse() override { userData->visitHandler()->OnVisitFailed(); }

private:
    const Ref<LocationsHandler> locations;
    const Ref<NeighbourModel> target;
    const int locationId;
    VisitHandler::Ready onLocationReady;
    bool arrived = false;
};

// Keeps the arguments of Visit until the player answers. Nothing in the handler has changed by
// then, so a refusal needs no undoing.
class VisitNeighbourConfirm : public Object, public IConfirmData {
public:
    VisitNeighbourConfirm(VisitHandler* handler, NeighbourModel* target, int locationId,
                          VisitHandler::Ready onLocationReady)
        : handler(handler), target(target), locationId(locationId), onLocationReady(std::move(onLocationReady)) {}
    std::string descriptionText() const override { return Translate("ui_confirm_descr_visit"); }
    void ConfirmAction() override { handler->ConfirmVisit(target, locationId, onLocationReady); }

private:
    const Ref<VisitHandler> handler;
    const Ref<NeighbourModel> target;
    const int locationId;
    const VisitHandler::Ready onLocationReady;
};
}  // namespace

// panel is read through the member ui, so ui has to stay declared before panel in the class:
// members are initialised in the order of declaration.
VisitHandler::VisitHandler(IUserData* userData) : userData(userData), ui(userData->uiModel()), panel(ui->panelModel) {}
VisitHandler::~VisitHandler() = default;

bool VisitHandler::isVisitingArtificial() const { return _target && _target->isArtificialFriend(); }
NeighbourModel::Locations VisitHandler::GetTargetLocations() const {
    return _target ? _target->GetUnlockedLocations() : NeighbourModel::Locations();
}

// The way there

void VisitHandler::Visit(NeighbourModel* neighbour, int targetLocationId, Ready onLocationReady) {
    if (!neighbour) throw std::invalid_argument("Neighbour data must be not null");
    // Person and place must both match. At location 1 of neighbour 7, a request for 7 and 1 is
    // turned down, while 7 and 2 goes on as a new visit. Ids are compared because one person can
    // have two models.
    if (_target && _target->id == neighbour->id && locationId == targetLocationId)
        return ui->ShowErrorNotification(Translate("ui_location_already_active"));
    if (ownLocations->IsAvatarGoalsEmpty())
        return ConfirmVisit(neighbour, targetLocationId, std::move(onLocationReady));
    ui->ShowConfirmWindow(
        New<VisitNeighbourConfirm>(this, neighbour, targetLocationId, std::move(onLocationReady)).get());
}

void VisitHandler::ConfirmVisit(NeighbourModel* neighbour, int targetLocationId, Ready onLocationReady) {
    // Checked here and not in Visit, because a load may have begun while the confirm window was
    // open.
    if (ownLocations->isLocationLoading) return ui->ShowErrorNotification(Translate("ui_button_wait"));
    // Has to come before the new target is stored: it disconnects from the old _target, which
    // could no longer be reached afterwards, and it sets locationId to 0.
    Clear();
    _target = neighbour;
    locationId = targetLocationId;
    isVisitLocationDrawing = true;
    ownLocations->OnVisitStart();
    ui->SetPreloaderText(&PreloaderPhases::PRELOADER_VISITING, neighbour->user->name());
    userData->SendCommand(New<SocialVisit>(ownLocations, neighbour, locationId, std::move(onLocationReady)));
}

// Needs the _target that ConfirmVisit stored. What is connected here is undone in two places: the
// panel's signals in OnBackToHome, those of the neighbour and the neighbours handler in
// ClearActiveTarget. A new connection needs its counterpart there.
void VisitHandler::OnVisitLocationDrawComplete() {
    isVisitLocationDrawing = false;
    userData->entityWaresHandler()->SetLocationId(locationId);
    userData->resourcesHandler()->OnVisitStart();
    // No signal has reported anything yet, so the first state of cursor and energy is set by hand.
    UpdateHelp();
    panel->RightBottomPanel->backToHomeSignal.Add(this, &VisitHandler::OnBackToHomeRequest);
    panel->RightBottomPanel->showSocialBuildMenuSignal.Add(this, &VisitHandler::OnSocialBuildMenuRequest);
    panel->HandleVisit(_target);
    _target->changeVisitEnergySignal.Add(this, &VisitHandler::OnVisitEnergyChange);
    userData->neighboursHandler()->removedNeighbourSignal.Add(this, &VisitHandler::OnNeighbourRemoved);
    userData->neighboursHandler()->blacklistChangedSignal.Add(this, &VisitHandler::OnBlacklistChanged);
    // Comes last, with changeVisitEnergySignal already connected, so a change raised inside this
    // call would reach OnVisitEnergyChange.
    _target->OnVisitStart();
}

// The home location has been cleared already, behind the loading screen.
void VisitHandler::OnVisitFailed() {
    // Resets the visit before the way home starts. The notice is handed to ConfirmChangeLocation
    // instead of being shown at once, and its lambda copies ui so that it doesn't depend on this
    // handler.
    OnBackToHome();
    ownLocations->ConfirmChangeLocation(ownLocations->activeUserLocation, [ui = ui] {
        ui->ShowErrorNotification(PreloaderTranslator::Translate(PreloaderPhases::VISIT_ERROR.alias));
    });
}

// While there

// The resource only shows what the neighbour's model says, which has counted the help that is answered now.
void VisitHandler::UpdateVisitEnergy() {
    ResourcesHandler* resources = userData->resourcesHandler();
    GameResource& energy = *resources->mainResourcesProvider->visitSocialEnergy;
    energy.GiveBack(AbstractCommand::Settle(&energy, energy.capacity()));
    // Taken after GiveBack, which may have changed the amount. The result is a difference and can
    // be negative: with 3 in the neighbour's model and 5 in the resource it is -2.
    const int missing = _target->visitEnergyAmount() - energy.amount();
    if (missing != 0) resources->UpdateNeighbourEnergyAmount(missing);
}

void VisitHandler::OnVisitEnergyChange(int) {
    // The resource is brought up to date first, so OnVisitComplete finds it in line with the model
    // when the last energy is gone.
    UpdateVisitEnergy();
    if (_target->visitEnergyAmount() == 0) userData->neighboursHandler()->OnVisitComplete();
}

// Only friends may help. Somebody has up to two models, and the one that goes may not be the visited one.
void VisitHandler::OnNeighbourRemoved(NeighbourModel* neighbour) {
    // _target can be used unchecked, since this signal is disconnected before the target is
    // dropped.
    if (neighbour->id != _target->id || userData->neighboursHandler()->GetFollowing(_target->id)) return;
    _target->SetSuggestedBehavior();
    UpdateHelp();
}

void VisitHandler::OnBlacklistChanged(NeighbourModel* neighbour) {
    if (neighbour == _target) UpdateHelp();
}

void VisitHandler::UpdateHelp() {
    userData->cursorModesController()->OnVisitStart(_target->objectSocialUseEnabled());
    UpdateVisitEnergy();
}

void VisitHandler::OnSocialEnergyCapacityChange() {
    // This can be called at home too, where there is no target for UpdateVisitEnergy to read.
    if (_target) UpdateVisitEnergy();
}

void VisitHandler::OnSocialBuildMenuRequest() {
    // The wares handler is asked only if the neighbour takes gifts. A refusal from either one ends
    // in the same notice.
    if (!_target->objectSocialGiftEnabled() || !userData->entityWaresHandler()->OnSocialBuildMenuRequest())
        ui->ShowErrorNotification(Translate("ui_visit_object_gift_not_available"));
}

// The way home

void VisitHandler::OnBackToHomeRequest() { ownLocations->SetHomeLocation(); }

// Also runs after a failed visit, when the location was never drawn and the panel's signals may
// not have been connected. The flags fall first, so the calls below see no visit, while _target
// stays until Clear.
void VisitHandler::OnBackToHome() {
    isVisiting = isVisitLocationDrawing = false;
    userData->cursorModesController()->OnVisitEnd();
    panel->RightBottomPanel->backToHomeSignal.Remove(this, &VisitHandler::OnBackToHomeRequest);
    panel->RightBottomPanel->showSocialBuildMenuSignal.Remove(this, &VisitHandler::OnSocialBuildMenuRequest);
    panel->HandleBackToHome();
    Clear();
}

// Runs before a new visit as well as on the way home, so it has to work without a target.
void VisitHandler::Clear() {
    userData->resourcesHandler()->ResetNeighbourEnergyAmount();
    userData->resourcesHandler()->OnVisitEnd();
    ClearActiveTarget();
    locationId = 0;
}

void VisitHandler::ClearActiveTarget() {
    if (!_target) return;
    userData->neighboursHandler()->removedNeighbourSignal.Remove(this, &VisitHandler::OnNeighbourRemoved);
    userData->neighboursHandler()->blacklistChangedSignal.Remove(this, &VisitHandler::OnBlacklistChanged);
    _target->changeVisitEnergySignal.Remove(this, &VisitHandler::OnVisitEnergyChange);
    _target->OnVisitEnd();
    // Released last, because the lines above still reach the signals through it.
    _target = nullptr;
}

/*
 * Points a hand at a ripe field, again and again, until one of the fields it watches stops being
 * usable. OnLocationInitialized collects the fields and starts the loop, Point repeats itself by a
 * delayed call, and OnFieldChange ends it and saves that the tutorial was seen. The quest book's
 * signals only hold the hand back in the meantime.
 */
#include "features/hud/tutorial/FirstHarvest.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "data/objects/ObjectType.h"
#include "engine/scene/Tween.h"
#include "features/hud/panels/PanelModelController.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/HelperController.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/locations/ILocationHandler.h"

static constexpr float patience = 7;  // seconds until the hand comes back

FirstHarvest::~FirstHarvest() = default;

void FirstHarvest::OnLocationInitialized() {
    if (userData->userPreferences()->IsdTutorialViewed(TutorialKey)) return;
    for (auto& object : userData->locationHandler()->GetObjectsByType(ObjectType::TYPE_PLOT, true, true)) {
        if (!object->canUse()) continue;
        ripeFields.emplace_back(object);
        object->changeStateSignal.Add(this, &FirstHarvest::OnFieldChange);
    }
    // Point takes the front of the list, so the loop must not start on an empty one. Nothing is
    // saved here, and a later call can try again.
    if (ripeFields.empty()) return;
    LeftPanelModel* panel = userData->uiModel()->panelModel->leftPanelModel;
    panel->HighlightQuestBookButtonSignal.Add(this, &FirstHarvest::OnQuestBookHighlighted);
    panel->showQuestBookWindowSignal.Add(this, &FirstHarvest::OnQuestBookOpened);
    Tween::DelayedCall([this] { Point(); }, 1)->SetTarget(this);
}

void FirstHarvest::OnQuestBookHighlighted() { isBookPointedOut = true; }
void FirstHarvest::OnQuestBookOpened(QuestModel*) { isBookPointedOut = false; }

void FirstHarvest::Point() {
    ObjectModel* ripe = ripeFields.front();
    auto* modes = userData->cursorModesController();
    if (!isBookPointedOut && ripe && ripe->isOnActiveLocation() && !userData->uiModel()->isCovered() &&
        modes->mode() == modes->cursorModes->modeMain) {
        auto help = New<HelperData>(ripe);
        help->Id = TutorialKey;
        help->HasRestart = true;
        HelperController::ShowHelper(help);
    }
    // Runs whether or not the hand was shown, so a covered screen only delays it to the next try.
    Tween::DelayedCall([this] { Point(); }, patience)->SetTarget(this);
}

void FirstHarvest::OnFieldChange() {
    // A field that is gone counts as unchanged. With three fields, one gone and two ripe, the wait
    // goes on; once either of the two cannot be used, the tutorial ends.
    if (std::ranges::all_of(ripeFields, [](ObjectModel* field) { return !field || field->canUse(); })) return;
    for (ObjectModel* field : ripeFields)
        if (field) field->changeStateSignal.Remove(this, &FirstHarvest::OnFieldChange);
    ripeFields.clear();
    // The list is empty now, so the pending Point must be cancelled before it reads the front.
    Tween::KillAll(this);
    HelperController::HideHelper(true);
    userData->userPreferences()->SaveViewedTutorial(TutorialKey);
}

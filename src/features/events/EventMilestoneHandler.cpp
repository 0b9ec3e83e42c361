/*
 * Keeps the models of the milestone tracks in step with the server's records. Init builds a model
 * for a record that has time left and a library definition; Update later refreshes or removes
 * those models by id and creates none. Added quests are handed to the tracks whose unlock chain
 * holds them, and UpdateMainUIView passes the unfinished tracks without a relation to the side
 * panel.
 */
#include "features/events/EventMilestoneHandler.h"
#include <algorithm>
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/seasons/EventMilestones.h"
#include "features/events/EventMilestoneModel.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/QuestsHandler.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"

EventMilestoneHandler::EventMilestoneHandler(IUserData* userData) : userData(userData) {
    As<QuestsHandler>(userData->questsHandler())->questAddedSignal.Add(this, &EventMilestoneHandler::OnQuestAdded);
}

EventMilestoneHandler::~EventMilestoneHandler() = default;

void EventMilestoneHandler::Init(const Records<IRawUserEventMilestoneData>& data) {
    for (auto& [id, record] : data) {
        if (!record || !record->time_left) continue;
        auto* definition = Library::Instance().eventMilestones.Find(record->id);
        if (!definition) {
            Logger::LogError(fmt::format("[event milestone] Library data not found. Id {}", record->id));
            continue;
        }
        Ref<EventMilestoneModel> model;
        // Both the constructor and the first Update can throw, for a track without milestones or
        // without a usable unlock quest. Such a track is logged and left out, and the others still
        // load.
        try {
            model = New<EventMilestoneModel>(userData, *definition);
            model->Update(*record);
        } catch (const std::exception& fault) {
            Logger::LogError(fmt::format("[event milestone] Init event milestone {} error. {}", id, fault.what()));
            // The model is null if its constructor threw. If Update threw, the timer may already
            // be running, and Remove stops it.
            if (model) model->Remove();
            continue;
        }
        // Connected after the first Update, so a track that is already finished at loading does
        // not redraw the panel from here. OnLocationInitialized does the first draw.
        model->lastMilestoneCompleteSignal.Add(this, &EventMilestoneHandler::UpdateMainUIView);
        _eventMilestones.push_back(model);
    }
}

void EventMilestoneHandler::Update(const Records<IRawUserEventMilestoneData>& data) {
    for (auto& [id, record] : data) {
        try {
            // A null record counts as ended, like one with no time left. A record with time left
            // but no model is passed over.
            if (!record || record->time_left == 0) RemoveEventMilestone(id);
            else if (auto* model = GetEventMilestone(id)) model->Update(*record);
        } catch (const std::exception& fault) {
            Logger::LogError(fmt::format("[event milestone] Update event milestone {} error. {}", id, fault.what()));
        }
    }
}

EventMilestoneModel* EventMilestoneHandler::GetEventMilestone(int id) const {
    auto found = std::ranges::find(_eventMilestones, id, &EventMilestoneModel::instanceId);
    return found == _eventMilestones.end() ? nullptr : found->get();
}

EventMilestoneModel* EventMilestoneHandler::GetLocalRatingMilestone(int localRatingId) const {
    for (auto& model : _eventMilestones) {
        auto& relation = model->ui().relation;
        const bool related =
            relation && relation->type == EventMilestoneRelationType::LOCAL_RATING && relation->id == localRatingId;
        if (related && !model->isLastMilestoneReached()) return model;
    }
    return nullptr;
}

void EventMilestoneHandler::RemoveEventMilestone(int id) {
    // The local Ref keeps the model alive while Remove tells its listeners and the list lets go of
    // it.
    Ref<EventMilestoneModel> model = GetEventMilestone(id);
    if (!model) return;
    model->Remove();
    std::erase(_eventMilestones, model);
}

void EventMilestoneHandler::OnQuestAdded(QuestModel* quest) {
    // Quests of another kind and inactive ones do not concern the tracks.
    auto* step = As<EventMilestoneUnlockQuestModel>(quest);
    if (!step || !step->isActive()) return;
    for (auto& model : _eventMilestones)
        if (model->IsUnlockQuest(step)) model->SetUnlockQuest(step);
}

void EventMilestoneHandler::UpdateMainUIView() {
    RightPanelModel::Shortcuts shown;
    for (auto& model : _eventMilestones) {
        // A finished track leaves the panel but stays in the list until the server ends it, so a
        // later call can clear it again. Tracks with a relation are left out of the shortcuts.
        if (model->isLastMilestoneReached()) model->OnClearSignal.Invoke(model);
        else if (!model->ui().relation) shown.emplace_back(model.get());
    }
    userData->uiModel()->panelModel->updateEventMilestonesViewSignal.Invoke(shown);
}

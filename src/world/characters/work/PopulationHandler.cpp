/*
 * Recounts the people of one location and passes the numbers to the panel and to the workers
 * controller. Each recount walks the whole character list instead of adjusting a stored number, so
 * a missed change is made good by the next one. A full recount ends with the count of those at
 * work, which can also be run alone when only somebody's work has changed. InitPopulation must
 * come first, as it sets the location and the list to count.
 */
#include "world/characters/work/PopulationHandler.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/work/WorkersController.h"

void PopulationListModel::ChangeWorkingCharacterCount(int workerCount) {
    workingCharacterCount = workerCount;
    changeCountSignal.Invoke(workingCharacterCount, totalCharacterCount);
}

void PopulationListModel::ChangeCharacterCount(int newCharacterCount) {
    totalCharacterCount = newCharacterCount;
    changeCountSignal.Invoke(workingCharacterCount, totalCharacterCount);
}

// The signal carries no value, so the field is set first for listeners to read.
void PopulationListModel::Visible(bool value) {
    visible = value;
    visibleChangeSignal.Invoke();
}

void PopulationListModel::OnTownHallConstructed() {
    townHallConstructedSignal.Invoke();
    isTownHallConstructed = true;
}

PopulationHandler::~PopulationHandler() = default;

// The panel is shown last, when its numbers are already those of the new location.
void PopulationHandler::InitPopulation(int id, CharactersHandler* characters) {
    locationId = id;
    charactersHandler = characters;
    UpdateLocationCharacterCount();
    populationPanel->Visible(true);
}

bool PopulationHandler::IsLocationCharacter(const CharacterModel* model) const {
    return model->locationId() == locationId;
}

// Avatars, people of other locations and deactivated ones are skipped. A recruit adds to the
// temporary workers unless he is an event recruit, yet his influence on the population counts
// either way.
void PopulationHandler::UpdateLocationCharacterCount() {
    CharactersHandler* handler = charactersHandler;
    if (!handler) return;
    int population = 0, temporary = 0;
    for (auto& character : handler->GetCharacters()) {
        if (As<AvatarModel>(character) || !IsLocationCharacter(character) || character->IsDeactivatedStatus()) continue;
        population += character->InfluenceOnPopulationCount();
        auto* recruit = As<RecruitModel>(character);
        temporary += recruit && !recruit->isEventRecruit();
    }
    handler->workerController->ChangeTemporaryWorkerCount(temporary);
    // Listeners hear of two steps: if a working recruit joins 3/10, they get 3/11 and then 4/11.
    populationPanel->ChangeCharacterCount(population);
    UpdateWorkingCharacterCount();
}

// People of other locations can't change this count, so no recount is made for them.
void PopulationHandler::ChangeWorkingCharacterCount(CharacterModel* character) {
    if (IsLocationCharacter(character)) UpdateWorkingCharacterCount();
}

void PopulationHandler::UpdateWorkingCharacterCount() {
    CharactersHandler* handler = charactersHandler;
    if (!handler) return;
    populationPanel->ChangeWorkingCharacterCount(
        static_cast<int>(std::ranges::count_if(handler->GetCharacters(), [this](auto& character) {
            return !As<AvatarModel>(character) && character->InfluenceOnPopulationCount() && character->isWorking() &&
                   IsLocationCharacter(character);
        })));
}

// Workers go to zero first: 3/10 becomes 0/10 and then 0/0, so listeners aren't told of 3/0 on the
// way.
void PopulationHandler::Clear() {
    populationPanel->ChangeWorkingCharacterCount(0);
    populationPanel->ChangeCharacterCount(0);
    populationPanel->Visible(false);
}

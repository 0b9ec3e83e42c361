/*
 * Keeps a location's head count apart from its display: PopulationHandler does the counting and
 * pushes the results into PopulationListModel, which stores them and signals the change. Until
 * InitPopulation has supplied a character list, the updates return without doing anything.
 */
#pragma once
#include "engine/core/Signal.h"

class CharacterModel;
class CharactersHandler;

// "3/10": how many of a location's people are at work.
class PopulationListModel : public Object {
public:
    void ChangeWorkingCharacterCount(int workerCount);
    void ChangeCharacterCount(int newCharacterCount);
    void Visible(bool value);
    void OnTownHallConstructed();
    void HandlerListClick() { showTownHallWindowSignal.Invoke(); }

    Signal<int, int> changeCountSignal;  // at work, and all
    Signal<> showTownHallWindowSignal, visibleChangeSignal, townHallConstructedSignal;
    bool visible = false, isTownHallConstructed = false;
    // Stored as well as signalled, since each setter sends both numbers and changes only one.
    int totalCharacterCount = 0, workingCharacterCount = 0;
};

// Counts the people of the location in play.
class PopulationHandler : public Object {
public:
    ~PopulationHandler() override;
    void InitPopulation(int locationId, CharactersHandler* characters);
    void UpdateLocationCharacterCount();
    void ChangeWorkingCharacterCount(CharacterModel* character);
    void UpdateWorkingCharacterCount();
    bool IsLocationCharacter(const CharacterModel* model) const;
    void Clear();

    // Lives as long as the handler and is never replaced, so views can connect once.
    const Ref<PopulationListModel> populationPanel = New<PopulationListModel>();

private:
    Weak<CharactersHandler> charactersHandler;
    int locationId = 0;
};

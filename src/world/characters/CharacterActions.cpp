#include "world/characters/CharacterActions.h"
#include "world/characters/CharacterModel.h"

AbstractCharacterAction::AbstractCharacterAction(CharacterModel* target) : target(target) {}
AbstractCharacterAction::~AbstractCharacterAction() = default;
void AbstractCharacterAction::OnStartMove() { target->SetMovableView(); }
void AbstractCharacterAction::OnStopMove() { target->RemoveMovableView(); }
void ShowCharacterPhraseAction::AfterExecute() { target->ShowCharacterPhrase(); }

/*
 * Wraps a character in an ObjectModel so that it can be placed like an object. Create first moves
 * the character to the middle of the screen and then builds the wrapper around it. From then on
 * position and removal flow one way, from the character's signals to the wrapper.
 */
#include "world/characters/views/CharacterPlacement.h"
#include "data/objects/AbstractObjectData.h"
#include "net/UserObjectData.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/MoveBehavior.h"

namespace {
// Supplies the definition that ObjectModel asks for; its footprint comes from the character's own
// size.
class PlacedCharacterData : public AbstractObjectData {
public:
    PlacedCharacterData() : AbstractObjectData(ObjectType::TYPE_DECORATION) {}
};
}  // namespace

Ref<CharacterViewModel> CharacterViewModel::Create(CharacterModel* character, IUserData* userData) {
    auto definition = New<PlacedCharacterData>();
    definition->SetFootprint(static_cast<int>(character->isoWidth()), static_cast<int>(character->isoHeight()));
    RawUserObjectData record;
    // The wrapper carries the same instance id as its character.
    record.id = character->instanceId();
    const Point center = IsometricUtil::GetScreenCenterIso();
    // Cut to a whole cell. The walker and the character are both moved, so neither keeps an old
    // place.
    character->moveBehavior->SetStartPoint({std::trunc(center.x), std::trunc(center.y)});
    character->Move(character->moveBehavior->x, character->moveBehavior->y);
    return New<CharacterViewModel>(character, record, definition, userData);
}

CharacterViewModel::CharacterViewModel(CharacterModel* character, const RawUserObjectData& record,
                                       AbstractObjectData* definition, IUserData* userData)
    : ObjectModel(record, definition, userData), model_(character) {}
CharacterViewModel::~CharacterViewModel() = default;

void CharacterViewModel::AfterNew() {
    ObjectModel::AfterNew();
    model_->changePositionSignal.Add(this, &CharacterViewModel::OnMove);
    model_->removeEntitySignal.Add(this, &CharacterViewModel::DispatchRemoveSignal);
    // The character was moved before these listeners existed, so its position is fetched once by
    // hand.
    OnMove();
}

void CharacterViewModel::OnMove() { Move(model_->isoX(), model_->isoY()); }

/*
 * Fills the attributes of objects that unlock characters or places, and ties an unlocker to its
 * character. Apply copies the record into the attributes; Register then uses the character id from
 * there, so it must come after Apply. Dialogs are not stored but looked up in the library at each
 * call.
 */
#include "data/objects/Unlocks.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/raw/MapObjectAttributes.h"

void CharacterUnlockAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawCharacterUnlockObjectAttributes&>(raw);
    state = GetState(record.state_id);
    characterId = record.character_id;
    costs = CostData::CreateCosts(record.costs);
    temporaryWorkerCycleTime = record.temporary_worker_cycle;
    descriptionAlias = record.description_alias;
    level = record.level;
    requiredQuestIds = record.required_quest_ids;
    // An empty text must not wipe out the default button caption from the header.
    if (!record.build_button_description.empty()) buildDescription = record.build_button_description;
    if (!record.unlock_button_description.empty()) unlockDescription = record.unlock_button_description;
}

const DialogData* CharacterUnlockObjectData::dialogData() const { return Library::Instance().GetObjectDialog(id); }
GraphicStateData* CharacterUnlockObjectData::GetDefaultConstructedState() const {
    return AttributesAs<CharacterUnlockAttributes>().state;
}

// The character must already be in the library, or this throws DataError. It is given a plain
// pointer to this object, so the object must live as long as the character may use it.
void CharacterUnlockObjectData::Register() {
    const int characterId = AttributesAs<CharacterUnlockAttributes>().characterId;
    AbstractCharacterData* character = Library::Instance().GetCharacterData(characterId);
    if (!character) throw DataError("Character " + std::to_string(characterId) + " to unlock not found");
    character->AddUnlocker(this);
}

void PlaceLockerAttributes::Apply(const RawObjectAttributes& raw) {
    SingleStateAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawPlaceLockerAttributes&>(raw);
    cursorIconTextureName = record.cursor_texture_name;
    actionAlias = record.action;
}

const DialogData* PlaceLockerData::dialogData() const { return Library::Instance().GetObjectDialog(id); }

void COBungalowAttributes::Apply(const RawObjectAttributes& raw) {
    SingleStateAttributes::Apply(raw);
    receptionObjectId = dynamic_cast<const RawCOBungalowAttributes&>(raw).reception_object_id;
}

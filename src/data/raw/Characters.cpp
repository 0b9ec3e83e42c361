#include "data/raw/Characters.h"
#include "engine/Record.h"

RECORD(RawCharacterData, id)
RECORD(RawOutfitData, id)
RECORD(CharacterGroupData, id)

#pragma once

struct RawCharacterData {
    int id = 0;
};

struct RawOutfitData {
    int id = 0;
};

struct CharacterGroupData {
    int id = 0;
};

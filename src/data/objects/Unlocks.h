/*
 * Declares the objects that open up characters and places, along with the reception and its
 * bungalows. The character unlocker brings its own attributes with costs, level and required
 * quests, and it alone registers itself with another piece of data. The others build on the
 * single-state base, and those that need extra fields replace its attributes with a derived kind.
 */
#pragma once
#include "data/objects/ObjectAttributes.h"
#include "data/objects/SingleStateObjects.h"

// A declaration is enough, as only pointers to it are passed here.
struct DialogData;

class CharacterUnlockAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    int characterId = 0, temporaryWorkerCycleTime = 0;
    std::vector<CostData> costs;
    Ref<GraphicStateData> state;
    std::string descriptionAlias;
    int level = 0;
    std::vector<int> requiredQuestIds;
    // Used as captions unless the record brings its own.
    std::string buildDescription = "ui_button_build", unlockDescription = "ui_button_unlock";
};

// Where the player wins a character.
class CharacterUnlockObjectData : public AbstractObjectData {
public:
    CharacterUnlockObjectData() : AbstractObjectData(ObjectType::TYPE_CHARACTER_UNLOCK) {}
    const DialogData* dialogData() const;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<CharacterUnlockAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override;
    void Register() override;
};

class PlaceLockerAttributes : public SingleStateAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    std::string cursorIconTextureName, actionAlias;
};

// Closes a place of the map until it is unlocked.
class PlaceLockerData : public SingleStateObjectData {
public:
    PlaceLockerData() : SingleStateObjectData(ObjectType::TYPE_PLACE_LOCKER) {}
    const DialogData* dialogData() const;
    // The attributes derive from SingleStateAttributes, so the inherited default look keeps
    // working.
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<PlaceLockerAttributes>(); }
};

// Where the clients of the collection orders arrive, and where they live.
class COReceptionObjectData : public SingleStateObjectData {
public:
    COReceptionObjectData() : SingleStateObjectData(ObjectType::TYPE_CO_RECEPTION) {}
};

class COBungalowAttributes : public SingleStateAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    // Stays 0 until Apply reads the id of the reception that this bungalow belongs to.
    int receptionObjectId = 0;
};

class COReceptionBungalowData : public SingleStateObjectData {
public:
    COReceptionBungalowData() : SingleStateObjectData(ObjectType::TYPE_CO_BUNGALOW) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<COBungalowAttributes>(); }
};

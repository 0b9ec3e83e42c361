/*
 * Gives each kind of character a class of its own, which hands its type string to the shared base.
 * Most of them add nothing more; the rest differ in whether they can resettle across locations, in
 * their default appearance, or in extra fields read by InitAttributes. Objects should come from
 * CharacterFactory, since a directly constructed one has only default values.
 */
#pragma once
#include "data/characters/AbstractCharacterData.h"

// The player's own figure.
class AvatarData : public AbstractCharacterData {
public:
    AvatarData() : AbstractCharacterData(CharacterType::TYPE_AVATAR) {}
    bool canCrossLocationResettle() const override { return true; }
};

class COClientCharacterData : public AbstractCharacterData {
public:
    COClientCharacterData() : AbstractCharacterData(CharacterType::TYPE_CO_CLIENT) {}
};

class CustomHeroData : public AbstractCharacterData {
public:
    CustomHeroData() : AbstractCharacterData(CharacterType::TYPE_CUSTOM_HERO) {}
};

class HeroData : public AbstractCharacterData {
public:
    HeroData() : AbstractCharacterData(CharacterType::TYPE_HERO) {}
    bool canCrossLocationResettle() const override { return true; }
};

// Belongs to one object, where it works.
class LocalWorkerData : public AbstractCharacterData {
public:
    LocalWorkerData() : AbstractCharacterData(CharacterType::TYPE_LOCAL_WORKER) {}
    void InitAttributes(const RawCharacterData& raw) override;

    // All off until InitAttributes has read the raw record.
    bool changeSkinEnabled = false, changeAppearanceEnabled = false, changeNameEnabled = false,
         changeGenderEnabled = false;
};

class NeutralNPCCharacterData : public AbstractCharacterData {
public:
    NeutralNPCCharacterData() : AbstractCharacterData(CharacterType::TYPE_NEUTRAL_NPC) {}
};

class PeasantData : public AbstractCharacterData {
public:
    PeasantData() : AbstractCharacterData(CharacterType::TYPE_PEASANT) {}
};

// Hired for a time.
class RecruitData : public AbstractCharacterData {
public:
    RecruitData() : AbstractCharacterData(CharacterType::TYPE_RECRUIT) {}
    void InitAttributes(const RawCharacterData& raw) override;

    // Set in InitAttributes; until then a recruit counts as an ordinary one.
    bool isEventRecruit = false;
};

// Walks around by itself; an animal, mostly.
class SatelliteCharacterData : public AbstractCharacterData {
public:
    SatelliteCharacterData() : AbstractCharacterData(CharacterType::TYPE_SATELLITE) {}
    // May return an appearance that costs something, so don't take the result as free.
    AppearanceData* GetDefaultAppearance() const override;
};

// The result has its own and the shared attributes set, but no appearances yet. A satellite's
// preview must therefore not be asked for before they are added, as it would throw.
struct CharacterFactory {
    // throws for an unknown type
    static Ref<AbstractCharacterData> CreateCharacterFromData(const RawCharacterData& raw);
};

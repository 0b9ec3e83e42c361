#pragma once
#include "engine/core/Signal.h"

class CharacterEvictAction;
class CharacterModel;
class IEntityAction;
struct RawCharacterLocationData;

// Where a character lives.
class SettlerBehavior : public Object {
public:
    explicit SettlerBehavior(CharacterModel* target) : target(target) {}
    ~SettlerBehavior() override;
    void Update(const RawCharacterLocationData& record);
    void SetDwellingId(int value);
    bool settled() const { return dwellingId > 0; }
    bool isSettler() const { return true; }
    bool IsSettledInDwelling(int id) const { return id > 0 && dwellingId == id; }
    virtual bool canResettle() const { return false; }
    void Clear();

    // The player's wishes
    void Settle(int id);
    void Resettle(int id);
    void Evict();

    Signal<CharacterModel*, int> settleSignal, evictSignal;  // with the house's instance id
    int dwellingId = 0;                                      // 0: none

private:
    CharacterModel* const target;
};

// May move to another house.
class ResettleBehavior : public SettlerBehavior {
public:
    using SettlerBehavior::SettlerBehavior;
    bool canResettle() const override { return true; }
};

// Whether a character has a quest for the player.
class CharacterQuestBehavior : public Object {
public:
    explicit CharacterQuestBehavior(CharacterModel* character) : characterModel(character) {}
    void Update(const RawCharacterLocationData& record);
    Ref<IEntityAction> GetAddQuestAction() const;  // none while the server's answer is awaited

    Signal<> ChangeSignal;
    bool HasQuest = false;

private:
    CharacterModel* const characterModel;
};

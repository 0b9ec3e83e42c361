/*
 * Keeps a character's house and quest flag in step with the location records. Settle, Resettle and
 * Evict only start actions; dwellingId changes through SetDwellingId alone, which Update calls.
 */
#include "world/characters/SettlerBehavior.h"
#include "net/UserRecords.h"
#include "world/characters/CharacterActions.h"
#include "world/characters/CharacterModel.h"

SettlerBehavior::~SettlerBehavior() = default;
void SettlerBehavior::Update(const RawCharacterLocationData& record) { SetDwellingId(record.home_id.value_or(0)); }

void SettlerBehavior::SetDwellingId(int value) {
    // Stored before the signals go out, so listeners already see the new house. Moving from 3 to 7
    // sends evict with 3, then settle with 7; from 0 to 7 only settle.
    const int old = std::exchange(dwellingId, value);
    if (old == value) return;
    if (old > 0) evictSignal.Invoke(target, old);
    if (value > 0) settleSignal.Invoke(target, value);
}

void SettlerBehavior::Clear() {
    settleSignal.RemoveAll();
    evictSignal.RemoveAll();
}

void SettlerBehavior::Settle(int id) { New<CharacterSettleAction>(id, target)->Execute(); }
void SettlerBehavior::Resettle(int id) { New<CharacterResettleAction>(id, target)->Execute(); }
void SettlerBehavior::Evict() { New<CharacterEvictAction>(target)->Execute(); }

void CharacterQuestBehavior::Update(const RawCharacterLocationData& record) {
    HasQuest = record.has_quest;
    // Sent for every record, even when the flag stays the same.
    ChangeSignal.Invoke();
}

Ref<IEntityAction> CharacterQuestBehavior::GetAddQuestAction() const {
    if (characterModel->isProcessing()) return {};
    return New<CharacterAddQuestAction>(characterModel);
}

#pragma once
#include <string>
#include <vector>
#include "engine/core/Signal.h"
#include "net/Forward.h"

class BaseModifierStrategy;
class ModifierModel;
class PerkGameResource;

// The modifiers that the player holds.
class IModifiersHandler {
public:
    virtual const std::vector<Ref<ModifierModel>>& Modifiers() const = 0;
    virtual Signal<ModifierModel*>& AddModifierSignal() = 0;
    virtual Signal<>& ModifiersInitSignal() = 0;  // all that the player came with are there
    virtual void Init(const Records<RawUserModifierData>& records) = 0;
    virtual void Update(const Records<RawUserModifierData>& records) = 0;
    virtual bool HasModifier(int libraryId) const = 0;
    virtual bool HasModifier(const std::string& type) const = 0;
    // throws for a type whose values can't be combined
    virtual BaseModifierStrategy* GetStrategy(const std::string& type) = 0;
    virtual std::vector<Ref<PerkGameResource>> GetModifierResourcesByType(const std::string& type) const = 0;
};

// What a modifier can change.
class IModifiableEntity {
public:
    virtual int libraryId() const = 0;
    virtual bool IsModifiedBy(const ModifierModel& modifier) const = 0;  // by that kind, as things stand
    virtual void OnModifierChange(const std::string& type) = 0;
};

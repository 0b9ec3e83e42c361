/*
 * Models of the modifiers a player holds, with subclasses for the kinds of static data. The base
 * keeps identity, timer, perk and the new mark, while a subclass reads its numbers from the data
 * and may narrow the entities it applies to. Controllers take a model in by AllowEntityModify and
 * let go of it on RemoveSignal. A model becomes usable in AfterNew, where the timer is made, and
 * ends with Dispose.
 */
#pragma once
#include "app/base/Timers.h"
#include "data/economy/Modifiers.h"
#include "foundation/IRenderableItem.h"

class GameResource;
class IModifiableEntity;
class PerkGameResource;

// A bonus that the player holds, until its time is up or for good. The server applies what it does.
class ModifierModel : public Object, public ITriggerable, public TemplatedItem {
public:
    ModifierModel(const RawUserModifierData& record, AbstractModifierData* staticData, IUserData* userData);
    void Update(const RawUserModifierData& record);  // a new time left
    void Dispose();

    int instanceId() const override { return _instanceId; }
    // A trigger changes nothing here; the model goes when Dispose is called.
    void OnTrigger() override {}
    const std::string& Type() const { return staticData->type(); }
    const std::string& EffectMode() const { return staticData->effectMode; }
    int LibraryId() const { return staticData->id; }
    BaseTimer* GetTimer() const { return timerBehavior->GetTimer(); }
    // Asks the timer, while IsModifierActive asks the perk, so the two can differ.
    bool IsActive() const { return timerBehavior->running(); }

    PerkGameResource* Resource() const { return _resource; }  // what has granted it, or none
    int ResourceId() const { return _resourceId; }
    std::string ResourceName() const;
    std::string ResourceDescription() const;
    std::string IconUrl() const;
    std::string BackgroundLargeIconUrl() const;
    bool IsUnlimited() const;
    bool IsModifierActive() const;
    void ShowBuyPerkProductWindow();

    bool isNew() const { return _isNew; }  // the player hasn't looked at it yet
    // Sets the mark silently; clearing it is what sends a signal.
    void AddNewNotification() { _isNew = true; }
    void ClearNotification();

    // Leaves the answer to the entity. Overrides add a list of ids on top of that through
    // IsForObject.
    virtual bool AllowEntityModify(const IModifiableEntity* entity) const;
    // Stays 0 for kinds with no single number or with a getter of their own, such as
    // ProbabilityBonus.
    virtual float GetModifierValue() const { return 0; }

    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/Perks/ModifierItem"; }

    // Carries the model itself, and is emptied at the end of Dispose, so listeners must unhook or
    // finish with the model when they hear it.
    Signal<ModifierModel*> RemoveSignal;
    Signal<> OnClearNotificationSignal;
    const Ref<AbstractModifierData> staticData;

protected:
    void AfterNew() override;
    template<class D>
    const D& data() const {
        // The cast isn't checked. It holds because a data class creates the model of its own kind,
        // so a subclass must name its matching data type here.
        return static_cast<const D&>(*staticData.get());
    }
    // no ids: for every one
    bool IsForObject(const std::vector<int>& objectIds, const IModifiableEntity* entity) const;
    IUserData* userData;

private:
    const int _instanceId, _resourceId;
    // Carries the record's time from the constructor to AfterNew. Update doesn't renew it, so read
    // the timer for the current state.
    std::optional<int> _timeLeft;
    bool _isNew = false;
    // Weak, so a model doesn't keep its perk alive and has to test it before use.
    Weak<PerkGameResource> _resource;
    Ref<TimerBehavior> timerBehavior;
};

class AvatarSpeedModifierModel : public ModifierModel {
public:
    using ModifierModel::ModifierModel;
    float GetModifierValue() const override { return static_cast<float>(data<AvatarSpeedModifierData>().SpeedMode); }
};

class EnergyCapacityModifierModel : public ModifierModel {
public:
    using ModifierModel::ModifierModel;
    float GetModifierValue() const override {
        return static_cast<float>(data<EnergyCapacityModifierData>().BonusCapacity);
    }
};

class EnergyRestoreModifierModel : public ModifierModel {
public:
    using ModifierModel::ModifierModel;
    float GetModifierValue() const override { return data<EnergyRestoreModifierData>().SpeedUp; }
};

class OrderboardRandomModifierModel : public ModifierModel {
public:
    using ModifierModel::ModifierModel;
    bool AllowEntityModify(const IModifiableEntity* entity) const override;
    float GetModifierValue() const override { return data<OrderboardRandomModifierData>().probabilityBonus; }
};

class OrderSetRandomModifierModel : public ModifierModel {
public:
    using ModifierModel::ModifierModel;
    bool AllowEntityModify(const IModifiableEntity* entity) const override;
    int ProbabilityBonus() const { return data<OrderSetRandomModifierData>().probabilityBonus; }
};

// Has no number and no id list: that it is held, and that the entity accepts it, is all it tells.
class QueueFactoryCancelModifierModel : public ModifierModel {
public:
    using ModifierModel::ModifierModel;
};

class QueueFactoryCharacterSlotModifierModel : public ModifierModel {
public:
    using ModifierModel::ModifierModel;
    bool AllowEntityModify(const IModifiableEntity* entity) const override;
    int characterCountBonus() const { return data<QueueFactoryCharacterSlotModifierData>().characterCountBonus; }
};

// Its bonus depends on the task type, so it is asked through GetBonusPercentage; GetModifierValue
// stays 0.
class SeasonTaskPointsModifierModel : public ModifierModel {
public:
    using ModifierModel::ModifierModel;
    GameResource* pointResource() const;
    int pointResourceId() const { return data<SeasonTaskPointsModifierData>().resourceId; }
    bool isGlobalTaskModifier() const { return data<SeasonTaskPointsModifierData>().isGlobalTaskModifier(); }
    bool isDailyTaskModifier() const { return data<SeasonTaskPointsModifierData>().isDailyTaskModifier(); }
    bool IsAllowType(const std::string& taskType) const {
        return data<SeasonTaskPointsModifierData>().IsAllowType(taskType);
    }
    float GetBonusPercentage(const std::string& taskType) const {
        return data<SeasonTaskPointsModifierData>().GetBonusPercentage(taskType);
    }
};

class StorageCapacityModifierModel : public ModifierModel {
public:
    using ModifierModel::ModifierModel;
    float GetModifierValue() const override {
        return static_cast<float>(data<StorageCapacityModifierData>().BonusCapacity);
    }
};

#pragma once

class BaseTimer;
class ConditionCharacterFakeWorkModel;

// An object of the map at which characters can work for a quest alone.
class IFakeWorkTarget {
public:
    virtual int conditionId() const = 0;
    virtual bool IsConditionExecuted(int id) const = 0;  // its time runs
    virtual void SetCondition(ConditionCharacterFakeWorkModel* condition) = 0;
    virtual BaseTimer* GetFakeWorkTimer() const = 0;
    virtual int GetSpeedUpPrice() const = 0;
    virtual void SpeedUp() = 0;
};

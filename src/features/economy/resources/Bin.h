#pragma once
#include "features/economy/costs/CostModel.h"

// So many units of a resource as the player wants to give. What lies in it is held back from the amount that others
// see.
class Bin : public Object {
public:
    ~Bin() override { Reset(); }
    void SetEditableCost(CostModel* cost);
    void SetFreezeCost(CostModel* cost);  // only shown
    void Reset();                         // empties it: everything goes back
    void ClearCost();                     // forgets it, where it is
    void Increase();
    void Decrease();                       // never below one
    void Accept();                         // the units are spent
    int CalculateValue(float fine) const;  // in coins

    bool isMinReached() const { return cost && cost->delta() < 2; }
    virtual bool isMaxReached() const {
        return cost && (cost->delta() >= maxAmount || cost->resource->fakeAmount() == 0);
    }
    int amountToReachMax() const { return cost ? maxAmount - cost->delta() : 0; }

    Signal<> changeDeltaSignal, changeFakeAmountSignal, setCostSignal, fullBinSignal;
    Signal<CostModel*> fillSignal;   // accepted
    Ref<CostModel> cost, valueCost;  // valueCost: what one is worth
    float fine = 1;
    int maxAmount = 0;
    bool isFreeze = false;

private:
    void SetCost(CostModel* value);
    void Change(int delta);
    void OnChangeFakeAmount() { changeFakeAmountSignal.Invoke(); }
    void OnChangeDelta(int) { changeDeltaSignal.Invoke(); }
};

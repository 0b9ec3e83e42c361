/*
 * Moves units between a resource's visible amount and a bin, without touching the real amount. An
 * editable cost is withheld from the fake amount, and each change of the bin is balanced there; a
 * frozen cost withholds nothing when set. Reset gives the units back, while Accept reports them
 * and forgets the cost.
 */
#include "features/economy/resources/Bin.h"

void Bin::SetCost(CostModel* value) {
    valueCost = value->resource->GetValueCost();
    valueCost->SetDeltaMultiplier(fine);
    cost = value;
}

void Bin::SetEditableCost(CostModel* value) {
    // Reset drops the bin's own reference, which may be the last one if the same cost is set
    // again.
    Ref<CostModel> kept = value;
    Reset();
    // Changed after Reset, which still needs the flag of the previous cost to know whether units
    // must go back.
    isFreeze = false;
    SetCost(value);
    cost->resource->changeFakeAmountSignal.Add(this, &Bin::OnChangeFakeAmount);
    cost->resource->changeAmountSignal.Add(this, &Bin::OnChangeDelta);
    // With 10 visible and 3 in the bin, 7 remain visible; Reset adds the 3 again.
    cost->resource->SetFakeAmount(cost->resource->fakeAmount() - cost->delta());
    setCostSignal.Invoke();
}

void Bin::SetFreezeCost(CostModel* value) {
    Reset();
    isFreeze = true;
    SetCost(value);
}

void Bin::Reset() {
    // A second reference, because a listener to the signal below may clear the bin. At that signal
    // the cost is still set, with a delta of 0.
    if (Ref<CostModel> held = cost) {
        if (!isFreeze) held->resource->SetFakeAmount(held->resource->fakeAmount() + held->delta());
        held->SetDelta(0);
        changeDeltaSignal.Invoke();
    }
    ClearCost();
}

void Bin::ClearCost() {
    if (cost) {
        cost->resource->changeFakeAmountSignal.Remove(this, &Bin::OnChangeFakeAmount);
        cost->resource->changeAmountSignal.Remove(this, &Bin::OnChangeDelta);
    }
    cost = valueCost = nullptr;
}

void Bin::Change(int delta) {
    cost->SetDelta(cost->delta() + delta);
    // The opposite sign keeps the visible amount and the bin at the same sum.
    cost->resource->SetFakeAmount(cost->resource->fakeAmount() - delta);
    changeDeltaSignal.Invoke();
}

void Bin::Increase() {
    if (!cost) return;
    isMaxReached() ? fullBinSignal.Invoke() : Change(1);
}
void Bin::Decrease() {
    if (cost && cost->delta() > 1) Change(-1);
}

// The fake amount is not restored here, unlike in Reset, so accepted units stay withheld.
void Bin::Accept() {
    fillSignal.Invoke(cost);
    ClearCost();
}

// The value of one unit is rounded down but is at least 1: 7 at a share of 0.5 gives 3, so four
// units give 12. A value of 1 gives 0, raised to 1, so four give 4. An empty bin gives 0.
int Bin::CalculateValue(float share) const {
    return cost ? std::max(1, static_cast<int>(std::floor(static_cast<float>(valueCost->delta()) * share))) *
                      cost->delta()
                : 0;
}

#pragma once
#include "engine/core/Signal.h"

// What the storage holds, for its gauge.
class IStorageProgressDataProvider {
public:
    virtual int GetAmount() const = 0;
    virtual int64_t GetCapacity() const = 0;
    virtual int64_t GetAdditionalCapacity() const = 0;
};

// The storage's fill, which is seen while loot arrives.
class StorageProgressModel : public Object {
public:
    void SetProgressDataProvider(IStorageProgressDataProvider* provider) { ProgressDataProvider = provider; }
    void HandleShowStorage() { showStorageSignal.Invoke(); }
    void ShowStorageProgress() { showStorageProgressSignal.Invoke(); }
    void UpdateStorageProgress(int resourceDelta) { UpdateStorageProgressSignal.Invoke(resourceDelta); }
    void ShowStorageOverflowAnimation() { showStorageOverflowAnimationSignal.Invoke(); }

    Signal<> showStorageSignal, showStorageProgressSignal, showStorageOverflowAnimationSignal;
    Signal<int> UpdateStorageProgressSignal;
    Weak<IStorageProgressDataProvider> ProgressDataProvider;  // none: there is no storage
};

#pragma once
#include <map>
#include <vector>
#include "engine/core/Signal.h"
#include "net/Forward.h"

// What of one kind of decoration the player has bought. All that stand on his land share it.
class CustomDecorationUnlockData : public Object {
public:
    explicit CustomDecorationUnlockData(const RawDecoratorStates& data);
    void Update(const RawDecoratorStates& data);

    const int objectId;
    std::vector<int> unlockedStates, unlockedLayers;
};

class CustomDecorationHandler : public Object {
public:
    CustomDecorationHandler();
    void Update(const Records<RawDecoratorStates>& records);
    CustomDecorationUnlockData* GetUnlockData(int objectId) const;
    bool IsStateUnlocked(int objectId, int index) const;
    bool IsLayerUnlocked(int objectId, int index) const;

    // Looks that the player has seen in a window; kept on the device.
    bool WasDecoratorViewed(int id) const;
    void SaveDecoratorAsViewed(int id);

    Signal<> updateDecoratorsNotificationSignal;
    Signal<> unlockSignal;
    std::vector<int> viewedNewDecoratorIds;

private:
    std::map<int, Ref<CustomDecorationUnlockData>> unlockedStates;
};

#pragma once
#include "engine/core/Dictionary.h"
#include "net/Forward.h"
#include "world/grid/LocationIsometricLayout.h"

class IUserData;

// The player's areas by their library id. An area that the server hasn't named is locked.
class AreasHandler : public AreaStates {
public:
    explicit AreasHandler(IUserData* userData);
    ~AreasHandler() override;

    void Init(const Records<RawUserAreaData>& records);  // without signals
    UserAreaModel* InitArea(const RawUserAreaData& record);
    void Update(const Records<RawUserAreaData>& records);
    void LockArea(int areaId);
    void UnlockArea(UserAreaModel* area);
    UserAreaModel* GetArea(int areaId) const;
    UserAreaModel* GetOrInitArea(int areaId);  // for who waits to hear of it
    bool IsAreaUnlocked(int areaId) const override;
    void Clear() { areas.clear(); }

    Dictionary<int, Ref<UserAreaModel>> areas;

private:
    void UpdateArea(int id, const RawUserAreaData& record);

    IUserData* const userData;
};

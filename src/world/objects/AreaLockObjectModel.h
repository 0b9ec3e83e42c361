#pragma once
#include "world/entities/BaseObjectModel.h"

// Stands on a locked area and shows how far its works are.
class AreaLockObjectModel : public DefaultObjectModel {
public:
    AreaLockObjectModel(DefaultObjectData* data, AbstractObjectData* staticModel, PlayerPreferences* preferences,
                        AreasHandler* areaHandler);
    void Update(int areaBuildupIndex);

protected:
    GraphicStateData* GetConstructedState() override;

private:
    void OnAreaChange();
    std::optional<int> areaBuildUpIndex;
};

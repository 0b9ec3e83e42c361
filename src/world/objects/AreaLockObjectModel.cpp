/*
 * Makes the lock object's picture follow the works on its area. The first call of
 * GetConstructedState() reads the stage and subscribes to the area; later changes arrive through
 * OnAreaChange() and Update(), which signals so that the picture is asked for again.
 */
#include "world/objects/AreaLockObjectModel.h"
#include "data/locations/Areas.h"
#include "data/objects/AreaUnlocks.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/UserAreaModel.h"

AreaLockObjectModel::AreaLockObjectModel(DefaultObjectData* data, AbstractObjectData* staticModel,
                                         PlayerPreferences* preferences, AreasHandler* areaHandler)
    : DefaultObjectModel(data, staticModel, preferences, areaHandler) {}

Ref<DefaultObjectModel> AreaLockObjectData::CreateDefaultObjectModel(DefaultObjectData* data,
                                                                     PlayerPreferences* preferences,
                                                                     AreasHandler* areas) {
    return New<AreaLockObjectModel>(data, this, preferences, areas);
}

void AreaLockObjectModel::Update(int areaBuildupIndex) {
    // An empty index equals no number, so a first Update(0) still gets through and signals.
    if (areaBuildUpIndex == areaBuildupIndex) return;
    areaBuildUpIndex = areaBuildupIndex;
    changeStateSignal.Invoke();
}

void AreaLockObjectModel::OnAreaChange() { Update(areaHandler->GetOrInitArea(areaId)->buildupIndex()); }

GraphicStateData* AreaLockObjectModel::GetConstructedState() {
    // The empty index marks the first call. It is filled here even when there is no area, so the
    // subscription is not repeated.
    if (!areaBuildUpIndex) {
        auto* area = areaHandler ? areaHandler->GetOrInitArea(areaId) : nullptr;
        areaBuildUpIndex = area ? area->buildupIndex() : 0;
        if (area) area->changeStateSignal.Add(this, &AreaLockObjectModel::OnAreaChange);
    }
    auto& definition = static_cast<AreaLockObjectData&>(*staticModel.get());
    if (auto* stage = definition.GetAreaBuildUpState(*areaBuildUpIndex)) return stage;
    return state() ? state() : definition.firstGraphicState();
}

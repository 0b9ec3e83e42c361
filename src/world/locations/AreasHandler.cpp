/*
 * Keeps the player's areas in step with the server's records and signals when one opens or closes.
 * The first load fills the dictionary through InitStep without signals of its own; later updates
 * open, change or lock one area per record. Lookups read the same dictionary, where a missing area
 * counts as locked.
 */
#include "world/locations/AreasHandler.h"
#include <fmt/format.h>
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "world/locations/InitStep.h"
#include "world/locations/UserAreaModel.h"

AreasHandler::AreasHandler(IUserData* userData) : userData(userData) {}
AreasHandler::~AreasHandler() = default;

void AreasHandler::Init(const Records<RawUserAreaData>& records) {
    if (records.empty()) throw DataError("At least one area must be unlocked");
    for (auto& [id, record] : records) {
        if (!record) continue;
        UserAreaModel* area = nullptr;
        const std::string which = std::to_string(record->area_id);
        InitStep("Init area " + which + " error. ", [&] { area = InitArea(*record); });
        InitStep("Update area " + which + " error. ", [&] { area->Update(*record); });
    }
}

UserAreaModel* AreasHandler::InitArea(const RawUserAreaData& record) {
    return areas[record.id] = New<UserAreaModel>(userData, record.id);
}

void AreasHandler::Update(const Records<RawUserAreaData>& records) {
    // The try covers one record, not the loop, so a bad record is logged and the rest still apply.
    // An empty record locks its area.
    for (auto& [id, record] : records) try {
            if (record) UpdateArea(id, *record);
            else LockArea(id);
        } catch (const std::exception& error) {
            Logger::LogError(fmt::format("[location] update area {} error. {}", id, error.what()));
        }
}

void AreasHandler::UpdateArea(int id, const RawUserAreaData& record) {
    // Must be asked before Update changes the model. A locked area that receives unlocked = 1
    // signals; one that was already unlocked doesn't signal again.
    const bool opens = record.unlocked.value_or(0) != 0 && !IsAreaUnlocked(id);
    auto* area = GetArea(id);
    if (!area) area = InitArea(record);
    area->Update(record);
    if (opens) UnlockArea(area);
}

void AreasHandler::LockArea(int areaId) {
    // This reference keeps the area alive after its removal, so listeners still get a valid model.
    Ref<UserAreaModel> area = GetArea(areaId);
    if (!area) return;
    areas.Remove(areaId);
    areaLockedSignal.Invoke(area);
}

void AreasHandler::UnlockArea(UserAreaModel* area) {
    areas[area->id] = area;
    areaUnlockedSignal.Invoke(area);
}

UserAreaModel* AreasHandler::GetArea(int areaId) const {
    auto* area = areas.Find(areaId);
    return area ? area->get() : nullptr;
}

UserAreaModel* AreasHandler::GetOrInitArea(int areaId) {
    if (auto* area = GetArea(areaId)) return area;
    RawUserAreaData record;
    record.id = areaId;
    return InitArea(record)->Update(record);
}

bool AreasHandler::IsAreaUnlocked(int areaId) const {
    auto* area = GetArea(areaId);
    return area && area->unlocked;
}

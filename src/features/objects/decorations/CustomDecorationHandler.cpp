/*
 * Keeps which looks are unlocked for a kind of decoration and which ones the player has already
 * seen. Unlocks come in through Update and are announced by unlockSignal; seen ids are read from
 * the device in the constructor and written back whenever a new one is added.
 */
#include "features/objects/decorations/CustomDecorationHandler.h"
#include <fmt/ranges.h>
#include <sstream>
#include "engine/platform/Preferences.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"

static constexpr const char* viewedNewDecoratorIdsKey = "viewedNewDecoratorIdsKey";
static bool Has(const std::vector<int>& list, int value) { return std::ranges::find(list, value) != list.end(); }

CustomDecorationUnlockData::CustomDecorationUnlockData(const RawDecoratorStates& data) : objectId(data.id) {
    Update(data);
}

void CustomDecorationUnlockData::Update(const RawDecoratorStates& data) {
    // A list that is missing in the record keeps its old value; one that is present replaces the
    // old list as a whole.
    if (data.unlocked_states) unlockedStates = *data.unlocked_states;
    if (data.unlocked_layers) unlockedLayers = *data.unlocked_layers;
}

CustomDecorationHandler::CustomDecorationHandler() {
    std::istringstream kept(Preferences::GetText(viewedNewDecoratorIdsKey));
    try {
        // Empty pieces are skipped, so "3,,7" gives 3 and 7.
        for (std::string piece; std::getline(kept, piece, ',');)
            if (!piece.empty()) viewedNewDecoratorIds.push_back(std::stoi(piece));
    } catch (const std::exception& error) {
        Logger::LogError(std::string("MessageReadStatusChecker create error. ") + error.what());
        // One unreadable piece drops the whole list, including the ids read before it, so those
        // looks count as unseen again.
        viewedNewDecoratorIds.clear();
    }
}

void CustomDecorationHandler::Update(const Records<RawDecoratorStates>& records) {
    for (auto& [id, record] : records) {
        if (!record) continue;
        auto& known = unlockedStates[record->id];
        // A known entry is changed in place, so a pointer from GetUnlockData sees the new lists.
        if (known) known->Update(*record);
        else known = New<CustomDecorationUnlockData>(*record);
    }
    // Sent once after all the records, so that listeners read the finished state.
    unlockSignal.Invoke();
}

CustomDecorationUnlockData* CustomDecorationHandler::GetUnlockData(int objectId) const {
    auto found = unlockedStates.find(objectId);
    return found == unlockedStates.end() ? nullptr : found->second.get();
}

bool CustomDecorationHandler::IsStateUnlocked(int objectId, int index) const {
    // A kind without a record gives null here and counts as locked.
    auto* data = GetUnlockData(objectId);
    return data && Has(data->unlockedStates, index);
}

bool CustomDecorationHandler::IsLayerUnlocked(int objectId, int index) const {
    auto* data = GetUnlockData(objectId);
    return data && Has(data->unlockedLayers, index);
}

bool CustomDecorationHandler::WasDecoratorViewed(int id) const { return Has(viewedNewDecoratorIds, id); }

void CustomDecorationHandler::SaveDecoratorAsViewed(int id) {
    // An id that is already known causes no duplicate, no write and no signal.
    if (WasDecoratorViewed(id)) return;
    viewedNewDecoratorIds.push_back(id);
    Preferences::SetText(viewedNewDecoratorIdsKey, fmt::format("{}", fmt::join(viewedNewDecoratorIds, ",")));
    updateDecoratorsNotificationSignal.Invoke();
}

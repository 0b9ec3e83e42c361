#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>
#include "engine/Object.h"

class IUserData;

// The quest that still locks something, as views show it.
struct QuestLockerData {
    int id = 0;
    std::function<void(int)> showQuestWindowCallback;
    std::string DebugInfo;  // for developers
    bool HasDebugInfo() const { return !DebugInfo.empty(); }
};

// Keeps something locked until the player has finished some quests.
class QuestLocker : public Object {
public:
    explicit QuestLocker(IUserData* userData) : userData(userData) {}
    void SetQuestIds(std::vector<int> ids) { questIds = std::move(ids); }
    void Clear() { questIds.clear(); }
    bool IsLockedByQuest() const { return GetQuestLockerData().has_value(); }
    std::optional<QuestLockerData> GetQuestLockerData() const;
    std::string GetDebugInfo() const;
    void ShowQuestWindow(int id) const;

    // Given by the player's quests; without them nothing is locked.
    static inline std::function<bool(int questId)> isArchived;
    static inline std::function<void(int questId)> openQuest;

private:
    std::vector<int> questIds;
    IUserData* const userData;
};

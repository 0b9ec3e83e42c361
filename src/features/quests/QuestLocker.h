#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>
#include "engine/core/Object.h"

class IUserData;

// The quest that still locks something, as views show it.
struct QuestLockerData {
    int id = 0;
    std::function<void(int)> showQuestWindowCallback;
    std::string DebugInfo;  // for developers
    bool HasDebugInfo() const { return !DebugInfo.empty(); }
    void HandleLockerClick() const { showQuestWindowCallback(id); }
};

// Keeps something locked until the player has finished some quests and taken their rewards.
class QuestLocker : public Object {
public:
    explicit QuestLocker(IUserData* userData) : userData(userData) {}
    void SetQuestIds(std::vector<int> ids) { questIds = std::move(ids); }
    void Clear() { questIds.clear(); }
    bool IsLockedByQuest() const { return GetLockingQuest() != 0; }
    std::optional<QuestLockerData> GetQuestLockerData() const;
    std::string GetDebugInfo() const;
    void ShowQuestWindow(int id) const;

private:
    int GetLockingQuest() const;  // the first that isn't finished; also one that the player hasn't got yet
    std::vector<int> questIds;
    IUserData* const userData;
};

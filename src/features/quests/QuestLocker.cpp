#include "features/quests/QuestLocker.h"
#include <fmt/ranges.h>
#include "app/IUserData.h"
#include "app/PlayerPreferences.h"
#include "app/Translator.h"
#include "ui/UserInterfaceModel.h"

std::optional<QuestLockerData> QuestLocker::GetQuestLockerData() const {
    if (!isArchived) return {};
    for (int id : questIds) {
        if (isArchived(id)) continue;
        auto* preferences = userData ? userData->userPreferences() : nullptr;
        return QuestLockerData{id, [locker = Ref(const_cast<QuestLocker*>(this))](int quest) { locker->ShowQuestWindow(quest); },
            preferences && preferences->developerTipsVisible() ? GetDebugInfo() : ""};
    }
    return {};
}

std::string QuestLocker::GetDebugInfo() const { return fmt::format("[quest ids:{}]", fmt::join(questIds, ",")); }

void QuestLocker::ShowQuestWindow(int id) const {
    auto* ui = userData ? userData->uiModel() : nullptr;
    if (!ui) return;
    if (!openQuest) return ui->ShowErrorNotification(Translate("ui_notification_quest_unavailable"));
    if (isArchived && isArchived(id)) return ui->ShowErrorNotification(Translate("ui_notification_quest_completed"));
    ui->CloseAllWindowsAndPanels();
    openQuest(id);
}

/*
 * Finds the quest that still keeps something locked and leads the player to it. The list is
 * checked against the current quest models on each call, so no locked state is stored that could
 * grow stale.
 */
#include "features/quests/QuestLocker.h"
#include <fmt/ranges.h>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestModel.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowQueues.h"

int QuestLocker::GetLockingQuest() const {
    auto* quests = userData ? userData->questsHandler() : nullptr;
    if (!quests) return 0;
    // The order of the list decides which quest is named. With ids 4, 7, 9, where 4 is archived
    // and 7 is completed but unclaimed, the result is 7. As 0 means unlocked, ids must not be 0.
    for (int id : questIds) {
        auto* quest = quests->GetQuestModel(id);
        if (!quest || !quest->isArchived()) return id;
    }
    return 0;
}

std::optional<QuestLockerData> QuestLocker::GetQuestLockerData() const {
    const int id = GetLockingQuest();
    if (!id) return {};
    // A non-zero id proves that userData isn't null, so it needs no check here.
    auto* preferences = userData->userPreferences();
    return QuestLockerData{
        id, [locker = Ref(const_cast<QuestLocker*>(this))](int quest) { locker->ShowQuestWindow(quest); },
        preferences && preferences->developerTipsVisible() ? GetDebugInfo() : ""};
}

std::string QuestLocker::GetDebugInfo() const { return fmt::format("[quest ids:{}]", fmt::join(questIds, ",")); }

void QuestLocker::ShowQuestWindow(int id) const {
    auto* ui = userData->uiModel();
    Ref<QuestModel> quest = userData->questsHandler() ? userData->questsHandler()->GetQuestModel(id) : nullptr;
    // Looked up again, since the quest may have changed since the locker was drawn.
    if (!quest || quest->isArchived())
        return ui->ShowErrorNotification(
            Translate(quest ? "ui_notification_quest_completed" : "ui_notification_quest_unavailable"));
    ui->CloseAllWindowsAndPanels();
    // Waits for the windows to close, so that what the quest opens doesn't meet them.
    ui->windowObjectService->WhenNoWindowIsOpen([quest] { quest->ExecuteNotificationAction(); });
}

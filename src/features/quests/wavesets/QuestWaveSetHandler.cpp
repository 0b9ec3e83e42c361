/*
 * Keeps the player's wave sets by id and connects them with the HUD button and the windows. Server
 * records create, update or end sets, and then one signal has the button drawn again; a change of
 * points sends the same signal. Opening the window hands it the active set and marks a new wave as
 * seen. Without a UI model the constructor leaves the HUD unconnected.
 */
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "features/economy/resources/GameResource.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/wavesets/QuestWaveSetModel.h"
#include "features/quests/wavesets/QuestWaveSetWindowModels.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"

QuestWaveSetHandler::QuestWaveSetHandler(IUserData* userData)
    : _userData(userData), _windowModel(New<QuestWaveSetWindowModel>(this, userData)) {
    auto* ui = userData->uiModel();
    if (!ui) return;
    ui->panelModel->leftMiddleHudPanelModel->showQuestWaveSetWindowSignal.Add(
        this, &QuestWaveSetHandler::ShowQuestWaveSetWindow);
    // Added only after the check for a UI, because DrawHudButton uses it without checking.
    QuestWaveSetUpdatedSignal.Add(this, &QuestWaveSetHandler::DrawHudButton);
}

QuestWaveSetHandler::~QuestWaveSetHandler() = default;

QuestWaveSetModel* QuestWaveSetHandler::ActiveQuestWaveSet() const {
    for (auto& [id, set] : _questWaveSets)
        if (set->IsActive) return set;
    return nullptr;
}

bool QuestWaveSetHandler::ActiveWaveHasAvailableQuests() const {
    // The order matters: HasAvailableQuests may be called only if there is an active set.
    return IsActive() && ActiveQuestWaveSet()->HasAvailableQuests();
}

// An object that belongs to none of the known sets gives false, the same as one whose set is still
// running.
bool QuestWaveSetHandler::IsEnded(int objectId) const {
    for (auto& [id, set] : _questWaveSets)
        if (set->StaticData->ObjectId == objectId) return !set->IsActive;
    return false;
}

QuestWaveSetModel* QuestWaveSetHandler::GetQuestWaveSetInstance(int id) const {
    auto* found = _questWaveSets.Find(id);
    return found ? found->get() : nullptr;
}

std::string QuestWaveSetHandler::GetActiveCategory() const {
    // A request for the tasks tab holds for one opening: reading it clears it. Otherwise the
    // rewards tab comes first if a reward waits or the window has never been opened, and the tasks
    // tab in other cases.
    if (std::exchange(_windowModel->startsWithTasks, false)) return CategoryTasks;
    const bool rewardWaits = IsActive() && ActiveQuestWaveSet()->HasMilestoneReward;
    return rewardWaits || !_windowModel->IsWindowOpenedPreviously() ? CategoryRewards : CategoryTasks;
}

void QuestWaveSetHandler::UpdateQuestWaveSet(const Records<RawUserQuestWaveSetData>& records) {
    if (records.empty()) return;
    for (auto& [id, record] : records) {
        QuestWaveSetModel* set = GetQuestWaveSetInstance(id);
        if (!set) set = AddNewQuestWaveSet(id);
        if (!set) continue;
        // A record without a value is passed on as a default one, which has no time left and so
        // ends the set.
        set->Update(record.value_or(RawUserQuestWaveSetData()));
        if (!_windowModel->isOpenWindow) set->ApplyTasksRewards();  // no flight will hand them over
    }
    QuestWaveSetUpdatedSignal.Invoke();
}

// Returns null and stores nothing if the library lacks the set or its point resource, so the next
// update tries again.
QuestWaveSetModel* QuestWaveSetHandler::AddNewQuestWaveSet(int id) {
    QuestWaveSetData* data = Library::Instance().GetQuestWaveSetById(id);
    Ref<QuestWaveSetModel> set = data ? New<QuestWaveSetModel>(data, _userData) : nullptr;
    if (!set || !set->PointResource) {
        Logger::LogError("[quest wave set] the library lacks the set " + std::to_string(id) + " or its points");
        return nullptr;
    }
    // they arrive after their reply
    set->PointResource->changeAmountSignal.Add(this, &QuestWaveSetHandler::OnPointsChange);
    return _questWaveSets[id] = set;
}

void QuestWaveSetHandler::DrawHudButton() {
    HudButtonModel* button = _userData->uiModel()->panelModel->leftMiddleHudPanelModel->questWaveSetButton;
    const QuestWaveSetModel* set = ActiveQuestWaveSet();
    if (!set) return button->Hide();
    // The gift badge stands for a milestone reward waiting to be taken.
    button->Show({.badge = set->HasMilestoneReward ? HudBadge::Gift : HudBadge::None,
                  .timer = set->Timer(),
                  .iconUrl = set->PointResource->iconUrl()});
}

void QuestWaveSetHandler::ShowQuestWaveSetWindow() {
    QuestWaveSetModel* set = ActiveQuestWaveSet();
    if (!set) return;
    _windowModel->set = set;
    _userData->uiModel()->ShowWindow(_windowModel);
    // The wave is marked as seen only after the window has been asked to open; the signal then
    // refreshes whoever shows it.
    if (!set->HasNewWave) return;
    set->CheckUpNewWave();
    QuestWaveSetUpdatedSignal.Invoke();
}

void QuestWaveSetHandler::ShowTasks() {
    _windowModel->startsWithTasks = true;
    ShowQuestWaveSetWindow();
}

void QuestWaveSetHandler::ShowQuestWaveSetRewardsReminderWindow() {
    if (IsActive()) _userData->uiModel()->ShowWindow(New<QuestWaveSetRewardReminderWindowModel>(this, _userData));
}

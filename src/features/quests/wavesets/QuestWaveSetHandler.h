#pragma once
#include <string>
#include "engine/core/Dictionary.h"
#include "engine/core/Signal.h"
#include "net/Forward.h"

class IUserData;
class QuestWaveSetModel;
class QuestWaveSetWindowModel;

// The player's wave sets, their button and their windows.
class QuestWaveSetHandler : public Object {
public:
    static constexpr auto CategoryTasks = "quest_wave_set_tasks", CategoryRewards = "quest_wave_set_rewards";

    explicit QuestWaveSetHandler(IUserData* userData);
    ~QuestWaveSetHandler() override;

    bool IsActive() const { return ActiveQuestWaveSet(); }
    QuestWaveSetModel* ActiveQuestWaveSet() const;  // the first that runs
    bool ActiveWaveHasAvailableQuests() const;
    bool IsEnded(int objectId) const;  // the set for which this kind of object stands
    QuestWaveSetModel* GetQuestWaveSetInstance(int id) const;
    std::string GetActiveCategory() const;  // the tab on which the window opens

    void UpdateQuestWaveSet(const Records<RawUserQuestWaveSetData>& records);
    void ShowQuestWaveSetWindow();
    void ShowTasks();  // the same, with the tab that hands over their points
    void ShowQuestWaveSetRewardsReminderWindow();
    void DispatchPassBoughtSignal() { PassBoughtSignal.Invoke(); }
    void DispatchUnlockAnimationFinishedSignal() { UnlockAnimationFinishedSignal.Invoke(); }

    Signal<> QuestWaveSetUpdatedSignal, PassBoughtSignal, UnlockAnimationFinishedSignal;

private:
    QuestWaveSetModel* AddNewQuestWaveSet(int id);
    void OnPointsChange(int) { QuestWaveSetUpdatedSignal.Invoke(); }
    void DrawHudButton();

    IUserData* const _userData;
    const Ref<QuestWaveSetWindowModel> _windowModel;
    Dictionary<int, Ref<QuestWaveSetModel>> _questWaveSets;
};

#pragma once
#include <vector>
#include "engine/core/Object.h"
#include "net/UserRecords.h"

class EventMilestoneModel;
class IUserData;
class QuestModel;

// The tracks of milestones that the server names at the start; one that it names later shows after the next.
class EventMilestoneHandler : public Object {
public:
    explicit EventMilestoneHandler(IUserData* userData);
    ~EventMilestoneHandler() override;

    void Init(const Records<IRawUserEventMilestoneData>& data);
    void Update(const Records<IRawUserEventMilestoneData>& data);
    void OnLocationInitialized() { UpdateMainUIView(); }

    const std::vector<Ref<EventMilestoneModel>>& GetEventMilestones() const { return _eventMilestones; }
    EventMilestoneModel* GetEventMilestone(int id) const;
    // the unfinished one that is shown in that rating's window
    EventMilestoneModel* GetLocalRatingMilestone(int localRatingId) const;

private:
    void RemoveEventMilestone(int id);
    void OnQuestAdded(QuestModel* quest);
    void UpdateMainUIView();

    IUserData* const userData;
    std::vector<Ref<EventMilestoneModel>> _eventMilestones;
};

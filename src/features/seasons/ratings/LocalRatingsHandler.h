/*
 * Declares the keeper of the player's local ratings, which other code asks for a rating by id or
 * for the window that belongs to a quest. Init is to come first, with the server's records; later
 * records go to UpdateLocalRatings. OnLocationInitialized then opens the way for
 * AfterRatingTrigger.
 */
#pragma once
#include "features/quests/HomeQuestModel.h"
#include "net/UserRecords.h"

class IUserData;
class LocalRatingModel;
struct Cost;

// The player's local ratings, and the one that begins next: when its time comes, or his level.
class LocalRatingsHandler : public Object, public IQuestHome {
public:
    explicit LocalRatingsHandler(IUserData* userData);
    ~LocalRatingsHandler() override;

    void Init(const Records<RawUserLocalRatingData>& data);
    void UpdateLocalRatings(const Records<RawUserLocalRatingData>& data);
    void OnLocationInitialized();
    void AfterRatingTrigger(int id);

    const std::vector<Ref<LocalRatingModel>>& GetLocalRatings() const { return _localRatings; }
    // Null if there is no such rating; the pointer stays owned by the list.
    LocalRatingModel* GetLocalRating(int id) const;
    void ShowLocalRatingWindowByQuest(int id);
    void ShowQuest(QuestModel* quest) override { ShowLocalRatingWindowByQuest(quest->instanceId()); }

private:
    void InitLocalRatingModels();
    void UpdateLocalRating(const RawUserLocalRatingData& record);
    void RemoveLocalRating(int id);
    void InitLocalRatingQuest(QuestModel* quest);
    void UpdateNextLocalRating();
    void OnPlayerLevelUp(int level, const std::vector<Cost>& costs);
    void OnLocalRatingStarted(LocalRatingModel* model);
    void UpdateQuickAccessButtons();

    // Not owned, and used by nearly every method, so it must outlive the handler.
    IUserData* const userData;
    std::vector<Ref<LocalRatingModel>> _localRatings;
    Ref<LocalRatingModel> _nextLocalRating;  // not among them: its first record brings another model
    bool initialized = false;
};

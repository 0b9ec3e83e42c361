#pragma once
#include "data/quests/Collections.h"
#include "features/economy/costs/CostModel.h"
#include "features/events/TimeLimitedEntity.h"
#include "ui/scrollers/Scroller.h"

class CollectionsHandler;
class PlayerPreferences;

// A set of things that is exchanged whole for a reward, as often as the player has it.
class CollectionModel : public TimeLimitedEntity, public IRenderableEnhancedModel {
public:
    CollectionModel(CollectionData* staticModel, CollectionsHandler* handler, PlayerPreferences* preferences);

    int instanceId() const { return staticModel->id; }
    int index() const { return staticModel->index; }
    int delta() const { return staticModel->reward.delta; }
    const std::string& iconUrl() const { return reward->iconUrl(); }
    std::string GetName() const;
    int completedCount() const { return _completedCount; }  // whole sets, as last counted
    int CalculateCompleted() const;
    bool CanExchange() const;
    bool isProcessing() const { return IsInUse(this); }

    int eventId() const override { return staticModel->eventId; }
    int episodeId() const override { return staticModel->episodeId; }
    int seasonId() const override { return staticModel->seasonId; }
    bool waitsForSeasonLevel() const override { return true; }
    EpisodeModel* episode() const override { return nullptr; }  // one that has nothing else is never there

    void UpdateCompletedCount();
    void Exchange(int count);  // 0: all sets
    void OnExchangeStarted(AbstractCommand* exchange);
    void OnExchangeComplete(int count);
    void OnExchangeError();
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    Signal<bool> onExchangeCompleteSignal;  // true: it has failed
    Signal<> onCompletedUpdateSignal;
    const Ref<CollectionData> staticModel;
    std::vector<Ref<CostModel>> ingredients;
    Ref<GameResource> reward;
    bool IsLastCollection = false;  // of the window's rows

protected:
    void AfterNew() override { UpdateCompletedCount(); }

private:
    void SetCompletedCount(int value);
    void LockIngredients(AbstractCommand* exchange);

    CollectionsHandler* const handler;
    PlayerPreferences* const preferences;
    int _completedCount = 0;
    bool isNotified = false;  // since the last exchange
};

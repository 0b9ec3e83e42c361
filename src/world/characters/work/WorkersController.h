#pragma once
#include "engine/core/Signal.h"
#include "foundation/Point.h"

class AbstractCharacterData;
class AbstractCommand;
class CharacterModel;
class CharactersHandler;
class FindCharacterUnlockerHelper;
class HiringPlanModel;
class ICharacterStrategy;
class IUpgradable;
class IUserData;
class ObjectModel;
class RecruitWindowModel;

// The workers of a location: who there is, who may be hired, and whether those chosen for some work can do it.
class WorkersController : public Object, public IStock {
public:
    using Characters = std::vector<Ref<CharacterModel>>;
    using Plans = std::vector<Ref<HiringPlanModel>>;
    WorkersController(CharactersHandler* charactersHandler, IUserData* userData);
    ~WorkersController() override;

    void UpdateHiringPlans(int locationId);  // the offers of this location
    const Plans& GetCharacterHirePlans() const { return hirePlanCache; }
    Plans GetHirePlansForCharacter(const AbstractCharacterData* character) const;
    bool GetRecruitButtonEnabled() const { return !hirePlanCache.empty(); }
    Ref<RecruitWindowModel> ShowHiringPlansWindow(std::optional<Point> startPoint, int workTime = 0);
    // What an empty place for a worker does: it offers to hire somebody who stays for the whole work, in seconds, or
    // shows where one can be found.
    void ExecuteSlotWorkerHelper(std::optional<Point> startPoint, int workTime,
                                 std::function<void(const Characters&)> onHired);

    Characters GetWorkers() const;
    Characters GetCharactersByStrategy(const ICharacterStrategy& strategy) const;
    // In seconds.
    bool IsCharactersCanStartWork(const Characters& workers, float workTime, bool withNotification) const;
    bool CanFinish(const std::vector<int>& workerIds, int seconds) const;
    bool CheckAvailableCharactersToStartWork(int count = 1, float workTime = 0) const;  // so many are free

    int temporaryWorkerLimit() const;
    void ChangeTemporaryWorkerCount(int workerCount);
    bool CheckTemporaryWorkerLimit() const { return temporaryWorkerCount + _expected < temporaryWorkerLimit(); }
    bool CheckTemporaryWorkerLimitAndNotify() const;
    std::string GetLimitText() const;  // "1 of 3"
    bool Take(int places) override;    // for those who are being hired
    void GiveBack(int places) override { _expected -= places; }
    void KeepPlace(AbstractCommand* command, AbstractCharacterData* newcomer);  // for whom it brings

    Signal<const Characters&> onHireComplete;
    Signal<> characterCountChangeSignal;
    int temporaryWorkerCount = 0;

private:
    int _expected = 0;

    void OnHired(const Characters& characters) { onHireComplete.Invoke(characters); }

    CharactersHandler* const charactersHandler;
    IUserData* const userData;
    Plans hirePlans, hirePlanCache;
    const std::string limitLabel;
    Ref<FindCharacterUnlockerHelper> unlockerHelper;
};

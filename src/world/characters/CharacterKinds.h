/*
 * Sorts characters into kinds by overriding the hooks of two bases. Kinds with a server record
 * derive from CharacterModel, whose AfterNew calls the Create hooks for home and work and then
 * passes the first record to UpdateName and UpdateDomainProperties; Update sends later records
 * through the same two. The market customer and the one-walk character derive straight from
 * CharacterModelBase, so they have neither home nor work, and each carries a moveCompleteSignal of
 * its own. CharacterKinds::Create hands out the record-backed kinds as a plain CharacterModel.
 */
#pragma once
#include "data/raw/TradeObjectAttributes.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharacterModelBase.h"

class CharacterTimerBehavior;

class HeroModel : public CharacterModel {
public:
    using CharacterModel::CharacterModel;
    std::string groupName() const override { return "heroes"; }

protected:
    Ref<AppearanceBehavior> CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) override;
    Ref<SettlerBehavior> CreateSettlerBehavior() override;
    Ref<WorkerBehaviorBase> CreateWorkerBehavior() override;
};

class PeasantModel : public CharacterModel {
public:
    using CharacterModel::CharacterModel;
    std::string groupName() const override { return "peasants"; }
    // Follows the location: the answer is no while the player visits somebody, and for a peasant
    // whose locationId isn't an active one.
    bool isSettler() const override { return IsOnActiveLocation(); }
    // ItemTemplate puts the prefab folder before this, giving
    // Prefabs/Items/PeasantSettlerCharacterItem.
    std::string GetSettlerCharacterItemType() const override { return "PeasantSettlerCharacterItem"; }
    Ref<IEntityAction> GetBuyAction(HiringPlanModel* hiringPlan) override;

protected:
    Ref<AppearanceBehavior> CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) override;
    Ref<SettlerBehavior> CreateSettlerBehavior() override;
    Ref<WorkerBehaviorBase> CreateWorkerBehavior() override;
    void UpdateName(const RawCharacterLocationData& record) override;
};

// Belongs to an object, lives there and works there.
class LocalWorkerModel : public CharacterModel {
public:
    using CharacterModel::CharacterModel;
    std::string groupName() const override { return "peasants"; }
    bool isSettler() const override { return false; }
    bool canWork() const override;
    std::optional<Point> GetLocalWorkerObjectStartPoint() const;
    void StayAtWorkshop();  // wherever that stands now
    void OnViewInit() override;

    static constexpr int moveDistance = 5;
    // Weak, so it doesn't keep the object alive; test it before use, as the object may go first.
    Weak<ObjectModel> localWorkerObject;

protected:
    Ref<AppearanceBehavior> CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) override;
    Ref<WorkerBehaviorBase> CreateWorkerBehavior() override;
};

// Somebody of the place, whom nobody can send anywhere.
class NeutralNPCModel : public CharacterModel {
public:
    using CharacterModel::CharacterModel;
    bool selectable() const override;
    std::optional<Point> GetDefaultStartPoint() const;
    void OnViewInit() override;

protected:
    Ref<MoveBehavior> CreateMoveBehavior(float speed) override;
};

// Hired for a time.
class RecruitModel : public CharacterModel {
public:
    using CharacterModel::CharacterModel;
    std::string groupName() const override { return "peasants"; }
    bool isTemporary() const override { return true; }
    bool isSettler() const override { return false; }
    std::string GetWorkerCharacterItemType() const override {
        return isEventRecruit() ? "EventRecruitCharacterItem" : "RecruitCharacterItem";
    }
    bool isEventRecruit() const;
    bool canWork() const override;
    BaseTimer* GetTimer() const;
    Ref<IEntityAction> GetBuyAction(HiringPlanModel* hiringPlan) override;
    Ref<ViewRenderer> GetViewRenderer(SceneObject* parentLayer) override;

    bool waiting = false;

protected:
    Ref<WorkerBehaviorBase> CreateWorkerBehavior() override;
    // Runs after UpdateGeneralProperties, so status, home and work have already taken in the same
    // record.
    void UpdateDomainProperties(const RawCharacterLocationData& record) override;
    // Runs before UpdateDomainProperties, so whatever that sets still has its earlier value here.
    // A std::exception thrown from here is logged by the caller and the rest of the update goes
    // on.
    void UpdateName(const RawCharacterLocationData& record) override;
    HintTitle* CreateHint() const override;
    // Called when GetHint opens the hint, and again on each Update while that hint is alive.
    void UpdateHint(HintTitle& shown) override;
    void ClearBehaviors() override;

private:
    Ref<CharacterTimerBehavior> timerBehavior;
};

// Waits at the market stall, in its own clothes.
class MarketSaleCustomerModel : public CharacterModelBase {
public:
    MarketSaleCustomerModel(int appearanceId, int outfitId, AbstractCharacterData* staticModel, IUserData* userData,
                            const RawMarketSaleCustomerData& customerData);
    ~MarketSaleCustomerModel() override;
    void OnPathNotFound() override;  // who can't walk away is gone all the same
    // A locked point ends the walk the same way as a missing path, so a change to OnPathNotFound
    // changes both.
    void OnLockedPointRequest() override { OnPathNotFound(); }

    Signal<> moveCompleteSignal;
    // Held by value and const, so the member can't be reassigned once the customer is made.
    const RawMarketSaleCustomerData CachedCustomerData;

protected:
    Ref<BaseAppearanceBehavior> CreateBaseAppearanceBehavior() override;
    void OnMoveComplete() override;
    void ClearSpecifiedSignals() override;

private:
    const int appearanceId, outfitId;
};

// Exists for one walk.
class FakeCharacterModel : public CharacterModelBase {
public:
    using CharacterModelBase::CharacterModelBase;
    void MoveToPosition(float x, float y, bool force) override;
    void OnPathNotFound() override;  // then the walk is over, too
    void OnLockedPointRequest() override { OnPathNotFound(); }

    Signal<> moveCompleteSignal;

protected:
    Ref<MoveBehavior> CreateMoveBehavior(float speed) override;
    // Only signals: unlike in CharacterModel, there is no idle state to set and no goal to run on
    // arrival.
    void OnMoveComplete() override { moveCompleteSignal.Invoke(); }
    void ClearSpecifiedSignals() override;
};

// The model of each type of character.
struct CharacterKinds {
    // Throws for one that the player can't have.
    static Ref<CharacterModel> Create(const RawCharacterLocationData& record, AbstractCharacterData* definition,
                                      IUserData* userData, CharactersHandler* handler);
};

/*
 * Declares the wares that bring a character to the player: an invitation, a hire for a chosen
 * time, and a hire tied to an event. The three form one chain of classes, so a call made through
 * WareModel or ICharacterWare ends in the most derived override. The hired kinds also offer plans,
 * and the chosen one comes back through Hire.
 */
#pragma once
#include "features/economy/wares/WareModel.h"
#include "world/characters/CharacterActions.h"
#include "world/characters/work/RecruitWindow.h"

class CharacterWareData;

// Somebody to invite.
class CharacterWareModel : public WareModel, public ICharacterWare {
public:
    CharacterWareModel(CharacterWareData* data, IUserData* userData);
    int characterId() const;
    // Returned by reference from a non-const method: it can't be asked of a const ware, and a
    // caller who needs the text later should copy it.
    const std::string& GetWorkerHireTime();  // "2d 5h"
    int GetBuildObjectCount() const override;
    void BuildWare(bool flipped, bool activatedDrag, std::optional<Point> iso) override;
    std::string wareItemType() const override;
    BaseRenderableItem* RenderWareItem() override;
    BaseRenderableItem* ReRenderWareItem(BaseRenderableItem* item) override;

    int wareId() const override { return libraryId(); }
    int premiumCost() const override { return GetPremiumCostAmount(); }
    std::string wareIconUrl() const override { return iconUrl(); }

protected:
    void PlaceCharacter(HiringPlanModel* plan);

private:
    std::string hireTime;
};

// Somebody to hire for a time: the player chooses for how long.
class RecruitWareModel : public CharacterWareModel, public IRecruitWare {
public:
    using CharacterWareModel::CharacterWareModel;
    ~RecruitWareModel() override;
    int GetBuildLimit() const override;
    int GetBuildObjectCount() const override;
    void BuildWare(bool flipped, bool activatedDrag, std::optional<Point> iso) override;

    WorkersController::Plans GetPlans() override;
    std::string GetLimitText() const override;
    void Hire(HiringPlanModel* plan) override;
    RecruitWindowModel* GetRecruitWindowModel();

protected:
    WorkersController* workers() const;

private:
    Ref<RecruitWindowModel> recruitWindowModel;
};

// As long as an event runs, whatever the limit of the others.
class EventRecruitWareModel : public RecruitWareModel {
public:
    using RecruitWareModel::RecruitWareModel;
    const std::vector<Ref<CostModel>>& GetBuildCostModels() const override;
    // Both qualified calls step over RecruitWareModel, so its limit and count don't apply here;
    // without them the event ware would inherit the rules of ordinary recruits.
    int GetBuildLimit() const override { return WareModel::GetBuildLimit(); }
    int GetBuildObjectCount() const override { return CharacterWareModel::GetBuildObjectCount(); }
    void BuildWare(bool flipped, bool activatedDrag, std::optional<Point> iso) override;
    WorkersController::Plans GetPlans() override;
    std::string GetLimitText() const override;
};

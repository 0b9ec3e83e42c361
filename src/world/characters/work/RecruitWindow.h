#pragma once
#include "foundation/Point.h"
#include "ui/windows/WindowBaseModel.h"
#include "world/characters/work/WorkersController.h"

// What a recruit's entry of the build menu adds to the window for hiring: its own plans, and the player places him.
class IRecruitWare {
public:
    virtual WorkersController::Plans GetPlans() = 0;
    virtual std::string GetLimitText() const = 0;
    virtual void Hire(HiringPlanModel* plan) = 0;
};

class RecruitWindowModel : public WindowBaseModel {
public:
    RecruitWindowModel(WorkersController* workersController, std::optional<Point> startPoint,
                       IRecruitWare* ware = nullptr);
    std::string headerText() const override;
    bool isMovableViewRequired() const { return ware; }
    Signal<const WorkersController::Characters&>& onHireCompleteSignal() const {
        return workersController->onHireComplete;
    }
    WorkersController::Plans GetCharacterHirePlans() const;
    std::string GetLimitText() const { return ware ? ware->GetLimitText() : workersController->GetLimitText(); }
    void PrepareToPlaceCharacter(HiringPlanModel* plan) { ware->Hire(plan); }

    int workTime = 0;                       // who leaves before it is over isn't offered
    const std::optional<Point> startPoint;  // from where the recruit comes
    const Ref<WorkersController> workersController;

private:
    Weak<IRecruitWare> ware;
};

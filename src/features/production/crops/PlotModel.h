/*
 * Declares a plot whose answers come from the behavior in force: its own while it is empty, the
 * crop's after sowing. Busy and full are read from cropBehavior, so a crop is one or the other and
 * an empty bed is neither. Some getters fall back when behavior is null, but the action getters
 * and timeLeft need AfterNew to have run.
 */
#pragma once
#include "features/production/generators/GeneratorModel.h"

// A bed, empty or with a crop that grows in one cycle.
class PlotModel : public FertilizableObjectModel, public IGenerator, public IPlantableObject {
public:
    using FertilizableObjectModel::FertilizableObjectModel;
    ~PlotModel() override;

    // Also true of a crop that has finished growing.
    bool isPlanted() const { return cropBehavior.get(); }
    // the crop's, while there is one
    int libraryId() const override { return behavior ? behavior->objectId() : FertilizableObjectModel::libraryId(); }
    // During construction the base name is kept, even though behavior is set.
    std::string GetName() const override {
        return behavior && isConstructed() ? behavior->GetName() : FertilizableObjectModel::GetName();
    }
    int timeLeft() const override { return behavior->timeLeft(); }
    bool canComplete() const override { return isBusy(); }
    bool isBusy() const override { return cropBehavior && cropBehavior->isBusy(); }
    bool isFull() const override { return cropBehavior && !cropBehavior->isBusy(); }
    bool canUse() const override { return isFull(); }
    bool movable() const override;
    Ref<IEntityAction> GetMainAction() override { return behavior->GetMainAction(); }
    Ref<IAction> GetProductionAction(const std::vector<GameResource*>& resources) override;
    std::vector<Ref<RandomSetChoice>> socialUseRandom() const override {
        return behavior ? behavior->GetSocialUseRandom() : std::vector<Ref<RandomSetChoice>>();
    }
    // Empty during construction, so callers have to test the result.
    Ref<IEntityAction> GetPlantAction(CropWareModel* crop) override {
        return isUnderConstruction() ? Ref<IEntityAction>() : behavior->GetPlantAction(crop);
    }
    Ref<IEntityAction> GetLongPressAction() override;
    // so that its signs leave the field behind it free
    Vec2 GetTopCenterObjectPoint() const override { return GetCenterObjectPoint(); }
    Ref<IEntityAction> GetFertilizeAction(int fertilizerResourceId) override {
        return behavior->GetFertilizeAction(fertilizerResourceId);
    }
    bool CanUseFertilize(int resourceId) const override {
        return cropBehavior && cropBehavior->staticModel->CanUseFertilizer(resourceId);
    }

    Ref<CropBehavior> cropBehavior;  // none while it is empty

protected:
    GeneratorBehavior* production() const override { return cropBehavior; }
    void AfterNew() override;
    void InitRenderer() override;
    void ClearBehaviors() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    // With a crop, its own constructed state replaces the one passed in.
    void UpdateFlatten(GraphicStateData* state) override {
        FertilizableObjectModel::UpdateFlatten(cropBehavior ? cropBehavior->GetConstructedState() : state);
    }
    // Empty on purpose of the override: the base class's AfterUpdate doesn't run for a plot.
    void AfterUpdate() override {}

private:
    void SetCropBehavior(const RawCropResponse& crop);
    void ClearCropBehavior();
    void OnHalfCycleTimeReached();
    void OnCropFertilize();

    // Kept when a crop is sown, so that clearing the crop can return to it.
    Ref<IGeneratorBehavior> plotBehavior;
    // Not an owner. It points to plotBehavior or cropBehavior and has to be moved before its
    // target is released.
    IGeneratorBehavior* behavior = nullptr;
};

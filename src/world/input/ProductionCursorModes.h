/*
 * Declares the cursor modes for production and the interfaces through which objects say what they
 * can do. A mode keeps the player's choice, such as a fertilizer, a crop or a plan, and combines
 * it with an object to get an action. The choice is set from outside before the mode is used;
 * where it may be missing, the mode checks for null.
 */
#pragma once
#include <string>
#include "world/Forward.h"
#include "world/actions/IEntityAction.h"
#include "world/input/AbstractCursorMode.h"

class CropWareModel;
class FertilizerResource;
class PlanModelBase;

struct FertilizeCursorParams {
    Ref<FertilizerResource> fertilizer;
};

// What only some kinds of objects can do; they tell it by these interfaces.
class IFertilizableObject {
public:
    // Takes the instance id of the resource, not the resource itself.
    virtual Ref<IEntityAction> GetFertilizeAction(int fertilizerInstanceId) = 0;
};
class IPlantableObject {
public:
    virtual Ref<IEntityAction> GetPlantAction(CropWareModel* plantWare) = 0;
};
class IFeedableObject {
public:
    virtual Ref<IEntityAction> GetFarmFeedAction(PlanModelBase* plan) = 0;
};
class IRecyclingObject {
public:
    // Asked both by the recycle mode and by the state that sweeps over many generators, so the two
    // agree on which may be used.
    virtual bool isReadyToStartCycle() const = 0;
    virtual Ref<IEntityAction> GetRecycleAction() = 0;
};

class CursorModeFertilize : public AbstractCursorMode {
public:
    CursorModeFertilize() : AbstractCursorMode(FERTILIZE, FERTILIZE, true) {}
    ~CursorModeFertilize() override;
    void SetFertilizeParams(const FertilizeCursorParams& params);
    std::string GetModeViewCaptionText() const override;
    bool hideIconOnRollOver() const override { return false; }
    bool returnToMainModeOnMapClicked() const override { return true; }
    std::string iconUrl() const override;
    // The icon is always taken from the chosen fertilizer, so a name set from outside is ignored.
    void SetIconTextureName(const std::string&) override {}

protected:
    bool CheckObjectDomainParameters(ObjectModel* object) const override;
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;

private:
    Ref<FertilizerResource> fertilizer;
};

// The crop that was chosen, and a plant action that has already begun.
class PlantCursorParams : public Object {
public:
    PlantCursorParams(CropWareModel* plantWare, IEntityAction* action);
    ~PlantCursorParams() override;
    // Both references are const: to choose another crop, make new parameters and replace the
    // mode's pointer.
    const Ref<CropWareModel> plantWare;
    const Ref<IEntityAction> action;
};

class CursorModePlant : public AbstractCursorMode {
public:
    CursorModePlant() : AbstractCursorMode(PLANT) {}
    std::string iconUrl() const override;
    // May be null; both the icon and the action check for it.
    Ref<PlantCursorParams> parameters;

protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

class CursorModeCollect : public AbstractCursorMode {};

class CursorModeFarmFeed : public AbstractCursorMode {
public:
    ~CursorModeFarmFeed() override;
    // Set by whoever turns the mode on, and given to the object when its feed action is asked for.
    Ref<PlanModelBase> plan;

protected:
    bool CheckObjectDomainParameters(ObjectModel* object) const override;
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

class CursorModeGeneratorRecycle : public AbstractCursorMode {
protected:
    bool CheckObjectDomainParameters(ObjectModel* object) const override;
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

/*
 * Lets a plot act as an empty bed or as a growing crop by pointing behavior at one of two objects.
 * The bed's own is made in AfterNew and kept, while cropBehavior exists just as long as the user
 * data holds a crop. UpdateDomainProperties creates, refreshes or clears the crop from each
 * record. Renderer and behavior are switched in the same methods, so that the picture and the
 * actions on offer agree.
 */
#include "features/production/crops/PlotModel.h"
#include "app/base/IUserData.h"
#include "data/economy/RandomSets.h"
#include "data/economy/Resources.h"
#include "data/economy/Wares.h"
#include "data/library/Library.h"
#include "data/objects/SingleStateObjects.h"
#include "features/economy/resources/GameResource.h"
#include "features/hud/actions/WareActions.h"
#include "features/hud/panels/PanelActions.h"
#include "features/production/ProductionActions.h"
#include "features/production/generators/GeneratorHint.h"
#include "foundation/Action.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/renderers/StateRendererKinds.h"

namespace {
// Answers for the plot while nothing grows on it: the main action shows the crops to sow. Its
// pointers are bare because the plot owns it, and a counted reference back would keep both alive.
class PlotBehavior : public Object, public IGeneratorBehavior {
public:
    PlotBehavior(PlotModel* plot, IUserData* userData) : plot(plot), userData(userData) {}
    GraphicStateData* GetConstructedState() const override { return plot->staticModel->GetDefaultConstructedState(); }
    Ref<IEntityAction> GetMainAction() override { return New<ShowCropWaresAction>(plot, userData); }
    Ref<IEntityAction> GetPlantAction(CropWareModel* crop) override {
        return New<CropPlantAction>(plot, userData, crop);
    }
    std::vector<Ref<RandomSetChoice>> GetSocialUseRandom() override {
        return plot->staticModel->socialUseRandomChoices();
    }
    int objectId() const override { return plot->staticModel->id; }
    std::string GetName() const override { return plot->staticModel->name; }

    // The wares of whatever yields them.
    Ref<IAction> GetProductionAction(const std::vector<GameResource*>& resources) override {
        // Goes from each resource to its producers and from these to their wares. Ids aren't
        // merged: two resources from one producer of ware 7 give 7 twice.
        std::vector<int> wareIds;
        for (GameResource* resource : resources) {
            for (AbstractObjectData* producer : resource->staticModel->GetProductionLibObjects()) {
                for (ObjectWareData* ware : producer->GetWares()) wareIds.push_back(ware->id);
            }
        }
        return New<ShowWaresWindowAction>(userData, wareIds, true);
    }

private:
    PlotModel* const plot;
    IUserData* const userData;
};
}  // namespace

PlotModel::~PlotModel() = default;

void PlotModel::AfterNew() {
    plotBehavior = New<PlotBehavior>(this, userData);
    // Set before the base AfterNew, since several getters use behavior without a test.
    behavior = plotBehavior.get();
    FertilizableObjectModel::AfterNew();
}

// The plain hint of the editing mode, in which it is moved, doesn't hold it.
bool PlotModel::movable() const {
    return FertilizableObjectModel::movable() && !(isShowHint && As<GeneratorHint>(static_cast<ObjectHintBase*>(hint)));
}

Ref<IAction> PlotModel::GetProductionAction(const std::vector<GameResource*>& resources) {
    // The inner action is made at once, from the behavior of this moment, but windows close only
    // when the outer one runs. The captured Ref keeps the plot alive until then.
    return New<CustomAction>([self = Ref(this), crops = behavior->GetProductionAction(resources)] {
        self->userData->uiModel()->CloseAllWindows();
        self->ShowObjectOnMap({}, true, crops);
    });
}

void PlotModel::InitRenderer() { renderer = New<PlotStateRenderer>(); }
Ref<IEntityAction> PlotModel::GetLongPressAction() { return New<ShowEditingModePanelAction>(this, userData); }

void PlotModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawCropUserObjectData*>(&record);
    // A record of another type and a crop record without a crop both mean an empty bed.
    if (own && own->crop) SetCropBehavior(*own->crop);
    else ClearCropBehavior();
}

void PlotModel::SetCropBehavior(const RawCropResponse& crop) {
    const bool isNew = !cropBehavior;
    if (isNew) {
        auto* data = As<CropObjectData>(Library::Instance().GetObjectData(crop.object_id));
        // Thrown before anything is assigned, so the plot stays as it was.
        if (!data) throw std::runtime_error("PlotModel. " + std::to_string(crop.object_id) + " is no crop");
        auto timer = New<CycleTimerBehavior>(this, userData->timerController(), data->halfCycleTime());
        // Lets the crop's look change at the half cycle without waiting for another record.
        timer->halfCycleSignal.Add(this, &PlotModel::OnHalfCycleTimeReached);
        cropBehavior = New<CropBehavior>(timer, data, userData, this);
        cropBehavior->fertilizedSignal.Add(this, &PlotModel::OnCropFertilize);
        static_cast<PlotStateRenderer&>(*renderer).SetCropRenderer(cropBehavior->renderer);
        behavior = cropBehavior.get();
    }
    // The record goes in first, so that the renderer state is worked out from the new data.
    cropBehavior->Update(crop);
    cropBehavior->UpdateCropRendererState();
    // Sent for a new crop alone, and last, when its data and renderer are in place.
    if (isNew) DispatchChangeStateEffectSignal(true);
}

void PlotModel::ClearCropBehavior() {
    // Repeated records of an empty bed end here and send no effect.
    if (!cropBehavior) return;
    static_cast<PlotStateRenderer&>(*renderer).ClearCropRenderer();
    // The pointer doesn't own its target, so it has to leave the crop's behavior before that is
    // released below.
    behavior = plotBehavior.get();
    cropBehavior->Clear();
    cropBehavior = nullptr;
    DispatchChangeStateEffectSignal(true);
}

void PlotModel::ClearBehaviors() {
    FertilizableObjectModel::ClearBehaviors();
    ClearCropBehavior();
}

void PlotModel::OnHalfCycleTimeReached() {
    cropBehavior->UpdateCropRendererState();
    DispatchChangeStateSignal();
}

void PlotModel::OnCropFertilize() { entityEffectSignal.Invoke(CropObjectData::EFFECT_CROP_FERTILIZE_ID, this); }

/*
 * Supplies the crop panel with the crops that can be sown and ties its opening to the input of the
 * location. SetTargetPlot has to come before the panel opens: AfterPanelOpened then changes that
 * plot's depth offset and installs a PlotPlantState for it, and AfterPanelClosed undoes both.
 * Without a plot neither of them touches the input.
 */
#include "features/production/crops/CropWarePanelModel.h"
#include "app/base/IUserData.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/production/crops/PlotPlantState.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"

CropWarePanelModel::CropWarePanelModel(EntityWaresHandler* handler, IUserData* userData)
    : WarePanelModel("crop", handler, {New<WarePlantsCategoryModel>(WareCategory::PLANTS)}, {}, {}, false),
      userData(userData) {}
CropWarePanelModel::~CropWarePanelModel() = default;

// Research is no filter here: a crop that it locks stays in the list and is drawn as locked,
// whereas one locked by a quest is left out.
std::vector<Ref<CropWareModel>> CropWarePanelModel::GetData() const {
    std::vector<Ref<CropWareModel>> crops;
    for (auto& ware : GetWaresByCategory(*categories.front()->wareStrategy()))
        if (auto* crop = As<CropWareModel>(ware);
            crop && crop->isEnabledForLevel() && crop->isEnabledToBuild() && !crop->isLockedByQuest())
            crops.emplace_back(crop);
    return crops;
}

CropWareModel* CropWarePanelModel::GetHelperTarget() const {
    for (auto& crop : GetData())
        if (crop->isCropHelperEnabled) return crop.get();
    return nullptr;
}

void CropWarePanelModel::SetTargetPlot(ObjectModel* plot) { targetPlot = plot; }

void CropWarePanelModel::AfterPanelOpened() {
    auto* input = userData->cursorModesController()->inputStateHandler();
    if (!targetPlot || !input) return;
    targetPlot->depthOffset = 100000;
    input->SetState(New<PlotPlantState>(targetPlot, input->dependenceLinks));
}

void CropWarePanelModel::AfterPanelClosed() {
    if (!targetPlot) return;
    // The exchange empties the field first, so a second close returns early.
    std::exchange(targetPlot, nullptr)->depthOffset = 0;
    if (auto* input = userData->cursorModesController()->inputStateHandler()) input->SetDefaultState();
}

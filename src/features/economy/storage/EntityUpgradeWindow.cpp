/*
 * Shows the next upgrade of an entity and passes the player's click on to it. The model takes the
 * entity and its costs through SetUpgradeData, and the window reads everything from that model
 * when it draws. The draw has two outcomes: costs with an active button, or a level requirement
 * with an inactive one. A refresh of the cost list redraws only the button's plate.
 */
#include "features/economy/storage/EntityUpgradeWindow.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostButtons.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/lists/SimpleItemLoader.h"
#include "ui/windows/BaseWindow.h"

EntityUpgradeWindowModel::EntityUpgradeWindowModel() : WindowBaseModel("entity_upgrade") {
    _headerText = Translate("ui_header_entity_upgrade");
}

void EntityUpgradeWindowModel::SetUpgradeData(IEntityUpgradeModel* entity) {
    entityModel = entity;
    // The costs are fetched once here and stay as they are until the next call, whereas capacity,
    // level and description are asked of the entity whenever they are needed.
    costModels = entity->GetUpgradeCosts();
}

std::string EntityUpgradeWindowModel::GetUpgradeButtonLabel() const {
    // A capacity of 50 goes into the translated label as the text "50".
    return Translate("ui_btn_entity_upgrade", {{"capacity", std::to_string(entityModel->Capacity())}});
}
std::string EntityUpgradeWindowModel::GetWindowDescription() const {
    return Translate(entityModel->WindowDescriptionAlias());
}

namespace {
class EntityUpgradeWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        costLoader->Init("cost-item-big");
        // The plate is chosen from the costs, so it is drawn again whenever the cost list reports
        // a refresh.
        costLoader->refreshSignal.Add(this, &EntityUpgradeWindow::DrawPlate);
        buttonUpgrade->OnButtonClickSignal.Add(this, &EntityUpgradeWindow::OnUpgradeClick);
    }
    void AfterRemovedFromStage() override { costLoader->Clear(); }

    Ref<TextField> description, levelRequirementView;
    Ref<SimpleItemLoader> costLoader;
    Ref<ButtonSimpleWithLabel> buttonUpgrade;

protected:
    void DrawContent() override {
        description->SetText(upgrade()->GetWindowDescription());
        buttonUpgrade->SetLabelText(upgrade()->GetUpgradeButtonLabel());
        // One flag drives all three parts, so the costs and the level requirement are never
        // visible together.
        const bool reached = upgrade()->isLevelReachedToUpgrade();
        costLoader->SetVisible(reached);
        levelRequirementView->SetVisible(!reached);
        buttonUpgrade->SetInteractable(reached);
        // Below the required level the draw ends here, and the cost list and the plate are left as
        // they were.
        if (!reached)
            return levelRequirementView->SetText(
                Translate("ui_level_required", {{"level", std::to_string(upgrade()->requiredLevel())}}));
        costLoader->SetData(upgrade()->upgradeCosts());
        costLoader->DrawLoader();
        DrawPlate();
    }

private:
    // The cast relies on the window being registered under "entity_upgrade", the same name that
    // the model passes to its base.
    EntityUpgradeWindowModel* upgrade() const { return As<EntityUpgradeWindowModel>(model); }
    void DrawPlate() { buttonUpgrade->SetPlate(PlateFor(upgrade()->upgradeCosts())); }
    void OnUpgradeClick() { upgrade()->HandleUpgradeButtonClick(); }
    VIEW(EntityUpgradeWindow)
};
PARTS(EntityUpgradeWindow, BaseWindow, description, costLoader, levelRequirementView, buttonUpgrade)
WINDOW(EntityUpgradeWindow, "entity_upgrade", "EntityUpgradeWindow/EntityUpgradeWindow")
}  // namespace

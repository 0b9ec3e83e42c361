/*
 * A button that hands its click to the left panel's model, so the item needs to know nothing about
 * the wardrobe's windows.
 */
#include "app/base/IUserData.h"
#include "engine/scene/Parts.h"
#include "features/hud/panels/PanelModelController.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/Buttons.h"

namespace {
// Opens the wardrobe from wherever a template puts it.
class CustomizationPanelItem : public UIElementSimple {
public:
    void OnCreate() override {
        UIElementSimple::OnCreate();
        // The current user data is looked up at the click, not when the item is created.
        buttonCustomization->OnButtonClickSignal.Add(
            this, [] { IUserData::current->uiModel()->panelModel->leftPanelModel->HandCustomizationButtonClick(); });
    }

private:
    Ref<BaseButtonSimple> buttonCustomization;
    VIEW(CustomizationPanelItem)
};
PARTS(CustomizationPanelItem, UIElementSimple, buttonCustomization)
}  // namespace

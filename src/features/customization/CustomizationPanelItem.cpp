/*
 * Gives templates a wardrobe button that passes its tap on to the HUD's left panel.
 */
#include "app/IUserData.h"
#include "engine/Parts.h"
#include "features/hud/PanelModelController.h"
#include "ui/Buttons.h"
#include "ui/UserInterfaceModel.h"

namespace {
// Opens the wardrobe from wherever a template puts it.
class CustomizationPanelItem : public UIElementSimple {
public:
    void OnCreate() override {
        UIElementSimple::OnCreate();
        // The lambda captures nothing and looks up the user and panel at the tap, so neither must
        // exist when the item is created.
        buttonCustomization->OnButtonClickSignal.Add(this, [] {
            IUserData::current->uiModel()->panelModel->leftPanelModel->HandCustomizationButtonClick();
        });
    }

private:
    Ref<BaseButtonSimple> buttonCustomization;
    VIEW(CustomizationPanelItem)
};
PARTS(CustomizationPanelItem, UIElementSimple, buttonCustomization)
}

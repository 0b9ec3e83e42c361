/*
 * Shows a notice with an icon, a text and a shine effect. Drawing fills the parts from the model's
 * data and starts the shine, leaving the stage hides the shine again, and the button only closes
 * the window.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/TextField.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/windows/BaseWindow.h"
#include "world/windows/ObjectWindowModels.h"

namespace {
// Something new is open.
class EntityUnlockRewardWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        okButton->SetLabelText(Translate("ui_pet_level_up_great"));
        okButton->OnButtonClickSignal.Add(this, &EntityUnlockRewardWindow::OnOkButtonClick);
    }
    void AfterRemovedFromStage() override {
        shine->Hide();
        BaseWindow::AfterRemovedFromStage();
    }
    Ref<RewardShineEffectView> shine;
    Ref<ImageLoader> icon;
    Ref<TextField> descriptionTextField;
    Ref<ButtonSimpleWithLabel> okButton;

protected:
    void DrawContent() override {
        // static_cast checks nothing at run time, so the model must be an
        // EntityUnlockRewardWindowModel.
        auto& data = static_cast<EntityUnlockRewardWindowModel&>(*model).data;
        descriptionTextField->SetText(data.descriptionText);
        // Cleared first, or the icon of an earlier drawing could stay until the new one has
        // loaded.
        icon->ClearImage();
        icon->LoadImage(data.iconUrl).Forget();
        shine->Show();
    }

private:
    void OnOkButtonClick() { Close(); }
    VIEW(EntityUnlockRewardWindow)
};
PARTS(EntityUnlockRewardWindow, BaseWindow, shine, icon, descriptionTextField, okButton)
WINDOW(EntityUnlockRewardWindow, "entity_unlock_reward", "EntityUnlockRewardWindow")
}  // namespace

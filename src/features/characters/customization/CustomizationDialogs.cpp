/*
 * Two windows around the wardrobe: one asks whether to keep a tried-on look, the other has the
 * player name the avatar. The first draws itself from the change held by its model. The second
 * lends the avatar to a CharacterNameEditor while it is shown, and on a valid name closes and
 * signals its model, which CustomizationHandler answers by opening the wardrobe.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/customization/CharacterPreview.h"
#include "features/characters/customization/CustomizationWindowModels.h"
#include "features/economy/costs/CostModel.h"
#include "ui/lists/SimpleItemLoader.h"
#include "ui/windows/SharedWindows.h"
#include "world/characters/CharacterModelBase.h"

namespace {
// Shows what was tried on, with its price if it must be bought.
class ConfirmCustomizationChangesWindow : public ConfirmWindow {
protected:
    void DrawContent() override {
        ConfirmWindow::DrawContent();
        auto& change =
            *dynamic_cast<ConfirmCustomizationChangesWindowModel&>(*model).confirmCharacterCustomizationModel;
        // Takes away the picture of an earlier question, which would otherwise stay until the new
        // one has loaded.
        iconPreview->ClearImage();
        iconPreview->LoadImage(change.IconUrl()).Forget();
        costsLoaderTextField->SetText(Translate("ui_price") + ":");
        costsLoaderTextField->SetVisible(change.IsLockedChangeByCosts());
        costsLoader->SetVisible(change.IsLockedChangeByCosts());
        // The list is filled only when the price counts; otherwise it is hidden along with its
        // label.
        if (change.IsLockedChangeByCosts()) costsLoader->Fill("cost-item-with-outline", change.GetCosts());
    }

private:
    Ref<ImageLoader> iconPreview;
    Ref<TextField> costsLoaderTextField;
    Ref<SimpleItemLoader> costsLoader;
    VIEW(ConfirmCustomizationChangesWindow)
};
PARTS(ConfirmCustomizationChangesWindow, ConfirmWindow, iconPreview, costsLoaderTextField, costsLoader)
WINDOW(ConfirmCustomizationChangesWindow, "customization-changes-confirm", "ConfirmCustomizationChangesWindow")

class AvatarNameInputWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        characterNameEditor->Init();
        description->SetText(Translate("ui_avatar_name_input_description_alias"));
        saveNameButton->SetLabelText(Translate("ui_btn_save"));
        saveNameButton->OnButtonClickSignal.Add(this, &AvatarNameInputWindow::OnSaveButtonClick);
    }
    // The hint points at the input field, so it waits until the window has come to rest.
    void OnAnimationEnd() override { characterNameEditor->ShowNameEditHelper(); }

protected:
    void DrawContent() override { characterNameEditor->SetCharacter(welcome().avatarCharacter); }
    void AfterRemovedFromStage() override { characterNameEditor->Clear(); }

private:
    AvatarNameInputWindowModel& welcome() const { return dynamic_cast<AvatarNameInputWindowModel&>(*model); }

    // This doesn't send the name: the editor does so itself when editing ends. The button checks
    // the text and lets the player go on.
    void OnSaveButtonClick() {
        // Held here because the model is still needed for the signal after Close.
        const Ref<AvatarNameInputWindowModel> shown = &welcome();
        if (!characterNameEditor->InputNameIsValid())
            return shown->OnShowNameInputErrorNotification.Invoke(characterNameEditor->GetErrorNotificationAlias());
        // The model starts with canClose false, so this has to come before Close. The signal comes
        // last, so the wardrobe is requested after this window has been told to close.
        shown->canClose = true;
        Close();
        shown->OnSaveAvatarNameSignal.Invoke();
    }

    Ref<TextField> description;
    Ref<CharacterNameEditor> characterNameEditor;
    Ref<ButtonSimpleWithLabel> saveNameButton;
    VIEW(AvatarNameInputWindow)
};
PARTS(AvatarNameInputWindow, BaseWindow, description, characterNameEditor, saveNameButton)
WINDOW(AvatarNameInputWindow, "player-name-input", "AvatarNameInputWindow")
}  // namespace

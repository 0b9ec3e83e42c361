/*
 * Shows the player's own profile: face, name, ID, experience and the ways to achievements,
 * customization and character collections. The window holds no game data; it reads all of it
 * through the window model and sends clicks on to the profile handler, as method calls or as
 * signals. DrawContent fills the whole card once, and after that signals refresh just the
 * notification badges. Those subscriptions last from entering the stage to leaving it, so the two
 * stage methods have to be kept in step.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/customization/CharacterPreview.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/TopPanelView.h"
#include "features/social/PlayerModel.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "foundation/DeviceUtils.h"
#include "foundation/Ticker.h"
#include "ui/buttons/NotificationButtons.h"
#include "ui/controls/TextInput.h"
#include "ui/hints/HelperController.h"
#include "ui/windows/BaseWindow.h"
#include "world/characters/AvatarModel.h"
#include "world/locations/ILocationHandler.h"

namespace {
// The player's face; its badge counts the pictures that he hasn't seen yet.
class UserProfilePlayerItem : public TopPanelPlayerItem {
protected:
    // The item may be asked for its count before Init has given it a handler; it then reports 0.
    int GetNotificationsCount() const override { return handler ? handler->GetNotifiedAvatarsCount() : 0; }
    bool HasRewardToTake() const override { return false; }
    VIEW(UserProfilePlayerItem)
};
PARTS(UserProfilePlayerItem, TopPanelPlayerItem)

class UserProfileWindow : public BaseWindow {
public:
    // The lambdas look up the handler at the click and not now, so connecting them doesn't need a
    // model yet.
    void Init() override {
        BaseWindow::Init();
        nameEditor->Init();
        // Copies the bare ID, since the caption with its colon is in a text field of its own.
        copyUserIdButton->OnButtonClickSignal.Add(this, [this] { Clipboard::CopyToClipboard(userIdLabel->text()); });
        avatar->OnPlayerItemClick.Add(this, [this] { handler()->ShowUserAvatarsWindow(); });
        achievementsButton->OnButtonClickSignal.Add(this, [this] { handler()->ShowAchievementsWindow(); });
        // Customization and collections are opened by whoever listens to these signals; the window
        // itself knows nothing of them.
        customizationButton->OnButtonClickSignal.Add(this, [this] { handler()->showCustomizationSignal.Invoke(); });
        characterCollectionsButton->OnButtonClickSignal.Add(
            this, [this] { handler()->showCharacterCollectionsSignal.Invoke(); });
    }

    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        // Without a model there is nothing to listen to, and handler() below would go through a
        // null pointer.
        if (!profile()) return;
        Hear(handler()->updateNotificationCount, &UserProfileWindow::UpdateAchievementsNotification);
        // These two Add calls are matched by the Remove calls in AfterRemovedFromStage. One added
        // here needs its partner there.
        profile()->OnUpdateCustomizationNotificationsSignal.Add(this,
                                                                &UserProfileWindow::UpdateCustomizationNotifications);
        profile()->OnUpdateCharacterCollectionNotificationsSignal.Add(
            this, &UserProfileWindow::UpdateCharacterCollectionNotification);
        Hear(profile()->ShowAchievementsHelperSignal, &UserProfileWindow::ShowAchievementsButtonHelper);
    }

    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        // Before the model check, so that the editor lets go of its character even when the window
        // has no model.
        nameEditor->Clear();
        if (!profile()) return;
        profile()->OnUpdateCustomizationNotificationsSignal.Remove(
            this, &UserProfileWindow::UpdateCustomizationNotifications);
        profile()->OnUpdateCharacterCollectionNotificationsSignal.Remove(
            this, &UserProfileWindow::UpdateCharacterCollectionNotification);
    }

    Ref<UIComponent> card;  // holds all the others
    Ref<UserProfilePlayerItem> avatar;
    Ref<CharacterNameEditor> nameEditor;
    Ref<TextField> userIdDescription, userIdLabel;
    Ref<BaseButtonSimple> copyUserIdButton;
    Ref<ExperienceProgressBar> experienceProgressBar;
    Ref<NotificationButtonWithLabel> customizationButton, achievementsButton, characterCollectionsButton;

protected:
    // Needs a model: profile() is used here without a check, unlike in the stage methods.
    void DrawContent() override {
        IUserData* userData = profile()->userData;
        avatar->Init(userData->player(), handler());
        DrawCharacterName();
        userIdDescription->SetText(Translate("ui_your_id") + ":");
        userIdLabel->SetText(profile()->UserId());
        ResourcesHandler* resources = userData->resourcesHandler();
        experienceProgressBar->UseResourceBuyButton(false);
        experienceProgressBar->Init(resources->experienceResource(), resources->GetLevelModel());
        customizationButton->SetLabelText(Translate("ui_window_header_character_customization"));
        achievementsButton->SetLabelText(Translate("ui_category_achievement"));
        characterCollectionsButton->SetLabelText(Translate("ui_category_character_collection"));
        // With no listener a click would lead nowhere, so the button is hidden. The number is read
        // just when the content is drawn; a listener that arrives later doesn't bring the button
        // back by itself.
        customizationButton->SetVisible(handler()->showCustomizationSignal.numListeners() > 0);
        characterCollectionsButton->SetVisible(handler()->showCharacterCollectionsSignal.numListeners() > 0);
        // The badges are drawn once by hand, because the signals report changes only and not the
        // state at opening.
        UpdateCustomizationNotifications();
        UpdateAchievementsNotification();
        UpdateCharacterCollectionNotification();
    }

private:
    UserProfileWindowModel* profile() const { return As<UserProfileWindowModel>(model); }
    // Valid only while profile() isn't null. The item, button and badge code all relies on this.
    PlayerProfileHandler* handler() const { return profile()->handler; }
    CharacterModel* character() const { return profile()->userData->locationHandler()->GetAvatar(); }

    void DrawCharacterName() {
        // The avatar character may be absent; the editor is then hidden and isn't given a null
        // character.
        nameEditor->SetVisible(character());
        if (character()) nameEditor->SetCharacter(character());
    }

    void UpdateCustomizationNotifications() {
        customizationButton->DisplayNotification(handler()->CustomizationNotificationsCount > 0);
    }
    void UpdateCharacterCollectionNotification() {
        characterCollectionsButton->DisplayNotification(handler()->CharacterCollectionNotificationsCount > 0);
    }
    // Completed achievements take precedence over new ones in the choice of the image. With 1
    // completed and 2 new the badge is a checkmark, with 0 and 2 an exclamation mark, and with 0
    // and 0 it is hidden.
    void UpdateAchievementsNotification() {
        const int completed = handler()->GetCompletedAchievementsCount();
        auto& icons = AssetsBase::GetSupportedNotificationIcons();
        achievementsButton->SetNotificationImage(completed ? icons.IconCheckmarkCircle : icons.IconExclamationCircle);
        achievementsButton->DisplayNotification(completed + handler()->GetNewAchievementsCount() > 0);
    }

    void ShowAchievementsButtonHelper() {
        auto help = New<HelperData>(achievementsButton->node);
        help->Id = "showAchievementsHelper";
        // The helper data keeps this callback so that the hint can be shown again, and it may
        // outlive the window. The weak pointer turns such a late call into nothing.
        help->ShowHelper = [self = Weak(this)] {
            if (self) self->ShowAchievementsButtonHelper();
        };
        HelperController::ShowHelper(help);
    }
    VIEW(UserProfileWindow)
};
PARTS(UserProfileWindow, BaseWindow, card, avatar, nameEditor, userIdDescription, userIdLabel, copyUserIdButton,
      experienceProgressBar, customizationButton, achievementsButton, characterCollectionsButton)
WINDOW(UserProfileWindow, "user_profile", "UserProfileWindow")
}  // namespace

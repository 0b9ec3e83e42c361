/*
 * Runs the wardrobe window: a list of characters, a preview, and a view of appearances and
 * outfits. DrawContent picks whom to show and SelectCharacter brings the parts in line with that
 * choice; the outfit then selected comes back through OnCustomizeCharacter into triedOn. A change
 * of character or gender by the player goes through AfterQuestion, which either acts at once or
 * holds the change until the confirm window calls back.
 */
#include "data/characters/AbstractCharacterData.h"
#include "engine/scene/Parts.h"
#include "features/characters/customization/CharacterCustomizationView.h"
#include "features/characters/customization/CharacterPreview.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/characters/customization/CustomizationWindowModels.h"
#include "features/characters/customization/SkinModel.h"
#include "features/characters/selection/CharacterGroupLoader.h"
#include "foundation/Logger.h"
#include "ui/windows/BaseWindow.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterModel.h"

namespace {
// The wardrobe. What is tried on only shows here; before it is dropped, the player is asked whether to keep it.
class CharacterCustomizationWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        characterLoader->Init();
        characterLoader->settleSignal.Add(this, &CharacterCustomizationWindow::OnCharacterSelectHandler);
        characterLoader->drawCompleteSignal.Add(this, &CharacterCustomizationWindow::OnListDrawn);
        characterPreview->Init();
        genderSelector()->OnChangeGenderSignal.Add(this, &CharacterCustomizationWindow::OnGenderChange);
        customizationView->Init();
        customizationView->changeSignal.Add(this, &CharacterCustomizationWindow::OnCustomizeCharacter);
    }

    void BeforeClose() override {
        BaseWindow::BeforeClose();
        // Nothing is to follow the answer here, so the callback is empty.
        if (CanShowConfirmCustomizationChanges()) ShowConfirmCustomizationChangesWindow({});
    }

protected:
    void AfterModelSet() override {
        if (!wardrobe()) throw std::invalid_argument("model is null");
        wardrobe()->handler->notificationHandler->OnOutfitViewedSignal.Add(
            this, &CharacterCustomizationWindow::UpdateNotifications);
    }

    void AfterRemovedFromStage() override {
        // The signal belongs to the notification handler and not to this window, so the listener
        // has to be taken off.
        if (wardrobe()->handler)
            wardrobe()->handler->notificationHandler->OnOutfitViewedSignal.Remove(
                this, &CharacterCustomizationWindow::UpdateNotifications);
        characterLoader->Clear();
        customizationView->Clear();
        characterPreview->Clear();
        triedOn = nullptr;
        // When ClearSelectedCharacter returns false the choice is kept, and DrawContent can return
        // to that character if it is still listed.
        if (wardrobe()->ClearSelectedCharacter()) selectedCharacter = nullptr;
    }

    void DrawContent() override {
        const bool hasList = wardrobe()->ShowCharactersLoader();
        characterLoader->SetVisible(hasList);
        genderSelector()->SetVisible(hasList);
        if (hasList) {
            characterLoader->SetData(wardrobe()->handler->GetCustomizationCharacters());
            if (!wardrobe()->appearanceIds.empty() || !wardrobe()->outfitIds.empty())
                characterLoader->DisableNativeHelper();  // what is pointed out is for the one whom the player sees
            characterLoader->DrawLoader();
            if (auto* avatar = As<AvatarModel>(firstCharacter())) genderSelector()->DrawSelector(avatar);
        }
        // A target from the model comes first, then the character shown before if it is still in
        // the list, then the first listed; with none of them nothing is selected.
        Ref<CharacterModel> shown = wardrobe()->target;
        if (!shown && std::ranges::count(characterLoader->listed(), selectedCharacter)) shown = selectedCharacter;
        if (!shown) shown = firstCharacter();
        if (!shown) return;
        SelectCharacter(shown);
        // After SelectCharacter, which resets the view to what the character wears and would undo
        // the outfit pointed out.
        customizationView->AlertAppearanceAndOutfit(wardrobe()->appearanceIds, wardrobe()->outfitIds);
    }

private:
    CharacterCustomizationWindowModel* wardrobe() const { return As<CharacterCustomizationWindowModel>(model); }
    CharacterGenderSelector* genderSelector() const { return characterPreview->characterGenderSelector; }

    CharacterModel* firstCharacter() const {
        return characterLoader->listed().empty() ? nullptr : characterLoader->listed().front().get();
    }

    void UpdateNotifications() {
        for (auto& item : characterLoader->items())
            item->ChangeNotificationVisibility(item->character()->HasSkinsWithNotification());
    }

    void SelectCharacter(CharacterModel* character) {
        selectedCharacter = character;
        // Cleared before the parts are redrawn, so that the former character's outfit cannot pass
        // as this one's; OnCustomizeCharacter fills it again from the view.
        triedOn = nullptr;
        characterLoader->LockConcreteItems({character});
        characterPreview->UpdatePreviewByCharacter(character);
        Hear(character->changeAppearanceSignal, &CharacterCustomizationWindow::OnAppearanceChange);
        DrawOutfits();
    }

    void DrawOutfits() {
        customizationView->ChangeSelectedCharacter(selectedCharacter);
        customizationView->UpdateLoaders();
    }

    // An outfit that was confirmed may arrive when its wearer is shown again. What is tried on by then stays.
    void OnAppearanceChange() {
        // triesAnother dates from the moment of the pick, applied() is read now. If skin 5 was
        // worn when picked and the character now wears 8, the outfits are drawn again. If 8 was
        // picked while 5 was worn, triesAnother is true and the pick stays, even after 8 has
        // become the worn one.
        if (triesAnother || !triedOn || triedOn->applied()) return;
        if (As<AvatarModel>(selectedCharacter)) genderSelector()->DrawSelector(selectedCharacter);
        DrawOutfits();
    }

    void OnListDrawn() {  // perhaps because the one who is dressed here has left
        if (selectedCharacter && selectedCharacter->isOver()) SelectCharacter(firstCharacter());
    }

    void OnCustomizeCharacter() {
        triedOn = customizationView->GetSelectedSkin();
        // Kept as a flag, since applied() may change later while the pick stays the same.
        triesAnother = triedOn && !triedOn->applied();
        if (triedOn) characterPreview->SetSelectedSkin(triedOn);
        else Logger::LogWarn("CustomizationWindow. Selected skin not found.");
    }

    void OnCharacterSelectHandler(CharacterModel* character, BaseCharacterItem*) {
        // Held by Ref, as the change may wait for an answer while the list lets the character go.
        AfterQuestion([this, chosen = Ref(character)] { SelectCharacter(chosen); });
    }

    void OnGenderChange(const std::string& gender) {
        AfterQuestion([this, gender] {
            // The gender choice applies to the avatar, so another selected character first gives
            // way to the head of the list.
            if (!As<AvatarModel>(selectedCharacter)) SelectCharacter(firstCharacter());
            customizationView->OnChangeSelectedGender(gender);
            customizationView->UpdateLoaders();
            genderSelector()->UpdateSelectorByGender(gender);
        });
    }

    // The question

    // What waits for a level, a quest or a research can be tried on, but not kept.
    bool CanShowConfirmCustomizationChanges() const {
        return triedOn && !triedOn->applied() && triedOn->enabledForAppearance() && triedOn->isWithinReach();
    }

    void AfterQuestion(std::function<void()> change) {
        if (!CanShowConfirmCustomizationChanges()) return change();
        // Once: that an outfit was bought is told later, when the player may be elsewhere.
        const auto next = std::make_shared<std::function<void()>>(std::move(change));
        // The confirm window gets this callback twice and std::function copies its target, so the
        // copies share one change through next.
        ShowConfirmCustomizationChangesWindow([self = Weak(this), next] {
            // Emptied before it runs: whichever call comes second finds nothing and does nothing.
            const auto goOn = std::exchange(*next, {});
            // If the window is gone or off the stage by then, the change is dropped.
            if (goOn && self && self->isAddedToStage) goOn();
        });
    }

    void ShowConfirmCustomizationChangesWindow(const std::function<void()>& then) {
        wardrobe()->handler->ShowCustomizationChangeConfirmWindow(
            {selectedCharacter->libraryId(), triedOn, then, then});
    }

    Ref<SceneObject> wardrobeContent;
    Ref<CharacterGroupLoader> characterLoader;
    Ref<CharacterPreview> characterPreview;
    Ref<CharacterCustomizationView> customizationView;
    Ref<CharacterModel> selectedCharacter;
    Ref<SkinModel> triedOn;
    bool triesAnother = false;
    VIEW(CharacterCustomizationWindow)
};
PARTS(CharacterCustomizationWindow, BaseWindow, wardrobeContent, characterLoader, characterPreview, customizationView)
WINDOW(CharacterCustomizationWindow, "customization", "CharacterCustomizationWindow")
}  // namespace

/*
 * Shows the wardrobe window, where the player picks a character, tries on skins and sees them in a
 * preview. DrawContent fills the character list and chooses whom to show; SelectCharacter then
 * brings the list, preview and customization view into step. A skin picked in the view is kept in
 * triedOn, and AfterQuestion holds back a change of character or gender until the player has
 * answered for it. Closing the window asks the same question, but with nothing to follow.
 */
#include "data/characters/AbstractCharacterData.h"
#include "engine/Parts.h"
#include "features/characters/CharacterNotificationItem.h"
#include "features/characters/CharacterStateViews.h"
#include "features/customization/CharacterCustomizationView.h"
#include "features/customization/CharacterPreview.h"
#include "features/customization/CustomizationHandler.h"
#include "features/customization/CustomizationWindowModels.h"
#include "features/customization/SkinModel.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/BaseWindow.h"
#include "ui/Hints.h"
#include "ui/ImageLoader.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharacterStrategies.h"

namespace {
// Wraps a character so the scrolling list can show it. DrawContent makes new wrappers each time,
// so entries have to be compared by the character inside, not by wrapper.
class CustomizationCharacter : public Object, public IRenderableEnhancedModel {
public:
    explicit CustomizationCharacter(CharacterModel* character) : character(character) {}
    EnhancedScrollerCellView* GetItemPrefab(const std::string&) override {
        return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/CustomizationCharacterItem");
    }
    const Ref<CharacterModel> character;
};

class CustomizationCharacterItem : public CharacterNotificationItem<CustomizationCharacter>, public IHintTarget {
public:
    using CharacterNotificationItem::Init;
    void Init(CustomizationCharacter* value) override {
        CharacterNotificationItem::Init(value);
        node->name = "character " + std::to_string(value->character->instanceId());
        // Paired with the removal in Clear, which an item needs before it is given another
        // character, or it would go on redrawing for the old one.
        value->character->changeAppearanceSignal.Add(this, &CustomizationCharacterItem::DrawItem);
    }
    void Clear() override {
        if (model) model->character->changeAppearanceSignal.Remove(this, &CustomizationCharacterItem::DrawItem);
    }
    void DrawItem() override {
        CharacterNotificationItem::DrawItem();
        SetNotificationNumber(model->character->HasSkinsWithNotification());
    }

    SceneObject* gameObject() const override { return node; }
    IHintView* GetHintInstance() override {
        // Made once and then reused. Name and visibility are set on each call, because the item
        // may have been given another character since.
        if (!hint) hint = PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView", node);
        hint->SetVisible(false);
        hint->Init(model->character->GetName(), "", -20, 0);
        return hint;
    }
    void ShowHint() override { HintController::Instance()->AddHint(GetHintInstance(), this); }
    void HideHint(IHintView* hintView) override {
        // The hint may already be destroyed when it is told to hide. A living one is taken back
        // under this item, ready for the next GetHintInstance.
        if (!Alive(hintView)) return;
        hintView->node->SetParent(node);
        hintView->SetVisible(false);
    }

protected:
    // The chosen one tells its name.
    void OnItemButtonClick() override {
        if (active()) ShowHint();
        else if (!model->character->isProcessing) CharacterNotificationItem::OnItemButtonClick();
    }
    void Redraw() override {
        CharacterNotificationItem::Redraw();
        // Drawing an empty name stands for no state view, so the mark follows the selection in
        // both directions.
        CharacterStateView::Draw(active() ? "SelectButtonView" : "", stateLayer);
    }
    std::string GetIconUrl() const override { return model->character->portraitIconUrl(); }
    // Forget means nobody waits for the picture; the item is usable before it arrives.
    void LoadIcon(const std::string& url) override { icon->LoadImage(url).Forget(); }

private:
    Ref<SceneObject> stateLayer;
    Ref<HintBaseView> hint;
    VIEW(CustomizationCharacterItem)
};
PARTS(CustomizationCharacterItem, CharacterNotificationCell, stateLayer)
TEMPLATE(CustomizationCharacterItem, "Prefabs/Items/CustomizationCharacterItem")

// The wardrobe. What is tried on only shows here; before it is dropped, the player is asked whether to keep it.
class CharacterCustomizationWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        characterLoader->Init();
        characterLoader->itemType = "customization-character-item";
        characterLoader->changeSignal.Add(this, &CharacterCustomizationWindow::OnCharacterSelectHandler);
        characterPreview->Init();
        genderSelector()->OnChangeGenderSignal.Add(this, &CharacterCustomizationWindow::OnGenderChange);
        customizationView->Init();
        customizationView->changeSignal.Add(this, &CharacterCustomizationWindow::OnCustomizeCharacter);
    }

    void BeforeClose() override {
        BaseWindow::BeforeClose();
        // The empty function means that nothing is to be done after the answer, as the window is
        // closing anyway.
        if (CanShowConfirmCustomizationChanges()) ShowConfirmCustomizationChangesWindow({});
    }

protected:
    void AfterModelSet() override {
        // Stops at once on a missing or wrong model, since the drawing below uses it without
        // asking again.
        if (!wardrobe()) throw std::invalid_argument("model is null");
        wardrobe()->handler->notificationHandler->OnOutfitViewedSignal.Add(
            this, &CharacterCustomizationWindow::UpdateNotifications);
    }

    void AfterRemovedFromStage() override {
        if (wardrobe()->handler)
            wardrobe()->handler->notificationHandler->OnOutfitViewedSignal.Remove(
                this, &CharacterCustomizationWindow::UpdateNotifications);
        characterLoader->Clear();
        customizationView->Clear();
        characterPreview->Clear();
        characters.clear();
        triedOn = nullptr;
        // The model decides whether the choice is forgotten. If it isn't, selectedCharacter
        // survives and DrawContent can show the same character the next time.
        if (wardrobe()->ClearSelectedCharacter()) selectedCharacter = nullptr;
    }

    void DrawContent() override {
        const auto all = wardrobe()->handler->GetCustomizationCharacters();
        characters.clear();
        // The groups set the order of the list, and with it who comes first when nobody else is to
        // be shown.
        for (auto& group : CharacterGroup::GetCustomGroups())
            for (auto& character : group.GetCharacters(all))
                characters.push_back(New<CustomizationCharacter>(character.get()));
        characterLoader->SetVisible(wardrobe()->ShowCharactersLoader());
        genderSelector()->SetVisible(wardrobe()->ShowCharactersLoader());
        if (wardrobe()->ShowCharactersLoader()) characterLoader->SetData(characters);

        // The model's target goes first, then the earlier choice if it is still listed, then the
        // first in the list. With none of them, there is nothing to show and the view is left
        // alone. The target needn't be listed, as SelectCharacter copes with a missing entry.
        Ref<CharacterModel> shown = wardrobe()->target;
        if (!shown && EntryOf(selectedCharacter)) shown = selectedCharacter;
        if (!shown && !characters.empty()) shown = characters.front()->character;
        if (!shown) return;
        SelectCharacter(shown);
        customizationView->AlertAppearanceAndOutfit(wardrobe()->appearanceIds, wardrobe()->outfitIds);
    }

private:
    CharacterCustomizationWindowModel* wardrobe() const { return As<CharacterCustomizationWindowModel>(model); }
    CharacterGenderSelector* genderSelector() const { return characterPreview->characterGenderSelector; }

    CustomizationCharacter* EntryOf(const CharacterModel* character) const {
        const auto found = std::ranges::find(characters, character, [](auto& entry) { return entry->character.get(); });
        return found == characters.end() ? nullptr : found->get();
    }

    void UpdateNotifications() {
        for (auto* item : characterLoader->GetItems()) item->DrawItem();
    }

    void SelectCharacter(CharacterModel* character) {
        // Set before the list is touched: if selecting the entry raises changeSignal,
        // OnCharacterSelectHandler finds the same character and does nothing, so no loop arises.
        selectedCharacter = character;
        // What was tried on belonged to the previous character; forgetting it also keeps the
        // question from being asked again.
        triedOn = nullptr;
        // A tap has already moved the list's selection, so this acts only when the change came
        // from elsewhere, as in DrawContent.
        if (auto* entry = EntryOf(character); entry && characterLoader->selected() != entry)
            characterLoader->SelectConcreteItem(entry);
        characterPreview->UpdatePreviewByCharacter(character);
        customizationView->ChangeSelectedCharacter(character);
        customizationView->UpdateLoaders();
    }

    void OnCustomizeCharacter() {
        // A null result also clears the earlier try, so no question will be asked, while the
        // preview stays as it was.
        triedOn = customizationView->GetSelectedSkin();
        if (triedOn) characterPreview->SetSelectedSkin(triedOn);
        else Logger::LogWarn("CustomizationWindow. Selected skin not found.");
    }

    void OnCharacterSelectHandler() {
        const Ref<CharacterModel> chosen = As<CustomizationCharacter>(characterLoader->selected())->character;
        // While the question is open, the list already marks the new character but
        // selectedCharacter is still the old one, whom the question concerns. The copied Ref keeps
        // the new one alive until the answer.
        if (chosen != selectedCharacter) AfterQuestion([this, chosen] { SelectCharacter(chosen); });
    }

    void OnGenderChange(const std::string& gender) {
        AfterQuestion([this, gender] {
            // Gender is switched on an AvatarModel. With somebody else shown, the first in the
            // list is selected beforehand, which needs a list that isn't empty.
            if (!As<AvatarModel>(selectedCharacter)) SelectCharacter(characters.front()->character);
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
        // With nothing worth keeping, the change runs at once, before this call returns; otherwise
        // it waits for the answer.
        if (!CanShowConfirmCustomizationChanges()) return change();
        ShowConfirmCustomizationChangesWindow([self = Weak(this), change = std::move(change)] {
            // The answer can come after the window has been destroyed or taken off the stage, and
            // then the change is dropped.
            if (self && self->isAddedToStage) change();
        });
    }

    void ShowConfirmCustomizationChangesWindow(const std::function<void()>& then) {
        // The same continuation fills both callback places, so the change goes ahead whichever of
        // them is called.
        wardrobe()->handler->ShowCustomizationChangeConfirmWindow(
            {selectedCharacter->libraryId(), triedOn, then, then});
    }

    Ref<SceneObject> wardrobeContent;
    Ref<CharacterItemGrid> characterLoader;
    Ref<CharacterPreview> characterPreview;
    Ref<CharacterCustomizationView> customizationView;
    std::vector<Ref<CustomizationCharacter>> characters;
    Ref<CharacterModel> selectedCharacter;
    Ref<SkinModel> triedOn;
    VIEW(CharacterCustomizationWindow)
};
PARTS(CharacterCustomizationWindow, BaseWindow, wardrobeContent, characterLoader, characterPreview, customizationView)
TEMPLATE(CharacterCustomizationWindow, "Prefabs/Windows/CharacterCustomizationWindow")
}

/*
 * Shows a dwelling with its beds, the settlers to choose from and the energy bonus they bring. A
 * choice in the selector goes to the character as a Settle or Resettle command, while the beds
 * already show the wish. OnLateFrame waits until no portrait flies and no settler is being
 * processed, then draws the beds anew if they differ from the house's own list. The page turner
 * swaps the model's target and redraws the same window for another dwelling.
 */
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/characters/DwellingWindowModel.h"
#include "features/characters/selection/SettlerSelector.h"
#include "ui/controls/Arrows.h"
#include "ui/controls/GradientLabel.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/DwellingModel.h"
#include "world/windows/ObjectPreview.h"
#include "world/windows/ObjectWindowModels.h"
#include "world/windows/UpgradeWindow.h"

namespace {
class DwellingWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        objectPreview->Init();
        characterSelector->Init();
        characterSelector->selectCharacterSignal.Add(this, &DwellingWindow::OnCharacterSelect);
        characterSelector->resettleCharacterSignal.Add(this, &DwellingWindow::OnResettleCharacter);
        characterSelector->loaderDisplaySignal.Add(this, &DwellingWindow::Offset);
        pageTurnerView->Init();
        pageTurnerView->nextClickSignal.Add(this, &DwellingWindow::PageTurnerHandler);
        // Both arrows share one handler; the shift that comes with the signal tells the direction.
        pageTurnerView->prevClickSignal.Add(this, &DwellingWindow::PageTurnerHandler);
    }

    // The beds show the player's wishes at once. When all is answered, also after a refusal, they show what the house
    // says.
    void OnLateFrame() override {
        if (!target || characterSelector->isFlying() || isSomebodyMoving()) return;
        const auto shown = characterSelector->slotLoader->GetEngagedCharacters();
        // Order doesn't matter: beds showing A and B match a house that lists B and A. A locked
        // selector is redrawn even when the lists match, because DrawBeds is what unlocks it.
        if (characterSelector->isLocked() || !std::ranges::is_permutation(shown, dwelling()->GetSettledCharacters()))
            DrawBeds();
    }

    Ref<SceneObject> dwellingContent;
    Ref<Poster> poster;
    Ref<ObjectPreview> objectPreview;
    Ref<SettlerSelector> characterSelector;
    Ref<PageTurnerView> pageTurnerView;

protected:
    DwellingModel* dwelling() const { return As<DwellingModel>(target); }
    DwellingWindowModel* dwellingModel() const { return As<DwellingWindowModel>(model); }

    void InitParameters() override {
        characterSelector->SetDwellingId(dwelling()->instanceId());
        UpdateEnergyBonusView();
    }
    void AfterRemovedFromStage() override {
        UpgradableObjectWindow::AfterRemovedFromStage();
        objectPreview->Clear();
    }

    void DrawContent() override {
        const auto& kinds = dwellingModel()->charactersLibIds;
        const auto& single = dwellingModel()->charactersIds;
        // Visibility is settled before the list is drawn on the next line.
        characterSelector->SetCharacterLoaderVisible(dwelling()->hasFreeSlot() || !kinds.empty() || !single.empty());
        characterSelector->DrawCharacterLoader(target->userData->locationHandler()->GetSettlers());
        DrawBeds();
        // The ids to point out are matched against settlers, so this comes after the list has
        // received them.
        characterSelector->ShowLibCharacters(kinds);
        characterSelector->ShowConcreteCharacters(single);
        DrawUpgradeButton(target->HasUpgrade());
        objectPreview->SetContextImage(target->GetLocationContextImageUrl());
        objectPreview->SetObjectImage(target->iconUrl());
        pageTurnerView->SetVisible(dwellingModel()->HasOtherDwellings());
    }

    void OnObjectStateChange() override {
        // Only a grown capacity needs the whole window: with 2 beds drawn and room for 3 it is
        // redrawn. Changes among the settled are left to OnLateFrame, and the bonus is refreshed
        // either way.
        if (std::ssize(characterSelector->slotLoader->renderedItems) < dwelling()->capacity()) DrawWindow();
        UpdateEnergyBonusView();
    }

private:
    // Looks at every listed settler, not just those of this house, since somebody on the way from
    // another one may end up here.
    bool isSomebodyMoving() const {
        const auto& listed = characterSelector->characterLoader->data();
        return std::ranges::any_of(listed, [](auto& settler) { return settler->isProcessing(); });
    }

    void DrawBeds() {
        // Whose bed it will be isn't known here yet.
        isSomebodyMoving() ? characterSelector->Lock() : characterSelector->Unlock();
        characterSelector->SetSlotBonusData(dwelling()->settleBonus());
        characterSelector->DrawSlotLoader(dwelling()->GetSettledCharacters(), dwelling()->capacity());
    }

    // With a bonus of 5, two settled and three beds the text reads "+ 10/15" and the caption.
    // Without a bonus the poster is hidden.
    void UpdateEnergyBonusView() {
        const int bonus = dwelling()->settleBonus();
        const int settled = static_cast<int>(dwelling()->GetSettledCharacters().size());
        poster->SetVisible(bonus > 0);
        poster->SetText(
            fmt::format("+ {}/{} {}", bonus * settled, bonus * dwelling()->capacity(), Translate("ui_max_energy")));
    }

    // The selector has a free bed, though the house may not know yet: commands are answered in their order.
    void OnCharacterSelect(CharacterModel* character) { character->Settle(dwelling()->instanceId()); }
    void OnResettleCharacter(CharacterModel* character) { character->Resettle(dwelling()->instanceId()); }

    void PageTurnerHandler(int shift) { ShowShiftedDwelling(shift); }
    bool ShowShiftedDwelling(int shift) {
        // The model turns first, because the steps below read the new target. When it reports the
        // same dwelling, nothing is torn down.
        if (!dwellingModel()->ChangeDwellingByShiftIndex(shift)) return false;
        // The qualified call runs the teardown of ObjectWindow and passes over this class's
        // override, so the preview isn't cleared here; DrawWindow follows with the new images.
        ObjectWindow::AfterRemovedFromStage();
        // The selector still holds the beds and settlers of the former dwelling, which must go
        // before the new ones are drawn.
        characterSelector->Clear();
        AfterModelSet();
        DrawWindow();
        return true;
    }
    VIEW(DwellingWindow)
};
PARTS(DwellingWindow, UpgradableObjectWindow, dwellingContent, poster, objectPreview, characterSelector, pageTurnerView)
WINDOW(DwellingWindow, "dwelling", "ObjectWindow/UpgradableObjectWindow/DwellingWindow")
}  // namespace

/*
 * Makes a card for each character and gathers what happens on the cards into signals of the
 * loader, so that its owner needn't listen to single cards. RenderItem announces a new card
 * through createSignal, and DrawRest hurries the drawing for callers that need a card at once. The
 * button for hiring is kept back until the cards are complete.
 */
#include "features/characters/selection/CharacterLoader.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "world/characters/CharacterModel.h"

PARTS(CharacterLoader, SimpleItemLoader, OPTIONAL, title)
PARTS(PeasantCharacterLoader, CharacterLoader, OPTIONAL, recruitButton, recruitTB)

void CharacterLoader::Init(const std::string& groupName, const std::string& type) {
    SimpleItemLoader::Init(type);
    if (title) title->SetText(groupName + ":");
}

void CharacterLoader::OnFrame() {
    // The signal comes again on each frame until the data no longer holds anybody who is over, so
    // its listener has to replace the data.
    if (std::ranges::any_of(_data, [](auto& one) { return As<CharacterModel>(one)->isOver(); })) goneSignal.Invoke();
}

void CharacterLoader::DrawRest() {
    // Starts behind the cards that exist: with 3 of 10 drawn, it draws the indices 3 to 9. When
    // all are there, it does nothing.
    for (int i = static_cast<int>(_itemArray.size()); i < totalItemCount(); ++i) SimpleItemLoader::RenderItem(i);
}

BaseRenderableItem* CharacterLoader::RenderItem(IRenderableItem* renderable) {
    BaseRenderableItem* item = SimpleItemLoader::RenderItem(renderable);
    createSignal.Invoke(&dynamic_cast<BaseCharacterItem&>(*item));
    return item;
}

void CharacterLoader::AddListeners(BaseRenderableItem* item) {
    auto* card = As<BaseCharacterItem>(item);
    card->actionButtonSignal.Add(this, &CharacterLoader::OnActionButtonClick);
    card->resettleSignal.Add(this, &CharacterLoader::OnResettle);
}

void CharacterLoader::RemoveListeners(BaseRenderableItem* item) {
    SimpleItemLoader::RemoveListeners(item);
    auto* card = As<BaseCharacterItem>(item);
    card->actionButtonSignal.Remove(this, &CharacterLoader::OnActionButtonClick);
    card->resettleSignal.Remove(this, &CharacterLoader::OnResettle);
}

void CharacterLoader::OnActionButtonClick(CharacterModel* character, BaseCharacterItem* item) {
    settleSignal.Invoke(character, item);
}
void CharacterLoader::OnResettle(CharacterModel* character, BaseCharacterItem* item) {
    resettleSignal.Invoke(character, item);
}

// Hiring

void PeasantCharacterLoader::OnCreate() {
    CharacterLoader::OnCreate();
    if (!recruitButton) return;
    recruitTB->SetText(Translate("ui_button_hire"));
    recruitButton->OnButtonClickSignal.Add(this, [this] { showHiringWorkerWindowSignal.Invoke(); });
}

void PeasantCharacterLoader::SetHireWorkerButtonVisible(bool value) {
    hireWorkerButtonVisible = value;
    // Hiding works at once, but showing waits for AfterRenderItemCoroutineComplete, so that the
    // button doesn't appear among cards still to come.
    if (recruitButton && !value) recruitButton->SetVisible(false);
}

void PeasantCharacterLoader::SetHireWorkerButtonEnabled(bool value) {
    if (!recruitButton) return;
    recruitButton->SetInteractable(value);
    recruitTB->SetColor(theme.ButtonStyle(Plate::PlainButton, value ? PlateState::Rest : PlateState::Disabled).color);
}

void PeasantCharacterLoader::AfterRenderItemCoroutineComplete() {
    if (!recruitButton) return;
    recruitButton->SetVisible(hireWorkerButtonVisible);
    // The cards were added after the button, so it has to be moved behind them.
    recruitButton->node->ToLast();
}

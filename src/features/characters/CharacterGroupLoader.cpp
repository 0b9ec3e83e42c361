/*
 * Fills a scroll area with a card for each character, grouped by characterGroups(), and passes the
 * cards' presses on as signals. SetData only stores the characters; DrawLoader builds the cards,
 * and a short sequence then flashes them, points some out, tells the listeners and shows the
 * helper hand. Requests to point out characters may come before the cards exist and wait for that
 * sequence. WorkerLoader and SettlerLoader refine how a card is chosen or prepared.
 */
#include "features/characters/CharacterGroupLoader.h"
#include "app/Translator.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/ScrollArea.h"
#include "engine/Tween.h"
#include "features/characters/SettlerCharacterItem.h"
#include "features/hud/HelperController.h"
#include "ui/Buttons.h"
#include "ui/TextField.h"
#include "world/characters/CharacterModel.h"

PARTS(CharacterGroupLoader, UIComponent, headerTB, scrollRect, helperLayer, OPTIONAL, recruitButton, recruitTB)
PARTS(WorkerLoader, CharacterGroupLoader)
PARTS(PetLoader, WorkerLoader)
PARTS(SettlerLoader, CharacterGroupLoader)

CharacterGroupLoader::CharacterGroupLoader() = default;
CharacterGroupLoader::~CharacterGroupLoader() = default;

void CharacterGroupLoader::OnCreate() {
    UIComponent::OnCreate();
    headerTB->SetText(Translate("ui_character_loader_header_txt"));
    // The recruit parts are optional. Only the button is tested, so a layout with the button needs
    // recruitTB as well.
    if (!recruitButton) return;
    recruitTB->SetText(Translate("ui_button_hire"));
    recruitButton->OnButtonClickSignal.Add(this, [this] { executeSlotWorkerHelperSignal.Invoke(); });
}

void CharacterGroupLoader::SetData(Characters value) { _characters = std::move(value); }
Rect CharacterGroupLoader::viewRect() const { return scrollRect->node->worldRect(); }

// Drawing

void CharacterGroupLoader::DrawLoader() {
    // Makes a repeated draw start from nothing, with the old cards, their flashes and the pending
    // sequence gone.
    RemoveItems();
    for (auto& group : characterGroups()) {
        for (auto& character : group.GetCharacters(_characters)) {
            auto* item = &dynamic_cast<BaseCharacterItem&>(*character->Render(itemType()));
            item->node->SetParent(scrollRect->content);
            // Comes before DrawItem so that a kind of loader can give the card what it needs, as
            // SettlerLoader does with dwellingId.
            PrepareItem(item);
            item->DrawItem();
            item->actionButtonSignal.Add(this, &CharacterGroupLoader::HandleCharacterSelect);
            item->resettleSignal.Add(this, &CharacterGroupLoader::OnCharacterResettle);
            item->refreshSignal.Add(this, [this] { refreshSignal.Invoke(); });
            _items.emplace_back(item);
        }
    }
    if (recruitButton) {
        recruitButton->SetVisible(hireWorkerButtonVisible());
        recruitButton->node->ToLast();
    }
    scrollRect->Stop();
    scrollRect->content->SetAnchoredPosition({});
    // The flag is read when the step runs, not now, so the helper can still be turned off after
    // DrawLoader has returned.
    const auto showHelper = [this] {
        if (_enabledNativeHelper) ShowHelper();
    };
    const auto steps = New<Sequence>();
    // The tiny pause lets DrawLoader return before OnDrawComplete runs. The helper follows 0.3
    // seconds later.
    steps->AppendPause(0.001f)->Call([this] { OnDrawComplete(); })->AppendPause(0.3f)->Call(showHelper);
    // Kept so that RemoveItems can kill it; otherwise the steps of an earlier draw could run on
    // the cards of the next.
    drawing = steps->SetTarget(this);
}

void CharacterGroupLoader::OnDrawComplete() {
    Highlight();
    AttractAttention();
    drawCompleteSignal.Invoke();
}

void CharacterGroupLoader::RemoveItems() {
    StopHighlight();
    if (drawing) drawing->Kill();
    // HideHelper is shared by the whole interface, so it is called here only if something stands
    // in this loader's own layer.
    if (helperLayer->childCount()) HelperController::HideHelper(true);
    // The list is emptied before the loop, so code called while the cards are cleared finds no
    // half-removed ones in _items.
    for (auto& item : std::exchange(_items, {})) {
        if (!item) continue;
        item->Clear();
        item->SetVisible(false);  // it takes no room until it is gone
        item->node->Destroy();
    }
}

// Unlike RemoveItems, which a redraw also uses, this forgets the characters and the requests to
// point them out, and lets the helper show again.
void CharacterGroupLoader::Clear() {
    RemoveItems();
    _characters.clear();
    helperCharacterIds.clear();
    pointedOutIds.clear();
    pointedOutKinds.clear();
    _enabledNativeHelper = true;
}

void CharacterGroupLoader::Highlight() {
    // The request is used up here, so one setting of highlightScroll gives one round of flashes.
    if (!std::exchange(highlightScroll, false)) return;
    const auto flashes = New<Sequence>();
    float start = 0.3f;
    for (auto& item : _items) {
        // Raised before it is used: the first card starts at 0.36 seconds, the second at 0.42, and
        // so on in the order of the list.
        start += 0.06f;
        flashes->Insert(start, item->Animate(0, 1));
    }
    tweenAnimation = flashes->SetTarget(this);
}

void CharacterGroupLoader::StopHighlight() {
    // The field is emptied before the kill, so a second call finds nothing to do.
    if (auto flashes = std::exchange(tweenAnimation, nullptr)) flashes->Kill(true);
}

// Choosing

BaseCharacterItem* CharacterGroupLoader::GetConcreteItem(const CharacterModel* character) const {
    const auto found = std::ranges::find(_items, character, [](auto& item) { return item->character(); });
    return found == _items.end() ? nullptr : found->get();
}

void CharacterGroupLoader::LockAllItems() {
    StopHighlight();
    for (auto& item : _items) item->Lock();
}

// Sets the state of every card, not just the named ones: those missing from the list are unlocked,
// and an empty list unlocks all.
void CharacterGroupLoader::LockConcreteItems(const Characters& characters) {
    for (auto& item : _items) {
        if (std::ranges::count(characters, item->character(), &Ref<CharacterModel>::get)) item->Lock();
        else item->Unlock();
    }
}

void CharacterGroupLoader::TrySelectCharacters(const Characters& characters) {
    for (auto& character : characters) {
        auto* item = GetConcreteItem(character);
        // Characters without a card are passed over silently.
        if (!item) continue;
        item->Lock();
        HandleCharacterSelect(character, item);
    }
}

void CharacterGroupLoader::HandleCharacterSelect(CharacterModel* character, BaseCharacterItem* item) {
    settleSignal.Invoke(character, item);
    HelperController::HideHelper(true);
}

void CharacterGroupLoader::OnCharacterResettle(CharacterModel* character, BaseCharacterItem* item) {
    resettleSignal.Invoke(character, item);
    HelperController::HideHelper(true);
}

// Pointing out

void CharacterGroupLoader::ShowLibCharacters(const std::vector<int>& libraryIds) {
    // The same ids go to two places. helperCharacterIds lasts until Clear and steers the hand,
    // while pointedOutKinds is used up by the next AttractAttention that finds cards.
    helperCharacterIds = libraryIds;
    pointedOutKinds = libraryIds;
    AttractAttention();
}

void CharacterGroupLoader::ShowConcreteCharacters(const std::vector<int>& instanceIds) {
    pointedOutIds = instanceIds;
    AttractAttention();
}

void CharacterGroupLoader::AttractAttention() {
    // With no cards yet the ids are kept, and OnDrawComplete calls this again once there are some.
    // With cards they are cleared below, whether or not one matched.
    if (_items.empty()) return;
    for (auto& item : _items) {
        const CharacterModel& character = *item->character();
        if (!std::ranges::count(pointedOutIds, character.instanceId()) &&
            !std::ranges::count(pointedOutKinds, character.libraryId()))
            continue;
        item->AttractAttention();
    }
    pointedOutIds.clear();
    pointedOutKinds.clear();
}

void CharacterGroupLoader::StopAttractAttention() {
    for (auto& item : _items) item->StopAttractAttention();
}

// Without ids the first unlocked card is taken. With ids it is the first card of one of those
// kinds, even a locked one. Null means there is nothing to point at.
BaseCharacterItem* CharacterGroupLoader::GetHelperItem() const {
    for (auto& item : _items) {
        if (helperCharacterIds.empty() && !item->isLocked()) return item;
        if (std::ranges::count(helperCharacterIds, item->character()->libraryId())) return item;
    }
    return nullptr;
}

void CharacterGroupLoader::ShowHelper() {
    BaseCharacterItem* item = GetHelperItem();
    if (!item || !isAddedToStage) return;
    // For an item that is scrolled away the hand stands at that edge.
    const Rect view = viewRect(), card = item->node->worldRect();
    // Keeps half a card's size from either edge. In a view from 0 to 300 a card 100 wide with its
    // middle at 400 gives min(400, 250) = 250, and one at -80 gives 50. If the card is larger than
    // the view, the near edge wins.
    const auto inside = [](float middle, float size, float from, float room) {
        return std::max(from + size / 2, std::min(middle, from + room - size / 2));
    };
    auto hand = New<HelperData>(Vec2{inside(card.center().x, card.width, view.x, view.width),
                                     inside(card.center().y, card.height, view.y, view.height)});
    hand->Id = "workerLoaderHelper";
    hand->HasRestart = HasHelperRestart;
    hand->customHelperContainer = helperLayer;
    // Held weakly, so a hand that outlives the loader neither keeps it alive nor calls into it.
    hand->ShowHelper = [self = Weak(this)] {
        if (self) self->ShowHelper();
    };
    HelperController::ShowHelper(hand);
}

// The kinds

void WorkerLoader::HandleCharacterSelect(CharacterModel* character, BaseCharacterItem* item) {
    // A character that cannot start work gets its card unlocked again, which undoes the lock set
    // in TrySelectCharacters. No settleSignal is sent then, and the helper and the pointing out
    // stay.
    if (!character->CanStartWork(static_cast<float>(_workCycleTime), true)) {
        item->Unlock();
        return;
    }
    CharacterGroupLoader::HandleCharacterSelect(character, item);
    StopAttractAttention();
}

void SettlerLoader::PrepareItem(BaseCharacterItem* item) {
    dynamic_cast<SettlerCharacterItem&>(*item).dwellingId = dwellingId;
}

// Takes the first unlocked character without a home, even if a settled one stands earlier in the
// list. Only when there is none does the second pass look for an unlocked one away from the active
// location, and that move goes through ConfirmResettle. If neither is found, nothing happens.
void SettlerLoader::SettleCharacter() {
    for (auto& item : items())
        if (!item->isLocked() && !item->character()->isSettled()) return item->OnActionButtonClick();
    for (auto& item : items())
        if (!item->isLocked() && !item->character()->IsOnActiveLocation())
            return dynamic_cast<SettlerCharacterItem&>(*item).ConfirmResettle();
}

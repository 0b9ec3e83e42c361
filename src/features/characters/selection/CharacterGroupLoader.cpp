/*
 * Fills a scrolling list with character cards in the order of their groups and remembers locks,
 * pointed-out ids and the wishes for the helper hand, so that they also hold for cards drawn
 * later. DrawLoader flattens the groups into _listed and hands it to the inner loader, whose
 * createSignal brings each new card to OnItemCreate; OnDrawComplete then starts the flashes, the
 * shaking and the delayed hand. A choice comes back through settleSignal to HandleCharacterSelect,
 * where a kind may refuse it. SetData only stores the characters, so DrawLoader has to follow it.
 */
#include "features/characters/selection/CharacterGroupLoader.h"
#include "app/base/Translator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/ScrollArea.h"
#include "engine/scene/Tween.h"
#include "features/characters/selection/SettlerCharacterItem.h"
#include "ui/controls/TextField.h"
#include "ui/hints/HelperController.h"
#include "ui/lists/WhatEnds.h"
#include "world/characters/CharacterModel.h"

PARTS(CharacterGroupLoader, UIComponent, headerTB, scrollRect, helperLayer)
PARTS(WorkerLoader, CharacterGroupLoader)
PARTS(PetLoader, WorkerLoader)
PARTS(SettlerLoader, CharacterGroupLoader)

CharacterGroupLoader::CharacterGroupLoader() = default;
CharacterGroupLoader::~CharacterGroupLoader() = default;

void CharacterGroupLoader::OnCreate() {
    UIComponent::OnCreate();
    ShowFull(false);
    loader()->createSignal.Add(this, &CharacterGroupLoader::OnItemCreate);
    loader()->settleSignal.Add(this, &CharacterGroupLoader::OnCharacterSelect);
    loader()->resettleSignal.Add(this, &CharacterGroupLoader::OnCharacterResettle);
    loader()->refreshSignal.Add(this, [this] { refreshSignal.Invoke(); });
    // The loader raises goneSignal on each frame in which its data holds somebody who is over, so
    // the data has to be replaced here. DrawLoader keeps the locks and the helper ids, which Clear
    // would forget.
    loader()->goneSignal.Add(this, [this] {
        SetData(WithoutEnded(_characters));
        DrawLoader();
    });
    loader()->showHiringWorkerWindowSignal.Add(this, [this] { executeSlotWorkerHelperSignal.Invoke(); });
}

PeasantCharacterLoader* CharacterGroupLoader::loader() const {
    return scrollRect->content->Get<PeasantCharacterLoader>();
}

void CharacterGroupLoader::ShowFull(bool isFull) {
    headerTB->SetText(Translate(isFull ? "ui_character_loader_full" : headerAlias()));
}

// A negative side becomes flexible: {300, -1} asks for a width of 300 and for all the height that
// is left. The late frames call this again and again, so a change of less than 1 is dropped, or
// the layout would be marked each time.
void CharacterGroupLoader::AskFor(Vec2 size) {
    auto* hint = node->Need<SizeHint>();
    if ((hint->preferred - size).length() < 1) return;
    hint->preferred = size;
    hint->flexible = {size.x < 0 ? 1.f : 0.f, size.y < 0 ? 1.f : 0.f};
    node->MarkChanged(true);
}

void CharacterGroupLoader::SetData(Characters value) { _characters = std::move(value); }
Rect CharacterGroupLoader::viewRect() const { return scrollRect->node->worldRect(); }

// Drawing

void CharacterGroupLoader::DrawLoader() {
    // This has to come first, as it also empties _listed, which the loop below fills.
    RemoveItems();
    for (auto& group : characterGroups())
        for (auto& character : group.GetCharacters(_characters)) _listed.push_back(character);
    scrollRect->Stop();
    scrollRect->content->SetAnchoredPosition({});
    loader()->Init("", itemType());
    // Set before the drawing starts, because the loader reads the flag when its last card is
    // there.
    loader()->SetHireWorkerButtonVisible(hireWorkerButtonVisible());
    loader()->SetData(_listed);
    loader()->DrawLoaderWithCoroutine([this] { OnDrawComplete(); });
}

// LockAllItems and LockConcreteItems reach only the cards that exist when they are called. A card
// that comes later gets its lock here, from areAllLocked or lockedCharacters.
void CharacterGroupLoader::OnItemCreate(BaseCharacterItem* item) {
    PrepareItem(item);
    _items.emplace_back(item);
    if (areAllLocked || std::ranges::count(lockedCharacters, item->character(), &Ref<CharacterModel>::get))
        item->Lock();
}

void CharacterGroupLoader::OnDrawComplete() {
    // AttractAttention does nothing while this is false, so it is set before that call.
    isDrawn = true;
    Highlight();
    AttractAttention();
    drawCompleteSignal.Invoke();
    loader()->OnDrawComplete();
    const auto steps = New<Sequence>();
    // The flag is read after the pause, so DisableNativeHelper still keeps the hand away when it
    // is called within these 0.3 seconds.
    steps->AppendPause(0.3f)->Call([this] {
        if (_enabledNativeHelper) ShowHelper();
    });
    helperDelay = steps->SetTarget(this);
}

void CharacterGroupLoader::RemoveItems() {
    // The flashes and the delayed hand work on the cards, so both end before the cards are
    // cleared.
    StopHighlight();
    if (helperDelay) helperDelay->Kill();
    // The HelperController is shared. The hand is hidden only if something stands in this list's
    // own layer, so a hand shown elsewhere stays.
    if (helperLayer->childCount()) HelperController::HideHelper(true);
    loader()->Clear();
    _items.clear();
    _listed.clear();
    isDrawn = false;
}

// Unlike RemoveItems, this also forgets the characters, the locks and the wishes for the hand.
// highlightScroll stays as it is, so a list that has flashed doesn't flash again when it is
// refilled.
void CharacterGroupLoader::Clear() {
    RemoveItems();
    _characters.clear();
    lockedCharacters.clear();
    areAllLocked = false;
    helperCharacterIds.clear();
    helperIds.clear();
    pointedOutIds.clear();
    pointedOutKinds.clear();
    _enabledNativeHelper = true;
}

void CharacterGroupLoader::Highlight() {
    // The first call uses up the flag, even if there are no items yet.
    if (!std::exchange(highlightScroll, false)) return;
    const auto flashes = New<Sequence>();
    float start = 0.3f;
    for (auto& item : _items) {
        // The first card flashes at 0.36 seconds, the second at 0.42, the tenth at 0.9.
        start += 0.06f;
        flashes->Insert(start, item->Animate(0, 1));
    }
    tweenAnimation = flashes->SetTarget(this);
}

void CharacterGroupLoader::StopHighlight() {
    if (auto flashes = std::exchange(tweenAnimation, nullptr)) flashes->Kill(true);
}

// Choosing

BaseCharacterItem* CharacterGroupLoader::GetConcreteItem(const CharacterModel* character) const {
    // The wanted card may not be drawn yet. Although this method is const, drawing the rest
    // lengthens _items by way of createSignal and OnItemCreate.
    loader()->DrawRest();
    const auto found = std::ranges::find(_items, character, [](auto& item) { return item->character(); });
    return found == _items.end() ? nullptr : found->get();
}

void CharacterGroupLoader::LockAllItems() {
    StopHighlight();
    areAllLocked = true;
    loader()->SetHireWorkerButtonEnabled(false);  // who is hired would find no place
    for (auto& item : _items) item->Lock();
}

// The given characters replace those locked before and aren't added to them. An empty list
// therefore unlocks all items and also ends LockAllItems.
void CharacterGroupLoader::LockConcreteItems(const Characters& characters) {
    areAllLocked = false;
    loader()->SetHireWorkerButtonEnabled(true);
    lockedCharacters = characters;
    for (auto& item : _items) {
        if (std::ranges::count(characters, item->character(), &Ref<CharacterModel>::get)) item->Lock();
        else item->Unlock();
    }
}

void CharacterGroupLoader::TrySelectCharacters(const Characters& characters) {
    for (auto& character : characters) {
        auto* item = GetConcreteItem(character);
        if (!item) continue;
        // Locked before the choice is handled, because a WorkerLoader that refuses the character
        // unlocks the card again.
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
    // The ids are kept twice: helperCharacterIds guides the hand until Clear or the next call,
    // while pointedOutKinds is used up by one shake.
    helperCharacterIds = libraryIds;
    pointedOutKinds = libraryIds;
    AttractAttention();
}

void CharacterGroupLoader::ShowConcreteCharacters(const std::vector<int>& instanceIds) {
    helperIds = instanceIds;
    pointedOutIds = instanceIds;
    AttractAttention();
}

void CharacterGroupLoader::AttractAttention() {
    // Before the drawing is complete the ids stay where they are, and OnDrawComplete calls this
    // again.
    if (!isDrawn) return;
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

// The first card in list order that fits gets the hand. One whose library id is wanted fits even
// when it is locked; one wanted by its instance id has to be unlocked. With no wishes at all, the
// first unlocked card is taken.
BaseCharacterItem* CharacterGroupLoader::GetHelperItem() const {
    loader()->DrawRest();
    const bool anybody = helperIds.empty() && helperCharacterIds.empty();
    for (auto& item : _items) {
        const CharacterModel& character = *item->character();
        if (std::ranges::count(helperCharacterIds, character.libraryId())) return item;
        if (!item->isLocked() && (anybody || std::ranges::count(helperIds, character.instanceId()))) return item;
    }
    return nullptr;
}

void CharacterGroupLoader::ShowHelper() {
    BaseCharacterItem* item = GetHelperItem();
    if (!item || !isAddedToStage) return;
    // For an item that is scrolled away the hand stands at that edge.
    const Rect view = viewRect(), card = item->node->worldRect();
    // Keeps the whole card size within the view: with a view from 0 to 300 and a card 80 wide
    // whose middle is at 500, the hand stands at 260. If the card is larger than the view, the
    // outer max wins and the result is counted from the near edge.
    const auto inside = [](float middle, float size, float from, float room) {
        return std::max(from + size / 2, std::min(middle, from + room - size / 2));
    };
    auto hand = New<HelperData>(Vec2{inside(card.center().x, card.width, view.x, view.width),
                                     inside(card.center().y, card.height, view.y, view.height)});
    hand->Id = "workerLoaderHelper";
    hand->HasRestart = HasHelperRestart;
    hand->customHelperContainer = helperLayer;
    // The hand's data may outlive this list, so it holds only a weak reference to it.
    hand->ShowHelper = [self = Weak(this)] {
        if (self) self->ShowHelper();
    };
    HelperController::ShowHelper(hand);
}

// The kinds

void WorkerLoader::HandleCharacterSelect(CharacterModel* character, BaseCharacterItem* item) {
    // Whoever can't start work for this cycle time is refused: the card is unlocked and no
    // settleSignal goes out.
    if (!character->CanStartWork(static_cast<float>(_workCycleTime), true)) {
        item->Unlock();
        return;
    }
    CharacterGroupLoader::HandleCharacterSelect(character, item);
    StopAttractAttention();
}

void SettlerLoader::PrepareItem(BaseCharacterItem* item) {
    // The cast is to a reference and throws if itemType gives another kind of card.
    dynamic_cast<SettlerCharacterItem&>(*item).dwellingId = dwellingId;
}

// A row is as wide as its cards, a grid of settlers as high, as far as there is room. The cards of a row that is a
// little too long move together; one that is longer ends in the middle of a card, so that one sees that it scrolls.
void WorkerLoader::OnLateFrame() {
    auto* row = scrollRect->horizontal ? scrollRect->content->Get<Row>() : nullptr;
    if (!row) return;
    constexpr float usualGap = 12, leastGap = 4;
    const auto cells = std::ranges::count_if(row->node->children(), &SceneObject::activeSelf);
    // The length is worked out as if the usual gap were set, since the content already contains
    // the gap of an earlier frame. Five cells with a gap of 8 and a content of 520 give 520 + 4 *
    // 4 = 536. Without this the result would depend on its own last value.
    const float gaps = static_cast<float>(std::max<std::ptrdiff_t>(0, cells - 1)), room = scrollRect->node->size().x,
                length = scrollRect->content->size().x - gaps * (row->spacing.x - usualGap);
    AskFor({std::max(length, headerTB->preferredWidth() + 20), -1});
    float gap = usualGap;
    // Five cells have 4 gaps, which can give up 8 each, so an excess of up to 32 is taken from
    // them; 20 too much makes the gap 7. With no gaps the condition fails, so nothing is divided
    // by zero.
    if (const float excess = length - room; excess > 1 && excess <= gaps * (usualGap - leastGap)) {
        gap = usualGap - excess / gaps;
    } else if (excess > 1 && !items().empty()) {
        // With a room of 560, a padding of 10 and cards of 100, whole is 500. Four cards fit at
        // the usual gap, and a gap of 25 puts the middle of the fifth at the edge. Rounding the
        // number down keeps the gap from falling below the usual one.
        const float card = items()[0]->node->size().x, whole = room - row->padding.x - card / 2;
        if (const float cards = std::floor(whole / (card + usualGap)); cards > 0) gap = whole / cards - card;
    }
    // Smaller differences are ignored, so that a settled row isn't laid out anew each frame.
    if (std::abs(row->spacing.x - gap) < 0.5f) return;
    row->spacing.x = gap;
    row->node->MarkChanged(true);
}
void SettlerLoader::OnLateFrame() { AskFor({-1, headerTB->node->size().y + scrollRect->content->size().y}); }

void SettlerLoader::SettleCharacter() {
    // Both searches go through the drawn items only, so the rest has to be there first. If nobody
    // fits, nothing happens.
    DrawRest();
    for (auto& item : items())
        if (!item->isLocked() && !item->character()->isSettled()) return item->OnActionButtonClick();
    for (auto& item : items())
        if (!item->isLocked() && !item->character()->IsOnActiveLocation())
            return dynamic_cast<SettlerCharacterItem&>(*item).ConfirmResettle();
}

/*
 * Lets the player fill an object's places from a list of characters. DrawCharacterLoader and
 * DrawSlotLoader supply the two sides, and taps on cards or free places end in OnCharacterSelect,
 * which records the choice at once and engages the slot when the portrait has landed. Thus
 * selectedWorkers runs ahead of the slots during a flight, and selectSignal goes with the former.
 * Lists may be filled late, so ids to point out wait in pointedOutIds until their cards exist.
 */
#include "features/characters/WorkerSelector.h"
#include "app/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/characters/CharacterStateViews.h"
#include "features/hud/HelperController.h"
#include "foundation/AnimationUtil.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/Hints.h"
#include "ui/ImageLoader.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/WorkersController.h"

namespace {
// The order is the priority, from first to last; both GetPriority and GetWorkerByPriority rely on
// it.
constexpr const char* SelectWorkerPriorities[] = {"recruit", "peasant", "local_worker", "hero"};
constexpr float FlightTime = 0.45f, SlotHelperPause = 0.1f;
}

// An entry of the list.
class WorkerItemModel : public Object, public IRenderableItem {
public:
    // The selector is held by a plain pointer, so an entry must not be used after its selector is
    // gone.
    WorkerItemModel(CharacterModel* character, WorkerSelector* selector) : character(character), selector(selector) {}

    BaseRenderableItem* Render(const std::string&) override {
        return PrefabUtil::CreateItem<BaseRenderableItem, IRenderableItem>(this, "Prefabs/Items/WorkerCharacterItem");
    }
    // A card is used again for another entry, which is why WorkerCharacterItem::Init has to drop
    // its former timer.
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override {
        item->Init(this);
        return item;
    }
    std::string GetViewType(const std::string&) override { return "WorkerCharacterItem"; }

    bool isSelected() const { return character && selector->IsWorkerSelected(character); }
    // The entry for hiring has no character and counts as free.
    bool isFree() const { return !character || selector->isOpenFor(character); }
    WorkerSelector::WorkerState state() const { return character ? selector->GetWorkerState(character) : WorkerSelector::WorkerState(); }

    // The entry for hiring asks for the helper. A character is chosen only if it can start work
    // for the whole cycle time and the selector is open for it.
    void Choose() {
        if (!character) return selector->TryExecuteSlotHelper();
        if (character->CanStartWork(static_cast<float>(selector->workCycleTime), true) && isFree()) selector->OnCharacterSelect(character);
    }

    const Ref<CharacterModel> character;  // none: somebody to hire

private:
    WorkerSelector* const selector;
};

namespace {
class WorkerCharacterItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* value) override {
        // The card may have followed another recruit; his ticks must not go on writing into it.
        Clear();
        worker = As<WorkerItemModel>(value);
        node->name = worker->character ? worker->character->GetName() : "hire";
        if (auto* recruit = As<RecruitModel>(worker->character)) timer = recruit->GetTimer();
        if (timer) timer->tickSignal.Add(this, &WorkerCharacterItem::DrawTime);
        // The getters and DrawItem read worker and timer, so both are set before the base class
        // takes over.
        BaseRenderableItem::Init(value);
        InitIcon();
    }
    void Clear() override {
        if (auto followed = std::exchange(timer, nullptr)) followed->tickSignal.Remove(this, &WorkerCharacterItem::DrawTime);
    }
    std::string GetIconUrl() const override { return worker->character ? worker->character->iconUrl() : ""; }
    std::string GetDescription() const override { return timer ? timer->GetTimeUSFormat() : ""; }
    // Compares by identity. A null matches the card for hiring, which has no character.
    bool HasEqualData(const Object* data) const override { return worker->character == data; }
    void AttractAttention() override { AnimationUtil::Pulse(node, 1.2f, 0.5f, 2); }

    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        plus->SetActive(!worker->character);
        imageLoader->SetVisible(worker->character);
        CharacterStateView::Draw(worker->state().badge, stateLayer);
        // Being chosen comes first, since a chosen worker may no longer be free and would
        // otherwise look locked.
        const PlateState look = worker->isSelected() ? PlateState::Chosen : worker->isFree() ? PlateState::Rest : PlateState::Locked;
        if (auto* card = As<PlateView>(background)) card->SetState(look);
    }

protected:
    void AddIconFilters() override { imageLoader->SetAlpha(worker->isFree() ? 1 : 0.5f); }
    void InitHint() override { hintBase->Init(worker->character->GetName(), worker->state().hintText, -20, 0); }
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        // Whoever can't work or is already working gets the hint with the reason instead of being
        // chosen.
        if (worker->character && (!worker->character->canWork() || worker->character->isWorking())) ShowHint();
        else worker->Choose();
    }

private:
    void DrawTime() { SetDescriptionText(GetDescription()); }

    Ref<WorkerItemModel> worker;
    Ref<BaseTimer> timer;  // of a recruit
    Ref<SceneObject> plus, stateLayer;
    VIEW(WorkerCharacterItem)
};
PARTS(WorkerCharacterItem, BaseRenderableItem, plus, stateLayer)
TEMPLATE(WorkerCharacterItem, "Prefabs/Items/WorkerCharacterItem")
}

PARTS(WorkerSelector, UIComponent, title, workerLoader, OPTIONAL, slotLoader)

WorkerSelector::WorkerSelector() = default;
WorkerSelector::~WorkerSelector() = default;

void WorkerSelector::OnCreate() {
    UIComponent::OnCreate();
    // The row is an optional part. If the prefab has none, a column takes the title's place and
    // holds the title with the row below it.
    if (!slotLoader) {  // the places stand under the title, wherever that is
        // The title's parent is read here, before the title itself moves into the new column.
        SceneObject* heading = SceneObject::Make("places", title->node->parent());
        heading->Add<Column>()->align = {0.5f, 0.5f};
        heading->ToFirst();
        title->node->SetParent(heading);
        slotLoader = Templates::Make<CharacterSlotLoader>("slotLoader", heading);
        // Must be set before slotLoader->Init, which sizes the slots by it.
        slotLoader->slotSize = 88;
    }
    slotLoader->removeWorkerSignal.Add(this, &WorkerSelector::RemoveCharacterFromSlot);
    slotLoader->vacantSlotClickSignal.Add(this, &WorkerSelector::OnEmptySlotClick);
    // Cards asked for before the list was drawn are pointed out once it is complete.
    workerLoader->completeDrawSignal.Add(this, &WorkerSelector::AttractAttention);
}

// Drawing

void WorkerSelector::DrawCharacterLoader(WorkersController* controller) { DrawCharacterLoader(controller->GetWorkers()); }

// Keeps the characters and builds a fresh entry for each, with the one for hiring at the end. The
// entries are kept even if the list is hidden, so that it can be filled from them later.
void WorkerSelector::DrawCharacterLoader(const Characters& value) {
    characters = value;
    workers.clear();
    for (auto& character : characters) workers.push_back(New<WorkerItemModel>(character.get(), this));
    if (recruitButtonVisibility) workers.push_back(New<WorkerItemModel>(nullptr, this));
    DrawWorkerLoader();
    Redraw();
}

// A hidden list has no layout to be drawn into.
void WorkerSelector::DrawWorkerLoader() {
    if (visible() && workerLoader->visible()) workerLoader->Fill("worker-character-item", workers);
}

void WorkerSelector::DrawSlotLoader(const Characters& engaged, int capacity) {
    // Flights aim at slots that Init is about to destroy, so they are stopped first.
    StopFlights();
    // Cuts the engaged to the number of places, as EngageCharacters throws when slots run out: of
    // 3 engaged with a capacity of 2 the first 2 remain. A negative capacity counts as 0.
    selectedWorkers = Characters(engaged.begin(), engaged.begin() + std::min<ptrdiff_t>(std::max(capacity, 0), std::ssize(engaged)));
    slotLoader->Init(capacity);
    slotLoader->EngageCharacters(selectedWorkers);
    // Init has replaced the slots, and the new ones know nothing of the lock.
    if (isLocked) slotLoader->LockAllItems();
    Redraw();
}

// Redraws the cards that exist without filling the list again, enough when only choices or the
// lock have changed.
void WorkerSelector::Redraw() {
    title->SetText(GetTitle());
    for (auto& item : workerLoader->GetItems()) item->DrawItem();
}

std::string WorkerSelector::GetTitle() const { return Translate(isLocked ? "ui_workers_caption" : "ui_empty_worker_slot"); }

WorkerSelector::WorkerState WorkerSelector::GetWorkerState(const CharacterModel* worker) const {
    // The first reason that applies wins, so an inactive worker is shown as inactive even if he is
    // also unsettled.
    if (worker->IsInactiveStatus()) return {"InactiveCharacterStatusView", Translate("ui_hint_character_cant_work_inactive")};
    if (worker->isWorking())
        return {"InWorkView", Translate("ui_hint_character_cant_work_is_working", {{"building_name", worker->GetWorkTargetName()}})};
    // Being unsettled is given as the reason only for those who can't work; a worker who can work
    // without a home gets the ordinary hint.
    if (!worker->canWork() && !worker->isSettled()) return {"UnsettledView", Translate("ui_hint_character_cant_work_unsettled")};
    return {"", Translate("ui_hint_character_work")};
}

void WorkerSelector::SetCharacterLoaderVisible(bool value) {
    const bool appears = value && !workerLoader->visible();
    workerLoader->SetVisible(value);
    // The list may have been passed over while hidden, so it is filled now. This comes after
    // SetVisible, because DrawWorkerLoader skips a hidden list.
    if (appears) DrawWorkerLoader();
}

// The flag outlives the slots: DrawSlotLoader applies it to new ones, and SelectWorkerByPriority
// refuses while it is set.
void WorkerSelector::Lock() {
    isLocked = true;
    slotLoader->LockAllItems();
    Redraw();
}

void WorkerSelector::Unlock() {
    isLocked = false;
    slotLoader->UnlockAllItems();
    Redraw();
}

// Leaves the selector ready for another object: no flights, slots, choices or lock, and nobody
// waiting to be pointed out.
void WorkerSelector::Clear() {
    StopFlights();
    slotLoader->Clear();
    selectedWorkers.clear();
    characters.clear();
    workers.clear();
    isLocked = false;
    pointedOutIds.clear();
}

// Choosing

bool WorkerSelector::IsWorkerSelected(const CharacterModel* worker) const {
    // Counts those whose portrait is still flying, since they are recorded before it starts.
    return std::ranges::count(selectedWorkers, worker, &Ref<CharacterModel>::get);
}

bool WorkerSelector::CanSelectWorker(const CharacterModel* worker) const {
    return !worker->isWorking() && worker->canWork() && worker->CanStartWork(static_cast<float>(workCycleTime), false) && !IsWorkerSelected(worker);
}

std::vector<int> WorkerSelector::GetSelectedWorkerIds() const {
    std::vector<int> ids;
    for (auto& worker : selectedWorkers) ids.push_back(worker->instanceId());
    return ids;
}

// Needs an open slot, which SelectWorkerByPriority makes sure of. Listeners to selectSignal should
// read the selected ids, because the slot may still be waiting for its portrait.
void WorkerSelector::OnCharacterSelect(CharacterModel* worker) {
    CharacterSlotItem* slot = slotLoader->GetVacantSlot();
    selectedWorkers.emplace_back(worker);
    // Keeps the place for this worker, so that the next choice made during the flight gets another
    // one.
    slot->isLocked = true;
    // Comes before the flight, as a row that scrolls must first bring the slot into view for the
    // portrait to have the right goal.
    BeforeEngaged(slot);
    HelperController::HideHelper(true);
    // The references keep hold of slot and worker for the flight, and the slot is checked again on
    // landing. Without a flight the slot is engaged within this call.
    AnimateIcon(GetConcreteItem(worker), slot->node, [slot = Ref(slot), worker = Ref(worker)] { if (slot) slot->Engage(worker); });
    Redraw();
    selectSignal.Invoke();
}

void WorkerSelector::RemoveCharacterFromSlot(CharacterSlotItem* slot, bool animate) {
    // A reference of its own, since Release empties the slot's while the worker is still needed.
    const Ref worker = slot->character();
    std::erase(selectedWorkers, worker);
    // The portrait is copied from the slot, so this has to come before Release. Nothing is left to
    // do on landing, because the choice is already withdrawn.
    if (auto* item = animate ? GetConcreteItem(worker) : nullptr) AnimateIcon(slot, item->node, [] {});
    slot->Release();
    Redraw();
    selectSignal.Invoke();
}

// If the list is hidden, the first tap only opens it; with the list in view, a tap picks a worker
// by priority.
void WorkerSelector::OnEmptySlotClick() {
    if (!selectCharacterEnabled) showNotificationSignal.Invoke();
    else if (!workerLoader->visible()) SetCharacterLoaderVisible(true);
    else SelectWorkerByPriority(true);
}

// A smaller number means chosen sooner: "recruit" gives 0 and "hero" 3. A type outside the table
// gives 4 and so comes after them.
int WorkerSelector::GetPriority(const CharacterModel* worker) {
    return static_cast<int>(std::ranges::find(SelectWorkerPriorities, worker->type()) - std::begin(SelectWorkerPriorities));
}

// Goes through the types first and the list second, so a free recruit at the end of the list is
// taken before a peasant at its start. Types outside the table aren't picked here.
CharacterModel* WorkerSelector::GetWorkerByPriority() const {
    for (const char* type : SelectWorkerPriorities)
        for (auto& worker : characters)
            if (worker->type() == type && CanSelectWorker(worker)) return worker;
    return nullptr;
}

void WorkerSelector::SelectWorkerByPriority(bool canExecuteSlotHelper) {
    if (isLocked || !slotLoader->HasVacantSlots()) return;
    if (auto* worker = GetWorkerByPriority()) OnCharacterSelect(worker);
    else if (canExecuteSlotHelper) TryExecuteSlotHelper();
}

// Taps in quick succession ask once.
void WorkerSelector::TryExecuteSlotHelper() {
    // The time is stored even when the tap is dropped, so the pause counts from the latest tap:
    // after a tap at 1.00, those at 1.08 and 1.16 are both dropped.
    const float before = std::exchange(lastSlotHelperTime, Ticker::currentTime());
    if (lastSlotHelperTime - before >= SlotHelperPause) executeSlotWorkerHelperSignal.Invoke();
}

void WorkerSelector::TrySelectWorkers(const Characters& hired) {
    for (auto& worker : hired)
        if (isOpenFor(worker)) OnCharacterSelect(worker);
}

// Pointing out

BaseRenderableItem* WorkerSelector::GetConcreteItem(const CharacterModel* worker) const {
    for (auto& item : workerLoader->GetItems())
        if (item->HasEqualData(worker)) return item;
    // Reached when the worker has no card, for instance while the list is still hidden; callers
    // must allow for null.
    return nullptr;
}

// Turns kinds into the instance ids of the listed characters, so one kind may point out several
// cards.
void WorkerSelector::ShowLibCharacters(const std::vector<int>& libraryIds) {
    std::vector<int> instanceIds;
    for (auto& worker : characters)
        if (std::ranges::count(libraryIds, worker->staticModel->id)) instanceIds.push_back(worker->instanceId());
    ShowConcreteCharacters(instanceIds);
}

void WorkerSelector::ShowConcreteCharacters(const std::vector<int>& instanceIds) {
    // Adds to those still waiting instead of replacing them, so kinds and single characters can be
    // asked for one after the other.
    pointedOutIds.insert(pointedOutIds.end(), instanceIds.begin(), instanceIds.end());
    AttractAttention();
}

// The cards come a moment after the list was filled.
void WorkerSelector::AttractAttention() {
    for (auto& worker : characters)
        if (auto* item = GetConcreteItem(worker); item && std::erase(pointedOutIds, worker->instanceId())) item->AttractAttention();
}

void WorkerSelector::ShowWorkerHelper(bool hasHelperRestart) {
    // The hand needs a card to point at, so open workers without one are passed over, and nothing
    // is shown if none remains.
    const auto free = std::ranges::find_if(characters, [this](auto& worker) { return isOpenFor(worker) && GetConcreteItem(worker); });
    if (free == characters.end()) return;
    auto hand = New<HelperData>(GetConcreteItem(*free)->node);
    hand->Id = "workerLoaderHelper";
    hand->HasRestart = hasHelperRestart;
    hand->customHelperContainer = node;
    HelperController::ShowHelper(hand);
}

// Flying portraits

// Whose card isn't in sight arrives at once.
void WorkerSelector::AnimateIcon(BaseRenderableItem* from, SceneObject* to, std::function<void()> onComplete) {
    // Here onComplete runs before the call returns, so callers can't count on a delay.
    if (!from || !isAddedToStage || !from->imageLoader->texture()) return onComplete();
    // Slots may have been shown or moved just now; the layout is brought up to date so that the
    // positions read below are the current ones.
    Layout::Now(node);
    ImageLoader* icon = from->CloneIcon(node);
    icon->node->name = "FlyIcon";
    // Otherwise the layout would put the portrait in line with the selector's other children.
    icon->node->Need<SizeHint>()->ignore = true;
    icon->SetHitAreaEnabled(false);
    icon->SetAlpha(0.75f);
    flights.emplace_back(icon);
    // The goal is read once at the start, so a target that moves later isn't followed.
    Animate::Move(icon->node, to->worldPosition(), FlightTime, Space::World)->OnComplete([this, icon, onComplete = std::move(onComplete)] {
        // Taken off the list before its node is destroyed, so StopFlights won't come upon a
        // finished flight.
        std::erase_if(flights, [=](auto& flight) { return flight == icon; });
        icon->node->Destroy();
        onComplete();
    });
}

void WorkerSelector::StopFlights() {
    for (auto& icon : std::exchange(flights, {})) {
        if (!icon) continue;
        // The tween moves this node, so it is ended before the node is destroyed.
        Tween::KillAll(icon->node);
        icon->node->Destroy();
    }
}

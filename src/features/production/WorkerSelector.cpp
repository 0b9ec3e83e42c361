/*
 * Shows the workers of a location as cards and keeps the choice for a limited number of places.
 * DrawCharacterLoader makes the cards' models, and DrawSlotLoader sets the choice and the
 * capacity. A tap goes from the view through its model to OnWorkerClick, which changes
 * selectedWorkers, redraws and then invokes selectSignal. Cards ask the selector for their state
 * at each draw, so the choice and the lock are stored in one place.
 */
#include "features/production/WorkerSelector.h"
#include "app/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "foundation/AnimationUtil.h"
#include "foundation/PrefabUtil.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/WorkersController.h"

// One card of the list: a worker, or the offer to hire when there is no character. It works out
// its state from the selector and keeps none itself.
class WorkerItemModel : public Object, public IRenderableItem {
public:
    WorkerItemModel(CharacterModel* character, WorkerSelector* selector) : character(character), selector(selector) {}
    BaseRenderableItem* Render(const std::string&) override { return PrefabUtil::CreateItem<BaseRenderableItem, IRenderableItem>(this, "Prefabs/Items/WorkerItem"); }
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override {
        item->Init(this);
        return item;
    }
    // One type for both kinds of card, so a used view can be given to any model through ReRender.
    std::string GetViewType(const std::string&) override { return "WorkerItem"; }
    bool isSelected() const { return character && selector->IsWorkerSelected(character); }
    // A chosen worker has to be let through by isSelected, since CanSelectWorker refuses those
    // already chosen and the card would turn grey.
    bool isFree() const { return !character || isSelected() || selector->CanSelectWorker(character); }
    void OnClick() { character ? selector->OnWorkerClick(character) : selector->Hire(); }

    const Ref<CharacterModel> character;  // none: somebody to hire

private:
    // A plain pointer, as the selector holds these models by Ref and a Ref back would keep both
    // alive for good.
    WorkerSelector* const selector;
};

namespace {
class WorkerItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* value) override {
        // Set before the base Init, so that overrides such as GetIconUrl have a worker if they are
        // called from there.
        worker = As<WorkerItemModel>(value);
        node->name = worker->character ? worker->character->GetName() : "hire";
        BaseRenderableItem::Init(value);
        InitIcon();
    }
    std::string GetIconUrl() const override { return worker->character ? worker->character->staticModel->iconUrl() : ""; }
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        // A reused view may have shown the other kind of card, so the plus and the picture are
        // both set at each draw.
        plus->SetActive(!worker->character);
        imageLoader->SetVisible(worker->character);
        // Chosen is tested first, because a chosen worker counts as free too.
        if (auto* card = As<PlateView>(background)) card->SetState(worker->isSelected() ? PlateState::Chosen : worker->isFree() ? PlateState::Rest : PlateState::Locked);
    }

protected:
    void AddIconFilters() override {
        if (auto* picture = imageLoader->node->GetBelow<Graphic>()) picture->grey = worker->isFree() ? 0 : 1;
    }
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        worker->OnClick();
    }

private:
    Ref<WorkerItemModel> worker;
    Ref<SceneObject> plus;
    VIEW(WorkerItem)
};
PARTS(WorkerItem, BaseRenderableItem, plus)
TEMPLATE(WorkerItem, "Prefabs/Items/WorkerItem")
}
PARTS(WorkerSelector, UIComponent, title, workerLoader)

void WorkerSelector::DrawCharacterLoader(WorkersController* controller) {
    // Rebuilds the models but leaves selectedWorkers alone, so the choice outlasts a change in the
    // list.
    workers.clear();
    for (auto& worker : controller->GetWorkers()) workers.push_back(New<WorkerItemModel>(worker.get(), this));
    workers.push_back(New<WorkerItemModel>(nullptr, this));
    Redraw();
}

void WorkerSelector::DrawSlotLoader(const Characters& characters, int value) {
    // Replaces the choice without selectSignal, unlike a tap.
    selectedWorkers = characters;
    capacity = value;
    Redraw();
}

void WorkerSelector::Redraw() {
    title->SetText(Translate("ui_empty_worker_slot") + ": " + std::to_string(selectedWorkers.size()) + "/" + std::to_string(capacity));
    workerLoader->Fill("worker-item", workers);
    workerLoader->RefreshItems();
    // After a tap or a lock the models are still the same objects, so the cards are told outright
    // to draw their new state.
    for (auto& item : workerLoader->GetItems()) item->DrawItem();
}

bool WorkerSelector::IsWorkerSelected(const CharacterModel* worker) const { return std::ranges::count(selectedWorkers, worker, &Ref<CharacterModel>::get); }
bool WorkerSelector::CanSelectWorker(const CharacterModel* worker) const {
    // Full places do not count here, since AddWorker makes room; TrySelectWorkers has to check the
    // capacity itself.
    return !isLocked && !worker->isWorking() && worker->canWork() && worker->CanStartWork(static_cast<float>(workCycleTime), false) && !IsWorkerSelected(worker);
}

void WorkerSelector::OnWorkerClick(CharacterModel* worker) {
    if (isLocked) return;
    // A second tap takes the worker back. This has to come before CanSelectWorker, which refuses a
    // chosen one.
    if (IsWorkerSelected(worker)) std::erase_if(selectedWorkers, [=](auto& one) { return one == worker; });
    else if (!CanSelectWorker(worker)) return;
    else AddWorker(worker);
    Redraw();
    // Comes last, so that listeners read the new choice; a refused tap has returned before and
    // sends nothing.
    selectSignal.Invoke();
}

// With every place taken, the newest choice takes the last one's.
void WorkerSelector::AddWorker(CharacterModel* worker) {
    // With 2 places and A and B chosen, a tap on C drops B and leaves A and C. A capacity of 0
    // sets no limit here, and one above 0 ensures there is somebody to drop.
    if (capacity > 0 && GetSelectedWorkerCount() >= capacity) selectedWorkers.pop_back();
    selectedWorkers.emplace_back(worker);
}

void WorkerSelector::SelectWorkerByPriority() {
    // The order of types is the priority, and within a type the order of the list decides. Chosen
    // workers fail CanSelectWorker, so this adds somebody or asks to hire, but takes nobody back.
    for (const char* type : {"recruit", "peasant", "local_worker", "hero"})
        for (auto& worker : workers)
            if (worker->character && worker->character->staticModel->type() == type && CanSelectWorker(worker->character)) return OnWorkerClick(worker->character);
    Hire();
}

void WorkerSelector::TrySelectWorkers(const Characters& characters) {
    for (auto& worker : characters)
        if (GetSelectedWorkerCount() < capacity && CanSelectWorker(worker)) OnWorkerClick(worker);
}

void WorkerSelector::ShowLibCharacters(const std::vector<int>& libraryIds) {
    // Counts on card i showing workers[i], and stops at the end of the shorter list.
    for (size_t i = 0; i < workers.size() && i < workerLoader->GetItems().size(); ++i)
        if (workers[i]->character && std::ranges::count(libraryIds, workers[i]->character->staticModel->id)) AnimationUtil::Pulse(workerLoader->GetItems()[i]->node, 1.2f, 0.5f, 2);
}
void WorkerSelector::ShowConcreteCharacters(const std::vector<int>& instanceIds) {
    for (size_t i = 0; i < workers.size() && i < workerLoader->GetItems().size(); ++i)
        if (workers[i]->character && std::ranges::count(instanceIds, workers[i]->character->instanceId())) AnimationUtil::Pulse(workerLoader->GetItems()[i]->node, 1.2f, 0.5f, 2);
}

std::vector<int> WorkerSelector::GetSelectedWorkerIds() const {
    std::vector<int> ids;
    for (auto& worker : selectedWorkers) ids.push_back(worker->instanceId());
    return ids;
}

// Neither redraws nor signals; the capacity and the work cycle time keep their values until they
// are set again.
void WorkerSelector::Clear() {
    selectedWorkers.clear();
    workers.clear();
    isLocked = false;
}

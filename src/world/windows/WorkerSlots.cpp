#include "world/windows/WorkerSlots.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "data/characters/Characters.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/WorkersController.h"
#include "world/locations/ILocationHandler.h"

PARTS(WorkerSlots, UIComponent, caption)

WorkerSlots::Characters WorkerSlots::FreeWorkers(IUserData* userData) {
    auto* workers = userData->locationHandler() ? userData->locationHandler()->workerController() : nullptr;
    Characters found = workers ? workers->GetWorkers() : Characters();
    std::erase_if(found, [](auto& worker) { return worker->isWorking() || !worker->canWork(); });
    return found;
}

bool WorkerSlots::HasFreeWorkers(IUserData* userData) { return !FreeWorkers(userData).empty(); }

void WorkerSlots::OnCreate() {
    UIComponent::OnCreate();
    places = SceneObject::Make("places", node);
    auto* row = places->Add<Row>();
    row->spacing = {14, 0};
    row->align = {0.5f, 0.5f};
    caption->SetText(Translate("ui_workers_caption"));
}

void WorkerSlots::DrawSlotLoader(const Characters& working, int places) {
    capacity = places;
    locked = !working.empty();
    if (locked) selectedWorkers = working;
    else std::erase_if(selectedWorkers, [](auto& worker) { return worker->isWorking(); });
    if (GetSelectedWorkerCount() > capacity) selectedWorkers.resize(static_cast<size_t>(capacity));
    DrawSlots();
}

void WorkerSlots::DrawSlots() {
    places->DestroyChildren();
    for (int i = 0; i < capacity; ++i) {
        auto* slot = Templates::Make<BaseButtonSimple>("slot", places);
        slot->SetPlate(Plate::QuietButton);
        slot->node->Need<SizeHint>()->preferred = {88, 88};
        if (i < GetSelectedWorkerCount()) {
            auto* face = SceneObject::Make("face", slot->node)->Add<ImageLoader>();
            face->node->Fill(10, 12, 10, 8);
            face->LoadImage(selectedWorkers[static_cast<size_t>(i)]->staticModel->iconUrl()).Forget();
        } else {
            slot->SetSymbol("Plus");
        }
        slot->SetInteractable(!locked);
        slot->OnButtonClickSignal.Add(this, [this, i] { OnSlotClick(i); });
    }
}

void WorkerSlots::OnSlotClick(int index) {
    if (!selectCharacterEnabled) return showNotificationSignal.Invoke();
    if (index < GetSelectedWorkerCount()) selectedWorkers.erase(selectedWorkers.begin() + index);
    else if (const int before = GetSelectedWorkerCount(); TrySelectWorkers(), GetSelectedWorkerCount() == before) showNotificationSignal.Invoke();
    DrawSlots();
    changeSignal.Invoke();
}

void WorkerSlots::TrySelectWorkers() {
    if (locked) return;
    for (auto& worker : FreeWorkers(IUserData::current))
        if (GetSelectedWorkerCount() < capacity && !std::ranges::count(selectedWorkers, worker)) selectedWorkers.push_back(worker);
    DrawSlots();
}

void WorkerSlots::Clear() {
    selectedWorkers.clear();
    capacity = 0;
    locked = false;
    DrawSlots();
}

std::vector<int> WorkerSlots::GetSelectedWorkerIds() const {
    std::vector<int> ids;
    for (auto& worker : selectedWorkers) ids.push_back(worker->instanceId());
    return ids;
}

/*
 * Shows a workshop's one worker as a large preview, or in his place while the workshop is busy,
 * and animates the change between the two. DrawView sets the model, and Redraw brings all parts to
 * rest for its state. A tap on the place starts an engage or release animation, in which a
 * temporary copy of the slot, smallPreview, stands for the moving portrait. The place is locked
 * meanwhile, and a new animation stops the old one first. The owner learns the outcome from
 * slotEngageSignal and slotReleaseSignal.
 */
#include "features/characters/selection/LocalWorkerSelector.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/characters/selection/CharacterSlotItem.h"
#include "features/production/LocalWorkerObject.h"
#include "foundation/PrefabUtil.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"
#include "world/characters/CharacterKinds.h"

PARTS(LocalWorkerSelector, UIComponent, backgroundImage, characterPreview, slotItem, stateBoardContainer,
      stateBoardImage, stateTB, showButton, titleTB)

LocalWorkerSelector::LocalWorkerSelector() = default;
LocalWorkerSelector::~LocalWorkerSelector() = default;

void LocalWorkerSelector::OnCreate() {
    UIComponent::OnCreate();
    titleTB->SetText(Translate("ui_select_local_worker"));
    showButton->OnButtonClickSignal.Add(this, &LocalWorkerSelector::OnShowButtonClick);
    slotItem->removeCharacterFromSlot.Add(this, &LocalWorkerSelector::RemoveCharacterFromSlot);
    slotItem->vacantSlotClickSignal.Add(this, &LocalWorkerSelector::OnEmptySlotClick);
}

CharacterModel* LocalWorkerSelector::worker() const {
    // Null until DrawView has given a model and again after the removal from the stage, as well as
    // when the workshop has no local worker.
    return objectModel ? static_cast<LocalWorkerModel*>(objectModel->localWorker) : nullptr;
}

void LocalWorkerSelector::AfterRemovedFromStage() {
    // Must come before the model is dropped: the landing step engages worker(), and Engage throws
    // on null.
    StopAnimation();
    slotItem->Release();
    objectModel = nullptr;
}

// Drawing

void LocalWorkerSelector::DrawView(LocalWorkerObjectModel* model) {
    objectModel = model;
    backgroundImage->SetContextImage(model->GetLocationContextImageUrl());
    showButton->SetLabelText(Translate("ui_button_show_local_worker"));
    if (worker()) Hear(worker()->workCompleteSignal, &LocalWorkerSelector::OnWorkComplete);
    Redraw();
}

void LocalWorkerSelector::Redraw() {
    StopAnimation();
    slotItem->Release();
    slotItem->SetVisible(worker());
    const bool busy = worker() && objectModel->isBusy();
    // Three cases for a worker: the workshop is busy and he sits in the place; he works elsewhere,
    // so the place is grey and the show button appears; or he is idle and the place is open to a
    // tap.
    const bool away = worker() && !busy && worker()->isWorking();
    slotItem->node->Need<UIEffect>()->SetGreyscale(away);
    showButton->SetVisible(away);
    titleTB->SetVisible(!busy);
    // An engage animation leaves the preview at scale 0, so it has to be restored.
    characterPreview->node->SetScale(1);
    characterPreview->SetAlpha(worker() && !busy ? 1 : 0);
    DrawStateBorder("ui_local_worker_is_working", busy);
    if (busy) slotItem->Engage(worker());
    else if (worker()) characterPreview->LoadImage(worker()->iconUrl()).Forget();
}

// He has finished elsewhere.
void LocalWorkerSelector::OnWorkComplete(CharacterModel*) {
    // The button is visible just when Redraw found him away, so it serves as the flag; the end of
    // work in this workshop changes nothing here.
    if (!showButton->visible()) return;
    slotItem->node->Need<UIEffect>()->SetGreyscale(false);
    showButton->SetVisible(false);
}

void LocalWorkerSelector::DrawStateBorder(const char* alias, bool visible) {
    // Sets the board to one of the two ends between which the animations move it.
    // StartEngageAnimation passes false to load the image and text while the board is still
    // hidden.
    stateBoardContainer->node->SetScale(visible ? 1 : 0);
    stateBoardContainer->SetAlpha(visible ? 1 : 0);
    stateBoardImage->LoadImage(objectModel->characterStatusBoardIconUrl()).Forget();
    stateTB->SetText(Translate(alias, {{"character_name", worker() ? worker()->GetName() : ""}}));
}

// Taps

void LocalWorkerSelector::OnEmptySlotClick() {
    if (!worker()) return;
    if (worker()->isWorking()) {
        const std::string place = worker()->GetWorkTargetName();
        objectModel->userData->uiModel()->ShowErrorNotification(
            Translate("ui_hint_character_cant_work_is_working", {{"building_name", place}}));
    } else if (worker()->CanStartWork(static_cast<float>(workCycleTime), true) && worker()->canWork()) {
        StartEngageAnimation();
    }
}

void LocalWorkerSelector::OnShowButtonClick() { objectModel->ShowCharacterWorkObject(); }

void LocalWorkerSelector::RemoveCharacterFromSlot(CharacterSlotItem*, bool) {
    // The release empties only the slot. worker() reads the model, so the copy can still be
    // engaged with him afterwards.
    slotItem->Release();
    StartReleaseAnimation();
}

// Animations

void LocalWorkerSelector::CreateSmallPreview(const SceneObject* at, float alpha) {
    smallPreview = PrefabUtil::GetPrefabInstance<WorkerSlot>("Prefabs/Items/WorkerSlot", node);
    smallPreview->Engage(worker());
    // Set after Engage, because drawing the slot's state gives the node a name of its own.
    smallPreview->node->name = "FlyIcon";
    smallPreview->node->SetSizeDelta(slotItem->node->size());
    smallPreview->node->SetWorldPosition(at->worldRect().center());
    // The copy lies over the selector, and its own tap signals have no listener here.
    smallPreview->SetHitAreaEnabled(false);
    smallPreview->SetAlpha(alpha);
}

void LocalWorkerSelector::StartEngageAnimation() {
    StopAnimation();
    // Must follow StopAnimation, which unlocks the place. The place is still vacant during the
    // flight, so without the lock another tap would start the animation again.
    slotItem->Lock();
    DrawStateBorder("ui_local_worker_ready_to_work", false);
    titleTB->SetVisible(false);
    CreateSmallPreview(characterPreview->node, 0);
    const auto land = [this] {
        EndFlight();
        slotItem->Engage(worker());
        // Fired on landing, while the board has yet to appear, so a listener can't take the whole
        // sequence as finished.
        slotEngageSignal.Invoke();
    };
    const auto steps = New<Sequence>();
    steps->Append(Animate::Scale(characterPreview->node, 0, 0.5f));
    steps->Append(Animate::Fade(smallPreview.get(), 1, 0.5f));
    const Vec2 place = slotItem->node->worldRect().center();
    // Joined to the copy's fade, which starts when the preview has shrunk at 0.5; the copy
    // therefore lands at 0.8. The board follows at 1.0, after the fade, and is done at 1.5.
    steps->Join(Animate::Move(smallPreview->node, place, 0.3f, Space::World)->OnComplete(land));
    steps->Append(Animate::Scale(stateBoardContainer->node, 1, 0.4f));
    steps->Join(Animate::Fade(stateBoardContainer.get(), 1, 0.5f));
    animation = steps->SetTarget(this);
}

void LocalWorkerSelector::StartReleaseAnimation() {
    StopAnimation();
    slotItem->Lock();
    titleTB->SetVisible(true);
    // Redraw skips this image while the workshop is busy, so the preview may have none yet.
    characterPreview->LoadImage(worker()->iconUrl()).Forget();
    CreateSmallPreview(slotItem->node, 1);
    const auto steps = New<Sequence>();
    steps->Append(Animate::Fade(stateBoardContainer.get(), 0, 0.5f));
    steps->Join(Animate::Scale(stateBoardContainer->node, 0, 0.5f));
    steps->Join(Animate::Fade(smallPreview.get(), 0, 0.5f));
    steps->Join(Animate::Fade(characterPreview.get(), 1, 0.5f));
    // Grows the preview back after an engage animation; after a Redraw it is at full scale
    // already.
    steps->Join(Animate::Scale(characterPreview->node, 1, 0.4f));
    animation = steps->SetTarget(this)->OnComplete([this] {
        EndFlight();
        // Unlike the engage signal, this one waits for the whole sequence. The copy is gone and
        // the place unlocked by then.
        slotReleaseSignal.Invoke();
    });
}

void LocalWorkerSelector::EndFlight() {
    // Does nothing when no copy exists, so it can be called with no flight under way.
    if (auto portrait = std::exchange(smallPreview, nullptr)) portrait->node->Destroy();
    slotItem->Unlock();
}

void LocalWorkerSelector::StopAnimation() {
    if (auto running = std::exchange(animation, nullptr)) running->Kill();
    // Called even when nothing was running, so that a stopped animation leaves neither its copy
    // nor the lock behind.
    EndFlight();
}

/*
 * Shows the merge field and the order panel in one window and turns the model's signals into
 * animations. For a hand-in or a reward the signal brings a callback, the cells play a sequence,
 * and the callback runs at its end, so the game's progress waits on the animation. Cutting a
 * sequence short therefore completes it, which leaving the window relies on. Once the window has
 * let go of its model, later pause and quit calls do nothing.
 */
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/pastimes/merge/MergeItems.h"
#include "features/pastimes/merge/MergeMiniGameFieldController.h"
#include "features/pastimes/merge/MergeMiniGameModel.h"
#include "features/pastimes/merge/MergeMiniGameOrdersView.h"
#include "features/pastimes/merge/PreloaderSmallV2.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "world/windows/ObjectWindow.h"

namespace {
class MergeMiniGameFieldsView : public UIComponent {
public:
    void Init() override {
        // Cells are made in index order, so a cell's place in cellItems is its index; CellItem
        // depends on this.
        for (int index = 0; index < MergeMiniGameFieldController::GRID_MAX_COUNT; ++index) {
            auto* cell =
                PrefabUtil::GetPrefabInstance<MergeCellItem>("Prefabs/Windows/MergeMiniGame/MergeCellItem", grid);
            cell->node->name = "cell" + std::to_string(index);
            cellItems.emplace_back(cell);
        }
    }

    void DrawCells(const MergeCells& cells) {
        // Empty data leaves the cells as they were last drawn.
        if (cells.empty()) return Logger::LogWarn("MergeMiniGameWindow. Cells is empty.");
        for (auto& cell : cells) CellItem(cell->index)->Init(cell, draggableContainer);
    }

    // What waits for an animation goes on at once.
    void FinishAnimations() {
        Finish(onOrderCompleteSequence);
        Finish(getRewardSequence);
    }
    void Clear() {
        FinishAnimations();
        for (auto& cell : cellItems)
            if (cell) cell->Clear();
    }

    void AddNewChip(int cellIndex, int deckPosition) {
        // The deck is itself a cell of the grid, so the start of the flight is looked up just like
        // its end.
        CellItem(cellIndex)->AnimateChipDeparture(CellItem(deckPosition)->node->worldPosition());
    }

    void OnOrderComplete(const MergeCells& cells, Vec2 destination, const MergeCallback& callback) {
        // The earlier sequence has to complete before its field is reused, or its order would not
        // be handed in.
        Finish(onOrderCompleteSequence);
        onOrderCompleteSequence = Begin(callback);
        // The flights are all inserted at time 0 and run side by side; a cell that returns null
        // has nothing to fly and is passed over.
        for (auto& cell : cells)
            if (Tween* flight = CellItem(cell->index)->GetChipMoveToOrderAnimation(destination))
                onOrderCompleteSequence->Insert(0, flight);
    }

    void AnimateRewardsInFields(const MergeCallback& callback) {
        Finish(getRewardSequence);
        getRewardSequence = Begin(callback);
        // Each conversion is put in front of those already added, so they run one after another in
        // reverse: cells 0, 1 and 2 convert as 2, 1, 0.
        for (auto& cell : cellItems)
            if (Tween* conversion = cell->GetChipConversionAnimation()) getRewardSequence->Prepend(conversion);
    }

    Ref<SceneObject> grid;
    Weak<SceneObject> draggableContainer;  // lies over the orders, too

private:
    MergeCellItem* CellItem(int index) const { return cellItems.at(static_cast<size_t>(index)); }

    Ref<Sequence> Begin(const MergeCallback& onComplete) {
        auto sequence = New<Sequence>();
        sequence->SetTarget(this)->OnComplete(onComplete);
        return sequence;
    }

    static void Finish(Ref<Sequence>& sequence) {
        // The field is emptied before Kill, since the callback may start a new sequence in the
        // same field. Passing true takes the sequence to its end, so that the callback runs.
        if (auto running = std::exchange(sequence, nullptr)) running->Kill(true);
    }

    std::vector<Ref<MergeCellItem>> cellItems;
    Ref<Sequence> getRewardSequence, onOrderCompleteSequence;
    VIEW(MergeMiniGameFieldsView)
};
PARTS(MergeMiniGameFieldsView, UIComponent, grid)

// Every way out of it saves the field.
class MergeMiniGameWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        fieldsView->Init();
        // DrawCells passes this container to the cells, so it has to be set before the first
        // drawing.
        fieldsView->draggableContainer = draggableContainer.get();
    }
    // The flag is ignored: either value finishes the animations and saves.
    void OnPause(bool) override { LeaveNow(); }
    void OnQuit() override { LeaveNow(); }

    Ref<SceneObject> draggableContainer, preloaderContainer;
    Ref<PreloaderSmallV2> preloader;
    Ref<MergeMiniGameFieldsView> fieldsView;
    Ref<MergeMiniGameOrdersView> ordersView;

protected:
    void DrawHeader() override {}  // the field takes the whole height

    void AfterSetTarget() override {
        // The cast to a reference throws on a target of another type, so objectModel is not null
        // past this line.
        objectModel = &dynamic_cast<MergeMiniGameModel&>(*target);
        Hear(objectModel->onNewChipGeneratedSignal, &MergeMiniGameWindow::AddNewChip);
        Hear(objectModel->onFieldUpdateSignal, &MergeMiniGameWindow::OnFieldUpdate);
        Hear(objectModel->completeOrderSignal, &MergeMiniGameWindow::CompleteOrder);
        Hear(objectModel->onProcessingChangeSignal, &MergeMiniGameWindow::SetInputEnabled);
        Hear(objectModel->afterOrderCompleteSignal, &MergeMiniGameWindow::UpdatePreloaderState);
        fieldsView->Hear(objectModel->onGetRewardSignal, &MergeMiniGameFieldsView::AnimateRewardsInFields);
        ordersView->Init(objectModel);
        // The signals report only later changes, so the state at opening is read from the model.
        SetInputEnabled(!objectModel->isResponseProcessing());
        UpdatePreloaderState();
    }

    void DrawContent() override {
        fieldsView->DrawCells(objectModel->cells());
        ordersView->DrawContent();
    }

    void AfterRemovedFromStage() override {
        ObjectWindow::AfterRemovedFromStage();
        if (!objectModel) return;
        // Finishing the animations first lets their callbacks act on the model before it is saved.
        // The order panel then drops its recycler handlers, so the deselection no longer redraws
        // it, and SaveState comes last to take in the result.
        if (fieldsView) fieldsView->Clear();
        if (ordersView) ordersView->Clear();
        objectModel->recyclerHandler->DeselectItem();
        objectModel->SaveState();
        objectModel = nullptr;
    }

private:
    void LeaveNow() {
        if (!objectModel) return;
        fieldsView->FinishAnimations();  // a new cycle's field is laid out after them
        objectModel->SaveState();
    }
    void OnFieldUpdate() { ordersView->Redraw(); }

    void AddNewChip(int cellIndex, int deckPosition) {
        fieldsView->AddNewChip(cellIndex, deckPosition);
        ordersView->Redraw();
    }

    void CompleteOrder(const MergeCells& cells, int orderIndex, const MergeCallback& handIn) {
        fieldsView->OnOrderComplete(cells, ordersView->GetItemPositionByOrderIndex(orderIndex), [this, handIn] {
            handIn();
            // The callback can also run from Clear while the window leaves the stage, so the
            // preloader is touched only if a target remains.
            if (target) UpdatePreloaderState();
        });
    }

    void SetInputEnabled(bool value) {
        fieldsView->SetHitAreaEnabled(value);
        ordersView->SetHitAreaEnabled(value);
    }

    void UpdatePreloaderState() {
        preloaderContainer->SetActive(objectModel->isResponseProcessing());
        preloader->SetShow(objectModel->isResponseProcessing());
    }

    Ref<MergeMiniGameModel> objectModel;
    VIEW(MergeMiniGameWindow)
};
PARTS(MergeMiniGameWindow, ObjectWindow, draggableContainer, preloaderContainer, preloader, fieldsView, ordersView)
WINDOW(MergeMiniGameWindow, "merge_mini_game", "MergeMiniGame/MergeMiniGameWindow")
}  // namespace

/*
 * Shows the quest book as a window with a carousel. The window sorts the model's entries, the
 * loader turns them into pages, and a jump brings one to the middle. When the jump ends or the
 * scroller snaps, the middle card is freed and the others are veiled. A tap on a veil goes the
 * other way: the loader signals the entry, and the window finds its index and jumps there.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/quests/book/QuestBookCards.h"
#include "features/quests/book/QuestBookWindowModel.h"
#include "features/quests/book/ZeroQuestPlaceholderModel.h"
#include "foundation/Logger.h"
#include "ui/RenderReady.h"
#include "ui/buttons/Buttons.h"
#include "ui/windows/BaseWindow.h"

namespace {
// The carousel of the quest book. The card that comes to rest in the middle is the active one.
class QuestBookWindowItemLoader : public QuestBookScrollerDelegate {
public:
    void Init() override {
        QuestBookScrollerDelegate::Init();
        book()->_scaleFactor = 6;  // the neighbours stand only a little behind
        book()->ScrollCloseSignal.Add(this, [this] { ScrollCloseSignal.Invoke(); });
        scroll->scrollerSnapped = [this](EnhancedScroller*, int, int dataIndex, EnhancedScrollerCellView*) {
            SetUpActiveQuestBookItems(dataIndex);
        };
    }
    // Keeps its place while cards come and go.
    void SetPages(const std::vector<Ref<IQuestBookEntity>>& entities) {
        // The place is read before the data is replaced. The minimum keeps it inside a shorter
        // list: 900 becomes 600 if the scroll size is now 600.
        const float place = scroll->ScrollPosition();
        Data pages;
        for (auto& entity : entities) pages.emplace_back(New<QuestBookPage>(entity));
        SetData(std::move(pages));
        scroll->SetScrollPosition(std::min(place, scroll->ScrollSize()));
    }
    void JumpTo(int cellId, float seconds) {
        node->Need<RenderReady>()->Then([this, cellId, seconds] {
            // Checked only when the callback runs, since pages may have changed during the wait.
            // An index of -1, which FindEntry gives for an unknown entry, ends here, as does a
            // jump during another.
            if (cellId < 0 || cellId >= static_cast<int>(data().size()) || scroll->IsTweening || !node->activeInTree())
                return;
            CalculatePaddings();
            _lastJumpId = cellId;  // a redraw on the way goes on to it
            scroll->JumpToDataIndex(cellId, 0.5f, 0.5f, true, TweenType::spring, seconds,
                                    [this, cellId] { SetUpActiveQuestBookItems(cellId); });
        });
    }
    // After a deletion the card that took over the last index comes to the middle. If that index
    // was 3 and three cards remain, it goes to 2.
    void JumpToNextCell() { JumpTo(std::min(_lastJumpId, static_cast<int>(data().size()) - 1), 0.5f); }

    Signal<> ScrollCloseSignal;
    Signal<IQuestBookEntity*> OnBlockedCellClickSignal;

protected:
    EnhancedScrollerCellView* GetItemPrefab(IRenderableEnhancedModel* page) override {
        return page->GetItemPrefab(itemType);
    }
    void DrawCellView(IDrawableCell* cell, Object* model) override {
        QuestBookScrollerDelegate::DrawCellView(cell, model);
        auto* card = As<QuestBookWindowItemBase>(cell);
        if (!card) throw std::runtime_error("Cell view is empty.");
        // Cells are reused, so the previous entry's listener has to go, or one tap would signal
        // both entries. The new one captures the entry and not its index, which sorting can shift.
        card->blackoutPanelButton->OnButtonClickSignal.RemoveAll();
        card->blackoutPanelButton->OnButtonClickSignal.Add(
            this,
            [this, entity = dynamic_cast<QuestBookPage&>(*model).entity] { OnBlockedCellClickSignal.Invoke(entity); });
    }

private:
    void CalculatePaddings() {
        if (!data().empty()) book()->CalculatePaddings(GetCellViewSize(scroll, 0));
    }

    void SetUpActiveQuestBookItems(int middleId) {
        // Scrolling by hand ends here too, so a later redraw returns to the card the player chose.
        _lastJumpId = middleId;
        // A copy is walked, so the loop holds even if a call changes the list of active cells.
        for (auto& cell : std::vector(scroll->activeCells())) {
            auto* card = As<QuestBookWindowItemBase>(cell);
            const bool isMiddle = cell->dataIndex == middleId;
            // The veil is set before the conditions and the pulse, as both read it.
            card->BlockInScroll(!isMiddle);
            if (isMiddle) {
                card->DisableNotification(1);
                card->OnCenteringInQuestBook();
            }
            card->DrawConditions();
            card->CharacterDialogButtonAnimationHandler();
        }
    }

    int _lastJumpId = 0;
    VIEW(QuestBookWindowItemLoader)
};
PARTS(QuestBookWindowItemLoader, QuestBookScrollerDelegate)

// The open quests and the tasks of the day, side by side.
class QuestBookWindow : public BaseWindow {
public:
    QuestBookWindow() { IsAnimated = false; }  // its cards slide in
    void Init() override {
        BaseWindow::Init();
        questItemLoader->Init();
        questItemLoader->ScrollCloseSignal.Add(this, [this] { Close(); });
        questItemLoader->OnBlockedCellClickSignal.Add(this, &QuestBookWindow::JumpToTargetModel);
    }
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        Hear(windowModel->addQuestSignal, &QuestBookWindow::AddQuest);
        Hear(windowModel->deleteQuestSignal, &QuestBookWindow::DeleteQuest);
        Hear(windowModel->RedrawQuestsSignal, &QuestBookWindow::RedrawQuests);
    }
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        // A wish that was never used must not steer a later opening.
        windowModel->helperTargetQuestBook = nullptr;
    }

    Ref<QuestBookWindowItemLoader> questItemLoader;

protected:
    void AfterModelSet() override { windowModel = As<QuestBookWindowModel>(model); }
    void DrawHeader() override { SetHeaderText(Translate("ui_hud_quests")); }
    void DrawContent() override {
        DrawQuests();
        // The target is an index into the list that DrawQuests has just sorted, so the order of
        // these two calls matters.
        questItemLoader->JumpTo(GetJumperTarget(), 0.7f);
    }

private:
    void DrawQuests() {
        windowModel->SortQuests();
        if (!windowModel->quests().empty()) return questItemLoader->SetPages(windowModel->quests());
        if (!_zeroQuestModel) _zeroQuestModel = New<ZeroQuestPlaceholderModel>();
        questItemLoader->SetPages({Ref<IQuestBookEntity>(_zeroQuestModel.get())});
    }
    // An added quest makes the window choose its target anew, while a deletion stays near the last
    // place.
    void AddQuest(IQuestBookEntity*, int) { DrawContent(); }
    void DeleteQuest(int) { RedrawQuests(); }
    void RedrawQuests() {
        DrawQuests();
        questItemLoader->JumpToNextCell();
    }
    void JumpToTargetModel(IQuestBookEntity* entity) { questItemLoader->JumpTo(FindEntry(entity, "jump quest"), 0.4f); }

    int FindEntry(IQuestBookEntity* entity, const char* what) const {
        const int index = windowModel->questIterator.GetIndex(entity);
        if (index < 0) Logger::LogWarn(std::string("[quest book] ") + what + " not found `" + entity->name() + "`");
        return index;
    }

    // Whom the opener asked for; else a reward that waits, or what is new. The tasks of the day come first only when
    // they are alone.
    int GetJumperTarget() {
        // The wish is emptied as it is read, so later redraws do not go back to it.
        if (auto wanted = std::exchange(windowModel->helperTargetQuestBook, nullptr)) {
            const int index = FindEntry(wanted, "helper quest");
            if (index >= 0) return index;  // else it belongs to another location
        }
        auto& quests = windowModel->quests();
        auto found = std::ranges::find_if(quests, [](auto& quest) { return quest->isCompleted(); });
        if (found == quests.end()) found = std::ranges::find_if(quests, [](auto& quest) { return quest->isNew(); });
        const int index = found == quests.end() ? 0 : static_cast<int>(found - quests.begin());
        // With nothing completed or new the index is 0; if three entries start with a task of the
        // day, it becomes 1. The same happens when that first task was itself the match.
        return index == 0 && quests.size() > 1 && quests.front()->isDailyTask() ? 1 : index;
    }

    Ref<QuestBookWindowModel> windowModel;
    Ref<ZeroQuestPlaceholderModel> _zeroQuestModel;
    VIEW(QuestBookWindow)
};
PARTS(QuestBookWindow, BaseWindow, questItemLoader)
WINDOW(QuestBookWindow, "quest_book", "QuestWindow/QuestBookWindow")
}  // namespace

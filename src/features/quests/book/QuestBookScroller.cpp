/*
 * Gives the book's carousel an area behind the cards whose clicks invoke ScrollCloseSignal, and
 * lets its delegate watch cells beside an earlier listener. A scroll or close area that is already
 * assigned is used as it is; a missing one is built on creation.
 */
#include "features/quests/book/QuestBookScroller.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/buttons/Buttons.h"

PARTS(QuestBookEnhancedScroller, CarouselEnhancedScroller, OPTIONAL, scrollCloseArea)
PARTS(QuestBookScrollerDelegate, RenderableScrollerDelegate)

void QuestBookEnhancedScroller::OnCreate() {
    CarouselEnhancedScroller::OnCreate();
    if (!scrollCloseArea) {
        auto area = New<SceneObject>("scrollCloseArea");
        area->Add<Graphic>();
        area->Fill();
        scrollCloseArea = area->Add<BaseButtonSimple>();
        scrollCloseArea->needAnimation = false;
        // As the first child it lies beneath the cards and gets only the taps that miss them.
        node->AddChild(area)->ToFirst();
    }
    scrollCloseArea->OnButtonClickSignal.Add(this, &QuestBookEnhancedScroller::OnCloseClick);
}

void QuestBookScrollerDelegate::OnCreate() {
    if (!scroll) {
        scroll = Templates::Make<QuestBookEnhancedScroller>("scroll", node);
        scroll->node->Fill();
        scroll->SetDirection(ScrollDirection::Horizontal);
    }
    RenderableScrollerDelegate::OnCreate();
}

QuestBookEnhancedScroller* QuestBookScrollerDelegate::book() const { return As<QuestBookEnhancedScroller>(scroll); }

void QuestBookScrollerDelegate::WatchCells() {
    // The earlier handler is captured and called first, as plain assignment would silence it.
    // Calling this twice would report each change twice.
    scroll->cellViewVisibilityChanged = [this,
                                         others = scroll->cellViewVisibilityChanged](EnhancedScrollerCellView* cell) {
        if (others) others(cell);
        OnCellVisibilityChanged(cell);
    };
}

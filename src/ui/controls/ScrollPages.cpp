/*
 * Moves a scroll area page by page and reports where a swipe came to rest. The first component
 * works out the current page from the children's edges and tweens the normalized position to the
 * next one. The second is told through OnScrool when scrolling starts and stops, and answers with
 * a signal on its next frame.
 */
#include "ui/controls/ScrollPages.h"
#include "engine/core/Time.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "foundation/Ticker.h"

PARTS(ScrollSetterPosition, Component, zeroScrollPosition, OPTIONAL, scrollRect)
PARTS(SwipeScrool, Component, isReset, OPTIONAL, scrollRect)

void ScrollSetterPosition::OnCreate() {
    if (!scrollRect) scrollRect = node->GetAbove<ScrollArea>();
    if (scrollRect) horizontalNormalizedPosition = scrollRect->normalizedPosition().x;
}

void ScrollSetterPosition::OnEnable() {
    Ticker::CallOnNextFrame(this, [this] { ScrollReset(); });
}

void ScrollSetterPosition::ScrollReset() {
    if (tween) tween->Kill();
    if (!scrollRect) return;
    scrollRect->Stop();
    scrollRect->SetNormalizedPosition(zeroScrollPosition);
    horizontalNormalizedPosition = zeroScrollPosition.x;
}

float ScrollSetterPosition::LeftEdge(int child) const {
    // The position is that of the pivot, so the pivot's share of the width is taken off to reach
    // the left edge.
    auto edge = [](const SceneObject* page) { return page->position().x - page->pivot().x * page->size().x; };
    return edge(scrollRect->content->child(child)) - edge(scrollRect->content->child(0));
}

int ScrollSetterPosition::GetCurrentIndex() const {
    if (!scrollRect || !scrollRect->content || scrollRect->content->childCount() < 2) return 0;
    // The gap between the first two pages stands for all, so pages should be evenly spaced. With a
    // step of 300, 460 scrolled gives 1.53 and so page 2.
    const float step = LeftEdge(1);
    const SceneObject* view = scrollRect->viewport ? static_cast<SceneObject*>(scrollRect->viewport) : scrollRect->node;
    // how much lies left of the view
    const float moved = view->rect().x - (scrollRect->content->position().x + scrollRect->content->rect().x);
    return step > 0 ? static_cast<int>(std::nearbyint(moved / step)) : 0;
}

void ScrollSetterPosition::ShowPage(int page, bool isNext) {
    if (page < 0 || !scrollRect || !scrollRect->content) return;
    index = page;
    float target = scrollRect->normalizedPosition().x;
    if (const float room = scrollRect->room().x; page < scrollRect->content->childCount() && room > 0)
        target = LeftEdge(page) / room;
    // A last page may begin beyond the farthest scroll: an edge at 900 with room for 700 gives
    // 1.29, cut to 1.
    target = isNext ? std::min(target, 1.f) : std::max(target, 0.f);
    scrollRect->Stop();
    if (tween) tween->Kill();
    tween = Tween::To([this] { return horizontalNormalizedPosition; },
                      [this](float value) {
                          horizontalNormalizedPosition = value;
                          scrollRect->SetNormalizedPosition({value, scrollRect->normalizedPosition().y});
                      },
                      target, 0.3f)
                ->SetTarget(this);
}

void SwipeScrool::OnEnable() {
    if (!scrollRect) scrollRect = node->GetAbove<ScrollArea>();
    // OnFrame clears isReset, so the setting remembered in OnCreate arms it again.
    isReset = isScrollZeroPosition;
    time = 0;
}

float SwipeScrool::position() const { return scrollRect ? scrollRect->normalizedPosition().x : 0; }

void SwipeScrool::OnScrool(bool value) {
    if (isScrool && !value) isSelectItem = true;
    isScrool = value;
}

void SwipeScrool::OnFrame() {
    const int count = node->childCount();
    if (isReset && scrollRect) {
        // Held at the start for 0.3 seconds, not set just once.
        scrollRect->SetNormalizedPosition({0, scrollRect->normalizedPosition().y});
        time += Time::frameTime;
        if (time >= 0.3f) {
            isReset = false;
            time = 0;
        }
    }
    if (!std::exchange(isSelectItem, false) || !count) return;
    const float distance = count > 1 ? 1 / static_cast<float>(count - 1) : 1, at = position();
    int selected = 0;
    for (int i = 0; i < count; ++i) {
        const float place = distance * static_cast<float>(i);
        // The windows overlap slightly, so no gap lies between neighbours, and the later child
        // wins. With 5 children the distance is 0.25, and a position of 0.6 falls only in the
        // window of child 2, from 0.381 to 0.632.
        if (at > place - distance / 2.1f && at < place + distance / 1.9f) selected = i;
    }
    OnCenterCellPosition.Invoke(selected);
}

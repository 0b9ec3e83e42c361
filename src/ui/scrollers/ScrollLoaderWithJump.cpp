/*
 * A button appears when the list stands away from its target row, and a press on it scrolls there.
 * Each change of the scrollbar's value compares the row's destination with the present position
 * and shows, hides or turns the button. A press waits for the next frame, then plays one sequence
 * that scrolls and afterwards enlarges the row. That sequence calls back into this object, so
 * leaving the stage kills it.
 */
#include "ui/scrollers/ScrollLoaderWithJump.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/Ticker.h"
#include "ui/buttons/ArrowButton.h"

PARTS(ScrollLoaderWithJump, ScrollableItemLoader, OPTIONAL, jumpButton)

void ScrollLoaderWithJump::OnCreate() {
    ScrollableItemLoader::OnCreate();
    if (jumpButton) return;
    jumpButton = Templates::Make<CircleArrowButton>("jumpButton", node);
    jumpButton->node->SetAnchors({0.5f, 0}, {0.5f, 0});  // between a row's name and its figures
    jumpButton->node->SetSizeDelta({108, 108});
    jumpButton->node->SetAnchoredPosition({40, 76});
}

void ScrollLoaderWithJump::AfterAddedToStage() {
    ScrollableItemLoader::AfterAddedToStage();
    if (scroll) scroll->onDragEnd().Add(this, &ScrollLoaderWithJump::OnDragEnd);
    if (auto* moved = !scroll ? nullptr : scroll->onVerticalScrollbarValueChanged())
        moved->Add(this, &ScrollLoaderWithJump::UpdateJumpButton);
    HideJumpButton();
}

void ScrollLoaderWithJump::AfterRemovedFromStage() {
    ScrollableItemLoader::AfterRemovedFromStage();
    if (jumpButton) jumpButton->onClick().Remove(this, &ScrollLoaderWithJump::OnJumpClick);
    ClearTargetAnimationTween();
}

void ScrollLoaderWithJump::RemoveItems() {
    ScrollableItemLoader::RemoveItems();
    targetItem = nullptr;
}

// Zero or negative: a view of 600 over content of 1000 gives -400, and content that fits gives 0.
float ScrollLoaderWithJump::moveIntervalY() const {
    return std::min(0.f, scroll->viewport()->size().y - scroll->content()->size().y);
}

// The scroll position counts from the foot, as everywhere: 1 shows the list's start.
float ScrollLoaderWithJump::CalculateDestinationPercent(const BaseRenderableItem* item) const {
    const float room = -moveIntervalY();
    if (room <= 0) return 0;
    const SceneObject* content = scroll->content();
    // from the list's start
    const float above = content->rect().top() - content->ToLocal(item->node->worldPosition()).y;
    // With a height of 600 and room of 400, a row 500 below the start gives 1 - (500 - 300) / 400
    // = 0.5. A row at 100 would give 1.5 and is held at 1, since rows near either end can't reach
    // the middle.
    return std::clamp(1 - (above - height() / 2) / room, 0.f, 1.f);
}

void ScrollLoaderWithJump::UpdateJumpButton(float) {
    const BaseRenderableItem* target = GetTargetItem();
    if (!target) return HideJumpButton();
    const float destination = CalculateDestinationPercent(target), now = scroll->verticalScrollPercentage();
    if (std::abs(destination - now) < 0.001f || moveIntervalY() >= 0) return HideJumpButton();
    ShowJumpButton();
    UpdateJumpButtonDirection(destination, now);
}

void ScrollLoaderWithJump::ShowJumpButton() {
    jumpButton->onClick().Add(this, &ScrollLoaderWithJump::OnJumpClick);
    jumpButton->SetVisible(true);
}
void ScrollLoaderWithJump::HideJumpButton() {
    if (!jumpButton) return;
    jumpButton->onClick().Remove(this, &ScrollLoaderWithJump::OnJumpClick);
    jumpButton->SetVisible(false);
}
void ScrollLoaderWithJump::UpdateJumpButtonDirection(float destination, float now) {
    // Positions grow towards the start, so a smaller destination lies further down.
    destination < now ? jumpButton->ArrowDown() : jumpButton->ArrowUp();
}

void ScrollLoaderWithJump::OnJumpClick() {
    Ticker::CallOnNextFrame(this, [this] { Jump(); });
}

void ScrollLoaderWithJump::Jump() {
    Ref<BaseRenderableItem> target = GetTargetItem();
    if (!target) return;
    const float destination = CalculateDestinationPercent(target), now = scroll->verticalScrollPercentage();
    ClearTargetAnimationTween();
    // Coasting left over from a drag would pull against the tween.
    scroll->StopMovement();
    targetAnimationTween = New<Sequence>();
    // The time is the root of the distance: a quarter of the range takes 0.5, the whole range 1,
    // so long jumps run faster.
    targetAnimationTween->Append(Tween::To([this] { return scroll->verticalScrollPercentage(); },
                                           [this](float value) { scroll->SetVerticalScrollPercentage(value); },
                                           destination, std::sqrt(std::abs(destination - now)))
                                     ->SetTarget(this));
    targetAnimationTween->Append(Animate::Scale(target->node, targetItemScaleValue, 0.5f));
    targetAnimationTween->OnComplete([target] {
        if (target) Animate::Scale(target->node, 1, 0.5f);
    });
}

void ScrollLoaderWithJump::ClearTargetAnimationTween() {
    // The field is emptied before Kill(), so nothing that runs during it finds the old sequence
    // there.
    if (Ref<Sequence> jump = std::exchange(targetAnimationTween, nullptr)) jump->Kill();
}

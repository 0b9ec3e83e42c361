/*
 * Draws a bouncing arrow and puts it beside scene objects in two ways. PanelArrowPointer makes one
 * arrow on first use, then moves it under each new target and hides it when its bounce completes.
 * ArrowTipPointer makes a new arrow for each Show, rests its tip on an edge of the target and
 * destroys it at the end. The bounces are tweens on the arrow's node, so they are killed before
 * the arrow is reused or removed.
 */
#include "ui/hints/ArrowPointer.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "foundation/AnimationUtil.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/ButtonFace.h"

PARTS(ArrowShape, Graphic)
PARTS(ArrowPointer, UIComponent)
PARTS(ObjectMoveArrow, Component, OPTIONAL, button, arrowRectTransform)
TEMPLATE(ArrowPointer, "Prefabs/Components/TipArrow")

void ArrowShape::Draw(Painter& painter, const Rect& rect) {
    // The head fills the lower half with its tip at the bottom, the stem the upper half. In a 72
    // by 92 rectangle the neck is at 46 and the stem is 2 * 14.4 = 28.8 wide. A positive edge
    // pushes the outline outwards.
    auto shape = [&](float edge, const Color& color) {
        const float middle = rect.center().x, neck = rect.y + rect.height * 0.5f, stem = rect.width * 0.2f;
        const Vertex head[3] = {{{rect.x - edge * 1.6f, neck + edge}, {}, color},
                                {{rect.right() + edge * 1.6f, neck + edge}, {}, color},
                                {{middle, rect.y - edge * 1.6f}, {}, color}};
        painter.DrawTriangles(nullptr, head, 3);
        painter.DrawRect({middle - stem - edge, neck, 2 * (stem + edge), rect.height * 0.5f + edge}, color);
    };
    // The larger white shape goes first and the orange one over it, which leaves a white rim; the
    // other order would hide the orange. Both are multiplied by the graphic's own colour, so
    // tinting affects them together.
    shape(5, Color::Hex(0xffffff) * color());
    shape(0, Color::Hex(0xf6b22e) * color());
}

void ArrowPointer::OnCreate() {
    UIComponent::OnCreate();
    // An arrow that brings its own graphic keeps its look, size and layout settings.
    if (node->Get<Graphic>()) return;
    node->Add<ArrowShape>();
    if (node->size() == Vec2()) node->SetSizeDelta({72, 92});
    node->Need<SizeHint>()->ignore = true;  // it stands outside its target's own rows
}

void ArrowPointer::OnDestroy() {
    // The bounce's completion handler holds a bare pointer to this object, so the tween has to go
    // first.
    Tween::KillAll(node);
    UIComponent::OnDestroy();
}

void ArrowPointer::Turn(float degrees) {
    // The pivot is the middle of the bottom edge, where the tip is, so the arrow swings around its
    // tip.
    node->SetPivot({0.5f, 0});
    node->SetAnchors({0.5f, 0}, {0.5f, 0});
    node->SetRotation(degrees);
    // Clears every flag; the caller sets its own afterwards.
    isTop = isRight = isBottom = false;
}

Sequence* ArrowPointer::Animate(int loopsAmount) {
    // The old bounce is ended before the position is read, because the new one takes that position
    // as its base.
    Stop();
    // Top and right bounce by +70, bottom and left by -70. After DrawLeft no flag is set, which
    // gives -70 along x.
    const float power = isTop || isRight ? 70 : -70;
    const Vec2 here = node->position();
    Tween* bounce = isTop || isBottom ? ::Animate::Jump(node, here, power, 1, 1)
                                      : AnimationUtil::DoLocalJumpX(node, here, power, 1, 1);
    Ref<Sequence> sequence = New<Sequence>();
    sequence->Append(bounce)->SetLoops(loopsAmount)->SetEase(Ease::Linear)->SetTarget(node)->OnComplete([this] {
        OnCompleteShowArrow.Invoke();
    });
    return sequence.get();
}

void ArrowPointer::Stop() { Tween::KillAll(node, true); }

Weak<ArrowPointer> PanelArrowPointer::arrow;

ArrowPointer* PanelArrowPointer::ShowArrow(SceneObject* target, float, float radius, int numJumps, float offsetX) {
    // The reference is weak, so if the arrow has been destroyed since the last call, a new one is
    // made.
    if (!arrow) {
        ArrowPointer* made = PrefabUtil::GetPrefabInstance<ArrowPointer>(ArrowPointer::PrefabPath);
        // Added once when the arrow is made, so that repeated shows do not pile up handlers.
        made->OnCompleteShowArrow.Add(made, [made] { made->SetVisible(false); });
        arrow = made;
    }
    ArrowPointer* shown = arrow;
    // Stopping comes before showing, so that an arrow hidden by the end of its old bounce is
    // visible again.
    shown->Stop();
    shown->SetVisible(true);
    shown->SetVerticalOffset(radius);
    shown->SetHorizontalOffset(offsetX);
    // The offset getters multiply by the node's world scale, so parent and scale must be in place
    // before the arrow is positioned below.
    shown->node->SetParent(target);
    shown->node->SetScale(1);
    ScreenSpaceDeterminant::RotateRelativeToScreen(target, shown, Canvas::Of(target), HintDirection::Auto);
    shown->Animate(numJumps);
    return shown;
}

void PanelArrowPointer::RemoveArrow() {
    if (!arrow) return;
    arrow->SetVisible(false);
    Tween::KillAll(arrow->node);
}

void ArrowTipPointer::Show(SceneObject* at, ArrowTipDirection direction, Vec2 offsets, int numJumps,
                           SceneObject* optionalParent) {
    // The previous arrow goes first, since its only reference here is about to be overwritten.
    RemoveArrow();
    ArrowPointer* shown =
        PrefabUtil::GetPrefabInstance<ArrowPointer>(ArrowPointer::PrefabPath, optionalParent ? optionalParent : at);
    _arrow = shown;
    const Rect place = at->worldRect();
    Vec2 point;
    // The tip rests on the edge opposite to the direction: for a target from (100, 50) to (200,
    // 90), LEFT gives (200, 70) on the right edge and TOP gives (150, 50) on the lower one.
    switch (direction) {
        case ArrowTipDirection::LEFT:
            shown->DrawLeft();
            point = {place.right(), place.center().y};
            break;
        case ArrowTipDirection::RIGHT:
            shown->DrawRight();
            point = {place.x, place.center().y};
            break;
        case ArrowTipDirection::TOP:
            shown->DrawTop();
            point = {place.center().x, place.y};
            break;
        case ArrowTipDirection::BOTTOM:
            shown->DrawBottom();
            point = {place.center().x, place.top()};
            break;
    }
    SceneObject* node = shown->node;
    node->SetRotation(node->rotation() + 180);  // the direction is where it points to: its tip rests on the target
    node->SetWorldPosition(point + offsets);
    const bool sideways = direction == ArrowTipDirection::LEFT || direction == ArrowTipDirection::RIGHT;
    const Vec2 here = node->position();
    // The bounce leads away from the target, so LEFT moves to the right first. Both kinds last
    // numJumps seconds: with 3 jumps, sideways makes 6 half trips of 0.5 s, and vertical makes 3
    // jumps in 3 s.
    Tween* bounce =
        sideways ? Animate::MoveX(
                       node, here.x + (direction == ArrowTipDirection::LEFT ? AnimationOffset : -AnimationOffset), 0.5f)
                       ->SetEase(Ease::OutQuad)
                       ->SetLoops(numJumps * 2, LoopType::Yoyo)
                 : Animate::Jump(node, here, direction == ArrowTipDirection::TOP ? -AnimationOffset : AnimationOffset,
                                 numJumps, static_cast<float>(numJumps))
                       ->SetEase(Ease::Linear);
    // The weak reference is checked before any member is used, as the tween may end after this
    // object is gone. The arrow is removed before the signal, so a listener that calls Show at
    // once keeps its new arrow.
    bounce->OnComplete([this, self = Weak<ArrowTipPointer>(this)] {
        if (!self) return;
        RemoveArrow();
        OnAnimationCompleteSignal.Invoke();
    });
}

void ArrowTipPointer::RemoveArrow() {
    if (ArrowPointer* shown = _arrow) {
        Tween::KillAll(shown->node);
        shown->node->Destroy();
    }
    _arrow = nullptr;
}

void ObjectMoveArrow::OnCreate() {
    if (!button) button = node->Need<Button>();
    // A face is added only to a bare node, so existing art stays.
    if (!node->Get<Graphic>()) AddFace(node, Plate::QuietButton, "Up", true);
}

void ObjectMoveArrow::SetArrowDirection(MoveDirection direction) {
    _arrowDirection = direction;
    // The click is connected here and not in OnCreate, so the arrow reports nothing until it has
    // been given a direction.
    button->onClick.Add(this, &ObjectMoveArrow::OnClick);
}

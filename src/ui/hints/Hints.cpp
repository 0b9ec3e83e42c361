/*
 * Shows one hint at a time beside a control, lays out its text and points an arrow at the control.
 * AddHint borrows the view and keeps it transparent until it reports that it is ready; then it is
 * aligned, faded in and open to being closed by a press. From there OnFrame watches the press and
 * the control, and either re-aligns the hint or hands it back through RemoveHint. The target that
 * is kept after a hint closes tells a second tap on the same control from a tap on another.
 */
#include "ui/hints/Hints.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"

PARTS(HintArrow, Graphic, plate, line, lean)
PARTS(HintDelimiter, UIComponent)
PARTS(IHintView, UIComponent, OPTIONAL, arrow)
PARTS(HintBaseView, IHintView, hideDelimitedWithoutDescription, title, lineDelimiter, description)
PARTS(HintController, Component)
TEMPLATE(HintBaseView, "Prefabs/Hints/HintViews/HintBaseView")

// Its upper 10 units lie on the hint's plate and continue it; the line around the plate runs on along the tip.
void HintArrow::Draw(Painter& painter, const Rect& rect) {
    // The size of one screen pixel in local units, used for the soft rim of the triangle.
    const float pixel = 1 / painter.matrix.scale();
    const Vec2 tip{rect.center().x + lean, rect.y};
    const auto triangle = [&](float edge, const Color& color) {
        // each side moves out by the edge, and they meet again
        const Vec2 a = tip - Vec2{rect.x, rect.top()}, b = tip - Vec2{rect.right(), rect.top()};
        // Shifting a slanted side outwards by the edge moves its upper end sideways by edge *
        // length / height. For the 34 by 30 arrow without lean and an edge of 4 that is 4 * 34.5 /
        // 30, about 4.6; a.y is negative, so the left end goes left and the right end goes right.
        const Vec2 left{rect.x + edge * a.length() / a.y, rect.top()},
            right{rect.right() - edge * b.length() / b.y, rect.top()};
        // The larger triangle keeps its slopes, so its sides grow by the same share as its width:
        // 43.2 / 34 is about 1.27, which puts its tip some 8 units below the rect.
        const float share = (right.x - left.x) / rect.width;
        const Vec2 end = left + a * share;
        const Color clear = color.WithAlpha(0);
        const Vec2 side{pixel, 0}, below{0, -pixel};
        // One solid triangle, then two more along each slanted side that fade to transparent
        // within a pixel and so smooth the edge.
        const Vertex corners[15] = {{left, {}, color},         {right, {}, color}, {end, {}, color},
                                    {left, {}, color},         {end, {}, color},   {left - side, {}, clear},
                                    {left - side, {}, clear},  {end, {}, color},   {end + below, {}, clear},
                                    {right, {}, color},        {end, {}, color},   {right + side, {}, clear},
                                    {right + side, {}, clear}, {end, {}, color},   {end + below, {}, clear}};
        painter.DrawTriangles(nullptr, corners, 15);
    };
    const float left = std::min(0.f, lean), right = std::max(0.f, lean);
    // The clip ends 12 units below the arrow's top, so the outline is not drawn across the plate.
    // Below it leaves 10 units for the longer tip, and it widens towards the side the arrow leans
    // to.
    painter.PushClip({rect.x - 10 + left, rect.y - 10, rect.width + 20 + right - left, rect.height - 2});
    triangle(4, line);
    painter.PopClip();
    // Drawn last, it covers the inside of the outline and leaves just its rim.
    triangle(0, plate);
}

void IHintView::OnCreate() {
    UIComponent::OnCreate();
    // An arrow that came with the view is kept; otherwise one is built, with its pivot at the base
    // so that it turns about the edge of the plate.
    if (!arrow) arrow = node->GetBelow<HintArrow>();
    if (arrow) return;
    arrow = SceneObject::Make("arrow", node)->Add<HintArrow>();
    arrow->node->SetPivot({0.5f, 1});
    arrow->node->SetSizeDelta({34, 30});
    arrow->node->Add<SizeHint>()->ignore = true;
}

// How far the hint must keep away from its target: the part of the arrow that sticks out, plus the
// wanted extra. An arrow 30 high that lies 10 inside, with 5 more at a scale of 2, gives (30 - 10
// + 5) * 2 = 50.
float IHintView::Offset(float inside, float more) const {
    return (arrow->node->size().y - std::abs(inside) + more) * node->worldMatrix().scale();
}
float IHintView::verticalOffset() const { return Offset(arrow->node->anchoredPosition().y, _verticalOffset); }
float IHintView::horizontalOffset() const { return Offset(arrow->node->anchoredPosition().x, _horizontalOffset); }

// The hint's pivot goes to the edge that faces the target, and the arrow to the middle of that
// same edge. The arrow comes last among the children so that it is drawn over the plate.
void IHintView::Turn(Vec2 pivot, float arrowRotation, Vec2 arrowAnchors, Vec2 arrowPosition) {
    node->SetPivot(pivot);
    node->SetAnchors(pivot, pivot);
    SceneObject* pointer = arrow->node;
    pointer->ToLast();
    pointer->SetRotation(arrowRotation);
    pointer->SetAnchors(arrowAnchors, arrowAnchors);
    pointer->SetAnchoredPosition(arrowPosition);
}

// Named after the side of the target on which the hint lies: here its right edge faces the target,
// and the arrow, which points down by itself, is turned by 90 degrees to point right.
void IHintView::DrawLeft() { Turn({1, 0.5f}, 90, {1, 0.5f}, {-10, 0}); }
void IHintView::DrawRight() { Turn({0, 0.5f}, -90, {0, 0.5f}, {10, 0}); }
void IHintView::DrawTop() { Turn({0.5f, 0}, 0, {0.5f, 0}, {0, 10}); }
void IHintView::DrawBottom() { Turn({0.5f, 1}, 180, {0.5f, 1}, {0, -10.5f}); }

void HintBaseView::OnCreate() {
    IHintView::OnCreate();
    // Transparent until the controller has found a place for it.
    SetAlpha(0);
    // A view with a graphic of its own keeps its look; the plate, column and text styles below are
    // for one without.
    if (node->Get<Graphic>()) return;
    node->Add<PlateView>()->plate = Plate::Tooltip;
    auto* fit = node->Add<FitToContent>();  // before the column, which then works with the new width
    fit->width = fit->height = true;
    auto* column = node->Add<Column>();
    column->padding = {26, 18, 26, 20};
    column->spacing = {0, 8};
    column->align = {0.5f, 0.5f};
    TextStyle heading = theme.Style("tooltip");
    heading.size = 36;
    heading.align = Align::Center;
    title->SetStyle(heading);
    TextStyle text = theme.Style("tooltip");
    text.align = Align::Center;
    description->SetStyle(text);
    lineDelimiter->DrawLine();
}

void HintDelimiter::DrawLine() {
    auto* line = node->Need<Picture>();
    line->SetColor({1, 1, 1, 0.3f});
    line->hitTarget = false;
    auto* size = node->Need<SizeHint>();
    size->preferred = {120, 3};
    size->flexible = {1, -1};
}

void HintBaseView::SetWrapped(TextField* field, const std::string& text, float widest) {
    // The text must be set before it is measured. One 300 wide keeps 300, one 900 wide gets the
    // limit of 560 and wraps.
    field->SetText(text);
    field->node->Need<SizeHint>()->preferred = {std::min(widest, field->preferredWidth()), -1};
    field->node->MarkChanged(true);
}

void HintBaseView::Init(const std::string& title, const std::string& description, float verticalOffset,
                        float horizontalOffset) {
    SetVerticalOffset(verticalOffset);
    SetHorizontalOffset(horizontalOffset);
    if (lineDelimiter) lineDelimiter->SetVisible(true);
    SetTitle(title);
    // Comes after the title, because it decides on the line by whether the title is visible. A
    // title with no description therefore ends up without a line, unless
    // hideDelimitedWithoutDescription is off.
    SetDescription(description);
}

void HintBaseView::SetTitle(const std::string& text) {
    title->SetVisible(!text.empty());
    if (!text.empty()) SetWrapped(title, text, widestText);
    else if (lineDelimiter) lineDelimiter->SetVisible(!hideDelimitedWithoutDescription);
}

void HintBaseView::SetDescription(const std::string& text) {
    description->SetVisible(!text.empty());
    if (lineDelimiter) lineDelimiter->SetVisible(text.empty() ? !hideDelimitedWithoutDescription : title->visible());
    if (!text.empty()) SetWrapped(description, text, widestText);
}

// The controller

void HintController::OnCreate() {
    Singleton::OnCreate();
    if (Canvas::Of(node)) return;
    node->Add<Canvas>()->overlay = true;
    node->Add<CanvasFit>()->Apply();
}

void HintController::AddHint(IHintView* view, IHintTarget* wanted, SceneObject* targetView, HintDirection direction) {
    // Closes the shown hint but keeps its target, so that the next check can recognise a second
    // tap on the same control, which only closes the hint.
    RemoveHint(false);
    if (target == wanted) {
        target = nullptr;
        return;
    }
    target = wanted;
    hintView = view;
    _about.Inherit();
    view->node->SetParent(node, true);
    view->node->SetScale(1);
    view->closeSignal.Add(this, &HintController::RemoveHint);
    view->SetVisible(true);
    const bool hasButtons = view->node->GetBelow<IPointerClick>() || view->node->GetBelow<IPointerDown>();
    view->SetHitAreaEnabled(hasButtons);  // else a tap goes on to what lies below
    view->SetAlpha(0);
    _beside = targetView ? targetView : wanted->gameObject();
    _direction = direction;
    view->renderReady()->Clear();
    // This may run later, when the controller, the view or the control is gone or another hint has
    // taken over; then nothing may be shown. Until it has run, _placed stays false and OnFrame
    // neither closes the hint on a press nor moves it.
    view->renderReady()->Then([this, self = Weak<HintController>(this), kept = Weak<IHintView>(view)] {
        if (!self || !kept || hintView.get() != static_cast<IHintView*>(kept) || !_beside) return;
        _placed = true;
        kept->SetAlpha(1);
        Follow();
        // Fades the controller's own group; the view itself is already at full alpha.
        FadeIn();
    });
}

// Needs a living _beside, so callers check that first.
Vec2 HintController::PlaceOfTarget() const { return _beside->worldMatrix().Apply(_beside->rect().center()); }

void HintController::Follow() {
    _besidePlace = PlaceOfTarget();
    AlignHint(hintView, _beside, _direction);
}

void HintController::AlignHint(IHintView* view, const SceneObject* beside, HintDirection direction) {
    Layout::Now(view->node);  // a new hint has no size yet
    ScreenSpaceDeterminant::RotateRelativeToScreen(beside, view, Canvas::Of(node), direction);
}

void HintController::FadeIn() {
    auto* group = node->Need<FadeGroup>();
    group->SetAlpha(0);
    if (tweenFadeIn) tweenFadeIn->Kill(true);
    tweenFadeIn = Animate::Fade(group, 1, 0.3f)->OnComplete([this] { tweenFadeIn = nullptr; });
}

// Gives the view back to the control that lent it. Without a target or a view, whatever is left
// under the controller is destroyed instead. With removeTarget false the target is remembered for
// the check in AddHint.
void HintController::RemoveHint(bool removeTarget) {
    _placed = false;
    if (target && hintView) {
        // The view can be shown again later, and AddHint then connects it anew.
        hintView->closeSignal.Remove(this, &HintController::RemoveHint);
        hintView->SetAlpha(0);
        target->HideHint(hintView);
    } else node->DestroyChildren();
    hintView = nullptr;
    _about.Forget();
    if (removeTarget) target = nullptr;
}

static bool PointerIsOver(const SceneObject* view) {
    if (!view) return false;
    // Looks through all hits, not just the topmost, so something lying over the view does not hide
    // it from this test.
    for (SceneObject* hit : Input::HitAll(Input::mousePosition))
        if (hit->IsBelow(view)) return true;
    return false;
}
bool HintController::isHoveredHint() const { return hintView && PointerIsOver(hintView->node); }
bool HintController::isClickedTarget() const { return target && PointerIsOver(target->gameObject()); }

void HintController::OnFrame() {
    if (!hintView) {
        if (!Input::buttonHeld && !Input::buttonUp) target = nullptr;  // the press that closed it became no click
        return;
    }
    // Whether the control still exists and is active is settled first, since the last branch reads
    // its place.
    if (_about.isOver() || !target || !_beside || !_beside->activeInTree()) RemoveHint(true);
    else if (_placed && Input::buttonDown) RemoveView();
    else if (_placed && (PlaceOfTarget() - _besidePlace).length() > 1) Follow();
}

// A press on the hint leaves it open. A press on the target closes it but keeps the target, so
// that the click that follows does not open the hint again; a press elsewhere forgets both.
void HintController::RemoveView() {
    if (isHoveredHint()) return;
    RemoveHint(false);
    if (!isClickedTarget()) target = nullptr;
}

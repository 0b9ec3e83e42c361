/*
 * Slides a panel between two heights and tells whether a point will hit a panel that is still
 * arriving. ChangeVisible sets isShow, calls the handler and starts the slide. ArrivesAt later
 * reads both to look ahead to where the panel will stand.
 */
#include "ui/controls/BasePanel.h"
#include "engine/scene/Input.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"

PARTS(BasePanel, InteractiveUIComponent, showPosition, hidePosition, toggleDuration, isShow, OPTIONAL, background,
      mainContainer)

void BasePanel::Init(Sprite* backgroundSprite) {
    if (auto* picture = As<Picture>(background)) picture->SetSprite(backgroundSprite);
    Init();
}

SceneObject* BasePanel::sliding() const { return mainContainer ? mainContainer->node : node; }
Vec2 BasePanel::GetShowPosition(float y) const { return {sliding()->anchoredPosition().x, y}; }

bool BasePanel::ArrivesAt(Vec2 point) {
    return std::ranges::any_of(Scene::root()->GetAllBelow<BasePanel>(false), [=](const BasePanel* panel) {
        if (!panel->isShow || !panel->slide) return false;
        const SceneObject* moved = panel->sliding();
        const Vec2 way = panel->GetShowPosition(panel->showPosition) - moved->anchoredPosition();
        // The panel is tested where it stands now, so the point is moved back by the way left:
        // with 300 to go in y at scale 1, a point at y 100 is tested at y -200.
        const auto hits = Input::HitAll(point - way * moved->parent()->worldMatrix().scale());
        return std::ranges::any_of(hits, [=](const SceneObject* hit) { return hit->IsBelow(moved); });
    });
}

void BasePanel::ChangeVisible(bool newVisible, bool instant) {
    // An instant call goes through even without a change, which puts the panel exactly in place
    // and runs the handler again.
    if (newVisible == isShow && !instant) return;
    SceneObject* moved = sliding();
    Tween::KillAll(moved);
    const Vec2 target = GetShowPosition(newVisible ? showPosition : hidePosition);
    isShow = newVisible;
    isShow ? ShowHandler() : HideHandler();
    if (instant) {
        SetVisible(isShow);
        moved->SetAnchoredPosition(target);
        return;
    }
    // Needed for hiding too, as the panel has to be seen until its slide ends.
    SetVisible(true);
    slide = Animate::Move(moved, target, toggleDuration, Space::Anchored)
                ->SetEase(isShow ? Ease::OutSine : Ease::InSine)
                ->OnComplete([this] {
                    if (!isShow) SetVisible(false);
                });
}

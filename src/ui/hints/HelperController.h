#pragma once
#include <functional>
#include <map>
#include <string>
#include "foundation/Singleton.h"

class HelperHand;
class ObjectModel;

// One wish for the hand that shows where to tap or what to drag where. Places are pixels of the screen.
//     auto help = New<HelperData>(button->node);
//     help->Id = "first_order";
//     HelperController::ShowHelper(help);
class HelperData : public Object {
public:
    static constexpr float HelperMoveSpeed = 400;
    enum Kind : uint8_t { Tap, Swipe };

    explicit HelperData(const SceneObject* target);  // its middle
    explicit HelperData(Vec2 position) : PositionA(position) {}
    explicit HelperData(ObjectModel* target);
    void SetPositionB(Vec2 position) { PositionB = position; }  // the end of the drag
    void SetPositionB(const ObjectModel* target) { PositionB = GetPositionFromObjectModel(target); }
    void SetPositionB(const SceneObject* target);
    float GetMoveTime() const;
    static Vec2 GetPositionFromObjectModel(const ObjectModel* target);

    Kind Type = Tap;
    int AnimationCycles = 3;
    std::string Id;           // while a hand with this id shows, there is no second one
    bool HasRestart = false;  // unless it begins anew
    Vec2 PositionA, PositionB;
    std::function<void()> ShowHelper;        // asked again after a pause, until the hand is hidden for good
    Ref<SceneObject> customHelperContainer;  // none: above everything
    Weak<HelperHand> helperAnimation;
    // the hand goes along with it; a tap keeps out of sight under menus
    void SetMapTarget(ObjectModel* value);

    Weak<ObjectModel> mapTarget;
    Vec2 mapPlace;  // where that was
};

// The pointing hand. Opening a window and touching what it points at hides it.
class HelperController : public Singleton<HelperController> {
public:
    static constexpr float HelperLoopTime = 5;
    static void ShowHelper(HelperData* helperData) { Instance()->Show(helperData); }
    static void HideHelper(bool stopShowingLoop) {
        if (HelperController* shown = m_instance) shown->Hide(stopShowingLoop);
    }
    static Vec2 GetScreenCenterPoint();
    void OnCreate() override;
    void OnLateFrame() override;

private:
    void Show(Ref<HelperData> data);
    void Hide(bool stopShowingLoop);
    void AnimationLoop(HelperData* data);
    void OnCycleEnd(HelperData* data);
    void BeginDragAnew(HelperData* data, Vec2 shift);  // the map has moved under it
    Task<> WaitAndRepeat(Ref<HelperData> data, float loopTime);

    std::map<std::string, Ref<HelperData>> shownHelpers;
    Routine wait;
    VIEW(HelperController)
};
